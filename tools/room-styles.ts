/** Cuts the style sheet in two, so that the first paint waits only for what the hub shows. */
import { readdirSync, readFileSync, writeFileSync } from "node:fs"
import { join } from "node:path"
import type { Plugin } from "vite"

/** What src/shell/rooms.css leaves in the sheet: the styles of the doors stand before it, the rooms' after it. */
const MARK = /\.rooms-follow\{[^}]*\}/

/** Both halves keep the order of the whole, on which rules rely. The page fetches the second by `roomStyles`. */
export const roomStyles: Plugin = {
  name: "playnook-room-styles",
  writeBundle({ dir }) {
    const assets = join(dir!, "assets")
    const sheet = readdirSync(assets).find(name => /^style-.*\.css$/.test(name))!
    const [hub, rooms, ...more] = readFileSync(join(assets, sheet), "utf8").split(MARK)
    if (!rooms || more.length) this.error("The style sheet has lost the mark where the rooms' styles begin.")
    const second = sheet.replace("style", "rooms")
    writeFileSync(join(assets, sheet), hub)
    writeFileSync(join(assets, second), rooms)
    const page = join(dir!, "index.html")
    writeFileSync(
      page,
      readFileSync(page, "utf8").replace(
        /<link rel="stylesheet"[^>]*>/,
        link => `${link}\n    <link id="roomStyles" rel="later" href="./assets/${second}">`,
      ),
    )
  },
}
