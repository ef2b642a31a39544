import { beforeEach, describe, expect, test } from "vitest"
import capitals from "../../sc/banks/capitals.txt?raw"
import continents from "../../sc/banks/continents.txt?raw"
import { TABLES } from "../../shell/content.ts"
import { S } from "../../shell/settings.ts"
import { LD_CONT, LD_FACT } from "./facts.ts"
import { ldGeoInit, ldRingToPath, ldRot, ldTurn, nameLift, vectorAt } from "./geometry.ts"
import { advance, drag, fling, glideTo, press, release } from "./motion.ts"
import { G } from "./state.ts"
import texts from "./texts.json"
import {
  ldBiggerList,
  ldCardLines,
  ldCompareRow,
  ldDec,
  ldPeopleText,
  ldPopNum,
  ldSizeText,
  ldTimes,
} from "./wording.ts"
import { LD_WORLD } from "./world.ts"

const LANGUAGES = ["sv", "en", "ru"] as const

TABLES.ld = Object.fromEntries(
  LANGUAGES.map(language => [
    language,
    Object.fromEntries(
      Object.entries<Record<string, string>>(texts).map(([key, text]) => [key, text[language]]),
    ),
  ]),
)
ldGeoInit()

const country = (name: string) => LD_WORLD.findIndex(({ n }) => n === name)

const inAll = (text: () => string) =>
  LANGUAGES.map(language => {
    S.ui = language
    return text()
  })

beforeEach(() => {
  S.ui = "en"
  Object.assign(G, {
    lon: 0,
    lat: 0,
    vlon: 0,
    vlat: 0,
    R: 100,
    cx: 0,
    cy: 0,
    auto: false,
    target: null,
    down: null,
  })
})

describe("the tables", () => {
  test("all 177 countries are named, and 58 have four stories in three languages", () => {
    expect(Object.keys(LD_FACT)).toEqual(LD_WORLD.map(({ n }) => n))
    const all = Object.values(LD_FACT).map(facts => facts!)
    expect(all).toHaveLength(177)
    for (const { en, sv, ru, capEn, capRu } of all) {
      expect(`${en}|${sv}|${ru}`).toMatch(/^[^.|]+\|[^.|]+\|[А-ЯЁа-яё’— -]+$/)
      expect(capRu).toMatch(capEn ? /^[А-ЯЁа-яё -]+$/ : /^$/)
    }
    const stories = all.flatMap(({ adv }) => adv ?? [])
    expect(new Set(stories).size).toBe(58 * 4)
    for (const story of stories) expect(story).toMatch(/^[^¦а-я]+\.¦[^¦а-я]+\.¦[^¦a-z]+\.$/)
  })

  test("Crimea's southern tip lies in Ukraine alone", () => {
    const owners = LD_WORLD.filter(({ r }) => r.some(ring => ` ${ring.join(" ")} `.includes(" 339 444 ")))
    expect(owners.map(({ n }) => n)).toEqual(["Ukraine"])
  })

  test("capitals and continents agree with School training", () => {
    const compare = (bank: string, answer: (i: number) => string, offTheGlobe: string[]) => {
      for (const line of bank.trim().split("\n")) {
        const [, name, expected] = line.split("|")
        const [sv, , ru] = name.split("¦")
        const i = LD_WORLD.findIndex(({ n }) => LD_FACT[n]!.sv === sv && LD_FACT[n]!.ru === ru)
        if (i < 0) expect(offTheGlobe).toContain(sv)
        else expect(answer(i)).toBe(expected)
      }
    }
    compare(capitals, i => inAll(() => ldCardLines(i)[0][1]).join("¦"), ["Malta"])
    compare(continents, i => LD_CONT[LD_WORLD[i].k], ["Sydpolen", "Samoa"])
  })
})

describe("the card's words", () => {
  test.each([
    [1_234_567_890, "1,2 miljarder|1.2 billion|1,2 млрд"],
    [142_300_000, "142 miljoner|142 million|142 млн"],
    [9_960_000, "10 miljoner|10 million|10 млн"],
    [1_450_000, "1,5 miljoner|1.5 million|1,5 млн"],
    [58_321, "58\u00A0000|58\u00A0000|58\u00A0000"],
    [7, "7|7|7"],
  ])("%d people", (people, words) => {
    expect(inAll(() => ldPopNum(people)).join("|")).toBe(words)
  })

  test("halves go up, and a few people are almost nobody", () => {
    expect([ldDec(1.45, 1), ldDec(1.005, 2), ldDec(100, 0), ldDec(10.04, 1)]).toEqual([
      "1.5",
      "1.01",
      "100",
      "10",
    ])
    expect([4999, 5000].map(ldPeopleText)).toEqual([
      "Almost nobody lives here.",
      "About 5\u00A0000 people live here.",
    ])
    S.ui = "ru"
    expect([2.5, 3, 22, 5, 12, 21].map(ldTimes).join(" ")).toBe("раза раза раза раз раз раз")
  })

  test.each([
    ["Sweden", /^Our own country! Number 56 in size. Number 5 of 39 countries in Europe on this globe.$/],
    ["Russia", /^38 times as big as Sweden. Number 1 in size of the 176 .* Number 1 of 39 /],
    ["Estonia", /^Sweden is 10 times as big./],
    ["Norway", /^Sweden is 1.4 times as big./],
    ["Spain", /^About as big as Sweden./],
    ["Antarctica", /^31 times as big as Sweden.$/],
    ["Fr. S. Antarctic Lands", /176 countries on this globe.$/],
  ])("the size of %s", (name, text) => {
    expect(ldSizeText(country(name))).toMatch(text)
  })

  test("Russian counts the countries of a continent in the right form", () => {
    S.ui = "ru"
    expect(ldSizeText(country("Egypt"))).toMatch(/ из 51 страны в Африке /)
    expect(ldSizeText(country("Sweden"))).toMatch(/ из 39 стран в Европе /)
  })

  test("a comparison lists the bigger countries, but none in the open ocean", () => {
    const names = (of: string, scope: "world" | "cont") =>
      ldBiggerList(country(of), scope).map(i => LD_WORLD[i].n)
    expect(names("Sweden", "cont")).toEqual(["Russia", "France", "Ukraine", "Spain"])
    expect(names("Luxembourg", "world")).toHaveLength(174)
    const row = (i: string, j: string) => ldCompareRow(country(i), country(j))
    expect(row("Sweden", "Russia")).toBe("38 times as big · 130 million more people")
    expect(row("Norway", "Finland")).toBe("a little bigger · about the same number of people")
    expect(row("Sweden", "Greenland")).toBe("4.8 times as big · 11 million fewer people")
  })
})

describe("outlines", () => {
  function traced(...corners: [number, number][]) {
    const points: [number, number][] = []
    const add = (x: number, y: number) => points.push([x, y])
    ldRingToPath(
      { moveTo: add, lineTo: add },
      corners.map(corner => vectorAt(...corner)),
      ldRot(),
    )
    return points
  }

  test("one on the far side isn't drawn", () => {
    expect(traced([100, 10], [120, 10], [110, -10])).toEqual([])
  })

  test.each([1, -1])("one that goes over the edge is closed along it (side %d)", side => {
    const points = traced([120 * side, 40], [120 * side, -40], [60 * side, -40], [60 * side, 40])
    const edge = points.filter(point => Math.abs(Math.hypot(...point) - 100) < 1e-6)
    expect(points.at(-1)).toEqual(points[0])
    expect(edge).toHaveLength(points.length - 3)
    for (const [i, [x, y]] of edge.entries()) {
      expect(x * side).toBeGreaterThan(70)
      if (i) expect(Math.hypot(x - edge[i - 1][0], y - edge[i - 1][1])).toBeLessThanOrEqual(8)
    }
  })
})

test("a country's middle lies in it, and its name stays near it on a phone", () => {
  const outside: string[] = []
  G.R = 140
  const lifts = G.geo.map(geo => {
    Object.assign(G, { lon: geo.lon, lat: geo.lat })
    // a spot inside is surrounded by one ring an odd number of times
    const around = geo.rings.filter(ring => {
      const points = ring.map(point => ldTurn(point, ldRot()))
      const crossed = points.filter(([x, y], i) => {
        const [ax, ay] = points.at(i - 1)!
        return ay > 0 !== y > 0 && ax + ((x - ax) * ay) / (ay - y) > 0
      })
      return crossed.length % 2
    })
    if (around.length % 2 === 0) outside.push(geo.c.n)
    return Math.round(nameLift(geo))
  })
  expect(outside).toEqual([])
  expect(Math.max(...lifts)).toBeLessThan(22)
  for (const name of ["Russia", "Libya", "Brazil"]) expect(lifts[country(name)]).toBeLessThan(3)
})

describe("the view", () => {
  test("a tap is at most 6 px of moves in all", () => {
    const wiggle = (by: number) => {
      press(50, 50)
      drag(50 + by, 50)
      drag(50, 50)
      return release()
    }
    expect([wiggle(3), G.lon]).toEqual([[50, 50], 0])
    expect(wiggle(4)).toBeUndefined()
  })

  test("it follows the finger, coasts and comes to rest", () => {
    press(0, 0)
    drag(10, 500)
    expect([G.lon, G.lat]).toEqual([expect.closeTo(-5.73), 85])
    release()
    advance()
    expect(G.lon).toBeCloseTo(-11.46)
    for (let i = 0; i < 600; i++) advance()
    G.dirty = false
    advance()
    expect(G.dirty).toBe(false)
  })

  test("untouched or spun, it turns eastwards", () => {
    G.auto = true
    advance()
    expect(G.lon).toBeLessThan(0)
    fling()
    expect(G.vlon).toBeLessThan(0)
  })

  test("a glide takes the short way, and stops short of the pole", () => {
    G.lon = -170
    glideTo(country("New Zealand"))
    for (let i = 0; G.target && i < 99; i++) {
      advance()
      expect(Math.abs(G.lon)).toBeGreaterThan(165)
    }
    glideTo(country("Antarctica"))
    for (let i = 0; i < 99; i++) advance()
    expect([G.target, Math.round(G.lat)]).toEqual([null, -70])
  })
})
