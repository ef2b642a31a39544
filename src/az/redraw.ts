import { element, type Markup } from "../kit/markup.ts"

/** What each part of the table was drawn from. */
const drawn = new WeakMap<Element, string>()

/**
 * Draws the parts of a box, each one element, and keeps whatever stays as it was: most taps change only a few
 * tiles, and a button that is being pressed must not be taken from under the finger.
 */
export function redraw(box: Element, parts: readonly Markup[]): void {
  while (box.children.length > parts.length) box.lastElementChild?.remove()
  for (const [i, part] of parts.entries()) {
    const old = box.children[i]
    if (old && drawn.get(old) === part.text) continue
    const made = element(part)
    if (!old) box.append(made)
    else if (old.tagName === made.tagName) follow(old, made)
    else old.replaceWith(made)
    drawn.set(box.children[i], part.text)
  }
}

/** Makes an element like another one with the same tag. */
function follow(old: Element, made: Element): void {
  for (const name of old.getAttributeNames()) if (!made.hasAttribute(name)) old.removeAttribute(name)
  for (const { name, value } of made.attributes)
    if (old.getAttribute(name) !== value) old.setAttribute(name, value)
  const wanted = [...made.childNodes]
  if (wanted.length !== old.childNodes.length) {
    old.replaceChildren(...wanted)
    return
  }
  for (const [i, node] of [...old.childNodes].entries()) {
    const next = wanted[i]
    if (node.isEqualNode(next)) continue
    if (node instanceof Element && next instanceof Element && node.tagName === next.tagName)
      follow(node, next)
    else node.replaceWith(next)
  }
}
