import { $ } from "../kit/page.ts"
import { afterPaint } from "../kit/timers.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { loadEmoji } from "../shell/emoji.ts"
import { onTop } from "../shell/screens.ts"
import { onPress } from "../shell/widgets.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import { scBack0, scRenderHome } from "./home.ts"
import { drawTile, scHubLinks } from "./hub.ts"
import { scStop, wireQuiz } from "./quiz.ts"
import { SC } from "./round.ts"
import markup from "./screens.html?raw"
import { sct } from "./texts.ts"
import "./style.css"

export function scWire(): void {
  onPress($("scBack0"), scBack0)
  wireQuiz()
  afterPaint(async () => {
    await loadEmoji()
    if (onTop("schome")) scRenderHome()
    scHubLinks()
  })
}

/** A quiz for school years 1 to 6, in five subjects. */
export const schoolTraining: Activity = {
  code: "sc",
  markup,
  defaults: SC_DEFAULTS,
  complete(sub) {
    if (typeof sub.tick !== "number") sub.tick = 0
  },
  read: readTable("sc"),
  tile: {
    id: "tileSc",
    screen: "schome",
    tint: "sky",
    name: () => sct("sc_title"),
    draw: drawTile,
    before() {
      SC.pick = { grade: 0, subject: "" }
    },
  },
  wire: scWire,
  stop: scStop,
  screens: { schome: scRenderHome },
  dialogs: ["scDlg"],
}
