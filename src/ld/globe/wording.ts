/** What the country card says, as plain texts in the menu language. */
import { capitalised } from "../../kit/texts.ts"
import { S } from "../../shell/settings.ts"
import { ldt } from "../texts.ts"
import { ldL, ldT, russianForm } from "../words.ts"
import { factsOf, LD_CONT, LD_CONT_RU_IN, ldFactCapital } from "./facts.ts"
import { G, type Scope } from "./state.ts"
import { BY_SIZE, inOpenOcean, LD_WORLD } from "./world.ts"

/** Half up, also for a half that binary fractions can't hold. */
const rounded = (x: number, decimals: number) =>
  Math.round(Number((x * 10 ** decimals).toPrecision(12))) / 10 ** decimals

export const ldDec = (x: number, decimals: number): string =>
  rounded(x, decimals)
    .toFixed(decimals)
    .replace(/\.0+$/, "")
    .replace(".", S.ui === "en" ? "." : ",")

export const ldGroup3 = (n: number): string => String(n).replace(/\B(?=(\d{3})+$)/g, "\u00A0")

export function ldPopNum(p: number): string {
  if (p >= 1e9) return ldt("ld_billion", { n: ldDec(p / 1e9, 1) })
  if (p >= 1e6) {
    const n = ldDec(p / 1e6, p >= 1e7 ? 0 : 1)
    return ldt("ld_million", { n: n === "1" ? 1 : n })
  }
  const step = 10 ** Math.max(0, String(Math.round(p)).length - 2)
  return ldGroup3(Math.round(p / step) * step)
}

export const ldPeopleText = (p: number): string =>
  p < 5000 ? ldt("ld_nobody") : capitalised(ldt("ld_people_n", { n: ldt("ld_about_n", { n: ldPopNum(p) }) }))

/** The Russian word for "times" after that number. */
export const ldTimes = (x: number): string =>
  S.ui !== "ru" ? "" : !Number.isInteger(x) || russianForm(x) === 1 ? "раза" : "раз"

function timesText(key: string, ratio: number): string {
  const x = rounded(ratio, ratio >= 10 ? 0 : 1)
  return ldt(key, { x: ldDec(x, 1), times: ldTimes(x) })
}

export const continentName = (k: string): string => ldL(LD_CONT[k] ?? k)

export const ldContIn = (k: string): string =>
  ldT(`i ${continentName(k)}`, `in ${continentName(k)}`, `в ${LD_CONT_RU_IN[k] ?? k}`)

/** Has its continent other countries to compare it with? */
export const hasNeighbours = (i: number): boolean => G.contCount[LD_WORLD[i].k] > 1

export function ldSizeText(i: number): string {
  const { a, k } = LD_WORLD[i]
  const q = a / LD_WORLD[G.sweden].a
  const beside =
    q >= 1.15
      ? timesText("ld_size_bigger", q)
      : q <= 0.87
        ? timesText("ld_size_smaller", 1 / q)
        : ldt("ld_size_same")
  const place = { r: G.rank[i], t: BY_SIZE.length }
  const sentences = i === G.sweden ? [ldt("ld_size_sweden", place)] : [beside]
  if (i !== G.sweden && place.r) sentences.push(ldt("ld_size_rank", place))
  if (hasNeighbours(i)) {
    const t = G.contCount[k]
    const countries = russianForm(t) ? "стран" : "страны"
    sentences.push(ldt("ld_size_cont", { r: G.contRank[i], t, countries, c: ldContIn(k) }))
  }
  return sentences.join(" ")
}

export const ldBiggerList = (i: number, scope: Scope): number[] =>
  BY_SIZE.filter(j => {
    const [chosen, other] = [LD_WORLD[i], LD_WORLD[j]]
    return other.a > chosen.a && !inOpenOcean(other) && (scope === "world" || other.k === chosen.k)
  })

/** How much bigger j is than i, and how many more or fewer live there. */
export function ldCompareRow(i: number, j: number): string {
  const [chosen, other] = [LD_WORLD[i], LD_WORLD[j]]
  const [q, more] = [other.a / chosen.a, other.p - chosen.p]
  const people =
    Math.abs(more) < Math.max(1000, 0.05 * chosen.p)
      ? ldt("ld_p_same")
      : ldt(more > 0 ? "ld_p_more" : "ld_p_fewer", { n: ldPopNum(Math.abs(more)) })
  return `${q < 1.15 ? ldt("ld_x_close") : timesText("ld_x_bigger", q)} · ${people}`
}

export function ldCardLines(i: number): [label: string, text: string][] {
  const facts = factsOf(i)
  if (!facts) return []
  const lines = [
    ["ld_capital", ldFactCapital(facts)],
    ["ld_continent", continentName(LD_WORLD[i].k)],
    ["ld_people", ldPeopleText(LD_WORLD[i].p)],
    ["ld_size", ldSizeText(i)],
  ]
  return lines.filter(([, text]) => text).map(([key, text]) => [ldt(key), text])
}
