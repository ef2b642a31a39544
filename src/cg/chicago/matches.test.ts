import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

// with five players and three exchanges the stock runs out
wholeMatches(games[0], { settings: { ch_target: 32 }, options: [{ ch_players: 5, ch_swaps: 3 }] })
