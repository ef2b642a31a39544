import { expect, test } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { S } from "../shell/settings.ts"
import { azComputerDecide } from "./ai.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { type AzJournal, azBuild } from "./journal.ts"
import { azSteps } from "./replay.ts"
import { azApplyAction } from "./rules.ts"

test.each(["base", "grey"] as const)("%s: at a round's end the seats tile one after the other", mode => {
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
  for (const [at, { game, lines }] of steps.entries()) {
    const changed = game.score.filter((score, seat) => score !== (steps[at - 1]?.game.score[seat] ?? 0))
    if (!game.final) expect([lines.length < 8, changed.length < 2], lines.join("\n")).toEqual([true, true])
  }
})
