import { cardsOf } from "../cards.ts"
import type { CardGame, WindowClass } from "../window.ts"
import { trioAiDecide } from "./ai.ts"
import { TrioMatch, TrioRound } from "./rules.ts"
import { TRIO_GAMES_751, TRIO_ORDER } from "./spec.ts"
import { TrebelloWindow, Tremans751Window, TremansWindow, TribelloWindow, Window358 } from "./window.ts"

const game = (cls: WindowClass, name: string, felt: string, preview: string): CardGame => ({
  cls,
  name,
  group: "tricks",
  felt,
  preview: cardsOf(preview),
  engine: [{ TrioRound, TrioMatch, TRIO_ORDER, TRIO_GAMES_751, trioAiDecide }],
})

export const games: CardGame[] = [
  game(TribelloWindow, "Tribello", "#2d4a3a", "AH KH QH"),
  game(TrebelloWindow, "Trebello", "#3a3a52", "AD KD QD"),
  game(Window358, "358", "#4a3a2a", "3S 5S 8S"),
  game(TremansWindow, "Tremans", "#2f4552", "AC KC QC"),
  game(Tremans751Window, "Tremans751", "#4a2f45", "7S 5S AS"),
]
