import { change } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { dateLocale } from "../../shell/texts.ts"
import { bigButton } from "../../shell/widgets.ts"
import { FEED, nativeJson, nativeSays, nativeTry, type Progress, xvfCall } from "../native.ts"
import { inSight, tellLate, tellResult, xvButtonRow, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { failureLine } from "../shelf/import.ts"
import { xvRenderHome } from "../shelf/shelf.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, shaped } from "./answers.ts"
import { addMessage, askFirst, messageOf, pasteButton, withCard, xvdrInput } from "./parts.ts"
import { Run } from "./run.ts"

/* The invitation, kept by the native side as "the code", and what all sheets behind it share. */

/** The sending that was started last. */
export const XVDR = { run: undefined as Run | undefined }

/** The library's books that are new or changed for this phone, and when it last looked. */
export const XVDN = { rows: null as Listed[] | null, at: 0, run: undefined as Run | undefined }

/** Another code may see other books. */
export const forgetNews = () => change(XVDN, { rows: null, at: 0 })

/** The sheets lead to one another in a ring; these two are reached through here. */
export const SHEETS = { inbox: () => {}, code: () => {} }

export const LEVELS = ["guest", "family", "owner"]

export const levelText = (level: string): string =>
  xvt(`code.role.${LEVELS.includes(level) ? level : "family"}`)

export const xvdrAvailable = (): boolean => nativeSays("dropAvailable")

export const xvdrMine = () => shaped({ has: false, owner: false }, nativeJson("dropMine"))

/** `left` is the number of books still allowed, -1 for any; the limits are in MB, what was used in bytes. */
const CODE = { name: "?", left: -1, exp: 0, role: "family", up_mb: 0, down_mb: 0, up_used: 0, down_used: 0 }

export type Code = typeof CODE

export const checkCode = async (): Promise<Code> => shaped(CODE, await FEED.ask("dropCheck"))

/** Whoever is told one of these must ask for a new invitation. */
const SPENT = ["used up", "expired", "taken back", "wrong invitation"]

const REASONS = [
  ...SPENT,
  "too big",
  "inbox is full",
  "not a book",
  "bad invitation text",
  "no invitation",
  "monthly limit",
]

export function xvdrWhy(message: string): string {
  const reason = REASONS.find(one => message.includes(one))
  return reason ? xvt(`drop.why.${reason}`) : message
}

export const isSpent = (error: unknown): boolean => SPENT.some(one => errorText(error).includes(one))

export const reasonOf = (error: unknown): string => xvdrWhy(failureLine(error))

export const failed = (error: unknown): string => xvt("drop.err", { why: reasonOf(error) })

/** For failures that are about somebody else's invitation, where the reasons' sentences would mislead. */
export const failedPlainly = (error: unknown): string => xvt("drop.err", { why: failureLine(error) })

export function xvdrDate(seconds: number): string {
  const date = new Date(seconds * 1000)
  return seconds && !Number.isNaN(date.getTime()) ? date.toLocaleDateString(dateLocale()) : ""
}

/** The values of a listed book's second line. */
export const bookFacts = ({ pages, size, from, at }: Listed) => ({
  pages,
  mb: megabytes(size),
  from,
  date: xvdrDate(at),
})

export const getting = (title: string, p = 0): string => xvt("drop.inbox.getting", { title, p })

/** Tells what has come of a listed book. Away from its list, a failure must say what it is about. */
function tellOf(
  { id, title }: { id: string; title: string },
  message: HTMLElement,
  text: string,
  failure = true,
) {
  const line = messageOf(id, message)
  tellResult(line, failure && !inSight(line) ? `${title}: ${text}` : text)
}

/** Fetches one listed book. */
export async function fetchOne(
  book: Listed,
  message: HTMLElement,
  work: (run: Run, progress: Progress) => Promise<string>,
): Promise<void> {
  const run = new Run(FEED)
  run.say(getting(book.title))
  message.textContent = ""
  const fetching = () => work(run, p => run.say(getting(book.title, p)))
  await withCard(book.id, () =>
    run.during(fetching).then(
      line => tellOf(book, message, line, false),
      error => tellOf(book, message, run.stop ? xvt("drive.cancelled") : failed(error)),
    ),
  )
}

/** Nearly every change is answered by then, or its answer is lost. */
const PATIENCE_MS = 120_000

const noAnswer = (): Promise<never> =>
  new Promise((_, fail) => setTimeout(() => fail(new Error("no answer")), PATIENCE_MS))

/** Changes something on the server, then shows the list anew. `what` is the key of the pressed chip's text. */
export async function changeListed(
  card: { id: string; title: string },
  what: string,
  message: HTMLElement,
  [call, ...args]: string[],
  anew: (note?: string) => void,
  tell = failed,
): Promise<void> {
  const run = new Run()
  run.say(`${card.title}: ${xvt(what)}\u00a0...`)
  message.textContent = ""
  let failure: unknown
  const seen = await withCard(card.id, () =>
    run
      .during(() => Promise.race([xvfCall(call, args), noAnswer()]))
      .catch(error => {
        failure = error
      }),
  )
  // a stop that was meant for a transfer ends a change too, before or after it was made
  const unsure = !!failure && ["no answer", "cancelled"].includes(errorText(failure))
  if (failure && !unsure) return tellOf(card, message, tell(failure))
  const note = unsure ? xvt("drop.unsure") : ""
  if (seen) anew(note)
  else if (note) tellLate([`${card.title}: ${note}`])
}

export function xvdrPasteSheet(then: () => void): void {
  xvOpenSheet(xvt("drop.title"), body => {
    xvParagraph(body, xvt("drop.paste.intro"))
    const field = xvdrInput(body, xvt("drop.paste.hint"))
    const message = addMessage(body)
    const say = (text: string) => (message.textContent = text)
    const check = bigButton(xvt("drop.check"), "start", async () => {
      check.disabled = true
      say(xvt("drop.checking"))
      try {
        const { owner } = await FEED.ask("dropAccept", [field.value])
        forgetNews()
        xvRenderHome()
        if (inSight(body)) (owner === true ? SHEETS.inbox : then)()
      } catch (error) {
        tellResult(message, failed(error), xvt("drop.title"))
        check.disabled = false
      }
    })
    xvButtonRow(body, pasteButton(field, say), check)
  })
}

/** The page doesn't keep the code's text, so it can't give it back: it asks before the code is forgotten. */
export function useAnotherCode(then: () => void): void {
  const forget = () => {
    nativeTry("dropForget")
    xvRenderHome()
    xvdrPasteSheet(then)
  }
  askFirst(xvt("drop.forgetask"), ["drop.forget", forget])
}

/** Opens a sheet that needs a code, and asks for one first when none is stored. */
export function withCode(open: () => void): void {
  if (xvdrMine().has) open()
  else xvdrPasteSheet(open)
}
