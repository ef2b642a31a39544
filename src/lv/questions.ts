/** What the action box asks a person, as data. */
import { FACES, type LvCard } from "./box.ts"
import { LV_NEUTRAL, ofKind } from "./casino.ts"
import { lvMoney } from "./money.ts"
import type { LvGame } from "./rules.ts"
import type { LvAction, LvActionBox } from "./state.ts"
import { lvCasinoName, lvOwnerName, lvPlayerName, lvt } from "./texts.ts"
import type { LvRequest } from "./turns.ts"

type Entry = [text: string, action: LvAction]
type Item = LvActionBox["items"][number]

export const lvMenu = (title: string, entries: Entry[]): LvActionBox => ({
  title,
  menu: true,
  items: [...entries.map((entry): Item => [...entry, "cardbtn"]), [lvt("back"), "back", "dim"]],
})

/** What a tap on a playable card leads to. */
export function lvPlayCard(g: LvGame, p: number, card: LvCard): LvAction | null {
  const name = (idx: number) => lvCasinoName(g, idx)
  const whichCasino = (key: string, casinos: Iterable<number>, action: (idx: number) => LvAction) =>
    lvMenu(
      lvt(key),
      [...casinos].map(idx => [name(idx), action(idx)]),
    )
  switch (card) {
    case "win_tie":
      return ["doWinTie", p]
    case "reroll":
      return ["doReroll", p]
    case "all_in":
      return ["doArmAllIn", p]
    case "two_casinos":
      return ["doTwoCasinos", p]
    case "three_notes":
      return whichCasino("pick_casino_three", g.casinos.keys(), idx => ["doThreeNotes", p, idx])
    case "early_score":
      return whichCasino("pick_casino_early", g.casinos.keys(), idx => ["doEarlyCard", p, idx])
    case "take_back":
      return whichCasino("pick_casino_back", g.myCasinos(p), idx =>
        lvMenu(
          lvt("pick_back_count", name(idx)),
          g.casinos[idx].stack.get(p)!.map((_, i) => [String(i + 1), ["doTakeBack", p, idx, i + 1]]),
        ),
      )
    case "skip":
      return lvMenu(
        lvt("card_skip"),
        [null, ...g.myCasinos(p)].map(idx => [
          idx === null ? lvt("skip_plain") : lvt("skip_take", name(idx)),
          ["doSkip", p, idx],
        ]),
      )
    case "doubles":
      return lvMenu(
        lvt("card_doubles"),
        g
          .doubleValues()
          .flatMap(value =>
            g
              .doubleTargets(value)
              .map((idx): Entry => [lvt("double_to", value, name(idx)), ["doDouble", p, value, idx]]),
          ),
      )
    case "joker":
      return lvMenu(
        lvt("pick_joker_die"),
        g.roll
          .filter((die, i) => String(die) !== String(g.roll[i - 1]))
          .map(([value, kind]) => [
            lvt("joker_die", value) + (kind === "n" ? "" : `  (${lvt(`kind_${kind}`)})`),
            lvMenu(
              lvt("pick_joker_value", value),
              FACES.filter(face => face !== value).map(face => [
                String(face),
                ["doJoker", p, value, kind, face],
              ]),
            ),
          ]),
      )
    case "exchange":
      return null
  }
}

/** The text of the button that puts a value on the slot machine. */
export function lvGroupText(g: LvGame, value: number): string {
  const dice = g.rollDice(value)
  const special = (
    [
      ["b", "with_big"],
      ["x", "with_bouncer"],
      ["w", "with_white"],
    ] as const
  ).flatMap(([kind, key]) => (ofKind(dice, kind) ? lvt(key, ofKind(dice, kind)) : []))
  return (
    lvt(dice.length === 1 ? "slot_this_die" : "slot_this", value, dice.length) +
    (special.length ? `   (${special.join(", ")})` : "")
  )
}

export function questionFor(g: LvGame, request: LvRequest): LvActionBox {
  const { p, what } = request
  const about =
    "casino" in request ? lvCasinoName(g, request.casino) : "note" in request ? lvMoney(request.note) : ""
  const title = lvt(`ask_${what}`, lvPlayerName(g, p), about)
  const hint = lvt(`${what}_hint`)
  const playable = g.playableCards(p)
  const cards = g.players[p].actionCards.map(card => ({
    card,
    action: playable.includes(card) ? lvPlayCard(g, p, card) : null,
  }))
  switch (request.what) {
    case "pre_roll":
      return { title, hint, cards, items: [[lvt("roll_dice"), ["doRoll", p], "go"]] }
    case "post":
      return { title, hint, cards, items: [[lvt("done"), ["doPostDone", p], "go"]] }
    case "all_in": {
      const adding = g
        .allInKinds()
        .map(([kind, count]): Item => [lvt(`add_${kind}`, count), ["doAllInAdd", p, kind], ""])
      // the slot machine has no number: there they take the value that was placed
      const { slot } = g.casinos[request.casino]
      return { title, hint: slot ? "" : hint, items: [...adding, [lvt("done"), ["doAllInDone", p], "go"]] }
    }
    case "early":
    case "exchange": {
      const say = (yes: boolean): LvAction =>
        what === "early" ? ["doEarly", p, yes] : ["doExchange", p, yes]
      return {
        title,
        hint,
        items: [
          [lvt("yes"), say(true), "go"],
          [lvt("no"), say(false), "dim"],
        ],
      }
    }
    case "bounce":
      return {
        title,
        hint: lvt("bounce_hint", request.left),
        items: g
          .bounceChoices()
          .map(([owner, kind]) => [
            owner === LV_NEUTRAL
              ? lvt("bounce_white")
              : lvOwnerName(g, owner) + (kind === "b" ? `   (${lvt("big_die")})` : ""),
            ["doBounce", p, owner, kind],
            "warnbtn",
          ]),
      }
    case "place": {
      const { all_in_armed, all_in_done } = g.turn!
      return {
        title,
        hint: lvt("lv_tap_dice"),
        note: [request.second && lvt("second_hint"), all_in_armed && !all_in_done && lvt("all_in_ready")]
          .filter(Boolean)
          .join("  "),
        cards,
        items: g.slotValues().map(value => [lvGroupText(g, value), ["doPlace", p, value, true], "warnbtn"]),
      }
    }
  }
}
