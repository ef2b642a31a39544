/** Takes out of a build the picture books that its edition doesn't show. */
import { existsSync, readdirSync, readFileSync, rmSync } from "node:fs"
import { join } from "node:path"
import type { Plugin } from "vite"
import { xvPaths } from "../src/xv/model/description.ts"

export function leaveOutBooks(out: string, edition: string): void {
  const folder = join(out, "xv")
  if (edition === "games" || edition === "kidsweb") rmSync(folder, { recursive: true, force: true })
  if (edition !== "xavel" || !existsSync(folder)) return
  // its shelf starts empty, but added books borrow words from the pool
  const pool = xvPaths(JSON.parse(readFileSync(join(folder, "pool.json"), "utf8")))
  const kept = ["xv/pool.json", ...pool].map(path => join(out, path))
  for (const name of readdirSync(folder, { recursive: true, encoding: "utf8" })) {
    const path = join(folder, name).normalize("NFC")
    if (!kept.some(one => one.startsWith(path))) rmSync(path, { recursive: true, force: true })
  }
}

export const books = (edition = "all"): Plugin => ({
  name: "playnook-books",
  writeBundle: ({ dir }) => leaveOutBooks(dir!, edition),
})
