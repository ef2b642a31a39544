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

function fitCaption(): void {
  const [column, caption] = [$("ldColumn"), $("ldCap")]
  let size = Number.parseFloat(getComputedStyle(caption).fontSize)
  while (column.scrollHeight > column.clientHeight && size > 15) caption.style.fontSize = `${--size}px`
}

/** Makes the caption small enough to be seen whole, and the picture as large as the stage then allows. */
export function fitStep(): void {
  const stage = $("ldStage")
  stage.style.minHeight = $("ldCap").style.fontSize = ""
  const picture = stage.firstElementChild as HTMLElement | null
  // the column would scroll for a picture that isn't fitted yet
  if (picture) picture.style.cssText += "; display: none; min-height: 0"
  fitCaption()
  if (!picture || !stage.clientHeight) return
  const padding = 2 * Number.parseFloat(getComputedStyle(stage).paddingTop)
  const [width, room] = [stage.clientWidth - padding, stage.clientHeight - padding]
  stage.style.setProperty("--w", `${width}px`)
  stage.style.setProperty("--h", `${room}px`)
  picture.style.display = ""
  // beyond this a tile's picture has its whole width
  let unit = width / Number(picture.style.getPropertyValue("--cols") || 1) / 50
  for (;;) {
    stage.style.setProperty("--u", `${unit}px`)
    const tooHigh = picture.offsetHeight / room
    if (tooHigh <= 1 || unit < 0.5) break
    unit *= Math.min(0.97, 1 / Math.sqrt(tooHigh))
  }
  const height = picture.offsetHeight
  if (height > room) {
    stage.style.minHeight = `${height + padding}px`
    fitCaption()
  } else if (picture.matches(".ldtiles"))
    // tiles may be higher than what they hold
    picture.style.minHeight = `${Math.min(room, 1.6 * height)}px`
}

/** From where to where a drawing fills its picture, also when its parts turn. */
function sidesOf(svg: SVGSVGElement): [left: number, right: number] {
  const { x, width } = svg.getBBox()
  let [left, right] = [x, x + width]
  for (const turning of svg.querySelectorAll<SVGGElement>(".spin")) {
    const [cx, cy] = (turning.style.transformOrigin.match(/[\d.]+/g) ?? []).map(Number)
    if (cy === undefined) continue
    const { x, y, width, height } = turning.getBBox()
    const reach = Math.max(cx - x, x + width - cx, cy - y, y + height - cy)
    left = Math.min(left, cx - reach)
    right = Math.max(right, cx + reach)
  }
  return [left, right]
}

/** Leaves out a picture's empty sides, so that it can be larger. */
function cutSides(picture: HTMLElement): void {
  const svg = picture.querySelector<SVGSVGElement>(":scope:is(.art, .blocks) > svg")
  if (!svg) return
  const { width, height } = svg.viewBox.baseVal
  // rods and cubes keep one size from step to step
  const [left, right] = picture.matches(".art") ? sidesOf(svg) : [8, 272]
  // in large steps, or the pictures of a lesson would differ a little
  const from = Math.max(0, 40 * Math.floor((left - 8) / 40))
  const to = Math.min(width, 40 * Math.ceil((right + 8) / 40))
  svg.setAttribute("viewBox", `${from} 0 ${to - from} ${height}`)
  picture.style.setProperty("--shape", String((to - from) / height))
}

/** Draws a scene, after `beside` has changed what stands around the stage. Things slide from where they were. */
export function ldRenderScene(scene: LessonScene, beside?: () => void): void {
  const before = places()
  beside?.()
  const picture = sceneElement(scene)
  $("ldStage").replaceChildren(...(picture ? [picture] : []))
  if (picture) cutSides(picture)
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
