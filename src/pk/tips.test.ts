import { expect, it } from "vitest"
import { dealt } from "./engine/tables.testing.ts"
import { prospects, verdict } from "./tips.ts"

it.each([
  ["fold", 0.3, 0.2, 1, "tip"],
  ["fold", 0.22, 0.2, 1, undefined],
  ["fold", 0.18, 0.2, 1, "memory"],
  ["call", 0.13, 0.2, 1, "tip"],
  ["call", 0.15, 0.2, 1, undefined],
  ["call", 0.2, 0.2, 1, "memory"],
  ["call", 0.9, 0, 1, undefined],
  ["raise", 0.29, 0, 1, "tip"],
  ["raise", 0.29, 0, 4, undefined],
  ["raise", 0.35, 0.2, 4, "memory"],
  ["raise", 0.35, 0.4, 4, undefined],
  ["raise", 0.55, 0.2, 1, "memory"],
] as const)(
  "a %s with a share of %f where %f is needed against %i gets: %s",
  (action, equity, need, opponents, kind) => {
    expect(verdict(action, { equity, need, opponents, rank: 0.5 })?.kind).toBe(kind)
  },
)

it.each([
  ["Ks Kh", "fold", "tip"],
  ["As Ks", "fold", "tip"],
  ["As Ks", "raise", "memory"],
  ["Ks Kh", "raise", "memory"],
  ["7s 2h", "fold", "memory"],
  ["7s 2h", "call", "tip"],
  ["7s 2h", "raise", "tip"],
])("%s before the flop, first of five to speak: to %s gets: %s", (hand, action, kind) => {
  const g = dealt("texas", 5, `3c 4d 5c 6d ${hand}`, { structure: "nolimit" })
  if (g.req?.kind !== "bet") throw new Error("no bet asked for")
  expect(verdict(action, prospects(g, g.req, 7))?.kind).toBe(kind)
})

it.each([
  ["Qh 6h", "9s 4d 7h Kd 7s", "fold", "memory"],
  ["Qh 6h", "9s 4d 7h Kd 7s", "call", "tip"],
  ["Kh 9h", "9s 4d 7h Kd 2s", "fold", "tip"],
  ["Kh 9h", "9s 4d 7h Kd 2s", "call", "memory"],
])("%s on %s, facing the whole pot: to %s gets: %s", (hand, board, action, kind) => {
  const g = dealt("texas", 2, `${hand} As Jc ${board}`, { structure: "nolimit" })
  while (g.board.length < 5) g.respond("call")
  g.respond("call")
  g.respond(["raise", g.pot()])
  if (g.req?.kind !== "bet") throw new Error("no bet asked for")
  expect(verdict(action, prospects(g, g.req, 7))?.kind).toBe(kind)
})

it("nobody needs odds for chips that he can't win", () => {
  const g = dealt("texas", [1000, 300, 1000], "", { structure: "nolimit" })
  g.respond(["raise", 1000])
  if (g.req?.kind !== "bet") throw new Error("no bet asked for")
  // 290 for three times 300
  expect(prospects(g, g.req, 7).need).toBeCloseTo(290 / 900)
})
