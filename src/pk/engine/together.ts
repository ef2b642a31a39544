import { highScore } from "../hands/high.ts"
import { cowpieBestSplit } from "../hands/special.ts"
import { exactlyOrFirst, type Operation, pickCards, selection, throwAway, without } from "./answers.ts"
import type { Player } from "./player.ts"
import type { SelectRequest } from "./records.ts"
import type { Table } from "./table.ts"

// The steps in which all seats choose at the same time: they are asked one by one, but no card moves before
// the last answer.

export const SIMULTANEOUS = ["discard", "show", "draw", "arrange", "dropdecoy", "pass", "split"]

/** The answers of the seats that were asked, in the order given. */
type Answers = Map<Player, unknown[]>

function together(
  g: Table,
  answer: unknown,
  ask: (player: Player, given: unknown[]) => SelectRequest | false,
  applyAll: (answers: Answers) => void,
): boolean {
  const { st } = g
  const order = (st.order ??= g.orderFrom(g.button))
  const resp = (st.resp ??= [])
  st.i ??= 0
  const entry = () => resp.find(({ pi }) => pi === order[st.i!])
  if (answer !== undefined) {
    if (!entry()) resp.push({ pi: order[st.i], rs: [] })
    entry()!.rs.push(answer)
  }
  for (; st.i < order.length; st.i++) {
    g.req = ask(g.players[order[st.i]], entry()?.rs ?? []) || null
    if (g.req) return false
  }
  applyAll(new Map(resp.map(({ pi, rs }) => [g.players[pi], rs])))
  return true
}

const once = (ask: (player: Player) => SelectRequest | false) => (player: Player, given: unknown[]) =>
  !given.length && ask(player)

/** A seat that has no more than k hole cards has nothing to choose. */
const someOfHole = (op: string, k: number, more?: Partial<SelectRequest>) =>
  once(player => player.hole.length > k && selection(player, op, player.hole, k, more))

export const discard: Operation<"discard"> = (g, [, k], answer) =>
  together(g, answer, someOfHole("discard", k), answers => {
    const unasked = g.live().filter(player => !answers.has(player) && player.hole.length)
    for (const player of [...answers.keys(), ...unasked]) {
      const cards = exactlyOrFirst(answers.get(player)?.[0], player.hole, k)
      throwAway(g, player, cards)
      g.emit("e_discard", { p: player.idx, k: cards.length })
    }
  })

export const show: Operation<"show"> = (g, [, k], answer) =>
  together(g, answer, someOfHole("show", k), answers => {
    for (const player of g.live()) {
      const cards = exactlyOrFirst(answers.get(player)?.[0], player.hole, k)
      player.hole = without(player.hole, cards)
      for (const card of cards) g.faceUp(player, card)
    }
  })

export const draw: Operation<"draw"> = (g, [, k], answer) =>
  together(
    g,
    answer,
    once(player => player.hole.length > 0 && selection(player, "draw", player.hole, k, { min: 0 })),
    answers => {
      for (const [player, [chosen]] of answers) {
        const cards = pickCards(chosen, player.hole, 0, k) ?? []
        throwAway(g, player, cards)
        player.hole.push(...g.drawMany(cards.length))
        g.emit("e_draw", { p: player.idx, k: cards.length })
      }
    },
  )

const inOrder = (player: Player, cards: number[], n: number, prompt: string) =>
  selection(player, "arrange", cards, n, { ordered: true, prompt })

const arrangeDecoy = (g: Table, answer: unknown) =>
  together(
    g,
    answer,
    once(
      player =>
        player.hole.length > 1 && inOrder(player, player.hole, player.hole.length, "pr_arrange_decoy"),
    ),
    answers => {
      for (const [player, [chosen]] of answers)
        player.hole = exactlyOrFirst(chosen, player.hole, player.hole.length)
    },
  )

const arrangePiles = (g: Table, answer: unknown) =>
  together(
    g,
    answer,
    (player, given) => {
      const { hole } = player
      if (hole.length !== 10 || given.length > 1) return false
      if (!given.length) return inOrder(player, hole, 5, "pr_arrange_hi")
      return inOrder(player, without(hole, exactlyOrFirst(given[0], hole, 5)), 5, "pr_arrange_lo")
    },
    answers => {
      for (const [player, [first, second]] of answers) {
        const chosen = pickCards(first, player.hole, 5, 5)
        const high = chosen ?? player.hole.slice(0, 5)
        const rest = without(player.hole, high)
        player.piles = [high, chosen ? exactlyOrFirst(second, rest, 5) : rest]
        player.nflip = 0
        player.hole = []
      }
    },
  )

export const arrange: Operation<"arrange"> = (g, [, kind], answer) =>
  kind === "decoy" ? arrangeDecoy(g, answer) : arrangePiles(g, answer)

export const dropdecoy: Operation<"dropdecoy"> = (g, [, k], answer) =>
  together(
    g,
    answer,
    once(player => player.ownCards().length > k && selection(player, "dropdecoy", player.ownCards(), k)),
    answers => {
      for (const [player, [chosen]] of answers) {
        throwAway(g, player, exactlyOrFirst(chosen, player.ownCards(), k))
        g.emit("e_dropdecoy", { p: player.idx, k })
      }
    },
  )

export const pass: Operation<"pass"> = (g, [, n, dir], answer) =>
  together(g, answer, someOfHole("pass", n, { prompt: `pr_pass_${dir}` }), answers => {
    const gifts = [...answers].map(([player, [chosen]]) => exactlyOrFirst(chosen, player.hole, n))
    const count = gifts.length
    for (const [i, player] of [...answers.keys()].entries()) {
      const from = dir === "X" ? i ^ 1 : (i + (dir === "L" ? count - 1 : 1)) % count
      if (from < count) player.hole = without(player.hole, gifts[i]).concat(gifts[from])
    }
    g.emit("e_pass", { n, d: dir })
  })

/**
 * An odd player has nobody to swap with and keeps his cards. The engine asks him all the same, and stored journals
 * hold his answer, which is no decision.
 */
export const asksOddPlayer = ({ req, st }: Table): boolean =>
  req?.kind === "select" && req.prompt === "pr_pass_X" && st.i! % 2 === 0 && st.i === st.order!.length - 1

export const split: Operation<"split"> = (g, _, answer) =>
  together(
    g,
    answer,
    once(player => {
      const own = player.ownCards()
      if (own.length < 7) return false
      return selection(player, "split", own, 2, { default: cowpieBestSplit(own)?.[1] ?? own.slice(0, 2) })
    }),
    answers => {
      for (const player of g.live()) {
        const own = player.ownCards()
        const two = pickCards(answers.get(player)?.[0], own, 2, 2)
        const five = without(own, two ?? [])
        player.split = two && highScore(five) > highScore(two) ? [five, two] : cowpieBestSplit(own)
      }
    },
  )
