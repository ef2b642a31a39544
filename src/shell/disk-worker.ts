interface OpenFile {
  getSize(): number
  write(part: Uint8Array, options: { at: number }): number
  truncate(size: number): void
  close(): void
}

/** So much is written at a time. */
const PART = new Uint8Array(1 << 20)

/** Is there room for a file of that length, and for some more? If so, it stays that long, or else it's emptied. */
async function grow(name: string, size: number, spare: number): Promise<boolean> {
  const root = await navigator.storage.getDirectory()
  const handle = await root.getFileHandle(name, { create: true })
  // only workers have it
  const file = await (
    handle as unknown as { createSyncAccessHandle(): Promise<OpenFile> }
  ).createSyncAccessHandle()
  const end = size + spare
  let at = file.getSize()
  try {
    for (let wrote = 1; wrote && at < end; at += wrote) wrote = file.write(PART.subarray(0, end - at), { at })
  } catch {
    // the disk is full
  }
  const found = at >= end
  file.truncate(found ? size : 0)
  file.close()
  return found
}

/** On a full disk not even the folder opens. Any other failure is a browser that can't try: there the write tells. */
const FULL = ["InvalidStateError", "QuotaExceededError"]

addEventListener("message", async ({ data }: MessageEvent<[string, number, number]>) => {
  postMessage(await grow(...data).catch(({ name }) => !FULL.includes(name)))
})

// held for as long as this worker lives: nothing else tells the page of its end
const life = `playnook-worker-${Math.random()}`
navigator.locks.request(life, () => {
  postMessage(life)
  return new Promise(() => {})
})
