import { clamp } from "../kit/numbers.ts"
import { $, onClick, show } from "../kit/page.ts"
import { isRecord, isText, own } from "../kit/records.ts"
import { readStored, spareStored, writeStored } from "../kit/stored.ts"
import { activities, type ReplayEntry, type ReplayPlayer, type Room } from "./activity.ts"
import { inRoom } from "./rooms.ts"
import { afterResize } from "./screens.ts"
import { writeText } from "./signs.ts"
import { hideWin, reshowWin, winShown } from "./win.ts"

export const REPLAY_KEY = "pn_replays"
export const REPLAY_KEEP = 12
/** What was made isn't pushed out by games: so many entries stay of each worth. */
const PLACES = [REPLAY_KEEP, 30, 30]
/** Replays share one store with the settings and saved games, which must always find room. */
const REPLAY_ROOM = 1_800_000
/** What was made takes no more of it, so that a child's pictures leave room for games. */
const MADE_ROOM = 1_500_000

const worthOf = (entry: unknown): number =>
  isRecord(entry) && (entry.worth === 1 || entry.worth === 2) ? entry.worth : 0

/** The oldest of those that are worth least goes. */
function fewer<T>(list: T[], worth: (one: T) => number = worthOf): T[] {
  const least = Math.min(...list.map(worth))
  return list.toSpliced(
    list.findLastIndex(one => worth(one) === least),
    1,
  )
}
spareStored(REPLAY_KEY, list => fewer(list))

const BUILD_MS = 30
const STEP_MS = 1800
/** Widths of the words beside the board, in pixels. */
const WIDER = [270, 310]

/** The stepper. */
export const RP = {
  player: null as ReplayPlayer | null,
  n: 0,
  timer: null as ReturnType<typeof setInterval> | null,
}

/** The player whose board stands. */
let built: ReplayPlayer | null = null

const isEntry = (value: unknown): value is ReplayEntry =>
  isRecord(value) && [value.game, value.when, value.title].every(isText)

/** The stored games, newest first. */
export function replayLoad(): ReplayEntry[] {
  const list = readStored(REPLAY_KEY)
  return Array.isArray(list) ? list.filter(isEntry) : []
}

/** Stores a game as the newest, drops the oldest that find no room, and tells whether it was written. */
export const replaySave = (entry: ReplayEntry): boolean => replayReplace(null, entry)

/** What tells an entry from all others. */
export type SavedAs = Pick<ReplayEntry, "game" | "when">

/** Saves work that goes on: the entry stored earlier in the same sitting makes way, not the oldest game. */
export function replayReplace(earlier: SavedAs | null, entry: ReplayEntry): boolean {
  const others = replayLoad().filter(one => one.game !== earlier?.game || one.when !== earlier.when)
  const places = [...PLACES]
  let hands = REPLAY_KEEP
  const newest = [entry, ...others].filter(one => (one.hand ? hands-- : places[worthOf(one)]--) > 0)
  const sizes = new Map(newest.map(one => [one, JSON.stringify(one).length]))
  const sizeOf = (list: ReplayEntry[]) => list.reduce((sum, one) => sum + sizes.get(one)!, 0)
  // a new game finds room before older ones, but takes none from what was made
  const worth = (one: ReplayEntry) => (one === entry ? worthOf(one) || 0.5 : worthOf(one))
  for (let list = newest; list.includes(entry); ) {
    const crowded = sizeOf(list.filter(worthOf)) > MADE_ROOM
    if (!crowded && sizeOf(list) <= REPLAY_ROOM && writeStored(REPLAY_KEY, list)) return true
    // only pictures make way for pictures
    list = fewer(list, crowded ? one => worthOf(one) || 3 : worth)
  }
  return false
}

/** The activity that keeps that game's replays. */
export const replayOwner = (game: string) => activities.wire.find(one => own(one.lines, game))

/** Where the stepper was opened: the win card comes back when it closes. */
let replayFrom: "win" | "" = ""

/**
 * Opens a stored game in the stepper, at once when its room is open, and tells whether it did: an unknown
 * game or unusable data opens nothing. The button is busy while the room is fetched.
 */
export async function openReplay(
  entry: ReplayEntry | null | undefined,
  button: HTMLElement | null = null,
): Promise<boolean> {
  const owner = entry && replayOwner(entry.game)
  if (!owner) return false
  return (await inRoom(owner.code, button, room => showReplay(makePlayer(room, entry)))) ?? false
}

function showReplay(player: ReplayPlayer | null): boolean {
  if (!player) return false
  replayFrom = winShown() ? "win" : ""
  hideWin()
  show("history", false)
  replayOpen(player)
  return true
}

function makePlayer(room: Room, entry: ReplayEntry): ReplayPlayer | null {
  try {
    return own(room.players, entry.game)?.(entry.data) ?? null
  } catch (error) {
    console.warn(`The replay of ${entry.game} can't be played:`, error)
    return null
  }
}

export function replayOpen(player: ReplayPlayer): void {
  if (RP.timer) replayAuto()
  RP.player = player
  RP.n = 0
  show("replay")
  const board = $("rBoard")
  board.replaceChildren()
  board.className = "board"
  board.removeAttribute("style")
  $("rCaption").textContent = ""
  $("rCaption").removeAttribute("style")
  $("replay").removeAttribute("style")
  $("rTitle").textContent = ""
  setTimeout(() => {
    if (RP.player !== player) return
    player.build(board)
    built = player
    replayGo(0)
  }, BUILD_MS)
}

/** Is anything cut off? What scrolls by itself can do with less. */
const overflows = (board: HTMLElement) =>
  [board, ...board.children].some(
    part =>
      part.scrollHeight > part.clientHeight + 1 &&
      part.clientHeight > 0 &&
      !part.classList.contains("scrolls"),
  )

/**
 * A long caption grows into the room above, if the board can do with less, and keeps it: the board changes its size
 * at most a few times in a replay. Held sideways, the caption has its full height already, and grows in width.
 */
function makeRoom(words: HTMLElement, player: ReplayPlayer): void {
  const board = $("rBoard")
  const hides = () => words.scrollHeight > words.clientHeight
  const wider = innerWidth > innerHeight ? WIDER.filter(width => width > words.offsetWidth + 12) : []
  for (const width of wider) if (hides()) $("replay").style.setProperty("--words", `${width}px`)
  if (wider.length) player.show(RP.n)
  if (!hides() || overflows(board)) return
  const [had, height] = [words.style.getPropertyValue("--room"), words.offsetHeight]
  const wanted = Math.min(height + words.scrollHeight - words.clientHeight, innerHeight * 0.3)
  for (const room of [`${wanted}px`, `${(wanted + height) / 2}px`, had]) {
    words.style.setProperty("--room", room)
    if (words.offsetHeight <= height && room !== had) return
    player.show(RP.n)
    if (!overflows(board)) return
  }
}

export function replayGo(n: number): void {
  const player = RP.player
  if (!player || player !== built) return
  RP.n = clamp(n, 0, player.steps)
  const caption = player.show(RP.n)
  $("rTitle").textContent = player.title(RP.n)
  const words = $("rCaption")
  writeText(words, caption?.text ?? "")
  words.className = `caption ${caption?.kind ?? ""}`.trim()
  words.scrollTop = 0
  if (words.scrollHeight > words.clientHeight) words.classList.add("long")
  if (words.scrollHeight > words.clientHeight) makeRoom(words, player)
  for (const [id, off] of [
    ["rFirst", RP.n === 0],
    ["rPrev", RP.n === 0],
    ["rNext", RP.n === player.steps],
  ] as const)
    $<HTMLButtonElement>(id).disabled = off
}

/** Starts or stops stepping by itself. */
export function replayAuto(): void {
  const button = $("rAuto")
  if (RP.timer) {
    clearInterval(RP.timer)
    RP.timer = null
  } else {
    if (RP.player && RP.n >= RP.player.steps) replayGo(0)
    RP.timer = setInterval(() => {
      // on a locked phone it would run to its end unseen
      if (document.hidden) return
      if (RP.player && RP.n < RP.player.steps) replayGo(RP.n + 1)
      else replayAuto()
    }, STEP_MS)
  }
  button.classList.toggle("i-pause", !!RP.timer)
  button.setAttribute("aria-pressed", String(!!RP.timer))
}

export function replayClose(): void {
  if (RP.timer) replayAuto()
  RP.player = null
  show("replay", false)
}

export function onReplayClosed(): void {
  if (replayFrom === "win") reshowWin()
  replayFrom = ""
}

export function replayWire(onClosed: () => void): void {
  onClick("rClose", () => {
    replayClose()
    onClosed()
  })
  onClick("rFirst", () => replayGo(0))
  onClick("rPrev", () => replayGo(RP.n - 1))
  onClick("rNext", () => replayGo(RP.n + 1))
  onClick("rAuto", replayAuto)
  // a turned device leaves the step another room
  afterResize(() => {
    $("rCaption").removeAttribute("style")
    $("replay").removeAttribute("style")
    replayGo(RP.n)
  })
}
