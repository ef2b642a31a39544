/*
 * Hands five lessons to ldLesson as the module loads: adding across ten, taking away, taking away
 * across ten, finding a difference by hopping, and doubling. Each builder uses a fixed example
 * when first is true and otherwise draws numbers inside limits that keep its story true. From
 * those numbers it derives the parts of the sum, and V and the scenes share the same constants, so
 * words and pictures agree. Later scenes are mostly earlier ones with marks or hops added.
 */
import { times } from "../../kit/lists.ts"
import { ldLesson } from "../enter.ts"
import { ldStp } from "../kit.ts"
import { ldItems, ldPick, ldPlus, ldRi, marked, oneOf, tenFrames, twoKids } from "../maths.ts"
import type { Scene, SceneThing } from "../model.ts"
import { LD_OBJ, LD_PAIRS } from "../words.ts"

// Fills the larger group up to ten with things from the smaller one, then adds what is left. With
// 7 + 8 the larger is 8, need is 2 and rest is 5, so the sum becomes 10 + 5 = 15.
ldLesson(
  "bridge10",
  2,
  "5-7",
  "🔟",
  "Gör en tia först¦Make a ten first¦Сначала до десяти",
  ["add", 2],
  first => {
    let [a, b] = [7, 8]
    // Redraws until the sum is at least 11. That leaves rest at 1 or more, so something stays
    // behind after the move. With both numbers at most 9, need is also at least 1, so there is
    // something to move.
    if (!first)
      do [a, b] = [ldRi(2, 9), ldRi(2, 9)]
      while (a + b < 11)
    const o = first ? "apple" : oneOf("apple", "flower", "ball", "star", "fish", "car")
    const [s, big] = [a + b, Math.max(a, b)]
    const [need, rest] = [10 - big, s - 10]
    const groups = [ldItems("a", LD_OBJ[o].e, a), ldItems("b", LD_OBJ[o].e2, b)]
    // The larger group is the one to be filled, and on a tie it is the first. The test must stay
    // the same as the one in frames, or the groups would change sides between steps.
    const [full, giving] = a >= b ? groups : [groups[1], groups[0]]
    // The smaller group has need + rest things, so cutting at rest leaves exactly need in moved.
    // For 7 + 8 the first five of the seven stay and the last two go.
    const [staying, moved] = [giving.slice(0, rest), giving.slice(rest)]
    // each frame stays on its owner's side
    const frames = (added: SceneThing[], left: SceneThing[]) =>
      a >= b ? tenFrames([...full, ...added], left) : tenFrames(left, [...full, ...added])
    const holes = times<SceneThing>(need, () => ({ c: "hl" }))
    // Shared by the last three steps, where the picture rests and only the words and the caption
    // move on.
    const done = frames(moved, staying)
    return {
      V: { o, a, b, s, big, need, rest, ...twoKids() },
      steps: [
        ldStp(
          "{p1} har {a:o} och {p2} har {b:o}. Hur många har de tillsammans?¦{p1} has {a:o} and {p2} has {b:o}. How many do they have altogether?¦У {p1g} {a:o}, а у {p2g} {b:o}. Сколько у них всего?",
          frames([], giving),
          ldPlus(a, b, "?"),
        ),
        ldStp(
          "Vi räknar inte en och en. Vi gör en hel tia först! I rutan med {big} fattas det {need:o}.¦We won't count one by one. We make a whole ten first! The frame with {big} needs {need} more to be full.¦Не будем считать по одному. Сначала соберём целый десяток! В рамку, где {big}, нужно добавить ещё {need}.",
          frames(holes, giving),
          ldPlus(big, need, 10),
        ),
        ldStp(
          "Vi flyttar över {need:o} från den andra rutan.¦We move {need:o} over from the other frame.¦Перенесём {need:o!} из другой рамки.",
          frames(marked(moved, "hl"), staying),
          ldPlus(big, need, 10),
        ),
        ldStp(
          "Nu är den ena rutan full: där är 10. I den andra finns {rest:o} kvar.¦Now one frame is full: it holds 10. The other frame still has {rest:o}.¦Теперь одна рамка полная: в ней 10. А в другой остаётся {rest:o}.",
          done,
          ldPlus(10, rest),
        ),
        ldStp(
          "10 och {rest} blir {s}. Alltså är {a} plus {b} lika med {s}!¦10 and {rest} make {s}. So {a} plus {b} is {s}!¦10 и {rest} — это {s}. Значит, {a} плюс {b} будет {s}!",
          done,
          ldPlus(a, b, s),
        ),
        ldStp(
          "Så här går knepet: se hur många som fattas till tio och flytta över dem. Lägg sedan ihop 10 och det som är kvar.¦Here is the trick: see how many are missing to make ten, and move them over. Then add 10 and what is left.¦Вот и вся хитрость: узнай, сколько не хватает до десяти, и перенеси столько. Потом сложи 10 и то, что осталось.",
          done,
          `${ldPlus(big, need, 10)},  ${ldPlus(10, rest, s)}`,
        ),
      ],
    }
  },
)

ldLesson("minus", 2, "4-7", "➖", "Ta bort¦Taking away¦Отнимаем", ["sub", 1], first => {
  // Object, eater, verb, mood and picture are taken from one entry, so they belong together.
  // Mixing fields from different entries could give a text that doesn't match its picture.
  const { o, eat, ate, hungry, pic } = first ? LD_PAIRS[0] : ldPick(LD_PAIRS)
  const t = first ? 9 : ldRi(4, 10)
  // From 1 to t − 1, so at least one thing is eaten and at least one is left to count.
  const k = first ? 2 : ldRi(1, t - 1)
  const items = ldItems("m", LD_OBJ[o].e, t)
  // Eaten things stay in the row and are only marked, so the row keeps its length t and the child
  // can see what was taken away. The later steps add nums to this same scene to count the rest.
  const eaten: Scene<"row"> = { k: "row", items: marked(items, "x", k), deco: pic }
  // {Eater} and {Hungry} in the texts are the capitalised uses of eater and hungry and have no
  // keys of their own here.
  return {
    V: { o, t, k, r: t - k, eater: eat, ate, hungry },
    steps: [
      ldStp("Titta, här finns {t:o}.¦Look, here are {t:o}.¦Смотри, здесь {t:o}.", { k: "row", items }, "{t}"),
      ldStp(
        "Här kommer {eater} och är {hungry}!¦Here comes {eater}, and it is {hungry}!¦А вот и {eater}. {Hungry}!",
        { k: "row", items, deco: pic },
        "{t}",
      ),
      ldStp("{Eater} {ate} {k:o!}.¦{Eater} {ate} {k:o}.¦{Eater} {ate} {k:o!}.", eaten, "{t} − {k}"),
      ldStp(
        "Hur många finns kvar? Vi räknar dem som inte är uppätna.¦How many are left? Let's count the ones that were not eaten.¦Сколько осталось? Посчитаем то, что не съедено.",
        { ...eaten, nums: true },
        "{t} − {k} = ?",
      ),
      ldStp(
        "Det finns {r:o} kvar. {t} minus {k} är {r}. Minus betyder att vi tar bort.¦That leaves {r:o}. {t} minus {k} is {r}. Minus means taking away.¦Остаётся {r:o}. {t} минус {k} будет {r}. Минус значит отнять.",
        { ...eaten, nums: true },
        "{t} − {k} = {r}",
      ),
    ],
  }
})

ldLesson(
  "minus10",
  2,
  "6-8",
  "🔻",
  "Ta bort förbi tian¦Taking away across ten¦Вычитаем через десяток",
  ["sub", 2],
  first => {
    let [t, k] = [13, 5]
    // Keeps only pairs where k is larger than the loose ones, so the subtraction really crosses
    // ten. 13 − 5 passes because 5 is more than 3, while 17 − 6 would be drawn again. An upper
    // bound of 18 for t still leaves k = 9 as a valid choice.
    if (!first)
      do [t, k] = [ldRi(12, 18), ldRi(3, 9)]
      while (k <= t - 10)
    const o = first ? "apple" : oneOf("apple", "flower", "ball", "star", "car", "cookie")
    const on = t - 10
    // What must still come off the full ten once the loose ones are gone. For 13 − 5, on is 3 and
    // rest is 2, so the answer is 10 − 2 = 8.
    const rest = k - on
    const [ten, ones] = [ldItems("t", LD_OBJ[o].e, 10), ldItems("o", LD_OBJ[o].e2, on)]
    // Two pictures from one recipe: the loose ones are crossed out in both, and the ten loses
    // nothing in half and rest in done. The count is passed even when it is 0, since the call
    // without a count is the one used to cross out the whole group.
    const [half, done] = [0, rest].map(gone => tenFrames(marked(ten, "x", gone), marked(ones, "x")))
    return {
      V: { o, t, k, on, rest, r: t - k },
      steps: [
        ldStp(
          "Här är {t:o}: en hel tia och {on} till. Vi ska ta bort {k}.¦Here are {t:o}: a whole ten and {on} more. We want to take away {k}.¦Здесь {t:o}: целый десяток и ещё {on}. Нам нужно отнять {k}.",
          tenFrames(ten, ones),
          "{t} − {k} = ?",
        ),
        ldStp(
          "Först tar vi bort de {on} som ligger i rutan som inte är full. Då är precis 10 kvar.¦First we take away the {on} in the frame that isn't full. That leaves exactly 10.¦Сначала уберём {on} из неполной рамки. Останется ровно 10.",
          half,
          "{t} − {on} = 10",
        ),
        ldStp(
          "Vi skulle ta bort {k}, och {on} är redan borta. Då måste vi ta bort {rest} till.¦We wanted to take away {k}, and {on} are gone already. So we must take away {rest} more.¦Всего нужно отнять {k}, а {on} мы уже убрали. Значит, надо убрать ещё {rest}.",
          half,
          "{k} − {on} = {rest}",
        ),
        ldStp(
          "Nu tar vi {rest} från tian. 10 minus {rest} är {r}.¦Now we take {rest} from the ten. 10 minus {rest} is {r}.¦Теперь уберём {rest} из десятка. 10 минус {rest} будет {r}.",
          done,
          "10 − {rest} = {r}",
        ),
        ldStp(
          "Det finns {r:o} kvar. Alltså är {t} minus {k} lika med {r}!¦That leaves {r:o}. So {t} minus {k} is {r}!¦Остаётся {r:o}. Значит, {t} минус {k} будет {r}!",
          done,
          "{t} − {k} = {r}",
        ),
      ],
    }
  },
)

ldLesson(
  "countup",
  2,
  "6-8",
  "🐸",
  "Hur långt är det?¦How far is it?¦Далеко ли прыгать?",
  ["sub", 2],
  first => {
    const d = first ? 4 : ldRi(2, 6)
    // The lower bound follows d, so a = b − d is at least 3, and b never passes the end of the
    // line at 20. d itself stays between 2 and 6, which is why the last text needs only two
    // Russian forms for the hops.
    const b = first ? 12 : ldRi(d + 3, 20)
    const a = b - d
    const before: Scene<"line"> = { k: "line", min: 0, max: 20, pts: [a, b], tok: { n: a, e: "🐸" } }
    // The same line with one hop per unit of the difference. For 12 − 8 the hops are 8 to 9, 9 to
    // 10, 10 to 11 and 11 to 12, and counting them gives 4. tok has to come after the spread, or
    // the frog would stay on a.
    const after: Scene<"line"> = {
      ...before,
      hops: times(d, i => [a + i, a + i + 1, "+1"]),
      tok: { n: b, e: "🐸" },
    }
    return {
      V: { a, b, d },
      steps: [
        ldStp(
          "Hur mycket är {b} minus {a}? Vi kan fråga så här: hur långt är det från {a} till {b}?¦What is {b} minus {a}? We can ask it like this: how far is it from {a} to {b}?¦Сколько будет {b} минус {a}? Можно спросить иначе: далеко ли от числа {a} до числа {b}?",
          before,
          "{b} − {a} = ?",
        ),
        ldStp(
          "Grodan börjar på {a} och hoppar ett steg i taget. Den stannar på {b}. Räkna hoppen!¦The frog starts at {a} and hops one step at a time. It stops on {b}. Count the hops!¦Лягушка начинает с числа {a} и прыгает на один шаг за раз. На числе {b} она останавливается. Посчитай прыжки!",
          after,
          "{b} − {a} = ?",
        ),
        ldStp(
          `Grodan gjorde {d} hopp. Alltså är {b} minus {a} lika med {d}!¦The frog made {d} hops. So {b} minus {a} is {d}!¦Лягушка сделала {d} ${d < 5 ? "прыжка" : "прыжков"}. Значит, {b} минус {a} будет {d}!`,
          after,
          "{b} − {a} = {d}",
        ),
      ],
    }
  },
)

ldLesson("doubles", 2, "5-7", "👯", "Dubbelt¦Doubles¦Удваиваем", ["half", 1], first => {
  // At most 9, so each half fits a ten-frame of its own and the two equal frames make the doubling
  // visible.
  const n = first ? 4 : ldRi(2, 9)
  const o = first ? "apple" : oneOf("apple", "star", "ball", "flower", "car")
  // Both halves have n things but different prefixes and pictures, so they remain two groups side
  // by side. The closing step on halves can then reuse the same scene and read it backwards: 4 + 4
  // = 8, so half of 8 is 4.
  const [left, right] = [ldItems("l", LD_OBJ[o].e, n), ldItems("r", LD_OBJ[o].e2, n)]
  return {
    V: { o, n, s: 2 * n },
    steps: [
      ldStp(
        "Dubbelt betyder lika många två gånger. Här är {n:o}.¦Double means the same amount twice. Here are {n:o}.¦Удвоить — значит взять столько же два раза. Здесь {n:o}.",
        tenFrames(left),
        "{n}",
      ),
      ldStp(
        "Och här kommer {n:o} till. Nu är det dubbelt så många!¦And here come another {n:o}. That makes double!¦А вот ещё {n:o}. Теперь их вдвое больше!",
        tenFrames(left, marked(right, "new")),
        "{n} + {n} = ?",
      ),
      ldStp(
        "{n} plus {n} är {s}. Dubbelt så mycket som {n} är alltså {s}.¦{n} plus {n} is {s}. So double {n} is {s}.¦{n} плюс {n} будет {s}. Значит, если удвоить {n}, получится {s}.",
        tenFrames(left, right),
        "{n} + {n} = {s}",
      ),
      ldStp(
        "Hälften är tvärtom: vi delar i två lika stora delar. Hälften av {s} är {n}.¦Half is the other way round: we split into two equal parts. Half of {s} is {n}.¦Половина — это наоборот: делим на две равные части. Половина числа {s} — это {n}.",
        tenFrames(left, right),
        "{s} ÷ 2 = {n}",
      ),
    ],
  }
})
