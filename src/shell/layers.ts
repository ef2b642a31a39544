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
 * Presses the topmost layer's own Close, which is marked `data-closes`, and tells whether there was one. A question
 * that is marked itself just goes. A decision that can't be called off has no mark: it is asked again when the game goes on.
 */
export function closeTop(): boolean {
  const top = open().at(-1)
  const close = top?.matches("[data-closes]") ? top : top?.querySelector<HTMLElement>("[data-closes]")
  if (close === top) top?.classList.add("hidden")
  else close?.click()
  return !!close
}

/** The sheets that were open at the last look, each with what had the focus before it. */
let sheets = new Map<HTMLElement, HTMLElement>()

const came = new WeakMap<Element, { content: Element | null; at: number }>()

/** When that sheet was shown or filled anew, on the page's clock. */
export const cameAt = (sheet: Element): number => came.get(sheet)?.at ?? Number.NEGATIVE_INFINITY

function noteComing(sheet: HTMLElement): void {
  const content = sheet.firstElementChild
  if (!sheets.has(sheet) || came.get(sheet)?.content !== content)
    came.set(sheet, { content, at: performance.now() })
}

function eachBelow(set: (part: HTMLElement, below: boolean) => void): void {
  const now = [...sheets.keys()]
  const lowest = now.findLastIndex(sheet => sheet.getAttribute("aria-modal") !== "false")
  for (const part of [...document.querySelectorAll<HTMLElement>(".screen"), ...now])
    set(part, now.indexOf(part) < lowest)
}

/** Screen readers find nothing below a sheet that is painted. What is free again is so at once, also for keys. */
function hideBelow(hide: boolean): void {
  eachBelow((part, below) => {
    if (below && hide) part.ariaHidden = "true"
    if (below) return
    part.ariaHidden = null
    if (part.inert) part.inert = false
  })
}

/** Tab reaches nothing below a sheet. `inert` has the whole screen styled anew, so it waits until Tab is used. */
function lockBelow(event: KeyboardEvent): void {
  if (event.key === "Tab" && sheets.size) eachBelow((part, below) => (part.inert = below))
}

/** The topmost sheet has the focus, and gives it back. */
function moveFocus(): void {
  const now = open(SHEET)
  const top = now.at(-1)
  const [had] = [...sheets.keys()].slice(-1)
  now.forEach(noteComing)
  const gone = [...sheets].filter(([sheet]) => !now.includes(sheet))
  // a sheet that takes another's place gives the focus back to where that one had it from
  const focused = document.activeElement as HTMLElement
  const from = gone[0]?.[1] ?? focused
  sheets = new Map(now.map(sheet => [sheet, sheets.get(sheet) ?? from]))

  hideBelow(false)
  if (now.length) afterPaint(() => hideBelow(true))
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
  addEventListener("keydown", lockBelow, true)
  follow()
}
