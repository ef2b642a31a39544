import { expect, test } from "vitest"
import { pictureSize } from "./picture-size.ts"

// the heads of 300 × 20 pixels, as common encoders write them
const HEADS = {
  png: "89504e470d0a1a0a0000000d494844520000012c000000140802000000b84197",
  gif: "4749463839612c011400f71f310000002400004800006c0000900000b40000d8",
  bmp: "424d864600000000000036000000280000002c01000014000000010018000000",
  jpeg: `ffd8ffe000104a46494600010200000100010000fffe00104c61766335392e33372e31303000ffdb0043${"04".repeat(65)}ffc00011080014012c0301220002110103110`,
  "webp, lossy": "52494646640000005745425056503820580000001005009d012a2c0114003e91",
  "webp, lossless": "5249464622000000574542505650384c150000002f2bc104000710f58ffe0780",
  "webp, see-through": "524946468800000057454250565038580a000000100000002b0100130000414c",
  avif: `000000206674797061766966${"00".repeat(200)}0000001469737065000000000000012c00000014`,
}

test.each(Object.entries(HEADS))("the size of a %s", async (_, head) => {
  expect(await pictureSize(new Blob([Buffer.from(head, "hex")]))).toEqual([300, 20])
})

test("a sound, and a picture that breaks off, have none", async () => {
  const heads = ["RIFF....WAVEfmt ".padEnd(99), "\u00ff\u00d8".padEnd(40), "\u00ff\u00d8"]
  for (const head of heads) expect(await pictureSize(new Blob([Buffer.from(head, "latin1")]))).toBeUndefined()
})

test("a picture of fill bytes alone is not read anew for each of them", async () => {
  const file = new Blob([Buffer.from("ffd8", "hex"), Buffer.alloc(1 << 20, 0xff)])
  let reads = 0
  const { slice } = file
  file.slice = (...range) => {
    reads++
    return slice.apply(file, range)
  }
  expect(await pictureSize(file)).toBeUndefined()
  expect(reads).toBeLessThan(1000)
})
