import { element, html } from "../../kit/markup.ts"
import { light } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { writeText } from "../../shell/signs.ts"
import { chip, fillChips } from "../../shell/widgets.ts"
import { numberOr, type Page } from "../model/description.ts"
import { xvCloseSheet, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { fileOf } from "./files.ts"
import { xvmSplitPages, xvmTurnPages } from "./photo-tools.ts"
import { showAfter } from "./queue.ts"
import { type Draft, xvmUrl } from "./state.ts"
import { box, button } from "./widgets.ts"

/** How near an edge the split line may lie. */
export const XVM_SPLIT_MIN = 0.15

const allPages = (book: Draft): string[] => book.data.pages.map(page => page.id)

/** A button of a sheet that closes it and then acts. */
export const sheetButton = (label: string, action: () => void, enabled = true, kind = ""): HTMLElement =>
  button(
    `bigbtn ${kind}`,
    label,
    () => {
      xvCloseSheet()
      action()
    },
    enabled,
  )

export function xvmTurnAllSheet(book: Draft): void {
  const turn = (sign: string, way: string, quarters: number) =>
    sheetButton(`${sign} ${xvt(`pg.rotall.${way}`)}`, () =>
      showAfter(book, xvmTurnPages(book, allPages(book), quarters), () => xvt("pg.rotall.done")),
    )
  xvOpenSheet(xvt("pg.rotall.title"), body => {
    xvParagraph(body, xvt("pg.rotall.info"))
    body.append(box("xvmlist xvmmenu", turn("↻", "right", 1), turn("↺", "left", 3), turn("⟲", "half", 2)))
  })
}

export function xvmSplitSheet(book: Draft, page: Page): void {
  const line = { vertical: numberOr(page.ar, 1) >= 1, percent: 50, skipFirst: false }
  const preview = element(html`<div class="xvmsplit"><img alt="" /><b>1</b><b>2</b></div>`)
  const photo = fileOf(book, page.img)
  if (photo) preview.querySelector("img")!.src = xvmUrl(photo)
  const ways = box("chips xvmeven")
  const place = element(html`<label for="xvmSplitAt" class="xvmlabel"></label>`)
  const slider = element<HTMLInputElement>(
    html`<input id="xvmSplitAt" type="range" min="${XVM_SPLIT_MIN * 100}" max="${100 - XVM_SPLIT_MIN * 100}" value="50" />`,
  )
  const cut = (to: Partial<typeof line>) => {
    change(line, to)
    preview.classList.toggle("xvmacross", !line.vertical)
    preview.style.setProperty("--at", `${line.percent}%`)
    place.textContent = xvt("pg.split.pos", { p: line.percent })
    const choices = [[true, xvt("pg.split.vert")] as const, [false, xvt("pg.split.horiz")] as const]
    fillChips(ways, choices, line.vertical, vertical => cut({ vertical }))
    writeText(skip, `${line.skipFirst ? "☑" : "☐"} ${xvt("pg.split.skip")}`)
    light(skip, line.skipFirst)
  }
  const skip = chip("", false, () => cut({ skipFirst: !line.skipFirst }))
  slider.addEventListener("input", () => cut({ percent: slider.valueAsNumber }))
  const split = (ids: string[], firstAlone?: boolean) =>
    showAfter(book, xvmSplitPages(book, ids, line.vertical, line.percent / 100, firstAlone), n =>
      xvt("pg.split.done", { n, m: book.data.pages.length }),
    )
  const one = sheetButton(`✂ ${xvt("pg.split.this")}`, () => split([page.id]), true, "start")
  const all = sheetButton(`✂✂ ${xvt("pg.split.all")}`, () =>
    split(allPages(book).slice(line.skipFirst ? 1 : 0), line.skipFirst),
  )
  cut({})
  xvOpenSheet(xvt("pg.split.title"), body => {
    xvParagraph(body, xvt("pg.split.info"), "xvnote")
    body.append(
      box("xvmlist xvmsplitting", preview, ways, box("xvvolume xvmslider", place, slider), one, skip, all),
    )
  })
}
