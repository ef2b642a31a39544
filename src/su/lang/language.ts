import type { Language } from "../../kit/texts.ts"
import { digitsOf, isNegative, type Numeral } from "../digits.ts"
import { after, type Gap, type Seg, type Span, SU_GAP, suJoin, suSeg } from "./segs.ts"

const { TIGHT, WORD, PHRASE } = SU_GAP

const OP_KEYS = { "+": "plus", "-": "minus", "*": "times", "/": "divided" } as const
export type Op = keyof typeof OP_KEYS
type OpKey = (typeof OP_KEYS)[Op] | "equals" | "remainder"

/** One way to say a time: its name and its words. */
export type Way = [string, Seg[]]

export const list = (words: string): string[] => words.split(" ")

/** The tens words by their digit, 2 to 9. */
export const tens = (words: string): string[] => ["", "", ...list(words)]

/** A number language: turns numbers, sums and times into words. It holds no state. */
export abstract class SuLang {
  abstract readonly code: Language
  abstract readonly UNITS: string[]
  abstract readonly TENS: string[]
  abstract readonly OPS: Record<OpKey, string>
  readonly HUNDRED: string = "hundred"
  readonly THOUSAND: string = "thousand"
  /** By exponent: the singular, and the plural where there is one. */
  readonly SCALES: Record<number, [string, string?]> = {}
  /** Key and word of the one before a scale word. */
  readonly COMMON_ONE: [string, string] | null = null
  readonly CLOCK: Record<string, string> = {}
  /** What stands between "twenty" and "five" in writing. */
  readonly JOINT: string = " "

  /** Every way to say the time, the plain one first. */
  abstract timeVariants(h24: number, m: number): Way[]
  /** By minute: 0, 15, 30 and 45. */
  abstract zoneLabels(): Partial<Record<number, string>>

  unit(v: number, part: string, span: Span | null, gap: Gap = WORD): Seg {
    return suSeg(String(v), this.UNITS[v], part, span, gap)
  }

  unitC(v: number, part: string, span: Span, gap: Gap, common: boolean): Seg {
    return v === 1 && common && this.COMMON_ONE
      ? suSeg(...this.COMMON_ONE, part, span, gap)
      : this.unit(v, part, span, gap)
  }

  /** The groups of three that aren't zero, biggest first: place (0 the ones), value, first digit, digit count. */
  groups(n: Numeral): [number, number, number, number][] {
    const digits = digitsOf(n)
    const found: [number, number, number, number][] = []
    for (let gi = Math.ceil(digits.length / 3) - 1; gi >= 0; gi--) {
      const end = digits.length - 3 * gi
      const off = Math.max(0, end - 3)
      const value = Number(digits.slice(off, end))
      if (value) found.push([gi, value, off, end - off])
    }
    return found
  }

  /** 0 to 99 of a group whose last digit stands at `last`; 0 says nothing. */
  protected belowHundred(
    rest: number,
    last: number,
    part: string,
    unit: (v: number, span: Span, gap: Gap) => Seg,
  ): Seg[] {
    if (rest === 0) return []
    if (rest < 20) return [unit(rest, [rest < 10 ? last : last - 1, last], WORD)]
    const ones = rest % 10
    const ten = suSeg(String(rest - ones), this.TENS[(rest - ones) / 10], part, [last - 1, last - 1])
    return ones ? [ten, unit(ones, [last, last], TIGHT)] : [ten]
  }

  group(value: number, off: number, nd: number, part: string, common: boolean): Seg[] {
    const rest = this.belowHundred(value % 100, off + nd - 1, part, (v, span, gap) =>
      this.unitC(v, part, span, gap, common),
    )
    if (value < 100) return rest
    const span: Span = [off, off]
    return [
      this.unit(Math.floor(value / 100), part, span),
      suSeg("100", this.HUNDRED, part, span, TIGHT),
      ...rest,
    ]
  }

  scaleSeg(gi: number, v: number, off: number, nd: number, part: string): Seg {
    const span: Span = [off, off + nd - 1]
    if (gi === 1) return suSeg("1000", this.THOUSAND, part, span)
    const [one, many] = this.SCALES[3 * gi]
    return v !== 1 && many ? suSeg(`1e${3 * gi}p`, many, part, span) : suSeg(`1e${3 * gi}`, one, part, span)
  }

  numberSegs(n: Numeral, part = "N"): Seg[] {
    const segs = this.groups(n).flatMap(([gi, v, off, nd]) => {
      const words = this.group(v, off, nd, part, gi > 1)
      return gi ? [...words, this.scaleSeg(gi, v, off, nd, part)] : words
    })
    return segs.length ? segs : [this.unit(0, part, [0, 0])]
  }

  signedSegs(n: Numeral, part = "N"): Seg[] {
    const segs = this.numberSegs(digitsOf(n), part)
    return isNegative(n) ? [suSeg("minus", this.OPS.minus, part), ...segs] : segs
  }

  /** Said words as they are written: "twenty-five past ten". */
  inWriting(segs: readonly Seg[]): string {
    return segs
      .map(({ key, text, gap }) => (gap === TIGHT && key !== "100" ? this.JOINT : " ") + text)
      .join("")
      .trim()
  }

  written(n: Numeral): string {
    return this.inWriting(this.numberSegs(n))
  }

  /** The written form, if it isn't the very words that are said. */
  spelling(n: Numeral): string {
    const written = this.written(n)
    return written === suJoin(this.numberSegs(n)) ? "" : written
  }

  private operator(key: OpKey, part: string): Seg {
    return suSeg(key, this.OPS[key], part, null, PHRASE)
  }

  sumSegs(a: Numeral, op: Op, b: Numeral, r: Numeral, rem?: Numeral | null): Seg[] {
    return [
      ...this.signedSegs(a, "A"),
      this.operator(OP_KEYS[op], "OP"),
      ...this.signedSegs(b, "B"),
      this.operator("equals", "EQ"),
      ...this.signedSegs(r, "R"),
      ...(Number(rem) ? [this.operator("remainder", "REM"), ...this.numberSegs(rem!, "REM")] : []),
    ]
  }

  exprSegs(nums: readonly Numeral[], ops: readonly Op[], result: Numeral): Seg[] {
    return [
      ...nums.flatMap((n, i) => [
        ...this.signedSegs(n, `T${i}`),
        ...(i < ops.length ? [this.operator(OP_KEYS[ops[i]], `O${i}`)] : []),
      ]),
      this.operator("equals", "EQ"),
      ...this.signedSegs(result, "R"),
    ]
  }

  W(key: string, gap: Gap = WORD): Seg {
    return suSeg(key, this.CLOCK[key], "W", null, gap)
  }

  hour12(h24: number): number {
    return h24 % 12 || 12
  }

  hourAfter(h24: number): number {
    return (h24 % 12) + 1
  }

  /** So many minutes past this hour or to the next; `between` follows the minutes. */
  protected pastOrTo(h24: number, m: number, ...between: Seg[]): Seg[] {
    const past = m < 30
    const minutes = past ? m : 60 - m
    return [
      ...(minutes === 15 ? [this.W("quarter")] : this.numberSegs(minutes, "M")),
      ...between,
      this.W(past ? "past" : "to"),
      ...this.numberSegs(past ? this.hour12(h24) : this.hourAfter(h24), "H"),
    ]
  }

  /** Adds the way that says "minutes", where the time has it. */
  extraVariants(ways: Way[], h24: number, m: number): Way[] {
    if (m >= 2 && m <= 58 && m % 15) ways.push(["minword", this.pastOrTo(h24, m, this.W("minutes"))])
    return ways
  }

  /** An hour that stands without "o'clock". */
  protected bareHour(h: number): Seg[] {
    return this.numberSegs(h, "H")
  }

  /** The hour and the minutes with only a pause between them. */
  protected sideBySide(h24: number, m: number): Seg[] {
    return [...this.bareHour(this.hour12(h24)), ...after(SU_GAP.GROUP, this.numberSegs(m, "M"))]
  }

  timeSegs(h24: number, m: number, style?: string | null): Seg[] {
    const ways = this.timeVariants(h24, m)
    return (ways.find(([name]) => name === style) ?? ways[0])[1]
  }

  digitalSegs(h24: number, m: number): Seg[] {
    const padded = (n: number, part: string) => [
      this.unit(0, part, null),
      ...after(TIGHT, n ? this.numberSegs(n, part) : [this.unit(0, part, null)]),
    ]
    return [
      ...(h24 ? this.bareHour(h24) : padded(0, "H")),
      ...(m < 10 ? padded(m, "M") : this.numberSegs(m, "M")),
    ]
  }
}
