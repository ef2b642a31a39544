/** What the journeys of all card games share. */
import { expect, expectFits, fastClock, openHub, type Page } from "./page.ts"

/** From the hub through the lobby to the table, in English, against easy computers. */
export async function startCardGame(
  page: Page,
  gid: string,
  settings: Record<string, unknown> = {},
  { fast = true, inLobby }: { fast?: boolean; inLobby?(): Promise<void> } = {},
): Promise<void> {
  if (fast) await fastClock(page)
  await openHub(page, { ui: "en", sfx: false, cg: { speed: 0, difficulty: "easy", ...settings } })
  await page.locator("#tileCg").tap()
  await page.locator(`.cgtile[data-game="${gid}"]`).tap()
  await inLobby?.()
  await page.locator("#cglobby .start").tap()
  await expect(page.locator("#cgwin")).toBeVisible()
}

export interface Player {
  /** Selectors, in order: the first that shows an enabled thing is tapped before all the usual ones. */
  prefer?: string[]
  /** Makes the person's move where tapping around would never find it; tells whether it made one. */
  move?(): Promise<boolean>
  /** Taps by finger are slow; a script's clicks take a long match to its end in seconds. */
  clicks?: boolean
}

type Until = "deal" | "match"

/** Runs in the page: waits for the person's turn and tells where he taps, or clicks there up to `clicks` times. */
async function nextTap([until, prefer, clicks]: [Until, string[], number]) {
  const all = (selector: string) =>
    [...document.querySelectorAll<HTMLElement>(selector)].filter(
      one => one.checkVisibility() && !one.matches(":disabled"),
    )
  const memory = window as { confirmed?: string }
  const choose = (): HTMLElement | undefined => {
    const open = all("#cgDlg").length > 0
    const preferred = prefer.flatMap(all).find(one => !open || one.closest("#cgDlg"))
    if (preferred) return preferred
    if (open) return all("#cgDlg .start")[0] ?? all("#cgDlg .cgpick button")[1] ?? all("#cgDlg button")[0]
    const [go] = all("#cgBtns .go")
    if (!go) return all("#cgHand button:has(.pick)")[0] ?? all("#cgCenter .tap")[0]
    // a selection: its button is tried, and one more card is marked whenever that wasn't enough
    const state = `${go.textContent} ${all("#cgHand .sel").length} ${all("#cgHand")[0]?.textContent}`
    const tried = memory.confirmed === state
    memory.confirmed = tried ? "" : state
    const unmarked = all("#cgHand button:not(:has(.sel))")
    return (tried && unmarked[Math.floor(Math.random() * unmarked.length)]) || go
  }
  for (let waits = 0; waits < 10000; waits++) {
    if (all(until === "deal" ? ".cgfinal, .cgsum" : ".cgfinal").length > 0) return "there"
    const target = choose()
    if (target && clicks === 0) {
      target.scrollIntoView({ block: "nearest" })
      const { left, top, width, height } = target.getBoundingClientRect()
      // only the corner of a hand card is sure to show
      const inHand = !!target.closest("#cgHand")
      const [x, y] = inHand ? [left + 9, top + 18] : [left + width / 2, top + height / 2]
      if (target.contains(document.elementFromPoint(x, y))) return { x, y }
      // the table is drawn anew a moment after the window has changed
      if (waits > 1500) throw new Error(`covered: ${target.outerHTML}`)
    } else if (target) {
      target.click()
      if (--clicks === 0) return "on"
    }
    await new Promise(done => setTimeout(done, 20))
  }
  throw new Error(`nothing to tap: ${document.querySelector("#cgStatus")!.textContent}`)
}

/** Plays for the person, plainly, until a deal's summary or the match's result shows. */
export async function playUntil(
  page: Page,
  until: Until,
  { prefer = [], move, clicks }: Player = {},
): Promise<void> {
  const batch = clicks ? (move ? 1 : 50) : 0
  while (true) {
    if (await move?.()) continue
    const tap = await page.evaluate(nextTap, [until, prefer, batch] as [Until, string[], number])
    if (tap === "there") return
    if (tap !== "on") await page.touchscreen.tap(tap.x, tap.y)
  }
}

/**
 * The device drops the page while the table waits for the person. The lobby's Continue brings it back as it was,
 * though another number of players has been chosen since.
 */
export async function dropAndContinue(page: Page, gid: string, deal = 1): Promise<void> {
  const table = async () => {
    await page.locator("#cgHand .pick, #cgCenter .tap, #cgBtns .go, #cgDlg .start").first().waitFor()
    return (await page.locator("#cgwin").innerHTML()).replaceAll(' class=""', "")
  }
  const before = await table()
  await page.reload()
  await page.locator("#tileCg").tap()
  await page.locator(`.cgtile[data-game="${gid}"]`).tap()
  await page.locator("#cglobby .chip").first().tap()
  await page.getByRole("button", { name: `Continue (Deal ${deal})` }).tap()
  expect(await table()).toBe(before)
}

/** Steps an open replay to its end. */
export async function replayToEnd(page: Page): Promise<void> {
  await page.locator("#rNext").evaluate((next: HTMLButtonElement) => {
    for (let step = 0; !next.disabled && step < 20000; step++) next.click()
  })
  await expect(page.locator("#rNext")).toBeDisabled()
}

/** The hand cards of which a strip of that width is in sight and takes a tap. */
export const cardsInReach = (page: Page, strip: number): Promise<number> =>
  page.locator("#cgHand .cd").evaluateAll(
    (cards, strip) =>
      cards.filter(card => {
        const { left, top, bottom } = card.getBoundingClientRect()
        const hit = (x: number, y: number) => card.contains(document.elementFromPoint(left + x, top + y))
        return bottom <= innerHeight && hit(4, 4) && hit(strip, 34)
      }).length,
    strip,
  )

/**
 * A started game's whole journey: it fits all sizes, the first deal is played by finger, the rest to the
 * result, and the replay ends with the same scores.
 */
export async function playWholeMatch(page: Page, player: Player = {}): Promise<void> {
  await page.locator("#cgDlg.top:visible, #cgBtns .go, #cgHand .pick, #cgCenter .tap").first().waitFor()
  await expectFits(page, "#cgHand .cd")
  await playUntil(page, "deal", player)
  await playUntil(page, "match", { ...player, clicks: true })
  const scores = (box: string) => page.locator(`${box} tr:not(.foot)`).allTextContents()
  const result = await scores("#cgBoard")
  await page.getByRole("button", { name: "Replay" }).tap()
  await expect(page.locator("#rBoard .cgopp .cd").first()).toBeVisible()
  await expect(page.locator("#rBoard .cgopp .cd.back")).toHaveCount(0)
  await replayToEnd(page)
  expect(await scores("#rBoard")).toEqual(result)
}
