export interface OpenFile {
  getSize(): number
  write(part: Uint8Array, options: { at: number }): number
  truncate(size: number): void
  close(): void
}

/** So much is written at a time. */
const PART = new Uint8Array(1 << 20)

type Question = [name: string, size: number, spare: number]

/** Only workers can open a file like that. */
const open = (handle: FileSystemFileHandle): Promise<OpenFile> =>
  (handle as unknown as { createSyncAccessHandle(): Promise<OpenFile> }).createSyncAccessHandle()

/** Does all of it find room? */
function takes(file: OpenFile, part: Uint8Array, at: number): boolean {
  try {
    // Firefox counts some of what finds none
    return file.write(part, { at }) === part.length
  } catch {
    return false
  }
}

/** Is there room for a file of that length, and for some more? If so, it stays that long, or else it's emptied. */
async function grow(root: FileSystemDirectoryHandle, [name, size, spare]: Question): Promise<boolean> {
  const file = await open(await root.getFileHandle(name, { create: true }))
  const end = size + spare
  let found = true
  for (let at = file.getSize(); found && at < end; at += PART.length)
    found = takes(file, PART.subarray(0, end - at), at)
  file.truncate(found ? size : 0)
  file.close()
  return found
}

/**
 * On a full disk, Chromium may not even open the folder. Any other failure is a browser that can't try: there the write
 * tells.
 */
const tryOut = (question: Question): Promise<boolean> =>
  navigator.storage.getDirectory().then(
    root => grow(root, question).catch(({ name }) => name !== "QuotaExceededError"),
    ({ name }) => name !== "InvalidStateError",
  )

type Order = [path: string[], content: Blob]

/** Writes a file that is there. Where it finds no room, a new one stays empty: half a piece would spoil a recording. */
async function write([path, content]: Order): Promise<boolean> {
  const all = new Uint8Array(await content.arrayBuffer())
  let folder = await navigator.storage.getDirectory()
  for (const name of path.slice(0, -1)) folder = await folder.getDirectoryHandle(name)
  const file = await open(await folder.getFileHandle(path.at(-1)!))
  const before = file.getSize()
  const done = takes(file, all, 0)
  file.truncate(done ? all.length : before)
  file.close()
  return done
}

let last: Promise<unknown> = Promise.resolve()

addEventListener("message", ({ data }) => {
  last = last
    .then(() => (data[1] instanceof Blob ? write(data).catch(() => {}) : tryOut(data)))
    .then(postMessage)
})

// held for as long as this worker lives: nothing else tells the page of its end
const life = `playnook-worker-${Math.random()}`
navigator.locks.request(life, async () => {
  // where that gets no answer, the page hears of no worker, and writes untried
  await tryOut(["trial-soon", 0, 0])
  postMessage(life)
  return new Promise(() => {})
})
