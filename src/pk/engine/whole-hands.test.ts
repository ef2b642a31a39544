import { expect, it } from "vitest"
import { PkRng } from "../../kit/rng.ts"
import { clone } from "../../kit/tuples.ts"
import { EXTRA_FAMILY, FAMILIES } from "../defaults.ts"
import texts from "../texts.json"
import variantTexts from "../variants/texts.json"
import type { Game } from "./game.ts"
import { gained, wonPots } from "./pots.ts"
import { restored } from "./restoring.ts"
import { anyLegal, callDown, dealt, seated } from "./tables.testing.ts"
import { describeScript } from "./variant.ts"
import { VARIANT_BY_ID, VARIANTS, variantsOf } from "./variants.ts"

const GARBAGE = [
  undefined,
  null,
  7,
  "buy",
  "new",
  "raise",
  {},
  [],
  [99, -1],
  [3, 3, 3],
  ["raise"],
  ["raise", Number.NaN],
  ["raise", 1e30],
  ["raise", "x"],
]

const sum = (list: number[]) => list.reduce((a, b) => a + b, 0)

function faultOf(g: Game): string {
  const chips = g.players.map(player => player.chips)
  if (sum(chips) + (g.req ? g.pot() : g.carry) !== sum(g.players.map(player => player.buyin)))
    return "chips lost"
  if (!chips.every(count => Number.isInteger(count) && count >= 0)) return "odd chips"
  if (g.isOver() && g.carry) return "chips left on the table"
  if (g.events.some(([, { amt }]) => amt === 0)) return "a payment of 0 told"
  const gains = g.players.map(player => gained(g, player.idx))
  const awards = g.result ? wonPots(g).flatMap(pot => pot.awards) : []
  if (sum(awards.map(([, won]) => won)) !== sum(gains) || gains.some(won => won < 0)) return "wins told wrong"
  const offered = g.req?.kind === "choice" && g.req.mode === "push" ? [g.req.card!] : []
  const cards = g.deck.concat(
    g.dead,
    g.board,
    g.offer,
    offered,
    ...g.players.map(player => player.ownCards()),
  )
  return cards.length === g.all_cards.length && new Set(cards).size === cards.length
    ? ""
    : "cards lost or doubled"
}

const state = (g: Game) =>
  JSON.stringify([g.players, g.req, g.deck, g.board, g.result, g.phase, g.stats, g.carry])

it.each(VARIANTS)("$id keeps its chips and cards whatever is answered, and is restored the same", variant => {
  for (const [seed, structure] of ["limit", "pot", "nolimit"].entries()) {
    const rng = new PkRng(seed)
    const g = seated(
      variant.id,
      variant.max_p,
      { structure, chips: 150, hilo: seed > 0, rebuy: seed === 1 },
      seed,
    )
    while (g.hand_no < 6 && !g.isOver()) {
      g.newHand()
      const savedAt = rng.randbelow(20)
      for (;;) {
        if (faultOf(g))
          expect.fail(`${faultOf(g)}: ${structure}, hand ${g.hand_no}, answer ${g.journal.length}`)
        if (!g.req || g.journal.length === savedAt)
          expect(state(restored(clone(g.snapshot()))!)).toBe(state(g))
        if (!g.req) break
        g.respond(rng.random() < 0.2 ? rng.choice(GARBAGE) : anyLegal(g.req, rng))
      }
    }
  }
})

it("every variant has its family, its name, its description and the texts of its steps", () => {
  expect([...FAMILIES, EXTRA_FAMILY].map(family => variantsOf(family).length)).toEqual([10, 7, 14, 15, 63])
  const keys = VARIANTS.flatMap(one => [
    `v_${one.id}`,
    `vd_${one.id}`,
    ...describeScript(one, true).map(([key]) => key),
  ])
  expect(keys.filter(key => !(key in texts || key in variantTexts))).toEqual([])
  expect(describeScript(VARIANT_BY_ID.texas, true).slice(1, 5)).toEqual([
    ["st_deal_down", { d: 2, u: 0 }],
    ["st_bet_blinds", { n: 1 }],
    ["st_board", { n: 3 }],
    ["st_bet_left", { n: 2 }],
  ])
  // the seventh card is dealt face down
  expect(describeScript(VARIANT_BY_ID.stud7, true).at(-3)).toEqual(["st_deal_down", { d: 1, u: 0 }])
})

it("a seed gives the hand that stored games rely on", () => {
  const g = dealt("texas", 3)
  expect([g.hand_no, g.button, g.hand_seed]).toEqual([1, 0, 1073666142])
})

it("a snapshot with a figure out of range is no game, and surplus answers are dropped", () => {
  const snap = callDown(dealt("texas", 3)).snapshot()
  expect(restored({ ...snap, journal: [...snap.journal, ["fold"]] })!.snapshot()).toEqual(snap)
  for (const damage of [
    { vid: "constructor" },
    { n: 1e9 },
    { names: [1, 2, 3] },
    { chips: [0, 0, 5] },
    { chips: [1, 2, -3] },
    { button: 3 },
    { hand_no: "<b>" },
    { cfg: { unit: 0 } },
    { stats: [{}, {}, {}] },
    { journal: "x" },
  ])
    expect(restored({ ...snap, ...damage }), JSON.stringify(damage)).toBeNull()
})
