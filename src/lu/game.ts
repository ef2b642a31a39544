import { element, html } from "../kit/markup.ts"
import { $, onClick, show } from "../kit/page.ts"
import { shuffle } from "../kit/random.ts"
import { change, own } from "../kit/records.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { DATA, soundPath, type WordLanguage } from "../shell/content.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { onResize } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { playWords, SFX } from "../shell/sound.ts"
import { LANG_IDX } from "../shell/texts.ts"
import { updateSoundButtons } from "../shell/widgets.ts"
import { showWin } from "../shell/win.ts"
import { type LumicardView, luDraw } from "./draw.ts"
import { LU_DECOYS, LuPuzzle } from "./puzzle.ts"
import type { LumicardEvent, LumicardLog, WordRecord } from "./record.ts"
import { luBook } from "./stats.ts"
import { pt, px } from "./texts.ts"
import { luCourseCards, luWordOf, MIX } from "./words.ts"

const FIRST_WORD_MS = 40
const NEXT_WORD_MS = 2400

interface Run {
  course: string
  lang: WordLanguage
  /** The cards to spell, in order. */
  cards: string[]
  /** The next word; while a finished one waits, already the one after it. */
  index: number
  stars: number
  /** Words that earned three stars. */
  faultless: number
  finished: boolean
}

/** The game on the board. */
export const LU = {
  run: null as Run | null,
  puzzle: null as LuPuzzle | null,
  /** The replay of the run, as it grows, and the record of the word on the board. */
  log: null as LumicardLog | null,
  cur: null as WordRecord | null,
  /** A finished word is on show: its tiles refuse taps. */
  locked: false,
  timers: new Timers(),
  /** The tile that shakes, the one that pulses, the square just filled; -1 for none. */
  wrong: -1,
  hint: -1,
  pop: -1,
  /** The finished word's stars, 0 while it is open. */
  stars: 0,
  lastReplay: null as ReplayEntry | null,
}

/** Where the word language stands in a course's names. */
export const luLangIdx = (): number => LANG_IDX[S.lu.lang]

export function luCourseName(course: string): string {
  const names = DATA.courses.get(course)?.name
  return names?.[luLangIdx()] || names?.[0] || course
}

export function luStart(course: string): void {
  luStop()
  const { lang, showWord } = S.lu
  const cards = luCourseCards(course, lang)
  if (S.lu.shuffle && course !== MIX) shuffle(cards)
  LU.run = { course, lang, cards, index: 0, stars: 0, faultless: 0, finished: false }
  LU.log = { lang, upper: S.lu.case === "upper", showWord, words: [] }
  LU.puzzle = null
  updateSoundButtons()
  $("luBoard").replaceChildren()
  $("luCount").textContent = ""
  showButtons(false)
  if (cards.length) LU.timers.later(FIRST_WORD_MS, luNewWord)
  else $("luBoard").append(element(html`<p class="luempty">${pt("play.empty")}</p>`))
}

export function luNewWord(): void {
  const { run, log } = LU
  const key = run?.cards[run.index]
  if (!run || !log || key === undefined) return
  const word = luWordOf(key, run.lang)
  const puzzle = new LuPuzzle(word, run.lang, own(LU_DECOYS, S.lu.decoys) ?? LU_DECOYS.few)
  const tray = puzzle.tray.map(({ l, d }) => ({ l, d }))
  const cur: WordRecord = { key, word, tray, events: [], stars: 0, mistakes: 0, hints: 0 }
  log.words.push(cur)
  change(LU, { puzzle, cur, locked: false, wrong: -1, hint: -1, pop: -1, stars: 0 })
  luRender()
}

export function luState(): LumicardView {
  const { word, tray, pos } = LU.puzzle!
  const { wrong, hint, pop, stars } = LU
  const { upper, showWord } = LU.log!
  return { key: LU.cur!.key, word, tray, filled: pos, wrong, hint, pop, upper, showWord, stars }
}

function showButtons(open: boolean, next = false): void {
  show("luHint", open)
  show("luUndo", open)
  show("luNext", next)
}

export function luRender(): void {
  const { run, log, puzzle } = LU
  if (!run || !log || !puzzle) return
  writeText($("luHint"), `💡 ${px("hint")}`)
  writeText($("luUndo"), `↩ ${px("undo")}`)
  writeText($("luNext"), `${px("next")} ▶`)
  showButtons(!LU.stars, LU.stars > 0 && !run.finished)
  // the run has moved on while a finished word waits, the log hasn't
  $("luCount").textContent = pt("play.counter", log.words.length, run.cards.length)
  luDraw($("luBoard"), luState(), true)
}

const isOpen = (puzzle: LuPuzzle | null): puzzle is LuPuzzle => !!puzzle && !LU.locked && !puzzle.done

const record = (i: number, r: LumicardEvent["r"]) => LU.cur!.events.push({ i, r })

export function luTap(i: number): void {
  const { puzzle } = LU
  if (!isOpen(puzzle)) return
  LU.hint = LU.pop = LU.wrong = -1
  const result = puzzle.pick(i)
  if (result === "nothing") return
  record(i, result === "wrong" ? "wrong" : "right")
  if (result === "wrong") {
    LU.wrong = i
    SFX.miss()
    if (S.lu.helpAfter && puzzle.streak >= S.lu.helpAfter) LU.hint = puzzle.hintIndex()
  } else {
    LU.pop = puzzle.pos - 1
    SFX.flip()
    luSpeakLetter(puzzle.tray[i].l)
  }
  if (result === "done") luFinishWord()
  else luRender()
}

export function luSpeakLetter(letter: string): void {
  const lang = LU.run?.lang ?? S.lu.lang
  const name = letter.toLowerCase()
  playWords([soundPath(lang, `sound-${name}`) ?? soundPath(lang, `name-${name}`)])
}

export function luHintClick(): void {
  const { puzzle, cur } = LU
  if (!isOpen(puzzle)) return
  puzzle.hints++
  cur!.hints++
  LU.hint = puzzle.hintIndex()
  LU.wrong = LU.pop = -1
  record(LU.hint, "hint")
  luRender()
}

export function luUndoClick(): void {
  const { puzzle } = LU
  if (!isOpen(puzzle)) return
  const last = puzzle.picked.at(-1)
  if (last === undefined) return
  puzzle.undo()
  record(last, "undo")
  LU.hint = LU.wrong = LU.pop = -1
  luRender()
}

export function luFinishWord(): void {
  const { run, puzzle, cur } = LU
  if (!run || !puzzle || !cur) return
  const stars = puzzle.stars()
  change(cur, { stars, mistakes: puzzle.mistakes })
  run.stars += stars
  if (stars === 3) run.faultless++
  change(LU, { stars, locked: true, wrong: -1, hint: -1 })
  SFX.match()
  // without a recording of the word, the last letter is heard to its end
  const spoken = soundPath(run.lang, cur.key, cur.word)
  if (spoken) playWords([spoken])
  luRender()
  run.index++
  // the last word makes the course: it counts even when the board is left before the card comes
  if (run.index >= run.cards.length) keepRun(run, LU.log!)
  LU.timers.later(NEXT_WORD_MS, luAdvance)
}

export function luAdvance(): void {
  luStop()
  const { run } = LU
  if (!run || run.finished) return
  if (run.index >= run.cards.length) luFinishCourse()
  else luNewWord()
}

/** Books the stars of a finished course and saves its replay. */
function keepRun({ course, lang, stars }: Run, log: LumicardLog): void {
  const words = log.words.length
  const name = course === MIX ? px("mix") : luCourseName(course)
  luBook(course, lang, stars)
  LU.lastReplay = {
    game: "lu",
    when: new Date().toISOString(),
    title: [pt("app.title"), name, lang.toUpperCase()].join(" · "),
    summary: { stars, total: 3 * words, words },
    data: log,
  }
  replaySave(LU.lastReplay)
}

export function luFinishCourse(): void {
  const { run, log } = LU
  if (!run || !log || run.finished) return
  run.finished = true
  showButtons(false)
  SFX.win()
  const { course, stars, faultless } = run
  const words = log.words.length
  const sum = pt("done.sum", stars, 3 * words)
  showWin({
    stars: "🏆",
    text: faultless === words ? `${sum}\n${pt("done.perfect")}` : sum,
    again: () => luStart(course),
    replay: () => openReplay(LU.lastReplay),
  })
}

export function luStop(): void {
  LU.timers.stop()
  LU.locked = false
}

function press(target: Element): void {
  const cell = target.closest<HTMLElement>("[data-tile], [data-square]")
  if (!cell || !LU.run || !LU.puzzle) return
  const { tile, square } = cell.dataset
  if (tile !== undefined) luTap(Number(tile))
  else {
    SFX.flip()
    luSpeakLetter(LU.puzzle.word[Number(square)])
  }
}

export function luWire(): void {
  const board = $("luBoard")
  board.addEventListener("pointerdown", event => {
    event.preventDefault()
    press(event.target as Element)
  })
  // a click of a key or a screen reader; any other one was a pointer's press already
  board.addEventListener("click", event => {
    if (event.detail === 0 && event.isTrusted) press(event.target as Element)
  })
  for (const [id, act] of [
    ["luHint", luHintClick],
    ["luUndo", luUndoClick],
    ["luNext", luAdvance],
  ] as const)
    onClick(id, () => {
      SFX.click()
      act()
    })
  onResize("lugame", luRender)
}
