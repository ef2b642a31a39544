/** Late work that belongs together: `stop` cancels all of it at once. */
export class Timers {
  private running = new Set<ReturnType<typeof setTimeout>>()

  later(ms: number, work: () => void): () => void {
    const timer = setTimeout(() => {
      this.running.delete(timer)
      work()
    }, ms)
    this.running.add(timer)
    return () => this.cancel(timer)
  }

  every(ms: number, work: () => void): () => void {
    const timer = setInterval(work, ms)
    this.running.add(timer)
    return () => this.cancel(timer)
  }

  /** Resolves after the pause; a stopped group never resolves. */
  pause(ms: number): Promise<void> {
    return new Promise(done => this.later(ms, done))
  }

  stop(): void {
    for (const timer of this.running) clearTimeout(timer)
    this.running.clear()
  }

  private cancel(timer: ReturnType<typeof setTimeout>): void {
    clearTimeout(timer)
    this.running.delete(timer)
  }
}

/** Runs work once the browser has painted what is on the page now. */
export const afterPaint = (work: () => void): void => {
  requestAnimationFrame(() => setTimeout(work))
}

/** Resolves when the page has nothing to do, or soon. */
export const idle = () =>
  new Promise(done =>
    "requestIdleCallback" in globalThis ? requestIdleCallback(done, { timeout: 200 }) : setTimeout(done),
  )
