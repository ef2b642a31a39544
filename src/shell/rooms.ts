import { append, ownMarkup } from "../kit/markup.ts"
import { type Activity, type Room, rooms } from "./activity.ts"
import { contentRead, contentThere, idle } from "./content.ts"
import { openDialog } from "./dialog.ts"
import { nav } from "./screens.ts"
import { t } from "./texts.ts"
import { labelButtons, updateSoundButtons } from "./widgets.ts"

/** Fetches an activity's code and texts, and puts its screens into the page, once. */
export async function openRoom(one: Activity): Promise<Room> {
  const [{ room }, store] = await Promise.all([
    one.open(),
    one.usesPacks || contentThere() ? contentRead() : one.read?.(true),
  ])
  if (rooms.has(one.code)) return room
  store?.()
  append(document.body, ownMarkup(room.markup ?? ""))
  room.wire?.()
  rooms.set(one.code, room)
  updateSoundButtons()
  labelButtons()
  return room
}

/** Fetches the code of the rooms one by one, whenever the page has nothing to do. */
export async function fetchRooms(all: Activity[]): Promise<void> {
  for (const one of all) {
    await idle()
    await one.open().catch(() => {})
  }
}

let latest = 0

/** Does the work in the room: at once when it is open, else when it has come, unless the user went on. */
export function inRoom(one: Activity, button: HTMLElement | null, work: (room: Room) => void): void {
  const [mine, depth] = [++latest, nav.length]
  const open = rooms.get(one.code)
  if (open) return work(open)
  button?.setAttribute("aria-busy", "true")
  const wanted = () => mine === latest && depth === nav.length
  openRoom(one)
    .finally(() => button?.removeAttribute("aria-busy"))
    .then(
      room => wanted() && work(room),
      error => {
        console.error(`${one.code}:`, error)
        // a failed script may stay failed until the page is loaded anew
        const again = { label: t("again"), kind: "start" as const, action: () => location.reload() }
        if (wanted()) openDialog("roomDlg", { body: t("room_failed"), buttons: [again] })
      },
    )
}
