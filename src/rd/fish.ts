import { type Markup, svg } from "../kit/markup.ts"

export const RD_COLOURS = ["#ff8c42", "#3ecf8e", "#e5484d", "#b07cff"]
export const RD_RIMS = ["#ffd3ad", "#b7f2da", "#ffb3b5", "#ded0ff"]
export const RD_GOLD = "#ffd45e"

/** The radius of what a small finger can hit. */
const REACH = 26

/**
 * One guppy, drawn at a length of 100 and scaled. Those it holds show as dots in its belly. One that may be chosen has a
 * ring, and a name for those who can't see it.
 */
export function rdFishSvg(
  x: number,
  y: number,
  length: number,
  seat: number,
  facing = 1,
  cargoColours: readonly string[] = [],
  choice: { gid: number; name: string } | null = null,
): Markup {
  const scale = length / 100
  const cargo = length >= 12 ? cargoColours : []
  return svg`<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)})">
    <g transform="scale(${facing < 0 ? -scale : scale} ${scale})" stroke-linejoin="round" stroke-linecap="round">${
      choice &&
      svg`<ellipse class="pulse" cx="-22" rx="84" ry="58" fill="#fff8" stroke="${RD_GOLD}" stroke-width="${3.5 / scale}"/>`
    }<g fill="${RD_COLOURS[seat]}" stroke="${RD_RIMS[seat]}" stroke-width="${Math.max(3, 1 / scale)}">
      <path d="M-32 0Q-58-42-92-40Q-98-20-80 0Q-98 20-92 40Q-58 42-32 0ZM16-26Q2-50-26-42Q-18-32-22-18Z"/>
      <path d="M-46 0C-30-38 38-44 47 0C38 42-30 38-46 0Z"/></g>
    <path d="M-54-9L-78-26M-54 9L-78 26" stroke="${RD_RIMS[seat]}" stroke-width="4"/>
    <path d="M-26 15Q8 22 38 16Q10 42-26 15Z" fill="${RD_RIMS[seat]}"/>
    <circle cx="24" cy="-8" r="10" fill="#fff"/><circle cx="26" cy="-8" r="5.8" fill="#2b1b18"/>
    <circle cx="28" cy="-10" r="2" fill="#fff"/>
    <path d="M29 9Q36 13 42 7" fill="none" stroke="#2b1b18" stroke-width="3"/>${
      cargo.length
        ? svg`<path d="M2 2h${-19 * (cargo.length - 1)}" stroke="#fff" stroke-width="29"/>${cargo.map(
            (colour, i) =>
              svg`<circle cx="${2 - 19 * i}" cy="2" r="10" fill="${colour}" stroke="#2b1b18" stroke-width="2.5"/>`,
          )}`
        : svg`<path d="M4 0Q-8-10-17 0Q-8 11 4 0Z" fill="#0002"/>`
    }</g>${
      choice &&
      svg`<circle data-gid="${choice.gid}" role="button" tabindex="0" aria-label="${choice.name}" r="${Math.max(REACH, 0.75 * length)}" fill="transparent"/>`
    }</g>`
}

/** A seat's guppy as a picture of its own. */
export const rdSeatSvg = (seat: number): Markup =>
  svg`<svg class="rdseat" viewBox="0 0 60 36" width="54" height="32" aria-hidden="true">${rdFishSvg(39, 19, 36, seat)}</svg>`

export const rdHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <g fill="#fff" opacity=".85"><circle cx="124" cy="48" r="3"/><circle cx="133" cy="40" r="4.5"/><circle cx="22" cy="20" r="4"/></g>
    ${rdFishSvg(88, 42, 60, 2)}${rdFishSvg(62, 76, 28, 0)}${rdFishSvg(128, 15, 24, 1)}</svg>`
