/** Puts a build in the place of an earlier one. Whatever else is in that folder stays as it is. */
import {
  constants,
  copyFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from "node:fs"
import { join } from "node:path"
import { fail, root } from "./setup.mjs"

/** Names what a build has written, which is all that the next one may delete. */
const LIST = "playnook-files.txt"

/** The first builds had no list. This was theirs, beside what is in public/. */
const FIRST =
  /^(index\.html|(beads|emoji|hr_shapes|manifest|sl_art|variant|wardrobix)\.json|(lang|packs)\/(\w+\.json)?|assets\/(.+-[\w-]{8}\.(js|css|otf|woff2))?)$/

/**
 * All that is in a folder, each folder before what it holds. Folders end in a slash. Links are not followed, which
 * `recursive: true` does from Node 22 on.
 */
const inside = (folder, within = "") =>
  readdirSync(join(folder, within), { withFileTypes: true }).flatMap(entry => {
    const path = within + entry.name
    return entry.isDirectory() ? [`${path}/`, ...inside(folder, `${path}/`)] : path
  })

/** What an earlier build has left there. Where there is none, the folder must be new or empty. */
export function earlierBuild(out) {
  if (existsSync(join(out, LIST))) {
    const listed = readFileSync(join(out, LIST), "utf8").split("\n")
    return inside(out).filter(path => listed.includes(path))
  }
  if (existsSync(join(out, "variant.json"))) {
    const kept = inside(join(root, "public"))
    return inside(out).filter(path => kept.includes(path) || FIRST.test(path))
  }
  if (existsSync(out) && (!statSync(out).isDirectory() || readdirSync(out).length))
    fail(`${out} holds something else than a build. Choose a new or empty folder.`)
  return []
}

export function replaceBuild(earlier, fresh, out) {
  const paths = inside(fresh)
  const taken = paths.find(path => !earlier.includes(path) && existsSync(join(out, path)))
  if (taken) fail(`${join(out, taken)} is not from a build. Move it away, or choose another folder.`)

  for (const path of earlier.toReversed())
    if (!path.endsWith("/")) rmSync(join(out, path))
    else if (!readdirSync(join(out, path)).length) rmdirSync(join(out, path))
  mkdirSync(out, { recursive: true })
  writeFileSync(join(out, LIST), paths.join("\n"))
  for (const path of paths)
    if (path.endsWith("/")) mkdirSync(join(out, path), { recursive: true })
    else copyFileSync(join(fresh, path), join(out, path), constants.COPYFILE_EXCL)
}
