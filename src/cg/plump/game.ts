/*
 * Describes Plump to the rest of the program: its window class, how it is shown, and its rule
 * modules.
 */
import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as policy from "./policy.ts"
import * as rules from "./rules.ts"
import { PlumpWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: PlumpWindow,
    name: "Plump",
    group: "tricks",
    felt: "#123a5e",
    preview: cardsOf("10S 3D AH"),
    engine: [rules, policy, ai],
  },
]
