import { element, html } from "../kit/markup.ts"
import { SFX } from "../shell/sound.ts"
import { bodyPicture, LD_TRUNK, organsOf } from "./body.ts"
import { box, switchRow } from "./buttons.ts"
import { ldBegin } from "./player.ts"
import { LD_LESSONS } from "./registry.ts"
import { ldSvgEl } from "./scenes.ts"
import { LD, type Sex } from "./state.ts"
import { ldt } from "./texts.ts"

function openTapped(event: Event): void {
  const { l, k } = (event.target as Element).closest<SVGElement>("[data-l], [data-k]")?.dataset ?? {}
  const id = l ?? organsOf(LD.sex).find(organ => organ.k === k)?.L
  const lesson = LD_LESSONS.find(one => one.id === id)
  if (!lesson) return
  SFX.click()
  ldBegin(lesson, true)
}

/** Shows the whole trunk, and of the legs what there is room for. */
function drawBody(board: HTMLElement, width: number, height: number): void {
  const scale = Math.min(width / LD_TRUNK.width, height / LD_TRUNK.height)
  const [w, h] = [width / scale, height / scale]
  // the names grow with the picture, and can still be read where it is small
  const letters = width < 300 ? 14 : 15
  const body = bodyPicture(LD.sex, letters / Math.min(1, scale), w)
  board.replaceChildren(ldSvgEl(w, h, `<g transform="translate(${w / 2 - 180} 14)">${body}</g>`, ""))
}

export function ldRenderBodyMap(page: HTMLElement, redraw: () => void): void {
  const choices: [Sex, string][] = [
    ["boy", `👦 ${ldt("ld_boy")}`],
    ["girl", `👧 ${ldt("ld_girl")}`],
  ]
  const board = box("ldmap")
  board.addEventListener("click", openTapped)
  new ResizeObserver(([{ contentRect }]) => {
    if (contentRect.height) drawBody(board, contentRect.width, contentRect.height)
  }).observe(board)
  const chips = switchRow(choices, LD.sex, sex => {
    LD.sex = sex
    redraw()
  })
  page.append(chips, board, element(html`<p class="ldintro">${ldt("ld_map_hint")}</p>`))
}
