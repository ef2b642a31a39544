import { element, html } from "../../kit/markup.ts"

/** Arrow keys and taps move the caret without an event. */
const FOLLOW_MS = 90

/** Gives a one-line field a caret that doesn't blink. The field must have a parent of its own. */
export function xvmSteadyInput(field: HTMLInputElement): void {
  const bar = element(
    html`<span class="xvmcaret" style="position:absolute;width:2px;pointer-events:none" hidden></span>`,
  )
  const ruler = document.createElement("canvas").getContext("2d")!
  let timer: ReturnType<typeof setInterval> | undefined
  // an Arabic title begins at the right
  field.dir = "auto"
  field.parentElement!.style.position = "relative"
  field.after(bar)

  function place(): void {
    const focused = document.activeElement === field
    // a field that is taken out of the page tells of no blur
    if (!focused) clearInterval(timer)
    // in Arabic and Hebrew only the field's own caret knows its place
    const leftwards = /[\u0590-\u08ff]/.test(field.value)
    field.style.caretColor = leftwards ? "" : "transparent"
    bar.hidden = leftwards || !focused || field.selectionStart !== field.selectionEnd
    if (bar.hidden) return
    const style = getComputedStyle(field)
    const height = 1.25 * Number.parseFloat(style.fontSize)
    ruler.font = `${style.fontWeight} ${style.fontSize} ${style.fontFamily}`
    const before = ruler.measureText(field.value.slice(0, field.selectionStart ?? undefined)).width
    const left = field.offsetLeft + field.clientLeft
    const x = left + Number.parseFloat(style.paddingLeft) + before - field.scrollLeft
    bar.hidden = x > left + field.clientWidth - Number.parseFloat(style.paddingRight) + 1
    Object.assign(bar.style, {
      left: `${x}px`,
      top: `${field.offsetTop + (field.offsetHeight - height) / 2}px`,
      height: `${height}px`,
      background: style.color,
    })
  }

  field.addEventListener("focus", () => {
    clearInterval(timer)
    timer = setInterval(place, FOLLOW_MS)
    place()
  })
  field.addEventListener("blur", () => {
    clearInterval(timer)
    bar.hidden = true
  })
  field.addEventListener("input", place)
}
