/** Finds the activities by their folders, and keeps their doors small and their screens their own. */
import { join, relative } from "node:path"
import type { Plugin } from "vite"
import { hasDoor } from "./editions.ts"
import { allDoors, doorsFor } from "./scope.mjs"

const src = join(import.meta.dirname, "..", "src")

/** Bytes of script that the hub may wait for: in all, and of one activity before it is minified. */
const HUB_LIMIT = 200_000
const DOOR_LIMIT = 16_000

const folderOf = (id: string): string => relative(src, id).split(/[\\/]/)[0]

const path = (code: string) => JSON.stringify(`/src/${code}/index.ts`)

const together = (codes: string[]): string =>
  `${codes.map(code => `import { door as _${code} } from ${path(code)}`).join("\n")}
  export default [${codes.map(code => `_${code}`)}]`

/** While the page is worked on, a broken door must cost only itself. */
const oneByOne = (codes: string[]): string =>
  `const found = await Promise.all([${codes.map(code => `import(${path(code)}).catch(console.error)`)}])
  export default found.flatMap(module => module?.door ?? [])`

/** `only` is a folder of src/ that is built without the other activities. */
export function doors(edition: string, only?: string): Plugin {
  const codes = () => doorsFor(only).filter(code => hasDoor(edition, code))
  let serving = false
  return {
    name: "playnook-doors",
    enforce: "pre",
    configureServer(server) {
      serving = true
      server.watcher.on("add", file => {
        const list = server.moduleGraph.getModuleById("\0doors:all")
        if (list && file.endsWith("index.ts")) server.moduleGraph.invalidateModule(list)
      })
    },
    resolveId: id => (id === "doors:all" ? `\0${id}` : undefined),
    load: id => (id === "\0doors:all" ? (serving ? oneByOne : together)(codes()) : undefined),
    // a family of games that finds its members by their folders finds only the one that is checked
    transform(code, id) {
      const [family, member] = only?.split("/") ?? []
      if (!member || join(id, "..") !== join(src, family)) return
      return code.replace(/(import\.meta\.glob[^("]*\(\s*\[?\s*")\.\/\*\//g, `$1./${member}/`)
    },
    generateBundle(_, bundle) {
      const activities = allDoors()
      const chunks = Object.values(bundle).filter(file => file.type === "chunk")
      const awaited = new Set(chunks.filter(chunk => chunk.isEntry))
      for (const chunk of awaited)
        for (const other of chunks) if (chunk.imports.includes(other.fileName)) awaited.add(other)

      const size = [...awaited].reduce((sum, chunk) => sum + chunk.code.length, 0)
      if (size > HUB_LIMIT) this.error(`The hub waits for ${size} bytes of script; ${HUB_LIMIT} are allowed.`)
      const modules = [...awaited].flatMap(chunk => Object.entries(chunk.modules))
      for (const code of activities) {
        const own = modules.filter(([id]) => folderOf(id) === code && !id.endsWith(".css"))
        if (own.reduce((sum, [, module]) => sum + module.renderedLength, 0) <= DOOR_LIMIT) continue
        const list = own.map(([id, module]) => `${relative(src, id)} ${module.renderedLength}`)
        this.error(`The door of ${code} drags in over ${DOOR_LIMIT} bytes: ${list.join(", ")}`)
      }

      const importsOf = (id: string) => this.getModuleInfo(id)?.importedIds ?? []
      const hasScreens = (id: string): boolean => {
        const reached = new Set([id])
        for (const one of reached)
          for (const next of importsOf(one)) {
            if (relative(src, next) === join("shell", "screens.ts") || next.includes(".html")) return true
            if (folderOf(next) === folderOf(id)) reached.add(next)
          }
        return false
      }
      for (const id of this.getModuleIds()) {
        if (!activities.includes(folderOf(id))) continue
        for (const other of importsOf(id))
          if (activities.includes(folderOf(other)) && folderOf(other) !== folderOf(id) && hasScreens(other))
            this.error(`${relative(src, id)} imports ${relative(src, other)}, another activity's screens.`)
      }
    },
  }
}
