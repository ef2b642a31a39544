import { S } from "./settings.ts"

/** The engine of every iPad and iPhone. */
export const isWebKit = (): boolean => !!globalThis.navigator?.vendor?.startsWith("Apple")

const shorterSide = () => Math.min(window.innerWidth, window.innerHeight)

export function isTablet(): boolean {
  if (S.device === "tablet") return true
  return S.device !== "phone" && shorterSide() >= 600
}

/** The window as it is without a keyboard, which takes some of its height while somebody types. */
const view = { width: 0, height: 0 }

function measure(): void {
  const { innerWidth: width, innerHeight: height } = window
  const typing = document.activeElement?.matches("input, textarea")
  if (!typing || width !== view.width || height > view.height) Object.assign(view, { width, height })
}

/** An unfolded phone, or half of a laptop's screen: too short each way for a board and a tablet's buttons. */
function isNearlySquare(): boolean {
  const longer = Math.max(view.width, view.height)
  return longer < 900 && longer < 1.3 * Math.min(view.width, view.height)
}

/** A tablet's layouts fit. "Tablet" can be chosen on a phone too, so whatever sizes a board asks this. */
export const isRoomy = (): boolean => isTablet() && shorterSide() >= 560 && !isNearlySquare()

/** A tablet held sideways: a panel then stands beside the board instead of below it. */
export const isWideScreen = (): boolean => isRoomy() && matchMedia("(orientation: landscape)").matches

/** A cramped tablet keeps the phone's layouts (`tools/tablet-styles.ts`); only lists that scroll grow. */
export function applyDevice(): void {
  measure()
  document.body.classList.toggle("tablet", isTablet())
  document.body.classList.toggle("cramped", isTablet() && !isRoomy())
}
