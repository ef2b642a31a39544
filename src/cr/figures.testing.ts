import { range } from "../kit/lists.ts"
import { $ } from "../kit/page.ts"
import { type Figures, paintNow, timed } from "../kit/timing.testing.ts"
import type { Point } from "../shell/prims.ts"
import { openRoom } from "../shell/rooms.ts"
import { S } from "../shell/settings.ts"
import { pegKey } from "./beads/rules.ts"
import { crBeadRender, currentBeads } from "./beads/state.ts"
import { BEADS } from "./beads/table.ts"
import type { Pen } from "./canvas.ts"
import { crRng } from "./chance.ts"
import { type ColourSession, crColMove, crColRedraw } from "./colour/screen.ts"
import { crJigBuild } from "./jigsaw/screen.ts"
import { crStart } from "./modes.ts"
import { crLater, type Kind, running } from "./session.ts"

/** The median time of the work, with the painting that a surface would otherwise put off. */
const painted = (work: (i: number) => void, surface: () => Pen): string =>
  timed(i => {
    work(i)
    paintNow(surface().canvas)
  })

function started(kind: Kind, key: string): Promise<void> {
  crStart(kind, key)
  return new Promise(done => crLater(done, 100))
}

/** The figures of the boards, for `npm run bench`. */
export async function craftoryFigures(): Promise<Figures> {
  await openRoom("cr")
  await started("colour", "")
  const page = running<ColourSession>("colour")!
  const rnd = crRng(1)
  const line = (seed: number) => {
    const [x, y] = [rnd() * 700, rnd() * 600]
    return {
      colour: "#ef5350",
      w: 8,
      seed,
      pts: range(0, 67).map((i): Point => [x + 4 * i, y + 40 * Math.sin(i / 5)]),
    }
  }
  page.strokes = range(0, 300).map(line)
  page.drawing = line(1)
  crColRedraw()
  const move = (i: number) =>
    crColMove(new PointerEvent("pointermove", { clientX: 200 + 9 * i, clientY: 400 }))
  const crayon = painted(move, () => page.glass)

  await started("beads", "sq29")
  const { spec, model, ctx } = currentBeads()!
  for (const peg of spec.pegs) model.beads.set(pegKey(...peg), rnd.choice([...BEADS.colours.keys()]))
  const beads = painted(crBeadRender, () => ctx)

  S.cr.jig = "big"
  await started("jigsaw", "")
  const cut = () => {
    crJigBuild()
    for (const cv of $("crBoard").querySelectorAll("canvas")) paintNow(cv)
  }
  return {
    "A crayon move on a page of 300 lines": crayon,
    "Redrawing a full 29 × 29 bead board": beads,
    "Cutting 48 jigsaw pieces": painted(cut, () => ctx),
  }
}
