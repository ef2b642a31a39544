import { defineConfig } from "@playwright/test"

const out = process.env.PLAYNOOK_OUT ?? "dist"

/**
 * Chromium builds its address bar's popup for every new window, which costs more than most journeys. The switch
 * takes the place of the runner's own, so the rest repeats what that one turns off.
 */
const FEATURES_OFF = `WebUIOmniboxPopup WebUIOmniboxAimPopup AimEnabled AvoidCorsURLLoaderRestartOnRedirect
  AvoidUnnecessaryBeforeUnloadCheckSync DestroyProfileOnBrowserClose HttpsFirstBalancedModeAutoEnable
  HttpsUpgrades LensOverlay MediaRouter NetworkTimeServiceQuerying OptimizationHints PaintHolding
  PreconnectToSearch SuppressFullscreenFromUnfocusedView TcpPortRandomizationWin ThirdPartyStoragePartitioning`

export const launchWith = (...args: string[]) => ({
  executablePath: process.env.PLAYNOOK_BROWSER || undefined,
  args: [`--disable-features=${FEATURES_OFF.split(/\s+/)}`, ...args],
})

export default defineConfig({
  testDir: "tests",
  outputDir: `${out}-results`,
  fullyParallel: true,
  // some wait for a recording or a film, so there is work for nearly all cores
  workers: "90%",
  forbidOnly: !!process.env.CI,
  reporter: "list",
  // a limit costs nothing until something fails, and the machine may be busy
  timeout: 900_000,
  expect: { timeout: 60_000 },
  use: {
    actionTimeout: 60_000,
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    locale: "en-GB",
    launchOptions: launchWith(),
  },
})
