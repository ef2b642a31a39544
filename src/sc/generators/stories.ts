import { scPick, scRi, scShuffle } from "../chance.ts"
import type { Question } from "../question.ts"
import { scL } from "../texts.ts"
import { SC_NAMES, SC_OBJ } from "../words.ts"
import { type Generator, prompt, scCap, typed } from "./tools.ts"

/** What a story is made with: the year, its largest sum and factor, a thing to count and two children. */
interface Setting {
  year: number
  top: number
  small: number
  thing: string
  names: string[]
}

type Story = (setting: Setting) => Question

/** The Russian stories count after a colon and name no child, so that every number and name fits. */
const STORIES: Record<string, string> = {
  add:
    "Det ligger {0} {1} på hyllan. Du lägger dit {2} till. Hur många ligger där nu?¦" +
    "There are {0} {1} on the shelf. {2} more are added. How many are there now?¦" +
    "{1} на полке: {0}. Добавили ещё {2}. Сколько стало?",
  sub:
    "Det ligger {0} {1} i korgen. Du tar ut {2}. Hur många är kvar?¦" +
    "There are {0} {1} in the basket. {2} are taken out. How many are left?¦" +
    "{1} в корзине: {0}. Убрали {2}. Сколько осталось?",
  diff:
    "{3} har {0} {2}. {4} har {1}. Hur många fler har {3}?¦" +
    "{3} has {0} {2}. {4} has {1}. How many more does {3} have?¦" +
    "{2} у первого ребёнка: {0}, у второго: {1}. На сколько больше у первого?",
  mul:
    "Det finns {0} lådor med {1} {2} i varje. Hur många är det tillsammans?¦" +
    "There are {0} boxes with {1} {2} in each. How many are there altogether?¦" +
    "Коробок: {0}. В каждой {2}: {1}. Сколько всего?",
  div:
    "{0} {1} delas lika mellan {2} barn. Hur många får var och en?¦" +
    "{0} {1} are shared equally between {2} children. How many does each one get?¦" +
    "{1}: {0}. Детей: {2}. Всем поровну. Сколько получит каждый?",
  time: "Hur många minuter är {0} h och {1} min?¦How many minutes are {0} h and {1} min?¦{0} ч {1} мин — сколько это минут?",
  two:
    "En bok kostar {0} kr. Du köper {1} böcker och betalar med {2} kr. Hur mycket får du tillbaka?¦" +
    "A book costs {0} kr. You buy {1} books and pay with {2} kr. How much change do you get?¦" +
    "Цена одной книги — {0} кр. Ты покупаешь {1} шт. и даёшь {2} кр. Сколько сдачи ты получишь?",
  speed:
    "Ett tåg kör {0} km i timmen. Hur långt kommer det på {1} timmar?¦" +
    "A train goes {0} km every hour. How far does it go in {1} hours?¦" +
    "Поезд проезжает {0} км за час. Сколько он проедет за {1} ч?",
  pct:
    "I en klass går {0} barn. {1} % av dem är flickor. Hur många flickor är det?¦" +
    "A class has {0} pupils. {1}% of them are girls. How many girls are there?¦" +
    "Учеников в классе: {0}. Из них {1}% — девочки. Сколько девочек в классе?",
}

const told = (kind: string, answer: number, values: (string | number)[], unit?: string): Question =>
  typed(answer, `w${kind}${values.join("_")}`, { text: scCap(prompt(STORIES[kind], ...values)), unit })

const part = (n: number, of: number): number => Math.floor(n / of)

const add: Story = ({ top, thing }) => {
  const a = scRi(part(top, 5), part(top, 2))
  const b = scRi(2, part(top, 2))
  return told("add", a + b, [a, thing, b])
}

const sub: Story = ({ top, thing }) => {
  const a = scRi(part(top, 3), top)
  const b = scRi(2, part(a, 2))
  return told("sub", a - b, [a, thing, b])
}

const diff: Story = ({ top, thing, names }) => {
  const a = scRi(part(top, 3), top)
  const b = scRi(2, a - 1)
  return told("diff", a - b, [a, b, thing, ...names])
}

const mul: Story = ({ year, small, thing }) => {
  const a = scRi(2, small)
  const b = scRi(2, year >= 4 ? 25 : small)
  return told("mul", a * b, [a, b, thing])
}

const div: Story = ({ year, small, thing }) => {
  const a = scRi(2, small)
  const b = scRi(2, year >= 4 ? 20 : 10)
  return told("div", b, [a * b, thing, a])
}

const time: Story = ({ year }) => {
  const h = scRi(1, 4)
  const m = 5 * scRi(1, 5) + (year >= 4 ? scRi(0, 4) : 0)
  return told("time", 60 * h + m, [h, m])
}

const two: Story = () => {
  const price = scRi(12, 95)
  const n = scRi(2, 5)
  const paid = 100 * (part(price * n, 100) + 1)
  return told("two", paid - price * n, [price, n, paid], "kr")
}

const speed: Story = () => {
  const a = scRi(30, 120)
  const h = scRi(2, 9)
  return told("speed", a * h, [a, h], "km")
}

const pct: Story = () => {
  const p = scPick([10, 20, 25, 50])
  const pupils = (100 / p) * scRi(1, 6)
  return told("pct", (pupils * p) / 100, [pupils, p])
}

/** Year 2 has the first three; later years add to them. `mul` stands twice and weighs double from year 4. */
const KINDS = [add, sub, diff, mul, div, time, two, mul, speed, pct]

export const word: Generator = year => {
  const thing = scL(scPick(SC_OBJ))
  const names = scShuffle(SC_NAMES).slice(0, 2).map(scL)
  const top = [20, 100, 1000, 10000, 10000][year - 2]
  const small = year === 2 ? 9 : year === 3 ? 10 : 12
  const kinds = KINDS.slice(0, [3, 6, 8, 9, 10][year - 2])
  return scPick(kinds)({ year, top, small, thing, names })
}
