import { nameOf } from "./facts.ts"
import { ldRingToPath, ldRot, ldTurn, nameLift } from "./geometry.ts"
import { G } from "./state.ts"

export const LD_COLORS = ["#ef8a62", "#f6d365", "#8fd16f", "#f29cc4", "#b79df0", "#6fd0b6", "#d9b27c"]

function drawCountries(pen: CanvasRenderingContext2D): void {
  const { cx, cy, R } = G
  const turn = ldRot()
  G.paths = []
  for (const { i, c, cv, rad, rings } of G.geo) {
    const [x, y, z] = ldTurn(cv, turn)
    const behind = z < -Math.sin(Math.min(rad, Math.PI / 2))
    const beside = (Math.abs(x) - rad) * R > cx + 2 || (Math.abs(y) - rad) * R > cy + 2
    if (behind || beside) continue
    const path = new Path2D()
    if (!rings.filter(ring => ldRingToPath(path, ring, turn)).length) continue
    G.paths.push({ i, path })
    pen.fillStyle = i === G.sel ? "#fff6c8" : LD_COLORS[c.c % 7]
    pen.fill(path, "evenodd")
    pen.stroke(path)
  }
  // last, so that no neighbour covers half of it
  const chosen = G.paths.find(({ i }) => i === G.sel)
  if (!chosen) return
  pen.lineJoin = "round"
  pen.lineWidth = 3
  pen.strokeStyle = "#ffb300"
  pen.stroke(chosen.path)
}

function drawName(pen: CanvasRenderingContext2D): void {
  if (G.sel < 0) return
  const chosen = G.geo[G.sel]
  const [x, y, z] = ldTurn(chosen.cv, ldRot())
  if (z <= 0.1) return
  const name = [nameOf(G.sel), G.cx + G.R * x, G.cy - G.R * y - nameLift(chosen), G.w - 16] as const
  pen.font = '800 15px "Nunito Variable", sans-serif'
  pen.textAlign = "center"
  pen.textBaseline = "middle"
  pen.lineJoin = "round"
  pen.lineWidth = 4
  pen.strokeStyle = "rgba(20,30,60,.9)"
  pen.strokeText(...name)
  pen.fillStyle = "#fff"
  pen.fillText(...name)
}

export function ldDrawGlobe(): void {
  const { ctx: pen, cx, cy, R } = G
  if (!pen) return
  const disc = new Path2D()
  disc.arc(cx, cy, R, 0, 2 * Math.PI)
  const fillDisc = (run: CanvasGradient, from: string, to: string) => {
    run.addColorStop(0, from)
    run.addColorStop(1, to)
    pen.fillStyle = run
    pen.fill(disc)
  }
  pen.clearRect(0, 0, G.w, G.h)
  fillDisc(pen.createRadialGradient(cx - 0.35 * R, cy - 0.4 * R, 0.1 * R, cx, cy, R), "#4b95e0", "#1d5aa6")
  pen.save()
  pen.clip(disc)
  pen.lineWidth = 0.8
  pen.lineJoin = "bevel"
  pen.strokeStyle = "rgba(30,50,90,.55)"
  drawCountries(pen)
  pen.restore()
  fillDisc(pen.createRadialGradient(cx, cy, 0.6 * R, cx, cy, R), "rgba(0,10,40,0)", "rgba(0,10,40,.38)")
  drawName(pen)
}

/** The country drawn at that place of the surface, or -1 for the sea. */
export function ldCountryAt(x: number, y: number): number {
  const { canvas, ctx: pen } = G
  if (!canvas || !pen) return -1
  // the test scales the path, but not the point
  const point = [(x * canvas.width) / G.w, (y * canvas.height) / G.h] as const
  return G.paths.findLast(({ path }) => pen.isPointInPath(path, ...point, "evenodd"))?.i ?? -1
}
