import { writeZip } from "../../shell/zip.ts"
import { type BookData, eachFile, lookUp, xvPaths } from "../model/description.ts"
import { xvmAudioRef } from "./readings.ts"
import { type Draft, XVM } from "./state.ts"

/** The description without what it tells of files that stay on the phone. */
function leaving({ data, files }: Draft): BookData {
  const copy = structuredClone(data)
  delete copy.made.kept
  delete copy.made.removed
  for (const page of copy.pages) {
    for (const key of ["orig", "kept", "former"] as const) delete page[key]
    for (const { id } of copy.tracks) delete xvmAudioRef({ data: copy, files }, page, id)?.nth
  }
  // a file that is named and missing would keep the book from being added
  eachFile(copy, (path, holder, key) => {
    if (!lookUp(files, path)) delete holder[key]
  })
  return copy
}

/** The ".xvel" file, with every change that was asked for. */
export async function xvmBuildFile(book: Draft): Promise<Blob> {
  await XVM.q
  const data = leaving(book)
  const named = new Set(xvPaths(data))
  const removed = new Set(xvPaths(book.data.made))
  const stays = (path: string) => path.startsWith("orig/") || removed.has(path)
  const files = Object.entries(book.files)
    .filter(([path]) => path !== "book.json" && (named.has(path) || !stays(path)))
    .map(([path, data]) => ({ path, data }))
  // with a zip's own type, browsers would add ".zip" to the name
  return writeZip(
    [{ path: "book.json", data: JSON.stringify(data), pack: true }, ...files],
    "application/octet-stream",
  )
}
