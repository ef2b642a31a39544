import { below } from "../kit/random.ts"
import { YZ_UPPER, yzCatsOf, yzPossible, yzSum } from "./scoring.ts"
import { YZ_VARIANTS, yzBonusRule } from "./variants.ts"

export const YZ_RNG = { die: (): number => 1 + below(6) }

export interface YzSettings {
  variant: string
  names: string[]
  saveMode: boolean
  opt: number
}

/** By line; the entry "bonus" is no line, but counts in the total. */
export type YzCard = Record<string, { score: number | null; used: boolean }>

export type YzEvent =
  | { t: "roll"; p: number; dice: number[]; held: boolean[] }
  | { t: "score"; p: number; cat: string }
  | { t: "save" | "use"; p: number }

export type YzWrite =
  | { ok: true; score: number; by: number; cat: string; gotBonus: boolean; done: boolean }
  | { ok: false; reason: "unknown" | "used" | "roll" }
  | { ok: false; reason: "forced"; allowed: string }

/** A game of Yatzy. What it refuses changes nothing. */
export class YzGame {
  readonly variant: string
  readonly rules: (typeof YZ_VARIANTS)[string]
  readonly names: string[]
  readonly saveMode: boolean
  readonly opt: number
  readonly cards: YzCard[]
  /** Banked rolls, by player. */
  readonly saved: number[]
  cur = 0
  /** 0 is a die that wasn't rolled in this turn. */
  dice: number[] = []
  held: boolean[] = []
  rollsLeft = 0
  over = false

  constructor({
    variant = "standard",
    names,
    saveMode = false,
    opt,
  }: Partial<YzSettings> & { names: string[] }) {
    this.variant = variant
    this.rules = YZ_VARIANTS[variant]
    this.names = [...names]
    this.saveMode = saveMode
    this.opt = opt === 1 ? 1 : 0
    this.cards = names.map(() => this.blankCard())
    this.saved = names.map(() => 0)
    this.beginTurn()
  }

  blankCard(): YzCard {
    const lines = yzCatsOf(this.variant).map(cat => [cat, { score: null, used: false }])
    return { ...Object.fromEntries(lines), bonus: { score: 0, used: false } }
  }

  private beginTurn(): void {
    this.dice = Array(this.rules.dice).fill(0)
    this.held = this.dice.map(() => false)
    this.rollsLeft = this.rules.rolls
  }

  card(): YzCard {
    return this.cards[this.cur]
  }
  rolled(): boolean {
    return this.dice.some(Boolean)
  }
  possible(): Record<string, number> | null {
    return this.rolled() ? yzPossible(this.variant, this.dice, this.opt) : null
  }
  upperTotal(p = this.cur): number {
    return yzSum(YZ_UPPER.map(cat => this.cards[p][cat].score ?? 0))
  }
  total(p = this.cur): number {
    return yzSum(Object.values(this.cards[p]).map(line => line.score ?? 0))
  }
  cardDone(p = this.cur): boolean {
    return yzCatsOf(this.variant).every(cat => this.cards[p][cat].used)
  }
  orderedCats(): string[] {
    const cats = yzCatsOf(this.variant)
    return this.rules.reverse ? cats.reverse() : cats
  }
  nextForced(): string | null {
    return this.orderedCats().find(cat => !this.card()[cat].used) ?? null
  }

  canRoll(): boolean {
    return !this.over && this.rollsLeft > 0
  }
  roll(): boolean {
    if (!this.canRoll()) return false
    this.dice = this.dice.map((die, i) => (this.held[i] ? die : YZ_RNG.die()))
    this.rollsLeft--
    return true
  }
  canHold(i: number): boolean {
    return this.dice[i] > 0 && this.rules.rolls > 1
  }
  toggleHold(i: number): boolean {
    if (!this.canHold(i)) return false
    this.held[i] = !this.held[i]
    return true
  }
  /** Banks one roll and gives up the others. */
  saveRoll(): boolean {
    if (this.rollsLeft < 1) return false
    this.saved[this.cur]++
    this.rollsLeft = 0
    return true
  }
  useSaved(): boolean {
    if (this.saved[this.cur] < 1) return false
    this.saved[this.cur]--
    this.rollsLeft++
    return true
  }

  /** Why that line can't be written now, or null. */
  refusal(cat: string): (YzWrite & { ok: false }) | null {
    if (!yzCatsOf(this.variant).includes(cat)) return { ok: false, reason: "unknown" }
    if (this.card()[cat].used) return { ok: false, reason: "used" }
    if (!this.rolled()) return { ok: false, reason: "roll" }
    const allowed = this.nextForced()!
    return this.rules.forced && cat !== allowed ? { ok: false, reason: "forced", allowed } : null
  }

  score(cat: string): YzWrite {
    const refusal = this.refusal(cat)
    if (refusal) return refusal
    const [by, card, score] = [this.cur, this.card(), this.possible()![cat]]
    card[cat] = { score, used: true }
    const { threshold, bonus } = yzBonusRule(this.variant)
    const gotBonus = !card.bonus.used && this.upperTotal() >= threshold
    if (gotBonus) card.bonus = { score: bonus, used: true }
    if (this.saveMode) this.saved[by] += this.rollsLeft
    this.beginTurn()
    this.over = this.names.every((_, p) => this.cardDone(p))
    if (!this.over) this.cur = (by + 1) % this.names.length
    return { ok: true, score, by, cat, gotBonus, done: this.over }
  }

  winners(): { totals: number[]; best: number; winners: number[] } {
    const totals = this.names.map((_, p) => this.total(p))
    const best = Math.max(...totals)
    return { totals, best, winners: [...totals.keys()].filter(p => totals[p] === best) }
  }
}

/** Does again what was recorded, and tells whether the game took it. A roll brings its own dice. */
export function yzApplyEvent(game: YzGame, event: YzEvent): boolean {
  if (event.t === "score") return game.score(event.cat).ok
  if (event.t !== "roll") return event.t === "save" ? game.saveRoll() : game.useSaved()
  game.held = [...event.held]
  game.dice = [...event.dice]
  return game.rollsLeft-- > 0
}
