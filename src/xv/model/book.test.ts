import { beforeEach, describe, expect, test } from "vitest"
import { S } from "../../shell/settings.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook, sound } from "../fixtures.testing.ts"
import { XV } from "../state.ts"
import { XvBook, xvUnitIndex } from "./book.ts"
import { type BookData, type Page, xvPaths, xvResolveUrls } from "./description.ts"
import { xvRound, xvSplitSenses, xvTokenize, xvTokensWithSenses, xvWordStem } from "./words.ts"

const book = (pages: Partial<Page>[], more: Partial<BookData> = {}) =>
  new XvBook(sampleBook({ pages: pages.map((page, i) => ({ id: `P${i}`, ...page })), media: {}, ...more }))

beforeEach(() => {
  S.xv = structuredClone(XV_DEFAULTS)
  XV.pool = {}
})

describe("words", () => {
  test.each([
    ["Look, a cat! It’s big.\n\nThe end", "look1 a0 cat2 it's0 big3 the0 end0"],
    ["co-op rock - roll 'tis dogs'", "co-op0 rock0 roll0 tis0 dogs0"],
    ["Åsa.\r\n\r\nЁжик — тут…\nx_y", "åsa3 ёжик1 тут2 x0 y0"],
    ["e\u0301t\n猫 ?!", "e0 t1 猫2"],
    ["... ?", ""],
  ])("%j has the keys and pauses %s", (text, expected) => {
    expect(
      xvTokenize(text)
        .map(([, , , key, pause]) => key + pause)
        .join(" "),
    ).toBe(expected)
  })

  test("a sense mark belongs to the word that ends where it stands", () => {
    const raw = "The bank{2} is{1} by{3}{4} {5}the bank{123}."
    expect(xvSplitSenses(raw)[0]).toBe("The bank is by the bank{123}.")
    expect(
      xvTokensWithSenses(raw)
        .map(token => token[3])
        .join(" "),
    ).toBe("the bank_2 is by_4 the bank 123")
  })

  test("stems are safe file names, and halves round to even", () => {
    expect(["con", "com5", "what?", "...", " a/b\t."].map(xvWordStem)).toEqual([
      "con_",
      "com5",
      "what_",
      "_",
      "a_b_",
    ])
    expect([0.5, 1.5, 2.5, 2.51, -1.5].map(xvRound)).toEqual([0, 2, 2, 3, -2])
  })
})

describe("a book", () => {
  test("groups its pages into spreads", () => {
    const five = [{}, {}, {}, { wide: true }, {}]
    expect(book(five, { first_alone: true }).units("spread")).toEqual([[0], [1, 2], [3], [4]])
    expect(book(five).units("spread")).toEqual([[0, 1], [2], [3], [4]])
    const slotted = book(five, { slots: ["P0", null, null, "gone", "P2", "P1", "P3", "P4"] })
    expect(slotted.units("spread")).toEqual([[0], [2, 1], [3], [4]])
    expect(slotted.units("single")).toHaveLength(5)
    expect([1, 9].map(page => xvUnitIndex(slotted.units("spread"), page))).toEqual([1, 0])
  })

  test("finds a page's recording, or that of its film", () => {
    const audio = { plain: { p0: sound("a", 1), p1: sound("b", 1), p2: sound("c", 1) } }
    const scenes = book([{}, { video: { f: "v", track: "plain" } }, { no_sound: true }], { media: { audio } })
    expect([0, 1, 2].map(i => scenes.pageAudio(i, "plain"))).toEqual([audio.plain.p0, audio.plain.p1, null])
    expect([0, 1].map(i => scenes.pageAudio(i, "t-ru"))).toEqual([null, audio.plain.p1])
  })

  test("borrows words from the pool of its own language, unless that is turned off", () => {
    const [cat, moo] = [sound("cat", 1), sound("moo", 1)]
    XV.pool = { en: { plain: { cat } }, ru: { plain: { cat: moo } } }
    const one = book([{}], { media: { effects: { moo } } })
    const megaphone = { id: "m", x: 0, y: 0, size: 0.1, label: " Cat ", effect: "MOO" }
    expect(one.megaphoneSound(0, megaphone, "t-ru")).toEqual([cat, false])
    S.xv.pool_words = false
    expect(one.megaphoneSound(0, megaphone, "t-ru")).toEqual([moo, true])
  })

  test("counts words on as many front pages as are meant to sound, and opens where there is sound", () => {
    const pages = [{ text: "a", no_sound: true }, { text: "b a", texts: { "t-ru": "" } }, { text: "c" }]
    const words = (word: string) => ({ media: { words: { plain: { [word]: sound(word, 1) } } } })
    expect(book(pages, words("a")).coverage("plain")).toEqual([0, 2, 2, 1])
    expect(book(pages, words("a")).coverage("t-ru")).toEqual([0, 2, 1, 0])
    expect(book(pages, words("a")).startLevel("child", "unknown")).toBe("infant")
    expect(book(pages, words("c")).startLevel("child", "plain")).toBe("child")
    expect(book(pages).startLevel("odd", "plain")).toBe("child")
    expect(book(pages, { default_level: "infant" }).startLevel("child", "plain")).toBe("infant")
  })

  test("never takes a word for a part of JavaScript", () => {
    const one = book([{ text: "constructor", texts: {} }], {
      word_effects: {},
      media: { words: { plain: {} }, effects: {} },
    })
    expect(one.wordAudio("constructor", "plain")).toBeNull()
    expect(one.effectPath("__proto__")).toBeNull()
    expect(one.pageText(0, "toString")).toBe("constructor")
  })

  test("names its files under three keys, and gets one address for each", () => {
    const data = sampleBook({
      pages: [{ id: "p", img: "img/0.png", orig: "x", video: { f: "" } }],
      media: {},
    })
    expect(xvPaths(data)).toEqual(["img/0.png", "img/0.png"])
    const resolved = xvResolveUrls(data, { "img/0.png": new Blob() })
    expect(resolved.cover).toMatch(/^blob:/)
    expect([resolved.pages[0].img, data.cover]).toEqual([resolved.cover, "img/0.png"])
  })
})
