import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { t } from "../shell/texts.ts"
import { rdChooseMove } from "./ai.ts"
import { RD_WAVE, type RdEvent, RdGame, type RdGuppy } from "./rules.ts"
import { isReplayData, RD_RESCUE, type RdReplayData, type RdTurn } from "./saved.ts"
import { rdFill, rdLabel, rdName, rdTurnText } from "./texts.ts"
import { drawBoard } from "./view.ts"

interface Tip {
  pick: RdGuppy
  chosen: RdGuppy
  ok: boolean
}

/** The tip is to give a big spin to a smaller guppy, which helps only where a larger one may still gobble it. */
function isTrue(game: RdGame, { pick, chosen }: Tip, spun: number): boolean {
  const { cfg, finish } = game
  const big = spun > Math.max(2, cfg.spinHigh / 2)
  const hunts = (one: RdGuppy) =>
    one.owner !== pick.owner && one.size > pick.size && game.destination(one, 1) !== null
  return !cfg.easy && big && pick.size < chosen.size && pick.pos + spun <= finish && game.all().some(hunts)
}

function tipFor(game: RdGame, { p, face, gid }: RdTurn): Tip | null {
  if (typeof face !== "number" || gid === null) return null
  if (game.types[p] !== "human" || game.legalMoves(p, face).length < 2) return null
  const pick = rdChooseMove(game, p, face, "clever")!
  const tip = { pick, chosen: game.guppy(gid), ok: pick.gid === gid }
  return tip.ok || isTrue(game, tip, face) ? tip : null
}

function play(game: RdGame, { p, face, gid }: RdTurn): RdEvent[] {
  game.current = p
  if (face === RD_RESCUE) return game.rescue(p)
  if (face === RD_WAVE) return game.advanceWave()
  return gid === null ? [] : game.applyMove(game.guppy(gid), face)
}

/** The game after n turns, with the last of them and the tip for it. */
export function rdSimulate(data: RdReplayData, n: number) {
  const game = new RdGame(data.cfg)
  const turns = data.turns.slice(0, n)
  const turn = turns.pop()
  for (const earlier of turns) play(game, earlier)
  const tip = turn ? tipFor(game, turn) : null
  return { game, events: turn ? play(game, turn) : [], turn, tip }
}

function caption({ game, events, turn, tip }: ReturnType<typeof rdSimulate>): Caption {
  if (!turn) return { text: t("rd_rp_start"), kind: "" }
  const text = rdTurnText(turn, events, game)
  if (tip?.ok) return { text: `${text} ${t("rd_good")}`, kind: "memory" }
  if (tip) return { text: `${text} ${rdFill("rd_tip", { g: rdLabel(tip.pick), v: turn.face })}`, kind: "tip" }
  return { text, kind: events.some(event => event.t === "gulp" || event.t === "beach") ? "memory" : "" }
}

export function rdReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isReplayData(data)) return null
  const steps = data.turns.length
  let box: HTMLElement
  return {
    steps,
    build(board) {
      box = board
      box.className = "board rdboard"
    },
    title: k => (k ? rdFill("rp_turn_of", { k, total: steps }) : t("rp_start_title")),
    show(n) {
      const step = rdSimulate(data, n)
      drawBoard(box, step.game)
      const told = caption(step)
      if (n === steps && step.turn) {
        const who = rdName(step.game.checkWinner() ?? step.turn.p)
        const w = data.turns.filter(turn => turn.face === RD_WAVE).length
        told.text += `  ${rdFill("rd_win", { who })} ${rdFill("rd_wavestat", { w, n })}`
      }
      return told
    },
  }
}
