import { expect, test } from "vitest"
import { openWardrobe } from "./fixture.testing.ts"
import { type Outfit, type Step, toggle } from "./outfit.ts"
import { type Dressing, readDressing, wrReplayPlayer, wrStepCaption } from "./replay.ts"

openWardrobe()

/** Each tap is an item and its slots. */
function dressing(taps: string[], start: Outfit = {}): Dressing {
  const outfit = { ...start }
  const steps = taps.map((tap): Step => {
    const [item, ...slots] = tap.split(" ")
    return { ...toggle(outfit, item, slots), outfit: { ...outfit } }
  })
  return { animal: "cat", start, steps }
}

function told(data: Dressing): string[] {
  const read = readDressing(JSON.parse(JSON.stringify(data)))!
  return [0, ...read.steps].map((_, n) => wrStepCaption(read, n)).map(({ kind, text }) => `${kind}: ${text}`)
}

test("a whole dressing, word for word", () => {
  const data = dressing(
    [
      "crown head",
      "sun-hat head",
      "jumper top",
      "dress top",
      "wellie shoe_r",
      "trainer shoe_l shoe_r",
    ].concat(["sun-hat head", "owl-mask face", "pearls necklace", "mitten hand_l hand_r"]),
    { bottom: "jeans" },
  )
  expect(told(data)).toEqual([
    ": Start. Tap the arrow to follow how the animal was dressed, step by step.",
    "memory: Put on: Crown (Hats). Good, the first thing on the head!",
    "tip: Put on: Sun hat (Hats). Crown came off - they sit in the same place.",
    ": Put on: Striped jumper (Tops).",
    "tip: Put on: Dress (Tops). Jeans, Striped jumper came off - they sit in the same place.",
    'tip: Put on: Wellies (Shoes, right). Good, the first thing on the feet! Only on one side - tap "Both" for a whole pair.',
    "tip: Put on: Trainers (Shoes, both sides). Wellies came off - they sit in the same place.",
    ": Taken off: Sun hat.",
    "memory: Put on: Owl mask (Masks). Good, the first thing on the head!",
    "memory: Put on: Pearls (Necklaces). Good, the first thing on the neck!",
    "memory: Put on: Mittens (Gloves, both sides). Good, the first thing on the hands!  ·  All five parts are dressed: head, neck, body, hands and feet - lovely!",
  ])
})

test.each<[Step, string]>([
  [
    { t: "clear", outfit: {} },
    "tip: Took everything off.  ·  The animal is not wearing anything. Try putting something on!",
  ],
  [
    { t: "undo", outfit: { head: "crown", wrist_l: "watch" } },
    "tip: Undid the last change.  ·  Parts dressed: 2 of 5. Try something on: neck, body, feet. Only one side: Watches - could be a pair.",
  ],
])("the verdict %#", (step, text) => expect(told({ animal: "pig", start: {}, steps: [step] })[1]).toBe(text))

test("a step whose thing is gone is skipped, and nothing else shows that thing", () => {
  const data = dressing(["crown head", "crown top"], { head: "lost" })
  data.steps.unshift({ t: "off", item: "lost", slots: ["head"], outfit: {} })
  const outfit = { head: "crown" }
  expect(readDressing(data)).toMatchObject({ steps: [{ item: "crown", gone: [], outfit }] })
  expect(readDressing(data)!.start).toEqual({})
})

test("data of a wrong shape opens nothing", () => {
  const good = dressing(["crown head"])
  const steps = [{ t: "x" }, { slots: [] }, { slots: "head" }, { gone: [7] }, { item: 1 }, { outfit: null }]
  const wrong = [
    ...[{ animal: "toString" }, { animal: ["cat"] }, { start: [] }, { steps: {} }, { steps: [null] }],
    ...steps.map(change => ({ steps: [{ ...good.steps[0], ...change }] })),
  ]
  expect(wrReplayPlayer(good)?.title(1)).toBe("Wardrobix 1/1")
  expect(wrReplayPlayer(null)).toBeNull()
  for (const change of wrong) expect(wrReplayPlayer({ ...good, ...change })).toBeNull()
})
