import { onClick } from "../kit/page.ts"
import { covered } from "../shell/layers.ts"
import { onKeys, onResize, onTop } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { wireResult } from "../table/result.ts"
import { azHumanReq, azTileWaits } from "./asked.ts"
import { azDo, azShowResult, azUndo } from "./flow.ts"
import { AZ_FLOOR_LINE } from "./rules.ts"
import { AZ } from "./state.ts"
import { azColourWord } from "./texts.ts"
import { azRefresh } from "./view.ts"

export function azPick(source: number, colour: number): void {
  if (!azHumanReq("take") || !AZ.g!.sourceCount(source, colour)) return
  const again = AZ.sel?.[0] === source && AZ.sel[1] === colour
  AZ.sel = again ? null : [source, colour]
  AZ.msg = null
  SFX.tick()
  azRefresh()
}

export function azChooseLine(seat: number, line: number): void {
  const request = azHumanReq("take")
  if (!request || !AZ.sel || request.player !== seat) return
  const [source, colour] = AZ.sel
  if (AZ.g!.lineOk(seat, line, colour)) {
    AZ.msg = null
    azDo(["take", source, colour, line], true)
    return
  }
  AZ.msg = ["not_legal", azColourWord(colour)]
  SFX.miss()
  azRefresh()
}

export function azChooseSplit(display: number): void {
  const request = azHumanReq("split")
  if (!request?.sides.includes(display)) return
  const next = request.groups.find(([colour]) => AZ.splitPick[colour] === undefined)
  if (next) AZ.splitPick[next[0]] = display
  if (request.groups.every(([colour]) => AZ.splitPick[colour] !== undefined)) {
    azDo(["split", AZ.splitPick], true)
    return
  }
  SFX.tick()
  azRefresh()
}

export function azChooseWall(seat: number, column: number): void {
  const request = azHumanReq("wall")
  if (request?.player === seat && request.cols.includes(column)) azDo(["wall", column], true)
}

export function azContinue(): void {
  if (azTileWaits()) azDo(["tile"], true)
}

export function azPutBack(): void {
  if (!AZ.sel && !AZ.msg) return
  AZ.sel = null
  AZ.msg = null
  azRefresh()
}

function tap(target: Element): void {
  const display = target.closest<HTMLElement>("[data-display]")
  const pick = target.closest<HTMLElement>("[data-source]")
  const column = target.closest<HTMLElement>("[data-column]")
  const line = target.closest<HTMLElement>("[data-line]")
  const seat = Number(target.closest<HTMLElement>("[data-seat]")?.dataset.seat)
  if (display && azHumanReq("split")) azChooseSplit(Number(display.dataset.display))
  else if (pick) azPick(Number(pick.dataset.source), Number(pick.dataset.colour))
  else if (column) azChooseWall(seat, Number(column.dataset.column))
  else if (line && AZ.sel) azChooseLine(seat, Number(line.dataset.line))
  else azPutBack()
}

export function azWire(): void {
  onClick("azBody", event => tap(event.target as Element))
  for (const [id, act] of [
    ["azUndo", azUndo],
    ["azPutBack", azPutBack],
    ["azContinue", azContinue],
  ] as const)
    onClick(id, () => {
      SFX.click()
      act()
    })
  wireResult("azResult", "azContinue", azShowResult)
  onResize("azgame", azRefresh)
  onKeys("azgame", ({ key }) => {
    if (!AZ.g) return false
    if (key === "Escape") azPutBack()
    else if ((key === " " || key === "Enter") && azTileWaits()) azContinue()
    else if (/^[1-6]$/.test(key) && AZ.sel)
      azChooseLine(AZ.g.current, Math.min(Number(key) - 1, AZ_FLOOR_LINE))
    else return false
    return true
  })
  document.addEventListener("keydown", event => {
    if (!(event.ctrlKey || event.metaKey) || event.key.toLowerCase() !== "z") return
    if (!AZ.g || !onTop("azgame") || covered()) return
    event.preventDefault()
    azUndo()
  })
}
