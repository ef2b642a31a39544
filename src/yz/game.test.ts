import { expect, test } from "vitest"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { YZ_RNG, type YzEvent, YzGame, type YzSettings, yzApplyEvent } from "./rules.ts"
import { YZ_UPPER, yzCatsOf, yzPossible } from "./scoring.ts"
import { yzGameAt, yzIsReplay, yzReplayCaption } from "./steps.ts"
import texts from "./texts.json"
import { yzEndText } from "./texts.ts"
import { YZ_ORDER } from "./variants.ts"

S.ui = "en"
TABLES.yz = inEnglish(texts)

const faces = (digits: string) => [...digits].map(Number)
const settings = (more: Partial<YzSettings> = {}) => ({
  variant: "standard",
  names: ["A"],
  saveMode: false,
  opt: 0,
  ...more,
})

function roll(game: YzGame, digits: string): boolean {
  const coming = faces(digits)
  YZ_RNG.die = () => coming.shift()!
  return game.roll()
}

test.each<[string, string, number, Record<string, number>]>([
  [
    "standard",
    "66666",
    0,
    { Sixes: 30, "One Pair": 12, "Four of a Kind": 24, Yatzy: 50, "Two Pairs": 0, "Full House": 0 },
  ],
  ["standard", "66666", 1, { Yatzy: 80 }],
  ["standard", "66555", 1, { "Full House": 27, "Two Pairs": 22, "Three of a Kind": 15, Yatzy: 0 }],
  ["standard", "44442", 0, { "Two Pairs": 0, "Four of a Kind": 16, "Full House": 0 }],
  ["standard", "12345", 0, { "Small Straight": 15, "Big Straight": 0, Chance: 15 }],
  ["maxi", "666555", 0, { Castle: 33, "Full House": 28, "Two Pairs": 22, "Three Pairs": 0, Tower: 0 }],
  ["maxi", "444422", 0, { Tower: 20, "Full House": 16, "Two Pairs": 12 }],
  ["maxi", "665533", 0, { "Three Pairs": 28 }],
  ["maxi", "123456", 0, { "Small Straight": 15, "Big Straight": 20, "Full Straight": 21 }],
  ["maxi", "666666", 1, { "Maxi Yatzy": 136, "Five of a Kind": 30, Castle: 0 }],
  ["american", "33333", 1, { Yahtzee: 50, "Full House": 0, "Four of a Kind": 15 }],
  ["american", "22333", 0, { "Full House": 25, "Three of a Kind": 13, "Four of a Kind": 0 }],
  ["american", "12346", 0, { "Small Straight": 30, "Large Straight": 0 }],
  ["american", "13456", 0, { "Small Straight": 30, "Large Straight": 0 }],
  ["american", "23456", 0, { "Large Straight": 40 }],
])("%s, %s, option %i", (variant, dice, opt, scores) => {
  expect(yzPossible(variant, faces(dice), opt)).toMatchObject(scores)
})

test.each([
  ["standard", 15, 3, 63 + 50],
  ["topdown", 15, 3, 63 + 50],
  ["bottomup", 15, 3, 63 + 50],
  ["lightning", 15, 3, 63 + 50],
  ["maxi", 20, 4, 84 + 100],
  ["american", 13, 3, 63 + 35],
])("%s: %i lines, %i of each face bring one bonus, a 1 less none", (variant, lines, alike, upper) => {
  const game = new YzGame(settings({ variant, names: ["A", "B", "C"] }))
  const bonuses: number[] = []
  let turns = 0
  for (; !game.over; turns++) {
    const cat = game.nextForced()!
    const face = YZ_UPPER.indexOf(cat) + 1 || 1
    // A lacks a single 1
    const same = game.cur === 0 && cat === "Ones" ? alike - 1 : alike
    roll(game, String(face).repeat(same) + String((face % 6) + 1).repeat(4))
    const write = game.score(cat)
    if (write.ok && write.gotBonus) bonuses.push(write.by)
  }
  expect([turns, bonuses, game.upperTotal(1) + game.cards[1].bonus.score!]).toEqual([
    3 * lines,
    [1, 2],
    upper,
  ])
  expect(yzEndText(game)).toContain("A tie between B, C")
  expect(game.roll()).toBe(false)
})

test("every line has a name", () => {
  for (const cat of YZ_ORDER.flatMap(yzCatsOf)) expect(texts).toHaveProperty([`c_${cat}`])
})

test("a write is refused before a roll, out of order, twice, or beside the card", () => {
  const game = new YzGame(settings({ variant: "bottomup" }))
  expect(game.score("Yatzy")).toEqual({ ok: false, reason: "roll" })
  roll(game, "12345")
  expect(game.score("Ones")).toEqual({ ok: false, reason: "forced", allowed: "Yatzy" })
  expect(game.score("bonus")).toEqual({ ok: false, reason: "unknown" })
  expect(game.score("Yatzy")).toMatchObject({ ok: true, score: 0 })
  expect(game.score("Yatzy")).toEqual({ ok: false, reason: "used" })
})

test("held dice stay, and rolls are banked and taken back", () => {
  const game = new YzGame(settings({ saveMode: true }))
  expect(game.toggleHold(0)).toBe(false)
  roll(game, "12345")
  game.score("Chance")
  roll(game, "61111")
  game.toggleHold(0)
  game.saveRoll()
  expect([game.saved, roll(game, "2222")]).toEqual([[3], false])
  game.useSaved()
  roll(game, "2345")
  expect([game.saved, game.dice]).toEqual([[2], faces("62345")])
  const lightning = new YzGame(settings({ variant: "lightning" }))
  roll(lightning, "12345")
  expect([lightning.toggleHold(0), lightning.roll(), lightning.useSaved()]).toEqual([false, false, false])
})

/** Digits are a roll, in which a leading "+" holds the first die; a capital begins a line. */
const events = (script: string): YzEvent[] =>
  script.split(",").map(word => {
    if (word === "save" || word === "use") return { t: word, p: 0 }
    if (/^[A-Z]/.test(word)) return { t: "score", p: 0, cat: word }
    const dice = faces(word.replace("+", ""))
    return { t: "roll", p: 0, dice, held: dice.map((_, i) => i === 0 && word[0] === "+") }
  })

test.each(["topdown", "bottomup"])("%s: no tip names a line that is forbidden", variant => {
  const game = new YzGame(settings({ variant }))
  const events: YzEvent[] = []
  while (!game.over) {
    events.push({ t: "roll", p: 0, dice: faces("66666"), held: faces("00000").map(Boolean) })
    events.push({ t: "score", p: 0, cat: game.nextForced()! })
    for (const event of events.slice(-2)) expect(yzApplyEvent(game, event)).toBe(true)
    const data = { settings: settings({ variant }), events }
    expect(yzReplayCaption(data, events.length, ...yzGameAt(data, events.length)).kind).not.toBe("tip")
  }
})

test.each([
  ["12345,save,use,+16666", "", "A rolls: 1 6 6 6 6 (roll 2). Holds: 1.  ·  A: 0 points."],
  ["12345,Chance,use,12345", "", "(roll 1)."],
  ["16666,Ones", "tip", "A writes 1 in Ones. Tip: you could have taken 25 points in Chance."],
  ["66661,Chance,66661,Yatzy", "tip", "Tip: Sixes would have given 24"],
  ["11111,Chance", "", "A writes 5 in Chance.  ·"],
  ["11111,Yatzy", "memory", "a hard line done."],
  ["66666,Sixes,55555,Fives,44444,Fours", "memory", "in Yatzy. Bonus!"],
])("the caption after %s", (script, kind, text) => {
  const data = { settings: settings({ saveMode: true }), events: events(script) }
  const n = data.events.length
  expect(yzIsReplay(data)).toBe(true)
  expect(yzReplayCaption(data, n, ...yzGameAt(data, n))).toEqual({
    kind,
    text: expect.stringContaining(text),
  })
})

test("a replay that can't have been a game is refused", () => {
  const wrong = [
    null,
    { settings: settings() },
    ...[{ variant: "__proto__" }, { names: [] }, { opt: 2 }].map(more => ({
      settings: settings(more),
      events: [],
    })),
    ...["1234", "12347", "Ones", "use", "12345,Castle", "12345,12345,12345,12345"].map(script => ({
      settings: settings(),
      events: events(script),
    })),
    { settings: settings(), events: [{ t: "save", p: 1 }] },
  ]
  for (const data of wrong) expect(yzIsReplay(data), JSON.stringify(data)).toBe(false)
})
