import { range } from "../kit/lists.ts"
import { element, html } from "../kit/markup.ts"
import { isRecord, isText, own, whole } from "../kit/records.ts"
import { gameKey, removeStored, writeStored } from "../kit/stored.ts"
import { askFirst } from "../shell/dialog.ts"
import { back } from "../shell/screens.ts"
import { onPress } from "../shell/widgets.ts"
import { pkDlg, pkDlgClose } from "./dialog.ts"
import type { Game } from "./engine/game.ts"
import { restored } from "./engine/restoring.ts"
import { VARIANT_BY_ID } from "./engine/variants.ts"
import { pkBegin, pkFlash } from "./flow.ts"
import { pkLoadSave, SAVE_KEY, storedRecord } from "./saves.ts"
import { PKUI } from "./state.ts"
import { pkt, pkVariantName } from "./texts.ts"

// Going on with a saved game: the automatic one, or one of the slots.

export const PK_SLOTS = 3

/** A hand that was over when it was saved has been shown and recorded already. */
function resume(g: Game): void {
  PKUI.shownFinal = PKUI.recorded = g.phase === "hand_over" ? g.hand_no : 0
  pkBegin(g, true)
}

export function pkContinue(): void {
  const g = restored(pkLoadSave()?.snap)
  if (g) resume(g)
  else {
    removeStored(SAVE_KEY)
    back()
  }
}

const slotKey = (slot: number) => gameKey("pk", `slot${slot}`)

export const pkSlotRead = (slot: number) => storedRecord(slotKey(slot))

export function pkSlotInfo(slot: number): string {
  const { game, when } = pkSlotRead(slot) ?? {}
  if (!isRecord(game)) return pkt("save_empty_slot")
  const [n, m] = [game.n, game.hand_no].map(figure => whole(figure, 1, 1e12))
  if (!isText(game.vid) || !own(VARIANT_BY_ID, game.vid) || !n || !m) return pkt("save_empty")
  return pkt("save_info", { v: pkVariantName(game.vid), n, m, t: isText(when) ? when : "" })
}

function localTime(): string {
  const now = new Date()
  return new Date(now.getTime() - now.getTimezoneOffset() * 60_000)
    .toISOString()
    .slice(0, 16)
    .replace("T", " ")
}

function slotRow(running: Game, slot: number): HTMLElement {
  const row = element(html`<div class="pkslot">
    <div><b>${pkt("save_slot", { n: slot })}</b><div class="tknote" role="status">${pkSlotInfo(slot)}</div></div>
    <button type="button" class="mbtn go">${pkt("menu_save")}</button>
    <button type="button" class="mbtn"${!pkSlotRead(slot) && html` disabled`}>${pkt("menu_load")}</button>
  </div>`)
  const [save, load] = row.querySelectorAll("button")
  const complain = (key: string) =>
    Object.assign(row.querySelector(".tknote")!, { className: "tknote bad", textContent: pkt(key) })
  const ask = (key: string, label: string, action: () => void) =>
    askFirst(`${pkt(key)}\n${pkSlotInfo(slot)}`, [pkt(label), action])
  const store = () => {
    if (writeStored(slotKey(slot), { v: 1, game: running.snapshot(), when: localTime() })) {
      pkDlgClose()
      pkFlash(pkt("save_done", { n: slot }))
    } else complain("save_failed")
  }
  onPress(save, () => (pkSlotRead(slot) ? ask("save_over", "menu_save", store) : store()))
  onPress(load, () => {
    const g = restored(pkSlotRead(slot)?.game)
    if (g) ask("save_leave", "menu_load", () => resume(g))
    else complain("save_empty")
  })
  return row
}

export function pkSlotDialog(): void {
  const { g } = PKUI
  if (!g) return
  pkDlg(
    `${pkt("menu_save")} / ${pkt("menu_load")}`,
    body => body.append(...range(1, PK_SLOTS + 1).map(slot => slotRow(g, slot))),
    [[pkt("btn_cancel")]],
    true,
  )
}
