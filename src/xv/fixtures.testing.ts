import { crc32, deflateSync } from "node:zlib"
import { type BookData, xvPaths } from "./model/description.ts"

/* Small books, book files and packs for the tests. */

export const sound = (name: string, ms: number) => ({ f: `sounds/${name}-${ms}.wav`, ms })

/** Four pages in two tracks, with a recording of every page, a few words, a hotspot and a megaphone. */
export function sampleBook(more: Partial<BookData> = {}): BookData {
  const texts = [
    ["Look, a cat!", "Смотри, кот!"],
    ["The cat naps.", "Кот спит."],
    ["A dog comes.", "Идёт пёс."],
    ["Good night, cat.", "Спокойной ночи, кот."],
  ]
  const audio = (track: string) =>
    Object.fromEntries(texts.map((_, i) => [`p${i + 1}`, sound(track + i, 900)]))
  const marks = {
    hotspots: [{ box: [0, 0.5, 0.5, 1] as [number, number, number, number], effect: "purr" }],
    megaphones: [{ id: "m1", x: 0.8, y: 0.2, size: 0.1, label: "Cat" }],
  }
  return {
    xvel: 1,
    id: "cat",
    title: "The cat",
    language: "en",
    cover: "img/0.png",
    tracks: [
      { id: "plain", name: "English" },
      { id: "t-ru", name: "Русский" },
    ],
    pages: texts.map(([text, ru], i) => ({
      id: `p${i + 1}`,
      text,
      texts: { "t-ru": ru },
      img: `img/${i}.png`,
      ar: 0.75,
      ...(i ? {} : marks),
    })),
    media: {
      audio: { plain: audio("en"), "t-ru": audio("ru") },
      words: { plain: { cat: sound("cat", 300) } },
      effects: { purr: sound("purr", 200) },
    },
    ...more,
  }
}

const shorts = (...values: number[]) => Buffer.from(new Uint16Array(values).buffer)
const longs = (...values: number[]) => Buffer.from(new Uint32Array(values).buffer)

const bytes = (...parts: (Buffer | string)[]) => Buffer.concat(parts.map(part => Buffer.from(part)))

function wav(ms: number): Buffer {
  const samples = Buffer.from(Array.from({ length: ms * 8 }, (_, i) => 128 + 30 * Math.sin(i / 3)))
  const format = [longs(16), shorts(1, 1), longs(8000, 8000), shorts(1, 8)]
  return bytes(
    "RIFF",
    longs(36 + samples.length),
    "WAVEfmt ",
    ...format,
    "data",
    longs(samples.length),
    samples,
  )
}

/** 3 × 4 pixels of one colour. */
function png(colour: number): Buffer {
  const chunk = (body: Buffer) => bytes(longs(body.length - 4).reverse(), body, longs(crc32(body)).reverse())
  const row = [
    0,
    ...Array(3)
      .fill([colour & 255, (colour >> 8) & 255, 200])
      .flat(),
  ]
  return bytes(
    Buffer.from("89504e470d0a1a0a", "hex"),
    chunk(bytes("IHDR", Buffer.from("00000003000000040802000000", "hex"))),
    chunk(bytes("IDAT", deflateSync(Buffer.from([...row, ...row, ...row, ...row])))),
    chunk(bytes("IEND")),
  )
}

/** A zip of stored members. Its local headers are longer than its directory says, as some tools make them. */
export function zip(members: Record<string, Buffer | string>, { comment = "", packed = [""] } = {}): Buffer {
  const extra = shorts(0xcafe, 0)
  const [files, directory]: Buffer[][] = [[], []]
  let offset = 0
  for (const [name, content] of Object.entries(members)) {
    const data = Buffer.from(content)
    const common = bytes(
      shorts(20, 0x800, packed.includes(name) ? 8 : 0, 0, 33),
      longs(crc32(data), data.length, data.length),
      shorts(Buffer.byteLength(name)),
    )
    files.push(bytes(longs(0x04034b50), common, shorts(extra.length), name, extra, data))
    directory.push(bytes(longs(0x02014b50), shorts(20), common, shorts(0, 0, 0, 0), longs(0, offset), name))
    offset += files.at(-1)!.length
  }
  const listed = bytes(...directory)
  const end = [longs(0x06054b50), shorts(0, 0, files.length, files.length), longs(listed.length, offset)]
  return bytes(...files, listed, ...end, shorts(comment.length), comment)
}

/** The book with a real picture or sound under every path that it names; `given` ones, or none, replace those. */
export function bookFile(data: object = sampleBook(), given: Record<string, Buffer | null> = {}): Buffer {
  const made = (path: string) =>
    path.endsWith(".wav") ? wav(Number(/(\d+)\.wav/.exec(path)![1])) : png(crc32(path))
  const files = xvPaths(data).flatMap(path =>
    given[path] === null ? [] : [[path, given[path] ?? made(path)]],
  )
  return zip({ "book.json": JSON.stringify(data), ...Object.fromEntries(files) })
}

/** A pack of these books; an entry's own fields are laid over the usual ones. */
export function packFile(books: [BookData, object?][], packed: string[] = []): Buffer {
  const members: Record<string, Buffer> = {}
  const entries = books.map(([book, more]) => {
    const [member, cover] = [`books/${book.id}.xvel`, `covers/${book.id}.jpg`]
    Object.assign(members, { [member]: bookFile(book), [cover]: png(crc32(cover)) })
    const { id, title, pages } = book
    return { id, title, pages: pages.length, bytes: members[member].length, member, cover, sig: "a", ...more }
  })
  return zip(
    { "pack.json": JSON.stringify({ xvpack: 1, kind: "app", books: entries }), ...members },
    { packed },
  )
}
