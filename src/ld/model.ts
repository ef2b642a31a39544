import type { Language } from "../kit/texts.ts"

/** "Swedish¦English¦Russian". One part is the same in all three; two parts are Swedish and English. */
export type TriLangText = string

/** A placeholder's value that depends on the language. */
export type TriLangValue = Record<Language, string>

export type Values = Record<string, number | string | TriLangValue>

/** Something to count. It slides to its new place when the next step has a thing with the same id. */
export interface SceneThing {
  id?: string
  e?: string
  /** Taken away, shining, or popping in. */
  c?: "" | "x" | "hl" | "new"
}

export type SoundKind = "pip" | "trumpet" | "double" | "thunder" | "balloon" | "burp" | "burp2" | "hic"

export type TileState = "" | "hl" | "dim"

/** A picture with a word, which a tap says; with `snd` a tap plays that sound instead. */
export interface SceneTile {
  e: string
  t: string
  c: TileState
  snd?: SoundKind
}

/** The fields of each kind of scene. */
export interface Scenes {
  row: { items: SceneThing[]; nums?: boolean; tap?: boolean; deco?: string; gap?: number[] }
  frames: { frames: { slots: (SceneThing | null)[] }[] }
  /** Fingers go from the left pinky (0) to the right pinky (9). */
  hands: { up: boolean[]; nums?: string[]; hl?: number[] }
  line: {
    min: number
    max: number
    lab?: number
    hops?: [from: number, to: number, label?: string][]
    pts?: number[]
    tok?: { n: number; e: string }
  }
  share: { pile?: SceneThing[]; plates: SceneThing[][] }
  blocks: { t?: number; o?: number; hl?: "t" | "o" }
  svg: { svg: string; w?: number; h?: number; cls?: string }
  tiles: { cols?: number; items: SceneTile[] }
}

export type Scene<K extends keyof Scenes> = { k: K } & Scenes[K]

export type LessonScene = { [K in keyof Scenes]: Scene<K> }[keyof Scenes]

export interface LessonStep {
  /** The caption, which is also read aloud. */
  say: TriLangText
  scene: LessonScene
  /** The equation or keyword line; empty for none. */
  eq?: TriLangText
}

export interface MadeLesson {
  V: Values
  steps: LessonStep[]
}

export type Subject = "body" | "animals" | "space" | "science" | "tech"

/** A topic of School training and the school year in which it is practised. */
export type Practice = [topic: string, year: number] | null

export interface Lesson {
  /** Permanent: the finished marks are stored under it. */
  id: string
  /** Absent for maths. */
  sec?: Subject
  /** The age group of a maths lesson, else 0. */
  grp: number
  lvl?: 2
  /** The easy lesson whose end panel offers this advanced one. */
  parent?: string
  age: string
  icon: string
  name: TriLangText
  practice: Practice
  /** `first` asks a maths lesson for its worked example; without it new numbers are drawn. */
  make(first: boolean): MadeLesson
  static?: true
}
