import { html } from "../kit/markup.ts"
import { between, eachOf, isRecord } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { MM_LIMITS } from "./defaults.ts"
import { mmHistHtml, mmScrollActive, mmSecretHtml } from "./draw.ts"
import { type MmGuess, mmConsistent, mmEvaluate, mmRemaining } from "./rules.ts"
import { mmCodeText, mmt } from "./texts.ts"

export interface MmReplay {
  len: number
  colors: number
  tries?: number
  nums?: boolean
  secret: number[]
  guesses: number[][]
  over?: boolean
}

function isReplay(data: unknown): data is MmReplay {
  if (!isRecord(data) || !between(...MM_LIMITS.len)(data.len) || !between(...MM_LIMITS.colors)(data.colors))
    return false
  const isCode = eachOf(between(0, Number(data.colors) - 1), Number(data.len))
  const isCount = between(0, MM_LIMITS.tries[1])
  return (
    isCode(data.secret) &&
    eachOf(isCode)(data.guesses) &&
    isCount((data.guesses as []).length) &&
    isCount(data.tries ?? 0)
  )
}

const answered = ({ secret, guesses }: MmReplay): MmGuess[] =>
  guesses.map(guess => ({ guess, fb: mmEvaluate(secret, guess) }))

/** Whether a guess could have been the code, and else the first answer that ruled it out. */
function remarkOn(guess: number[], earlier: MmGuess[]): Caption {
  if (!earlier.length) return { text: "", kind: "" }
  const at = earlier.findIndex(record => !mmConsistent(guess, [record]))
  if (at < 0) return { text: mmt("mm_rp_good"), kind: "memory" }
  const [b, w] = earlier[at].fb
  const [b2, w2] = mmEvaluate(guess, earlier[at].guess)
  return { text: mmt("mm_rp_bad", { k: at + 1, b, w, b2, w2 }), kind: "tip" }
}

export function mmReplayCaption(data: MmReplay, n: number, counts: number[] | null): Caption {
  if (!n) return { text: mmt("mm_rp_start"), kind: "" }
  const records = answered(data)
  const {
    guess,
    fb: [b, w],
  } = records[n - 1]
  const answer = mmt("mm_rp_guess", { n, b, w })
  if (b === data.len) return { text: `${answer} ${mmt("mm_rp_win", { n })}`, kind: "memory" }
  const { text, kind } = remarkOn(guess, records.slice(0, n - 1))
  const clauses = [
    answer,
    text,
    b + w === 0 && mmt("mm_rp_none"),
    // that only one code is left is news but once
    counts && (counts[n] > 1 || counts[n - 1] > 1) && mmt("mm_rp_left", { n: counts[n] }),
    data.over && n === records.length && mmt("mm_rp_lose", { code: mmCodeText(data.secret) }),
  ]
  return { text: clauses.filter(Boolean).join(" "), kind }
}

export function mmReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isReplay(data)) return null
  const { len, colors, secret } = data
  const nums = data.nums === true
  const records = answered(data)
  const rows = Math.max(data.tries ?? 0, records.length)
  let counts: number[] | null = null
  return framePlayer(mmt("mm_title"), "mmboard mmstatic", [null, ...records], (box, _, n) => {
    counts ??= mmRemaining(len, colors, records)
    redraw(box, [
      html`<div class="mmsecret">${mmSecretHtml(len, secret, true, nums)}</div>`,
      html`<div class="mmhist scrolls" tabindex="0" style="--rows:${rows}">${mmHistHtml(len, rows, records.slice(0, n), n, nums)}</div>`,
    ])
    const history = box.lastElementChild as HTMLElement
    if (n < rows) mmScrollActive(history)
    else history.scrollTop = history.scrollHeight
    return mmReplayCaption(data, n, counts)
  })
}
