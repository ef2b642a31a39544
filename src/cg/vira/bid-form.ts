import { element, html } from "../../kit/markup.ts"
import { light } from "../../kit/page.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { dlgClose, note } from "../dialog.ts"
import { cgt } from "../texts.ts"
import { VIRA_BY_NR, type ViraBid } from "./contracts.ts"

interface BidForm {
  /** Ascending. */
  legal: readonly ViraBid[]
  mayPass: boolean
  /** No bid is a pass. */
  onBid(bid: ViraBid | null): void
  onTable(): void
}

const MODES = ["vira_suit_any", "vira_suit_colour", "vira_suit_high"]

/**
 * The contract's legal bid in that suit mode, else its lowest without the forehand claim, else the claim. A
 * contract is never legal both with and without the claim in one mode.
 */
function nearestBid(legal: readonly ViraBid[], nr: number, mode: number): ViraBid {
  const bids = legal.filter(bid => bid[0] === nr)
  return bids.find(bid => bid[1] === mode) ?? bids.find(bid => bid[2] === 0) ?? bids[0]
}

function contractButton(nr: number, onTap: () => void): HTMLButtonElement {
  const { name, need } = VIRA_BY_NR[nr]
  const asks = need === 0 ? cgt("vira_req_misery") : cgt("vira_req_tricks", { n: need })
  const button = chip("", false, onTap)
  button.classList.add("viraitem")
  button.append(
    ...[html`<small>${nr}</small>`, html`<b>${name}</b>`, html`<span>${asks}</span>`].map(element),
  )
  return button
}

/** The contracts, the suit modes and the buttons. A choice changes them in place, so the list stays where it is. */
export function bidForm(body: HTMLElement, { legal, mayPass, onBid, onTable }: BidForm): void {
  let chosen: ViraBid | undefined
  const numbers = [...new Set(legal.map(([nr]) => nr))]
  const list = element(html`<div class="viralist"></div>`)
  const modes = element(html`<div class="viramodes"></div>`)
  const items = numbers.map(nr => contractButton(nr, () => choose(nr, chosen![1])))

  function choose(nr: number, mode: number): void {
    chosen = nearestBid(legal, nr, mode)
    for (const [i, item] of items.entries()) light(item, numbers[i] === nr)
    const chips = MODES.map((key, other) => {
      const button = chip(cgt(key), other === chosen![1], () => choose(nr, other))
      button.disabled = !legal.some(bid => bid[0] === nr && bid[1] === other)
      return button
    })
    const claim = chip(`${chosen[2] ? "☑" : "☐"} ${cgt("vira_forehand")}`, chosen[2] === 1, () => {})
    claim.disabled = true
    modes.replaceChildren(...chips, claim)
  }

  const answer = (bid: ViraBid | null) => {
    dlgClose()
    onBid(bid)
  }
  const bid = bigButton(cgt("vira_bid_btn"), legal.length > 0 ? "start" : "", () => answer(chosen!))
  const pass = bigButton(cgt("vira_pass_btn"), "", () => answer(null))
  bid.disabled = legal.length === 0
  pass.disabled = !mayPass
  const buttons = element(html`<div class="cgpick" style="--cols: 3"></div>`)
  buttons.append(bid, pass, bigButton(cgt("vira_table_btn"), "", onTable))

  body.classList.add("virabid")
  if (legal.length > 0) {
    list.append(...items)
    body.append(list, modes)
    choose(numbers[0], 0)
  } else note(body, cgt("vira_bid_pick"), "warn")
  body.append(buttons)
}
