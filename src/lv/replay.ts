import { grade } from "../journal/grade.ts"
import { RangedRng } from "../journal/source.ts"
import { walkJournal } from "../journal/walk.ts"
import { html } from "../kit/markup.ts"
import { isRecord, listOf } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { captionOf, framePlayer } from "../table/replay.ts"
import { isName } from "../table/seats.ts"
import { answer, LV_RULES, type LvAct, lvSettle } from "./acts.ts"
import { LvBrain } from "./ai.ts"
import { LV_MAX_SEATS, LV_SLOT_INDEX } from "./box.ts"
import { type LvView, lvPlayersHtml, lvTableHtml, lvView, rollHtml } from "./draw.ts"
import { lvMoney } from "./money.ts"
import type { LvGame } from "./rules.ts"
import { lvLogText, lvPlayerName, lvt } from "./texts.ts"

/** What the normal computer thinks of a placement, before it is made. */
export function lvTip(game: LvGame, seat: number, value: number, toSlot = false): Caption | null {
  const player = game.players[seat]
  const { skill } = player
  player.skill = "normal"
  const brain = new LvBrain(game, seat)
  player.skill = skill
  const found = grade(
    brain.moves(),
    ([idx, face]) => face === value && (idx === LV_SLOT_INDEX) === toSlot,
    ([idx, , dice]) => brain._judge(idx, dice),
    { good: 0.5, better: 15 },
  )
  if (!found || found.kind === "between") return null
  if (found.kind === "good") return { text: lvt("lv_tip_good"), kind: "memory" }
  const [idx, face] = found.best
  const where = lvt(idx === LV_SLOT_INDEX ? "slot_value" : "casino_n", face)
  return { text: lvt("lv_tip_best", where, lvMoney(Math.round(found.more))), kind: "tip" }
}

/** The table after a step, and what there is to say of it. */
export interface LvFrame {
  readonly view: LvView
  readonly logs: string[]
  readonly rolled?: string
  /** An answer that changes nothing on the table, and so leaves no line in the log. */
  readonly quiet?: string
  readonly tip?: Caption | null
}

type Said = Partial<Record<"rolled" | "quiet", () => string>> & { tip?: () => Caption | null }

/**
 * The start, and a frame for each answer and each step of the game itself; none when the data is no game's. Tables,
 * words and tips are worked out when asked for, so that a long game opens at once.
 */
export function lvFrames(data: unknown): LvFrame[] {
  const names = isRecord(data) && listOf(data.names ?? [], isName, LV_MAX_SEATS)
  if (!names) return []
  const frames: LvFrame[] = []
  let still: LvGame
  let told = 0
  const frame = (game: LvGame, said: Said) => {
    const entries = game.log.slice(told)
    told = game.log.length
    // the end of a game tells too much for one step
    const bonuses = entries.findIndex(([key]) => key === "log_bonus_end")
    if (bonuses > 0) {
      const before = game.still()
      for (const player of before.players) player.bonusMoney = 0
      add(before, entries.splice(0, bonuses), said)
    }
    still = game.still()
    add(still, entries, bonuses > 0 ? {} : said)
  }
  const add = (at: LvGame, entries: LvGame["log"], { rolled, quiet, tip }: Said) =>
    frames.push({
      get view() {
        return lvView(at)
      },
      get logs() {
        return entries.map(entry => lvLogText(at, entry))
      },
      get quiet() {
        return entries.length ? undefined : quiet?.()
      },
      get rolled() {
        return rolled?.()
      },
      get tip() {
        return tip?.()
      },
    })
  const frameAndSettle = (game: LvGame, said: Said = {}) => {
    frame(game, said)
    lvSettle(game, step => {
      const { cur } = game
      frame(game, step === "rolled" ? { rolled: () => lvt("the_roll_of", lvPlayerName(game, cur)) } : {})
    })
  }
  const rules: typeof LV_RULES = {
    ...LV_RULES,
    begin(settings, rng) {
      const game = LV_RULES.begin(settings, rng)
      for (const player of game.players) player.name = names[player.index] ?? player.name
      frameAndSettle(game)
      return game
    },
    apply(game, act: LvAct) {
      const before = still
      const request = game.pending()
      if (!request || !answer(game, act)) return false
      const { p } = request
      const note = "note" in request ? lvMoney(request.note) : ""
      const graded = act[0] === "doPlace" && request.what === "place" && game.players[p].kind === "human"
      frameAndSettle(game, {
        quiet: () => lvt(`quiet_${act[0]}`, lvPlayerName(game, p), note),
        tip: graded ? () => lvTip(before, p, act[2], !!act[3]) : undefined,
      })
      return true
    },
  }
  return walkJournal(rules, data, { source: records => new RangedRng(records) }) ? frames : []
}

export const lvReplayPlayer = (data: unknown): ReplayPlayer | null =>
  framePlayer(
    lvt("lv_title"),
    "lvboard lvstatic",
    lvFrames(data),
    (box, { view, logs, rolled = "", quiet = "", tip }) => {
      const roll = view.phase === "turn" && view.roll.length > 0 && rollHtml(view)
      redraw(
        box,
        html`<div class="lvpane scrolls">${lvTableHtml(view)}<div class="lvplayers">${lvPlayersHtml(view, { all: true })}</div></div><div class="lvtray">${roll}</div>`,
      )
      return captionOf([rolled, ...logs, quiet], tip)
    },
  )
