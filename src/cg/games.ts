import * as cards from "./cards.ts"
import * as gurka from "./gurka/rules.ts"
import { GurkaWindow } from "./gurka/window.ts"
import * as playout from "./playout.ts"
import { type CardGameInfo, cgRegister, type WindowClass } from "./registry.ts"
import * as round from "./round.ts"
import { TUNING } from "./tuning.ts"

/** Window class, rules module, name in replays, group, felt, and the cards on its tile. */
type Line = [WindowClass, object, string, CardGameInfo["group"], string, string]

/**
 * The card games, in the order in which the hub shows them. To add one:
 *
 * - `<game>/rules.ts`: a round on `TrickRoundBase`, a match (`CardMatch`) and the computer players;
 * - `<game>/window.ts`: a `TrickWindow` with its statics, `buildMatch`, `aiDecide` and the hooks it needs; for
 *   decisions other than card plays also `humanDecide` (`dialog.ts` has the parts) and `simplestDecide`;
 * - `<game>/texts.json`: its texts, and `public/rules/cg/<its folder>/` its rules in three languages (texts
 *   that several games use stand in the `texts.json` beside this file);
 * - its line here.
 *
 * Its settings fields stand in `defaults.ts`. `matches.test.ts` then plays it with every number of players.
 */
const GAMES: Line[] = [[GurkaWindow, gurka, "Gurka", "other", "#2f4a2a", "AH 8S 2D"]]

for (const [cls, , name, group, felt, preview] of GAMES)
  cgRegister({
    gid: cls.GID,
    prefix: cls.PREFIX,
    cls,
    name,
    felt,
    group,
    preview: cards.cardsOf(preview),
  })

/** All of it under one name, with the tuning values themselves; modules import what they need directly. */
export const CG: typeof TUNING & typeof cards & typeof round & typeof playout & Record<string, unknown> =
  Object.assign(TUNING, cards, round, playout, ...GAMES.map(([, rules]) => rules))
