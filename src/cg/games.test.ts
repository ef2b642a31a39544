import { existsSync, readdirSync } from "node:fs"
import { join } from "node:path"
import { expect, it } from "vitest"
import { CG_CHOICES, CG_DEFAULTS, type CgChoices } from "./defaults.ts"
import { CG_AI_DELAY } from "./flow.ts"
import "./games.ts"
import { loadTexts } from "./matches.testing.ts"
import { openWindow } from "./play-match.testing.ts"
import { CGW } from "./window.ts"

it("every game's folder plays whole matches and has its journey", () => {
  const has = (...path: string[]) => existsSync(join(import.meta.dirname, ...path))
  const folders = readdirSync(import.meta.dirname).filter(name => has(name, "game.ts"))
  expect(folders).toContain("gurka")
  const untested = folders.filter(
    name => !has(name, "matches.test.ts") || !has(`../../tests/cg-${name}.spec.ts`),
  )
  expect(untested).toEqual([])
})

it("every default is on offer", () => {
  for (const [field, values] of Object.entries(CG_CHOICES))
    expect(values, field).toContain(CG_DEFAULTS[field as keyof CgChoices])
})

it("a computer's turn takes long enough to be followed where no tricks are played", () => {
  const [card] = CG_AI_DELAY[1]
  for (const game of CGW.games.filter(({ cls }) => !cls.DECISIONS.includes("play"))) {
    const win = openWindow(game, game.cls.PLAYER_CHOICES[0], 1, { speed: 1 })
    const round = win.deal()
    while (round.need) {
      const [, seat] = round.need
      let ms = 0
      for (; round.need?.[1] === seat; win.aiDecide(...round.need)) ms += win.delayOf(round.need[0])
      if (round.need) expect(ms, game.gid).toBeGreaterThanOrEqual(card)
    }
  }
})

it("names everybody who shares a victory", () => {
  loadTexts()
  const win = openWindow(CGW.games[0], 4, 1)
  expect(win.finalMessage([1, 3], win.names)).toMatch(/AI 1\D+AI 3/)
})
