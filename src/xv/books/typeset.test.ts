import { expect, test } from "vitest"
import { typeset } from "./typeset.mjs"

test.each([
  [
    "– Var bor den? frågar Grodan. – Högt uppe, säger Musen.",
    "– Var bor den? frågar Grodan.|– Högt uppe, säger Musen.",
  ],
  ["Allt är mörkt. – Var är du?", "Allt är mörkt.|– Var är du?"],
  ["— Стой! — кричит Лиса. — Вот он!", "— Стой! — кричит Лиса. — Вот он!"],
  [
    "— Где она? — спрашивает Лиса. — Тут! — говорит Мышка.",
    "— Где она? — спрашивает Лиса.|— Тут! — говорит Мышка.",
  ],
])("a reply begins a line where the speaker changes: %s", (text, lines) => {
  const set = typeset(text)
  expect(set.replace(/\u2060?\u00a0/g, " ")).toBe(lines.replaceAll("|", "\n"))
  // a dash that opens a reply keeps to the word after it, a Russian one inside a reply to the one before it
  expect(set).not.toMatch(/(?:^|\n)[–—] |– | —/)
})
