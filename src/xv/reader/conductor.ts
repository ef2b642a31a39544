import { clamp } from "../../kit/numbers.ts"
import type { XvSettings } from "../defaults.ts"
import type { EffectRef, XvBook } from "../model/book.ts"
import { type MediaRef, type Megaphone, numberOr } from "../model/description.ts"
import { xvLevelFeature } from "../model/levels.ts"
import { XV_PAUSE_EXTRA, xvBaseKey, xvEstimateWordMs, xvRound } from "../model/words.ts"
import type { XvEngine } from "../sound/engine.ts"
import type { XvSound } from "../sound/sound.ts"
import { type CueEvent, cueList, effectsAtWord } from "./cues.ts"

export const XV_PAGE_GAP_MS = 450
export const XV_SPREAD_GAP_MS = 500
export const XV_MEGA_FIRST_GAP_MS = 700
export const XV_MEGA_GAP_MS = 450
const SILENT_MEGAPHONE_MS = 600

export type ConductorState = "idle" | "playing" | "paused"

type Phase =
  | ""
  /** The unit's reading waits for the hold. */
  | "lead"
  | "word"
  | "page"
  /** After a word or a page. */
  | "gap"
  /** The page's recording stands still for an effect. */
  | "fxwait"
  /** A unit that nobody reads stays for a while. */
  | "still"
  | "turn"
  /** Before a megaphone that is read by itself. */
  | "mgap"
  | "mega"
  /** A tapped word sounds, while the state stays "idle". */
  | "tap"

/** A slot is a page's place in its unit. Nulls put a light out. */
export interface ConductorUi {
  state_changed?(state: ConductorState): void
  word_lit?(slot: number | null, token: number | null): void
  mega_changed?(slot: number | null, k: number | null): void
  unit_changed?(unit: number): void
  message?(key: "no_text" | "no_audio" | "no_audio_words" | "no_megaphone"): void
}

type Place = [slot: number, index: number]
export type UnitWord = [slot: number, token: number, word: string, key: string, pause: number]
export type MegaItem = [slot: number, k: number, page: number, m: Megaphone, ref: MediaRef, isEffect: boolean]

export const xvUnitWords = (book: XvBook, pages: number[], track: string): UnitWord[] =>
  pages.flatMap((page, slot) =>
    book.pageTokens(page, track).map(([, , word, key, pause], i): UnitWord => [slot, i, word, key, pause]),
  )

const samePlace = (a: Place | null, b: Place | null) => a?.[0] === b?.[0] && a?.[1] === b?.[1]

const WHEN_ABSENT = {
  auto_turn: false,
  turn_delay: 1500,
  word_gap: 140,
  word_ms: 420,
  music: true,
  turn_sounds: true,
  mega_show: true,
  mega_auto: true,
  restart_end: true,
}

/**
 * Reads a book aloud, unit by unit: word by word or page by page, with music, effects and megaphones. It has
 * no timers and knows no screen: only `tick` moves it, by the engine's clock, and it tells what changed.
 */
export class XvConductor {
  unit = 0
  state: ConductorState = "idle"
  lit: Place | null = null
  mega_lit: Place | null = null
  _phase: Phase = ""
  /** The page, word or megaphone that the reading waits for. */
  _snd: XvSound | null = null
  /** The slot of the page that is being read. */
  _pi = -1
  /** When the book goes back to its first unit; 0 for never. */
  returnAt = 0

  private music: XvSound | null = null
  /** The end of a gap, a turn, a still unit or a megaphone's pause; and what a pause keeps of it. */
  private waitEnd = 0
  private waitLeft = 0
  /** What follows the lead, or the unit's megaphones. */
  private followUp: (() => void) | null = null
  private words: UnitWord[] = []
  private wordAt = 0
  private wordEnd = 0
  private resumeAt = 0
  private cues: CueEvent[] = []
  private cueWaitEnd = 0
  private scheduled: [due: number, ref: MediaRef, level: number][] = []
  /** When the last effect that the reading waits for has sounded. It delays the next step, never the clock. */
  private hold = 0
  private megaQueue: MegaItem[] = []
  private megaAt: Place | null = null
  private pressed: { sound: XvSound | null; lightEnd: number } | null = null

  constructor(
    readonly engine: XvEngine,
    readonly book: XvBook,
    readonly units: number[][],
    readonly level: string,
    readonly track: string,
    readonly settings: Partial<XvSettings>,
    readonly ui: ConductorUi | null = null,
    readonly restart = true,
  ) {}

  get infant(): boolean {
    return xvLevelFeature(this.level, "words")
  }

  now(): number {
    return this.engine.clock()
  }

  currentPages(): number[] {
    return [...(this.units[this.unit] ?? [])]
  }

  // What the reader asks for

  play(): void {
    if (!this.units.length || this.state === "playing") return
    this._mtapOff()
    if (this.state === "paused") this.resume()
    else {
      if (this.returnAt) this.returnToStart()
      this._startUnit()
    }
  }

  toggle(): void {
    if (this.state === "playing") this.pause()
    else this.play()
  }

  replay(): void {
    this.stop()
    this.play()
  }

  pause(): void {
    if (this.state !== "playing") return
    if (this.inPhase("still", "turn", "mgap", "lead")) this.waitLeft = Math.max(0, this.waitEnd - this.now())
    else if (this._phase === "mega" || !this.infant) this._snd?.pause()
    else {
      this.resumeAt = this.wordAt + (this._phase === "word" ? 0 : 1)
      this.closeSound()
      this._phase = ""
    }
    this.music?.pause()
    this.setState("paused")
  }

  private resume(): void {
    this.setState("playing")
    this._musicOn()
    if (this._phase === "lead") return
    if (this.inPhase("still", "turn", "mgap")) this.waitEnd = this.now() + this.waitLeft
    else if (this._phase === "mega") {
      this.lightMegaphone(this.megaAt)
      this._snd?.resume()
    } else if (this.infant) this._beginWord(this.resumeAt)
    else if (!this._snd) [this._phase, this.waitEnd] = ["gap", this.now()]
    else if (this._phase !== "fxwait") this._snd.resume()
  }

  /** With `keepFx`, effects that are still to come sound all the same. */
  stop(keepFx = false): void {
    this.closeSound()
    this.lightWord(null)
    this._mtapOff()
    this.megaQueue = []
    this.cues = []
    this.followUp = this.megaAt = null
    this.returnAt = 0
    this._phase = ""
    if (!keepFx) [this.scheduled, this.hold] = [[], 0]
    this.engine.close(this.music)
    this.music = null
    this.setState("idle")
  }

  shutdown(): void {
    this.stop()
    this.engine.stopAll()
  }

  /** Moves without reading and without telling: the caller draws the unit. */
  goto(index: number, sound = false): void {
    if (!this.units.length) return
    const from = this.unit
    this.stop()
    this.unit = clamp(index, 0, this.units.length - 1)
    if (sound && this.unit !== from) this._turnSounds()
  }

  /** The word or the pause under way is stretched or shrunk with the speed. */
  setSpeed(percent: number): void {
    const old = this.engine.speed
    this.engine.setSpeed(percent)
    if (this.engine.speed === old) return
    const now = this.now()
    const rescaled = (end: number) => now + (Math.max(0, end - now) * old) / this.engine.speed
    if (this.inPhase("word", "tap")) this.wordEnd = rescaled(this.wordEnd + (this._snd?.takeShift() ?? 0))
    else if (this.inPhase("gap", "turn", "still")) this.waitEnd = rescaled(this.waitEnd)
  }

  speakWord(slot: number, index: number): void {
    const page = this.currentPages()[slot]
    const token = page === undefined ? undefined : this.book.pageTokens(page, this.track)[index]
    if (!this.infant || !token) return
    const [, , word, key] = token
    this.stop()
    this.lightWord([slot, index])
    const [effect, delay] = this.book.wordEffectRef(xvBaseKey(key))
    if (effect) this._fx(effect, delay, false)
    this.say(word, key, "tap")
  }

  clickHotspot(effect: string, delay = 0): boolean {
    return this._fx(effect, delay, false)
  }

  clickMegaphone(slot: number, k: number): boolean {
    const page = this.currentPages()[slot]
    const megaphone = page === undefined ? undefined : this.book.megaphones(page)[k]
    if (!megaphone) return false
    const [ref, isEffect] = this.book.megaphoneSound(page, megaphone, this.track)
    if (this._phase === "tap") this.stop()
    else this.pause()
    // the page must stay while its megaphone speaks
    this.returnAt = 0
    this.engine.close(this.pressed?.sound ?? null)
    this.lightMegaphone([slot, k])
    const sound = ref && this._megaOpen(megaphone, ref, isEffect)
    this.pressed = { sound, lightEnd: this.now() + SILENT_MEGAPHONE_MS }
    if (!sound) this.tell("message", "no_megaphone")
    return !!sound
  }

  /** The unit's megaphones that have something to say. */
  megaItems(): MegaItem[] {
    return this.currentPages().flatMap((page, slot) =>
      this.book.megaphones(page).flatMap((megaphone, k): MegaItem[] => {
        const [ref, isEffect] = this.book.megaphoneSound(page, megaphone, this.track)
        return ref ? [[slot, k, page, megaphone, ref, isEffect]] : []
      }),
    )
  }

  // The clock

  tick(): void {
    this.engine.tick()
    const now = this.now()
    this._runScheduled(now)
    if (this.returnAt && this.state === "idle" && now >= this.returnAt) {
      this.returnToStart()
      return
    }
    if (this.pressed && (this.pressed.sound?.done ?? now >= this.pressed.lightEnd)) this._mtapOff()
    if (this.state === "playing" || this._phase === "tap") this.step(now)
  }

  private step(now: number): void {
    const waited = now >= this.waitEnd
    switch (this._phase) {
      case "lead":
        if (now >= this.hold) this.goOn()
        break
      case "word":
        if (this.wordSaid(now)) this.afterWord()
        break
      case "tap":
        if (!this.wordSaid(now)) break
        this.closeSound()
        this.lightWord(null)
        this._phase = ""
        break
      case "page":
        if (this._snd) this.followRecording(this._snd)
        break
      case "fxwait":
        if (now < this.cueWaitEnd) break
        this._phase = "page"
        this._snd?.resume()
        break
      case "gap":
        if (waited && this.infant) this._beginWord(this.wordAt + 1)
        else if (waited) this._nextPage()
        break
      case "still":
        if (waited) this.afterStill()
        break
      case "turn":
        if (waited) this._autoTurn()
        break
      case "mgap":
        if (waited) this._megaNext()
        break
      case "mega":
        if (this._snd?.done ?? true) this.afterMegaphone()
    }
  }

  // A unit from its start to the next one

  private _startUnit(): void {
    this.setState("playing")
    const { book, track, infant } = this
    const pages = this.currentPages()
    this.words = infant ? xvUnitWords(book, pages, track) : []
    this._pi = -1
    if (infant ? this.words.length : pages.some(page => book.pageAudio(page, track))) {
      this._musicOn()
      this._afterLead(() => (infant ? this._beginWord(0) : this._nextPage()))
    } else if (infant ? book.hasText(track) : book.levelAvailable(this.level, track)) this._still(pages)
    else {
      const noAudio = book.levelAvailable("infant", track) ? "no_audio_words" : "no_audio"
      this.tell("message", infant ? "no_text" : noAudio)
      this.stop()
    }
  }

  private _afterLead(step: () => void): void {
    this.followUp = step
    if (this.now() >= this.hold) this.goOn()
    else this._phase = "lead"
  }

  private goOn(): void {
    const step = this.followUp
    this.followUp = null
    this._phase = ""
    step?.()
  }

  private _still(pages: number[]): void {
    const time = Math.max(...pages.map(page => this.book.silentMs(page)))
    this._musicOn()
    this._afterLead(() => this.wait("still", this.scaled(time)))
  }

  /** A still unit turns by itself whatever the settings say: nobody would know when it is over. */
  private afterStill(): void {
    for (const page of this.currentPages()) this._endEffect(page)
    this._megasThen(() => (this.atLastUnit ? this._bookEnd() : this._autoTurn()))
  }

  private _unitFinished(): void {
    this.closeSound()
    this.lightWord(null)
    this._megasThen(() => this._unitDone())
  }

  private _unitDone(): void {
    if (this.atLastUnit) this._bookEnd()
    else if (this.setting("auto_turn")) this.wait("turn", this.turnDelay())
    else this.stop(true)
  }

  private _autoTurn(): void {
    this.unit++
    this._turnSounds()
    this.tell("unit_changed", this.unit)
    this._startUnit()
  }

  private _bookEnd(): void {
    this.stop(true)
    if (this.restart && this.unit > 0 && this.setting("restart_end"))
      this.returnAt = Math.max(this.now() + this.turnDelay(), this.hold, 1)
  }

  private returnToStart(): void {
    this.returnAt = 0
    this.unit = 0
    this.tell("unit_changed", 0)
  }

  // Word by word

  private _beginWord(n: number): void {
    if (n >= this.words.length) {
      this._unitFinished()
      return
    }
    const [slot, token, word, key] = this.words[n]
    this.wordAt = n
    this.lightWord([slot, token])
    this._markEffects(slot, token, key, false)
    this.say(word, key, "word")
  }

  private say(word: string, key: string, phase: "word" | "tap"): void {
    this.closeSound()
    const ref = this.book.wordAudio(key, this.track)
    this._snd = ref && this.engine.open(ref, "speech")
    this._snd?.play()
    this.wordEnd = this.now() + this.scaled(this._snd?.length ?? xvEstimateWordMs(word, this.ms("word_ms")))
    this._phase = phase
  }

  private wordSaid(now: number): boolean {
    this.wordEnd += this._snd?.takeShift() ?? 0
    return now >= this.wordEnd && !this._snd?.holding()
  }

  private afterWord(): void {
    const [slot, token, , key, pause] = this.words[this.wordAt]
    const next = this.words[this.wordAt + 1]
    this.closeSound()
    this._markEffects(slot, token, key)
    let gap = this.scaled(this.ms("word_gap") + XV_PAUSE_EXTRA[pause])
    if (next?.[0] !== slot) {
      this._endEffect(this.currentPages()[slot])
      if (next) gap += this.scaled(XV_SPREAD_GAP_MS)
    }
    this.wait("gap", gap)
  }

  // Page by page

  private _nextPage(): void {
    const pages = this.currentPages()
    while (++this._pi < pages.length) {
      const ref = this.book.pageAudio(pages[this._pi], this.track)
      if (!ref) continue
      this._snd = this.engine.open(ref, "speech")
      this.cues = cueList(this.book, pages[this._pi], this.track, this.level, ref, this._snd.length)
      this._snd.play()
      this._phase = "page"
      return
    }
    this._unitFinished()
  }

  private followRecording(sound: XvSound): void {
    // asked first, so that a recording that ends just now has passed all its cues
    const { done } = sound
    const position = sound.position()
    while (this.cues.length && this.cues[0].t <= position) {
      this._fireCue(this.cues.shift()!)
      if (this._phase !== "page") return
    }
    if (!done) return
    this.closeSound()
    this._endEffect(this.currentPages()[this._pi])
    this.wait("gap", this.scaled(XV_PAGE_GAP_MS))
  }

  private _fireCue({ effect, delay, wait }: CueEvent): void {
    if (!this._fx(effect, delay, false) || !wait) return
    this._snd?.pause()
    this._phase = "fxwait"
    this.cueWaitEnd =
      this.now() + this.scaledDelay(delay) + this.engine.lengthOf(this.book.effectPath(effect))
  }

  // Effects and music

  /** Sounds an effect after its delay, and tells whether the book has it. */
  private _fx(name: string | undefined, delay: number, wait: boolean): boolean {
    const ref = this.book.effectPath(name)
    if (!ref) return false
    const level = this.book.effectLevel(name)
    const after = this.scaledDelay(delay)
    const due = this.now() + after
    if (after) this.scheduled.push([due, ref, level])
    else this.engine.playFx(ref, level)
    if (wait) this.hold = Math.max(this.hold, due + this.engine.lengthOf(ref))
    return true
  }

  private _fxRef(ref: EffectRef | null): boolean {
    return !!ref && this._fx(...ref)
  }

  private _runScheduled(now: number): void {
    for (const [due, ref, level] of this.scheduled) if (due <= now) this.engine.playFx(ref, level)
    this.scheduled = this.scheduled.filter(([due]) => due > now)
  }

  private _markEffects(slot: number, token: number, key: string, after = true): void {
    if (!xvLevelFeature(this.level, "word_fx")) return
    const page = this.currentPages()[slot]
    for (const ref of effectsAtWord(this.book, page, this.track, token, key, after)) this._fxRef(ref)
  }

  private _endEffect(page: number): void {
    this._fxRef(this.book.endRef(page))
  }

  private _turnSounds(): void {
    if (!this.setting("turn_sounds") || !xvLevelFeature(this.level, "turn_sounds")) return
    if (this.book.d.turn_sound) this._fx(this.book.d.turn_sound, 0, true)
    const entering = this.currentPages().map(page => this.book.enterRef(page))
    for (const ref of new Map(entering.map(ref => [String(ref), ref])).values()) this._fxRef(ref)
  }

  /** Music runs on across gaps and turns; turned off in the settings, it ends with the reading. */
  private _musicOn(): void {
    if (!this.setting("music")) return
    if (this.music && !this.music.done) {
      this.music.resume()
      return
    }
    const ref = this.book.musicPath(this.track)
    this.music = ref && this.engine.open(ref, "music", true)
    this.music?.play()
  }

  // Megaphones

  private _megasThen(step: () => void): void {
    this.followUp = step
    this.megaQueue = this.setting("mega_show") && this.setting("mega_auto") ? this.megaItems() : []
    if (this.megaQueue.length) this.wait("mgap", this.scaled(XV_MEGA_FIRST_GAP_MS))
    else this.goOn()
  }

  private _megaNext(): void {
    const item = this.megaQueue.shift()
    this.closeSound()
    this.megaAt = item ? [item[0], item[1]] : null
    this.lightMegaphone(this.megaAt)
    if (item) [this._snd, this._phase] = [this._megaOpen(item[3], item[4], item[5]), "mega"]
    else this.goOn()
  }

  private afterMegaphone(): void {
    this.closeSound()
    this.lightMegaphone(null)
    if (this.megaQueue.length)
      [this._phase, this.waitEnd] = ["mgap", this.now() + this.scaled(XV_MEGA_GAP_MS)]
    else this._megaNext()
  }

  private _megaOpen(megaphone: Megaphone, ref: MediaRef, isEffect: boolean): XvSound {
    const sound = isEffect
      ? this.engine.open(ref, "fx", false, this.book.effectLevel(megaphone.effect))
      : this.engine.open(ref, "speech")
    sound.play()
    return sound
  }

  /** Ends a pressed megaphone and puts the light out. */
  private _mtapOff(): void {
    this.engine.close(this.pressed?.sound ?? null)
    this.pressed = null
    this.lightMegaphone(null)
  }

  // Small change

  private get atLastUnit(): boolean {
    return this.unit >= this.units.length - 1
  }

  private inPhase(...phases: Phase[]): boolean {
    return phases.includes(this._phase)
  }

  /** Read at every use, so that a change in a sheet acts on the reading at once. */
  private setting(key: keyof typeof WHEN_ABSENT): unknown {
    return this.settings[key] === undefined ? WHEN_ABSENT[key] : this.settings[key]
  }

  private ms(key: "turn_delay" | "word_gap" | "word_ms"): number {
    return Math.trunc(numberOr(this.setting(key), 0))
  }

  private scaled(ms: number): number {
    return xvRound((ms * 100) / this.engine.speed)
  }

  private scaledDelay(ms: number): number {
    return this.scaled(Math.max(0, Math.trunc(numberOr(ms, 0))))
  }

  private turnDelay(): number {
    return this.scaledDelay(this.ms("turn_delay"))
  }

  private wait(phase: Phase, ms: number): void {
    this._phase = phase
    this.waitEnd = Math.max(this.now() + ms, this.hold)
  }

  private closeSound(): void {
    this.engine.close(this._snd)
    this._snd = null
  }

  private setState(state: ConductorState): void {
    if (state === this.state) return
    this.state = state
    this.tell("state_changed", state)
  }

  private lightWord(place: Place | null): void {
    if (samePlace(place, this.lit)) return
    this.lit = place
    this.tell("word_lit", place?.[0] ?? null, place?.[1] ?? null)
  }

  private lightMegaphone(place: Place | null): void {
    if (samePlace(place, this.mega_lit)) return
    this.mega_lit = place
    this.tell("mega_changed", place?.[0] ?? null, place?.[1] ?? null)
  }

  private tell<Name extends keyof ConductorUi>(name: Name, ...args: Parameters<Required<ConductorUi>[Name]>) {
    try {
      const callback = this.ui?.[name]
      if (callback) Reflect.apply(callback, this.ui, args)
    } catch (error) {
      console.error(`conductor callback ${name} failed:`, error)
    }
  }
}
