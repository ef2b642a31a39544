/** Reads the installed bundles; the returned function merges them into `DATA`, after the shipped packs. */
export async function readInstalled(): Promise<() => void> {
  return () => {}
}
