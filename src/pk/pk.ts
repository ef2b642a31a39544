import * as card from "./card.ts"
import { PkRng } from "./rng.ts"
import * as tuples from "./tuples.ts"

/** Poker's namespace. Modules import what they need by name; this gathers it for the console and for tests. */
export const PK = { ...tuples, Rng: PkRng, ...card }
