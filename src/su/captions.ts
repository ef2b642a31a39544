/** What the grown-up reads at step n of a replay, counted from 1. The last step also sums the visit up. */
import type { Caption } from "../shell/activity.ts"
import { answerText, suCaption, suExprText, unbroken } from "./calc/explain.ts"
import type { Frame } from "./calc/frame.ts"
import { type Sum, suReduceSteps } from "./calc/sums.ts"
import { suclockDigital, suHm } from "./clock/time.ts"
import { suGroupDigits } from "./digits.ts"
import type { SuLang } from "./lang/language.ts"
import { type ClockItem, onTheWay, type SayItem, scoreOf } from "./record.ts"
import { sut } from "./texts.ts"

const said = (key: string, vars: Record<string, unknown> = {}, kind = ""): Caption => ({
  text: sut(`k.rp_${key}`, vars),
  kind,
})

/** The later words decide the kind, where they have one. */
const and = (first: Caption, second: Caption, between = " "): Caption => ({
  text: first.text + between + second.text,
  kind: second.kind || first.kind,
})

const SEPARATOR = "  ·  "

export const startCaption = (): Caption => said("start")

export function countCaption(values: number[], step: number, lang: SuLang): Caption {
  const value = values[step - 1]
  const n = suGroupDigits(value)
  let caption = said("count", { n, words: lang.written(value) })
  if (value > 0 && value % 10 === 0)
    caption = and(caption, said(value % 100 ? "count_10" : "count_100", { n }, "memory"))
  if (step < values.length) return caption
  const way = value >= values[0] ? 1 : -1
  const steady = values.every((one, i) => i < 1 || way * (one - values[i - 1]) >= 0)
  // of several ranges, the first and last number tell nothing
  const sum = steady
    ? said("count_sum", { n: step, a: suGroupDigits(values[0]), b: n }, "memory")
    : said("count_several", { n: step })
  return and(caption, step < 10 ? and(sum, said("count_more", {}, "tip")) : sum, SEPARATOR)
}

/** The score of the practice, or how much was tried without it. */
function summary(items: readonly object[], place: "say" | "clock"): Caption {
  const { right, tried } = scoreOf(items)
  if (tried) return { text: sut("say.score", { right, tried }), kind: right === tried ? "memory" : "tip" }
  const sum = said(`${place}_sum`, { n: items.length })
  return items.length < 3 ? and(sum, said(`${place}_more`, {}, "tip")) : sum
}

export function sayCaption(items: SayItem[], step: number, lang: SuLang): Caption {
  const item = items[step - 1]
  const n = suGroupDigits(item.n)
  let caption = said("say", { n, words: lang.written(item.n) })
  if (item.t === "quiz")
    caption = item.right
      ? said("quiz_ok", { n }, "memory")
      : said("quiz_bad", { n, typed: suGroupDigits(item.typed) }, "tip")
  return step < items.length ? caption : and(caption, summary(items, "say"), SEPARATOR)
}

function clockStep({ t, how, right, target, picked }: ClockItem, lang: SuLang): Caption {
  const inWords = (time: number) => lang.inWriting(lang.timeSegs(...suHm(time)))
  const vars = { words: inWords(t), digital: suclockDigital(t), picked, target: inWords(target ?? t) }
  if (right !== undefined)
    return said(
      `clock_${how === "read" ? "read" : "set"}_${right ? "ok" : "bad"}`,
      vars,
      right ? "memory" : "tip",
    )
  const caption = said("clock", vars)
  return t % 15 ? caption : and(caption, said(t % 60 ? "clock_quarter" : "clock_full", {}, "memory"))
}

export function clockCaption(items: ClockItem[], step: number, lang: SuLang): Caption {
  const item = items[step - 1]
  const caption = clockStep(onTheWay(items, step - 1) ? { ...item, right: undefined } : item, lang)
  return step < items.length ? caption : and(caption, summary(items, "clock"), SEPARATOR)
}

export function sumText({ nums, ops }: Sum): string {
  const { result, rem } = suReduceSteps(nums, ops)
  return suExprText(nums, ops) + answerText(result, rem)
}

/** For frame i of a sum. */
export function calcCaption(sum: Sum, frames: Frame[], i: number): Caption {
  const { result, rem, err } = suReduceSteps(sum.nums, sum.ops)
  if (err) return { text: sut(...err), kind: "tip" }
  const ends = i === frames.length - 1
  const inFull = unbroken(sumText(sum))
  const { cap, capText } = frames[i]
  let caption: Caption = { text: suCaption(frames[i]) || inFull, kind: ends && cap ? "memory" : "" }
  if (capText === sut("calc.too_big_explain"))
    caption = and(caption, said("calc_nopic", { sum: inFull }, "tip"))
  else if (ends && cap && rem) caption = and(caption, said("calc_rem"))
  return sum.ops.join() === "-" && result! < 0 ? and(caption, said("calc_neg", {}, "tip")) : caption
}

export const withCalcSummary = (caption: Caption, sums: number): Caption =>
  and(caption, said("calc_sum", { n: sums }), SEPARATOR)
