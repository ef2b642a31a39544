import { expect, test, vi } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { pick, seeded } from "../kit/random.ts"
import { answer, LV_ACTS, type LvAct, lvRunActs } from "./acts.ts"
import { LvBrain, lvComputerStep } from "./ai.ts"
import { LV_ACTION_CARDS, LV_JOKER, LV_SKILLS, type LvCard, type LvSettings, lvBuildDeck } from "./box.ts"
import { type LvCounts, type LvDie, type LvKind, lvShareOut } from "./casino.ts"
import { lvView } from "./draw.ts"
import { EVERYTHING, playGame } from "./games.testing.ts"
import { lvMoney } from "./money.ts"
import { questionFor } from "./questions.ts"
import { lvFrames, lvTip } from "./replay.ts"
import { type LvHand, type LvSimulation, lvCountsOf, noteFor, playOut } from "./rollout.ts"
import { LvGame } from "./rules.ts"
import type { LvAction } from "./state.ts"
import type { LvRequest } from "./turns.ts"

/** "3 3b 5w" is a normal and a big three, and a white five. */
const dice = (text: string) =>
  text.split(" ").map((die): LvDie => [Number(die[0]), (die[1] ?? "n") as LvKind])

/** Seat 0 has rolled this and holds those cards. Every casino has one note of 50. */
function rolled(roll: string, cards: LvCard[] = [], more: LvSettings = {}): LvGame {
  const source = Object.assign(new PlainSource(seeded(1)), { randrange: () => 0 })
  const g = new LvGame({ num_players: 2, ...more }, source)
  g.advance()
  g.roll = dice(roll)
  g.players[0].actionCards = cards
  for (const casino of g.casinos) casino.notes = [50]
  return g
}

test.each([
  ["top", null, "0,80,W,50", [30, 10]],
  ["places", null, "0,80,W,10", [50, 30]],
  ["top", 1, "0,80,1,50,W,30", [10]],
  ["places", 1, "0,80,1,30,W,10", [50]],
] as const)("5, 3, 3 and 1 dice under the rule %s, the tie won by %s", (rule, winner, given, left) => {
  const counts: LvCounts = new Map([
    ["W", 1],
    [2, 3],
    [0, 5],
    [1, 3],
  ] as ["W" | number, number][])
  const shares = lvShareOut(counts, [10, 80, 30, 50], rule, winner)
  expect([shares[0].join(), shares[2]]).toEqual([given, left])
})

test("the rollouts' quick share-out agrees with the real one", () => {
  const chance = seeded(2)
  for (let i = 0; i < 300; i++) {
    const counts: LvCounts = new Map(
      ([0, 1, 2, 3, "W"] as const).map(owner => [owner, pick([0, 1, 2, 3, 4], chance)]),
    )
    const rule = i % 2 ? "top" : "places"
    expect(noteFor(lvCountsOf(counts), [70, 40, 10], rule, 0)).toBe(
      new Map(lvShareOut(counts, [70, 40, 10], rule)[0]).get(0) ?? 0,
    )
  }
})

test("a round is played out with the slot machine, big dice and bouncers", () => {
  const playedOut = (hand: LvHand, counts: Record<number, number>, slotTakes: number[]) => {
    const table = Array.from({ length: 7 }, (_, idx) => [counts[idx] ?? 0, 0, 0, 0, 0, 0])
    const notes = table.map((_, idx) => (idx === 6 ? [90] : []))
    const hands: LvHand[] = [[0, 0, 0, 0], hand]
    const end: LvSimulation = { counts: table, notes, hands, rule: "top", slotTakes }
    playOut(end, 0, new PlainSource(seeded(4)))
    expect(hands.flat()).toEqual(Array(8).fill(0))
    return end.counts
  }
  // only the slot machine pays, and equal numbers of dice are decided by their sum
  expect(playedOut([1, 0, 0, 0], {}, [1, 2, 3, 4, 5, 6])[6][1]).toBeGreaterThan(100)
  expect(playedOut([0, 1, 0, 0], {}, [1, 2, 3, 4, 5, 6])[6][1]).toBeGreaterThan(200)
  expect(playedOut([1, 0, 0, 0], {}, [])[6][1]).toBe(0)
  // a bouncer throws out one of two dice, which its owner rolls again
  const all = playedOut([0, 0, 1, 0], { 0: 2, 1: 2, 2: 2, 3: 2, 4: 2, 5: 2 }, []).map(([mine]) => mine)
  expect([all.reduce((a, b) => a + b), new Set(all).size > 1]).toEqual([12, true])
})

test("a rainbow card ranks as 40, and money is written in dollars", () => {
  expect(lvShareOut(new Map([[0, 1]]), [30, -40])[0]).toEqual([[0, -40]])
  expect([0, 100, 1230].map(lvMoney)).toEqual(["$0", "$100,000", "$1,230,000"])
})

test("the slot machine takes each value once, and equal dice are decided by their sum", () => {
  const g = rolled("4b 3 5", [], { exp_slot: true })
  g.slot!.add(1, dice("3 3"))
  expect([g.slotValues(), g.doPlace(0, 3, true), g.doPlace(1, 4, true), g.doPlace(0, 4, true)]).toEqual([
    [4, 5],
    false,
    false,
    true,
  ])
  expect(g.preview(6)).toEqual([[[0, 50]], []])
  // the big die counts as two, not more
  g.slot!.add(1, dice("1"))
  expect(g.preview(6)).toEqual([[[1, 50]], []])
})

test("a card that wins a tie is foretold at the first tie alone, and wins no other", () => {
  const g = rolled("1", [], { white_dice: false })
  g.players[1].winTieOn = true
  for (const casino of g.casinos.slice(2, 5)) for (const seat of [0, 1]) casino.add(seat, dice("1"))
  expect([lvView(g).gains, lvView(g).casinos.map(({ tied }) => tied.length)]).toEqual([
    { 1: 50 },
    [0, 0, 1, 2, 2, 0],
  ])
  Object.assign(g, { turn: null, phase: "payout" })
  for (const _ of g.casinos) g.advance()
  expect(g.players.map(({ money }) => money)).toEqual([[], [50]])
})

test("each bouncer throws out a die, which gives a seat that was out another turn", () => {
  const g = rolled("4x 4x 5")
  Object.assign(g.players[1], { diceLeft: 0, whiteLeft: 0 })
  g.casinos[3].add(1, dice("4 4 4"))
  g.doPlace(0, 4, false)
  const bounced = [0, 1, 1, 1].map(owner => g.doBounce(0, owner, "n"))
  expect([bounced, g.cur, g.players[1].diceLeft]).toEqual([[false, true, true, false], 1, 2])
})

test("three begin with eight dice each and eight white ones in all, and each casino has 50 or more", () => {
  const unshuffled = Object.assign(new PlainSource(seeded(1)), { shuffle() {} })
  const g = new LvGame({ num_players: 3, exp_big: true, exp_bouncer: true }, unshuffled)
  const white = g.casinos.flatMap(({ stack }) => stack.get("W") ?? []).length
  expect(g.players.map(player => player.ownInHand())).toEqual([8, 8, 8])
  expect(g.players.reduce((sum, { whiteLeft }) => sum + whiteLeft, white)).toBe(8)
  expect(g.casinos.map(casino => casino.money())).toEqual([50, 50, 60, 60, 60, 60])
  expect(g.casinos[1].notes).toEqual([20, 20, 10])
})

test("the fourth round is the last, twin bonus cards count twice, and of equal totals the most notes win", () => {
  const g = rolled("1", [], { exp_bonus: true })
  Object.assign(g, { roundNo: 4, turn: null, phase: "payout", payoutIndex: 6 })
  Object.assign(g.players[0], { money: [50, 50], roundNotes: [50, 50], bonusCards: [50, 50] })
  Object.assign(g.players[1], { money: [90, 90, 20], bonusCards: [30, 40] })
  g.advance()
  expect(g.result).toEqual({ best: 250, winners: [1], on_notes: true })
})

test("each card has its time: before or after placing, or at the start of a later turn", () => {
  const g = rolled("1 2 2 3 3 3", [...LV_ACTION_CARDS, LV_JOKER])
  Object.assign(g.players[1], { diceLeft: 0, whiteLeft: 0 })
  const playable = () => g.playableCards(0).join(" ")
  expect([playable(), g.doubleValues()]).toEqual(["win_tie reroll doubles all_in three_notes joker", [2]])
  g.doPlace(0, 3)
  expect(playable()).toBe("win_tie take_back two_casinos early_score three_notes")
  g.doPostDone(0)
  expect(playable()).toBe("take_back skip three_notes")
  g.doSkip(0, 2)
  expect(g.casinos[2].stack.get(0)).toHaveLength(2)
})

test("2 casinos bars the first casino, and a die of All in stands for the second placement", () => {
  const g = rolled("1 2 2 3", ["doubles", "reroll", "joker"])
  g.twoCasinosBy = 1
  g.doPlace(0, 1, false)
  expect([g.pending(), g.playableCards(0)]).toEqual([{ what: "place", p: 0, second: true }, ["doubles"]])
  expect([g.doReroll(0), g.doDouble(0, 2, 0), g.doDouble(0, 2, 5), g.cur]).toEqual([false, false, true, 1])
  expect(g.casinos[5].stack.get(0)).toEqual(dice("6 6"))
  const h = rolled("1 2 3", ["all_in"])
  h.twoCasinosBy = 1
  expect([h.doArmAllIn(0), h.doPlace(0, 1, false), h.doAllInAdd(0, "n"), h.doAllInDone(0), h.cur]).toEqual([
    true,
    true,
    true,
    true,
    1,
  ])
})

test("an early payout and its exchange interrupt the end of a turn, which then goes on", () => {
  const g = rolled("1 2", ["exchange"], { num_players: 3 })
  g.players[0].early = { idx: 0, turn: 0 }
  g.deck = [-40, 90]
  g.doPlace(0, 1, false)
  expect([g.pending()?.what, g.doPlace(0, 2, false), g.doEarly(0, true)]).toEqual(["early", false, true])
  expect([g.pending(), g.cur]).toEqual([{ what: "exchange", p: 0, note: 50 }, 0])
  g.doExchange(0, true)
  expect([g.players[0].money, g.deck, g.cur, g.myCasinos(0)]).toEqual([[90], [-40, 50], 1, [0]])
})

test("3 banknotes lays the middle note, after the rainbow cards are swapped", () => {
  const g = rolled("1", ["three_notes"])
  g.casinos[1].notes = [-40]
  g.deck = [20, 90, 10, 60]
  g.doThreeNotes(0, 0)
  expect([g.casinos[0].notes, g.casinos[1].notes, g.deck]).toEqual([[60, 50], [20], [-40, 10, 90]])
})

test("computer and tip prefer the note that is won to the one that is out of reach", () => {
  const g = rolled("1 2")
  g.casinos[0].notes = [90]
  g.casinos[0].add(1, dice("1 1 1"))
  expect(new LvBrain(g, 0).decide()).toEqual([1, 2])
  expect([1, 2].map(value => lvTip(g, 0, value)?.kind)).toEqual(["tip", "memory"])
})

test("a computer whose choosing fails reports it and places its lowest value", () => {
  const g = rolled("2 5 5")
  g.brainRng = new PlainSource({ next: () => expect.unreachable() })
  const reported = vi.spyOn(console, "error").mockImplementation(() => {})
  expect([lvComputerStep(g, g.pending()!), g.myCasinos(0)]).toEqual([true, [1]])
  expect(reported).toHaveBeenCalledOnce()
  reported.mockRestore()
})

const chance = seeded(3)

/** A person who taps anything that the action box or the table offers. */
function tapAnything(g: LvGame, request: LvRequest): boolean {
  const { items, cards = [] } = questionFor(g, request)
  const placing =
    request.what === "place"
      ? g.placeValues().map((value): LvAct => ["doPlace", request.p, value, false])
      : []
  let action: LvAction = pick(
    [...placing, ...items.map(item => item[1]), ...cards.flatMap(({ action }) => (action ? [action] : []))],
    chance,
  )
  while (typeof action === "object" && "items" in action) action = pick(action.items.slice(0, -1), chance)[1]
  return answer(g, action as LvAct)
}

test.each([
  ["computers", lvComputerStep, ["doSkip"]],
  ["people", tapAnything, []],
])(
  "whole games of %s keep every note, use every answer, and are rebuilt to the same end",
  (_, step, never) => {
    const unused = new Set(LV_ACTS)
    for (let seed = 0; seed < 16; seed++) {
      const all = seed % 5 > 0
      const settings: LvSettings = {
        ...(all && EVERYTHING),
        num_players: 2 + (seed % 4),
        player_skills: [...LV_SKILLS],
        tie_rule: seed % 3 ? "top" : "places",
      }
      const { game, journal } = playGame(settings, seed, step)
      for (const [name] of journal.acts) unused.delete(name)
      expect([...game.deck, ...game.players.flatMap(({ money }) => money)].sort()).toEqual(
        lvBuildDeck(all, all).sort(),
      )
      expect(journal.rng.map(([tag]) => tag)).not.toContain("u")
      const again = new LvGame(settings, new LoggedRng(journal.rng))
      expect([game.roundNo, game.startPlayer]).toEqual([4, (again.startPlayer + 3) % game.n])
      lvRunActs(again, JSON.parse(JSON.stringify(journal.acts)))
      expect([again.log, again.players, again.result]).toEqual([game.log, game.players, game.result])
      const frames = lvFrames(journal)
      expect(frames.flatMap(({ logs }) => logs)).toHaveLength(game.log.length)
      expect(frames.filter(({ logs, rolled, quiet }) => !logs.length && !rolled && !quiet)).toEqual([])
    }
    expect([...unused]).toEqual(never)
  },
)

test("a computer whose game is continued in All in still adds the dice that it meant to", () => {
  const { settings, rng, acts } = playGame({ ...EVERYTHING, num_players: 3 }, 1).journal
  const at = acts.findIndex(([name]) => name === "doAllInAdd")
  const again = new LvGame(settings, new LoggedRng(rng))
  lvRunActs(again, acts.slice(0, at))
  lvComputerStep(again, again.pending()!)
  expect(again.turn).toMatchObject({ all_in_added: 1 })
})

test("a journal can call nothing but the answers, and is refused when it is out of range", () => {
  const { journal } = playGame({ num_players: 2 }, 1)
  for (const act of [
    ["advance"],
    ["payCasino", 0, true],
    ["constructor", 0],
    [["doPlace"], 0, 1],
    ["doPlace", "0", 1],
  ]) {
    expect(() => lvRunActs(new LvGame({}), [act as LvAct])).toThrow("journal answer refused")
    expect(lvFrames({ ...journal, acts: [act] })).toHaveLength(2)
  }
  const changes = [
    { names: [1] },
    { settings: { num_players: 9 } },
    { acts: [null] },
    { rng: journal.rng.with(0, ["s", [15]]) },
    { rng: journal.rng.with(2, ["ri", 7]) },
  ]
  for (const change of changes) expect(lvFrames({ ...journal, ...change })).toEqual([])
})
