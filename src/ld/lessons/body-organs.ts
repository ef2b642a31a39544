/** The brain, the organs of the belly, and the noises they make. */
import { ldEmoji, ldSnd, ldStp, ldSub, ldSvgSc, ldSvgText, ldT, ldTile, ldTilesSc } from "../kit.ts"

/**
 * Built once, when the module loads, and used as the picture of the first step in body_brain. That
 * works because the drawing holds no ldT wording. The liver, kidneys and intestines drawings do
 * hold some, so they are functions, and their ldT calls run each time the lesson callback asks for
 * the picture. If a caption is added here, turn this into a function as well, or its ldT call will
 * run a single time at load. The x of 180 is half of the 360 units that the kidneys and intestines
 * drawings use as their width.
 */
const BRAIN = ldSvgSc(ldEmoji(180, 154, ":head-brain:", 155))

/**
 * SVG paints shapes in the order they are written, so the order here matters. The green ellipse
 * comes first, and the brown body then covers the part of it that overlaps, leaving the rest
 * showing below the edge. Written after the body, it would lie on top. The dark dividing line and
 * the light streak come later so that they stay visible, and both need fill="none", because an
 * open path is otherwise filled with black. The bulky end is on the left, as when facing someone,
 * while the lesson text speaks of the child's own right side.
 */
const liver = () =>
  ldSvgSc(`
    <ellipse cx="196" cy="139" rx="15" ry="22" transform="rotate(34 196 139)" fill="#5fb84a"/>
    <path d="M58 104C50 58 92 34 152 28C214 22 290 30 310 50C322 64 300 80 262 90C226 100 206 122 176 138C128 162 66 156 58 104Z" fill="#b0583a"/>
    <path d="M212 27Q206 64 222 104" fill="none" stroke="#8a3f27" stroke-width="4" stroke-linecap="round"/>
    <path d="M78 92Q84 58 130 48" fill="none" stroke="#d98a68" stroke-width="7" stroke-linecap="round"/>
    ${ldSvgText(180, 190, ldT("levern", "the liver", "печень"), 20)}`)

/**
 * Only one kidney is drawn by hand, and the second is the same markup flipped, so a change to the
 * shape or its colours reaches both and the pair stays symmetrical. The markup carries no id
 * attributes, which is what lets it appear twice in one SVG without clashes; keep it that way if a
 * gradient or clip path is ever added. The caption is made by ldT when the function runs, inside
 * the body_kidney callback.
 */
const kidneys = () => {
  // The outline is symmetrical about y = 100: the top at 50 answers the bottom at 150, and the
  // corner at y 81 answers the one at 119. Each S command takes its first control point by
  // reflecting the previous one, so at the far left the control (96, 76) becomes (96, 124) around
  // (96, 100). Moving one of those controls therefore bends the curve on both sides of the joint.
  // The notch is at x = 140 and faces right, towards the middle of the picture. The open highlight
  // stroke needs fill="none" to stay a line.
  const bean = `<path d="M132 50C108 50 96 76 96 100S108 150 132 150C156 150 168 132 156 119C150 113 140 110 140 100S150 87 156 81C168 68 156 50 132 50Z" fill="#b5495b"/>
    <path d="M109 92Q111 70 126 63" fill="none" stroke="#d97787" stroke-width="5" stroke-linecap="round"/>`
  // The matrix turns each x into 360 - x and leaves y alone, which mirrors the bean about x = 180.
  // The outer edge at 96 lands on 264 and the notch at 140 lands on 220, so the two notches face
  // each other across the middle. The highlight goes from x 109 to 251 and so stays on the outer
  // side of its kidney. The 360 has to stay twice the centre x, or the pair drifts off the caption
  // at 180. The caption stands outside the mirrored group, since its letters would otherwise read
  // backwards.
  return ldSvgSc(`${bean}<g transform="matrix(-1 0 0 1 360 0)">${bean}</g>
    ${ldSvgText(180, 186, ldT("två njurar", "two kidneys", "две почки"), 15)}`)
}

/**
 * Both tubes are thick open strokes that share the group's fill="none" and round ends. The large
 * intestine, 20 wide, frames the small one, 14 wide, which fits the lesson saying that the large
 * one is wider. The pale tube ends at (66, 140), on top of the dark left leg, which covers x 50 to
 * 70, so the two look joined; this needs the pale path to come second. The captions identify the
 * tubes as pale and dark, so new colours must still suit those words. The size is passed
 * explicitly, and the height of 240 leaves room for the lower caption at y 232.
 */
const intestines = () =>
  ldSvgSc(
    `<g fill="none" stroke-linecap="round" stroke-linejoin="round">
      <path d="M60 160V50Q60 32 80 30Q180 16 280 30Q300 32 300 50V134Q300 158 276 158H224Q202 158 202 176" stroke="#d9783f" stroke-width="20"/>
      <path d="M95 62Q175 46 250 58C278 62 278 84 250 84Q180 76 110 86C82 90 82 110 110 110Q180 102 250 110C278 112 278 136 250 136Q160 126 66 140" stroke="#fbd09a" stroke-width="14"/>
    </g>
    ${ldSvgText(180, 208, ldT("ljus: tunntarmen", "pale: the small intestine", "светлая: тонкая кишка"), 18, "#fbd09a")}
    ${ldSvgText(180, 232, ldT("mörk: tjocktarmen", "dark: the large intestine", "тёмная: толстая кишка"), 18, "#f0a070")}`,
    360,
    240,
  )

// Each text holds Swedish, English and Russian in that order, split by ¦, and ldTile takes its
// three labels in the same order, so a translation put in the wrong place shows up under the wrong
// language. The first argument of ldTilesSc is the number of tiles in a row. Numbers in the text
// are repeated in the pictures: one and a half kilograms as five big apples means about 300 grams
// each, and the tile draws five apples and says five in all three labels. Change the text, the
// emoji row and the labels together.
ldSub("body", "body_brain", "5-9", "🧠", "Hjärnan¦The brain¦Мозг", ["nat_body", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Hjärnan sitter inne i huvudet, där skallen skyddar den. Den är kroppens chef! Den styr allt du tänker, känner och gör.¦Your brain is inside your head, where the skull keeps it safe. It is the boss of your body! It is in charge of all you think, feel and do.¦Мозг находится в голове, под защитой черепа. Он в теле главный! Он управляет всем, что ты думаешь, чувствуешь и делаешь.",
      BRAIN,
    ),
    ldStp(
      "En vuxens hjärna väger ungefär ett och ett halvt kilo, som fem stora äpplen. Den är mjuk, nästan som gelé.¦A grown-up's brain weighs about one and a half kilograms, like five big apples. It is soft, almost like jelly.¦Мозг взрослого весит примерно полтора килограмма, как пять больших яблок. Он мягкий, почти как желе.",
      ldTilesSc(2, [
        ldTile("🧠", "hjärnan", "the brain", "мозг"),
        ldTile("🍎🍎🍎🍎🍎", "5 äpplen", "5 apples", "5 яблок"),
      ]),
    ),
    ldStp(
      "Nerverna är som tunna sladdar. De bär hjärnans meddelanden ut till händerna, fötterna och alla andra delar av kroppen.¦Nerves are like thin wires. They carry the brain's messages out to your hands, your feet and every other part of you.¦Нервы похожи на тонкие провода. По ним сообщения бегут от мозга к рукам, ногам и всем остальным частям тела.",
      ldTilesSc(3, [
        ldTile("🧠", "hjärnan", "brain", "мозг"),
        ldTile(":nerves:", "nerver", "nerves", "нервы"),
        ldTile("✋", "handen", "the hand", "рука"),
      ]),
    ),
    ldStp(
      "Hjärnan gör många saker på en gång: den ser, hör, minns och bestämmer. Den håller också igång hjärtat och andningen, även när du sover.¦Your brain does many jobs at once: it sees, hears, remembers and decides. It also keeps your heart and your breathing going, even while you sleep.¦Мозг делает много дел сразу: видит, слышит, помнит и решает. А ещё он следит за работой сердца и дыханием, даже когда ты спишь.",
      ldTilesSc(4, [
        ldTile("👀", "se", "see", "видеть"),
        ldTile("💭", "minnas", "remember", "помнить"),
        ldTile("🫀", "hjärtat", "heart", "сердце"),
        ldTile("😴", "sova", "sleep", "спать"),
      ]),
    ),
    ldStp(
      "Hjärnan lär sig hela livet och blir bättre när du övar. Sömn, mat och rörelse hjälper den. Skydda den med hjälm när du cyklar!¦Your brain learns all your life, and it gets better when you practise. Sleep, food and exercise help it. Protect it with a helmet when you ride a bike!¦Мозг учится всю жизнь и от тренировки работает всё лучше. Ему помогают сон, еда и движение. Береги его: садишься на велосипед — надевай шлем!",
      ldTilesSc(4, [
        ldTile("😴", "sömn", "sleep", "сон"),
        ldTile("🥦", "mat", "food", "еда"),
        ldTile("🏃", "rörelse", "exercise", "движение"),
        ldTile(":bike-helmet:", "hjälm", "helmet", "шлем"),
      ]),
    ),
  ],
}))

ldSub(
  "body",
  "body_stomach",
  "5-9",
  ":stomach:",
  "Magsäcken och rapar¦The stomach and burps¦Желудок и отрыжка",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Magsäcken är som en töjbar påse. När den är tom är den stor som en knuten näve. När du har ätit blir den större.¦Your stomach is like a stretchy bag. When it is empty, it is the size of a fist. After you eat, it gets bigger.¦Желудок похож на мешочек, который умеет растягиваться. Пустой он размером с кулак. А после еды становится больше.",
        ldTilesSc(2, [
          ldTile(
            "✊",
            "tom: som\u00A0en\u00A0näve",
            "empty: like\u00A0a\u00A0fist",
            "пустой: как\u00A0кулак",
          ),
          ldTile(":stomach-full:", "full: större", "full: bigger", "полный: больше"),
        ]),
      ),
      ldStp(
        "Magsäckens väggar knådar ihop maten med sur magsaft, tills den blir en gröt. Magsaften dödar också många baciller som följer med maten.¦The stomach's walls knead the food with sour stomach juice until it is mush. The juice also kills many of the germs that come with the food.¦Стенки желудка перемешивают еду с кислым желудочным соком, и получается кашица. А ещё этот сок убивает много микробов, которые попали туда с едой.",
        ldTilesSc(3, [
          ldTile("🍽️", "mat", "food", "еда"),
          ldTile(":drop-green:", "magsaft", "stomach juice", "желудоч\u00ADный сок"),
          ldTile("🥣", "gröt", "mush", "кашица"),
        ]),
      ),
      ldStp(
        "Kurrar det i magen när du är hungrig? Det är muskler och luft som rör sig där inne. Magen säger att det snart är matdags!¦Does your tummy rumble when you are hungry? That is muscles and air moving about inside. It tells you that mealtime is near!¦Урчит в животе, когда хочется есть? Это внутри двигаются мышцы и воздух. Так живот подсказывает, что скоро пора за стол!",
        ldTilesSc(1, [ldTile(":rumble:", "kurr, kurr", "rumble, rumble", "урр, урр")]),
      ),
      ldStp(
        "Ibland sväljer du luft, eller får i dig bubblor från läsk. När luften kommer upp igen blir det en rap. Tryck på bilden och lyssna!¦Sometimes you swallow air, or bubbles from a fizzy drink. When the air comes back up, that is a burp. Tap the picture and listen!¦Иногда ты глотаешь воздух или пузырьки из газировки. Когда воздух выходит обратно, получается отрыжка. Нажми на картинку и послушай!",
        ldTilesSc(3, [
          ldTile("🥤", "bubblor", "fizz", "газировка"),
          ldSnd("burp2", "💨", "rap!", "burp!", "отрыжка!"),
          ldSnd("burp", "😮", "stor rap", "big burp", "большая отрыжка"),
        ]),
      ),
      ldStp(
        "Efter ett par timmar åker den tunna gröten vidare till tunntarmen, lite i taget. Om du har ont i magen och det inte går över ska du säga till en vuxen.¦After a couple of hours the thin mush moves on into the small intestine, a little at a time. If you have a tummy ache that does not go away, tell a grown-up.¦Через пару часов жидкая кашица маленькими порциями уходит в тонкую кишку. Если живот болит и никак не проходит, скажи взрослому.",
        ldTilesSc(3, [
          ldTile(":stomach:", "magsäcken", "stomach", "желудок"),
          ldTile("➡️", "", "", ""),
          ldTile(":guts:", "tunntarmen", "small intestine", "тонкая кишка"),
        ]),
      ),
    ],
  }),
)

// Calling liver() inside the callback means its caption is produced together with the steps.
// Several tile rows read from left to right as a process, for example intestines, then liver, then
// clean blood, so reordering them changes what they say. The green drop stands for bile here but
// for stomach juice in body_stomach, so a new drawing has to suit both. That bile makes poo brown
// is told again in body_gut, and the two should agree. In the last step the cut liver comes before
// the whole one, and the regrown liver is the only tile here that gets a fifth argument.
ldSub("body", "body_liver", "6-10", ":liver:", "Levern¦The liver¦Печень", ["nat_body", 5], () => ({
  V: {},
  steps: [
    ldStp(
      "Levern sitter högt upp till höger i magen, under revbenen. Den är det största organet inuti kroppen. Hos en vuxen väger den ungefär ett och ett halvt kilo.¦Your liver is high up on the right of your belly, under the ribs. It is the largest organ inside the body. In a grown-up it weighs about one and a half kilograms.¦Печень находится вверху живота, справа под рёбрами. Это самый большой внутренний орган. У взрослого она весит примерно полтора килограмма.",
      liver(),
    ),
    ldStp(
      "Allt blod från tarmarna rinner genom levern. Den tar bort sådant som är skadligt, precis som ett reningsverk.¦All the blood from your intestines flows through the liver. It takes out harmful things, just like a water treatment plant.¦Вся кровь от кишечника проходит через печень. Печень убирает из неё вредные вещества, совсем как станция очистки воды.",
      ldTilesSc(3, [
        ldTile(":guts:", "tarmarna", "intestines", "кишечник"),
        ldTile(":liver:", "levern renar", "the liver cleans", "печень очищает"),
        ldTile("🩸", "rent blod", "clean blood", "чистая кровь"),
      ]),
    ),
    ldStp(
      "Levern tillverkar galla. Gallan hjälper kroppen att ta hand om fettet i maten. Det är också den som gör bajset brunt!¦The liver makes bile. Bile helps your body deal with the fat in food. It is also what makes poo brown!¦Печень вырабатывает желчь. Желчь помогает переваривать жир из еды. А ещё это из-за неё какашки коричневые!",
      ldTilesSc(3, [
        ldTile("🧈", "fett", "fat", "жир"),
        ldTile(":drop-green:", "galla", "bile", "желчь"),
        ldTile("💩", "brunt bajs", "brown poo", "коричневые какашки"),
      ]),
    ),
    ldStp(
      "Levern är också ett litet skafferi. Den sparar energi från maten, och kroppen hämtar den där när den behövs.¦The liver is a little pantry too. It stores energy from your food, and your body fetches some whenever it needs it.¦А ещё печень — маленькая кладовая. Она запасает энергию из еды, и тело берёт её оттуда, когда нужно.",
      ldTilesSc(2, [
        ldTile("🥔", "energi in", "energy in", "энергия в\u00A0запас"),
        ldTile("🏃", "energi ut", "energy out", "энергия в\u00A0дело"),
      ]),
    ),
    ldStp(
      "Levern kan växa ut igen! Om en liten bit tas bort, till exempel vid en operation, växer den tills den är nästan lika stor som förut.¦The liver can grow back! If a small piece is taken away, in an operation for example, it grows until it is nearly full size again.¦Печень умеет отрастать! Если убрать небольшой кусочек, например во время операции, она вырастет почти до прежнего размера.",
      ldTilesSc(2, [
        ldTile(":liver-cut:", "en bit tas bort", "a piece removed", "кусочек убрали"),
        ldTile(":liver:", "växer ut igen", "grows back", "отрастает", "hl"),
      ]),
    ),
  ],
}))

// The steps trace one path, from blood through the kidneys and the two tubes to the bladder and
// then the toilet, and each relies on the words introduced before it. The last step is a colour
// scale, so its drops must stay in the order pale, yellow, dark. The text names only the two ends,
// while the middle tile adds that ordinary yellow is fine. That same yellow drop stands for wee in
// the filter step, so the child first meets it in a shade that is later called fine.
ldSub(
  "body",
  "body_kidney",
  "5-10",
  "🚽",
  "Njurarna och kiss¦The kidneys and wee¦Почки и моча",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Du har två njurar som ser ut som bönor. De sitter bak mot ryggen, strax ovanför midjan. Varje njure är stor som en knuten näve.¦You have two kidneys, shaped like beans. They are at your back, just above the waist. Each one is the size of a fist.¦У тебя две почки, похожие на фасолины. Они находятся ближе к спине, чуть выше пояса. Каждая размером с кулак.",
        kidneys(),
      ),
      ldStp(
        "Njurarna är som silar. När blodet rinner igenom tar de bort skräp och vatten som blir över. Av det blir det kiss.¦Your kidneys are like sieves. As the blood flows through, they take out waste and spare water. That is what becomes wee.¦Почки работают как сито. Кровь течёт через них, а они забирают из неё лишнюю воду и всё ненужное. Так получается моча.",
        ldTilesSc(3, [
          ldTile("🩸", "blod in", "blood in", "кровь входит"),
          ldTile(":kidneys:", "njurarna silar", "the kidneys filter", "почки фильтруют"),
          ldTile(":drop-yellow:", "kiss", "wee", "моча"),
        ]),
      ),
      ldStp(
        "Kisset rinner genom två tunna rör till urinblåsan. Den är en töjbar påse som sakta fylls. Du kissar ungefär fyra till sex gånger om dagen.¦Two thin tubes carry the wee to your bladder. It is a stretchy bag that slowly fills up. You wee about four to six times a day.¦По двум тонким трубочкам моча стекает в мочевой пузырь. Этот мешочек понемногу наполняется и растягивается. В туалет по-маленькому ты ходишь примерно от четырёх до шести раз в день.",
        ldTilesSc(3, [
          ldTile(":kidneys:", "njurarna", "kidneys", "почки"),
          ldTile(":kidney-tubes:", "rör", "tubes", "трубочки"),
          ldTile(":bladder:", "urinblåsan", "bladder", "мочевой пузырь"),
        ]),
      ),
      ldStp(
        "När blåsan är full skickar den ett meddelande till hjärnan, och du blir kissnödig. Det går bra att hålla sig en liten stund, men inte länge.¦When your bladder is full, it sends a message to your brain, and you feel that you need a wee. Waiting a little while is fine, but do not wait long.¦Когда пузырь полон, он посылает сообщение в мозг, и тебе хочется в туалет. Немножко потерпеть можно, а вот долго терпеть не надо.",
        ldTilesSc(2, [
          ldTile("📨", "ett meddelande", "a message", "сообщение"),
          ldTile("🚽", "toaletten", "the toilet", "туалет"),
        ]),
      ),
      ldStp(
        "Ett färgämne gör kisset gult. Är det ljust har du druckit tillräckligt. Är det mörkgult behöver du dricka mer. Vatten är bäst!¦A pigment makes wee yellow. If it is pale, you have had enough to drink. If it is dark yellow, drink more. Water is best!¦Моча жёлтая из-за особого красящего вещества. Если она светлая, ты пьёшь достаточно. Если тёмно-жёлтая, надо пить больше. Лучше всего воду!",
        ldTilesSc(3, [
          ldTile(":drop-pale:", "ljust: bra", "pale: good", "светлая: хорошо"),
          ldTile(":drop-yellow:", "gult: okej", "yellow: fine", "жёлтая: нормально"),
          ldTile(":drop-dark:", "mörkt: drick!", "dark: drink!", "тёмная: попей!"),
        ]),
      ),
    ],
  }),
)

// The drawing shows which tube is wider but not the true lengths: 6 metres against one and a half
// is four to one, which only the text tells. The picture :guts: serves for the small intestine,
// for the intestines as a whole and for the gut, here and in other lessons, so it should not be
// redrawn to show just one part. Long words in the narrow tiles carry soft hyphens, so
// "fullkornsbröd" can break as "fullkorns-" and "bröd". Keep them when editing labels, since the
// escape is the only sign of them in the source.
ldSub(
  "body",
  "body_gut",
  "5-10",
  ":guts:",
  "Tarmarna och bajs¦The intestines and poo¦Кишечник и какашки",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Tarmarna är ett enda långt rör i magen. Tunntarmen är ungefär 6 meter lång. Tjocktarmen är bredare och ungefär en och en halv meter lång.¦Your intestines are one long tube in your belly. The small intestine is about 6 metres long. The large intestine is wider, and about one and a half metres long.¦Кишечник — это одна длинная трубка в животе. Длина тонкой кишки — примерно 6 метров. Толстая кишка шире, а её длина — примерно полтора метра.",
        intestines(),
      ),
      ldStp(
        "Tunntarmen skickar näringen ut i blodet. Tjocktarmen tar tillbaka vatten, så att det som är kvar blir fastare.¦The small intestine passes nourishment into your blood. The large intestine takes water back, so that what is left gets firmer.¦Тонкая кишка передаёт питательные вещества в кровь. Толстая забирает обратно воду, и то, что осталось, становится плотнее.",
        ldTilesSc(3, [
          ldTile(
            ":guts:",
            "tunntarmen: näring",
            "small intestine: nourish\u00ADment",
            "тонкая кишка: питание",
          ),
          ldTile("💧", "tjock\u00ADtarmen: vatten", "large intestine: water", "толстая кишка: вода"),
          ldTile("💩", "det som är kvar: bajs", "what is left: poo", "что осталось: какашки"),
        ]),
      ),
      ldStp(
        "I tarmarna bor miljarder bakterier. De flesta är snälla och hjälper till att ta hand om maten. De är en del av dig!¦Billions of bacteria live in your gut. Most of them are friendly and help with your food. They are a part of you!¦В кишечнике живут миллиарды бактерий. Почти все они — наши друзья и помогают переваривать еду. Они — часть тебя!",
        ldTilesSc(2, [
          ldTile("🦠", "snälla bakterier", "friendly bacteria", "полезные бактерии"),
          ldTile(":guts:", "i tarmen", "in the gut", "в кишечнике"),
        ]),
      ),
      ldStp(
        "Bajs består av matrester, vatten, bakterier och galla. Det är gallan som gör det brunt. Det kommer ut när du går på toaletten.¦Poo is made of food leftovers, water, bacteria and bile. The bile makes it brown. It leaves your body when you go to the toilet.¦Какашки состоят из остатков еды, воды, бактерий и желчи. Желчь делает их коричневыми. Они выходят, когда ты идёшь в туалет.",
        ldTilesSc(3, [
          ldTile(":apple-core:", "matrester", "leftovers", "остатки еды"),
          ldTile("🦠", "bakterier", "bacteria", "бактерии"),
          ldTile("🚽", "toalett", "toilet", "туалет"),
        ]),
      ),
      ldStp(
        "Frukt, grönsaker och fullkornsbröd håller magen igång. Och tvätta alltid händerna med tvål när du har varit på toaletten!¦Fruit, vegetables and wholemeal bread keep your tummy working well. And always wash your hands with soap after the toilet!¦Фрукты, овощи и цельнозерновой хлеб помогают животу хорошо работать. А после туалета всегда мой руки с мылом!",
        ldTilesSc(4, [
          ldTile("🍎", "frukt", "fruit", "фрукты"),
          ldTile("🥕", "grönsaker", "vegetables", "овощи"),
          ldTile("🍞", "fullkorns\u00ADbröd", "wholemeal bread", "зерновой хлеб"),
          ldTile("🧼", "tvål!", "soap!", "мыло!"),
        ]),
      ),
    ],
  }),
)

// The explanation that small puffs sound high and big ones low comes before the sound board, where
// the squeaker and the thunder let the child hear it. Eight sounds at four in a row make two rows.
// Mind the burp keys: burp is the big one and burp2 the small one, as in body_stomach, so swapping
// them would contradict the labels in both lessons. The sound step is also the only one that hands
// ldStp a third argument. The teacher and health worker emoji are several characters held together
// by an invisible joiner, and losing it splits them into separate pictures.
ldSub(
  "body",
  "body_fart",
  "5-10",
  "💨",
  "Pruttar och rapar¦Farts and burps¦Пуки и отрыжка",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Alla pruttar! Barn, pappor, lärare och till och med kungar och drottningar. Det är helt normalt och inte alls farligt.¦Everybody farts! Children, dads, teachers, and even kings and queens. It is perfectly normal and does no harm.¦Пукают все! Дети, папы, учителя и даже короли с королевами. Это совершенно нормально и ничуть не вредно.",
        ldTilesSc(4, [
          ldTile("🧒", "barn", "children", "дети"),
          ldTile("👨", "pappor", "dads", "папы"),
          ldTile("👩‍🏫", "lärare", "teachers", "учителя"),
          ldTile("🤴", "kungar", "kings", "короли"),
        ]),
      ),
      ldStp(
        "Du sväljer lite luft när du äter och dricker. Bakterierna i tarmen gör också gas, särskilt av bönor och kål.¦You swallow a little air when you eat and drink. The bacteria in your gut make gas too, especially from beans and cabbage.¦Вместе с едой и питьём ты глотаешь немного воздуха. А ещё газ делают бактерии в кишечнике, особенно из фасоли и капусты.",
        ldTilesSc(3, [
          ldTile("🫘", "bönor", "beans", "фасоль"),
          ldTile("🥬", "kål", "cabbage", "капуста"),
          ldTile("💨", "gas", "gas", "газ"),
        ]),
      ),
      ldStp(
        "Gasen har två vägar ut. Åker den neråt blir det en prutt. Åker den upp genom munnen blir det en rap.¦The gas has two ways out. If it goes down, it is a fart. If it comes up through your mouth, it is a burp.¦У газа два выхода. Если он идёт вниз, получается пук. А если вверх, через рот, — отрыжка.",
        ldTilesSc(2, [ldTile("⬇️", "prutt", "fart", "пук"), ldTile("⬆️", "rap", "burp", "отрыжка")]),
      ),
      ldStp(
        "När gasen åker ut darrar muskeln vid öppningen, precis som läpparna när du pruttar med munnen. Små puffar ger ljusa ljud, och stora ger mörka.¦As the gas escapes, the muscle at the opening shakes, just like your lips when you blow a raspberry. Small puffs make high sounds, and big ones make low sounds.¦Когда газ выходит, мышца у выхода дрожит, совсем как губы, когда ты фыркаешь. Если газа мало, звук высокий, а если много — низкий.",
        ldTilesSc(2, [
          ldTile("😗", "blåsa genom läpparna", "blowing through the lips", "дуем сквозь губы"),
          ldTile("💨", "pruttljudet", "the fart sound", "звук пука"),
        ]),
      ),
      ldStp(
        "Lukten har inget med ljudet att göra. Nästan all gas är helt luktfri. Det är bara en liten del med svavel i som luktar.¦The smell has nothing to do with the sound. Almost all of the gas has no smell at all. Only a small part, with sulphur in it, smells.¦Запах от звука не зависит. Почти весь газ вообще ничем не пахнет. Пахнет только маленькая его часть, в которой есть сера.",
        ldTilesSc(2, [
          ldTile("🔊", "ljudet: luktar\u00A0inte", "sound: no\u00A0smell", "звук: не\u00A0пахнет"),
          ldTile("👃", "lukten: lite\u00A0svavel", "smell: a\u00A0little sulphur", "запах: немного серы"),
        ]),
      ),
      ldStp(
        "Du pruttar ungefär 10–20 gånger om dagen, även i sömnen. Pruttar låter olika. Tryck på bilderna och lyssna!¦You fart about 10 to 20 times a day, even in your sleep. Farts sound different. Tap the pictures and listen!¦Ты пукаешь примерно 10–20 раз в день, даже во сне. Звуки бывают разные. Нажимай на картинки и слушай!",
        // four rows of two would not fit a phone held sideways
        ldTilesSc(4, [
          ldSnd("pip", "🐭", "pipet", "the squeaker", "писк"),
          ldSnd("trumpet", "🎺", "trumpeten", "the trumpet", "труба"),
          ldSnd("double", "✌️", "dubbeln", "the double", "двойной"),
          ldSnd("thunder", "⛈️", "åskan", "the thunder", "гром"),
          ldSnd("balloon", "🎈", "ballongen", "the balloon", "шарик"),
          ldSnd("burp", "🐸", "stora rapen", "the big burp", "большая отрыжка"),
          ldSnd("burp2", "🫧", "lilla rapen", "the small burp", "маленькая отрыжка"),
          ldSnd("hic", "😲", "hickan", "the hiccup", "икота"),
        ]),
        "🔊 💨",
      ),
      ldStp(
        "Hemma går det bra att prutta. Vid matbordet eller i klassrummet säger du ursäkta. Om du pruttar väldigt ofta och har ont i magen ska du berätta för en vuxen.¦At home it is fine to fart. At the table or in class, say excuse me. If you fart very often and your tummy hurts, tell a grown-up.¦Дома пукать можно. А если это случилось за столом или в классе, извинись. Если ты пукаешь очень часто и болит живот, скажи взрослому.",
        ldTilesSc(3, [
          ldTile("🏠", "hemma: går\u00A0bra", "at home: fine", "дома: можно"),
          ldTile("🍽️", "vid bordet: ursäkta", "at the table: excuse me", "за столом: извините"),
          ldTile("🧑‍⚕️", "ont? säg\u00A0till", "pain? tell someone", "болит? скажи"),
        ]),
      ),
    ],
  }),
)
