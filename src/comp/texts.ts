/*
 * Holds the words of the component screens in three languages. compT reads S.ui at the moment of
 * the call, so a render after a change of language gets the new words, while the tile in index.ts
 * takes its titles straight from the table.
 */
import { textOf } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"

export const COMP_TEXT = {
  sv: {
    title: "Komponenter",
    pick: "Vilket spel?",
    total: "Totalt",
    sort: "Sortera efter",
    def: "Standard",
    other: "Övrigt",
    guess: "gissning",
    missing: "Ingen lista för det här spelet.",
  },
  en: {
    title: "Components",
    pick: "Which game?",
    total: "Total",
    sort: "Sort by",
    def: "Default",
    other: "Other",
    guess: "guess",
    missing: "No list for this game.",
  },
  ru: {
    title: "Компоненты",
    pick: "Какая игра?",
    total: "Всего",
    sort: "Сортировать по",
    def: "По умолчанию",
    other: "Прочее",
    guess: "примерно",
    missing: "Для этой игры нет списка.",
  },
}

/**
 * The English block sets the allowed keys; a new text must be added there too, or its key won't
 * compile.
 */
export const compT = (key: keyof typeof COMP_TEXT.en): string => textOf(COMP_TEXT, S.ui, key)
