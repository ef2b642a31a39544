import {
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacket,
  EncodedVideoPacketSource,
  Mp4OutputFormat,
  Output,
} from "mediabunny"
import { expect, test, vi } from "vitest"
import { xvvClipSound } from "./scenes.ts"

/** Three seconds in as many fragments, as an iPad films them. Letters stand in for the sound. */
async function filmed() {
  const format = new Mp4OutputFormat({ fastStart: "fragmented", minimumFragmentDuration: 1 })
  const output = new Output({ format, target: new BufferTarget() })
  const [picture, sound] = [new EncodedVideoPacketSource("vp8"), new EncodedAudioPacketSource("aac")]
  output.addVideoTrack(picture)
  output.addAudioTrack(sound)
  await output.start()
  const mono = {
    codec: "mp4a.40.2",
    sampleRate: 48000,
    numberOfChannels: 1,
    description: Uint8Array.of(0x11, 0x88),
  }
  for (const [second, letters] of ["ab", "cd", "ef"].entries()) {
    const piece = (text: string) => new EncodedPacket(Buffer.from(text), "key", second, 1)
    await picture.add(piece("picture"), { decoderConfig: { codec: "vp8", codedWidth: 16, codedHeight: 16 } })
    await sound.add(piece(letters), { decoderConfig: mono })
  }
  await output.finalize()
  return Buffer.from(output.target.buffer!)
}

test("an iPad's scene keeps its sound, also one that was cut off, though its decoder refuses fragments", async () => {
  const heard: string[] = []
  vi.stubGlobal("navigator", { vendor: "Apple Computer, Inc." })
  vi.stubGlobal(
    "AudioContext",
    class {
      state = "running"
      async decodeAudioData(bytes: ArrayBuffer) {
        const film = Buffer.from(bytes).toString("latin1")
        if (film.includes("moof")) throw new DOMException("Decoding failed", "EncodingError")
        heard.push(film)
        return { length: 1, numberOfChannels: 1, sampleRate: 48000, getChannelData: () => [0.5] }
      }
    },
  )
  const film = await filmed()
  for (const size of [film.length, film.lastIndexOf("ef")])
    expect(await xvvClipSound(new Blob([film.subarray(0, size)]))).toMatchObject({ own: false })
  expect(heard).toEqual([expect.stringContaining("abcdef"), expect.stringMatching(/abcd(?!ef)/)])
  expect(heard.join()).not.toContain("picture")
})
