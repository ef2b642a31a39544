import { t, tf } from "../shell/texts.ts"
import type { RdEvent, RdGame, RdGuppy } from "./rules.ts"
import type { RdTurn } from "./saved.ts"

export const rdFill = tf

export const rdName = (seat: number): string => t(`rd_c${seat}`)

export const rdLabel = (g: RdGuppy): string => `${rdName(g.owner)} (${t(`rd_s${g.size}`)})`

function sentence(event: RdEvent, label: (gid: number) => string): string {
  switch (event.t) {
    case "move":
    case "beach":
      return rdFill(`rd_${event.t}`, { g: label(event.g), to: event.to })
    case "gulp":
    case "spared":
      return rdFill(`rd_${event.t}`, { a: label(event.eater), b: label(event.victim) })
    case "swimoff":
    case "shake": {
      const key = event.t === "shake" && event.freed.length === 1 ? "shake_single" : event.t
      return rdFill(`rd_${key}`, { g: label(event.g), list: event.freed.map(label).join(", ") })
    }
    case "shove":
      return rdFill(event.atStart ? "rd_shove_start" : "rd_shove", { g: label(event.g), to: event.to })
    case "rescueCall":
      return rdFill("rd_rescue", { who: rdName(event.p) })
    case "washed":
      return rdFill("rd_washed", { g: label(event.g) })
    default:
      return rdFill(`rd_${event.t.toLowerCase()}`, event)
  }
}

export const rdDescribe = (events: readonly RdEvent[], game: RdGame): string =>
  events.map(event => sentence(event, gid => rdLabel(game.guppy(gid)))).join(" ")

/** A whole turn in words. */
export function rdTurnText({ p, face, gid }: RdTurn, events: readonly RdEvent[], game: RdGame): string {
  const happened = rdDescribe(events, game)
  if (face === "RESCUE") return happened
  const key = face === "WAVE" ? "rd_spun_wave" : gid === null ? "rd_nomove" : "rd_spun"
  return `${rdFill(key, { who: rdName(p), v: face })} ${happened}`.trim()
}
