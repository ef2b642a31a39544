import { own } from "../kit/records.ts"
import { FACES, LV_SLOT_INDEX, type LvCard, type LvPlayer, type LvSource } from "./box.ts"
import {
  LV_NEUTRAL,
  type LvCasino,
  type LvCounts,
  type LvDie,
  type LvKind,
  type LvOwner,
  type LvStack,
  LYING_KINDS,
  lay,
  lvBounceOptions,
  lvDieWeight,
  lvShareOut,
  lvStackCopy,
  lvStackKeys,
  lvStackRemove,
  ofKind,
} from "./casino.ts"
import type { LvTie } from "./defaults.ts"
import { lvNoteValue, moneyOf } from "./money.ts"
import { type LvHand, type LvSimulation, lvCountsOf, noteFor, playOut } from "./rollout.ts"
import type { LvGame } from "./rules.ts"
import type { LvRequest } from "./turns.ts"

export const LV_SKILL_NOISE = { easy: 0.55, normal: 0.18, hard: 0.06 }
/** How much the other seats' gains count against a placement. */
export const LV_SKILL_DENIAL = { easy: 0, normal: 0.3, hard: 0.45 }
export const LV_ROLLOUTS = { easy: 0, normal: 0, hard: 24 }
export const LV_DICE_COST = { easy: 0, normal: 0.55, hard: 0.55 }
export const LV_BONUS_HOPE = 35
export const LV_CARD_COST = 10
export const LV_JOKER_GAIN = 20
export const LV_THREE_NOTES_GUESS = 50
export const LV_EXCHANGE_BELOW = 30
export const LV_ROLLOUT_WEIGHT = 0.65
/** With expansions the table changes more after a placement, and its look at once tells less. */
export const LV_ROLLOUT_WEIGHT_EXP = 0.8
/** So many placements, the best at first sight, are played out. */
const PLAYED_OUT = 3
const BONUS_WORTH = 50

export const lvOr = (table: Record<string, number>, level: string, standard: number): number =>
  own(table, level) ?? standard

export const lvCasinoPayout = (
  counts: LvCounts,
  notes: readonly number[],
  tieRule: LvTie = "top",
): Map<LvOwner, number> => new Map(lvShareOut(counts, notes, tieRule)[0])

type LvChoice =
  | ["win_tie" | "roll" | "reroll" | "two_casinos" | "done"]
  | ["take_back", casino: number, count: number]
  | ["joker", value: number, kind: LvKind, newValue: number]
  | ["three_notes" | "early_score", casino: number]
  | ["place", casino: number, value: number, extra: number]
  | ["double", value: number, casino: number]

/** The first item of the highest score, with that score. */
function top<T>(items: Iterable<T>, score: (item: T) => number): [T, number] | null {
  let best: [T, number] | null = null
  for (const item of items) {
    const value = score(item)
    if (!best || value > best[1]) best = [item, value]
  }
  return best
}

/** One seat's judgement of the table as it lies. It reads nobody's money and no other seat's cards. */
export class LvBrain {
  readonly me: LvPlayer
  readonly skill: LvPlayer["skill"]
  readonly rule: LvTie
  /** The notes that would raise its bonus die. */
  readonly hope: Set<number>
  readonly rng: LvSource
  readonly denial: number
  readonly rollouts: number
  readonly rolloutWeight: number
  /** The worth of one die. */
  readonly perDie: number

  constructor(
    readonly g: LvGame,
    readonly p: number,
  ) {
    this.me = g.players[p]
    this.skill = this.me.skill
    this.rule = g.tieRule
    this.hope = new Set(this.me.bonusCards)
    this.rng = g.brainRng ?? g.rng
    this.denial = lvOr(LV_SKILL_DENIAL, this.skill, 0.3)
    this.rollouts = lvOr(LV_ROLLOUTS, this.skill, 0)
    this.rolloutWeight =
      g.slot || g.bigEach || g.bounceEach || g.actionsOn ? LV_ROLLOUT_WEIGHT_EXP : LV_ROLLOUT_WEIGHT
    this.perDie =
      moneyOf(g.casinos.flatMap(({ notes }) => notes)) / ((g.n + 1) * Math.max(1, this.me.diceInHand()))
  }

  valueOf({ slot, notes }: Pick<LvCasino, "slot" | "notes">, stack: LvStack): number {
    let value = 0
    for (const [owner, note] of lvCasinoPayout(lvStackKeys(stack, slot), notes, this.rule)) {
      const money = lvNoteValue(note)
      if (owner === this.p) value += money + (this.hope.has(money) ? LV_BONUS_HOPE : 0)
      else if (owner !== LV_NEUTRAL) value -= this.denial * money
    }
    return value
  }

  moves(): [casino: number, value: number, dice: LvDie[]][] {
    const { g } = this
    const move = (idx: number, value: number): [number, number, LvDie[]] => [idx, value, g.rollDice(value)]
    return [
      ...g.placeValues().map(value => move(value - 1, value)),
      ...g.slotValues().map(value => move(LV_SLOT_INDEX, value)),
    ]
  }

  easyScore(idx: number, dice: readonly LvDie[]): number {
    return lvNoteValue(this.g.casinos[idx].notes[0] ?? 0) * (0.5 + 0.5 * Math.min(1, dice.length / 3))
  }
  myopic(idx: number, dice: readonly LvDie[]): number {
    const casino = this.g.casinos[idx]
    return (
      this.valueOf(casino, this._after(idx, dice)) - this.valueOf(casino, casino.stack) - this.priceOf(dice)
    )
  }
  _judge(idx: number, dice: readonly LvDie[]): number {
    return this.skill === "easy" ? this.easyScore(idx, dice) : this.myopic(idx, dice)
  }
  bestQuick(): number {
    return Math.max(-1e9, ...this.moves().map(([idx, , dice]) => this._judge(idx, dice)))
  }

  rollout(idx: number, dice: readonly LvDie[]): number {
    return this.rolloutsOf(idx, dice, 1)
  }

  decide(): [casino: number, value: number] | null {
    const best = top(this.moves(), ([idx, , dice]) => this._noise(this._fullScore(idx, dice)))
    return best && [best[0][0], best[0][1]]
  }

  chooseBounce(): [LvOwner, LvKind] | null {
    const casino = this.g.casinos[this.g.bouncing!.idx]
    return this._bestBounce(casino, casino.stack)
  }

  preRollChoice(): LvChoice {
    return this.may("win_tie") ? ["win_tie"] : (this._takeBackTarget() ?? ["roll"])
  }

  placeChoice(): LvChoice | null {
    const { g } = this
    if (this.may("win_tie")) return ["win_tie"]
    const base = this.bestQuick()
    if (this.may("reroll") && g.roll.length >= 3 && base < 0) return ["reroll"]
    return (
      this._jokerChange(base) ??
      this._threeNotesTarget() ??
      top(this.scored(), ([, score]) => this._noise(score))?.[0][0] ??
      null
    )
  }

  postChoice(): LvChoice {
    const { g } = this
    if (this.may("two_casinos") && g.players.some(other => other !== this.me && other.diceInHand() >= 2))
      return ["two_casinos"]
    const [idx, money] = top(g.casinos.keys(), idx => this.paidAt(idx))!
    return this.may("early_score") && money > 0 ? ["early_score", idx] : (this._takeBackTarget() ?? ["done"])
  }

  earlyYes(idx: number): boolean {
    return this.paidAt(idx) > 0
  }
  exchangeYes(note: number): boolean {
    return note <= LV_EXCHANGE_BELOW
  }

  private may(card: LvCard): boolean {
    return this.g.playableCards(this.p).includes(card)
  }
  private paidAt(idx: number): number {
    return lvNoteValue(this.g.preview(idx)[0].find(([owner]) => owner === this.p)?.[1] ?? 0)
  }
  private priceOf(dice: readonly LvDie[]): number {
    return lvOr(LV_DICE_COST, this.skill, 0.5) * this.perDie * dice.length
  }
  private _noise(score: number): number {
    const noise = lvOr(LV_SKILL_NOISE, this.skill, 0.2)
    return score * (1 + this.rng.uniform(-noise, noise))
  }

  private _after(idx: number, dice: readonly LvDie[]): LvStack {
    const casino = this.g.casinos[idx]
    const stack = lvStackCopy(casino.stack)
    lay(stack, this.p, dice)
    for (let left = casino.slot ? 0 : ofKind(dice, "x"); left > 0 && stack.size; left--)
      lvStackRemove(stack, ...this._bestBounce(casino, stack)!)
    return stack
  }

  private _bestBounce(casino: LvCasino, stack: LvStack): [LvOwner, LvKind] | null {
    const best = top(lvBounceOptions(stack), ([owner, kind]) => {
      const without = lvStackCopy(stack)
      lvStackRemove(without, owner, kind)
      return this.valueOf(casino, without) + (owner === this.p ? 0.4 * this.perDie * lvDieWeight(kind) : 0)
    })
    return best?.[0] ?? null
  }

  /** What the round brings the seat on average when it is played out after the placement. */
  private rolloutsOf(idx: number, dice: readonly LvDie[], times: number): number {
    const { casinos, players, slot, tieRule: rule } = this.g
    const after = this._after(idx, dice)
    const counts = casinos.map((casino, i) =>
      lvCountsOf(lvStackKeys(i === idx ? after : casino.stack, casino.slot)),
    )
    const notes = casinos.map(casino => casino.notes.map(lvNoteValue))
    const used = slot?.facesUsed() ?? new Set(FACES)
    if (idx === LV_SLOT_INDEX) used.add(dice[0][0])
    const slotTakes = FACES.filter(face => !used.has(face))
    const hands = players.map(
      (player): LvHand => [player.diceLeft, player.bigLeft, player.bounceLeft, player.whiteLeft],
    )
    for (const [, kind] of dice) hands[this.p]["nbxw".indexOf(kind)]--
    let sum = 0
    for (let i = 0; i < times; i++) {
      const end = {
        counts: [...counts],
        notes,
        hands: hands.map((hand): LvHand => [...hand]),
        rule,
        slotTakes,
      }
      playOut(end, this.p, this.rng)
      sum += this.worthOf(end)
    }
    return sum / times
  }

  /** The seat's notes and its bonus, less what the others get on average. */
  private worthOf({ counts, notes, rule }: LvSimulation): number {
    const { g, p, hope } = this
    let worth = 0
    let bonus = 0
    for (const [idx, here] of counts.entries())
      for (let seat = 0; seat < g.n; seat++) {
        const note = noteFor(here, notes[idx], rule, seat)
        worth += seat === p ? note : -note / (g.n - 1)
        if (seat === p && hope.has(note)) bonus = BONUS_WORTH
      }
    return worth + bonus
  }

  private _fullScore(idx: number, dice: readonly LvDie[]): number {
    const score = this._judge(idx, dice)
    if (!this.rollouts) return score
    return (
      (1 - this.rolloutWeight) * score +
      this.rolloutWeight * (this.rolloutsOf(idx, dice, this.rollouts) - this.priceOf(dice))
    )
  }

  /** The placements with their scores. A level with rollouts looks only at the most promising. */
  private scored(): [LvChoice, number][] {
    const quick = [...this.placements()]
      .map(({ price, ...one }) => ({ ...one, price, score: this._judge(one.idx, one.dice) - price }))
      .sort((a, b) => b.score - a.score)
    return this.rollouts && quick.length > 1
      ? quick
          .slice(0, PLAYED_OUT)
          .map(({ choice, idx, dice, price }) => [choice, this._fullScore(idx, dice) - price])
      : quick.map(({ choice, score }) => [choice, score])
  }

  /** Every placement, with its dice as they would lie: plain, with All in, and with Doubles. */
  private *placements(): Generator<{ choice: LvChoice; idx: number; dice: LvDie[]; price: number }> {
    const { g } = this
    const withCard = (choice: LvChoice, idx: number, value: number, dice: readonly LvDie[]) => ({
      choice,
      idx,
      dice: dice.map(([, kind]): LvDie => [idx === LV_SLOT_INDEX ? value : idx + 1, kind]),
      price: LV_CARD_COST,
    })
    const allIn = this.may("all_in")
    for (const [idx, value, dice] of this.moves()) {
      yield { choice: ["place", idx, value, 0], idx, dice, price: 0 }
      const spare = allIn ? g.roll.filter(([face, kind]) => face !== value && kind !== "x") : []
      spare.sort((a, b) => Number(b[1] === "n") - Number(a[1] === "n"))
      for (let k = 1; k <= Math.min(3, spare.length); k++)
        yield withCard(["place", idx, value, k], idx, value, [...dice, ...spare.slice(0, k)])
    }
    for (const value of this.may("doubles") ? g.doubleValues() : [])
      for (const idx of g.doubleTargets(value))
        yield withCard(["double", value, idx], idx, value, g.rollDice(value))
  }

  private _takeBackTarget(): LvChoice | null {
    const { g, p } = this
    const count = (idx: number) => g.casinos[idx].stack.get(p)!.length
    const idx = g.myCasinos(p).find(idx => count(idx) >= 2 && g.preview(idx)[1].includes(p))
    return idx !== undefined && this.may("take_back") ? ["take_back", idx, count(idx)] : null
  }

  private _jokerChange(base: number): LvChoice | null {
    if (!this.may("joker")) return null
    const distinct = this.g.roll.filter((die, i, roll) => String(die) !== String(roll[i - 1]))
    const changes = distinct.flatMap(die =>
      FACES.filter(face => face !== die[0]).map(face => ({ die, face })),
    )
    const [{ die, face }, score] = top(changes, ({ die, face }) => {
      const [was] = die
      die[0] = face
      try {
        return this.bestQuick()
      } finally {
        die[0] = was
      }
    })!
    return score - base >= LV_JOKER_GAIN ? ["joker", ...die, face] : null
  }

  private _threeNotesTarget(): LvChoice | null {
    if (!this.may("three_notes")) return null
    const [[idx], gain] = top(
      this.g.casinos.entries(),
      ([, { slot, notes, stack }]) =>
        this.valueOf({ slot, notes: [...notes, LV_THREE_NOTES_GUESS] }, stack) -
        this.valueOf({ slot, notes }, stack),
    )!
    return gain >= 30 || (this.me.ownInHand() <= 2 && gain > 0) ? ["three_notes", idx] : null
  }
}

function carryOut(g: LvGame, p: number, choice: LvChoice | null): boolean {
  switch (choice?.[0]) {
    case "win_tie":
      return g.doWinTie(p)
    case "reroll":
      return g.doReroll(p)
    case "two_casinos":
      return g.doTwoCasinos(p)
    case "take_back":
      return g.doTakeBack(p, choice[1], choice[2])
    case "joker":
      return g.doJoker(p, choice[1], choice[2], choice[3])
    case "three_notes":
      return g.doThreeNotes(p, choice[1])
    case "early_score":
      return g.doEarlyCard(p, choice[1])
    case "double":
      return g.doDouble(p, choice[1], choice[2])
    case "place":
      if (choice[3]) g.doArmAllIn(p, choice[3])
      return g.doPlace(p, choice[2], choice[1] === LV_SLOT_INDEX)
    default:
      return false
  }
}

function chosenAnswer(g: LvGame, request: LvRequest): boolean {
  const { p } = request
  const brain = new LvBrain(g, p)
  switch (request.what) {
    case "bounce":
      return g.doBounce(p, ...brain.chooseBounce()!)
    case "exchange":
      return g.doExchange(p, brain.exchangeYes(request.note))
    case "early":
      return g.doEarly(p, brain.earlyYes(request.casino))
    case "pre_roll":
      return carryOut(g, p, brain.preRollChoice())
    case "post":
      return carryOut(g, p, brain.postChoice())
    case "all_in": {
      const { all_in_added, ai_extra = 0 } = g.turn!
      return all_in_added < ai_extra && LYING_KINDS.some(kind => g.doAllInAdd(p, kind))
    }
    case "place":
      return carryOut(g, p, brain.placeChoice())
  }
}

/** The game refuses every answer but those to its pending request. */
const plainestAnswer = (g: LvGame, p: number): boolean =>
  g.bounceChoices().some(([owner, kind]) => g.doBounce(p, owner, kind)) ||
  g.doExchange(p, false) ||
  g.doEarly(p, false) ||
  g.doRoll(p) ||
  g.doAllInDone(p) ||
  g.doPostDone(p) ||
  [false, true].some(toSlot => FACES.some(value => g.doPlace(p, value, toSlot)))

/** Gives one answer to the request: the chosen one, or else the plainest that is allowed. */
export function lvComputerStep(g: LvGame, request: LvRequest): boolean {
  try {
    if (chosenAnswer(g, request)) return true
  } catch (error) {
    console.error(error)
  }
  return plainestAnswer(g, request.p)
}
