import { expect, it } from "vitest"
import { cardLabel, cardLabels, cardsOf, cdiff, newRng } from "../cards.ts"
import { makeWorld, viAiAct, viAiBid } from "./ai.ts"
import { botChoose, botDecide, botStep, heurBid, heurValue, viPolicy } from "./bot.ts"
import { VIRA_BY_NR } from "./contracts.ts"
import { answer, bidding, contract, deal } from "./deal.testing.ts"
import { chooseDiscards, estTricks, miseryRisk, pickTrump } from "./estimates.ts"

it("values a hand", () => {
  const hand = cardsOf("2S 10S JS QS KS AH KH 5H 4H 3H 2C 9D 8D")
  expect([estTricks(hand, "S"), estTricks(hand, null), miseryRisk(hand)]).toEqual([6, 2.1, 11])
  expect(cardLabels(chooseDiscards(hand, "S", 3, false))).toBe("2♣ 8♦ 3♥")
  expect(cardLabels(chooseDiscards(hand, null, 2, true))).toBe("10♠ 8♦")
  expect([pickTrump(cardsOf("2C 2D"), ["C", "D"]), pickTrump([], ["H", "S"], cardsOf("2H"))]).toEqual([
    "D",
    "H",
  ])
})

it("values a contract, and opens with Begär when it must", () => {
  const round = deal()
  round.hands[0] = cardsOf("5S 6S 7S 8S 5H 6H 7H 5C 6C 7C 5D 6D 7D")
  round.hands[1] = round.hands[0]
  round.hands[2] = cardsOf("2S 3S 4S QS AS AH 2H 3H AC 2C 4C 2D 3D")
  // 3.15 trump tricks, two aces and a doubleton make 5.1
  expect(heurValue(round, 2, VIRA_BY_NR[1], 0)).toBe(1.1)
  expect(heurBid(round, 0)).toEqual([1, 0, 0])
  expect(heurBid(bidding([[1, 0, 0]], round), 1)).toBeNull()
})

it.each([
  [
    "no Gask, which throws the good hand away",
    "2S 3S 4S QS AS AH 2H 3H AC 2C 4C 2D 3D",
    [5, 9, 14, 18, 21],
    [],
  ],
  [
    "a Köpmisär that buys no more than the bad cards",
    "2S 3S 5S 7S 2H 4H 5H 2C 3C 6C 2D QD KD",
    [8, 13, 17, 20],
    [8, 13],
  ],
  ["no high game whose trump is turned", "2S 3S 4S 9S JS KS AS AH 2H KC 4C 2D 3D", [2, 7, 11, 12, 16], [2]],
])("bids %s", (_, hand, contracts, good) => {
  const round = deal()
  round.hands[0] = cardsOf(hand)
  expect(contracts.filter(nr => heurValue(round, 0, VIRA_BY_NR[nr], 0) >= 0.6)).toEqual(good)
})

it.each(["normal", "hard"] as const)("passes at level %s when no bid is left", level => {
  expect(viAiBid(bidding([[40, 2, 0]]), 1, level, newRng(1))).toBeNull()
})

it.each([
  [15, "S", "play"],
  [10, "S 0", "rebuy"],
  [31, "S", "lay"],
  [32, "", "play"],
  [6, "", "play"],
])("in contract %i after %s decides to %s", (nr, words, option) => {
  const round = contract(nr)
  if (words) answer(round, words)
  expect(botDecide(round, 0)).toBe(option)
})

it("when hard, lays down what its playouts lose", () => {
  const round = contract(29)
  viAiAct(round, 0, "hard", newRng(1))
  expect(round).toMatchObject({ folded: true, need: null })
})

it("takes the safest cards in a Gök, and buys nothing against a misery", () => {
  const gok = contract(6)
  const [cards, , misery] = botChoose(gok, 0)
  expect([misery, cdiff(cardsOf("2S 3S 4S 2H 3H 2C 3C 2D 3D"), cards)]).toEqual([true, []])
  const round = contract(32)
  answer(round, "play")
  botStep(round)
  expect([round.need, round.talong.length]).toEqual([["buy", 2], 13])
})

it.each([
  ["a boss outside the trumps is led first", 15, "S play 0 0", "", "A♥"],
  ["the cheapest card that wins", 15, "S play 0 0", "2H", "4♥"],
  ["a partner's trick is left to him", 15, "S play 0 0", "2H KH", "6♥"],
  ["a defender of a misery plays low", 32, "play 0 0", "AH", "4♥"],
  ["its declarer plays the highest card that loses", 32, "play 0 0", "2S KS 8S KH 6H", "3♥"],
])("%s", (_, nr, words, played, card) => {
  const round = contract(nr)
  answer(round, words)
  for (const one of cardsOf(played)) round.play(round.need![1], one)
  expect(cardLabel(viPolicy(round, round.need![1]))).toBe(card)
})

it("counts trumps last among the lowest cards", () => {
  const round = contract(15, 0, deal(["2S 9H", "AS AH", "4D 5D"], ""))
  answer(round, "S play")
  expect(cardLabel(viPolicy(round, 0))).toBe("9♥")
})

it("makes worlds from what the seat may know, and leaves the deal alone", () => {
  const [round, other] = [contract(2), contract(2)]
  for (const one of [round, other]) answer(one, "3 play 2")
  ;[other.hands[1][0], other.talong[0]] = [other.talong[0], other.hands[1][0]]
  const before = JSON.stringify(round)
  const [world, twin] = [round, other].map(one => makeWorld(one, 2, newRng(4)))
  expect([world.hands, world.talong]).toEqual([twin.hands, twin.talong])
  expect(world.hands[0]).toContainEqual([9, "H"])
  expect(cdiff(world.talong, world.hands.flat())).toHaveLength(8)
  while (world.need) botStep(world)
  expect(JSON.stringify(round)).toBe(before)
})
