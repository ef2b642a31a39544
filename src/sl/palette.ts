import { sizeCanvas } from "../kit/canvas.ts"
import { element, html } from "../kit/markup.ts"
import { $, light } from "../kit/page.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { slControls } from "./controls.ts"
import { slDrawPrims } from "./draw/sprites.ts"
import { SL_FW_PRIMS, slPaintRocket } from "./draw/things.ts"
import { type Dino, isDino, SL_TYPE_ORDER } from "./kinds.ts"
import { SL_ART } from "./pictures.ts"
import { SLS } from "./sounds.ts"
import { slt } from "./texts.ts"

/** The buttons that are no dinosaurs, with their names' keys. */
export const SL_PAL_EXTRA = { rocket: "dn_rocket", rocketdino: "dn_rocketdino", fw: "dn_fireworks" }

type Key = Dino | keyof typeof SL_PAL_EXTRA

const KEYS = [...Object.keys(SL_PAL_EXTRA), ...SL_TYPE_ORDER] as Key[]

const buttonOf = (key: Key) => $("slPal").children[KEYS.indexOf(key)]

function paint(key: Key): void {
  const pen = sizeCanvas(buttonOf(key).querySelector("canvas")!, 56, 56)
  if (key === "rocket" || key === "rocketdino")
    slPaintRocket(pen, 14.5, 2, 27, 52, key === "rocket" ? "" : S.sl.type)
  else slDrawPrims(pen, key === "fw" ? SL_FW_PRIMS : SL_ART.dino[key], 2, 2, 52, 52)
}

export function slPalMark(): void {
  const { put, type } = S.sl
  const withDino = put === "dino" || put === "rocketdino"
  for (const key of KEYS) light(buttonOf(key), key === put || (withDino && key === type))
  paint("rocketdino")
}

function choose(key: Key): void {
  if (isDino(key)) {
    S.sl.type = key
    if (S.sl.put !== "rocketdino") S.sl.put = "dino"
  } else S.sl.put = key
  SLS.place(key === "fw" ? "fireworks" : key === "rocket" ? key : S.sl.type)
  saveSettings()
  slPalMark()
  slControls()
}

export function slBuildPalette(): void {
  $("slPal").replaceChildren(
    ...KEYS.map(key => {
      const [classes, name] = isDino(key) ? ["sldino", `dn_${key}`] : ["sldino slextra", SL_PAL_EXTRA[key]]
      const button = element(
        html`<button type="button" class="${classes}" data-key="${key}"><canvas></canvas><span>${slt(name)}</span></button>`,
      )
      button.addEventListener("click", () => choose(key))
      return button
    }),
  )
  KEYS.forEach(paint)
  slPalMark()
  buttonOf(S.sl.put === "dino" ? S.sl.type : S.sl.put).scrollIntoView({ block: "nearest", inline: "center" })
}
