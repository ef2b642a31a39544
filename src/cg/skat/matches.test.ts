import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], { settings: { skat_cycles: 1 }, seeds: 6 })
