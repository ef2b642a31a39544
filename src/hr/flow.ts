import { change } from "../kit/records.ts"
import { afterPaint } from "../kit/timers.ts"
import { replaySave } from "../shell/replay.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin } from "../shell/win.ts"
import { ComputerTurn } from "../table/turn.ts"
import { HrView, hrAiApprenticePick, hrAiChoosePlay, hrAiSecondBet } from "./ai.ts"
import { hrAnimate } from "./animate.ts"
import { hrAct, hrBuild, hrClearSave, hrMakeRng, hrStoreSave } from "./journal.ts"
import { hrEntry, resultSheet } from "./result.ts"
import { type HrCard, HrGame, type HrPlayer } from "./rules.ts"
import { betSheet, hrDlgClose, pickSheet } from "./sheets.ts"
import { HR, type HrJournal, hrLater } from "./state.ts"
import type { HrAct } from "./steps.ts"
import { aboutSeat, animalList, hrAn, hrName, hrt, playText, raceLines } from "./texts.ts"
import { hrRefresh } from "./view.ts"

const computer = new ComputerTurn("hrgame", () => HR.g)

const say = (...lines: string[]) => HR.feed.push(...lines)

const standing = (g: HrGame): NonNullable<typeof HR.disp> => [[...g.pos], [...g.podium]]

function enter(mode: typeof HR.mode): void {
  HR.mode = mode
  hrRefresh()
}

function goOn(ms: number): void {
  enter("busy")
  hrLater(hrNext, ms)
}

/** Asks the person, or lets whatever needs nobody happen. */
export function hrNext(): void {
  const { g, flow } = HR
  if (!g || !flow) return
  const need = flow.need()
  if (need.kind === "over") hrGameOver()
  else if (need.kind === "race") hrRace()
  else if (need.kind === "pick") nextPick(g, need.p, need.movers)
  else if (need.kind === "skip") pass(g, need.p)
  else if (need.kind === "bet") {
    enter("bets")
    if (need.p === 0) hrAskBet()
    else placeBets(g, [])
  } else if (need.p === 0) enter("human")
  else {
    const player = g.players[need.p]
    enter("ai")
    computer.after(S.hr.speed, () => {
      const option = hrAiChoosePlay(new HrView(g, player.idx), HR.aiRng, player.difficulty)!
      hrDoPlay(player, HrGame.cardsFor(player.hand, option))
    })
  }
}

function pass(g: HrGame, seat: number): void {
  const before = standing(g)
  say(aboutSeat("msg_skip", seat))
  if (HR.flow!.doSkip() === "stuck") {
    HR.disp = before
    say(...raceLines(HR.flow!.race!))
  }
  hrAct(["skip"])
  goOn(200)
}

export function hrDoPlay({ idx }: HrPlayer, cards: HrCard[]): void {
  const before = standing(HR.g!)
  const { reshuffled, trig } = HR.flow!.doPlay(idx, cards)
  hrAct(["play", idx, cards])
  SFX.flip()
  say(playText(idx, cards))
  if (reshuffled) say(hrt("msg_reshuffle"))
  if (trig) {
    HR.disp = before
    say(...raceLines(HR.flow!.race!))
  }
  goOn(trig ? 500 : 250)
}

export function hrAskBet(): void {
  const g = HR.g!
  betSheet(g, hrAiSecondBet(new HrView(g, 0), HR.aiRng, "hard"), card => {
    say(hrt("msg_your_second_bet", { a: hrAn(card[0]) }))
    // the sheet is gone before the computers think
    afterPaint(() => HR.g === g && placeBets(g, [[0, card]]))
  })
}

/** All second bets are recorded together, so that no saved game holds only some of them. */
function placeBets(g: HrGame, chosen: [seat: number, card: HrCard][]): void {
  for (const { idx, isAi, difficulty } of g.secondBetPending())
    if (isAi) chosen.push([idx, hrAiSecondBet(new HrView(g, idx), HR.aiRng, difficulty)])
  for (const [seat, card] of chosen) HR.flow!.doBet(seat, card)
  hrAct(...chosen.map(([seat, card]): HrAct => ["bet", seat, card]))
  say(hrt("msg_bets_placed"))
  goOn(300)
}

function nextPick(g: HrGame, seat: number | null, movers: number[]): void {
  if (seat === null) hrLater(() => hrDoPick(movers[0], true), 250)
  else if (seat === 0) hrAskPick(movers)
  else {
    const animal = hrAiApprenticePick(new HrView(g, seat), movers, HR.aiRng)
    say(aboutSeat("msg_pick", seat, { a: hrAn(animal) }))
    enter("race")
    computer.after(250, () => hrDoPick(animal, false))
  }
}

export function hrAskPick(movers: number[]): void {
  enter("pick")
  pickSheet(HR.g!, movers, animal => {
    say(aboutSeat("msg_pick", 0, { a: hrAn(animal) }))
    hrDoPick(animal, false)
  })
}

export function hrDoPick(animal: number, auto: boolean): void {
  HR.mode = "race"
  // a game that was continued in the middle of a race shows nothing yet
  HR.disp ??= standing(HR.g!)
  const events = HR.flow!.doPick(animal)
  if (!auto) hrAct(["pick", animal])
  hrAnimate(events, hrNext)
}

export function hrRace(): void {
  const race = HR.flow!.race!
  HR.disp ??= standing(HR.g!)
  enter("race")
  if (HR.g!.apprentice || race.animated) hrAfterRace()
  else {
    race.animated = true
    hrAnimate(race.events, hrAfterRace)
  }
}

export function hrAfterRace(): void {
  const g = HR.g!
  change(HR, { disp: null, howlLogged: false, sel: [] })
  HR.flow!.finishRace()
  if (g.over) hrGameOver()
  else {
    say(aboutSeat("msg_discard", g.first))
    goOn(350)
  }
}

export function hrGameOver(): void {
  const { g, series } = HR
  if (!g || HR.ended) return
  HR.ended = true
  hrClearSave()
  const winners = g.winners()
  say(hrt("msg_over"))
  for (const [seat, score] of g.scores().entries()) {
    say(hrt("msg_reveal", { p: hrName(g, seat), b: animalList(g.players[seat].bets), s: score }))
    if (series) series.totals[seat] += score
  }
  say(winners.length === 1 ? hrt("msg_winner", { p: hrName(g, winners[0].idx) }) : hrt("msg_draw"))
  S.hr.games++
  if (winners.length === 1 && !winners[0].isAi) S.hr.wins++
  saveSettings()
  HR.last = hrEntry()
  replaySave(HR.last)
  SFX.win()
  enter("over")
  hrLater(hrShowResult, 500)
}

export function hrShowResult(): void {
  const { g, series } = HR
  if (!g || !HR.ended) return
  HR.timers.stop()
  resultSheet(g, goesOn => {
    if (goesOn) series!.game++
    hrNewGame(null, goesOn, (g.first + 1) % g.n)
  })
}

function newJournal(keepSeries: boolean, first: number | null): HrJournal {
  const { n, apprentice, diff, series: len } = S.hr
  const kept = keepSeries && HR.series?.totals.length === n
  return {
    settings: { n, apprentice, difficulties: Array(n).fill(diff), first: kept ? first : null },
    rng: [],
    acts: [],
    series: kept ? HR.series : { len, game: 1, totals: Array(n).fill(0) },
  }
}

function build(journal: HrJournal): HrGame {
  const rng = hrMakeRng(journal.rng)
  const flow = hrBuild(journal, rng)
  change(HR, { journal, rng, flow, g: flow.g, series: journal.series ?? null })
  return flow.g
}

export function hrNewGame(saved: HrJournal | null, keepSeries = false, first: number | null = null): void {
  HR.timers.stop()
  computer.cancel()
  hideWin()
  hrDlgClose()
  change(HR, {
    sel: [],
    disp: null,
    feed: [],
    ended: false,
    last: null,
    blocked: "",
    howlLogged: false,
  })
  if (saved) {
    try {
      build(structuredClone(saved))
    } catch {
      hrNewGame(null)
      return
    }
  } else {
    const g = build(newJournal(keepSeries, first))
    say(
      aboutSeat("msg_first", g.first),
      hrt("msg_your_start_bets", { b: animalList(g.players[0].startBets) }),
    )
  }
  hrStoreSave()
  goOn(40)
}

export function hrStop(): void {
  HR.timers.stop()
  computer.cancel()
  if (HR.g) hrStoreSave()
  change(HR, { g: null, flow: null, mode: "busy" })
}
