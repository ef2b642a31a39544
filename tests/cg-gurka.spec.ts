import { playWholeMatch, startCardGame } from "./cards.ts"
import { test } from "./page.ts"

test("Gurka from the hub to its result and replay", async ({ page }) => {
  await startCardGame(page, "gurka", { gu_players: 4 })
  await playWholeMatch(page)
})
