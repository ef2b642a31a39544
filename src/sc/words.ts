import animals from "./banks/animals.txt?raw"
import names from "./banks/names.txt?raw"

/** The things that `count` shows. */
export const SC_COUNTERS = "🍎 ⭐ 🐟 🎈 🌸 🚗 🐶 🍪 ⚽ 🐞 🦆 🍓 🔔 ❤️ 🌳 🐱 🍌 🎁".split(" ")

/** Things of word problems, in the form that follows a number. */
export const SC_OBJ = [
  "äpplen¦apples¦яблок",
  "kulor¦marbles¦шариков",
  "klistermärken¦stickers¦наклеек",
  "böcker¦books¦книг",
  "pennor¦pencils¦карандашей",
]

export const SC_NAMES = names.trim().split("\n")

export const SC_PICWORDS = (
  "🐱 katt,🐶 hund,☀️ sol,🚗 bil,🏠 hus,🐮 ko,🐟 fisk,🍎 äpple,🍌 banan,🌳 träd,🌸 blomma,📖 bok,⚽ boll,🌙 måne," +
  "⭐ stjärna,🐴 häst,🐷 gris,🐭 mus,🐦 fågel,🍞 bröd,🥛 mjölk,🎂 tårta,🚲 cykel,🚂 tåg,🚌 buss,🐘 elefant,🦁 lejon," +
  "🐸 groda,🐰 kanin,🐻 björn,🍓 jordgubbe,🥕 morot,✏️ penna,🔑 nyckel,👟 sko,👕 tröja,🎈 ballong,🎁 present,❄️ snö," +
  "🔥 eld,🍦 glass,🐢 sköldpadda,🦋 fjäril,🐝 bi,🍄 svamp,🌈 regnbåge,🛏️ säng,🎹 piano,🦉 uggla,🦒 giraff,🐧 pingvin"
).split(",")

export type WordClass = "N" | "V" | "A" | "P" | "R" | "D" | "C"

export const SC_CLASSES: Record<WordClass, string> = {
  N: "substantiv¦noun¦существительное",
  V: "verb¦verb¦глагол",
  A: "adjektiv¦adjective¦прилагательное",
  P: "pronomen¦pronoun¦местоимение",
  R: "preposition¦preposition¦предлог",
  D: "adverb¦adverb¦наречие",
  C: "konjunktion¦conjunction¦союз",
}

/** Words that belong to one class only, so that no right answer is marked wrong. Prepositions may be adverbs too. */
export const SC_WORDS: Record<WordClass, string> = {
  N: "katt bord glädje skola regn lampa hund tid vän stol hus flicka pojke bok sol cykel äpple träd bil gata",
  V: "springer äter sover leker skriver läser hoppar simmar tänker ritar går kommer gör ser hör tar ger bor kastar målar",
  A: "stor grön snabb glad kall mjuk gammal varm rolig tung liten fin söt snäll tjock lång ny blå svart mörk",
  P: "jag hon vi de den mig dig han ni du hans",
  R: "på under i bakom till mot mellan över genom hos från",
  D: "ofta gärna aldrig här nu alltid snart igen även redan kanske nästan",
  C: "och men eller att eftersom samt medan fastän",
}

export type AnimalGroup = "M" | "B" | "F" | "R" | "A" | "I" | "S"

export const SC_GROUPS: Record<AnimalGroup, string> = {
  M: "däggdjur¦mammal¦млекопитающее",
  B: "fågel¦bird¦птица",
  F: "fisk¦fish¦рыба",
  R: "kräldjur¦reptile¦пресмыкающееся",
  A: "groddjur¦amphibian¦земноводное",
  I: "insekt¦insect¦насекомое",
  S: "spindeldjur¦arachnid¦паукообразное",
}

/** One animal a line: its first school year, its emoji and Swedish name, and the key of its group. */
export const SC_ANIMALS = animals

export const SC_ALPHABET = [..."ABCDEFGHIJKLMNOPQRSTUVWXYZÅÄÖ"]
export const SC_VOWELS = [..."AEIOUYÅÄÖ"]

/** Days and months are Swedish in every menu language: their questions teach the words. */
export const SC_DAYS = "måndag tisdag onsdag torsdag fredag lördag söndag".split(" ")
export const SC_MONTHS =
  "januari februari mars april maj juni juli augusti september oktober november december".split(" ")
