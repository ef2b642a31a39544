import { sortBy } from "../../kit/tuples.ts"
import { highScore } from "../hands/high.ts"
import {
  exactlyOrFirst,
  type Operation,
  pickCards,
  selection,
  throwAway,
  throwOpenly,
  without,
  wordOf,
} from "./answers.ts"
import type { Player } from "./player.ts"
import type { ChoiceRequest, Request } from "./records.ts"
import type { Table } from "./table.ts"
import { dealUp } from "./triggers.ts"

// The steps in which the seats act one after another, so that each sees what the ones before it did.

/** A seat that `ask` has no request for is served at once, as if it had answered nothing. */
function inTurn(
  g: Table,
  answer: unknown,
  ask: (player: Player) => Request | false,
  apply: (player: Player, answer: unknown) => void,
): boolean {
  const { st } = g
  const order = (st.order ??= g.orderFrom(g.button))
  st.i ??= 0
  if (answer !== undefined) apply(g.players[order[st.i++]], answer)
  for (; st.i < order.length; st.i++) {
    const player = g.players[order[st.i]]
    if (player.folded) continue
    g.req = ask(player) || null
    if (g.req) return false
    apply(player, null)
  }
  return true
}

/** A seat that can't pay isn't asked. */
const choice = (
  player: Player,
  op: string,
  options: string[],
  price: number,
  more?: Partial<ChoiceRequest>,
) =>
  player.chips >= price && { kind: "choice" as const, p: player.idx, op, options, card: null, price, ...more }

export const accept: Operation<"accept"> = (g, [, mode], answer) => {
  const { st } = g
  const open = mode === "buy"
  const price = open ? g.unit() : 0
  const done = inTurn(
    g,
    answer,
    player => {
      const card = (st.offer = st.carry ?? g.draw())
      st.carry = null
      g.offer = open ? [card] : []
      return choice(player, "accept", ["accept", "new"], price, { card, mode })
    },
    (player, given) => {
      const hand = open ? player.up : player.hole
      const seen = { p: player.idx, mode, c: open ? st.offer : null }
      if (wordOf(given) === "new") {
        if (open) g.pay(player, price)
        const card = g.draw()
        hand.push(card)
        st.carry = st.offer
        g.emit("e_accept_new", { ...seen, new: open ? card : null })
      } else {
        hand.push(st.offer!)
        g.emit("e_accept_take", seen)
      }
    },
  )
  if (!done) return false
  if (typeof st.carry === "number") {
    if (open) throwOpenly(g, st.carry)
    else g.dead.push(st.carry)
  }
  g.offer = []
  return true
}

export const pick: Operation<"pick"> = (g, [, hidden], answer) => {
  const { st } = g
  if (!st.mid) {
    st.order = sortBy(g.orderFrom(g.button), seat => highScore(g.players[seat].shownCards()))
    st.mid = g.drawMany(st.order.length)
    g.offer = st.mid.slice()
    g.emit("e_pick_mid", { cs: st.mid.slice() })
  }
  const prompt = hidden ? "pr_pick_hidden" : "pr_pick"
  return inTurn(
    g,
    answer,
    player => g.offer.length > 1 && selection(player, "pick", g.offer, 1, { zone: "offer", prompt }),
    (player, given) => {
      const [card] = exactlyOrFirst(given, g.offer, 1)
      st.mid = without(g.offer, [card])
      g.offer = st.mid.slice()
      if (hidden) player.hole.push(card)
      else g.faceUp(player, card)
    },
  )
}

export const take: Operation<"take"> = (g, [, n, last], answer) => {
  const price = g.unit()
  g.offer.push(...g.drawMany(n - g.offer.length))
  return inTurn(
    g,
    answer,
    player =>
      selection(player, "take", g.offer, 1, {
        zone: "offer",
        extra: player.chips >= price ? ["buy"] : [],
        price,
        last,
      }),
    (player, given) => {
      if (given === "buy" && player.chips >= price) {
        g.pay(player, price)
        if (last) player.hole.push(g.draw())
        else g.faceUp(player, g.draw())
        g.emit("e_take_buy", { p: player.idx })
      } else {
        const [card] = exactlyOrFirst(given, g.offer, 1)
        g.faceUp(player, card)
        g.offer[g.offer.indexOf(card)] = g.draw()
        g.emit("e_take_free", { p: player.idx })
      }
    },
  )
}

/** One seat's turn. It writes a betting round and the next seat's turn into this hand's script. */
export const trash: Operation<"trash"> = (g, [, position = 0], answer) => {
  if (answer === undefined) {
    if (position === 0) g.trash_order = g.orderFrom(g.button)
    const i = g.trash_order.findIndex((seat, place) => place >= position && !g.players[seat].folded)
    if (i < 0) return true
    g.st.i = i
    g.req = selection(g.players[g.trash_order[i]], "trash", g.board, 2, { min: 0, zone: "board" })
    return false
  }
  const i = g.st.i!
  const cards = pickCards(answer, g.board, 0, 2) ?? []
  for (const card of cards) {
    throwOpenly(g, card)
    g.board[g.board.indexOf(card)] = g.draw()
  }
  g.emit("e_trash", { p: g.trash_order[i], k: cards.length })
  g.script.splice(g.pc + 1, 0, ["bet", "left", true], ["trash", i + 1])
  return true
}

export const buyhole: Operation<"buyhole"> = (g, _, answer) => {
  const price = 2 * g.unit()
  return inTurn(
    g,
    answer,
    player => choice(player, "buyhole", ["buy", "no"], price),
    (player, given) => {
      if (wordOf(given) !== "buy") return
      g.pay(player, price)
      player.hole.push(g.draw())
      g.emit("e_buyhole", { p: player.idx })
    },
  )
}

export const twist: Operation<"twist"> = (g, _, answer) => {
  const price = g.unit()
  return inTurn(
    g,
    answer,
    player => player.chips >= price && selection(player, "twist", player.ownCards(), 1, { min: 0, price }),
    (player, given) => {
      const cards = pickCards(given, player.ownCards(), 1, 1)
      if (!cards) return
      g.pay(player, price)
      if (player.hole.includes(cards[0])) {
        throwAway(g, player, cards)
        player.hole.push(g.draw())
      } else {
        player.up = without(player.up, cards)
        throwOpenly(g, cards[0])
        g.faceUp(player, g.draw())
      }
      g.emit("e_twist", { p: player.idx })
    },
  )
}

export const seventh: Operation<"seventh"> = (g, _, answer) =>
  inTurn(
    g,
    answer,
    player => choice(player, "seventh", ["down", "buyup"], g.unit()),
    (player, given) => {
      if (wordOf(given) === "buyup") {
        g.pay(player, g.unit())
        dealUp(g, player)
      } else player.hole.push(g.draw())
    },
  )
