/// <reference types="vitest/config" />
import { defineConfig } from "vite"
import { content } from "./tools/content.ts"

export default defineConfig({
  base: "./",
  // a missing content file must be a real 404, never the page
  appType: "mpa",
  plugins: [content(process.env.PLAYNOOK_EDITION)],
  build: { target: "chrome111", cssCodeSplit: false, chunkSizeWarningLimit: 4000 },
  test: { include: ["src/**/*.test.ts", "tools/**/*.test.ts"], testTimeout: 60_000 },
})
