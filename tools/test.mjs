/** npm test [-- FOLDER]: checks everything, or one folder of src/ ("az", "cg/skat") with its journeys. */
import { existsSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { typedFiles } from "./scope.mjs"
import { browser, buildPage, folderOfSrc, installPackages, root, run, tool } from "./setup.mjs"

const only = folderOfSrc(process.argv[2])

installPackages()
const chromium = await browser()

// a folder of its own, so that several runs can go side by side
const scratch = mkdtempSync(join(tmpdir(), "playnook-"))
const out = join(scratch, "page")
process.on("exit", status => {
  // what the browser showed stays when something failed
  rmSync(status && existsSync(`${out}-results`) ? out : scratch, { recursive: true, force: true })
})

const step = (name, program, args, env = {}) => {
  console.log(`\n— ${name}`)
  run(tool(program), args, { env: { ...process.env, PLAYNOOK_ONLY: only, ...env } })
}

// the journeys of "cg" are cg.spec.ts and cg-skat.spec.ts, those of "cg/skat" only the latter
const journeyName = new RegExp(`^${only.replaceAll("/", "-")}(-.*)?\\.spec\\.ts$`)
const journeys = readdirSync(join(root, "tests"))
  // an activity also has its tile
  .filter(name => journeyName.test(name) || (only && name === "tiles.spec.ts"))
  .map(name => `tests/${name}`)

function typesOfFolder() {
  const file = join(scratch, "tsconfig.json")
  const include = [...typedFiles(only), ...journeys.map(path => join(root, path))]
  const compilerOptions = {
    typeRoots: [join(root, "node_modules", "@types"), join(root, "node_modules")],
    checkJs: false,
  }
  writeFileSync(file, JSON.stringify({ extends: join(root, "tsconfig.json"), compilerOptions, include }))
  return ["--project", file]
}

step("format and lint", "biome", [
  "check",
  "--error-on-warnings",
  ...(only ? [`src/${only}`, ...journeys] : ["."]),
])
step("types", "tsc", only ? typesOfFolder() : [])
step("unit tests", "vitest", [
  "run",
  ...(only ? [`src/${only}/`, "tools/texts.test.ts", "--maxWorkers=3"] : []),
])
console.log("\n— build")
buildPage(out, { only })
if (!only || journeys.length)
  step("journeys", "playwright", ["test", ...(only ? [...journeys, "--workers=2"] : [])], {
    PLAYNOOK_BROWSER: chromium,
    PLAYNOOK_OUT: out,
  })
