import { expect, it } from "vitest"
import { PkRng } from "../kit/rng.ts"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { cardsOf } from "./codes.ts"
import { anyLegal, dealt, seated } from "./engine/tables.testing.ts"
import { VARIANTS } from "./engine/variants.ts"
import { lowballKey } from "./hands/low.ts"
import { pkResultLines } from "./result.ts"
import texts from "./texts.json"
import { money, pkEventText, pkLowText, pkt, pkVText } from "./texts.ts"
import variantTexts from "./variants/texts.json"

TABLES.pk = inEnglish({ ...texts, ...variantTexts })

it("groups the digits of an amount", () => {
  expect([0, 999, 1e6, -1234.7].map(money)).toEqual(["0", "999", "1,000,000", "-1,234"])
})

it.each([
  ["stud7", "Ks Kh Kd 5s 5h", "Full house, Kings over Fives"],
  ["stud7", "As Ks Qs Js Ts", "Royal flush"],
  ["stud7w", "2s Kh Kd Ks Kc", "Five Kings"],
  ["shortholdem", "6s 8s Ts Qs As", "Flush, Ace high"],
  ["canadian", "9s 9h 2d", "Pair of Nines"],
  ["canadian", "9s 8h 7d 6d", "Four-card straight, Nine high"],
  ["razz", "Ks 7h 5d 3s Ah", "K-7-5-3-A low"],
  ["razz", "5s 4h 3d 2s Ah", "5-4-3-2-A low (straight)"],
  ["moreorless", "5s 5h 5d 2s 2h", "5-2 low (full house)"],
  ["badugi", "As 4h 9d 9c", "3-card badugi 9-4-A"],
])("in %s, %s is called %s", (vid, cards, name) => {
  const g = seated(vid, 2)
  expect(pkVText(g, g.value(g.players[0], cardsOf(cards)))).toBe(name)
})

it.each([
  ["texas", "high"],
  ["razz", "low"],
  ["badugi", "badugi"],
])("in %s, the pot goes to the best hand as (%s)", (vid, word) => {
  const g = dealt(vid, 2)
  while (g.req) g.respond(g.req.kind === "bet" ? ["call"] : [])
  expect(pkResultLines(g)[1]).toContain(`(${word})`)
})

it("names both kinds of low key", () => {
  expect(pkLowText([8, 7, 5, 3, 1])).toBe("8-7-5-3-A low")
  expect(pkLowText(lowballKey(cardsOf("Ks Kh 3d 2s Ah")))).toBe("K-3-2-A low (one pair)")
})

it("has a whole sentence for every event, prompt and award of every variant", () => {
  const rng = new PkRng(1)
  const lines = VARIANTS.flatMap(({ id }) => {
    const g = seated(id, 5, { chips: 200 })
    const prompts: string[] = []
    for (g.newHand(); g.req; g.respond(anyLegal(g.req, rng)))
      if (g.req.kind === "select") prompts.push(g.req.prompt)
    const tags = g.result!.pots.flatMap(pot => pot.awards.map(([, , tag]) => `tag_${tag}`))
    const named = [...prompts, ...tags].map(key => pkt(key, { p: "A", n: 1, price: 1 }))
    return [...named, ...g.events.map(event => pkEventText(g, ...event))]
  })
  expect(lines.filter(line => /[{_]|undefined/.test(line))).toEqual([])
  expect(pkEventText(dealt("push", 2), "e_accept_take", { p: 0, c: 0 })).toBe("P0 keeps 2♣.")
})
