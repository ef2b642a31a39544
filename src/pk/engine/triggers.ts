import { card_make, card_rank, type PkCard } from "../card.ts"
import type { Player } from "./player.ts"
import type { Table } from "./table.ts"

const FOUR_OF_CLUBS = card_make(4, 0)
const KING_OF_DIAMONDS = card_make(13, 1)
const MOST_EXTRA_CARDS = 3

function extraDown(g: Table, player: Player): void {
  player.hole.push(g.draw())
  g.emit("e_extra", { p: player.idx })
}

function knockOut(g: Table, player: Player): void {
  player.folded = true
  g.emit("e_out", { p: player.idx })
}

/** What a card sets off when it is dealt face up. */
export function afterUp(g: Table, player: Player, card: PkCard, depth = 0): void {
  const rank = card_rank(card)
  switch (g.v.trig) {
    case "ftq":
      if (rank === 12) g.dyn_wild.clear()
      else if (g.wild_pending) g.dyn_wild.add(rank)
      g.wild_pending = rank === 12
      break
    case "sexme":
      if (g.wild_pending) g.dyn_wild.add(rank)
      g.wild_pending = rank === 5
      break
    case "baseball":
      if (rank === 4) extraDown(g, player)
      break
    case "baseballnl":
      if (rank === 3) knockOut(g, player)
      if (rank === 7 && depth < MOST_EXTRA_CARDS) {
        const extra = g.draw()
        g.faceUp(player, extra)
        g.emit("e_extra", { p: player.idx })
        afterUp(g, player, extra, depth + 1)
      }
      break
    case "luckirish":
      if (card === FOUR_OF_CLUBS) extraDown(g, player)
      break
    case "fouruprespect":
      if (rank === 4) knockOut(g, player)
      break
    case "djaxe": {
      const antes = rank === 7 ? 5 : rank === 2 || rank === 11 || card === KING_OF_DIAMONDS ? 1 : 0
      const amt = g.pay(player, antes * g.cfg.ante)
      if (amt) g.emit("e_penalty", { p: player.idx, amt })
    }
  }
}

export function dealUp(g: Table, player: Player): void {
  const card = g.draw()
  g.faceUp(player, card)
  afterUp(g, player, card)
}
