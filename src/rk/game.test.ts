import { expect, test, vi } from "vitest"
import { seeded } from "../kit/random.ts"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import type { RkKind } from "./defaults.ts"
import { type RkFrame, rkFrameCaption, rkFrames } from "./frames.ts"
import { RkGame } from "./game.ts"
import {
  type RkJournal,
  rkApply,
  rkComputerTurn,
  rkGameFromJournal,
  rkIsJournal,
  rkLoadSave,
  rkStoreSave,
} from "./journal.ts"
import { type Rack, rkLisIndices, rkRound } from "./rack.ts"
import { rkMakeRng } from "./shuffles.ts"
import type { RkOptions } from "./table.ts"
import texts from "./texts.json"

S.ui = "en"
TABLES.rk = inEnglish(texts)
const stored = new Map<string, string>()
vi.stubGlobal("localStorage", {
  getItem: (key: string) => stored.get(key) ?? null,
  setItem: stored.set.bind(stored),
})

const STANDARD = {
  bonus: true,
  twoPlayerRule: true,
  blitz: false,
  partners: false,
  markers: false,
  markerRounds: 6,
}
const rack = (cards: string): Rack =>
  Array.from({ length: 10 }, (_, i) => Number(cards.split(" ")[i]) || null)
const state = (g: RkGame) => JSON.stringify({ ...g, rng: null })

function begin(n: number, opt: Partial<RkOptions> = {}, kind: RkKind = "human") {
  const names = [..."ABCD"].slice(0, n)
  const rng = rkMakeRng([], seeded(n))
  const journal: RkJournal = {
    names,
    kinds: names.map(() => kind),
    opt: { ...STANDARD, ...opt },
    acts: [],
    shuffles: rng.log,
  }
  const g = rkGameFromJournal(journal, rng)
  const play = (...codes: string[]) => journal.acts.push(...codes.map(code => rkApply(g, code).code))
  return { g, journal, rng, play }
}

test("the deal comes from the top of the deck, and the start goes round the table", () => {
  const g = new RkGame([..."ABC"], null, {}, { shuffle() {} })
  expect([g.racks[0][0], g.racks[0][9], g.racks[1][0], g.discardPile, g.drawPile.length]).toEqual([
    50,
    41,
    40,
    [20],
    19,
  ])
  expect(g.current).toBe(1)
  g.nextRound()
  expect(g.current).toBe(2)
})

const RUN2 = "2 3 6 8 10 12 14 16 18 20"
const RUN3 = "2 3 4 8 10 12 14 16 18 20"
const RUN4 = "3 9 10 11 20 21 22 23 30 40"
const RUN5 = "3 9 10 11 20 21 22 23 24 40"
const EVEN = "2 4 6 8 10 12 14 16 18 20"
const RUN7 = "1 2 3 4 5 6 7 20 30 40"

test.each<[Partial<RkOptions>, string[], number[]]>([
  [{}, [RUN5, "5 9 7"], [275, 10]],
  [{}, [RUN7, "30 2"], [475, 5]],
  [{ bonus: false }, [RUN7, "30 2"], [75, 5]],
  [{ blitz: true }, [EVEN, "- 5 7", "1 5 7 - 9"], [100, 0, 15]],
  [{ blitz: true }, [RUN3, EVEN], [125, 50]],
  [{ markers: true }, [RUN7, ""], [9, -9]],
  [{ markers: true }, [EVEN, "", ""], [2, -1, -1]],
  [{ markers: true, partners: true }, [RUN4, "", "", ""], [6, -6]],
])("going out with %j and the racks %j", (opt, racks, totals) => {
  const { g } = begin(racks.length, opt)
  g.racks = racks.map(rack)
  g.goRacko(0)
  expect(g.scoringTotals()).toEqual(totals)
})

test("two need a run of three to go out; exactly 500 ends the game, and equal totals tie", () => {
  const mayGoOut = ({ g }: { g: RkGame }) =>
    [RUN2, RUN3].map(cards => Object.assign(g, { racks: [rack(cards)] }).canGoRacko(0)).join()
  expect([begin(2), begin(2, { twoPlayerRule: false }), begin(3)].map(mayGoOut)).toEqual([
    "false,true",
    "true,true",
    "true,true",
  ])
  const g = Object.assign(begin(2).g, { racks: [rack(RUN4), rack(EVEN)], totals: [325, 450] })
  g.goRacko(0)
  expect(g).toMatchObject({ gameOver: true, winnerTie: true, winnerIndex: 0 })
  const racks = [RUN4, "", "", ""].map(rack)
  const partners = Object.assign(begin(4, { partners: true }).g, { racks, totals: [0, 260, 325, 239] })
  partners.goRacko(0)
  expect(partners).toMatchObject({ gameOver: true, winnerTie: false, winnerTeam: 0 })
})

test("the computer's measures", () => {
  const { g } = begin(2)
  expect(rkLisIndices([1, 5, 2, 6])).toEqual([0, 1, 3])
  expect([0.5, 1.5, 2.5, 2.6].map(rkRound)).toEqual([0, 2, 2, 3])
  expect([1, 20, 21, 40].map(card => g.idealSlot(card))).toEqual([0, 4, 5, 9])
  const racks = ["1 2 3 4 5 40 6 7 8 9", "40 1 5 9 12 15 18 21 24 27", EVEN]
  expect(racks.map(cards => g.findDeadGapBoundary(rack(cards)))).toEqual([4, 1, null])
  expect([21, 19, 39].map(card => g.bestFillSlot(rack("- - - - 20 - - - - 38"), card))).toEqual([5, 3, null])
})

test("after five discards in a row the computer keeps a card that improves nothing", () => {
  const { g } = begin(2, {}, "ai")
  Object.assign(g, {
    current: 0,
    racks: [rack("1 2 3 4 5 6 7 8 9 10")],
    discardPile: [],
    drawPile: [31, 32, 33, 34, 35, 36],
  })
  expect([1, 2, 3, 4, 5, 6].map(() => g.aiTakeTurn().action).join(" ")).toBe(
    "discard discard discard discard discard swap",
  )
})

test.each([
  ["28 8 21 7 4 27 10 19 9 22", "2 3 5 6 23 40 11 12 13 14"],
  // nothing that can come fits between the 35, the 37 and the 39
  ["4 8 16 22 24 31 34 36 38 40", "26 27 28 29 30 33 35 37 39 32"],
])("while a person keeps %s, a computer with %s doesn't wait for these cards", (held, own) => {
  const { g } = begin(2)
  const racks = [rack(held), rack(own)]
  const drawPile = Array.from({ length: 40 }, (_, i) => i + 1).filter(card => !racks.flat().includes(card))
  Object.assign(g, { current: 0, racks, drawPile, discardPile: [] })
  for (let turns = 0; turns < 60 && !g.canGoRacko(1); turns++) {
    g.drawFromDrawPile()
    g.discardDrawn()
    g.endTurn()
    g.aiTakeTurn()
    g.endTurn()
  }
  expect(g.canGoRacko(1)).toBe(true)
})

test.each<[number, Partial<RkOptions>]>([
  [2, {}],
  [3, { blitz: true }],
  [4, { partners: true, bonus: false }],
  [4, { markers: true, markerRounds: 2, blitz: true }],
])(
  "%i computers with %j: no card is lost, and the journal gives the same game after every turn",
  (n, opt) => {
    const { g, journal, play } = begin(n, opt, "ai")
    const live = new Map<number, string>()
    while (!g.gameOver && journal.acts.length < 5000) {
      if (g.roundScores) play("+")
      else journal.acts.push(...rkComputerTurn(g))
      const cards = [...g.racks.flat(), ...g.drawPile, ...g.discardPile].filter(Boolean)
      expect([cards.length, new Set(cards).size]).toEqual([20 + 10 * n, 20 + 10 * n])
      live.set(journal.acts.length, state(g))
    }
    expect(g.gameOver).toBe(true)
    const rebuilt: string[] = []
    rkGameFromJournal(journal, rkMakeRng(journal.shuffles), again => rebuilt.push(state(again)))
    for (const [acts, was] of live) expect(rebuilt[acts]).toBe(was)
  },
)

/** A game that is left with the first card of a reshuffled pile in hand, continued, left again and continued. */
function leftTwice() {
  const { g, journal, rng, play } = begin(2)
  play(...Array<string>(19).fill("DX"))
  const card = g.drawFromDrawPile()
  rkStoreSave(journal, rng)
  const resume = () => {
    const saved = rkLoadSave()!
    const rng = rkMakeRng(saved.shuffles)
    const g = rkGameFromJournal(saved, rng)
    rkStoreSave(saved, rng)
    return { g, saved, rng }
  }
  resume()
  return { card, pile: g.drawPile, ...resume() }
}

test("a card that was in hand comes again, however often the game is left", () => {
  const { g, card, pile } = leftTwice()
  expect([g.drawFromDrawPile(), g.drawPile, g.discardPile.length]).toEqual([card, pile, 1])
})

test("a reshuffle that was never used is not taken for the next deal", () => {
  const { g, rng } = leftTwice()
  g.nextRound()
  expect([new Set(rng.log[1]).size, rng.queue]).toEqual([40, []])
})

test("a journal that can't have been a game is refused", () => {
  const { journal, play } = begin(2)
  play("D3", "S0", "DX")
  expect(rkIsJournal(journal)).toBe(true)
  expect(rkFrames(journal).map(frame => frame.kind)).toEqual([
    "deal",
    "draw_place",
    "discard_place",
    "draw_discard",
  ])
  const changes = [
    { names: ["A"] },
    { kinds: ["ai", "ai"] },
    { opt: { ...STANDARD, markerRounds: "6" } },
    ...["R", "E", "+", "N", "D10", "SX", 3].map(code => ({ acts: [code] })),
    { shuffles: [] },
    { shuffles: [Array(40).fill(1)] },
  ]
  for (const change of changes)
    expect(rkIsJournal({ ...journal, ...change }), JSON.stringify(change)).toBe(false)
})

test.each<[Partial<RkOptions>, string, string]>([
  [{}, RUN4, "memory"],
  [{}, RUN7, ""],
  [{ bonus: false }, RUN4, ""],
  [{ bonus: false, markers: true }, RUN4, "memory"],
])("with %j and the rack %s, playing on is praised only where a longer run pays", (opt, cards, verdict) => {
  const { journal } = begin(2, opt)
  const frame = { ...rkFrames(journal)[0], kind: "end" as const, who: 0, human: true, racks: [rack(cards)] }
  expect(rkFrameCaption(frame, journal).kind).toBe(verdict)
})

const GAPPY = "2 6 39 14 18 22 1 30 34 38"

test.each<[RkFrame["kind"], string, number, number | null, string, string]>([
  [
    "draw_place",
    GAPPY,
    10,
    2,
    "memory",
    "slot 3 (the 39 goes on the discard pile). Good: the rising row grew from 8 to 9",
  ],
  ["draw_place", "2 6 39 14 18 22 26 30 34 1", 10, 0, "tip", "from 8 down to 7 cards. Slot 3"],
  ["draw_place", "2 6 39 14 18 22 26 30 34 1", 35, 2, "", "did not make the rising row longer (8)"],
  ["draw_place", "2 6 39 14 18 22 1 24 34 38", 25, 8, "memory", "discard pile)."],
  [
    "draw_place",
    "2 6 5 14 18 22 40 30 34 38",
    28,
    2,
    "tip",
    "discard pile). Even better: slot 7 would give a rising row of 9",
  ],
  // the row is as long as before, but more of it can stay
  ["discard_place", "1 6 18 3 4 17 35 26 36 38", 13, 3, "memory", "discard pile)."],
  ["discard_place", GAPPY, 3, 0, "tip", "did not make"],
  ["draw_discard", GAPPY, 10, null, "tip", "in slot 3 it would have grown the rising row from 8 to 9"],
  ["draw_discard", EVEN, 40, null, "memory", "A sound discard"],
  ["draw_discard", "30 5 16 6 17 23 27 18 34 14", 7, null, "", "discarded it."],
  // between the 21 and the 22 would be a slot for which there is no card
  ["draw_discard", "2 6 20 39 18 22 26 33 34 38", 21, null, "", "discarded it."],
  // 36 would leave room for more cards
  ["draw_discard", "9 16 19 38 21 22 23 27 39 24", 36, null, "", "discarded it."],
  ["draw_discard", "2 6", 10, null, "", "discarded it."],
])("a person's %s with %s, card %i, slot %s", (kind, cards, card, slot, verdict, text) => {
  const { journal } = begin(2)
  const pre = rack(cards)
  const [after, old] = slot === null ? [pre, null] : [pre.with(slot, card), pre[slot]]
  const frame = { ...rkFrames(journal)[0], kind, who: 0, human: true, pre, racks: [after], card, slot, old }
  expect(rkFrameCaption(frame, journal)).toEqual({ kind: verdict, text: expect.stringContaining(text) })
})
