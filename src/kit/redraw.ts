import { element, html, type Markup } from "./markup.ts"

function become(old: Element, fresh: Element): void {
  for (const { name } of [...old.attributes]) if (!fresh.hasAttribute(name)) old.removeAttribute(name)
  for (const { name, value } of fresh.attributes)
    if (old.getAttribute(name) !== value) old.setAttribute(name, value)
  becomeList(old, [...fresh.childNodes])
}

function becomeList(box: Element, fresh: readonly Node[]): void {
  fresh.forEach((node, i) => {
    // a card that was played leaves a gap, and the others move up
    while (box.childNodes.length > fresh.length && box.childNodes[i].textContent !== node.textContent)
      box.childNodes[i].remove()
    const old = box.childNodes[i]
    if (!old) box.append(node)
    else if (old.isEqualNode(node)) return
    else if (old instanceof Element && old.nodeName === node.nodeName) become(old, node as Element)
    else old.replaceWith(node)
  })
  while (box.childNodes.length > fresh.length) box.lastChild!.remove()
}

/**
 * Draws the box anew and touches only what differs: laying out and painting every card again would take most
 * of the time between a tap and its answer. Taps are told apart by data attributes, not by listeners.
 */
export function redraw(box: Element, content: Markup | Markup[] | Element[]): void {
  const elements = Array.isArray(content) && content.every(item => item instanceof Element)
  becomeList(box, elements ? content : [...element(html`<div>${content}</div>`).childNodes])
}
