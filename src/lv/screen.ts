import { onClick } from "../kit/page.ts"
import { onKeys } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { wireResult } from "../table/result.ts"
import { lvAct, lvOpenResult, lvSetupHuman, lvStep } from "./flow.ts"
import { LV, type LvAction, mayPlace, personAsked } from "./state.ts"
import { lvRefresh } from "./view.ts"

export function lvPick(value: number, toSlot: boolean): void {
  if (mayPlace()) lvAct("doPlace", LV.g!.cur, value, toSlot)
}

function press(action: LvAction | null | undefined): void {
  if (!action || !LV.g) return
  if (Array.isArray(action)) {
    lvAct(...action)
    return
  }
  SFX.click()
  if (action === "pay") {
    LV.payoutOk = LV.g.roundNo
    lvStep()
    return
  }
  if (action === "back") lvSetupHuman(personAsked()!)
  else LV.sub = action
  lvRefresh()
}

export function lvWire(): void {
  onClick("lvgame", event => {
    const { v, item, card } = (event.target as Element).closest("button")?.dataset ?? {}
    if (v) lvPick(Number(v), false)
    else if (item) press(LV.sub?.items[Number(item)]?.[1])
    else if (card) press(LV.sub?.cards?.[Number(card)]?.action)
  })
  wireResult("lvResult", "lvAction", lvOpenResult)
  onKeys("lvgame", ({ key }) => {
    const first = LV.sub?.items[0]?.[1]
    if (/^[1-6]$/.test(key)) lvPick(Number(key), false)
    else if ((key === "Enter" && LV.sub) || (key === " " && first === "pay")) press(first)
    else return false
    return true
  })
}
