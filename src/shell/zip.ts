import type { FileEntry } from "@zip.js/zip.js/lib/zip-core-native.js"

/** One file inside a zip. Its bytes are read when they are asked for. */
export interface ZipMember {
  path: string
  size: number
  blob(type?: string): Promise<Blob>
  text(): Promise<string>
}

// loaded with the first zip, so that opening the app doesn't wait for it
const library = () => import("./zip-library.ts")

let rested = 0

/** A pause after every few milliseconds of work, so that a zip of thousands never holds up the screen. */
async function rest(): Promise<void> {
  if (performance.now() - rested < 12) return
  await new Promise(done => setTimeout(done))
  rested = performance.now()
}

/** A small file that would unpack to a mountain. */
export class ZipTooLarge extends Error {}

const ANY_ZIP_MAY_HOLD = 64 << 20
const MOST_GROWTH = 100

/** Reads a member through the library, and stops when it grows past the size that it claims. */
async function unpacked(entry: FileEntry, type: string): Promise<Blob> {
  const parts: BlobPart[] = []
  let room = entry.uncompressedSize
  await entry.getData(
    new WritableStream({
      write(part: Uint8Array<ArrayBuffer>) {
        room -= part.length
        if (room < 0) throw new ZipTooLarge(entry.filename)
        parts.push(new Blob([part]))
      },
    }),
  )
  return new Blob(parts, { type })
}

/** The members of a zip in their order, without its folders. Fails when it is unreadable or too large. */
export async function openZip(file: Blob): Promise<ZipMember[]> {
  const { BlobReader, ZipReader } = await library()
  const small = smallMembers(file)
  const members: ZipMember[] = []
  for await (const entry of new ZipReader(new BlobReader(file)).getEntriesGenerator()) {
    await rest()
    if (entry.directory) continue
    const blob = async (type = "") => (await small(entry, type)) ?? (await unpacked(entry, type))
    members.push({
      path: entry.filename,
      size: entry.uncompressedSize,
      blob,
      text: async () => (await blob()).text(),
    })
  }
  const claimed = members.reduce((sum, member) => sum + member.size, 0)
  if (claimed > ANY_ZIP_MAY_HOLD && claimed > MOST_GROWTH * file.size) throw new ZipTooLarge()
  return members
}

const BLOCK = 4 << 20
const SMALL = 1 << 20

/**
 * Reads small members from large blocks of the file: a bundle has thousands of them, and asking the file
 * for each one takes six times as long. Gives nothing for a member that needs the library.
 */
function smallMembers(file: Blob) {
  let start = 0
  let block = new Uint8Array()

  async function bytesAt(from: number, length: number): Promise<Uint8Array<ArrayBuffer>> {
    if (from < start || from + length > start + block.length) {
      block = new Uint8Array(await file.slice(from, from + Math.max(BLOCK, length)).arrayBuffer())
      start = from
    }
    return block.subarray(from - start, from - start + length)
  }

  return async (entry: FileEntry, type: string): Promise<Blob | undefined> => {
    const { offset, compressedSize, uncompressedSize, compressionMethod, encrypted } = entry
    if (encrypted || compressedSize > SMALL || uncompressedSize > SMALL) return
    if (compressionMethod !== 0 && compressionMethod !== 8) return
    await rest()
    const head = await bytesAt(offset, 30)
    if (head.length < 30) return
    const view = new DataView(head.buffer, head.byteOffset)
    if (view.getUint32(0, true) !== 0x04034b50) return
    const headLength = 30 + view.getUint16(26, true) + view.getUint16(28, true)
    const packed = await bytesAt(offset + headLength, compressedSize)
    const parts = compressionMethod ? await inflate(packed, uncompressedSize).catch(() => []) : [packed]
    const blob = new Blob(parts, { type })
    return blob.size === uncompressedSize ? blob : undefined
  }
}

async function inflate(packed: Uint8Array<ArrayBuffer>, room: number): Promise<BlobPart[]> {
  const { writable, readable } = new DecompressionStream("deflate-raw")
  const writer = writable.getWriter()
  // a failure reaches the reading side
  writer.write(packed).catch(() => {})
  writer.close().catch(() => {})
  const parts: BlobPart[] = []
  const reader = readable.getReader()
  for (;;) {
    const { done, value } = await reader.read()
    if (done) return parts
    room -= value.length
    if (room < 0) {
      await reader.cancel()
      throw new ZipTooLarge()
    }
    parts.push(value)
  }
}

export interface NewMember {
  path: string
  data: Blob | string
  /** Texts are worth packing; pictures, sound and films are packed already. */
  pack?: boolean
}

/** Writes a zip, one member after the other. */
export async function writeZip(members: Iterable<NewMember>, type = "application/zip"): Promise<Blob> {
  const { BlobReader, BlobWriter, ZipWriter } = await library()
  const zip = new ZipWriter(new BlobWriter(type))
  for (const { path, data, pack } of members)
    await zip.add(path, new BlobReader(data instanceof Blob ? data : new Blob([data])), {
      level: pack ? 6 : 0,
    })
  return zip.close()
}
