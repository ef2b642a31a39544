import { draw, element, svg } from "../../kit/markup.ts"
import { Timers } from "../../kit/timers.ts"
import type { Apple, Frame, Label, Sprite } from "./frame.ts"
import { suAppleSvg, suBasketSvg } from "./pictures.ts"

/** About how wide a sign of a sum is, in font sizes. */
const SIGN_WIDTH = 0.52
const HURRY_MS = 700
const LEAST_SIZE = 15

const newGroup = () => document.createElementNS("http://www.w3.org/2000/svg", "g")

const beat = (label: Label) => label.seqMs ?? 100

/** How long a frame's motion lasts, in ms. */
export function motionTime({ sprites, exits = {} }: Frame): number {
  const ends = sprites.map(sprite =>
    Math.max((sprite.delay ?? 0) + 750, sprite.t === "text" ? (sprite.seq?.length ?? 0) * beat(sprite) : 0),
  )
  return Math.max(0, ...ends) + (Object.keys(exits).length ? 1200 : 0)
}

/** Shows frames on a board. Each sprite is drawn once and moved from then on. */
export class SuStage {
  readonly W: number
  readonly H: number
  private readonly drawing: SVGSVGElement
  private readonly nodes = new Map<string, { group: SVGGElement; sprite: Sprite }>()
  private readonly apples = new Map<string, SVGGElement>()
  private readonly timers = new Timers()

  constructor(board: HTMLElement) {
    const W = (this.W = Math.max(200, board.clientWidth))
    const H = (this.H = Math.max(120, board.clientHeight))
    this.drawing = element(
      svg`<svg class="suscene" width="${W}" height="${H}" viewBox="0 0 ${W} ${H}"></svg>`,
    )
    board.replaceChildren(this.drawing)
  }

  later(work: () => void, ms: number): void {
    this.timers.later(ms, work)
  }

  clearTimers(): void {
    this.timers.stop()
  }

  /** Apples still waiting for their turn would lag far behind what comes next. */
  private hurry(): void {
    for (const motion of this.drawing.getAnimations({ subtree: true })) {
      const left = Number(motion.effect?.getComputedTiming().endTime) - Number(motion.currentTime)
      if (left > HURRY_MS) motion.playbackRate = left / HURRY_MS
    }
  }

  /** Brings an interrupted frame to its end, so that apples and counters agree. */
  settle(): void {
    this.clearTimers()
    this.hurry()
    for (const { group, sprite } of this.nodes.values())
      if (sprite.t === "text") {
        this.write(group, sprite, sprite.text)
        group.style.opacity = "1"
      }
  }

  clear(): void {
    this.clearTimers()
    this.drawing.replaceChildren()
    this.nodes.clear()
  }

  /** A hundred apples are copied much faster than read from markup. */
  private copyOfApple({ r, color }: Apple): SVGGElement {
    const model = this.apples.get(r + color) ?? newGroup()
    if (!model.firstChild) draw(model, suAppleSvg(r, color))
    this.apples.set(r + color, model)
    return model.cloneNode(true) as SVGGElement
  }

  make(sprite: Sprite): SVGGElement {
    const group = sprite.t === "apple" ? this.copyOfApple(sprite) : newGroup()
    group.dataset.id = sprite.id
    if (sprite.t === "basket") draw(group, suBasketSvg(sprite))
    if (sprite.t === "text")
      draw(group, svg`<text fill="${sprite.color}" font-weight="${sprite.bold ? 800 : 500}"></text>`)
    return group
  }

  /** An apple beside the stage lies a whole turn back, so that it rolls on its way in or out. */
  place(group: SVGGElement, sprite: Sprite, x: number, y: number): void {
    if (sprite.t === "basket") return
    const turn = x === sprite.x ? 0 : Math.sign(x - sprite.x) * 360
    group.style.transform = `translate(${x}px, ${y}px) rotate(${turn}deg)`
  }

  /** A line too long for the stage is written smaller, and a sum that would be tiny on two lines. */
  private write(group: SVGGElement, label: Label, text: string): void {
    const line = group.firstElementChild!
    const fitting = (signs: number) => Math.min(label.size, (0.94 * this.W) / (SIGN_WIDTH * signs))
    const middle = text.indexOf(" + ", text.length / 2 - 4)
    if (fitting(text.length) >= LEAST_SIZE || middle < 0) {
      line.textContent = text
      line.setAttribute("font-size", String(fitting(text.length)))
      return
    }
    const lines = [text.slice(0, middle + 2), text.slice(middle + 3)]
    const size = Math.min(fitting(Math.max(...lines.map(one => one.length))), 0.065 * this.H)
    draw(line, svg`${lines.map((one, i) => svg`<tspan x="0" y="${(i - 0.5) * 1.05 * size}">${one}</tspan>`)}`)
    line.setAttribute("font-size", String(size))
  }

  /** Tells how long the motion lasts. */
  show(frame: Frame, animate: boolean): number {
    this.clearTimers()
    if (frame.fresh || !animate) this.clear()
    else this.hurry()
    this.dismiss(frame)
    const groups = frame.sprites.map(sprite => this.enter(sprite, animate))
    if (animate) {
      // the one layout that makes all the start places count
      this.drawing.getBoundingClientRect()
      frame.sprites.forEach((sprite, i) => {
        this.move(groups[i], sprite)
      })
      if (frame.hop || frame.hopIds?.length) this.later(() => this.hop(frame), 800)
    }
    return motionTime(frame)
  }

  /** Takes away what the frame no longer holds. */
  private dismiss({ sprites, exits, exitDelay = 0 }: Frame): void {
    const staying = new Set(sprites.map(sprite => sprite.id))
    for (const [id, { group, sprite }] of this.nodes) {
      if (staying.has(id)) continue
      const remove = () => {
        group.remove()
        this.nodes.delete(id)
      }
      const exit = exits?.[id]
      if (!exit) {
        remove()
        continue
      }
      group.style.transition = `transform 1000ms ease-in ${exitDelay * (Number(id.replace(/\D/g, "")) % 10)}ms`
      this.place(group, sprite, exit.x, exit.y)
      this.later(remove, 1500 + 10 * exitDelay)
    }
  }

  /** Puts a sprite where its motion begins. */
  private enter(sprite: Sprite, animate: boolean): SVGGElement {
    let group = this.nodes.get(sprite.id)?.group
    if (!group) {
      group = this.make(sprite)
      const from = animate && sprite.t === "apple" ? sprite.from : undefined
      const { x, y } = from ?? sprite
      this.place(group, sprite, x, y)
      if (animate && !from && sprite.t !== "basket") group.style.opacity = "0"
      if (sprite.t === "basket") this.drawing.prepend(group)
      else this.drawing.append(group)
    }
    this.nodes.set(sprite.id, { group, sprite })
    if (sprite.t === "text") this.write(group, sprite, (animate && sprite.seq?.[0]) || sprite.text)
    return group
  }

  private move(group: SVGGElement, sprite: Sprite): void {
    if (sprite.t === "basket") return
    const { style } = group
    const delay = sprite.delay ?? 0
    style.transition = `transform 700ms ease-in-out ${delay}ms, opacity 250ms ${delay}ms`
    this.place(group, sprite, sprite.x, sprite.y)
    const appear = sprite.t === "text" ? sprite.appear : undefined
    style.opacity = appear === undefined ? "1" : "0"
    if (appear !== undefined)
      this.later(() => {
        style.transition = "opacity 200ms"
        style.opacity = "1"
      }, appear)
    if (sprite.t === "text")
      sprite.seq?.forEach((value, i) => {
        this.later(() => this.write(group, sprite, value), i * beat(sprite))
      })
  }

  private hop({ hop, hopIds }: Frame): void {
    for (const [id, { group, sprite }] of this.nodes)
      if (sprite.t === "apple" && (hop || hopIds?.includes(id)))
        group.animate(
          { translate: ["0 0", `0 ${-0.9 * sprite.r}px`, "0 0"] },
          { duration: 420, easing: "ease-in-out" },
        )
  }
}
