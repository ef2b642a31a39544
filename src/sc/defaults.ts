export const SC_DEFAULTS = {
  /** Each question is read aloud when it is shown. */
  talk: true,
  /** What the first page asks first. */
  order: "grade" as "grade" | "subject",
  /** Best result in percent by topic (or `mix_` and the subject) and year. */
  best: {} as Record<string, number>,
  rounds: 0,
  /** Bank question to the tick at which it was last put into a round. */
  last: {} as Record<string, number>,
  tick: 0,
  /** The latest generated questions, oldest first. */
  recent: [] as string[],
}

declare module "../shell/settings.ts" {
  interface Settings {
    sc: typeof SC_DEFAULTS
  }
}
