/* What a tap has replaced or reset can be brought back: the game that was saved, and what was counted. */
import { element, html } from "../kit/markup.ts"
import { isRecord, isText } from "../kit/records.ts"
import { readStored, writeIfRoom, writeStored } from "../kit/stored.ts"
import { openDialog } from "../shell/dialog.ts"
import { whenText } from "../shell/history.ts"
import { GIVEN_UP_KEY } from "../shell/replay.ts"
import { nav, onScreen } from "../shell/screens.ts"
import { restoreSettings, S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"

const MOST = 8
/** All of them together, in characters. */
const ROOM = 300_000

type Fields = Record<string, unknown>

/** Where a game keeps what can be replaced. */
export interface Place {
  name: string
  read(): unknown
  write(value: Fields): boolean
}

export const storedIn = (key: string): Place => ({
  name: key,
  read: () => readStored(key),
  write: value => writeStored(key, value),
})

/** Fields of an activity's settings. */
export function inSettings(code: string, ...fields: string[]): Place {
  const only = (sub: Fields) => Object.fromEntries(fields.map(field => [field, sub[field]]))
  return {
    name: [code, ...fields].join(" "),
    read: () => structuredClone(only((S as unknown as Record<string, Fields>)[code])),
    write: value => restoreSettings(code, only(value)),
  }
}

/** A saved game. */
interface Game {
  /** What the button says that continues it. */
  title: string
  /** It has hardly begun. */
  short: boolean
}

interface GivenUp extends Game {
  place: string
  when: string
  value: Fields
}

/** They have no title. */
const COUNTS: Game = { title: "", short: false }

const isGivenUp = (one: unknown): one is GivenUp =>
  isRecord(one) && [one.place, one.when, one.title].every(isText) && isRecord(one.value)

function givenUp(): GivenUp[] {
  const list = readStored(GIVEN_UP_KEY)
  return Array.isArray(list) ? list.filter(isGivenUp) : []
}

/** Those that had hardly begun stand last, and the last make way. */
function store(list: GivenUp[], most = MOST): void {
  const places: Record<string, number> = {}
  let rest = [...list.filter(one => !one.short), ...list.filter(one => one.short)].filter(({ place }) => {
    places[place] = (places[place] ?? 0) + 1
    return places[place] <= most
  })
  // a full store keeps what it has, if nothing else would help
  while (JSON.stringify(rest).length > ROOM || !writeIfRoom(GIVEN_UP_KEY, rest)) {
    if (rest.length < 2) return
    rest = rest.slice(0, -1)
  }
}

/** Is there more in it than zeros? */
const holds = (value: unknown): boolean =>
  isRecord(value) || Array.isArray(value) ? Object.values(value).some(holds) : !!value

/** A new game takes its place only with its first move. */
const isThere = ({ place, value }: GivenUp, { name, read }: Place): boolean =>
  place === name && JSON.stringify(value) === JSON.stringify(read())

function withPresent(from: Place, list: GivenUp[], game = COUNTS): GivenUp[] {
  const value = from.read()
  if (!isRecord(value) || !holds(value)) return list
  const others = list.filter(one => !isThere(one, from))
  return [{ place: from.name, when: new Date().toISOString(), ...game, value }, ...others]
}

/** To be called just before the place gets something new. */
export const giveUp = (place: Place, game?: Game): void => store(withPresent(place, givenUp(), game))

/** It changes places with what is there now: the game that is saved, if there is one, or the counts. */
function bringBack(one: GivenUp, place: Place, present: Game | null): void {
  // at every moment both are stored
  if (present) store(withPresent(place, givenUp(), present), MOST + 1)
  if (place.write(one.value))
    store(givenUp().filter(({ when, place }) => when !== one.when || place !== one.place))
  onScreen(nav[nav.length - 1])
}

/** The label and action of a button that offers what was given up at these places; null while there is nothing. */
export function offerBack(places: readonly (Place | undefined)[], saved: Game | null = null) {
  const offered = givenUp()
    .flatMap(one => {
      const from = places.find(place => place?.name === one.place)
      return from && !isThere(one, from) ? [{ ...one, from }] : []
    })
    .sort((a, b) => (a.when < b.when ? 1 : -1))
  const row = (one: (typeof offered)[number]) => {
    const button = element(
      html`<button type="button" class="histrow">
        <span class="h1">${withSigns(one.title || t("before_reset"))}</span><span class="h2">${whenText(one.when)}</span>
      </button>`,
    )
    onPress(button, () => bringBack(one, one.from, one.title ? saved : COUNTS))
    return button
  }
  const open = () => {
    openDialog("askDlg", {
      title: t("bring_back"),
      body: box => box.append(...offered.map(row)),
      buttons: [{ label: t("close"), kind: "quiet" }],
    })
  }
  return offered.length ? ([`↩ ${t("bring_back")}`, open] as const) : null
}
