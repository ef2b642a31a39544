import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"

wholeMatches(games[0], {
  settings: { sp_cutthroat: true, sp_target: 250 },
  seeds: 1,
  options: [
    { sp_cutthroat: false },
    { sp_cutthroat: false, sp_mode: "suicide", sp_nil: false },
    { sp_cutthroat: false, sp_mode: "mirror", sp_blind: true },
    { sp_cutthroat: false, sp_blind: true, difficulty: "hard" },
  ],
})
