/** The bead boards: the colours in the order of their bowls, and the silhouettes peg by peg. */
import type { BeadBoard, BeadTable } from "../beads/table.ts"

/**
 * The order of the keys matters: beadTable hands them on as entries in this order, and the test
 * pins it. A key must be one character, because a silhouette spends exactly one character on a
 * peg. The dot can't be used as a key, since it marks a place without a peg.
 */
const COLOURS = {
  W: "#f4f4ee",
  K: "#2d2d31",
  G: "#a3a3a8",
  R: "#e53935",
  P: "#f48fb1",
  O: "#fb8c00",
  Y: "#fdd835",
  T: "#e8c28f",
  N: "#8d5a3b",
  L: "#8bc34a",
  D: "#2e8b57",
  C: "#29c6d9",
  B: "#2760d8",
  V: "#8e44ad",
}

/**
 * Sides of the square boards: 10 gives the key sq10 and a board of 10 by 10, 100 pegs.
 */
const SQUARES = [10, 15, 20, 29]

/**
 * One word is one row of the board, from the top down, and one letter is one peg in the colour of
 * that key. Dots keep the outline in place, so they are needed at the right end too: all rows of a
 * board must be equally long. The heart has 12 rows of 15 places, of which 110 are pegs and 70 are
 * dots. The order of the boards here is also their order in the table.
 */
const SILHOUETTES = {
  bear: `
    .NNN.......NNN.
    NTTNN.....NNTTN
    NTTNNNNNNNNNTTN
    .NNNNNNNNNNNNN.
    NNNNNNNNNNNNNNN
    NNNNKNNNNNKNNNN
    NNNNKNNNNNKNNNN
    NNNNNNTTTNNNNNN
    NNNNNTKKKTNNNNN
    NNNNTTTKTTTNNNN
    NNNNTTTKTTTNNNN
    NNNNTKKTKKTNNNN
    .NNNNTTTTTNNNN.
    ..NNNNNNNNNNN..
    ....NNNNNNN....`,
  dog: `
    ...TTTTTTTTT...
    .NNTTTTWTTTTNN.
    NNNTTTTWTTTTNNN
    NNNTTTTWTTTTNNN
    NNNTKTTWTTKTNNN
    NNNTKTWWWTKTNNN
    NNNTTTWWWTTTNNN
    NNNTTWKKKWTTNNN
    NNNTWWWKWWWTNNN
    NNNTWWWKWWWTNNN
    .N.TWKKWKKWT.N.
    ....WWPPPWW....
    ......PPP......`,
  cat: `
    OO...........OO
    OPO.........OPO
    OPPO.......OPPO
    OOOOOOOOOOOOOOO
    OOOOOOOOOOOOOOO
    OOOWKOOOOOKWOOO
    OOOWKOOOOOKWOOO
    KKOOOOPPPOOOOKK
    OOOOOWWPWWOOOOO
    .KKOWWWKWWWOKK.
    ...OWKKWKKWO...
    .....WWWWW.....`,
  rabbit: `
    ...WW.....WW...
    ..WPPW...WPPW..
    ..WPPW...WPPW..
    ..WPPW...WPPW..
    ..WPPW...WPPW..
    ..WPPW...WPPW..
    ..WWWWWWWWWWW..
    .WWWWWWWWWWWWW.
    .WWWKWWWWWKWWW.
    WWWWKWWWWWKWWWW
    WWPWWWPPPWWWPWW
    WWWWWWWKWWWWWWW
    .WWWWKKWKKWWWW.
    ..WWWWWWWWWWW..
    ....WWWWWWW....`,
  fish: `
    .....OOOOO.........
    ...BBBBBBBB.....OOO
    ..BBBBCBBCBBB..OOOO
    .BBKBBCBBCBBBBOOOO.
    BBBBBBCBBCBBCBOOOO.
    BBBBBBCBBCBBCBOOO..
    KKBBBBCBBCBBCBOOOO.
    .BBBBBCBBCBBBBOOOO.
    ..BBBBCBBCBBB..OOOO
    ...BBBBBBBB.....OOO
    .......OOO.........`,
  duck: `
    .................
    .........YYYY....
    ........YYYYYY...
    ........YYYKYY...
    ........YYYYYYOOO
    ........YYYYYYOO.
    Y........YYYY....
    YYY....YYYYYYY...
    YYYYYYYYYYYYYYY..
    YYYOYYYYYOYYYYY..
    YYYYOYYYYOYYYYY..
    .YYYYOOOOYYYYYY..
    ..YYYYYYYYYYYY...
    ...YYYYYYYYYY....
    .....OOO.OOO.....`,
  butterfly: `
    .VV..K...K..VV.
    VVVV..K.K..VVVV
    VYYVV..K..VVYYV
    VYYVVV.K.VVVYYV
    VVVVVVVKVVVVVVV
    .VVVVVVKVVVVVV.
    ...PPPPKPPPP...
    ..PPPPPKPPPPP..
    .PPYPPPKPPPYPP.
    .PPYPP.K.PPYPP.
    .PPPP.....PPPP.
    ..PP.......PP..`,
  flower: `
    .......PPP.......
    ......PPPPP......
    ......PPPPP......
    ..PPP.PPPPP.PPP..
    .PPPPPPYYYPPPPPP.
    .PPPPPYYYYYPPPPP.
    ..PPPPYYYYYPPPP..
    .....PPYYYPP.....
    ....PPPPPPPPP....
    ...PPPPPDPPPPP...
    ...PPPP.D.PPPP...
    ....PP..D..PP....
    ........D........
    ........D...LLLL.
    .LLLL...D.LLLL...
    ...LLLL.DLLLL....
    ....LLLLD........
    ........D........
    ........D........`,
  ladybird: `
    ...K.......K...
    ....K.....K....
    .....K...K.....
    .....KKKKK.....
    ....KKKKKKK....
    .K..RRRKRRR..K.
    ..KRRRRKRRRRK..
    ..RKKRRKRRKKR..
    .RRKKRRKRRKKRR.
    KRRRRRRKRRRRRRK
    .RRRRRRKRRRRRR.
    .RRKKRRKRRKKRR.
    ..RKKRRKRRKKR..
    .KKRRRRKRRRRKK.
    ....RRRKRRR....
    ......RKR......`,
  heart: `
    ..RRR.....RRR..
    .RRRRR...RRRRR.
    RRRRRRRRRRRRRRR
    RRRPPPRRRPPPRRR
    RRRPPPPPPPPPRRR
    .RRPPPPPPPPPRR.
    ..RRPPPPPPPRR..
    ...RRPPPPPRR...
    ....RRPPPRR....
    .....RRPRR.....
    ......RRR......
    .......R.......`,
  star: `
    .......Y.......
    ......YYY......
    ......YYY......
    .....YYYYY.....
    YYYYYYYYYYYYYYY
    .YYYYYYYYYYYYY.
    ..YYYYYYYYYYY..
    ...YYYYYYYYY...
    ...YYYYYYYYY...
    ..YYYYYYYYYYY..
    ..YYYY...YYYY..
    ..YY.......YY..`,
  circle: `
    .......B.......
    ....BBBBBBB....
    ...BBBBBBBBB...
    ..BBBBBBBBBBB..
    .BBBBBBBBBBBBB.
    .BBBBBBBBBBBBB.
    .BBBBBBBBBBBBB.
    BBBBBBBBBBBBBBB
    .BBBBBBBBBBBBB.
    .BBBBBBBBBBBBB.
    .BBBBBBBBBBBBB.
    ..BBBBBBBBBBB..
    ...BBBBBBBBB...
    ....BBBBBBB....
    .......B.......`,
}

/**
 * Builds the table anew on each call, from constants alone. The boards stand in it twice: as keys
 * in order, for listing, and by key, for looking one up.
 */
export function beadTable(): BeadTable {
  // A square has no rows, because all its places are pegs; readers need a default for them.
  const squares = SQUARES.map(n => [`sq${n}`, { w: n, h: n, square: true, pattern: false }] as const)
  const silhouettes = Object.entries(SILHOUETTES).map(([key, pegs]) => {
    // The trim is needed because the text opens with a line break: without it the split would give
    // an empty first row, and the width below would be 0. The indentation goes with the line
    // breaks.
    const rows = pegs.trim().split(/\s+/)
    // The width is taken from the first row alone, so a row of another length goes unnoticed here
    // and is caught by the test. The circle has rows for its outline, but its single colour is no
    // pattern to copy, so its flag is false.
    return [
      key,
      { w: rows[0].length, h: rows.length, square: false, pattern: key !== "circle", rows },
    ] as const
  })
  // Squares come first, then silhouettes. A key must not occur in both, or the later board would
  // replace the earlier while the order named it twice.
  const boards = [...squares, ...silhouettes]
  return {
    order: boards.map(([key]) => key),
    colours: Object.entries(COLOURS),
    boards: Object.fromEntries<BeadBoard>(boards),
  }
}
