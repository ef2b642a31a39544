import type { Activity } from "../shell/activity.ts"
import { DATA } from "../shell/content.ts"
import { pictureCanvas } from "../shell/prims.ts"
import { onTop } from "../shell/screens.ts"
import { t, tf } from "../shell/texts.ts"
import { wireGame } from "./game.ts"
import { renderHome, wireHome } from "./home.ts"
import { memoryReplayPlayer } from "./replay.ts"
import { starLine } from "./rules.ts"
import markup from "./screens.html?raw"
import "./style.css"

/** The game of pairs, with the picture cards of the packs. */
export const memory: Activity = {
  code: "memory",
  markup,
  tile: {
    id: "tileMemory",
    screen: "home",
    tint: "rose",
    name: () => t("title"),
    draw(box) {
      for (const key of ["cat", "dog"]) {
        const card = DATA.cards.get(key)
        if (card) box.append(pictureCanvas(card.prims, 78, 96))
      }
    },
  },
  wire() {
    wireHome()
    wireGame()
  },
  screens: { home: renderHome },
  contentChanged() {
    if (onTop("home")) renderHome()
  },
  replays: {
    memory: {
      player: memoryReplayPlayer,
      line: ({ tries, stars }) => {
        const won = Math.max(0, Math.min(3, Number(stars) || 0))
        return `${tf("hist_tries", { n: tries })} · ${starLine(won)}`
      },
    },
  },
}
