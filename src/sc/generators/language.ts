import { scPick, scRand, scRi, scShuffle } from "../chance.ts"
import { type Question, scChoices } from "../question.ts"
import { scL } from "../texts.ts"
import {
  type AnimalGroup,
  SC_ALPHABET,
  SC_ANIMALS,
  SC_CLASSES,
  SC_DAYS,
  SC_GROUPS,
  SC_MONTHS,
  SC_PICWORDS,
  SC_VOWELS,
  SC_WORDS,
  type WordClass,
} from "../words.ts"
import { chosen, type Generator, prompt, typed } from "./tools.ts"

/** The answer among three others of its list, any of which will do. */
const among = (answer: string, list: readonly string[], key: string, text: string, big?: string): Question =>
  chosen(answer, scChoices(answer, scShuffle(list.filter(other => other !== answer))), key, { text, big })

const pictured = (): [string, string] => scPick(SC_PICWORDS).split(" ") as [string, string]
const firstLetter = (word: string): string => word.charAt(0).toUpperCase()

const alpha: Generator = year => {
  const i = scRi(1, (year === 1 ? 10 : 29) - 2)
  const kind = scRi(0, 4)
  const pool = year === 1 ? SC_ALPHABET.slice(0, 12) : SC_ALPHABET
  const [before, letter, after] = SC_ALPHABET.slice(i - 1, i + 2)
  if (kind === 0) {
    const text =
      "Vilken bokstav kommer efter den här?¦Which letter comes after this one?¦Какая буква идёт после этой?"
    return among(after, pool, `an${i}`, prompt(text), letter)
  }
  if (kind === 1) {
    const text =
      "Vilken bokstav kommer före den här?¦Which letter comes before this one?¦Какая буква идёт перед этой?"
    return among(before, pool, `ap${i}`, prompt(text), letter)
  }
  if (kind === 2) {
    const text = "Vilken bokstav saknas?¦Which letter is missing?¦Какой буквы не хватает?"
    return among(letter, pool, `am${i}`, prompt(text), `${before}  ?  ${after}`)
  }
  const [emoji, word] = pictured()
  if (kind === 3) {
    const text =
      "Vilken bokstav börjar ”{0}” på?¦Which letter does the Swedish word “{0}” start with?¦" +
      "С какой буквы начинается шведское слово «{0}»?"
    return among(firstLetter(word), SC_ALPHABET, `af${word}`, prompt(text, word), emoji)
  }
  const text =
    "Vilket ord börjar på den här bokstaven?¦Which Swedish word starts with this letter?¦" +
    "Какое шведское слово начинается с этой буквы?"
  const others = SC_PICWORDS.map(entry => entry.split(" ")[1]).filter(
    other => firstLetter(other) !== firstLetter(word),
  )
  return among(word, others, `aw${word}`, prompt(text), firstLetter(word))
}

const vowel: Generator = year => {
  const letter = scPick(year === 1 ? SC_ALPHABET.filter(one => one !== "W") : SC_ALPHABET)
  const choices = ["vokal¦vowel¦гласная", "konsonant¦consonant¦согласная"].map(scL)
  return chosen(choices[SC_VOWELS.includes(letter) ? 0 : 1], choices, `v${letter}`, {
    text: prompt(
      "Är bokstaven en vokal eller en konsonant?¦Is the letter a vowel or a consonant?¦" +
        "Это гласная или согласная буква?",
    ),
    big: `${letter} ${letter.toLowerCase()}`,
  })
}

const COUNTED: [string, number][] = [
  ["Hur många dagar har en vecka?¦How many days are there in a week?¦Сколько дней в неделе?", 7],
  ["Hur många månader har ett år?¦How many months are there in a year?¦Сколько месяцев в году?", 12],
  [
    "Hur många dagar har februari ett vanligt år?¦How many days does February have in a normal year?¦" +
      "Сколько дней в феврале в обычном году?",
    28,
  ],
  [
    "Hur många dagar har ett vanligt år?¦How many days does a normal year have?¦Сколько дней в обычном году?",
    365,
  ],
  ["Hur många dagar har juni?¦How many days does June have?¦Сколько дней в июне?", 30],
]

const days: Generator = year => {
  const kind = scRi(0, [3, 5, 6][Math.min(year, 3) - 1])
  const i = scRi(0, 6)
  const j = scRi(0, 11)
  const day = (n: number) => SC_DAYS[(n + 7) % 7]
  const month = (n: number) => SC_MONTHS[(n + 12) % 12]
  switch (kind) {
    case 0: {
      const text = "Vilken dag kommer efter {0}?¦Which day comes after {0}?¦Какой день идёт после «{0}»?"
      return among(day(i + 1), SC_DAYS, `da${i}`, prompt(text, day(i)))
    }
    case 1: {
      const text = "Vilken dag kommer före {0}?¦Which day comes before {0}?¦Какой день идёт перед «{0}»?"
      return among(day(i - 1), SC_DAYS, `db${i}`, prompt(text, day(i)))
    }
    case 2: {
      const text = "Vilken månad kommer efter {0}?¦Which month comes after {0}?¦Какой месяц идёт после «{0}»?"
      return among(month(j + 1), SC_MONTHS, `ma${j}`, prompt(text, month(j)))
    }
    case 3: {
      const text = "Vilken månad kommer före {0}?¦Which month comes before {0}?¦Какой месяц идёт перед «{0}»?"
      return among(month(j - 1), SC_MONTHS, `mb${j}`, prompt(text, month(j)))
    }
    case 4: {
      const text =
        "Vilken månad är nummer {0} på året?¦Which month is number {0} of the year?¦Какой месяц в году под номером {0}?"
      return among(month(j), SC_MONTHS, `mn${j}`, prompt(text, j + 1))
    }
    case 5: {
      const [text, answer] = scPick(COUNTED)
      return typed(answer, `dq${answer}`, { text: prompt(text) })
    }
    default: {
      const today = scRi(0, 4)
      const text =
        "Idag är det {0}. Vilken dag är det om två dagar?¦Today is {0}. Which day is it in two days?¦" +
        "Сегодня «{0}». Какой день будет через два дня?"
      return among(day(today + 2), SC_DAYS, `d2${today}`, prompt(text, day(today)))
    }
  }
}

const wordclass: Generator = year => {
  const keys = (year <= 4 ? ["N", "V", "A"] : Object.keys(SC_CLASSES)) as WordClass[]
  const wordOf = (key: WordClass) => scPick(SC_WORDS[key].split(" "))
  const key = scPick(keys)
  const word = wordOf(key)
  const name = scL(SC_CLASSES[key])
  // "över" and other prepositions are adverbs too, so neither is a wrong answer beside the other
  const others = keys.filter(other => other !== key && !["RD", "DR"].includes(key + other))
  if (scRand() < 0.4)
    return chosen(word, scChoices(word, scShuffle(others).slice(0, 3).map(wordOf)), `wcx${key}${word}`, {
      text: prompt("Vilket ord är {0}?¦Which word is the {0}?¦Какое слово — {0}?", name),
    })
  return among(
    name,
    others.map(other => scL(SC_CLASSES[other])),
    `wc${word}`,
    prompt(
      "Vilken ordklass hör ordet ”{0}” till?¦Which word class is the word “{0}”?¦Какой частью речи является слово «{0}»?",
      word,
    ),
  )
}

const ANIMALS = SC_ANIMALS.trim()
  .split("\n")
  .map(line => {
    const [first, animal, group] = line.split("|")
    return { first: Number(first), animal, group: group as AnimalGroup }
  })

const animals: Generator = year => {
  const all = ANIMALS.filter(({ first }) => first <= year)
  const near = all.filter(({ first }) => first >= year - 2)
  const { animal, group } = scPick(near.length < 8 ? all : near)
  const groups = (year <= 2 ? "MBFI" : year <= 4 ? "MBFIRA" : "MBFIRAS").split("") as AnimalGroup[]
  const [emoji, name] = animal.split(" ")
  return among(
    scL(SC_GROUPS[group]),
    groups.map(key => scL(SC_GROUPS[key])),
    `an${animal}`,
    prompt(
      "Vilken djurgrupp hör ”{0}” till?¦Which animal group does “{0}” belong to?¦К какой группе относится «{0}»?",
      name,
    ),
    emoji,
  )
}

export const LANGUAGE: Record<string, Generator> = { alpha, vowel, days, wordclass, animals }
