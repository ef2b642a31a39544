import { clamp } from "../../kit/numbers.ts"
import type { XvConductor } from "./conductor.ts"

/** Seeking makes a film stutter, so a smaller drift is left alone, and a running film is seldom sought. */
const DRIFT_S = 0.4
const SEEK_PAUSE_MS = 1500

const soughtAt = new WeakMap<HTMLVideoElement, number>()

function follow(film: HTMLVideoElement, wanted: number, rate: number, now: number): void {
  if (film.playbackRate !== rate) film.playbackRate = rate
  const ahead = film.currentTime - wanted
  const starts = film.ended ? ahead > DRIFT_S : film.paused
  const drifts = !film.ended && Math.abs(ahead) > DRIFT_S && now - (soughtAt.get(film) ?? 0) > SEEK_PAUSE_MS
  if (!starts && !drifts) return
  soughtAt.set(film, now)
  film.currentTime = wanted
  // after a refusal the next tick tries again
  if (starts) film.play().catch(() => {})
}

/** Keeps the films of filmed scenes in step with the reading: the page's recording is their clock. */
export function xvVideoTick(films: Iterable<HTMLVideoElement>, cond: XvConductor): void {
  const { state, _phase, _snd, engine } = cond
  const read = state === "playing" && _phase === "page" && _snd
  for (const film of films) {
    if (!film.muted) film.volume = engine.vol.speech / 100
    if (read && Number(film.dataset.page) === cond.currentPages()[cond._pi])
      follow(film, read.position() / 1000, clamp(engine.speed / 100, 0.25, 4), cond.now())
    else if (!film.paused && (state !== "playing" || (_phase !== "page" && film.ended))) film.pause()
    if (state === "idle" && film.currentTime > 0.05) film.currentTime = 0
  }
}
