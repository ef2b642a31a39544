import { draw, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { pick } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { DATA, wordOf } from "../shell/content.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { go, onResize, onTop } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { playWords, SFX, stopWords } from "../shell/sound.ts"
import { LANG_IDX, t } from "../shell/texts.ts"
import { updateSoundButtons } from "../shell/widgets.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { BACK_COLOURS, cardSoundPaths, confettiAt, layoutCards, setCard } from "./draw.ts"
import {
  buildDeck,
  langsOf,
  type MemoryCard,
  type MemorySpec,
  type Mode,
  starLine,
  starsFor,
  type WordChoice,
} from "./rules.ts"

const DEAL_MS = 30
const JUDGE_MS = 800
const TURN_BACK_MS = 700
const FINISH_MS = 1000

/** The game on the table. */
export const GAME = {
  spec: null as MemorySpec | null,
  deck: [] as MemoryCard[],
  /** The card elements, in the deck's order. */
  el: [] as HTMLElement[],
  /** The card turned first in the try under way, or -1. */
  first: -1,
  /** A try is being judged, or a miss is turning back. */
  busy: false,
  tries: 0,
  found: 0,
  /** Every accepted tap. */
  moves: [] as number[],
  back: BACK_COLOURS[0],
  onWin: (_stars: number, _tries: number) => {},
  lastReplay: null as ReplayEntry | null,
}

/** The theme of the last deal; "Play again" deals it anew. */
let lastTheme = "*"

/** Late work of the deal on the table; the next deal drops it. */
const deal = new Timers()

/** Those of the cards that can be played in that mode and word language. */
export function usableCards(keys: string[], mode: Mode, lang: WordChoice): string[] {
  const langs = langsOf(lang)
  return keys.filter(key => {
    if (!DATA.cards.has(key)) return false
    if (mode === "word") return langs.every(one => wordOf(key, one))
    return (mode === "pic" && !S.showWord) || langs.some(one => wordOf(key, one))
  })
}

export const courseKeys = (theme: string): string[] =>
  theme === "*" ? DATA.order : (DATA.courses.get(theme)?.cards ?? [])

export function launch(theme: string): void {
  lastTheme = theme
  // the cards of an earlier game are not to be seen before the new ones lie there
  $("board").replaceChildren()
  $("progress").replaceChildren()
  go("game")
  updateSoundButtons()
  playNow()
}

/** Deals the last theme with the settings of this moment, once the board has its size. */
export function playNow(): void {
  hideWin()
  stopWords()
  deal.stop()
  deal.later(DEAL_MS, () => {
    const { mode, lang, numMax, numSet } = S
    const pairs = mode === "num" ? Math.min(S.pairs, numMax) : S.pairs
    startGame({ mode, lang, theme: lastTheme, pairs, numMax, numSet }, onWin)
  })
}

export function startGame(spec: MemorySpec, whenWon: (stars: number, tries: number) => void): void {
  deal.stop()
  const deck = buildDeck(spec, usableCards(courseKeys(spec.theme), spec.mode, spec.lang))
  change(GAME, { spec, deck, first: -1, busy: false, tries: 0, found: 0, moves: [], onWin: whenWon })
  GAME.back = pick(BACK_COLOURS)
  renderBoard()
  renderProgress()
}

function renderBoard(): void {
  GAME.el = layoutCards($("board"), GAME.deck, GAME.back, onTap)
}

function renderProgress(): void {
  const pairs = GAME.deck.length / 2
  $("progress").style.setProperty("--pairs", String(pairs))
  const row = (count: number) => withSigns("★".repeat(count))
  draw($("progress"), html`${row(GAME.found)}<s>${row(pairs - GAME.found)}</s>`)
  $("progress").setAttribute("aria-label", `${GAME.found}/${pairs}`)
}

function update(i: number, wrong = false): void {
  const card = GAME.el[i]
  if (card) setCard(card, { ...GAME.deck[i], wrong })
}

function onTap(i: number): void {
  const card = GAME.deck[i]
  if (GAME.busy || card.up || card.found) return
  card.up = true
  GAME.moves.push(i)
  update(i)
  SFX.flip()
  playWords(cardSoundPaths(card))
  if (GAME.first < 0) {
    GAME.first = i
    return
  }
  const a = GAME.first
  GAME.first = -1
  GAME.tries++
  GAME.busy = true
  deal.later(JUDGE_MS, () => resolvePair(a, i))
}

function resolvePair(a: number, b: number): void {
  const pair = [a, b]
  const match = GAME.deck[a].pair === GAME.deck[b].pair
  const onShow = onTop("game")
  if (match) {
    GAME.found++
    GAME.busy = false
    for (const i of pair) {
      GAME.deck[i].found = true
      update(i)
      if (onShow && GAME.el[i]) confettiAt(GAME.el[i])
    }
    if (onShow) SFX.match()
    renderProgress()
    if (GAME.found === GAME.deck.length / 2) finishGame()
    return
  }
  if (onShow) SFX.miss()
  for (const i of pair) update(i, true)
  deal.later(TURN_BACK_MS, () => {
    for (const i of pair) {
      GAME.deck[i].up = false
      update(i)
    }
    GAME.busy = false
  })
}

/** The game is kept at once, also when the board is left; the card waits for the last pair's joy. */
function finishGame(): void {
  const stars = starsFor(GAME.tries, GAME.deck.length / 2)
  GAME.lastReplay = replayOf(stars)
  replaySave(GAME.lastReplay)
  deal.later(FINISH_MS, () => {
    if (!onTop("game")) return
    SFX.win()
    GAME.onWin(stars, GAME.tries)
  })
}

function replayOf(stars: number): ReplayEntry {
  const { spec, deck, moves, tries, back } = GAME
  const { mode, theme, lang } = spec!
  const names = DATA.courses.get(theme)?.name
  const themeName =
    mode === "num" ? "" : theme === "*" ? t("mix") : names?.[LANG_IDX[S.ui]] || names?.[0] || theme
  return {
    game: "memory",
    when: new Date().toISOString(),
    title: [t(`mode_${mode}`), themeName, lang.toUpperCase()].filter(part => part).join(" · "),
    summary: { tries, pairs: deck.length / 2, stars },
    data: {
      deck: deck.map(({ up, found, ...card }) => card),
      moves: [...moves],
      back,
      showWord: S.showWord,
    },
  }
}

export function onWin(stars: number, _tries: number): void {
  showWin({
    stars: starLine(stars),
    text: t("win"),
    again: playNow,
    replay: () => openReplay(GAME.lastReplay),
  })
}

export const wireGame = (): void => onResize("game", renderBoard)
