import { change } from "../../kit/records.ts"
import type { BookData } from "../model/description.ts"
import type { Removal } from "../removed.ts"
import type { Safe } from "./fresh.ts"
import type { XvMic } from "./mic.ts"

/** A book in the maker's hands. Every change takes the book it works on, never "the open one". */
export interface Draft {
  data: BookData & { made: { next: number; track?: string } }
  files: Record<string, Blob>
  /** When the stored book was written, as far as this tab knows. */
  at?: string
  /** It is stored as it came from elsewhere, so it goes for good when it's removed. */
  came?: boolean
  /** It was deleted, and is never saved again. */
  gone?: boolean
  /** It holds a change that the store hasn't got. */
  unsaved?: boolean
  /** It was removed before the store could take it. */
  removed?: Removal
  /** What it has taken in since it was stored, and what is safe elsewhere until then. */
  fresh?: Safe[]
}

/** A picture file with its width / height. */
export interface Photo {
  blob: Blob
  ar: number
}

/** A page's picture as it was. Pictures are replaced, never changed, so this holds no copy. */
export interface Snapshot {
  id: string
  img: Blob | undefined
  ar: number | undefined
  orig: Blob | undefined
  origPath: string
  marks: string
}

export interface Split {
  snap: Snapshot
  wide: boolean | undefined
  /** The page that the split added. */
  bId: string
}

export interface SplitEntry {
  splits: Split[]
  firstAlone: boolean | undefined
}

/** The id of a page that was photographed again. */
export interface Retaken {
  retaken: string
}

export type UndoList = (Snapshot[] | SplitEntry | Retaken)[]

export interface CameraState {
  book: Draft
  stream: MediaStream | null
  facing: "environment" | "user"
  /** The id of the page that is photographed again. */
  replace?: string
  order: "before" | "after"
  talk: boolean
  mic: XvMic | null
  /** The id of the page that the running talk is about. */
  pend: string | null
  /** The ids of pages whose photos are, or were, on their way into the book; and the last photo. */
  coming: string[]
  last?: Blob
  busy: boolean
  torch: boolean
  torchOk: boolean
  gone: boolean
  shape: "full" | "square"
  focusModes: string[]
  focusNoted: boolean
}

export interface ReadingState {
  book: Draft
  /** The id of the page on show. */
  page: string
  mic: XvMic | null
  rec: boolean
  timer: ReturnType<typeof setInterval> | 0
  msg: string
  /** The microphone is being opened. */
  busy: boolean
  vidKey: string
  /** The recording ran on to the page: nobody has pressed the red button there. */
  ranOn: boolean
  /** When the running take began with its page, by a press on the green or the red button. */
  since: number
}

/** In fractions of the picture. */
export interface Box {
  x0: number
  y0: number
  x1: number
  y1: number
}

export type Grab = "move" | { left: boolean; right: boolean; top: boolean; bottom: boolean }

export interface CropState {
  book: Draft
  page: string
  bmp: ImageBitmap
  box: Box
  mode: "black" | "cut"
  drag: { what: Grab; nx: number; ny: number; box: Box } | null
  scale: number
  ox: number
  oy: number
  hist: Box[]
  /** The result is being stored. */
  busy: boolean
}

export const XVM = {
  /** The open book. */
  rec: null as Draft | null,
  urls: new Map<Blob, string>(),
  /** The tail of the change queue. It never fails. */
  q: Promise.resolve() as Promise<unknown>,
  cam: null as CameraState | null,
  read: null as ReadingState | null,
  /** What the next screen is handed: ids of pages. */
  param: null as { start?: string; replace?: string } | null,
  /** The question about a scene that was left is open. */
  leftScene: false,
  /** The shelf must read the books again. */
  dirty: false,
  msg: "",
  gallery: null as HTMLInputElement | null,
  /** The reading language that is worked on; `xvmTrack` tells it. */
  track: "",
  play: null as { src: AudioBufferSourceNode } | null,
  crop: null as CropState | null,
  picUndo: [] as UndoList,
  /** Draws the overview anew, if it is on show. */
  redraw: () => {},
}

export function takeParam(): NonNullable<typeof XVM.param> {
  const param = XVM.param ?? {}
  XVM.param = null
  return param
}

/** A new list, so that late work on the book that was left keeps to its own. */
export function xvmForgetUndo(): void {
  XVM.picUndo = []
}

export function xvmUrl(file: Blob): string {
  if (!XVM.urls.has(file)) XVM.urls.set(file, URL.createObjectURL(file))
  return XVM.urls.get(file)!
}

export function xvmFreeUrls(): void {
  for (const address of XVM.urls.values()) URL.revokeObjectURL(address)
  XVM.urls.clear()
}

/** Makes that book the open one, or closes the one that is open. */
export function setOpenBook(book: Draft | null): void {
  xvmFreeUrls()
  xvmForgetUndo()
  change(XVM, { rec: book, track: "", msg: "" })
}
