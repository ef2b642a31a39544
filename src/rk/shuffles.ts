import { type Chance, luck, shuffle } from "../kit/random.ts"

export interface RkShuffler {
  shuffle(list: number[]): void
}

export interface RkRng extends RkShuffler {
  /** Every order that was handed out. */
  log: number[][]
  /** The recorded orders that have not been asked for yet. */
  queue: number[][]
}

export function rkShuffle(list: number[], chance: Chance = luck): void {
  shuffle(list, chance)
}

const sorted = (cards: readonly number[]) => cards.toSorted((a, b) => a - b).join()

/** Hands out the recorded orders first, then new ones. */
export function rkMakeRng(recorded: readonly number[][] = [], chance: Chance = luck): RkRng {
  const log: number[][] = []
  const queue = recorded.map(order => [...order])
  return {
    log,
    queue,
    shuffle(list) {
      // a reshuffle waits here when a game was left with its card in hand; play may then go another way
      const order = queue.shift()
      if (order && sorted(order) === sorted(list)) list.splice(0, list.length, ...order)
      else rkShuffle(list, chance)
      log.push([...list])
    },
  }
}
