import { describe, expect, it } from "vitest"
import { cardsOf } from "../codes.ts"
import { asksRaiserAgain } from "./betting.ts"
import type { Game } from "./game.ts"
import { gained, showdown, sidePots, splitChips, wonPots } from "./pots.ts"
import type { Config, SelectRequest } from "./records.ts"
import { callDown, dealt, seated } from "./tables.testing.ts"
import { asksOddPlayer } from "./together.ts"
import { afterUp } from "./triggers.ts"

function answered(g: Game, ...answers: unknown[]): Game {
  for (const answer of answers) g.respond(answer)
  return g
}
const chips = (g: Game) => g.players.map(player => player.chips)

describe("betting", () => {
  it("gives the big blind the last word, and the small blind to the button of two", () => {
    expect(answered(dealt("texas", 3), "call", "call").req).toMatchObject({
      p: 2,
      can_check: true,
      min_to: 40,
    })
    expect(dealt("texas", [0, 1000, 1000], "", { rebuy: false }).req).toMatchObject({ p: 1, to_call: 10 })
  })

  it("checks for a seat that folds with nothing to pay, and doubles the limit from the third round on", () => {
    const g = answered(dealt("texas", 3), "call", "call", "fold")
    expect(g.req).toMatchObject({ round: 2, min_to: 20 })
    expect(answered(g, "call", "call", "call").req).toMatchObject({ round: 3, p: 1, min_to: 40 })
  })

  it("caps the raises of a limit round unless two are left", () => {
    expect(answered(dealt("texas", 3), "raise", "raise", "raise").req).toMatchObject({
      cur: 80,
      can_raise: false,
    })
    expect(answered(dealt("texas", 2), "raise", "raise", "raise").req).toMatchObject({
      cur: 80,
      can_raise: true,
    })
  })

  it.each([
    ["stud7", "2s", "2c", 0],
    ["razz", "Ks", "As", 1],
    ["razz27", "Ks", "As", 0],
  ])("in %s with %s and %s showing, seat %i brings it in", (vid, first, second, seat) => {
    const g = dealt(vid, 2, `7h 8h ${first} 7d 8d ${second}`)
    expect(g.players[seat].bet).toBe(10)
    expect(g.req).toMatchObject({ p: 1 - seat, min_to: 20 })
  })

  it("lets the best face-up hand start a later round, of equal ones the first after the button", () => {
    const g = dealt("stud5", 3, "2c 9h 3c 4h 5c 4s Ah 4d 4c")
    expect(answered(g, "call", "call", "call").req).toMatchObject({ round: 2, p: 2, cur: 0 })
  })

  it.each([
    ["pot", ["raise", 999], 70],
    ["nolimit", ["raise", 5000], 1000],
    ["nolimit", ["raise", 21], 40],
    ["nolimit", ["raise", 55.9], 55],
    ["nolimit", ["raise"], 40],
  ])("holds a %s answer %j to %i", (structure, answer, to) => {
    expect(answered(dealt("texas", 3, "", { structure }), answer).req).toMatchObject({ cur: to })
  })

  it("asks a full raiser once more, which is known to be no decision", () => {
    const g = answered(dealt("texas", 3), "raise", "call")
    expect(asksRaiserAgain(g)).toBe(false)
    expect(asksRaiserAgain(answered(g, "call"))).toBe(true)
    expect(asksRaiserAgain(answered(g, "call", "call", "call"))).toBe(false)
    expect(g.req).toMatchObject({ round: 2, p: 0 })
  })

  it("lets a short all-in open the raising again, and gives an uncalled bet back", () => {
    const g = dealt("texas", [1000, 110, 1000], "As Ah 2c 7d Kd Ks 3h 8s 9c Jh 4d", { structure: "nolimit" })
    answered(g, ["raise", 100], ["raise", 110], "call")
    expect(g.req).toMatchObject({ p: 0, can_raise: true, min_to: 190 })
    answered(g, ["raise", 1000], "fold")
    expect(g.result!.pots.map(pot => pot.awards)).toEqual([[[1, 330, "high"]], [[0, 890, "all"]]])
  })
})

/** A showdown of those hands ("hole / up"), into which every seat has put its stake. */
function shownDown(vid: string, hands: string[], stake = 100, cfg: Partial<Config> = {}, board = ""): Game {
  const g = seated(
    vid,
    hands.map(() => stake),
    cfg,
  )
  g.board = cardsOf(board)
  for (const player of g.players) {
    ;[player.hole, player.up = []] = hands[player.idx].split("/").map(cardsOf)
    g.putIn(player, stake, true)
  }
  showdown(g)
  return g
}

const ACES = "Ah Ad Ac / Kd Kh 9c 8c"

describe("pots", () => {
  it("are cut at every all-in, with what rolled over in the first", () => {
    const g = seated("texas", [100, 300, 500, 200])
    for (const player of g.players) g.putIn(player, player.chips, true)
    g.players[3].folded = true
    g.dead_money = 7
    expect(sidePots(g)).toEqual([
      [407, [0, 1, 2]],
      [500, [1, 2]],
      [200, [2]],
    ])
  })

  it("keep what a folded seat put in above the others, and give back the rest", () => {
    const g = seated("stud7", [100, 500, 300])
    for (const player of g.players) g.putIn(player, player.chips, true)
    g.players[2].folded = true
    showdown(g)
    expect(wonPots(g).map(({ amount }) => amount)).toEqual([300, 400])
    expect(g.result!.pots.map(({ amount }) => amount)).toEqual([300, 600])
  })

  it("don't give the price of a card back", () => {
    const g = callDown(answered(callDown(dealt("mutual", 2)), "buy", "no"))
    expect(g.result!.pots).toMatchObject([{ amount: 80, eligible: [0, 1] }])
  })

  it.each([
    ["stud7hl", [ACES, "2h 3d 4c / 5d 7h Qc Qd", "Js Jh Tc / Td 2c 3c 4d"], 33, [50, 49, 0]],
    ["stud7hl", [ACES, "As 2h 3d / 4c 5d Qc Qd"], 100, [200, 0]],
    ["stud7", ["2h 3d 4c / 5d 6h", "2c 3c 4d / 5h 6d", "Js Jh"], 33, [50, 49, 0]],
    ["hilonq", ["As 2h 3d 4c / 5d Kc Kd", "9h 7d 4s / 3s 2c Qc Qd"], 100, [100, 100]],
    ["chicago", [ACES, "2s 3d 4c / As", "3s 3h 4d / Ks"], 100, [150, 0, 150]],
    ["lowchicago", [ACES, "2s 3d 4c", "As 3h 4d"], 100, [150, 150, 0]],
    ["hlchicago", [ACES, "2s 3d 4c", "As 3h 4d"], 100, [100, 100, 100]],
    ["motown", [ACES, "2s / Js", "5s 3h", "2h 3d"], 100, [200, 100, 100, 0]],
    ["motown", [ACES, "5s / Js"], 100, [0, 200]],
    ["twothirds", [ACES, "2s 3d 4c"], 100, [0, 200]],
    ["cowpie", [ACES, "Qs Qh 2c / 3d 4h 5s 6c"], 100, [100, 100]],
    ["badacey", ["As 2s 3s 4s 6h", "Ks Qh Jd Tc 2h"], 100, [100, 100]],
    ["razz", ["As 2h 3s 4s 5s", "Ks Qh Jd Tc 2d"], 100, [0, 200]],
  ])("of %s: %j", (vid, hands, stake, after) => {
    expect(chips(shownDown(vid, hands, stake))).toEqual(after)
  })

  it("leave the odd chips to the first winners after the button", () => {
    const g = Object.assign(seated("texas", 4), { button: 1 })
    expect(splitChips(g, 11, [0, 1, 3])).toEqual([
      [3, 4],
      [0, 4],
      [1, 3],
    ])
  })

  it.each([
    ["dramaha", [1, 100, "draw"]],
    ["dramadugi", [0, 100, "badugi"]],
  ])("of %s go half to the Omaha hand and half to the own cards: %j", (vid, award) => {
    const g = shownDown(vid, ["Ah Kh 2c 4d 7s", "3s 3d 3c 8d 9c"], 100, {}, "Qh Jh Th 2s 5d")
    expect(g.result!.pots[0].awards).toEqual([[0, 100, "omaha"], award])
  })

  it("roll over when nobody qualifies, but are shared when the match would end", () => {
    const hands = [ACES, "2s 3d 4c", "As 3h 4d"]
    const g = shownDown("twothirds", hands)
    expect([g.result!.rolled, g.carry]).toEqual([300, 300])
    g.newHand()
    expect(g.pot()).toBe(300 + 15 + 10)
    const last = shownDown("twothirds", hands, 100, { rebuy: false })
    expect([chips(last), last.carry]).toEqual([[100, 100, 100], 0])
  })

  it("give back what nobody could match, which is no win", () => {
    // seat 1 has the aces and 300 chips, seat 0 puts in 1000
    const g = dealt("texas", [1000, 300], "As Kc Ad Qd 2h 7c 8d 9s 3h", {
      structure: "nolimit",
      rebuy: false,
    })
    while (g.req) g.respond(g.req.p === 0 ? ["raise", 1000] : ["call"])
    expect(g.result!.won).toEqual({ 0: 700, 1: 600 })
    expect([0, 1].map(seat => gained(g, seat))).toEqual([0, 600])
    expect(wonPots(g)).toMatchObject([{ amount: 600, awards: [[1, 600, "high"]] }])
    expect(g.events).toContainEqual(["e_back", { p: 0, amt: 700 }])
  })

  it("roll over when a trigger leaves nobody in the hand", () => {
    const top = "2c 5c 3h 2d 5d 3s"
    const g = dealt("baseballnl", 2, top)
    expect(g.result).toMatchObject({ uncontested: false, pots: [{ amount: 10, awards: [] }], rolled: 10 })
    expect(g.events.at(-1)).toEqual(["e_rolled", { amt: 10 }])
    expect(chips(dealt("baseballnl", [5, 5], top, { rebuy: false }))).toEqual([5, 5])
  })
})

describe("cards dealt face up", () => {
  it.each([
    ["ftq", "Qh 6d Qs 9c", "6s 9s Qd", "9s Qd Qh Qs 9c"],
    ["ftq", "Qh 6d Qs", "6s", "Qh Qs"],
    ["sexme", "5h 6d 5s 5c 9c Kd", "6s Ks 9s", "6s 9s 5h 6d 5s 5c 9c"],
    ["whodababy", "Kh 3c Kd", "Ks 3d", "Ks Kh"],
    ["lowhole", "2h 4c", "As 4d 9s", "4d 4c"],
    ["deaddeuce", "2h", "2s", "2h"],
    ["fouruprespect", "9h", "4s", "4s"],
    ["stud7khw", "Kd", "Kh", "Kh"],
  ])("in %s, %s with %s in the hole makes wild: %s", (vid, up, hole, wild) => {
    const g = seated(vid, 2)
    const player = Object.assign(g.players[0], { hole: cardsOf(hole), up: cardsOf(up) })
    for (const card of player.up) afterUp(g, player, card)
    expect(g.wildIds(player)).toEqual(new Set(cardsOf(wild)))
  })

  it.each([
    ["baseball", "4h 9s", { hole: cardsOf("Tc Td 9s") }],
    ["luckirish", "4h", { hole: cardsOf("Tc Td") }],
    ["luckirish", "4c 9s", { hole: cardsOf("Tc Td 9s") }],
    ["baseballnl", "7h 7s 7d 7c", { up: cardsOf("7h 7s 7d 7c") }],
    ["baseballnl", "7h 3s", { folded: true }],
    ["djaxe", "7h", { fees: 25 }],
    ["djaxe", "Kd", { fees: 5 }],
  ])("in %s, %s sets off %j", (vid, cards, effect) => {
    expect(dealt(vid, 3, `Tc Td ${cards}`).players[1]).toMatchObject(effect)
  })
})

describe("special steps", () => {
  it.each([
    ["anaconda", [4, 0, 1, 2, 3]],
    ["anaconda_swap", [0, 2, 1, 4, 3]],
  ])("%s moves no card before the last answer", (vid, from) => {
    const g = dealt(vid, 5)
    const before = g.players.map(player => [...player.hole])
    answered(g, ...[1, 2, 3, 4].map(seat => before[seat].slice(4)))
    expect(g.players.map(player => player.hole)).toEqual(before)
    expect(asksOddPlayer(g)).toBe(vid === "anaconda_swap")
    g.respond(before[0].slice(4))
    expect(g.players.map(player => player.hole)).toEqual(
      from.map((giver, seat) => [...before[seat].slice(0, 4), ...before[giver].slice(4)]),
    )
  })

  it("a pushed card goes on to the next seat, and the last refused one is dead", () => {
    const g = answered(dealt("push", 3, "2c 3c 4c As Ks Qs Js"), "new", "accept", "new")
    expect(g.players.map(player => player.hole)).toEqual(["4c Js", "2c Ks", "3c As"].map(cardsOf))
    expect([g.dead, g.dead_pub]).toEqual([cardsOf("Qs"), []])
  })

  it("the worst face-up hand picks first, and the best gets the last card", () => {
    const g = callDown(dealt("socialist", 3, "2c 3c Kh 2d 3d 5h 2s 3s 9h As Ad Ah"))
    answered(g, cardsOf("Ah"), "nonsense")
    expect(g.players.map(player => player.up)).toEqual(["9h As", "Kh Ad", "5h Ah"].map(cardsOf))
  })

  it("a card taken from the middle is replaced at once, and a bought one costs the small bet", () => {
    const g = answered(callDown(dealt("newyork", 2, "2c 3c Kh 2d 3d 5h As Ad Qs Js")), cardsOf("As"))
    expect((g.req as SelectRequest).cards).toEqual(cardsOf("Qs Ad"))
    expect(answered(g, "buy").players[0]).toMatchObject({ up: cardsOf("5h Js"), fees: 20 })
  })

  it.each([
    ["buythedeck", "new", 20],
    ["engelsk", cardsOf("2c"), 20],
    ["lowhold", "buyup", 20],
    ["mutual", "buy", 40],
  ])("in %s the answer %j costs %i", (vid, answer, price) => {
    expect(answered(callDown(dealt(vid, 2, "2c")), answer).players[1].fees).toBe(price)
  })

  it("every seat gets one turn at the trash, with a betting round after each", () => {
    const g = callDown(dealt("onemanstrash", 3))
    const kept = g.board.slice(2)
    while (g.req) callDown(answered(g, g.board.slice(0, 2)))
    expect([g.round_no, g.dead_pub.length, g.board.slice(2), g.v.script.length]).toEqual([5, 6, kept, 5])
  })

  it("Fast 10 keeps a sound high pile when the low one is nonsense", () => {
    const g = dealt("fast10", 2)
    const { hole } = g.players[1]
    answered(g, hole.slice(5).reverse(), [], null, null)
    expect(g.players[1].piles).toEqual([hole.slice(5).reverse(), hole.slice(0, 5)])
  })

  it("Cowpie replaces a split whose two cards beat its five", () => {
    const g = callDown(dealt("cowpie", 2, "As Ah 2c Ts Th 2d 4d 3s 7h 5s 9c 8s Jd 6s"))
    answered(g, cardsOf("As Ah"), cardsOf("2d 3s"))
    expect(g.players.map(player => player.split![1])).toEqual(["2d 3s", "2c 4d"].map(cardsOf))
  })
})
