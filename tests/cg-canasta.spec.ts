import { cnWild } from "../src/cg/canasta/melds.ts"
import { dropAndContinue, playWholeMatch, startCardGame } from "./cards.ts"
import { DISCARD, LAY, type Move, meldMoves, PILE, STOCK, type Turn } from "./melds.ts"
import { expect, test } from "./page.ts"

/** Lays aces, which open by themselves, and tries the pile only when he must. */
function plainly({ drawing, stockLeft, hand, refused }: Turn): Move {
  const places = [...hand.keys()]
  const ofRank = (rank: number) => places.filter(i => hand[i][0] === rank)
  if (!drawing) return ofRank(14).length >= 3 && !refused ? [ofRank(14), LAY] : [[0], DISCARD]
  if (stockLeft) return [[], STOCK]
  const wild = places.filter(i => cnWild(hand[i])).slice(0, 1)
  const tries = hand.flatMap(([rank]) => [ofRank(rank), ofRank(rank).slice(0, 2), [...ofRank(rank), ...wild]])
  return [[[], ...tries][refused], PILE]
}

test("Canasta in teams, to its result and replay", async ({ page }) => {
  await startCardGame(page, "canasta", { cn_target: 1500, difficulty: "normal" })
  await expect(page.locator("#cgBoard tr")).toHaveText([/Canastas/, /You & AI 2/, /AI 1 & AI 3/])
  await playWholeMatch(page, { move: meldMoves(page, plainly) })
})

test("Canasta goes on after a reload in the middle of a turn", async ({ page }) => {
  await startCardGame(page, "canasta", { cn_draw: 2 })
  const move = meldMoves(page, plainly)
  for (let moves = 0; moves < 9; moves++) await move()
  await dropAndContinue(page, "canasta")
  for (let moves = 0; moves < 4; moves++) await move()
  await dropAndContinue(page, "canasta")
})
