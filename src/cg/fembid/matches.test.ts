import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], { settings: { fb_target: 300 }, seeds: 1 })
