import { draw, element, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { withDrawings } from "../shell/emoji.ts"
import { back } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { bigButton, chip, chipRow, onPress } from "../shell/widgets.ts"
import { scDlg } from "./dialog.ts"
import { scBegin } from "./quiz.ts"
import { SC, scBestKey, starText } from "./round.ts"
import { scL, sct } from "./texts.ts"
import { SC_SUBJECTS, scSubj, scTopicsOf, type Topic } from "./topics.ts"

const TINTS: Record<string, string> = { math: "sky", swe: "sun", eng: "rose", geo: "leaf", nat: "grape" }

/** Makes a choice on the first page, or takes one back, and draws the page again. */
function choose(to: Partial<typeof SC.pick>): void {
  change(SC.pick, to)
  scRenderHome()
  $("scSetup").scrollTop = 0
}

function button(markup: Markup, onClick: () => void): HTMLElement {
  const made = element(markup)
  onPress(made, onClick)
  return made
}

function chosenRow(): HTMLElement {
  const { grade, subject } = SC.pick
  const row = element(
    html`<div class="row"><span class="rowlabel">${sct("sc_chosen")}</span><div class="chips"></div></div>`,
  )
  const chips = row.lastElementChild!
  if (grade) chips.append(chip(`${sct("sc_grade_n", { n: grade })}  ✕`, true, () => choose({ grade: 0 })))
  const chosen = scSubj(subject)
  if (chosen) {
    const label = `${chosen.icon} ${scL(chosen.name)}  ✕`
    const subjectChip = chip(label, true, () => choose({ subject: "" }))
    draw(subjectChip, withDrawings(label))
    chips.append(subjectChip)
  }
  return row
}

function section(title: string, kind: string, buttons: HTMLElement[]): HTMLElement[] {
  const grid = element(html`<div class="${kind}"></div>`)
  grid.append(...buttons)
  return [element(html`<h2 class="schead">${sct(title)}</h2>`), grid]
}

const count = (n: number): string => sct("sc_n_topics", { n })

function gradeGrid(): HTMLElement[] {
  const { subject } = SC.pick
  const grades = [1, 2, 3, 4, 5, 6].map(grade => {
    const topics = scTopicsOf(subject, grade).length
    return button(
      html`<button type="button" class="scgrade"${subject && !topics ? html` disabled` : null}>
        <b>${grade}</b><small>${subject ? count(topics) : sct("sc_year")}</small>
      </button>`,
      () => choose({ grade }),
    )
  })
  return section("sc_pick_grade", "scgrades filling", grades)
}

function subjectGrid(): HTMLElement[] {
  const subjects = SC_SUBJECTS.map(({ id, icon, name }) => {
    const topics = scTopicsOf(id, SC.pick.grade).length
    return button(
      html`<button type="button" class="tile ${TINTS[id]}"${topics ? null : html` disabled`}>
        <span class="pics">${withDrawings(icon)}</span>
        <span class="name"><span>${scL(name)}<small>${count(topics)}</small></span></span>
      </button>`,
      () => choose({ subject: id }),
    )
  })
  return section("sc_pick_subject", "scsubjects filling cards", subjects)
}

function topicRow(icon: string, name: string, bestId: string, topics: Topic[], mixed: boolean): HTMLElement {
  const { grade, subject } = SC.pick
  const best = S.sc.best[scBestKey(bestId, grade)] || 0
  // our font has no full-width percent sign
  const sign = icon.replace("％", "%")
  return button(
    html`<button type="button" class="sctopic ${TINTS[subject]}">
      <span class="icon">${withDrawings(sign)}</span><b>${name}</b>
      <span class="scstars">${starText(best)}${best > 0 ? html` <small>${best} %</small>` : null}</span>
    </button>`,
    () => scBegin(topics, grade, mixed),
  )
}

function topicList(): HTMLElement[] {
  const { grade, subject } = SC.pick
  const topics = scTopicsOf(subject, grade)
  const rows = topics.map(topic => topicRow(topic.icon, scL(topic.name), topic.id, [topic], false))
  if (topics.length > 1) rows.unshift(topicRow("🎲", sct("sc_mixed"), `mix_${subject}`, topics, true))
  return section("sc_pick_topic", `sctopics filling${rows.length < 11 ? " cards" : ""}`, rows)
}

/** The choices in the order that the family has set. */
const order = (): ("grade" | "subject")[] =>
  S.sc.order === "grade" ? ["grade", "subject"] : ["subject", "grade"]

export function scRenderHome(): void {
  const { pick } = SC
  $("scTitle0").textContent = sct("sc_title")
  const missing = order().find(choice => !pick[choice])
  const parts: HTMLElement[] = []
  if (missing === order()[0])
    parts.push(
      chipRow(
        sct("sc_first"),
        [
          ["grade", sct("sc_by_grade")],
          ["subject", sct("sc_by_subject")],
        ] as const,
        S.sc.order,
        first => {
          S.sc.order = first
          saveSettings()
          scRenderHome()
        },
      ),
    )
  if (pick.grade || pick.subject) parts.push(chosenRow())
  parts.push(...(missing === "grade" ? gradeGrid() : missing === "subject" ? subjectGrid() : topicList()))
  parts.push(bigButton(sct("sc_help"), "", () => scDlg(sct("sc_help"), sct("sc_help_text"))))
  $("scSetup").replaceChildren(...parts)
}

/** One choice back, the later one first; without a choice, out of the page. */
export function scBack0(): void {
  const [first, second] = order()
  const last = SC.pick[second] ? second : SC.pick[first] ? first : null
  if (!last) back()
  else choose(last === "grade" ? { grade: 0 } : { subject: "" })
}
