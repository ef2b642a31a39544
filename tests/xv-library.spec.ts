import { readFileSync } from "node:fs"
import { bookFile, packFile, sampleBook, zip } from "../src/xv/fixtures.testing.ts"
import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"
import { installNative, type NativeSetup } from "./xv-native.ts"
import {
  addFiles,
  answerReplace,
  bookTile,
  closeSheet,
  openShelf,
  sheet,
  storedSettings,
} from "./xv-shelf.ts"

const book = (id: string, title = id) => bookFile(sampleBook({ id, title }))
const served = (id: string, title = id) => book(id, title).toString("base64")
const listed = (id: string, more = {}) => ({ id, title: id, pages: 4, size: 1048576, sha256: "1", ...more })

const press = (page: Page, name: string | RegExp, within = "#xvDlgBody") =>
  page.locator(within).getByRole("button", { name, exact: true }).first().tap()
const tick = (page: Page, name: string) => page.locator(".xvtick:visible", { hasText: name }).tap()
const badges = (page: Page) => page.locator(".xvbadge:visible")
const ticked = (page: Page) => page.locator(".xvtick:has(:checked) b")

const change = (page: Page, setup: NativeSetup) =>
  page.evaluate(({ answers, ...rest }) => {
    Object.assign(standIn, rest)
    Object.assign(standIn.answers, answers)
  }, setup)
const calls = (page: Page, name: string) =>
  page.evaluate(name => standIn.calls.filter(call => call[0] === name).map(call => call.slice(1)), name)
const called = (page: Page, name: string, times: number) =>
  expect.poll(async () => (await calls(page, name)).length).toBe(times)

/** The app comes back to the foreground, more than five minutes later. */
const comeBackLater = (page: Page) =>
  page.evaluate(() => {
    const { now } = Date
    Date.now = () => now() + 400_000
    document.dispatchEvent(new Event("visibilitychange"))
  })

/** The app with only those of its servers that the test names. It gives each of its last answers twice. */
async function inApp(page: Page, has: string, setup: NativeSetup = {}, clock = fastClock(page)) {
  await clock
  const without = ["feed", "packs", "drop"].filter(one => !has.includes(one)).map(one => `${one}Available`)
  await page.addInitScript(installNative, { without, twice: ["*"], ...setup })
}

const CODE = JSON.stringify({ has: true, owner: false })

test("a browser has only the Drive button, which says why it can't help", async ({ page }) => {
  await openShelf(page)
  await expect(
    page.locator("#xvFeed:visible, #xvInbox:visible, #xvFeedBadge:visible, #xvNews:visible"),
  ).toHaveCount(0)
  await page.locator("#xvDrive").tap()
  await closeSheet(page, "only works in the app")
})

test("the server's list: a badge on a metered network, a failure, a question and a cancel", async ({
  page,
}) => {
  const books = [listed("bad"), listed("Ant", { title: "<b>Ant" }), listed("cat"), listed("dog")]
  const files = { Ant: served("other", "Ant"), cat: served("cat"), dog: served("dog") }
  await inApp(page, "feed", {
    files,
    answers: { feedList: { books }, feedUnmetered: false },
    hangs: ["feedGet dog"],
  })
  await openShelf(page)
  await addFiles(page, { "cat.xvel": book("cat") })
  await closeSheet(page, "was added")
  await page.locator("#xvFeedBadge").tap()
  await expect(badges(page)).toHaveText(["new", "new", "in the app", "new"])
  await expect(ticked(page)).toHaveText(["bad", "<b>Ant", "dog"])
  await expectFits(page)
  await tick(page, "cat")
  await tick(page, "dog")
  await press(page, "Get selected (3)")
  await answerReplace(page, "Keep mine", "Replace")
  await closeSheet(
    page,
    'bad: not foundThe book "Ant" was added (4 pages).The book "cat" was kept as it was.',
  )
  await expect(bookTile(page, "ant")).toBeVisible()

  await page.locator("#xvFeed").tap()
  await expect(badges(page)).toHaveText(["new", "fetched", "in the app", "new"])
  await tick(page, "bad")
  await press(page, "Get selected (1)")
  await called(page, "feedGet", 4)
  await press(page, "Cancel")
  await expect(sheet(page)).toHaveText("Cancelled.")
  await closeSheet(page)
  await expect(page.locator("#xvFeedBadge")).toContainText("1 new")
  await change(page, { fails: { feedList: "offline" } })
  await page.locator("#xvFeed").tap()
  await closeSheet(page, "Could not read the server: offline")
})

test("books that are asked for while they come by themselves are fetched once", async ({ page }) => {
  const books = [listed("ant"), listed("bee")]
  const files = { ant: served("ant"), bee: served("bee") }
  await inApp(page, "feed", { files, answers: { feedList: { books } }, hangs: ["feedGet ant"] })
  await openShelf(page)
  await page.locator("#xvFeedBadge").tap()
  await press(page, "Get selected (2)")
  await change(page, { hangs: [] })
  await closeSheet(page, 'The book "ant" was added (4 pages).The book "bee" was added (4 pages).')
  expect(await calls(page, "feedGet")).toEqual([["ant"], ["bee"]])
})

test("books come by themselves, once, and never push one another off the shelf", async ({ page }) => {
  const books = [listed("a b"), listed("A.B"), listed("Ёж"), listed("Кот")]
  const files = Object.fromEntries(books.map(({ id }) => [id, served("own", id)]))
  // a file that is no book is fetched by itself only once
  const junk = listed("junk", { size: 3, sha256: "3" })
  books.push(junk)
  files.junk = btoa("???")
  await inApp(page, "feed", { files, answers: { feedList: { books } } })
  await page.route("**/xv/index.json", route => route.fulfill({ json: { books: [] } }))
  await openHub(page, { ui: "en" })
  await closeSheet(page, "junk: junk.xvel: this is not a Xavel file.")
  await change(page, { answers: { feedList: { books: books.with(2, listed("Ёж", { sha256: "2" })) } } })
  await page.locator("#tileXv").tap()
  await page.locator("#xvHelp0").tap()
  const before = await page.locator(".xvbook img").nth(1).getAttribute("src")
  await comeBackLater(page)
  await expect(page.locator(".xvbook img").nth(1)).not.toHaveAttribute("src", before!)
  // the news waits for the sheet that is in use
  await closeSheet(page, "Two pages or one")
  await closeSheet(page, '"Ёж" was added')
  expect((await calls(page, "feedGet")).slice(5)).toEqual([["Ёж"]])
  await expect(page.locator(".xvbook .name")).toHaveText(["a b", "Ёж", "Кот"])

  // nor does it interrupt a story
  const inHand = await page.locator(".xvbook img").first().getAttribute("src")
  await bookTile(page, "a-b").locator(".tile").tap()
  await change(page, { answers: { feedList: { books: [listed("a b", { sha256: "2" })] } } })
  await comeBackLater(page)
  await expect(page.locator(".xvbook img").first()).not.toHaveAttribute("src", inHand!)
  await page.locator("#xvNext").tap()
  await expect(sheet(page)).toHaveCount(0)
  await page.goBack()
  await closeSheet(page, '"a b" was added')
})

const bundle = (key: string) =>
  zip({ "packs/a.json": JSON.stringify({ cards: { [key]: { word: { sv: key }, prims: [] } } }) })

test("the server's packs: quietly on the bare hub, by hand in the shell's dialog", async ({ page }) => {
  const packs = [listed("Farm_Animals 2"), listed("Лес")]
  const files = {
    "Farm_Animals 2": bundle("a").toString("base64"),
    Лес: bundle("b").toString("base64"),
    junk: btoa("junk"),
  }
  await inApp(page, "packs", { files, answers: { packsList: { packs: [] } } })
  await openHub(page, { ui: "en" })
  await called(page, "packsList", 1)
  await page.locator("#hubGear").tap()
  await page.locator("#pkfBtn").tap()
  await expect(page.locator("#instBody")).toHaveText("No packs on the server yet.")
  await page.locator("#instCancel").tap()
  await change(page, { answers: { packsList: { packs } } })
  await comeBackLater(page)
  await called(page, "packsList", 3)
  await page.locator("#pkfBtn").tap()
  await expect(badges(page)).toHaveText(["new", "new"])
  expect(await calls(page, "packsGet")).toEqual([])
  await page.locator("#instCancel").tap()
  await page.locator("#setClose").tap()
  await comeBackLater(page)
  await called(page, "packsGet", 2)
  await page.locator("#hubGear").tap()
  await expect(page.locator(".instrow")).toHaveText([/^farm_animals-2 /, /^pack-\w+ /])

  const now = [listed("junk"), listed("Farm_Animals 2", { sha256: "2" }), packs[1]]
  await change(page, { answers: { packsList: { packs: now } } })
  await page.locator("#pkfBtn").tap()
  await expect(badges(page)).toHaveText(["new", "changed", "up to date"])
  await expectFits(page)
  await page.locator("#instGo").tap()
  await expect(page.locator("#instBody p")).toHaveText([
    "junk: There is nothing to install in those files.",
    "Done! Installed: Farm_Animals 2",
  ])
  await page.locator("#instCancel").tap()

  await change(page, { hangs: ["packsGet"] })
  await page.locator("#pkfBtn").tap()
  await page.locator("#instGo").tap()
  await called(page, "packsGet", 5)
  await page.locator("#instCancel").tap()
  await expect(page.locator("#instBody")).toHaveText("Stopped.")
  await page
    .locator("#packFile")
    .setInputFiles({ name: "own.zip", mimeType: "application/zip", buffer: bundle("c") })
  await page.locator("#instGo").tap()
  await expect(page.locator("#instBody")).toHaveText("Done! Installed: own")
  await called(page, "packsGet", 5)
})

test("Drive: a link, folders, a changed book, a pack, a cancel, and one file for one book", async ({
  page,
}) => {
  const entry = (id: string, name: string, mod = "May") => ({ id, name, mod })
  const entries = [
    { id: "sub", name: "More", folder: true },
    entry("c", "cat.xvel"),
    entry("d", "dog.xvel"),
    entry("p", "all.xvpack"),
  ]
  const files = { c: served("cat"), d: served("dog"), p: packFile([[sampleBook()]]).toString("base64") }
  await inApp(page, "", { files, answers: { "driveList top": { entries } }, hangs: ["driveGet d"] })
  await openShelf(page)
  await page.locator("#xvDrive").tap()
  await press(page, "Save and show the books")
  await expect(sheet(page)).toContainText("does not look like a link")
  await sheet(page).locator("input").fill("https://example.org/folders/top")
  await press(page, "Save and show the books")
  await tick(page, "More")
  await expect(sheet(page)).toContainText(/The Drive folder \/ More.*No books/s)
  await press(page, "‹ Up")
  await tick(page, "all.xvpack")
  await expect(ticked(page)).toHaveText(["all.xvpack"])
  await expectFits(page)
  await press(page, "All")
  await press(page, "Get ticked books (2)")
  await called(page, "driveGet", 2)
  await press(page, "Cancel")
  await closeSheet(page, 'The book "cat" was added (4 pages).Cancelled.')

  await change(page, {
    hangs: [],
    answers: { "driveList top": { entries: entries.with(1, entry("c", "new.xvel", "June")) } },
  })
  await page.locator("#xvDrive").tap()
  await press(page, "Replace all older (1)")
  await closeSheet(page, '"cat" was added')
  await bookTile(page, "cat").locator('[data-do="replace"]').tap()
  await press(page, /Get from Drive/)
  await expect(badges(page)).toHaveText(["fetched", "new", "pack"])
  await expect(ticked(page)).toHaveCount(0)
  await tick(page, "new.xvel")
  await tick(page, "dog.xvel")
  await press(page, "Replace with the chosen one")
  await closeSheet(page, 'The book "cat" was replaced')
  await expect(page.locator(".xvbook")).toHaveAttribute("data-id", "cat")

  // the question waits until the story is left
  await change(page, { hangs: ["driveGet c"] })
  await page.locator("#xvDrive").tap()
  await press(page, "Get ticked books (1)")
  await closeSheet(page)
  await bookTile(page, "cat").locator(".tile").tap()
  await change(page, { hangs: [] })
  await called(page, "driveClean", 5)
  await page.locator("#xvNext").tap()
  await expect(page.locator("#xvRepDlg:visible")).toHaveCount(0)
  await page.goBack()
  await answerReplace(page, "Keep mine", "Replace")
  await closeSheet(page, "was kept as it was")

  await page.locator("#xvDrive").tap()
  await tick(page, "all.xvpack")
  await press(page, "Get ticked books (1)")
  await expect(ticked(page)).toHaveCount(0)
  await expect(page.locator(".xvtick b")).toHaveText(["The cat"])
})

test("an invitation is pasted, and a stopped sending goes on with the rest", async ({ page }) => {
  await inApp(page, "drop", { answers: { dropCheck: { left: 5, exp: 1893492000, up_mb: 100 } } })
  await openShelf(page)
  await addFiles(page, { "a.xvel": book("ant"), "b.xvel": book("bee") })
  await closeSheet(page, "bee")
  await page.locator("#xvGear0").tap()
  await press(page, /^Code/)
  await press(page, "Check")
  await expect(sheet(page)).toContainText("This does not look like an invitation.")
  await page.evaluate(() =>
    Object.assign(navigator.clipboard, { readText: async () => "It is good for a year:\nan invitation\n" }),
  )
  await press(page, "Paste")
  await expect(sheet(page).locator("input")).toHaveValue("It is good for a year: an invitation")
  await press(page, "Check")
  await expect(sheet(page)).toContainText(
    "Kim's code: Family.This month: sent 0.0 / 100 MB, fetched 0.0 MB (no limit).",
  )
  await expect(page.locator("#xvDrive")).toBeHidden()
  await press(page, "Send a book")
  await expect(sheet(page)).toContainText("you can send 5 more books. It is good until 01/01/2030.")
  await tick(page, "ant")
  await tick(page, "bee")
  await expectFits(page)
  // the first upload goes through, the second one hangs
  await page.evaluate(() =>
    Object.defineProperty(standIn, "hangs", {
      get: () => (standIn.exported.length === 2 ? ["dropSend"] : []),
    }),
  )
  await press(page, "Send the 2 chosen books")
  await expect(sheet(page)).toContainText("Book 2 of 2: bee - Sending... 50 %")
  await press(page, "Cancel")
  await expect(sheet(page)).toContainText(
    "Sent 1 of 2 books. You can send the ones that are left again. Stopped.",
  )
  await change(page, { fails: { dropSend: "413 too big" } })
  await press(page, 'Send "bee"')
  await expect(sheet(page)).toContainText("It did not work: The book is too big to send.")
  await change(page, { fails: {} })
  await press(page, 'Send "bee"')
  await expect(sheet(page)).toContainText("The book is now with the receiver.")
  const sent = await page.evaluate(() =>
    standIn.exported.map(({ name, mode }) => `${mode} ${name.slice(0, 3)}`),
  )
  expect(sent).toEqual(["keep ant", "keep bee", "keep bee", "keep bee"])
  await press(page, "Use another invitation")
  await press(page, "Cancel", "#askDlg")
  await expect(page.locator("#xvNews")).toBeVisible()
  await closeSheet(page)
  await change(page, { fails: { dropCheck: "offline" } })
  await page.locator("#xvGear0").tap()
  await press(page, /^Code/)
  await expect(sheet(page)).toHaveText("It did not work: offline")
  await closeSheet(page)
  await change(page, { fails: { dropCheck: "taken back" } })
  await page.locator("#xvGear0").tap()
  await press(page, /^Code/)
  await expect(sheet(page)).toContainText("The invitation has been switched off. Ask for a new one.")
  await press(page, "Use another invitation")
  await press(page, "Use another invitation", "#askDlg")
  await closeSheet(page, "To send books you need a code")
  await expect(page.locator("#xvNews")).toBeHidden()
  await expect(page.locator("#xvDrive")).toBeVisible()
})

test("library and news: only a real import counts as seen, and a failure stops no other book", async ({
  page,
}) => {
  const books = ["cat", "bad", "dog"].map(id => listed(id, { key: id }))
  await inApp(page, "drop", {
    files: { cat: served("cat"), dog: served("dog") },
    answers: { dropMine: CODE, dropLibrary: { books } },
  })
  await openShelf(page)
  await expect(page.locator("#xvNews .on")).toContainText("3 new")
  await addFiles(page, { "cat.xvel": book("cat") })
  await closeSheet(page, "was added")
  await press(page, /Library/, "#xvNews")
  await press(page, "To my shelf")
  await answerReplace(page, "Keep mine", "Replace")
  await closeSheet(page, "was kept as it was")
  expect((await storedSettings(page)).libseen).toBeUndefined()
  await page.locator("#xvNews .on").tap()
  await press(page, "Get them all")
  await expect(sheet(page)).toContainText("It did not work: bad: not found")
  await expect(bookTile(page, "dog")).toBeVisible()
  await change(page, { files: { bad: served("bad"), cat: served("cat") } })
  await press(page, "Get them all")
  await expect(sheet(page)).toContainText("Done:")
  expect((await storedSettings(page)).libseen).toMatchObject({ bad: "1", dog: "1" })
})

test("what was changed on this phone is never replaced without a question", async ({ page }) => {
  const made = (id: string, title = id) => bookFile(sampleBook({ id, title, made: { next: 5 } }))
  const files = {
    cat: made("cat", "Old cat").toString("base64"),
    dog: made("dog", "New dog").toString("base64"),
  }
  const books = ["cat", "dog"].map(id => listed(id, { key: id }))
  await inApp(page, "drop", { files, answers: { dropMine: CODE, dropLibrary: { books } } })
  await openShelf(page)
  await addFiles(page, { "cat.xvel": made("cat"), "dog.xvel": made("dog") })
  await closeSheet(page, "dog")
  await bookTile(page, "cat").locator('[data-do="edit"]').tap()
  await page.getByLabel("Name of the book").fill("My cat")
  await page.locator("#xvmBack").tap()
  await expect(bookTile(page, "cat")).toContainText("My cat")

  await page.locator("#xvNews .on").tap()
  await press(page, "Get them all")
  await answerReplace(page, "Keep mine", "What you changed in the book on the phone is lost.")
  // it was added by hand, so it may be the only copy
  await answerReplace(page, "Replace", 'Replace the book "dog"?')
  await closeSheet(page, 'Done: 1 book fetched.\nThe book "My cat" was kept as it was.')
  await expect(page.locator(".xvbook .name")).toHaveText(["My cat", "New dog"])

  const pack = packFile([[sampleBook({ id: "cat" })], [sampleBook({ id: "dog" })]])
  await addFiles(page, { "all.xvpack": pack })
  await press(page, "All")
  await press(page, "Add ticked books (2)")
  await answerReplace(page, "Keep mine", 'Replace the book "My cat"?')
  await closeSheet(page, 'The book "My cat" was kept as it was.The book "The cat" was added')
})

test("the owner's inbox, library and invitations", async ({ page }) => {
  const id = "x/../1"
  const invites = [
    { kind: "w", id: "1", name: "Eva", used: 1 },
    { kind: "d", id: "2", name: "Old", exp: 86400 },
    { kind: "w", id: "3", name: "Off", exp: 86400, rev: true },
    { kind: "w", id: "4", name: "Full", uses: 2, used: 2 },
  ]
  const answers = {
    dropMine: JSON.stringify({ has: true, owner: true }),
    dropOwnerDoors: JSON.stringify({ web: false, drive: true }),
    dropOwnerInbox: { books: [listed(id, { title: "<i>Cat" })], folder: "strangers" },
    dropOwnerInvites: { invites },
    dropLibrary: { books: [listed("lib", { level: "family" })] },
  }
  await inApp(page, "drop", { answers, files: { [id]: served("cat") }, hangs: ["dropOwnerInbox"] })
  await openShelf(page)
  await page.locator("#xvInbox").tap()
  await press(page, "Invitations")
  await change(page, { hangs: [] })
  await expect(page.locator(".xvcard small")).toHaveText([
    "1 book sent · may send",
    /^0 of ∞ books · until .*1970 · expired/,
    /switched off/,
    "2 of 2 books · until ∞ · used up",
  ])
  await expect(page.locator(".xvcard button")).toHaveCount(1)
  await press(page, "Switch off")
  await press(page, "Switch off", "#askDlg")
  await called(page, "dropOwnerInvites", 2)
  await press(page, "Invite someone")
  await press(page, "Make the invitation")
  await expect(sheet(page)).toContainText("Write a name first.")
  await sheet(page).locator("input").fill(" Bo ")
  await press(page, "Make the invitation")
  await press(page, "Share...")
  expect((await calls(page, "dropShareText"))[0][0]).toMatch(/^Hi! .*\n\ninvitation for Bo$/)
  // a second press would make a second one
  const make = sheet(page).getByRole("button", { name: "Make the invitation" })
  await expect(make).toBeHidden()
  await sheet(page).locator("input").fill("Bob")
  await expect(make).toBeVisible()
  await closeSheet(page)

  await page.locator("#xvInbox").tap()
  await press(page, /^Save in Downloads/)
  await expect(sheet(page)).toContainText("Saved: Downloads/i-cat-1.xvel")
  await expectFits(page)
  await press(page, "Put on my shelf")
  await expect(sheet(page)).toContainText('"cat" was added')
  await press(page, "Put on my shelf")
  await answerReplace(page, "Keep mine", 'Replace the book "cat"?')
  await press(page, "Delete")
  await press(page, "Cancel", "#askDlg")
  await press(page, "Share: Guest")
  await called(page, "dropOwnerInbox", 3)
  await press(page, "Library")
  await expect(page.locator(".xvcard button")).toHaveText([
    "To my shelf",
    "Level: Guest",
    "Level: only me",
    "Remove from library",
  ])
  await change(page, { fails: { dropOwnerLibDelete: "offline" } })
  await press(page, "Remove from library")
  await press(page, "Remove from library", "#askDlg")
  await closeSheet(page, "It did not work: offline")
  await page.locator("#xvInbox").tap()
  await press(page, /Open the Drive folder/)
  const changes = await page.evaluate(() =>
    standIn.calls.filter(([name]) => /Revoke|Invite$|Approve|Delete|driveList/.test(String(name))),
  )
  expect(changes).toEqual([
    ["dropOwnerRevoke", "w", "1"],
    ["dropOwnerInvite", "d", "Bo", 0, 0],
    ["dropOwnerApprove", id, "guest"],
    ["dropOwnerLibDelete", "lib"],
    ["driveList", "strangers"],
  ])
})

const OWNER = {
  dropCheck: { role: "owner" },
  dropMine: JSON.stringify({ has: true, owner: true }),
  dropOwnerDoors: JSON.stringify({ web: true, drive: false }),
}
const underWay = (page: Page, where = "#xvDlgBody") => page.locator(`${where} .xvrun`)

test("an answer that never comes holds up nobody, and a cancel ends what waits", async ({ page }) => {
  const inbox = { books: [listed("ant"), listed("bee")] }
  await inApp(page, "drop", {
    answers: { ...OWNER, dropOwnerInbox: inbox },
    files: { ant: served("ant"), bee: served("bee") },
    never: ["dropLibrary", "dropOwnerGet ant"],
  })
  await openShelf(page)
  await addFiles(page, { "cat.xvel": book("cat") })
  await closeSheet(page, "cat")
  await page.locator("#xvInbox").tap()
  await press(page, "Put on my shelf")
  await expect(underWay(page)).toHaveText('Getting "ant"... 50 %Cancel')
  // lists don't wait, and the book's own buttons do
  await press(page, "Library")
  await press(page, "My code")
  await press(page, "Books sent to me")
  await expect(page.locator(".xvcard").nth(0).getByRole("button", { disabled: true })).toHaveCount(6)
  await expect(page.locator(".xvcard").nth(1).getByRole("button", { disabled: false })).toHaveCount(6)
  await expectFits(page)
  await closeSheet(page)

  await page.locator("#xvGear0").tap()
  await press(page, /^Code/)
  await press(page, "Send a book")
  await tick(page, "cat")
  await press(page, 'Send "cat"')
  await expect(underWay(page)).toHaveText([/^Getting the book ready/, /ant/])
  await underWay(page).first().getByRole("button").tap()
  await expect(sheet(page)).toContainText("Stopped. You can try again")
  await press(page, 'Send "cat"')
  // nor does a stopped download that says nothing more
  await underWay(page).last().getByRole("button").tap()
  await expect(sheet(page)).toContainText("The book is now with the receiver.")
  await closeSheet(page)
  await closeSheet(page, "Cancelled.")
})

test("what is under way is told when its sheet is closed, and is never started twice", async ({ page }) => {
  const answers = { dropMine: CODE, feedList: { books: [listed("ant")] }, feedUnmetered: false }
  await inApp(page, "drop feed", { answers, files: { ant: served("ant") }, hangs: ["dropSend", "feedGet"] })
  await openShelf(page)
  await addFiles(page, { "cat.xvel": book("cat") })
  await closeSheet(page, "cat")
  const openSending = async () => {
    await page.locator("#xvMake").tap()
    await press(page, /Send books/, "#xvmBody")
  }
  await openSending()
  await tick(page, "cat")
  await press(page, 'Send "cat"')
  await expect(underWay(page)).toContainText("Sending... 50 %")
  await closeSheet(page)
  await page.locator("#xvmBack").tap()
  await expect(underWay(page, "#xvMsg")).toHaveText("Sending... 50 %Cancel")
  await expectFits(page)
  await openSending()
  await expect(underWay(page)).toHaveText("Sending... 50 %Cancel")
  await expect(sheet(page).getByRole("button", { name: 'Send "cat"' })).toBeDisabled()
  await closeSheet(page)
  await page.locator("#xvmBack").tap()
  await bookTile(page, "cat").locator(".tile").tap()
  await change(page, { fails: { dropSend: "413 too big" }, hangs: ["feedGet"] })
  await called(page, "feedClean", 1)
  // a story isn't interrupted
  await page.locator("#xvNext").tap()
  await expect(sheet(page)).toHaveCount(0)
  await page.goBack()
  await closeSheet(page, "It did not work: The book is too big to send.")

  await page.locator("#xvFeedBadge").tap()
  await press(page, "Get selected (1)")
  await expect(underWay(page)).toContainText("Getting 1 of 1: ant")
  await closeSheet(page)
  await expect(underWay(page, "#xvMsg")).toContainText("Getting 1 of 1: ant")
  await page.locator("#xvFeed").tap()
  await expect(sheet(page).locator("input")).toBeDisabled()
  await press(page, "Cancel")
  await closeSheet(page, "Cancelled.")
  expect(await calls(page, "feedGet")).toHaveLength(1)
})

test("the owner's changes go out one at a time, and an invitation's text is never covered or lost", async ({
  page,
}) => {
  const answers = { ...OWNER, dropOwnerInbox: { books: [listed("ant")] } }
  const hangs = ["dropOwnerApprove", "dropOwnerGet", "dropOwnerInvite"]
  // what hangs is given up after two minutes, so these take their time
  await inApp(page, "drop", { answers, hangs, files: { ant: served("ant") } }, Promise.resolve())
  await openShelf(page)
  await page.locator("#xvInbox").tap()
  await press(page, "Share: Family")
  await expect(underWay(page)).toHaveText("ant: Share: Family ...")
  await press(page, "Refresh")
  await expect(page.locator(".xvcard").getByRole("button", { disabled: true })).toHaveCount(6)
  await change(page, { hangs: hangs.slice(1), fails: { dropOwnerApprove: "offline" } })
  await expect(sheet(page)).toContainText("It did not work: offline")
  expect(await calls(page, "dropOwnerApprove")).toEqual([["ant", "family"]])

  await press(page, "Put on my shelf")
  await press(page, "Invitations")
  await press(page, "Invite someone")
  await sheet(page).locator("input").fill("Bo")
  await press(page, "Make the invitation")
  await closeSheet(page, "Checking...")
  await change(page, { hangs: ["dropOwnerGet"] })
  await expect(sheet(page).locator("textarea")).toHaveValue(/invitation for Bo$/)
  await change(page, { hangs: [] })
  await expect(bookTile(page, "ant")).toBeAttached()
  await expect(sheet(page).locator("textarea")).toBeVisible()
  await closeSheet(page)
  await closeSheet(page, 'The book "ant" was added')
})

test("a change whose answer is lost frees its book, and the list tells what holds", async ({ page }) => {
  const answers = { ...OWNER, dropOwnerInbox: { books: [listed("ant"), listed("bee")] } }
  const setup = { answers, files: { bee: served("bee") }, never: ["dropOwnerApprove"] }
  await inApp(page, "drop", setup, page.clock.install())
  const twoMinutes = () => page.clock.fastForward(120_000)
  await openShelf(page)
  await page.locator("#xvInbox").tap()
  await press(page, "Share: Family")
  await expect(underWay(page)).toHaveText("ant: Share: Family ...")
  await twoMinutes()
  await expect(sheet(page).getByText("The server has not answered.")).toBeVisible()
  await expect(page.locator(".xvcard").getByRole("button", { disabled: true })).toHaveCount(0)
  await press(page, "Keep: only me")
  await closeSheet(page)
  await twoMinutes()
  await closeSheet(page, "ant: The server has not answered.")

  // a stop that is meant for a download may end a change as well
  await change(page, { never: [], hangs: ["dropOwnerApprove", "dropOwnerGet"] })
  await page.locator("#xvInbox").tap()
  await press(page, "Share: Family")
  await page.locator(".xvcard").nth(1).getByRole("button", { name: "Put on my shelf" }).tap()
  await press(page, "Cancel")
  await expect(sheet(page).getByText("The server has not answered.")).toBeVisible()
  expect(await calls(page, "dropOwnerInbox")).toHaveLength(4)
})

/** What the servers are asked, the buttons that lead there from the shelf, and what is told of a late answer. */
const QUESTIONS: [call: string, buttons: string, told?: string][] = [
  ["feedList", "feed.btn"],
  ["feedGet", "feed.btn feed.fetch", "import.done"],
  ["dropLibrary", "code.library"],
  ["dropLibGet", "code.library lib.shelf", "import.done"],
  ["dropOwnerLevel", "code.library lib.set.owner"],
  ["dropOwnerLibDelete", "code.library lib.del lib.del"],
  ["dropCheck", "code.library code.title"],
  ["dropOwnerInbox", "drop.inbox.btn"],
  ["dropOwnerGet", "drop.inbox.btn drop.inbox.shelf", "import.done"],
  ["dropOwnerGet", "drop.inbox.btn drop.inbox.pc", "drop.inbox.saved"],
  ["dropOwnerApprove", "drop.inbox.btn lib.approve.family"],
  ["dropOwnerDelete", "drop.inbox.btn drop.inbox.del drop.inbox.del"],
  ["dropOwnerInvites", "drop.inbox.btn drop.inv.title"],
  ["dropOwnerRevoke", "drop.inbox.btn drop.inv.title drop.inv.revoke drop.inv.revoke"],
]

test("no late answer takes over another sheet, and what it brings is told after that one", async ({
  page,
}) => {
  const texts = ["texts.json", "library/texts.xvm.json"].map(name =>
    JSON.parse(readFileSync(new URL(`../src/xv/${name}`, import.meta.url), "utf8")),
  )
  /** A text's words up to the first that is filled in, without the sign before them. */
  const words = (key: string): string =>
    Object.assign({}, ...texts)[key].ru.replace(/^[^\p{L}]+| ?[(«]?\{.*/gu, "")
  const answers = {
    ...OWNER,
    feedList: { books: [listed("ant")] },
    feedUnmetered: false,
    dropOwnerInbox: { books: [listed("bee")] },
    dropOwnerInvites: { invites: [{ kind: "w", id: "1", name: "Ева" }] },
    dropLibrary: { books: [listed("cat")] },
  }
  const files = { ant: served("ant"), bee: served("bee"), cat: served("cat") }
  await inApp(page, "drop feed", { answers, files }, Promise.resolve())
  await openShelf(page, { ui: "ru" })
  for (const [call, buttons, told] of QUESTIONS) {
    await change(page, { hangs: [call] })
    for (const [i, key] of buttons.split(" ").entries()) {
      // a name that comes twice is asked about, in a dialog above the sheet
      const sure = buttons.split(" ")[i - 1] === key
      const where = i ? page.locator(sure ? "#askDlg" : "#xvDlg") : page
      await where
        .getByRole("button", { name: words(key) })
        .last()
        .tap()
    }
    await closeSheet(page)
    await page.locator("#xvHelp0").tap()
    await change(page, { hangs: [] })
    await expect(underWay(page, "#xvMsg")).toHaveCount(0)
    await expect(page.locator("#xvDlgTitle")).toHaveText(words("help.title"))
    await closeSheet(page)
    if (told) await closeSheet(page, words(told))
    await expect(sheet(page), call).toHaveCount(0)
  }
})
