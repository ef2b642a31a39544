/** Count: walks through a range and says each value. The range may be vast, so its values are never listed. */

import { draw, html } from "../kit/markup.ts"
import { clamp } from "../kit/numbers.ts"
import { $, light } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { laterOn } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { chip, onPress } from "../shell/widgets.ts"
import { BESIDE_BELOW, BLOCKS_BELOW, suBlocksSvg } from "./blocks.ts"
import { suGroupDigits, suParse, worthOf } from "./digits.ts"
import type { Seg } from "./lang/segs.ts"
import { MOST, saveVisit, unsaved } from "./record.ts"
import { suNl, sut } from "./texts.ts"
import { suSay, suStop } from "./voice.ts"
import { lightNumber, suDigitSize, suDigits, suLightDigits, suLightWord, suWords } from "./widgets.ts"

/** Label, from, to and step. */
export const SU_PRESETS = [
  ["1–10", 1, 10, 1],
  ["0–20", 0, 20, 1],
  ["1–100", 1, 100, 1],
  ["by", 2, 20, 2],
  ["by", 5, 100, 5],
  ["by", 10, 100, 10],
  ["by", 100, 1000, 100],
  ["by", 1000, 10000, 1000],
  ["down", 20, 0, 1],
] as const

/** A phone held upright shows so many ranges; the others lie in the fold. */
const IN_SIGHT = 3
/** Elsewhere there is room for all, and nothing is folded (`style.css` asks the same). */
const room = () => matchMedia("(orientation: landscape), (min-width: 560px)")

const PAUSES = [0, 700, 1500, 3000]
const INPUTS = [
  ["sucFrom", "from"],
  ["sucTo", "to"],
  ["sucStep", "step"],
] as const

export const SUC = {
  idx: 0,
  playing: false,
  /** Cancels the pending step of the play loop. */
  job: null as (() => void) | null,
  segs: [] as Seg[],
  /** Nothing has been said since the range was set or Count was entered. */
  fresh: true,
  log: [] as number[],
  ...unsaved(),
}

export const sucRange = (): [number, number, number] => [S.su.from, S.su.to, Math.max(1, S.su.step)]

export function sucCount(): number {
  const [from, to, step] = sucRange()
  return Math.floor(Math.abs(to - from) / step) + 1
}

export function sucValue(i: number): number {
  const [from, to, step] = sucRange()
  return from + (to < from ? -i : i) * step
}

function option(label: string, on: boolean, change: () => void): HTMLElement {
  return chip(label, on, () => {
    change()
    saveSettings()
    drawOptions()
  })
}

function drawOptions(): void {
  const { su } = S
  const seconds = (ms: number) => sut("count.seconds", { n: (ms / 1000).toLocaleString(S.ui) })
  $("sucOpts").replaceChildren(
    option(sut("count.loop"), su.loop, () => (su.loop = !su.loop)),
    option(sut("count.blocks"), su.blocks, () => {
      su.blocks = !su.blocks
      sucRedraw()
    }),
    ...PAUSES.map(ms =>
      option(`${sut("count.pause")} ${seconds(ms)}`, su.pause === ms, () => (su.pause = ms)),
    ),
  )
}

export function sucRenderControls(): void {
  const ranges = SU_PRESETS.map(([label, from, to, step]) => {
    const text =
      label === "by" || label === "down" ? sut(`count.${label}`, { n: suGroupDigits(step) }) : label
    return chip(text, false, () => {
      sucSetRange(from, to, step)
      sucPlay()
    })
  })
  $("sucPresets").replaceChildren(...ranges.slice(0, IN_SIGHT))
  $("sucRanges").replaceChildren(...ranges.slice(IN_SIGHT))
  drawOptions()
  $("sucMore").textContent = INPUTS.map(([, key]) => sut(`count.${key}`)).join(" / ")
  for (const [id, key] of INPUTS) $(`${id}L`).textContent = sut(`count.${key}`)
  drawRange()
  setPlaying(SUC.playing)
}

/** The chips stay: the tap that takes a typed number may have begun on one. */
function drawRange(): void {
  const chips = [...$("sucPresets").children, ...$("sucRanges").children]
  for (const [i, [, from, to, step]] of SU_PRESETS.entries())
    light(chips[i], S.su.from === from && S.su.to === to && S.su.step === step)
  for (const [id, key] of INPUTS) $<HTMLInputElement>(id).value = String(S.su[key])
}

function setPlaying(playing: boolean): void {
  SUC.playing = playing
  $("sucPlay").classList.toggle("i-pause", playing)
  $("sucPlay").setAttribute("aria-pressed", String(playing))
}

function cancelStep(): void {
  SUC.job?.()
  SUC.job = null
}

export function sucSetRange(a: number, b: number, st: number): void {
  change(S.su, { from: a, to: b, step: Math.max(1, st) })
  saveSettings()
  sucStop()
  SUC.fresh = true
  drawRange()
  sucShow(0, false)
}

export function sucReadInputs(): void {
  const [from, to, step] = INPUTS.map(([id, key]) =>
    Number(suParse($<HTMLInputElement>(id).value) ?? S.su[key]),
  )
  sucSetRange(from, to, step || S.su.step)
}

export function sucRedraw(): void {
  const board = $("sucBoard")
  if (!board.clientWidth) return
  const W = board.clientWidth - 16
  const value = sucValue(SUC.idx)
  const digits = String(value)
  suDigits($("sucDigits"), digits, suDigitSize(digits.length, W, board.clientHeight), sucOnDigit)
  suWords($("sucWords"), suNl().numberSegs(value))
  $("sucWritten").textContent = suNl().spelling(value)
  const area = $("sucBlocks")
  area.replaceChildren()
  area.classList.toggle("unused", !S.su.blocks)
  board.classList.toggle("beside", S.su.blocks && value < BESIDE_BELOW)
  if (!S.su.blocks) return
  if (value < BLOCKS_BELOW) draw(area, suBlocksSvg(value, W, Math.max(60, area.clientHeight)))
  else draw(area, html`<p class="sunote">${sut("count.too_big_blocks")}</p>`)
}

export function sucShow(i: number, speak: boolean): void {
  SUC.idx = clamp(i, 0, sucCount() - 1)
  const value = sucValue(SUC.idx)
  SUC.segs = suNl().numberSegs(value)
  sucRedraw()
  $("sucPos").textContent = sut("count.pos", { i: suGroupDigits(SUC.idx + 1), n: suGroupDigits(sucCount()) })
  if (!speak) return
  SUC.fresh = false
  if (SUC.log.length < MOST.count) SUC.log.push(value)
  cancelStep()
  void suSay(SUC.segs, S.su.nlang, {
    onSeg: lightNumber($("sucDigits"), $("sucWords"), SUC.segs),
    onDone() {
      if (SUC.playing) SUC.job = laterOn("sucount", Math.max(50, S.su.pause), sucStepOn)
    },
  })
}

export function sucPlay(): void {
  setPlaying(true)
  sucShow(SUC.fresh ? SUC.idx : (SUC.idx + 1) % sucCount(), true)
}

export function sucStepOn(): void {
  SUC.job = null
  if (!SUC.playing) return
  if (SUC.idx + 1 < sucCount()) sucShow(SUC.idx + 1, true)
  else if (S.su.loop && sucCount() > 1) sucShow(0, true)
  else setPlaying(false)
}

export function sucStop(): void {
  setPlaying(false)
  cancelStep()
  suStop()
  suLightWord($("sucWords"))
  suLightDigits($("sucDigits"))
}

/** Says what the tapped digit is worth. */
export function sucOnDigit(i: number): void {
  const digits = String(sucValue(SUC.idx))
  if (digits[i] === "0") return
  sucStop()
  void suSay(suNl().numberSegs(worthOf(digits, i)), S.su.nlang, {
    onSeg: k => suLightDigits($("sucDigits"), k === null ? null : [i, i]),
  })
}

const unfold = () => ($<HTMLDetailsElement>("sucFold").open = room().matches)

export function sucEnter(): void {
  unfold()
  $("sucTitle").textContent = sut("tab.count")
  change(SUC, { ...unsaved(), log: [], fresh: true, playing: false })
  sucRenderControls()
  sucShow(SUC.idx, false)
}

export function sucLeave(): void {
  sucStop()
  saveVisit(SUC, SUC.log.length, { kind: "count", values: SUC.log, blocks: S.su.blocks })
}

export function sucWire(): void {
  const jumps = {
    sucFirst: () => 0,
    sucPrev: () => SUC.idx - 1,
    sucNext: () => SUC.idx + 1,
    sucLast: () => sucCount() - 1,
  }
  for (const [id, place] of Object.entries(jumps))
    onPress($(id), () => {
      sucStop()
      sucShow(place(), true)
    })
  onPress($("sucPlay"), () => (SUC.playing ? sucStop() : sucPlay()))
  onPress($("sucSay"), () => sucShow(SUC.idx, true))
  for (const [id] of INPUTS) $(id).addEventListener("change", sucReadInputs)
  // the open fold takes room from the board
  $("sucFold").addEventListener("toggle", sucRedraw)
  // it isn't closed again: a keyboard that comes up turns the window too
  room().addEventListener("change", ({ matches }) => matches && unfold())
}
