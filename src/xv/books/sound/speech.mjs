/** The voices of the books, spoken by tools/speak.mjs. */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { encode, ROOT, run, samplesOf } from "./files.mjs"

const SPEED = 125
const RATE = 24000
/** Between two sentences, in seconds: longer than any silence within one, so that it can be found again. */
const BREATH = 0.6

const phonemes = table =>
  new Map(
    table
      .trim()
      .split(/\s+/)
      .map(entry => entry.split("="))
      .map(([word, said]) => [word, `[[${said}]]`]),
  )

/** Words that the voices misread. */
const SAID = {
  sv: phonemes(`
    de=d'Om dem=d'Om det=d'e: och='O igen=Ij'En mycket=m'Yk:E-t sa=s'A: sover=s'o:vE-R skrattar=skR'at:aR
    litet=l'i:tE-t ledsen=l'EsE-n nio=n'i:U tio=t'i:U vän=v'En fågel=f'o:gE-l stjärna=sx'E:Rna blomma=bl'Uma
    regn=R'ENn morgon=m'OROn mormor=m'URmUR morfar=m'URfaR haren=h'A:RE-n skogen=sk'u:gE-n högt=h'Wkt
    nystanet=n'y:stanE-t högst=h'Wkst moln=m'o:ln hurra=h8R'A: äntligen='EntlIgE-n åh='o: huvudet=h'u-vE-t
    sjöstjärna=sx'Y:sx,E:Rna sjöstjärnan=sx'Y:sx,E:Rnan roligare=R'u:lIgaRE- borta=b'ORta svart=sv'aRt
    kortare=k'ORtaRE- bä=b'E:: mu=m'u-:`),
  ru: phonemes(`
    оно=Vn'o тебе=t;ib;'e моя=mVj'A потом=pVt'om лиса=l;is'A темно=t;imn'o горе=gVr;'e кругом=k@-rug'om
    бе=b'E:`),
  en: new Map(Object.entries({ baa: "bah", live: "liv", does: "duzz", read: "reed" })),
}

function spelled(language, text) {
  const plain = text
    .replace(/[“”–—]/g, "")
    .replaceAll("…", ".")
    .trim()
  const said = plain.replace(/\p{L}+/gu, word => SAID[language].get(word.toLowerCase()) ?? word)
  // alone, these would be read as the names of letters
  return { в: "[[v@]]", к: "[[k@]]", с: "[[s@]]", a: "uh" }[said] ?? said
}

/** A text's sentences. What tells who spoke stays with what was said. */
export const sentencesOf = text => text.split(/(?<=[.!?…]”?) (?=(?:[–—] |“)?\p{Lu})/u)

/** Speaks { language, text, file } for each of the list, sentence by sentence. */
export async function speak(list) {
  const folder = mkdtempSync(join(tmpdir(), "books-"))
  try {
    const groups = list.map(({ language, text }, i) => ({
      folder,
      voice: language,
      speed: SPEED,
      format: "wav",
      say: Object.fromEntries(sentencesOf(text).map((one, k) => [`${i}-${k}`, spelled(language, one)])),
    }))
    writeFileSync(join(folder, "list.json"), JSON.stringify(groups))
    await run(process.execPath, [join(ROOT, "tools/speak.mjs"), join(folder, "list.json")])
    for (const [i, { file }] of list.entries()) {
      const samples = []
      for (const name of Object.keys(groups[i].say)) {
        if (samples.length) samples.push(...new Float32Array(BREATH * RATE))
        for (const sample of await samplesOf(join(folder, `${name}.wav`), RATE)) samples.push(sample)
      }
      await encode(Float32Array.from(samples), RATE, file, 20)
    }
  } finally {
    rmSync(folder, { recursive: true })
  }
}

/** Where a recording's voice begins and ends, and where each of its sentences ends, in ms. */
export async function listen(file, sentences) {
  const samples = await samplesOf(file, 8000)
  const loud = []
  for (const [i, sample] of samples.entries()) if (Math.abs(sample) > 0.01) loud.push(Math.floor(i / 8))
  const ends = loud
    .slice(1)
    .map((ms, i) => ({ from: loud[i], length: ms - loud[i] }))
    .sort((a, b) => b.length - a.length)
    .slice(0, sentences - 1)
    .map(gap => gap.from + 120)
    .sort((a, b) => a - b)
  return { span: [loud[0], loud.at(-1)], ends: [...ends, loud.at(-1)] }
}
