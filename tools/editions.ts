/** A built edition holds only its activities, the books' code, and the content that they need. */
import { existsSync, readdirSync, readFileSync, rmSync } from "node:fs"
import { join } from "node:path"
import type { Plugin } from "vite"
import { inEdition, type Side } from "../src/shell/editions.ts"
import { xvPaths } from "../src/xv/model/description.ts"
import { allDoors, doorField, doorsFor } from "./scope.mjs"

const isShown = (edition: string, code: string): boolean =>
  inEdition(edition, { code, side: doorField(code, "side")[0] as Side })

/** The books' door is in every edition, since it also opens sent replays and fetches packs. */
export const hasDoor = (edition: string, code: string): boolean => code === "xv" || isShown(edition, code)

/** Content that no activity needs by name is in every edition. `only` is a folder that is built alone. */
export function ships(edition: string, path: string, only?: string): boolean {
  const [top, name] = path.split(/[/.]/)
  const users = allDoors().filter(code =>
    top === "lang" ? code === name : doorField(code, "needs").includes(top),
  )
  const built = doorsFor(only)
  return users.length === 0 || users.some(code => hasDoor(edition, code) && built.includes(code))
}

export function leaveOutBooks(out: string, edition: string): void {
  const folder = join(out, "xv")
  if (!isShown(edition, "xv")) rmSync(folder, { recursive: true, force: true })
  if (edition !== "xavel" || !existsSync(folder)) return
  // its shelf starts empty, but added books borrow words from the pool
  const pool = xvPaths(JSON.parse(readFileSync(join(folder, "pool.json"), "utf8")))
  const kept = ["xv/pool.json", ...pool].map(path => join(out, path))
  for (const name of readdirSync(folder, { recursive: true, encoding: "utf8" })) {
    const path = join(folder, name).normalize("NFC")
    if (!kept.some(one => one.startsWith(path))) rmSync(path, { recursive: true, force: true })
  }
}

/** Takes out again what was copied from public/ for other editions, or for activities that are left out. */
export const editions = (edition: string, only?: string): Plugin => ({
  name: "playnook-editions",
  writeBundle({ dir }) {
    for (const name of readdirSync(dir!))
      if (!ships(edition, name, only)) rmSync(join(dir!, name), { recursive: true })
    if (doorsFor(only).includes("xv")) leaveOutBooks(dir!, edition)
    else rmSync(join(dir!, "xv"), { recursive: true, force: true })
  },
})
