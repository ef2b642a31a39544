import { svg } from "../kit/markup.ts"

const figure = (x: number, y: number, size: number, text: string | number, ink = "#3e2723") =>
  svg`<text x="${x}" y="${y}" font-size="${size}" fill="${ink}">${text}</text>`

const solved = (x: number, width: number, value: number) =>
  svg`<rect x="${x}" y="12" width="${width}" height="30" rx="8" fill="#3f8f2e" stroke="#5fb84a" stroke-width="3"/>${figure(x + width / 2, 34, 20, value, "#fff")}`

const die = (value: number, i: number) =>
  svg`<g transform="translate(${19 + i * 28} 68) rotate(${[-8, 5, -3, 8, -6][i]})">
    <rect x="-12" y="-11" width="24" height="26" rx="6" fill="#dcc29a"/>
    <rect x="-12" y="-12" width="24" height="24" rx="6" fill="#fffdf8"/>${figure(0, 6, 17, value)}</g>`

export const tkHubSvg = () =>
  svg`<svg viewBox="0 0 150 90" width="150" height="90" text-anchor="middle" font-weight="900" aria-hidden="true">
    ${solved(5, 30, 6)}${figure(45, 34, 20, "+")}${solved(55, 30, 7)}${figure(95, 34, 20, "=")}${solved(105, 40, 13)}
    ${[3, 7, 4, 9, 2].map(die)}</svg>`
