import * as card from "./card.ts"
import { PkRng } from "./rng.ts"
import * as tuples from "./tuples.ts"

/** Poker's namespace. It only gathers: modules import what they need by name. */
export const PK = { ...tuples, Rng: PkRng, ...card }
