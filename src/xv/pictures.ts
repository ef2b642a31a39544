import { type Markup, svg } from "../kit/markup.ts"

const line = (path: string, width: number) => svg`<path d="${path}" fill="none" stroke-width="${width}"/>`
const solid = (path: string) => svg`<path d="${path}" stroke-width="2"/>`
const outline = (x: number, width: number) =>
  svg`<rect x="${x}" y="4.5" width="${width}" height="15" rx="2" fill="none" stroke-width="2.2"/>`

export const XV_ICONS = {
  first: [line("M5.5 6v12", 3.5), solid("M19.5 5.5 10.5 12l9 6.5z")],
  prev: [line("M15 4.5 7.5 12l7.5 7.5", 4)],
  next: [line("m9 4.5 7.5 7.5L9 19.5", 4)],
  play: [solid("m7.5 5 12 7-12 7z")],
  pause: [solid("M6.5 5H10v14H6.5zM14 5h3.5v14H14z")],
  replay: [line("M4.5 13A7.5 7.5 0 1 0 12 5.5h-1", 3), solid("M11 2.2 6.5 5.5 11 8.8z")],
  auto: [solid("m3.5 6.5 7.5 5.5-7.5 5.5zm10 0L21 12l-7.5 5.5z")],
  two: [outline(1.8, 10.2), outline(12, 10.2)],
  one: [outline(6.5, 11)],
  fs: [line("M4 9V4h5m6 0h5v5m0 6v5h-5m-6 0H4v-5", 2.6)],
}

export type IconKind = keyof typeof XV_ICONS

export const xvIcon = (kind: IconKind): Markup =>
  svg`<svg class="xvicon" viewBox="0 0 24 24" width="28" height="28" fill="currentColor" stroke="currentColor"
    stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">${XV_ICONS[kind]}</svg>`

/** The shelf's sign for a book with sound. */
export const SPEAKER = svg`<svg viewBox="0 0 24 24" fill="currentColor" stroke="currentColor" stroke-linecap="round"
  stroke-linejoin="round" aria-hidden="true">${solid("M2.5 9.5H6l5-4.5v14l-5-4.5H2.5z")}
  ${line("M15 9a4.5 4.5 0 0 1 0 6m3.5-9.5a9.5 9.5 0 0 1 0 13", 2.4)}</svg>`

export const XV_MEGA_FACE = "#e8742c"

/** In units of the disc's radius. */
const MEGAPHONE = svg`<circle r="1" fill="${XV_MEGA_FACE}" stroke="#fff" stroke-width=".12"/>
  <path fill="#fff" d="M-.42-.17.04-.5v1L-.42.17zM-.66-.17h.28v.34h-.28zM-.34.1h.18v.4h-.18zM.04-.54h.13v1.08H.04z"/>
  <path fill="none" stroke="#fff" stroke-width=".1" stroke-linecap="round"
    d="M.406-.185a.3.3 0 0 1 0 .37M.564-.308a.5.5 0 0 1 0 .616"/>`

export const xvMegaSvg = (d: number | string): Markup =>
  svg`<svg viewBox="-1.5 -1.5 3 3" width="${d}" height="${d}" aria-hidden="true">${MEGAPHONE}</svg>`

export const xvHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <rect width="150" height="90" rx="10" fill="#ecdfc4"/>
    <path d="M75 20C60 12 38 12 22 18v52c16-6 38-6 53 2 15-8 37-8 53-2V18c-16-6-38-6-53 2z" fill="#fffdf7"
      stroke="#b49a6c" stroke-width="3" stroke-linejoin="round"/>
    <path d="M75 20v52" stroke="#b49a6c" stroke-width="2.5"/>
    <circle cx="48" cy="40" r="9" fill="#9bd3a8"/>
    <path d="m34 58 12-12 10 9 6-5 6 8z" fill="#7fb8d6"/>
    ${[30, 24, 28].map((w, i) => svg`<rect x="86" y="${30 + 10 * i}" width="${w}" height="4" rx="2" fill="#c8b48a"/>`)}
    <g transform="translate(112 22) scale(10)">${MEGAPHONE}</g>
  </svg>`
