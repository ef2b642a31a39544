import { draw, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import type { SchoolRoom } from "../sc/room.ts"
import { SC_TOPICS } from "../sc/topics.ts"
import { canSpeak, hush } from "../sc/voice.ts"
import { withDrawings } from "../shell/emoji.ts"
import { inRoom } from "../shell/rooms.ts"
import { back, go, onTop } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { button } from "./buttons.ts"
import { ldGlobeStop } from "./globe/screen.ts"
import type { Lesson, LessonStep } from "./model.ts"
import { LD_LESSONS } from "./registry.ts"
import { fitStep, ldRenderScene } from "./stage.ts"
import { LD } from "./state.ts"
import { ldt } from "./texts.ts"
import { ldSpeak, ldTalkButton } from "./voice.ts"
import { ldL, ldMakeLesson } from "./words.ts"

const numbersOf = (steps: LessonStep[]) => steps.map(({ eq }) => eq).join()

export function ldBegin(lesson: Lesson, first: boolean): void {
  let { steps } = ldMakeLesson(lesson, first)
  // chance may give the numbers that were just seen
  for (let i = 0; !first && i < 9 && numbersOf(steps) === numbersOf(LD.steps); i++)
    steps = ldMakeLesson(lesson, first).steps
  change(LD, { lesson, steps, i: 0 })
  // a lesson started from the end panel takes the old one's place on the back stack
  if (onTop("ldlesson")) {
    ldStop()
    resumeLesson()
  } else go("ldlesson")
}

export function resumeLesson(): void {
  if (!LD.steps.length) return
  LD.over = false
  ldShow(LD.i)
}

function showEnd(ended: boolean): void {
  show("ldEnd", ended)
  show("ldNav", !ended)
  $("ldColumn").classList.toggle("ended", ended)
  $("ldColumn").scrollTop = 0
}

export function ldShow(i: number): void {
  if (LD.over || !LD.lesson) return
  LD.i = i
  LD.tapped = 0
  const { lesson, steps } = LD
  const { say, scene, eq = "" } = steps[i]
  ldRenderScene(scene, () => {
    $("ldLTitle").textContent = ldL(lesson.name)
    showEnd(false)
    $("ldBarFill").style.width = `${Math.round(((i + 1) / steps.length) * 100)}%`
    $("ldCount").textContent = ldt("ld_step", { i: i + 1, n: steps.length })
    draw($("ldEq"), withDrawings(eq))
    show("ldEq", eq !== "")
    $("ldEq").classList.toggle("long", eq.length > 13)
    draw($("ldCap"), withDrawings(say))
    $<HTMLButtonElement>("ldPrev").disabled = i === 0
    const last = i === steps.length - 1
    writeText($("ldNext"), last ? `✓ ${ldt("ld_end_title")}` : `${ldt("ld_next")} ▶`)
    // no step leads back from the end panel
    $("ldNext").dataset.taps = last ? "once" : "each"
    show("ldLSay", canSpeak())
    ldTalkButton("ldLTalk")
  })
  // ends what was asked for with the voice off
  hush()
  ldSpeak(say)
}

export function ldNext(): void {
  if (LD.over) return
  SFX.click()
  if (LD.i < LD.steps.length - 1) ldShow(LD.i + 1)
  else ldFinish()
}

export function ldPrev(): void {
  if (LD.over || LD.i === 0) return
  SFX.click()
  ldShow(LD.i - 1)
}

function practiceButton(id: string, year: number): HTMLElement {
  const made = button("bigbtn", `✏️ ${ldt("ld_practice")}`, () => {
    const topic = SC_TOPICS.find(one => one.id === id)
    if (topic) inRoom("sc", made, room => (room as SchoolRoom).practise(topic, year))
    else back()
  })
  return made
}

export function ldFinish(): void {
  const { lesson } = LD
  if (!lesson) return
  S.ld.seen[lesson.id] = true
  saveSettings()
  hush()
  SFX.win()
  const deeper = lesson.lvl !== 2 && LD_LESSONS.find(one => one.parent === lesson.id)
  const panel = $("ldEnd")
  const offers = !lesson.static ? "ld_end_text" : lesson.practice ? "ld_end_fixed" : "ld_end_alone"
  draw(panel, html`<h2>${withDrawings(`🎉 ${ldt("ld_end_title")}`)}</h2><p>${ldt(offers)}</p>`)
  panel.append(
    button("bigbtn start", `🔁 ${ldt(lesson.static ? "ld_replay" : "ld_again")}`, () =>
      ldBegin(lesson, !!lesson.static),
    ),
  )
  if (lesson.practice) panel.append(practiceButton(...lesson.practice))
  if (deeper)
    panel.append(
      button("bigbtn", `🎓 ${ldt("ld_level_adv")}: ${ldL(deeper.name)}`, () => ldBegin(deeper, true)),
    )
  panel.append(button("bigbtn", `📚 ${ldt("ld_more_lessons")}`, back))
  showEnd(true)
  fitStep()
  $("ldBarFill").style.width = "100%"
  ldSpeak(ldt("ld_end_title"))
}

export function ldStop(): void {
  LD.over = true
  ldGlobeStop()
  hush()
}
