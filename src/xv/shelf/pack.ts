import { parseForeign } from "../../kit/json.ts"
import { isRecord, isText } from "../../kit/records.ts"
import { numberOr } from "../model/description.ts"
import { type BookRecord, storedBooks } from "../sources.ts"
import { xvt } from "../texts.ts"

/*
 * A book pack (".xvpack") is a zip of "pack.json" and whole book files, none of them compressed. It may hold
 * hundreds of megabytes, so only its directory is read, and a member is a view of the file.
 */

export const XVP_EOCD = 0x06054b50
export const XVP_CEN = 0x02014b50
export const XVP_LOC = 0x04034b50

const END_RECORD = 22
const LONGEST_COMMENT = 0xffff

export interface ZipEntry {
  name: string
  method: number
  csize: number
  usize: number
  /** Where its local header stands. */
  off: number
}

export interface PackEntry {
  id: string
  title?: string
  pages?: number
  bytes?: number
  member: string
  cover?: string
  /** Tells one version of the book from another. */
  sig?: string
  modified?: number
}

export interface OpenedPack {
  idx: Map<string, ZipEntry>
  manifest: { books: PackEntry[] }
}

export const xvpRead = async (file: Blob, from: number, len: number): Promise<Uint8Array> =>
  new Uint8Array(await file.slice(from, from + len).arrayBuffer())

const numbersIn = ({ buffer }: Uint8Array) => {
  const view = new DataView(buffer)
  return { u16: (at: number) => view.getUint16(at, true), u32: (at: number) => view.getUint32(at, true) }
}

async function endRecord(file: Blob): Promise<[count: number, size: number, offset: number]> {
  if (file.size < END_RECORD) throw new Error("short")
  const length = Math.min(file.size, END_RECORD + LONGEST_COMMENT)
  const { u16, u32 } = numbersIn(await xvpRead(file, file.size - length, length))
  for (let at = length - END_RECORD; at >= 0; at--)
    if (u32(at) === XVP_EOCD) return [u16(at + 10), u32(at + 12), u32(at + 16)]
  throw new Error("no directory")
}

export async function xvpIndex(file: Blob): Promise<Map<string, ZipEntry>> {
  const [count, size, offset] = await endRecord(file)
  if (count === 0xffff || size === 0xffffffff || offset === 0xffffffff) throw new Error("zip64")
  const directory = await xvpRead(file, offset, size)
  const { u16, u32 } = numbersIn(directory)
  const index = new Map<string, ZipEntry>()
  for (let i = 0, at = 0; i < count; i++) {
    if (at + 46 > directory.length || u32(at) !== XVP_CEN) throw new Error("bad directory")
    const nameEnd = at + 46 + u16(at + 28)
    const name = new TextDecoder().decode(directory.subarray(at + 46, nameEnd))
    index.set(name, {
      name,
      method: u16(at + 10),
      csize: u32(at + 20),
      usize: u32(at + 24),
      off: u32(at + 42),
    })
    at = nameEnd + u16(at + 30) + u16(at + 32)
  }
  return index
}

export async function xvpSlice(file: Blob, entry: ZipEntry | undefined, type = ""): Promise<Blob> {
  if (entry?.method !== 0) throw new Error("not stored")
  const header = await xvpRead(file, entry.off, 30)
  const { u16, u32 } = numbersIn(header)
  if (header.length < 30 || u32(0) !== XVP_LOC) throw new Error("bad member")
  // the local header's own lengths, which may differ from the directory's
  const start = entry.off + 30 + u16(26) + u16(28)
  return file.slice(start, start + entry.csize, type)
}

/** Fails with a message for the user. */
export async function xvpOpen(file: File): Promise<OpenedPack> {
  const refuse = (key: string): never => {
    throw new Error(xvt(key, { name: file.name }))
  }
  const read = async () => {
    const idx = await xvpIndex(file)
    return { idx, manifest: parseForeign(await (await xvpSlice(file, idx.get("pack.json"))).text()) }
  }
  const { idx, manifest } = await read().catch(() => refuse("pk.bad"))
  if (!isRecord(manifest) || manifest.xvpack !== 1 || !Array.isArray(manifest.books)) return refuse("pk.bad")
  if (manifest.kind !== "app") return refuse("pk.pc")
  const books: PackEntry[] = manifest.books.filter(
    entry => isRecord(entry) && isText(entry.id) && entry.id && idx.has(entry.member as string),
  )
  return books.length ? { idx, manifest: { ...manifest, books } } : refuse("pk.empty")
}

type PackNote = Partial<NonNullable<BookRecord["pack"]>>

export type PackStatus = "new" | "have" | "same" | "older" | "newer"

/** How a pack's book stands to the stored one; "have" is a book that came some other way. */
export function xvpStatus(entry: PackEntry, installed?: PackNote): PackStatus {
  if (!installed) return "new"
  if (!installed.sig) return "have"
  if (installed.sig === entry.sig) return "same"
  return numberOr(installed.modified, 0) > numberOr(entry.modified, 0) ? "older" : "newer"
}

/** By id: what every stored book knows of its pack. */
export async function xvpInstalled(): Promise<Map<string, PackNote>> {
  const records = await storedBooks().catch(() => [])
  return new Map(records.map(([id, record]) => [id, record?.pack ?? {}]))
}
