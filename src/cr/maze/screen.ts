import { element, html } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { onPress } from "../../shell/widgets.ts"
import { crAnswered } from "../answer.ts"
import { crCanvas } from "../canvas.ts"
import { crSeed } from "../chance.ts"
import type { Icon } from "../icons.ts"
import { boxWith, crBoardSize, crBtn, crStatus, freshPage, toolButton } from "../page.ts"
import { begin, crEntry, crFinish, crLater } from "../session.ts"
import { CR } from "../store.ts"
import { crLabel, crt } from "../texts.ts"
import { sizeWord, taskLine, taskPicture } from "./draw.ts"
import { CR_HDR, crMazeDims, crMazeLayout } from "./layout.ts"
import { crSame, crThemeOk, extend, MazePuzzle, type Square } from "./rules.ts"
import { currentMaze, type MazeSession } from "./state.ts"
import {
  beginPan,
  centreOn,
  crMazeBarHit,
  crMazeBarTo,
  crMazeCell,
  crMazeFollow,
  crMazeFs,
  crMazePlacePad,
  crMazeRedraw,
  crMazeRefit,
  crMazeSetView,
  crMazeZoom,
  fingerZoom,
  mazePoint,
  panTo,
  squareAt,
} from "./view.ts"

export const ARROWS = { up: [0, -1], left: [-1, 0], down: [0, 1], right: [1, 0] } as const

const ZOOM_STEP = 1.4

function unsolved(): MazeSession | null {
  const s = currentMaze()
  return s && !s.solved ? s : null
}

export function crMazeStart(themeArg: string): void {
  if (!CR.themes.has(themeArg) && !CR.themeOrder.some(crThemeOk)) return
  freshPage("maze")
  addButtons()
  const frame = { full: S.cr.mazeFull !== false, pad: arrowPad(), hdr: CR_HDR, res: 0, resR: 0 }
  crMazePlacePad(frame)
  const { hdr, res, resR } = frame
  const [W, H] = crBoardSize()
  const p = new MazePuzzle(
    S.cr.diff,
    themeArg,
    crSeed(),
    crMazeDims(S.cr.diff, W - 8 - resR, H - hdr - 8 - res),
  )
  const L = crMazeLayout(W, H, p, null, res, hdr, resR)
  begin<MazeSession>({
    kind: "maze",
    themeArg,
    p,
    ...frame,
    // the first refit brings the real canvas
    ...crCanvas(1, 1),
    fit: "",
    touch: { start: crMazeDown, move: crMazeMove, end: crMazeUp },
    W,
    H,
    L,
    view: { z: fingerZoom(L), ...centreOn(p.start, p) },
    path: [],
    showRoute: false,
    hintCells: [],
    drawing: false,
    gestureStart: 0,
    lastPt: null,
    wrong: 0,
    hint: false,
    answer: false,
    solved: false,
    ended: false,
    bar: null,
    panning: null,
    arrowTimer: null,
    hintTimer: null,
    gestures: [],
    t0: performance.now(),
    again: () => crMazeStart(themeArg),
    refit: crMazeRefit,
  })
  $("crFsBar").querySelector(".crtask")!.append(taskPicture(p))
  $("crTitle2").textContent = crLabel(CR.themeName.get(p.themeKey))
  crStatus(taskLine(p))
  crMazeRefit()
}

function addButtons(): void {
  const zoom: [Icon, string, () => void][] = [
    ["larger", "btn.zoomin", () => crMazeZoom(ZOOM_STEP)],
    ["smaller", "btn.zoomout", () => crMazeZoom(1 / ZOOM_STEP)],
  ]
  crBtn(crt("btn.clear"), "", eraseAll, "eraser")
  crBtn(crt("btn.hint"), "", showHint, "hint")
  crBtn(crt("btn.hint.show"), "", showAnswer, "answer")
  for (const [icon, label, action] of zoom) crBtn(crt(label), "crsign", action, icon)
  crBtn(crt("btn.fullscreen"), "", () => crMazeFs(true), "full")
  const exit: (typeof zoom)[0] = ["close", "btn.exitfull", () => crMazeFs(false)]
  const buttons = [exit, ...zoom].map(([icon, label, action]) => {
    const button = toolButton("mbtn crfsb crsign", icon, crt(label))
    onPress(button, action)
    return button
  })
  buttons[0].toggleAttribute("data-closes", true)
  $("crFsBar").append(boxWith("crfsbtns", [boxWith("crtask", []), ...buttons]))
}

function arrowPad(): HTMLElement {
  let stopRepeat = () => {}
  let finger = -1
  const [up, ...below] = Object.entries(ARROWS).map(([way, [dx, dy]]) => {
    const button = toolButton("mbtn crsign", way as Icon, crt(`btn.${way}`))
    const stepAndGoOn = (ms: number) => {
      crMazeArrow(dx, dy)
      if (unsolved()) stopRepeat = crLater(() => stepAndGoOn(150), ms)
    }
    button.onpointerdown = event => {
      event.preventDefault()
      // a touch is held by its button, which would then never see it slide off
      button.releasePointerCapture(event.pointerId)
      stopRepeat()
      finger = event.pointerId
      SFX.tick()
      stepAndGoOn(350)
    }
    // a key or a screen reader presses it without a pointer
    button.onclick = event => {
      if (event.detail === 0 && event.isTrusted) crMazeArrow(dx, dy)
    }
    button.onpointerup =
      button.onpointerleave =
      button.onpointercancel =
        event => {
          if (event.pointerId === finger) stopRepeat()
        }
    return button
  })
  const gap = () => element(html`<i></i>`)
  return boxWith("crdpad", [gap(), up, gap(), ...below])
}

function eraseAll(): void {
  if (!unsolved()?.path.length) return
  crMazeUp()
  const s = currentMaze()!
  s.path = []
  s.gestures.push({ r: "clear" })
  crMazeRedraw()
}

function showHint(): void {
  const s = unsolved()
  if (!s) return
  // a burst of arrows still under way comes first in the replay
  crMazeUp()
  s.hint = true
  s.gestures.push({ r: "hint" })
  s.hintCells = s.p.hintFor(s.path)
  // it costs stars, so it is brought into sight
  Object.assign(s.view, centreOn(s.hintCells[0], s.p))
  crMazeSetView()
  s.hintTimer?.()
  s.hintTimer = crLater(() => {
    s.hintCells = []
    crMazeRedraw()
  }, 2500)
}

function showAnswer(): void {
  const s = unsolved()
  if (!s) return
  crMazeUp()
  s.hint = s.answer = s.showRoute = s.solved = true
  s.gestures.push({ r: "answer" })
  // the whole way is the answer
  s.view.z = 1
  crMazeSetView()
  crMazeEnd()
}

export function crMazeStep(c: Square): void {
  const s = unsolved()
  if (!s?.path.length) return
  if (extend(s.p, s.path, c)) s.wrong++
  s.solved = s.p.isSolved(s.path)
}

function afterSteps(s: MazeSession): void {
  crMazeFollow()
  crMazeRedraw()
  if (s.solved) crMazeUp()
}

export function crMazeDown(event: PointerEvent): boolean {
  const s = unsolved()
  if (!s) return false
  const bar = crMazeBarHit(event)
  const c = bar ? null : crMazeCell(event)
  const at = (s.path.length ? s.path : [s.p.start, s.p.goal]).findIndex(one => c && crSame(one, c))
  if (at < 0 && s.view.z <= 1) return false
  crMazeUp()
  if (c && at >= 0) {
    s.path = s.path.length ? s.path.slice(0, at + 1) : [c]
    s.drawing = true
    s.gestureStart = s.path.length
    s.lastPt = mazePoint(event)
    crMazeRedraw()
  } else if (bar) crMazeBarTo((s.bar = bar), event)
  else beginPan(event)
  return true
}

export function crMazeMove(event: PointerEvent): void {
  const s = unsolved()
  if (s?.bar) crMazeBarTo(s.bar, event)
  else if (s?.panning) panTo(event)
  else if (s?.drawing && s.lastPt) {
    const [x0, y0] = s.lastPt
    const [x, y] = (s.lastPt = mazePoint(event))
    const steps = Math.max(1, Math.ceil(Math.hypot(x - x0, y - y0) / (s.L.cell / 3)))
    for (let i = 1; i <= steps; i++) {
      const c = squareAt([x0 + ((x - x0) * i) / steps, y0 + ((y - y0) * i) / steps])
      if (c) crMazeStep(c)
    }
    afterSteps(s)
  }
}

export function crMazeArrow(dx: number, dy: number): void {
  const s = unsolved()
  if (!s) return
  if (!s.path.length) s.path = [s.p.start]
  if (!s.drawing) s.gestureStart = s.path.length
  s.drawing = true
  // a finger that rests on the maze would pull it back
  s.lastPt = s.panning = s.bar = null
  const [x, y] = s.path.at(-1)!
  crMazeStep([x + dx, y + dy])
  s.arrowTimer?.()
  s.arrowTimer = crLater(crMazeUp, 900)
  afterSteps(s)
}

/** Ends the stroke under way, a finger's or the arrows'. */
export function crMazeUp(): void {
  const s = currentMaze()
  if (!s || s.ended) return
  s.arrowTimer?.()
  s.lastPt = s.panning = s.bar = s.arrowTimer = null
  if (s.drawing && (s.solved || s.path.length !== s.gestureStart))
    s.gestures.push({ r: "path", path: [...s.path] })
  s.drawing = false
  if (s.solved) crMazeEnd()
}

export function crMazeEnd(): void {
  const s = currentMaze()
  if (!s || s.ended) return
  s.ended = true
  const { p, wrong, gestures } = s
  const stars = p.starsFor(wrong, s.hint)
  const data = { theme: p.themeKey, diff: p.difficulty, seed: p.seed, dims: p.dims, gestures, stars, wrong }
  const text = `${crt("win.bravo")} ${crt("win.line", s.path.length, sizeWord(p), stars)}`
  const entry = crEntry("maze", crLabel(CR.themeName.get(p.themeKey)), { stars, wrong }, data)
  crStatus(s.answer ? crt("win.answer") : text)
  if (s.answer) crAnswered("maze", stars, entry)
  else crFinish("maze", stars, text, entry)
}
