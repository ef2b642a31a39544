import { type Figures, timed } from "../kit/timing.testing.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { startGame } from "./game.ts"
import type { MemorySpec } from "./rules.ts"

export async function memoryFigures(): Promise<Figures> {
  await openRoom("memory")
  go("game")
  const spec: MemorySpec = { mode: "pic", lang: "sv", theme: "*", pairs: 12, numMax: 20, numSet: "dots" }
  return { "Dealing 24 memory cards": timed(() => startGame(spec, () => {})) }
}
