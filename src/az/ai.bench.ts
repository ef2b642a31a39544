import { bench, describe } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { azChooseTake, azFromGame, azGradeTake, azSearch } from "./ai.ts"
import { AzGame, type AzMode } from "./rules.ts"

const newGame = (n: number, mode: AzMode) => {
  const list = <T>(value: T) => Array<T>(n).fill(value)
  const rng = new LoggedRng([], new PlainSource(seeded(4)))
  return new AzGame(list(""), list("computer"), list("hard"), 0, mode, false, false, rng)
}

describe("Azul", () => {
  for (const [n, mode] of [
    [2, "base"],
    [4, "crystal1"],
  ] as const) {
    const game = newGame(n, mode)
    const search = () => {
      const counter = { nodes: 0, depth: 1 }
      azSearch(azFromGame(game), 6, -1e9, 1e9, 0, Number.POSITIVE_INFINITY, counter)
      return counter.nodes
    }
    bench(`search of ${search()} positions, ${n} seats, ${mode}`, () => {
      search()
    })
    bench(`normal take, ${n} seats, ${mode}`, () => {
      azChooseTake(game, "normal")
    })
  }
  const game = newGame(4, "grey")
  const take = game.moves()[0]
  bench("grading a take, 4 seats, grey", () => {
    azGradeTake(game, take)
  })
})
