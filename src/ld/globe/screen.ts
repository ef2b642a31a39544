import { sizeCanvas } from "../../kit/canvas.ts"
import { onDrag } from "../../kit/drag.ts"
import { draw } from "../../kit/markup.ts"
import { clamp } from "../../kit/numbers.ts"
import { $, onClick } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { withDrawings } from "../../shell/emoji.ts"
import { onResize } from "../../shell/screens.ts"
import { SFX } from "../../shell/sound.ts"
import { ldt } from "../texts.ts"
import { ldTalkButton } from "../voice.ts"
import { ldRenderCard, ldSelect } from "./card.ts"
import { ldCountryAt, ldDrawGlobe } from "./draw.ts"
import { ldGeoInit } from "./geometry.ts"
import { advance, drag, fling, press, release } from "./motion.ts"
import { G } from "./state.ts"

export function ldGlobeSize(): void {
  if (!G.canvas) return
  const { clientWidth, clientHeight } = $("ldGlobeBox")
  // held sideways the card stands beside the globe, which then has the whole height
  const room = innerWidth > innerHeight ? clientHeight : Math.round(0.46 * innerHeight)
  G.w = clamp(clientWidth || 360, 220, 620)
  G.h = clamp(room, 200, G.w)
  G.ctx = sizeCanvas(G.canvas, G.w, G.h, 2)
  G.cx = G.w / 2
  G.cy = G.h / 2
  G.R = (Math.min(G.w, G.h) / 2) * 0.95 * G.zoom
  G.dirty = true
}

export function ldFrame(): void {
  G.raf = 0
  if (!G.running) return
  advance()
  if (G.dirty) ldDrawGlobe()
  G.dirty = false
  G.raf = requestAnimationFrame(ldFrame)
}

/** The loop runs for as long as the screen is on show. */
export function ldGlobeStart(): void {
  if (!G.canvas) return
  G.running = true
  G.raf ||= requestAnimationFrame(ldFrame)
}

export function ldGlobeStop(): void {
  cancelAnimationFrame(G.raf)
  change(G, { running: false, raf: 0, down: null })
}

export function ldSpin(): void {
  SFX.click()
  fling()
}

export function ldZoom(factor: number): void {
  SFX.click()
  G.zoom = clamp(G.zoom * factor, 1, 4)
  ldGlobeSize()
}

export function ldGlobeEnter(): void {
  ldGeoInit()
  G.canvas = $<HTMLCanvasElement>("ldCanvas")
  $("ldGTitle").textContent = ldt("ld_globe_title")
  draw($("ldSpin"), withDrawings(`🔄 ${ldt("ld_spin")}`))
  ldTalkButton("ldGTalk")
  if (!G.started) change(G, { lon: 12, lat: 30, auto: true, started: true })
  ldGlobeSize()
  ldRenderCard()
  ldGlobeStart()
}

export function wireGlobe(): void {
  const canvas = $("ldCanvas")
  const pointer = ({ clientX, clientY }: PointerEvent) => {
    const { left, top } = canvas.getBoundingClientRect()
    return [clientX - left, clientY - top] as const
  }
  onDrag(canvas, {
    start(event) {
      press(...pointer(event))
      return true
    },
    move: event => drag(...pointer(event)),
    end(lift) {
      const tap = release()
      if (!tap || !lift) return
      SFX.click()
      ldDrawGlobe()
      ldSelect(ldCountryAt(...tap), true)
    },
  })
  onClick("ldSpin", ldSpin)
  onClick("ldZoomIn", () => ldZoom(1.4))
  onClick("ldZoomOut", () => ldZoom(1 / 1.4))
  onResize("ldglobe", ldGlobeSize)
}
