/*
 * Checks the raw texts of BOXES for their three-part form, the English lists built from them for
 * known totals, and groupsOf for its order, with rows made by hand.
 */
import { expect, test } from "vitest"
import { BOXES } from "./boxes.ts"
import { countOf, groupsOf, rowsOf } from "./list.ts"
import { made } from "./made.ts"

const lists = made["lang/comp.json"]()

test("every text of the lists stands in three languages", () => {
  // "Färg¦Colour¦цвету" passes: the second part may hold no å, ä or ö, and the third needs a
  // Cyrillic letter.
  for (const [title, pieces] of Object.values(BOXES).flat())
    for (const text of [
      title,
      ...pieces.flatMap(({ name, note, kind, colour }) => [name, note, kind, colour]),
    ])
      if (text) expect(text).toMatch(/^[^¦а-я]+¦[^¦а-яåäö]+¦[^¦]*[а-я][^¦]*$/)
})

test.each([
  ["deva", "Towels", 60],
  ["c4", "Discs", 42],
  ["tk", "Dice", 14],
  ["rk", "Cards", 60],
  ["lv", "Banknotes", 54],
  ["az", "Tiles", 100],
])("%s: its %s come to %i, as in the rules", (gid, title, count) => {
  expect(countOf(lists[gid].en!.sections.find(section => section.title === title)!.rows)).toBe(count)
})

test("groups stand as first met, and the rows without the tag last", () => {
  const [row] = rowsOf(lists.c4.en!)
  // The rows count 1, 2, 3 and 4, so b gets 2 + 4 = 6, a gets 3, and the untagged row 1.
  const rows = [undefined, "b", "a", "b"].map((t, i) => ({ ...row, n: i + 1, tags: t ? { t } : row.tags }))
  expect(groupsOf(rows, "t").map(([value, group]) => `${value} ${countOf(group)}`)).toEqual([
    "b 6",
    "a 3",
    "undefined 1",
  ])
})
