/** The written sum. Each piece names the parts of the phrase that light it. */

import { draw, html } from "../../kit/markup.ts"
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { isRoomy } from "../../shell/device.ts"
import { suGroupDigits } from "../digits.ts"
import type { Op } from "../lang/language.ts"
import { sut } from "../texts.ts"
import { suFmtNum } from "./explain.ts"
import { SUK } from "./state.ts"
import { SU_OP_SIGN, type Whole } from "./sums.ts"

type Piece = [text: string, parts: string, style?: string]

/** A sum of two terms is said with parts of its own. */
const termPieces = (nums: Whole[], ops: Op[], two: boolean): Piece[] =>
  nums.flatMap((n, i): Piece[] => {
    const term: Piece = [suFmtNum(n), two ? `T${i} ${"AB"[i]}` : `T${i}`]
    return i < ops.length ? [term, [SU_OP_SIGN[ops[i]], two ? "O0 OP" : `O${i}`, "op"]] : [term]
  })

function pieces(): Piece[] {
  const { terms, cur, nums, r, rem } = SUK
  if (r === null) {
    const typed = termPieces(terms, SUK.ops, false)
    if (cur || !terms.length) typed.push([suGroupDigits(cur) || "\u2009", `T${terms.length}`])
    return typed
  }
  const worked = termPieces(nums, SUK.opsDone, nums.length === 2)
  worked.push(["=", "EQ", "op"], [suFmtNum(r), "R", "res"])
  if (rem) worked.push([sut("calc.rem_short"), "REM", "op"], [suGroupDigits(rem), "REM"])
  return worked
}

export function sukRenderExpr(): void {
  const line = $("sukExpr")
  const row = pieces()
  const length = Math.max(6, row.map(([text]) => text).join("").length)
  line.style.fontSize = `${isRoomy() ? clamp(560 / length, 22, 84) : clamp(330 / length, 22, 54)}px`
  // a number wider than the line breaks between its groups
  const spans = row.map(
    ([text, parts, style]) =>
      html`<span class="sue ${style}" data-parts="${parts}">${text.replaceAll("\u00a0", " ")}</span>`,
  )
  draw(line, spans)
}

export function sukLight(part?: string | null): void {
  for (const piece of $("sukExpr").querySelectorAll<HTMLElement>(".sue"))
    piece.classList.toggle("lit", !!part && piece.dataset.parts!.split(" ").includes(part))
}
