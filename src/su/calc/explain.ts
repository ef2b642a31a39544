/** A sum as a row of frames: a story for each step that can be drawn, a plain frame for each that can't. */
import { capitalised } from "../../kit/texts.ts"
import { S } from "../../shell/settings.ts"
import { isNegative, type Numeral, suGroupDigits } from "../digits.ts"
import type { Op } from "../lang/language.ts"
import { suHasText, sut } from "../texts.ts"
import { type Frame, SU_INK } from "./frame.ts"
import { suScale } from "./layout.ts"
import { type PictureKind, suFrames } from "./stories.ts"
import { type AnySum, asSum, type Step, SU_OP_SIGN, suReduceSteps } from "./sums.ts"

export const suFmtNum = (n: Numeral): string => (isNegative(n) ? "−" : "") + suGroupDigits(n)

export const suExprText = (nums: readonly Numeral[], ops: readonly Op[]): string =>
  nums.map((n, i) => (i < ops.length ? `${suFmtNum(n)} ${SU_OP_SIGN[ops[i]]}` : suFmtNum(n))).join(" ")

/** What follows a sum: its answer and remainder, or nothing when it has none. */
export function answerText(r?: Numeral | null, rem?: Numeral | null): string {
  if (r === undefined || r === null) return ""
  return ` = ${suFmtNum(r)}${rem ? ` ${sut("calc.rem_short")} ${rem}` : ""}`
}

export const suSumText = (a: Numeral, op: Op, b: Numeral, r?: Numeral, rem?: Numeral | null): string =>
  suExprText([a, b], [op]) + answerText(r, rem)

/** For terms of 0 or more. */
export function suPictureKind(a: number, op: Op, b: number): PictureKind | null {
  const upTo100 = S.su.apples100
  switch (op) {
    case "+":
      return (upTo100 ? a + b <= 100 : a <= 20 && b <= 20) ? "apples" : null
    case "-":
      return b <= a && a <= (upTo100 ? 100 : 40) ? "apples" : null
    case "*":
      return Math.min(a, b) >= 1 && Math.max(a, b) <= 10 ? "groups" : null
    case "/":
      return b >= 1 && b <= 10 && a <= (upTo100 ? 100 : 60) ? "share" : null
  }
}

const pictureOf = ({ a, op, b }: Step) => (a >= 0 && b >= 0 ? suPictureKind(Number(a), op, Number(b)) : null)

/** Why a step has no picture. Nothing is to be drawn of 5 × 0, and the sum on the board says it all. */
function whyPlain({ a, op, b, r }: Step): string {
  if (a < 0 || b < 0) return sut("calc.neg_step")
  if (r < 0) return sut("calc.neg_note", { a, b })
  return op === "*" && r === 0 ? "" : sut("calc.too_big_explain")
}

function plainFrame(step: Step, W: number, H: number): Frame {
  const { a, op, b, r, rem } = step
  const text = suSumText(a, op, b, r, rem)
  const size = Math.min(44 * suScale(W, H), W / 9)
  return {
    capText: whyPlain(step),
    sprites: [{ id: "txt", t: "text", x: W / 2, y: H / 2, text, size, color: SU_INK, bold: true }],
  }
}

/** How many frames `suCalcFrames` makes on any stage, without making them. */
export function frameCount(sum: AnySum): number {
  const { nums, ops } = asSum(sum)
  const { steps, err } = suReduceSteps(nums, ops)
  return err ? 0 : steps.reduce((count, step) => count + (pictureOf(step) ? 3 : 1), 0)
}

export function suCalcFrames(sum: AnySum, W: number, H: number, who: string) {
  const { nums, ops } = asSum(sum)
  const { steps, result, rem, err } = suReduceSteps(nums, ops)
  if (result === null) return { frames: [], result, rem, err }
  const chain = steps.length > 1
  const frames = steps.flatMap((step, k) => {
    const { a, op, b } = step
    const kind = pictureOf(step)
    const story = kind ? suFrames(kind, Number(a), op, Number(b), W, H, who) : [plainFrame(step, W, H)]
    story[0].fresh = true
    if (chain) {
      const hint = step.first ? `${sut("calc.first_hint")}. ` : ""
      story[0].prefix = `${sut("calc.part_of", { k: k + 1, n: steps.length })} · ${suSumText(a, op, b)}. ${hint}`
    }
    return story
  })
  if (chain)
    frames.at(-1)!.suffix = ` ${sut("calc.chain_done", { expr: suExprText(nums, ops), r: suFmtNum(result) })}`
  return { frames, result, rem, err }
}

/** A sum stays on one line, unless it is too long for a phone's, and a number ends the line of its sentence. */
export const unbroken = (text: string): string =>
  text
    .replace(/\d+(?: [-+−×÷=] −?\d+)+/g, sum => (sum.length > 20 ? sum : sum.replaceAll(" ", "\u00a0")))
    .replace(/(?<=\p{L}) (?=\d+\.( |$))/gu, "\u00a0")

export function suCaption({ cap, capText = "", prefix = "", suffix = "" }: Frame): string {
  if (!cap) return unbroken(capitalised(prefix + capText + suffix))
  // one apple gives another sentence, ".n1"; a caption that counts a second thing has one for that too: ".b1" when b is 1
  const single = `${cap.key}.n1`
  const key = cap.n === 1 && suHasText(single) ? single : cap.key
  const closer = Object.keys(cap.vars).map(name => `${key}.${name}${cap.vars[name]}`)
  const text = sut(closer.find(suHasText) ?? key, cap.vars)
  return unbroken(capitalised(prefix) + capitalised(text) + suffix)
}
