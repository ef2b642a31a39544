/** The clock's hands, buttons and practice. */
import { onDrag } from "../../kit/drag.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { onTop } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { chip, fillChips } from "../../shell/widgets.ts"
import { type ClockItem, MOST, saveVisit, scoreOf } from "../record.ts"
import { suNl, sut } from "../texts.ts"
import { suSay, suStop } from "../voice.ts"
import { suBtn, suEl, suLightWord, suWords } from "../widgets.ts"
import { grab, suclockAngle, turn } from "./hands.ts"
import { newQuestion, type Question, SU_LEVELS } from "./practice.ts"
import { ofDay, sameOnDial, suclockDigital, suHm } from "./time.ts"
import {
  dialMode,
  drawDigital,
  newVisit,
  noteText,
  reading,
  SUT,
  suclockDrawFace,
  suclockVariants,
  suclockWords,
} from "./view.ts"

function timeNow(): number {
  const now = new Date()
  return 60 * now.getHours() + now.getMinutes()
}

/** Lights word i of a way, its place on the dial and its digital field; without a word, nothing. */
function light(way = "", i: number | null = null, seg = SUT.lit): void {
  SUT.lit = i === null ? null : seg
  for (const row of $("sulWays").querySelectorAll<HTMLElement>(".suway"))
    suLightWord(row, row.dataset.way === way ? i : null)
  $("sulDigital").classList.toggle("lith", SUT.lit?.part === "H")
  $("sulDigital").classList.toggle("litm", SUT.lit?.part === "M")
  suclockDrawFace()
}

function hush(): void {
  suStop()
  if (SUT.lit) light()
}

export function suclockSay(key: string | null = null): void {
  const ways = suclockVariants()
  const [way, segs] = ways.find(([name]) => name === key) ?? ways[0]
  hush()
  void suSay(segs, S.su.nlang, { onSeg: i => light(way, i, segs[i ?? 0]) })
}

function drawQuestion(quiz: Question): HTMLElement[] {
  const { type, target, done } = quiz
  const words = suclockWords(suNl().timeSegs(...suHm(target)))
  const task =
    type === "set" ? sut("clock.set_to", { words, digital: suclockDigital(target) }) : sut("clock.q_read")
  const parts = [suEl("p", "sutask", type === "read" && done ? "" : task)]
  if (reading())
    parts.push(...quiz.choices.map((text, i) => suBtn(text, "mbtn suchoice", () => suclockPick(i))))
  if (SUT.msg) parts.push(suEl("p", `sumsg ${SUT.msgKind}`, SUT.msg))
  if (done) parts.push(suBtn(sut("say.next"), "bigbtn start", () => suclockQuiz(type)))
  return parts
}

function drawPractice(): void {
  const { quiz } = SUT
  $("sulPractice").replaceChildren(
    suEl("span", "sulabel", sut("clock.practice")),
    ...(["set", "read"] as const).map(type =>
      chip(sut(`clock.q_${type}`), quiz?.type === type, () => suclockQuiz(quiz?.type === type ? null : type)),
    ),
  )
  show("sulLevels", !!quiz)
  show("sulQuiz", !!quiz)
  $("sulQuiz").replaceChildren(...(quiz ? drawQuestion(quiz) : []))
  if (!quiz) return
  const levels = Object.keys(SU_LEVELS).map(level => [level, sut(`clock.lv_${level}`)] as const)
  fillChips($("sulLevels"), levels, S.su.level, level => {
    S.su.level = level
    saveSettings()
    suclockQuiz(quiz.type)
  })
}

function drawModes(): void {
  const choose = (to: Partial<typeof S.su>) => {
    change(S.su, to)
    saveSettings()
    redrawAll()
  }
  const modes = [
    ["both", sut("clock.both")],
    ["hour", sut("clock.hour_only")],
    ["minute", sut("clock.minute_only")],
  ] as const
  const shown = dialMode()
  fillChips($("sulModes"), modes, shown, clockMode => {
    if (clockMode === shown) return
    SUT.whole = false
    choose({ clockMode })
  })
  const zones = S.su.zones && shown !== "hour"
  $("sulModes").append(chip(sut("clock.zones"), zones, () => choose({ zones: !zones })))
  // an open question needs both hands, and without the long one there are no quarters
  const [, short, long, quarters] = $("sulModes").querySelectorAll("button")
  for (const one of [short, long]) one.disabled = SUT.quiz?.done === false
  quarters.disabled = shown === "hour"
}

/** They never change during a visit, so a pressed one keeps the keyboard's focus. */
function drawSteps(): void {
  const steps = [-60, 60, -5, 5, -1, 1].map(by => {
    const label = (by < 0 ? "−" : "+") + (by % 60 ? Math.abs(by) : sut("clock.one_hour"))
    return suBtn(label, by % 60 ? "mbtn suminute" : "mbtn suhour", () =>
      suclockSet(SUT.t + by, "button", true),
    )
  })
  $("sulAdj").replaceChildren(
    ...steps,
    suBtn(sut("clock.now"), "mbtn", () => suclockSet(timeNow(), "now", true)),
  )
}

/** Everything but the dial and the step buttons. */
export function suclockRender(): void {
  drawDigital()
  $("sulNote").textContent = noteText()
  drawModes()
  drawPractice()
  const rows = (reading() ? [] : suclockVariants()).map(([way, segs]) => {
    const row = suBtn("", "suway", () => suclockSay(way))
    row.dataset.way = way
    suWords(row, segs)
    return row
  })
  $("sulWays").replaceChildren(suEl("h2", "sulabel", sut("clock.ways")), ...rows)
}

function redrawAll(): void {
  suclockRender()
  suclockDrawFace()
}

/** On a phone the question stands far down the column. */
const showQuestion = () => $("sulQuiz").scrollIntoView({ block: "nearest" })

/** Gives back the item, for its verdict to be added; a full log keeps none. */
function logged(item: ClockItem): ClockItem {
  if (SUT.log.length < MOST.clock) SUT.log.push(item)
  return item
}

function praise(quiz: Question): void {
  quiz.done = true
  change(SUT, { msg: sut("clock.right"), msgKind: "good" })
  SFX.match()
}

/** Judges the dial against an open set question, and tells whether that answered it. */
export function suclockCheckSet(item?: ClockItem): boolean {
  const { quiz } = SUT
  if (quiz?.type !== "set" || quiz.done) return false
  const right = sameOnDial(SUT.t, quiz.target)
  if (item) change(item, { right, target: quiz.target })
  if (right) praise(quiz)
  else SUT.msg = ""
  return right
}

export function suclockSet(t: number, how: ClockItem["how"], say: boolean): void {
  // a finger that rests on the dial would turn the hands back
  change(SUT, { t: ofDay(t), drag: null })
  const answered = suclockCheckSet(logged({ t: SUT.t, how }))
  redrawAll()
  if (answered) showQuestion()
  if (say && !reading()) suclockSay()
}

/** Opens a new question, or closes the practice. */
export function suclockQuiz(type: Question["type"] | null): void {
  hush()
  change(SUT, { msg: "", whole: !!type })
  change(SUT, type ? { ...newQuestion(type, S.su.level, SUT.quiz?.target), drag: null } : { quiz: null })
  redrawAll()
  if (type) showQuestion()
}

export function suclockPick(i: number): void {
  const { quiz } = SUT
  if (!quiz || !reading()) return
  const right = i === quiz.answer
  logged({ t: quiz.target, how: "read", right, picked: quiz.choices[i] })
  // the hands may have been turned since it was asked
  change(SUT, { t: quiz.target, drag: null })
  if (right) praise(quiz)
  else {
    change(SUT, { msg: sut("clock.try_again"), msgKind: "bad" })
    SFX.miss()
  }
  redrawAll()
  showQuestion()
  if (right) suclockSay()
}

export function suclockEnter(): void {
  const now = timeNow()
  change(SUT, newVisit(now - (now % 5)))
  $("sulTitle").textContent = sut("tab.clock")
  drawSteps()
  redrawAll()
  $("sulDigital").closest(".supanel")!.scrollTop = 0
}

export function suclockLeave(): void {
  hush()
  SUT.drag = null
  const { clockMode: mode, zones } = S.su
  saveVisit(SUT, SUT.log.length, { kind: "clock", mode, zones, items: SUT.log }, scoreOf(SUT.log))
}

export function suclockResize(): void {
  if (onTop("suclock")) suclockDrawFace()
}

export function suclockWire(): void {
  onDrag($("sulClock"), {
    start(event) {
      hush()
      const { a, dist } = suclockAngle(event)
      SUT.drag = grab(SUT.t, dialMode(), a, dist)
      return true
    },
    move(event) {
      if (!SUT.drag) return
      const t = turn(SUT.drag, dialMode(), suclockAngle(event).a)
      if (t === SUT.t) return
      SUT.t = t
      SUT.drag.moved = true
      suclockDrawFace()
      drawDigital()
    },
    end() {
      const moved = SUT.drag?.moved
      SUT.drag = null
      if (moved) suclockSet(SUT.t, "drag", true)
    },
  })
}
