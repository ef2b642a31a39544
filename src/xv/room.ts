import { $ } from "../kit/page.ts"
import type { Room } from "../shell/activity.ts"
import { isWebKit } from "../shell/device.ts"
import { addSigns } from "../shell/signs.ts"
import { onPress } from "../shell/widgets.ts"
import { library } from "./library/wing.ts"
import { maker } from "./maker/wing.ts"
import { SPEAKER } from "./pictures.ts"
import { wireReader, xvStop } from "./reader/reader.ts"
import markup from "./screens.html?raw"
import { xvOpenHelp, xvOpenSettings, xvOpenTracks, xvOpenVolume } from "./settings-sheets.ts"
import { wireAdding } from "./shelf/adding.ts"
import { followSources } from "./shelf/list.ts"
import { wireShelf, xvRenderHome } from "./shelf/shelf.ts"
import { wireStore } from "./store.ts"
import "./style.css"

export function xvWire(): void {
  addSigns({ "🔊": SPEAKER })
  wireStore()
  followSources()
  wireShelf()
  wireAdding()
  wireReader()
  onPress($("xvHelp0"), xvOpenHelp)
  onPress($("xvGear0"), xvOpenSettings)
  onPress($("xvGear"), xvOpenSettings)
  onPress($("xvMixBtn"), xvOpenVolume)
  onPress($("xvTrackBtn"), xvOpenTracks)
}

const player: Room = {
  markup,
  wire: xvWire,
  stop: xvStop,
  screens: { xvhome: xvRenderHome },
  dialogs: ["xvRepDlg"],
}

/** The room's wings, in the order in which they are wired and stopped. */
const WINGS: Room[] = [player, maker, library]

const inWings = (work: (wing: Room) => void) => WINGS.forEach(work)

export const room: Room = {
  markup: WINGS.map(wing => wing.markup ?? "").join(""),
  // what is made on the way must be kept and exported without a network
  prefetch: () =>
    Promise.all([isWebKit() && import("./maker/film-sound.ts"), import("../shell/zip-library.ts")]),
  wire: () => inWings(wing => wing.wire?.()),
  stop: entered => inWings(wing => wing.stop?.(entered)),
  onScreen: id => inWings(wing => wing.onScreen?.(id)),
  screens: Object.assign({}, ...WINGS.map(wing => wing.screens)),
  dialogs: WINGS.flatMap(wing => wing.dialogs ?? []),
}
