import type { HrEvent } from "./race.ts"
import { type HrCard, type HrGame, handWithout } from "./rules.ts"

export type HrAct =
  | ["bet", seat: number, card: HrCard]
  | ["play", seat: number, cards: HrCard[]]
  | ["pick", animal: number]
  | ["skip"]

export interface HrRace {
  /** Eight cards, four of one animal, or everybody passed. */
  key: "8" | "4" | "stuck"
  animal: number | null
  events: HrEvent[]
  animated: boolean
}

export type HrNeed =
  | { kind: "over" }
  | { kind: "bet" | "skip" | "play"; p: number }
  | { kind: "pick"; p: number | null; movers: number[]; auto: number | null }
  | { kind: "race"; race: HrRace }

/** Says what the game needs next and carries out the answers: for play, for Continue and for the replay. */
export class HrFlow {
  /** Passes in a row. */
  skips = 0
  /** The animals still to move in an apprentice Racing Phase. */
  movers: number[] | null = null
  pickK = 0
  race: HrRace | null = null

  constructor(readonly g: HrGame) {}

  need(): HrNeed {
    const { g, movers, race } = this
    if (g.over && !race) return { kind: "over" }
    const [owing] = g.secondBetPending()
    if (owing) return { kind: "bet", p: owing.idx }
    if (movers?.length === 1) return { kind: "pick", p: null, movers, auto: movers[0] }
    if (movers) return { kind: "pick", p: (g.first + this.pickK) % g.n, movers, auto: null }
    if (race) return { kind: "race", race }
    return { kind: g.players[g.turn].hand.length ? "play" : "skip", p: g.turn }
  }

  /** Does the act answer what is needed now? */
  allows(act: HrAct): boolean {
    const need = this.need()
    if (need.kind !== act[0]) return false
    if (act[0] === "skip") return true
    if (act[0] === "pick") return this.movers!.includes(act[1])
    if (!("p" in need) || need.p !== act[1]) return false
    const cards = act[0] === "bet" ? [act[2]] : act[2]
    return this.g.playOk(cards) && handWithout(this.g.players[act[1]].hand, cards) !== null
  }

  doBet(seat: number, card: HrCard): void {
    this.g.chooseSecondBet(seat, card)
  }

  doSkip(): "skip" | "stuck" {
    if (++this.skips < this.g.n) {
      this.g.nextTurn()
      return "skip"
    }
    this.startRace("stuck", null)
    return "stuck"
  }

  doPlay(seat: number, cards: readonly HrCard[]): { reshuffled: boolean; trig: boolean; animal: number } {
    const { g } = this
    const { reshuffles } = g
    const animal = cards[0][0]
    const trig = g.playCards(seat, cards)
    this.skips = 0
    g.refill(seat)
    if (trig) this.startRace(g.play.length === 8 ? "8" : "4", animal)
    else g.nextTurn()
    return { reshuffled: g.reshuffles > reshuffles, trig, animal }
  }

  doPick(animal: number): HrEvent[] {
    if (!this.movers || !this.race) throw new Error("nobody is picking")
    const events = this.g.apprenticeMove(animal)
    this.pickK++
    this.race.events.push(...events)
    this.leaveToMove(this.movers.filter(a => a !== animal))
    return events
  }

  finishRace(): void {
    this.race = null
    if (!this.g.over) this.g.endPhase()
  }

  private startRace(key: HrRace["key"], animal: number | null): void {
    const { g } = this
    this.skips = this.pickK = 0
    this.race = { key, animal, events: g.apprentice ? [] : g.resolveNormal(), animated: false }
    if (g.apprentice) this.leaveToMove(g.apprenticeMovers())
  }

  private leaveToMove(animals: number[]): void {
    this.movers = animals.length ? animals : null
    if (!animals.length) this.g.apprenticeFinish()
  }
}

/** Takes the steps that need nobody. */
export function hrDrain(flow: HrFlow): void {
  for (let steps = 0; steps < 20; steps++) {
    const need = flow.need()
    if (need.kind === "race") flow.finishRace()
    else if (need.kind === "pick" && need.auto !== null) flow.doPick(need.auto)
    else return
  }
}

export function hrApplyAct(flow: HrFlow, act: HrAct): void {
  if (act[0] === "bet") flow.doBet(act[1], act[2])
  else if (act[0] === "play") flow.doPlay(act[1], act[2])
  else if (act[0] === "pick") flow.doPick(act[1])
  else if (act[0] === "skip") flow.doSkip()
  hrDrain(flow)
}
