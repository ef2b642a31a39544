import { change } from "../kit/records.ts"
import { writeIfRoom, writeStored } from "../kit/stored.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replayReplace } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWinLater } from "../shell/win.ts"
import { gameDialog } from "../table/dialog.ts"
import { replayEntry } from "../table/replay.ts"
import { type YzEvent, YzGame } from "./rules.ts"
import { type YzLeft, yzLoadSave, yzStoreSave } from "./saved.ts"
import { YZ } from "./state.ts"
import { yzCat, yzEndText, yzNameOf, yzt } from "./texts.ts"
import { yzMaySave } from "./variants.ts"
import { yzMsg, yzRefresh, yzTumble } from "./view.ts"

const WIN_MS = 600
const WORTH_KEEPING = 8

const question = gameDialog("yzDlg")

function newGame(): YzLeft {
  const { variant, n, saveMode, opt } = S.yz
  const names = Array.from({ length: n }, (_, p) => yzNameOf(S.yz.names, p))
  const settings = { variant, names, saveMode: saveMode && yzMaySave(variant), opt }
  return { settings, g: new YzGame(settings), events: [], savedAt: 0, savedAs: "" }
}

/** Continues the game that was left, or begins one by the choices of the first page. */
export function yzStart(left: YzLeft | null = null): void {
  if (!left) keepDropped()
  change(YZ, { ...(left ?? newGame()), last: null })
  yzStoreSave()
  hideWin()
  question.close()
  yzMsg("")
  if (YZ.g!.rolled()) sayRolls(YZ.g!)
  yzRefresh()
}

/** A game that the device dropped was never left: it becomes a replay now. */
function keepDropped(): void {
  change(YZ, { g: null, ...yzLoadSave() })
  yzStop()
}

function record(event: YzEvent): void {
  YZ.events.push(event)
  yzStoreSave()
}

const sayRolls = (g: YzGame) => yzMsg(yzt(g.rollsLeft ? "yz_hold_hint" : "yz_last_roll"))

export function yzRoll(): void {
  const { g } = YZ
  if (!g || g.over) return
  if (!g.roll()) {
    yzMsg(yzt("yz_no_rolls"))
    return
  }
  record({ t: "roll", p: g.cur, dice: [...g.dice], held: [...g.held] })
  SFX.tick()
  sayRolls(g)
  yzRefresh()
  yzTumble()
}

export function yzHold(i: number): void {
  if (!YZ.g?.toggleHold(i)) return
  yzStoreSave()
  SFX.click()
  yzRefresh()
}

/** Puts a roll into the mover's bank, or takes one out. */
export function yzBank(t: "save" | "use"): void {
  const { g } = YZ
  if (!g || g.over || !(t === "save" ? g.saveRoll() : g.useSaved())) return
  record({ t, p: g.cur })
  SFX.click()
  if (g.rolled()) sayRolls(g)
  yzRefresh()
}

export function yzPick(cat: string): void {
  if (YZ.g?.possible()?.[cat] === 0) yzConfirmZero(cat)
  else yzDoScore(cat)
}

export function yzConfirmZero(cat: string): void {
  question.open(yzt("yz_confirm_zero", { cat: yzCat(cat) }), "", [
    [yzt("yz_no"), "start", undefined, true],
    [yzt("yz_yes"), "", () => yzDoScore(cat), false],
  ])
}

export function yzDoScore(cat: string): void {
  const { g } = YZ
  if (!g) return
  const write = g.score(cat)
  if (!write.ok) {
    yzMsg(write.reason === "forced" ? yzt("yz_forced", { cat: yzCat(write.allowed) }) : yzt("yz_roll_first"))
    SFX.miss()
    return
  }
  record({ t: "score", p: write.by, cat })
  SFX[write.score ? "match" : "miss"]()
  yzMsg(yzt("yz_scored", { name: g.names[write.by], s: write.score, cat: yzCat(cat) }))
  yzRefresh()
  if (write.done) yzGameOver()
}

export function yzEntry(): ReplayEntry {
  const { settings, events } = YZ
  const g = YZ.g!
  const title = `${yzt("yz_title")} · ${yzt(`var_${g.variant}`)}${g.over ? "" : " ..."}`
  const summary = { steps: events.length, totals: g.winners().totals, names: [...g.names], over: g.over }
  return replayEntry("yz", title, summary, { settings, events })
}

/** Puts the game into the history, in place of the part of it that was put there before. */
function keep(): void {
  const entry = yzEntry()
  const isKept = replayReplace({ game: "yz", when: YZ.savedAs }, entry)
  if (isKept) YZ.savedAs = entry.when
  change(YZ, { last: entry, savedAt: YZ.events.length })
  // in a full store the game's own place in the history makes way, so that no picture has to
  yzStoreSave(isKept ? writeStored : writeIfRoom)
}

export function yzGameOver(): void {
  const g = YZ.g!
  SFX.win()
  keep()
  const card = () => ({
    stars: "🏆",
    text: yzEndText(g),
    again: () => yzStart(),
    replay: () => openReplay(YZ.last),
  })
  showWinLater("yzgame", WIN_MS, () => YZ.g === g, card)
}

/** Leaves the game, which can be continued; one that had got somewhere also stays as a replay. */
export function yzStop(): void {
  const { g, events, savedAt } = YZ
  question.close()
  if (g && !g.over && events.length >= WORTH_KEEPING && events.length !== savedAt) keep()
  YZ.g = null
}
