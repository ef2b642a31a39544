import { S } from "../shell/settings.ts"

/** The device's reading voice, shared by all who speak: whoever speaks last is heard alone. */

/** The speech tag of each menu language. */
export const SC_LANG: Record<string, string> = { sv: "sv-SE", en: "en-GB", ru: "ru-RU" }

export const menuTag = (): string => SC_LANG[S.ui] ?? "sv-SE"

const synthesis = (): SpeechSynthesis | undefined => globalThis.speechSynthesis

export const canSpeak = (): boolean => synthesis() !== undefined

let pending: ReturnType<typeof setTimeout> | undefined
/** A browser may forget an utterance that nobody holds, and then stays silent. */
let held: SpeechSynthesisUtterance[] = []

/** Silence at once, also for speech that has not begun. */
export function hush(): void {
  clearTimeout(pending)
  held = []
  try {
    synthesis()?.cancel()
  } catch {
    // a voice that can't be stopped ends by itself
  }
}

/** A voice for the language tag, else for its language, else none: the platform then chooses. */
export function scVoice(tag: string): SpeechSynthesisVoice | null {
  try {
    const voices = synthesis()?.getVoices() ?? []
    return (
      voices.find(voice => voice.lang.replace("_", "-") === tag) ??
      voices.find(voice => voice.lang.slice(0, 2) === tag.slice(0, 2)) ??
      null
    )
  } catch {
    return null
  }
}

/** A text and the language tag in which it is said. */
export type Spoken = [text: string, tag: string]

/** Says the texts one after another, in place of what is being said. */
export function scSpeak(parts: Spoken[]): void {
  if (!canSpeak()) return
  hush()
  // some platforms swallow what is said right after a cancel
  pending = setTimeout(() => {
    // a question may come up after the phone was locked
    if (globalThis.document?.hidden) return
    for (const [text, tag] of parts) {
      if (!text.trim()) continue
      try {
        const words = new SpeechSynthesisUtterance(text)
        words.lang = tag
        words.rate = 0.9
        const voice = scVoice(tag)
        if (voice) words.voice = voice
        held.push(words)
        synthesis()?.speak(words)
      } catch {
        // one text that can't be said stops none of the others
      }
    }
  }, 150)
}
