import { S } from "../../shell/settings.ts"
import { bigButton } from "../../shell/widgets.ts"
import { FEED, nativeJson, nativeSays, nativeTry, type Progress, xvfCall } from "../native.ts"
import { xvButtonRow, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { failureLine } from "../shelf/import.ts"
import { xvRenderHome } from "../shelf/shelf.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, shaped } from "./answers.ts"
import { addMessage, inSight, pasteButton, xvdrInput } from "./parts.ts"
import { Run } from "./run.ts"

/* The invitation, kept by the native side as "the code", and what all sheets behind it share. */

export const XVDR = new Run(FEED)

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

export const checkCode = async (): Promise<Code> => shaped(CODE, await xvfCall("dropCheck"))

const REASONS = [
  "used up",
  "expired",
  "taken back",
  "wrong invitation",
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

export const reasonOf = (error: unknown): string => xvdrWhy(failureLine(error))

export const failed = (error: unknown): string => xvt("drop.err", { why: reasonOf(error) })

/** For failures that are about somebody else's invitation, where the reasons' sentences would mislead. */
export const failedPlainly = (error: unknown): string => xvt("drop.err", { why: failureLine(error) })

export function xvdrDate(seconds: number): string {
  const date = new Date(seconds * 1000)
  return seconds && !Number.isNaN(date.getTime()) ? date.toLocaleDateString(S.ui || undefined) : ""
}

/** The values of a listed book's second line. */
export const bookFacts = ({ pages, size, from, at }: Listed) => ({
  pages,
  mb: megabytes(size),
  from,
  date: xvdrDate(at),
})

/** Starts telling how far a book has come. */
export function gettingInto(message: HTMLElement, { title }: { title: string }): Progress {
  const tell = (p: number) => (message.textContent = xvt("drop.inbox.getting", { title, p }))
  tell(0)
  return tell
}

/** Changes something on the server, then shows the list anew. */
export async function change(
  message: HTMLElement,
  [call, ...args]: string[],
  anew: () => void,
  tell = failed,
): Promise<void> {
  try {
    await xvfCall(call, args)
    if (inSight(message)) anew()
  } catch (error) {
    message.textContent = tell(error)
  }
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
        const { owner } = await xvfCall("dropAccept", [field.value])
        xvRenderHome()
        if (inSight(body)) (owner === true ? SHEETS.inbox : then)()
      } catch (error) {
        say(failed(error))
        check.disabled = false
      }
    })
    xvButtonRow(body, pasteButton(field, say), check)
  })
}

/** Opens a sheet that needs a code, and asks for one first when none is stored. */
export function withCode(open: () => void): void {
  if (xvdrMine().has) open()
  else xvdrPasteSheet(open)
}

export function useAnotherCode(then: () => void): void {
  nativeTry("dropForget")
  xvRenderHome()
  xvdrPasteSheet(then)
}
