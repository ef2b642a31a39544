import { type Markup, svg } from "../kit/markup.ts"
import { own } from "../kit/records.ts"
import { DIE_WHITE, type DieColours, dieSvg } from "../table/die.ts"
import { lvMoney } from "./money.ts"

export const LV_DIE_WHITE_COLOURS = DIE_WHITE

export const LV_PLAYER_COLOURS: Record<string, DieColours> = {
  red: ["#e2402f", "#8f2016", "#ffffff"],
  blue: ["#3a7bd8", "#1f4a8c", "#ffffff"],
  green: ["#3faa5f", "#21683a", "#ffffff"],
  yellow: ["#f2c31c", "#a98600", "#3a2f00"],
  purple: ["#9b5bc8", "#63317f", "#ffffff"],
}

const coloursOf = (key: string) =>
  key === "W" ? LV_DIE_WHITE_COLOURS : (own(LV_PLAYER_COLOURS, key) ?? LV_PLAYER_COLOURS.red)

export const fillOf = (key: string): string => coloursOf(key)[0]

export const lvDieSvg = (value: number, colour: string, kind = "n", extra = ""): Markup =>
  dieSvg(value, {
    colours: kind === "x" ? ["#2b1838", fillOf(colour), "#d59bff"] : coloursOf(colour),
    ring: kind === "b" ? "#f5c518" : undefined,
    style: `lvdie lvkind-${kind} ${extra}`.trim(),
  })

const die = (value: number, colour: string, x: number, y: number) =>
  svg`<g transform="translate(${x + 8} ${y})">${dieSvg(value, { colours: coloursOf(colour), size: 30 })}</g>`

const note = (amount: number, x: number) =>
  svg`<rect x="${x + 4}" y="56" width="52" height="24" rx="5" fill="#eece5c" stroke="#b08c1e" stroke-width="2"/><text x="${x + 30}" y="72"
    text-anchor="middle" font-size="11" font-weight="900" fill="#5d4a0c">${lvMoney(amount)}</text>`

export const lvHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true"><rect width="150" height="90" rx="10" fill="#166843"/>${[
    die(5, "red", 16, 12),
    die(3, "blue", 52, 18),
    die(6, "yellow", 88, 10),
    note(90, 14),
    note(40, 76),
  ]}</svg>`
