import { $, onClick } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { onKeys } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { wireResult } from "../table/result.ts"
import { hrDoPlay, hrShowResult } from "./flow.ts"
import { hrShowAnimal, hrShowHistory } from "./sheets.ts"
import { HR } from "./state.ts"
import { hrAn, hrt } from "./texts.ts"
import { hrRefresh, selectedCards, watchTrack } from "./view.ts"

export function hrSelectCard(index: number): void {
  const { g } = HR
  const hand = g?.players[0].hand
  if (HR.mode !== "human" || !g || !hand?.[index]) return
  const [a] = hand[index]
  HR.blocked = ""
  if (HR.sel.includes(index)) HR.sel = HR.sel.filter(i => i !== index)
  else {
    HR.sel = HR.sel.filter(i => hand[i][0] === a)
    if (HR.sel.length < g.maxMore(a)) HR.sel.push(index)
    else HR.blocked = hrt("hint_blocked", { m: g.maxMore(a), a: hrAn(a), t: g.play.length })
  }
  if (HR.blocked) SFX.miss()
  else SFX.tick()
  hrRefresh()
}

export function hrPlaySelected(): void {
  const { g } = HR
  const cards = g ? selectedCards(g) : []
  if (!g?.playOk(cards)) return
  change(HR, { sel: [], blocked: "" })
  hrDoPlay(g.players[0], cards)
}

function putBack(): void {
  change(HR, { sel: [], blocked: "" })
  hrRefresh()
}

export function hrWire(): void {
  watchTrack()
  onPress($("hrPlay"), hrPlaySelected)
  onPress($("hrBack"), putBack)
  wireResult("hrResult", "hrPlay", hrShowResult)
  for (const [id, field, act] of [
    ["hrHand", "i", hrSelectCard],
    ["hrAnimals", "animal", hrShowAnimal],
    ["hrPlayers", "seat", hrShowHistory],
  ] as const)
    onClick(id, event => {
      const value = (event.target as Element).closest("button")?.dataset[field]
      if (value) act(Number(value))
    })
  onKeys("hrgame", ({ key }) => {
    if (HR.mode !== "human") return false
    if (key === "Enter" || key === " ") hrPlaySelected()
    else if (key === "Escape") putBack()
    else if (/^[1-6]$/.test(key)) hrSelectCard(Number(key) - 1)
    else return false
    return true
  })
}
