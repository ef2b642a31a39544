import { type Figures, timed } from "../kit/timing.testing.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { writeZip } from "../shell/zip.ts"
import { XvBook } from "./model/book.ts"
import { xvLayout } from "./reader/layout.ts"
import { xvTextHeight } from "./reader/stage.ts"
import { xvpOpen } from "./shelf/pack.ts"
import { xvRenderHome } from "./shelf/shelf.ts"
import { XV } from "./state.ts"

/* The books' figures that need a real page, for `npm run bench`. */

/** The median time of the work, with the layout that follows it. */
const laidOut = (work: (round: number) => void): string =>
  timed(round => {
    work(round)
    document.body.getBoundingClientRect()
  })

/** A small pack with 300 MB between its members and its directory. */
async function hugePack(): Promise<File> {
  const data = JSON.stringify({ xvpack: 1, kind: "app", books: [{ id: "a", member: "pack.json" }] })
  const small = await (await writeZip([{ path: "pack.json", data }])).arrayBuffer()
  const [view, offsetAt] = [new DataView(small), small.byteLength - 6]
  const directory = view.getUint32(offsetAt, true)
  view.setUint32(offsetAt, directory + (300 << 20), true)
  const filling = Array(300).fill(new Blob([new Uint8Array(1 << 20)]))
  return new File([small.slice(0, directory), ...filling, small.slice(directory)], "huge.xvpack")
}

async function bytesRead(file: File): Promise<string> {
  let bytes = 0
  const slice = file.slice.bind(file)
  file.slice = (from = 0, to = file.size, type) => {
    bytes += to - from
    return slice(from, to, type)
  }
  await xvpOpen(file)
  return `${Math.ceil(bytes / 1024)} kB`
}

export async function bookFigures(): Promise<Figures> {
  await openRoom("xv")
  go("xvhome")
  const text = "The cat naps, and a dog comes to say hello today. "
  const spread = (round: number) =>
    [0, 1].map(page => ({ page, wide: false, text: `${round} ${page} ${text.repeat(30)}` }))
  const pages = Array.from({ length: 12 }, (_, i) => ({ id: `p${i}`, text }))
  XV.books = Array.from({ length: 100 }, (_, i) => {
    const book = new XvBook({
      id: `b${i}`,
      title: `Book ${i}`,
      cover: "data:,",
      tracks: [],
      pages,
      media: {},
    })
    return Object.assign(book, { imported: true })
  })
  return {
    "Laying out a spread of 2 × 1,500 characters": laidOut(round =>
      xvLayout(990, 720, spread(round), S.xv.text_size, xvTextHeight),
    ),
    "Drawing a shelf of 100 books": laidOut(xvRenderHome),
    "Read when a pack of 300 MB is opened": await bytesRead(await hugePack()),
  }
}
