import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { bigButton, chip, chipRow } from "../shell/widgets.ts"
import { azNewGame } from "./flow.ts"
import { AZ_LOOKS, AZ_SEAT_TYPES, AZ_SKILLS, type AzJournal, azLoadSave, azSaveRound } from "./journal.ts"
import { AZ_MODE_ORDER } from "./rules.ts"
import { azShowHelp, azShowStats } from "./sheets.ts"
import { azt } from "./texts.ts"
import { azPaintTiles } from "./tiles.ts"

/** Keeps a choice and draws the choices again. */
function choose(choice: Partial<typeof S.az>): void {
  Object.assign(S.az, choice)
  saveSettings()
  drawSetup()
}

const changed = <T>(list: readonly T[], at: number, value: T): T[] =>
  list.map((old, i) => (i === at ? value : old))

const heading = (key: string) => element(html`<h2 class="ntsh">${azt(key)}</h2>`)

const choices = <T>(values: readonly T[], label: (value: T) => string) =>
  values.map(value => [value, label(value)] as const)

function seatRows(seat: number): HTMLElement[] {
  const { names, types, skills } = S.az
  const name = azt("s_seat", seat + 1)
  const row = element(html`<div class="row rkseat azseat seat${seat}">
    <input class="rkname" maxlength="18" value="${names[seat]}" placeholder="${name}" aria-label="${name}"
      autocomplete="off" /><div class="chips"></div></div>`)
  row.querySelector("input")!.addEventListener("input", event => {
    S.az.names = changed(S.az.names, seat, (event.target as HTMLInputElement).value)
    saveSettings()
  })
  row.lastElementChild!.append(
    ...AZ_SEAT_TYPES.map(type =>
      chip(azt(`s_${type}`), types[seat] === type, () => choose({ types: changed(types, seat, type) })),
    ),
  )
  if (types[seat] !== "computer") return [row]
  const levels = choices<string>(AZ_SKILLS, skill => azt(`s_${skill}`))
  const level = chipRow("", levels, skills[seat], skill => choose({ skills: changed(skills, seat, skill) }))
  level.classList.add("azlevel")
  return [row, level]
}

const HELPERS = [
  "show_legal",
  "show_preview",
  "show_projection",
  "round_wait",
  "warn_last",
  "show_log",
] as const

function drawSetup(): void {
  const az = S.az
  const switches = choices([true, false], on => azt(on ? "az_on" : "az_off"))
  const seats = Array.from({ length: az.n }, (_, seat) => seat)
  const box = $("azSetup")
  const scrolled = box.scrollTop
  const paces: [number, string][] = [
    [250, azt("az_fast")],
    [600, azt("az_normal")],
    [1200, azt("az_slow")],
  ]
  box.replaceChildren(
    heading("az_players"),
    chipRow(azt("s_count"), choices([2, 3, 4], String), az.n, n =>
      choose({ n, starter: Number(az.starter) >= n ? "0" : az.starter }),
    ),
    ...seats.flatMap(seatRows),
    chipRow(
      azt("az_starter"),
      [
        ...choices(seats.map(String), seat => String(Number(seat) + 1)),
        ["random", azt("az_random")] as const,
      ],
      az.starter,
      starter => choose({ starter }),
    ),
    heading("az_board"),
    chipRow(
      "",
      choices<string>(AZ_MODE_ORDER, mode => azt(`m_${mode}`)),
      az.mode,
      mode => choose({ mode }),
    ),
    element(html`<div class="tknote">${azt(`m_${az.mode}_note`)}</div>`),
    chipRow(azt("s_special"), switches, az.special, special => choose({ special })),
    chipRow(
      azt("az_look"),
      choices<string>(AZ_LOOKS, look => azt(`look_${look}`)),
      az.look,
      look => choose({ look }),
    ),
    heading("az_helpers"),
    ...HELPERS.map(key => chipRow(azt(`s_${key}`), switches, az[key], on => choose({ [key]: on }))),
    chipRow(azt("az_speed"), paces, az.delay, delay => choose({ delay })),
    chipRow(azt("s_think"), choices([0.5, 1, 2], String), az.think, think => choose({ think })),
  )
  box.scrollTop = scrolled
}

export function azRenderHome(): void {
  azPaintTiles()
  const saved = azLoadSave()
  const open = (journal: AzJournal | null) => {
    go("azgame")
    azNewGame(journal)
  }
  const start = bigButton(azt("az_start"), saved ? "" : "start", () => open(null))
  const round = saved && azt("round_no", azSaveRound(saved))
  $("azTitle0").textContent = azt("az_title")
  drawSetup()
  $("azGo").replaceChildren(
    ...(saved ? [bigButton(`${azt("az_continue")} (${round})`, "start", () => open(saved))] : []),
    start,
    bigButton(azt("statistics"), "", azShowStats),
    bigButton(azt("az_rules"), "", azShowHelp),
  )
}
