import type { PkRng } from "../../kit/rng.ts"
import {
  type Card,
  cardLabel,
  cardLabels,
  cardsOf,
  cdiff,
  ceq,
  chas,
  cidx,
  JD,
  lowest,
  makeDeck,
  type Play,
  QS,
  sortCards,
} from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { bestSeats, dealBlocks, PointsMatch } from "../match.ts"
import { HUMAN, TrickRoundBase } from "../round.ts"

export type PassDir = "left" | "right" | "across" | "hold"

export const HR_ALL_POINTS = 26
export const PASSED = 3
const MOST_DEALS = 60

/** By number of players: the cards taken out so that the pack divides evenly. */
export const HR_REMOVE: Record<number, Card[]> = {
  3: cardsOf("2D"),
  4: [],
  5: cardsOf("2D 2C"),
  6: cardsOf("2D 2C 3D 3C"),
}

const FULL_CYCLE: PassDir[] = ["left", "right", "across", "hold"]

export const HR_CYCLE: Record<number, PassDir[]> = {
  3: ["left", "right", "hold"],
  4: FULL_CYCLE,
  5: FULL_CYCLE,
  6: FULL_CYCLE,
}

/** A heart or the queen of spades. */
export const isPointCard = (card: Card): boolean => card[1] === "H" || ceq(card, QS)

export const hrCardPoints = (card: Card, jd: boolean): number =>
  card[1] === "H" ? 1 : ceq(card, QS) ? 13 : jd && ceq(card, JD) ? -10 : 0

/** One deal: three cards are passed, then everybody shuns the hearts and the queen of spades. */
export class HeartsRound extends TrickRoundBase {
  static override SIM_COPY = [
    "base",
    "jd_bonus",
    "point_seats",
    "shoot",
    "shoot_checked",
    "pass_choice",
    "round_points",
  ]

  pass_dir: PassDir
  jd: boolean
  scores_before: number[]
  lowest_club: Card
  /** Each seat's points from hearts and the queen. */
  base: number[]
  jd_bonus: number[]
  /** The seats that have taken a point card. */
  point_seats = new Set<number>()
  broken = false
  moon: number | null = null
  round_points: number[]
  /** What the computer players remember: who tries for the moon, and who has thought about it. */
  shoot: boolean[]
  shoot_checked = new Set<number>()
  /** Cards chosen to be passed; they stay in the hand until everybody has chosen. */
  pass_choice: Record<number, Card[]> = {}
  pass_target: (number | null)[]
  passed_to: Card[][]
  received: Card[][]
  pass_ptr = 0

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    rng: PkRng,
    settings: CgSettings,
    passDir: PassDir,
    scores: readonly number[],
  ) {
    super(P, dealer, hands, rng, settings)
    this.pass_dir = passDir
    this.jd = settings.hr_jd
    this.scores_before = [...scores]
    this.lowest_club = lowest(hands.flat().filter(card => card[1] === "C"))!
    this.base = hands.map(() => 0)
    this.jd_bonus = hands.map(() => 0)
    this.round_points = hands.map(() => 0)
    this.shoot = hands.map(() => false)
    this.pass_target = hands.map(() => null)
    this.passed_to = hands.map(() => [])
    this.received = hands.map(() => [])
    if (passDir === "hold") this.leadClub()
    else this.need = ["pass", 0]
  }

  /** The points a seat has taken so far. */
  taken(seat: number): number {
    return this.base[seat] + this.jd_bonus[seat]
  }

  resolvePass(player: number, cards: readonly Card[]): void {
    this.expect("pass", player, "not this player's pass")
    if (cards.length !== PASSED || cards.some((card, i) => cidx(cards, card) !== i))
      throw new Error("pass exactly 3 different cards")
    const hand = this.hands[player]
    if (!cards.every(card => chas(hand, card))) throw new Error("card not in hand")
    this.pass_choice[player] = cards.map(card => hand[cidx(hand, card)])
    if (++this.pass_ptr < this.P) this.need = ["pass", this.pass_ptr]
    else this.exchange()
  }

  exchange(): void {
    const { P, hands } = this
    const shift = { left: 1, right: P - 1, across: Math.floor(P / 2), hold: 0 }[this.pass_dir]
    this.pass_target = hands.map((_, seat) => (seat + shift) % P)
    this.passed_to = hands.map((_, seat) => this.pass_choice[seat])
    this.received = hands.map((_, seat) => this.passed_to[(seat + P - shift) % P])
    this.hands = hands.map((hand, seat) =>
      sortCards([...cdiff(hand, this.passed_to[seat]), ...this.received[seat]]),
    )
    this.log("hr_log_exchange", {
      player: HUMAN,
      out: cardLabels(this.passed_to[HUMAN]),
      inn: cardLabels(this.received[HUMAN]),
      to: this.pass_target[HUMAN],
    })
    this.leadClub()
  }

  leadClub(): void {
    const player = this.hands.findIndex(hand => chas(hand, this.lowest_club))
    this.log("hr_log_start", { player, card: cardLabel(this.lowest_club) })
    this.startPlay(player)
  }

  override restrictLegal(_seat: number, cards: Card[]): Card[] {
    const leads = this.trick_plays.length === 0
    if (this.tricks_played === 0)
      return cards.filter(card => (leads ? ceq(card, this.lowest_club) : !isPointCard(card)))
    return leads && !this.broken ? cards.filter(card => card[1] !== "H") : cards
  }

  override afterCard(_seat: number, card: Card): void {
    if (card[1] === "H") this.broken = true
  }

  override afterTrick(winner: number, plays: Play[]): void {
    for (const [, card] of plays) {
      const points = hrCardPoints(card, this.jd)
      if (points < 0) this.jd_bonus[winner] += points
      else if (points > 0) {
        this.base[winner] += points
        this.point_seats.add(winner)
      }
    }
  }

  override finishRound(): void {
    const shooter = this.base.indexOf(HR_ALL_POINTS)
    this.moon = shooter < 0 ? null : shooter
    // after a moon the shooter's 26 and the others' 0 change places
    this.round_points = this.base.map(
      (own, seat) => (shooter < 0 ? own : HR_ALL_POINTS - own) + this.jd_bonus[seat],
    )
    if (shooter >= 0) this.log("hr_log_moon", { player: shooter })
    for (const [player, pts] of this.round_points.entries()) this.log("hr_log_round_pts", { player, pts })
  }

  override tag(card: Card): number {
    return hrCardPoints(card, this.jd)
  }
}

/** Ends when somebody reaches the limit; the lowest score wins. */
export class HeartsMatch extends PointsMatch<HeartsRound> {
  get limit(): number {
    return this.settings.hr_limit
  }

  get deal_no(): number {
    return this.round_index
  }

  passDir(): PassDir {
    const cycle = HR_CYCLE[this.P] ?? FULL_CYCLE
    return cycle[this.deal_no % cycle.length]
  }

  startRound(): HeartsRound {
    const { hands } = dealBlocks(this.shuffled(cdiff(makeDeck(), HR_REMOVE[this.P])), this.P)
    return new HeartsRound(this.P, this.dealer, hands, this.rng, this.settings, this.passDir(), this.scores)
  }

  finishRound(round: HeartsRound): void {
    this.book(round.round_points)
  }

  isOver(): boolean {
    return this.reached(this.limit) || this.round_index >= MOST_DEALS
  }

  override winners(): number[] {
    return bestSeats(this.scores, "lowest")
  }
}
