import { isRecord, isText } from "../../kit/records.ts"
import {
  type BookData,
  type Cue,
  type Hotspot,
  lookUp,
  type Media,
  type MediaRef,
  type Megaphone,
  numberOr,
  type Page,
  recordsOf,
  soundAt,
  textOr,
  type WordCue,
} from "./description.ts"
import { isLevel, xvLevelFeature, xvLevelIds } from "./levels.ts"
import { xvPoolWord } from "./pool.ts"
import { type WordToken, xvSplitSenses, xvTokensWithSenses, xvWordKey, xvWordStem } from "./words.ts"

export const XV_SILENT_DEFAULT_MS = 5000

export type EffectRef = [name: string, delay: number, wait: boolean]

const lower = (name: unknown): string => textOr(name).toLowerCase()

const inTrack = <T extends { track: string }>(list: T[] | undefined, track: string): T[] =>
  recordsOf(list).filter(entry => entry.track === "*" || entry.track === track)

const pageEffect = (name: unknown, delay: unknown, wait: unknown): EffectRef | null =>
  isText(name) && name ? [name, numberOr(delay, 0), wait !== false] : null

/** One book's description with every question that is asked of it. Pages go by their index. */
export class XvBook {
  readonly id: string
  readonly title: string
  readonly pages: Page[]
  readonly media: Media
  /** It is stored on this device, not built in. */
  imported = false
  made = false
  /** When the stored version was written. */
  at?: string
  private tokens = new Map<string, WordToken[]>()

  constructor(readonly d: BookData) {
    this.id = textOr(d.id)
    this.title = textOr(d.title, this.id)
    this.pages = recordsOf(d.pages)
    this.media = isRecord(d.media) ? d.media : {}
  }

  get language(): string {
    return textOr(this.d.language)
  }

  get firstAlone(): boolean {
    return !!this.d.first_alone
  }

  trackIds(): string[] {
    return recordsOf(this.d.tracks)
      .map(track => track.id)
      .filter(isText)
  }

  trackName(id: string): string {
    return textOr(recordsOf(this.d.tracks).find(track => track.id === id)?.name) || id
  }

  defaultTrack(): string {
    return textOr(this.d.default_track) || (this.trackIds()[0] ?? "plain")
  }

  pageId(i: number): string {
    return textOr(this.pages[i].id)
  }

  isWide(i: number): boolean {
    return !!this.pages[i].wide
  }

  pageTextRaw(i: number, track: string): string {
    return textOr(lookUp(this.pages[i].texts, track), textOr(this.pages[i].text))
  }

  pageText(i: number, track: string): string {
    return xvSplitSenses(this.pageTextRaw(i, track))[0]
  }

  pageTokens(i: number, track: string): WordToken[] {
    const key = `${i} ${track}`
    if (!this.tokens.has(key)) this.tokens.set(key, xvTokensWithSenses(this.pageTextRaw(i, track)))
    return this.tokens.get(key)!
  }

  /** A filmed scene without a recording in this track has the sound that its film came with. */
  pageAudio(i: number, track: string): MediaRef | null {
    if (this.pages[i].no_sound) return null
    const recording = (of: string) => soundAt(this.media.audio, of, lower(this.pageId(i)))
    const filmTrack = textOr(this.pages[i].video?.track)
    return recording(track) ?? (filmTrack ? recording(filmTrack) : null)
  }

  wordAudio(key: string, track: string): MediaRef | null {
    const stem = xvWordStem(key).toLowerCase()
    return soundAt(this.media.words, track, stem) ?? xvPoolWord(this.language, track, stem)
  }

  effectPath(name?: string): MediaRef | null {
    return soundAt(this.media.effects, lower(name))
  }

  musicPath(track: string): MediaRef | null {
    return soundAt(this.media.music, track)
  }

  effectLevel(name?: string): number {
    return numberOr(lookUp(this.d.effect_levels, lower(name)), 100)
  }

  wordEffectRef(key: string): EffectRef {
    const found = lookUp(this.d.word_effects, key)
    if (!isRecord(found) || !isText(found.effect)) return ["", 0, false]
    return [found.effect, numberOr(found.delay, 0), !!found.wait]
  }

  wordEffectWhen(key: string): "after" | "with" {
    return lookUp(this.d.word_effects, key, "when") === "after" ? "after" : "with"
  }

  enterRef(i: number): EffectRef | null {
    const page = this.pages[i]
    return pageEffect(page.enter_fx, page.enter_delay, page.enter_wait)
  }

  endRef(i: number): EffectRef | null {
    const page = this.pages[i]
    return pageEffect(page.end_fx, page.end_delay, page.end_wait)
  }

  hotspots(i: number): Hotspot[] {
    return recordsOf(this.pages[i].hotspots)
  }

  megaphones(i: number): Megaphone[] {
    return recordsOf(this.pages[i].megaphones)
  }

  cues(i: number, track: string): Cue[] {
    return inTrack(this.pages[i].cues, track)
  }

  wordCues(i: number, track: string): WordCue[] {
    return inTrack(this.pages[i].word_cues, track)
  }

  megaphoneAudio(i: number, m: Megaphone, track: string): MediaRef | null {
    return soundAt(this.media.moments, track, lower(`${this.pageId(i)}_${textOr(m.id)}`))
  }

  megaphoneNamedAudio(m: Megaphone, track: string): MediaRef | null {
    const label = textOr(m.label).trim()
    return label ? this.wordAudio(xvWordKey(label), track) : null
  }

  megaphoneSound(i: number, m: Megaphone, track: string): [sound: MediaRef | null, isEffect: boolean] {
    const spoken = this.megaphoneAudio(i, m, track) ?? this.megaphoneNamedAudio(m, track)
    const effect = spoken ? null : this.effectPath(m.effect)
    return [spoken ?? effect, !!effect]
  }

  silentDefault(): number {
    return numberOr(this.d.silent_ms, XV_SILENT_DEFAULT_MS)
  }

  silentMs(i: number): number {
    return numberOr(this.pages[i].silent_ms, this.silentDefault())
  }

  hasText(track: string): boolean {
    return this.pages.some((_, i) => this.pageTokens(i, track).length > 0)
  }

  /** Words are counted on as many pages from the front as are meant to sound, whichever those are. */
  private countedPages(): number[] {
    return this.pages.filter(page => !page.no_sound).map((_, i) => i)
  }

  coverage(track: string): [recorded: number, meant: number, words: number, wordsRecorded: number] {
    const counted = this.countedPages()
    const keys = [...new Set(counted.flatMap(i => this.pageTokens(i, track).map(token => token[3])))]
    return [
      this.pages.filter((_, i) => this.pageAudio(i, track)).length,
      counted.length,
      keys.length,
      keys.filter(key => this.wordAudio(key, track)).length,
    ]
  }

  /** Is there anything to hear? The shelf asks this of every book, so it stops at the first find. */
  levelAvailable(level: string, track: string): boolean {
    if (!xvLevelFeature(level, "words")) return this.pages.some((_, i) => this.pageAudio(i, track))
    return this.countedPages().some(i =>
      this.pageTokens(i, track).some(token => this.wordAudio(token[3], track)),
    )
  }

  startLevel(preferred: string, track: string): string {
    if (isLevel(this.d.default_level)) return this.d.default_level
    const used = this.trackIds().includes(track) ? track : this.defaultTrack()
    const wished = isLevel(preferred) ? [preferred] : []
    return (
      [...wished, ...xvLevelIds()].find(level => this.levelAvailable(level, used)) ?? wished[0] ?? "child"
    )
  }

  /** The pages that are shown together, in their order. */
  units(mode: string): number[][] {
    if (mode !== "spread") return this.pages.map((_, i) => [i])
    const { slots } = this.d
    if (!Array.isArray(slots)) return this._legacyUnits()
    const places = new Map(this.pages.map((page, i) => [page.id, i]))
    const units: number[][] = []
    for (let row = 0; row < slots.length; row += 2) {
      const pages = slots.slice(row, row + 2).flatMap(id => (isText(id) ? (places.get(id) ?? []) : []))
      if (pages.length === 2 && !pages.some(i => this.isWide(i))) units.push(pages)
      else units.push(...pages.map(i => [i]))
    }
    return units
  }

  private _legacyUnits(): number[][] {
    const units: number[][] = []
    const joins = (i: number) => i < this.pages.length && !this.isWide(i) && !(i === 0 && this.firstAlone)
    for (let i = 0; i < this.pages.length; i++) units.push(joins(i) && joins(i + 1) ? [i, ++i] : [i])
    return units
  }
}

/** The first unit that holds the page, or the very first one. */
export const xvUnitIndex = (units: number[][], page: number): number =>
  Math.max(
    0,
    units.findIndex(unit => unit.includes(page)),
  )
