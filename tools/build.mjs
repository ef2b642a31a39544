/** npm run build [-- --edition kids|games|kidsweb|xavel|all] [--only CODE] [--out FOLDER] */
import { mkdtempSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join, resolve } from "node:path"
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
const earlier = earlierBuild(out)
installPackages()

const fresh = mkdtempSync(join(tmpdir(), "playnook-"))
process.on("exit", () => rmSync(fresh, { recursive: true, force: true }))
buildPage(fresh, { edition: values.edition, only, quiet: false })
replaceBuild(earlier, fresh, out)
console.log(`\nThe page is in ${out}.`)
