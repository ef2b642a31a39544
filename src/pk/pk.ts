import { range } from "../kit/lists.ts"
import { PkRng } from "../kit/rng.ts"
import * as tuples from "../kit/tuples.ts"
import * as card from "./card.ts"

/** Poker's namespace. It only gathers: modules import what they need by name. */
export const PK = { ...tuples, range, Rng: PkRng, ...card }
