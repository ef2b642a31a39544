import { draw, element, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { afterPaint, Timers } from "../kit/timers.ts"
import { go, onKeys, onTop } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { drawQuestion } from "./board.ts"
import { scPick } from "./chance.ts"
import type { MadeQuestion } from "./question.ts"
import { forget } from "./questions.ts"
import { newRound, roundKey, roundPercent, SC, settle, starText, typedIsRight, typeKey } from "./round.ts"
import { questionSpeech, SC_EN_ANS } from "./speech.ts"
import { decimalSign, scFmt, scL, sct } from "./texts.ts"
import { scSubj, type Topic } from "./topics.ts"
import { canSpeak, hush, SC_LANG, scSpeak } from "./voice.ts"

/** The step to the next question. */
const step = new Timers()

/** Starts a round for the topics and the year. */
export function scBegin(topics: Topic[], year: number, mixed: boolean): void {
  scStop()
  newRound(topics, year, mixed)
  // a screen change ends every round, so this one runs on after it; "again" stays where it is
  if (!onTop("scquiz")) go("scquiz")
  SC.over = false
  hideWin()
  scShow()
}

export const scTitleText = (): string => {
  const name = SC.mixed ? scSubj(SC.subject)?.name : SC.topics[0]?.name
  return `${sct("sc_grade_n", { n: SC.g })} · ${scL(name ?? "")}`
}

function drawBar(): void {
  $("scBarFill").style.width = `${Math.round((SC.resolved / SC.total) * 100)}%`
}

function message(text: string, kind = ""): void {
  $("scMsg").textContent = text
  $("scMsg").className = kind
}

/** The entry at the head of the queue, or the end of the round. */
export function scShow(): void {
  if (SC.over) return
  // ends what was asked for with the voice off
  if (!S.sc.talk) hush()
  const entry = SC.queue[0]
  if (!entry) {
    scFinish()
    return
  }
  const { q, retry } = entry
  change(SC, { cur: entry, answered: false, typed: "" })
  $("scTurn").textContent = scTitleText()
  drawBar()
  const count = sct("sc_count", { i: Math.min(SC.resolved + 1, SC.total), n: SC.total })
  $("scCount").textContent = retry ? `${count}  ·  ${sct("sc_again")}` : count
  message("")
  show("scNext", false)
  drawQuestion(q)
  const typed = q.kind === "num"
  show("scKeys", typed)
  if (typed) {
    drawKeys(!Number.isInteger(q.answer) || SC.g >= 5)
    drawValue()
  } else drawChoices(q.choices ?? [])
  scTalkButton()
  if (S.sc.talk) scSay()
}

function drawChoices(choices: string[]): void {
  const buttons = choices.map(text => {
    const face = /^[.,]$/.test(text) ? html`<span class="scmark">${text}</span>` : text
    const button = element<HTMLButtonElement>(html`<button type="button" class="scchoice">${face}</button>`)
    button.addEventListener("click", () => scPickChoice(button, text))
    return button
  })
  const longest = (texts: string[]) => Math.max(...texts.map(text => text.length))
  $("scAns").className = ""
  $("scBoard").classList.toggle("rows", longest(choices) > 22)
  $("scBoard").classList.toggle("short", longest(choices) <= 5)
  // a long word makes the letters smaller instead of breaking
  $("scAns").style.setProperty("--word", String(longest(choices.flatMap(text => text.split(" ")))))
  $("scAns").replaceChildren(...buttons)
}

function drawKeys(comma: boolean): void {
  const key = (sign: string) => {
    const face = sign === "," ? decimalSign() : sign
    const made = element(
      html`<button type="button" class="sckey${sign === "⌫" ? " i-erase" : ""}">${face}</button>`,
    )
    made.addEventListener("click", () => scKey(sign))
    return made
  }
  const answer = element(html`<button type="button" class="bigbtn start">${sct("sc_ok")}</button>`)
  answer.addEventListener("click", scSubmit)
  $("scKeys").replaceChildren(
    ..."789456123".split("").map(key),
    comma ? key(",") : element(html`<span></span>`),
    key("0"),
    key("⌫"),
    answer,
  )
}

function drawValue(kind = ""): void {
  const unit = SC.cur?.q.unit
  const typed = SC.typed.replace(",", decimalSign())
  $("scAns").className = ""
  draw(
    $("scAns"),
    html`<span class="scvalue ${kind}">${typed || html`<i>?</i>`}</span>${unit ? html`<span class="scunit">${unit}</span>` : null}`,
  )
}

export function scKey(key: string): void {
  if (SC.answered || SC.over) return
  SFX.tick()
  SC.typed = typeKey(SC.typed, key)
  drawValue()
}

export function scSubmit(): void {
  if (!SC.cur || SC.answered || !SC.typed) return
  const { answer, unit } = SC.cur.q
  const shown = scFmt(Number(answer)) + (unit ? `\u00a0${unit}` : "")
  scJudge(typedIsRight(SC.typed, Number(answer)), shown, null)
}

export function scPickChoice(button: HTMLElement, text: string): void {
  if (!SC.cur || SC.answered) return
  const answer = String(SC.cur.q.answer)
  scJudge(text === answer, answer, button)
}

export function scJudge(right: boolean, shown: string, tapped: HTMLElement | null): void {
  const { q } = SC.cur!
  settle(right)
  if (!SC.queue.length) keepRound()
  $("scBoard").classList.add("judged")
  if (q.kind === "num") drawValue(right ? "right" : "wrong")
  else {
    tapped?.classList.add("wrong")
    for (const [i, button] of $("scAns").querySelectorAll<HTMLButtonElement>("button").entries()) {
      button.disabled = true
      if (q.choices![i] === String(q.answer)) button.className = "scchoice right"
    }
  }
  scSayAnswer(q)
  if (right) {
    SFX.match()
    message(scPick(sct("sc_praise").split("|")), "good")
    step.later(850, scShow)
  } else {
    SFX.miss()
    message(sct("sc_wrong", { a: shown }), "bad")
    $("scNext").textContent = sct("sc_next")
    show("scNext")
    // the verdict is seen first: writing a long memory takes a slow phone a while
    if (forget(q)) afterPaint(saveSettings)
  }
  drawBar()
}

export function scNext(): void {
  if (!SC.answered) return
  step.stop()
  scShow()
}

/** The last answer makes the round: it counts even when the board is left before the card comes. */
function keepRound(): void {
  const [key, percent] = [roundKey(), roundPercent()]
  if (percent > (S.sc.best[key] || 0)) S.sc.best[key] = percent
  S.sc.rounds++
  saveSettings()
}

export function scFinish(): void {
  SC.over = true
  SFX.win()
  const { topics, g, mixed } = SC
  showWin({
    stars: starText(roundPercent()),
    text: sct("sc_win", { n: SC.firstOk, t: SC.total }),
    again: () => scBegin(topics, g, mixed),
  })
}

/** Reads the question on show aloud. */
export function scSay(): void {
  if (SC.cur) scSpeak(questionSpeech(SC.cur.q))
}

/** Says the right English word after the verdict. */
export function scSayAnswer({ answer, topic }: MadeQuestion): void {
  if (S.sc.talk && SC_EN_ANS.includes(topic.id)) scSpeak([[String(answer), SC_LANG.en]])
}

export function scTalkButton(): void {
  const { talk } = S.sc
  const button = $("scTalk")
  const label = sct(talk ? "sc_talk_on" : "sc_talk_off")
  button.classList.toggle("quiet", !talk)
  button.title = label
  button.setAttribute("aria-label", label)
  button.setAttribute("aria-pressed", String(talk))
}

/** Ends the round and all speech, also Learn's. Runs on every screen change. */
export function scStop(): void {
  step.stop()
  hush()
  SC.over = true
}

/** Acts on a key and tells whether it was one of the quiz's. */
function takeKey({ key }: KeyboardEvent): boolean {
  if (SC.over || !SC.cur) return false
  const typed = SC.cur.q.kind === "num"
  if (key === "Enter") {
    if (!SC.answered && !typed) return false
    SC.answered ? scNext() : scSubmit()
    return true
  }
  if (SC.answered) return false
  if (typed) {
    const sign = key === "Backspace" ? "⌫" : key === "." ? "," : key
    if (!/^[0-9,⌫]$/.test(sign)) return false
    scKey(sign)
    return true
  }
  const choice = /^[1-4]$/.test(key) && $("scAns").querySelectorAll<HTMLElement>("button")[Number(key) - 1]
  if (!choice) return false
  choice.click()
  return true
}

export function wireQuiz(): void {
  show("scSay", canSpeak())
  show("scTalk", canSpeak())
  onPress($("scSay"), scSay)
  onPress($("scTalk"), () => {
    S.sc.talk = !S.sc.talk
    saveSettings()
    scTalkButton()
    if (S.sc.talk) scSay()
    else hush()
  })
  onPress($("scNext"), scNext)
  onKeys("scquiz", takeKey)
}
