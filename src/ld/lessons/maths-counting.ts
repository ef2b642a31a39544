/*
 * Hands three beginner lessons to ldLesson as the module loads: counting objects, counting on
 * fingers, and adding two groups. The totals stay within ten, so they fit a ten-frame or two
 * hands. The object and addition lessons use a fixed example when first is true and draw new
 * numbers otherwise, while the finger lesson is the same on each run. Within a lesson the steps
 * reuse the same items, so that just the marking, numbering or caption changes from one step to
 * the next.
 */
import { times } from "../../kit/lists.ts"
import { ldLesson } from "../enter.ts"
import { ldStp } from "../kit.ts"
import {
  ldCountLabels,
  ldHandsUp,
  ldItems,
  ldOne,
  ldPlus,
  ldRi,
  marked,
  tenFrames,
  twoKids,
} from "../maths.ts"
import type { Scene } from "../model.ts"
import { LD_OBJ } from "../words.ts"

ldLesson(
  "count",
  1,
  "3-5",
  "👆",
  "Räkna och peka¦Count and point¦Считаем и показываем",
  ["count", 1],
  first => {
    const o = first ? "apple" : ldOne()
    // The two ranges don't overlap, so the second group is larger, as the third text says. n2 is
    // above 5, so the frame fills its first row and goes on to the second, and it is no more than
    // 10, so one frame holds it.
    const [n1, n2] = first ? [4, 8] : [ldRi(3, 6), ldRi(7, 10)]
    // Both groups are built from the same object o and share the prefix "c". Each is then used in
    // two steps, first to be tapped and then to show the total.
    const [few, many] = [n1, n2].map(n => ldItems("c", LD_OBJ[o].e, n))
    return {
      V: { o, n1, n2 },
      steps: [
        ldStp(
          "Här är {n1:o}. Räkna med mig! Peka på en sak i taget och säg ett tal för varje.¦Here are {n1:o}. Count with me! Point at them one by one and say one number for each.¦Здесь {n1:o}. Считай со мной! Показывай на каждый предмет и называй одно число.",
          { k: "row", items: few, tap: true },
        ),
        ldStp(
          "Det är {n1} stycken! Det sista talet du säger talar om hur många de är.¦There are {n1}! The last number you say tells you how many there are.¦Всего {n1}! Последнее число, которое ты называешь, и показывает, сколько их.",
          { k: "row", items: few, nums: true },
          "{n1}",
        ),
        ldStp(
          "Nu är de fler. Räkna på samma sätt: peka på en i taget och säg nästa tal.¦Now there are more. Count the same way: point at each one and say the next number.¦Теперь их больше. Считай так же: показывай по одному и называй следующее число.",
          { k: "row", items: many, tap: true },
        ),
        ldStp(
          "Det är {n2} stycken! I tiorutan fyller vi först en hel rad med fem. Sedan fortsätter vi på nästa rad.¦There are {n2}! In a ten-frame we first fill one whole row of five. Then we go on to the second row.¦Всего {n2}! В рамке на десять клеток мы сначала заполняем целый ряд из пяти. Потом переходим ко второму ряду.",
          tenFrames(many),
          "{n2}",
        ),
      ],
    }
  },
)

/**
 * Puts raised fingers and their number labels into one scene. The labels are worked out from the
 * same up list that is drawn, so the two can't drift apart. offset and skip go straight to
 * ldCountLabels, and their default of 0 gives the plain count. For counting on from five, hands(0,
 * 2, 5) raises just two fingers, to go with the caption 6, 7.
 */
function hands(left: number, right: number, offset = 0, skip = 0): Scene<"hands"> {
  const up = ldHandsUp(left, right)
  return { k: "hands", up, nums: ldCountLabels(up, offset, skip) }
}

// The numbers are literal in the texts, the hands calls and the captions, and V is empty, so an
// edit to one has to be made in all three. The order matters: five, three, ten and seven are shown
// before they are used in sums. The subtraction starts from hands(5, 2), the same seven as before,
// and ends on hands(4, 0): three fingers fewer, two from one hand and one from the other.
ldLesson(
  "fingers",
  1,
  "3-6",
  "✋",
  "Räkna på fingrarna¦Counting on your fingers¦Считаем на пальцах",
  ["add", 1],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Du har fem fingrar på varje hand. Räkna dem: ett, två, tre, fyra, fem!¦You have five fingers on each hand. Count them: one, two, three, four, five!¦На каждой руке у тебя пять пальцев. Посчитай: один, два, три, четыре, пять!",
        hands(0, 5),
        "5",
      ),
      ldStp(
        "Håll upp tre fingrar: ett, två, tre. Det sista talet talar om hur många de är.¦Hold up three fingers: one, two, three. The last number tells you how many there are.¦Подними три пальца: один, два, три. Последнее число показывает, сколько их.",
        hands(0, 3),
        "3",
      ),
      ldStp(
        "På båda händerna har du tio fingrar. Fem och fem blir tio!¦On both hands together you have ten fingers. Five and five make ten!¦На двух руках десять пальцев. Пять и пять — это десять!",
        hands(5, 5),
        "5 + 5 = 10",
      ),
      ldStp(
        "Så här visar du sju: en hel hand och två fingrar till.¦This is how you show seven: one whole hand and two more fingers.¦Вот как показать семь: целая рука и ещё два пальца.",
        hands(5, 2, 0, 5),
        "5 + 2 = 7",
      ),
      ldStp(
        "Hur mycket är 3 plus 2? Håll upp tre fingrar på ena handen och två på den andra.¦What is 3 plus 2? Hold up three fingers on one hand and two on the other.¦Сколько будет 3 плюс 2? Подними три пальца на одной руке и два на другой.",
        hands(3, 2),
        "3 + 2",
      ),
      ldStp(
        "Räkna alla fingrar som är uppe: ett, två, tre, fyra, fem. 3 plus 2 är 5!¦Count all the fingers that are up: one, two, three, four, five. 3 plus 2 is 5!¦Посчитай все поднятые пальцы: один, два, три, четыре, пять. 3 плюс 2 будет 5!",
        hands(3, 2),
        "3 + 2 = 5",
      ),
      ldStp(
        "Här är ett knep för 5 plus 2. Börja på det största talet, fem, och räkna två steg till: sex, sju!¦Here is a trick for 5 plus 2. Start at the bigger number, five, and count on two more: six, seven!¦Вот хитрость для примера 5 плюс 2. Начни с большего числа, с пяти, и досчитай ещё два: шесть, семь!",
        hands(0, 2, 5),
        "5 + 2: 6, 7",
      ),
      ldStp(
        "Hur mycket är 7 minus 3? Börja med att hålla upp sju fingrar.¦What is 7 minus 3? Start by holding up seven fingers.¦Сколько будет 7 минус 3? Сначала подними семь пальцев.",
        hands(5, 2, 0, 5),
        "7 − 3",
      ),
      ldStp(
        "Fäll ner tre fingrar. Nu är fyra kvar. 7 minus 3 är 4!¦Fold down three fingers. Four are still up. 7 minus 3 is 4!¦Загни три пальца. Осталось четыре. 7 минус 3 будет 4!",
        hands(4, 0),
        "7 − 3 = 4",
      ),
    ],
  }),
)

ldLesson("plus", 1, "4-6", "➕", "Lägga ihop¦Putting together¦Складываем вместе", ["add", 1], first => {
  const o = first ? "apple" : ldOne()
  const a = first ? 3 : ldRi(1, 6)
  // The upper bound depends on a, which is why a is drawn first. It keeps the sum at 10 or below:
  // a = 6 allows b up to 4, while a = 2 still stops at 6. Both are at least 1, so neither child is
  // left with nothing.
  const b = first ? 2 : ldRi(1, Math.min(6, 10 - a))
  const s = a + b
  // The first child's things come first, and the gap and the numbering rely on that order. The
  // second group uses the other picture, e2, so the groups can still be told apart once the gap is
  // gone.
  const items = [...ldItems("a", LD_OBJ[o].e, a), ...ldItems("b", LD_OBJ[o].e2, b)]
  // Spells out the count for the third step: s = 5 gives "1, 2, 3, 4, 5". It goes into the texts
  // at once, so it needs no key in V.
  const counting = times(s, i => i + 1).join(", ")
  // twoKids supplies the name keys the texts use, such as p1 and p1g. It is called once per build,
  // so the names hold through all the steps. It is spread last, so a key of the same name would
  // replace o, a, b or s. In the first step gap holds a − 1, the index of the last thing in the
  // first group: 2 when a is 3.
  return {
    V: { o, a, b, s, ...twoKids() },
    steps: [
      ldStp(
        "{p1} har {a:o} och {p2} har {b:o}.¦{p1} has {a:o} and {p2} has {b:o}.¦У {p1g} {a:o}, а у {p2g} {b:o}.",
        { k: "row", items, gap: [a - 1] },
        "{a} och {b}¦{a} and {b}¦{a} и {b}",
      ),
      ldStp(
        "Hur många har de tillsammans? Vi lägger ihop dem!¦How many do they have altogether? Let's put them together!¦Сколько у них всего? Давай сложим всё вместе!",
        { k: "row", items: marked(items, "hl") },
        ldPlus(a, b, "?"),
      ),
      ldStp(
        `Nu räknar vi alla: ${counting}.¦Now we count them all: ${counting}.¦Теперь посчитаем всё: ${counting}.`,
        { k: "row", items, nums: true },
        ldPlus(a, b, "?"),
      ),
      ldStp(
        "Tillsammans har de {s:o}. {a} plus {b} är {s}. Plus betyder att vi lägger ihop.¦Together they have {s:o}. {a} plus {b} is {s}. Plus means putting groups together.¦Вместе у них {s:o}. {a} плюс {b} будет {s}. Плюс значит сложить вместе.",
        { k: "row", items, nums: true },
        ldPlus(a, b, s),
      ),
    ],
  }
})
