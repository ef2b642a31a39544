/** What `npm start` and `npm test` need before they can work. */
import "./node.mjs"
import { execFileSync, spawnSync } from "node:child_process"
import { existsSync, readFileSync, writeFileSync } from "node:fs"
import { join } from "node:path"

export const root = join(import.meta.dirname, "..")

const say = text => console.log(`\n${text}`)

export function fail(text) {
  console.error(`\n${text}\n`)
  process.exit(1)
}

/** A folder of src/ as somebody has typed it: "az", "cg/skat/" or nothing. */
export function folderOfSrc(typed = "") {
  const folder = typed.replaceAll("\\", "/").replace(/\/$/, "")
  if (folder && !existsSync(join(root, "src", folder))) fail(`There is no folder src/${folder}.`)
  return folder
}

const start = (program, args, options) =>
  spawnSync(process.execPath, [program, ...args], { cwd: root, stdio: "inherit", ...options })

/** Lets Node run a program in the project's folder; its failure ends this run. */
export function run(program, args, options) {
  const { status, error } = start(program, args, options)
  if (error) fail(`${program} could not be started: ${error.message}`)
  if (status !== 0) process.exit(status ?? 1)
}

/** Windows can't run what is in node_modules/.bin without a shell. */
const TOOLS = {
  biome: "@biomejs/biome/bin/biome",
  playwright: "@playwright/test/cli.js",
  tsc: "typescript/bin/tsc",
  vite: "vite/bin/vite.js",
  vitest: "vitest/vitest.mjs",
}

/** The path of an installed tool's program. */
export const tool = name => join(root, "node_modules", TOOLS[name])

/** Installs the packages when there are none, or when the list has changed since. */
export function installPackages() {
  const wanted = readFileSync(join(root, "package-lock.json"), "utf8")
  const mark = join(root, "node_modules", ".installed")
  if (existsSync(mark) && readFileSync(mark, "utf8") === wanted) return
  say("Installing packages ...")
  // Windows finds npm only through a shell
  const { status } = spawnSync("npm ci --no-audit --no-fund", { cwd: root, stdio: "inherit", shell: true })
  if (status !== 0) process.exit(status ?? 1)
  writeFileSync(mark, wanted)
}

/** The headless shell is the same browser without windows, and does the journeys in three quarters of the time. */
const BROWSERS = [
  "chromium-headless-shell",
  "chromium",
  "chromium-browser",
  "google-chrome",
  "google-chrome-stable",
]

function onPath(name) {
  try {
    return execFileSync("which", [name], { encoding: "utf8", stdio: ["ignore", "pipe", "ignore"] }).trim()
  } catch {
    return ""
  }
}

/** Ubuntu's Chromium is a snap, which can't reach the journeys' files; chromium-browser only starts it there. */
const isSnap = path =>
  path.startsWith("/snap/") || (path.endsWith("/chromium-browser") && existsSync("/snap"))

/** The headless shell that the test runner has fetched, if it starts. */
async function fetched() {
  const { chromium } = await import("@playwright/test")
  const server = await chromium.launchServer().catch(() => null)
  await server?.close()
  return server?.process().spawnfile
}

const findBrowser = async () =>
  process.env.PLAYNOOK_BROWSER ||
  BROWSERS.map(onPath).find(path => path && !isSnap(path)) ||
  (await fetched())

function emojiFont() {
  try {
    return execFileSync("fc-list", [":lang=und-zsye", "family"], { encoding: "utf8" }).trim() !== ""
  } catch {
    return false
  }
}

/** The browser in which the journeys run; installed where the machine allows it, and else fetched. */
export async function browser() {
  let found = await findBrowser()
  const packages = []
  if (!found) packages.push("chromium-headless-shell")
  if (!emojiFont()) packages.push("fonts-noto-color-emoji")
  const mayInstall = process.getuid?.() === 0 && onPath("apt-get")
  if (packages.length && mayInstall) {
    say(`Installing ${packages.join(" and ")} ...`)
    spawnSync("apt-get", ["update", "-qq"], { stdio: "inherit" })
    spawnSync("apt-get", ["install", "-y", "-qq", ...packages], {
      stdio: ["ignore", "ignore", "inherit"],
      env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
    })
  }
  found ||= await findBrowser()
  if (!found) {
    say("Fetching a headless shell ...")
    // it tries five times, and would wait half a minute each time that nothing comes
    const env = {
      PLAYWRIGHT_DOWNLOAD_CONNECTION_TIMEOUT: "15000",
      DEBIAN_FRONTEND: "noninteractive",
      ...process.env,
    }
    for (const step of mayInstall ? ["install-deps", "install"] : ["install"])
      start(tool("playwright"), [step, "chromium-headless-shell"], { env })
    found = await findBrowser()
  }
  if (!found)
    fail(
      "The journeys need Chromium. Install it, or give its path in the setting PLAYNOOK_BROWSER, and try again.\n" +
        "On Ubuntu, this may be all that is missing: sudo npx playwright install-deps chromium",
    )
  return found
}

/** Builds the page into a new folder. Every build has one of its own, so several may run side by side. */
export const buildPage = (out, { edition = "all", only = "", quiet = true } = {}) =>
  run(
    tool("vite"),
    ["build", "--outDir", out, "--no-emptyOutDir", "--bypass-lock", ...(quiet ? ["--logLevel", "warn"] : [])],
    { env: { ...process.env, PLAYNOOK_EDITION: edition, PLAYNOOK_ONLY: only } },
  )
