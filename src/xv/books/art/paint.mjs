/** Brushes. Everything is SVG text, and lists of it may be nested to any depth. */
import { chance } from "../chance.mjs"

export const INK = "#3a2626"

/**
 * Flattens nested lists and drops falsy entries, so a part may be a failed condition or undefined
 * and leaves no text behind.
 */
const joined = parts => parts.flat(Infinity).filter(Boolean).join("")

export const shape = (d, fill) => `<path d="${d}" fill="${fill}"/>`
/**
 * Dashes get butt ends in place of the page's round ones, which would lengthen each dash by the
 * stroke width: at 16 on, 16 off and width 7, the gaps would shrink to 9.
 */
export const line = (d, colour, width, dashes = "") =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}"${dashes && ` stroke-linecap="butt" stroke-dasharray="${dashes}"`}/>`
/** A shape with rounded corners. */
export const soft = (d, fill, round = 12) =>
  `<path d="${d}" fill="${fill}" stroke="${fill}" stroke-width="${round}"/>`
export const oval = (x, y, rx, ry, fill, turn = 0) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" transform="rotate(${turn} ${x} ${y})"/>`
export const dot = (x, y, r, fill) => oval(x, y, r, r, fill)
export const box = (x, y, width, height, fill, round = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`

/** Puts things in their place. A negative size mirrors them. */
export const at = (x, y, size, turn, ...parts) =>
  `<g transform="translate(${x} ${y})rotate(${turn})scale(${size} ${Math.abs(size)})">${joined(parts)}</g>`
/**
 * Draw the right-hand half around x = 0; the flipped copy supplies the left. The result is a
 * nested list, so it still has to go into a group that joins it.
 */
export const both = (...parts) => [parts, at(0, 0, -1, 0, parts)]
export const faint = (opacity, ...parts) => `<g opacity="${opacity}">${joined(parts)}</g>`
export const dusky = (...parts) => `<g filter="url(#dusk)">${joined(parts)}</g>`
/** These sound when they are tapped. */
export const tap = (effect, ...parts) => `<g data-tap="${effect}">${joined(parts)}</g>`

/**
 * One counter serves clips and both kinds of gradient and runs on from picture to picture, so ids
 * don't repeat while the module is loaded.
 */
let ids = 0

export function within(d, ...parts) {
  const id = `c${ids++}`
  return `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${joined(parts)}</g>`
}

/** Fills a shape with colours from top to bottom. */
export function wash(d, ...colours) {
  const id = `w${ids++}`
  // Spreads the colours evenly: three land at 0, 0.5 and 1. It needs at least two, because the
  // offset divides by the count less one.
  const stops = colours.map(
    (colour, i) => `<stop offset="${i / (colours.length - 1)}" stop-color="${colour}"/>`,
  )
  return `<linearGradient id="${id}" x2="0" y2="1">${joined(stops)}</linearGradient>${shape(d, `url(#${id})`)}`
}

export function glow(x, y, r, colour, opacity = 0.8) {
  const id = `g${ids++}`
  // The opacity falls to nothing at the rim, so the disc shows no edge: 0.8 fades through 0.32 to
  // 0.
  const stop = (offset, share) =>
    `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity * share}"/>`
  return `<radialGradient id="${id}">${stop(0, 1)}${stop(0.5, 0.4)}${stop(1, 0)}</radialGradient>${dot(x, y, r, `url(#${id})`)}`
}

export const shadow = (x, y, r, colour = "#23402a") => faint(0.2, oval(x, y, r, r * 0.13, colour))
export const times = (count, draw) => Array.from({ length: count }, (_, i) => draw(i))

/** Strews things over [left, top, right, bottom], the lower ones in front. */
export function strew(count, [left, top, right, bottom], draw) {
  // The same count and area give the same layout on every run. Moving just the right edge keeps
  // the random numbers and stretches the layout sideways.
  const random = chance(count * 31 + left + top * 7 + bottom)
  // Each item gets its own upright strip, which keeps them spread out: 4 items over 0 to 900 have
  // strips of 225, and item 1 with a draw of 0.5 lands at 337.5. Sorting comes after placing, so i
  // still counts from left to right.
  return times(count, i => [left + ((right - left) * (i + random())) / count, random(top, bottom), i])
    .sort((a, b) => a[1] - b[1])
    .map(([x, y, i]) => draw(x, y, random, i))
}

export const sky = (bottom, ...colours) => wash(`M-20 -20H1820V${bottom}H-20Z`, ...colours)

/** Rolling ground from that height down. */
export function hill(y, swell, ...colours) {
  const random = chance(y)
  let d = `M-20 1220V${y}`
  // Y grows downwards, so up = 1 leads to a dip and -1 to a crest. They take turns until the line
  // is past a wide page; a swell of 0 makes it flat.
  for (let x = -20, from = y, up = random() < 0.5 ? 1 : -1; x < 1820; up = -up) {
    const [step, to] = [random(320, 520), y + up * swell * random(0.5, 1)]
    // Both control points sit halfway along, at the old and the new height, so pieces meet level
    // and without a kink. From -20 at 400, a step of 400 to height 430 gives C180 400 180 430 380
    // 430. The assignments come last because the values before them need the old x and from.
    d += `C${x + step / 2} ${from} ${x + step / 2} ${to} ${(x += step)} ${(from = to)}`
  }
  return wash(`${d}V1220Z`, colours[0], colours.at(-1))
}

export const leaf = (x, y, size, turn, fill) =>
  at(x, y, size, turn, shape("M0 0C6-9 18-9 28 0C18 9 6 9 0 0Z", fill))
export const tuft = (x, y, size, fill) =>
  at(x, y, size, 0, shape("M-12 0Q-14-14-22-24Q-8-18-5-6Q-6-24 0-36Q6-22 4-6Q10-20 22-24Q13-14 12 0Z", fill))
export const cloud = (x, y, size, fill = "#fffdf6") =>
  at(
    x,
    y,
    size,
    0,
    box(-130, -30, 260, 56, fill, 28),
    dot(-58, -30, 44, fill),
    dot(10, -48, 60, fill),
    dot(72, -20, 36, fill),
  )
export const sparkle = (x, y, size, fill = "#fff3c0") =>
  at(
    x,
    y,
    size,
    0,
    shape("M0-10Q1.500-1.500 10 0Q1.500 1.500 0 10Q-1.500 1.500-10 0Q-1.500-1.500 0-10Z", fill),
  )
export const drop = (x, y, size, turn, fill) =>
  at(x, y, size, turn, shape("M0 18C-16-4-12-16 0-16S16-4 0 18Z", fill))
export const stars = (count, area) =>
  strew(count, area, (x, y, random, i) =>
    i % 4 ? faint(random(0.4, 0.9), dot(x, y, random(1.6, 3.4), "#fff3d0")) : sparkle(x, y, random(0.7, 1.6)),
  )
/** Strokes that point away from a place: a knock, a shout, a shine. */
export const rays = (x, y, from, to, angles, colour, width = 7) =>
  angles.map(angle => at(x, y, 1, angle, line(`M0 ${-from}V${-to}`, colour, width)))

export const flower = (x, y, size, petal, stalk = "#4f9648", heart = "#f6b93b") =>
  at(
    x,
    y,
    size,
    0,
    line("M0 0Q6-30 0-60", stalk, 4),
    leaf(2, -12, 1, -40, stalk),
    times(6, i => at(0, -62, 1, i * 60, oval(0, -13, 7, 11, petal))),
    dot(0, -62, 7, heart),
  )

/**
 * Leaf pairs follow the bend of the stalk, as x grows with the square of i: pair 0 sits at (0,
 * -38) with size 1.8, pair 7 at about (38.8, -192) with size 1.03.
 */
export const fern = (x, y, size, turn, fill) =>
  at(
    x,
    y,
    size,
    turn,
    line("M0 0Q0-110 40-200", fill, 4),
    leaf(40, -198, 1.1, -65, fill),
    times(8, i =>
      [-150, -25].map(angle =>
        leaf(0.72 * i * i + i * 0.5, -38 - i * 22, 1.8 - i * 0.11, angle + i * 3, fill),
      ),
    ),
  )

/** Foliage: a mass in the first colour, with single leaves on its edge. */
export function crown(x, y, rx, ry, colours, size = 1.7) {
  const random = chance(x + y)
  const leaves = (count, near, far) =>
    times(count, i => {
      // The distance is a share of the radii, with 1 at the rim. Below, 57 turns radians roughly
      // into degrees, so leaves point outwards, give or take 50.
      const [angle, out] = [(i / count) * 2 * Math.PI, random(near, far)]
      const fill = colours[Math.floor(random(0, colours.length))]
      return leaf(
        x + Math.cos(angle) * rx * out,
        y + Math.sin(angle) * ry * out,
        size * random(0.8, 1.2),
        angle * 57 + random(-50, 50),
        fill,
      )
    })
  // Smaller leaves are dealt out in larger numbers: radii of 150 and 125 at size 1.5 give 61 for
  // the edge and 61 for the inside.
  const count = Math.round((rx + ry) / size / 3)
  return [oval(x, y, rx, ry, colours[0]), leaves(count, 0.84, 0.98), leaves(count, 0.15, 0.8)]
}

export const reeds = (x, y, size, green, brown) =>
  at(
    x,
    y,
    size,
    0,
    [-14, 2, 15].map((turn, i) =>
      at(
        i * 14 - 14,
        0,
        1 - (i % 2 ? 0 : 0.2),
        turn,
        line("M0 0V-290", green, 6),
        line("M0-200V-262", brown, 24),
      ),
    ),
    both(shape("M4 0Q20-130 100-200Q46-110 30 0Z", green), shape("M-6 0Q0-110 34-190Q22-90 14 0Z", green)),
  )

/**
 * The ids must match those in page and dusky. The brush shifts pixels by up to 3 units each way,
 * and page lets the place overhang by 6 on every side, so its ragged border stays out of view.
 */
const FILTERS = `
<filter id="brush" x="0" y="0" width="100%" height="100%" filterUnits="userSpaceOnUse"><feTurbulence type="fractalNoise" baseFrequency=".05" numOctaves="2"/><feDisplacementMap in="SourceGraphic" scale="6" xChannelSelector="R" yChannelSelector="G"/></filter>
<filter id="grain" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency=".5" numOctaves="2"/><feColorMatrix values="0 0 0 0 1 0 0 0 0 .95 0 0 0 0 .85 1.100 0 0 0 -.5"/></filter>
<filter id="dusk" color-interpolation-filters="sRGB"><feColorMatrix values=".66 0 0 0 .02 0 .68 0 0 .03 0 0 .76 0 .13 0 0 0 1 0"/></filter>`

/** A page. The place gets ragged edges, the figures stay crisp, and grain lies over both. */
export const page = ([width, height], place, figures, grain = 0.3) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" stroke-linecap="round" stroke-linejoin="round">${FILTERS}
  <g filter="url(#brush)" transform="translate(-6 -6)scale(${1 + 12 / width} ${1 + 12 / height})">${joined(place)}</g>${joined(figures)}
  <rect width="${width}" height="${height}" filter="url(#grain)" opacity="${grain}"/></svg>`

/**
 * Width and height of the viewBox. Skies and hills run from -20 to 1820, and hills down to 1220,
 * so they cover both sizes.
 */
export const TALL = [900, 1200]
export const WIDE = [1800, 1200]
