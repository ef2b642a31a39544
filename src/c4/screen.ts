import { $, onClick } from "../kit/page.ts"
import { askFirst } from "../shell/dialog.ts"
import { onKeys, onResize } from "../shell/screens.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"
import { c4NewGame, c4TryDrop, c4Undo, c4WorthKeeping } from "./flow.ts"
import { C4 } from "./state.ts"
import { c4t } from "./texts.ts"
import { c4Draw } from "./view.ts"

const columnOf = (event: Event): number =>
  Number((event.target as Element).closest("[data-col]")?.getAttribute("data-col") ?? -1)

function hoverOver(column: number): void {
  if (column === C4.hover) return
  C4.hover = column
  if (!C4.animating) c4Draw()
}

export function c4Wire(): void {
  const board = $("c4Board")
  board.addEventListener("pointerdown", event => {
    const column = columnOf(event)
    if (column < 0) return
    event.preventDefault()
    c4TryDrop(column)
  })
  board.addEventListener("pointermove", event => {
    if (event.pointerType === "mouse") hoverOver(columnOf(event))
  })
  board.addEventListener("pointerleave", () => hoverOver(-1))
  onClick("c4Undo", c4Undo)
  onPress($("c4New"), () => {
    if (c4WorthKeeping()) askFirst(t("left_ask"), [c4t("new_game_button"), c4NewGame])
    else c4NewGame()
  })
  onResize("c4game", c4Draw)
  onKeys("c4game", ({ key }) => {
    if (!/^[1-7]$/.test(key)) return false
    c4TryDrop(Number(key) - 1)
    return true
  })
}
