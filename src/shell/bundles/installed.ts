import { isRecord } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { DATA, mergePack, releaseAddresses } from "../content.ts"
import { writeIfFits } from "../disk.ts"
import { answer, idbGetAll, idbOpen, idbTogether } from "../objects.ts"
import { type BundleInfo, type BundleStats, bundleStats, GAME_ID, type PackBundle } from "./read.ts"

/** A bundle as it is kept. Its recordings lie in a store of their own, where bundles may share them. */
export interface InstalledBundle {
  info: BundleInfo
  packs: PackBundle["packs"]
  soundKeys: string[]
  /** ISO date and time in UTC. */
  installedAt: string
  stats: BundleStats
}

export interface InstalledRow {
  name: string
  info: BundleInfo
  stats?: BundleStats
  at: string
}

/** A record that the browser can't read back comes as null. It can still be removed by its name. */
type Stored = InstalledBundle | null

/** Deletes a bundle's recordings, but for those that another bundle or the new content has too. */
async function dropSounds(
  stores: Record<"bundles" | "sounds", IDBObjectStore>,
  name: string,
  kept: Iterable<string> = [],
): Promise<void> {
  const [names, bundles] = await Promise.all([
    answer(stores.bundles.getAllKeys()),
    answer<Stored[]>(stores.bundles.getAll()),
  ])
  const needed = new Set(kept)
  bundles.forEach((bundle, index) => {
    if (names[index] !== name) for (const key of bundle?.soundKeys ?? []) needed.add(key)
  })
  const gone = (bundles[names.indexOf(name)]?.soundKeys ?? []).filter(key => !needed.has(key))
  // WebKit hangs when it refuses a new recording before it has answered all that
  await Promise.all(gone.map(key => answer(stores.sounds.delete(key))))
}

/** Stores a bundle in place of an older one of its name. When that fails, the older one stays as it was. */
export async function installBundle(bundle: PackBundle): Promise<void> {
  const name = bundle.info.name || "pack"
  const soundKeys = Object.keys(bundle.sounds)
  const record: InstalledBundle = {
    info: bundle.info,
    packs: bundle.packs,
    soundKeys,
    installedAt: new Date().toISOString(),
    stats: bundleStats(bundle),
  }
  const { size } = new Blob([JSON.stringify(record), ...Object.values(bundle.sounds)])
  const write = () =>
    idbTogether(["bundles", "sounds"], "readwrite", async stores => {
      await dropSounds(stores, name, soundKeys)
      for (const [index, key] of soundKeys.entries()) {
        const stored = stores.sounds.put(bundle.sounds[key], key)
        // a thousand at one go would hold up the screen
        if (index % 50 === 49) await answer(stored)
      }
      stores.bundles.put(record, name)
    })
  await writeIfFits(size, write)
}

export const removeBundle = (name: string): Promise<void> =>
  idbTogether(["bundles", "sounds"], "readwrite", async stores => {
    await dropSounds(stores, name)
    stores.bundles.delete(name)
  })

/** The installed bundles by name, however long the browser takes to open the store; none when it can't be read. */
export async function listInstalled(): Promise<InstalledRow[]> {
  try {
    await idbOpen(true)
    const bundles = await idbGetAll<Stored>("bundles")
    return bundles.map(([name, bundle]) => ({
      name,
      info: bundle?.info ?? { name, for: GAME_ID, version: "" },
      stats: bundle?.stats,
      at: bundle?.installedAt ?? "",
    }))
  } catch {
    return []
  }
}

/** Reads the installed packs; the returned step merges them. One bad pack costs only itself. */
export async function loadInstalledPacks(): Promise<() => void> {
  try {
    const bundles = await idbGetAll<Stored>("bundles")
    return () => {
      for (const [name, bundle] of bundles) {
        if (!isRecord(bundle?.packs)) DATA.report.push(`! ${name} could not be read`)
        else
          for (const [file, pack] of Object.entries(bundle.packs))
            try {
              mergePack(`${name}: ${file}`, pack)
            } catch (error) {
              DATA.report.push(`! ${name}: ${file} could not be read (${errorText(error)})`)
            }
      }
    }
  } catch (error) {
    return () => DATA.report.push(`! installed packs could not be read (${errorText(error)})`)
  }
}

/** Reads the installed recordings; the returned step enters them and releases the addresses of old ones. */
export async function loadInstalledSounds(): Promise<() => void> {
  try {
    const sounds = await idbGetAll<Blob>("sounds")
    return () => {
      releaseAddresses()
      for (const [key, recording] of sounds) {
        const slash = key.indexOf("/")
        const dot = key.lastIndexOf(".")
        if (dot <= slash + 1 || !(recording instanceof Blob)) continue
        const language = key.slice(0, slash)
        if (!DATA.sounds.has(language)) DATA.sounds.set(language, new Map())
        DATA.sounds.get(language)!.set(key.slice(slash + 1, dot).toLowerCase(), recording)
      }
      if (sounds.length) DATA.report.push(`installed sounds: ${sounds.length}`)
    }
  } catch (error) {
    return () => DATA.report.push(`! installed sounds could not be read (${errorText(error)})`)
  }
}

/** All installed content, read at once; the returned step enters it after the shipped packs. */
export async function readInstalled(): Promise<() => void> {
  const [packs, sounds] = await Promise.all([loadInstalledPacks(), loadInstalledSounds()])
  return () => {
    packs()
    sounds()
  }
}
