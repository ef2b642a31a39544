/*
 * The rules of a run. It goes by fixed steps, and times are compared as sums of steps, so the same world and
 * items tell the same story on every device and at every speed.
 */
import { clamp } from "../kit/numbers.ts"
import { type Dino, flies, type ItemKey, isDino, SL_THINGS, SL_TYPES, type SlItem } from "./kinds.ts"
import { SL_SOLID, type SlWorld, slCell } from "./world.ts"

export const SL_DT = 1 / 30
export const SL_MAX_TICKS = 30 * 150
export const SL_POOF_TIME = 0.45
/** By cell letter: the seconds until a dinosaur is gone. */
export const SL_SINK: Record<string, number> = { c: 0.9, w: 2.6, q: 4.4, l: 3.2 }
export const SL_ROCKET_COUNT = 1.6
export const SL_ROCKET_STAGGER = 0.3
export const SL_ROCKET_SMOKE = 0.9
export const SL_ROCKET_ACC = 5.0
export const SL_FW_START = 0.4
export const SL_FW_STAGGER = 0.35
export const SL_FW_SHOOT = 0.65
export const SL_FW_BURST = 1.5
export const SL_FW_ROUNDS = 3

type DinoState = "walk" | "stop" | "fall" | "sink" | "poof" | "up" | "gone"
type State = "idle" | DinoState | "ready" | "lift" | "shoot" | "burst"

/** An item in motion. */
export interface SlEntity {
  i: number
  t: ItemKey
  /** Between its feet. */
  x: number
  y: number
  d: number
  st: State
  /** Seconds in this state; a rocket's count from the start of the run. */
  tm: number
  /** The letter of what swallows it. */
  hz: string
  vy: number
  /** A rocket's or launcher's number among its kind, its first y, and when it goes off. */
  k: number
  y0: number
  go: number
  /** A rocket's rider, and whether its engine is lit. */
  r: Dino | ""
  ig: boolean
  /** A launcher's burst shells, and where the current one bursts. */
  rd: number
  bx: number
  by: number
}

type DinoEntity = SlEntity & { t: Dino }

export interface SlEvent {
  tick: number
  e: "bonk" | "fall" | "sink" | "poof" | "gone" | "ignite" | "launch" | "shoot" | "burst" | "done"
  i: number
  /** The cell's letter, or "R" for a waiting rocket. */
  c?: string
  /** The other one of a collision. */
  j?: number
  x?: number
  y?: number
  r?: string
  rd?: number
}

export interface SlRun {
  world: SlWorld
  ents: SlEntity[]
  tick: number
  events: SlEvent[]
  done: boolean
}

const isDinoEntity = (one: SlEntity): one is DinoEntity => isDino(one.t)

/** An item as it stands before a run. */
export function idleEntity({ t, x: cx, y: cy, d, r }: SlItem, i: number): SlEntity {
  const [x, y] = [cx + 0.5, cy + 0.5]
  const thing = { k: 0, y0: y, go: 0, r: isDino(r) ? r : ("" as const), ig: false, rd: 0, bx: 0, by: 0 }
  return { i, t, x, y, d: d >= 0 ? 1 : -1, st: "idle", tm: 0, hz: "", vy: 0, ...thing }
}

export function slStartRun(world: SlWorld, items: readonly SlItem[]): SlRun {
  const ents = items.map((item, i): SlEntity => {
    if (isDino(item.t)) return { ...idleEntity(item, i), st: "walk" }
    const k = items.slice(0, i).filter(other => other.t === item.t).length
    const go = item.t === "rocket" ? SL_ROCKET_COUNT + SL_ROCKET_STAGGER * k : SL_FW_START + SL_FW_STAGGER * k
    return { ...idleEntity(item, i), st: "ready", k, go }
  })
  return { world, ents, tick: 0, events: [], done: false }
}

export function slEv(run: SlRun, e: SlEvent["e"], i: number, more: Partial<SlEvent> = {}): void {
  run.events.push({ tick: run.tick, e, i, ...more })
}

function become(one: SlEntity, st: State): void {
  one.st = st
  one.tm = 0
}

function leave(run: SlRun, one: SlEntity): void {
  one.st = "gone"
  slEv(run, "gone", one.i)
}

/** The letter of what stands in the way on that cell, if anything does. */
function obstacle(run: SlRun, swims: boolean, cx: number, cy: number): string | undefined {
  const c = slCell(run.world, cx, cy)
  if (swims) return c === "w" ? undefined : c
  if (SL_SOLID.includes(c)) return c
  const waitsThere = ({ t, st, x, y }: SlEntity) =>
    t === "rocket" && st === "ready" && Math.floor(x) === cx && Math.floor(y) === cy
  return run.ents.some(waitsThere) ? "R" : undefined
}

function walk(run: SlRun, dino: DinoEntity): void {
  const { kind, size, speed } = SL_TYPES[dino.t]
  const nx = dino.x + dino.d * speed * SL_DT
  if (kind === "fly") {
    dino.x = nx
    if (nx < -size || nx > run.world.cols + size) leave(run, dino)
    return
  }
  const row = Math.floor(dino.y)
  const ahead = Math.floor(nx + dino.d * size * 0.34)
  const c = obstacle(run, kind === "swim", ahead, row)
  if (c) {
    dino.x = dino.d > 0 ? ahead - size * 0.34 - 0.000001 : ahead + 1 + size * 0.34 + 0.000001
    become(dino, "stop")
    slEv(run, "bonk", dino.i, { c })
    return
  }
  dino.x = nx
  const under = slCell(run.world, Math.floor(nx), row)
  if (kind === "walk" && under in SL_SINK) {
    const ending = under === "c" ? "fall" : "sink"
    become(dino, ending)
    dino.hz = under
    slEv(run, ending, dino.i, { c: under })
  }
}

function moveDino(run: SlRun, dino: DinoEntity): void {
  if (dino.st === "walk") walk(run, dino)
  else if (dino.st === "fall" || dino.st === "sink") {
    if (dino.tm >= SL_SINK[dino.hz]) leave(run, dino)
  } else if (dino.st === "poof" && dino.tm >= SL_POOF_TIME) {
    become(dino, "up")
    dino.vy = -2.0
  } else if (dino.st === "up") {
    dino.vy -= 40.0 * SL_DT
    dino.y += dino.vy * SL_DT
    if (dino.y < -SL_TYPES[dino.t].size * 1.2) leave(run, dino)
  }
}

export const slRocketY = (y0: number, tm: number, go: number): number =>
  tm <= go ? y0 : y0 - 0.5 * SL_ROCKET_ACC * ((tm - go) * (tm - go))

function moveRocket(run: SlRun, rocket: SlEntity): void {
  if (rocket.st === "ready") {
    if (!rocket.ig && rocket.tm >= rocket.go - SL_ROCKET_SMOKE) {
      rocket.ig = true
      slEv(run, "ignite", rocket.i)
    }
    if (rocket.tm >= rocket.go) {
      rocket.st = "lift"
      slEv(run, "launch", rocket.i, { r: rocket.r })
    }
  } else if (rocket.st === "lift") {
    rocket.y = slRocketY(rocket.y0, rocket.tm, rocket.go)
    if (rocket.y < -(SL_THINGS.rocket.hh + 0.4)) leave(run, rocket)
  }
}

export function slFwShoot(run: SlRun, launcher: SlEntity): void {
  const { k, rd, x, y } = launcher
  become(launcher, "shoot")
  launcher.bx = clamp(x + (((2 * k + 3 * rd) % 5) - 2) * 0.9, 1.0, run.world.cols - 1.0)
  launcher.by = Math.max(1.5, y - (4.0 + ((rd + k) % 3) * 1.3))
  slEv(run, "shoot", launcher.i, { rd })
}

function moveLauncher(run: SlRun, launcher: SlEntity): void {
  const { st, tm } = launcher
  if (st === "ready" && tm >= launcher.go) slFwShoot(run, launcher)
  else if (st === "shoot" && tm >= SL_FW_SHOOT) {
    become(launcher, "burst")
    slEv(run, "burst", launcher.i, { rd: launcher.rd, x: launcher.bx, y: launcher.by })
  } else if (st === "burst" && tm >= SL_FW_BURST) {
    if (++launcher.rd >= SL_FW_ROUNDS) become(launcher, "stop")
    else slFwShoot(run, launcher)
  }
}

const exposed = ({ st }: SlEntity) => st === "walk" || st === "stop"

const meet = (a: DinoEntity, b: DinoEntity) =>
  flies(a.t) === flies(b.t) &&
  Math.abs(a.x - b.x) < (SL_TYPES[a.t].size + SL_TYPES[b.t].size) * 0.36 &&
  Math.abs(a.y - b.y) < 0.9

function collide(run: SlRun): void {
  const dinos = run.ents.filter(isDinoEntity)
  for (const a of dinos) {
    const b = exposed(a) && dinos.find(other => other.i > a.i && exposed(other) && meet(a, other))
    if (!b) continue
    become(a, "poof")
    become(b, "poof")
    slEv(run, "poof", a.i, { j: b.i, x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
  }
}

export function slStep(run: SlRun): void {
  if (run.done) return
  run.tick++
  for (const one of run.ents) {
    one.tm += SL_DT
    if (isDinoEntity(one)) moveDino(run, one)
    else if (one.t === "rocket") moveRocket(run, one)
    else moveLauncher(run, one)
  }
  collide(run)
  if (run.tick >= SL_MAX_TICKS || run.ents.every(({ st }) => st === "stop" || st === "gone")) {
    run.done = true
    slEv(run, "done", -1)
  }
}

const ENDINGS = { bonk: "stopped", poof: "cloud", fall: "fell", sink: "sank" } as const

/** Each dinosaur counts once, by the first thing that happened to it. */
export function slSummary({ ents, events }: SlRun) {
  const counts = { stopped: 0, cloud: 0, fell: 0, sank: 0, flew: 0 }
  for (const { i } of ents.filter(isDinoEntity)) {
    const first = events.find(event => event.e in ENDINGS && (event.i === i || event.j === i))
    counts[first ? ENDINGS[first.e as keyof typeof ENDINGS] : "flew"]++
  }
  return counts
}

export function slSummaryThings({ ents }: SlRun) {
  const rockets = ents.filter(({ t }) => t === "rocket")
  return {
    rockets: rockets.length,
    riders: rockets.filter(({ r }) => r).length,
    fireworks: ents.filter(({ t }) => t === "fireworks").length,
  }
}
