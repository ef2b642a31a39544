import type { PkCard } from "../card.ts"
import type { PkLevel } from "../defaults.ts"
import type { TwoHands } from "../hands/special.ts"

export type Action = "fold" | "check" | "call" | "bet" | "raise"

const copied = (hands: TwoHands | null): TwoHands | null => hands && [hands[0].slice(), hands[1].slice()]

/** One seat of the table. */
export class Player {
  /** The starting chips and every rebuy. */
  buyin: number
  hole!: PkCard[]
  up!: PkCard[]
  folded!: boolean
  allin!: boolean
  /** Had no chips when the hand began; also folded. */
  out!: boolean
  /** Put in during this betting round. */
  bet!: number
  /** Put in during this hand. */
  total!: number
  /** The part of `total` that was prices and penalties. Nobody has to match it, so it makes no side pot. */
  fees!: number
  /** Fast 10: the high pile and the low pile, of which `nflip` cards each are turned. */
  piles!: TwoHands | null
  nflip!: number
  /** Cowpie: the five-card hand and the two-card hand. */
  split!: TwoHands | null
  /** This hand's betting: the round, the action, and the chips as a share of the pot before. */
  hist!: [number, Action, number][]
  /** What this seat threw away and still lies in the discard pile. */
  mydead!: PkCard[]
  /** Paid of its own will in the first betting round. */
  vol!: boolean
  last_act!: Action | ""

  constructor(
    readonly idx: number,
    readonly name: string,
    readonly ai: boolean,
    readonly level: PkLevel,
    public chips: number,
  ) {
    this.buyin = chips
    this.resetHand()
  }

  resetHand(): void {
    this.hole = []
    this.up = []
    this.folded = this.allin = this.out = this.vol = false
    this.bet = this.total = this.fees = this.nflip = 0
    this.piles = this.split = null
    this.hist = []
    this.mydead = []
    this.last_act = ""
  }

  copy(): Player {
    const twin = new Player(this.idx, this.name, this.ai, this.level, this.chips)
    twin.buyin = this.buyin
    twin.hole = this.hole.slice()
    twin.up = this.up.slice()
    twin.folded = this.folded
    twin.allin = this.allin
    twin.out = this.out
    twin.vol = this.vol
    twin.bet = this.bet
    twin.total = this.total
    twin.fees = this.fees
    twin.nflip = this.nflip
    twin.piles = copied(this.piles)
    twin.split = copied(this.split)
    twin.hist = this.hist.slice()
    twin.mydead = this.mydead.slice()
    twin.last_act = this.last_act
    return twin
  }

  ownCards(): PkCard[] {
    return this.hole.concat(this.up, ...(this.piles ?? []))
  }

  shownCards(): PkCard[] {
    return this.up.concat(...(this.piles ?? []).map(pile => pile.slice(0, this.nflip)))
  }

  hiddenCards(): PkCard[] {
    return this.hole.concat(...(this.piles ?? []).map(pile => pile.slice(this.nflip)))
  }

  hiddenCount(): number {
    return this.hiddenCards().length
  }
}
