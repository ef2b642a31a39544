/** Markup that may be written into the page: `html` and `svg` escape what is put in, `ownMarkup` trusts its text. */
export class Markup {
  constructor(readonly text: string) {}
  toString() {
    return this.text
  }
}

const ENTITIES: Record<string, string> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#39;",
}

function piece(value: unknown): string {
  if (value instanceof Markup) return value.text
  if (Array.isArray(value)) return value.map(piece).join("")
  if (value === null || value === undefined || typeof value === "boolean") return ""
  return String(value).replace(/[&<>"']/g, sign => ENTITIES[sign])
}

/** Every value is escaped; nested markup and lists of it stay markup; null, true and false leave no trace. */
export function html(parts: TemplateStringsArray, ...values: unknown[]): Markup {
  let text = parts[0]
  for (let i = 0; i < values.length; i++) text += piece(values[i]) + parts[i + 1]
  return new Markup(text)
}

/** The same for pictures, under the name that editors highlight. */
export const svg = html

/** Markup from a file of ours, never from outside. */
export const ownMarkup = (text: string) => new Markup(text)

/** Markup enters the page here and in the two functions below, nowhere else. */
export function draw(box: Element, markup: Markup | Markup[]): void {
  box.innerHTML = piece(markup)
}

export function append(box: Element, markup: Markup): void {
  box.insertAdjacentHTML("beforeend", markup.text)
}

/** A new element of the first tag in the markup. */
export function element<T extends Element = HTMLElement>(markup: Markup): T {
  const holder = document.createElement("template")
  holder.innerHTML = markup.text.trim()
  return holder.content.firstElementChild as T
}
