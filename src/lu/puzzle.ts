import { type Chance, shuffle } from "../kit/random.ts"
import type { WordLanguage } from "../shell/content.ts"
import { luLetterPool } from "./words.ts"

/** Decoy letters for each choice of the settings. */
export const LU_DECOYS = { none: 0, few: 3, many: 6 }

/** A tile as it is dealt and stored: its letter, and whether it is a decoy. */
export interface DealtTile {
  l: string
  d: boolean
}

export interface LumicardTile extends DealtTile {
  /** Its letter stands in a square. */
  used: boolean
}

/** One word to spell, letter by letter from a tray of tiles. */
export class LuPuzzle {
  /** Letters placed so far. */
  pos = 0
  /** Wrong picks, and those since the last right one. */
  mistakes = 0
  streak = 0
  /** How often the child asked to be shown. */
  hints = 0
  /** The tiles of the right picks, in order. */
  picked: number[] = []
  tray: LumicardTile[]

  constructor(
    readonly word: string,
    readonly lang: WordLanguage,
    decoys: number,
    pool: readonly string[] = luLetterPool(lang),
    chance?: Chance,
  ) {
    const tile = (d: boolean) => (l: string) => ({ l, d, used: false })
    const others = pool.filter(letter => !word.includes(letter))
    const extra = shuffle(others, chance).slice(0, decoys)
    this.tray = shuffle([...[...word].map(tile(false)), ...extra.map(tile(true))], chance)
  }

  get done(): boolean {
    return this.pos >= this.word.length
  }

  /** The letter wanted now. */
  next(): string {
    return this.word[this.pos] ?? ""
  }

  /** The first tile that is right now, or -1. */
  hintIndex(): number {
    return this.tray.findIndex(({ l, used }) => !used && l === this.next())
  }

  pick(i: number): "nothing" | "wrong" | "right" | "done" {
    const tile = this.tray[i]
    if (this.done || !tile || tile.used) return "nothing"
    if (tile.l !== this.next()) {
      this.mistakes++
      this.streak++
      return "wrong"
    }
    tile.used = true
    this.picked.push(i)
    this.pos++
    this.streak = 0
    return this.done ? "done" : "right"
  }

  /** Takes the last right pick back; wrong ones stay counted. */
  undo(): boolean {
    const last = this.picked.pop()
    if (last === undefined) return false
    this.tray[last].used = false
    this.pos--
    return true
  }

  stars(): number {
    if (this.hints) return 1
    if (!this.mistakes) return 3
    return this.mistakes <= 2 ? 2 : 1
  }
}
