import { $, show } from "../kit/page.ts"
import { Timers } from "../kit/timers.ts"
import { inRooms } from "./activity.ts"
import { stopWords } from "./sound.ts"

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
 * Every screen above the bottom one has an entry in the browser's history, so that the device's back key and
 * the buttons take the same road. An entry's `n` is the length of `nav` that belongs to it.
 */
const entryOnShow = (): number => (history.state as { n?: number } | null)?.n ?? 1

export function addEntry(n: number): void {
  try {
    history.pushState({ n }, "")
  } catch {
    // the screen changes all the same; `back` then pops it itself
  }
}

/** Steps back over an entry that belongs to no screen; nothing pops, since `nav` is that short already. */
export function dropSpareEntry(): void {
  if (entryOnShow() > nav.length) history.go(nav.length - entryOnShow())
}

export function go(id: string): void {
  nav.push(id)
  addEntry(nav.length)
  showScreen(id)
  onScreen(id)
}

export function popScreen(): void {
  if (nav.length > 1) nav.pop()
  const top = nav[nav.length - 1]
  showScreen(top)
  onScreen(top)
}

let stepping = false

/** One screen back. The screen changes when the browser's step arrives. */
export function back(): void {
  if (nav.length < 2 || stepping) return
  if (entryOnShow() < nav.length) {
    popScreen()
    return
  }
  try {
    stepping = true
    history.back()
  } catch {
    stepping = false
    popScreen()
  }
}

/** Follows the browser's history, once at start-up. `closeReplay` tells whether it had one to close. */
export function followHistory(closeReplay: () => boolean): void {
  dropSpareEntry()
  window.addEventListener("popstate", () => {
    stepping = false
    const n = entryOnShow()
    if (n > nav.length) {
      // a step forward, to a screen that was left: there is nothing to show, so undo it
      dropSpareEntry()
    } else if (closeReplay()) {
      if (n < nav.length) addEntry(nav.length)
    } else if (n < nav.length) {
      nav.length = n + 1
      popScreen()
    }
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

/** Is any sheet, dialog or replay open above the screen? */
export const covered = (): boolean => document.querySelector(".overlay:not(.hidden)") !== null

/** Keys of one screen. A key that the handler takes does not also press the focused button. */
export function onKeys(screen: string, take: (event: KeyboardEvent) => boolean): void {
  const taken = new Set<string>()
  document.addEventListener("keydown", event => {
    if (!onTop(screen) || covered() || event.ctrlKey || event.metaKey || event.altKey) return
    if (event.target instanceof HTMLInputElement || event.target instanceof HTMLTextAreaElement) return
    if (!take(event)) return
    event.preventDefault()
    taken.add(event.code)
  })
  document.addEventListener("keyup", event => {
    if (taken.delete(event.code)) event.preventDefault()
  })
}
