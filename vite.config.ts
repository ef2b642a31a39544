/// <reference types="vitest/config" />
import { defineConfig } from "vite"
import { content } from "./tools/content.ts"
import { doors } from "./tools/doors.ts"
import { editions } from "./tools/editions.ts"
import { roomParts } from "./tools/room-parts.ts"
import { roomStyles } from "./tools/room-styles.ts"
import { tabletStyles } from "./tools/tablet-styles.ts"

const only = process.env.PLAYNOOK_ONLY || undefined
const edition = process.env.PLAYNOOK_EDITION || "all"

export default defineConfig({
  base: "./",
  // a missing content file must be a real 404, never the page
  appType: "mpa",
  plugins: [doors(edition, only), content(edition, only), editions(edition, only), roomStyles, roomParts],
  css: { postcss: { plugins: [tabletStyles] } },
  // a fault in one room is told in the console and covers no other
  server: { hmr: { overlay: false } },
  build: {
    target: "chrome111",
    // iPads know some properties, as user-select, by their prefixed names only
    cssTarget: ["chrome111", "ios16.4"],
    cssCodeSplit: false,
    chunkSizeWarningLimit: 4000,
  },
  test: { include: ["src/**/*.test.ts", "tools/**/*.test.ts"], testTimeout: 600_000 },
})
