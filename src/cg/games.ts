import * as cards from "./cards.ts"
import * as playout from "./playout.ts"
import * as policy from "./policy.ts"
import * as round from "./round.ts"
import { TUNING } from "./tuning.ts"
import { type CardGame, cgRegister } from "./window.ts"

/** The order of the hub; a game that isn't named here comes last. */
const ORDER =
  `plump spades hearts vira skat fwhist twhist gurka chicago dam gin femhundra canasta jwhist fembid
  tribello trebello 358 tremans tremans751`.split(/\s+/)

const placeOf = ({ cls }: CardGame) => (ORDER.includes(cls.GID) ? ORDER.indexOf(cls.GID) : ORDER.length)

const GAMES = Object.values(import.meta.glob<CardGame[]>("./*/game.ts", { eager: true, import: "games" }))
  .flat()
  .sort((a, b) => placeOf(a) - placeOf(b))

for (const game of GAMES) cgRegister(game)

/** All of it under one name, with the tuning values themselves; modules import what they need directly. */
export const CG: typeof TUNING & typeof cards & typeof round & typeof playout & Record<string, unknown> =
  Object.assign(TUNING, cards, round, playout, policy, ...GAMES.flatMap(game => game.engine ?? []))
