/* A stand-in for the app's phone side, for unit tests and journeys: `page.addInitScript(installNative, setup)`. */

export interface NativeSetup {
  /** Calls that this build doesn't have. */
  without?: string[]
  /** By call: its answer. For a call that answers later, the fields of its final answer. */
  answers?: Record<string, unknown>
  /** By call, or by "call first-argument": the error with which it fails. */
  fails?: Record<string, string>
  /** What can be downloaded, as base64 by id. */
  files?: Record<string, string>
  /** Files that were opened with the app, as base64 by name. */
  incoming?: Record<string, string>
  /** Calls that report progress and then go on until they are stopped or taken off this list. */
  hangs?: string[]
  /** Calls that are never answered, not even when they are stopped; "*" is all of them. */
  never?: string[]
  /** Calls that give their last answer twice. */
  twice?: string[]
  /** Milliseconds between two answers of a call. */
  pace?: number
}

/** The global `standIn`. Its setup may be changed while the page runs. */
export interface StandIn extends Required<NativeSetup> {
  /** Every call with its arguments, without tokens and slices. */
  calls: unknown[][]
  /** The files that were handed over, as base64. */
  exported: { name: string; mode: string; data: string }[]
  /** The app's cache, as base64 by path. */
  cache: Record<string, string>
}

declare global {
  var standIn: StandIn
}

/** Runs inside the page, so it uses nothing from outside itself. */
export function installNative(setup: NativeSetup = {}): void {
  const empty = {
    without: [],
    answers: {},
    fails: {},
    files: {},
    incoming: {},
    hangs: [],
    never: [],
    twice: [],
    pace: 5,
  }
  const state: StandIn = { ...empty, ...setup, calls: [], exported: [], cache: {} }
  const page = globalThis as unknown as Record<string, (token: string, text: string) => void>
  const stops = { feed: 0, drive: 0 }
  let code = { has: false, owner: false }
  let taking = { name: "", data: "" }

  const clean = (channel: string) => () => {
    for (const path of Object.keys(state.cache)) if (path.startsWith(`/${channel}/`)) delete state.cache[path]
  }
  const atOnce: Record<string, (...args: string[]) => unknown> = {
    takePending() {
      const files = Object.entries(state.incoming).map(([name, data], i) => {
        state.cache[`/incoming/${i} ${name}`] = data
        return { name, path: `/incoming/${i} ${name}` }
      })
      state.incoming = {}
      return JSON.stringify(files)
    },
    exportBegin(name) {
      taking = { name, data: "" }
      return true
    },
    exportChunk(slice) {
      taking.data += slice
      return true
    },
    exportEnd(mode) {
      state.exported.push({ ...taking, mode })
      return mode === "save" ? `Downloads/${taking.name}` : ""
    },
    canSave: () => true,
    canSendBack: () => true,
    packsAvailable: () => true,
    feedAvailable: () => true,
    feedUnmetered: () => true,
    feedStop: () => void stops.feed++,
    feedClean: clean("feed"),
    driveFolderId: link => /folders\/([\w-]+)/.exec(link)?.[1] ?? "",
    driveStop: () => void stops.drive++,
    driveClean: clean("drive"),
    dropAvailable: () => true,
    dropMine: () => JSON.stringify(code),
    dropForget() {
      code = { has: false, owner: false }
    },
    dropOwnerDoors: () => JSON.stringify({ web: false, drive: false }),
    dropSaveCopy: (path, name) => (path in state.cache ? `Downloads/${name}` : "!no such file"),
    dropShareText: () => undefined,
  }

  const get = (channel: string) => (id: string) => {
    if (!(id in state.files)) throw new Error("not found")
    state.cache[`/${channel}/${id}`] = state.files[id]
    return { path: `/${channel}/${id}` }
  }
  const nothing = () => ({})
  const later: Record<string, (...args: string[]) => object> = {
    packsList: () => ({ packs: [] }),
    packsGet: get("feed"),
    feedList: () => ({ books: [] }),
    feedGet: get("feed"),
    driveList: () => ({ entries: [] }),
    driveGet: get("drive"),
    dropAccept(text) {
      if (!text.includes("invitation")) throw new Error("bad invitation text")
      code = { has: true, owner: text.includes("owner") }
      return { owner: code.owner }
    },
    dropCheck: () => ({ name: "Kim", role: code.owner ? "owner" : "family" }),
    dropSend: nothing,
    dropOwnerInbox: () => ({ books: [] }),
    dropOwnerGet: get("feed"),
    dropOwnerApprove: nothing,
    dropOwnerDelete: nothing,
    dropOwnerInvites: () => ({ invites: [], errors: [] }),
    dropOwnerInvite: (_kind, name) => ({ text: `invitation for ${name}` }),
    dropOwnerRevoke: nothing,
    dropLibrary: () => ({ books: [] }),
    dropLibGet: get("feed"),
    dropOwnerLevel: nothing,
    dropOwnerLibDelete: nothing,
  }

  /** What a table holds for "call first-argument", else for the call. */
  const about = <T>(table: Record<string, T>, name: string, args: string[]) =>
    table[`${name} ${args[0]}`] ?? table[name]

  const listed = (list: string[], name: string, args: string[]) =>
    ["*", name, `${name} ${args[0]}`].some(one => list.includes(one))

  async function run(name: string, token: string, args: string[]) {
    const channel = name.startsWith("drive") ? "drive" : "feed"
    const tell = (answer: object) =>
      page[channel === "drive" ? "xvDriveCb" : "xvFeedCb"](token, JSON.stringify(answer))
    const tellLast = (answer: object) => {
      if (listed(state.never, name, args)) return
      tell(answer)
      if (listed(state.twice, name, args)) tell(answer)
    }
    const stopsBefore = stops[channel]
    const pause = async () => {
      await new Promise(done => setTimeout(done, state.pace))
      if (stops[channel] !== stopsBefore) throw new Error("cancelled")
    }
    const half = name.startsWith("drop") ? 50 : Math.round(((state.files[args[0]]?.length ?? 0) * 3) / 8)
    try {
      for (const progress of /Get$|Send$/.test(name) ? [0, half] : []) {
        await pause()
        tell({ progress })
      }
      do await pause()
      while (listed(state.hangs, name, args))
      const error = about(state.fails, name, args)
      if (error) throw new Error(error)
      tellLast({ ok: true, ...later[name](...args), ...(about(state.answers, name, args) as object) })
    } catch (error) {
      tellLast({ ok: false, error: (error as Error).message })
    }
  }

  const native: Record<string, (...args: string[]) => unknown> = {}
  for (const name of Object.keys(atOnce))
    native[name] = (...args) => {
      state.calls.push(name === "exportChunk" ? [name] : [name, ...args])
      const error = about(state.fails, name, args)
      if (error) throw new Error(error)
      return about(state.answers, name, args) ?? atOnce[name](...args)
    }
  for (const name of Object.keys(later))
    native[name] = (token, ...args) => {
      state.calls.push([name, ...args])
      void run(name, token, args)
    }
  for (const name of state.without) delete native[name]

  const plainFetch = globalThis.fetch.bind(globalThis)
  globalThis.fetch = async (address, options) => {
    const place = String(address).split("/_app_files_")[1]
    if (place === undefined) return plainFetch(address, options)
    // reading takes its time, and a file that was cleaned away meanwhile is gone
    await new Promise(done => setTimeout(done, state.pace))
    const data = state.cache[decodeURIComponent(place)]
    if (data === undefined) throw new TypeError("no such file")
    return new Response(Uint8Array.from(atob(data), sign => sign.charCodeAt(0)))
  }
  Object.assign(globalThis, { XvNative: native, standIn: state })
}
