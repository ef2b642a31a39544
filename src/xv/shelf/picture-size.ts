/* A small file may unpack to a picture of gigabytes, so its size is read from its head, before it is shown. */

const MOST_PIXELS = 100_000_000

type Size = [width: number, height: number]

const HEAD = 4096
/** A frame's head up to its sides. */
const FRAME = 9

/** The frame's head stands behind notes of any length. */
async function jpegSize(file: Blob): Promise<Size | undefined> {
  let [from, part] = [0, new DataView(new ArrayBuffer(0))]
  for (let at = 2; at + FRAME <= file.size; ) {
    if (at + FRAME > from + part.byteLength)
      [from, part] = [at, new DataView(await file.slice(at, at + HEAD).arrayBuffer())]
    const here = at - from
    if (part.getUint8(here) !== 0xff) return
    const marker = part.getUint8(here + 1)
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)
    if (isFrame) return [part.getUint16(here + 7), part.getUint16(here + 5)]
    at += marker === 0xff ? 1 : 2 + part.getUint16(here + 2)
  }
}

/** Nothing for a file that isn't one of the pictures that browsers show. */
export async function pictureSize(file: Blob): Promise<Size | undefined> {
  const bytes = await file.slice(0, HEAD).arrayBuffer()
  const view = new DataView(bytes)
  const text = new TextDecoder("latin1").decode(bytes)
  if (bytes.byteLength < 30) return
  if (view.getUint16(0) === 0xffd8) return jpegSize(file)
  if (text.slice(1, 4) === "PNG") return [view.getUint32(16), view.getUint32(20)]
  if (text.startsWith("GIF8")) return [view.getUint16(6, true), view.getUint16(8, true)]
  if (text.startsWith("BM")) return [view.getInt32(18, true), Math.abs(view.getInt32(22, true))]
  const avif = text.slice(4, 8) === "ftyp" ? text.indexOf("ispe") : -1
  if (avif > 0 && avif + 16 <= bytes.byteLength) return [view.getUint32(avif + 8), view.getUint32(avif + 12)]
  if (text.slice(8, 15) !== "WEBPVP8") return
  const bits = (at: number, from: number, mask: number) => (view.getUint32(at, true) >>> from) & mask
  if (text[15] === "X") return [bits(24, 0, 0xffffff) + 1, bits(26, 8, 0xffffff) + 1]
  if (text[15] === "L") return [bits(21, 0, 0x3fff) + 1, bits(21, 14, 0x3fff) + 1]
  return [bits(26, 0, 0x3fff), bits(26, 16, 0x3fff)]
}

export async function isTooLarge(file: Blob): Promise<boolean> {
  const [width, height] = (await pictureSize(file)) ?? [0, 0]
  return width * height > MOST_PIXELS
}
