import { bound } from "../kit/figures.ts"
import { draw, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import type { WinContext } from "./activity.ts"
import { back, laterOn } from "./screens.ts"
import { withSigns, writeText } from "./signs.ts"
import { t } from "./texts.ts"
import { onPress } from "./widgets.ts"

let winCtx: WinContext | null = null

export const winShown = (): boolean => !$("win").classList.contains("hidden")

export const hideWin = (): void => show("win", false)

/** The card on which most games end. */
export function showWin(context: WinContext): void {
  winCtx = context
  writeText($("winStars"), context.stars)
  const [first, ...more] = context.text.split("\n")
  const lines = context.ranking
    ? more.map(line => html`<span class="rank${line.startsWith("1.") && " won"}">${withSigns(line)}\n</span>`)
    : withSigns(more.join("\n"))
  const rest = more.length > 0 && html`<small>${lines}</small>`
  draw($("winText"), html`${withSigns(bound(first))}${rest && ["\n", rest]}`)
  $("againBtn").textContent = t("again")
  writeText($("replayBtn"), `▶  ${t("replay")}`)
  $("homeBtn").textContent = t("home")
  show("replayBtn", !!context.replay)
  show("win")
}

/** Shows the card after a pause, if the game's screen and the finished game are still the ones on show. */
export function showWinLater(
  screen: string,
  ms: number,
  stillShown: () => boolean,
  context: () => WinContext,
): void {
  laterOn(screen, ms, () => {
    if (stillShown()) showWin(context())
  })
}

/** Shows the last card again. */
export function reshowWin(): void {
  if (winCtx) show("win")
}

export function wireWin(): void {
  onPress($("againBtn"), () => {
    if (!winCtx) return
    hideWin()
    winCtx.again()
  })
  onPress($("replayBtn"), () => winCtx?.replay?.())
  onPress($("homeBtn"), back)
}
