import type { Numeral } from "../digits.ts"
import { list, SuLang, tens, type Way } from "./language.ts"
import { type Gap, type Seg, type Span, SU_GAP, suSeg } from "./segs.ts"

/** What a key ends in for the three forms of a counted word. */
const FORM_KEYS = ["", "b", "c"]

export class SuLangRu extends SuLang {
  readonly code = "ru"
  readonly UNITS = list(
    "ноль один два три четыре пять шесть семь восемь девять десять одиннадцать двенадцать тринадцать " +
      "четырнадцать пятнадцать шестнадцать семнадцать восемнадцать девятнадцать",
  )
  readonly TENS = tens("двадцать тридцать сорок пятьдесят шестьдесят семьдесят восемьдесят девяносто")
  readonly HUNDREDS = [
    "",
    ...list("сто двести триста четыреста пятьсот шестьсот семьсот восемьсот девятьсот"),
  ]
  readonly FEM: Partial<Record<number, string>> = { 1: "одна", 2: "две" }
  readonly THOUSANDS: Record<string, string> = { "1000": "тысяча", "1000b": "тысячи", "1000c": "тысяч" }
  readonly SCALES_RU: Record<number, string[]> = {
    6: list("миллион миллиона миллионов"),
    9: list("миллиард миллиарда миллиардов"),
    12: list("триллион триллиона триллионов"),
    15: list("квадриллион квадриллиона квадриллионов"),
    18: list("квинтиллион квинтиллиона квинтиллионов"),
    21: list("секстиллион секстиллиона секстиллионов"),
  }
  readonly OPS = {
    plus: "плюс",
    minus: "минус",
    times: "умножить на",
    divided: "разделить на",
    equals: "равно",
    remainder: "остаток",
  }
  readonly ORD_GEN = [
    "",
    ...list("первого второго третьего четвёртого пятого шестого седьмого восьмого девятого десятого"),
    ...list("одиннадцатого двенадцатого"),
  ]
  readonly GEN: Record<number, string> = { 5: "пяти", 10: "десяти", 15: "пятнадцати", 20: "двадцати" }
  readonly CLOCK_WORDS: Record<string, string> = {
    bez: "без",
    half: "половина",
    quarter: "четверть",
    quarter2: "четверти",
    h1: "час",
    h2: "часа",
    h5: "часов",
    mi1: "минута",
    mi2: "минуты",
    mi5: "минут",
  }

  /** The form that a count asks for: 0 as after one, 1 as after two, 2 as after five. */
  static form(v: number): number {
    if (v % 100 >= 11 && v % 100 <= 14) return 2
    if (v % 10 === 1) return 0
    return v % 10 >= 2 && v % 10 <= 4 ? 1 : 2
  }

  unitRu(v: number, part: string, span: Span, gap: Gap, fem: boolean): Seg {
    const feminine = fem && this.FEM[v]
    return feminine ? suSeg(`${v}f`, feminine, part, span, gap) : this.unit(v, part, span, gap)
  }

  groupRu(value: number, off: number, nd: number, part: string, fem: boolean): Seg[] {
    const rest = this.belowHundred(value % 100, off + nd - 1, part, (v, span, gap) =>
      this.unitRu(v, part, span, gap, fem),
    )
    const h = Math.floor(value / 100)
    return h ? [suSeg(String(100 * h), this.HUNDREDS[h], part, [off, off]), ...rest] : rest
  }

  override numberSegs(n: Numeral, part = "N", fem = false): Seg[] {
    const segs = this.groups(n).flatMap(([gi, v, off, nd]) => {
      if (gi === 0) return this.groupRu(v, off, nd, part, fem)
      const form = SuLangRu.form(v)
      const key = (gi === 1 ? "1000" : `1e${3 * gi}`) + FORM_KEYS[form]
      const text = gi === 1 ? this.THOUSANDS[key] : this.SCALES_RU[3 * gi][form]
      const count = gi === 1 && v === 1 ? [] : this.groupRu(v, off, nd, part, gi === 1)
      return [...count, suSeg(key, text, part, [off, off + nd - 1])]
    })
    return segs.length ? segs : [this.unit(0, part, [0, 0])]
  }

  word(key: string, part = "W", gap: Gap = SU_GAP.WORD): Seg {
    return suSeg(key, this.CLOCK_WORDS[key], part, null, gap)
  }

  hourUnit(h: number): Seg {
    return this.word(["h1", "h2", "h5"][SuLangRu.form(h)], "U")
  }

  minUnit(m: number): Seg {
    return this.word(["mi1", "mi2", "mi5"][SuLangRu.form(m)], "U")
  }

  /** "без пяти час", "час сорок": the first hour goes by the word for hour. */
  protected override bareHour(h: number): Seg[] {
    return h === 1 ? [this.word("h1", "H")] : super.bareHour(h)
  }

  hourWords(h: number): Seg[] {
    return [...this.numberSegs(h, "H"), this.hourUnit(h)]
  }

  minWords(m: number): Seg[] {
    return [...this.numberSegs(m, "M", true), this.minUnit(m)]
  }

  ordinal(h: number): Seg {
    return suSeg(`ord${h}`, this.ORD_GEN[h], "H")
  }

  gen(k: number): Seg[] {
    const word = (count: number, gap?: Gap) => suSeg(`g${count}`, this.GEN[count], "M", null, gap)
    return k === 25 ? [word(20), word(5, SU_GAP.TIGHT)] : [word(k)]
  }

  zoneLabels() {
    return { 0: "ровно", 15: "четверть", 30: "половина", 45: "без четверти" }
  }

  /** The time told by the coming hour; odd minutes after the half have no such way. */
  private towards(next: number, m: number): Seg[] | null {
    if (m === 15 || m === 30) return [this.word(m === 15 ? "quarter" : "half"), this.ordinal(next)]
    if (m < 30) return [...this.minWords(m), this.ordinal(next)]
    if (m % 5) return null
    const lacking = m === 45 ? [this.word("quarter2")] : this.gen(60 - m)
    return [this.word("bez"), ...lacking, ...this.bareHour(next)]
  }

  timeVariants(h24: number, m: number): Way[] {
    const hour = this.hourWords(this.hour12(h24))
    if (m === 0) return [["plain", hour]]
    const inFull = [...hour, ...this.minWords(m)]
    const short = this.towards(this.hourAfter(h24), m)
    const ways: Way[] = [["plain", short ?? inFull]]
    if (short) ways.push(["minword", inFull])
    if (m >= 10) ways.push(["and", this.sideBySide(h24, m)])
    return ways
  }
}
