import type { Caption } from "../shell/activity.ts"
import { percent } from "./ai/reads.ts"
import { pkt } from "./texts.ts"

/** What a bet deserves, given the share of the pot that its seat could expect and the share that a call needed. */
export function verdict(action: unknown, equity: number, need: number): Caption | null {
  const said = (key: string) => ({
    text: pkt(key, { e: percent(equity), n: percent(need) }),
    kind: key.includes("tip") ? "tip" : "memory",
  })
  if (action === "raise")
    return equity >= 0.55 ? said("pk_good_raise") : equity < 0.3 ? said("pk_tip_raise") : null
  if (need === 0) return null
  if (action === "fold") return said(equity > 1.2 * need ? "pk_tip_fold" : "pk_good_fold")
  return equity < 0.7 * need ? said("pk_tip_call") : equity >= need ? said("pk_good_call") : null
}
