import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { dash, t } from "../shell/texts.ts"
import { luDraw } from "./draw.ts"
import { type LogStep, type LumicardLog, readLog, stateAfter, stepsOf } from "./record.ts"
import { luShown, pt, px } from "./texts.ts"

/** What the grown-up reads at a step. */
export function captionOf({ words, upper }: LumicardLog, { index, at, events }: LogStep): Caption {
  const one = words[index]
  const word = luShown(one.word, upper)
  if (at === "start")
    return { text: `${pt("feed.start", index + 1, words.length)}${dash()}${word}`, kind: "" }
  if (at === "done") {
    const wrong = one.mistakes ? `  (${one.mistakes} × ✗)` : ""
    return { text: pt("feed.done", word, one.stars) + wrong, kind: "memory" }
  }
  const { l, d } = one.tray[at.i]
  const letter = luShown(l, upper)
  const text = pt(`feed.${at.r}`, letter)
  if (at.r === "right") return { text, kind: "memory" }
  if (at.r === "undo") return { text, kind: "" }
  if (at.r === "hint") return { text, kind: "tip" }
  const x = luShown(stateAfter(one, events).needed, upper)
  return { text: `${text} ${px(d ? "tip_decoy" : "tip_later", { l: letter, x })}`, kind: "tip" }
}

/** Steps through a finished course, pick by pick. */
export function luReplayPlayer(data: unknown): ReplayPlayer | null {
  const log = readLog(data)
  if (!log) return null
  const { words, upper, showWord } = log
  const steps = stepsOf(words)
  // the first word's start is shown before the first step as well as after it
  const stepAt = (n: number) => steps[Math.max(0, n - 1)]
  let box: HTMLElement
  return {
    steps: steps.length,
    build(board) {
      box = board
      box.classList.add("luboard")
    },
    title: n => (n === 0 ? t("rp_start_title") : pt("play.counter", stepAt(n).index + 1, words.length)),
    show(n) {
      const step = stepAt(n)
      const { index, at, events } = step
      const { key, word, stars } = words[index]
      const { tray, filled } = stateAfter(words[index], events)
      const tile = (r: string) => (typeof at === "object" && at.r === r ? at.i : -1)
      const view = { key, word, tray, filled, wrong: tile("wrong"), hint: tile("hint"), pop: -1 }
      luDraw(box, { ...view, upper, showWord, stars: at === "done" ? stars : 0 }, false)
      return captionOf(log, step)
    },
  }
}
