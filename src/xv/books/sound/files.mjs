/** Sound files: Opus in Ogg, mono. */
import { execFile } from "node:child_process"
import { mkdirSync, readFileSync } from "node:fs"
import { dirname, join } from "node:path"

export const ROOT = join(import.meta.dirname, "../../../..")

export const run = (program, args, input) =>
  new Promise((resolve, reject) => {
    const options = { encoding: "buffer", maxBuffer: 1 << 28 }
    execFile(program, args, options, (error, out) => (error ? reject(error) : resolve(out))).stdin.end(input)
  })

export async function samplesOf(file, rate) {
  const bytes = await run("ffmpeg", ["-v", "error", "-i", file, ...`-f f32le -ac 1 -ar ${rate} -`.split(" ")])
  return new Float32Array(new Uint8Array(bytes).buffer)
}

/** Writes each { from, file }, where `from` is the encoder's arguments for reading the sound. */
export function encode(list, kbits, input) {
  const plain = `-map_metadata -1 -fflags +bitexact -flags:a +bitexact -c:a libopus -b:a ${kbits}k`.split(" ")
  for (const { file } of list) mkdirSync(dirname(file), { recursive: true })
  const outputs = list.flatMap(({ file }, i) => ["-map", `${i}`, ...plain, file])
  return run("ffmpeg", ["-y", "-v", "error", ...list.flatMap(one => one.from), ...outputs], input)
}

/** The last Ogg page counts the samples, at 48 a ms; the header tells how many of the first are not played. */
export function lengthMs(file) {
  const bytes = readFileSync(file)
  const skipped = bytes.readUInt16LE(bytes.indexOf("OpusHead") + 10)
  return Math.round((Number(bytes.readBigUInt64LE(bytes.lastIndexOf("OggS") + 6)) - skipped) / 48)
}
