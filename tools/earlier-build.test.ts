import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from "node:fs"
import { tmpdir } from "node:os"
import { dirname, join } from "node:path"
import { expect, onTestFinished, test, vi } from "vitest"
import { earlierBuild, replaceBuild } from "./earlier-build.mjs"

const LIST = "playnook-files.txt"

function write(folder: string, paths: string, text: string): void {
  for (const path of paths.split(" ").filter(Boolean)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true })
    writeFileSync(join(folder, path), text)
  }
}

function folderWith(paths: string, text = ""): string {
  const folder = mkdtempSync(join(tmpdir(), "build-"))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  write(folder, paths, text)
  return folder
}

const build = (out: string, paths: string) => replaceBuild(earlierBuild(out), folderWith(paths, "built"), out)

const names = (folder: string) => readdirSync(folder, { recursive: true, encoding: "utf8" }).sort()

test.each(["with its list", "made before there was one"])("only a build gives way to the next: %s", kind => {
  const out = folderWith("")
  build(out, "index.html variant.json assets/room-B1dOBn77.js lang/az.json licences/voices.txt xv/pool.json")
  if (kind !== "with its list") rmSync(join(out, LIST))
  const photos = "photos/1.jpg assets/1.jpg lang/1.jpg"
  write(out, photos, "mine")
  const next = "index.html variant.json assets/room-89L8Ym-f.js"
  build(out, next)
  expect(names(out)).toEqual(names(folderWith(`${next} ${photos} ${LIST}`)))
})

test("what lies behind a link stays, whatever it is called", () => {
  const [out, elsewhere] = [folderWith(""), folderWith("pool.json")]
  build(out, "index.html xv/pool.json")
  rmSync(join(out, "xv"), { recursive: true })
  symlinkSync(elsewhere, join(out, "xv"), "junction")
  build(out, "index.html")
  expect(names(elsewhere)).toEqual(["pool.json"])
})

test.each([
  ["a folder without a build", "", "index.html package.json"],
  ["a file in the way of the next build", "index.html", "beads.json"],
])("a build is refused, and changes nothing: %s", (_, earlier, mine) => {
  const out = folderWith("")
  if (earlier) build(out, earlier)
  write(out, mine, "mine")
  const before = names(out)
  vi.spyOn(console, "error").mockReturnValue()
  expect(() => build(out, "index.html beads.json")).toThrow("process.exit")
  expect(names(out)).toEqual(before)
  for (const path of mine.split(" ")) expect(readFileSync(join(out, path), "utf8")).toBe("mine")
})

test("a file's name is refused as a folder for the build", () => {
  const said = vi.spyOn(console, "error").mockReturnValue()
  expect(() => earlierBuild(join(folderWith("notes.txt"), "notes.txt"))).toThrow("process.exit")
  expect(said.mock.lastCall?.[0]).toContain("something else than a build")
})
