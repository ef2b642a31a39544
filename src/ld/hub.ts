import { svg } from "../kit/markup.ts"

/** A globe with the first numbers and letters. */
export const ldHubSvg = (): string =>
  svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <rect width="150" height="90" rx="10" fill="#1d3a5f"/>
    <circle cx="48" cy="46" r="32" fill="#2f78c8"/>
    <path fill="#8fd16f" d="M24 27q8-10 19-11q4 5-1 8t-2 8t-6 7q-3 3 2 6q10 1 8 10t-7 16q-5-4-5-13q-7-5-4-13q-8-8-4-18z"/>
    <path fill="#f6d365" d="M55 23q6-5 13-1q10 9 11 20q-6 1-7 8t-5 16q-6 2-6-7t-6-11q-6-4-2-10q3-4 9-4q-9-4-7-11z"/>
    <circle cx="48" cy="46" r="32" fill="none" stroke="#a8c8f0" stroke-width="3"/>
    <g font-family="Nunito Variable, sans-serif" font-weight="800" font-size="19">
      <text x="92" y="38" fill="#ffd45e">1 2 3</text><text x="92" y="64" fill="#fff" textLength="47">A B C</text>
    </g>
  </svg>`.text
