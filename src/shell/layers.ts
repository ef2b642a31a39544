import { afterPaint } from "../kit/timers.ts"

/*
 * What lies on top of the screen: sheets, dialogs, replays, the win card, and a board that fills its screen. All are
 * known by their look alone, so whoever shows or hides one has nothing to tell.
 */

const SHEET = ".overlay:not(.hidden)"
/** A screen that shows its board alone carries `data-full`. */
const LAYER = `${SHEET}, .screen[data-full]:not(.hidden)`

const height = (layer: Element): number => Number(getComputedStyle(layer).zIndex) || 0

/** All that are open, the topmost last. */
function open(which = LAYER): HTMLElement[] {
  const layers = [...document.querySelectorAll<HTMLElement>(which)]
  return layers.length > 1 ? layers.sort((a, b) => height(a) - height(b)) : layers
}

export const layerCount = (): number => document.querySelectorAll(LAYER).length

/** Is any sheet, dialog or replay open above the screen? */
export const covered = (): boolean => document.querySelector(SHEET) !== null

/**
 * Presses the topmost layer's own Close, which is marked `data-closes`, and tells whether there was one. A decision has
 * none: it belongs to the game, and is asked again when that goes on.
 */
export function closeTop(): boolean {
  const close = open().at(-1)?.querySelector<HTMLElement>("[data-closes]")
  close?.click()
  return !!close
}

/** The sheets that were open at the last look, each with what had the focus before it. */
let sheets = new Map<HTMLElement, HTMLElement>()

const came = new WeakMap<Element, number>()

/** When that sheet was shown, on the page's clock. */
export const cameAt = (sheet: Element): number => came.get(sheet) ?? Number.NEGATIVE_INFINITY

/** Keys reach nothing below a sheet. What is free again is so at once, the rest is locked when the sheet is painted. */
function lockBelow(lock: boolean): void {
  const now = [...sheets.keys()]
  const lowest = now.findLastIndex(sheet => sheet.getAttribute("aria-modal") !== "false")
  for (const part of [...document.querySelectorAll<HTMLElement>(".screen"), ...now]) {
    const below = now.indexOf(part) < lowest
    if (part.inert !== below && (lock || !below)) part.inert = below
  }
}

/** The topmost sheet has the focus, and gives it back. */
function moveFocus(): void {
  const now = open(SHEET)
  const top = now.at(-1)
  const [had] = [...sheets.keys()].slice(-1)
  for (const sheet of now) if (!sheets.has(sheet)) came.set(sheet, performance.now())
  const gone = [...sheets].filter(([sheet]) => !now.includes(sheet))
  // a sheet that takes another's place gives the focus back to where that one had it from
  const focused = document.activeElement as HTMLElement
  const from = gone[0]?.[1] ?? focused
  sheets = new Map(now.map(sheet => [sheet, sheets.get(sheet) ?? from]))

  lockBelow(false)
  if (now.length) afterPaint(() => lockBelow(true))
  if (top === had) return
  if (focused === document.body || gone.some(([sheet]) => sheet.contains(focused)))
    from.focus({ preventScroll: true })
  if (!top || top.contains(document.activeElement)) return
  top.tabIndex = -1
  top.focus({ preventScroll: true })
}

/** From now on the focus follows what is on top; `changed` runs after each change of screens and layers. */
export function watchLayers(changed: () => void): void {
  const look = () => {
    moveFocus()
    changed()
  }
  const changes = new MutationObserver(look)
  const follow = () => {
    for (const part of document.querySelectorAll(".screen, .overlay"))
      changes.observe(part, { attributeFilter: ["class", "data-full"] })
    look()
  }
  new MutationObserver(follow).observe(document.body, { childList: true })
  follow()
}
