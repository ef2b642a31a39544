import { element, html } from "../kit/markup.ts"
import { SFX } from "../shell/sound.ts"
import { bodyPicture, organsOf } from "./body.ts"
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

export function ldRenderBodyMap(page: HTMLElement, redraw: () => void): void {
  const choices: [Sex, string][] = [
    ["boy", `👦 ${ldt("ld_boy")}`],
    ["girl", `👧 ${ldt("ld_girl")}`],
  ]
  const picture = ldSvgEl(400, 320, bodyPicture(LD.sex), "ldmap")
  picture.addEventListener("click", openTapped)
  const chips = switchRow(choices, LD.sex, sex => {
    LD.sex = sex
    redraw()
  })
  page.append(box("ldbody", chips, picture, element(html`<p class="ldintro">${ldt("ld_map_hint")}</p>`)))
}
