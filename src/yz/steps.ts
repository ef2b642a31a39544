import { between, eachOf, isRecord, isText, listOf } from "../kit/records.ts"
import type { Caption } from "../shell/activity.ts"
import { oneOf, seatCount } from "../table/seats.ts"
import { type YzCard, type YzEvent, YzGame, type YzSettings, yzApplyEvent } from "./rules.ts"
import { yzCat, yzt } from "./texts.ts"
import { YZ_MOST_PLAYERS, YZ_ORDER } from "./variants.ts"

export interface YzReplay {
  settings: YzSettings
  events: YzEvent[]
}

/** The lines that are hard to get. */
export const YZ_BIG = [
  "Yatzy",
  "Maxi Yatzy",
  "Yahtzee",
  "Five of a Kind",
  "Full Straight",
  "Big Straight",
  "Large Straight",
  "Small Straight",
  "Full House",
  "Castle",
  "Tower",
]

/** So many points left on the table earn a tip. */
const TIP_MARGIN = 12

function fits(game: YzGame, event: Record<string, unknown>): boolean {
  if (game.over || event.p !== game.cur) return false
  if (event.t === "score") return isText(event.cat)
  if (event.t !== "roll") return event.t === "save" || event.t === "use"
  const { dice } = game.rules
  return eachOf(between(1, 6), dice)(event.dice) && eachOf([true, false], dice)(event.held)
}

/** Can that, which may come from a stranger's file, have been a game? */
export function yzIsReplay(data: unknown): data is YzReplay {
  if (!isRecord(data) || !isRecord(data.settings)) return false
  const { variant, names, saveMode, opt } = data.settings
  const sound = oneOf(YZ_ORDER)(variant) && typeof saveMode === "boolean" && between(0, 1)(opt)
  if (!sound || !seatCount(names, [1, YZ_MOST_PLAYERS])) return false
  const game = new YzGame(data.settings as unknown as YzSettings)
  return !!listOf(data.events, isRecord)?.every(
    event => fits(game, event) && yzApplyEvent(game, event as YzEvent),
  )
}

/** What the mover had just before a step. */
export interface YzSnapshot {
  /** By line, what could be written. */
  possible: Record<string, number>
  dice: number[]
  card: YzCard
}

export function yzGameAt({ settings, events }: YzReplay, n: number): [game: YzGame, before: YzSnapshot] {
  const game = new YzGame(settings)
  for (let i = 0; i < n - 1; i++) yzApplyEvent(game, events[i])
  const allowed = Object.entries(game.possible() ?? {}).filter(([cat]) => !game.refusal(cat))
  const before = {
    possible: Object.fromEntries(allowed),
    dice: [...game.dice],
    card: structuredClone(game.card()),
  }
  if (n > 0) yzApplyEvent(game, events[n - 1])
  return [game, before]
}

function verdict(cat: string, { possible }: YzSnapshot): Caption | null {
  const s = possible[cat]
  const others = Object.entries(possible).filter(([other]) => other !== cat)
  const [best, n] = others.sort((a, b) => b[1] - a[1])[0] ?? ["", 0]
  const tip = (key: string) => ({ text: yzt(key, { best: yzCat(best), n }), kind: "tip" })
  if (s === 0 && n > 0) return tip("yz_tip_zero")
  if (cat !== "Chance" && n - s >= TIP_MARGIN) return tip("yz_tip_low")
  return s > 0 && YZ_BIG.includes(cat) ? { text: yzt("yz_good_big"), kind: "memory" } : null
}

function stepCaption(events: readonly YzEvent[], game: YzGame, before: YzSnapshot): Caption {
  const event = events.at(-1)!
  const name = game.names[event.p]
  if (event.t === "roll") {
    const turn = events.slice(events.findLastIndex(({ t }) => t === "score") + 1)
    const k = turn.filter(({ t }) => t === "roll").length
    const held = event.dice.filter((_, i) => event.held[i]).join(" ")
    return {
      text:
        yzt("yz_rp_roll", { name, dice: event.dice.join(" "), k }) + (held && yzt("yz_rp_held", { held })),
    }
  }
  if (event.t !== "score") return { text: yzt(`yz_rp_${event.t}`, { name }) }
  const written = yzt("yz_rp_score", { name, s: before.possible[event.cat], cat: yzCat(event.cat) })
  const judged = verdict(event.cat, before)
  const bonus = game.cards[event.p].bonus.used && !before.card.bonus.used
  const text = [written, judged?.text, bonus && yzt("yz_good_bonus")].filter(Boolean).join(" ")
  return { text, kind: bonus ? "memory" : judged?.kind }
}

export function yzReplayCaption({ events }: YzReplay, n: number, game: YzGame, before: YzSnapshot): Caption {
  if (n === 0) return { text: yzt("yz_rp_start"), kind: "" }
  const { text, kind = "" } = stepCaption(events.slice(0, n), game, before)
  if (n < events.length) return { text, kind }
  const totals = game.names.map((name, p) => yzt("yz_rp_final", { name, n: game.total(p) }))
  return { text: `${text}  ·  ${totals.join(" ")}`, kind: game.over && kind !== "tip" ? "memory" : kind }
}
