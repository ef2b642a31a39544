/*
 * Joins the markup, the styles, the tap handler and the two render functions into one room.
 */
import type { Room } from "../shell/activity.ts"
import { compRenderHub, compRenderView, compWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup,
  wire: compWire,
  screens: { comphub: compRenderHub, compview: compRenderView },
}
