import type { PkRng } from "../../kit/rng.ts"
import { card_rank, type PkCard } from "../card.ts"
import { selection, without } from "../engine/answers.ts"
import type { Game } from "../engine/game.ts"
import type { Player } from "../engine/player.ts"
import type { Step } from "../engine/variant.ts"
import type { Cards } from "../hands/high.ts"
import { autoAnswer, hs } from "./auto.ts"
import { passCards } from "./choosers.ts"
import { pilesBegun } from "./piles.ts"

// What a seat hides is what it kept. So an opponent's cards are sampled by dealing them as the hand dealt them
// and letting it choose again, as a computer would; what it did in the open must come out the same.

/** The cards that a seat can't see, dealt at random. */
export class Unseen {
  constructor(
    public cards: PkCard[],
    private readonly rng: PkRng,
    private readonly players: readonly Player[],
  ) {}

  /** Thrown cards come back when there are no others. */
  take(count: number, fits: (card: PkCard) => boolean = () => true): PkCard[] {
    const taken: PkCard[] = []
    for (let tried = 0; taken.length < count; tried++) {
      if (!this.cards.length) this.cards = this.players.flatMap(player => player.mydead.splice(0))
      const { cards } = this
      if (!cards.length) break
      const place = this.rng.randbelow(cards.length)
      const card = cards[place]
      if (!fits(card) && tried < 50) continue
      taken.push(card)
      cards[place] = cards[cards.length - 1]
      cards.pop()
    }
    return taken
  }

  giveBack(cards: Cards): void {
    this.cards.push(...cards)
  }

  /** The same cards as before, and others for those that somebody holds now. */
  takeAgain(cards: Cards): PkCard[] {
    const free = cards.filter(card => this.cards.includes(card))
    this.cards = without(this.cards, free)
    return free.concat(this.take(cards.length - free.length))
  }
}

/** A step that tells of hidden cards, and how many it dealt face down that weren't shown later. */
type PastStep = [step: Step, down: number]

const CHOICES = ["discard", "draw", "pass", "show", "pick", "take", "twist", "flip"]

/** The hand's course up to now, as seat v takes it; null when nobody has chosen anything yet. */
export function pastOf(g: Game, v: number): PastStep[] | null {
  const steps = g.script.slice(0, g.pc)
  if (!steps.some(([name, how]) => CHOICES.includes(name) || how === "push")) return null
  const past = steps.map((step): PastStep => {
    const [name] = step
    // computers play no better for knowing who swapped with whom
    if (name === "pass" && g.players[v].ai) return [["pass", step[1], "L"], 0]
    return [step, name === "deal" ? step[1] : name === "accept" && step[1] === "push" ? 1 : 0]
  })
  // the cards that were shown are taken for the first ones dealt
  for (const [i, [step]] of past.entries()) {
    let open = step[0] === "show" ? step[1] : step[0] === "flip" ? 1 : 0
    for (const dealt of past.slice(0, i)) {
      const shown = Math.min(open, dealt[1])
      dealt[1] -= shown
      open -= shown
    }
  }
  // what was shown after an exchange tells more than the exchange, which is taken for one of a hidden card
  const lastShow = past.findLastIndex(([[name]]) => name === "show")
  return past.flatMap((one, i): PastStep[] =>
    one[0][0] === "draw" && i < lastShow
      ? [
          [["deal", 1, 0], 1],
          [["discard", 1], 0],
        ]
      : [one],
  )
}

type Throwing = "discard" | "draw" | "twist"

/** Throws away or exchanges what a computer would; open cards stay as they are. */
function throwAgain(s: Game, player: Player, name: Throwing, count: number, unseen: Unseen): void {
  const request = selection(player, name, name === "twist" ? player.ownCards() : player.hole, count)
  const chosen = autoAnswer(s, request, undefined, true) as PkCard[]
  const thrown = chosen.filter(card => player.hole.includes(card))
  player.hole = without(player.hole, thrown)
  player.mydead.push(...thrown)
  if (name !== "discard") player.hole.push(...unseen.take(thrown.length))
}

function passAgain(player: Player, count: number, unseen: Unseen): void {
  const given = passCards(player.hole, count)
  unseen.giveBack(given)
  const neighbour = unseen.take(7)
  const got = passCards(neighbour, count)
  unseen.giveBack(without(neighbour, got))
  player.hole = without(player.hole, given).concat(got)
}

/** With whom the seat swapped after those steps; undefined for the last of an odd number. */
function partnerOf(s: Game, { idx }: Player, before: readonly PastStep[]): number | undefined {
  const rounds = before.filter(([[name]]) => name === "bet").length
  const order = s.orderFrom(s.button, false).filter(seat => {
    const { folded, hist } = s.players[seat]
    return !folded || hist.at(-1)![0] > rounds
  })
  return order[order.indexOf(idx) ^ 1]
}

/** A partner keeps his hand in `hands` for the next time: he mostly gives back what he got. */
function swapAgain(
  player: Player,
  count: number,
  partner: number | undefined,
  hands: PkCard[][],
  unseen: Unseen,
): void {
  if (partner === undefined) return
  const hand = (hands[partner] ??= unseen.take(7))
  const given = passCards(player.hole, count)
  const got = passCards(hand, count)
  player.hole = without(player.hole, given).concat(got)
  hands[partner] = without(hand, got).concat(given)
}

const MOST_INSISTED = 25

/** Whether the seat would have shown these cards and kept the others. With `insist` it gets others to keep. */
function wouldShow(s: Game, player: Player, shown: Cards, unseen: Unseen, insist: boolean): boolean {
  const { hole, idx } = player
  for (let tried = 0; ; tried++) {
    const all = player.ownCards()
    const useless = (card: PkCard) => hs(s, without(all, [card]), idx) - card_rank(card) / 1e6
    const least = Math.min(...shown.map(useless))
    if (hole.every(card => useless(card) <= least) || tried === MOST_INSISTED) return true
    if (!insist) return false
    unseen.giveBack(hole)
    hole.splice(0, hole.length, ...unseen.take(hole.length))
  }
}

const COMPARED = 3

/** How likely the seat would have taken that card out of so many; it may have bought a hidden one instead. */
function takes(s: Game, player: Player, card: PkCard | undefined, offered: number, unseen: Unseen): number {
  if (card === undefined) return 1
  const own = player.ownCards()
  const others = unseen.take(COMPARED)
  unseen.giveBack(others)
  const strength = hs(s, own.concat(card), player.idx)
  const worse = others.filter(other => hs(s, own.concat(other), player.idx) <= strength).length
  return ((worse + 0.5) / (others.length + 0.5)) ** (offered - 1)
}

/** A hidden card that was chosen, from two. */
function chooseAgain(s: Game, player: Player, [name]: Step, unseen: Unseen): void {
  const own = player.ownCards()
  const [first, second] = unseen.take(2)
  const gain = (card: PkCard) => hs(s, own.concat(card), player.idx) - hs(s, own, player.idx)
  const takesFirst = gain(first) >= (name === "accept" ? 0.02 : gain(second))
  player.hole.push(takesFirst ? first : second)
  unseen.giveBack([takesFirst ? second : first])
}

/** A hand that is turned card by card, the least useful first, tells little before so many are left. */
const MOST_TO_TURN = 3

/**
 * Deals a seat's hidden cards again and tells how likely it would have opened the cards that everybody sees. It
 * gives up when that is `least` or less; without `least` the hidden cards are exchanged until they fit.
 */
export function dealAgain(
  s: Game,
  player: Player,
  past: readonly PastStep[],
  unseen: Unseen,
  least?: number,
): number {
  if (player.piles) return arrangeAgain(s, player, unseen, least)
  const insist = least === undefined
  const { board } = s
  const { up, hole } = player
  let onBoard = 0
  let opened = 0
  const shown: PkCard[] = []
  const partners: PkCard[][] = []
  const chooses = ([step, down]: PastStep, i: number): boolean | number => {
    s.board = board.slice(0, onBoard)
    player.up = up.slice(0, opened)
    switch (step[0]) {
      case "board":
        onBoard += step[1]
        return true
      case "deal":
        player.hole.push(...unseen.take(down))
        opened += step[2]
        return true
      case "discard":
      case "draw":
        // what is shown later lay in the hand already
        if (past.slice(i).some(([[later]]) => later === "show")) player.up = up
        throwAgain(s, player, step[0], step[1], unseen)
        return true
      case "twist":
        throwAgain(s, player, "twist", 1, unseen)
        return true
      case "pass":
        if (step[2] !== "X") passAgain(player, step[1], unseen)
        else swapAgain(player, step[1], partnerOf(s, player, past.slice(0, i)), partners, unseen)
        return true
      case "accept":
        if (down) chooseAgain(s, player, step, unseen)
        return true
      case "show":
        shown.push(...up.slice(opened, opened + step[1]))
        opened += step[1]
        player.up = up.slice(0, opened)
        return (
          past.slice(i + 1).some(([[later]]) => later === "show") ||
          wouldShow(s, player, shown, unseen, insist)
        )
      case "flip": {
        opened++
        if (i < past.length - 1 || player.hole.length > MOST_TO_TURN) return true
        const from = player.hole.length > 1 ? up.length - 1 : 0
        player.up = up
        return wouldShow(s, player, up.slice(from), unseen, insist)
      }
      case "pick":
        if (step[1]) {
          chooseAgain(s, player, step, unseen)
          return true
        }
        return takes(s, player, up[opened++], Math.ceil(s.liveCount() / 2), unseen)
      case "take":
        return takes(s, player, up[opened++], step[1], unseen)
      default:
        return true
    }
  }
  player.hole = []
  player.mydead = []
  let likely = 1
  for (let i = 0; i < past.length && likely > (least ?? 0); i++) likely *= Number(chooses(past[i], i))
  unseen.giveBack(partners.flat())
  s.board = board
  player.up = up
  const surplus = player.hole.length - hole.length
  if (surplus < 0) player.hole.push(...unseen.take(-surplus))
  else unseen.giveBack(player.hole.splice(hole.length))
  return likely
}

const MOST_ARRANGED = 12

/** How soon piles are unlikely when the same cards make better ones. */
const STRICT = 100

/** Fast 10: deals the hidden cards of two piles again and tells how likely a computer would have made such piles. */
function arrangeAgain({ cfg }: Game, player: Player, unseen: Unseen, likelier = 0): number {
  const hidden = 5 - player.nflip
  const [high, low] = player.piles!.map(pile => pile.slice(0, player.nflip))
  const least = Math.max(0, ...high.map(card_rank))
  const most = Math.min(14, ...low.map(card_rank))
  let cards: PkCard[] = []
  const worst = -Math.log(likelier) / STRICT
  let regret = worst
  for (let tried = 0; tried < MOST_ARRANGED && regret > 0; tried++) {
    const others = unseen.take(hidden, card => card_rank(card) >= least)
    others.push(...unseen.take(hidden, card => card_rank(card) <= most))
    const arranged = pilesBegun([high, low], others, regret, cfg.low_straights)
    if (arranged || !cards.length) {
      unseen.giveBack(cards)
      cards = others
    } else unseen.giveBack(others)
    if (arranged) [player.piles, regret] = arranged
  }
  if (regret < worst) return Math.exp(-STRICT * regret)
  player.piles = [
    [...high, ...cards.slice(0, hidden)],
    [...low, ...cards.slice(hidden)],
  ]
  return 0
}
