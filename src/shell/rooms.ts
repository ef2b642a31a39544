import { append, ownMarkup } from "../kit/markup.ts"
import { idle } from "../kit/timers.ts"
import { type Activity, activities, inRooms, type Room, rooms } from "./activity.ts"
import { contentThere, fetchJson, missed } from "./content.ts"
import { closeDialog, dialogOpen, openDialog } from "./dialog.ts"
import { loadEmoji } from "./emoji.ts"
import { covered } from "./layers.ts"
import { contentRead } from "./loading.ts"
import { roomStyles } from "./room-styles.ts"
import { awaitScreen, nav } from "./screens.ts"
import { storeChecked } from "./second-copy.ts"
import { t } from "./texts.ts"
import { labelButtons, updateSoundButtons } from "./widgets.ts"

function doorOf(code: string): Activity {
  const door = activities.wire.find(one => one.code === code)
  if (!door) throw new Error(`There is no activity "${code}"`)
  return door
}

const drawingsFor = ({ needs }: Activity) => needs?.includes("emoji") && loadEmoji()

/** Fetches an activity's code and content, and puts its screens into the page, once. */
export async function openRoom(code: string): Promise<Room> {
  const door = doorOf(code)
  const [{ room }, store] = await Promise.all([
    door.open(),
    door.ownTableOnly && !contentThere() ? door.read?.(true) : contentRead(),
    roomStyles(),
    storeChecked(),
    !door.ownTableOnly && drawingsFor(door),
  ])
  if (rooms.has(code)) return room
  if (missed.has(`lang/${code}.json`)) throw new Error("Its texts can't be fetched")
  store?.()
  rooms.set(code, room)
  append(document.body, ownMarkup(room.markup ?? ""))
  room.wire?.()
  updateSoundButtons()
  labelButtons()
  // those who play with keys scroll what they have stepped to
  for (const area of document.querySelectorAll<HTMLElement>(".scrolls, .lvlog")) area.tabIndex = 0
  return room
}

/**
 * Fetches the code of these rooms and of those they use, whenever the page has nothing to do, and after all of them what
 * they will want later.
 */
export async function fetchRooms(doors: Activity[]): Promise<void> {
  const used = activities.wire.filter(one => doors.some(door => door.uses?.includes(one.code)))
  const fetched: Room[] = []
  for (const door of new Set([...doors, ...used])) {
    await idle()
    await drawingsFor(door)
    await door
      .open()
      .then(({ room }) => fetched.push(room))
      .catch(() => {})
  }
  for (const room of fetched)
    await idle()
      .then(() => room.prefetch?.())
      .catch(() => {})
}

/** The latest tap that has to wait. */
let waiting: { button: HTMLElement | null } | null = null

function stopWaiting(): void {
  waiting?.button?.removeAttribute("aria-busy")
  waiting = null
  awaitScreen(null)
}

/** Shows the button as busy until the work is done; tells whether the user still waits for it then. */
export async function stillWanted(button: HTMLElement | null, work: Promise<unknown>): Promise<boolean> {
  const sheets = () => [...document.querySelectorAll(".overlay:not(.hidden)")].map(({ id }) => id)
  const place = () => `${nav} ${sheets()}`
  const before = place()
  const mine = { button }
  stopWaiting()
  waiting = mine
  button?.setAttribute("aria-busy", "true")
  // what comes from a sheet takes that one's place
  if (!covered()) awaitScreen(stopWaiting)
  await work.catch(() => {})
  if (waiting !== mine) return false
  stopWaiting()
  return place() === before
}

/**
 * Does the work in that activity's room: at once when it is open, else when it has come, unless the user has
 * gone on. Gives what the work gave.
 */
export async function inRoom<T>(
  code: string,
  button: HTMLElement | null,
  work: (room: Room) => T,
): Promise<T | undefined> {
  const open = rooms.get(code)
  if (open) {
    // what the network has lost may come now, but an open room doesn't wait for it
    if (missed.size) void contentRead().then(() => inRooms(one => one.contentChanged?.()))
    stopWaiting()
    return work(open)
  }
  const opening = openRoom(code)
  if (!(await stillWanted(button, opening))) return
  return opening.then(work, error => {
    console.warn(`The room of ${code} can't be opened:`, error)
    tellFailure(code, () => inRoom(code, button, work))
    return undefined
  })
}

/** Says that the room didn't come. "Try again" keeps the dialog until it has, unless the user closes that. */
export function tellFailure(code: string, again: () => void): void {
  const id = "roomDlg"
  // a browser may remember a failed script until the page is loaded anew, which needs the network
  const renew = () => fetchJson("variant.json", true).then(() => () => location.reload())
  // not before a reload: a dialog that closes steps back in the browser's history, which would stop that
  const enter = () => {
    closeDialog(id)
    again()
  }
  async function tryAgain(): Promise<void> {
    const opening = openRoom(code).then(() => enter, renew)
    if (!(await stillWanted(dialog.querySelector(".start"), opening)) || !dialogOpen(id)) return
    const goOn = await opening.catch(() => null)
    goOn?.()
  }
  const dialog = openDialog(id, {
    body: t("room_failed"),
    buttons: [
      { label: t("try_again"), kind: "start", action: tryAgain, stays: true },
      { label: t("close"), kind: "quiet" },
    ],
  })
}
