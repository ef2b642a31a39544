import { expect, test } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { playAndRebuild } from "../journal/whole-games.testing.ts"
import { seeded } from "../kit/random.ts"
import { HrView, hrAiChoosePlay, hrExpectedPoints, hrProjectionMoves, hrRolloutPoints } from "./ai.ts"
import { HR_PLAYED } from "./computers.testing.ts"
import { hrTrackSvg } from "./draw.ts"
import { hrApprenticeMove, hrRankTable, hrResolveNormal } from "./race.ts"
import { hrFrames, hrTip } from "./replay.ts"
import { hrSeriesState } from "./result.ts"
import { type HrCard, HrGame, hrFinalPlaces, hrMakeDeck } from "./rules.ts"
import { HR, type HrSettings } from "./state.ts"
import { HrFlow } from "./steps.ts"
import { HrPyRandom } from "./twister.ts"

const source = (seed = 1) => new PlainSource(seeded(seed))
const STREAM = Array.from({ length: 12 }, (_, tile) => tile === 4 || tile === 9)
/** "2 2! 3" is a wolf, a howling wolf and a fox. */
const cards = (text: string) => text.split(" ").map((card): HrCard => [Number(card[0]), card.length - 1])
const digits = (text: string) => [...text].map(Number)

test.each([
  ["the hare never naps at the start", [0, 0, 0, 0, 0], "40000", false, [2, 1, 0, 0, 0]],
  ["it naps when it shares the lead", [3, 0, 3, 0, 0], "40000", false, [3, 1, 3, 0, 0]],
  ["it runs when it is behind", [3, 0, 4, 0, 0], "40000", false, [5, 1, 4, 0, 0]],
  ["tortoise, wolf and fox", [0, 0, 0, 0, 0], "04310", false, [0, 2, 2, 1, 0]],
  ["tortoise and wolf with a card too few", [0, 0, 0, 0, 0], "03230", false, [0, 1, 1, 3, 0]],
  ["a Howl stops all but the wolf", [1, 1, 1, 1, 1], "11411", true, [1, 1, 4, 1, 1]],
  ["the lamb stops at a stream", [0, 0, 0, 0, 2], "00003", false, [0, 1, 0, 0, 4]],
  ["and leaves the one it stands at", [0, 0, 0, 0, 4], "00002", false, [0, 1, 0, 0, 7]],
  ["nobody moves after the third finisher", [10, 11, 11, 11, 11], "10122", false, [99, 99, 99, 11, 11]],
])("%s", (_, pos, counts, howl, after) => {
  hrResolveNormal(pos, [], digits(counts), howl, STREAM)
  expect(pos).toEqual(after)
})

test("only its own turbo token carries an apprentice on, also over the line", () => {
  const pos = [8, 8, 0, 0, 0]
  const move = (a: number) => hrApprenticeMove(a, digits("22000"), pos, [], STREAM, { 10: 1 })
  expect(move(0)).toEqual([[0, 2, 8, 10, "", 0]])
  expect(move(1).at(-1)).toEqual([1, 2, 10, 12, "turbo", 1])
  expect(hrRankTable([1], [9, 99, 9, 8, 0])).toEqual([2, 1, 2, 0, 0])
})

test("apprentices that would reach the goal after the third have an arrow, too", () => {
  const drawn = hrTrackSvg({ stream: STREAM, turbo: {} }, [11, 11, 11, 11, 11], [], {
    arrows: { 0: [11, 12, 1], 1: [11, 12, 2], 2: [11, 12, 3], 3: [11, 12, 4], 4: [11, 12, 5] },
  })
  expect(String(drawn).match(/hrarrow/g)).toHaveLength(5)
})

test("the draws of a new game keep their order", () => {
  const rng = new LoggedRng([], source())
  new HrGame(3, rng, true)
  expect(rng.log.map(([tag]) => tag).join()).toBe(`s,sa,${"rr,".repeat(13)}s,rr,s`)
})

test("a hand's options, and the cards that make them", () => {
  const g = new HrGame(2, source())
  const hand = cards("2 2! 2")
  expect(g.legalOptions(hand).map(option => option.join(""))).toEqual(["210", "211", "220", "221", "231"])
  expect(HrGame.cardsFor(hand, [2, 2, 1])).toEqual(cards("2! 2"))
  g.players[0].hand = cards("0 0 0 1 1 3")
  expect(() => g.playCards(0, cards("3 3"))).toThrow()
  for (const play of ["0 0 0", "1 1", "3"]) g.playCards(0, cards(play))
  expect([0, 3].map(a => g.maxMore(a))).toEqual([1, 2])
})

test("equal points go to the better animal, and places are shared", () => {
  const g = Object.assign(new HrGame(4, source()), { podium: [0, 1, 2], pos: [99, 99, 99, 3, 3] })
  for (const [seat, bets] of ["12", "03", "04", "34"].entries()) g.players[seat].startBets = digits(bets)
  expect(hrFinalPlaces(g)).toEqual([digits("1203"), digits("3114")])
  expect(g.winners().map(({ idx }) => idx)).toEqual([1, 2])
  expect(g.scores()).toEqual([5, 5, 5, 0])
})

test.each([
  [2, [9, 5], true],
  [3, [9, 5], false],
  [3, [9, 9], true],
])("after game %i of a championship of three with %j another one follows: %s", (game, totals, goesOn) => {
  HR.series = { len: 3, game, totals }
  expect(hrSeriesState(new HrGame(2, source()))[2]).toBe(goesOn)
})

test("an apprentice race with nothing on the table ends at once, and the game once an animal is home", () => {
  const flow = new HrFlow(new HrGame(2, source(), true, null, 0))
  const race = () => [flow.doSkip(), flow.doSkip(), flow.need().kind, flow.g.over]
  expect(race()).toEqual(["skip", "stuck", "race", false])
  flow.finishRace()
  expect(flow.need()).toEqual({ kind: "play", p: 1 })
  flow.g.podium = [3]
  expect(race()).toEqual(["skip", "stuck", "race", true])
})

test("the generator gives the published numbers, also after its state has turned over", () => {
  const rng = new HrPyRandom(7).seed(42)
  const numbers = Array.from({ length: 700 }, () => rng.random())
  expect([numbers[0], numbers[699]]).toEqual([0.6394267984578837, 0.5445623787105787])
})

test("the computer sees nothing secret, and measures its options on the same seeds", () => {
  const g = new HrGame(3, source())
  g.howl = true
  const view = new HrView(g, 1)
  g.deck.reverse()
  Object.assign(g.players[0], { hand: cards("4 4"), startBets: [4] })
  expect(new HrView(g, 1)).toEqual(view)
  expect(hrRolloutPoints(view, [2, 1, 0], 20, 5)).toEqual(hrRolloutPoints(view, [2, 1, 1], 20, 5))
  expect(hrExpectedPoints([99, 11, 0, 0, 0], [0], STREAM, false)[0]).toBe(5)
})

test("computers and tips find the play that wins the race", () => {
  const g = Object.assign(new HrGame(3, source()), { pos: [0, 0, 0, 8, 11] })
  Object.assign(g.players[0], { hand: cards("3 3 3 3 4 4"), startBets: [3], secondBets: [3] })
  for (const level of ["normal", "hard"] as const)
    expect(hrAiChoosePlay(new HrView(g, 0), source(), level)).toEqual([3, 4, 0])
  expect(["3 3 3 3", "4"].map(play => hrTip(g, cards(play))?.kind)).toEqual(["memory", "tip"])
  expect(hrProjectionMoves(g, cards("3 3 3 3"))).toEqual({ 1: [0, 1, 0], 3: [8, 12, 1] })
})

const settings = (n: number, apprentice: boolean): HrSettings => ({
  n,
  apprentice,
  first: null,
  difficulties: (["easy", "normal", "easy", "normal", "easy"] as const).slice(0, n),
})

test("whole games keep every card, and are rebuilt and replayed to the same end", () => {
  const check = ({ g }: HrFlow) => {
    const held = g.players.flatMap(player => [...player.hand, ...player.betCards])
    expect([...g.deck, ...g.discard, ...held, ...g.play.map(([, card]) => card)].sort().join()).toBe(
      hrMakeDeck(g.apprentice).sort().join(),
    )
    if (!g.apprentice) expect(held).toHaveLength(7 * g.n)
    expect(g.players[0].startBets).toHaveLength(g.n === 2 ? 2 : 1)
  }
  for (let seed = 0; seed < 24; seed++) {
    const { game, journal, state, rebuiltState } = playAndRebuild(
      { ...HR_PLAYED, check },
      settings(2 + (seed % 4), seed % 3 === 0),
      seed,
    )
    expect(game.g.over).toBe(true)
    if (!game.g.apprentice) expect(game.g.podium).toHaveLength(3)
    expect(rebuiltState).toEqual(state)
    const frames = hrFrames(journal)
    expect(frames).toHaveLength(1 + journal.acts.length + game.g.phaseNo)
    expect(frames.at(-1)!.scores).toEqual(game.g.scores())
  }
})

test("a stranger's replay is refused when anything is out of range", () => {
  const { journal } = playAndRebuild(HR_PLAYED, settings(3, false), 1)
  const wrong = [
    null,
    { ...journal, rng: [] },
    { ...journal, rng: journal.rng.with(0, ["s", [["<b>", 0]]]) },
    { ...journal, rng: journal.rng.with(0, ["s", [[0, 0]]]) },
    ...[{ n: 1e9 }, { first: 3 }, { difficulties: ["hard"] }].map(change => ({
      ...journal,
      settings: { ...journal.settings, ...change },
    })),
    ...[["pick", 5], ["play", 0, []], ["bet", 0, [0, 1]], ["run"]].map(act => ({ ...journal, acts: [act] })),
  ]
  for (const data of wrong) expect(hrFrames(data)).toEqual([])
  expect(hrFrames({ ...journal, acts: [["pick", 0]] })).toHaveLength(1)
})
