/** Say it: says the number that the child types, or says one for the child to type. */
import { draw } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { below } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { onKeys } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { fillChips } from "../shell/widgets.ts"
import { SU_MAX_DIGITS, suGroupDigits, suParse } from "./digits.ts"
import type { Seg } from "./lang/segs.ts"
import { MOST, type SayItem, saveVisit, unsaved } from "./record.ts"
import { canHear } from "./recordings.ts"
import { suNl, sut } from "./texts.ts"
import { suSay, suStop } from "./voice.ts"
import {
  digitKeys,
  type Key,
  lightNumber,
  placeValueLine,
  suBtn,
  suDigitSize,
  suDigits,
  suEl,
  suKeypad,
  suWords,
} from "./widgets.ts"

export const SU_RANGES = [10, 20, 100, 1000, 10000, 100000]

const newVisit = () => ({
  /** The typed digits, the number last said on request, and the number asked for. */
  text: "",
  n: "",
  quizN: "",
  solved: false,
  tried: 0,
  right: 0,
  log: [] as SayItem[],
  ...unsaved(),
  segs: [] as Seg[],
})

export const SUS_ST = { mode: "type" as "type" | "listen", ...newVisit() }

const listening = () => SUS_ST.mode === "listen"

/** The number on the board has been said, so its words may show. */
const settled = () => (listening() ? SUS_ST.solved : SUS_ST.n !== "" && SUS_ST.text === SUS_ST.n)

function message(key = "", kind = ""): void {
  $("susMsg").textContent = key && sut(key, { lang: S.su.nlang.toUpperCase() })
  $("susMsg").className = `sumsg ${kind}`
}

function logItem(item: SayItem): void {
  if (SUS_ST.log.length < MOST.say) SUS_ST.log.push(item)
}

function drawActions(): void {
  const { right, tried, quizN, solved } = SUS_ST
  if (!listening()) {
    $("susActions").replaceChildren(suBtn(sut("say.surprise"), "mbtn", susSurprise))
    return
  }
  const again = suBtn("", "stepbtn i-say", susSpeakQuiz)
  again.setAttribute("aria-label", sut("btn.again"))
  $("susActions").replaceChildren(
    ...(quizN ? [again] : []),
    suBtn(sut("say.next"), solved || !quizN ? "mbtn go" : "mbtn", susNewQuiz),
    suEl("span", "supos", tried ? sut("say.score", { right, tried }) : ""),
  )
}

export function susRenderControls(): void {
  const modes = (["type", "listen"] as const).map(mode => [mode, sut(`say.mode_${mode}`)] as const)
  fillChips($("susMode"), modes, SUS_ST.mode, mode => {
    change(SUS_ST, { mode, text: "", n: "", solved: false })
    suStop()
    susRenderControls()
    if (listening()) susNewQuiz()
    else susRedraw()
  })
  $("susRangeL").textContent = sut("say.upto")
  const bounds = SU_RANGES.map(bound => [bound, suGroupDigits(bound)] as const)
  fillChips($("susRange"), bounds, S.su.sayRange, bound => {
    S.su.sayRange = bound
    saveSettings()
    susRenderControls()
  })
  const keys: Key[] = [
    ...digitKeys("123456789"),
    ["⌫", "<", "dim"],
    ["0", "0"],
    [listening() ? "✓" : "▶", "go", "go"],
  ]
  suKeypad($("susKeys"), keys, 3, susKey)
  drawActions()
}

export function susRedraw(): void {
  const board = $("susBoard")
  if (!board.clientWidth) return
  const said = settled()
  const shown = listening() && said ? SUS_ST.quizN : SUS_ST.text
  const size = suDigitSize(Math.max(3, shown.length), board.clientWidth - 16, 0.8 * board.clientHeight)
  suDigits($("susDigits"), shown || "\u2009", size)
  draw($("susChips"), said ? placeValueLine(shown) : [])
  suWords($("susWords"), said ? SUS_ST.segs : [])
  $("susWritten").textContent = said ? suNl().spelling(shown) : ""
  if (!listening()) message(shown ? "" : "say.type_hint")
}

/** The lights would give an unsolved number away, and mean nothing on digits typed since. */
function speak(segs: Seg[]): void {
  const light = lightNumber($("susDigits"), $("susWords"), segs)
  void suSay(segs, S.su.nlang, { onSeg: k => light(settled() ? k : null) })
}

export function susKey(key: string): void {
  if (key === "go") {
    susGo()
    return
  }
  if (key === "<") SUS_ST.text = SUS_ST.text.slice(0, -1)
  else if (SUS_ST.text.length < SU_MAX_DIGITS && !SUS_ST.solved) SUS_ST.text += key
  if (!listening()) change(SUS_ST, { n: "", segs: [] })
  susRedraw()
}

export function susGo(): void {
  const n = suParse(SUS_ST.text)
  if (listening()) susCheck()
  else if (n === null) message("say.bad_number", "bad")
  else susSayNumber(n)
}

export function susSayNumber(n: string): void {
  change(SUS_ST, { n, text: n, segs: suNl().numberSegs(n) })
  logItem({ t: "say", n })
  susRedraw()
  speak(SUS_ST.segs)
}

/** A number from `least` to the bound, as a rule not the one before. */
function drawNumber(least: number, before: string): string {
  const draw = () => String(least + below(S.su.sayRange + 1 - least))
  const n = draw()
  return n === before ? draw() : n
}

export function susSurprise(): void {
  susSayNumber(drawNumber(0, SUS_ST.n))
}

const heard = (n: string) => canHear(S.su.nlang, suNl().numberSegs(n))

export function susNewQuiz(): void {
  let quizN = ""
  // a pack may bring some of the words only
  for (let tries = 0; tries < 50 && !(quizN && heard(quizN)); tries++) quizN = drawNumber(1, SUS_ST.quizN)
  change(SUS_ST, { quizN, text: "", solved: false })
  message("say.listen_hint")
  susSpeakQuiz()
  drawActions()
  susRedraw()
}

/** Takes a question back that nobody could hear. */
export function susSpeakQuiz(): void {
  const { quizN } = SUS_ST
  if (!quizN) return
  if (heard(quizN)) speak(suNl().numberSegs(quizN))
  else {
    change(SUS_ST, { quizN: "", text: "", solved: false })
    message(S.voice ? "say.no_words" : "say.voice_off")
    drawActions()
    susRedraw()
  }
}

export function susCheck(): void {
  const { quizN: n, solved } = SUS_ST
  const typed = suParse(SUS_ST.text)
  if (solved) susNewQuiz()
  if (solved || !n || typed === null) return
  const right = typed === n
  SUS_ST.tried++
  logItem({ t: "quiz", n, typed, right })
  if (right) {
    SFX.match()
    change(SUS_ST, { right: SUS_ST.right + 1, solved: true, segs: suNl().numberSegs(n) })
    message("say.right", "good")
  } else {
    SFX.miss()
    SUS_ST.text = ""
    message("say.not_quite", "bad")
    susSpeakQuiz()
  }
  drawActions()
  susRedraw()
}

export function susEnter(): void {
  $("susTitle").textContent = sut("tab.say")
  change(SUS_ST, newVisit())
  message()
  susRenderControls()
  susRedraw()
}

export function susLeave(): void {
  suStop()
  lightNumber($("susDigits"), $("susWords"), [])(null)
  const { log, right, tried } = SUS_ST
  saveVisit(SUS_ST, log.length, { kind: "say", items: log }, { right, tried })
}

export function susWire(): void {
  onKeys(
    "susay",
    ({ key }) => {
      const value = key === "Enter" ? "go" : key === "Backspace" ? "<" : /^\d$/.test(key) ? key : null
      if (value) susKey(value)
      return !!value
    },
    /^(\d|Backspace)$/,
  )
}
