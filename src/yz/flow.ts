import { change } from "../kit/records.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWinLater } from "../shell/win.ts"
import { gameDialog } from "../table/dialog.ts"
import { replayEntry } from "../table/replay.ts"
import { YzGame } from "./rules.ts"
import { YZ } from "./state.ts"
import { yzCat, yzEndText, yzNameOf, yzt } from "./texts.ts"
import { yzMsg, yzRefresh, yzTumble } from "./view.ts"

const WIN_MS = 600
const WORTH_KEEPING = 8

const question = gameDialog("yzDlg")

export function yzStart(): void {
  const { variant, n, saveMode, opt } = S.yz
  const names = Array.from({ length: n }, (_, p) => yzNameOf(S.yz.names, p))
  const settings = { variant, names, saveMode, opt }
  change(YZ, {
    settings,
    g: new YzGame(settings),
    events: [],
    recorded: false,
    savedAt: 0,
    last: null,
  })
  hideWin()
  question.close()
  yzMsg("")
  yzRefresh()
}

const sayRolls = (g: YzGame) => yzMsg(yzt(g.rollsLeft ? "yz_hold_hint" : "yz_last_roll"))

export function yzRoll(): void {
  const { g } = YZ
  if (!g || g.over) return
  if (!g.roll()) {
    yzMsg(yzt("yz_no_rolls"))
    return
  }
  YZ.events.push({ t: "roll", p: g.cur, dice: [...g.dice], held: [...g.held] })
  SFX.tick()
  sayRolls(g)
  yzRefresh()
  yzTumble()
}

export function yzHold(i: number): void {
  if (!YZ.g?.toggleHold(i)) return
  SFX.click()
  yzRefresh()
}

/** Puts a roll into the mover's bank, or takes one out. */
export function yzBank(t: "save" | "use"): void {
  const { g } = YZ
  if (!g || g.over || !(t === "save" ? g.saveRoll() : g.useSaved())) return
  YZ.events.push({ t, p: g.cur })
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
    [yzt("yz_yes"), "start", () => yzDoScore(cat)],
    [yzt("yz_no")],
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
  YZ.events.push({ t: "score", p: write.by, cat })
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

function keep(): void {
  YZ.last = yzEntry()
  YZ.savedAt = YZ.events.length
  replaySave(YZ.last)
}

export function yzGameOver(): void {
  const g = YZ.g!
  SFX.win()
  if (!YZ.recorded) keep()
  YZ.recorded = true
  const card = () => ({ stars: "🏆", text: yzEndText(g), again: yzStart, replay: () => openReplay(YZ.last) })
  showWinLater("yzgame", WIN_MS, () => YZ.g === g, card)
}

/** Leaves the game; one that had got somewhere stays as a replay. */
export function yzStop(): void {
  const { g, events, savedAt } = YZ
  question.close()
  if (g && !g.over && events.length >= WORTH_KEEPING && events.length !== savedAt) keep()
  YZ.g = null
}
