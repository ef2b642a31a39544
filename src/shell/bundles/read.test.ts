import { expect, test } from "vitest"
import { type Activity, activities } from "../activity.ts"
import { writeZip } from "../zip.ts"
import { bundleIsForThisGame, bundleStats, hasContent, readBundle } from "./read.ts"

const zip = async (name: string, members: Record<string, string>) =>
  new File(
    [await writeZip(Object.entries(members).map(([path, data]) => ({ path, data, pack: true })))],
    name,
  )

const card = { word: { sv: "myra" }, prims: [] }
const pack = JSON.stringify({ cards: { ant: card, bee: card }, courses: [{ key: "zoo", cards: ["ant"] }] })

test("a zip's packs and recordings are found below any folder and in any case", async () => {
  const bundle = await readBundle([
    await zip("Djur.ZIP", {
      "MyPack/Packs/Zoo.JSON": `\uFEFF${pack}`,
      "MyPack\\sounds\\SV\\Hund.WAV": "woof",
      "MyPack/sounds/de/hund.wav": "wau",
      "MyPack/sounds/sv/hund.flac": "woof",
      "MyPack/packs/more/deep.json": "{}",
      "a/b/bundle.json": '{"name":"too deep"}',
    }),
  ])
  expect(bundle.info).toEqual({ name: "Djur", for: "memory", version: "" })
  expect(Object.keys(bundle.packs)).toEqual(["Zoo.JSON"])
  expect(Object.keys(bundle.sounds)).toEqual(["sv/Hund.WAV"])
  expect(await bundle.sounds["sv/Hund.WAV"].text()).toBe("woof")
  expect(bundle.problems).toEqual([])
  expect(bundleStats(bundle)).toEqual({
    cards: 2,
    courses: 1,
    packs: 1,
    sounds: { sv: 1, ru: 0, en: 0 },
    soundTotal: 1,
  })
})

test("what can't be read is told, and the rest is kept", async () => {
  const bundle = await readBundle([
    new File(["no zip"], "broken.zip"),
    new File(["[1]"], "list.json"),
    new File(["{"], "half.json"),
    new File(["x"], "song.mp3"),
    await zip("rest.zip", { "bundle.json": "null", "packs/bad.json": "7", "packs/good.json": pack }),
  ])
  expect(bundle.info.name).toBe("list")
  expect(Object.keys(bundle.packs)).toEqual(["good.json"])
  expect(bundle.problems).toEqual([
    "broken.zip: not a readable zip",
    "list.json: not valid JSON",
    "half.json: not valid JSON",
    "song.mp3: only .zip bundles and .json packs can be installed",
    "bundle.json is not valid",
    "packs/bad.json: not valid JSON",
  ])
})

test.each([
  ['{"name":"Zoo","for":"Memory","version":"2026-10-25","by":"Åsa"}', true],
  ['{"for":"all"}', true],
  ['{"for":"otherapp"}', false],
  ['{"__proto__":{"for":"otherapp"}}', true],
])("bundle.json %s", async (text, ours) => {
  const bundle = await readBundle([await zip("x.zip", { "top/Bundle.json": text })])
  expect(bundle.info).toMatchObject(JSON.parse(text))
  expect(bundleIsForThisGame(bundle)).toBe(ours)
})

test("members that are stored, packed, large or many all come out as they went in", async () => {
  const large = "0123456789".repeat(130_000)
  const members = Array.from({ length: 40 }, (_, i) => ({
    path: `sounds/en/${i}.ogg`,
    data: i % 9 ? `${i}`.repeat(i * 50) : large + i,
    pack: i % 2 === 0,
  }))
  const bundle = await readBundle([new File([await writeZip(members)], "many.zip")])
  expect(bundle.problems).toEqual([])
  for (const { path, data } of members) expect(await bundle.sounds[path.slice(7)].text()).toBe(data)
})

test.each([
  ["packs/deep.json", `{"cards":{"ant":${'{"word":'.repeat(2500)}0${"}".repeat(2502)}`],
  ["packs/vast.json", `{"cards":{}}${" ".repeat(8 << 20)}`],
])("%s, which the store could not give back or the page not parse, is refused", async (path, text) => {
  const bundle = await readBundle([await zip("x.zip", { [path]: text, "packs/zoo.json": pack })])
  expect(bundle.problems).toEqual([`${path}: not valid JSON`])
  expect(Object.keys(bundle.packs)).toEqual(["zoo.json"])
})

test.each([
  ["small zip that would unpack to a mountain is refused", true, ["big.zip: too large when unpacked"], []],
  ["zip that is a mountain itself is read", false, [], ["sv/a.wav"]],
])("a %s", async (_, pack, problems, sounds) => {
  const members = [{ path: "sounds/sv/a.wav", data: "0".repeat(65 << 20), pack }]
  const bundle = await readBundle([new File([await writeZip(members)], "big.zip")])
  expect([bundle.problems, Object.keys(bundle.sounds)]).toEqual([problems, sounds])
})

test.each([100, 2 << 20])("a member that grows past its claim of %i bytes is not read", async claim => {
  const honest = await zip("liar.zip", { "sounds/sv/a.wav": "0".repeat(8 << 20), "packs/zoo.json": pack })
  const bytes = Buffer.from(await honest.arrayBuffer())
  const directory = bytes.indexOf("PK\x01\x02", 0, "latin1")
  bytes.writeUInt32LE(claim, directory + 24)
  const bundle = await readBundle([new File([bytes], "liar.zip")])
  expect(bundle.problems).toEqual(["sounds/sv/a.wav: not readable"])
  expect(Object.keys(bundle.packs)).toEqual(["zoo.json"])
})

test.each([
  ['{"hello":"world"}', false],
  ['{"cards":{},"courses":[]}', false],
  ['{"cards":{"visa":"1234"},"courses":[{"key":"zoo"}]}', false],
  ['{"cards":{"ant":{"word":{},"prims":[]}}}', true],
  ['{"courses":[{"key":"zoo","cards":[]}]}', true],
  ['{"kites":[1]}', true],
  ['{"kites":[]}', false],
  ['{"kites":[1],"cards":{"visa":"1234"}}', false],
])("a pack is content when something in it would be taken over: %s", async (text, full) => {
  const packs = {
    claims: (pack: object) => "kites" in pack,
    holds: ({ kites }: Record<string, unknown>) => String(kites) !== "",
  }
  activities.read = [{ code: "kite", packs } as unknown as Activity]
  expect(hasContent(await readBundle([new File([text], "pack.json")]))).toBe(full)
})
