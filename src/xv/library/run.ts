import { chip } from "../../shell/widgets.ts"
import { type Channel, type Progress, readLocalFile } from "../native.ts"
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

/** One feature's transfers on a channel that it shares with others, and its way to stop them. */
export class Run {
  /** A cancel was asked. */
  stop = false
  private onTheLine = false

  constructor(private channel: Channel) {}

  /** While it waits for its turn, the running transfer is somebody else's and is left alone. */
  cancel(): void {
    this.stop = true
    if (this.onTheLine) this.channel.stop()
  }

  /** Ends the work when a cancel was asked. */
  goOn(): void {
    if (this.stop) throw new Error("cancelled")
  }

  turn<T>(work: () => Promise<T>): Promise<T> {
    return this.channel.turn(async () => {
      this.goOn()
      this.onTheLine = true
      try {
        return await work()
      } finally {
        this.onTheLine = false
      }
    })
  }

  file(call: string, args: unknown[], name: string, progress: Progress): Promise<File> {
    return this.turn(async () => readLocalFile((await this.channel.call(call, args, progress)).path, name))
  }

  /** Works row by row and gives the lines to tell. A row that fails stops no other. */
  async each<T>(
    rows: T[],
    { title, progress, work, cancelled, why = failureLine }: Steps<T>,
  ): Promise<string[]> {
    this.stop = false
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

  /** A Cancel chip stands after the message line as long as the work lasts. */
  async cancellable<T>(message: HTMLElement, work: () => Promise<T>): Promise<T> {
    const cancel = chip(xvt("drive.cancel"), false, () => this.cancel())
    cancel.classList.add("xvcancel")
    message.after(cancel)
    try {
      const done = work()
      cancel.scrollIntoView({ block: "nearest" })
      return await done
    } finally {
      cancel.remove()
    }
  }
}
