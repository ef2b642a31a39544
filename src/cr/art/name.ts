/** From "the cat | katten | кошка": English, Swedish, Russian. */
export const readName = (text: string): string[] => text.split(" | ")
