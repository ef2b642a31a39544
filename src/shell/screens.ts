import { $, show } from "../kit/page.ts"
import { Timers } from "../kit/timers.ts"
import { inRooms } from "./activity.ts"
import { closeTop, covered, layerCount, watchLayers } from "./layers.ts"
import { soundPassesFor, stopWords } from "./sound.ts"

/** The screens that are in the page by now; exactly one is on show. */
export const SCREENS = {
  *[Symbol.iterator]() {
    for (const screen of document.querySelectorAll("body > .screen")) yield screen.id
  },
}

/** The back stack. Its last entry is the screen on show, its first one is never left. */
export const nav: string[] = ["hub"]

/** The shell's own screens and what hides with a screen change. */
export const shellScreens: { draw: Record<string, () => void>; dialogs: string[] } = { draw: {}, dialogs: [] }

/** Is that screen on show? */
export const onTop = (id: string): boolean => nav[nav.length - 1] === id

export function showScreen(id: string): void {
  if (!$(id)) console.error(`There is no screen "${id}" in the page.`)
  for (const screen of SCREENS) {
    show(screen, screen === id)
    $(screen).role = screen === id ? "main" : null
  }
}

/** Runs after every screen change: everything stops, then the entered screen is drawn. */
export function onScreen(id: string): void {
  stopWords()
  soundPassesFor("auto")
  inRooms(room => room.stop?.(id))
  inRooms(room => {
    for (const dialog of room.dialogs ?? []) show(dialog, false)
  })
  for (const dialog of shellScreens.dialogs) show(dialog, false)
  shellScreens.draw[id]?.()
  inRooms(room => {
    room.screens?.[id]?.()
    room.onScreen?.(id)
  })
}

/*
 * Every screen above the bottom one and everything that lies on top of it has an entry in the browser's history, so
 * that the device's back key finds a step for each. An entry's `n` tells its place. A browser's back key skips entries
 * that are made without a tap since it was last pressed; until then, those serve that the key has left behind.
 */
const entryOnShow = (): number => (history.state as { n?: number } | null)?.n ?? 1

/** The entry on show, the last one there is, and the one that the browser was asked for. */
let at = 1
let last = 1
let asked: number | null = null
let tapped = true

/** `back` was called, and its step hasn't come. */
let leaving = false

/** Ends the wait for a screen that a tap has asked for. */
let stopAwaiting: (() => void) | null = null

/**
 * A screen that opens later than its tap has its entry from the tap on: past one that is made later, an iPad's back key
 * goes two steps. `stop` ends the wait when somebody goes back first; null tells that it is over.
 */
export function awaitScreen(stop: (() => void) | null = () => {}): void {
  stopAwaiting = stop
  if (stop) followScreens()
}

function stepTo(n: number): void {
  asked = n
  try {
    history.go(n - at)
  } catch {
    asked = null
  }
}

function followScreens(): void {
  if (asked !== null) return
  const wanted = leaving ? nav.length - 1 : nav.length + layerCount() + (stopAwaiting ? 1 : 0)
  if (wanted < at) stepTo(wanted)
  else if (leaving) leave()
  else if (wanted > at && last > at && !tapped) stepTo(Math.min(wanted, last))
  else
    try {
      for (; at < wanted; last = ++at) history.pushState({ n: at + 1 }, "")
    } catch {
      // the screen changes all the same; `back` then pops it itself
    }
}

function leave(): void {
  leaving = false
  stopAwaiting?.()
  stopAwaiting = null
  popScreen()
}

export function go(id: string): void {
  stopAwaiting = null
  nav.push(id)
  showScreen(id)
  onScreen(id)
  followScreens()
}

export function popScreen(): void {
  if (nav.length > 1) nav.pop()
  const top = nav[nav.length - 1]
  showScreen(top)
  onScreen(top)
}

/** One screen back. The screen changes when the browser's step arrives. */
export function back(): void {
  if (nav.length < 2) return
  if (leaving) {
    // a browser may have lost the step; one that is only late finds the screen changed
    leave()
  } else {
    leaving = true
    followScreens()
  }
}

/** The device's back key and Escape close what lies on top; else the key goes back a screen. */
export function followKeys(): void {
  at = last = entryOnShow()
  watchLayers(followScreens)
  addEventListener("popstate", () => {
    const [before, expected] = [at, asked]
    at = entryOnShow()
    last = Math.max(last, at)
    asked = null
    if (at < before && at !== expected) {
      tapped = false
      if (leaving || !closeTop()) {
        nav.length = Math.min(nav.length, at + 1)
        leave()
      }
    }
    followScreens()
  })
  for (const touch of ["pointerup", "keydown"]) addEventListener(touch, () => (tapped = true), true)
  addEventListener("pointerdown", () => (tabbed = false), true)
  addEventListener("keydown", ({ key }) => (tabbed ||= key === "Tab"), true)
  // after the screen's own keys, which rest while anything lies on top
  addEventListener("keydown", event => {
    if (event.key !== "Escape" || event.defaultPrevented || event.isComposing || event.repeat) return
    closeTop()
  })
}

const late = new Timers()

/** Late work that runs only while its screen is still on show. */
export const laterOn = (screen: string, ms: number, work: () => void): (() => void) =>
  late.later(ms, () => {
    if (onTop(screen)) work()
  })

/** Runs 150 ms after the window last changed its size. */
export function afterResize(redraw: () => void): void {
  let cancel = () => {}
  window.addEventListener("resize", () => {
    cancel()
    cancel = late.later(150, redraw)
  })
}

/** Redraws a screen after the window changed its size, if that screen is on show. */
export const onResize = (screen: string, redraw: () => void): void =>
  afterResize(() => {
    if (onTop(screen)) redraw()
  })

/** Tab has led to a button: until a finger or a key of the game comes, Enter and Space press that one. */
let tabbed = false

/**
 * Keys of one screen. A key that the handler takes does not also press the focused button. Those that are held down
 * go on only if they are among `holds` (to move, delete or take back): any other might play for the next seat.
 */
export function onKeys(
  screen: string,
  take: (event: KeyboardEvent) => boolean,
  holds = /^(Arrow|Backspace|Delete|[uz]$)/,
): void {
  const taken = new Set<string>()
  document.addEventListener("keydown", event => {
    if (!onTop(screen) || covered() || event.ctrlKey || event.metaKey || event.altKey) return
    if (document.activeElement?.matches("input:not([type=range]), textarea")) return
    if (tabbed && ["Enter", " "].includes(event.key) && document.activeElement?.matches("button")) return
    const isHeld = event.repeat && !holds.test(event.key)
    if (isHeld ? !taken.has(event.code) : !take(event)) return
    tabbed = false
    event.preventDefault()
    taken.add(event.code)
  })
  document.addEventListener("keyup", event => {
    if (taken.delete(event.code)) event.preventDefault()
  })
}
