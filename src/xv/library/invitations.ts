import { element, html } from "../../kit/markup.ts"
import { bigButton } from "../../shell/widgets.ts"
import { type BridgeAnswer, FEED, nativeHas, nativeJson, nativeTry, xvfCall } from "../native.ts"
import { inSight, openLate, tellResult, xvButtonRow, xvChipRow, xvOpenSheet } from "../sheet.ts"
import { asText } from "../slugs.ts"
import { xvt } from "../texts.ts"
import { rowsOf, shaped } from "./answers.ts"
import { changeListed, failed, failedPlainly, SHEETS, xvdrDate } from "./drop.ts"
import {
  type Action,
  addCard,
  addChips,
  addComingList,
  addMessage,
  askFirst,
  fillList,
  xvdrInput,
} from "./parts.ts"

/* The owner invites people to send books: family to the server ("w"), strangers into the Drive ("d"). */

/** `uses` and `exp` limit only older invitations; `rev` is switched off. */
const INVITATION = { kind: "w", id: "", name: "", uses: 0, used: 0, exp: 0, rev: false }

type Invitation = typeof INVITATION

/** The kinds of invitation that this build can make. */
export const xvdrDoors = () => shaped({ web: false, drive: false }, nativeJson("dropOwnerDoors"))

function invitationState({ rev, exp, uses, used }: Invitation): "rev" | "expired" | "full" | "active" {
  if (rev) return "rev"
  if (exp && exp < Date.now() / 1000) return "expired"
  return uses && used >= uses ? "full" : "active"
}

function noteOf(invitation: Invitation): string {
  const { uses, used, exp } = invitation
  const st = xvt(`drop.st.${invitationState(invitation)}`)
  if (uses || exp) return xvt("drop.inv.row.lim", { used, uses: uses || "∞", date: xvdrDate(exp) || "∞", st })
  return xvt("drop.inv.row", { used, st })
}

/** `note` stands below the invitations. */
export function xvdrInvites(note = ""): void {
  xvOpenSheet(xvt("drop.inv.title"), body => {
    addChips(body, ["drop.inv.new", xvdrNewInvite], ["drop.inbox.title", SHEETS.inbox])
    const { list, message } = addComingList(body)
    function draw({ invites, errors }: BridgeAnswer): string {
      for (const invitation of rowsOf(INVITATION, invites)) {
        const { kind, name } = invitation
        const [key, card] = ["drop.inv.revoke", { id: `${kind} ${invitation.id}`, title: name }]
        const call = ["dropOwnerRevoke", kind, invitation.id]
        const revoke: Action = [key, () => changeListed(card, key, message, call, xvdrInvites, failedPlainly)]
        const ask: Action = [key, () => askFirst(xvt("drop.inv.revokeask", { name }), revoke)]
        const active = invitationState(invitation) === "active"
        const title = `${kind === "d" ? "☁" : "🏠"} ${name}`
        addCard(list, { ...card, title }, noteOf(invitation), active && ask)
      }
      if (Array.isArray(errors) && errors.length)
        return xvt("drop.err", { why: errors.map(asText).join(" ") })
      return list.childElementCount ? note : xvt("drop.inv.none")
    }
    void fillList(message, FEED.ask("dropOwnerInvites"), draw, failedPlainly)
  })
}

/** When nothing else works, the text stays selected, to be copied by hand. */
async function copy(area: HTMLTextAreaElement): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(area.value)
    return true
  } catch {
    area.select()
    return document.execCommand("copy")
  }
}

function showInvitation(box: HTMLElement, name: string, code: string, message: HTMLElement): void {
  message.textContent = xvt("drop.inv.made", { name })
  const area = element<HTMLTextAreaElement>(
    html`<textarea class="xvletter" rows="6" readonly aria-label="${xvt("drop.inv.title")}"></textarea>`,
  )
  area.value = `${xvt("drop.inv.msg")}\n\n${code}`
  box.append(area)
  const buttons = xvButtonRow(
    box,
    bigButton(xvt("drop.inv.copy"), "", async () => {
      if (!(await copy(area))) return
      message.textContent = xvt("drop.inv.copied")
      message.scrollIntoView({ block: "nearest" })
    }),
  )
  if (nativeHas("dropShareText"))
    buttons.append(bigButton(xvt("drop.inv.share"), "", () => nativeTry("dropShareText", area.value)))
  buttons.lastElementChild!.classList.add("start")
  buttons.scrollIntoView({ block: "nearest" })
}

/** Nobody can read it again, so it is shown even when its own sheet has gone. */
const openInvitation = (name: string, code: string): void =>
  xvOpenSheet(xvt("drop.inv.new"), body => showInvitation(body, name, code, addMessage(body)))

export function xvdrNewInvite(): void {
  const { web, drive } = xvdrDoors()
  const kinds = [...(web ? ["w"] : []), ...(drive ? ["d"] : [])]
  let kind = kinds[0] ?? "w"
  let made = ""
  xvOpenSheet(xvt("drop.inv.new"), body => {
    const field = xvdrInput(body, xvt("drop.inv.name"))
    const asked = () => `${kind} ${field.value.trim()}`
    /** One invitation is enough for a person: what comes next is sending it. */
    const follow = () => {
      make.classList.toggle("hidden", asked() === made)
      box.querySelector(".bigbtn:last-child")?.classList.toggle("start", asked() === made)
    }
    field.addEventListener("input", follow)
    const offered = kinds.map(one => [one, xvt(`drop.kind.${one}`)] as const)
    xvChipRow(body, xvt("drop.inv.kind"), offered, kind, picked => {
      kind = picked
      follow()
    })
    const message = addMessage(body)
    const box = body.appendChild(document.createElement("div"))
    const make = bigButton(xvt("drop.inv.make"), "start", async () => {
      const name = field.value.trim()
      message.textContent = xvt(name ? "drop.checking" : "drop.inv.noname")
      if (!name) return
      make.disabled = true
      const now = asked()
      try {
        // no limit of books, no end date
        const code = asText((await xvfCall("dropOwnerInvite", [kind, name, 0, 0])).text)
        made = now
        box.replaceChildren()
        if (inSight(box)) showInvitation(box, name, code, message)
        else openLate(() => openInvitation(name, code))
      } catch (error) {
        tellResult(message, failed(error))
      }
      make.disabled = false
      follow()
    })
    message.before(xvButtonRow(body, make))
  })
}
