import { existsSync, readdirSync } from "node:fs"
import { join } from "node:path"
import { expect, it } from "vitest"

it("every game's folder plays whole matches and has its journey", () => {
  const has = (...path: string[]) => existsSync(join(import.meta.dirname, ...path))
  const folders = readdirSync(import.meta.dirname).filter(name => has(name, "game.ts"))
  expect(folders).toContain("gurka")
  const untested = folders.filter(
    name => !has(name, "matches.test.ts") || !has(`../../tests/cg-${name}.spec.ts`),
  )
  expect(untested).toEqual([])
})
