import { vi } from "vitest"
import { cardLabel } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import type { CardMatch } from "../match.ts"
import { loadTexts } from "../matches.testing.ts"
import { openWindow } from "../play-match.testing.ts"
import { HUMAN } from "../round.ts"
import type { CardGame } from "../window.ts"
import type { MeldRound } from "./round.ts"
import type { MeldWindow } from "./window.ts"

type AnyMeldWindow = MeldWindow<MeldRound, CardMatch<MeldRound>>

/** A window without a page, at the person's draw; the computer seats never move. */
export function atDraw<W>(game: CardGame, players: number, settings: Partial<CgSettings> = {}): W {
  vi.useFakeTimers()
  loadTexts()
  const win = openWindow(game, players, 1, settings)
  win.summaryDialog = () => {}
  Object.assign(win.deal(), { need: ["draw", HUMAN], current: HUMAN })
  return win as W
}

/** Marks just the hand cards of those labels, in that order. */
export function mark(win: Pick<AnyMeldWindow, "picked" | "rnd" | "onCardTouched">, labels: string): void {
  win.picked = []
  for (const label of labels.split(" "))
    win.onCardTouched(
      win.rnd!.hands[HUMAN].find(card => cardLabel(card) === label && !win.picked.includes(card))!,
    )
}
