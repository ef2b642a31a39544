import { isRecord } from "../kit/records.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { go, onTop } from "../shell/screens.ts"
import { crReplayBeads } from "./beads/replay.ts"
import { crBeadStart } from "./beads/screen.ts"
import { crReplayColour } from "./colour/replay.ts"
import { crColStart } from "./colour/screen.ts"
import { crReplayJigsaw } from "./jigsaw/replay.ts"
import { crJigStart } from "./jigsaw/screen.ts"
import { crReplayMatch } from "./match/replay.ts"
import { crMatchStart } from "./match/screen.ts"
import { crReplayMaze } from "./maze/replay.ts"
import { crMazeStart } from "./maze/screen.ts"
import { freshPage } from "./page.ts"
import type { Stored } from "./player.ts"
import { CR_MODES, CRS, crLater, crStop, type Kind } from "./session.ts"
import { crReplaySpot } from "./spot/replay.ts"
import { crSpotStart } from "./spot/screen.ts"

const MODES: Record<Kind, { start(key: string): void; replay(data: Stored): ReplayPlayer | null }> = {
  colour: { start: crColStart, replay: crReplayColour },
  match: { start: crMatchStart, replay: crReplayMatch },
  spot: { start: crSpotStart, replay: crReplaySpot },
  maze: { start: crMazeStart, replay: crReplayMaze },
  jigsaw: { start: crJigStart, replay: crReplayJigsaw },
  beads: { start: crBeadStart, replay: crReplayBeads },
}

/** Shows the play page; the activity begins a moment later, when the board has its size. */
export function crStart(kind: Kind, key: string): void {
  // a maze may have left it in full screen, which has a step of its own in the browser's history
  freshPage(kind)
  if (!onTop("crgame")) go("crgame")
  crStop()
  CRS.sess = { kind }
  crLater(() => MODES[kind].start(key), 40)
}

export function crReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isRecord(data)) return null
  const kind = CR_MODES.find(one => one === data.kind)
  return kind ? MODES[kind].replay(data) : null
}
