import { type Markup, svg } from "../kit/markup.ts"

export const NT_PALETTE = ["#5b8ac6", "#c6835b", "#7fb35f", "#b15fb3", "#c6b25b", "#5bc6b0"]

export const ntColor = (value: number): string => NT_PALETTE[Math.floor((value - 3) / 6)]

/** Holds the tokens that nobody may count. */
export const NT_PURSE = svg`<svg viewBox="0 0 40 44" aria-hidden="true"><path d="M15 14 10 4q5-3 10 0 5-3 10 0l-5 10z" fill="#b9611a"/><path
  d="M15 13C-3 26 0 43 13 43h14c13 0 16-17-2-30z" fill="#d98a45"/><path d="M14 13h12" stroke="#ffd45e" stroke-width="4"
  stroke-linecap="round"/><circle cx="20" cy="30" r="7" fill="#ffd45e" stroke="#fff0c2" stroke-width="2"/></svg>`

const card = (value: number, i: number) =>
  svg`<g transform="translate(${39 + 36 * i} ${i === 1 ? 34 : 37}) rotate(${10 * (i - 1)})"><rect x="-17" y="-24" width="34" height="48"
    rx="5" fill="${ntColor(value)}" stroke="#fffdf8" stroke-width="2"/><text y="7" text-anchor="middle" font-size="21" font-weight="900" fill="#fff">${value}</text></g>`

const token = (x: number) =>
  svg`<circle cx="${x}" cy="76" r="6.5" fill="#ffd45e" stroke="#dfae2c" stroke-width="2"/>`

export const ntHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true"><rect width="150" height="90" rx="10" fill="#22303f"/>${[9, 10, 11].map(card)}${[39, 57, 75, 93, 111].map(token)}</svg>`
