/*
 * Hands five lessons to ldLesson as the module loads: jump counting, times, sharing, tens and
 * ones, and the nine trick. Nothing is exported, so importing the module is what makes them exist.
 * Each builder picks its numbers, puts them in V, and returns steps that pair a text in three
 * languages with a scene and a caption. Two kinds of filling meet in the texts: ${...} is settled
 * while the builder runs, while {k} or {m:o} stays in the string and names a key of V. A number
 * used in both ways must therefore come from the same constant.
 */
import { times } from "../../kit/lists.ts"
import { ldLesson } from "../enter.ts"
import { ldStp } from "../kit.ts"
import { ldItems, ldRi, oneOf } from "../maths.ts"
import type { Scene } from "../model.ts"
import { LD_OBJ, russianForm } from "../words.ts"

/** The Russian word that goes with a number, from its forms for one, for two to four and for more. */
const form = (n: number, forms: string) => forms.split(" ")[russianForm(n)]

/**
 * Draws the hops from 0 to max in equal strides. max has to be a multiple of size, since max /
 * size is the number of hops and the token sits on max. jumps(5, 20, 5) gives four hops, 0 to 5, 5
 * to 10, 10 to 15 and 15 to 20, each labelled +5.
 */
const jumps = (size: number, max: number, lab: number): Scene<"line"> => ({
  k: "line",
  min: 0,
  max,
  lab,
  hops: times(max / size, i => [i * size, (i + 1) * size, `+${size}`]),
  tok: { n: max, e: "🦘" },
})

// This builder takes no argument and draws nothing at random, so a repeat shows the same three
// scenes. V is empty because the numbers are written out in the texts. Changing a stride means
// changing the text, the jumps call and the caption together.
ldLesson("skip", 3, "6-8", "🦘", "Räkna med hopp¦Counting in jumps¦Считаем прыжками", ["seq", 1], () => ({
  V: {},
  steps: [
    ldStp(
      "Man kan räkna med långa hopp, som en känguru. Först hoppar vi två steg i taget: 2, 4, 6, 8, 10.¦You can count in jumps, like a kangaroo. First we jump in twos: 2, 4, 6, 8, 10.¦Считать можно прыжками, как кенгуру. Сначала двойками: 2, 4, 6, 8, 10.",
      jumps(2, 10, 1),
      "2, 4, 6, 8, 10",
    ),
    ldStp(
      "Nu hoppar vi fem steg i taget: 5, 10, 15, 20. Varje hopp är som en hel hand med fem fingrar.¦Now we jump in fives: 5, 10, 15, 20. Each jump is like a whole hand with five fingers.¦Теперь пятёрками: 5, 10, 15, 20. Каждый прыжок — как целая рука, ведь на ней пять пальцев.",
      jumps(5, 20, 5),
      "5, 10, 15, 20",
    ),
    ldStp(
      "Och nu tio steg i taget: 10, 20, 30, 40, 50, 60, 70, 80, 90, 100!¦And now in tens: 10, 20, 30, 40, 50, 60, 70, 80, 90, 100!¦А теперь десятками: 10, 20, 30, 40, 50, 60, 70, 80, 90, 100!",
      jumps(10, 100, 10),
      "10, 20, 30 ... 100",
    ),
  ],
}))

ldLesson("times", 3, "6-9", "✖️", "Gånger¦Times¦Умножаем", ["tables", 2], first => {
  // k is the number of plates and m the number on each. Swapping them keeps the product but makes
  // the pictures contradict the words. The first showing is fixed at 3 plates of 4.
  const [k, m] = first ? [3, 4] : [ldRi(2, 5), ldRi(2, 5)]
  const o = first ? "cookie" : oneOf("cookie", "apple", "flower", "star", "ball")
  // Builds n plates of m things. The plate index goes into the prefix (p0_, p1_ and so on), so
  // things on different plates don't share one. n is separate from k because the steps build up
  // from one plate to the full k.
  const plates = (n: number): Scene<"share"> => ({
    k: "share",
    pile: [],
    plates: times(n, j => ldItems(`p${j}_`, LD_OBJ[o].e, m)),
  })
  // Repeats m once per plate: k = 3 and m = 4 give "4 + 4 + 4", which matches p = 12 in V.
  const sum = times(k, () => m).join(" + ")
  // Used only when k is above 2. With k = 2 the step for {k} plates already shows two plates, and
  // this one would say the same thing twice.
  const two = ldStp(
    "Nu är det två tallrikar, med lika många på varje.¦Now there are two plates, with the same number on each.¦Теперь тарелок две, и на обеих поровну.",
    plates(2),
    "{m} + {m}",
  )
  return {
    V: { o, k, m, p: k * m },
    steps: [
      ldStp(
        "Här är en tallrik med {m:o}.¦Here is one plate with {m:o}.¦Вот одна тарелка. На ней {m:o}.",
        plates(1),
        "{m}",
      ),
      ...(k > 2 ? [two] : []),
      ldStp(
        `Nu är det {k} tallrikar med {m:o} på varje. Vi lägger ihop: ${sum} = {p}.¦Now there are {k} plates with {m:o} on each. We add them up: ${sum} = {p}.¦Теперь у нас {k} ${form(k, "тарелка тарелки тарелок")}, и на каждой {m:o}. Сложим: ${sum} = {p}.`,
        plates(k),
        `${sum} = {p}`,
      ),
      ldStp(
        `Det går att skriva kortare: {k} gånger {m} är {p}. Gångertecknet betyder lika stora grupper, här {k} grupper med {m} i varje.¦There is a shorter way to write it: {k} times {m} is {p}. The times sign stands for equal groups, here {k} groups of {m}.¦Это можно записать короче: {k} ${form(k, "раз раза раз")} по {m} будет {p}. Знак умножения говорит, что мы берём одинаковые группы.`,
        plates(k),
        "{k} × {m} = {p}",
      ),
    ],
  }
})

ldLesson("share", 3, "6-9", "🍰", "Dela lika¦Sharing fairly¦Делим поровну", ["div", 3], first => {
  // The ranges are tied to the steps below. c stays within 2 to 4 because the Russian text has the
  // fixed form "друга", which fits just those numbers. per starts at 2 because one step shows two
  // finished passes, which needs at least 2 * c things.
  const [c, per] = first ? [3, 4] : [ldRi(2, 4), ldRi(2, 5)]
  const o = first ? "cookie" : oneOf("cookie", "apple", "star", "ball")
  // Made once and then only sliced and indexed, so a thing on a plate is the same object that lay
  // in the pile a step earlier. The total is a product, which is why the division leaves no
  // remainder.
  const things = ldItems("s", LD_OBJ[o].e, c * per)
  // Shows the state after a number of full rounds, one thing per friend in each. With c = 3 and 12
  // things, dealt(2) puts things 0 and 3 on the first plate, 1 and 4 on the second, 2 and 5 on the
  // third, and leaves 6 to 11 in the pile. passes must not exceed per, or the index runs past the
  // end of things.
  const dealt = (passes: number): Scene<"share"> => ({
    k: "share",
    pile: things.slice(passes * c),
    plates: times(c, plate => times(passes, pass => things[pass * c + plate])),
  })
  return {
    V: { o, c, per, T: c * per },
    steps: [
      ldStp(
        "Vi har {T:o} och {c} kompisar. Alla ska få lika många.¦We have {T:o} and {c} friends. Everyone should get the same number.¦У нас {T:o} и {c} друга. Всем должно достаться поровну.",
        dealt(0),
        "{T} ÷ {c} = ?",
      ),
      ldStp(
        "Vi delar rättvist: först får alla varsin, och sedan varsin till.¦We share fairly: first one for each friend, then one more for each.¦Делим честно: сначала каждому по одной штуке, потом ещё по одной.",
        dealt(2),
        "{T} ÷ {c} = ?",
      ),
      ldStp(
        "Så fortsätter vi tills det inte finns något kvar att dela ut.¦We keep going until there is nothing left to share.¦Так и раздаём, пока ничего не останется.",
        dealt(per),
        "{T} ÷ {c} = ?",
      ),
      ldStp(
        "Nu har var och en {per:o}. {T} delat med {c} är {per}!¦Now each friend has {per:o}. {T} divided by {c} is {per}!¦Теперь у каждого {per:o}. {T} разделить на {c} будет {per}!",
        dealt(per),
        "{T} ÷ {c} = {per}",
      ),
    ],
  }
})

ldLesson("place", 3, "6-8", "🧱", "Tiotal och ental¦Tens and ones¦Десятки и единицы", ["place", 2], first => {
  let n = 34
  // Redraws until the last digit isn't zero, so there is at least one single cube to talk about.
  // The lower bound of 21 keeps t at 2 or more, which the fixed plurals "stavar" and "rods" depend
  // on. o can still be 1, hence the singular choices in the texts.
  if (!first)
    do n = ldRi(21, 99)
    while (n % 10 === 0)
  // For 34 this gives t = 3 and o = 4, and t0 becomes 30, so the last step reads 30 + 4 = 34.
  const [t, o] = [Math.floor(n / 10), n % 10]
  return {
    V: { n, t, o, t0: 10 * t },
    steps: [
      ldStp(
        "Stora tal är byggda av tiotal och ental. En stav är ett tiotal. Den är gjord av 10 kuber.¦Big numbers are built from tens and ones. A rod is one ten. It is made of 10 cubes.¦Большие числа складываются из десятков и единиц. Столбик — это десяток. В нём 10 кубиков.",
        { k: "blocks", t: 1, o: 0, hl: "t" },
        "10",
      ),
      ldStp(
        "En ensam kub är ett ental.¦A single cube is a one.¦Один отдельный кубик — это единица.",
        { k: "blocks", t: 0, o: 1, hl: "o" },
        "1",
      ),
      ldStp(
        `Så här ser {n} ut: {t} stavar och {o} ${o > 1 ? "kuber" : "kub"}.¦This is what {n} looks like: {t} rods and {o} ${o > 1 ? "cubes" : "cube"}.¦Вот как выглядит число {n}: {t} ${form(t, "столбик столбика столбиков")} и {o} ${form(o, "кубик кубика кубиков")}.`,
        { k: "blocks", t, o },
        "{n}",
      ),
      ldStp(
        `{t} tiotal är {t0}, och {o} ental är {o}. {t0} plus {o} är {n}!¦{t} tens are {t0}, and {o} ${o > 1 ? "ones are" : "one is"} {o}. {t0} plus {o} is {n}!¦{t} ${form(t, "десяток десятка десятков")} — это {t0}, а {o} ${form(o, "единица единицы единиц")} — это {o}. {t0} плюс {o} будет {n}!`,
        { k: "blocks", t, o },
        "{t0} + {o} = {n}",
      ),
    ],
  }
})

// The trick rests on 9 × n = 10 × (n − 1) + (10 − n). Folding finger n leaves n − 1 fingers to its
// left and 10 − n to its right, which are the two digits of the answer. For n = 4 that is 3 and 6,
// so 36.
ldLesson("nine", 3, "7-9", "🖐️", "Nians knep¦The nine trick¦Хитрость с девяткой", ["tables", 3], first => {
  // From 2 to 9 there is at least one raised finger on both sides of the folded one, so neither
  // digit is zero.
  const n = first ? 4 : ldRi(2, 9)
  // Fingers are indexed from 0 while the text counts from 1, so finger n sits at index n − 1.
  const folded: Scene<"hands"> = { k: "hands", up: times(10, i => i !== n - 1), hl: [n - 1] }
  // Numbers the two sides separately, starting again at 1 after the folded finger. For n = 4 the
  // labels are 1, 2, 3, an empty one, then 1 to 6. The folded finger has to be tested first,
  // because i < n is true for it as well.
  const counted = { ...folded, nums: times(10, i => (i === n - 1 ? "" : String(i < n ? i + 1 : i + 1 - n))) }
  return {
    V: { n, n1: n - 1, r: 10 - n, p: 9 * n },
    steps: [
      ldStp(
        "Det finns ett fingerknep för nians tabell. Börja med att hålla upp alla tio fingrar.¦There is a finger trick for the nine times table. Start by holding up all ten fingers.¦Умножать на девять можно на пальцах. Сначала подними все десять пальцев.",
        { k: "hands", up: times(10, () => true) },
        "9 × {n}",
      ),
      ldStp(
        "Hur mycket är 9 gånger {n}? Räkna från vänster och fäll ner finger nummer {n}.¦What is 9 times {n}? Count from the left and fold down finger number {n}.¦Сколько будет 9 умножить на {n}? Считай слева и загни палец номер {n}.",
        folded,
        "9 × {n}",
      ),
      ldStp(
        "Fingrarna till vänster om det är tiotalen: {n1}. Fingrarna till höger är entalen: {r}.¦The fingers to its left are the tens: {n1}. The fingers to its right are the ones: {r}.¦Пальцы слева от него — это десятки: {n1}. Пальцы справа — это единицы: {r}.",
        counted,
        "{n1}   |   {r}",
      ),
      ldStp(
        "Sätt ihop siffrorna {n1} och {r}. 9 gånger {n} är {p}!¦Put the digits {n1} and {r} together. 9 times {n} is {p}!¦Поставь цифры {n1} и {r} рядом. 9 умножить на {n} будет {p}!",
        counted,
        "9 × {n} = {p}",
      ),
    ],
  }
})
