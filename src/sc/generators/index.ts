import { ARITHMETIC } from "./arithmetic.ts"
import { GEOMETRY } from "./geometry.ts"
import { LANGUAGE } from "./language.ts"
import { MEASURES } from "./measures.ts"
import { NUMBERS } from "./numbers.ts"
import { word } from "./stories.ts"
import type { Generator } from "./tools.ts"

/** Every generator by the name that a topic gives it. */
export const SC_GEN: Record<string, Generator> = {
  ...ARITHMETIC,
  ...NUMBERS,
  ...MEASURES,
  ...GEOMETRY,
  word,
  ...LANGUAGE,
}
