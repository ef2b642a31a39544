import { xvOpenSheet, xvParagraph } from "../sheet.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Code, checkCode, failed, levelText, useAnotherCode, withCode } from "./drop.ts"
import { xvdrInbox } from "./inbox.ts"
import { addChips, fillList } from "./parts.ts"
import { xvdrSendSheet } from "./sending.ts"
import { xvdrLibrary } from "./shared.ts"

const traffic = (bytes: number, limit: number): string =>
  limit
    ? xvt("feed.mb", { mb: `${megabytes(bytes)}\u00a0/\u00a0${limit}` })
    : `${xvt("feed.mb", { mb: megabytes(bytes) })} (${xvt("code.nolimit")})`

function build(body: HTMLElement): void {
  function draw(code: Code): string {
    const [up, down] = [traffic(code.up_used, code.up_mb), traffic(code.down_used, code.down_mb)]
    xvParagraph(body, xvt("code.quota", { up, down }))
    addChips(
      body,
      ["code.library", xvdrLibrary],
      ["code.send", () => xvdrSendSheet("")],
      code.role === "owner" && ["drop.inbox.title", xvdrInbox],
      ["drop.forget", () => useAnotherCode(xvdrCodeSheet)],
    )
    return xvt("code.is", { name: code.name, level: levelText(code.role) })
  }
  void fillList(xvParagraph(body, xvt("drop.checking")), checkCode(), draw, failed)
}

/** Whose code this is, its level and this month's traffic. */
export function xvdrCodeSheet(): void {
  withCode(() => xvOpenSheet(xvt("code.title"), build))
}
