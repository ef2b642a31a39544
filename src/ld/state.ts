import type { Lesson, LessonStep } from "./model.ts"

export type Sex = "boy" | "girl"

export const LD = {
  /** The section on show on the first page; empty for the sections themselves. */
  sec: "",
  lvl: 1,
  view: "" as "" | "map",
  sex: "boy" as Sex,
  lesson: null as Lesson | null,
  steps: [] as LessonStep[],
  i: 0,
  /** How many things of this step were counted by tapping. */
  tapped: 0,
  /** No lesson is running. */
  over: true,
}
