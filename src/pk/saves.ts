import { isRecord } from "../kit/records.ts"
import { gameKey, readStored, writeStored } from "../kit/stored.ts"
import { replaySave } from "../shell/replay.ts"
import { replayEntry } from "../table/replay.ts"
import { PKUI } from "./state.ts"
import { pkt, pkVariantName } from "./texts.ts"

export const SAVE_KEY = gameKey("pk")

export function pkSave(): void {
  if (PKUI.g) writeStored(SAVE_KEY, { snap: PKUI.g.snapshot(), when: Date.now() })
}

export function storedRecord(key: string): Record<string, unknown> | null {
  const record = readStored(key)
  return isRecord(record) ? record : null
}

export const pkLoadSave = () => storedRecord(SAVE_KEY)

/** Hands the finished hand to the history, unless hardly anything happened in it. */
export function pkSaveReplay(): void {
  const { g } = PKUI
  if (!g || g.journal.length < 2) return
  const people = g.players.filter(player => !player.ai)
  const title = `${pkt("poker")} · ${pkVariantName(g.vid)} · ${pkt("lbl_hand_no", { n: g.hand_no })}`
  const summary = {
    steps: g.journal.length,
    hand: g.hand_no,
    vid: g.vid,
    names: people.map(({ name }) => name),
    net: people.map(({ idx, chips }) => chips - g.start_chips[idx]),
  }
  replaySave({ ...replayEntry("pk", title, summary, { snap: g.snapshot() }), hand: true })
}
