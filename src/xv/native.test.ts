import { afterEach, describe, expect, test, vi } from "vitest"
import { installNative } from "../../tests/xv-native.ts"
import { xvmSendToNative } from "./handover.ts"
import { Run } from "./library/run.ts"
import { DRIVE, FEED, nativeSays, xvdCall, xvFeedCb, xvfCall } from "./native.ts"

afterEach(() => vi.stubGlobal("XvNative", undefined))

describe("calls that answer later", () => {
  test("fail at once without a bridge, and a feature that throws is absent", async () => {
    await expect(xvdCall("driveList", ["x"])).rejects.toThrow("driveList")
    installNative({ fails: { feedAvailable: "broken" }, without: ["canSave"] })
    expect(["feedAvailable", "canSave", "packsAvailable"].map(nativeSays)).toEqual([false, false, true])
  })

  test.each([
    ["{", "bad answer"],
    ["null", "bad answer"],
    ['{"ok":false}', "failed"],
    ['{"ok":false,"error":"too big"}', "too big"],
  ])("go on after a progress of 0 and end with %s", async (text, message) => {
    let token = ""
    vi.stubGlobal("XvNative", { feedGet: (given: string) => (token = given) })
    const progress = vi.fn()
    const call = xvfCall("feedGet", ["a"], progress)
    xvFeedCb("unknown", '{"ok":true}')
    xvFeedCb(token, '{"progress":0}')
    xvFeedCb(token, text)
    xvFeedCb(token, '{"progress":5}')
    await expect(call).rejects.toThrow(message)
    expect(progress.mock.calls).toEqual([[0]])
  })

  test("one download is never cleaned away by another", async () => {
    installNative({ files: { "a #1": btoa("first"), b: btoa("second") }, pace: 1 })
    const fetched = ["missing", "a #1", "b"].map(id =>
      new Run(FEED)
        .file("feedGet", [id], id, () => {})
        .then(
          file => file.text(),
          error => error.message,
        ),
    )
    expect(await Promise.all(fetched)).toEqual(["not found", "first", "second"])
    expect(standIn.calls.map(([name]) => name).join(" ")).toBe("feedGet feedClean ".repeat(3).trim())
  })

  test("a stop ends the running download with an error, and a list is asked for again", async () => {
    installNative({ files: { a: btoa("first") }, hangs: ["driveGet"], pace: 1 })
    const list = DRIVE.ask("driveList", ["x"])
    const download = new Run(DRIVE).file("driveGet", ["a"], "a", () => DRIVE.stop())
    await expect(download).rejects.toThrow("cancelled")
    expect(await list).toEqual({ ok: true, entries: [] })
  })
})

describe("handing a file over", () => {
  const SLICE = 786432
  const bytes = (size: number, salt = 0) => Uint8Array.from({ length: size }, (_, i) => (i + salt) % 251)
  const arrived = (i: number, sent: Uint8Array) =>
    Buffer.from(standIn.exported[i].data, "base64").equals(sent)

  test.each([
    [0, []],
    [SLICE, [100]],
    [SLICE + 1, [100, 100]],
    [SLICE * 2.5, [40, 80, 100]],
  ])("%i bytes arrive whole, with the progress %j", async (size, expected) => {
    installNative()
    const told: number[] = []
    const sent = bytes(size)
    expect(await xvmSendToNative(new Blob([sent]), "a.xvel", "save", p => told.push(p))).toBe(
      "Downloads/a.xvel",
    )
    expect(told).toEqual(expected)
    expect(arrived(0, sent)).toBe(true)
  })

  test("two files at once don't mix their slices", async () => {
    installNative()
    const files = [bytes(SLICE + 5), bytes(SLICE + 9, 7)]
    await Promise.all(files.map((file, i) => xvmSendToNative(new Blob([file]), `${i}`, "share")))
    expect(files.map((file, i) => arrived(i, file))).toEqual([true, true])
  })

  test("a refusal is told and holds up nobody", async () => {
    const send = (blob = new Blob(["x"])) => xvmSendToNative(blob, "x", "share")
    installNative({ answers: { exportBegin: false } })
    await expect(send()).rejects.toThrow("export")
    standIn.answers = { exportChunk: false }
    await expect(send()).rejects.toThrow("write")
    standIn.answers = { exportEnd: "!no room" }
    const gone = { size: 1, slice: () => ({ arrayBuffer: () => Promise.reject(new Error("gone")) }) }
    await expect(send(gone as unknown as Blob)).rejects.toThrow("read")
    expect(await send()).toBe("!no room")
  })
})
