import { S } from "./settings.ts"

export function isTablet(): boolean {
  if (S.device === "tablet") return true
  return S.device !== "phone" && Math.min(window.innerWidth, window.innerHeight) >= 600
}

/** A tablet held sideways: a panel then stands beside the board instead of below it. */
export const isWideScreen = (): boolean => isTablet() && matchMedia("(orientation: landscape)").matches

export function applyDevice(): void {
  document.body.classList.toggle("tablet", isTablet())
}
