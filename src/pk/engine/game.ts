import { range } from "../../kit/lists.ts"
import { own } from "../../kit/records.ts"
import { PkRng } from "../../kit/rng.ts"
import { clone, sortBy } from "../../kit/tuples.ts"
import type { PkLevel } from "../defaults.ts"
import type { Operation } from "./answers.ts"
import { bet } from "./betting.ts"
import { board, deal, flip } from "./dealing.ts"
import { accept, buyhole, pick, seventh, take, trash, twist } from "./in-turn.ts"
import { Player } from "./player.ts"
import { showdown, uncontested } from "./pots.ts"
import { type Config, DEFAULT_CFG, type GameEvent, NO_STATS, type Snapshot, type Stats } from "./records.ts"
import { Table } from "./table.ts"
import { arrange, discard, draw, dropdecoy, pass, show, split } from "./together.ts"
import type { Step } from "./variant.ts"
import { VARIANT_BY_ID } from "./variants.ts"

// biome-ignore format: by the module they come from
export const OPS: { [Name in Step[0]]: Operation<Name> } = {
  bet,
  deal, board, flip,
  discard, show, draw, arrange, dropdecoy, pass, split,
  accept, pick, take, trash, buyhole, twist, seventh,
}

/**
 * One match of one variant. It never decides for anybody: it publishes a request in `req` and runs on when
 * `respond` brings the answer. So a hand is told in full by its start, its seed and its journal of answers.
 */
export class Game extends Table {
  hand_no = 0
  hand_seed = 0
  journal: unknown[] = []
  start_chips: number[] = []
  start_buyin: number[] = []
  start_button = 0
  start_stats: Stats[] | null = null
  start_carry = 0
  readonly levels: PkLevel[]

  /** `original` makes this a copy with that game's seats. */
  constructor(
    readonly vid: string,
    n: number,
    readonly names: string[],
    readonly ais: boolean[],
    cfg: Partial<Config> = {},
    levels?: PkLevel[] | null,
    readonly seed = Math.floor(Math.random() * 2 ** 30),
    original?: Game,
  ) {
    const variant = own(VARIANT_BY_ID, vid)
    if (!variant) throw new Error(`no variant ${vid}`)
    const config = original?.cfg ?? { ...DEFAULT_CFG, ...cfg }
    const skills = levels ?? Array<PkLevel>(n).fill("hard")
    const players =
      original?.players.map(player => player.copy()) ??
      range(0, n).map(i => new Player(i, names[i], ais[i], skills[i], config.chips))
    super(variant, config, players, original?.stats ?? players.map(() => ({ ...NO_STATS })))
    this.levels = skills
  }

  newHand(): void {
    for (const player of this.players)
      if (this.cfg.rebuy && player.chips === 0) {
        player.chips = this.cfg.chips
        player.buyin += this.cfg.chips
      }
    if (!this.canGoOn()) {
      this.phase = "match_over"
      return
    }
    do this.button = (this.button + 1) % this.n
    while (this.players[this.button].chips === 0)
    this.hand_no++
    this.startHand(new PkRng(this.seed * 1000003 + this.hand_no).getrandbits(32))
  }

  startHand(handSeed: number): void {
    this.hand_seed = handSeed
    this.rng = new PkRng(handSeed)
    this.start_chips = this.players.map(player => player.chips)
    this.start_buyin = this.players.map(player => player.buyin)
    this.start_button = this.button
    this.start_stats = clone(this.stats)
    this.start_carry = this.dead_money = this.carry
    this.carry = this.pc = this.round_no = 0
    this.dyn_wild.clear()
    this.wild_pending = false
    this.journal = []
    this.events = []
    this.deck = this.all_cards.slice()
    this.rng.shuffle(this.deck)
    this.dead = []
    this.dead_pub = []
    this.board = []
    this.offer = []
    this.trash_order = []
    this.script = this.v.script.slice()
    this.st = {}
    this.req = this.req_last = this.br = this.result = this.shares = null
    for (const player of this.players) {
      player.resetHand()
      if (player.chips === 0) player.out = player.folded = true
      else this.stats[player.idx].hands++
    }
    this.phase = "play"
    this.emit("e_hand", { n: this.hand_no, b: this.button })
    this.postStakes()
    this.advance()
  }

  private postStakes(): void {
    if (this.v.start === "ante") {
      for (const player of this.live()) this.post(player, this.cfg.ante, "ante", false)
      return
    }
    const order = this.orderFrom(this.button)
    const [small, big] = order.length === 2 ? order.reverse() : order
    this.bb_idx = big
    this.post(this.players[small], Math.floor(this.unit() / 2), "sb", true)
    this.post(this.players[big], this.unit(), "bb", true)
  }

  private runStep(answer?: unknown): void {
    const step = this.script[this.pc]
    if ((OPS[step[0]] as Operation<Step[0]>)(this, step, answer)) {
      this.pc++
      this.st = {}
    } else if (!this.req) throw new Error(`step ${step} asked for nothing`)
  }

  /** Runs steps until a seat must answer or the hand is over. */
  advance(): void {
    for (let turns = 0; this.phase === "play" && !this.req; turns++) {
      if (turns >= 5000) throw new Error("engine loop")
      if (this.liveCount() <= 1) uncontested(this)
      else if (this.pc >= this.script.length) showdown(this)
      else this.runStep()
    }
  }

  respond(answer: unknown): void {
    if (!this.req || this.phase !== "play") return
    // the step gets what the journal keeps, or a restored game could take another course
    const kept = this.sim ? (answer ?? null) : clone([answer])[0]
    if (!this.sim) this.journal.push(kept)
    this.req_last = this.req
    this.req = null
    this.runStep(kept)
    this.advance()
  }

  popEvents(): GameEvent[] {
    return this.events.splice(0)
  }

  /** A copy to play out without betting. */
  cloneSim(seed = 0): Game {
    const copy = new Game(this.vid, this.n, this.names, this.ais, this.cfg, this.levels, this.seed, this)
    const { mid, resp } = this.st
    copy.sim = true
    copy.rng = new PkRng(seed)
    copy.phase = this.phase
    copy.hand_no = this.hand_no
    copy.button = this.button
    copy.bb_idx = this.bb_idx
    copy.round_no = this.round_no
    copy.dead_money = this.dead_money
    copy.script = this.script.slice()
    copy.pc = this.pc
    copy.st = { ...this.st, mid: mid?.slice(), resp: clone(resp) }
    copy.req = this.req && { ...this.req }
    copy.deck = this.deck.slice()
    copy.dead = this.dead.slice()
    copy.dead_pub = this.dead_pub.slice()
    copy.board = this.board.slice()
    copy.offer = this.offer.slice()
    copy.trash_order = this.trash_order.slice()
    for (const rank of this.dyn_wild) copy.dyn_wild.add(rank)
    copy.wild_pending = this.wild_pending
    return copy
  }

  snapshot(): Snapshot {
    const { vid, n, names, ais, levels, cfg, seed, hand_no, hand_seed, journal, phase } = this
    return clone({
      ...{ vid, n, names, ais, levels, cfg, seed, hand_no, hand_seed, journal, phase },
      button: this.start_button,
      chips: this.start_chips,
      buyin: this.start_buyin,
      stats: this.start_stats ?? this.stats,
      carry: this.start_carry,
    })
  }

  /** Plays the saved hand again. The events of the rebuilt game reach back to the start of that hand. */
  static restore(snap: Snapshot): Game {
    const game = new Game(snap.vid, snap.n, snap.names, snap.ais, snap.cfg, snap.levels, snap.seed)
    for (const player of game.players) {
      player.chips = snap.chips[player.idx]
      player.buyin = snap.buyin[player.idx]
    }
    game.button = snap.button
    game.hand_no = snap.hand_no
    game.carry = snap.carry ?? 0
    game.stats = clone(snap.stats)
    game.startHand(snap.hand_seed)
    for (const answer of snap.journal) game.respond(answer)
    return game
  }

  isOver(): boolean {
    return this.phase === "match_over"
  }

  /** The seats by their chips, most first. */
  standings(): number[] {
    return sortBy(range(0, this.n), seat => this.players[seat].chips, true)
  }

  net(seat: number): number {
    return this.players[seat].chips - this.players[seat].buyin
  }
}
