import { $ } from "../kit/page.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { onPress } from "../shell/widgets.ts"
import { toolButton } from "./page.ts"
import { CRS, type Kind, keepReplay, showCard, starsText } from "./session.ts"
import { crt } from "./texts.ts"

/** The end by "Show answer": it can be looked at until a tap on the board, or on the arrow, brings the card. */
export function crAnswered(kind: Kind, stars: number, entry: ReplayEntry): void {
  keepReplay(entry)
  CRS.sess!.goOn = () => showCard(kind, starsText(stars), crt("win.answer"))
  const arrow = toolButton("mbtn go", "right", crt("btn.goon"))
  onPress(arrow, crGoOn)
  const tools = $("crTools")
  tools.querySelector('[data-tool="answer"]')!.replaceWith(arrow)
  for (const spent of tools.querySelectorAll(":is([data-tool=hint], [data-tool=eraser])"))
    spent.toggleAttribute("disabled", true)
}

export function crGoOn(): void {
  const { sess } = CRS
  const { goOn } = sess ?? {}
  if (!goOn) return
  sess!.goOn = undefined
  goOn()
}
