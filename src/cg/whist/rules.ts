import type { PkRng } from "../../kit/rng.ts"
import { type Card, CardSet, cardLabel, ceq, chas, cremove, type Play, sortCards, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, dealByTurns, PointsMatch, teamsOf } from "../match.ts"
import type { World } from "../playout.ts"
import { TrickRoundBase } from "../round.ts"

export const WHIST_TARGET = 13
const MOST_DEALS = 80

export const fwRed = (card: Card): boolean => card[1] === "H" || card[1] === "D"

/** A deal of Fyrmanswhist: everybody asks with a card for a red game (take tricks) or a black one (avoid them). */
export class FourWhistRound extends TrickRoundBase {
  static override SIM_COPY = ["choice", "revealed"]

  teams = teamsOf(4, true)
  team_of = [0, 1, 0, 1]
  /** Each seat's colour card; it stays in the hand. */
  choice: Record<number, Card> = {}
  revealed: Play[] = []
  demander: number | null = null
  black = false
  stage: "choose" | "play" = "choose"
  result: { black: boolean; tricks: number[]; points: number[]; demander: number | null } | null = null
  points = [0, 0]
  ptr = 0

  constructor(P: number, dealer: number, hands: readonly Card[][], rng: PkRng, settings: CgSettings) {
    super(P, dealer, hands, rng, settings)
    this.need = ["color", 0]
  }

  /** The turned colour cards that the others still hold. */
  knownFor(player: number): World {
    const known: World = {}
    for (const [seat, card] of this.revealed)
      if (seat !== player && chas(this.hands[seat], card)) known[seat] = [card]
    return known
  }

  resolveColor(player: number, card: Card): void {
    this.expect("color", player, "not this player's choice")
    if (!chas(this.hands[player], card)) throw new Error("card not in hand")
    this.choice[player] = card
    if (++this.ptr < this.P) this.need = ["color", this.ptr]
    else this.reveal()
  }

  /** Turns the colour cards up to the first red one; nobody ever sees those after it. */
  reveal(): void {
    for (let i = 1; i <= this.P && this.demander === null; i++) {
      const player = (this.dealer + i) % this.P
      const card = this.choice[player]
      this.revealed.push([player, card])
      this.log("fw_log_show", { player, card: cardLabel(card) })
      if (fwRed(card)) this.demander = player
    }
    this.stage = "play"
    if (this.demander === null) {
      this.black = true
      this.log("fw_log_black")
      this.startPlay((this.dealer + 1) % this.P)
    } else {
      this.log("fw_log_red", { player: this.demander })
      this.startPlay((this.demander + this.P - 1) % this.P)
    }
  }

  teamTricks(): number[] {
    return this.teams.map(team => sumOf(team.map(seat => this.tricks_won[seat])))
  }

  override finishRound(): void {
    const { black, demander } = this
    const tricks = this.teamTricks()
    const points = tricks.map((taken, team) =>
      black ? Math.max(0, 7 - taken) : Math.max(0, taken - 6) * (team === this.team_of[demander!] ? 1 : 2),
    )
    this.points = points
    this.result = { black, tricks, points, demander }
    this.log("fw_log_result", { a: tricks[0], b: tricks[1], pa: points[0], pb: points[1] })
  }
}

export class FourWhistMatch extends PointsMatch<FourWhistRound> {
  teams = teamsOf(4, true)
  mode: CgSettings["fw_mode"]

  constructor(_P: number, settings: CgSettings, rng?: PkRng) {
    super(4, settings, rng, 2)
    this.mode = settings.fw_mode
  }

  startRound(): FourWhistRound {
    const { hands } = dealByTurns(this.shuffled(), this.P)
    return new FourWhistRound(this.P, this.dealer, hands, this.rng, this.settings)
  }

  finishRound(round: FourWhistRound): void {
    this.book(round.points)
  }

  isOver(): boolean {
    if (this.mode === "four") return this.round_index >= 4
    return this.reached(WHIST_TARGET) || this.round_index >= MOST_DEALS
  }
}

/** A deal of Tvåmanswhist: both improve their hands from the stock, then play 13 tricks. */
export class TwoWhistRound extends TrickRoundBase {
  static override SIM_COPY = ["stock", "private"]

  /** The top card first. */
  stock: Card[]
  /** What each seat has rejected or put away; the other never sees it. */
  private: Card[][] = [[], []]
  /** The card just taken, until another one has been put away. */
  drawn: Card | null = null
  /** It had to be taken, after a rejection. */
  forced = false
  stage: "draw" | "play" = "draw"
  result: { tricks: number[]; points: number[] } | null = null
  points = [0, 0]

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    stock: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
  ) {
    super(P, dealer, hands, rng, settings)
    this.stock = [...stock]
    this.deck_cards = new CardSet([...hands.flat(), ...stock])
    this.need = ["draw", 1 - dealer]
  }

  override allCards(): Card[] {
    return [...super.allCards(), ...this.stock, ...this.private.flat()]
  }

  override privateOut(player: number): Card[] {
    return this.private[player]
  }

  /** A rejection needs a next card. */
  canReject(): boolean {
    return this.stock.length >= 2
  }

  /** The same, once the top card has been taken. */
  canRejectAfter(): boolean {
    return this.stock.length >= 1
  }

  resolveDraw(player: number, keep: boolean): void {
    this.expect("draw", player, "not this player's draw")
    const top = this.stock.shift()!
    this.forced = !keep && this.canRejectAfter()
    if (this.forced) this.private[player].push(top)
    this.log(this.forced ? "tw_log_reject" : "tw_log_keep", { player })
    this.drawn = this.forced ? this.stock.shift()! : top
    this.hands[player] = sortCards([...this.hands[player], this.drawn])
    this.need = ["swap", player]
  }

  resolveSwap(player: number, card: Card): void {
    this.expect("swap", player, "not this player's swap")
    if (!chas(this.hands[player], card) || ceq(card, this.drawn!))
      throw new Error("put away a card from the hand, not the new one")
    cremove(this.hands[player], card)
    this.private[player].push(card)
    this.drawn = null
    this.log("tw_log_swap", { player })
    if (this.stock.length > 0) this.need = ["draw", 1 - player]
    else {
      this.stage = "play"
      this.log("tw_log_play", { player: 1 - this.dealer })
      this.startPlay(1 - this.dealer)
    }
  }

  override finishRound(): void {
    const tricks = [...this.tricks_won]
    const points = tricks.map(taken => Math.max(0, taken - 6))
    this.points = points
    this.result = { tricks, points }
    this.log("tw_log_result", { a: tricks[0], b: tricks[1], pa: points[0], pb: points[1] })
  }
}

export class TwoWhistMatch extends PointsMatch<TwoWhistRound> {
  constructor(_P: number, settings: CgSettings, rng?: PkRng) {
    super(2, settings, rng)
  }

  startRound(): TwoWhistRound {
    const { hands, rest } = dealBlocks(this.shuffled(), this.P, 13)
    return new TwoWhistRound(this.P, this.dealer, hands, rest, this.rng, this.settings)
  }

  finishRound(round: TwoWhistRound): void {
    this.book(round.points)
  }

  isOver(): boolean {
    return this.reached(WHIST_TARGET) || this.round_index >= MOST_DEALS
  }
}
