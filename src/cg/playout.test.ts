/*
 * Checks the trick round and the playout code on small deals written out by hand. `round` builds a
 * deal that is ready for its first card, `names` makes cards comparable as text, and `frozen`
 * takes a snapshot that shows whether a deal was changed. The tests go from the deal itself to the
 * sampler, then to the helpers that drop, price and rank cards, and last to `rolloutChoose`, which
 * uses them. Fixed seeds keep the draws the same on each run.
 */
import { describe, expect, it } from "vitest"
import { PkRng } from "../kit/rng.ts"
import { type Card, CardSet, cardsOf, ckey, makeDeck } from "./cards.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import {
  bossCards,
  cardCost,
  pruneEquivalent,
  rolloutChoose,
  sampleHands,
  trickPrior,
  type World,
} from "./playout.ts"
import { TrickRoundBase } from "./round.ts"

/**
 * The seat after the dealer leads, so by default seat 0 does. A test passes dealer 0 when seat 0
 * should answer a card instead of leading.
 */
function round(hands: string[], dealer = hands.length - 1) {
  const made = new TrickRoundBase(hands.length, dealer, hands.map(cardsOf), new PkRng(1), CG_DEFAULTS)
  made.need = ["play", made.current]
  return made
}

const names = (list: readonly Card[]) => list.map(ckey).join(" ")
/**
 * The sets of void suits are spread into arrays because JSON would write any set as an empty
 * object.
 */
const frozen = (r: TrickRoundBase) =>
  JSON.stringify([r.hands, r.trick_plays, r.need, r.log_events, r.played.cards, r.void.map(v => [...v])])

describe("a deal", () => {
  it("refuses what is out of turn or illegal, and changes nothing", () => {
    const deal = round(["2S 3H", "9H 4S", "5H KH"])
    deal.play(0, [3, "H"])
    const before = frozen(deal)
    expect(() => deal.play(2, [5, "H"])).toThrow("not this player's turn")
    // Seat 1 still holds 9H and must follow the heart lead, so 4S is refused; 10D is refused
    // because it isn't in the hand.
    expect(() => deal.play(1, [4, "S"])).toThrow("illegal card 4S")
    expect(() => deal.play(1, [10, "D"])).toThrow("illegal card 10D")
    expect(frozen(deal)).toBe(before)
  })

  it("plays to its end, marks who is out of a suit, and settles once", () => {
    let settled = 0
    class Counted extends TrickRoundBase {
      override finishRound() {
        settled++
      }
    }
    const deal = new Counted(3, 2, ["2S 3H", "4S 6S", "5H KH"].map(cardsOf), new PkRng(1), CG_DEFAULTS)
    deal.need = ["play", 0]
    const copy = deal.cloneSim()
    const before = frozen(deal)
    // Reading the seat from `need` lets the deal set the order. KH takes the first trick, so seat
    // 2 leads 5H to the second and wins that too, as nobody else has a heart left.
    for (const card of cardsOf("3H 4S KH 5H 2S 6S")) deal.play(deal.need![1], card)
    expect([settled, deal.need, deal.current, deal.tricks_won]).toEqual([1, null, 2, [0, 0, 2]])
    expect(deal.void.map(suits => [...suits].join())).toEqual(["H", "H", ""])
    expect(deal.log_events.filter(([key]) => key === "log_trick")[0][1]).toEqual({
      player: 2,
      n: 1,
      cards: "3♥ 4♠ K♥",
    })
    // The copy was made before the first card, so it must still look like the untouched deal.
    expect(frozen(copy)).toBe(before)
  })

  it("copies for playouts without the recorder that the window put on its methods", () => {
    const deal = round(["2S", "3S"])
    let recorded = 0
    // An own property hides the class method on this one object. If `cloneSim` carried it over,
    // playing on the copy would count in `recorded` and leave the copy's hand alone.
    Object.defineProperty(deal, "play", {
      value: () => recorded++,
      enumerable: false,
    })
    const copy = deal.cloneSim()
    copy.play(0, [2, "S"])
    expect([recorded, copy.log_events, deal.hands[0].length]).toEqual([0, [], 1])
  })
})

describe("the sampler", () => {
  it("honours voids and known cards, and deals every hidden card once", () => {
    const deal = round(["2S 3H KC", "9H 4S 7C", "5H KH 8C", "QD JD 10D"])
    deal.void[1].add("C")
    deal.void[3].add("H")
    // KC lies in seat 0's own hand, so this part of the claim is false and must be ignored, while
    // KH must end up with seat 2.
    const known = { 2: cardsOf("KH KC") }
    for (let seed = 0; seed < 50; seed++) {
      const world = sampleHands(deal, 0, new PkRng(seed), known)
      expect(names(world[1])).not.toContain("C")
      expect(names(world[3])).not.toContain("H")
      expect(names(world[2])).toContain("13H")
      expect(names(world[2])).not.toContain("13C")
      expect(Object.values(world).flat().map(ckey).sort()).toEqual(
        deal.hands.slice(1).flat().map(ckey).sort(),
      )
    }
  })

  it("drops voids that can't be", () => {
    const deal = round(["2S", "9C", "5C"])
    deal.void[1].add("C")
    deal.void[2].add("C")
    // Only two clubs are left for two seats marked as out of clubs. The first 30 attempts fail,
    // and the later ones ignore the voids, so both cards are still dealt.
    expect(Object.values(sampleHands(deal, 0, new PkRng(3))).flat()).toHaveLength(2)
  })
})

describe("the chooser", () => {
  it("keeps one card of each run", () => {
    const rest = "2C 3C 4C 5C"
    // No heart is out between 7H and 8H, so 7H stands for both. Below, a 9H in the other hand
    // separates 8H from 10H; without it they are one run. Two cards or fewer come back as they
    // are.
    expect(names(pruneEquivalent(round(["7H 8H KS", rest]), 0, cardsOf("7H 8H KS")))).toBe("7H 13S")
    expect(names(pruneEquivalent(round(["8H 10H KS", `9H ${rest}`]), 0, cardsOf("8H 10H KS")))).toBe(
      "8H 10H 13S",
    )
    expect(names(pruneEquivalent(round(["8H 10H KS", rest]), 0, cardsOf("8H 10H KS")))).toBe("8H 13S")
    expect(names(pruneEquivalent(round(["7H 8H", rest]), 0, cardsOf("7H 8H")))).toBe("7H 8H")
  })

  it("tells the cards apart between which one lies on the table", () => {
    const deal = round(["9C JC KC", "10C 2H 3H", "QC 4H 5H"], 0)
    // Both cards count as played and so are no longer unseen. Only the check of the current trick
    // keeps 9C, JC and KC from merging into one run.
    for (const card of cardsOf("10C QC")) deal.play(deal.need![1], card)
    expect(names(pruneEquivalent(deal, 0, deal.legalFor(0)))).toBe("9C 11C 13C")
  })

  it("prices a card between the lowest and the highest still out", () => {
    const deal = round(["2H 9H", "5H AH"])
    // Four hearts are out, and two of them are below 9H: 2 / (4 - 1). Being trump adds 1, which
    // makes the ace 2.
    expect(cardsOf("2H 9H AH").map(card => cardCost(deal, card))).toEqual([0, 2 / 3, 1])
    deal.trump = "H"
    expect(cardCost(deal, [14, "H"])).toBe(2)
  })

  it("knows the cards that nothing still out can beat", () => {
    const deal = round(["AH QH 9S KC", "KH AS 2C 3C"], 0)
    expect(names(bossCards(deal, deal.hands[0]))).toBe("14H 13C")
    deal.play(1, [13, "H"])
    // With KH on the table nothing unseen beats QH any more. AS still beats 9S.
    expect(names(bossCards(deal, deal.hands[0]))).toBe("12H 14H 13C")
  })

  it("leans to a cheap card that wins, and the other way for a seat that shuns tricks", () => {
    const deal = round(["2H 9H AH", "5H 2C 3C"], 0)
    deal.play(1, [5, "H"])
    const priors = (want: number) =>
      deal.hands[0].map(card => trickPrior(() => want, 4, 2)(deal, 0, card) + 0)
    expect([1, -1, 0].map(priors)).toEqual([
      [0, 3, 2],
      [0, -3, -2],
      [0, 0, 0],
    ])
  })

  const first = (r: TrickRoundBase, seat: number) => r.legalFor(seat)[0]
  const tricks = (r: TrickRoundBase, seat: number) => r.tricks_won[seat]

  it("makes no draw for a single candidate", () => {
    const deal = round(["7H 8H 9H", "2C 3C 4C"])
    const rng = new PkRng(1)
    const before = rng.s
    // The three hearts are one run, so the chooser returns its lowest before it samples any world.
    expect(rolloutChoose(deal, 0, rng, deal.legalFor(0), first, tricks, 5)).toEqual([7, "H"])
    expect(rng.s).toBe(before)
  })

  it.each([
    [
      "halves five candidates to three, then two",
      true,
      Number.POSITIVE_INFINITY,
      [5, 5, 5, 5, 5, 5, 3, 3, 3, 3, 3, 3, 2, 2],
    ],
    ["plays three worlds when its time is up", false, 0, [5, 5, 5]],
  ])("%s, all in the same worlds, and takes the lowest of equals", (_, halve, budget, alive) => {
    const deal = round(["9S 4H KH 6C 8D", "2S 3S 5H 2C 3D"])
    deal.no_prune = true
    // Each candidate's copy passes through `prep` with the same world object, so the count for a
    // world is the number of candidates still alive in it. A budget of 0 still gives three worlds,
    // as the clock isn't heeded before that.
    const tried = new Map<World, number>()
    const count = (_: TrickRoundBase, world: World) => tried.set(world, (tried.get(world) ?? 0) + 1)
    const card = rolloutChoose(
      deal,
      0,
      new PkRng(1),
      deal.legalFor(0),
      first,
      () => 0,
      14,
      budget,
      null,
      count,
      null,
      halve,
    )
    // Every evaluation is 0, so all candidates tie and the lowest rank, 4H, is taken.
    expect([[...tried.values()], card]).toEqual([alive, [4, "H"]])
  })

  it("chooses the same whatever the others really hold", () => {
    const deck = makeDeck()
    new PkRng(4).shuffle(deck)
    const own = deck.slice(0, 5)
    const choice = (others: Card[]) => {
      const deal = new TrickRoundBase(
        3,
        2,
        [own, others.slice(0, 5), others.slice(5)],
        new PkRng(1),
        CG_DEFAULTS,
      )
      // The sampler builds its pool from `deck_cards`, so both runs get the same cards here. Only
      // the split between the other two seats differs.
      deal.deck_cards = new CardSet(deck.slice(0, 15))
      deal.need = ["play", 0]
      const rng = new PkRng(8)
      // Comparing the generator's state as well shows that both runs made the same draws. The
      // budget is large so that a slow machine doesn't cut one run short.
      return [
        rolloutChoose(deal, 0, rng, deal.legalFor(0), first, tricks, 30, 100, null, null, null, true),
        rng.s,
      ]
    }
    const hidden = deck.slice(5, 15)
    expect(choice(hidden)).toEqual(choice([...hidden].reverse()))
  })

  it("finds the card that takes the trick", () => {
    const deal = round(["2C 9H AH", "3H QH KH", "4D 5D 6D"], 1)
    deal.play(2, [4, "D"])
    deal.trump = "H"
    const takes = (r: TrickRoundBase, seat: number) => (r.last_trick ? r.tricks_won[seat] : 0)
    // Seat 0 has no diamond and may trump the lead with either heart, so only the suit is checked.
    expect(rolloutChoose(deal, 0, new PkRng(2), deal.legalFor(0), first, takes, 12)[1]).toBe("H")
  })
})
