import { expect, it } from "vitest"
import { ALL_CARDS, card_code, card_make, card_rank, card_suit, card_text } from "./card.ts"

it("numbers the cards as stored games do", () => {
  expect(card_make(14, 3)).toBe(51)
  expect(card_make(13, 1)).toBe(45)
  expect(card_make(4, 0)).toBe(8)
  expect(card_code(card_make(10, 0))).toBe("Tc")
  expect(card_text(card_make(10, 2))).toBe("10♥")
  for (const card of ALL_CARDS) expect(card_make(card_rank(card), card_suit(card))).toBe(card)
  expect(ALL_CARDS.filter(card => card_rank(card) >= 6)[0]).toBe(16)
})
