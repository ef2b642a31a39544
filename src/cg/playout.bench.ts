/*
 * Times two costly jobs of the card games: choosing a card by playouts and rebuilding the last
 * step of a replay. The deal, the settings and the recorded match are made once at load, so the
 * benches time only `rolloutChoose` and `replay.state`.
 */
import { bench, describe } from "vitest"
import { PkRng } from "../pk/rng.ts"
import { S } from "../shell/settings.ts"
import { argmaxBy, argminBy, type Card, makeDeck, SUITS, trickWinner } from "./cards.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import "./games.ts"
import { playMatch } from "./play-match.ts"
import { bossCards, rolloutChoose } from "./playout.ts"
import { CGW } from "./registry.ts"
import { cgReplayPlayer, replayData } from "./replay.ts"
import { TrickRoundBase } from "./round.ts"

const rank = (card: Card) => card[0]

/** Leads a sure trick or the longest suit, follows with the cheapest card that wins. */
function policy(round: TrickRoundBase, seat: number): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const plays = round.trick_plays
  if (plays.length === 0) {
    const boss = argmaxBy(bossCards(round, legal), rank)
    const suits = SUITS.map(suit => legal.filter(card => card[1] === suit))
    return boss ?? argminBy(argmaxBy(suits, suit => suit.length)!, rank)!
  }
  // No trump is passed, so the highest card of the led suit holds the trick. Seats of equal parity
  // count as partners: when seat 0 holds it, seat 2 throws its lowest legal card instead of
  // beating it.
  const winner = trickWinner(plays, round.led_suit)
  const best = plays.find(play => play[0] === winner)![1]
  const winners = legal.filter(card => card[1] === best[1] && card[0] > best[0])
  return argminBy(winners.length > 0 && winner % 2 !== seat % 2 ? winners : legal, rank)!
}

const deck = makeDeck()
new PkRng(5).shuffle(deck)
const hands = [0, 1, 2, 3].map(seat => deck.slice(seat * 13, seat * 13 + 13))
/**
 * Fixed seeds give the same deal and hands on every run.
 */
const round = new TrickRoundBase(4, 3, hands, new PkRng(1), CG_DEFAULTS)
round.need = ["play", 0]
const rng = new PkRng(2)
const tricks = (end: TrickRoundBase, seat: number) => end.tricks_won[seat]

S.cg = { ...CG_DEFAULTS }
const gurka = CGW.games.find(({ gid }) => gid === "gurka")!
const replay = cgReplayPlayer(replayData(playMatch(gurka, 7, 1, "normal")))!

describe("card games", () => {
  bench("a hundred worlds for the first of 13 cards, four seats", () => {
    // The large budget leaves the count of 100 worlds, not the clock, to end the run. Playouts use
    // copies, so `round` stays at its first card.
    rolloutChoose(round, 0, rng, round.legalFor(0), policy, tricks, 100, 1000)
  })
  bench("the last step of a Gurka replay with seven players", () => {
    replay.state(replay.steps)
  })
})
