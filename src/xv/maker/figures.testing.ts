import { type Figures, inMs } from "../../kit/timing.testing.ts"
import { idbDo } from "../../shell/objects.ts"
import { openRoom } from "../../shell/rooms.ts"
import { go } from "../../shell/screens.ts"
import { XvMic } from "./mic.ts"
import { drawPhoto } from "./photo.ts"
import { xvmAddFiles } from "./photo-tools.ts"
import { queueSave } from "./queue.ts"
import { xvmReadDone } from "./reading.ts"
import { xvmNewRecord } from "./record.ts"
import { setOpenBook, XVM } from "./state.ts"
import { xvrPrepare } from "./voice.ts"

/* The book maker's figures, for `npm run bench`. */

async function timedOnce(work: () => unknown): Promise<string> {
  const start = performance.now()
  await work()
  return inMs(performance.now() - start)
}

const speech = (seconds: number) =>
  new Float32Array(seconds * 48000).map((_, i) => (i % 48000 < 30000 ? 0.2 * Math.sin(i / 20) : 0))

export async function makerFigures(): Promise<Figures> {
  await openRoom("xv")
  const book = xvmNewRecord("Figures", "en")
  setOpenBook(book)
  const { blob } = await drawPhoto(4000, 3000, pen => {
    for (let i = 0; i < 30000; i++) {
      pen.fillStyle = `hsl(${i} 60% 60%)`
      pen.fillRect((i * 977) % 4000, (i * 613) % 3000, 37, 23)
    }
  })
  const imported = await timedOnce(() => xvmAddFiles(book, [blob]))
  await xvmAddFiles(book, [blob])
  const minute = speech(60)
  const prepared = await timedOnce(() => xvrPrepare(minute, 48000, true))

  go("xvmread")
  const mic = new XvMic()
  mic.begin()
  for (const samples of [minute, minute, minute])
    for (let at = 0; at < samples.length; at += 1024) mic.hear(samples.slice(at, at + 1024))
  Object.assign(XVM.read!, { mic, rec: true })
  const turned = await timedOnce(() => xvmReadDone().then(() => document.body.getBoundingClientRect()))
  go("xvmake")
  await XVM.q

  for (let i = 0; i < 20; i++) book.files[`v/${i}.mp4`] = new Blob([new Uint8Array(10 << 20)])
  await queueSave(book)
  let [last, longest] = [performance.now(), 0]
  const beat = setInterval(() => {
    longest = Math.max(longest, performance.now() - last)
    last = performance.now()
  })
  await Promise.all([1, 2, 3].map(() => queueSave(book)))
  await new Promise(done => setTimeout(done, 20))
  clearInterval(beat)
  await idbDo("xvels", "readwrite", store => store.delete(book.data.id))
  return {
    "Importing a photo of 12 megapixels": imported,
    "Preparing a take of 60 s": prepared,
    "From Page done to the next page, after a take of 3 minutes": turned,
    "The screen's longest wait while a book of 200 MB is saved": inMs(longest),
  }
}
