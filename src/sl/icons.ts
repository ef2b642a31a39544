import airplane from "drawing:airplane"
import broom from "drawing:broom"
import castle from "drawing:castle"
import clapper from "drawing:clapper-board"
import collision from "drawing:collision"
import desert from "drawing:desert"
import island from "drawing:desert-island"
import droplet from "drawing:droplet"
import tree from "drawing:evergreen-tree"
import fireworks from "drawing:fireworks"
import disk from "drawing:floppy-disk"
import die from "drawing:game-die"
import hole from "drawing:hole"
import folder from "drawing:open-file-folder"
import outbox from "drawing:outbox-tray"
import rocket from "drawing:rocket"
import stop from "drawing:stop-sign"
import trex from "drawing:t-rex"
import volcano from "drawing:volcano"
import basket from "drawing:wastebasket"
import { svg } from "../kit/markup.ts"

/** The drawings of the signs on Saurland's buttons and in its texts. */
export const ICONS = {
  "🎲": die,
  "🏰": castle,
  "🌲": tree,
  "🏝": island,
  "🌋": volcano,
  "🏜": desert,
  "💾": disk,
  "📂": folder,
  "🗑": basket,
  "🧹": broom,
  "🎬": clapper,
  "📤": outbox,
  "🛑": stop,
  "💥": collision,
  "🕳": hole,
  "💧": droplet,
  "✈": airplane,
  "🚀": rocket,
  "🦖": trex,
  "🎆": fireworks,
  "⏩": svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d="m3 6 8 6-8 6zm10 0 8 6-8 6z" fill="currentColor"
    stroke="currentColor" stroke-width="2" stroke-linejoin="round"/></svg>`,
}
