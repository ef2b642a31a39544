import { afterPaint, Timers } from "../kit/timers.ts"
import { covered } from "../shell/layers.ts"
import { onTop } from "../shell/screens.ts"
import { computerMoved } from "../shell/taps.ts"

const LOOK_AGAIN_MS = 100

/**
 * The one pending move of a game's computers. It is made only after the table has been painted, never behind a
 * sheet, and not at all once the screen was left or `game` gives another game than when it was asked for.
 */
export class ComputerTurn {
  private readonly timers = new Timers()
  private move: object | null = null

  constructor(
    private readonly screen: string,
    private readonly game: () => unknown,
  ) {}

  get pending(): boolean {
    return this.move !== null
  }

  /**
   * Takes the place of a move that is pending. When a sheet has held it up, its pause begins anew. A step after which
   * nothing has changed for a person is no move.
   */
  after(ms: number, work: () => void, isMove = true): void {
    this.cancel()
    const move = { game: this.game() }
    this.move = move
    const whenFree = (next: () => void) => {
      if (this.move !== move) return
      if (!onTop(this.screen) || this.game() !== move.game) this.cancel()
      else if (covered()) this.timers.later(LOOK_AGAIN_MS, () => whenFree(pause))
      else next()
    }
    const play = () => {
      this.move = null
      work()
      if (isMove) computerMoved()
    }
    const pause = () => this.timers.later(ms, () => afterPaint(() => whenFree(play)))
    pause()
  }

  cancel(): void {
    this.timers.stop()
    this.move = null
  }
}
