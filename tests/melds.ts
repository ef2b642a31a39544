/** What the journeys of Femhundra and Canasta share: tapping around would never finish a turn. */
import { type Card, cardsOf } from "../src/cg/cards.ts"
import type { Page } from "./page.ts"

export const STOCK = '[data-hot="stock"]'
export const PILE = '[data-hot="pile"]'
export const LAY = ".cgacts .go"
export const DISCARD = ".cgacts .mbtn:last-child"

export interface Turn {
  drawing: boolean
  stockLeft: boolean
  hand: Card[]
  /** The places in the hand of the cards with a gold edge. */
  forced: number[]
  /** Counts the moves in a row that left the hand as it was. */
  refused: number
}

/** The places in the hand to mark, and what to tap then. */
export type Move = [marks: number[], target: string]

/** Runs in the page: waits for the person's turn; nothing when a deal is over. */
async function awaitTurn() {
  const all = (selector: string) => [...document.querySelectorAll(selector)]
  while (all(".cgplace.tap, .cgacts .mbtn").length === 0 && all("#cgDlg:not(.hidden)").length === 0)
    await new Promise(done => setTimeout(done, 20))
  const drawing = all(".cgplace.tap").length > 0
  if (!drawing && all(".cgacts .mbtn").length < 2) return null
  const hand = all("#cgHand button")
  const having = (mark: string) => hand.flatMap((card, i) => (card.querySelector(mark) ? [i] : []))
  return {
    drawing,
    stockLeft: all('.tap[data-hot="stock"]').length > 0,
    labels: hand.map(card => card.ariaLabel).join(" "),
    forced: having(".pick"),
    marked: having(".sel"),
  }
}

/** A `move` for `playUntil`: the first few by finger, the rest by clicks. */
export function meldMoves(page: Page, choose: (turn: Turn) => Move): () => Promise<boolean> {
  let [made, refused, before] = [0, 0, ""]
  return async () => {
    const seen = await page.evaluate(awaitTurn)
    if (!seen) {
      // the next deal is started here: whoever waits for a tap after that would draw unasked
      const next = page.locator(LAY)
      if (await page.locator("#cgDlg").isVisible()) return false
      await next.dispatchEvent("click")
      return true
    }
    refused = seen.labels + seen.drawing === before ? refused + 1 : 0
    before = seen.labels + seen.drawing
    const hand = cardsOf(seen.labels.replace(/[♠♥♣♦★]/g, sign => "SHCDX"["♠♥♣♦★".indexOf(sign)]))
    const [marks, target] = choose({ ...seen, hand, refused })
    const changed = [...hand.keys()].filter(i => marks.includes(i) !== seen.marked.includes(i))
    const taps = [...changed.map(i => `#cgHand [data-i="${i}"]`), target]
    if (++made <= 4) for (const tap of taps) await page.locator(tap).tap({ position: { x: 9, y: 18 } })
    else
      await page.evaluate(taps => {
        for (const tap of taps) document.querySelector<HTMLElement>(tap)!.click()
      }, taps)
    return true
  }
}
