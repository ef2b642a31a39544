/** npm test [-- FOLDER]: checks everything, or one activity's folder and journeys. */
import { existsSync, mkdtempSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { browser, buildPage, fail, installPackages, root, run, tool } from "./setup.mjs"

const only = process.argv[2]
if (only && !existsSync(join(root, "src", only))) fail(`There is no folder src/${only}.`)

installPackages()
const chromium = browser()

const step = (name, program, args, env = {}) => {
  console.log(`\n— ${name}`)
  run(tool(program), args, { env: { ...process.env, ...env } })
}

step("format and lint", "biome", ["check", "--error-on-warnings", only ? `src/${only}` : "."])
step("types", "tsc", [])
step("unit tests", "vitest", ["run", ...(only ? [`src/${only}/`] : [])])

// a folder of its own, so that several runs can go side by side
const out = mkdtempSync(join(tmpdir(), "playnook-"))
process.on("exit", status => {
  rmSync(out, { recursive: true, force: true })
  // what the browser showed stays when something failed
  if (!status) rmSync(`${out}-results`, { recursive: true, force: true })
})
console.log("\n— build")
buildPage(out)
if (!only || existsSync(join(root, "tests", `${only}.spec.ts`)))
  step("journeys", "playwright", ["test", ...(only ? [`${only}.spec.ts`] : [])], {
    PLAYNOOK_BROWSER: chromium,
    PLAYNOOK_OUT: out,
  })
