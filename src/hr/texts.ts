import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"
import { HR_KEYS, type HrEvent } from "./race.ts"
import type { HrCard, HrGame } from "./rules.ts"
import type { HrRace } from "./steps.ts"

export const hrFormat = fillNames

export const hrt = lookup("hr")

export const hrName = (_game: HrGame | null, seat: number): string => (seat ? `AI ${seat}` : hrt("name_you"))

/** An animal's name as its card has it: a long one tells where it may break. */
export const hrCardName = (animal: number): string => hrt(`an_${HR_KEYS[animal]}`)

export const hrAn = (animal: number): string => hrCardName(animal).replace("\u00ad", "")

export const animalList = (animals: readonly number[]): string => animals.map(hrAn).join(", ")

/** A sentence in which a player does something; the person has a form of their own. */
export const aboutSeat = (
  key: "msg_first" | "msg_skip" | "msg_pick" | "msg_discard",
  seat: number,
  values = {},
): string => (seat ? hrt(key, { p: hrName(null, seat), ...values }) : hrt(`${key}_you`, values))

export const playText = (seat: number, cards: readonly HrCard[]): string =>
  hrt("msg_play", {
    p: hrName(null, seat),
    n: cards.length,
    a: hrAn(cards[0][0]),
    h: cards.some(card => card[1]) ? hrt("txt_howl") : "",
  })

export const raceLines = ({ key, animal }: HrRace): string[] => [
  hrt(`msg_trig_${key}`, animal === null ? {} : { a: hrAn(animal) }),
  hrt("msg_race"),
]

export function hrEventText([animal, tiles, start, end, note, place]: HrEvent): string {
  const key = place ? "finish" : note || "move"
  return hrt(`msg_${key}`, {
    a: hrAn(animal),
    n: note === "stream" ? end - start : tiles,
    s: start,
    e: end,
    r: place,
  })
}
