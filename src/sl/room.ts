import { onDrag } from "../kit/drag.ts"
import { draw } from "../kit/markup.ts"
import { $, onClick } from "../kit/page.ts"
import type { Room } from "../shell/activity.ts"
import { back, onResize } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { addSigns, withSigns } from "../shell/signs.ts"
import { onPress } from "../shell/widgets.ts"
import { dropRun, slFilm, slRun, slStopRun } from "./clock.ts"
import { slControls } from "./controls.ts"
import { closeDlg, slShowHelp } from "./dialog.ts"
import { slClear, slDown, slFlip, slMove, slRemove, slUp } from "./editor.ts"
import { ICONS } from "./icons.ts"
import { slBuildPalette } from "./palette.ts"
import markup from "./screens.html?raw"
import { slRebuild, slRender } from "./stage.ts"
import { SL } from "./state.ts"
import { openWorld, slBuildThemes, slNewWorld, slSave, slShowLoad } from "./worlds.ts"
import "./style.css"

export function slEnter(): void {
  slBuildThemes()
  // the stage has its size only when all around it stands
  slControls()
  slBuildPalette()
  if (S.sl.cur) openWorld(S.sl.cur, S.sl.theme)
  else slNewWorld("random")
}

export function slStop(): void {
  dropRun()
  closeDlg()
  SL.hintTimer.stop()
}

function switchSpeed(): void {
  SL.speed = SL.speed > 1 ? 1 : 2
  slControls()
}

const PRESSES = {
  slSaveBtn: slSave,
  slLoadBtn: slShowLoad,
  slHelpBtn: slShowHelp,
  slClear,
  slRun,
  slEdit: slStopRun,
  slAgain: slRun,
  slFast: switchSpeed,
  slFilm,
}

export function slWire(): void {
  addSigns(ICONS)
  for (const icon of $("slgame").querySelectorAll(".em")) draw(icon, withSigns(icon.textContent))
  for (const [id, action] of Object.entries(PRESSES)) onPress($(id), action)
  onClick("slHome", back)
  onClick("slFlip", slFlip)
  onClick("slRemove", slRemove)

  onDrag($("slCanvas"), { start: slDown, move: slMove, end: slUp })
  onResize("slgame", () => {
    slControls()
    slRebuild()
    slRender()
  })
}

export const room: Room = { markup, wire: slWire, stop: slStop, screens: { slgame: slEnter } }
