import { S } from "../shell/settings.ts"
import type { AzRequest } from "./rules.ts"
import { AZ } from "./state.ts"

/** A person's pending request of that kind, or null. */
export function azHumanReq<K extends AzRequest["kind"]>(kind: K): (AzRequest & { kind: K }) | null {
  const request = AZ.g?.pending()
  if (!request || request.kind !== kind || request.player === null) return null
  return AZ.g!.types[request.player] === "human" ? (request as AzRequest & { kind: K }) : null
}

/** The first seat of a person, or -1. */
export const azHumanIndex = (): number => AZ.g?.types.indexOf("human") ?? -1

/** Every tile is taken, and a person starts the tiling. */
export const azTileWaits = (): boolean => AZ.g?.phase === "tile" && S.az.round_wait && azHumanIndex() >= 0

export function azComputerWanted(): boolean {
  const request = AZ.g?.pending()
  if (!request) return false
  return request.player === null ? !azTileWaits() : AZ.g!.types[request.player] === "computer"
}

export const lastOfPerson = () => AZ.undo.findLastIndex(({ human }) => human)

export const azCanUndo = (): boolean => lastOfPerson() >= 0
