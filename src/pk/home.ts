import { range } from "../kit/lists.ts"
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { isRecord, own } from "../kit/records.ts"
import { sortBy } from "../kit/tuples.ts"
import { isRoomy } from "../shell/device.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { dash } from "../shell/texts.ts"
import { chip } from "../shell/widgets.ts"
import { drawFirstPage, type PageButton } from "../table/first-page.ts"
import { chips, headingRow, labelled, numbers, seatRow, settingRows } from "../table/rows.ts"
import {
  EXTRA_FAMILY,
  FAMILIES,
  PK_LEVELS,
  PK_SEATS,
  PK_STACKS,
  PK_STRUCTURES,
  PK_UNITS,
} from "./defaults.ts"
import { Game } from "./engine/game.ts"
import type { Variant } from "./engine/variant.ts"
import { DEFAULT_VARIANT, VARIANT_BY_ID, variantsOf } from "./engine/variants.ts"
import { pkBegin } from "./flow.ts"
import { pkShowRules } from "./help.ts"
import { pkLoadSave } from "./saves.ts"
import { pkContinue } from "./slots.ts"
import { PKUI } from "./state.ts"
import { pkt, pkVariantName } from "./texts.ts"

const chosenVariant = (): Variant => own(VARIANT_BY_ID, S.pk.variant) ?? VARIANT_BY_ID[DEFAULT_VARIANT]

export function pkSeatNames(n: number, humans: readonly boolean[], typed: readonly string[]): string[] {
  let computers = 0
  return range(0, n).map(seat =>
    humans[seat] ? typed[seat]?.trim() || pkt("lbl_player", { n: seat + 1 }) : `AI ${++computers}`,
  )
}

export function pkStartGame(): void {
  const { n, seats, names, difficulty, structure, unit, chips, hilo, rebuy, low_straights } = S.pk
  const humans = range(0, n).map(seat => seats[seat] === "human")
  const g = new Game(
    chosenVariant().id,
    n,
    pkSeatNames(n, humans, names),
    humans.map(human => !human),
    { structure, unit, chips, hilo, rebuy, low_straights },
    humans.map(() => difficulty),
  )
  PKUI.shownFinal = PKUI.recorded = 0
  g.newHand()
  pkBegin(g, false)
}

/** The settings stay open while something is chosen. */
const rows = () => settingRows(S.pk, () => pkRenderHome($<HTMLDetailsElement>("pkSettings").open))

/** On a phone a family's games are folded away, but for the family that was just tapped or unfolded. */
let unfolded = ""

function gameRows(variant: Variant): HTMLElement[] {
  const { choose } = rows()
  const families = chips(
    labelled([...FAMILIES, EXTRA_FAMILY], family =>
      pkt(family === EXTRA_FAMILY ? "ng_more" : `fam_${family}`),
    ),
    S.pk.family,
    family => {
      unfolded = family
      choose({ family, variant: variant.family === family ? variant.id : variantsOf(family)[0].id })
      $("pkVariants").closest("details")?.scrollIntoView({ block: "nearest" })
    },
  )
  families.id = "pkFamilies"
  const read = (id: string) => {
    unfolded = ""
    choose({ variant: id })
    $("pkAbout").scrollIntoView({ block: "nearest" })
  }
  const ids = variantsOf(S.pk.family).map(({ id }) => id)
  const listed = S.pk.family === EXTRA_FAMILY ? sortBy(ids, id => pkVariantName(id).toLowerCase()) : ids
  const list = element(html`<div id="pkVariants" class="scrolls"></div>`)
  list.append(...listed.map(id => chip(pkVariantName(id), id === variant.id, () => read(id))))
  const description = html`<p id="pkAbout"><b>${pkVariantName(variant.id)}</b> ${pkt(`vd_${variant.id}`)}</p>`
  const fold = element<HTMLDetailsElement>(
    html`<details class="pkmore"${S.pk.family === unfolded && html` open`}><summary>${pkt("ng_all", { n: ids.length })}</summary></details>`,
  )
  fold.addEventListener("toggle", () => (unfolded = fold.open ? S.pk.family : ""))
  fold.append(list)
  return [headingRow(pkt("ng_game")), families, isRoomy() ? list : fold, element(description)]
}

function seatRows(variant: Variant): HTMLElement[] {
  const { pick, seatChips, seatName } = rows()
  const kinds = labelled(PK_SEATS, kind => pkt(`ng_${kind}`))
  const seat = (i: number) => {
    const card = seatRow({ name: pkt("ng_seat", { n: i + 1 }), kind: seatChips("seats", i, kinds) })
    if (S.pk.seats[i] === "human")
      card.firstElementChild!.append(seatName("names", i, pkt("lbl_player", { n: i + 1 }), 16))
    return card
  }
  return [pick(pkt("ng_players"), "n", numbers(2, variant.max_p)), ...range(0, S.pk.n).map(seat)]
}

function ruleRows({ hilo_ok, hilo_forced, rule, showdown }: Variant): HTMLElement[] {
  const { pick, choose } = rows()
  const tick = (key: string, field: "hilo" | "low_straights" | "rebuy", enabled = true, on = S.pk[field]) => {
    const row = element(html`<div class="row"></div>`)
    const box = chip(`${on ? "☑" : "☐"} ${pkt(key)}`, on, () => choose({ [field]: !on }))
    row.append(Object.assign(box, { disabled: !enabled }))
    return row
  }
  const splits = hilo_forced || (hilo_ok && S.pk.hilo)
  const hasLows = splits || rule === "low_a5" || showdown === "fast10" || showdown === "hilo_nq"
  return [
    pick(
      pkt("ng_structure"),
      "structure",
      labelled(PK_STRUCTURES, structure => pkt(`struct_${structure}`)),
    ),
    pick(pkt("ng_unit"), "unit", labelled(PK_UNITS)),
    pick(pkt("ng_chips"), "chips", labelled(PK_STACKS)),
    tick("ng_hilo", "hilo", hilo_ok && !hilo_forced, hilo_forced || S.pk.hilo),
    tick("ng_lowstr", "low_straights", hasLows),
    tick("ng_rebuy", "rebuy"),
    pick(
      pkt("ng_level"),
      "difficulty",
      labelled(PK_LEVELS, level => pkt(`lvl_${level}`)),
    ),
  ]
}

function settingsSection(open: boolean): HTMLElement {
  const { pick, tick } = rows()
  const steps = (...keys: string[]) => labelled([0, 1, 2], step => pkt(keys[step]))
  const section = element(
    html`<details id="pkSettings" class="pkmore"${open && html` open`}><summary>${pkt("set_title")}</summary></details>`,
  )
  section.append(
    pick(pkt("set_speed"), "speed", steps("set_fast", "set_normal", "set_slow")),
    pick(pkt("set_accuracy"), "accuracy", steps("acc_fast", "acc_normal", "acc_precise")),
    tick(pkt("set_win"), "show_win"),
    tick(pkt("set_outs"), "show_outs"),
    tick(pkt("set_reads"), "show_reads"),
    tick(pkt("set_pause_ai"), "pause_ai"),
    tick(pkt("set_feed"), "show_feed"),
  )
  return section
}

/** The list keeps its place, as long as the chosen variant is in sight there. */
function scrollVariants(before: number): void {
  const list = $("pkVariants")
  const { offsetTop = 0, offsetHeight = 0 } = list.querySelector<HTMLElement>(".on") ?? {}
  const inSight = offsetTop + offsetHeight > before && offsetTop < before + list.clientHeight
  list.scrollTop = inSight ? before : offsetTop - offsetHeight
}

export function pkRenderHome(settingsOpen = false): void {
  const variant = chosenVariant()
  const scrolled = $("pkVariants")?.scrollTop ?? 0
  const atTable = (begin: () => void) => () => {
    go("pkgame")
    begin()
  }
  S.pk.n = Math.min(S.pk.n, variant.max_p)
  const save = pkLoadSave()
  const goOn: PageButton = [pkt("btn_continue"), atTable(pkContinue)]
  // a finished match has only its result to show
  const finished = isRecord(save?.snap) && save.snap.phase === "match_over"
  drawFirstPage("pkSetup", {
    title: `${pkt("ng_title")}${dash()}${pkt("poker")}`,
    columns: [gameRows(variant), [...seatRows(variant), ...ruleRows(variant), settingsSection(settingsOpen)]],
    start: [pkt("btn_start"), atTable(pkStartGame)],
    saved: !finished && save && { resume: goOn },
    more: [finished && goOn, [pkt("btn_fullrules"), pkShowRules]],
  })
  scrollVariants(scrolled)
}
