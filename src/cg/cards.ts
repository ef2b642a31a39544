import { sum } from "../kit/lists.ts"
import { PkRng } from "../kit/rng.ts"
import { cmp, type Value } from "../kit/tuples.ts"

/** "X" is a joker's suit. */
export type Suit = "S" | "H" | "C" | "D" | "X"

/**
 * A card is a value, `[rank, suit]`, exactly as the journal stores it: 2 to 10, 11 jack to 14 ace, 15 a joker.
 * Games with several packs add the pack, so that equal cards can be told apart.
 */
export type Card = readonly [rank: number, suit: Suit, pack?: number]

/** A card played to a trick, with its seat. */
export type Play = readonly [seat: number, card: Card]

/** The display order: black, red, black, red. */
export const SUITS: readonly Suit[] = ["S", "H", "C", "D"]

export const SUIT_SYMBOL: Record<Suit, string> = { C: "♣", D: "♦", H: "♥", S: "♠", X: "★" }

const FACES: Record<number, string> = { 1: "A", 11: "J", 12: "Q", 13: "K", 14: "A", 15: "Jk" }

export const RANK_LABEL: Record<number, string> = Object.fromEntries(
  Array.from({ length: 15 }, (_, i) => [i + 1, FACES[i + 1] ?? String(i + 1)]),
)

/** The cards of a text such as "AH 10S JkX", for tables and tests. */
export const cardsOf = (text: string): Card[] =>
  text
    .split(" ")
    .filter(Boolean)
    .map(word => {
      const label = word.slice(0, -1)
      const rank = Object.keys(RANK_LABEL).findLast(key => RANK_LABEL[Number(key)] === label)
      return [Number(rank), word.slice(-1) as Suit]
    })

export const QS: Card = [12, "S"]
export const JD: Card = [11, "D"]

export function ckey(card: Card): string {
  const [rank, suit, ...more] = card
  return `${rank}${suit}${more.map(item => `:${item}`).join("")}`
}

export const ceq = (a: Card, b: Card): boolean =>
  a === b || (a[0] === b[0] && a[1] === b[1] && (a[2] ?? 0) === (b[2] ?? 0))

export function cidx(list: readonly Card[], card: Card): number {
  for (let i = 0; i < list.length; i++) if (ceq(list[i], card)) return i
  return -1
}

export const chas = (list: readonly Card[], card: Card): boolean => cidx(list, card) >= 0

/** Removes the first equal card in place. */
export function cremove(list: Card[], card: Card): void {
  const place = cidx(list, card)
  if (place < 0) throw new Error(`card not in list ${ckey(card)}`)
  // playouts do this for every card, and `splice` would make a list of the removed one
  for (let i = place + 1; i < list.length; i++) list[i - 1] = list[i]
  list.pop()
}

/** The cards that the other list doesn't hold. */
export const cdiff = (list: readonly Card[], other: readonly Card[]): Card[] =>
  list.filter(card => !chas(other, card))

export const makeDeck = (): Card[] =>
  SUITS.flatMap(suit => Array.from({ length: 13 }, (_, i): Card => [i + 2, suit]))

export const cardLabel = (card: Card): string => RANK_LABEL[card[0]] + SUIT_SYMBOL[card[1]]

/** A suit's place in `SUITS`; a joker stands after them. */
export const suitPlace = (suit: Suit): number =>
  suit === "S" ? 0 : suit === "H" ? 1 : suit === "C" ? 2 : suit === "D" ? 3 : 4

export const cardSortKey = ([rank, suit, ...more]: Card): Value => [suitPlace(suit), rank, more as number[]]

const inOrder = (a: Card, b: Card) =>
  suitPlace(a[1]) - suitPlace(b[1]) || a[0] - b[0] || (a[2] ?? -1) - (b[2] ?? -1)

/** A new list by suit, each from low to high, jokers last. Playouts sort often, so no key tuples are made. */
export const sortCards = (cards: readonly Card[]): Card[] => [...cards].sort(inOrder)

export function legalPlays(hand: readonly Card[], led?: Suit | null): Card[] {
  const following = led ? hand.filter(card => card[1] === led) : []
  return following.length ? following : [...hand]
}

/** The seat that takes the trick; of equal cards the one played first wins. */
export function trickWinner(plays: readonly Play[], led: Suit | null, trump?: Suit | null): number {
  const wanted = trump && plays.some(play => play[1][1] === trump) ? trump : led
  let best: Play | undefined
  for (const play of plays)
    if (play[1][1] === wanted && (best === undefined || play[1][0] > best[1][0])) best = play
  return best![0]
}

/** Would the card take the trick from the one that wins it so far? */
export const beats = (card: Card, best: Card, trump?: Suit | null): boolean =>
  card[1] === best[1] ? card[0] > best[0] : card[1] === trump

/** The first card of the lowest rank; none of an empty list. */
export function lowest(cards: readonly Card[]): Card | undefined {
  let found: Card | undefined
  for (const card of cards) if (found === undefined || card[0] < found[0]) found = card
  return found
}

/** The first card of the highest rank; none of an empty list. */
export function highest(cards: readonly Card[]): Card | undefined {
  let found: Card | undefined
  for (const card of cards) if (found === undefined || card[0] > found[0]) found = card
  return found
}

export const cardLabels = (cards: readonly Card[]): string => cards.map(cardLabel).join(" ")

export const aiName = (seat: number): string => `AI ${seat}`

function best<T>(list: readonly T[], key: (item: T) => Value, sign: number): T | undefined {
  let found: T | undefined
  let top: Value
  for (let i = 0; i < list.length; i++) {
    const value = key(list[i])
    if (i > 0 && sign * cmp(value, top) <= 0) continue
    found = list[i]
    top = value
  }
  return found
}

/** The first item with the greatest key. */
export const argmaxBy = <T>(list: readonly T[], key: (item: T) => Value) => best(list, key, 1)

/** The first item with the least key. */
export const argminBy = <T>(list: readonly T[], key: (item: T) => Value) => best(list, key, -1)

export const sumOf = sum

export const nowMs = (): number => performance.now()

/** A generator; without a seed one from the clock, for choices that nobody has to repeat. */
export const newRng = (seed?: number): PkRng => new PkRng(seed ?? Date.now() % 2147483647)

/** The row of `CardSet.ranks` in which a card has its bit. */
export const rankRow = (card: Card): number =>
  suitPlace(card[1]) + (card[2] === undefined ? 0 : 5 * (card[2] + 1))

/** A generator that a hand seeds: what is estimated with it comes out the same whenever it is asked. */
export const rngOfHand = (hand: readonly Card[], question = 0): PkRng =>
  newRng(hand.reduce((seed, card) => (131 * seed + 16 * rankRow(card) + card[0]) % 2 ** 45, question))

/**
 * A set of cards by value, in the order in which they were first added. Playouts copy and ask it all the time:
 * beside the list it keeps one bit per card, a row of ranks for each suit and pack.
 */
export class CardSet {
  cards: Card[] = []
  ranks: number[] = [0, 0, 0, 0, 0]

  constructor(cards: Iterable<Card> = []) {
    for (const card of cards) this.add(card)
  }

  has(card: Card): boolean {
    return ((this.ranks[rankRow(card)] >> card[0]) & 1) === 1
  }

  add(card: Card): this {
    if (this.has(card)) this.cards[this.place(card)] = card
    else {
      const row = rankRow(card)
      while (this.ranks.length <= row) this.ranks.push(0)
      this.ranks[row] |= 1 << card[0]
      this.cards.push(card)
    }
    return this
  }

  delete(card: Card): void {
    if (!this.has(card)) return
    this.cards.splice(this.place(card), 1)
    this.ranks[rankRow(card)] &= ~(1 << card[0])
  }

  get size(): number {
    return this.cards.length
  }

  copy(): CardSet {
    const copy = new CardSet()
    copy.cards = this.cards.slice()
    copy.ranks = this.ranks.slice()
    return copy
  }

  toArray(): Card[] {
    return this.cards.slice()
  }

  [Symbol.iterator](): Iterator<Card> {
    return this.cards[Symbol.iterator]()
  }

  private place(card: Card): number {
    return this.cards.findIndex(other => other[0] === card[0] && rankRow(other) === rankRow(card))
  }
}

/** A deep copy of plain data, sets, maps and card sets; records lose their class. */
export function deepCopy<T>(value: T): T
export function deepCopy(value: unknown): unknown {
  if (typeof value !== "object" || value === null) return value
  if (value instanceof CardSet) return value.copy()
  if (value instanceof Set) return new Set([...value].map(item => deepCopy(item)))
  if (value instanceof Map) return new Map([...value].map(([key, item]) => [deepCopy(key), deepCopy(item)]))
  if (Array.isArray(value)) return value.map(item => deepCopy(item))
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, deepCopy(item)]))
}
