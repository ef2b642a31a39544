/** Ends the run in a Node.js that is too old, where the programs would only fail later, and tell nothing. */
const [major, minor] = process.versions.node.split(".").map(Number)
const fits = major === 20 ? minor >= 19 : major === 22 ? minor >= 12 : major > 22

if (!fits) {
  console.error(`\nPlaynook needs Node.js 20.19, 22.12 or newer; this is ${process.version}.\n`)
  process.exit(1)
}
