import { onClick } from "../kit/page.ts"
import { own } from "../kit/records.ts"
import { onKeys } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { rkDiscardDrawn, rkDrawDiscard, rkDrawPile, rkEndTurn, rkGoRacko, rkSlot, rkUncover } from "./flow.ts"
import { rkAllowed } from "./journal.ts"
import { RK_RACK_SIZE } from "./rack.ts"
import { rkPersonsGame } from "./state.ts"

const PILES: Record<string, () => void> = { draw: rkDrawPile, discard: rkDrawDiscard }
const BUTTONS: Record<string, () => void> = {
  throw: rkDiscardDrawn,
  out: rkGoRacko,
  end: rkEndTurn,
  show: rkUncover,
}
const KEYS: Record<string, () => void> = { d: rkDrawPile, t: rkDrawDiscard, x: rkDiscardDrawn }

function tap({ target }: MouseEvent): void {
  const { slot, act = "" } = (target as Element).closest("button")?.dataset ?? {}
  if (slot) rkSlot(Number(slot))
  if (act in BUTTONS) SFX.click()
  const action = PILES[act] ?? BUTTONS[act]
  action?.()
}

function press({ key }: KeyboardEvent): boolean {
  const g = rkPersonsGame()
  const action = own(KEYS, key.toLowerCase())
  if (!g) return false
  if (action) action()
  else if (/^\d$/.test(key)) rkSlot((Number(key) || RK_RACK_SIZE) - 1)
  else if (key === "Enter" && rkAllowed(g, "R")) rkGoRacko()
  else return false
  return true
}

export function rkWire(): void {
  onClick("rkgame", tap)
  onKeys("rkgame", press)
}
