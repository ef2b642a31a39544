/** npm run build [-- --edition kids|games|kidsweb|xavel|all] [--only CODE] [--out FOLDER] */
import { mkdirSync, mkdtempSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join, resolve } from "node:path"
import { setTimeout } from "node:timers/promises"
import { parseArgs } from "node:util"
import { earlierBuild, replaceBuild } from "./earlier-build.mjs"
import { buildPage, fail, folderOfSrc, installPackages, root } from "./setup.mjs"

const EDITIONS = ["all", "kids", "games", "kidsweb", "xavel"]

const options = {
  edition: { type: "string", default: "all" },
  only: { type: "string" },
  out: { type: "string", default: "dist" },
}

function asked() {
  try {
    return parseArgs({ options }).values
  } catch (error) {
    return fail(error.message)
  }
}

const values = asked()
if (!EDITIONS.includes(values.edition)) fail(`The editions are: ${EDITIONS.join(", ")}.`)
const only = folderOfSrc(values.only)
const out = resolve(root, values.out)
// a folder that holds something else is refused before the long work
earlierBuild(out)
installPackages()

const fresh = mkdtempSync(join(tmpdir(), "playnook-"))
process.on("exit", () => rmSync(fresh, { recursive: true, force: true }))
buildPage(fresh, { edition: values.edition, only, quiet: false })

// builds that end together take turns; one that was killed may have kept its turn
const turn = join(root, "node_modules", ".build-turn")
for (let tries = 0; tries < 100 && !mkdirSync(turn, { recursive: true }); tries++) await setTimeout(50)
process.on("exit", () => rmSync(turn, { recursive: true, force: true }))
replaceBuild(earlierBuild(out), fresh, out)
console.log(`\nThe page is in ${out}.`)
