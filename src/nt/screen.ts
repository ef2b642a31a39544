import { onClick } from "../kit/page.ts"
import { onKeys } from "../shell/screens.ts"
import { ntMove } from "./flow.ts"
import { ntHumanTurn } from "./state.ts"

function answer(take: boolean): boolean {
  if (!ntHumanTurn()) return false
  ntMove(take)
  return true
}

export function ntWire(): void {
  onClick("ntTake", () => answer(true))
  onClick("ntPass", () => answer(false))
  onKeys("ntgame", ({ key, repeat }) => {
    const take = ["t", "T", "Enter"].includes(key)
    // a key that is held down must not take the whole deck
    return (take || ["n", "N", " "].includes(key)) && (repeat || answer(take))
  })
}
