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
import { azt } from "./texts.ts"
import { tile } from "./tiles.ts"

/** The turn that the saved game has reached; a game that can't be rebuilt is removed. */
function savedTurn(): number | null {
  const journal = SAVED.load()
  if (!journal) return null
  try {
    rebuild(RULES, journal)
    return Math.floor(journal.acts.length / journal.settings.names.length) + 1
  } catch {
    SAVED.clear()
    return null
  }
}

const choose = (choice: Partial<typeof S.az>) => {
  change(choice)
  renderHome()
}

const changed = <T>(list: readonly T[], at: number, value: T): T[] =>
  list.map((old, i) => (i === at ? value : old))

const heading = (key: string) => element(html`<h2 class="ntsh">${azt(key)}</h2>`)
const note = (key: string) => element(html`<div class="tknote">${azt(key)}</div>`)

function seat(p: number): HTMLElement[] {
  const { names, types, skills } = S.az
  const row = element(html`<div class="rkseat azseat seat${p}">
    <input class="rkname" maxlength="18" value="${names[p]}" placeholder="${azt("s_seat", { n: p + 1 })}"
      aria-label="${azt("s_seat", { n: p + 1 })}" autocomplete="off"><div class="chips"></div></div>`)
  row.querySelector("input")!.addEventListener("input", event => {
    change({ names: changed(S.az.names, p, (event.target as HTMLInputElement).value) })
  })
  row.lastElementChild!.append(
    ...SEAT_TYPES.map(type =>
      chip(azt(`s_${type}`), types[p] === type, () => choose({ types: changed(types, p, type) })),
    ),
  )
  if (types[p] !== "computer") return [row]
  const levels = SKILLS.map(skill => [skill, azt(`s_${skill}`)] as const)
  const level = chipRow("", levels, skills[p], skill =>
    choose({ skills: changed(skills, p, skill as string) }),
  )
  level.classList.add("azlevel")
  return [row, level]
}

const SWITCHES = ["show_legal", "show_preview", "warn_last", "show_log"] as const

export function renderHome(): void {
  const az = S.az
  const switches = [
    [true, azt("az_on")],
    [false, azt("az_off")],
  ] as const
  const turn = savedTurn()
  $("azTitle0").textContent = azt("az_title")
  const box = $("azSetup")
  const scrolled = box.scrollTop
  const look = chipRow(
    "",
    LOOKS.map(one => [one, azt(`look_${one}`)] as const),
    az.look,
    one => choose({ look: one }),
  )
  const sample = element(
    html`<div class="azsample">${[0, 1, 2, 3, 4].map(motif => tile(az.look, motif, 36))}</div>`,
  )
  look.firstElementChild!.replaceWith(sample)
  const play = [
    turn !== null && bigButton(azt("az_continue", { n: turn }), "start", () => open(true)),
    bigButton(azt("az_start"), turn === null ? "start" : "", () => open(false)),
  ].filter(button => button !== false)
  const count = [2, 3, 4].map(n => [n, String(n)] as const)
  const starters = Array.from({ length: az.n }, (_, p) => [String(p), String(p + 1)] as const)
  box.replaceChildren(
    ...play,
    heading("az_players"),
    chipRow(azt("s_count"), count, az.n, n =>
      choose({ n, starter: Number(az.starter) >= n ? "0" : az.starter }),
    ),
    ...Array.from({ length: az.n }, (_, p) => seat(p)).flat(),
    chipRow(azt("az_starter"), [...starters, ["random", azt("az_random")] as const], az.starter, starter =>
      choose({ starter }),
    ),
    heading("az_board"),
    chipRow(
      "",
      STOVE_NAMES.map(mode => [mode, azt(`m_${mode}`)] as const),
      az.mode,
      mode => choose({ mode }),
    ),
    note(`m_${az.mode}_note`),
    chipRow(azt("s_special"), switches, az.special, special => choose({ special })),
    note("special_note"),
    heading("az_look"),
    look,
    heading("az_aids"),
    ...SWITCHES.map(key => chipRow(azt(`s_${key}`), switches, az[key], on => choose({ [key]: on }))),
    chipRow(
      azt("az_speed"),
      [
        [250, azt("az_fast")],
        [600, azt("az_normal")],
        [1200, azt("az_slow")],
      ],
      az.delay,
      delay => choose({ delay }),
    ),
    chipRow(
      azt("s_think"),
      [
        [0.5, "0.5"],
        [1, "1"],
        [2, "2"],
      ],
      az.think,
      think => choose({ think }),
    ),
    bigButton(azt("az_rules"), "", showRules),
    bigButton(azt("statistics"), "", showStatistics),
  )
  box.scrollTop = scrolled
}

function open(resume: boolean): void {
  const journal = resume ? SAVED.load() : null
  go("azgame")
  startGame(journal)
}
