import { nativeCall, nativeHas, nativeSays, type Progress } from "./native.ts"

/** The share sheet, the Downloads folder, an e-mail to the owner, or held for an upload. */
export type HandOverMode = "share" | "save" | "owner" | "keep"

/** A multiple of three, so that only the last slice ends in padding. */
const SLICE = 768 * 1024

/** Without it a file is downloaded instead. */
export const canHandOver = (): boolean => nativeHas("exportBegin")

export const canSave = (): boolean => nativeSays("canSave")

export const canSendBack = (): boolean => nativeSays("canSendBack")

async function base64(slice: Blob): Promise<string> {
  const buffer = await slice.arrayBuffer().catch(() => {
    throw new Error("read")
  })
  const bytes = new Uint8Array(buffer)
  let text = ""
  for (let at = 0; at < bytes.length; at += 8192)
    text += Reflect.apply(String.fromCharCode, null, bytes.subarray(at, at + 8192))
  return btoa(text)
}

async function handOver(blob: Blob, name: string, mode: HandOverMode, progress?: Progress): Promise<string> {
  if (!nativeCall("exportBegin", name)) throw new Error("export")
  for (let at = 0; at < blob.size; at += SLICE) {
    if (!nativeCall("exportChunk", await base64(blob.slice(at, at + SLICE)))) throw new Error("write")
    progress?.(Math.min(100, Math.round(((at + SLICE) * 100) / blob.size)))
  }
  return String(nativeCall("exportEnd", mode) ?? "")
}

let queue: Promise<unknown> = Promise.resolve()

/**
 * Hands a file to the native side. The answer is empty, the place where the file went, or "!" and a reason.
 * The native side collects one file at a time, so the next one waits.
 */
export function xvmSendToNative(
  blob: Blob,
  name: string,
  mode: HandOverMode,
  progress?: Progress,
): Promise<string> {
  const mine = queue.then(() => handOver(blob, name, mode, progress))
  queue = mine.catch(() => {})
  return mine
}

/** How a file leaves a plain browser. */
export async function download(blob: Blob, name: string): Promise<void> {
  const files = [new File([blob], name, { type: blob.type })]
  // opened from an iPad's home screen, the page would have to make way for the file, and has no way back
  const isAlone = "standalone" in navigator && navigator.standalone
  if (isAlone && navigator.userActivation.isActive && navigator.canShare?.({ files }))
    return navigator.share({ files })
  const link = document.createElement("a")
  link.href = URL.createObjectURL(blob)
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60000)
}
