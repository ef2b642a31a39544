/* The clock of a run. It decides how many steps are taken, never how long one is. */
import { draw, element, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { withSigns } from "../shell/signs.ts"
import { onPress } from "../shell/widgets.ts"
import { slControls, slHint } from "./controls.ts"
import { slFilmEnd } from "./film.ts"
import { SLF, slFilmAbort, slFilmOk, startRecording } from "./recorder.ts"
import { SL_DT, slStartRun, slStep, slSummary, slSummaryThings } from "./run.ts"
import { SLS } from "./sounds.ts"
import { slRender } from "./stage.ts"
import { SL, slClone } from "./state.ts"
import { slt } from "./texts.ts"

const TICK_MS = 33
/** After a stall the run goes on where it was, instead of jumping. */
const MOST_SECONDS = 0.2
const MOST_STEPS = 12
const BANNER_MS = 900

export function slRun(): void {
  if (!SL.world) return
  if (!SLF.starting) slFilmAbort()
  SL.sim = slStartRun(SL.world, slClone(SL.dinos))
  SL.mode = "run"
  SL.sel = -1
  SL.clouds = []
  SL.evIdx = SL.acc = SL.endAt = 0
  SL.last = performance.now()
  show("slBanner", false)
  slControls()
  SL.timer.stop()
  SL.timer.every(TICK_MS, slTick)
  slTick()
}

/** A run is fixed by its world and items, so the film is simply the same run again. */
export function slFilm(): void {
  // a film that is being closed will show in a moment
  if (!SL.view || SLF.rec) return
  if (!startRecording(SL.view)) {
    slHint(slt("film_none"))
    return
  }
  SLF.starting = true
  slRun()
  SLF.starting = false
}

export function slHandleEvents(): void {
  if (!SL.sim) return
  const { events, tick } = SL.sim
  while (SL.evIdx < events.length) {
    const { e, c, x = 0, y = 0 } = events[SL.evIdx++]
    if (e === "poof") SL.clouds.push({ x, y, t0: tick * SL_DT })
    if (e === "sink") SLS[c === "w" ? "water" : c === "l" ? "lava" : "sand"]()
    else if (e !== "gone" && e !== "done") SLS[e]()
  }
}

export function slTick(): void {
  const run = SL.sim
  if (SL.mode !== "run" || !run) return
  const now = performance.now()
  SL.acc += Math.min(MOST_SECONDS, (now - SL.last) / 1000) * SL.speed
  SL.last = now
  for (let steps = 0; SL.acc >= SL_DT && !run.done && steps < MOST_STEPS; steps++) {
    slStep(run)
    SL.acc -= SL_DT
    slHandleEvents()
  }
  const time = run.tick * SL_DT + SL.acc
  const clouds = SL.clouds.map(({ x, y, t0 }) => ({ x, y, p: time - t0 })).filter(({ p }) => p < 1)
  slRender(clouds, run.done ? run.tick * SL_DT : time)
  if (!run.done) return
  SL.endAt ||= now + BANNER_MS / SL.speed
  if (now >= SL.endAt && !clouds.length) slFinish()
}

function bannerButton(label: string, action: () => void, go = false): HTMLElement {
  const button = element(html`<button type="button" class="mbtn ${go && "go"}">${withSigns(label)}</button>`)
  onPress(button, action)
  return button
}

export function slFinish(): void {
  if (!SL.sim) return
  SL.timer.stop()
  slFilmEnd()
  SLS.done()
  const lines = Object.entries({ ...slSummary(SL.sim), ...slSummaryThings(SL.sim) })
    .filter(([, n]) => n > 0)
    .map(([what, n]) => slt(`sum_${what}`, { n }))
  const empty = !lines.length
  if (empty) lines.push(slt("sum_none"))
  draw(
    $("slBanner"),
    html`<h2 class="slbh">${slt("done_title")}</h2>
      <div class="slbl scrolls">${lines.map(line => html`<p>${withSigns(line)}</p>`)}</div>
      <div class="slbb"></div>`,
  )
  $("slBanner").lastElementChild!.append(
    // whoever can't read follows the green one, and an empty world would just end again
    bannerButton(`▶ ${slt("sl_again")}`, slRun, !empty),
    bannerButton(`✎ ${slt("sl_edit")}`, slStopRun, empty),
    ...(slFilmOk() ? [bannerButton(`🎬 ${slt("sl_film")}`, slFilm)] : []),
  )
  show("slBanner")
}

/** Ends run, film and banner, and draws nothing. */
export function dropRun(): void {
  slFilmAbort()
  SL.timer.stop()
  SL.mode = "edit"
  SL.sim = null
  SL.clouds = []
  show("slBanner", false)
}

export function slStopRun(): void {
  dropRun()
  slControls()
  slRender()
}
