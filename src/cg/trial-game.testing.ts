/** Two tables for the journeys, as full as a game can make them. The page never loads this. */

import { range } from "../kit/lists.ts"
import { append } from "../kit/markup.ts"
import type { PkRng } from "../kit/rng.ts"
import { type BoardSpec, signedCell } from "./board.ts"
import { makeDeck, SUITS } from "./cards.ts"
import { answers, bidGrid, bidsSoFar, suitAnswer } from "./dialog.ts"
import { cgBack, meldArea, place } from "./draw.ts"
import { type CardMatch, dealByTurns } from "./match.ts"
import { TrickRoundBase } from "./round.ts"
import { cgRegister, TrickWindow } from "./window.ts"

/** 13 cards each, a bid in a dialog, then a selection. */
class TrialWindow extends TrickWindow<TrickRoundBase> {
  static override GID = "trial"
  static override PREFIX = "gu"
  static override PLAYERS_KEY = "gu_players" as const
  static override PLAYER_CHOICES = [4]
  static override RULES_DIR = "Gurka"

  override buildMatch(rng: PkRng): CardMatch<TrickRoundBase> {
    const P = this.num_players
    const round = new TrickRoundBase(P, P - 1, dealByTurns(makeDeck(), P).hands, rng, this.settings)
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

  override boardSpec(): BoardSpec {
    return {
      cols: [["Tricks"], ["Points"]],
      rows: this.names.map((name, seat) => [name, [[0], signedCell(12 - 12 * seat)]]),
    }
  }

  h_bid(): void {
    const layAway = (bid: number) =>
      this.beginSelection(
        2,
        2,
        cards => this.setStatus(`${bid} ${cards.join(" ")}`),
        "You took up K♥ 9♠. Choose the two cards that you want to put away, and then press the button.",
        "Put away",
      )
    this.decision("Your bid", "How many tricks will you take?", body => {
      bidsSoFar(
        body,
        range(1, 4).map(seat => [this.names[seat], seat]),
      )
      bidGrid(body, 13, range(1, 14), layAway)
    })
  }
}

/** 26 cards, answers with notes, and a centre with a stock, an empty pile and melds. */
class LadenWindow extends TrialWindow {
  static override GID = "laden"
  static override PLAYER_CHOICES = [2]

  override renderCenter(box: HTMLElement): void {
    append(box, place({ label: "Stock", count: 31, cards: [cgBack()], hot: "stock", active: true }))
    append(box, place({ label: "Pile", mark: "frozen", cards: [], hot: "pile" }))
    append(box, place({ label: "Talon", count: 13, cards: [cgBack(), cgBack()], stacked: true }))
    const melds = range(0, 7).map(i => {
      const cards = makeDeck().slice(i * 7, i * 7 + 3 + (i % 5))
      return {
        cards,
        colors: cards.map(() => (i % 2 ? "#5ab0e0" : "#e0a83a")),
        hot: `meld:${i}`,
        active: i < 2,
      }
    })
    append(box, meldArea(melds))
  }

  override onHotspot(tag: string): boolean {
    this.setStatus(tag)
    return true
  }

  override h_bid(): void {
    const act = () => this.setNext("Lay out", () => {})
    const games = [
      ...SUITS.map(suit => suitAnswer(suit, act)),
      { label: "Grand", act },
      { label: "Null", act },
    ]
    this.decision("Your game", "Which game will you play?", body =>
      answers(
        body,
        games.map((game, i) => ({ ...game, note: `worth ${18 + 6 * i}`, bad: i === 0 })),
        3,
      ),
    )
  }
}

for (const cls of [TrialWindow, LadenWindow])
  cgRegister({ cls, name: "Trial", felt: "#2a2f4f", group: "tricks", preview: [] })
