import { $, onHidden } from "../kit/page.ts"
import { afterPaint } from "../kit/timers.ts"
import type { Room } from "../shell/activity.ts"
import { loadEmoji } from "../shell/emoji.ts"
import { onTop } from "../shell/screens.ts"
import { onPress } from "../shell/widgets.ts"
import { scBack0, scRenderHome } from "./home.ts"
import { scBegin, scStop, wireQuiz } from "./quiz.ts"
import { SC } from "./round.ts"
import markup from "./screens.html?raw"
import "./style.css"
import type { Topic } from "./topics.ts"
import { hush } from "./voice.ts"

export function scWire(): void {
  onPress($("scBack0"), scBack0)
  wireQuiz()
  onHidden(hush)
  afterPaint(async () => {
    await loadEmoji()
    if (onTop("schome")) scRenderHome()
  })
}

export interface SchoolRoom extends Room {
  /** A round of one topic, asked for by another room. */
  practise(topic: Topic, year: number): void
}

export const room: SchoolRoom = {
  practise(topic, year) {
    SC.pick = { grade: year, subject: topic.subj }
    scBegin([topic], year, false)
  },
  markup,
  before() {
    SC.pick = { grade: 0, subject: "" }
  },
  wire: scWire,
  stop: scStop,
  screens: { schome: scRenderHome },
  dialogs: ["scDlg"],
}
