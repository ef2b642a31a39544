import { element, html } from "../../kit/markup.ts"
import { chip } from "../../shell/widgets.ts"
import { type Channel, type Progress, readLocalFile } from "../native.ts"
import { xvOpenSheet } from "../sheet.ts"
import { failureLine } from "../shelf/import.ts"
import { xvt } from "../texts.ts"

export interface Steps<T> {
  title(row: T): string
  /** Tells how far the i-th row has come: with nothing at first, then with bytes or percent. */
  progress(about: { i: number; n: number; title: string }, amount?: number): void
  /** Gives the row's line, if it has one. */
  work(row: T, progress: Progress): Promise<string | undefined>
  /** The last line of a run that was stopped. */
  cancelled?: string
  why?(error: unknown): string
}

/** What is under way. Whoever shows it shows all of it, newest first, since one may be waiting for another. */
const RUNS = new Set<Run>()

export function runLines(): HTMLElement {
  const box = element(html`<div class="xvruns" aria-live="polite"></div>`)
  box.append(...[...RUNS].map(run => run.row()).reverse())
  return box
}

/** Work with the phone's side. It goes on without its sheet, so its line stands on the shelf as well. */
export class Run {
  /** A cancel was asked. */
  stop = false
  /** The sheet that started it. */
  sheet?: HTMLElement
  private onTheLine = false
  private text = ""
  private rows = new Set<HTMLElement>()
  private endWaiting = (_: Error) => {}
  private ended = new Promise<never>((_, fail) => {
    this.endWaiting = fail
  })

  /** Without a channel it has no way to stop. */
  constructor(private channel?: Channel) {
    this.ended.catch(() => {})
  }

  row(): HTMLElement {
    const row = element(html`<div class="xvrun"><span>${this.text}</span></div>`)
    const cancel = chip(xvt("drive.cancel"), false, () => this.cancel())
    cancel.disabled = this.stop
    if (this.channel) row.append(cancel)
    this.rows.add(row)
    return row
  }

  say = (text: string): void => {
    this.text = text
    for (const { children } of this.rows) {
      children[0].textContent = text
      // the menu language may be another one by now
      if (children[1]) children[1].textContent = xvt("drive.cancel")
    }
  }

  /** Its line stands as long as the work lasts. */
  async during<T>(work: () => Promise<T>): Promise<T> {
    RUNS.add(this)
    for (const box of document.querySelectorAll(".xvruns")) box.prepend(this.row())
    try {
      return await work()
    } finally {
      RUNS.delete(this)
      for (const row of this.rows) row.remove()
    }
  }

  /** Shows its sheet again as it was left, if it is still under way. */
  reopen(title: string): boolean {
    const { sheet } = this
    if (!sheet || !RUNS.has(this)) return false
    xvOpenSheet(title, body => {
      body.append(...sheet.childNodes)
      // others may have begun since
      body.querySelector(".xvruns")?.replaceWith(runLines())
      this.sheet = body
    })
    return true
  }

  /** While it waits for its turn, the running transfer is somebody else's and is left alone. */
  cancel(): void {
    this.stop = true
    for (const row of this.rows) row.querySelector("button")!.disabled = true
    if (this.onTheLine) this.channel?.stop()
    else this.endWaiting(new Error("cancelled"))
  }

  /** Ends the work when a cancel was asked. */
  goOn(): void {
    if (this.stop) throw new Error("cancelled")
  }

  /** A wait that a cancel ends at once. */
  wait = <T>(work: Promise<T>): Promise<T> => Promise.race([work, this.ended])

  turn<T>(work: () => Promise<T>): Promise<T> {
    const mine = this.channel!.turn(async () => {
      this.goOn()
      this.onTheLine = true
      try {
        return await work()
      } finally {
        this.onTheLine = false
      }
    })
    return this.wait(mine)
  }

  /** Inside a turn. */
  async download(call: string, args: unknown[], name: string, progress: Progress): Promise<File> {
    return readLocalFile((await this.channel!.call(call, args, progress)).path, name)
  }

  file(...what: Parameters<Run["download"]>): Promise<File> {
    return this.turn(() => this.download(...what))
  }

  /** Works row by row and gives the lines to tell. A row that fails stops no other. */
  async each<T>(
    rows: T[],
    { title, progress, work, cancelled, why = failureLine }: Steps<T>,
  ): Promise<string[]> {
    const lines: string[] = []
    for (const [i, row] of rows.entries()) {
      if (this.stop) break
      const about = { i: i + 1, n: rows.length, title: title(row) }
      progress(about)
      try {
        const line = await work(row, amount => progress(about, amount))
        if (line) lines.push(line)
      } catch (error) {
        if (!this.stop) lines.push(`${about.title}: ${why(error)}`)
      }
    }
    return this.stop && cancelled ? [...lines, cancelled] : lines
  }
}
