import { beats, type Card, ceq, cidx, type Play, SUITS, type Suit, suitPlace } from "../cards.ts"
import { JW_TRICKS, type JWhistRound, type JwMode, jwPoints, type Stack } from "./rules.ts"

/** What spending a good card weighs against taking the trick. */
export const JW_K = 0.25
/** Tricks left at which a playout turns from the quick policy to the search. */
export const JW_SOLVE_TRICKS = 4
/** The share of a searched value that counts on the other seat playing the quick policy. */
export const JW_EXPLOIT = 0.2

/** Sums that are equal on paper differ by less. */
export const TIE = 1e-9
const UNBOUNDED = 1e9

type Table = Map<string, number>
type Tables = readonly [exact: Table, exploit: Table]
export const newTables = (): Tables => [new Map(), new Map()]

const codeOf = (card: Card) => card[0] * 4 + suitPlace(card[1])

function without<T>(list: readonly T[], place: number): T[] {
  const rest = list.slice(0, -1)
  for (let i = place; i < rest.length; i++) rest[i] = list[i + 1]
  return rest
}

type State = Pick<
  JWFast,
  "st" | "hd" | "won" | "ns" | "trick" | "turn" | "high" | "trump" | "tleft" | "left" | "dealer"
>

/**
 * A deal with every card known, light enough to be copied for each move of a search. `play` replaces a stack,
 * a hand or a suit's ranks and never changes one, so copies share them.
 */
export class JWFast {
  st: Stack[][]
  hd: Card[][]
  won: number[]
  /** Each seat's stacks that aren't empty. */
  ns: number[]
  trick: Play | null
  turn: number
  high: boolean
  trump: Suit | null
  tleft: number
  /** The unplayed ranks, ascending, of each suit in the order of `SUITS`. */
  left: number[][]
  dealer: number

  constructor(from: State) {
    this.st = [from.st[0].slice(), from.st[1].slice()]
    this.hd = from.hd.slice()
    this.won = from.won.slice()
    this.ns = from.ns.slice()
    this.trick = from.trick
    this.turn = from.turn
    this.high = from.high
    this.trump = from.trump
    this.tleft = from.tleft
    this.left = from.left.slice()
    this.dealer = from.dealer
  }

  copy(): JWFast {
    return new JWFast(this)
  }

  moves(seat: number): Card[] {
    const cards: Card[] = []
    for (const stack of this.st[seat]) if (stack.length > 0) cards.push(stack[stack.length - 1])
    if (this.won[seat] > 0 || this.ns[seat] === 0) for (const card of this.hd[seat]) cards.push(card)
    if (!this.trick) return cards
    const led = this.trick[1][1]
    const following = cards.filter(card => card[1] === led)
    return following.length > 0 ? following : cards
  }

  play(seat: number, card: Card): void {
    const inHand = cidx(this.hd[seat], card)
    if (inHand >= 0) this.hd[seat] = without(this.hd[seat], inHand)
    else {
      const stacks = this.st[seat]
      const i = stacks.findIndex(stack => stack.length > 0 && ceq(stack[stack.length - 1], card))
      stacks[i] = stacks[i].slice(0, -1)
      if (stacks[i].length === 0) this.ns[seat]--
    }
    const suit = suitPlace(card[1])
    this.left[suit] = without(this.left[suit], this.left[suit].indexOf(card[0]))
    if (this.trick) {
      this.turn = this.beats(card, this.trick[1]) ? seat : this.trick[0]
      this.won[this.turn]++
      this.tleft--
      this.trick = null
    } else {
      this.trick = [seat, card]
      this.turn = 1 - seat
    }
  }

  /** A copy in which the seat on turn has played that card. */
  after(card: Card): JWFast {
    const next = this.copy()
    next.play(this.turn, card)
    return next
  }

  beats(card: Card, led: Card): boolean {
    return beats(card, led, this.trump)
  }

  /** From 0 for the lowest unplayed card of a suit to 1 for the highest, and 1 more for a trump. */
  cost(card: Card): number {
    const ranks = this.left[suitPlace(card[1])]
    let lo = 0
    for (let hi = ranks.length; lo < hi; ) {
      const middle = (lo + hi) >> 1
      if (ranks[middle] < card[0]) lo = middle + 1
      else hi = middle
    }
    return (ranks.length > 1 ? lo / (ranks.length - 1) : 1) + (card[1] === this.trump ? 1 : 0)
  }

  /** The seat's lead in points, and a little for its lead in tricks. */
  final(seat: number): number {
    const { high, dealer } = this
    const own = this.won[seat]
    const other = this.won[1 - seat]
    const points = jwPoints(own, high, seat === dealer) - jwPoints(other, high, seat !== dealer)
    return points + (high ? 0.05 : -0.05) * (own - other)
  }

  /** One character for each stack, and one for the hand's ranks in each suit. */
  key(): string {
    const units = [this.turn, this.trick ? codeOf(this.trick[1]) : 0, this.won[0], this.won[1]]
    for (let seat = 0; seat < 2; seat++) {
      for (const stack of this.st[seat]) {
        let unit = 0
        for (const card of stack) unit = unit * 64 + codeOf(card)
        units.push(unit)
      }
      const first = units.push(0, 0, 0, 0) - SUITS.length
      for (const card of this.hd[seat]) units[first + suitPlace(card[1])] |= 1 << card[0]
    }
    return String.fromCharCode(...units)
  }
}

/** The deal as it stands, or with other cards or as another game. */
export function jwFast(
  round: JWhistRound,
  stacks: readonly Stack[][] = round.stacks,
  hands: readonly Card[][] = round.hand_cards,
  mode?: JwMode,
  trump: Suit | null = null,
  dealer = round.dealer,
): JWFast {
  const unplayed = round.deck_cards.cards.filter(card => !round.played.has(card))
  return new JWFast({
    st: stacks.map(own => own.map(stack => stack.slice())),
    hd: hands.map(hand => hand.slice()),
    won: round.tricks_won,
    ns: stacks.map(own => own.filter(stack => stack.length > 0).length),
    trick: round.trick_plays[0] ?? null,
    turn: round.need?.[1] ?? round.current,
    high: (mode ?? round.mode) !== "low",
    trump: mode ? trump : round.trump,
    tleft: JW_TRICKS - round.tricks_played,
    left: SUITS.map(suit => unplayed.filter(card => card[1] === suit).map(card => card[0])),
    dealer,
  })
}

/** What answering the led card with that one is worth to the seat that answers. */
function answerScore(state: JWFast, led: Card, ledCost: number, card: Card, cost: number): number {
  const score = (state.beats(card, led) ? 1 : -1) + JW_K * (ledCost - cost)
  return state.high ? score : -score
}

/** Scores a lead by the best answer that the other seat has to it. */
function leadScorer(state: JWFast, seat: number): (lead: Card) => number {
  const replies = state.moves(1 - seat)
  const costs = replies.map(reply => state.cost(reply))
  return lead => {
    const follows = replies.some(reply => reply[1] === lead[1])
    const leadCost = state.cost(lead)
    let best = -UNBOUNDED
    for (let i = 0; i < replies.length; i++)
      if (!follows || replies[i][1] === lead[1])
        best = Math.max(best, answerScore(state, lead, leadCost, replies[i], costs[i]))
    return -best
  }
}

/** The first item with the highest score. */
export function firstBest<T>(list: readonly T[], score: (item: T) => number): T {
  let found = list[0]
  let top = -Infinity
  for (const item of list) {
    const value = score(item)
    if (value <= top + TIE) continue
    found = item
    top = value
  }
  return found
}

/** The quick policy, which looks one trick ahead. */
export function jwPol(state: JWFast, seat: number): Card {
  const moves = state.moves(seat)
  if (moves.length === 1) return moves[0]
  if (!state.trick) return firstBest(moves, leadScorer(state, seat))
  const led = state.trick[1]
  const ledCost = state.cost(led)
  return firstBest(moves, card => answerScore(state, led, ledCost, card, state.cost(card)))
}

/** The value of the rest of the deal for `me` when both play their best. */
export function jwSolve(state: JWFast, me: number, alpha: number, beta: number, table: Table): number {
  if (state.tleft === 0) return state.final(me)
  const key = state.key()
  const known = table.get(key)
  if (known !== undefined) return known
  const mine = state.turn === me
  let value = mine ? -Infinity : Infinity
  let low = alpha
  let high = beta
  for (const card of state.moves(state.turn)) {
    const found = jwSolve(state.after(card), me, low, high, table)
    value = mine ? Math.max(value, found) : Math.min(value, found)
    if (mine) low = Math.max(low, value)
    else high = Math.min(high, value)
    if (low >= high) break
  }
  // outside the bounds it is only a bound itself
  if (alpha < value && value < beta) table.set(key, value)
  return value
}

/** The value of the rest of the deal for `me` against the quick policy. */
export function jwExploit(state: JWFast, me: number, table: Table): number {
  if (state.tleft === 0) return state.final(me)
  const key = state.key()
  const known = table.get(key)
  if (known !== undefined) return known
  let value = -Infinity
  for (const card of state.turn === me ? state.moves(me) : [jwPol(state, state.turn)])
    value = Math.max(value, jwExploit(state.after(card), me, table))
  table.set(key, value)
  return value
}

export const jwLeaf = (state: JWFast, me: number, [exact, exploit]: Tables): number =>
  (1 - JW_EXPLOIT) * jwSolve(state, me, -UNBOUNDED, UNBOUNDED, exact) +
  JW_EXPLOIT * jwExploit(state, me, exploit)

/** Plays the state on by the quick policy, and searches its last tricks. */
export function jwPlayout(state: JWFast, me: number, solve = JW_SOLVE_TRICKS, tables = newTables()): number {
  while (state.tleft > 0) {
    if (state.tleft <= solve) return jwLeaf(state, me, tables)
    state.play(state.turn, jwPol(state, state.turn))
  }
  return state.final(me)
}
