import { element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { isWebKit } from "../../shell/device.ts"
import { audioCtx } from "../../shell/sound.ts"
import { bigButton } from "../../shell/widgets.ts"
import { numberOr, type Page, textOr } from "../model/description.ts"
import { xvButtonRow, xvCloseSheet, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { emptyPlayer, playFromStart, xvvExt } from "./capture.ts"
import { addFile, fileOf, pathPart, removedPages, setRemovedPages } from "./files.ts"
import type { Safe } from "./fresh.ts"
import { unlessLeaving } from "./leaving.ts"
import { filmOf, pageNumber, pageOf, xvmAddPage, xvmReplacePhoto, xvvDropVideo } from "./pages.ts"
import { queueChange, showAfter, xvmEnqueue } from "./queue.ts"
import { markFilmSound, xvmSetAudio } from "./readings.ts"
import { holdSafe, xvmSave } from "./record.ts"
import { plainPhoto } from "./recordings.ts"
import { setPageAside } from "./removed-pages.ts"
import { type Draft, type Photo, type ReadingState, XVM, xvmUrl } from "./state.ts"
import { hasTrack, xvmTrack } from "./tracks.ts"
import { silence, xvrPrepare } from "./voice.ts"

/* A scene is a page with a film. The film's sound is an ordinary page recording, so it can be dubbed. */

const SHORTEST_MS = 500

export interface Still {
  poster: Photo
  /** The camera's picture, in pixels. */
  size: { w: number; h: number }
}

export interface Scene extends Still {
  film: File
  /** As long as the recorder ran. */
  ms: number
  safe: Safe
}

/** More than a film's head, which has no picture yet. */
export const hasFilm = (film: Blob): boolean => film.size > 2048

export const noStill = (): Still => ({ poster: plainPhoto(), size: { w: 0, h: 0 } })

async function soundOf(film: Blob): Promise<AudioBuffer> {
  const decode = (bytes: ArrayBuffer) => audioCtx()!.decodeAudioData(bytes)
  try {
    return await decode(await film.arrayBuffer())
  } catch (error) {
    if (!isWebKit()) throw error
    const { bareSound } = await import("./film-sound.ts")
    return decode(await bareSound(film))
  }
}

/** `own` tells that the sound can't be taken out; the recording is then silence of the film's length. */
export async function xvvClipSound(film: Blob, fallbackMs?: number) {
  let unheard = false
  try {
    const sound = await unlessLeaving(soundOf(film))
    unheard = !sound
    if (!sound?.length) throw new Error("no sound")
    const mono = new Float32Array(sound.length)
    const channels = sound.numberOfChannels
    for (let channel = 0; channel < channels; channel++) {
      const samples = sound.getChannelData(channel)
      for (let i = 0; i < mono.length; i++) mono[i] += samples[i] / channels
    }
    const r = xvrPrepare(mono, sound.sampleRate, false)
    return { r, ms: r.ms, own: false, unheard }
  } catch {
    const ms = Math.max(SHORTEST_MS, Math.round(numberOr(fallbackMs, 0)))
    return { r: silence(ms), ms, own: true, unheard }
  }
}

type ClipSound = Awaited<ReturnType<typeof xvvClipSound>>

function setFilmSound(book: Draft, page: Page, track: string, { r, own, unheard }: ClipSound): void {
  xvmSetAudio(book, page, track, r)
  if (own) page.video!.own_sound = true
  else markFilmSound(book, page, track)
  if (unheard) page.video!.unheard = true
  else delete page.video!.unheard
}

/** Where a scene goes: into a page's place, or right after that page. Without either, it is the last one. */
interface SceneGoal {
  replace?: string
  after?: string
}

/** Gives the page's id. */
export function addScene(
  book: Draft,
  track: string,
  scene: Scene,
  sound: ClipSound,
  goal: SceneGoal,
): string {
  if (!hasTrack(book, track)) track = book.data.tracks[0].id
  let page = pageOf(book, goal.replace)
  if (page) {
    setPageAside(book, page)
    xvvDropVideo(book, page)
    xvmReplacePhoto(book, page, scene.poster)
  } else page = xvmAddPage(book, scene.poster, undefined, goal.after)
  page.wide = false
  const f = addFile(book, `v/${pathPart(page.id)}.${xvvExt(scene.film.type)}`, scene.film)
  page.video = { f, ms: Math.max(sound.ms, SHORTEST_MS), ...scene.size, track }
  setFilmSound(book, page, track, sound)
  holdSafe(book, scene.safe)
  return page.id
}

/** A task of the queue; gives the page's id. When the store fails, the book is as it was. */
export async function xvvStoreScene(book: Draft, track: string, scene: Scene, goal: SceneGoal) {
  const sound = await xvvClipSound(scene.film, scene.ms)
  const { pages, media, slots, cover } = structuredClone(book.data)
  const before = { files: { ...book.files }, unsaved: book.unsaved, fresh: book.fresh }
  const removed = removedPages(book)
  const id = addScene(book, track, scene, sound, goal)
  await xvmSave(book).catch(error => {
    change(book.data, { pages, media, slots, cover })
    change(book, before)
    setRemovedPages(book, removed)
    throw error
  })
  return id
}

/** Away from the filming screen there is no second try, so the book holds the scene even if the store is full. */
export function keepLeftScene(book: Draft, track: string, coming: Promise<Scene | null>, goal: SceneGoal) {
  const keeping = queueChange(book, async () => {
    const scene = await coming
    if (!scene) return xvt("vid.norec")
    const sound = await xvvClipSound(scene.film, scene.ms)
    const id = addScene(book, track, scene, sound, goal)
    return xvt("vid.saved", { n: pageNumber(book, id) })
  })
  void showAfter(book, keeping, line => line)
}

/** Asks before a scene could be lost. Closed without an answer, it gives none. */
export function askToKeep(text: string, answered: (keep?: boolean) => void): void {
  let keep: boolean | undefined
  const answer = (label: string, wish: boolean) =>
    bigButton(xvt(label), wish ? "start" : "no", () => {
      keep = wish
      xvCloseSheet()
    })
  const build = (body: HTMLElement) => {
    xvParagraph(body, text)
    xvButtonRow(body, answer("vid.keepredo", true), answer("vid.left.drop", false))
  }
  xvOpenSheet(xvt("vid.left"), build, () => answered(keep))
}

/** Left unanswered, the question loses nothing: the scene is kept. It never takes the place of the old one. */
export function askAboutLeftScene(book: Draft, coming: Promise<Scene | null>, after?: string): void {
  const track = xvmTrack(book)
  askToKeep(xvt(after ? "vid.left.redo" : "vid.left.new", { n: pageNumber(book, after) }), keep => {
    XVM.leftScene = false
    if (keep === false) coming.then(scene => scene?.safe.drop())
    else keepLeftScene(book, track, coming, { after })
  })
  XVM.leftScene = true
}

/** A task of the queue; tells whether the page has its film's sound again. */
export async function xvvRestoreSound(book: Draft, id: string, track: string): Promise<boolean> {
  const video = pageOf(book, id)?.video
  const film = fileOf(book, video?.f)
  const sound = film && (await xvvClipSound(film, video?.ms))
  const page = pageOf(book, id)
  if (!sound || !page?.video || !hasTrack(book, track)) return false
  setFilmSound(book, page, track, sound)
  await xvmSave(book)
  return true
}

/** Scenes that were stored while the page was being closed get their sound. */
export function hearScenes(book: Draft): void {
  for (const { id, video } of book.data.pages)
    if (video?.unheard && video.own_sound)
      void showAfter(
        book,
        xvmEnqueue(() => xvvRestoreSound(book, id, textOr(video.track)), book),
      )
}

export function xvvWatchSheet(book: Draft, page: Page): void {
  const film = filmOf(book, page)
  if (!film) return
  const player = element<HTMLVideoElement>(html`<video class="xvmwatch" controls playsinline></video>`)
  const build = (body: HTMLElement) => {
    body.append(player)
    player.src = xvmUrl(film)
    playFromStart(player)
  }
  xvOpenSheet(xvt("vid.watch", { n: pageNumber(book, page.id) }), build, () => emptyPlayer(player))
}

const dubbed = () => $<HTMLVideoElement>("xvmReadVid")

/** On the reading screen a scene's film runs silent while a voice is recorded or listened to. */
export function xvvReadShow(R: ReadingState, page: Page): void {
  const film = filmOf(R.book, page)
  const key = film ? `${page.id}|${Number(R.rec)}` : ""
  show("xvmReadImg", !film)
  show("xvmReadVid", !!film)
  if (film && key === R.vidKey) return
  R.vidKey = key
  xvvReadPause()
  if (!film) return
  const player = dubbed()
  const still = fileOf(R.book, page.img)
  if (player.src !== xvmUrl(film))
    Object.assign(player, { src: xvmUrl(film), poster: still ? xvmUrl(still) : "" })
  player.muted = true
  player.currentTime = 0
  if (R.rec) playFromStart(player)
}

export function xvvReadPlay(): void {
  if (!dubbed().classList.contains("hidden")) playFromStart(dubbed())
}

export function xvvReadPause(): void {
  dubbed().pause()
}
