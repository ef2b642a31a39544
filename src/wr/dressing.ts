import { pointOn } from "../cr/canvas.ts"
import { $ } from "../kit/page.ts"
import { change, own } from "../kit/records.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { replayReplace } from "../shell/replay.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { dash } from "../shell/texts.ts"
import { animalOf, categoryOfItem, sideOf, wrCatOf, wrD } from "./data.ts"
import { wrWornAt } from "./hit.ts"
import { type Change, toggle, wrClean } from "./outfit.ts"
import { choose, revealLit, wrRenderPanel } from "./panel.ts"
import type { Dressing } from "./replay.ts"
import { hideToast, wrDraw, wrSay } from "./stage.ts"
import { WRS, wrLoadAll, wrPushUndo, wrSaveAll, wrTargets } from "./state.ts"
import { itemName, namesOf, wrName, wrt } from "./texts.ts"

/** A shorter dressing isn't worth a place in the history. */
const LEAST_STEPS = 3

const animalName = (): string => wrName(animalOf(WRS.animal))

export function wrBegin(key: string): void {
  WRS.animal = S.wr.animal = animalOf(key) ? key : (Object.keys(wrD().animals)[0] ?? "")
  saveSettings()
  WRS.outfit = wrClean(own(wrLoadAll(), WRS.animal))
  change(WRS, { start: { ...WRS.outfit }, undo: [], steps: [], savedAt: 0, saved: null, view: null })
  WRS.cat = (wrCatOf(S.wr.cat) ?? wrD().categories[0])?.key ?? ""
  WRS.side = S.wr.side || "both"
  $("wrTitle2").textContent = animalName()
  wrRenderPanel()
  revealLit()
  wrDraw()
}

export function wrChanged(change: Change): void {
  WRS.steps.push({ ...change, outfit: { ...WRS.outfit } })
  WRS.unsaved[WRS.animal] = { ...WRS.outfit }
  wrSaveAll()
  wrRenderPanel()
  wrDraw(change.t === "on" ? change.ring : [])
}

export function wrToggle(item: string): void {
  wrPushUndo()
  const change = toggle(WRS.outfit, item, wrTargets(categoryOfItem(item)))
  if (change.t === "on") {
    SFX.flip()
    const replaced = change.gone.length ? `${dash()}${wrt("msg.replaced", namesOf(change.gone))}` : ""
    wrSay(wrt("msg.on", itemName(item)) + replaced)
  } else {
    SFX.click()
    wrSay(wrt("msg.off", itemName(item)))
  }
  wrChanged(change)
}

export function wrUndo(): void {
  const earlier = WRS.undo.pop()
  wrSay(wrt(earlier ? "msg.undone" : "msg.nothing_to_undo"))
  if (!earlier) return
  WRS.outfit = earlier
  SFX.click()
  wrChanged({ t: "undo" })
}

export function wrClear(): void {
  const bare = !Object.keys(WRS.outfit).length
  wrSay(wrt(bare ? "msg.already_bare" : "msg.all_off", animalName()))
  if (bare) return
  wrPushUndo()
  WRS.outfit = {}
  SFX.click()
  wrChanged({ t: "clear" })
}

/** A tap on a worn thing names it and opens its category. */
export function wrOnBoard(event: PointerEvent): void {
  if (!WRS.animal || !WRS.view) return
  const slot = wrWornAt(WRS.view, WRS.outfit, ...pointOn(WRS.view.cv, event))
  if (!slot) return
  const item = WRS.outfit[slot]
  SFX.click()
  wrSay(wrt("msg.this_is", itemName(item)))
  choose(categoryOfItem(item)!.key, sideOf(slot))
  revealLit()
}

export function wrEntry(): ReplayEntry {
  const { animal, start, steps } = WRS
  return {
    game: "wr",
    when: new Date().toISOString(),
    title: `${wrt("app.title")} · ${animalName()}`,
    summary: { steps: steps.length, animal },
    data: { animal, start, steps: [...steps] } satisfies Dressing,
  }
}

/** Saves the open dressing's replay, in place of the one saved earlier in it. */
export function keepReplay(): void {
  if (!WRS.animal || WRS.steps.length < LEAST_STEPS || WRS.savedAt === WRS.steps.length) return
  const entry = wrEntry()
  if (replayReplace(WRS.saved, entry)) change(WRS, { saved: entry, savedAt: WRS.steps.length })
}

export function wrStop(): void {
  hideToast()
  keepReplay()
  WRS.animal = ""
}
