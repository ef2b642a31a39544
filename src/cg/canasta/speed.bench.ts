import { benchGame } from "../bench.testing.ts"
import { games } from "./game.ts"

benchGame(games[0], { longest: { cn_target: 5000, cn_out: 2 } })
