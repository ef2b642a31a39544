import { expect, it } from "vitest"
import { cardLabels, cardsOf } from "./cards.ts"
import { bestSeats, dealBlocks, dealByTurns } from "./match.ts"

// stored matches are dealt again from their seed, so the order is a file format
it("deals in blocks or card by card, and keeps the rest in order", () => {
  const deck = cardsOf("2S 3S 4S 5S 6S 7S 8S")
  const told = [dealBlocks(deck, 3), dealByTurns(deck, 2, 2)].map(({ hands, rest }) =>
    [...hands, rest].map(cardLabels),
  )
  expect(told).toEqual([
    ["2♠ 3♠", "4♠ 5♠", "6♠ 7♠", "8♠"],
    ["2♠ 4♠", "3♠ 5♠", "6♠ 7♠ 8♠"],
  ])
})

it("names every seat of a tie as the best", () => {
  expect([bestSeats([3, -1, 3]), bestSeats([3, -1, 3], "lowest")]).toEqual([[0, 2], [1]])
})
