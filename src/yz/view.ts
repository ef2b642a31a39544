import die from "drawing:game-die"
import { html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { addSigns, writeText } from "../shell/signs.ts"
import { yzRenderCard, yzRenderDice, yzRenderStrip } from "./draw.ts"
import { YZ } from "./state.ts"
import { yzt } from "./texts.ts"

addSigns({ "🎲": die })

const TUMBLE = { transform: ["rotate(-200deg) scale(0.6)", "none"] }
const TUMBLE_MS = 320

export function yzMsg(text: string): void {
  writeText($("yzMsg"), text)
}

function control(id: string, label: string, usable: boolean): void {
  writeText($(id), label)
  $<HTMLButtonElement>(id).disabled = !usable
}

export function yzRefresh(): void {
  const { g } = YZ
  if (!g) return
  const bank = g.saved[g.cur]
  writeText($("yzTurn"), g.over ? yzt("yz_over") : yzt("yz_turn", { name: g.names[g.cur] }))
  yzRenderStrip($("yzStrip"), g)
  yzRenderDice($("yzDice"), g, i => g.canHold(i))
  yzRenderCard($("yzCard"), g, g.cur, { live: true })
  control("yzRoll", `🎲 ${yzt("yz_roll")}`, g.canRoll())
  const saved = g.saveMode && html`   <div>${yzt("yz_saved", { n: bank })}</div>`
  redraw($("yzRolls"), html`${yzt("yz_rolls_left", { n: g.rollsLeft })}${saved}`)
  show("yzBank", g.saveMode)
  // it banks one roll and costs the others, while a write banks them all
  control("yzSave", yzt("yz_save_roll"), g.rolled() && g.rollsLeft === 1)
  control("yzUse", yzt("yz_use_saved"), !g.over && bank > 0)
}

/** Shows which dice were thrown, also one that came up the same again. */
export function yzTumble(): void {
  if (matchMedia("(prefers-reduced-motion: reduce)").matches) return
  for (const thrown of $("yzDice").querySelectorAll(".yzdie:not(.held) .die"))
    thrown.animate(TUMBLE, { duration: TUMBLE_MS, easing: "ease-out" })
}
