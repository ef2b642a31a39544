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
  const folder = typed.replace(/\/$/, "")
  if (folder && !existsSync(join(root, "src", folder))) fail(`There is no folder src/${folder}.`)
  return folder
}

/** Runs a program in the project's folder; its failure ends this run. */
export function run(program, args, options = {}) {
  const { status, error } = spawnSync(program, args, { cwd: root, stdio: "inherit", ...options })
  if (error) fail(`${program} could not be started: ${error.message}`)
  if (status !== 0) process.exit(status ?? 1)
}

/** The path of an installed tool's program. */
export const tool = name => join(root, "node_modules", ".bin", name)

/** Installs the packages when there are none, or when the list has changed since. */
export function installPackages() {
  const wanted = readFileSync(join(root, "package-lock.json"), "utf8")
  const mark = join(root, "node_modules", ".installed")
  if (existsSync(mark) && readFileSync(mark, "utf8") === wanted) return
  say("Installing packages ...")
  run("npm", ["ci", "--no-audit", "--no-fund"])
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

const findBrowser = () => process.env.PLAYNOOK_BROWSER || BROWSERS.map(onPath).find(path => path) || ""

function emojiFont() {
  try {
    return execFileSync("fc-list", [":lang=und-zsye", "family"], { encoding: "utf8" }).trim() !== ""
  } catch {
    return false
  }
}

/** The browser in which the journeys run; installed where the machine allows it. */
export function browser() {
  const packages = []
  if (!findBrowser()) packages.push("chromium-headless-shell")
  if (!emojiFont()) packages.push("fonts-noto-color-emoji")
  if (packages.length && process.getuid?.() === 0 && onPath("apt-get")) {
    say(`Installing ${packages.join(" and ")} ...`)
    spawnSync("apt-get", ["update", "-qq"], { stdio: "inherit" })
    spawnSync("apt-get", ["install", "-y", "-qq", ...packages], {
      stdio: ["ignore", "ignore", "inherit"],
      env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
    })
  }
  const found = findBrowser()
  if (!found)
    fail(
      "The journeys need Chromium. Install it, or give its path in the setting PLAYNOOK_BROWSER, and try again.",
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
