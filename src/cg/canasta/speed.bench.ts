import { bench } from "vitest"
import { benchGame } from "../bench.testing.ts"
import { openWindow, playDeals } from "../play-match.testing.ts"
import { replayData } from "../record.ts"
import { cgReplayPlayer } from "../replay.ts"
import { games } from "./game.ts"

benchGame(games[0])

// two easy players who need two canastas play all 40 deals
const win = openWindow(games[0], 2, 5, { difficulty: "easy", cn_out: 2 })
playDeals(win, (kind, seat) => win.aiDecide(kind, seat))
const replay = cgReplayPlayer(replayData(win))!
bench(
  `Canasta: the last of ${replay.steps} steps in ${win.roundNo} deals`,
  () => void replay.state(replay.steps),
)
