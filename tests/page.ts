import { test as base, expect, type Page } from "@playwright/test"
import { preview } from "vite"

export { expect, type Page }

/** The four shapes in which every screen is looked at. */
export const SIZES = {
  phone: { width: 360, height: 640 },
  "phone sideways": { width: 640, height: 360 },
  tablet: { width: 800, height: 1280 },
  "tablet sideways": { width: 1280, height: 800 },
}

/** Serves the built page on a free port, and fails on every error in the page's console. */
export const test = base.extend<{ page: Page }, { site: string }>({
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the arguments' names
    async ({}, use) => {
      const server = await preview({
        logLevel: "error",
        build: { outDir: process.env.PLAYNOOK_OUT ?? "dist" },
        preview: { port: 0, host: "127.0.0.1" },
      })
      await use(server.resolvedUrls!.local[0])
      await server.close()
    },
    { scope: "worker" },
  ],
  baseURL: async ({ site }, use) => use(site),
  page: async ({ page }, use) => {
    const errors: string[] = []
    page.on("console", message => {
      if (message.type() === "error") errors.push(message.text())
    })
    page.on("pageerror", error => errors.push(String(error)))
    await use(page)
    expect(errors).toEqual([])
  },
})

/** Opens the hub, with settings as an earlier visit left them. */
export async function openHub(page: Page, settings: Record<string, unknown> = {}): Promise<void> {
  await page.addInitScript(stored => {
    if (!localStorage.getItem("pn_memory_settings"))
      localStorage.setItem("pn_memory_settings", JSON.stringify(stored))
  }, settings)
  await page.goto("./")
  await expect(page.locator("#hubTiles .tile").first()).toBeVisible()
}
