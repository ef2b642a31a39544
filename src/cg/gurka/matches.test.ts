import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], { seeds: 10 })
