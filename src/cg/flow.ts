import { below } from "../kit/random.ts"
import { PkRng } from "../kit/rng.ts"
import { afterPaint, Timers } from "../kit/timers.ts"
import { clone } from "../kit/tuples.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { computerMoved } from "../shell/taps.ts"
import { t } from "../shell/texts.ts"
import { aiName, type Card, chas, newRng, nowMs, SUIT_SYMBOL } from "./cards.ts"
import type { CgSettings } from "./defaults.ts"
import type { CardMatch } from "./match.ts"
import { type CardRound, HUMAN } from "./round.ts"
import { cgt } from "./texts.ts"

/** What a game's window class says of its game. */
export interface GameStatics {
  GID: string
  /** Begins the game's text keys and settings fields. */
  PREFIX: string
  PLAYERS_KEY: keyof CgSettings
  /** Ascending. */
  PLAYER_CHOICES: readonly number[]
  /** Its folder in rules/cg/. */
  RULES_DIR: string
  /** The round methods that are decisions; a replay calls no others. */
  DECISIONS: readonly string[]
}

/** One accepted decision: the round's method, its arguments as JSON keeps them, and the number of the deal. */
export interface DecisionRecord {
  m: string
  a: unknown[]
  ri: number
}

/** Milliseconds before a computer seat acts, by speed: a card, a bid, anything else. */
export const CG_AI_DELAY = [
  [60, 60, 40],
  [600, 450, 120],
  [1300, 900, 300],
]

/** Before the person's only legal card plays itself, and then before his next one can be tapped. */
const ONLY_CARD_MS = 450

const newSeed = () => below(2147483647)

type AnyRound = Record<string, (...args: unknown[]) => unknown>

/**
 * The course of a match: it deals, reads from the round's `need` who decides, asks the person or a computer
 * player, keeps the journal for the replay, and ends deals and match. `TrickWindow` adds all that is seen.
 */
export abstract class MatchFlow<R extends CardRound = CardRound, M extends CardMatch<R> = CardMatch<R>> {
  static GID = ""
  static PREFIX = ""
  // without a default, the compiler asks each game for them
  static PLAYERS_KEY?: keyof CgSettings
  static PLAYER_CHOICES?: readonly number[]
  static RULES_DIR = ""
  static DECISIONS: readonly string[] = ["play", "resolveBid"]

  /** The live settings; `buildMatch` copies from here the rules it plays by. */
  settings: CgSettings = S.cg
  difficulty = S.cg.difficulty || "hard"
  num_players: number
  match: M | null = null
  rnd: R | null = null
  names: string[] = []
  /** A computer seat acts, a card is about to play itself, or a trick pause is on; only the pause takes a tap. */
  busy = false
  /** Tricks of this deal after which the pause has been. */
  seenTricks = 0
  awaitTrick = false
  /** The window was left; it never acts again. */
  closed = false
  /** The number of the deal, from 1. */
  roundNo = 0
  seed = 0
  /** The settings this match was made with: its replay needs them, whatever is changed meanwhile. */
  matchSettings: CgSettings = S.cg
  journal: DecisionRecord[] = []
  recorded = false
  last: ReplayEntry | null = null
  /** The date by which the history knows this match, and the decisions it had then. */
  savedAs = ""
  savedAt = 0
  /** The last deal in which the person turned up cards that he could have bid on unseen. */
  looked = 0
  /** Rebuilds a stored match: nothing is journalled, no tap is taken. */
  replaying = false

  /** At most one piece of late work. */
  private timer = new Timers()
  private dealOver = false
  /** Until then, a finger on its way to a card that played itself would play the one that moved into its place. */
  private restUntil = 0

  constructor() {
    this.num_players = Number(S.cg[this.statics.PLAYERS_KEY]) || 4
  }

  /**
   * The computer players' own chance, the same for the same decision, so that a match goes on as it would have without
   * a pause. The match's generator is never theirs, or no replay would hold.
   */
  get aiRng(): PkRng {
    return newRng(this.seed + (this.journal.length + 1) * 2 ** 32)
  }

  get statics(): GameStatics {
    return this.constructor as unknown as GameStatics
  }

  /** Is this the window on show? */
  abstract get running(): boolean

  // What a game fills in

  /** Runs first in a new match: a game may fix its number of players here. */
  preparePlayers(): void {}

  /** The game's match with that generator and a copy of `this.settings`. */
  abstract buildMatch(rng: PkRng): M

  seatNames(): string[] {
    const computers = Array.from({ length: this.num_players - 1 }, (_, i) => aiName(i + 1))
    return [S.cg.player_name || cgt("seat_you"), ...computers]
  }

  /** Runs when a deal starts, before its first decision. */
  roundStarted(_round: R): void {}

  /** Asks the person for a decision other than a card play, by the game's method `h_` and the kind. */
  humanDecide(kind: string): void {
    const ask = (this as unknown as AnyRound)[`h_${kind}`]
    if (!ask) throw new Error("humanDecide not implemented")
    ask.call(this)
  }

  /** Makes a computer seat's decision by calling the round. */
  abstract aiDecide(kind: string, seat: number): void

  /** A computer seat's decision that the others are to follow takes the time of a "play" or a "bid". */
  paceOf(kind: string): string {
    return kind
  }

  /**
   * The simplest legal answer, for a computer player whose own was refused: without it the match would stop
   * for ever. A game with other decisions than card plays adds theirs.
   */
  simplestDecide(kind: string, seat: number): void {
    if (kind !== "play") throw new Error(`no simplest answer to ${kind}`)
    this.rnd!.play(seat, this.rnd!.legalFor(seat)[0])
  }

  /** The lines of a finished deal's summary. */
  roundSummary(_round: R): string[] | null {
    return null
  }

  /** What the computer players plan beside what their decisions tell: it is stored with the match. */
  get plans(): unknown {
    return null
  }

  /** Takes it back from what was stored, which may be anything. */
  set plans(_stored: unknown) {}

  // What the window shows

  abstract render(): void
  abstract setStatus(text: string): void
  abstract setNext(label: string | null, action?: () => void): void
  abstract clearLog(): void
  abstract logLine(text: string): void
  abstract flushLog(): void
  abstract resetTable(): void
  abstract summaryDialog(lines: string[]): void
  abstract showFinal(): void
  abstract saveReplay(): void
  /** Stores the match as it is now for the lobby's Continue. */
  abstract storeMatch(): void
  /** True when the tap on a hand card was used for something else than a card play. */
  abstract onHandClick(card: Card): boolean

  // The match

  /** Makes the match of that seed, without dealing. */
  openMatch(seed: number): void {
    this.difficulty = S.cg.difficulty || "hard"
    this.preparePlayers()
    this.names = this.seatNames()
    this.seed = seed
    this.matchSettings = clone(this.settings)
    this.journal = []
    this.recorded = false
    this.match = this.buildMatch(new PkRng(seed))
    this.roundNo = 0
  }

  /** Deals, and puts the recorder on the new round. */
  deal(): R {
    const round = this.match!.startRound()
    this.rnd = round
    this.roundNo++
    this.dealOver = false
    if (!this.replaying) this.instrument(round)
    return round
  }

  newMatch(): void {
    this.openMatch(newSeed())
    this.clearLog()
    this.startRound()
  }

  /** Deals, and begins the deal's part of the log. */
  openDeal(): void {
    const round = this.deal()
    this.seenTricks = 0
    this.awaitTrick = false
    this.resetTable()
    this.logLine(
      cgt("log_round_start", {
        n: this.roundNo,
        k: round.total_tricks ?? round.cards,
        dealer: this.names[round.dealer],
      }),
    )
    this.roundStarted(round)
    this.flushLog()
  }

  /** Hands the finished deal to the match. */
  closeDeal(): void {
    this.match!.finishRound(this.rnd!)
    this.flushLog()
  }

  startRound(): void {
    this.openDeal()
    this.storeMatch()
    this.setNext(null)
    this.render()
    this.advance()
  }

  /**
   * Journals every accepted decision. The recorder is an own property that copies of the round don't get, and
   * a decision that makes another one itself is one record.
   */
  instrument(round: R): void {
    const methods = round as unknown as AnyRound
    let inside = false
    for (const name of this.statics.DECISIONS) {
      const method = methods[name]
      if (typeof method !== "function") continue
      const value = (...args: unknown[]) => {
        if (inside) return method.apply(round, args)
        const record = { m: name, a: clone(args), ri: this.roundNo }
        inside = true
        try {
          const result = method.apply(round, args)
          this.journal.push(record)
          this.recorded = false
          if (this.running) this.storeMatch()
          return result
        } finally {
          inside = false
        }
      }
      Object.defineProperty(round, name, { value, enumerable: false, configurable: true })
    }
  }

  clearTimer(): void {
    this.timer.stop()
  }

  later(action: () => void, ms: number): void {
    this.clearTimer()
    this.timer.later(ms, () => {
      // a locked phone would play the deal to its end unseen
      if (globalThis.document?.hidden) this.later(action, ms)
      else if (this.running) action()
    })
  }

  /** The turn loop's one step. */
  advance(): void {
    if (this.closed) return
    this.clearTimer()
    const round = this.rnd
    if (!round || this.dealOver) return
    const { need } = round
    const pauses = S.cg.confirm_tricks && need?.[0] === "play" && round.trick_plays.length === 0
    if (pauses && round.tricks_played > this.seenTricks) {
      this.seenTricks = round.tricks_played
      this.pauseForTrick()
      return
    }
    if (need === null) {
      this.seenTricks = round.tricks_played
      this.finishRoundUi()
      return
    }
    const [kind, seat] = need
    this.busy = seat !== HUMAN
    this.render()
    if (seat === HUMAN) this.askHuman(kind)
    else {
      this.setStatus(cgt("waiting", { name: this.names[seat] }))
      this.later(() => this.aiStep(), this.delayOf(kind))
    }
  }

  delayOf(kind: string): number {
    const [card, bid, other] = CG_AI_DELAY[S.cg.speed] ?? CG_AI_DELAY[1]
    const pace = this.paceOf(kind)
    return pace === "play" ? card : pace === "bid" ? bid : other
  }

  private askHuman(kind: string): void {
    if (kind !== "play") {
      // not the name of the seat that thought before
      this.setStatus("")
      this.humanDecide(kind)
      return
    }
    this.setStatus(cgt("your_turn"))
    const legal = this.rnd!.legalFor(HUMAN)
    if (legal.length !== 1 || S.cg.confirm_tricks) return
    this.busy = true
    this.later(() => {
      this.restUntil = nowMs() + ONLY_CARD_MS
      this.humanPlay(legal[0])
    }, ONLY_CARD_MS)
  }

  /** Must the person play a card now? */
  mustPlay(): boolean {
    const need = this.rnd?.need
    return !!need && need[0] === "play" && need[1] === HUMAN
  }

  humanPlay(card: Card): void {
    this.clearTimer()
    if (!this.mustPlay() || !chas(this.rnd!.legalFor(HUMAN), card)) return
    this.busy = false
    // making a sound takes longer than drawing the card
    afterPaint(SFX.flip)
    this.rnd!.play(HUMAN, card)
    this.done()
  }

  /** After an accepted decision: its events are shown and the next one follows. */
  done(): void {
    this.flushLog()
    this.advance()
  }

  aiStep(): void {
    const need = this.rnd?.need
    if (need && !this.closed) {
      const [kind, seat] = need
      try {
        this.aiDecide(kind, seat)
      } catch (error) {
        console.error(`${this.statics.GID}: a computer player's ${kind} was refused:`, error)
        if (this.rnd!.need === need) this.simplestDecide(kind, seat)
      }
      this.flushLog()
    }
    this.advance()
    computerMoved()
  }

  finishRoundUi(): void {
    const round = this.rnd!
    const match = this.match!
    this.dealOver = true
    this.busy = false
    this.closeDeal()
    this.render()
    this.setStatus(cgt("round_over"))
    if (match.isOver()) {
      this.storeMatch()
      this.saveReplay()
      SFX.win()
      // it leads back to the result, and so to the replay
      this.setNext(t("result"), () => this.showFinal())
      this.showFinal()
      return
    }
    const lines = this.roundSummary(round)
    if (lines?.length) this.summaryDialog(lines)
    this.setNext(cgt("next_round_btn"), () => {
      this.setNext(null)
      this.startRound()
    })
  }

  /** The finished trick stays on the table until the person has seen it. */
  pauseForTrick(): void {
    this.busy = true
    this.awaitTrick = true
    this.render()
    this.setStatus(cgt("trick_won", { name: this.names[this.rnd!.last_trick![0]] }))
    this.setNext(cgt("continue_btn"), () => this.resumeAfterTrick())
  }

  resumeAfterTrick(): void {
    if (!this.awaitTrick) return
    this.setNext(null)
    this.awaitTrick = false
    this.busy = false
    this.advance()
  }

  onCardTouched(card: Card): void {
    const round = this.rnd
    if (!round || nowMs() < this.restUntil) return
    const plays = () => this.mustPlay() && chas(round.legalFor(HUMAN), card)
    if (this.awaitTrick) {
      this.resumeAfterTrick()
      if (plays()) this.humanPlay(card)
      return
    }
    if (this.onHandClick(card) || this.busy || !this.mustPlay()) return
    if (plays()) this.humanPlay(card)
    else this.explainIllegal(card)
  }

  explainIllegal(_card: Card): void {
    const led = this.rnd!.led_suit
    this.setStatus(led ? cgt("must_follow", { suit: SUIT_SYMBOL[led] }) : cgt("cannot_play"))
  }

  /** Leaves the window. */
  stop(): void {
    this.closed = true
    this.clearTimer()
    if (this.match && this.journal.length > 8 && !this.recorded) this.saveReplay()
  }
}
