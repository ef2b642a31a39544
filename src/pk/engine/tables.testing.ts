import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { cardsOf } from "../codes.ts"
import { Game } from "./game.ts"
import type { Config, Request } from "./records.ts"

/** A table of computers with those chips, before its first hand. The button will be seat 0. */
export function seated(vid: string, stacks: number | number[], cfg: Partial<Config> = {}, seed = 1): Game {
  const chips = typeof stacks === "number" ? Array<number>(stacks).fill(cfg.chips ?? 1000) : stacks
  const names = range(0, chips.length).map(seat => `P${seat}`)
  const g = new Game(
    vid,
    chips.length,
    names,
    names.map(() => true),
    cfg,
    null,
    seed,
  )
  for (const player of g.players) player.chips = player.buyin = chips[player.idx]
  return g
}

/** Its first hand, with the named cards on top of the deck. Seat 1 is served first. */
export function dealt(vid: string, stacks: number | number[], top = "", cfg: Partial<Config> = {}): Game {
  const g = seated(vid, stacks, cfg)
  g.advance = () => {}
  g.newHand()
  Reflect.deleteProperty(g, "advance")
  const first = cardsOf(top)
  g.deck = [...g.deck.filter(card => !first.includes(card)), ...first.reverse()]
  g.advance()
  return g
}

/** Calls until something else is asked, or the hand is over. */
export function callDown(g: Game): Game {
  while (g.req?.kind === "bet") g.respond(["call"])
  return g
}

export function anyLegal(req: Request, rng: PkRng): unknown {
  if (req.kind === "choice") return rng.choice(req.options)
  if (req.kind === "bet")
    return [rng.choice(["fold", "raise", "call", "call", "call", "call"]), rng.randint(0, 90)]
  return req.extra?.length && rng.random() < 0.4
    ? "buy"
    : rng.sample(req.cards, rng.randint(req.min, req.max))
}
