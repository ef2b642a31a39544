import { EMOJI, emojiKey } from "../kit/emoji.ts"
import { html, type Markup, ownMarkup } from "../kit/markup.ts"
import { isRecord } from "../kit/records.ts"
import { fetchJson } from "./content.ts"

/** Drawings in place of the device's own emoji: the same on every device, also on old ones. */
const drawings = new Map<string, string>()
let loading: Promise<void> | undefined
let copies = 0

/** Reads the drawings, unless they are there. Without them the device shows its own emoji. */
export function loadEmoji(): Promise<void> {
  loading ??= fetchJson("emoji.json", true).then(
    found => {
      if (isRecord(found)) for (const key of Object.keys(found)) drawings.set(key, String(found[key]))
    },
    () => {
      loading = undefined
    },
  )
  return loading
}

function drawing(emoji: string): Markup | string {
  const found = drawings.get(emojiKey(emoji))
  // a colour run is found by its id, so every copy needs its own
  return found ? ownMarkup(found.replaceAll("~", String(found.includes("~") ? ++copies : ""))) : emoji
}

/** A text whose emoji are drawn. */
export function withDrawings(text: string): Markup {
  const parts: (Markup | string)[] = []
  let from = 0
  for (const { 0: emoji, index } of text.matchAll(EMOJI)) {
    parts.push(text.slice(from, index), drawing(emoji))
    from = index + emoji.length
  }
  return html`${parts}${text.slice(from)}`
}
