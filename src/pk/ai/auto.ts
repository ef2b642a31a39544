import type { PkRng } from "../../kit/rng.ts"
import { combos, sortBy } from "../../kit/tuples.ts"
import { card_rank, type PkCard } from "../card.ts"
import { without } from "../engine/answers.ts"
import type { Answer, ChoiceRequest, Request, SelectRequest } from "../engine/records.ts"
import type { Table } from "../engine/table.ts"
import { type Cards, highScore } from "../hands/high.ts"
import { badugiBestCards } from "../hands/low.ts"
import { heurStrength } from "../hands/strength.ts"
import { firstBest, lowDrawDiscards, passCards, psychoDiscards } from "./choosers.ts"
import { fast10Split } from "./piles.ts"

// Quick answers to every request, from what the asked seat can see and without sampling.

/** About how many cards a player holds when a hand ends. */
export function finalCards({ v }: Table): number {
  if (v.rule === "badugi") return 4
  const drawGame = v.family === "extra" && !v.has_board && v.script.some(([name]) => name === "draw")
  return drawGame || v.family === "stud5" ? 5 : 7
}

/** The strength of these cards in the hand of seat p. */
export function hs(g: Table, own: Cards, p = g.req?.p): number {
  const more = Math.max(0, g.v.has_board ? 5 - g.board.length : finalCards(g) - own.length)
  if (!g.v.wild || p === undefined) return heurStrength(own, g.board, more, g.v.rule)
  const up = without(own, g.players[p].hole)
  return heurStrength(own, g.board, more, g.v.rule, g.wildIds(g.players[p], without(own, up), up))
}

/** The cards by what they add to the hand, the least useful first. */
function byUse(g: Table, p: number, cards: Cards, hand: Cards): PkCard[] {
  const whole = hs(g, hand, p)
  return sortBy(cards, card => [whole - hs(g, without(hand, [card]), p), card_rank(card)])
}

export function chooseDiscard(g: Table, p: number, cards: Cards, k: number): PkCard[] {
  const others = without(g.players[p].ownCards(), cards)
  const kept = firstBest(combos(cards, cards.length - k), keep => hs(g, keep.concat(others), p))
  return without(cards, kept)
}

export const chooseShow = (g: Table, p: number, cards: Cards, k: number): PkCard[] =>
  byUse(g, p, cards, g.players[p].ownCards()).slice(0, k)

export const decoyOrder = (g: Table, p: number, cards: Cards): PkCard[] => byUse(g, p, cards, cards)

function arranged(g: Table, { p, cards, prompt }: SelectRequest): PkCard[] {
  if (prompt === "pr_arrange_decoy") return decoyOrder(g, p, cards)
  const [high, low] = fast10Split(g.players[p].hole, g.cfg.low_straights)
  if (prompt === "pr_arrange_hi") return high
  return without(low, cards).length ? sortBy(cards, card_rank, true) : low
}

function selected(g: Table, req: SelectRequest, fast: boolean): Answer {
  const { p, cards, n, price = 0 } = req
  const player = g.players[p]
  const own = player.ownCards()
  switch (req.op) {
    case "discard":
      return chooseDiscard(g, p, cards, n)
    case "show":
      return chooseShow(g, p, cards, n)
    case "pick":
    case "take": {
      const strengthWith = (card: PkCard) => hs(g, [...own, card], p)
      const [best] = sortBy(cards, card => [strengthWith(card), card_rank(card)], true)
      const mayBuy = !fast && req.extra?.includes("buy") && player.chips > 6 * price
      return mayBuy && strengthWith(best) < hs(g, own, p) ? "buy" : [best]
    }
    case "draw":
      if (g.v.rule === "badugi") return without(cards, badugiBestCards(cards)).slice(0, n)
      if (!g.v.low) return psychoDiscards(cards, n)
      return lowDrawDiscards(cards, n, g.v.rule === "low_27" ? "27" : g.cfg.low_straights ? "a6" : "a5")
    case "arrange":
      return arranged(g, req)
    case "dropdecoy":
      return without(
        cards,
        firstBest(combos(cards, cards.length - n), kept => highScore(kept)),
      )
    case "pass":
      return passCards(cards, n)
    case "trash": {
      const strengthOn = (board: Cards) => heurStrength(own, board, 0, g.v.rule)
      if (strengthOn(g.board) >= 0.72) return []
      return sortBy(cards, card => strengthOn(without(g.board, [card])), true).slice(0, 2)
    }
    case "split":
      return req.default ?? cards.slice(0, 2)
    case "twist":
      return hs(g, own, p) >= 0.5 ? [] : byUse(g, p, cards, own).slice(0, 1)
    default:
      return cards.slice(0, req.min)
  }
}

function chosen(g: Table, { p, op, card, mode, price }: ChoiceRequest): Answer {
  const { chips } = g.players[p]
  const own = g.players[p].ownCards()
  if (op === "accept") {
    const gain = hs(g, [...own, card!], p) - hs(g, own, p)
    return (mode === "buy" ? gain >= -0.005 || chips < 3 * price : gain >= 0.02) ? "accept" : "new"
  }
  if (op !== "buyhole") return "down"
  return g.pot() >= 3 * price && heurStrength(own, g.board, 0, g.v.rule) < 0.8 && chips > 6 * price
    ? "buy"
    : "no"
}

/** It never bets and draws no chance. In simulations (`fast`) it buys no card in place of one from the middle. */
export function autoAnswer(g: Table, req: Request, _rng?: PkRng, fast = false): Answer {
  if (req.kind === "bet") return ["call"]
  return req.kind === "select" ? selected(g, req, fast) : chosen(g, req)
}
