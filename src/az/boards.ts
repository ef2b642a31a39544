import type { AzMode } from "./defaults.ts"

export { AZ_MODE_ORDER, type AzMode } from "./defaults.ts"

export const [AZ_BLUE, AZ_YELLOW, AZ_RED, AZ_BLACK, AZ_TURQ] = [0, 1, 2, 3, 4]
export const AZ_NCOL = 5
/** The starting player marker, as it lies in a floor line. */
export const AZ_MARKER = 5

export const AZ_PER_COLOUR = 20
export const AZ_PER_DISPLAY = 4
/** Factory displays by the number of players. */
export const AZ_DISPLAYS_FOR: Record<number, number> = { 2: 5, 3: 7, 4: 9 }

export const AZ_FLOOR_SIZE = 7
/** The floor line's number where a line is asked for; 0 to 4 are the pattern lines. */
export const AZ_FLOOR_LINE = 5
/** Points lost by the spaces of the floor line, first space first. */
export const AZ_FLOOR_PENALTY: readonly number[] = [1, 1, 2, 2, 2, 3, 3]
export const AZ_CRYSTAL_FLOOR: readonly number[] = [1, 0, 1, 2, 1, 2, 3]

export const AZ_ROW_BONUS = 2
export const AZ_COLUMN_BONUS = 7
export const AZ_COLOUR_BONUS = 10

/** Colours of the pre-printed spaces, by row and column as in "0,3". */
export type AzFixed = Readonly<Record<string, number>>
/** End bonus of a complete row, column and colour. */
export type AzBonus = readonly [row: number, column: number, colour: number]

export interface AzBoard {
  /** Tiles may go to any space of their row that the variant rules allow, not only to their printed one. */
  variant: boolean
  fixed: AzFixed
  /** Pre-printed spaces count twice. */
  doubles: boolean
  floorPen: readonly number[]
  bonus: AzBonus
}

const BONUS: AzBonus = [AZ_ROW_BONUS, AZ_COLUMN_BONUS, AZ_COLOUR_BONUS]

export const AZ_MODES = {
  base: { variant: false, fixed: {}, doubles: false, floorPen: AZ_FLOOR_PENALTY, bonus: BONUS },
  grey: { variant: true, fixed: {}, doubles: false, floorPen: AZ_FLOOR_PENALTY, bonus: BONUS },
  crystal1: {
    variant: true,
    fixed: { "0,3": AZ_BLACK, "1,0": AZ_TURQ, "2,2": AZ_YELLOW, "3,4": AZ_BLUE, "4,1": AZ_RED },
    doubles: true,
    floorPen: AZ_CRYSTAL_FLOOR,
    bonus: BONUS,
  },
  crystal2: {
    variant: true,
    fixed: { "1,1": AZ_BLUE, "1,3": AZ_RED, "2,2": AZ_TURQ, "3,1": AZ_BLACK, "3,3": AZ_YELLOW },
    doubles: false,
    floorPen: AZ_CRYSTAL_FLOOR,
    bonus: [3, 10, 12],
  },
} as const satisfies Record<AzMode, AzBoard>
