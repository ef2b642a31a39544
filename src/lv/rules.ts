import { change } from "../kit/records.ts"
import { FACES, HAND, LV_SLOT_INDEX, type LvCard } from "./box.ts"
import { type LvKind, lvDieOrder, lvStackRemove } from "./casino.ts"
import { lvMoney } from "./money.ts"
import { LvTurns } from "./turns.ts"

/** A copy down to the last list. */
function copied<T>(value: T): T {
  if (typeof value !== "object" || value === null) return value
  if (Array.isArray(value)) return (typeof value[0] === "object" ? value.map(copied) : value.slice()) as T
  if (value instanceof Map) return new Map([...value].map(([key, item]) => [key, copied(item)])) as T
  if (value instanceof Set) return new Set(value) as T
  const copy = Object.assign(Object.create(Object.getPrototypeOf(value)), value)
  for (const key in copy) if (typeof copy[key] === "object") copy[key] = copied(copy[key])
  return copy
}

/** The whole game: its turns, with the action cards. The first argument of an answer is the answering seat. */
export class LvGame extends LvTurns {
  /** The game as it stands now, to be looked at later. */
  still(): LvGame {
    const { rng, brainRng, settings, log, ...state } = this
    return Object.assign(Object.create(LvGame.prototype), copied(state), { rng, brainRng, settings, log })
  }

  playableCards(p: number): LvCard[] {
    const { turn } = this
    if (turn?.p !== p) return []
    const [start, place, post] = [this.asks(p, "pre_roll"), this.asks(p, "place"), this.asks(p, "post")]
    const playable: Record<LvCard, boolean> = {
      win_tie: turn.first && (start || place || post),
      reroll: place && !turn.placed,
      take_back: (start || post) && this.myCasinos(p).length > 0,
      skip: start,
      doubles: place && this.doubleValues().length > 0,
      all_in: place && !turn.all_in_armed && this.roll.length >= 2,
      two_casinos: post,
      early_score: post,
      three_notes: start || place || post,
      exchange: false,
      joker: place && !turn.placed,
    }
    return [...new Set(this.players[p].actionCards)].filter(card => playable[card])
  }

  doubleValues(): number[] {
    return FACES.filter(value => this.rollDice(value).length === 2)
  }
  doubleTargets(value: number): number[] {
    return [...this.casinos.keys()].filter(idx =>
      idx === LV_SLOT_INDEX ? this.slotTakes(value) : idx !== this.barred(),
    )
  }

  doRoll(p: number): boolean {
    if (!this.asks(p, "pre_roll")) return false
    this.turn!.stage = "roll"
    return true
  }

  doPostDone(p: number): boolean {
    if (!this.asks(p, "post")) return false
    this.turn!.post_done = true
    this.continueTurn()
    return true
  }

  doWinTie(p: number): boolean {
    return this.play(p, "win_tie", true, () => (this.players[p].winTieOn = true))
  }

  doReroll(p: number): boolean {
    return this.play(p, "reroll", true, () => this.rollHand())
  }

  doJoker(p: number, value: number, kind: LvKind, newValue: number): boolean {
    const die = this.rollDice(value).find(one => one[1] === kind)
    return this.play(p, "joker", !!die && FACES.includes(newValue) && newValue !== value, () => {
      die![0] = newValue
      this.roll.sort(lvDieOrder)
      this.say("log_joker", ["P", p], value, newValue)
    })
  }

  doDouble(p: number, value: number, idx: number): boolean {
    return this.play(
      p,
      "doubles",
      this.doubleValues().includes(value) && this.doubleTargets(value).includes(idx),
      () => this.place(value, idx),
    )
  }

  /** A computer says how many dice it means to add, so that it still knows when the game is continued. */
  doArmAllIn(p: number, ai_extra?: number): boolean {
    return this.play(p, "all_in", true, () => change(this.turn!, { all_in_armed: true, ai_extra }))
  }

  doAllInAdd(p: number, kind: LvKind): boolean {
    const die = this.roll.find(one => one[1] === kind)
    if (!this.asks(p, "all_in") || !die || kind === "x") return false
    const turn = this.turn!
    this.put([die], turn.last_idx, turn.last_face)
    turn.all_in_added++
    this.say("log_all_in", ["P", p], ["C", turn.last_idx])
    this.continueTurn()
    return true
  }

  doAllInDone(p: number): boolean {
    if (!this.asks(p, "all_in")) return false
    this.turn!.all_in_done = true
    this.continueTurn()
    return true
  }

  doTwoCasinos(p: number): boolean {
    return this.play(p, "two_casinos", true, () => (this.twoCasinosBy = p))
  }

  doEarlyCard(p: number, idx: number): boolean {
    return this.play(p, "early_score", this.isCasino(idx), () => {
      this.players[p].early = { idx, turn: this.turn!.id }
      this.say("log_early_card", ["P", p], ["C", idx])
    })
  }

  doThreeNotes(p: number, idx: number): boolean {
    return this.play(p, "three_notes", this.isCasino(idx), () => {
      this.swapRainbows()
      const drawn = [0, 1, 2].flatMap(() => this.drawRealNote() ?? []).sort((a, b) => a - b)
      if (!drawn.length) return
      const [middle] = drawn.splice(drawn.length >> 1, 1)
      this.casinos[idx].notes.push(middle)
      this.casinos[idx].sortNotes()
      this.deck.push(...drawn)
      this.say("log_three", ["C", idx], lvMoney(middle))
    })
  }

  doTakeBack(p: number, idx: number, count: number): boolean {
    return this.play(p, "take_back", this.myCasinos(p).includes(idx) && count >= 1, () => {
      this.takeBack(p, idx, count)
      if (this.turn!.stage === "start" && !this.holds(p, "skip")) this.turn!.stage = "roll"
    })
  }

  doSkip(p: number, takeIdx: number | null): boolean {
    return this.play(p, "skip", takeIdx === null || this.myCasinos(p).includes(takeIdx), () => {
      if (takeIdx !== null) this.takeBack(p, takeIdx, 1)
      this.endTurn()
    })
  }

  doEarly(p: number, yes: boolean): boolean {
    if (!this.asks(p, "early")) return false
    const { idx, end } = this.earlyOffer!
    this.earlyOffer = this.players[p].early = null
    if (yes) this.payCasino(idx, true)
    this.afterExchange = end ? "payout" : "turn"
    this.resume()
    return true
  }

  doExchange(p: number, yes: boolean): boolean {
    if (!this.asks(p, "exchange")) return false
    const [, note] = this.exchangeQueue.shift()!
    const { money, roundNotes, actionCards } = this.players[p]
    const drawn = yes && this.holds(p, "exchange") && money.includes(note) ? this.drawRealNote() : null
    if (drawn !== null) {
      actionCards.splice(actionCards.indexOf("exchange"), 1)
      for (const notes of [money, roundNotes]) {
        notes.splice(notes.lastIndexOf(note), 1)
        notes.push(drawn)
      }
      this.deck.push(note)
      this.say("log_exchange", ["P", p], lvMoney(note), lvMoney(drawn))
      this.exchangeQueue = this.exchangeQueue.filter(([seat]) => seat !== p)
    }
    this.resume()
    return true
  }

  /** Spends the card on its effect, if it is playable and its arguments are sound. */
  private play(p: number, card: LvCard, sound: boolean, effect: () => void): boolean {
    if (!sound || !this.playableCards(p).includes(card)) return false
    const { actionCards } = this.players[p]
    actionCards.splice(actionCards.indexOf(card), 1)
    this.say("log_card", ["P", p], ["K", card])
    effect()
    return true
  }

  private isCasino(idx: number): boolean {
    return [...this.casinos.keys()].includes(idx)
  }

  private takeBack(p: number, idx: number, count: number): void {
    let taken = 0
    for (const kind of ["n", "b"] as const)
      for (; taken < count && lvStackRemove(this.casinos[idx].stack, p, kind); taken++)
        this.players[p][HAND[kind]]++
    this.say("log_take_back", ["P", p], taken, ["C", idx])
  }

  private resume(): void {
    const step = this.afterExchange
    if (!step || this.exchangeQueue.length) return
    this.afterExchange = null
    if (step === "turn") this.endTurn()
    else this.startPayout()
  }
}
