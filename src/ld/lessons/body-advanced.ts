/** The body for ages 9 to 13, with the proper terms and more figures. */
import {
  disc,
  ldAdv,
  ldArrow,
  ldEmoji,
  ldStp,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
  strokes,
} from "../kit.ts"

/**
 * Draws the heart with its outline and cross inside one group, while the four names stay outside
 * it. The group sends x to 180 + 1.5(x - 180) and y to 100 + 1.5(y - 115), so the heart's tip at
 * 176 lands at 191.5 and the horizontal wall at 104 lands at 83.5. The names are placed in the
 * outer coordinates and must be checked against those scaled values: 56 lies above the wall and
 * 108 below it. Kept outside, they stay at size 13 and are painted over the red shape. A change of
 * scale or offset means placing them again.
 */
function chambers() {
  // Writes one name twice, mirrored about x = 180, the line of the heart's middle wall. An out of
  // 62 gives 118 and 242 for the upper pair, and 44 gives 136 and 224 for the lower pair. The
  // lower distance is smaller because the heart narrows towards its tip, so the wider spacing
  // would push those names towards the edge. Both halves get the same word, since left and right
  // are not told apart in this picture.
  const both = (out: number, y: number, name: string) =>
    ldSvgText(180 - out, y, name, 13, "#fff") + ldSvgText(180 + out, y, name, 13, "#fff")
  // enlarged, so that each name fits inside its chamber
  return ldSvgSc(`
    <g transform="translate(180 100) scale(1.5) translate(-180 -115)">
      <path d="M180 176C60 100 80 20 180 72C280 20 300 100 180 176Z" fill="#d63c44"/>
      <path d="M180 71V172M104 104H256" stroke="#232d57" stroke-width="3.5"/>
    </g>
    ${both(62, 56, ldT("förmak", "atrium", "предсердие"))}${both(44, 108, ldT("kammare", "ventricle", "желудочек"))}`)
}

/**
 * Holds no words, so it can be built once when the module loads and passed to its step as a value.
 * The drawings with captions call ldT and are functions, run from inside a lesson's builder. Each
 * level starts where the level above ends: the trunk forks at 180 70 to 130 110 and 230 110, which
 * are the peaks of the next two forks. Only the outer ends, 100 150 and 260 150, fork a third
 * time. Widths fall from 6 to 4 to 3 to show the tubes thinning. Moving a joint means changing it
 * in both strings.
 */
const AIRWAYS = ldSvgSc(
  strokes("M180 20V70M130 110L180 70L230 110", "#cfd8ff", 6) +
    strokes("M100 150L130 110L150 150M210 150L230 110L260 150", "#cfd8ff", 4) +
    strokes("M86 180L100 150L116 180M246 180L260 150L276 180", "#cfd8ff", 3),
)

/**
 * Puts a sac on each tube end, so the five disc centres repeat the end points and the fork point
 * of the second path and must move with them. Tubes are drawn first, which lets the discs cover
 * their ends. The stem stops at y = 50 while the fork starts at 70. The top disc, centred at 180
 * 70 with radius 22, reaches up to 48 and so closes that gap; a smaller radius or lower centre
 * would show a break. Neighbours such as 130 90 and 155 125 are about 43 apart, just under two
 * radii, so they touch as a cluster.
 */
function airSacs() {
  const sac = (x: number, y: number) => disc(x, y, 22, "#f19cb0")
  return ldSvgSc(`
    ${strokes("M180 10V50", "#cfd8ff", 7)}${strokes("M130 90L180 70L230 90M155 125L180 70L205 125", "#cfd8ff", 5)}
    <g stroke="#fff" stroke-width="2">${sac(130, 90)}${sac(180, 70)}${sac(230, 90)}${sac(155, 125)}${sac(205, 125)}</g>
    ${ldSvgText(180, 176, ldT("lungblåsor (alveoler)", "air sacs (alveoli)", "лёгочные пузырьки (альвеолы)"), 13)}`)
}

/**
 * Draws all the fibres as one path, then lays the discs over it, because later shapes cover
 * earlier ones in SVG. The long fibre runs from 60 100 to the cell body at 150 100, where the two
 * right-hand branches also start, so the radius 16 disc hides that joint. The darker radius 6 disc
 * shares the same centre and has to come after it to be seen. The yellow dots sit exactly on the
 * path ends at 60 100, 260 50 and 260 150, in the fibre's own colour, so an end and its dot must
 * be moved together.
 */
const nerveCell = () =>
  ldSvgSc(`
    ${strokes("M60 100H150L190 60L260 50M190 60L240 90M150 100L190 140L260 150", "#ffd45e", 3)}
    ${disc(150, 100, 16, "#f4a6b8")}${disc(150, 100, 6, "#d96a8a")}
    ${disc(60, 100, 6, "#ffd45e")}${disc(260, 50, 6, "#ffd45e")}${disc(260, 150, 6, "#ffd45e")}
    ${ldSvgText(180, 188, ldT("en nervcell", "one nerve cell", "одна нервная клетка"), 13)}`)

/**
 * Builds twelve upright strokes as a single path. They can be joined with no separator because
 * each piece starts with its own M. The x values run from 40 to 326 in steps of 26, and i % 3
 * cycles the tops through 96, 104 and 112, so the fingers look uneven but come out the same each
 * time. For i = 4 the piece is "M144 156V104", a finger 52 high. The base is drawn afterwards at y
 * = 160 with width 10, covering 155 to 165, which hides the feet at 156. A thirteenth finger would
 * stand at 352, beyond the base's end at 340.
 */
function villi() {
  const fingers = Array.from({ length: 12 }, (_, i) => `M${40 + 26 * i} 156V${96 + 8 * (i % 3)}`).join("")
  return ldSvgSc(`${strokes(fingers, "#f2a65a", 8)}${strokes("M20 160H340", "#a8653a", 10)}
    ${ldSvgText(180, 188, ldT("tarmludd", "villi", "ворсинки"), 18)}`)
}

/**
 * Sets one large cell at size 72 against three microbes of 34, 30 and 26, so that the difference
 * in scale carries the meaning. The arrow's coordinates go from 170 92, at the cell's side, to 212
 * 80, just short of the nearest microbe at 238 84, and need adjusting if either is moved or
 * resized. Both captions share the height 160. The first uses the cell's own x of 120, and the
 * second uses 240, roughly the middle of the three microbes. The name in colons is also used for a
 * tile in the heart lesson, so both places depend on it.
 */
const whiteCell = () =>
  ldSvgSc(`
    ${ldEmoji(120, 124, ":white-cell:", 72)}
    ${ldEmoji(238, 84, "🦠", 34)}${ldEmoji(268, 124, "🦠", 30)}${ldEmoji(222, 138, "🦠", 26)}
    ${ldArrow(170, 92, 212, 80, "#ffd45e")}
    ${ldSvgText(120, 160, ldT("vit blodkropp", "white blood cell", "лейкоцит"), 12)}
    ${ldSvgText(240, 160, ldT("bakterier", "bacteria", "бактерии"), 12)}`)

// Runs when the module is imported; nothing is exported, so the calls to ldAdv are the module's
// whole effect. The last argument is a function, so the steps and their pictures are made only
// when it is called. Titles and step texts hold Swedish, English and Russian in that order, split
// by ¦, while ldTile takes them as three arguments in the same order. The number given to
// ldTilesSc matches the length of its list and should change with it. The pulse step has a third
// argument for its sum: 18 beats in 15 seconds give 18 × 4 = 72 a minute.
ldAdv(
  "body",
  "body_heart",
  "body_heart2",
  "9-13",
  "❤️",
  "Hjärtat och blodet¦The heart and the blood¦Сердце и кровь",
  ["nat_body", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Hjärtat har fyra rum. De två förmaken upptill tar emot blodet. De två kamrarna nedtill pumpar ut det.¦The heart has four chambers. The two atria at the top take blood in. The two ventricles below pump it out.¦В сердце четыре камеры. Два предсердия вверху принимают кровь. Два желудочка внизу выталкивают её дальше.",
        chambers(),
      ),
      ldStp(
        "Hjärtat är två pumpar i en. Den högra halvan skickar blodet till lungorna för att hämta syre. Den vänstra skickar ut det syrerika blodet i kroppen.¦The heart is two pumps in one. The right half sends blood to the lungs to fetch oxygen. The left half sends the oxygen-rich blood out to the body.¦Сердце — это два насоса в одном. Правая половина отправляет кровь в лёгкие за кислородом. Левая гонит богатую кислородом кровь по всему телу.",
        ldTilesSc(3, [
          ldTile(
            "🫁",
            "höger sida: till lungorna",
            "right side: to\u00A0the lungs",
            "правая часть: в\u00A0лёгкие",
          ),
          ldTile("❤️", "hjärtat", "the heart", "сердце"),
          ldTile(
            "💪",
            "vänster sida: till kroppen",
            "left side: to\u00A0the body",
            "левая часть: к\u00A0телу",
          ),
        ]),
      ),
      ldStp(
        "I hjärtat finns klaffar. De är som dörrar som bara släpper igenom blodet åt ett håll. Dunket du hör är klaffarna som slår igen.¦The heart has valves. They are like doors that let the blood through one way only. The heartbeat you hear is the sound of them closing.¦В сердце есть клапаны. Они как двери, которые пропускают кровь только в одну сторону. Стук сердца — это звук, с которым они захлопываются.",
        ldTilesSc(2, [
          ldTile("🚪", "klaffar", "valves", "клапаны"),
          ldTile("🔊", "dunk-dunk", "thump-thump", "тук-тук"),
        ]),
      ),
      ldStp(
        "Artärer leder blodet bort från hjärtat, och vener leder det tillbaka. Hårfina kapillärer når ut överallt. De finaste är så trånga att blodkropparna får åka en och en!¦Arteries lead blood away from the heart, and veins lead it back. Hair-thin capillaries reach everywhere. The finest are so narrow that blood cells pass through one at a time!¦По артериям кровь течёт от сердца, а по венам — обратно. Тонкие, как волосок, капилляры доходят до каждого уголка. Самые тонкие так узки, что клетки крови идут по ним одна за другой!",
        ldTilesSc(3, [
          ldTile(
            ":artery:",
            "artärer: från\u00A0hjärtat",
            "arteries: from the heart",
            "артерии: от\u00A0сердца",
          ),
          ldTile(":vein:", "vener: tillbaka", "veins: back", "вены: обратно"),
          ldTile(
            ":capillaries:",
            "kapillärer: hårfina",
            "capil\u00ADlaries: hair-thin",
            "капилляры: как волосок",
          ),
        ]),
      ),
      ldStp(
        "Röda blodkroppar bär syre, och vita försvarar kroppen. Blodplättar stoppar blödningar. Alla flyter de i plasma, en gul vätska.¦Red blood cells carry oxygen, and white ones defend the body. Platelets stop bleeding. They all float in plasma, a yellow liquid.¦Красные клетки крови переносят кислород, а белые защищают организм. Тромбоциты останавливают кровотечение. Все они плавают в плазме — жёлтой жидкости.",
        ldTilesSc(4, [
          ldTile(":red-cell:", "röda: syre", "red cells: oxygen", "красные: кислород"),
          ldTile(":white-cell:", "vita: försvar", "white cells: defence", "белые: защита"),
          ldTile(
            "🩹",
            "blod\u00ADplättar: stoppar blödning",
            "platelets: stop bleeding",
            "тромбо\u00ADциты: закрывают ранку",
          ),
          ldTile(":drop-yellow:", "plasma", "plasma", "плазма"),
        ]),
      ),
      ldStp(
        "Ta din puls! Lägg två fingrar på handleden och räkna slagen i 15 sekunder. Multiplicera med 4, så får du antalet slag per minut.¦Take your pulse! Put two fingers on your wrist and count the beats for 15 seconds. Multiply by 4 to get the beats per minute.¦Измерь свой пульс! Приложи два пальца к запястью и считай удары 15 секунд. Умножь на 4 — и узнаешь число ударов в минуту.",
        ldTilesSc(3, [
          ldTile(":wrist:", "handleden", "wrist", "запястье"),
          ldTile("⏱️", "15 sekunder", "15 seconds", "15 секунд"),
          ldTile("✖️", "× 4", "× 4", "× 4"),
        ]),
        "slag × 4¦beats × 4¦удары × 4",
      ),
    ],
  }),
)

ldAdv(
  "body",
  "body_breath",
  "body_breath2",
  "9-13",
  "🫁",
  "Lungorna på nära håll¦The lungs up close¦Как устроены лёгкие",
  ["nat_body", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Luftröret delar sig i två grenar, en till varje lunga. Grenarna delar sig om och om igen. Det blir som ett uppochnervänt träd av tusentals små rör.¦The windpipe forks into two branches, one for each lung. The branches fork again and again. It is like an upside-down tree of thousands of small tubes.¦Трахея делится на две ветви, по одной на каждое лёгкое. Ветви делятся снова и снова. Получается перевёрнутое дерево из тысяч маленьких трубочек.",
        AIRWAYS,
      ),
      ldStp(
        "Längst ut på de minsta rören sitter lungblåsorna, eller alveolerna. De är som små ballonger med tunna väggar. Du har flera hundra miljoner!¦At the ends of the smallest tubes are the air sacs, or alveoli. They are like little balloons with thin walls. You have hundreds of millions of them!¦На концах самых тонких трубочек сидят лёгочные пузырьки — альвеолы. Они похожи на крошечные шарики с тонкими стенками. У тебя их сотни миллионов!",
        airSacs(),
      ),
      ldStp(
        "Runt varje lungblåsa går hårfina blodkärl. Där lämnar blodet koldioxid och tar upp syre. Tillsammans har blåsorna en yta på ungefär 70 kvadratmeter.¦Hair-thin blood vessels run around each air sac. There the blood gives off carbon dioxide and takes up oxygen. Together the sacs have a surface of about 70 square metres.¦Каждый пузырёк оплетают тончайшие сосуды. В них кровь отдаёт углекислый газ и забирает кислород. Общая площадь пузырьков — примерно 70 квадратных метров.",
        ldTilesSc(3, [
          ldTile("🩸", "blod", "blood", "кровь"),
          ldTile(
            "🔄",
            "syre in, koldioxid ut",
            "oxygen in, carbon dioxide out",
            "кислород внутрь, углекислый газ наружу",
          ),
          ldTile("🫁", "lungblåsor", "air sacs", "альвеолы"),
        ]),
      ),
      ldStp(
        "Ungefär en femtedel av luften är syre, och resten är mest kväve. Kroppen behåller en del av syret. Luften du andas ut har därför lite mindre syre och mer koldioxid.¦About one fifth of the air is oxygen, and the rest is mostly nitrogen. Your body keeps some of the oxygen. So the air you breathe out has a little less oxygen and more carbon dioxide.¦Примерно пятая часть воздуха — кислород, а остальное в основном азот. Часть кислорода организм оставляет себе. Поэтому в выдохе кислорода чуть меньше, а углекислого газа больше.",
        ldTilesSc(2, [
          ldTile("👃", "in: 21\u00A0% syre", "in: 21\u00A0% oxygen", "вдох: 21\u00A0% кислорода"),
          ldTile(
            "🌬️",
            "ut: ungefär 16\u00A0%\u00A0syre",
            "out: about 16\u00A0%\u00A0oxygen",
            "выдох: около 16\u00A0% кислорода",
          ),
        ]),
      ),
      ldStp(
        "Luftvägarna städar sig själva. Slem och små flimmerhår fångar damm och smittämnen. När du hostar eller nyser blåser du ut det som har hamnat fel.¦Your airways clean themselves. Mucus and tiny hairs called cilia trap dust and germs. Coughing and sneezing blow out whatever went the wrong way.¦Дыхательные пути очищают себя сами. Слизь и крошечные реснички ловят пыль и микробов. А кашель и чихание выдувают то, что попало не туда.",
        ldTilesSc(3, [
          ldTile("🌫️", "damm in", "dust in", "попала пыль"),
          ldTile("🤧", "nysning", "sneeze", "апчхи"),
          ldTile("💨", "ut med det", "out it goes", "и наружу"),
        ]),
      ),
      ldStp(
        "Rök skadar både lungorna och flimmerhåren. Så låt bli att röka! Ge lungorna frisk luft och motion i stället.¦Smoke damages both the lungs and the cilia. So do not smoke! Give your lungs fresh air and exercise instead.¦Дым вредит и лёгким, и ресничкам. Поэтому не кури! Лёгким нужны свежий воздух и движение.",
        ldTilesSc(3, [
          ldTile("🚭", "rök inte", "no smoking", "не курить"),
          ldTile("🌳", "frisk luft", "fresh air", "свежий воздух"),
          ldTile("🏃", "motion", "exercise", "движение"),
        ]),
      ),
    ],
  }),
)

// Starts with one cell, then moves on to signals, brain parts and the reflex, which relies on the
// earlier idea of a travelling signal. At 100 metres per second a signal covers one metre in a
// hundredth of a second. The extra argument "2 % → 20 %" has no ¦ because figures read the same in
// all three languages, unlike the worded one in the pulse step. It shows a share of energy ten
// times the share of weight. These figures also stand in the step's text and tiles, so a change
// must reach all of them. Units do get translated, as in м/с.
ldAdv(
  "body",
  "body_brain",
  "body_brain2",
  "9-13",
  "🧠",
  "Hjärnan och nerverna¦The brain and the nerves¦Мозг и нервы",
  ["nat_body", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Hjärnan är byggd av nervceller, som också kallas neuroner. En vuxen har ungefär 86 miljarder. Det är nästan lika många som stjärnorna i en galax!¦The brain is built of nerve cells, also called neurons. An adult has about 86 billion of them. That is close to the number of stars in a galaxy!¦Мозг состоит из нервных клеток — нейронов. У взрослого их примерно 86 миллиардов. Почти столько же, сколько звёзд в галактике!",
        nerveCell(),
      ),
      ldStp(
        "Nervcellerna pratar med varandra genom små elektriska signaler och kemiska budbärare. Signalerna kan färdas mer än 100 meter per sekund.¦Nerve cells talk to each other with small electric signals and chemical messengers. The signals can travel at more than 100 metres per second.¦Нервные клетки общаются с помощью слабых электрических сигналов и химических веществ-посредников. Сигнал может пробегать больше 100 метров в секунду.",
        ldTilesSc(3, [
          ldTile("⚡", "elektrisk signal", "electric signal", "электри\u00ADческий сигнал"),
          ldTile("🧪", "kemisk budbärare", "chemical messenger", "химический посредник"),
          ldTile("🚄", "100+ m/s", "100+ m/s", "100+ м/с"),
        ]),
      ),
      ldStp(
        "Storhjärnan tänker, minns och fattar beslut. Lillhjärnan sköter balansen. Hjärnstammen styr andningen och hjärtslagen utan att du behöver tänka på det.¦The big brain, or cerebrum, thinks, remembers and decides. The cerebellum looks after your balance. The brain stem runs your breathing and heartbeat without you thinking about it.¦Большие полушария думают, помнят и принимают решения. Мозжечок отвечает за равновесие. Ствол мозга управляет дыханием и сердцебиением, и думать об этом тебе не нужно.",
        ldTilesSc(3, [
          ldTile("🧠", "stor\u00ADhjärnan: tänker", "big brain: thinks", "полушария: думают"),
          ldTile("🏄", "lill\u00ADhjärnan: balans", "cerebellum: balance", "мозжечок: равновесие"),
          ldTile("🫁", "hjärn\u00ADstammen: andning", "brain stem: breathing", "ствол мозга: дыхание"),
        ]),
      ),
      ldStp(
        "Rör du något hett rycker handen undan innan hjärnan har hunnit tänka. Det är en reflex. Den går så fort för att signalen vänder redan i ryggmärgen.¦If you touch something hot, your hand pulls away before your brain has time to think. That is a reflex. It is so fast because the signal turns back at the spinal cord.¦Если коснуться горячего, рука отдёрнется раньше, чем мозг успеет подумать. Это рефлекс. Он такой быстрый, потому что сигнал поворачивает обратно уже в спинном мозге.",
        ldTilesSc(3, [
          ldTile("🔥", "hett", "hot", "горячо"),
          ldTile(":spine:", "ryggmärgen", "spinal cord", "спинной мозг"),
          ldTile("✋", "bort med handen", "hand away", "руку прочь"),
        ]),
      ),
      ldStp(
        "Hjärnan är bara 2 procent av kroppens vikt, men använder ungefär 20 procent av energin. Den drar lika mycket som en svag glödlampa.¦The brain is only 2 percent of the body's weight, but it uses about 20 percent of its energy. That is as much as a weak light bulb.¦Мозг — это всего 2 процента веса тела, но тратит он примерно 20 процентов всей энергии. Столько же нужно слабой лампочке.",
        ldTilesSc(2, [
          ldTile("⚖️", "2\u00A0% av vikten", "2\u00A0% of the weight", "2\u00A0% веса"),
          ldTile("⚡", "20\u00A0% av energin", "20\u00A0% of the energy", "20\u00A0% энергии"),
        ]),
        "2 % → 20 %",
      ),
      ldStp(
        "När du sover sorterar hjärnan det du har lärt dig under dagen och sparar det som minnen. Barn behöver sova 9–11 timmar varje natt.¦While you sleep, your brain sorts what you learned that day and saves it as memories. Children need 9 to 11 hours of sleep every night.¦Пока ты спишь, мозг разбирает всё выученное за день и сохраняет в памяти. Детям нужно спать 9–11 часов каждую ночь.",
        ldTilesSc(3, [
          ldTile("😴", "9–11 timmar", "9–11 hours", "9–11 часов"),
          ldTile("💭", "minnen sparas", "memories saved", "всё запоми\u00ADнается"),
          ldTile("📚", "lär dig bättre", "learn better", "учиться легче"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "body",
  "body_gut",
  "body_digest2",
  "9-13",
  "🧪",
  "Matsmältningen på djupet¦Digestion in depth¦Всё о пищеварении",
  ["nat_body", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Matsmältningen börjar redan i munnen. Ett enzym i saliven gör om stärkelse till socker. Därför smakar bröd sötare om du tuggar det länge.¦Digestion begins in the mouth. An enzyme in your saliva turns starch into sugar. That is why bread tastes sweeter if you chew it for a long time.¦Пищеварение начинается уже во рту. Фермент в слюне превращает крахмал в сахар. Поэтому хлеб кажется слаще, если долго его жевать.",
        ldTilesSc(3, [
          ldTile("🍞", "bröd", "bread", "хлеб"),
          ldTile("👄", "saliv + enzym", "saliva + enzyme", "слюна + фермент"),
          ldTile("🍬", "sött", "sweet", "сладко"),
        ]),
      ),
      ldStp(
        "Enzymer är som pyttesmå verktyg. De klipper maten i så små bitar att kroppen kan ta upp dem. Det finns olika enzymer för socker, fett och protein.¦Enzymes are like tiny tools. They cut food into pieces small enough for the body to take up. There are different kinds for sugar, fat and protein.¦Ферменты — это крошечные инструменты. Они режут пищу на такие мелкие частицы, что организм может их усвоить. Для сахара, жира и белка есть свои ферменты.",
        ldTilesSc(3, [
          ldTile("🍬", "socker", "sugar", "сахар"),
          ldTile("🧈", "fett", "fat", "жир"),
          ldTile("🥩", "protein", "protein", "белок"),
        ]),
      ),
      ldStp(
        "I magsäcken finns saltsyra som är så stark att den kan lösa upp metall. Ett lager slem på insidan skyddar magsäcken. Syran dödar smittämnen och hjälper till att bryta ner protein.¦The stomach holds hydrochloric acid, strong enough to dissolve metal. A lining of mucus protects the stomach. The acid kills germs and helps to split protein.¦В желудке есть соляная кислота, такая сильная, что может растворить металл. Изнутри желудок защищён слоем слизи. Кислота убивает микробов и помогает расщеплять белок.",
        ldTilesSc(3, [
          ldTile("🧪", "saltsyra", "acid", "кислота"),
          ldTile("🛡️", "slem skyddar", "mucus protects", "слизь защищает"),
          ldTile("🦠", "smittämnen dör", "germs die", "микробы гибнут"),
        ]),
      ),
      ldStp(
        "Tunntarmens vägg är täckt av miljontals pyttesmå fingrar som kallas tarmludd. De ger tarmen en jättestor yta, där näringen tas upp i blodet.¦The wall of the small intestine is covered with millions of tiny fingers called villi. They give it a huge surface for taking nourishment into the blood.¦Стенка тонкой кишки покрыта миллионами крошечных пальчиков — ворсинок. Благодаря им получается огромная поверхность, через которую питательные вещества попадают в кровь.",
        villi(),
      ),
      ldStp(
        "Galla från levern delar upp fettet i små droppar. Bukspottkörteln skickar enzymer till tunntarmen. Den tillverkar också insulin, som styr blodsockret.¦Bile from the liver splits fat into droplets. The pancreas sends enzymes to the small intestine. It also makes insulin, which controls your blood sugar.¦Желчь из печени разбивает жир на мелкие капли. Поджелудочная железа посылает ферменты в тонкую кишку. А ещё она вырабатывает инсулин, который управляет уровнем сахара в крови.",
        ldTilesSc(3, [
          ldTile(":liver:", "levern: galla", "liver: bile", "печень: желчь"),
          ldTile(
            "🧪",
            "bukspott\u00ADkörteln: enzymer",
            "pancreas: enzymes",
            "поджелу\u00ADдочная: ферменты",
          ),
          ldTile("🍬", "insulin: blodsocker", "insulin: blood\u00A0sugar", "инсулин: сахар в крови"),
        ]),
      ),
      ldStp(
        "Matens hela resa tar 24–72 timmar. Bakterierna i tarmen kallas mikrobiomet och är ungefär lika många som kroppens egna celler. De hjälper till både med maten och med försvaret.¦The food's whole journey takes 24 to 72 hours. The bacteria in your gut, called the microbiome, are about as many as your body's own cells. They help with both your food and your defence.¦Весь путь пищи занимает 24–72 часа. Бактерии кишечника называют микробиомом, и их примерно столько же, сколько клеток в теле. Они помогают переваривать еду и защищать организм.",
        ldTilesSc(3, [
          ldTile("⏳", "1–3 dygn", "1–3 days", "1–3 дня"),
          ldTile("🦠", "mikro\u00ADbiomet", "the microbiome", "микробиом"),
          ldTile("🛡️", "hjälper försvaret", "helps the defence", "помогает защите"),
        ]),
      ),
    ],
  }),
)

// Follows the order in which the body's defences meet a germ: barriers first, then white cells,
// then fever, and last the memory that a vaccine trains. Only the white cell step has a drawing,
// because it shows one thing acting on another, which a row of separate tiles can't. Its caption
// speaks of bacteria alone, though the first step introduces viruses too. Tile labels shorten the
// step text but keep its figures, so the 20 seconds of hand washing appear in the text and, with a
// no-break space before the unit, on the soap tile, in each language.
ldAdv(
  "body",
  "",
  "body_immune",
  "9-13",
  "🛡️",
  "Kroppens försvar¦The body's defence¦Защита организма",
  ["nat_body", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Bakterier och virus finns överallt. De flesta är ofarliga, men några kan göra dig sjuk. Kroppens skydd mot dem kallas immunförsvaret.¦Bacteria and viruses are everywhere. Most are harmless, but some can make you ill. Your body's defence against them is called the immune system.¦Бактерии и вирусы есть повсюду. Большинство из них безвредны, но некоторые вызывают болезни. От них организм защищает иммунная система.",
        ldTilesSc(3, [
          ldTile("🦠", "bakterier", "bacteria", "бактерии"),
          ldTile(":virus:", "virus", "viruses", "вирусы"),
          ldTile("🛡️", "immun\u00ADförsvaret", "immune system", "иммунная система"),
        ]),
      ),
      ldStp(
        "Den första försvarslinjen är kroppens barriärer. Hud, snor, tårar och magsyra håller de flesta smittämnen ute.¦The first line of defence is the body's barriers. Skin, snot, tears and stomach acid keep most germs out.¦Первая линия обороны — это барьеры. Кожа, сопли, слёзы и кислота в желудке не пускают внутрь большинство микробов.",
        ldTilesSc(4, [
          ldTile("🖐️", "hud", "skin", "кожа"),
          ldTile("🤧", "snor", "snot", "сопли"),
          ldTile("😢", "tårar", "tears", "слёзы"),
          ldTile("🧪", "magsyra", "stomach acid", "кислота желудка"),
        ]),
      ),
      ldStp(
        "Vita blodkroppar patrullerar i blodet. Några äter upp smittämnen, och andra märker ut dem. En del dödar celler som har blivit smittade.¦White blood cells patrol your blood. Some eat germs, and others mark them. Some kill cells that have been infected.¦Кровь патрулируют белые клетки — лейкоциты. Одни поедают микробов, другие ставят на них метки. А третьи уничтожают заражённые клетки.",
        whiteCell(),
      ),
      ldStp(
        "Feber hjälper försvaret. I en varmare kropp har smittämnena svårare att föröka sig. Så vila när du har feber, och låt kroppen jobba.¦A fever helps your defence. Germs find it harder to multiply in a warmer body. So rest when you have a fever, and let your body do its work.¦Высокая температура помогает защите. В горячем теле микробам труднее размножаться. Поэтому при температуре отдыхай и дай организму поработать.",
        ldTilesSc(3, [
          ldTile("🌡️", "feber", "fever", "темпера\u00ADтура"),
          ldTile("🦠", "svårare för smittämnen", "harder for germs", "микробам труднее"),
          ldTile("🛌", "vila", "rest", "отдых"),
        ]),
      ),
      ldStp(
        "Immunförsvaret har ett minne och känner igen en sjukdom som du har haft förut. Ett vaccin tränar försvaret i förväg genom att visa upp en ofarlig del av smittämnet.¦The immune system has a memory, and recognises an illness you have had before. A vaccine teaches it in advance, by showing it a harmless part of the germ.¦У иммунной системы есть память: она узнаёт болезнь, которая у тебя уже была. Прививка обучает её заранее, показывая безвредную частичку микроба.",
        ldTilesSc(3, [
          ldTile("💉", "vaccin", "vaccine", "прививка"),
          ldTile("🧠", "minns", "remembers", "помнит"),
          ldTile("🛡️", "skydd", "protection", "защита"),
        ]),
      ),
      ldStp(
        "Du kan hjälpa ditt försvar! Tvätta händerna med tvål i 20 sekunder. Sov ordentligt, ät bra mat och rör på dig.¦You can help your defence! Wash your hands with soap for 20 seconds. Get enough sleep, eat good food and exercise.¦Ты можешь помочь своей защите! Мой руки с мылом 20 секунд. Высыпайся, ешь полезную еду и больше двигайся.",
        ldTilesSc(4, [
          ldTile("🧼", "tvål, 20\u00A0s", "soap, 20\u00A0s", "мыло, 20\u00A0с"),
          ldTile("😴", "sömn", "sleep", "сон"),
          ldTile("🥦", "bra mat", "good food", "полезная еда"),
          ldTile("🏃", "motion", "exercise", "движение"),
        ]),
      ),
    ],
  }),
)

// Uses tile rows for all its steps, so there is no drawing to keep in line with the text. In the
// first row the order carries the meaning: the middle tile is an arrow with the ages, read from
// child to grown-up, and moving it would break the picture. Changes shared by girls and boys come
// before the two separate steps, which therefore don't repeat them. The last step isn't translated
// word for word: the English and Russian add that the services are in Sweden, which the Swedish
// takes for granted. ldTile needs three labels even when they are identical, as with the web
// address.
ldAdv(
  "body",
  "body_boygirl",
  "body_puberty",
  "9-13",
  "🌱",
  "Att växa upp: puberteten¦Growing up: puberty¦Взросление: половое созревание",
  ["nat_body", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "I puberteten förändras kroppen från ett barns till en vuxens. Den brukar börja mellan 8 och 14 års ålder, ofta lite tidigare hos flickor. Alla har sin egen takt.¦Puberty is when a child's body changes into an adult's. It usually starts between the ages of 8 and 14, often a little earlier in girls. It is different for everyone.¦Половое созревание — это время, когда тело ребёнка становится взрослым. Обычно оно начинается в 8–14 лет, у девочек часто немного раньше. У каждого свой темп.",
        ldTilesSc(3, [
          ldTile("🧒", "barn", "child", "ребёнок"),
          ldTile("➡️", "8–14 år", "8–14 years", "8–14 лет"),
          ldTile("🧑", "vuxen", "grown-up", "взрослый"),
        ]),
      ),
      ldStp(
        "Hormoner, kroppens budbärare, sätter igång förändringarna. Både flickor och pojkar växer fort och får hår i armhålorna och ljumskarna. Man svettas och luktar mer, och huden blir fetare och kan få finnar.¦Hormones, the body's messengers, start the changes. Both girls and boys grow fast and get hair in the armpits and groin. There is more sweat and body odour, and the skin gets oily and may get spots.¦Всё начинается с гормонов — посланников организма. И девочки, и мальчики быстро растут, появляются волосы под мышками и в паху. Пота и запаха становится больше, кожа делается жирнее, бывают прыщи.",
        ldTilesSc(4, [
          ldTile("📏", "växer fort", "growing fast", "быстрый рост"),
          ldTile("💦", "svett", "sweat", "пот"),
          ldTile("🧴", "deodorant", "deodorant", "дезодорант"),
          ldTile("🧼", "tvätta ansiktet", "wash your face", "умывайся"),
        ]),
      ),
      ldStp(
        "Flickor får bröst och bredare höfter. Äggstockarna börjar släppa ägg, och mensen kommer.¦Girls grow breasts and their hips get wider. The ovaries begin to release eggs, and periods start.¦У девочек растёт грудь и становятся шире бёдра. Из яичников начинают выходить яйцеклетки, и приходят месячные.",
        ldTilesSc(3, [
          ldTile("🤱", "bröst", "breasts", "грудь"),
          ldTile("🩸", "mens", "periods", "месячные"),
          ldTile(":ovary:", "ägg\u00ADlossning", "egg release", "выход яйцеклетки"),
        ]),
      ),
      ldStp(
        "Hos pojkar växer penisen och testiklarna, och spermier börjar bildas. Rösten blir mörkare, skägget börjar växa och axlarna blir bredare. Ibland kommer det sperma i sömnen, och det är normalt.¦In boys the penis and testicles grow, and the body starts making sperm. The voice gets deeper, facial hair appears and the shoulders broaden. Sometimes a little semen comes out during sleep, and that is normal.¦У мальчиков растут пенис и яички, начинают вырабатываться сперматозоиды. Голос становится ниже, плечи шире, на лице появляются волосы. Иногда во сне выделяется сперма, и это нормально.",
        ldTilesSc(3, [
          ldTile("🗣️", "mörkare röst", "deeper voice", "голос ниже"),
          ldTile("🧔", "skägg", "beard", "борода"),
          ldTile("💪", "bredare axlar", "broader shoulders", "плечи шире"),
        ]),
      ),
      ldStp(
        "Humöret kan svänga fort mellan glad, arg och ledsen, och du kan bli kär. Det beror delvis på hormonerna och är helt normalt.¦Your mood can swing quickly between happy, angry and sad, and you may fall in love. This is partly down to hormones, and it is perfectly normal.¦Настроение может быстро меняться: то радость, то злость, то грусть. А ещё можно влюбиться. Отчасти дело в гормонах, и это совершенно нормально.",
        ldTilesSc(4, [
          ldTile("😄", "glad", "happy", "радость"),
          ldTile("😠", "arg", "angry", "злость"),
          ldTile("😢", "ledsen", "sad", "грусть"),
          ldTile("🥰", "kär", "in love", "любовь"),
        ]),
      ),
      ldStp(
        "Är du orolig för något? Prata med en vuxen du litar på, skolsköterskan eller en lärare. Du kan också läsa på 1177.se, och för tonåringar finns ungdomsmottagningen och umo.se.¦Worried about something? Talk to an adult you trust, the school nurse or a teacher. In Sweden you can also read about health at 1177.se, and teenagers can turn to a youth clinic, at umo.se.¦Тебя что-то тревожит? Поговори со взрослым, которому доверяешь, со школьной медсестрой или учителем. В Швеции есть сайт о здоровье 1177.se, а для подростков — молодёжные клиники и сайт umo.se.",
        ldTilesSc(3, [
          ldTile("🗣️", "fråga", "ask", "спроси"),
          ldTile("🧑‍⚕️", "skol\u00ADsköterskan", "school nurse", "школьная медсестра"),
          ldTile("💻", "1177.se", "1177.se", "1177.se"),
        ]),
      ),
    ],
  }),
)
