/** Which folders a run looks at: all of them, or one activity with what it uses. */
import "./node.mjs"
import { existsSync, readdirSync, readFileSync } from "node:fs"
import { join } from "node:path"

const src = join(import.meta.dirname, "..", "src")

/** The folders of src/ that are activities. */
export const allDoors = () => readdirSync(src).filter(code => existsSync(join(src, code, "index.ts")))

/**
 * The words of a field as a door's source has them: `side: "both"` or `uses: ["sc", "memory"]`.
 * @param {string} code
 * @param {string} field
 * @returns {string[]}
 */
export function doorField(code, field) {
  const source = readFileSync(join(src, code, "index.ts"), "utf8")
  const value = new RegExp(`\\b${field}: ("\\w+"|\\[[^\\]]*\\])`).exec(source)?.[1] ?? ""
  return value.match(/\w+/g) ?? []
}

/**
 * The doors that a check of that folder needs: its own and those that it names under `uses`. A folder that
 * serves everybody needs them all.
 * @param {string | undefined} only a folder of src/, as "az" or "cg/skat"
 * @returns {string[]}
 */
export function doorsFor(only) {
  const doors = allDoors()
  const top = only?.split("/")[0]
  if (!top || SHARED.includes(top)) return doors
  const needed = new Set(doors.filter(code => code === top))
  for (const code of needed)
    for (const other of doorField(code, "uses")) if (doors.includes(other)) needed.add(other)
  return [...needed]
}

export const SHARED = ["kit", "shell", "table", "journal"]

/** The files whose types a check of that folder needs, beside those that they import. */
export function typedFiles(only) {
  const top = only.split("/")[0]
  const imported = readdirSync(join(src, top), { recursive: true, encoding: "utf8" })
    .filter(name => name.endsWith(".ts"))
    .flatMap(name => [...readFileSync(join(src, top, name), "utf8").matchAll(/from "(?:\.\.\/)+(\w+)\//g)])
    .map(match => match[1])
  return [
    only,
    "*.d.ts",
    ...doorsFor(only).map(code => `${code}/index.ts`),
    // each folder's defaults add its part to the type of the settings
    ...[...new Set([top, ...imported, ...doorsFor(only)])].flatMap(code => [
      `${code}/defaults.ts`,
      `${code}/*/defaults.ts`,
    ]),
  ].map(path => join(src, path))
}
