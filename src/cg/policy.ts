import type { PkRng } from "../kit/rng.ts"
import { argmaxBy, beats, type Card, chas, highest, lowest, SUITS, trickWinner } from "./cards.ts"
import { bossCards } from "./playout.ts"
import type { TrickRoundBase } from "./round.ts"

/** A deal without trump; `team_of` gives each seat's team where there are partners. */
type NoTrump = Pick<
  TrickRoundBase,
  "legalFor" | "hands" | "trick_plays" | "led_suit" | "active_n" | "played" | "deck_cards"
> & { team_of?: Readonly<Record<number, number>> }

/** The card of a plain player without trump, who wants every trick or, with `avoid`, none. */
export function wwPolicy(round: NoTrump, seat: number, _rng: PkRng, avoid = false): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const plays = round.trick_plays
  if (plays.length === 0) {
    if (avoid) return lowest(legal)!
    const boss = highest(bossCards(round, round.hands[seat]).filter(card => chas(legal, card)))
    if (boss) return boss
    const suits = SUITS.map(suit => legal.filter(card => card[1] === suit))
    return lowest(argmaxBy(suits, cards => cards.length)!)!
  }
  const winner = trickWinner(plays, round.led_suit)
  const best = plays.find(play => play[0] === winner)![1]
  const cheapestWinner = lowest(legal.filter(card => beats(card, best)))
  if (avoid) return highest(legal.filter(card => !beats(card, best))) ?? cheapestWinner!
  const partnerWins = !!round.team_of && round.team_of[winner] === round.team_of[seat]
  if (partnerWins && (plays.length === round.active_n - 1 || best[0] === 14)) return lowest(legal)!
  return cheapestWinner ?? lowest(legal)!
}
