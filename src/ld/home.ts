import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { scDlg } from "../sc/dialog.ts"
import { withDrawings } from "../shell/emoji.ts"
import { back, go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { ldRenderBodyMap } from "./body-map.ts"
import { box, button, switchRow } from "./buttons.ts"
import { drawn } from "./drawn.ts"
import type { Lesson } from "./model.ts"
import { ldBegin } from "./player.ts"
import { LD_GROUPS, LD_LESSONS } from "./registry.ts"
import { LD } from "./state.ts"
import { ldt } from "./texts.ts"
import { ldL } from "./words.ts"

export const LD_SECS = [
  ["math", "🍎", "rose"],
  ["world", "🌍", "sky"],
  ["body", "🫀", "orange"],
  ["animals", "🐾", "leaf"],
  ["space", "🪐", "grape"],
  ["science", "🔬", "sun"],
  ["tech", "⚙️", "sky"],
].map(([id, icon, tint]) => ({
  id,
  icon,
  tint,
  key: `ld_sec_${id}`,
  sub: `ld_sec_${id}_sub`,
  globe: id === "world",
}))

const lessonsOf = (section: string) => LD_LESSONS.filter(({ sec = "math" }) => sec === section)

export const showHelp = (): void => scDlg(ldt("ld_help"), ldt("ld_help_text"))

function choose(to: Partial<typeof LD>): void {
  change(LD, to)
  ldRenderHome()
  $("ldSetup").scrollTop = 0
}

const intro = (key: string) => element(html`<p class="ldintro">${ldt(key)}</p>`)

/** A button with a picture on the left, a title and a line under it. */
const entry = (classes: string, icon: string, title: string, line: string, action: () => void) =>
  button(
    `ldentry ${classes}`,
    html`<span class="ldicon">${drawn(icon)}</span><span><b>${withDrawings(title)}</b><small>${withSigns(line)}</small></span>`,
    action,
  )

function lessonList(lessons: Lesson[], tint: string): HTMLElement {
  const entries = lessons.map(lesson => {
    const title = (lesson.lvl === 2 ? "🎓 " : "") + ldL(lesson.name)
    const mark = S.ld.seen[lesson.id] ? `✓ ${ldt("ld_done_mark")}` : ""
    const made = entry(`ldlesson ${tint}`, lesson.icon, title, mark, () => ldBegin(lesson, true))
    made.dataset.lesson = lesson.id
    return made
  })
  return box(`ldlist filling${lessons.length < 11 && !lessons[0]?.grp ? " cards" : ""}`, ...entries)
}

function sections(): HTMLElement {
  const entries = LD_SECS.filter(({ id, globe }) => globe || lessonsOf(id).length).map(
    ({ id, icon, tint, key, sub, globe }) =>
      entry(`ldsec ${tint}`, icon, ldt(key), ldt(sub), () =>
        globe ? go("ldglobe") : choose({ sec: id, lvl: 1, view: "" }),
      ),
  )
  return box("ldlist filling cards", ...entries)
}

function addSection(page: HTMLElement, { id, icon, tint, key }: (typeof LD_SECS)[number]): void {
  const lessons = lessonsOf(id)
  const map = id === "body" && LD.view === "map"
  const advanced = `🎓 ${ldt("ld_level_adv")}`
  const heading = `${icon} ${ldt(key)}${LD.lvl === 2 && !map ? ` · ${advanced}` : ""}`
  page.append(element(html`<h2 class="ldhead">${withDrawings(heading)}</h2>`))
  if (map) {
    ldRenderBodyMap(page, ldRenderHome)
    return
  }
  if (lessons.some(({ lvl }) => lvl === 2))
    page.append(
      switchRow(
        [
          [1, ldt("ld_level_simple")],
          [2, advanced],
        ],
        LD.lvl,
        lvl => choose({ lvl }),
      ),
    )
  if (id === "math") {
    for (const group of LD_GROUPS) {
      const own = lessons.filter(({ grp }) => grp === group.id)
      if (own.length)
        page.append(element(html`<h3 class="ldgroup">${ldt(group.key)}</h3>`), lessonList(own, tint))
    }
    return
  }
  if (LD.lvl === 2) page.append(intro("ld_adv_intro"))
  else if (id === "body")
    page.append(
      entry("ldsec sun", "🧍", ldt("ld_body_map"), ldt("ld_body_map_sub"), () => choose({ view: "map" })),
    )
  page.append(
    lessonList(
      lessons.filter(({ lvl = 1 }) => lvl === LD.lvl),
      tint,
    ),
  )
}

export function ldRenderHome(): void {
  $("ldTitle0").textContent = ldt("ld_title")
  const page = $("ldSetup")
  const section = LD_SECS.find(({ id }) => id === LD.sec)
  page.replaceChildren()
  if (section) addSection(page, section)
  else page.append(intro("ld_intro"), sections())
  page.append(button("bigbtn", ldt("ld_help"), showHelp))
}

/** From the map to its list, from a list to the sections, from there out of Learn. */
export function ldBack0(): void {
  if (!LD.sec) back()
  else choose(LD.view ? { view: "" } : { sec: "", lvl: 1 })
}
