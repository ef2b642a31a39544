import { S } from "./settings.ts"

/** The engine of every iPad and iPhone. */
export const isWebKit = (): boolean => !!globalThis.navigator?.vendor?.startsWith("Apple")

const shorterSide = () => Math.min(window.innerWidth, window.innerHeight)

export function isTablet(): boolean {
  if (S.device === "tablet") return true
  return S.device !== "phone" && shorterSide() >= 600
}

/** A tablet's layouts fit. "Tablet" can be chosen on a phone too, so whatever sizes a board asks this. */
export const isRoomy = (): boolean => isTablet() && shorterSide() >= 560

/** A tablet held sideways: a panel then stands beside the board instead of below it. */
export const isWideScreen = (): boolean => isRoomy() && matchMedia("(orientation: landscape)").matches

/** A cramped tablet keeps the phone's layouts (`tools/tablet-styles.ts`); only lists that scroll grow. */
export function applyDevice(): void {
  document.body.classList.toggle("tablet", isTablet())
  document.body.classList.toggle("cramped", isTablet() && !isRoomy())
}
