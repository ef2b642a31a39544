import { isRecord, isText, listOf, whole } from "../kit/records.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { t, tf } from "../shell/texts.ts"
import { BACK_COLOURS, type CardState, cardLabel, layoutCards, setCard } from "./draw.ts"
import { analyseMoves, type DealtCard } from "./rules.ts"

const KINDS = ["pic", "word", "digit", "dots"]
const MOST_CARDS = 40

function isCard(card: unknown): card is DealtCard {
  return (
    isRecord(card) &&
    whole(card.pair, 0, MOST_CARDS) !== undefined &&
    KINDS.includes(card.kind as string) &&
    isText(card.key) &&
    (card.num === undefined || whole(card.num, 0, 1000) !== undefined) &&
    listOf(card.langs, lang => lang === "sv" || lang === "ru", 2) !== undefined
  )
}

/** Every pair must be whole, or a tap could look for a partner that isn't there. */
const paired = (deck: DealtCard[]): boolean =>
  deck.every(card => deck.filter(other => other.pair === card.pair).length === 2)

/** Steps through a finished game tap by tap and tells what the child remembered. */
export function memoryReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isRecord(data)) return null
  const deck = listOf(data.deck, isCard, MOST_CARDS)
  const moves = listOf(
    data.moves,
    (move): move is number => whole(move, 0, (deck?.length ?? 0) - 1) !== undefined,
  )
  if (!deck || !moves || !paired(deck)) return null
  const back = BACK_COLOURS.find(colour => colour === data.back) ?? BACK_COLOURS[0]
  const tries = analyseMoves(deck, moves)
  const good = tries.filter(one => one.kind === "memory").length
  const dealt = deck.map(card => ({ ...card, up: false, found: false }))
  let board: HTMLElement
  let cards: HTMLElement[] = []
  let laidOut = ""

  /** Lays the cards out, again when the device was turned. */
  const layOut = () => {
    const size = `${window.innerWidth} ${window.innerHeight}`
    if (size === laidOut) return
    laidOut = size
    cards = layoutCards(board, dealt, back, undefined, data.showWord !== false)
  }

  const caption = (n: number) => {
    if (n === 0) return { text: t("rp_start"), kind: "" }
    const k = Math.ceil(n / 2)
    const w = cardLabel(deck[moves[2 * k - 2]])
    if (n % 2 === 1) {
      const known = tries[k - 1]?.partnerSeen
      return known
        ? { text: tf("rp_first_known", { w }), kind: "tip" }
        : { text: tf("rp_first", { k, w }), kind: "" }
    }
    const { kind } = tries[k - 1]
    return { text: tf(`rp_${kind}`, { w, w2: cardLabel(deck[moves[n - 1]]) }), kind }
  }

  const stateAfter = (n: number): CardState[] => {
    const states: CardState[] = deck.map(() => ({ up: false, found: false }))
    for (const [k, { a, b, match }] of tries.entries()) {
      const taken = n - 2 * k
      if (taken < 1) break
      if (taken === 1) states[a].up = true
      else if (match) states[a] = states[b] = { up: true, found: true }
      else if (taken === 2) states[a] = states[b] = { up: true, found: false, wrong: true }
    }
    // a last tap without a second one belongs to no try
    if (n % 2 === 1 && n === moves.length) states[moves[n - 1]].up = true
    return states
  }

  return {
    steps: moves.length,
    build(box) {
      board = box
      layOut()
    },
    title: n =>
      n === 0 ? t("rp_start_title") : tf("rp_try_of", { k: Math.ceil(n / 2), total: tries.length }),
    show(n) {
      layOut()
      for (const [i, state] of stateAfter(n).entries()) if (cards[i]) setCard(cards[i], state)
      const { text, kind } = caption(n)
      const done = n > 0 && n === moves.length ? `  ${tf("rp_done", { tries: tries.length, good })}` : ""
      return { text: text + done, kind }
    },
  }
}
