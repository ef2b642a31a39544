import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"
import { seatName } from "../table/seats.ts"
import { C4_P1, C4_P2 } from "./board.ts"

export const c4t = lookup("c4")

export const c4Name = (piece: number, mode = S.c4.mode, names: readonly string[] = S.c4.names): string =>
  seatName(names, piece - 1, c4t(piece === C4_P2 && mode === "ai" ? "computer_name" : `default_p${piece}`))

export const c4Mark = (piece: number): string => (piece === C4_P1 ? "🔴" : "🟡")

export function c4ScoreText(): string {
  const { sc } = S.c4
  const wins = [C4_P1, C4_P2].map(piece => `${c4Mark(piece)} ${c4Name(piece)}: ${sc[piece - 1]}`)
  return [...wins, `${c4t("draws_label")}: ${sc[2]}`].join("   ")
}

/** Nobody gave it a name of its own, so it is spoken of as a thing. */
export const isComputer = (name: string): boolean => name === c4t("computer_name")

/** Who has won, or that nobody has. */
export function c4EndText(winner: number): string {
  if (!winner) return c4t("draw_message")
  const name = c4Name(winner)
  return isComputer(name) ? c4t("win_computer") : c4t("win_message", { name })
}
