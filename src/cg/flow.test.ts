import { afterEach, beforeEach, describe, expect, it, vi } from "vitest"
import type { PkRng } from "../kit/rng.ts"
import { S } from "../shell/settings.ts"
import { type Card, cardsOf } from "./cards.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import { MatchFlow } from "./flow.ts"
import { GurkaMatch, type GurkaRound } from "./gurka/rules.ts"

/** A match of Gurka without a page: it notes what would be seen. */
class Bare extends MatchFlow<GurkaRound, GurkaMatch> {
  static override DECISIONS = ["play"]
  seen: string[] = []
  refuses = false

  get running() {
    return !this.closed
  }
  buildMatch(rng: PkRng) {
    return new GurkaMatch(this.num_players, { ...this.settings }, rng)
  }
  aiDecide(_kind: string, seat: number) {
    if (this.refuses) this.rnd!.play(seat, [2, "X"])
    this.rnd!.play(seat, this.rnd!.legalFor(seat)[0])
  }
  setStatus(text: string) {
    this.seen.push(text)
  }
  setNext(label: string | null) {
    if (label) this.seen.push(label)
  }
  showFinal() {
    this.seen.push("final")
  }
  saveReplay() {
    this.recorded = true
    this.seen.push("saved")
  }
  storeMatch() {}
  render() {}
  clearLog() {}
  logLine() {}
  flushLog() {}
  resetTable() {}
  summaryDialog() {}
  onHandClick() {
    return false
  }
}

function start(settings: Partial<typeof CG_DEFAULTS> = {}, players = 2): Bare {
  S.cg = { ...CG_DEFAULTS, speed: 0, ...settings }
  const win = new Bare()
  win.num_players = players
  win.newMatch()
  return win
}

/** Brings the match to the person's turn, whoever leads. */
function untilPerson(win: Bare): Card[] {
  while (!win.mustPlay()) vi.advanceTimersByTime(60)
  return win.rnd!.legalFor(0)
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal("requestAnimationFrame", (work: () => void) => setTimeout(work, 16))
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

describe("the turn loop", () => {
  it.each([
    [0, 60],
    [1, 600],
    [2, 1300],
  ] as const)("lets a computer player act at speed %i after %i ms", (speed, ms) => {
    const win = start({ speed })
    if (win.mustPlay()) win.humanPlay(win.rnd!.legalFor(0)[0])
    const before = win.journal.length
    vi.advanceTimersByTime(ms - 1)
    expect(win.journal).toHaveLength(before)
    vi.advanceTimersByTime(1)
    expect(win.journal).toHaveLength(before + 1)
  })

  it("never acts in a window that was left", () => {
    const win = start()
    if (win.mustPlay()) win.humanPlay(win.rnd!.legalFor(0)[0])
    const before = win.journal.length
    win.stop()
    vi.advanceTimersByTime(5000)
    expect(win.journal).toHaveLength(before)
  })

  it("waits while nobody sees the page", () => {
    const page = { hidden: true }
    vi.stubGlobal("document", page)
    const win = start()
    if (win.mustPlay()) win.humanPlay(win.rnd!.legalFor(0)[0])
    const before = win.journal.length
    vi.advanceTimersByTime(60_000)
    expect(win.journal).toHaveLength(before)
    page.hidden = false
    vi.advanceTimersByTime(60)
    expect(win.journal).toHaveLength(before + 1)
  })

  it("saves a match that is left after more than 8 decisions, once", () => {
    for (const [decisions, saved] of [
      [8, 0],
      [9, 1],
    ]) {
      const win = start({ confirm_tricks: false })
      while (win.journal.length < decisions) {
        if (win.mustPlay()) win.humanPlay(win.rnd!.legalFor(0)[0])
        else vi.advanceTimersByTime(60)
      }
      win.stop()
      win.stop()
      expect(win.seen.filter(text => text === "saved")).toHaveLength(saved)
    }
  })

  it("plays the person's only card by itself, unless tricks wait for a tap", () => {
    for (const confirm_tricks of [false, true]) {
      const win = start({ confirm_tricks })
      untilPerson(win)
      win.rnd!.hands[0] = cardsOf("9H")
      win.advance()
      vi.advanceTimersByTime(449)
      expect(win.rnd!.hands[0]).toHaveLength(1)
      vi.advanceTimersByTime(1)
      expect(win.rnd!.hands[0]).toHaveLength(confirm_tricks ? 1 : 0)
      // a finger that was on its way there
      win.rnd!.startPlay(0)
      win.rnd!.hands[0] = cardsOf("AH AS")
      win.advance()
      win.onCardTouched(win.rnd!.hands[0][0])
      expect(win.rnd!.hands[0]).toHaveLength(confirm_tricks ? 1 : 2)
    }
  })

  it("pauses between tricks, and a tap on a legal card ends the pause and plays it", () => {
    const win = start({ confirm_tricks: true })
    while (!win.awaitTrick) {
      if (win.mustPlay()) win.onCardTouched(win.rnd!.legalFor(0)[0])
      else vi.advanceTimersByTime(60)
    }
    expect(win.seen.at(-1)).toBe("continue_btn")
    const winner = win.rnd!.need![1]
    const card = win.rnd!.hands[0][0]
    const before = win.rnd!.hands[0].length
    win.onCardTouched(card)
    expect(win.awaitTrick).toBe(false)
    expect(win.rnd!.hands[0]).toHaveLength(winner === 0 ? before - 1 : before)
  })

  it("goes on with a legal card when a computer player's own was refused", () => {
    const report = vi.spyOn(console, "error").mockImplementation(() => {})
    const win = start()
    win.refuses = true
    while (!win.match!.isOver()) {
      if (win.mustPlay()) win.humanPlay(win.rnd!.legalFor(0)[0])
      else vi.advanceTimersByTime(60)
    }
    expect(report).toHaveBeenCalledTimes(7)
    expect(win.seen.filter(text => text === "final")).toHaveLength(1)
    win.advance()
    expect(win.match!.round_index).toBe(1)
    report.mockRestore()
  })

  it("keeps for the replay the settings the match was made with", () => {
    const win = start({ gu_players: 2 })
    S.cg.gu_players = 6
    expect(win.matchSettings.gu_players).toBe(2)
  })
})
