import { expect, test } from "vitest"
import { openWardrobe } from "./fixture.testing.ts"
import { type Outfit, toggle, wrClean, wrPutOn } from "./outfit.ts"

const { items } = openWardrobe()
items.gauntlet = { ...items.mitten, covers: ["wrist_l", "wrist_r"] }

test.each<[string, Outfit, string, string, string[]]>([
  ["a hat takes off a hat", { head: "crown", top: "jumper" }, "head", "sun-hat", ["head"]],
  ["a mask takes off the glasses", { glasses: "sunglasses" }, "face", "owl-mask", ["glasses"]],
  ["glasses take off the mask", { face: "owl-mask" }, "glasses", "sunglasses", ["face"]],
  ["a dress takes off two things", { bottom: "jeans", top: "jumper" }, "top", "dress", ["bottom", "top"]],
  ["a thing takes its own place", { head: "crown" }, "head", "crown", ["head"]],
  ["an unknown thing is left alone", { glasses: "lost" }, "face", "owl-mask", []],
  [
    "a pair keeps its other half",
    { hand_l: "gauntlet", wrist_r: "watch" },
    "hand_r",
    "gauntlet",
    ["wrist_r"],
  ],
])("%s", (_, before, slot, item, gone) => {
  const outfit = { ...before }
  expect(wrPutOn(outfit, slot, item)).toEqual(gone.map(one => [one, before[one]]))
  const kept = Object.entries(before).filter(([one]) => !gone.includes(one))
  expect(outfit).toEqual({ ...Object.fromEntries(kept), [slot]: item })
})

test("a tap completes a pair, and takes off only the chosen side", () => {
  const outfit = { shoe_l: "wellie" }
  expect(toggle(outfit, "wellie", ["shoe_l", "shoe_r"])).toMatchObject({ t: "on", gone: [] })
  expect(toggle(outfit, "wellie", ["shoe_l"]).t).toBe("off")
  expect(outfit).toEqual({ shoe_r: "wellie" })
})

test("cleaning keeps only what fits", () => {
  const stored = { head: "jumper", top: "constructor", shoe: "wellie", shoe_r: "wellie", hold: ["wand"] }
  expect(wrClean(stored)).toEqual({ shoe_r: "wellie" })
  for (const wrong of [undefined, null, "crown", ["crown"], 7]) expect(wrClean(wrong)).toEqual({})
})
