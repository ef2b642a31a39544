import { $, onClick, onHidden } from "../kit/page.ts"
import { hush } from "../sc/voice.ts"
import type { Room } from "../shell/activity.ts"
import { back, onResize } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { onPress } from "../shell/widgets.ts"
import { ldGlobeEnter, wireGlobe } from "./globe/screen.ts"
import { ldBack0, ldRenderHome, showHelp } from "./home.ts"
import { ldNext, ldPrev, ldStop, resumeLesson } from "./player.ts"
import markup from "./screens.html?raw"
import { fitStep } from "./stage.ts"
import { LD } from "./state.ts"
import { ldSpeak, ldSpeakNow, ldTalkButton } from "./voice.ts"
import "./scenes.css"
import "./style.css"
import "./globe/style.css"

const caption = () => LD.steps[LD.i]?.say ?? ""

function switchVoice(): void {
  S.ld.talk = !S.ld.talk
  saveSettings()
  ldTalkButton("ldLTalk")
  ldTalkButton("ldGTalk")
  if (!S.ld.talk) hush()
  else if (!LD.over) ldSpeak(caption())
}

/** Attaches the handlers of all three screens. */
export function ldGlobeWire(): void {
  onClick("ldBack0", ldBack0)
  for (const id of ["ldLHome", "ldGHome"]) onClick(id, back)
  for (const id of ["ldHelp", "ldGHelp"]) onPress($(id), showHelp)
  for (const id of ["ldLTalk", "ldGTalk"]) onPress($(id), switchVoice)
  onClick("ldPrev", ldPrev)
  onClick("ldNext", ldNext)
  onPress($("ldLSay"), () => ldSpeakNow(caption()))
  onResize("ldlesson", fitStep)
  // the device's voice reads on, even when the page is closed
  onHidden(hush)
  wireGlobe()
}

export const room: Room = {
  markup,
  wire: ldGlobeWire,
  before() {
    LD.sec = ""
  },
  stop: ldStop,
  screens: { ldhome: ldRenderHome, ldlesson: resumeLesson, ldglobe: ldGlobeEnter },
  dialogs: ["scDlg"],
}
