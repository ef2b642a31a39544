import { cardPicture } from "../../tools/packs.ts"

export const tile = () => ["cat", "dog"].map(cardPicture)
