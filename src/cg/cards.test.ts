import { expect, it } from "vitest"
import { sortBy } from "../kit/tuples.ts"
import {
  argmaxBy,
  argminBy,
  type Card,
  CardSet,
  cardLabel,
  cardSortKey,
  cdiff,
  ceq,
  ckey,
  cremove,
  deepCopy,
  legalPlays,
  makeDeck,
  sortCards,
  trickWinner,
} from "./cards.ts"

const TWO_PACKS: Card[] = [0, 1].flatMap(pack => makeDeck().map(([rank, suit]): Card => [rank, suit, pack]))

it("knows cards by value", () => {
  expect([[10, "H"] as Card, [7, "S", 1] as Card, [15, "X", 3] as Card].map(ckey)).toEqual([
    "10H",
    "7S:1",
    "15X:3",
  ])
  expect(ceq([7, "S"], [7, "S", 0])).toBe(true)
  expect(ceq([7, "S"], [7, "S", 1])).toBe(false)
  const hand: Card[] = [
    [2, "S"],
    [9, "H"],
    [9, "H"],
  ]
  expect(() => cremove(hand, [3, "D"])).toThrow("card not in list 3D")
  cremove(hand, [9, "H"])
  expect(hand).toEqual([
    [2, "S"],
    [9, "H"],
  ])
  expect(cdiff(hand, [[2, "S"]])).toEqual([[9, "H"]])
})

it("sorts by suit and rank, packs apart, jokers last", () => {
  const deck = makeDeck()
  expect([deck[0], deck[12], deck[13], deck[51]].map(cardLabel)).toEqual(["2♠", "A♠", "2♥", "A♦"])
  const jokers: Card[] = [
    [15, "X", 1],
    [15, "X", 0],
    [15, "X"],
  ]
  const mixed = [...jokers, ...TWO_PACKS].reverse()
  expect(sortCards(mixed)).toEqual(sortBy(mixed, cardSortKey))
  expect(sortCards(mixed).slice(-3).map(ckey)).toEqual(["15X", "15X:0", "15X:1"])
})

it("gives the trick to the highest trump, else to the highest card of the led suit", () => {
  const plays = [
    [0, [9, "H"]],
    [1, [5, "S"]],
    [2, [12, "H"]],
    [3, [12, "H"]],
  ] as const
  expect(trickWinner(plays, "H", "S")).toBe(1)
  expect(trickWinner(plays, "H", "D")).toBe(2)
  expect(legalPlays([[2, "S"]], "H")).toEqual([[2, "S"]])
})

it("picks the first of equal items", () => {
  expect(argmaxBy([], () => 0)).toBeUndefined()
  const items = [
    ["a", 1],
    ["b", 2],
    ["c", 2],
    ["d", 1],
  ] as const
  expect(argmaxBy(items, item => item[1])![0]).toBe("b")
  expect(argminBy(items, item => [item[1], 0])![0]).toBe("a")
})

it("keeps a set of cards as a list of keys would", () => {
  const set = new CardSet()
  const plain = new Map<string, Card>()
  let step = 7
  const pool: Card[] = [...TWO_PACKS, ...makeDeck(), [15, "X", 0], [15, "X", 3]]
  for (let i = 0; i < 2000; i++) {
    step = (step * 1103 + 12345) % 65536
    const card = pool[step % pool.length]
    if (step % 3 === 0) {
      set.delete(card)
      plain.delete(ckey(card))
    } else {
      set.add(card)
      plain.set(ckey(card), card)
    }
  }
  expect(set.toArray()).toEqual([...plain.values()])
  expect(pool.filter(card => set.has(card))).toEqual(pool.filter(card => plain.has(ckey(card))))
  const copy = deepCopy({ set, more: new Map([["a", new Set([1])]]) })
  copy.set.delete(set.toArray()[0])
  copy.more.get("a")!.add(2)
  expect(copy.set.size).toBe(set.size - 1)
  expect(set.has(set.toArray()[0])).toBe(true)
})
