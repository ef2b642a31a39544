import { type Chance, shuffle } from "../kit/random.ts"

export type Mode = "pic" | "picword" | "word" | "num"
export type WordChoice = "sv" | "ru" | "both"
export type CardLanguage = "sv" | "ru"

export const MODES: Mode[] = ["pic", "picword", "word", "num"]

/** What a deal is made from. */
export interface MemorySpec {
  mode: Mode
  lang: WordChoice
  /** A theme's key, or "*" for every card. */
  theme: string
  pairs: number
  numMax: number
  numSet: "one" | "dots" | "word"
}

/** One card as it is dealt and stored. */
export interface DealtCard {
  /** The same on both cards of a pair. */
  pair: number
  kind: "pic" | "word" | "digit" | "dots"
  key: string
  num?: number
  /** The languages in which the card speaks and shows its word. */
  langs: CardLanguage[]
  /** The picture of a pair whose other card is its word. */
  noWord?: boolean
}

export interface MemoryCard extends DealtCard {
  up: boolean
  found: boolean
}

export const langsOf = (lang: WordChoice): CardLanguage[] => (lang === "both" ? ["sv", "ru"] : [lang])

/** Deals from the keys of the usable cards; the numbers mode needs none. */
export function buildDeck(spec: MemorySpec, keys: string[], chance?: Chance): MemoryCard[] {
  const langs = langsOf(spec.lang)
  const deck: MemoryCard[] = []
  const add = (pair: number, card: Omit<DealtCard, "pair" | "langs">, own = langs) =>
    deck.push({ pair, ...card, langs: own, up: false, found: false })
  if (spec.mode === "num") {
    const numbers = Array.from({ length: spec.numMax }, (_, i) => i + 1)
    shuffle(numbers, chance)
    const partner = spec.numSet === "one" ? "digit" : spec.numSet
    for (const [pair, num] of numbers.slice(0, spec.pairs).entries()) {
      add(pair, { kind: "digit", key: `num_${num}`, num })
      add(pair, { kind: partner, key: `num_${num}`, num })
    }
  } else {
    const chosen = shuffle([...keys], chance).slice(0, spec.pairs)
    for (const [pair, key] of chosen.entries()) {
      if (spec.mode === "pic") {
        add(pair, { kind: "pic", key })
        add(pair, { kind: "pic", key })
      } else if (spec.mode === "picword") {
        add(pair, { kind: "pic", key, noWord: true })
        add(pair, { kind: "word", key })
      } else {
        add(pair, { kind: "word", key }, [langs[0]])
        add(pair, { kind: "word", key }, [langs[langs.length - 1]])
      }
    }
  }
  return shuffle(deck, chance)
}

export function starsFor(tries: number, pairs: number): number {
  if (tries <= pairs + 1) return 3
  return tries <= 2 * pairs ? 2 : 1
}

/** "★★☆", for the win card and the history. */
export const starLine = (won: number): string => "★".repeat(won) + "☆".repeat(3 - won)

/** One try, judged by what the child had already seen. */
export interface MemoryTry {
  a: number
  b: number
  match: boolean
  kind: "memory" | "lucky" | "tip" | "explore" | "again"
  /** The first card's partner had been seen before. */
  partnerSeen: boolean
}

export function analyseMoves(deck: { pair: number }[], moves: number[]): MemoryTry[] {
  const partner = (i: number) => deck.findIndex((card, j) => j !== i && card.pair === deck[i].pair)
  const seen = new Set<number>()
  const found = new Set<number>()
  const tries: MemoryTry[] = []
  for (let i = 0; i + 1 < moves.length; i += 2) {
    const [a, b] = [moves[i], moves[i + 1]]
    const match = deck[a].pair === deck[b].pair
    const partnerSeen = seen.has(partner(a))
    const knownPair = [...seen].some(card => !found.has(card) && seen.has(partner(card)))
    const missed = partnerSeen || knownPair ? "tip" : seen.has(a) && seen.has(b) ? "again" : "explore"
    const kind = match ? (partnerSeen ? "memory" : "lucky") : missed
    tries.push({ a, b, match, kind, partnerSeen })
    for (const card of [a, b]) {
      seen.add(card)
      if (match) found.add(card)
    }
  }
  return tries
}

export interface Grid {
  cols: number
  rows: number
  w: number
  h: number
}

/** Width by height of a card. */
const SHAPE = 0.8

/** The grid that gives n cards the most width on a board of W × H. */
export function bestGrid(n: number, W: number, H: number, gap: number): Grid {
  let best: Grid = { cols: 1, rows: n, w: 0, h: 0 }
  for (let cols = 1; cols <= n; cols++) {
    const rows = Math.ceil(n / cols)
    const roomW = (W - gap * (cols + 1)) / cols
    const roomH = (H - gap * (rows + 1)) / rows
    const w = Math.min(roomW, SHAPE * roomH)
    if (w > best.w) best = { cols, rows, w, h: w / SHAPE }
  }
  return best
}

export const LEAST_FONT = 10

/** The font size at which the lines fit into the box. */
export function fitFont(lines: string[], boxW: number, boxH: number, maxFont: number): number {
  const longest = Math.max(1, ...lines.map(line => line.length))
  const size = Math.min(boxW / (0.74 * longest), boxH / (1.12 * lines.length), maxFont)
  return Math.max(LEAST_FONT, Math.floor(size))
}
