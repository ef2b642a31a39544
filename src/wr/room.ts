import { element, html } from "../kit/markup.ts"
import { $, onClick, onHidden } from "../kit/page.ts"
import type { Room } from "../shell/activity.ts"
import { openReplay } from "../shell/replay.ts"
import { go, onResize } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { wrD } from "./data.ts"
import { wrAnimalCanvas } from "./draw.ts"
import { keepReplay, wrBegin, wrClear, wrEntry, wrOnBoard, wrStop, wrToggle, wrUndo } from "./dressing.ts"
import { choose, wrRenderPanel } from "./panel.ts"
import { wrReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import { wrDraw } from "./stage.ts"
import { WRS } from "./state.ts"
import { wrName, wrt } from "./texts.ts"
import "./style.css"

const TINTS = ["sky", "leaf", "grape", "sky", "leaf", "sun"]

export function wrRenderHome(): void {
  $("wrTitle0").textContent = wrt("app.title")
  const scale = Math.min(innerWidth, innerHeight) >= 600 ? 2 : 1
  $("wrAnimals").replaceChildren(
    ...Object.entries(wrD().animals).map(([key, animal], i) => {
      const tile = element(
        html`<button type="button" class="tile ${TINTS[i % TINTS.length]}" data-key="${key}">
          <span class="pics"></span><span class="name">${wrName(animal)}</span>
        </button>`,
      )
      tile.firstElementChild!.append(wrAnimalCanvas(key, 110 * scale, 138 * scale))
      onPress(tile, () => {
        S.wr.animal = key
        go("wrgame")
      })
      return tile
    }),
  )
}

function onStrip(id: string, pick: (key: string) => void): void {
  onClick(id, event => {
    const key = (event.target as Element).closest("button")?.dataset.key
    if (key) pick(key)
  })
}

export function wrWire(): void {
  onClick("wrUndo", wrUndo)
  onClick("wrClear", wrClear)
  onPress($("wrReplay"), () => WRS.steps.length && openReplay(wrEntry()))
  onStrip("wrItems", wrToggle)
  onStrip("wrCats", key => {
    SFX.click()
    choose(key)
  })
  $("wrBoard").addEventListener("pointerdown", wrOnBoard)
  onHidden(keepReplay)
  onResize("wrhome", wrRenderHome)
  onResize("wrgame", () => {
    wrRenderPanel()
    wrDraw()
  })
}

export const room: Room = {
  markup,
  wire: wrWire,
  stop: wrStop,
  screens: { wrhome: wrRenderHome, wrgame: () => wrBegin(S.wr.animal) },
  players: { wr: wrReplayPlayer },
}
