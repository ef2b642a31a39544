import { PlainSource } from "../journal/source.ts"
import { sum } from "../kit/lists.ts"
import type { Level } from "../table/seats.ts"
import type { NtScoring } from "./defaults.ts"

export const NT_MIN_PLAYERS = 3
export const NT_MAX_PLAYERS = 7
export const NT_CARD_MIN = 3
export const NT_CARD_MAX = 35
export const NT_CARDS = NT_CARD_MAX - NT_CARD_MIN + 1
export const NT_ASIDE = 9

interface NtSource {
  random(): number
  shuffle(list: number[]): unknown
}

export const ntRng = new PlainSource()

export const ntStartTokens = (players: number): number => (players <= 5 ? 11 : players === 6 ? 9 : 7)

export const ntPlayer = (name: string, isAi: unknown, difficulty: Level = "normal") => ({
  name,
  isAi: !!isAi,
  difficulty,
  cards: new Set<number>(),
  tokens: 0,
  roundScores: [] as number[],
})

export type NtPlayer = ReturnType<typeof ntPlayer>

export const ntTotal = (player: NtPlayer): number => sum(player.roundScores)

export function ntCardRuns(cards: Iterable<number>): number[][] {
  const runs: number[][] = []
  for (const card of [...cards].sort((a, b) => a - b)) {
    const run = runs.at(-1)
    if (run?.at(-1) === card - 1) run.push(card)
    else runs.push([card])
  }
  return runs
}

/** Officially a run costs only its lowest card. */
export const ntCardScore = (cards: Iterable<number>, mode: NtScoring): number =>
  sum(mode === "simple" ? [...cards] : ntCardRuns(cards).map(run => run[0]))

export const ntRoundScore = (player: NtPlayer, mode: NtScoring): number =>
  ntCardScore(player.cards, mode) - player.tokens

export class NtGame {
  roundNo = 0
  order: number[] = []
  removed: number[] = []
  /** Cards are turned up from its end. */
  deck: number[] = []
  activeCard: number | null = null
  activeTokens = 0
  turnIndex = 0
  roundOver = false
  gameOver = false

  constructor(
    readonly players: NtPlayer[],
    readonly rounds: number,
    readonly scoringMode: NtScoring = "official",
    public rng: NtSource = ntRng,
  ) {}

  current(): NtPlayer {
    return this.players[this.turnIndex]
  }

  startRound(order?: readonly number[]): void {
    this.roundNo++
    this.roundOver = false
    this.order = order ? [...order] : Array.from({ length: NT_CARDS }, (_, i) => NT_CARD_MIN + i)
    if (!order) this.rng.shuffle(this.order)
    this.removed = this.order.slice(0, NT_ASIDE)
    this.deck = this.order.slice(NT_ASIDE)
    for (const player of this.players) {
      player.cards = new Set()
      player.tokens = ntStartTokens(this.players.length)
    }
    this.activeCard = this.deck.pop()!
    this.activeTokens = 0
    this.turnIndex = this.roundNo % this.players.length
  }

  pass(): boolean {
    if (this.roundOver || !this.current().tokens) return false
    this.current().tokens--
    this.activeTokens++
    this.turnIndex = (this.turnIndex + 1) % this.players.length
    return true
  }

  /** Who takes keeps the turn. */
  take(): boolean {
    if (this.roundOver || this.activeCard === null) return false
    this.current().cards.add(this.activeCard)
    this.current().tokens += this.activeTokens
    this.activeTokens = 0
    if (this.deck.length) this.activeCard = this.deck.pop()!
    else {
      for (const player of this.players) player.roundScores.push(ntRoundScore(player, this.scoringMode))
      this.roundOver = true
      this.gameOver = this.roundNo >= this.rounds
    }
    return true
  }

  standings(): NtPlayer[] {
    return [...this.players].sort((a, b) => ntTotal(a) - ntTotal(b))
  }
}
