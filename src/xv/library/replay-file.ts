import { parseForeign } from "../../kit/json.ts"
import { isRecord, isText } from "../../kit/records.ts"
import type { ReplayEntry } from "../../shell/activity.ts"

/* A sent replay (".pnreplay") is JSON: the mark `pnreplay`, when it was `made`, and the history's `entry`. */

const LARGEST = 5 * 1048576

export function sbFileName({ game, when }: Pick<ReplayEntry, "game" | "when">): string {
  const date = new Date(when)
  const stamp = Number.isNaN(date.getTime())
    ? Date.now()
    : date.toISOString().slice(0, 16).replace(/[-:T]/g, "")
  return `${(game || "game").replace(/[^A-Za-z0-9]/g, "")}-${stamp}.pnreplay`
}

export const sbBlob = (entry: ReplayEntry): Blob =>
  new Blob([JSON.stringify({ pnreplay: 1, made: new Date().toISOString(), entry })], {
    type: "application/json",
  })

/** The file comes from a stranger; its game checks the data. */
export async function readSentReplay(file: Blob): Promise<ReplayEntry | null> {
  if (file.size > LARGEST) return null
  // reading a text drops its byte-order mark
  const sent: unknown = await file
    .text()
    .then(parseForeign)
    .catch(() => null)
  const entry = isRecord(sent) && sent.pnreplay === 1 && sent.entry
  return isRecord(entry) && isText(entry.game) && entry.game && entry.data
    ? (entry as unknown as ReplayEntry)
    : null
}
