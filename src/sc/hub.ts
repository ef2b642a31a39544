import { draw, html, ownMarkup, svg } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { contentThere, DATA } from "../shell/content.ts"
import { withDrawings } from "../shell/emoji.ts"
import { sct } from "./texts.ts"

/** A blackboard with the first things one learns at school. */
export const scHubSvg = (): string =>
  svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <rect width="150" height="90" rx="14" fill="#1f5a3f"/>
    <rect x="10" y="9" width="130" height="72" rx="7" fill="#b5763a"/>
    <rect x="16" y="15" width="118" height="58" rx="3" fill="#2f7d56"/>
    <g font-family="Nunito Variable, sans-serif" font-weight="900" fill="#fff">
      <text x="26" y="41" font-size="25">2+3</text><text x="78" y="41" font-size="25" fill="#ffd45e">=5</text>
      <text x="26" y="65" font-size="20" letter-spacing="5">ABC</text>
    </g>
    <rect x="104" y="71" width="22" height="6" rx="3" fill="#ffd45e"/>
  </svg>`.text

/** Addresses that the owner of a web edition sets for the build. */
const LINKS = [
  ["📱", "sc_link_apps", import.meta.env.VITE_APPS_PAGE],
  ["🖥️", "sc_link_pc", import.meta.env.VITE_PC_PAGE],
] as const

/** The web edition tells where the app also is to be had. */
export function scHubLinks(): void {
  if (!$("hubLinks") || !contentThere()) return
  const links = DATA.variant === "kidsweb" ? LINKS.filter(([, , address]) => address) : []
  show("hubLinks", links.length > 0)
  draw(
    $("hubLinks"),
    html`<span>${sct("sc_links_title")}</span>${links.map(
      ([icon, key, address]) =>
        html`<a href="${address}" target="_blank" rel="noopener noreferrer">${withDrawings(icon)} ${sct(key)}</a>`,
    )}`,
  )
}

export const drawTile = (box: HTMLElement): void => {
  draw(box, ownMarkup(scHubSvg()))
  scHubLinks()
}
