import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], { settings: { dam_rounds: 1 } })
