import { scPick, scRand, scRi, scShuffle } from "../chance.ts"
import type { Question } from "../question.ts"
import { decimalSign, scFmt, scL } from "../texts.ts"
import { SC_COUNTERS } from "../words.ts"
import { chosen, type Generator, prompt, scDec, typed } from "./tools.ts"

const count: Generator = year => {
  const n = scRi(1, year === 1 ? 10 : 20)
  const thing = scPick(SC_COUNTERS)
  return typed(n, `cn${thing}${n}`, {
    text: prompt("Hur många ser du?¦How many do you see?¦Сколько ты видишь?"),
    big: Array(n).fill(thing).join(" "),
  })
}

const half: Generator = year => {
  if (scRand() < 0.5) {
    const n = scRi(1, [10, 50, 500][Math.min(year, 3) - 1])
    return typed(2 * n, `d${n}`, {
      text: prompt(
        "Vad är dubbelt så mycket som {0}?¦What is double {0}?¦Сколько будет, если {0} взять два раза?",
        n,
      ),
    })
  }
  if (year <= 2 && scRand() < 0.35) {
    const each = scRi(1, year === 1 ? 10 : 20)
    return typed(each, `sh${each}`, {
      text: prompt(
        "Du har {0} äpplen och delar lika med en vän. Hur många äpplen får ni var?¦" +
          "You have {0} apples and share them equally with a friend. How many apples does each of you get?¦" +
          "У тебя яблок: {0}. Ты делишь их поровну с другом. Сколько яблок получит каждый?",
        2 * each,
      ),
    })
  }
  const n = 2 * scRi(1, [10, 25, 250][Math.min(year, 3) - 1])
  return typed(n / 2, `h${n}`, {
    text: prompt("Vad är hälften av {0}?¦What is half of {0}?¦Чему равна половина числа {0}?", n),
  })
}

/** A second number that is often equal or near, so that looking closely pays. */
const COMPARED: Record<number, () => [number, number]> = {
  1: () => comparedSmall(20),
  2: () => comparedSmall(100),
  3: () => {
    const a = scRi(100, 999)
    if (scRand() < 0.2) return [a, a]
    return [a, scRand() < 0.5 ? a + scRi(-30, 30) : scRi(100, 999)]
  },
  4: () => {
    const a = scRi(10, 990) / 10
    if (scRand() < 0.15) return [a, a]
    return [a, scRand() < 0.5 ? scDec(a + scRi(-5, 5) / 10) : scRi(10, 990) / 10]
  },
}

function comparedSmall(most: number): [number, number] {
  const a = scRi(0, most)
  return [a, scRand() < 0.15 ? a : scRi(0, most)]
}

const compare: Generator = year => {
  const [a, b] = COMPARED[Math.min(year, 4)]()
  return chosen(a < b ? "<" : a > b ? ">" : "=", ["<", "=", ">"], `c${a}_${b}`, {
    text: prompt(
      "Vilket tecken ska stå mellan talen?¦Which sign goes between the numbers?¦Какой знак поставить между числами?",
    ),
    big: `${scFmt(a)}  ?  ${scFmt(b)}`,
  })
}

const evenodd: Generator = year => {
  const n = scRi(0, [30, 100, 1000][Math.min(year, 3) - 1])
  const choices = ["Jämnt¦Even¦Чётное", "Udda¦Odd¦Нечётное"].map(scL)
  return chosen(choices[n % 2], choices, `e${n}`, {
    text: prompt("Är talet jämnt eller udda?¦Is the number even or odd?¦Число чётное или нечётное?"),
    big: scFmt(n),
  })
}

/** Five terms with the same step between them. */
const steps = (start: number, step: number): number[] => [0, 1, 2, 3, 4].map(i => scDec(start + i * step, 2))

/** Five terms, each the one before times the factor. */
const powers = (start: number, factor: number): number[] => [0, 1, 2, 3, 4].map(i => start * factor ** i)

/** Two steps in turn. */
function twoSteps(least: number, most: number, highest: number): number[] {
  const [a, b, start] = [scRi(least, most), scRi(least, most), scRi(0, highest)]
  // 1, 2, 4, 5 could as well go on with "times two"
  if (b % (start + a) === 0) return twoSteps(least, most, highest)
  return [start, start + a, start + a + b, start + 2 * a + b, start + 2 * a + 2 * b]
}

/** Each the sum of the two before it. */
function sums(): number[] {
  const [x, y] = [scRi(1, 5), scRi(1, 6)]
  // 2, 3, 5, 8 could as well go on with "one more each time"
  if (2 * y === 3 * x) return sums()
  return [x, y, x + y, x + 2 * y, 2 * x + 3 * y]
}

/** A step, then a start that leaves room for going down. */
function stepped(choice: number[], down: [number, number], up: [number, number]): number[] {
  const step = scPick(choice)
  return steps(step < 0 ? scRi(...down) : scRi(...up), step)
}

const PATTERNS: Record<number, () => number[]> = {
  1: () => {
    const start = scRi(0, 20)
    const step = scPick([1, 1, 2, 5, 10])
    return scRand() < 0.25 ? steps(start + 5 * step, -step) : steps(start, step)
  },
  2: () => stepped([2, 3, 4, 5, 10, 20, 25, -2, -5, -10], [40, 100], [0, 40]),
  3: () => stepped([3, 4, 6, 7, 8, 25, 50, 100, -4, -25, -50], [300, 900], [0, 300]),
  4: () => {
    const step = scPick([12, 15, 35, 75, 250, 500, -15, -250, 0.5, 0.25])
    return steps(step < 0 ? scRi(1000, 3000) : step < 1 ? scRi(0, 5) : scRi(0, 500), step)
  },
  5: () => {
    const kind = scRand()
    if (kind < 0.3) {
      const factor = scPick([2, 3])
      return powers(scRi(1, 4), factor)
    }
    if (kind < 0.55) return stepped([0.5, 0.25, 1.5, 2.5, -0.5, 0.2], [5, 12], [0, 9])
    if (kind < 0.8) return stepped([6, 7, 8, 9, 11, 12, 13, -6, -7, -8, -9], [60, 150], [0, 60])
    return twoSteps(1, 9, 20)
  },
  6: () => {
    const kind = scRand()
    if (kind < 0.2) return powers(scRi(1, 3), scPick([2, 3, 4]))
    if (kind < 0.4) {
      const more = scRi(1, 3) - 1
      return [1, 4, 9, 16, 25].map(square => square + more)
    }
    if (kind < 0.55) {
      const more = scRi(1, 5) - 1
      return [1, 3, 6, 10, 15].map(triangle => triangle + more)
    }
    if (kind < 0.7) return sums()
    if (kind < 0.85) return stepped([7, 9, 11, 13, 17, 19, -7, -9, -11, -13], [100, 250], [0, 100])
    return twoSteps(2, 12, 30)
  },
}

const seq: Generator = year => {
  const terms = PATTERNS[year]()
  const shown = terms.slice(0, 4)
  const written = shown.map(scFmt)
  const mark = written.some(term => term.includes(",")) ? ";" : ","
  return typed(terms[4], `q${shown.join("_")}`, {
    text: prompt("Vilket tal ska stå sist?¦Which number should come last?¦Какое число следующее?"),
    big: [...written, "?"].join(`${mark}  `),
  })
}

const place: Generator = year => {
  const digits = scShuffle([1, 2, 3, 4, 5, 6, 7, 8, 9])
  const decimals = year >= 5 ? scRi(0, year - 4) : 0
  const all = digits.slice(0, year + decimals)
  const asked = scRi(0, all.length - 1)
  const digit = all[asked]
  const wholeDigits = all.slice(0, year).join("")
  const shown =
    wholeDigits.replace(/\d(?=\d{3}$)/, "$&\u00a0") +
    (decimals ? decimalSign() + all.slice(year).join("") : "")
  return typed(scDec(digit * 10 ** (year - 1 - asked), 3), `p${shown}${digit}`, {
    text: prompt(
      "Hur mycket är siffran {0} värd i talet?¦How much is the digit {0} worth in the number?¦" +
        "Сколько означает цифра {0} в этом числе?",
      digit,
    ),
    big: shown,
  })
}

const ROUND_TO: [number, string][] = [
  [0.1, "Avrunda till närmaste tiondel¦Round to the nearest tenth¦Округли до десятых"],
  [1, "Avrunda till närmaste heltal¦Round to the nearest whole number¦Округли до целого числа"],
  [10, "Avrunda till närmaste tiotal¦Round to the nearest ten¦Округли до десятков"],
  [100, "Avrunda till närmaste hundratal¦Round to the nearest hundred¦Округли до сотен"],
  [1000, "Avrunda till närmaste tusental¦Round to the nearest thousand¦Округли до тысяч"],
]

/** The step to round to, and the number. */
const ROUNDED: Record<number, () => [number, number]> = {
  3: () => [10, scRi(11, 99)],
  4: () => [scPick([10, 100]), scRi(101, 999)],
  5: () => {
    const step = scPick([10, 100, 1000, 1])
    return [step, step === 1 ? scRi(11, 999) / 10 : scRi(1001, 9999)]
  },
  6: () => {
    const step = scPick([100, 1000, 1, 0.1])
    if (step === 1) return [step, scRi(11, 9999) / 100]
    return [step, step < 1 ? scRi(101, 9999) / 1000 : scRi(10001, 99999)]
  },
}

const round: Generator = (year): Question => {
  const [step, drawn] = ROUNDED[year]()
  const n = step >= 1 && drawn % step === 0 ? drawn + 3 : drawn
  return typed(scDec(Math.round(n / step + 1e-9) * step, 3), `r${n}_${step}`, {
    text: prompt(ROUND_TO.find(([to]) => to === step)![1]),
    big: scFmt(n),
  })
}

export const NUMBERS: Record<string, Generator> = { count, half, compare, evenodd, seq, place, round }
