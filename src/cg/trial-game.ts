import type { PkRng } from "../pk/rng.ts"
import { range } from "../pk/tuples.ts"
import { makeDeck } from "./cards.ts"
import { question } from "./dialog.ts"
import { cgRegister } from "./registry.ts"
import { type CardMatch, TrickRoundBase } from "./round.ts"
import { TrickWindow } from "./window.ts"

/** For the journeys only: 13 cards each, a bid in a dialog, then a selection. The page never loads it. */
class TrialWindow extends TrickWindow<TrickRoundBase> {
  static override GID = "trial"
  static override PREFIX = "gu"
  static override PLAYER_CHOICES = [4]
  static override RULES_DIR = "Gurka"

  override buildMatch(rng: PkRng): CardMatch<TrickRoundBase> {
    const deck = makeDeck()
    const hands = range(0, 4).map(seat => deck.filter((_, i) => i % 4 === seat))
    const round = new TrickRoundBase(4, 3, hands, rng, this.settings)
    round.need = ["bid", 0]
    return { startRound: () => round, finishRound() {}, isOver: () => false, winners: () => [], scores: [] }
  }

  override aiDecide(): void {}

  override roundHeadLines(): [string, string] {
    return ["Deal 1/13    Trump ♠", "Game to 500"]
  }

  override seatInfo(): string {
    return "Bid: 3   Tricks: 0"
  }

  override humanDecide(): void {
    const layAway = (bid: number) => {
      this.dlgClose()
      this.beginSelection(
        2,
        2,
        cards => this.setStatus(`${bid} ${cards.join(" ")}`),
        "You took up K♥ 9♠. Choose the two cards that you want to lay away, and then press the button.",
        "Lay away",
      )
    }
    const build = (body: HTMLElement) => {
      question(body, "How many tricks will you take?")
      this.note(body, "AI 1: 3   AI 2: 0   AI 3: 4")
      this.pickGrid(
        body,
        range(0, 14).map(n => [String(n), n] as const),
        layAway,
      )
    }
    this.dlg("Your bid", build, [], false, true)
  }
}

cgRegister({
  gid: "trial",
  prefix: "gu",
  cls: TrialWindow,
  name: "Trial",
  felt: "#2a2f4f",
  group: "tricks",
  preview: [],
})
