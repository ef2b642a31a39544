import type { Markup } from "../kit/markup.ts"
import { type CardOptions, cdHtml } from "../pk/card-face.ts"
import type { Card, Suit } from "./cards.ts"
import type { CgSettings } from "./defaults.ts"
import type { TrickWindow } from "./window.ts"

/** What a game's window class says of its game. */
export interface WindowClass {
  new (): TrickWindow
  GID: string
  /** Begins the game's text keys and settings fields. */
  PREFIX: string
  PLAYERS_KEY: keyof CgSettings
  /** Ascending. */
  PLAYER_CHOICES: readonly number[]
  /** Its folder in rules/cg/. */
  RULES_DIR: string
  /** The round methods that are decisions; a replay calls no others. */
  DECISIONS: readonly string[]
}

export interface CardGameInfo {
  gid: string
  prefix: string
  cls: WindowClass
  /** Its name in a replay's title. */
  name: string
  /** The colour of its table. */
  felt: string
  group: "tricks" | "other"
  preview: readonly Card[]
}

export const CGW = {
  /** The running window. */
  win: null as TrickWindow | null,
  /** The window that holds the lobby's choices until Start. */
  lobby: null as TrickWindow | null,
  games: [] as CardGameInfo[],
  /** The game chosen in the hub. */
  gid: "",
}

export const cgRegister = (game: CardGameInfo): void => {
  CGW.games.push(game)
}

/** The person always sits here; every other seat is a computer player. */
export const HUMAN = 0

export const CG_DIFFICULTIES = ["easy", "normal", "hard"] as const

/** The style class of a suit's button. */
export const SUIT_COLOR_HTML: Record<Suit, string> = { H: "red", D: "red", C: "", S: "", X: "" }

export const cgCard = (card: Card, options?: CardOptions): Markup => cdHtml(card[0], card[1], options)

export const cgBack = (options?: CardOptions): Markup => cdHtml(0, "", { ...options, back: true })
