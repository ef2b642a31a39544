/** npm run build [-- --edition kids|games|kidsweb|xavel|all] [--only CODE] [--out FOLDER] */
import { parseArgs } from "node:util"
import { buildPage, fail, installPackages } from "./setup.mjs"

const EDITIONS = ["all", "kids", "games", "kidsweb", "xavel"]

const options = {
  edition: { type: "string", default: "all" },
  only: { type: "string" },
  out: { type: "string", default: "dist" },
}

function asked() {
  try {
    return parseArgs({ options }).values
  } catch (error) {
    return fail(error.message)
  }
}

const values = asked()
if (!EDITIONS.includes(values.edition)) fail(`The editions are: ${EDITIONS.join(", ")}.`)
installPackages()
buildPage(values.out, { edition: values.edition, only: values.only, quiet: false })
