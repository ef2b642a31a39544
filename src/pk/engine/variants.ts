import { card_make } from "../card.ts"
import { EXTRA_FAMILY, FAMILIES, type Family } from "../defaults.ts"
import type { Rule } from "../hands/value.ts"
import { type First, type Step, Variant, type VariantOptions } from "./variant.ts"

// The scripts are a file format: saved hands are dealt again by them, and "d2 u1" serves the cards in another
// order than "d2u1". d: down, u: up, b: board, $: a betting round and who starts it, +: the big bet.

const RUNS: Record<string, string> = {
  HT: "$L b1 $L+ b1 $L+",
  S5: "d1u1 $in u1 $H u1 $H+ u1 $H+",
  S7: "d2u1 $in u1 $H u1 $H+ u1 $H+ d1 $H+",
}
const FIRSTS: Record<string, First> = { bl: "blinds", in: "bringin", L: "left", H: "high_up" }

function stepOf(token: string): Step {
  const deal = /^(?:d(\d+))?(?:u(\d))?$/.exec(token)
  if (deal) return ["deal", Number(deal[1] ?? 0), Number(deal[2] ?? 0)]
  if (/^b\d$/.test(token)) return ["board", Number(token[1])]
  if (token[0] === "$") return ["bet", FIRSTS[token.replace(/[$+]/g, "")], token.endsWith("+")]
  const [name, ...args] = token.split(":")
  if (name === "pick") return ["pick", args[0] === "down"]
  if (name === "take") return ["take", Number(args[0]), args[1] === "last"]
  return [name, ...args.map(arg => Number(arg) || arg)] as unknown as Step
}

const stepsOf = (script: string): Step[] =>
  script.split(" ").flatMap(token => (RUNS[token] ? stepsOf(RUNS[token]) : [stepOf(token)]))

const start = "blinds"
const KING_OF_DIAMONDS = card_make(13, 1)
const KING_OF_HEARTS = card_make(13, 2)

// biome-ignore format: one line for each variant
const CATALOGUE: Record<Family, [id: string, rule: Rule, script: string, options?: VariantOptions][]> = {
  holdem: [
    ["texas", "any", "d2 $bl b3 HT", { start }],
    ["omaha", "exact2", "d4 $bl b3 HT", { start, hilo: "allowed" }],
    ["irish", "any", "d4 $bl b3 discard:2 $L b1 $L+ b1 $L+", { start }],
    ["wallstreet", "any", "d2 b2 $bl b1 $L b1 $L+ b1 $L+", { start }],
    ["broadway", "exact2", "d4 b2 $bl b1 $L b1 $L+ b1 $L+", { start, hilo: "allowed" }],
    ["tahoe", "atmost2", "d3 $bl b3 HT", { start }],
    ["superholdem", "any", "d3 $bl b3 HT", { start }],
    ["pineapple", "any", "d3 $bl discard:1 b3 HT", { start }],
    ["crazypineapple", "any", "d3 $bl b3 $L discard:1 b1 $L+ b1 $L+", { start }],
    ["mutual", "exact2", "d3 $bl b3 $L b1 $L+ b1 buyhole $L+", { start }],
  ],
  stud5: [
    ["stud5", "any", "S5"],
    ["stud5b", "any", "d1u1 $in u1 $H u1 $H+ d1 $H+"],
    ["stud5c", "any", "d2u1 $in u1 $H u1 $H+"],
    ["canadian", "canadian", "S5"],
    ["push", "any", "d1 accept:push show:1 $H accept:push show:1 $H accept:push show:1 $H+ accept:push show:1 $H+", { max_p: 6 }],
    ["mexican", "any", "d2 show:1 $H d1 show:1 $H d1 show:1 $H+ d1 show:1 $H+"],
    ["turbo", "any", "d4u1 $in d1 discard:1 show:1 $H d1 discard:1 show:1 $H+ d1 discard:1 show:1 $H+", { max_p: 6 }],
  ],
  stud7: [
    ["stud7", "any", "S7", { max_p: 7 }],
    ["mississippi", "any", "d2u1 $in u1 u1 $H+ u1 $H+ d1 $H+", { max_p: 7 }],
    ["cowpie", "any", "S7 split $H+", { showdown: "cowpie", max_p: 7 }],
    ["buffalo", "buffalo", "d3u1 $in u1 $H u1 $H+ d1 $H+", { max_p: 7 }],
    ["australian", "any", "d3u1 discard:1 $in u1 $H u1 $H+ d1 $H+", { max_p: 7 }],
    ["rollyourown", "any", "d3 show:1 $H accept:push show:1 $H accept:push show:1 $H+ accept:push show:1 $H+ accept:push $H+", { max_p: 6 }],
    ["buythedeck", "any", "d2 accept:buy $H accept:buy $H accept:buy $H+ accept:buy $H+ accept:buy $H+", { max_p: 6 }],
    ["newyork", "any", "d2u1 $in take:2 $H take:2 $H+ take:2 $H+ take:2:last $H+", { hilo: "allowed", max_p: 6 }],
    ["manhattan", "any", "d2u1 $in take:4 $H take:4 $H+ take:4 $H+ take:4:last $H+", { hilo: "allowed", max_p: 5 }],
    ["billabong", "any", "d2u1 $in b2 $H b1 $H+ b1 $H+", { hilo: "always" }],
    ["oxford", "any", "d2u1 $in b2 $H u1 $H+ b1 $H+", { hilo: "always" }],
    ["shanghai", "any", "d3u1 $in b2 $H b1 $H+ b1 discard:1 $H+", { hilo: "always", max_p: 7 }],
    ["engelsk", "any", "d2u1 $in u1 $H u1 $H+ twist u1 twist $H+", { max_p: 6 }],
    ["flip", "any", "d4 show:2 $H u1 $H u1 $H+ d1 $H+", { max_p: 7 }],
  ],
  special: [
    ["socialist", "any", "d2u1 $in pick:up $H pick:up $H+ pick:up $H+ pick:up $H+", { max_p: 7 }],
    ["socialist_h", "any", "d2u1 $in pick:up $H pick:up $H+ pick:up $H+ pick:down $H+", { max_p: 7 }],
    ["psycho", "any", "d5 $L draw:3 show:3 $H u1 $H+ d1 $H+", { max_p: 5 }],
    ["decoy", "any", "d7 arrange:decoy flip:decoy $H flip:decoy $H flip:decoy $H flip:decoy $H+ flip:decoy $H+ flip:decoy $H+ dropdecoy:2 flip:decoy_rest $H+", { max_p: 7 }],
    ["fortyfour", "any", "d4 $L b1 $L b1 $L b1 $L+ b1 $L+"],
    ["anaconda", "any", "d7 pass:3:L $L pass:2:L $L+ pass:1:L $L+", { max_p: 7 }],
    ["anaconda_rev", "any", "d7 pass:1:L $L pass:2:L $L+ pass:3:L $L+", { max_p: 7 }],
    ["anaconda_lrl", "any", "d7 pass:3:L $L pass:2:R $L+ pass:1:L $L+", { max_p: 7 }],
    ["anaconda_swap", "any", "d7 pass:3:X $L pass:2:X $L+ pass:1:X $L+", { max_p: 7 }],
    ["fast10", "any", "d10 arrange:fast10 flip:fast10 $L flip:fast10 $L flip:fast10 $L+ flip:fast10 $L+ flip:fast10 $L+", { showdown: "fast10", max_p: 5 }],
    ["fast10b", "any", "d10 arrange:fast10 flip:fast10 $L flip:fast10 $L flip:fast10 $L+ flip:fast10 $L+", { showdown: "fast10", max_p: 5 }],
    ["onemanstrash", "any", "d2 $L b5 $L trash"],
    ["dianas", "any", "d2 $L b1 $L b1 $L+ b1 $L+"],
    ["cincinnati", "any", "d5 $L b1 $L b1 $L b1 $L+ b1 $L+ b1 $L+"],
    ["padre", "any", "d5 $L b3 HT"],
  ],
  extra: [
    ["stud5hl", "any", "S5", { hilo: "always" }],
    ["stud5hlbuy", "any", "d1u1 $in u1 $H u1 $H+ u1 twist $H+", { hilo: "always" }],
    ["stud7hl", "any", "S7", { hilo: "always", max_p: 7 }],
    ["razz", "low_a5", "S7", { max_p: 7 }],
    ["london", "low_a6", "S7", { max_p: 7 }],
    ["lowball5", "low_a5", "S5"],
    ["moreorless", "low_ml", "S7", { max_p: 7 }],
    ["chicago", "any", "S7", { showdown: "chicago", max_p: 7 }],
    ["lowchicago", "any", "S7", { showdown: "lowchicago", max_p: 7 }],
    ["hlchicago", "any", "S7", { showdown: "hlchicago", max_p: 7 }],
    ["motown", "any", "S7", { showdown: "motown", max_p: 7 }],
    ["twothirds", "any", "S7", { showdown: "twothirds", max_p: 7 }],
    ["stud7w", "any", "S7", { max_p: 7, wild: { kind: "ranks", ranks: [2] } }],
    ["ftq", "any", "S7", { max_p: 7, wild: { kind: "ftq", ranks: [12] }, trig: "ftq" }],
    ["baseball", "any", "S7", { max_p: 6, wild: { kind: "ranks", ranks: [3, 9] }, trig: "baseball" }],
    ["baseballnl", "any", "S7", { max_p: 6, wild: { kind: "ranks", ranks: [9] }, trig: "baseballnl" }],
    ["deaddeuce", "any", "d3 show:1 $H u1 $H u1 $H+ u1 $H+ d1 $H+", { max_p: 7, wild: { kind: "upranks", ranks: [2] } }],
    ["fouruprespect", "any", "d4 $L u1 $H u1 $H u1 $H+ u1 $H+", { max_p: 6, wild: { kind: "holeranks", ranks: [4] }, trig: "fouruprespect" }],
    ["sexme", "any", "S7", { max_p: 7, wild: { kind: "sexme", ranks: [5] }, trig: "sexme" }],
    ["luckirish", "any", "S7", { max_p: 6, wild: { kind: "ranks", ranks: [4] }, trig: "luckirish" }],
    ["djaxe", "any", "S7", { max_p: 7, wild: { kind: "ranks", ranks: [2, 11], cards: [KING_OF_DIAMONDS] }, trig: "djaxe" }],
    ["lowhole", "any", "S7", { max_p: 7, wild: { kind: "lowhole" } }],
    ["lowhold", "any", "d2u1 $in u1 $H u1 $H+ u1 $H+ seventh $H+", { max_p: 7, wild: { kind: "lowhole" } }],
    ["whodababy", "any", "d2 u1 $in u1 $H u1 $H+ u1 $H+ u1", { max_p: 7, wild: { kind: "lastup" } }],
    ["holdem8", "any", "d2 $bl b3 HT", { start, hilo: "always" }],
    ["omaha8", "exact2", "d4 $bl b3 HT", { start, hilo: "always" }],
    ["pineapple8", "any", "d3 $bl discard:1 b3 HT", { start, hilo: "always" }],
    ["crazypineapple8", "any", "d3 $bl b3 $L discard:1 b1 $L+ b1 $L+", { start, hilo: "always" }],
    ["superholdem8", "any", "d3 $bl b3 HT", { start, hilo: "always" }],
    ["cincinnati8", "any", "d5 $L b1 $L b1 $L b1 $L+ b1 $L+ b1 $L+", { hilo: "always" }],
    ["omaha5", "exact2", "d5 $bl b3 HT", { start }],
    ["omaha58", "exact2", "d5 $bl b3 HT", { start, hilo: "always" }],
    ["omaha6", "exact2", "d6 $bl b3 HT", { start, max_p: 7 }],
    ["omaha68", "exact2", "d6 $bl b3 HT", { start, hilo: "always", max_p: 7 }],
    ["courchevel", "exact2", "d5 b1 $bl b2 HT", { start }],
    ["courchevel8", "exact2", "d5 b1 $bl b2 HT", { start, hilo: "always" }],
    ["lazypineappled", "any", "d3 $bl b3 $L b1 $L+ discard:1 b1 $L+", { start }],
    ["stud7khw", "any", "S7", { max_p: 7, wild: { kind: "ranks", cards: [KING_OF_HEARTS] } }],
    ["mississippi8", "any", "d2u1 $in u1 u1 $H+ u1 $H+ d1 $H+", { hilo: "always", max_p: 7 }],
    ["draw5", "any", "d5 $bl draw:5 $L+", { start }],
    ["draw27s", "low_27", "d5 $bl draw:5 $L+", { start }],
    ["draw27t", "low_27", "d5 $bl draw:5 $L draw:5 $L+ draw:5 $L+", { start }],
    ["drawa5s", "low_a5", "d5 $bl draw:5 $L+", { start }],
    ["drawa5t", "low_a5", "d5 $bl draw:5 $L draw:5 $L+ draw:5 $L+", { start }],
    ["badugi", "badugi", "d4 $bl draw:4 $L draw:4 $L+ draw:4 $L+", { start }],
    ["greek", "exact2", "d2 $bl b3 HT", { start }],
    ["lazypineapple", "atmost2", "d3 $bl b3 HT", { start }],
    ["lazypineapple8", "atmost2", "d3 $bl b3 HT", { start, hilo: "always" }],
    ["atomic", "any", "d5 $bl discard:1 b3 $L discard:1 b1 $L+ discard:1 b1 $L+", { start }],
    ["omaha2or5", "2or5", "d5 $bl b3 HT", { start }],
    ["omaha2or58", "2or5", "d5 $bl b3 HT", { start, hilo: "always" }],
    ["draw5t", "any", "d5 $bl draw:5 $L draw:5 $L+ draw:5 $L+", { start }],
    ["superstud", "any", "d4u1 $in discard:2 u1 $H u1 $H+ u1 $H+ d1 $H+", { max_p: 5 }],
    ["superstud8", "any", "d4u1 $in discard:2 u1 $H u1 $H+ u1 $H+ d1 $H+", { hilo: "always", max_p: 5 }],
    ["hilonq", "any", "S7", { showdown: "hilo_nq", max_p: 7 }],
    ["razz27", "low_27", "S7", { max_p: 7 }],
    ["razzdugi", "low_a5", "S7", { showdown: "lowbadugi", max_p: 7 }],
    ["badacey", "low_a5", "d5 $bl draw:5 $L draw:5 $L+ draw:5 $L+", { start, showdown: "lowbadugi" }],
    ["dramaha", "exact2", "d5 $bl b3 $L draw:5 b1 $L+ b1 $L+", { start, showdown: "dramaha" }],
    ["dramadugi", "exact2", "d5 $bl b3 $L draw:5 b1 $L+ b1 $L+", { start, showdown: "dramadugi" }],
    ["riobravo", "any", "d2 $bl b3 HT d1 $L+", { start }],
    ["shortholdem", "short", "d2 $bl b3 HT", { start, short: true }],
    ["shortomaha", "short_exact2", "d4 $bl b3 HT", { start, max_p: 7, short: true }],
  ],
}

export const DEFAULT_VARIANT = "texas"

export const VARIANTS: readonly Variant[] = [...FAMILIES, EXTRA_FAMILY].flatMap(family =>
  CATALOGUE[family].map(
    ([id, rule, script, options]) => new Variant(id, family, rule, stepsOf(script), options),
  ),
)

export const VARIANT_BY_ID: Record<string, Variant> = Object.fromEntries(VARIANTS.map(one => [one.id, one]))

export const variantsOf = (family: string): Variant[] => VARIANTS.filter(one => one.family === family)
