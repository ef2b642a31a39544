import { draw } from "../kit/markup.ts"
import { between, isText, valuesOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { openRoom } from "../shell/rooms.ts"
import { XV_DEFAULTS } from "./defaults.ts"
import { hasBridge } from "./native.ts"
import { xvHubSvg } from "./pictures.ts"
import { readSources } from "./sources.ts"

const volume = between(0, 100)
const pause = between(0, 60_000)

/** Picture books that read themselves aloud. */
export const door: Activity = {
  code: "xv",
  side: "children",
  defaults: XV_DEFAULTS,
  allowed: {
    level: ["infant", "child"],
    page_view: ["auto", "spread", "single"],
    text_size: between(0, 4),
    turn_delay: pause,
    word_gap: pause,
    word_ms: pause,
    vol_speech: volume,
    vol_music: volume,
    vol_fx: volume,
    tracks: valuesOf(isText),
    bookmarks: valuesOf(between(0, Number.MAX_SAFE_INTEGER)),
  },
  gathers: ["tracks", "bookmarks", "libseen"],
  read: readSources,
  ownTableOnly: true,
  // its journeys open a sent replay of that game
  uses: ["memory"],
  tile: {
    id: "tileXv",
    screen: "xvhome",
    tint: "sun",
    name: { sv: "Tiloas bokspelare", en: "Tiloa's Book-player", ru: "Книжки Тилоа" },
    draw: box => draw(box, xvHubSvg()),
  },
  started() {
    import("./library/sent-replays.ts")
      .then(({ sbWire }) => sbWire())
      .catch(error => console.warn("Sent replays can't be opened:", error))
    // inside the app, files arrive and servers are asked without a tap
    if (hasBridge()) openRoom("xv").catch(error => console.warn("The books can't be opened:", error))
  },
  open: () => import("./room.ts"),
}
