import { expect, openHub, type Page } from "./page.ts"

/* Steps that the journeys of the books share. */

/** Opens the shelf, with these built-in books only and these settings of the player. */
export async function openShelf(
  page: Page,
  { builtIn = [] as object[], settings = {}, ui = "en" } = {},
): Promise<void> {
  await page.route("**/xv/index.json", route => route.fulfill({ json: { books: builtIn } }))
  await page.route("**/xv/pool.json", route => route.fulfill({ json: {} }))
  await page.emulateMedia({ reducedMotion: "reduce" })
  await openHub(page, { ui, xv: settings })
  await page.locator("#tileXv").tap()
  await expect(page.locator("#xvhome")).toBeVisible()
}

export async function addFiles(page: Page, files: Record<string, Buffer>): Promise<void> {
  const picker = page.waitForEvent("filechooser")
  await page.locator("#xvImport").tap()
  const chosen = Object.entries(files).map(([name, buffer]) => ({
    name,
    buffer,
    mimeType: "application/zip",
  }))
  await (await picker).setFiles(chosen)
}

export const sheet = (page: Page) => page.locator("#xvDlg:not(.hidden) #xvDlgBody")

/** Closes the shared sheet, once it says this. */
export async function closeSheet(page: Page, says = ""): Promise<void> {
  await expect(sheet(page)).toContainText(says)
  await page.locator("#xvDlg [data-closes]").tap()
}

/** Answers the question before a book is replaced, once it says this. */
export async function answerReplace(
  page: Page,
  answer: "Replace" | "Keep mine",
  says: string,
): Promise<void> {
  const question = page.locator("#xvRepDlg:not(.hidden)")
  await expect(question).toContainText(says)
  await question.getByRole("button", { name: answer }).tap()
}

export const bookTile = (page: Page, id: string) => page.locator(`.xvbook[data-id="${id}"]`)

export const storedSettings = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem("pn_memory_settings")!).xv)
