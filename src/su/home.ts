import { element, html, type Markup, svg } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { fillChips, onPress } from "../shell/widgets.ts"
import { SU_APPLE_GREEN, SU_APPLE_RED, SU_INK } from "./calc/frame.ts"
import { suAppleSvg } from "./calc/pictures.ts"
import { SU_HOUR_C, SU_MIN_C } from "./clock/dial.ts"
import { SU_PV } from "./digits.ts"
import { sut } from "./texts.ts"
import { countPicture, tilePicture } from "./tile.ts"
import { recordedKeys } from "./voice-state.ts"

export function suIcon(kind: string): Markup {
  if (kind === "count") return countPicture()
  if (kind === "say")
    return tilePicture(svg`<path fill="${SU_PV[1]}"
        d="M38 3h44a17 17 0 0 1 17 17v17a17 17 0 0 1-17 17H56L38 67q-3 2-2.5-2l2.5-11a17 17 0 0 1-17-17V20A17 17 0 0 1 38 3z"/>
      <text x="60" y="42" font-size="38" fill="#fff">17</text>`)
  if (kind === "calc") {
    const apple = (x: number, y: number, colour: string) =>
      svg`<g transform="translate(${x} ${y})">${suAppleSvg(10, colour)}</g>`
    return tilePicture([
      ...[26, 49, 72].map(x => apple(x, 51, SU_APPLE_RED)),
      ...[37.5, 60.5].map(x => apple(x, 24, SU_APPLE_GREEN)),
      svg`<path d="M86 28h20M96 18v20" stroke="${SU_INK}" stroke-width="6" stroke-linecap="round"/>`,
    ])
  }
  return tilePicture(svg`<g transform="translate(60 35)" stroke-linecap="round">
    <circle r="31" fill="#fff" stroke="${SU_INK}" stroke-width="4"/>
    <circle r="24" fill="none" stroke="#b9b4c9" stroke-width="2.6" pathLength="12" stroke-dasharray="0 1"/>
    <path d="M0 0V-23" stroke="${SU_MIN_C}" stroke-width="4"/>
    <path d="M0 0l13 7.5" stroke="${SU_HOUR_C}" stroke-width="5.5"/>
    <circle r="3.5" fill="${SU_INK}"/>
  </g>`)
}

const PLACES = { count: "sun", say: "sky", calc: "leaf", clock: "rose" }

export function suRenderHome(): void {
  $("suTitle0").textContent = sut("app.title")
  const languages = (["sv", "ru", "en"] as const).map(code => [code, code.toUpperCase()] as const)
  fillChips($("suLangs"), languages, S.su.nlang, code => {
    S.su.nlang = code
    S.su.touched = true
    saveSettings()
    suRenderHome()
  })
  $("suNote").textContent = sut("k.norec", { lang: S.su.nlang.toUpperCase() })
  show("suNote", recordedKeys(S.su.nlang).length === 0)
  $("suTiles").replaceChildren(
    ...Object.entries(PLACES).map(([kind, tint]) => {
      const tile = element(
        html`<button type="button" class="tile ${tint}" data-place="${kind}">
          <span class="pics">${suIcon(kind)}</span><span class="name">${sut(`tab.${kind}`)}</span>
        </button>`,
      )
      onPress(tile, () => go(`su${kind}`))
      return tile
    }),
  )
}
