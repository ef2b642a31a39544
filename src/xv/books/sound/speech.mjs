/** The voices of the books, spoken by tools/speak.mjs. */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { encode, ROOT, run, samplesOf } from "./files.mjs"

/** Slower than talk. The English voice ends so softly that nothing is cut off it. */
const MANNER = {
  sv: () => ({ speed: 125 }),
  ru: word => ({ speed: word ? 85 : 105 }),
  en: word => ({ floor: "0", cut: `trim .15 tempo -s ${word ? 0.8 : 0.9}` }),
}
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
    de=d'Om dem=d'Om det=d'e: och='O igen=Ij'En mycket=m'yk:E-t sa=s'A: sover=s'o:vE-R skrattar=skR'at:aR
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

/** Said by themselves, these would be swallowed, or read as the names of letters. */
const ALONE = new Map([...phonemes("och='Ok в=v@ к=k@ с=s@ и='i: а='A: у='u:"), ["a", "uh"]])

function spelled(language, text) {
  const plain = text
    .replace(/[“”–—]/g, "")
    .replaceAll("…", ".")
    .trim()
  const said = plain.replace(/\p{L}+/gu, word => SAID[language].get(word.toLowerCase()) ?? word)
  return ALONE.get(plain) ?? said
}

/** A text's sentences. What tells who spoke stays with what was said. */
export const sentencesOf = text => text.split(/(?<=[.!?…]”?) (?=(?:[–—] |“)?\p{Lu})/u)

/** One file of several, with a breath between them. */
async function joined(files) {
  const lengths = `${await run("soxi", ["-s", ...files])}`.trim().split(/\s+/).slice(0, -1)
  let place = 0
  const whole = `${files[0]}.whole.wav`
  await run("sox", [
    "-D",
    ...files,
    whole,
    "pad",
    ...lengths.map(one => `${BREATH}@${(place += Number(one))}s`),
  ])
  return whole
}

/** Speaks { language, text, file } for each of the list, sentence by sentence. */
export async function speak(list) {
  const folder = mkdtempSync(join(tmpdir(), "books-"))
  try {
    const groups = list.map(({ language, text }, i) => ({
      folder,
      voice: language,
      ...MANNER[language](!text.includes(" ")),
      format: "wav",
      say: Object.fromEntries(sentencesOf(text).map((one, k) => [`${i}-${k}`, spelled(language, one)])),
    }))
    writeFileSync(join(folder, "list.json"), JSON.stringify(groups))
    await run(process.execPath, [join(ROOT, "tools/speak.mjs"), join(folder, "list.json")])
    const spoken = []
    for (const [i, { file }] of list.entries()) {
      const names = Object.keys(groups[i].say).map(name => join(folder, `${name}.wav`))
      spoken.push({ from: ["-i", names.length > 1 ? await joined(names) : names[0]], file })
    }
    await encode(spoken, 20)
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
