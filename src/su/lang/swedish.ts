import type { Numeral } from "../digits.ts"
import { list, SuLang, tens, type Way } from "./language.ts"

export class SuLangSv extends SuLang {
  readonly code = "sv"
  readonly UNITS = list(
    "noll ett två tre fyra fem sex sju åtta nio " +
      "tio elva tolv tretton fjorton femton sexton sjutton arton nitton",
  )
  readonly TENS = tens("tjugo trettio fyrtio femtio sextio sjuttio åttio nittio")
  override readonly HUNDRED = "hundra"
  override readonly THOUSAND = "tusen"
  override readonly COMMON_ONE: SuLang["COMMON_ONE"] = ["1c", "en"]
  override readonly SCALES: SuLang["SCALES"] = {
    6: ["miljon", "miljoner"],
    9: ["miljard", "miljarder"],
    12: ["biljon", "biljoner"],
    15: ["biljard", "biljarder"],
    18: ["triljon", "triljoner"],
    21: ["triljard", "triljarder"],
  }
  readonly OPS = {
    plus: "plus",
    minus: "minus",
    times: "gånger",
    divided: "delat med",
    equals: "är",
    remainder: "rest",
  }
  override readonly CLOCK = {
    past: "över",
    to: "i",
    half: "halv",
    quarter: "kvart",
    minutes: "minuter",
    and: "och",
  }
  override readonly JOINT = ""

  /** Each group of three is one word; the scale words stand alone. */
  override written(n: Numeral): string {
    return this.numberSegs(n)
      .map(({ key, text }) => (/^1(000|e)/.test(key) ? ` ${text} ` : text))
      .join("")
      .trim()
  }

  zoneLabels() {
    return { 0: "hel", 15: "kvart över", 30: "halv", 45: "kvart i" }
  }

  timeVariants(h24: number, m: number): Way[] {
    const hour = () => this.numberSegs(this.hour12(h24), "H")
    const half = () => [this.W("half"), ...this.numberSegs(this.hourAfter(h24), "H")]
    if (m === 0) return [["plain", hour()]]
    const ways = this.extraVariants([["plain", m === 30 ? half() : this.pastOrTo(h24, m)]], h24, m)
    const offHalf = Math.abs(m - 30)
    if (offHalf >= 1 && offHalf <= 10)
      ways.push(["half", [...this.numberSegs(offHalf, "M"), this.W(m < 30 ? "to" : "past"), ...half()]])
    if (m >= 10) ways.push(["and", [...hour(), this.W("and"), ...this.numberSegs(m, "M")]])
    return ways
  }
}
