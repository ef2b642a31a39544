import { writeZip } from "../../shell/zip.ts"
import { xvPaths } from "../model/description.ts"
import { type Draft, XVM } from "./state.ts"

/** What a description tells of files that stay on the phone. */
const OWN_KEYS = ["orig", "kept", "former", "nth"]

/** The ".xvel" file, with every change that was asked for. */
export async function xvmBuildFile(book: Draft): Promise<Blob> {
  await XVM.q
  const description = JSON.stringify(book.data, (key, value) => (OWN_KEYS.includes(key) ? undefined : value))
  const named = new Set(xvPaths(book.data))
  const files = Object.entries(book.files)
    .filter(([path]) => path !== "book.json" && (named.has(path) || !path.startsWith("orig/")))
    .map(([path, data]) => ({ path, data }))
  // with a zip's own type, browsers would add ".zip" to the name
  return writeZip(
    [{ path: "book.json", data: description, pack: true }, ...files],
    "application/octet-stream",
  )
}
