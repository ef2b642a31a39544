import { PlainSource } from "../journal/source.ts"
import type { Level } from "../table/seats.ts"
import {
  HR_ANIMALS,
  HR_MAX_SAME,
  HR_MAX_TOTAL,
  HR_NA,
  HR_PODIUM_POINTS,
  HR_START,
  HR_TRACK_TILES,
  HR_WOLF,
  type HrEvent,
  type HrTurbo,
  hrAnimalPoints,
  hrApprenticeMove,
  hrApprenticeMovers,
  hrRankTable,
  hrResolveNormal,
  hrSum,
} from "./race.ts"

export const HR_CARDS_PER = [18, 17, 16, 15, 15]
export const HR_HOWL_CARDS = 3
export const HR_APPRENTICE_CARDS = 13
export const HR_CORNERS = [5, 7]
export const HR_STREAM_TILES = 2
export const HR_HAND = 6
export const HR_DEAL_NORMAL = 7
export const HR_DEAL_APPRENTICE = 5
export const HR_TURBO_TILES = [2, 4, 6, 8, 10]
const UNRANKED = 99

export type HrCard = [animal: number, howl: number]
export type HrOption = [animal: number, k: number, withHowl: number]

/** What the engine asks of chance. The order of its draws is part of every saved game. */
interface HrSource {
  shuffle<T>(list: T[]): unknown
  sample<T>(list: readonly T[], count: number): T[]
  randrange(n: number): number
}

export const hrRng = new PlainSource()

export const hrSame = (a: HrCard, b: HrCard): boolean => a[0] === b[0] && a[1] === b[1]

export const hrCardTotals = (apprentice: boolean): [cards: number[], howls: number] =>
  apprentice ? [HR_ANIMALS.map(() => HR_APPRENTICE_CARDS), 0] : [[...HR_CARDS_PER], HR_HOWL_CARDS]

export function hrMakeDeck(apprentice: boolean): HrCard[] {
  const [totals, howls] = hrCardTotals(apprentice)
  return totals.flatMap((count, a) =>
    Array.from({ length: count }, (_, i): HrCard => [a, Number(a === HR_WOLF && i < howls)]),
  )
}

/** The hand without those cards, or null when it doesn't hold them all. */
export function handWithout(hand: readonly HrCard[], cards: readonly HrCard[]): HrCard[] | null {
  const rest = [...hand]
  for (const card of cards) {
    const at = rest.findIndex(held => hrSame(held, card))
    if (at < 0) return null
    rest.splice(at, 1)
  }
  return rest
}

const noCards = (): number[] => Array(HR_NA).fill(0)

function deal<T>(pile: T[], count: number): T[] {
  if (pile.length < count) throw new RangeError("too few cards to deal")
  return pile.splice(-count).reverse()
}

export class HrPlayer {
  readonly isAi: boolean
  hand: HrCard[] = []
  startBets: number[] = []
  secondBets: number[] = []
  betCards: HrCard[] = []
  /** By animal: the cards laid in the whole game. */
  played = noCards()

  constructor(
    readonly idx: number,
    readonly difficulty: Level,
  ) {
    this.isAi = idx > 0
  }

  get bets(): number[] {
    return [...this.startBets, ...this.secondBets]
  }
}

export class HrGame {
  readonly players: HrPlayer[]
  /** Cards are taken from its end. */
  deck: HrCard[]
  discard: HrCard[] = []
  discardCounts = noCards()
  discardHowl = 0
  reshuffles = 0
  stream: boolean[]
  /** Nothing reads these, but they hold their place among the draws. */
  readonly tileArt: number[]
  turbo: HrTurbo = {}
  pos = HR_ANIMALS.map(() => HR_START)
  podium: number[] = []
  play: [seat: number, card: HrCard][] = []
  counts = noCards()
  howl = false
  phaseNo = 0
  over = false
  first: number
  turn: number

  constructor(
    readonly n: number,
    readonly rng: HrSource,
    readonly apprentice = false,
    difficulties: readonly Level[] | null = null,
    first: number | null = null,
  ) {
    const shuffled = <T>(list: T[]) => {
      rng.shuffle(list)
      return list
    }
    this.players = Array.from({ length: n }, (_, seat) => new HrPlayer(seat, difficulties?.[seat] ?? "hard"))
    this.deck = shuffled(hrMakeDeck(apprentice))
    const tiles = Array.from({ length: HR_TRACK_TILES + 1 }, (_, tile) => tile)
    const streams = rng.sample(
      tiles.filter(tile => tile !== HR_START && !HR_CORNERS.includes(tile)),
      HR_STREAM_TILES,
    )
    this.stream = tiles.map(tile => streams.includes(tile))
    this.tileArt = Array.from({ length: 13 }, () => rng.randrange(2 ** 30))
    if (apprentice)
      for (const [i, a] of shuffled([...HR_ANIMALS]).entries()) this.turbo[HR_TURBO_TILES[i]] = a
    this.first = this.turn = first ?? rng.randrange(n)
    const bets = shuffled([...HR_ANIMALS])
    for (const player of this.players) {
      player.startBets = deal(bets, n === 2 ? 2 : 1)
      player.hand = deal(this.deck, apprentice ? HR_DEAL_APPRENTICE : HR_DEAL_NORMAL)
    }
  }

  get needsSecondBet(): boolean {
    return !this.apprentice
  }
  secondBetPending(): HrPlayer[] {
    return this.needsSecondBet ? this.players.filter(player => !player.secondBets.length) : []
  }
  chooseSecondBet(p: number, card: HrCard): void {
    const player = this.giveUp(p, [card])
    player.betCards.push([...card])
    player.secondBets.push(card[0])
  }

  maxMore(a: number): number {
    return Math.max(0, Math.min(HR_MAX_SAME - this.counts[a], HR_MAX_TOTAL - this.play.length))
  }
  playOk(cards: readonly HrCard[]): boolean {
    return (
      cards.length > 0 && cards.every(([a]) => a === cards[0][0]) && cards.length <= this.maxMore(cards[0][0])
    )
  }
  legalOptions(hand: readonly HrCard[]): HrOption[] {
    const options: HrOption[] = []
    for (const a of HR_ANIMALS) {
      const held = hand.filter(card => card[0] === a)
      const plain = held.filter(card => !card[1]).length
      for (let k = 1; k <= Math.min(this.maxMore(a), held.length); k++) {
        if (k <= plain) options.push([a, k, 0])
        if (plain < held.length) options.push([a, k, 1])
      }
    }
    return options
  }
  static cardsFor(hand: readonly HrCard[], [a, k, withHowl]: HrOption): HrCard[] {
    const [plain, howls] = [0, 1].map(howl => hand.filter(card => hrSame(card, [a, howl])))
    return (withHowl ? [...howls.slice(0, 1), ...plain, ...howls.slice(1)] : plain).slice(0, k)
  }

  /** Tells whether the play starts a Racing Phase. */
  playCards(p: number, cards: readonly HrCard[]): boolean {
    const player = this.giveUp(p, cards)
    for (const [a, howl] of cards) {
      this.play.push([p, [a, howl]])
      this.counts[a]++
      player.played[a]++
      if (howl) this.howl = true
    }
    return this.triggered()
  }
  triggered(): boolean {
    return this.play.length === HR_MAX_TOTAL || this.counts.includes(HR_MAX_SAME)
  }
  refill(p: number): number {
    const { hand } = this.players[p]
    const before = hand.length
    while (hand.length < HR_HAND) {
      if (!this.deck.length && this.discard.length) {
        this.deck = this.discard
        this.rng.shuffle(this.deck)
        this.discard = []
        this.discardCounts = noCards()
        this.discardHowl = 0
        this.reshuffles++
      }
      const card = this.deck.pop()
      if (!card) break
      hand.push(card)
    }
    return hand.length - before
  }
  nextTurn(): void {
    this.turn = (this.turn + 1) % this.n
  }

  resolveNormal(): HrEvent[] {
    const events = hrResolveNormal(this.pos, this.podium, this.counts, this.howl, this.stream)
    this.over = this.podium.length >= HR_PODIUM_POINTS.length
    return events
  }
  apprenticeMovers(): number[] {
    return hrApprenticeMovers(this.counts, this.pos)
  }
  apprenticeMove(a: number): HrEvent[] {
    return hrApprenticeMove(a, this.counts, this.pos, this.podium, this.stream, this.turbo)
  }
  apprenticeFinish(): void {
    this.over = this.podium.length > 0
  }
  endPhase(): void {
    for (const [, card] of this.play) {
      this.discard.push(card)
      this.discardCounts[card[0]]++
      this.discardHowl += card[1]
    }
    this.play = []
    this.counts = noCards()
    this.howl = false
    this.phaseNo++
    this.first = this.turn = (this.first + 1) % this.n
  }

  ranks(): number[] {
    return hrRankTable(this.podium, this.pos)
  }
  scores(): number[] {
    const ranks = this.ranks()
    return this.players.map(({ bets }) => hrSum(bets.map(a => hrAnimalPoints(ranks[a]))))
  }
  bestRank(p: number): number {
    const ranks = this.ranks()
    return Math.min(...this.players[p].bets.map(a => ranks[a] || UNRANKED), UNRANKED)
  }
  winners(): HrPlayer[] {
    const [, places] = hrFinalPlaces(this)
    return this.players.filter(({ idx }) => places[idx] === 1)
  }

  private giveUp(p: number, cards: readonly HrCard[]): HrPlayer {
    const player = this.players[p]
    const rest = handWithout(player.hand, cards)
    if (!rest) throw new Error("the card is not in that hand")
    player.hand = rest
    return player
  }
}

/** The seats from best to worst, and by seat its place; equal seats share one. */
export function hrFinalPlaces(g: HrGame): [order: number[], places: number[]] {
  const scores = g.scores()
  const seats = [...scores.keys()]
  const behind = (p: number, q: number) => scores[q] - scores[p] || g.bestRank(p) - g.bestRank(q)
  return [[...seats].sort(behind), seats.map(p => 1 + seats.filter(q => behind(p, q) > 0).length)]
}

export const hrFinalAnimalOrder = ({ podium, pos }: HrGame): number[] => [
  ...podium,
  ...HR_ANIMALS.filter(a => !podium.includes(a)).sort((a, b) => pos[b] - pos[a]),
]
