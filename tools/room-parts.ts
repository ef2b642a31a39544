import type { Plugin } from "vite"

/**
 * Fetches a room's parts side by side, by imports. Vite does so by links (`modulepreload`), but on iPads a script whose
 * link has failed stays lost until the tab is closed.
 */
export const roomParts: Plugin = {
  name: "playnook-room-parts",
  // it would look for such links in the page
  config: () => ({ build: { modulePreload: { polyfill: false } } }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: () => `export const __vitePreload = (open, parts = [], from) => {
      for (const part of parts) import(/* @vite-ignore */ new URL(part, from).href).catch(() => {})
      return open()
    }`,
  },
  writeBundle(_, files) {
    for (const file of Object.values(files))
      if (file.type === "chunk" && file.code.includes("modulepreload"))
        this.error("Vite fetches the rooms' parts by links again: its helper has another name now.")
  },
}
