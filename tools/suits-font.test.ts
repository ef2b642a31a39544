import { execFileSync } from "node:child_process"
import { mkdtempSync, readFileSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, it } from "vitest"

it("ships the font that its outlines make", () => {
  const folder = mkdtempSync(join(tmpdir(), "suits-"))
  execFileSync(process.execPath, [join(import.meta.dirname, "suits-font.mjs"), join(folder, "made.otf")])
  const made = readFileSync(join(folder, "made.otf"))
  rmSync(folder, { recursive: true })
  expect(made).toEqual(readFileSync(join(import.meta.dirname, "../src/shell/suits.otf")))
})
