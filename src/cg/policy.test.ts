import { expect, it } from "vitest"
import { CardSet, cardsOf, makeDeck, newRng } from "./cards.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import { wwPolicy } from "./policy.ts"
import { TrickRoundBase } from "./round.ts"

// the seat after the cards on the table plays; the one before the last of them is its partner
it.each([
  ["leads its highest sure card", "", "AS KS 2H 3H 4H", false, "AS"],
  ["else the lowest of its longest suit, the first of equals", "", "KS 5H 9H 2C 3C", false, "5H"],
  ["wins as cheaply as it can", "9H", "2H JH AH", false, "JH"],
  ["throws its lowest when it can't win", "9H", "AS 3C 5D", false, "3C"],
  ["leaves the trick to a partner's ace", "AH 3H", "5H 2H", false, "2H"],
  ["leaves it to the partner when it plays last", "3H 9H 4H", "2H KH", false, "2H"],
  ["overtakes a partner who may still be beaten", "9H 4H", "2H KH", false, "KH"],
  ["avoiding, leads its lowest", "", "AS 3H 4C", true, "3H"],
  ["avoiding, plays its highest loser", "9H", "2H 8H AH", true, "8H"],
  ["avoiding, wins low when it must", "9H", "JH AH", true, "JH"],
])("without trump a player %s", (_, table, hand, avoid, card) => {
  const lying = cardsOf(table)
  const hands = [0, 1, 2, 3].map(seat =>
    seat === lying.length ? cardsOf(hand) : lying.slice(seat, seat + 1),
  )
  const round = new TrickRoundBase(4, 3, hands, newRng(1), CG_DEFAULTS)
  round.deck_cards = new CardSet(makeDeck())
  round.startPlay(0)
  for (const [seat, one] of lying.entries()) round.play(seat, one)
  const teamed = Object.assign(round, { team_of: [0, 1, 0, 1] })
  expect(wwPolicy(teamed, lying.length, newRng(1), avoid)).toEqual(cardsOf(card)[0])
})
