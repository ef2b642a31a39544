import { mkdtempSync, readdirSync, rmSync, statSync } from "node:fs"
import { tmpdir } from "node:os"
import { basename, join } from "node:path"
import { allDoors, doorField } from "../tools/scope.mjs"
import { buildPage } from "../tools/setup.mjs"
import { expect, serve, test } from "./page.ts"

/** The activities whose door names one of these sides. */
const of = (...sides: string[]) => allDoors().filter(code => sides.includes(doorField(code, "side")[0]))

const CHILDREN = of("children", "both")
const EDITIONS = [
  { edition: "kids", title: "Tiloa's Playnook", shows: CHILDREN, without: /^(rules|lang\/(pk|cg|az))/ },
  {
    edition: "kidsweb",
    title: "Tiloa's Playnook",
    shows: CHILDREN.filter(code => code !== "xv"),
    without: /^(rules|xv|lang\/(pk|cg|az))/,
  },
  {
    edition: "games",
    title: "Tiloa's Games",
    shows: of("table", "both"),
    without: /^(packs|(num)?sounds|xv|emoji|wardrobix)/,
  },
  { edition: "xavel", title: "Tiloa's Book-player", shows: [], without: /^(packs|(num)?sounds|rules|emoji)/ },
]

for (const { edition, title, shows, without } of EDITIONS)
  test(`the built edition ${edition} misses nothing, and ships nothing of the others`, async ({ page }) => {
    const outDir = mkdtempSync(join(tmpdir(), "edition-"))
    // page and server may still read files when the journey is over
    process.on("exit", () => rmSync(outDir, { recursive: true }))
    buildPage(outDir, { edition })
    const server = await serve(outDir)
    const files = readdirSync(outDir, { recursive: true, encoding: "utf8" })
    expect(files.filter(path => without.test(path) && statSync(join(outDir, path)).isFile())).toEqual([])
    // hosts that publish with Jekyll leave these out
    expect(files.filter(path => basename(path).startsWith("_"))).toEqual([])

    await page.addInitScript(() => localStorage.setItem("pn_memory_settings", '{"ui":"en"}'))
    await page.goto(server.resolvedUrls!.local[0])
    await expect(page).toHaveTitle(title)
    const shown = page.locator("#hubTiles .tile:visible")
    const ids = shows.flatMap(code => doorField(code, "id"))
    expect((await shown.evaluateAll(tiles => tiles.map(tile => tile.id))).sort()).toEqual(ids.sort())
    if (!ids.length) return await expect(page.locator("#xvhome")).toBeVisible()

    await expect(page.locator("#hubLangChips")).toBeVisible({ visible: shows.includes("memory") })
    for (const tile of await shown.all()) {
      await tile.click()
      await page.locator(".screen:visible").getByRole("button", { name: "Back", exact: true }).click()
      await expect(page.locator("#hub")).toBeVisible()
    }
    await page.click("#hubGear")
    await expect(page.locator("#reportText")).toContainText("sounds:")
    await expect(page.locator("#reportText")).not.toContainText(/^[!?]/m)
  })
