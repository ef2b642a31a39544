import { own } from "../kit/records.ts"
import { DATA } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import type { CompList, CompLists } from "./list.ts"

const content: typeof DATA & { comp?: CompLists } = DATA

export function compStore(found: Record<string, unknown> = {}): void {
  content.comp = found as CompLists
}

/** A game's list in the menu language, else in English. */
export function compData(gid: string): CompList | undefined {
  const lists = own(content.comp, gid)
  return lists?.[S.ui] ?? lists?.en
}
