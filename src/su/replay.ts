import { draw, svg } from "../kit/markup.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { BESIDE_BELOW, BLOCKS_BELOW, suBlocksSvg } from "./blocks.ts"
import { frameCount, suCalcFrames } from "./calc/explain.ts"
import { SuStage } from "./calc/stage.ts"
import { asSum } from "./calc/sums.ts"
import {
  calcCaption,
  clockCaption,
  countCaption,
  sayCaption,
  startCaption,
  sumText,
  withCalcSummary,
} from "./captions.ts"
import { digitalFields, suClockSvg } from "./clock/dial.ts"
import { suclockDigital } from "./clock/time.ts"
import type { SuLang } from "./lang/language.ts"
import { suLang } from "./lang/languages.ts"
import { isReplay, type ReplayOf, type SumfestReplay } from "./record.ts"
import { placeTitle, sut } from "./texts.ts"
import { placeValueLine, suDigitSize, suDigits, suEl, suWords } from "./widgets.ts"

const langOf = (data: SumfestReplay) => suLang(data.lang ?? "sv")

function areas(box: HTMLElement, ...classes: string[]): HTMLElement[] {
  box.classList.add("board", "suboard")
  const made = classes.map(name => suEl("div", name))
  box.replaceChildren(...made)
  return made
}

export function suRpPage(box: HTMLElement) {
  const [digits, chips, words, written, blocks] = areas(
    box,
    "sudigits",
    "suchips",
    "suwords",
    "suwritten",
    "sublocks",
  )
  return { box, digits, chips, words, written, blocks }
}

export function suRpNumber(
  page: ReturnType<typeof suRpPage>,
  digits: string,
  lang: SuLang,
  chips: boolean,
  blocks: boolean,
): void {
  const W = page.box.clientWidth - 16
  suDigits(page.digits, digits, suDigitSize(digits.length, W, page.box.clientHeight))
  draw(page.chips, chips ? placeValueLine(digits) : [])
  suWords(page.words, lang.numberSegs(digits))
  page.written.textContent = lang.spelling(digits)
  page.blocks.replaceChildren()
  page.blocks.classList.toggle("unused", !blocks)
  page.box.classList.toggle("beside", blocks && Number(digits) < BESIDE_BELOW)
  if (blocks && Number(digits) < BLOCKS_BELOW)
    draw(page.blocks, suBlocksSvg(Number(digits), W, Math.max(60, page.blocks.clientHeight || 100)))
}

/** A player with one step for each item, on a page of areas that step 0 empties. */
function itemPlayer<Page>(
  kind: string,
  steps: number,
  makePage: (box: HTMLElement) => Page,
  showItem: (page: Page, n: number) => Caption,
): ReplayPlayer {
  let board: HTMLElement
  let page: Page
  return {
    steps,
    title: n => `${placeTitle(kind)} ${n}/${steps}`,
    build(box) {
      board = box
      page = makePage(box)
    },
    show(n) {
      if (n > 0) return showItem(page, n)
      for (const area of board.children) area.replaceChildren()
      return startCaption()
    },
  }
}

export const suRpCount = (data: ReplayOf<"count">): ReplayPlayer =>
  itemPlayer("count", data.values.length, suRpPage, (page, n) => {
    suRpNumber(page, String(data.values[n - 1]), langOf(data), false, data.blocks !== false)
    return countCaption(data.values, n, langOf(data))
  })

export const suRpSay = (data: ReplayOf<"say">): ReplayPlayer =>
  itemPlayer("say", data.items.length, suRpPage, (page, n) => {
    suRpNumber(page, data.items[n - 1].n, langOf(data), true, false)
    return sayCaption(data.items, n, langOf(data))
  })

export const suRpClock = (data: ReplayOf<"clock">): ReplayPlayer =>
  itemPlayer(
    "clock",
    data.items.length,
    box => areas(box, "suclockbig", "sudig"),
    ([face, digital], n) => {
      const { t, right } = data.items[n - 1]
      // an answer is judged by both hands
      const mode = right === undefined ? data.mode : "both"
      const dial = suClockSvg(t, mode ?? "both", data.zones !== false, null, langOf(data).code)
      draw(face, svg`<svg viewBox="0 0 300 300" aria-hidden="true">${dial}</svg>`)
      draw(digital, digitalFields(suclockDigital(t)))
      return clockCaption(data.items, n, langOf(data))
    },
  )

export function suRpCalc(data: ReplayOf<"calc">): ReplayPlayer {
  const who = data.who || sut("story.the_basket")
  const steps = data.sums
    .map(asSum)
    .flatMap(sum => Array.from({ length: Math.max(1, frameCount(sum)) }, (_, i) => ({ sum, i })))
  let board: HTMLElement
  let stage: SuStage
  let shown = 0
  return {
    steps: steps.length,
    title: n => (n === 0 ? placeTitle("calc") : sumText(steps[n - 1].sum)),
    build(box) {
      board = box
      box.classList.add("board", "suboard")
      stage = new SuStage(box)
    },
    show(n) {
      const onwards = n === shown + 1
      if (!onwards) {
        // the device may have been turned
        stage.clear()
        stage = new SuStage(board)
      }
      shown = n
      if (n === 0) return startCaption()
      const { sum, i } = steps[n - 1]
      const { frames } = suCalcFrames(sum, stage.W, stage.H, who)
      if (frames.length) stage.show(frames[i], onwards && !frames[i].fresh)
      else stage.clear()
      const caption = calcCaption(sum, frames, i)
      return n < steps.length ? caption : withCalcSummary(caption, data.sums.length)
    },
  }
}

export function suReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isReplay(data)) return null
  switch (data.kind) {
    case "count":
      return suRpCount(data)
    case "say":
      return suRpSay(data)
    case "calc":
      return suRpCalc(data)
    case "clock":
      return suRpClock(data)
  }
}
