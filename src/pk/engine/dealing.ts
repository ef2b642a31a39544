import type { Operation } from "./answers.ts"
import { dealUp } from "./triggers.ts"

// The steps that ask nobody.

export const deal: Operation<"deal"> = (g, [, d, u]) => {
  for (const seat of g.orderFrom(g.button)) {
    const player = g.players[seat]
    for (let i = 0; i < d; i++) player.hole.push(g.draw())
    for (let i = 0; i < u; i++) dealUp(g, player)
  }
  g.emit("e_deal", { d, u })
  return true
}

export const board: Operation<"board"> = (g, [, n]) => {
  const cs = g.drawMany(n)
  g.board.push(...cs)
  g.emit("e_board", { cs })
  return true
}

export const flip: Operation<"flip"> = (g, [, kind]) => {
  for (const p of g.orderFrom(g.button)) {
    const player = g.players[p]
    const { hole, piles, nflip } = player
    if (kind === "decoy" && hole.length) g.faceUp(player, hole.shift()!)
    if (kind === "decoy_rest") player.up.push(...hole.splice(0))
    if (kind === "fast10" && piles && nflip < piles[0].length) {
      player.nflip++
      g.emit("e_flip10", { p, a: piles[0][nflip], b: piles[1][nflip] })
    }
  }
  return true
}
