import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

for (const game of games) wholeMatches(game, { target: 13 })
