/*
 * Turns the compact BOXES table into the lists of lang/comp.json. For each game and language,
 * listOf cuts that language's part out of the joined texts and copies the counts.
 */
import { partOf } from "../kit/texts.ts"
import { BOXES, type Piece } from "./boxes.ts"
import type { CompList, CompLists, CompRow } from "./list.ts"

/**
 * A language's place here is the part taken from "sv¦en¦ru" texts, so both must keep the same
 * order.
 */
const LANGUAGES = ["sv", "en", "ru"]
const TITLE = "Innehåll¦Contents¦Состав"
/** They stand after "Sort by", which in Russian takes the dative. */
const TAGS = { colour: "Färg¦Colour¦цвету", kind: "Typ¦Kind¦виду" }

function listOf(gid: string, language: number): CompList {
  const say = (text = "") => partOf(text, [language])
  const rowOf = (piece: Piece): CompRow => {
    // A tag that the piece lacks gets no key at all, which is how groupsOf comes to put its row
    // under undefined.
    const tags = (["kind", "colour"] as const)
      .filter(tag => piece[tag])
      .map(tag => [say(TAGS[tag]), say(piece[tag])])
    return {
      n: piece.n,
      name: say(piece.name),
      note: say(piece.note),
      guess: !!piece.guess,
      tags: Object.fromEntries(tags),
    }
  }
  return {
    title: say(TITLE),
    sections: BOXES[gid].map(([title, pieces]) => ({ title: say(title), rows: pieces.map(rowOf) })),
  }
}

const listsOf = (gid: string) =>
  Object.fromEntries(LANGUAGES.map((language, at) => [language, listOf(gid, at)]))

export const made = {
  "lang/comp.json": (): CompLists => Object.fromEntries(Object.keys(BOXES).map(gid => [gid, listsOf(gid)])),
}
