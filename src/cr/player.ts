import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { t } from "../shell/texts.ts"

/** A replay's data before it is checked. */
export type Stored = Record<string, unknown>

export const MOST_STEPS = 100_000

export const crStart0 = (): Caption => ({ text: t("rp_cr_start"), kind: "" })

export const good = (text: string): Caption => ({ text, kind: "memory" })
export const tip = (text: string): Caption => ({ text, kind: "tip" })
export const plain = (text: string): Caption => ({ text, kind: "" })

/** A player that draws each step afresh from what had happened by then. No caption means the start's. */
export function stepper<T>(
  events: T[],
  show: (box: HTMLElement, done: T[]) => Caption | undefined,
): ReplayPlayer {
  let box: HTMLElement
  return {
    steps: events.length,
    build(board) {
      box = board
      box.classList.add("crboard")
    },
    title: n => (n ? `${n} / ${events.length}` : t("rp_start_title")),
    show: n => show(box, events.slice(0, n)) ?? crStart0(),
  }
}
