/** What a visit to one of the four places leaves behind. */
import { between, eachOf, isRecord, isText, own } from "../kit/records.ts"
import type { Language } from "../kit/texts.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { replayReplace } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { type AnySum, isOp, SUK_MAX_TERMS } from "./calc/sums.ts"
import { CLOCK_MODES, type ClockMode, LARGEST_TYPED } from "./defaults.ts"
import { SU_LANGS } from "./lang/languages.ts"
import { placeTitle } from "./texts.ts"

export type SayItem = { t: "say"; n: string } | { t: "quiz"; n: string; typed: string; right: boolean }

export interface ClockItem {
  /** The time set; for a read answer, the time asked. */
  t: number
  how: "button" | "now" | "drag" | "read"
  right?: boolean
  target?: number
  picked?: string
}

export type SumfestReplay = { lang?: Language } & (
  | { kind: "count"; values: number[]; blocks?: boolean }
  | { kind: "say"; items: SayItem[] }
  | { kind: "calc"; who?: string; sums: AnySum[] }
  | { kind: "clock"; mode?: ClockMode; zones?: boolean; items: ClockItem[] }
)

type Kind = SumfestReplay["kind"]
export type ReplayOf<K extends Kind> = SumfestReplay & { kind: K }

/** How many steps of a visit are kept, and how many make it worth saving. */
export const MOST = { count: 400, say: 300, calc: 100, clock: 300 }
const LEAST = { count: 5, say: 2, calc: 1, clock: 2 }

/** The length of a visit when it was last saved, and the entry that it became. */
export const unsaved = () => ({ savedAt: 0, saved: null as ReplayEntry | null })

/** Saves a visit of `n` steps in place of its earlier entry, unless it is too short or was saved at that length. */
export function saveVisit(
  visit: ReturnType<typeof unsaved>,
  n: number,
  data: SumfestReplay,
  score = {},
): void {
  const { kind } = data
  if (n < LEAST[kind] || n === visit.savedAt) return
  const entry = {
    game: "su",
    when: new Date().toISOString(),
    title: placeTitle(kind),
    summary: { kind, n, ...score },
    data: { ...data, lang: S.su.nlang },
  }
  if (replayReplace(visit.saved, entry)) visit.saved = entry
  visit.savedAt = n
}

/** A hand on its way to the time that was asked for is no answer yet. */
export const onTheWay = (items: readonly { target?: number; right?: boolean }[], i: number): boolean =>
  !items[i].right && items[i].target !== undefined && items[i].target === items[i + 1]?.target

export function scoreOf(items: readonly object[]): { right: number; tried: number } {
  const answers = items.filter((_, i) => !onTheWay(items, i)).filter(item => "right" in item)
  return { right: answers.filter(item => item.right).length, tried: answers.length }
}

type Fields = Record<string, unknown>
type Test = (value: unknown) => boolean

const isFlag: Test = value => typeof value === "boolean"
const absentOr = (value: unknown, test: Test) => value === undefined || test(value)
const matches = (form: RegExp) => (value: unknown) => isText(value) && form.test(value)
const isTyped = matches(/^(0|[1-9]\d{0,14})$/)
const isTerm: Test = value => Number.isSafeInteger(value) || matches(/^-?[1-9]\d{0,23}$/)(value)
const isTime = between(0, 1439)

const isList = (value: unknown, most: number, test: Test) =>
  eachOf(test)(value) && (value as []).length <= most
const areRecords = (value: unknown, most: number, test: (item: Fields) => boolean) =>
  isList(value, most, item => isRecord(item) && test(item))

const isSayItem = ({ t, n, typed, right }: Fields) =>
  isTyped(n) && (t === "say" ? right === undefined : t === "quiz" && isTyped(typed) && isFlag(right))

function isSum({ nums, ops, a, op, b }: Fields): boolean {
  if (nums === undefined) return isTerm(a) && isOp(op) && isTerm(b)
  const terms = isList(nums, SUK_MAX_TERMS, isTerm) ? (nums as []).length : 0
  return terms >= 2 && eachOf(isOp, terms - 1)(ops)
}

function isClockItem({ t, how, right, target, picked }: Fields): boolean {
  if (how === "read") return isTime(t) && isFlag(right) && matches(/^\d\d?:\d\d$/)(picked)
  const judged = right !== undefined || target !== undefined
  return (
    isTime(t) &&
    ["button", "now", "drag"].includes(how as string) &&
    (!judged || (isFlag(right) && isTime(target)))
  )
}

const FORMS: Record<string, (data: Fields) => boolean> = {
  count: ({ values, blocks }) =>
    isList(values, MOST.count, between(0, LARGEST_TYPED)) && absentOr(blocks, isFlag),
  say: ({ items }) => areRecords(items, MOST.say, isSayItem),
  calc: ({ sums, who }) => areRecords(sums, MOST.calc, isSum) && absentOr(who, isText),
  clock: ({ items, mode, zones }) =>
    areRecords(items, MOST.clock, isClockItem) &&
    absentOr(mode, one => CLOCK_MODES.includes(one as ClockMode)) &&
    absentOr(zones, isFlag),
}

/** Replays may come from a stranger's file. */
export const isReplay = (data: unknown): data is SumfestReplay =>
  isRecord(data) &&
  isText(data.kind) &&
  absentOr(data.lang, code => isText(code) && !!own(SU_LANGS, code)) &&
  !!own(FORMS, data.kind)?.(data)
