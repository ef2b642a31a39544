export const XV_DEFAULTS = {
  /** The level a book opens at, unless it has one of its own or nothing to hear there. */
  level: "child",
  page_view: "auto" as "auto" | "spread" | "single",
  /** 0 to 4. */
  text_size: 2,
  auto_turn: true,
  turn_delay: 1500,
  word_gap: 140,
  /** How long a short word without a recording lasts. */
  word_ms: 420,
  turn_sounds: true,
  hotspots: true,
  mega_show: true,
  mega_auto: true,
  restart_end: true,
  music: true,
  vol_speech: 100,
  vol_music: 50,
  vol_fx: 80,
  /** By book: the chosen track. */
  tracks: {} as Record<string, string>,
  /** By book: the first page of the unit that was on show last. */
  bookmarks: {} as Record<string, number>,
  last_book: "",
  pool_words: true,
  /** The menu language has been chosen, by the user or by the book edition's first start. */
  ui_set: false,

  // the book maker's
  make_trim: true,
  make_talk: false,
  make_facing: "environment",
  make_lang: "",
  make_order: "after",
  make_shape: "full",
  make_cropmode: "black",
  ai_style: "storybook",
  ai_format: "",
  ai_about: "",
}

/** Keys without a default, added when they are first needed. */
export interface XvLateSettings {
  /** Absent means on. */
  feed_auto?: boolean
  drive?: { folder: string }
  /** By library key: the version that this phone last fetched or sent. */
  libseen?: Record<string, string>
  /** SHA-256 texts of what the server has and is no valid file. */
  refused?: unknown[]
  vid_facing?: string
  vid_q?: string | number
  vid_count?: boolean | number
}

export type XvSettings = typeof XV_DEFAULTS & XvLateSettings

declare module "../shell/settings.ts" {
  interface Settings {
    xv: XvSettings
  }
}
