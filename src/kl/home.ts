/*
 * Builds the setup page of the game from the settings in S.kl and leads from there into a new or a
 * saved game. A tap on a chip runs through choose, which stores the value and draws the whole page
 * again, so the closures made while drawing live just until the next tap. Typing a name stores it
 * without a redraw. The start buttons end in open, which hands startGame either the saved journal
 * or null.
 */
import { rebuild } from "../journal/journal.ts"
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { bigButton, chip, chipRow } from "../shell/widgets.ts"
import { LOOKS, RULES, SAVED, SEAT_TYPES, SKILLS } from "./journal.ts"
import { startGame } from "./screen.ts"
import { showRules, showStatistics } from "./sheets.ts"
import { change } from "./state.ts"
import { STOVE_NAMES } from "./stoves.ts"
import { klt } from "./texts.ts"
import { tile } from "./tiles.ts"

/** The turn that the saved game has reached; a game that can't be rebuilt is removed. */
function savedTurn(): number | null {
  const journal = SAVED.load()
  if (!journal) return null
  try {
    // The rebuilt game is dropped; the call is here because a journal that makes it throw has to
    // end in the catch.
    rebuild(RULES, journal)
    // Counts whole rounds, not single takes: 7 acts among 3 seats give floor(2.33) + 1, so turn 3.
    return Math.floor(journal.acts.length / journal.settings.names.length) + 1
  } catch {
    SAVED.clear()
    return null
  }
}

const choose = (choice: Partial<typeof S.kl>) => {
  change(choice)
  renderHome()
}

/**
 * Returns a new list and leaves the old one alone: changed(["a", "b", "c"], 1, "x") gives ["a",
 * "x", "c"].
 */
const changed = <T>(list: readonly T[], at: number, value: T): T[] =>
  list.map((old, i) => (i === at ? value : old))

const heading = (key: string) => element(html`<h2 class="ntsh">${klt(key)}</h2>`)
const note = (key: string) => element(html`<div class="tknote">${klt(key)}</div>`)

/**
 * Gives one element for a person and two for a computer, whose skill gets a row of its own; the
 * caller flattens the lists.
 */
function seat(p: number): HTMLElement[] {
  const { names, types, skills } = S.kl
  const row = element(html`<div class="rkseat klseat seat${p}">
    <input class="rkname" maxlength="18" value="${names[p]}" placeholder="${klt("s_seat", { n: p + 1 })}"
      aria-label="${klt("s_seat", { n: p + 1 })}" autocomplete="off"><div class="chips"></div></div>`)
  row.querySelector("input")!.addEventListener("input", event => {
    // Reads S.kl.names afresh, since typing causes no redraw and the names taken above may lack
    // what was typed at another seat. Going through choose would replace the input in the middle
    // of a word.
    change({ names: changed(S.kl.names, p, (event.target as HTMLInputElement).value) })
  })
  row.lastElementChild!.append(
    ...SEAT_TYPES.map(type =>
      chip(klt(`s_${type}`), types[p] === type, () => choose({ types: changed(types, p, type) })),
    ),
  )
  if (types[p] !== "computer") return [row]
  const levels = SKILLS.map(skill => [skill, klt(`s_${skill}`)] as const)
  const level = chipRow("", levels, skills[p], skill =>
    choose({ skills: changed(skills, p, skill as string) }),
  )
  level.classList.add("kllevel")
  return [row, level]
}

/**
 * Each key is both the name of a setting and, after "s_", the key of its label.
 */
const SWITCHES = ["show_legal", "show_preview", "warn_last", "show_log"] as const

export function renderHome(): void {
  const kl = S.kl
  const switches = [
    [true, klt("kl_on")],
    [false, klt("kl_off")],
  ] as const
  // Must run before the buttons are made: it clears a save that can't be rebuilt, and then null
  // leaves out the continue button.
  const turn = savedTurn()
  $("klTitle0").textContent = klt("kl_title")
  const box = $("klSetup")
  // Kept because replacing all children can lose the scroll position; it is put back at the end.
  const scrolled = box.scrollTop
  const look = chipRow(
    "",
    LOOKS.map(one => [one, klt(`look_${one}`)] as const),
    kl.look,
    one => choose({ look: one }),
  )
  const sample = element(
    html`<div class="klsample">${[0, 1, 2, 3, 4].map(motif => tile(kl.look, motif, 36))}</div>`,
  )
  look.firstElementChild!.replaceWith(sample)
  const play = [
    turn !== null && bigButton(klt("kl_continue", { n: turn }), "start", () => open(true)),
    bigButton(klt("kl_start"), turn === null ? "start" : "", () => open(false)),
  ].filter(button => button !== false)
  const count = [2, 3, 4].map(n => [n, String(n)] as const)
  // Values count from 0 and labels from 1. When the number of seats drops, a starter who is gone
  // becomes "0": "3" with two seats does. "random" turns into NaN, which is never >= n, so it
  // stays.
  const starters = Array.from({ length: kl.n }, (_, p) => [String(p), String(p + 1)] as const)
  box.replaceChildren(
    ...play,
    heading("kl_players"),
    chipRow(klt("s_count"), count, kl.n, n =>
      choose({ n, starter: Number(kl.starter) >= n ? "0" : kl.starter }),
    ),
    ...Array.from({ length: kl.n }, (_, p) => seat(p)).flat(),
    chipRow(klt("kl_starter"), [...starters, ["random", klt("kl_random")] as const], kl.starter, starter =>
      choose({ starter }),
    ),
    heading("kl_board"),
    chipRow(
      "",
      STOVE_NAMES.map(mode => [mode, klt(`m_${mode}`)] as const),
      kl.mode,
      mode => choose({ mode }),
    ),
    note(`m_${kl.mode}_note`),
    chipRow(klt("s_special"), switches, kl.special, special => choose({ special })),
    note("special_note"),
    heading("kl_look"),
    look,
    heading("kl_aids"),
    ...SWITCHES.map(key => chipRow(klt(`s_${key}`), switches, kl[key], on => choose({ [key]: on }))),
    chipRow(
      klt("kl_speed"),
      [
        [250, klt("kl_fast")],
        [600, klt("kl_normal")],
        [1200, klt("kl_slow")],
      ],
      kl.delay,
      delay => choose({ delay }),
    ),
    chipRow(
      klt("s_think"),
      [
        [0.5, "0.5"],
        [1, "1"],
        [2, "2"],
      ],
      kl.think,
      think => choose({ think }),
    ),
    bigButton(klt("kl_rules"), "", showRules),
    bigButton(klt("statistics"), "", showStatistics),
  )
  box.scrollTop = scrolled
}

function open(resume: boolean): void {
  const journal = resume ? SAVED.load() : null
  go("klgame")
  startGame(journal)
}
