let come: Promise<void> | undefined

/** The rooms' styles are a sheet of their own, which is fetched after the first paint. */
export function roomStyles(): Promise<void> {
  come ??= new Promise<void>((done, fail) => {
    const link = document.querySelector<HTMLLinkElement>("#roomStyles")
    // while the page is worked on, each module brings its own
    if (!link) return done()
    link.onload = () => done()
    link.onerror = () => {
      come = undefined
      link.rel = "later"
      fail(new Error("The rooms' styles can't be fetched"))
    }
    link.rel = "stylesheet"
  })
  return come
}
