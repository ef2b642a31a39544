import { ginMeldsOf } from "../src/cg/gin/melds.ts"
import { playWholeMatch, startCardGame } from "./cards.ts"
import { DISCARD, LAY, meldMoves, PILE, STOCK } from "./melds.ts"
import { expect, test } from "./page.ts"

test("Femhundra with piles taken and melds laid, to its result and replay", async ({ page }) => {
  await startCardGame(page, "femhundra", { rm_target: 300, rm_players: 2 })
  const move = meldMoves(page, ({ drawing, hand, forced, refused }) => {
    if (drawing) return [[], refused ? STOCK : PILE]
    const meld = ginMeldsOf(hand).find(places => forced.length === 0 || places.some(i => forced.includes(i)))
    return meld ? [meld, LAY] : [[0], DISCARD]
  })
  await playWholeMatch(page, { move })
  await expect(page.locator("#rBoard .cgmeld").first()).toBeVisible()
  await expect(page.locator("#rBoard .tap")).toHaveCount(0)
})
