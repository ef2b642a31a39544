import { list, SuLang, tens, type Way } from "./language.ts"

export class SuLangEn extends SuLang {
  readonly code = "en"
  readonly UNITS = list(
    "zero one two three four five six seven eight nine " +
      "ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen",
  )
  readonly TENS = tens("twenty thirty forty fifty sixty seventy eighty ninety")
  override readonly SCALES: SuLang["SCALES"] = {
    6: ["million"],
    9: ["billion"],
    12: ["trillion"],
    15: ["quadrillion"],
    18: ["quintillion"],
    21: ["sextillion"],
  }
  readonly OPS = {
    plus: "plus",
    minus: "minus",
    times: "times",
    divided: "divided by",
    equals: "equals",
    remainder: "remainder",
  }
  override readonly CLOCK = {
    past: "past",
    to: "to",
    half: "half",
    quarter: "quarter",
    minutes: "minutes",
    oclock: "o'clock",
  }
  override readonly JOINT = "-"

  zoneLabels() {
    return { 0: "o'clock", 15: "quarter past", 30: "half past", 45: "quarter to" }
  }

  timeVariants(h24: number, m: number): Way[] {
    const hour = this.numberSegs(this.hour12(h24), "H")
    if (m === 0) return [["plain", [...hour, this.W("oclock")]]]
    const plain = m === 30 ? [this.W("half"), this.W("past"), ...hour] : this.pastOrTo(h24, m)
    const ways = this.extraVariants([["plain", plain]], h24, m)
    if (m >= 10) ways.push(["and", this.sideBySide(h24, m)])
    return ways
  }
}
