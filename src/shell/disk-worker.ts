export interface OpenFile {
  getSize(): number
  write(part: Uint8Array, options: { at: number }): number
  truncate(size: number): void
  close(): void
}

/** So much is written at a time. */
const PART = new Uint8Array(1 << 20)

type Question = [name: string, size: number, spare: number]

/** Is there room for a file of that length, and for some more? If so, it stays that long, or else it's emptied. */
async function grow(root: FileSystemDirectoryHandle, [name, size, spare]: Question): Promise<boolean> {
  const handle = await root.getFileHandle(name, { create: true })
  // only workers have it
  const file = await (
    handle as unknown as { createSyncAccessHandle(): Promise<OpenFile> }
  ).createSyncAccessHandle()
  const end = size + spare
  let found = true
  try {
    for (let at = file.getSize(); found && at < end; at += PART.length) {
      const part = PART.subarray(0, end - at)
      // Firefox counts some of what finds no room
      found = file.write(part, { at }) === part.length
    }
  } catch {
    found = false
  }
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

let last: Promise<unknown> = Promise.resolve()

addEventListener("message", ({ data }) => {
  last = last.then(() => tryOut(data)).then(postMessage)
})

// held for as long as this worker lives: nothing else tells the page of its end
const life = `playnook-worker-${Math.random()}`
navigator.locks.request(life, async () => {
  // where that gets no answer, the page hears of no worker, and writes untried
  await tryOut(["trial-soon", 0, 0])
  postMessage(life)
  return new Promise(() => {})
})
