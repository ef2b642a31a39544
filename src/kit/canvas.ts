/** The device's pixels per layout pixel, up to a cap. */
export const pixelRatio = (cap = 3): number => Math.min(cap, window.devicePixelRatio || 1)

/** Gives a canvas a layout size and a sharp backing store; its context then draws in layout pixels. */
export function sizeCanvas(canvas: HTMLCanvasElement, width: number, height: number, cap = 3) {
  const ratio = pixelRatio(cap)
  canvas.width = Math.max(1, Math.round(width * ratio))
  canvas.height = Math.max(1, Math.round(height * ratio))
  canvas.style.width = `${width}px`
  canvas.style.height = `${height}px`
  const pen = canvas.getContext("2d")!
  pen.setTransform(ratio, 0, 0, ratio, 0, 0)
  return pen
}

export function sharpCanvas(width: number, height: number) {
  const canvas = document.createElement("canvas")
  return { canvas, pen: sizeCanvas(canvas, width, height) }
}
