import { type Card, cardsOf, newRng } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import type { ViraBid } from "./contracts.ts"
import { ViraRound } from "./rules.ts"

const HANDS = [
  "2S 3S 4S AS 2H 3H AH 2C 3C AC 2D 3D AD",
  "5S 6S 7S KS 4H 5H KH 4C 5C KC 4D 5D KD",
  "8S 9S QS 6H 7H 8H QH 6C 7C QC 6D 7D QD",
]
const TALON = "9H 8C 10S 8D JS 10H JH 9C 10C JC 9D 10D JD"

/** Seat 0 is forehand, and hearts are the high suit. */
export const deal = (hands = HANDS, talon = TALON): ViraRound =>
  new ViraRound(3, 2, hands.map(cardsOf), cardsOf(talon), newRng(1), CG_DEFAULTS, "H")

export function bidding(bids: (ViraBid | null)[], round = deal()): ViraRound {
  for (const bid of bids) round.resolveBid(round.need![1], bid)
  return round
}

/** Seat 0 has won the auction with that contract. */
export const contract = (nr: number, mode = 0, round = deal()): ViraRound =>
  bidding([[nr, mode, 0], null, null], round)

/**
 * Answers in turn: a suit names trump, a word decides, "misery" chooses it, and a number gives so many of the
 * hand's first cards. Returns what was asked each time.
 */
export function answer(round: ViraRound, words: string): string[] {
  return words.split(" ").map(word => {
    const [kind, seat] = round.need!
    const asked = kind === "buy" ? `buy${seat}:${round.buyOptions().join("-")}` : kind
    const first = (n: number): Card[] => round.hands[seat].slice(0, n)
    const misery = word === "misery"
    if (kind === "trump") round.resolveTrump(seat, word as "S")
    else if (kind === "decide") round.resolveDecide(seat, word as "play")
    else if (kind === "buy") round.resolveBuy(seat, first(Number(word)))
    else if (kind === "keep") round.resolveKeep(seat, first(Number(word)))
    else if (kind === "discard") round.resolveDiscard(seat, first(Number(word)))
    else round.resolveChoose(seat, first(round.chooseSpec(misery)), misery ? null : (word as "S"), misery)
    return asked
  })
}
