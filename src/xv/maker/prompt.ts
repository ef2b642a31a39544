import { element, html } from "../../kit/markup.ts"
import { change } from "../../kit/records.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { fillChips } from "../../shell/widgets.ts"
import { xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { box, button, heading, textField } from "./widgets.ts"

/* A text to paste into a picture-making service. Those follow English best, so it is English in every menu. */

export const XVM_AI_FORMATS = [
  ["portrait", "1024x1536", "portrait, 2:3"],
  ["landscape", "1536x1024", "landscape, 3:2"],
  ["square", "1024x1024", "square, 1:1"],
] as const

export const XVM_AI_STYLES = [
  ["watercolor", "soft watercolour illustration with gentle colours and a visible paper texture"],
  ["crayon", "hand-drawn wax crayon and colour pencil drawing, a naive children's drawing look"],
  ["cartoon", "bright cartoon style with clean outlines and flat colours"],
  ["storybook", "classic storybook illustration, warm and cosy, painted in gouache"],
  ["paper", "cut-paper collage with layered coloured paper shapes and soft shadows"],
  ["threed", "cute 3D animated film style with soft lighting and rounded shapes"],
  [
    "lineart",
    "black and white line drawing for colouring in: thick clean outlines, no shading, no grey, white background",
  ],
  ["pastel", "soft pastel chalk drawing, dreamy and calm colours"],
  ["photo", "photo-like picture with natural light, realistic but friendly"],
] as const

const format = () => XVM_AI_FORMATS.find(([id]) => id === S.xv.ai_format) ?? XVM_AI_FORMATS[0]

const style = () => XVM_AI_STYLES.find(([id]) => id === S.xv.ai_style) ?? XVM_AI_STYLES[3]

export function xvmAiPrompt(): string {
  const [, size, shape] = format()
  const about = S.xv.ai_about.trim()
  return [
    "I am making a picture book for small children and need one illustration for every page.",
    "",
    `Picture format: exactly ${size.replace("x", " x ")} pixels (${shape}). Every picture must have this same size and shape.`,
    `Style: ${style()[1]}.`,
    "",
    "Rules for every picture:",
    "- Do not put any text, letters, numbers or speech bubbles in the picture.",
    "- Keep the characters looking exactly the same in every picture (same face, clothes, colours and proportions).",
    "- One clear, simple scene per picture, friendly colours, nothing scary.",
    "- Fill the whole picture with no frame or border, and keep everything important at least 8 % away from the edges so nothing is cut off.",
    ...(about ? ["", `About the story and the characters: ${about}`] : []),
    "",
    'I will send the story one page at a time. For each page make ONE picture in this format and style and write nothing else. Now answer only "Ready" and wait for page 1.',
  ].join("\n")
}

/** Tells whether the text is on the clipboard. A web view may only have the older way. */
export async function xvmCopyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    const area = element<HTMLTextAreaElement>(html`<textarea readonly class="xvmunseen">${text}</textarea>`)
    document.body.append(area)
    try {
      area.select()
      return document.execCommand("copy")
    } catch {
      return false
    } finally {
      area.remove()
    }
  }
}

export function xvmAiSheet(): void {
  S.xv.ai_format ||= S.xv.make_shape === "square" ? "square" : "portrait"
  const [formats, styles, preview] = [box("chips"), box("chips"), box("xvmprompt")]
  const note = element(html`<p class="xvmmsg" role="status"></p>`)
  const { field, holder } = textField(xvt("ai.about"), 200, S.xv.ai_about, xvt("ai.placeholder"))
  const choose = (choice: Partial<typeof S.xv>) => {
    change(S.xv, choice)
    saveSettings()
    draw()
  }
  function draw(): void {
    const sizes = XVM_AI_FORMATS.map(
      ([id, size]) => [id, `${xvt(`ai.f.${id}`)} ${size.replace("x", "×")}`] as const,
    )
    const looks = XVM_AI_STYLES.map(([id]) => [id, xvt(`ai.s.${id}`)] as const)
    fillChips(formats, sizes, format()[0], ai_format => choose({ ai_format }))
    fillChips(styles, looks, style()[0], ai_style => choose({ ai_style }))
    preview.textContent = xvmAiPrompt()
    note.textContent = ""
  }
  field.addEventListener("input", () => choose({ ai_about: field.value }))
  const copy = button("bigbtn start", xvt("ai.copy"), async () => {
    note.textContent = xvt((await xvmCopyText(xvmAiPrompt())) ? "ai.copied" : "ai.copyfail")
    note.scrollIntoView({ block: "nearest" })
  })
  draw()
  xvOpenSheet(xvt("ai.title"), body => {
    const label = (key: string) => heading(xvt(key))
    xvParagraph(body, xvt("ai.intro"))
    body.append(label("ai.format"), formats, label("ai.style"), styles, label("ai.about"), holder)
    body.append(box("xvmlist", copy), note, label("ai.preview"), preview)
  })
}
