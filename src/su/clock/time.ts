/** A time is a number of minutes since midnight. */

import { twoDigits } from "../../kit/numbers.ts"

const DAY = 1440

export const ofDay = (t: number): number => ((t % DAY) + DAY) % DAY

export const suHm = (t: number): [number, number] => [Math.floor(ofDay(t) / 60), ofDay(t) % 60]

export const suclockDigital = (t: number): string => suHm(t).map(twoDigits).join(":")

/** Morning and evening look alike on the dial. */
export const sameOnDial = (a: number, b: number): boolean => a % 720 === b % 720

/** In degrees, clockwise from twelve. */
export const hourAngle = (t: number): number => (ofDay(t) % 720) / 2
