import { xvOpenSheet, xvParagraph } from "../sheet.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Code, checkCode, failed, isSpent, levelText, useAnotherCode, withCode } from "./drop.ts"
import { xvdrInbox } from "./inbox.ts"
import { type Action, addChips, fillList } from "./parts.ts"
import { xvdrSendSheet } from "./sending.ts"
import { xvdrLibrary } from "./shared.ts"

const traffic = (bytes: number, limit: number): string =>
  limit
    ? xvt("feed.mb", { mb: `${megabytes(bytes)}\u00a0/\u00a0${limit}` })
    : `${xvt("feed.mb", { mb: megabytes(bytes) })} (${xvt("code.nolimit")})`

function build(body: HTMLElement): void {
  const another: Action = ["drop.forget", () => useAnotherCode(xvdrCodeSheet)]
  function draw(code: Code): string {
    const [up, down] = [traffic(code.up_used, code.up_mb), traffic(code.down_used, code.down_mb)]
    xvParagraph(body, xvt("code.quota", { up, down }))
    addChips(
      body,
      ["code.library", xvdrLibrary],
      ["code.send", () => xvdrSendSheet("")],
      code.role === "owner" && ["drop.inbox.title", xvdrInbox],
      another,
    )
    return xvt("code.is", { name: code.name, level: levelText(code.role) })
  }
  function refused(error: unknown): string {
    if (isSpent(error)) addChips(body, another)
    return failed(error)
  }
  void fillList(xvParagraph(body, xvt("drop.checking")), checkCode(), draw, refused)
}

/** Whose code this is, its level and this month's traffic. */
export function xvdrCodeSheet(): void {
  withCode(() => xvOpenSheet(xvt("code.title"), build))
}
