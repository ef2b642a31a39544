import { readdirSync, readFileSync } from "node:fs"
import { expect, test } from "vitest"
import { suParse } from "../digits.ts"
import { SU_LANGS, suLang } from "./languages.ts"
import { type Seg, suJoin } from "./segs.ts"

const { en, sv, ru } = SU_LANGS

test.each([
  ["0", "zero", "noll", "ноль"],
  ["0021", "twenty-one", "tjugoett", "двадцать один"],
  ["101", "one hundred one", "etthundraett", "сто один"],
  ["1000", "one thousand", "ett tusen", "тысяча"],
  ["2001", "two thousand one", "två tusen ett", "две тысячи один"],
  ["21000", "twenty-one thousand", "tjugoett tusen", "двадцать одна тысяча"],
  ["1000001", "one million one", "en miljon ett", "один миллион один"],
  ["101000000", "one hundred one million", "etthundraen miljoner", "сто один миллион"],
  [
    "123000000012345",
    "one hundred twenty-three trillion twelve thousand three hundred forty-five",
    "etthundratjugotre biljoner tolv tusen trehundrafyrtiofem",
    "сто двадцать три триллиона двенадцать тысяч триста сорок пять",
  ],
  [
    "900000000000000000000001",
    "nine hundred sextillion one",
    "niohundra triljarder ett",
    "девятьсот секстиллионов один",
  ],
])("%s is written out", (n, ...written) => {
  expect([en, sv, ru].map(lang => lang.written(n))).toEqual(written)
})

test("each word knows its digits and the pause before it", () => {
  const told = (segs: Seg[]) => segs.map(({ key, span, gap }) => `${key}:${span?.join("")}:${gap}`).join(" ")
  expect(told(en.numberSegs(17345))).toBe("17:01:1 1000:01:1 3:22:1 100:22:0 40:33:1 5:44:0")
  expect(told(ru.numberSegs(22305))).toBe("20:00:1 2f:11:0 1000b:01:1 300:22:1 5:44:1")
})

test("the words of a sum name their parts", () => {
  const told = (segs: Seg[]) => segs.map(({ text, part }) => `${text}/${part}`).join(" ")
  expect(told(en.sumSegs(-7, "/", 3, -3, 2))).toBe(
    "minus/A seven/A divided by/OP three/B equals/EQ minus/R three/R remainder/REM two/REM",
  )
  expect(suJoin(en.sumSegs(6, "/", 3, 2, 0))).toBe("six divided by three equals two")
  expect(told(sv.exprSegs([7, 2, 4], ["+", "*"], 15))).toBe(
    "sju/T0 plus/O0 två/T1 gånger/O1 fyra/T2 är/EQ femton/R",
  )
})

test.each([
  [7, 0, "seven o'clock", "sju", "семь часов"],
  [7, 1, "one past seven", "ett över sju", "одна минута восьмого"],
  [0, 15, "quarter past twelve", "kvart över tolv", "четверть первого"],
  [12, 45, "quarter to one", "kvart i ett", "без четверти час"],
  [23, 30, "half past eleven", "halv tolv", "половина двенадцатого"],
  [7, 31, "twenty nine to eight", "tjugo nio i åtta", "семь часов тридцать одна минута"],
  [7, 35, "twenty five to eight", "tjugo fem i åtta", "без двадцати пяти восемь"],
  [7, 45, "quarter to eight", "kvart i åtta", "без четверти восемь"],
  [14, 52, "eight to three", "åtta i tre", "два часа пятьдесят две минуты"],
])("%i:%i is said plainly", (h, m, ...said) => {
  expect([en, sv, ru].map(lang => suJoin(lang.timeSegs(h, m, "no such way")))).toEqual(said)
})

test("a time has its ways in order, and a digital one", () => {
  const ways = (code: string, m: number) =>
    suLang(code)
      .timeVariants(7, m)
      .map(([name, segs]) => `${name}: ${suJoin(segs)}`)
  expect(ways("sv", 25)).toEqual([
    "plain: tjugo fem över sju",
    "minword: tjugo fem minuter över sju",
    "half: fem i halv åtta",
    "and: sju och tjugo fem",
  ])
  expect(ways("constructor", 59)).toEqual(["plain: one to eight", "and: seven fifty nine"])
  expect(ways("ru", 31)).toEqual(["plain: семь часов тридцать одна минута", "and: семь тридцать один"])
  expect(suJoin(ru.timeSegs(13, 40, "and"))).toBe("час сорок")
  expect(suJoin(ru.digitalSegs(1, 5))).toBe("час ноль пять")
  expect(suJoin(en.digitalSegs(0, 0))).toBe("zero zero zero zero")
  expect(suJoin(en.digitalSegs(19, 5))).toBe("nineteen zero five")
})

const TIMES = Array.from({ length: 1440 }, (_, t) => [Math.floor(t / 60), t % 60] as const)

test.each([en, sv, ru])("in $code no way of any time lacks a word or could mean another time", lang => {
  const meant = new Map<string, number>()
  const faults = TIMES.flatMap(([h, m]) =>
    lang.timeVariants(h, m).flatMap(([, segs]) => {
      const [words, onDial] = [suJoin(segs), (h % 12) * 60 + m]
      if (!meant.has(words)) meant.set(words, onDial)
      return segs.every(seg => seg.text) && meant.get(words) === onDial ? [] : `${h}:${m} ${words}`
    }),
  )
  expect(faults).toEqual([])
})

test("every Swedish word has its recording, and every recording its word", () => {
  const used = [
    ...Array.from({ length: 101 }, (_, n) => sv.numberSegs(n)),
    ...[3, 6, 9, 12, 15, 18, 21].flatMap(e => [1n, 2n].map(n => sv.numberSegs(n * 10n ** BigInt(e)))),
    ...(["+", "-", "*", "/"] as const).map(op => sv.sumSegs(1, op, 1, 1, 1)),
    ...TIMES.flatMap(time => sv.timeVariants(...time).map(([, segs]) => segs)),
  ].flat()
  const keys = [...new Set(used.map(seg => seg.key))].sort()
  expect(JSON.parse(readFileSync("public/numsounds.json", "utf8")).sv.sort()).toEqual(keys)
  expect(readdirSync("public/numsounds/sv").sort()).toEqual(keys.map(key => `${key}.wav`).sort())
})

test.each([
  ["17\u202f345", "17345"],
  ["1.000.000", "1000000"],
  ["000", "0"],
  ["", null],
  ["-5", null],
  ["1e3", null],
  ["0000000000000001", null],
])("typed %j is %j", (text, digits) => {
  expect(suParse(text)).toBe(digits)
})
