import { cardPicture } from "../../tools/packs.ts"

export const tile = () => cardPicture("banana")
