import { PkRng } from "../../kit/rng.ts"
import type { Game } from "../engine/game.ts"
import type { Player } from "../engine/player.ts"
import { SIMULTANEOUS } from "../engine/together.ts"
import type { Cards } from "../hands/high.ts"
import { handClass } from "../hands/value.ts"
import { autoAnswer } from "./auto.ts"
import { dealAgain, pastOf, Unseen } from "./past.ts"
import { oppFloor, unseenCards } from "./reads.ts"
import { standing } from "./standing.ts"

// A seat's chance is sampled: all that it can't see is dealt anew, and the hand is played to its end.

const TRIES = 4

/** How soon a hand below an opponent's floor is unlikely. */
const STEEP = 12

/** One opponent's hidden cards, sampled so that they fit what it did and how it bet. */
class Opponent {
  private kept?: Pick<Player, "hole" | "mydead" | "piles">
  /** How likely the likeliest hand was. */
  private most = 0

  constructor(
    private readonly past: ReturnType<typeof pastOf>,
    private readonly floor: number,
  ) {}

  /** When no try is likely enough, the seat keeps what it had in the last sample. */
  deal(s: Game, player: Player, unseen: Unseen, rng: PkRng): void {
    const { past, floor } = this
    const first = !this.kept
    for (let tried = 0; tried < TRIES; tried++) {
      const least = this.kept && rng.random() * this.most
      let likely = past ? dealAgain(s, player, past, unseen, least) : 1
      if (!past) player.hole = unseen.take(player.hole.length)
      if (floor && likely > (least ?? 0))
        likely *= Math.min(1, Math.exp(STEEP * (standing(s, player) - floor)))
      this.most = Math.max(this.most, likely)
      if (likely > (least ?? -1)) {
        this.kept = { hole: player.hole.slice(), mydead: player.mydead.slice(), piles: player.piles }
        if (!first || likely === 1) return
      }
      unseen.giveBack(player.hiddenCards().concat(player.mydead.splice(0)))
    }
    const { hole, mydead, piles } = this.kept!
    const pileAgain = (pile: Cards) =>
      pile.slice(0, player.nflip).concat(unseen.takeAgain(pile.slice(player.nflip)))
    player.hole = unseen.takeAgain(hole)
    player.mydead = unseen.takeAgain(mydead)
    player.piles = piles && [pileAgain(piles[0]), pileAgain(piles[1])]
  }
}

/** Makes deals that seat v can't tell from the real one. */
function dealer(g: Game, v: number, useRanges: boolean): (rng: PkRng) => Game {
  const pool = unseenCards(g, v)
  const past = pastOf(g, v)
  const opponents = g.players.map(({ idx }) => new Opponent(past, useRanges ? oppFloor(g, idx) : 0))
  return rng => {
    const s = g.cloneSim(rng.getrandbits(32))
    const others = s.players.filter(({ idx }) => idx !== v)
    const unseen = new Unseen(pool.slice(), rng, s.players)
    for (const player of others) {
      player.split = null
      player.mydead = []
      if (player.folded) player.hole = []
    }
    for (const player of others)
      if (!player.folded && player.hiddenCount()) opponents[player.idx].deal(s, player, unseen, rng)
    // in Cowpie a judged seat may keep the split of a hand tried before; computers play no better without it
    if (!g.players[v].ai) for (const player of others) player.split = null
    if (s.req?.kind === "choice" && s.req.mode === "push" && s.req.p !== v)
      s.req.card = s.st.offer = unseen.take(1)[0]
    rng.shuffle(unseen.cards)
    s.deck = unseen.cards
    s.dead = s.players.flatMap(player => player.mydead)
    if (s.req?.kind === "bet" || SIMULTANEOUS.includes(s.script[s.pc]?.[0])) {
      s.st = {}
      s.req = null
    }
    return s
  }
}

export const determinize = (g: Game, v: number, rng: PkRng, useRanges = true): Game =>
  dealer(g, v, useRanges)(rng)

export function runOut(s: Game, rng: PkRng): Game {
  for (let turns = 0; s.phase === "play" && turns < 4000; turns++) {
    if (s.req) s.respond(autoAnswer(s, s.req, rng, true))
    else s.advance()
  }
  return s
}

export interface Equity {
  n: number
  /** The shares of the samples that won all and that won a part. */
  win: number
  split: number
  /** The mean share of the pot. */
  equity: number
  /** By hand class, the share of the samples that ended with it. */
  classes: Record<number, number>
}

/** Sampling that can be done a slice of time at once. It is good only while its game stands still. */
export class EquityJob {
  n = 0
  done = false
  private wins = 0
  private splits = 0
  private shares = 0
  private readonly classes = new Map<number, number>()
  private readonly rng: PkRng
  private readonly deal: (rng: PkRng) => Game
  private readonly countsClasses: boolean

  constructor(
    g: Game,
    readonly v: number,
    readonly samples: number,
    seed: number,
    useRanges = true,
    wantClasses = false,
  ) {
    this.rng = new PkRng(seed)
    this.deal = dealer(g, v, useRanges)
    this.countsClasses =
      wantClasses && ["hi", "hilo", "hilo_nq"].includes(g.sd_kind) && !g.v.low && !g.v.short
  }

  private sample(): void {
    const s = runOut(this.deal(this.rng), this.rng)
    const share = s.shares?.[this.v] ?? 0
    this.n++
    this.shares += share
    if (share >= 0.999) this.wins++
    else if (share > 0) this.splits++
    if (this.countsClasses && !s.players[this.v].folded) {
      const reached = handClass(s.value(s.players[this.v]), s.v.rule === "canadian")
      this.classes.set(reached, (this.classes.get(reached) ?? 0) + 1)
    }
  }

  step(budgetMs: number): boolean {
    const until = performance.now() + budgetMs
    while (this.n < this.samples) {
      this.sample()
      if (performance.now() >= until) break
    }
    return (this.done = this.n >= this.samples)
  }

  result(): Equity {
    const share = (count: number) => count / Math.max(1, this.n)
    return {
      n: this.n,
      win: share(this.wins),
      split: share(this.splits),
      equity: share(this.shares),
      classes: Object.fromEntries([...this.classes].map(([reached, count]) => [reached, share(count)])),
    }
  }
}

/** With a time limit, in seconds, it may stop early once it has `minSamples`. */
export function estimateEquity(
  g: Game,
  v: number,
  samples: number,
  seed: number,
  useRanges = true,
  wantClasses = false,
  timeLimit?: number | null,
  minSamples = 16,
): Equity {
  const job = new EquityJob(g, v, samples, seed, useRanges, wantClasses)
  const until = timeLimit ? performance.now() + 1000 * timeLimit : Number.POSITIVE_INFINITY
  while (!job.step(20)) if (job.n >= minSamples && performance.now() >= until) break
  return job.result()
}
