import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], {
  settings: { cn_target: 1500 },
  options: [{ cn_players: 2, cn_draw: 2, cn_out: 2 }],
  seeds: 1,
})
