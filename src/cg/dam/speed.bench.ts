import { benchGame } from "../bench.testing.ts"
import { games } from "./game.ts"

benchGame(games[0], { longest: { dam_rounds: 5 } })
