import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { removeStored, writeStored } from "../kit/stored.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replayReplace } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { showWin } from "../shell/win.ts"
import { gameDialog } from "../table/dialog.ts"
import { replayEntry } from "../table/replay.ts"
import { ComputerTurn } from "../table/turn.ts"
import { wuAiPickBet, wuAiPickColour } from "./ai.ts"
import { WU_CM, WU_FILL, WU_RIM, WU_TOKENS, type WuToken } from "./pieces.ts"
import { WU_DEFAULTS, type WuSettings } from "./record.ts"
import { playRoll, WuGame } from "./rules.ts"
import { WU_SAVE_KEY, type WuSave, wuSaved } from "./saved.ts"
import { mayRoll, WU, waiting, wuForcedToken } from "./state.ts"
import { winnersText, wuColourName, wut } from "./texts.ts"
import { wuDraw, wuRefresh } from "./view.ts"

const MOST_SNAPSHOTS = 200
const LEAST_EVENTS_KEPT = 6
const FRAME_MS = 16

const dialog = gameDialog("wuDlg")
const computer = new ComputerTurn("wugame", () => WU.game)

export const wuLater = (step: () => void, ms: number) => WU.timers.later(ms, step)
export const wuClearTimers = (): void => WU.timers.stop()

export const wuSettingsForGame = (): WuSettings =>
  structuredClone({
    ...WU_DEFAULTS,
    num_players: S.wu.n,
    player_types: S.wu.types,
    player_skills: S.wu.skills,
    variant_edge: S.wu.variant,
  })

export function wuAutosave(): void {
  const { events, settings, savedAt, savedAs } = WU
  writeStored(WU_SAVE_KEY, { game: WU.game!.toDict(), events, settings, savedAt, savedAs })
}

/** Ends whatever is under way. */
function halt(): void {
  wuClearTimers()
  computer.cancel()
  dialog.close()
  change(WU, { busy: false, pick: null, anim: null, lastRoll: null })
}

function begin(saved: WuSave | null): void {
  halt()
  const settings = saved?.settings ?? wuSettingsForGame()
  const game = new WuGame(settings, saved?.game)
  const { savedAt = 0, savedAs = "" } = saved ?? {}
  change(WU, { game, settings, events: saved?.events ?? [], undo: [], recorded: false, savedAt, savedAs })
  // it was left while a part slid in
  if (game.pushed_this_turn) game.endTurn()
  goOn()
  // or while another colour was asked for
  if (game.rolled && waiting()) playRolled(game, () => askColour(game))
}

export const wuStart = (): void => begin(null)
export const wuResume = (): void => begin(wuSaved())

function goOn(): void {
  if (WU.game!.finished) wuGameOver()
  else {
    wuAutosave()
    wuMaybeComputer()
  }
}

export function wuMaybeComputer(): void {
  const game = WU.game!
  WU.busy = game.isComputer(game.turn)
  WU.pick = wuForcedToken()
  wuRefresh()
  if (WU.busy) computer.after(700, wuComputerBets, false)
}

function snapshot(game: WuGame): void {
  WU.undo.push({ g: game.toDict(), ev: WU.events.length })
  if (WU.undo.length > MOST_SNAPSHOTS) WU.undo.shift()
}

function bet(game: WuGame, which: WuToken, lane: number | null): boolean {
  if (lane === null || !game.placeBet(game.turn, which, lane)) return false
  WU.events.push({ t: "bet", p: game.turn, which, lane })
  return true
}

export function wuStartPick(token: WuToken): void {
  const game = waiting()
  if (!game?.canBet(game.turn, token) || dialog.isOpen()) return
  WU.pick = token
  wuRefresh()
}

export function wuCancelPick(): void {
  if (WU.pick === wuForcedToken()) return
  WU.pick = null
  wuRefresh()
}

export function wuLane(lane: number): void {
  const game = waiting()
  if (!game || !WU.pick) return
  snapshot(game)
  if (bet(game, WU.pick, lane)) {
    WU.pick = null
    SFX.click()
    wuAutosave()
  }
  wuRefresh()
}

function roll(game: WuGame): void {
  game.roll()
  SFX.tick()
  wuRefresh()
}

/** Pushes the rolled colour; when that is used up and another may be taken, `choose` does it. */
function playRolled(game: WuGame, choose: () => void): void {
  if (!game.needsSubstitute(game.rolled!)) wuPush(game.rolled)
  else if (game.substitute === "any" && game.available().length) choose()
  else wuPush(null)
}

function askColour(game: WuGame): void {
  dialog.open(wut("pick_colour_t"), wut("pick_colour_q", wuColourName(game.rolled!)), [])
  for (const colour of game.available()) {
    const button = element(html`<button type="button" class="bigbtn"
      style="background:${WU_FILL[colour]};border-color:${WU_RIM[colour]};font-size:20px">${WU_CM[colour]} ${wut("cm")}</button>`)
    onPress(button, () => {
      if (!dialog.isOpen()) return
      dialog.close()
      wuPush(colour)
    })
    $("wuDlgBtns").append(button)
  }
}

export function wuRoll(): void {
  if (!mayRoll() || dialog.isOpen()) return
  const game = WU.game!
  snapshot(game)
  roll(game)
  playRolled(game, () => askColour(game))
}

export function wuComputerBets(): void {
  const game = WU.game!
  snapshot(game)
  const laid = WU_TOKENS.filter(token => bet(game, token, wuAiPickBet(game, game.turn, token)))
  wuRefresh()
  wuLater(wuComputerRoll, laid.length ? 700 : 240)
}

export function wuComputerRoll(): void {
  const game = WU.game!
  roll(game)
  wuLater(() => playRolled(game, () => wuPush(wuAiPickColour(game, game.turn))), 350)
}

/** With null the turn is lost. */
export function wuPush(colour: string | null): void {
  const game = WU.game!
  const [p, rolled, logged] = [game.turn, game.rolled!, game.log.length]
  WU.events.push({ t: "turn", p, rolled, colour })
  playRoll(game, p, rolled, colour)
  if (colour === null) {
    wuAfterPush()
    return
  }
  SFX.flip()
  wuAnimate(p, WU_CM[colour], () => {
    wuSounds(logged)
    wuAfterPush()
  })
}

/** Two frames to the centimetre. */
export function wuAnimate(lane: number, cm: number, done: () => void): void {
  const anim = { lane, left: cm }
  change(WU, { busy: true, anim })
  wuRefresh()
  const stop = WU.timers.every(FRAME_MS, () => {
    anim.left -= 0.5
    if (anim.left > 0) return wuDraw()
    stop()
    change(WU, { busy: false, anim: null })
    done()
  })
}

export function wuSounds(from: number): void {
  const logged = (kind: RegExp) => WU.game!.log.slice(from).some(([key]) => kind.test(key))
  if (logged(/^lg_feed_/)) SFX.match()
  else if (logged(/^lg_(lost|no)_/)) SFX.miss()
}

export function wuAfterPush(): void {
  const game = WU.game!
  const logged = game.log.length
  WU.lastRoll = game.rolled
  wuLater(() => {
    WU.lastRoll = null
    wuRefresh()
  }, 650)
  game.endTurn()
  wuSounds(logged)
  goOn()
}

/** Goes back to a person's last decision, over the computers' turns since. */
export function wuTakeBack(): void {
  const { game, undo } = WU
  let back = undo.pop()
  if (!game || !back) {
    $("wuHint").textContent = wut("nothing_back")
    wuLater(wuRefresh, 1600)
    return
  }
  halt()
  const people = game.types.slice(0, game.n).includes("human")
  while (people && undo.length && game.isComputer(back.g.turn)) back = undo.pop()!
  game.fromDict(back.g)
  game.say("lg_undo")
  WU.events.length = back.ev
  // a finished race stays in the history
  if (WU.recorded) WU.savedAs = ""
  WU.recorded = false
  goOn()
}

export function wuEntry(): ReplayEntry {
  const { finished, winners, first_seat } = WU.game!
  return replayEntry(
    "wu",
    wut("wu_title") + (finished ? "" : " ..."),
    { moves: WU.events.length, winners: [...winners] },
    { settings: { ...WU.settings, first_player: first_seat }, events: WU.events },
  )
}

/** Puts the race into the history, in place of the part of it that was put there before. */
function keep(): void {
  const entry = wuEntry()
  if (replayReplace({ game: "wu", when: WU.savedAs }, entry)) WU.savedAs = entry.when
  change(WU, { last: entry, savedAt: WU.events.length })
}

export function wuGameOver(): void {
  halt()
  wuRefresh()
  removeStored(WU_SAVE_KEY)
  SFX.win()
  if (!WU.recorded) keep()
  WU.recorded = true
  const card = { stars: "🏆", text: winnersText(WU.game!), again: wuStart, replay: () => openReplay(WU.last) }
  wuLater(() => {
    showWin(card)
    wuRefresh()
  }, 700)
}

export function wuStop(): void {
  if (!WU.game) return
  halt()
  if (!WU.game.finished) {
    if (WU.events.length >= LEAST_EVENTS_KEPT && WU.savedAt !== WU.events.length) keep()
    wuAutosave()
  }
  WU.game = null
}
