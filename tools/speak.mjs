/**
 * Speaks a list of texts into recordings:
 *
 *     node tools/speak.mjs tools/speech/sv.json [names of single recordings]
 *
 * But for the Swedish letters and all English, what it speaks is a stand-in for a missing recording: the others
 * that are kept have better voices (tools/speech/voices.md). So name the ones that you want.
 *
 * The list holds groups. A group has the `folder` of its files, a `voice` ("sv", "ru" ... or "en"), a `speed`, and
 * `say`: file name without ending -> text. A text may hold phonemes in [[ ]]; check how the voice reads a text with
 * `espeak-ng -v sv -q -x "the text"`. `cut` holds sox effects that shape a single sound. The files are Opus in
 * Ogg, or WAV where the group's `format` is "wav". The same list always gives the same files.
 * `floor` is the level under which a recording's ends count as silence.
 *
 * Needs espeak-ng, sox and ffmpeg, for English also festival with festvox-us-slt-hts. The page needs none of them.
 */
import { execFileSync } from "node:child_process"
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"

const [list, ...only] = process.argv.slice(2)
if (!list) {
  console.error("Which list? For instance: node tools/speak.mjs tools/speech/sv.json")
  process.exit(1)
}
const groups = JSON.parse(readFileSync(list, "utf8"))
const work = mkdtempSync(join(tmpdir(), "speak-"))
const raw = join(work, "raw.wav")
const clean = join(work, "clean.wav")
const run = (program, ...args) =>
  execFileSync(program, args.flat(), { encoding: "utf8", stdio: ["ignore", "pipe", "pipe"] })

/** The synthesiser's voices with one more: a friendly teacher. */
function teacherVoice() {
  const data = run("espeak-ng", "--version")
    .match(/Data at: (.*)/)[1]
    .trim()
  cpSync(data, join(work, "espeak-ng-data"), { recursive: true })
  const formants = Array.from({ length: 9 }, (_, i) => `formant ${i} 108 100 100\n`).join("")
  const voice = `language variant\nname teacher\ngender female\nklatt 2\npitch 150 220\n${formants}`
  writeFileSync(join(work, "espeak-ng-data/voices/!v/teacher"), voice)
}

function speak({ voice, speed }, text) {
  if (voice === "en") {
    const file = join(work, "text.txt")
    writeFileSync(file, text)
    run("text2wave", "-eval", "(voice_cmu_us_slt_arctic_hts)", "-o", raw, file)
    return "tempo -s .9"
  }
  run("espeak-ng", `--path=${work}`, "-v", `${voice}+teacher`, "-s", String(speed), "-w", raw, text)
  return "bass 12 300 equalizer 1200 2o -5"
}

/** Cuts the silence off both ends, evens the level, and tells how long it is and how loud. */
function finish(tone, cut, file, floor = ".1%") {
  const words = effects => effects.split(" ").filter(Boolean)
  const quiet = words(`silence 1 .003 ${floor}`)
  run(
    "sox",
    ["-D", raw, clean, ...words("gain -12 highpass 90"), ...quiet, ...words(cut), "reverse", ...quiet],
    words(`fade t .04 reverse fade t .004 ${tone} norm -3`),
  )
  const plain = words("-map_metadata -1 -fflags +bitexact -flags:a +bitexact -c:a libopus -b:a 24k")
  if (file.endsWith(".wav")) cpSync(clean, file)
  else run("ffmpeg", ["-nostdin", "-y", "-v", "error", "-i", clean, ...plain, file])
  const length = Number(run("soxi", "-D", clean))
  const samples = readFileSync(clean).subarray(44)
  let sum = 0
  for (let i = 0; i + 1 < samples.length; i += 2) sum += (samples.readInt16LE(i) / 32768) ** 2
  return { length, level: 10 * Math.log10(sum / (samples.length / 2)) }
}

try {
  teacherVoice()
  for (const group of groups) {
    mkdirSync(group.folder, { recursive: true })
    for (const [name, text] of Object.entries(group.say)) {
      if (only.length && !only.includes(name)) continue
      const file = join(group.folder, `${name.normalize("NFC")}.${group.format ?? "ogg"}`)
      const { length, level } = finish(speak(group, text), group.cut ?? "", file, group.floor)
      console.log(`${file}  ${length.toFixed(2)} s  ${level.toFixed(0)} dB`)
      if (!(length > 0.05 && level > -40)) throw new Error(`${name} came out silent`)
    }
  }
} finally {
  rmSync(work, { recursive: true })
}
