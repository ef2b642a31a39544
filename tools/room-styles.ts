/** Cuts the style sheet in two: the first paint has the hub's styles in the page itself and waits for no others. */
import { readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs"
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
    writeFileSync(join(assets, second), rooms)
    rmSync(join(assets, sheet))
    const styles = `<style>${hub.replaceAll("url(./", "url(./assets/")}</style>`
    const page = join(dir!, "index.html")
    writeFileSync(
      page,
      readFileSync(page, "utf8").replace(
        /<link rel="stylesheet"[^>]*>/,
        () => `${styles}\n    <link id="roomStyles" rel="later" href="./assets/${second}">`,
      ),
    )
  },
}
