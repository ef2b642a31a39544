/** Plays Playnook on this machine, installing first what is missing. */
import { installPackages, run, tool } from "./setup.mjs"

installPackages()
run(tool("vite"), process.argv.slice(2))
