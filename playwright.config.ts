import { defineConfig } from "@playwright/test"

const out = process.env.PLAYNOOK_OUT ?? "dist"

export default defineConfig({
  testDir: "tests",
  outputDir: `${out}-results`,
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  reporter: "list",
  timeout: 120_000,
  expect: { timeout: 15_000 },
  use: {
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    locale: "en-GB",
    launchOptions: { executablePath: process.env.PLAYNOOK_BROWSER || undefined },
  },
})
