import { onClick } from "../kit/page.ts"
import { yzBank, yzHold, yzPick, yzRoll } from "./flow.ts"

/** The data of the button that was tapped. */
const tapped = ({ target }: MouseEvent) =>
  (target as Element).closest<HTMLElement>("button:enabled")?.dataset ?? {}

export function yzWire(): void {
  onClick("yzRoll", yzRoll)
  onClick("yzSave", () => yzBank("save"))
  onClick("yzUse", () => yzBank("use"))
  onClick("yzDice", event => yzHold(Number(tapped(event).die)))
  onClick("yzCard", event => {
    const { cat } = tapped(event)
    if (cat) yzPick(cat)
  })
}
