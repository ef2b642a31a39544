import type { Locator } from "@playwright/test"
import { beadTable } from "../src/cr/art/beads.ts"
import { crBeadLayout, pegCentre } from "../src/cr/beads/layout.ts"
import { crBoardSpec } from "../src/cr/beads/rules.ts"
import { setBeadTable } from "../src/cr/beads/table.ts"
import { samplePack } from "../src/cr/fixture.testing.ts"
import { cutShapes, roomyLayout } from "../src/cr/jigsaw/rules.ts"
import { crMazeDims, crMazeLayout } from "../src/cr/maze/layout.ts"
import { MazePuzzle } from "../src/cr/maze/rules.ts"
import { crMerge } from "../src/cr/packs.ts"
import {
  dragBesideHand,
  expect,
  expectFits,
  fastClock,
  openHub,
  type Page,
  SIZES,
  test,
  turn,
} from "./page.ts"

type Point = [number, number]

crMerge("sample", samplePack())

/** Opens an item of the small pack, or a bead board. Every seed is 1. */
async function play(page: Page, kind: string, key: string, cr = {}) {
  await fastClock(page, 5)
  await page.addInitScript(() => (Math.random = () => 0))
  await page.route("**/manifest.json", route => route.fulfill({ json: { packs: ["packs/sample.json"] } }))
  await page.route("**/sample.json", route => route.fulfill({ json: samplePack() }))
  await openHub(page, { ui: "en", cr })
  await page.locator("#tileCr").tap()
  await page.locator(`#crModes [data-key="${kind}"]`).tap()
  await page.locator(`#crList [data-key="${key}"]`).tap()
  await expect(page.locator("#crBoard canvas").first()).toBeVisible()

  const board = (await page.locator("#crBoard").boundingBox())!
  const client = await page.context().newCDPSession(page)
  /** Points count from the board's corner. */
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", [x, y]: Point, id = 0) =>
    client.send("Input.dispatchTouchEvent", { type, touchPoints: [{ x: board.x + x, y: board.y + y, id }] })
  const drag = async (...points: Point[]) => {
    for (const [i, point] of points.entries()) await touch(i ? "touchMove" : "touchStart", point)
    await touch("touchEnd", points.at(-1)!)
  }
  const at = async (what: Locator, u = 0.5, v = 0.5): Promise<Point> => {
    // the last touch may be answered only now, by drawing the thing anew
    let box = await what.boundingBox()
    while (!box) box = await what.boundingBox()
    return [box.x - board.x + u * box.width, box.y - board.y + v * box.height]
  }
  const inPage = ([x, y]: Point): Point => [board.x + x, board.y + y]
  const besideHand = (hand: Point, drags: Point[][]) =>
    dragBesideHand(
      page,
      inPage(hand),
      drags.map(way => way.map(inPage)),
    )
  return { W: board.width, H: board.height, touch, drag, at, besideHand }
}

const tool = (page: Page, name: string) => page.locator(`#crgame [data-tool="${name}"]:visible`).tap()

const saved = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem("pn_replays") ?? "[]"))

/** Steps through the open replay, and gives its captions after the first. */
async function captions(page: Page): Promise<string[]> {
  await expect(page.locator("#rTitle")).toHaveText("Start")
  const said: string[] = []
  while (await page.locator("#rNext").isEnabled()) {
    await page.locator("#rNext").dispatchEvent("click")
    said.push((await page.locator("#rCaption").textContent())!.replaceAll("\u00a0", " "))
  }
  return said
}

async function fromWinCard(page: Page, stars: string): Promise<string[]> {
  await expect(page.locator("#winStars")).toHaveText(stars)
  await page.locator("#replayBtn").tap()
  return captions(page)
}

async function fromHistory(page: Page): Promise<string[]> {
  for (const id of ["crHome", "crBack1", "crBack0"]) await page.locator(`#${id}`).tap()
  await page.locator("#hub .i-play").tap()
  await page.locator(".histrow").first().tap()
  return captions(page)
}

test("colouring: fills, a line with a second hand on the page, the rubber and undo", async ({ page }) => {
  const { W, H, drag, touch } = await play(page, "colour", "boxes")
  const scale = Math.min((W - 8) / 1000, (H - 8) / 700)
  const on = (x: number, y: number): Point => [W / 2 + (x - 500) * scale, H / 2 + (y - 350) * scale]
  await drag(on(65, 115))
  await drag(on(65, 115))
  await drag(on(500, 330))
  await expect(page.locator("#crStatus")).toHaveText("Nothing to fill in just there.")
  await tool(page, "crayon")
  await touch("touchStart", on(900, 650), 1)
  await touch("touchStart", on(100, 150))
  await touch("touchEnd", on(900, 650), 1)
  await touch("touchMove", on(700, 150))
  await touch("touchEnd", on(700, 150))
  await tool(page, "eraser")
  await drag(on(110, 150), on(112, 150))
  await expect(page.locator("#crStatus")).toHaveText("Rubbed out.")
  for (const told of ["This is what it looks like in its own colours.", /^Rubber: /]) {
    await page.locator('#crTools [data-tool="peek"]').dispatchEvent("click")
    await expect(page.locator("#crStatus")).toHaveText(told)
  }
  await drag(on(110, 150))
  await tool(page, "undo")
  await page.keyboard.press("Delete")
  const pixels = (box: string) =>
    page
      .locator(`${box} canvas`)
      .first()
      .evaluate((cv: HTMLCanvasElement) => cv.toDataURL())
  const drawn = await pixels("#crBoard")
  expect(await fromHistory(page)).toEqual([
    "Box 0 is coloured in.",
    ...Array(2).fill("Drawn with the crayon."),
    "Rubbed out.",
    "Box 0 is empty again.",
    ...Array(2).fill("Undone."),
  ])
  const { pts } = (await saved(page))[0].data.acts[2].s
  expect(JSON.stringify(pts)).toMatch(
    /^\[\[(99|100)(\.\d\d?)?,[\d.]{3,6}\],\[(699|700)(\.\d\d?)?,[\d.]{3,6}\]\]$/,
  )
  await page
    .locator("#rBoard")
    .evaluate((box, size) => box.setAttribute("style", size), `flex:none;width:${W}px;height:${H}px`)
  for (const id of ["rPrev", "rNext"]) await page.locator(`#${id}`).dispatchEvent("click")
  expect((await pixels("#rBoard")) === drawn).toBe(true)
})

test("matching: by taps and by drawn lines, then again", async ({ page }) => {
  const { drag, at } = await play(page, "match", "food")
  const item = (side: number, pid: number) => at(page.locator(`[data-side="${side}"][data-pid="${pid}"]`))
  const [a, b, c, d, e, f] = await Promise.all([0, 1, 2].flatMap(pid => [item(0, pid), item(1, pid)]))
  for (const [told, ...lines] of [
    ["Now tap the one it belongs with.", [a]],
    ["Draw a line from", [a]],
    // a picture that has its pair asks for no other
    ["Right: ", [a], [d], [a], [b], [a]],
    ["Right: ", [d, c]],
  ] as const) {
    for (const line of lines) await drag(...line)
    await expect(page.locator("#crStatus")).toContainText(told)
  }
  for (const line of [[e], [e, f]]) await drag(...line)
  expect(await fromWinCard(page, "★★★")).toEqual([
    "No, those two do not belong together. Try another. (The milk ≠ The wall)",
    "Right: The milk goes with the cat",
    "Right: The wall goes with the wall",
    "Right: The cat goes with the milk",
  ])
  await page.locator("#rClose").tap()
  await page.locator("#againBtn").tap()
  await expect(page.locator("#crBoard .critem:not(.done)")).toHaveCount(6)
})

/** The way through the full-screen maze, in squares and on the board. */
async function mazeOnShow(page: Page, W: number, H: number) {
  const bar = (await page.locator("#crFsBar").boundingBox())!
  const [res, resR] = W > H ? [0, bar.width] : [bar.height, 0]
  const p = new MazePuzzle("easy", "walk", 1, crMazeDims("easy", W - 8 - resR, H - 8 - res))
  const L = crMazeLayout(W, H, p, null, res, 0, resR)
  const way = p.solution
  return {
    way,
    points: way.map(([x, y]): Point => [L.ox + (x + 0.5) * L.cell, L.oy + (y + 0.5) * L.cell]),
  }
}

test.describe("a hand that rests on the glass takes nothing from the finger that draws", () => {
  const rows = (x: number, ...ys: number[]) => ys.map(y => [0, 60, 120].map((dx): Point => [x + dx, y]))

  test("colouring", async ({ page }) => {
    const { besideHand, W, H } = await play(page, "colour", "boxes")
    await tool(page, "crayon")
    await besideHand([W - 20, H - 20], rows(40, 60, 100, 140))
    await page.evaluate(() => dispatchEvent(new Event("pagehide")))
    const lines = (await saved(page))[0].data.acts.map(({ s }: { s: { pts: Point[] } }) => s.pts.length)
    // the hand leaves its dot where it came first
    expect(lines).toEqual([1, 3, 3, 3])
  })

  test("matching", async ({ page }) => {
    const { besideHand, at } = await play(page, "match", "food")
    const item = (side: number, pid: number) => at(page.locator(`[data-side="${side}"][data-pid="${pid}"]`))
    const pairs = await Promise.all([0, 1, 2].map(pid => Promise.all([item(0, pid), item(1, pid)])))
    const lines = pairs.map(([a, b]) => [b, [(a[0] + b[0]) / 2, b[1]] as Point, a])
    await besideHand(pairs[2][0], lines)
    await fromWinCard(page, "★★★")
  })

  test("maze", async ({ page }) => {
    const { besideHand, W, H } = await play(page, "maze", "walk")
    const { points } = await mazeOnShow(page, W, H)
    const third = Math.ceil(points.length / 3)
    const parts = [0, 1, 2].map(i => points.slice(Math.max(0, i * third - 1), (i + 1) * third))
    await besideHand([W / 2, 20], parts)
    await fromWinCard(page, "★★★")
  })

  test("beads", async ({ page }) => {
    const { besideHand, W, H } = await play(page, "beads", "sq29")
    setBeadTable(await (await page.request.get("beads.json")).json())
    const L = crBeadLayout(W, H, crBoardSpec("sq29")!, true)
    const row = (r: number) => [0, 4, 9].map(c => pegCentre(L, [c, r]))
    await besideHand(pegCentre(L, [20, 20]), [row(2), row(4), row(6)])
    await tool(page, "save")
    expect((await fromHistory(page)).at(-1)).toContain("Beads: 31")
  })

  test("jigsaw", async ({ page }) => {
    const { besideHand, at, W, H } = await play(page, "jigsaw", "boxes", { jig: "tiny" })
    const L = roomyLayout(W, H, { w: 1000, h: 700 }, 3, 2)
    const [hand, ...drags] = await Promise.all(
      cutShapes(L.bw, L.bh, 3, 2, 1)
        .slice(-4)
        .map(async ({ r, c, home, size }) => {
          const from = await at(page.locator(`#crBoard [data-r="${r}"][data-c="${c}"]`))
          const to: Point = [L.bx + home[0] + size[0] / 2 + 8, L.by + home[1] + size[1] / 2 - 8]
          return [from, [to[0], from[1]] as Point, to]
        }),
    )
    await besideHand(hand[0], drags.reverse())
    await expect(page.locator("#crBoard .placed")).toHaveCount(3)
  })
})

for (const [kind, key] of [
  ["spot", "boxes"],
  ["match", "food"],
  ["maze", "walk"],
])
  test(`${kind}: the answer stays to be looked at until a tap goes on`, async ({ page }) => {
    await page.clock.install()
    const { W, H, drag } = await play(page, kind, key, { mazeFull: false })
    await tool(page, "answer")
    await page.clock.fastForward(2500)
    await expect(page.locator("#win")).toBeHidden()
    await drag([W / 2, H / 3])
    await expect(page.locator("#winStars")).toHaveText("★☆☆")
    await expect(page.locator("#winText")).toHaveText("This round now gives one star.")
    await page.locator("#againBtn").tap()
    await drag([W / 2, H / 3])
    await expect(page.locator("#win")).toBeHidden()
  })

test("maze: an arrow key, a button by key, then a fast finger from corner to corner", async ({ page }) => {
  const { W, H, drag } = await play(page, "maze", "walk")
  const { way, points } = await mazeOnShow(page, W, H)
  const arrow = (n: number) => {
    const [dx, dy] = [0, 1].map(i => way[n][i] - way[n - 1][i])
    return dx ? (dx > 0 ? "Right" : "Left") : dy > 0 ? "Down" : "Up"
  }
  await page.keyboard.press(`Arrow${arrow(1)}`)
  await page.locator(`.crdpad [data-tool="${arrow(2).toLowerCase()}"]`).press("Enter")
  const turns = points.filter(
    (_, i) => i === 2 || (i > 2 && (!way[i + 1] || way[i - 1].every((n, k) => n !== way[i + 1][k]))),
  )
  await drag(...turns)
  // two arrows are one stroke only if they come soon after each other
  expect((await fromWinCard(page, "★★★")).slice(-2)).toEqual([
    "Step 2 (size: small)",
    `Solved! ${way.length} steps, size: small, 3 stars`,
  ])
})

test("beads on the largest board: drop, pour, move, iron, and a save that fails", async ({ page }) => {
  const { W, H, drag, touch } = await play(page, "beads", "sq29")
  setBeadTable(await (await page.request.get("beads.json")).json())
  const L = crBeadLayout(W, H, crBoardSpec("sq29")!, true)
  const peg = (c: number, r: number) => pegCentre(L, [c, r])
  const bowl = L.bowls.get("B")!.slice(0, 2) as Point
  await drag(bowl, peg(5, 5))
  await touch("touchStart", peg(0, 5))
  await touch("touchStart", peg(20, 20), 1)
  await touch("touchEnd", peg(20, 20), 1)
  await touch("touchMove", peg(10, 5))
  await touch("touchEnd", peg(10, 5))
  // a stroke that begins beside the board pours from its first peg on
  await drag(peg(-1, 12), peg(1, 12))
  await tool(page, "mirror")
  await drag(bowl, peg(2, 9))
  await drag(peg(2, 9), bowl)
  await tool(page, "undo")
  await tool(page, "iron")
  await expect(page.locator("#crStatus")).toContainText("Ironed!")
  await drag(peg(1, 1))
  await expect(page.locator("#crStatus")).toContainText("ironed together")
  await page.evaluate(() => {
    const { setItem } = Storage.prototype
    Storage.prototype.setItem = function (key, text) {
      // other texts are stored at any moment
      if (key !== "pn_replays") return setItem.call(this, key, text)
      Storage.prototype.setItem = setItem
      throw new Error("full")
    }
  })
  await tool(page, "save")
  await expect(page.locator("#crStatus")).toContainText("could not be saved")
  expect(await fromHistory(page)).toEqual([
    "A bead was put on the board.  Beads: 1",
    "Beads poured out: 1.  Beads: 2",
    "Beads poured out: 1.  Beads: 3",
    "Beads poured out: 9.  Beads: 12",
    "Beads poured out: 2.  Beads: 14",
    "A bead was put on the board.  Beads: 16",
    "A bead was moved.  Beads: 14",
    "Undone.  Beads: 16",
    "Ironed! The beads melted into one piece.  Beads: 16",
  ])
})

test("beads: the line tells what has become of the board", async ({ page }) => {
  const table = { ...beadTable(), boards: { heart: { w: 2, h: 1, pattern: true, rows: ["RR"] } } }
  await page.route("**/beads.json", route => route.fulfill({ json: table }))
  const { W, H, drag } = await play(page, "beads", "heart")
  setBeadTable(table)
  const L = crBeadLayout(W, H, crBoardSpec("heart")!, true)
  const [first, second] = [0, 1].map(c => pegCentre(L, [c, 0]))
  const [copy, done] = ["Copy the pattern", "just like the pattern"]
  for (const [step, told] of [
    ["iron", "Put some beads on the board first"],
    [[first], copy],
    [[second], done],
    ["undo", copy],
    ["redo", done],
    [[first, L.bowls.get("R")!.slice(0, 2) as Point], "Back in the bowl"],
    ["undo", done],
    ["clear", copy],
  ] as const) {
    await (typeof step === "string" ? tool(page, step) : drag(...step))
    await expect(page.locator("#crStatus")).toContainText(told)
  }
})

test("work is saved when the page is hidden, each time in its own place", async ({ page }) => {
  const { W, H, drag } = await play(page, "beads", "sq10")
  const hide = () => page.evaluate(() => dispatchEvent(new Event("pagehide")))
  const steps = async () =>
    (await saved(page)).map(({ summary }: { summary: { steps: number } }) => summary.steps)
  const press = async (...names: string[]) => {
    for (const name of names) await page.locator(`#crTools [data-tool="${name}"]`).dispatchEvent("click")
  }
  await drag([W / 2, H / 3])
  await press("undo", "redo", "undo", "redo")
  await hide()
  expect(await steps()).toEqual([5])
  await press("undo", "redo", "save", "save", "undo")
  await hide()
  expect(await steps()).toEqual([8, 7])
  await press("redo")
  for (const id of ["crHome", "crBack1"]) await page.locator(`#${id}`).tap()
  expect(await steps()).toEqual([9, 7])

  await page.locator('#crModes [data-key="colour"]').tap()
  await page.locator('#crList [data-key="boxes"]').tap()
  await tool(page, "crayon")
  for (const x of [100, 150, 200]) await drag([x, 100])
  await hide()
  await press("undo")
  await page.reload()
  expect(await steps()).toEqual([4, 9, 7])

  // games push out neither what was left nor, above all, what was saved by a tap
  await page.evaluate(
    list => {
      const game = (_: unknown, i: number) => ({
        game: "memory",
        when: String(i),
        title: "Memory",
        summary: { steps: i },
      })
      localStorage.setItem("pn_replays", JSON.stringify([...Array.from({ length: 12 }, game), ...list]))
    },
    await saved(page),
  )
  await page.locator("#tileCr").tap()
  await page.locator('#crModes [data-key="spot"]').tap()
  await page.locator('#crList [data-key="boxes"]').tap()
  await tool(page, "answer")
  await expect.poll(async () => (await steps()).slice(1)).toEqual([...Array(11).keys(), 4, 9, 7])
})

test.describe("on a tablet held sideways", () => {
  test.use({ viewport: SIZES["tablet sideways"] })

  test("spot: finds in either picture, a miss and hints", async ({ page }) => {
    const { drag, at } = await play(page, "spot", "boxes")
    const tapBox = async (i: number) =>
      drag(await at(page.locator(".crspot").nth(i % 2), 0.1 + 0.2 * (i % 5), (i < 5 ? 150 : 500) / 700))
    await page.evaluate(() => {
      const { now } = performance
      const look = () => document.dispatchEvent(new Event("visibilitychange"))
      Object.defineProperty(document, "hidden", { value: true, configurable: true })
      look()
      performance.now = () => now() + 9e6
      Reflect.deleteProperty(document, "hidden")
      look()
    })
    for (const i of [4, 1, 1]) await tapBox(i)
    await expect(page.locator("#crStatus")).toHaveText(/Found 1 of 5 {3}Misses 1 {3}Time \d\d?:/)
    for (const _ of [1, 2]) await tool(page, "hint")
    for (const i of [2, 3, 7, 8]) await tapBox(i)
    const said = await fromWinCard(page, "★★☆")
    expect([said.length, said[0], said[7]]).toEqual([
      8,
      "Not there - look again.",
      "Box 8 is missing in one of the pictures",
    ])
    await expect(page.locator("#rBoard .crrings g")).toHaveCount(10)
  })

  test("jigsaw: cut again, laid, and left by one step back", async ({ page }) => {
    const { W, H, drag, at } = await play(page, "jigsaw", "boxes", { jig: "tiny" })
    await tool(page, "scissors")
    await tool(page, "picture")
    const L = roomyLayout(W, H, { w: 1000, h: 700 }, 3, 2)
    const lay = async ({ r, c, home, size }: ReturnType<typeof cutShapes>[number]) => {
      const from = await at(page.locator(`#crBoard [data-r="${r}"][data-c="${c}"]`))
      await drag(from, [L.bx + home[0] + size[0] / 2 + 8, L.by + home[1] + size[1] / 2 - 8])
    }
    const [first, ...others] = cutShapes(L.bw, L.bh, 3, 2, 1).reverse()
    for (const [answer, left] of [
      ["Cut it up again", 0],
      ["Go on", 1],
    ] as const) {
      await lay(first)
      await tool(page, "scissors")
      await page.locator("#askDlg").getByRole("button", { name: answer }).tap()
      await expect(page.locator("#crBoard .placed")).toHaveCount(left)
    }
    // left by a slip, it lies there again
    await page.locator("#crHome").tap()
    await page.locator('#crList [data-key="boxes"]').tap()
    await expect(page.locator("#crBoard .placed")).toHaveCount(1)
    for (const piece of others) await lay(piece)
    expect((await fromWinCard(page, "🏆")).at(-1)).toBe("There it goes!  6 of 6 pieces")
    await expect(page.locator("#rBoard .placed")).toHaveCount(6)
    await page.locator("#rClose").tap()
    await page.locator("#homeBtn").tap()
    await expect(page.locator("#crpick")).toBeVisible()
  })
})

for (const [kind, key] of [
  ["colour", "boxes"],
  ["beads", "bear"],
  ["maze", "*"],
])
  test(`${kind} stays in sight when the device is turned`, async ({ page }) => {
    await play(page, kind, key, { mazeFull: false })
    await expectFits(page, "#crBoard canvas, #crStatus")
    await turn(page, SIZES["tablet sideways"])
    const width = (what: string) => page.locator(what).evaluate(one => one.clientWidth)
    expect(await width("#crBoard canvas >> nth=0")).toBe(await width("#crBoard"))
  })

test("an installed pack shows up and goes again; leaving at once starts nothing", async ({ page }) => {
  const look = async (count: number) => {
    await page.locator("#setClose").tap()
    await page.locator("#tileCr").tap()
    await page.locator('#crModes [data-key="colour"]').tap()
    await expect(page.locator("#crList .theme").first()).toBeVisible()
    await expect(page.locator("#crList .theme", { hasText: "Boxes" })).toHaveCount(count)
  }
  await openHub(page, { ui: "en" })
  await expect(page.locator("#tileCr canvas")).toBeVisible()
  await page.locator("#hubGear").tap()
  const buffer = Buffer.from(JSON.stringify(samplePack()))
  await page.locator("#packFile").setInputFiles({ name: "boxes.json", mimeType: "application/json", buffer })
  await page.locator("#instGo").tap()
  await expect(page.locator("#instBody")).toContainText("Done!")
  await page.locator("#instCancel").tap()
  await look(1)
  await page.evaluate(() => {
    document.querySelector<HTMLElement>("#crList .theme")!.click()
    dispatchEvent(new Event("resize"))
    for (const key of ["Delete", "ArrowUp"]) document.dispatchEvent(new KeyboardEvent("keydown", { key }))
    history.go(-3)
  })
  await page.locator("#hubGear").tap()
  await page.locator(".instrow .chip").tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator("#installedList")).toBeEmpty()
  await look(0)
})
