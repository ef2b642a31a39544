import { $, onClick, onHidden } from "../kit/page.ts"
import { back, onKeys, onResize } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { autoAnswer } from "./ai/auto.ts"
import type { PkCard } from "./card.ts"
import { type Deed, pkRenderControls } from "./controls.ts"
import { pkAnswer, pkNextHand, pkShowHandBtn, pkShowResult, pkToggleCard, stopWaiting } from "./flow.ts"
import { pkShowRules } from "./help.ts"
import { showChips } from "./result.ts"
import { pkSave } from "./saves.ts"
import { pkSlotDialog } from "./slots.ts"
import { openRequest, PKUI, pkSelectable, raiseSize } from "./state.ts"
import { pkRender, pkRenderFeed } from "./view.ts"

function setSize(value: string): void {
  PKUI.raiseTo = Number(value)
  pkRenderControls()
}

/** Tells whether that bet could be made now. */
function bet(action: "fold" | "call" | "raise"): boolean {
  const req = openRequest()
  if (req?.kind !== "bet" || (action === "fold" && req.can_check) || (action === "raise" && !req.can_raise))
    return false
  pkAnswer(action === "raise" ? [action, raiseSize(req)] : [action])
  return true
}

function suggest(): void {
  PKUI.sel = [...(autoAnswer(PKUI.g!, pkSelectable()!, PKUI.rng, false) as PkCard[])]
  pkRender()
}

const pressed = (action: (value: string) => void) => (value: string) => {
  SFX.click()
  action(value)
}

const DEEDS: Record<Deed, (value: string) => void> = {
  continue: pressed(stopWaiting),
  next: pressed(pkNextHand),
  back: pressed(back),
  result: pressed(pkShowResult),
  show: pressed(pkShowHandBtn),
  size: pressed(setSize),
  suggest: pressed(suggest),
  fold: () => bet("fold"),
  call: () => bet("call"),
  raise: () => bet("raise"),
  confirm: () => pkAnswer([...PKUI.sel]),
  say: pkAnswer,
}

const KEYS = new Map([
  ["f", "fold"],
  ["c", "call"],
  ["r", "raise"],
] as const) as ReadonlyMap<string, "fold" | "call" | "raise">

export function pkWire(): void {
  onResize("pkgame", pkRender)
  onHidden(pkSave)
  onPress($("pkFeedBtn"), () => {
    S.pk.show_feed = !S.pk.show_feed
    saveSettings()
    pkRenderFeed()
  })
  onPress($("pkScoreBtn"), () => PKUI.g && showChips(PKUI.g))
  onPress($("pkRulesBtn"), pkShowRules)
  onPress($("pkSlotBtn"), pkSlotDialog)
  onClick("pkControls", ({ target }) => {
    const { do: deed, value = "" } = (target as Element).closest("button")?.dataset ?? {}
    if (deed && PKUI.g) DEEDS[deed as Deed](value)
  })
  $("pkRaise").addEventListener("input", ({ target }) => setSize((target as HTMLInputElement).value))
  for (const id of ["pkMe", "pkTable"])
    onClick(id, ({ target }) => {
      const card = (target as Element).closest("button")?.querySelector<HTMLElement>("[data-c]")
      if (card) pkToggleCard(Number(card.dataset.c))
    })
  onKeys("pkgame", ({ key }) => {
    const action = KEYS.get(key.toLowerCase())
    return !!action && bet(action)
  })
}
