import type { PkRng } from "../../kit/rng.ts"
import {
  type Card,
  CardSet,
  chas,
  cidx,
  cremove,
  makeDeck,
  SUIT_SYMBOL,
  SUITS,
  type Suit,
  sortCards,
} from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"
import {
  type Game751,
  shunsTricks,
  TREBELLO_QUOTA,
  TRIO_GAMES_751,
  type TrioDealSpec,
  trioNumDeals,
  trioQuota,
  trioScore,
  trioSpec,
  type Variant,
} from "./spec.ts"

/** What a bought card costs in Tribello, and the whole swap in Trebello. */
export const TRIO_PRICE = 2
export const KITTY_SIZE = 4
const TREBELLO_GOAL = 12
const MOST_DEALS = 60
const MUST_TRUMP: readonly Variant[] = ["tribello", "trebello", "358"]

function checkSuit(suit: Suit): void {
  if (!SUITS.includes(suit)) throw new Error("bad suit")
}

/** A hand parted into what stays and those cards; fails on a card that it doesn't hold, or that is named twice. */
function part(hand: readonly Card[], cards: readonly Card[]): [kept: Card[], gone: Card[]] {
  const kept = [...hand]
  for (const card of cards) cremove(kept, card)
  return [kept, cards.map(card => hand[cidx(hand, card)])]
}

/** One deal of a quota game: game, trump and exchanges are settled, then three play for their quotas. */
export class TrioRound extends TrickRoundBase {
  static override SIM_COPY = ["talon", "_buy_cost", "bought", "discarded", "spec", "_buy_queue"]

  variant: Variant
  deal_index: number
  spec: TrioDealSpec
  direction: TrioDealSpec["direction"]
  targets: (number | null)[]
  /** The cards not dealt; a turned trump card is the last. */
  talon: Card[]
  flip_card: Card | null = null
  game_751: Game751 | null = null
  stage: "setup" | "kitty" | "play" = "setup"
  bought = [0, 0, 0]
  /** What each seat put away, which only that seat knows. */
  discarded: Card[][] = [[], [], []]
  points = [0, 0, 0]
  deal_points = this.points
  result: { tricks: number[]; points: number[]; buy: number[] } | null = null
  _buy_queue: number[] = []
  _buy_started = false
  /** 0 or negative. */
  _buy_cost = [0, 0, 0]
  _blind_swap_taken = false
  _kitty_resolved = false

  constructor(variant: Variant, dealIndex: number, dealer: number, settings: CgSettings, rng: PkRng) {
    const spec = trioSpec(variant, dealIndex, dealer)
    const deck = makeDeck()
    rng.shuffle(deck)
    const { hands, rest } = dealBlocks(deck, 3, spec.hand_size)
    super(3, dealer, hands, rng, settings)
    this.variant = variant
    this.deal_index = dealIndex
    this.deck_cards = new CardSet(makeDeck())
    this.talon = rest
    this.spec = spec
    this.direction = spec.direction
    this.targets = [...spec.targets]
    this.begin()
  }

  /** The turned trump card, for as long as it lies in the talon. */
  turnedCard(): Card[] {
    return this.flip_card && chas(this.talon, this.flip_card) ? [this.flip_card] : []
  }

  override privateOut(player: number): Card[] {
    return [...this.discarded[player], ...this.turnedCard()]
  }

  override tag(card: Card): number {
    return Number(card[1] === this.trump)
  }

  override allCards(): Card[] {
    // a swapped hand has become the talon
    return [...super.allCards(), ...this.talon, ...(this._blind_swap_taken ? [] : this.discarded.flat())]
  }

  trumpObligation(): boolean {
    const { trio_obl } = this.settings
    return trio_obl === "on" || (trio_obl !== "off" && MUST_TRUMP.includes(this.variant))
  }

  override restrictLegal(_seat: number, cards: Card[]): Card[] {
    const { led_suit, trump } = this
    if (!led_suit || !trump || cards[0]?.[1] === led_suit || !this.trumpObligation()) return cards
    const trumps = cards.filter(card => card[1] === trump)
    return trumps.length > 0 ? trumps : cards
  }

  begin(): void {
    if (this.spec.trump_rule === "flip") {
      this.flip_card = this.talon.at(-1)!
      this.trump = this.flip_card[1]
      this.log("trio_log_trump", { trump: SUIT_SYMBOL[this.trump] })
    } else if (this.spec.trump_rule === "none") this.log("trio_log_notrump")
    this.nextPhase()
  }

  nextPhase(): void {
    const { trump_rule, buy_mode, leader } = this.spec
    if (trump_rule === "forehand_game" && !this.game_751) this.need = ["choose_game", leader]
    else if (trump_rule === "dealer_choice" && !this.trump) this.need = ["choose_trump", this.dealer]
    else if (buy_mode === "kitty" && !this._kitty_resolved)
      this.need = [this.stage === "kitty" ? "kitty_discard" : "kitty", this.dealer]
    else {
      if (buy_mode !== "none" && buy_mode !== "kitty" && !this._buy_started) {
        this._buy_started = true
        this._buy_queue = [leader, this.nextSeat(leader), this.dealer]
      }
      if (this._buy_queue.length > 0) this.need = ["buy", this._buy_queue[0]]
      else {
        this.stage = "play"
        this.startPlay(leader)
      }
    }
  }

  applyGame(game: Game751): void {
    this.trump = game === "nullo" || game === "notrump" ? null : game
    this.direction = game === "nullo" ? "min" : "max"
    this.spec.scoring = game === "nullo" ? "s751_nullo" : "s751_take"
  }

  resolveGame(game: Game751): void {
    this.expect("choose_game", this.spec.leader, "not choosing the game")
    if (!TRIO_GAMES_751.includes(game)) throw new Error("bad game")
    this.game_751 = game
    this.applyGame(game)
    this.log("trio_log_game", { player: this.spec.leader, game: this.trump ? SUIT_SYMBOL[this.trump] : game })
    this.nextPhase()
  }

  resolveTrump(suit: Suit): void {
    this.expect("choose_trump", this.dealer, "not choosing the trump")
    checkSuit(suit)
    this.trump = suit
    this.log("trio_log_trump", { trump: SUIT_SYMBOL[suit] })
    this.nextPhase()
  }

  takeKitty(): void {
    this.expect("kitty", this.dealer, "not taking the kitty")
    this.hands[this.dealer] = sortCards([...this.hands[this.dealer], ...this.talon])
    this.talon = []
    this.stage = "kitty"
    this.nextPhase()
  }

  resolveKitty(trump: Suit, discards: readonly Card[]): void {
    const { dealer } = this
    this.expect("kitty_discard", dealer, "not discarding the kitty")
    checkSuit(trump)
    if (discards.length !== KITTY_SIZE) throw new Error("put away exactly 4 cards")
    const [kept, gone] = part(this.hands[dealer], discards)
    this.hands[dealer] = kept
    this.discarded[dealer] = gone
    this.bought[dealer] = gone.length
    this.trump = trump
    this._kitty_resolved = true
    this.log("trio_log_kitty", { player: dealer, trump: SUIT_SYMBOL[trump] })
    this.nextPhase()
  }

  /** Refuses all but the kind of exchange that this deal has. */
  expectBuy(player: number, swap: boolean): void {
    const fits = swap === (this.spec.buy_mode === "blind_full_swap")
    this.expect(fits ? "buy" : "", player, "not this player's buy")
  }

  resolveBuy(player: number, discards: readonly Card[]): void {
    this.expectBuy(player, false)
    const [kept, gone] = part(this.hands[player], discards.slice(0, this.talon.length))
    const n = gone.length
    this.hands[player] = sortCards([...kept, ...this.talon.splice(0, n)])
    this.discarded[player].unshift(...gone)
    this.bought[player] = n
    if (this.spec.buy_mode === "talon_costed") this._buy_cost[player] -= TRIO_PRICE * n
    if (n > 0) this.log("trio_log_bought", { player, n })
    this.popBuy(player)
  }

  resolveSwap(player: number, doSwap: boolean): void {
    this.expectBuy(player, true)
    if (doSwap && this.canSwap(player)) {
      const old = this.hands[player]
      this.hands[player] = sortCards(this.talon.slice(0, old.length))
      this.talon = [...old]
      this.discarded[player] = old
      this.bought[player] = old.length
      this._buy_cost[player] -= TRIO_PRICE
      this._blind_swap_taken = true
      this.log("trio_log_swapped", { player })
    } else this.log("trio_log_kept", { player })
    this.popBuy(player)
  }

  popBuy(player: number): void {
    if (this._buy_queue[0] === player) this._buy_queue.shift()
    this.nextPhase()
  }

  canSwap(player: number): boolean {
    return !this._blind_swap_taken && this.talon.length >= this.hands[player].length
  }

  override finishRound(): void {
    const tricks = [...this.tricks_won]
    this.points = trioScore(this.spec, tricks, this.dealer).map((won, seat) => won + this._buy_cost[seat])
    this.deal_points = this.points
    this.result = { tricks, points: [...this.points], buy: [...this._buy_cost] }
    const [[a, b, c], [pa, pb, pc]] = [tricks, tricks.map((_, seat) => this.gain(seat))]
    this.log("trio_log_result", { a, b, c, pa, pb, pc })
  }

  /** What a finished deal adds to a seat's score: in Trebello missing tricks go to the pot instead. */
  gain(seat: number): number {
    if (this.variant !== "trebello") return this.points[seat]
    return Math.max(0, this.tricks_won[seat] - TREBELLO_QUOTA) + this._buy_cost[seat]
  }

  /** The tricks at which a seat breaks even, and whether more are better. */
  parTarget(p: number): [quota: number | null, better: "max" | "min"] {
    const fewer = this.spec.scoring === "diff_abs" || shunsTricks(this.spec)
    return [trioQuota(this.spec, p, this.dealer), fewer ? "min" : "max"]
  }
}

export class TrioMatch extends PointsMatch<TrioRound> {
  variant: Variant
  total_deals: number | null
  /** Trebello's; it is counted and shown, and nobody gets it. */
  pot = 0
  used_games = [0, 1, 2].map(() => new Set<Game751>())

  constructor(variant: Variant, settings: CgSettings, rng?: PkRng) {
    super(3, settings, rng)
    this.variant = variant
    this.total_deals = trioNumDeals(variant, settings.trio_deals)
  }

  startRound(): TrioRound {
    return new TrioRound(this.variant, this.round_index, this.dealer, this.settings, this.rng)
  }

  unusedGamesFor(player: number): Game751[] {
    return TRIO_GAMES_751.filter(game => !this.used_games[player].has(game))
  }

  finishRound(round: TrioRound): void {
    if (this.variant === "trebello")
      for (const [seat, tricks] of round.tricks_won.entries())
        this.pot += Math.max(0, TREBELLO_QUOTA - tricks) - round._buy_cost[seat]
    if (round.game_751) this.used_games[round.spec.leader].add(round.game_751)
    this.book(this.scores.map((_, seat) => round.gain(seat)))
  }

  isOver(): boolean {
    if (this.round_index >= MOST_DEALS) return true
    return this.total_deals === null ? this.reached(TREBELLO_GOAL) : this.round_index >= this.total_deals
  }
}
