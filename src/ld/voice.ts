import { $, show } from "../kit/page.ts"
import { canSpeak, menuTag, scSpeak } from "../sc/voice.ts"
import { S } from "../shell/settings.ts"
import { nameButton } from "./buttons.ts"
import { ldL } from "./words.ts"

export const LD_SAYW: Record<string, string> = {
  "+": "plus¦plus¦плюс",
  "−": "minus¦minus¦минус",
  "×": "gånger¦times¦умножить на",
  "÷": "delat med¦divided by¦разделить на",
  "=": "är lika med¦equals¦равно",
}

/** Says a text that was asked for, whatever the voice switch says. */
export function ldSpeakNow(text: string): void {
  scSpeak([[text.replace(/[+−×÷=]/g, sign => ` ${ldL(LD_SAYW[sign])} `), menuTag()]])
}

export function ldSpeak(text: string): void {
  if (S.ld.talk) ldSpeakNow(text)
}

export function ldTalkButton(id: string): void {
  show(id, canSpeak())
  $(id).classList.toggle("quiet", !S.ld.talk)
  nameButton(id, S.ld.talk ? "ld_talk_on" : "ld_talk_off")
}
