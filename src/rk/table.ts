import type { RkKind } from "./defaults.ts"
import {
  emptySlots,
  type Rack,
  RK_RACK_SIZE,
  rkCountingRun,
  rkIsFullyAscending,
  rkLongestRun,
} from "./rack.ts"
import { type RkShuffler, rkShuffle } from "./shuffles.ts"

/** The highest card, by the number of seats. */
export const RK_DECK_MAX: Record<number, number> = { 2: 40, 3: 50, 4: 60 }
/** By the longest run; six stands for all longer ones. */
export const RK_BONUS_TABLE: Record<number, number> = { 3: 50, 4: 100, 5: 200, 6: 400 }
export const RK_MARKER_TABLE: Record<number, number> = { 3: 2, 4: 3, 5: 5, 6: 9 }
export const RK_CARD_POINTS = 5

const OUT_POINTS = 75
const BLITZ_POINTS = 100
const GOAL = 500
const TWO_PLAYER_RUN = 3

export interface RkOptions {
  bonus: boolean
  twoPlayerRule: boolean
  blitz: boolean
  partners: boolean
  markers: boolean
  markerRounds: number
}

export type RkSource = "draw" | "discard"

/** What a computer did in its turn. */
export interface RkMove {
  source: RkSource
  card: number | null
  action: "swap" | "place" | "discard" | "none"
  slot?: number
}

type Scores = [base: number, bonus: number][]

const byRun = (table: Record<number, number>, rack: Rack): number | undefined =>
  table[Math.min(6, rkLongestRun(rack))]

/** Could whoever goes out with that rack get more for a longer run? */
export const rkRunPays = ({ bonus, markers }: Pick<RkOptions, "bonus" | "markers">, rack: Rack): boolean =>
  (bonus || markers) && rkLongestRun(rack) < 6

/** The rules of Rack-O. Whether an action is allowed is for the caller to check. A pile's top is its end. */
export class RkTable {
  readonly names: string[]
  readonly n: number
  readonly kinds: RkKind[]
  readonly deckMax: number
  readonly bonus: boolean
  readonly twoPlayerRule: boolean
  readonly blitz: boolean
  readonly partners: boolean
  readonly markers: boolean
  readonly markerRounds: number
  readonly totals: number[]
  dealer = 0
  roundNo = 0
  gameOver = false
  winnerIndex: number | null = null
  winnerTeam: number | null = null
  winnerTie = false
  /** By seat: a computer's discards in a row. */
  stuck: number[] = []
  racks: Rack[] = []
  drawPile: number[] = []
  discardPile: number[] = []
  /** The cards that went round when the pile was last mixed. Somebody may hold any other for good. */
  loose: number[] = []
  current = 0
  /** Null while the round runs. */
  roundScores: Scores | null = null
  roundWinner: number | null = null
  drawnCard: number | null = null
  drawnFrom: RkSource | null = null
  actedThisTurn = false
  /** What the computers did since a person's last turn. */
  aiLog: (RkMove & { name: string })[] = []

  constructor(
    names: readonly string[],
    kinds?: readonly RkKind[] | null,
    opt: Partial<RkOptions> = {},
    readonly rng: RkShuffler = { shuffle: rkShuffle },
  ) {
    this.names = [...names]
    this.n = names.length
    this.kinds = kinds ? [...kinds] : names.map(() => "human")
    this.deckMax = RK_DECK_MAX[this.n]
    this.bonus = opt.bonus ?? true
    this.twoPlayerRule = opt.twoPlayerRule ?? true
    this.blitz = !!opt.blitz
    this.partners = !!opt.partners && this.n === 4
    this.markers = !!opt.markers
    this.markerRounds = Math.max(1, opt.markerRounds || 6)
    this.totals = names.map(() => 0)
    this.startRound()
  }

  teamOf(seat: number): number {
    return this.partners ? seat % 2 : seat
  }
  teamMembers(team: number): number[] {
    return [...this.names.keys()].filter(seat => this.teamOf(seat) === team)
  }
  teamTotals(): number[] {
    if (!this.partners) return [...this.totals]
    return [0, 1].map(team => this.teamMembers(team).reduce((sum, seat) => sum + this.totals[seat], 0))
  }
  scoringTotals(): number[] {
    return this.teamTotals()
  }
  isAi(seat: number): boolean {
    return this.kinds[seat] === "ai"
  }
  humanCount(): number {
    return this.kinds.filter(kind => kind === "human").length
  }

  startRound(): void {
    this.roundNo++
    const deck = Array.from({ length: this.deckMax }, (_, i) => i + 1)
    this.loose = [...deck]
    this.rng.shuffle(deck)
    this.racks = this.names.map(() =>
      Array.from({ length: RK_RACK_SIZE }, () => (this.blitz ? null : deck.pop()!)),
    )
    this.discardPile = this.blitz ? [] : [deck.pop()!]
    this.drawPile = deck
    this.current = (this.dealer + 1) % this.n
    this.roundScores = this.roundWinner = this.drawnCard = this.drawnFrom = null
    this.actedThisTurn = false
    this.stuck = this.names.map(() => 0)
    this.aiLog = []
  }
  nextRound(): void {
    this.dealer = (this.dealer + 1) % this.n
    this.startRound()
  }

  rackIsFull(seat: number): boolean {
    return !this.racks[seat].includes(null)
  }
  someoneElseIsFull(seat: number): boolean {
    return this.racks.some((_, other) => other !== seat && this.rackIsFull(other))
  }
  legalSlots(seat: number): number[] {
    return this.rackIsFull(seat) ? [...this.racks[seat].keys()] : emptySlots(this.racks[seat])
  }

  canDrawFromDraw(): boolean {
    return this.drawPile.length > 0 || this.discardPile.length > 1
  }
  drawFromDrawPile(): number | null {
    if (!this.canDrawFromDraw()) return null
    if (!this.drawPile.length) {
      this.loose = [...this.discardPile]
      this.drawPile = this.discardPile.splice(0, this.discardPile.length - 1)
      this.rng.shuffle(this.drawPile)
    }
    this.drawnFrom = "draw"
    return (this.drawnCard = this.drawPile.pop()!)
  }
  drawFromDiscardPile(): number {
    this.drawnFrom = "discard"
    return (this.drawnCard = this.discardPile.pop()!)
  }
  /** Gives the card that was there. */
  swapIntoSlot(slot: number): number | null {
    const rack = this.racks[this.current]
    const old = rack[slot]
    rack[slot] = this.drawnCard
    this.drawnCard = old
    this.discardDrawn()
    return old
  }
  discardDrawn(): void {
    if (this.drawnCard !== null) this.discardPile.push(this.drawnCard)
    this.drawnCard = this.drawnFrom = null
    this.actedThisTurn = true
  }
  endTurn(): void {
    this.current = (this.current + 1) % this.n
    this.actedThisTurn = false
  }

  /** The run that a rack must have to go out. */
  get runNeeded(): number {
    return this.n === 2 && this.twoPlayerRule ? TWO_PLAYER_RUN : 1
  }
  canGoRacko(seat: number): boolean {
    const rack = this.racks[seat]
    return rkIsFullyAscending(rack) && rkLongestRun(rack) >= this.runNeeded
  }
  bonusPoints(rack: Rack): number {
    return this.bonus ? (byRun(RK_BONUS_TABLE, rack) ?? 0) : 0
  }
  markerValue(rack: Rack): number {
    return byRun(RK_MARKER_TABLE, rack) ?? 1
  }
  goRacko(seat: number): Scores {
    const scores = this.markers ? this._scoreMarkers(seat) : this._scorePoints(seat)
    for (const [one, [base, bonus]] of scores.entries()) this.totals[one] += base + bonus
    this.roundScores = scores
    this.roundWinner = seat
    const over = this.markers ? this.roundNo >= this.markerRounds : Math.max(...this.scoringTotals()) >= GOAL
    if (over) this._finishGame()
    return scores
  }

  private _scorePoints(out: number): Scores {
    const base = this.blitz && !this.someoneElseIsFull(out) ? BLITZ_POINTS : OUT_POINTS
    return this.racks.map((rack, seat) =>
      seat === out ? [base, this.bonusPoints(rack)] : [RK_CARD_POINTS * rkCountingRun(rack), 0],
    )
  }
  private _scoreMarkers(out: number): Scores {
    const value = this.markerValue(this.racks[out])
    return this.racks.map((_, seat) => [seat === out ? value * (this.n - 1) : -value, 0])
  }
  private _finishGame(): void {
    const totals = this.scoringTotals()
    const best = Math.max(...totals)
    this.gameOver = true
    this.winnerTie = totals.indexOf(best) !== totals.lastIndexOf(best)
    this[this.partners ? "winnerTeam" : "winnerIndex"] = totals.indexOf(best)
  }
}
