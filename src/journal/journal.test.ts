import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { grade } from "./grade.ts"
import { rebuild } from "./journal.ts"
import { CheckedRng, type DrawRecord, LoggedRng, PlainSource } from "./source.ts"

test("recorded values come first, new ones follow, and the log holds both", () => {
  const first = new LoggedRng([], new PlainSource(seeded(5)))
  const dealt = [first.randrange(100), first.shuffle([1, 2, 3, 4]), first.uniform(0, 1)]
  const second = new LoggedRng(first.log, new PlainSource(seeded(6)))
  expect([second.randrange(100), second.shuffle([9]), second.uniform(0, 1)]).toEqual(dealt)
  second.randint(3, 3)
  expect(second.log).toEqual([...first.log, ["ri", 3]])
})

test("a record of another kind waits for its own operation", () => {
  const rng = new LoggedRng([["rr", 41]], new PlainSource({ next: () => 0 }))
  expect(rng.shuffle([1, 2])).toEqual([2, 1])
  expect(rng.randrange(50)).toBe(41)
  expect(rng.log.map(([tag]) => tag)).toEqual(["s", "rr"])
})

test("nothing that was recorded changes with the lists in play", () => {
  const records: DrawRecord[] = [["sa", [[1], [2]]]]
  const rng = new LoggedRng(records)
  const hand = rng.sample<number[]>([], 2)
  hand[0].push(9)
  hand.pop()
  const bag = [1, 2, 3]
  rng.shuffle(bag)
  bag.length = 0
  expect(records).toEqual([["sa", [[1], [2]]]])
  expect(rng.log[0]).toEqual(["sa", [[1], [2]]])
  expect(rng.log[1][1]).toHaveLength(3)
})

test("a checked source passes what a game recorded and stops at anything else", () => {
  const draw = (rng: LoggedRng) => [
    rng.shuffle([1, 1, 2]),
    rng.sample(["a", "b"], 1),
    rng.randrange(6),
    rng.randint(2, 4),
    rng.uniform(5, 1),
  ]
  const real = new LoggedRng([], new PlainSource(seeded(9)))
  const drawn = draw(real)
  expect(draw(new CheckedRng(real.log))).toEqual(drawn)
  const wrong: [number, DrawRecord][] = [
    [0, ["s", [1, 2, 2]]],
    [0, ["s", [1, 1]]],
    [0, ["s", "112"]],
    [1, ["sa", ["a", "a"]]],
    [2, ["rr", 6]],
    [2, ["rr", 0.5]],
    [2, ["rr", "1"]],
    [3, ["ri", 1]],
    [4, ["u", null]],
    [4, ["rr", 3]],
  ]
  for (const [at, record] of wrong)
    expect(() => draw(new CheckedRng(real.log.with(at, record))), JSON.stringify(record)).toThrow()
  expect(() => draw(new CheckedRng(real.log.slice(0, 4)))).toThrow()
})

test("a refused decision stops the rebuilding", () => {
  const rules = {
    begin: () => ({ sum: 0 }),
    apply: (game: { sum: number }, n: number) => n > 0 && !!(game.sum += n),
  }
  expect(rebuild(rules, { settings: {}, rng: [], acts: [2, 3] })).toEqual({ sum: 5 })
  expect(() => rebuild(rules, { settings: {}, rng: [], acts: [2, -1] })).toThrow("refused")
})

test.each([
  ["the best", 5, "good"],
  ["exactly the good limit less", 4.7, "good"],
  ["a little worse", 4, "between"],
  ["exactly the better limit less", 2.5, "better"],
  ["not a candidate", 99, undefined],
])("a decision that is %s", (_, value, kind) => {
  const verdict = grade(
    [4, 5, 4.7, 2.5],
    n => n === value,
    n => n,
    { good: 0.3, better: 2.5 },
  )
  expect(verdict?.kind).toBe(kind)
  expect(verdict?.best ?? 5).toBe(5)
  expect(
    grade(
      [value],
      () => true,
      n => n,
      { good: 0.3, better: 2.5 },
    ),
  ).toBeNull()
})
