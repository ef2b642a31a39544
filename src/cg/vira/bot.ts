/** The quick player: the normal level, and every seat of a playout. */
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, argminBy, beats, type Card, highest, SUITS, type Suit } from "../cards.ts"
import { bossCards, winningPlay } from "../playout.ts"
import {
  trumpsOfMode,
  VIRA_BY_NR,
  VIRA_MISERY,
  VIRA_TURNED,
  type ViraBid,
  type ViraContract,
} from "./contracts.ts"
import {
  buyCount,
  chooseDiscards,
  danger,
  estTricks,
  hundredths,
  keepValue,
  miseryRisk,
  pickTrump,
} from "./estimates.ts"
import type { ViraOption, ViraRound } from "./rules.ts"

/** The tricks that a kind's buying should add, in hundredths; to a Gask an average talon. */
const BONUS: Record<string, number> = {
  free: 130,
  turne: 120,
  vingel: 140,
  tringel: 180,
  gask: 380,
  vira: 300,
  solo: 30,
  solovira: 30,
}
/** A turned card seldom makes the best trump, which each trick above six makes dearer. */
const TURNED_COST = 150

/** In hundredths. */
const miseryWorth = (risk: number) => 160 - hundredths(1.1 * risk)

/** The best cards of the hand, above all its kings and aces. */
function bestCards(hand: readonly Card[], n: number): Card[] {
  const trump = pickTrump(hand, SUITS)
  const value = (card: Card) => keepValue(hand, card, trump) + (card[0] >= 13 ? 3 : 0)
  return sortBy(hand, value, true).slice(0, n)
}

export function heurValue(round: ViraRound, seat: number, row: ViraContract, mode: number): number {
  const hand = round.hands[seat]
  const { kind, level, need } = row
  if (VIRA_MISERY.includes(kind)) {
    const risk = miseryRisk(hand)
    // whoever must buy more cards than he wants to be rid of buys new risks
    const relief = kind === "kopmisar" ? (level > risk ? -level : 2.1) : kind === "gok" ? 4 : 0
    return miseryWorth(Math.max(0, risk - relief)) / 100
  }
  const held = kind === "gask" ? bestCards(hand, level) : hand
  const tricks = estTricks(held, pickTrump(held, trumpsOfMode(mode, round.high)))
  const bonus = BONUS[kind] - (VIRA_TURNED[kind] ? TURNED_COST * (need - 6) : 0)
  return ((hundredths(tricks - need) + bonus) * 2 + 30) / 100
}

/** The lowest legal bid that is good enough; else a pass, where one is allowed. */
export function firstGoodBid(
  round: ViraRound,
  seat: number,
  good: (row: ViraContract, mode: number) => boolean,
): ViraBid | null {
  const legal = round.legalBids(seat)
  return legal.find(([nr, mode]) => good(VIRA_BY_NR[nr], mode)) ?? (round.mayPass(seat) ? null : legal[0])
}

export const heurBid = (round: ViraRound, seat: number): ViraBid | null =>
  firstGoodBid(round, seat, (row, mode) => heurValue(round, seat, row, mode) >= 0.6)

export function botDecide(round: ViraRound, seat: number): ViraOption {
  const hand = round.hands[seat]
  const { kind, need } = round.row!
  // the hand still holds the talon, and the best of it is yet to be chosen
  if (round.takesTalong()) return "play"
  const mayRebuy = round.decideOptions().includes("rebuy")
  if (round.misery) {
    const risk = miseryRisk(hand)
    if (mayRebuy && risk >= 3) return "rebuy"
    return risk - round.discardsDue() * (kind === "kopmisar" ? 0.9 : 1) >= 5 ? "lay" : "play"
  }
  const short = hundredths(need - estTricks(hand, round.trump))
  return mayRebuy && short > 130 ? "rebuy" : short > 260 ? "lay" : "play"
}

export function botChoose(
  round: ViraRound,
  seat: number,
): [cards: Card[], trump: Suit | null, misery: boolean] {
  const hand = round.hands[seat]
  const safest = sortBy(hand, card => danger(hand, card)).slice(0, round.chooseSpec(true))
  if (round.mustBeMisery()) return [safest, null, true]
  const trump = pickTrump(hand, round.allowedTrumps())
  const best = sortBy(hand, card => keepValue(hand, card, trump), true).slice(0, round.chooseSpec(false))
  const worth = 2 * hundredths(estTricks(best, trump) - round.row!.need)
  const misery = round.mayChooseMisery() && miseryWorth(miseryRisk(safest)) >= worth
  return misery ? [safest, null, true] : [best, trump, false]
}

function botBuy(round: ViraRound, seat: number): Card[] {
  const hand = round.hands[seat]
  const { trump, misery } = round
  const defender = seat !== round.declarer
  if (defender && misery) return []
  return chooseDiscards(hand, trump, buyCount(hand, trump, ...round.buyOptions(), misery, defender), misery)
}

export const viBeats = beats

export function viPolicy(round: ViraRound, seat: number, _rng?: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const { trump } = round
  const declares = seat === round.declarer
  const lowest = (cards: readonly Card[]) => argminBy(cards, card => card[0] + (card[1] === trump ? 20 : 0))
  if (round.trick_plays.length === 0) {
    if (round.misery) return lowest(legal)!
    const boss = argmaxBy(bossCards(round, legal), card => card[0] + (card[1] === trump ? 0 : 20))
    if (boss) return boss
    const trumps = legal.filter(card => card[1] === trump)
    return declares && trumps.length >= 4 ? highest(trumps)! : lowest(legal)!
  }
  const [holder, best] = winningPlay(round)
  if (round.misery)
    return (declares && highest(legal.filter(card => !viBeats(card, best, trump)))) || lowest(legal)!
  const partnerWins = !declares && holder !== round.declarer
  if (partnerWins && (round.trick_plays.length === 2 || best[0] >= 13)) return lowest(legal)!
  return lowest(legal.filter(card => viBeats(card, best, trump))) ?? lowest(legal)!
}

/** Answers whatever the deal waits for. */
export function botStep(round: ViraRound, rng?: PkRng): void {
  const [kind, seat] = round.need!
  const hand = round.hands[seat]
  if (kind === "play") round.play(seat, viPolicy(round, seat, rng))
  else if (kind === "bid") round.resolveBid(seat, heurBid(round, seat))
  else if (kind === "trump") round.resolveTrump(seat, pickTrump(hand, round.trumpOptions(), round.flipped))
  else if (kind === "keep") round.resolveKeep(seat, bestCards(hand, round.row!.level))
  else if (kind === "buy") round.resolveBuy(seat, botBuy(round, seat))
  else if (kind === "decide") round.resolveDecide(seat, botDecide(round, seat))
  else if (kind === "discard") round.resolveDiscard(seat, chooseDiscards(hand, null, round.discard_n, true))
  else round.resolveChoose(seat, ...botChoose(round, seat))
}
