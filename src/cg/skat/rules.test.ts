import { describe, expect, it } from "vitest"
import { type Card, cardLabel, cardLabels, cardsOf, newRng, type Suit, sortCards } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { openWindow } from "../play-match.testing.ts"
import { copyInWorld, sampleHands } from "../playout.ts"
import { aiMaxbid, skAiDecide, skPrep } from "./ai.ts"
import { choosePress, handEst, heurMaxbid, planGame } from "./estimates.ts"
import { games } from "./game.ts"
import { skPolicy } from "./policy.ts"
import { SkatMatch, SkatRound } from "./rules.ts"
import { SK_BID_VALUES, type SkatKind, skDeck, skMatadors } from "./values.ts"
import type { SkatWindow } from "./window.ts"

const HANDS =
  "JC JH AS 10S KS QS 9S AH 7C 7D / JD 8S 10H KH 9H AC 10C 9C 8D 9D / 7S QH 8H 7H KC QC 8C AD 10D KD"

/** Seat 0 is forehand. */
const deal = (hands = HANDS, skat = "JS QD") =>
  new SkatRound(3, 2, hands.split("/").map(cardsOf), cardsOf(skat), newRng(1), CG_DEFAULTS)

/** A number bids, "y" holds, "-" passes. */
function speak(round: SkatRound, words: string): SkatRound {
  for (const word of words.split(" ")) {
    const [kind, seat] = round.need!
    if (kind === "hold") round.resolveHold(seat, word === "y")
    else round.resolveBid(seat, word === "-" ? null : Number(word))
  }
  return round
}

const gameOf = (name: string): [SkatKind, Suit | null] =>
  name.length === 1 ? ["suit", name as Suit] : [name as SkatKind, null]

/** Seat 0 plays that game as a hand game; then these cards. */
function playing(game: string, played = "", round = deal()): SkatRound {
  speak(round, "- - 18").resolveSkat(0, false)
  round.resolveGame(0, ...gameOf(game))
  for (const card of cardsOf(played)) round.play(round.need![1], card)
  return round
}

describe("the rules", () => {
  it("has 91 bids", () => {
    expect(SK_BID_VALUES).toHaveLength(91)
    expect(SK_BID_VALUES.slice(0, 10)).toEqual([18, 20, 22, 23, 24, 27, 30, 33, 35, 36])
  })

  it("deals from forehand on, and nothing to the dealer of four", () => {
    const match = new SkatMatch(4, CG_DEFAULTS, newRng(5))
    const twin = newRng(5)
    const [dealer, deck] = [twin.randrange(4), skDeck()]
    twin.shuffle(deck)
    const round = match.startRound()
    expect(round.hands[dealer]).toEqual([])
    expect(round.hands[(dealer + 1) % 4]).toEqual(sortCards(deck.slice(0, 10)))
    expect(round.skat).toEqual(deck.slice(30))
    match.finishRound(speak(round, "- - -"))
    expect([round.need, match.scores, match.dealer]).toEqual([null, [0, 0, 0, 0], (dealer + 1) % 4])
    expect([round.sitting, match.total_deals]).toEqual([dealer, 12])
  })

  it.each([
    ["18 - -", 1, 18],
    ["18 y 20 y - -", 0, 20],
    ["18 y - 20 -", 2, 20],
    ["- 36 y -", 0, 36],
    ["- - 18", 0, 18],
  ])("the auction %s makes seat %i declarer at %i, and forehand leads", (words, declarer, bid) => {
    const outcome = { high_bidder: declarer, declarer, bid, need: ["skat", declarer] }
    const round = speak(deal(), words)
    expect(round).toMatchObject(outcome)
    round.resolveSkat(declarer, false)
    round.resolveGame(declarer, "grand")
    expect(round.need).toEqual(["play", 0])
  })

  it("refuses a wrong decision without any change", () => {
    const round = deal()
    const refuses = (act: () => void, text: string) => {
      const before = JSON.stringify(round)
      expect(act).toThrow(text)
      expect(JSON.stringify(round)).toBe(before)
    }
    refuses(() => round.resolveBid(0, 18), "not this player's bid")
    refuses(() => round.resolveBid(1, 19), "illegal bid")
    speak(round, "- -")
    refuses(() => round.resolveBid(0, 20), "must open at 18")
    speak(round, "18").resolveSkat(0, true)
    for (const cards of ["7C", "7C 7C", "7C AD", "7C 7D QD"])
      refuses(() => round.resolvePress(0, cardsOf(cards)), "bad press")
    round.resolvePress(0, cardsOf("JC QD"))
    refuses(() => round.resolveGame(0, "suit", null), "bad game")
    refuses(() => round.resolveGame(0, "ramsch" as SkatKind), "bad game")
  })

  it.each([
    ["S", "JH", "8♠ J♦"],
    ["grand", "JH", "J♦"],
    ["null", "JH", "9♥ 10♥ K♥"],
    ["S", "7D", "8♦ 9♦"],
    ["null", "7D", "8♦ 9♦ J♦"],
  ])("in %s, %s is followed by %s", (game, led, legal) => {
    expect(cardLabels(playing(game, led).legalFor(1))).toBe(legal)
  })

  it.each([
    ["S", "7C 10C KC", 1, 14],
    ["null", "7C 10C KC", 2, 14],
    ["S", "AS JD 7S", 1, 13],
    ["S", "AH 10H 7H", 0, 21],
    ["S", "JH JD 7S", 0, 4],
  ])("in %s, the trick %s goes to seat %i", (game, cards, winner, points) => {
    const round = playing(game, cards)
    expect([round.need, round.points[winner]]).toEqual([["play", winner], points])
  })

  it.each([
    ["JC JS JD", "H", "with", 2],
    ["JH AC", "C", "without", 2],
    ["JC JS JH JD AS 10S QS", "S", "with", 6],
    ["JC JS JH JD AS", "grand", "with", 4],
    ["AH", "S", "without", 11],
  ])("%s in %s is %s %i", (cards, game, word, n) => {
    expect(skMatadors(cardsOf(cards), ...gameOf(game))).toEqual([word, n])
  })

  it.each([
    // game, top cards, hand, bid, card points, tricks, score
    ["S", "JC", false, 18, 61, 5, 22],
    ["S", "JC", false, 18, 60, 5, -44],
    ["S", "JC", false, 18, 31, 2, -44],
    ["S", "JC", false, 18, 30, 2, -66],
    ["S", "JC", false, 18, 0, 0, -88],
    ["D", "JC", true, 27, 89, 7, 27],
    ["S", "JC", false, 36, 70, 6, -88],
    ["C", "JC", false, 36, 90, 8, 36],
    ["H", "JC", false, 36, 120, 10, 40],
    ["grand", "JC JS JH JD", false, 18, 90, 8, 144],
    ["null", "", false, 23, 0, 0, 23],
    ["null", "", true, 18, 0, 1, -70],
    ["null", "", false, 24, 0, 0, -48],
  ])(
    "%s with %s, hand %s, bid %i, %i points in %i tricks scores %i",
    (game, top, hand, bid, points, n, delta) => {
      const round = playing(game, "", deal(HANDS, ""))
      const taken = { points: [points, 0, 0], tricks_won: [n, 0, 0] }
      Object.assign(round, { full12: cardsOf(top), hand_game: hand, bid, ...taken }).finishRound()
      expect(round.result).toMatchObject({ delta, won: delta > 0 })
    },
  )

  it("keeps the skat of a hand game out of the dialog, and counts it in the result", () => {
    const win = openWindow(games[0], 3, 1) as SkatWindow
    const round = speak(deal(), "- - 18")
    win.rnd = round
    round.resolveSkat(0, false)
    round.bid = 33
    // with 1: only diamonds and hearts stay below the bid
    expect(win.gameAnswers().map(answer => answer.bad)).toEqual([false, true, false, true, false, false])
    round.resolveGame(0, "suit", "S")
    round.finishRound()
    expect(round.result).toMatchObject({ matadors: ["with", 3], points: 5 })
  })
})

describe("the computer players", () => {
  it("value a hand, and meet a threshold exactly", () => {
    const hand = cardsOf("JC JH 7S 8S 9S AH 7C 8C 7D 8D")
    expect([handEst(hand, "suit", "S"), handEst(hand, "grand", null), heurMaxbid(hand)]).toEqual([
      9, 4.56, 22,
    ])
    expect(handEst(cardsOf("7S 9S JS 7H 10H JH 7C 8C 9C 8D"), "null", null)).toBe(0)
  })

  it("put points away and make voids, and plan a game that covers the bid", () => {
    const pressed = (cards: string) => cardLabels(choosePress(cardsOf(cards), "suit", "S"))
    expect(pressed("JC JH AS 10S KS 9S 8S AH 8H 7H 10C KD")).toBe("10♣ K♦")
    expect(pressed("JC JH JD AS 10S KS QS 9S 8S 7S AH 10H")).toBe("10♥ A♥")
    const twelve = cardsOf("JC JH AS 10S KS 9S AH KH 10C AD KD 7D")
    expect([planGame(twelve, 22).suit, planGame(twelve, 48).kind]).toEqual(["S", "grand"])
  })

  it("when hard never bid less than a plain player", () => {
    const hands =
      "JS JH 9S KS QS AS KH AC 8D KD / JC 7S 8S 10S 7H 8H 7C 8C 9C 7D / JD 9H 10H QH AH 10C QC KC 9D 10D"
    expect(aiMaxbid(deal(hands, "QD AD"), 0, "hard")).toBe(22)
  })

  it("when hard think the same of a hand in the middle of an auction, as after a pause", () => {
    const most = (seed: number, bid: string) => {
      const round = speak(new SkatMatch(3, CG_DEFAULTS, newRng(seed)).startRound(), bid)
      return round.order.map(seat => aiMaxbid(round, seat, "hard"))
    }
    for (let seed = 0; seed < 8; seed++) expect(most(seed, "18")).toEqual(most(seed, "18 y 20 y 22 -"))
  })

  it("rest a whole auction on one number", () => {
    const round = deal()
    const most = aiMaxbid(round, 0, "hard")
    expect(most).toBeGreaterThanOrEqual(22)
    speak(round, String(most))
    round.hands[0] = round.hands[2]
    skAiDecide(round, 0, "hard", newRng(3))
    expect(round.need).toEqual(["bid", 1])
  })

  it.each([
    ["the declarer draws trumps", "S", "", "J♣"],
    ["with few trumps he cashes an ace", "grand", "", "A♠"],
    ["a defender spares his high cards for an empty trick", "S", "7C", "9♣"],
    ["the third hand gives points to his partner", "S", "7C AC", "K♣"],
    ["a lost trick gets the cheapest card", "S", "AH 9H", "7♥"],
    ["a defender of null plays low", "null", "AH", "9♥"],
    ["the declarer of null stays just under", "null", "7C AC 8C 10H QH", "J♥"],
  ])("%s", (_, game, played, card) => {
    const round = playing(game, played)
    expect(cardLabel(skPolicy(round, round.need![1]))).toBe(card)
  })

  it("as defenders know of the declarer's twelve cards only those played", () => {
    const round = playing("S", "7C AC KC")
    const world = sampleHands(round, 1, newRng(2))
    const copy = copyInWorld(round, world)
    skPrep(copy, world, 1)
    const twelve: Card[] = [...world[0], [7, "C"], ...copy.discards]
    expect(sortCards(copy.full12)).toEqual(sortCards(twelve))
    expect(sortCards(copy.allCards())).toEqual(skDeck())
    expect(cardLabels(round.discards)).toBe("J♠ Q♦")
  })
})
