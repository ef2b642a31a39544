import { bench } from "vitest"
import { benchGame } from "../bench.testing.ts"
import { cardsOf } from "../cards.ts"
import { games } from "./game.ts"
import { ginBest } from "./melds.ts"

const tangled = cardsOf("5S 6S 7S 5H 6H 7H 5C 6C 7C 5D 6D")
bench("Gin: the least deadwood of 11 tangled cards", () => void ginBest(tangled))

benchGame(games[0], { longest: { gin_target: 150 } })
