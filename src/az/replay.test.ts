import { expect, test } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { S } from "../shell/settings.ts"
import { azComputerDecide } from "./ai.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { azBoardHtml } from "./draw.ts"
import { type AzJournal, azBuild } from "./journal.ts"
import { azSteps } from "./replay.ts"
import { type AzGame, azApplyAction } from "./rules.ts"

test.each(["base", "grey"] as const)("%s: seats tile in turn, and the star is at the next starter", mode => {
  S.az = AZ_DEFAULTS
  const seats = ["A", "B", "C", "D"]
  const settings = { names: seats, starter: 0, mode, special: true, look: "azul" as const }
  const journal: AzJournal = {
    settings: { ...settings, types: seats.map(() => "computer"), skills: seats.map(() => "easy") },
    rng: [],
    acts: [],
  }
  const rng = new LoggedRng([], new PlainSource(seeded(3)))
  const game = azBuild(journal, rng)
  game.aiRng = new PlainSource(seeded(4))
  for (let act = azComputerDecide(game); act; act = azComputerDecide(game)) {
    azApplyAction(game, act)
    journal.acts.push(act)
  }
  const steps = azSteps({ ...journal, rng: rng.log })
  expect(steps.flatMap(({ lines }) => lines)).toHaveLength(game.log.length)
  expect(steps.at(-1)!.game.score).toEqual(game.score)
  const starred = (game: AzGame) =>
    seats.findIndex((_, seat) => String(azBoardHtml(game, seat)).includes("starts_next"))
  expect(starred(steps.at(-2)!.game)).toBe(-1)
  for (const [at, { game, lines }] of steps.entries()) {
    const next = steps.find(later => later.game.round > game.round)
    if (next) expect([-1, next.game.starter]).toContain(starred(game))
    const changed = game.score.filter((score, seat) => score !== (steps[at - 1]?.game.score[seat] ?? 0))
    if (!game.final) expect([lines.length < 8, changed.length < 2], lines.join("\n")).toEqual([true, true])
  }
})
