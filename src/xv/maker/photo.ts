import { isWebKit } from "../../shell/device.ts"
import { xvt } from "../texts.ts"
import { unlessLeaving } from "./leaving.ts"
import { rounded } from "./marks.ts"
import type { Photo } from "./state.ts"

/* Pictures in, JPEGs out. Everything is drawn at the call; only the encoding takes its time. */

export const XVM_MAX_PX = 1300

export interface Rect {
  x: number
  y: number
  w: number
  h: number
}

type Picture = ImageBitmap | HTMLImageElement

export const ratioOf = ({ width, height }: { width: number; height: number }): number =>
  rounded(width / height, 5)

const JPEG = ["image/jpeg", 0.82] as const

/** The same picture without a wait, which holds up the screen. */
const jpegNow = (canvas: HTMLCanvasElement): Blob => {
  const bytes = atob(canvas.toDataURL(...JPEG).split(",")[1])
  return new Blob([Uint8Array.from(bytes, sign => sign.charCodeAt(0))], { type: JPEG[0] })
}

export async function xvmCanvasJpeg(canvas: HTMLCanvasElement): Promise<Blob> {
  const encoding = new Promise<Blob | null>(done => canvas.toBlob(done, ...JPEG))
  const blob = (await unlessLeaving(encoding)) ?? jpegNow(canvas)
  if (!blob.size) throw new Error(xvt("mk.nopicture"))
  return blob
}

export function drawPhoto(
  w: number,
  h: number,
  draw: (pen: CanvasRenderingContext2D) => void,
): Promise<Photo> {
  const photo = (async () => {
    const canvas = Object.assign(document.createElement("canvas"), { width: w, height: h })
    const pen = canvas.getContext("2d")!
    // a JPEG has no see-through parts, and would make them black
    pen.fillStyle = "#fff"
    pen.fillRect(0, 0, w, h)
    pen.imageSmoothingQuality = "high"
    draw(pen)
    return { blob: await xvmCanvasJpeg(canvas), ar: ratioOf(canvas) }
  })()
  // it may fail while its task still waits in the queue, which then tells of it
  photo.catch(() => {})
  return photo
}

/** A part of a picture, at its own size. */
export const cutPhoto = (picture: CanvasImageSource, { x, y, w, h }: Rect): Promise<Photo> =>
  drawPhoto(w, h, pen => pen.drawImage(picture, -x, -y))

export function xvmDrawScaled(source: CanvasImageSource, width: number, height: number, crop?: Rect | null) {
  const { x, y, w, h } = crop ?? { x: 0, y: 0, w: width, h: height }
  const scale = Math.min(1, XVM_MAX_PX / Math.max(w, h))
  const [toW, toH] = [w, h].map(side => Math.max(1, Math.round(side * scale)))
  return drawPhoto(toW, toH, pen => pen.drawImage(source, x, y, w, h, 0, 0, toW, toH))
}

const unreadable = (): never => {
  throw new Error(xvt("mk.nopicture"))
}

/** The caller closes it. A photo that was taken sideways comes out upright. */
export async function decodePicture(file: Blob | undefined): Promise<ImageBitmap> {
  if (!file) return unreadable()
  return createImageBitmap(file, { imageOrientation: "from-image" })
    .catch(() => withImage(file, image => createImageBitmap(image)))
    .catch(unreadable)
}

async function withImage<T>(file: Blob, work: (image: HTMLImageElement) => T | Promise<T>): Promise<T> {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await image.decode().catch(unreadable)
    return await work(image)
  } finally {
    URL.revokeObjectURL(image.src)
    // of many large photos, each would else stay in memory for a while
    image.removeAttribute("src")
  }
}

export async function withPicture<T>(file: Blob | undefined, work: (picture: Picture) => T | Promise<T>) {
  // a large photo holds up an iPad's screen for seconds as a bitmap, and that of others as an image
  if (file && isWebKit()) return withImage(file, work)
  const picture = await decodePicture(file)
  try {
    return await work(picture)
  } finally {
    picture.close()
  }
}

export const xvmFileToJpeg = (file: Blob): Promise<Photo> =>
  withPicture(file, picture => xvmDrawScaled(picture, picture.width, picture.height))

/** Clockwise. */
export function turnPhoto(picture: Picture, quarters: number): Promise<Photo> {
  const { width, height } = picture
  const [w, h] = quarters % 2 ? [height, width] : [width, height]
  return drawPhoto(w, h, pen => {
    pen.translate(w / 2, h / 2)
    pen.rotate((quarters * Math.PI) / 2)
    pen.drawImage(picture, -width / 2, -height / 2)
  })
}

/** Where a picture lies that is fitted into the middle of a room. */
export function fitted(width: number, height: number, roomW: number, roomH: number): Rect {
  const scale = Math.min(roomW / width, roomH / height)
  const [w, h] = [width * scale, height * scale]
  return { x: (roomW - w) / 2, y: (roomH - h) / 2, w, h }
}
