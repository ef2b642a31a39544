/** The calculator's keys and buttons. */
import { $, onClick, show } from "../../kit/page.ts"
import { change, own } from "../../kit/records.ts"
import { onKeys } from "../../shell/screens.ts"
import { S } from "../../shell/settings.ts"
import { addSigns, writeText } from "../../shell/signs.ts"
import { SFX } from "../../shell/sound.ts"
import { onPress } from "../../shell/widgets.ts"
import { digitsOf } from "../digits.ts"
import type { Op } from "../lang/language.ts"
import { MOST, saveVisit, unsaved } from "../record.ts"
import { suNl, sut } from "../texts.ts"
import { suSay, suStop } from "../voice.ts"
import { digitKeys, type Key, suEl, suKeypad, suLightWord, suWords } from "../widgets.ts"
import { KEYPAD_SIGN } from "./pictures.ts"
import { caption, sukBuildFrames, sukPlay, sukRenderTransport, sukShow, sukStopPlay } from "./player.ts"
import { noSum, SUK } from "./state.ts"
import { sukLight, sukRenderExpr } from "./sum-line.ts"
import { isOp, SU_OP_SIGN, SUK_MAX_TERMS, suReduceSteps, toWhole } from "./sums.ts"

const TYPED_DIGITS = 5

const opKey = (op: Op): Key => [SU_OP_SIGN[op], op, "op"]

export const SUK_KEYS: Key[] = [
  [...digitKeys("789"), opKey("/")],
  [...digitKeys("456"), opKey("*")],
  [...digitKeys("123"), opKey("-")],
  [["C", "C", "dim"], ["0", "0"], ["=", "=", "go"], opKey("+")] as Key[],
].flat()

/** The keyboard's other names for the keys. */
const ALIASES = { x: "*", X: "*", ":": "/", Enter: "=", Backspace: "<", Delete: "C", Escape: "C", c: "C" }

function light(k: number | null): void {
  suLightWord($("sukWords"), k)
  sukLight(k === null ? null : SUK.segs[k].part)
}

function hush(): void {
  sukStopPlay()
  suStop()
  light(null)
}

export function sukReset(): void {
  sukStopPlay()
  change(SUK, noSum())
}

export function sukClearBoard(): void {
  SUK.stage?.clearTimers()
  change(SUK, { stage: null, frames: [], fi: 0 })
  $("sukBoard").replaceChildren()
  $("sukWords").replaceChildren()
  caption("")
}

export function sukSetKeys(shown: boolean): void {
  SUK.keys = shown
  show("sukKeys", shown)
  show("sukMoreRow", !shown)
  $("sucalc").classList.toggle("typing", shown)
}

/** Brings the keypad back; the story's end stays on the smaller board. */
export function sukMore(): void {
  hush()
  sukSetKeys(true)
  if (SUK.frames.length) sukBuildFrames(SUK.frames.length - 1)
}

function startOver(): void {
  sukReset()
  sukClearBoard()
}

function typeDigit(digit: string): void {
  if (SUK.phase === "result") startOver()
  if (SUK.cur.length < TYPED_DIGITS) SUK.cur = digitsOf(SUK.cur + digit)
}

function typeOperator(op: Op): void {
  const { r, cur, terms, ops } = SUK
  if (r !== null) {
    startOver()
    change(SUK, { terms: [r], ops: [op] })
  } else if (!cur && ops.length) {
    ops[ops.length - 1] = op
  } else if (terms.length < SUK_MAX_TERMS - 1) {
    terms.push(toWhole(cur || 0))
    ops.push(op)
    SUK.cur = ""
  }
}

function takeBack(): void {
  if (SUK.phase === "result") return
  if (SUK.cur) SUK.cur = SUK.cur.slice(0, -1)
  else if (SUK.ops.pop()) SUK.cur = digitsOf(SUK.terms.pop()!)
}

export function sukKey(k: string): void {
  hush()
  if (k === "=") {
    sukEquals()
    return
  }
  // a refusal goes when the child sets about mending the sum
  if (SUK.phase === "entry") caption("")
  if (k === "C") startOver()
  else if (k === "<") takeBack()
  else if (isOp(k)) typeOperator(k)
  else typeDigit(k)
  if (!SUK.keys) sukMore()
  sukRenderExpr()
  sukRenderTransport()
}

export function sukEquals(): void {
  if (SUK.phase === "entry") {
    if (!SUK.ops.length || !SUK.cur) return
    const [nums, ops] = [[...SUK.terms, toWhole(SUK.cur)], [...SUK.ops]]
    const { result, rem, err } = suReduceSteps(nums, ops)
    if (err) {
      caption(sut(...err), "bad")
      SFX.miss()
      return
    }
    change(SUK, { phase: "result", nums, opsDone: ops, r: result, rem })
    // JSON has no BigInt
    if (SUK.sums.length < MOST.calc)
      SUK.sums.push({ nums: nums.map(n => (typeof n === "bigint" ? String(n) : n)), ops })
    sukRenderExpr()
  }
  sukSpeakResult()
}

/** Says the sum while its story plays. */
export function sukSpeakResult(): void {
  const { nums, opsDone, r, rem } = SUK
  if (r === null) return
  hush()
  SUK.segs =
    nums.length === 2
      ? suNl().sumSegs(nums[0], opsDone[0], nums[1], r, rem)
      : suNl().exprSegs(nums, opsDone, r)
  sukSetKeys(false)
  sukClearBoard()
  suWords($("sukWords"), SUK.segs)
  sukBuildFrames(0)
  sukPlay()
  void suSay(SUK.segs, S.su.nlang, { onSeg: light })
}

export function sucalcEnter(): void {
  $("sukTitle").textContent = sut("tab.calc")
  writeText($("sukMore"), `⌨  ${sut("calc.more")}`)
  sukSetKeys(true)
  startOver()
  change(SUK, { ...unsaved(), sums: [] })
  suKeypad($("sukKeys"), SUK_KEYS, 4, sukKey)
  sukRenderExpr()
  $("sukBoard").append(suEl("p", "sunote", sut("calc.keys_hint0")))
  sukRenderTransport()
}

/** Falls silent and saves the visit, which may yet go on. */
export function sucalcRest(): void {
  hush()
  sukRenderTransport()
  // a basket without an owner is named by the replay, in its reader's language
  saveVisit(SUK, SUK.sums.length, { kind: "calc", who: S.su.name.trim(), sums: SUK.sums })
}

export function sucalcLeave(): void {
  sucalcRest()
  SUK.stage = null
}

export function sucalcResize(): void {
  sukRenderExpr()
  if (SUK.frames.length) sukBuildFrames(SUK.fi)
}

export function sucalcWire(): void {
  addSigns({ "⌨": KEYPAD_SIGN })
  const jump = (id: string, to: () => number, animate: boolean) =>
    onPress($(id), () => {
      sukStopPlay()
      sukShow(to(), animate)
    })
  jump("sukFirst", () => 0, false)
  jump("sukPrev", () => SUK.fi - 1, false)
  jump("sukNext", () => SUK.fi + 1, true)
  onPress($("sukPlay"), () => {
    if (SUK.playing) sukStopPlay()
    else sukPlay()
    sukRenderTransport()
  })
  onPress($("sukSay"), sukSpeakResult)
  onPress($("sukMore"), sukMore)
  onClick("sukExpr", () => {
    if (!SUK.keys) sukMore()
  })
  onKeys(
    "sucalc",
    ({ key }) => {
      const value = /^[-\d+*/=C]$/.test(key) ? key : own(ALIASES, key)
      if (value) sukKey(value)
      return !!value
    },
    /^(\d|Backspace)$/,
  )
}
