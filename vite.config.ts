/// <reference types="vitest/config" />
import { defineConfig } from "vite"
import { books } from "./tools/books.ts"
import { content } from "./tools/content.ts"
import { doors } from "./tools/doors.ts"

const only = process.env.PLAYNOOK_ONLY || undefined

export default defineConfig({
  base: "./",
  // a missing content file must be a real 404, never the page
  appType: "mpa",
  plugins: [doors(only), content(process.env.PLAYNOOK_EDITION, only), books(process.env.PLAYNOOK_EDITION)],
  // a fault in one room is told in the console and covers no other
  server: { hmr: { overlay: false } },
  build: { target: "chrome111", cssCodeSplit: false, chunkSizeWarningLimit: 4000 },
  test: { include: ["src/**/*.test.ts", "tools/**/*.test.ts"], testTimeout: 60_000 },
})
