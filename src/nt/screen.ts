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
  onKeys("ntgame", ({ key }) => {
    const take = ["t", "T", "Enter"].includes(key)
    return (take || ["n", "N", " "].includes(key)) && answer(take)
  })
}
