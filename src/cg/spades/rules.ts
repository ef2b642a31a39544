import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { type Card, cardsOf, cdiff, makeDeck, type Suit } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch, teamsOf } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

export const NIL = 0
const NIL_POINTS = 100
const BAGS_ALLOWED = 10
const BAG_PENALTY = -100
const MOST_DEALS = 60

/** By number of players: the cards taken out so that all hands are equal. */
export const SP_REMOVE: Record<number, Card[]> = {
  3: cardsOf("2C"),
  4: [],
  5: cardsOf("2C 2D"),
  6: cardsOf("2C 2D 2H 3C"),
}

export interface TeamResult {
  seats: number[]
  /** The sum of the bids. */
  contract: number
  tricks: number
  made: boolean
  /** The points for the contract, with one for each bag. */
  pts_bid: number
  bags: number
  nil: [seat: number, succeeded: boolean, points: number][]
  nil_pts: number
  pts: number
}

export const bidWord = (bid: number): string => (bid === NIL ? "Nil" : String(bid))

/** One deal: everybody bids his tricks, and spades are trump. */
export class SpadesRound extends TrickRoundBase {
  static override TRUMP: Suit = "S"
  static override SIM_COPY = ["bids", "blind_bid"]

  teams: number[][]
  team_of: number[]
  scores_before: number[]
  bids: (number | null)[]
  blind_bid: boolean[]
  broken = false
  results: TeamResult[] | null = null
  bid_order: number[]
  bid_ptr = 0

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    rng: PkRng,
    settings: CgSettings,
    teams: readonly (readonly number[])[],
    scores: readonly number[],
  ) {
    super(P, dealer, hands, rng, settings)
    this.teams = teams.map(team => [...team])
    this.team_of = hands.map((_, seat) => teams.findIndex(team => team.includes(seat)))
    this.scores_before = [...scores]
    this.bids = hands.map(() => null)
    this.blind_bid = hands.map(() => false)
    this.bid_order = hands.map((_, i) => (dealer + 1 + i) % P)
    this.need = ["bid", this.bid_order[0]]
  }

  mode(): CgSettings["sp_mode"] {
    return this.settings.sp_mode
  }

  blindAllowed(_seat: number): boolean {
    return this.settings.sp_blind && this.mode() !== "mirror"
  }

  mateOf(seat: number): number[] {
    return this.teams[this.team_of[seat]].filter(other => other !== seat)
  }

  legalBids(seat: number): number[] {
    if (this.mode() === "mirror") return [this.hands[seat].filter(card => card[1] === "S").length]
    const from = (least: number) => range(least, this.total_tricks + 1)
    if (this.mode() !== "suicide") return from(this.settings.sp_nil ? NIL : 1)
    const mateBid = this.bids[this.mateOf(seat)[0]] ?? null
    return mateBid === null ? from(NIL) : mateBid === NIL ? from(1) : [NIL]
  }

  resolveBid(seat: number, bid: number, blind = false): void {
    this.expect("bid", seat, "not this player's bid")
    if (!this.legalBids(seat).includes(bid)) throw new Error("illegal bid")
    if (blind && !this.blindAllowed(seat)) throw new Error("blind bid not allowed")
    this.bids[seat] = bid
    this.blind_bid[seat] = !!blind
    this.log(blind ? "sp_log_bid_blind" : "sp_log_bid", { player: seat, n: bidWord(bid) })
    if (++this.bid_ptr < this.P) this.need = ["bid", this.bid_order[this.bid_ptr]]
    else this.startPlay(this.bid_order[0])
  }

  override restrictLegal(_seat: number, cards: Card[]): Card[] {
    return this.trick_plays.length === 0 && !this.broken ? cards.filter(card => card[1] !== "S") : cards
  }

  override afterCard(_seat: number, card: Card): void {
    if (card[1] === "S") this.broken = true
  }

  override finishRound(): void {
    this.results = spadesTeamResults(this)
    for (const [team, { nil, contract, made, tricks, pts_bid, bags, pts }] of this.results.entries()) {
      for (const [player, ok, points] of nil)
        this.log(ok ? "sp_log_nil_ok" : "sp_log_nil_fail", { player, pts: points })
      if (contract > 0)
        this.log(made ? "sp_log_team_made" : "sp_log_team_missed", {
          team,
          bid: contract,
          took: tricks,
          pts: pts_bid,
          bags,
        })
      this.log("sp_log_team_total", { team, pts })
    }
  }

  override tag(card: Card): number {
    return card[1] === "S" ? 1 : 0
  }
}

/** What each team has bid and taken so far, and what that is worth. */
export function spadesTeamResults(round: SpadesRound): TeamResult[] {
  return round.teams.map(seats => {
    const nil: TeamResult["nil"] = []
    let [contract, weighted, tricks, nil_pts] = [0, 0, 0, 0]
    for (const seat of seats) {
      const bid = round.bids[seat] ?? NIL
      const times = round.blind_bid[seat] ? 2 : 1
      tricks += round.tricks_won[seat]
      contract += bid
      weighted += bid * times
      if (bid !== NIL) continue
      const succeeded = round.tricks_won[seat] === 0
      const points = (succeeded ? NIL_POINTS : -NIL_POINTS) * times
      nil.push([seat, succeeded, points])
      nil_pts += points
    }
    const made = tricks >= contract
    const bags = made && contract > 0 ? tricks - contract : 0
    const pts_bid = made ? 10 * weighted + bags : -10 * weighted
    return { seats, contract, tricks, made, pts_bid, bags, nil, nil_pts, pts: pts_bid + nil_pts }
  })
}

/** Four play in partnerships unless cutthroat is chosen; scores and bags are kept by team. */
export class SpadesMatch extends PointsMatch<SpadesRound> {
  partners: boolean
  teams: number[][]
  T: number
  bags: number[]
  /** What its bags cost each team in the last deal. */
  last_bag_penalty: number[]
  target: number

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    const partners = P === 4 && !settings.sp_cutthroat
    const teams = teamsOf(P, partners)
    super(P, settings, rng, teams.length)
    this.partners = partners
    this.teams = teams
    this.T = teams.length
    this.bags = teams.map(() => 0)
    this.last_bag_penalty = teams.map(() => 0)
    this.target = settings.sp_target
  }

  startRound(): SpadesRound {
    const { hands } = dealBlocks(this.shuffled(cdiff(makeDeck(), SP_REMOVE[this.P])), this.P)
    return new SpadesRound(this.P, this.dealer, hands, this.rng, this.settings, this.teams, this.scores)
  }

  finishRound(round: SpadesRound): void {
    const points = round.results!.map(({ pts, bags }, team) => {
      this.last_bag_penalty[team] = 0
      for (this.bags[team] += bags; this.bags[team] >= BAGS_ALLOWED; this.bags[team] -= BAGS_ALLOWED)
        this.last_bag_penalty[team] += BAG_PENALTY
      return pts + this.last_bag_penalty[team]
    })
    this.book(points)
  }

  /** A tie at the top plays on. */
  isOver(): boolean {
    return this.round_index >= MOST_DEALS || (this.reached(this.target) && this.winners().length === 1)
  }
}
