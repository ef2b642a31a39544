interface OpenFile {
  write(part: Uint8Array, options: { at: number }): number
  truncate(size: number): void
  close(): void
}

/** So much is written at a time. */
const PART = new Uint8Array(1 << 20)

async function fits(size: number): Promise<boolean> {
  const root = await navigator.storage.getDirectory()
  const handle = await root.getFileHandle("trial", { create: true })
  // only workers have it
  const file = await (
    handle as unknown as { createSyncAccessHandle(): Promise<OpenFile> }
  ).createSyncAccessHandle()
  let at = 0
  try {
    for (let wrote = 1; wrote && at < size; at += wrote)
      wrote = file.write(PART.subarray(0, size - at), { at })
  } catch {
    // the disk is full
  }
  file.truncate(0)
  file.close()
  return at >= size
}

addEventListener("message", async ({ data }: MessageEvent<number>) => {
  // another tab may just be trying, and an old browser can't: then the write itself tells
  postMessage(await fits(data).catch(() => true))
})
