import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { RdGame } from "./rules.ts"
import type { RdTurn } from "./saved.ts"

/** The wheel: its angle in degrees and the width that it is drawn at. */
export const RDS = { rot: 0, size: 120 }

export const RD = {
  game: null as RdGame | null,
  phase: "idle" as "idle" | "spin" | "spinning" | "move" | "busy" | "over",
  /** The number being played. */
  value: 0,
  turns: [] as RdTurn[],
  timers: new Timers(),
  view: null as Map<number, number> | null,
  movable: null as Set<number> | null,
  msg: "",
  /** What the wheel gave, as it is shown. */
  result: "",
  lastReplay: null as ReplayEntry | null,
}

export const personOnTurn = (): boolean => RD.game?.types[RD.game.current] === "human"
