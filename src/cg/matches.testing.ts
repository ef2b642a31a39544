import { existsSync, readdirSync, readFileSync } from "node:fs"
import { join } from "node:path"
import { beforeAll, describe, expect, it } from "vitest"
import { TABLES } from "../shell/content.ts"
import { CG_DEFAULTS, CG_DIFFICULTIES, type CgSettings } from "./defaults.ts"
import { openWindow, playMatch } from "./play-match.testing.ts"
import { cgt } from "./texts.ts"
import { TUNING } from "./tuning.ts"
import type { CardGame, TrickWindow } from "./window.ts"

type Settings = Partial<CgSettings>

export interface MatchTests {
  /** Settings for every match, such as the lowest target. */
  settings?: Settings
  /** Further matches: choices of the lobby, or options that matter together. */
  options?: Settings[]
  /** The score that ends a match, unless it is the "_target" of `settings`. */
  target?: number
  /** Matches for each number of players at the two fast levels. */
  seeds?: number
  /** The game's own checks; runs before every decision and after each deal has been booked. */
  watch?(win: never): void
}

/** Gives `cgt` the English texts, for tests that read what a window says. */
export function loadTexts(): void {
  const en: Record<string, string> = {}
  for (const name of readdirSync(import.meta.dirname, { recursive: true, encoding: "utf8" }))
    try {
      if (!name.endsWith("texts.json")) continue
      const entries = JSON.parse(readFileSync(join(import.meta.dirname, name), "utf8"))
      for (const key of Object.keys(entries)) en[key] = entries[key].en
    } catch {
      // a broken file fails its own game, whose texts are then missing
    }
  TABLES.cg = { en }
}

/** A key that found no text, a placeholder that got no value, a value that wasn't one. */
const BROKEN = /\b[a-z][a-z0-9]*_\w+|\{\w+(:[^}]*)?\}|\bundefined\b|\bNaN\b|\[object/

function expectWhole(...texts: unknown[]): void {
  const text = texts.flat(9).join("\n")
  if (BROKEN.test(text)) throw new Error(`a broken text: ${text.split("\n").find(line => BROKEN.test(line))}`)
}

/** Reads all that the table says; of a finished deal also its log and summary. */
function readTable(win: TrickWindow): void {
  const round = win.rnd!
  const { cols, rows, foot } = win.boardSpec()
  const seats = win.names.map((_, seat) => [win.seatLabel(seat), win.seatInfo(seat)])
  expectWhole(win.roundHeadLines(round), cols, rows, foot, seats, win.handBanner())
  if (round.need) return
  const log = round.log_events.map(([key, values]) => win.eventText(key, values))
  expectWhole(win.roundSummary(round), win.dealItems(), log, win.logLines)
  if (win.match!.isOver()) expectWhole(win.finalMessage(win.match!.winners(), win.entityNames()))
}

/** Every value of every rule option in the game's settings dialog, one at a time. */
function ruleOptions(win: TrickWindow): Settings[] {
  return win.settingsFields().flatMap(field => {
    if (field[0] === "note") return []
    const values = field[0] === "check" ? [!CG_DEFAULTS[field[1]]] : field[3].map(([value]) => value)
    return values.map(value => ({ [field[1]]: value }))
  })
}

/** The tests that every game passes: whole matches with every number of players, level and rule option. */
export function wholeMatches(game: CardGame, tests: MatchTests = {}): void {
  const { settings = {}, options = [], seeds = 2, target } = tests
  const { GID, PREFIX, PLAYER_CHOICES, PLAYERS_KEY, RULES_DIR } = game.cls
  const usual = CG_DEFAULTS[PLAYERS_KEY] as number
  const watch = (win: TrickWindow) => {
    readTable(win)
    tests.watch?.(win as never)
  }

  describe(`${GID}, whole matches`, () => {
    beforeAll(() => {
      TUNING.ROLLOUT_BUDGET_SCALE = 0
      loadTexts()
    })

    it.each(CG_DIFFICULTIES)("are played and replayed at level %s", level => {
      for (const players of PLAYER_CHOICES)
        for (let seed = 1; seed <= (level === "hard" ? Math.ceil(seeds / 3) : seeds); seed++)
          playMatch(game, players, seed * 7919, level, { settings, watch })
    })

    it("are played and replayed with every rule option", () => {
      for (const [i, option] of [...ruleOptions(openWindow(game, usual, 1)), ...options].entries()) {
        const players = (option[PLAYERS_KEY] as number) ?? usual
        const level = option.difficulty ?? "normal"
        playMatch(game, players, 101 + i, level, { settings: { ...settings, ...option }, watch })
      }
    })

    const end = (settings[`${PREFIX}_target` as keyof Settings] as number) ?? target
    if (end)
      it("end at the target and not before, even after 39 deals", () => {
        const match = Object.assign(openWindow(game, usual, 1, settings).match!, { round_index: 39 })
        match.scores[0] = end - 1
        expect(match.isOver()).toBe(false)
        match.scores[0]++
        expect(match.isOver()).toBe(true)
      })

    it("have a simplest legal answer to everything", () => {
      for (const players of PLAYER_CHOICES) {
        const win = openWindow(game, players, players, settings)
        const round = win.deal()
        for (let step = 0; round.need && step < 5000; step++) win.simplestDecide(...round.need)
        expect(round.need).toBeNull()
      }
    })

    it("have their texts, and rules that show every chart", () => {
      const win = openWindow(game, usual, 1)
      const keys = ["title", "subtitle", "blurb", "help_title", "help"].map(name => `${PREFIX}_${name}`)
      const fields = win
        .settingsFields()
        .map(field => (field[0] === "note" ? field[1] : [field[2], field[3]?.map(([, text]) => text)]))
      expectWhole(
        [...keys, win.playersLabelKey()].map(key => cgt(key)),
        fields,
      )
      for (const language of ["sv", "en", "ru"]) {
        const file = join(import.meta.dirname, "../../public/rules/cg", RULES_DIR, `${language}.md`)
        expect(existsSync(file), file).toBe(true)
        const charts = [...readFileSync(file, "utf8").matchAll(/^\{\{(\w+)\}\}$/gm)].map(match => match[1])
        expect(charts.sort(), file).toEqual(Object.keys(win.rulesVisuals()).sort())
      }
    })
  })
}
