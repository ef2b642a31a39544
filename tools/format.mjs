/** npm run format: formats and mends what can be mended by itself, installing first what is missing. */
import { installPackages, run, tool } from "./setup.mjs"

installPackages()
run(tool("biome"), ["check", "--write", ".", ...process.argv.slice(2)])
