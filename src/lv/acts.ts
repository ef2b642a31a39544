import type { JournalRules } from "../journal/walk.ts"
import { between, eachOf, own } from "../kit/records.ts"
import { isName, oneOf, SEAT_TYPES } from "../table/seats.ts"
import {
  LV_EXPANSION_KEYS,
  LV_MAX_SEATS,
  LV_SKILLS,
  LV_SLOT_INDEX,
  type LvSettings,
  type LvSource,
  lvRng,
} from "./box.ts"
import { LV_NEUTRAL } from "./casino.ts"
import { LV_TIES } from "./defaults.ts"
import { LvGame } from "./rules.ts"

type Test = (value: unknown) => boolean

const seat = between(0, LV_MAX_SEATS - 1)
const casino = between(0, LV_SLOT_INDEX)
const face = between(1, 6)
const kind = oneOf(["n", "b", "w", "x"])
const flag = oneOf([true, false])

/** The answers that a journal may name, with what they take after the seat. No other method is ever called. */
const ARGUMENTS = {
  doRoll: [],
  doWinTie: [],
  doThreeNotes: [casino],
  doTakeBack: [casino, between(1, 99)],
  doSkip: [idx => idx === null || casino(idx)],
  doReroll: [],
  doJoker: [face, kind, face],
  doArmAllIn: [extra => extra === undefined || between(1, 3)(extra)],
  doDouble: [face, casino],
  doAllInAdd: [kind],
  doAllInDone: [],
  doTwoCasinos: [],
  doEarlyCard: [casino],
  doPostDone: [],
  doEarly: [flag],
  doExchange: [flag],
  doPlace: [face, toSlot => flag(toSlot ?? false)],
  doBounce: [owner => owner === LV_NEUTRAL || seat(owner), kind],
} satisfies Record<string, Test[]>

type ActName = keyof typeof ARGUMENTS
type Answers = Record<ActName, (...args: unknown[]) => boolean>
export type LvAct = { [Name in ActName]: [Name, ...Parameters<LvGame[Name]>] }[ActName]

export const LV_ACTS = Object.keys(ARGUMENTS) as ActName[]

/** Gives the answer. One of an unknown name, or with arguments out of range, is refused. */
export function answer(game: LvGame, [name, ...args]: LvAct): boolean {
  const tests = LV_ACTS.includes(name) && own<Test[]>(ARGUMENTS, name)
  return (
    !!tests &&
    [seat, ...tests].every((test, i) => test(args[i])) &&
    (game as unknown as Answers)[name](...args)
  )
}

/** From now on every accepted answer is added to the list, whoever gives it. */
export function lvWatch(game: LvGame, acts: LvAct[]): void {
  const answers = game as unknown as Answers
  for (const name of LV_ACTS) {
    const plain = answers[name]
    answers[name] = (...args) => {
      const taken = plain.apply(game, args)
      if (taken) acts.push([name, ...args] as LvAct)
      return taken
    }
  }
}

/** Lets the game take its own steps until somebody is asked. */
export function lvSettle(game: LvGame, seen?: (step: string) => void): void {
  for (let steps = 0; steps < 200 && !game.pending() && game.phase !== "over"; steps++) {
    const step = game.advance()
    seen?.(step)
  }
}

export function lvRunActs(game: LvGame, acts: readonly LvAct[]): void {
  for (const act of acts) {
    lvSettle(game)
    if (!answer(game, act)) throw new Error(`journal answer refused: ${JSON.stringify(act)}`)
  }
  lvSettle(game)
}

export const lvBegin = (settings: LvSettings, rng: LvSource): LvGame =>
  Object.assign(new LvGame(settings, rng), { brainRng: lvRng })

export const LV_RULES: JournalRules<LvGame, LvSettings, LvAct> = {
  begin: lvBegin,
  apply(game, act) {
    lvSettle(game)
    return answer(game, act)
  },
  areSettings: found =>
    between(2, LV_MAX_SEATS)(Number(found.num_players)) &&
    eachOf(isName)(found.player_names ?? []) &&
    eachOf(SEAT_TYPES)(found.player_types ?? []) &&
    eachOf(LV_SKILLS)(found.player_skills ?? []) &&
    oneOf(LV_TIES)(found.tie_rule ?? "top") &&
    ["white_dice", ...LV_EXPANSION_KEYS].every(key => flag(found[key] ?? false)),
  isAct: Array.isArray,
}
