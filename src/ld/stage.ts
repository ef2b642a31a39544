import { $ } from "../kit/page.ts"
import type { LessonScene } from "./model.ts"
import { sceneElement } from "./scenes.ts"

/** Where the things are seen right now, by id: their middles, which a pulse doesn't move. */
function places() {
  const found = new Map<string, { thing: HTMLElement; x: number; y: number }>()
  for (const thing of $("ldStage").querySelectorAll<HTMLElement>("[data-id]")) {
    const { left, top, width, height } = thing.getBoundingClientRect()
    if (thing.offsetWidth) found.set(thing.dataset.id!, { thing, x: left + width / 2, y: top + height / 2 })
  }
  return found
}

/** Makes the caption small enough to be seen whole, and the picture as large as the stage then allows. */
export function fitStep(): void {
  const [column, stage, caption] = [$("ldColumn"), $("ldStage"), $("ldCap")]
  stage.style.minHeight = caption.style.fontSize = ""
  const picture = stage.firstElementChild as HTMLElement | null
  if (!picture || !stage.clientHeight) return
  let unit = Math.min(1.7, Math.max(1, stage.clientWidth / 400))
  const room = () => stage.clientHeight - 20
  for (;;) {
    stage.style.setProperty("--u", `${unit}px`)
    if (picture.offsetHeight <= room() || unit < 0.6) break
    unit *= 0.94
  }
  if (picture.offsetHeight > room()) stage.style.minHeight = `${picture.offsetHeight + 20}px`
  let size = Number.parseFloat(getComputedStyle(caption).fontSize)
  while (column.scrollHeight > column.clientHeight && size > 15) caption.style.fontSize = `${--size}px`
}

/** Draws a scene, after `beside` has changed what stands around the stage. Things slide from where they were. */
export function ldRenderScene(scene: LessonScene, beside?: () => void): void {
  const before = places()
  beside?.()
  const picture = sceneElement(scene)
  $("ldStage").replaceChildren(...(picture ? [picture] : []))
  fitStep()
  for (const [id, { thing, x, y }] of places()) {
    const was = before.get(id)
    if (!was || Math.abs(was.x - x) + Math.abs(was.y - y) <= 3) continue
    thing.animate?.(
      { translate: [`${was.x - x}px ${was.y - y}px`, "0 0"], zIndex: [5, 5] },
      { duration: 700, easing: "ease-in-out" },
    )
  }
}
