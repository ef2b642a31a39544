import { expect, it } from "vitest"
import { cdHtml } from "./card-face.ts"

const card = (...args: Parameters<typeof cdHtml>) => cdHtml(...args).text

it("draws cards with their classes in a fixed order", () => {
  expect(card(14, "S")).toBe('<div class="cd md"><b>A</b><i>♠</i><span class="mid">♠</span></div>')
  expect(card(12, "H", { size: "lg", sel: true, tag: 2 })).toBe(
    '<div class="cd lg red sel"><b>Q</b><i>♥</i><span class="mid">♥</span><u class="tag">2</u></div>',
  )
  expect(card(12, "H", { tag: 0 })).not.toContain("tag")
  expect(card(15, "X")).toContain("<b>JK</b><i>★</i>")
  expect(card(7, "H", { back: true, size: "sm", data: { c: 17, zone: "hand" } })).toBe(
    '<div class="cd sm back" data-c="17" data-zone="hand"></div>',
  )
  expect(card(7, "Q", { data: { name: '"><img>' } })).not.toContain("<img")
})
