/** Gravity, inertia and going round in circles. */
import {
  disc,
  LD_EARTH,
  ldArrow,
  ldEmoji,
  ldSpinAt,
  ldStp,
  ldSub,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
} from "../kit.ts"

const YELLOW = "#ffd45e"
const BLUE = "#3b82f6"
const GREY = "#c9cddb"
const RED = "#e5484d"

const track = (r: number, y = 100, colour = "#8f9cc9") =>
  `<circle cx="180" cy="${y}" r="${r}" fill="none" stroke="${colour}" stroke-width="2" stroke-dasharray="5 6"/>`

const fallingApple = () =>
  ldSvgSc(`
    <rect y="172" width="360" height="28" rx="10" fill="#58b368"/>
    ${ldEmoji(180, 96, "🍎", 48, "fall")}${ldArrow(96, 44, 96, 140, YELLOW, 6, 18)}`)

const pullToTheCentre = () => {
  const arrow = (i: number) =>
    `<g transform="rotate(${45 * i} 180 100)">${ldArrow(180, 8, 180, 42, YELLOW, 4, 13)}</g>`
  return ldSvgSc(LD_EARTH(180, 100, 52) + Array.from({ length: 8 }, (_, i) => arrow(i)).join(""))
}

const strongAndWeak = () =>
  ldSvgSc(`
    ${disc(70, 58, 34, BLUE)}${disc(290, 58, 11, RED)}${ldArrow(270, 58, 116, 58, YELLOW, 6, 18)}
    ${ldSvgText(200, 38, ldT("drar starkt", "a strong pull", "тянет сильно"), 16)}
    ${disc(70, 156, 12, GREY)}${disc(290, 156, 11, RED)}${ldArrow(270, 156, 236, 156, YELLOW, 3)}
    ${ldSvgText(200, 136, ldT("drar svagt", "a weak pull", "тянет слабо"), 16)}`)

const farApart = () =>
  ldSvgSc(`
    ${disc(91, 100, 30, BLUE)}${ldArrow(127, 100, 143, 100, YELLOW, 3, 9)}
    ${disc(285, 100, 14, GREY)}${ldArrow(265, 100, 249, 100, YELLOW, 3, 9)}`)

const threePlanets = () =>
  ldSvgSc(`
    ${disc(180, 100, 24, YELLOW)}${track(50)}${track(72)}${track(94)}
    ${ldSpinAt(180, 100, 6, disc(230, 100, 5, GREY), true)}
    ${ldSpinAt(180, 100, 11, disc(180, 28, 6.5, BLUE), true)}
    ${ldSpinAt(180, 100, 16, disc(86, 100, 8, RED), true)}`)

const HUB = disc(180, 100, 8, YELLOW)
const BALL = disc(250, 100, 13, RED)
const STRING = `<path d="M180 100H250" stroke="#e6ebff" stroke-width="3"/>`

// anticlockwise, so that the ball is on its way up where the next picture lets it go
const whirledBall = () => ldSvgSc(ldSpinAt(180, 100, 1.6, STRING + BALL, true) + HUB)

const ballLetGo = () =>
  ldSvgSc(`
    ${track(70)}<g opacity="0.3">${STRING}</g>${HUB}
    ${ldArrow(250, 78, 250, 16, YELLOW, 4, 14)}<g class="fly">${BALL}</g>`)

const wideEarth = () =>
  ldSvgSc(`
    <ellipse cx="180" cy="100" rx="82" ry="76" fill="${BLUE}"/>
    <path d="M180 6V80M180 122V196" stroke="#e6ebff" stroke-width="2.5" stroke-dasharray="6 6"/>
    <path d="M98 100Q180 130 262 100" fill="none" stroke="${YELLOW}" stroke-width="3"/>
    ${ldSvgText(180, 102, ldT("ekvatorn", "equator", "экватор"), 17, "#fff")}`)

const moonInOrbit = () =>
  ldSvgSc(LD_EARTH(180, 100, 26) + track(78) + ldSpinAt(180, 100, 14, disc(258, 100, 11, GREY), true))

const BIG_EARTH = disc(180, 116, 52, BLUE) + disc(162, 102, 16, "#58b368") + disc(198, 138, 12, "#58b368")
const MOUNTAIN = `<path d="M167 67L176 46H184L193 67Z" fill="#c9a26b"/>`

const thrown = (path: string, colour: string) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="3" stroke-dasharray="5 4"/>`

const SHORT_THROW = thrown("M176 45Q148 46 144 76", YELLOW) + disc(144, 75, 4, YELLOW)
const LONG_THROW = thrown("M176 44C116 42 90 104 131 142", "#ff9f43") + disc(131, 142, 4, "#ff9f43")

const satellite = () =>
  ldSvgSc(BIG_EARTH + track(70, 116, YELLOW) + ldSpinAt(180, 116, 6, ldEmoji(180, 55, "🛰️", 26), true))

const onEarth = () => ldTile("🌍", "30 kilo", "30 kilograms", "30 килограммов")

ldSub(
  "science",
  "sc_gravity",
  "5-10",
  "🍎",
  "Varför faller saker?¦Why do things fall?¦Почему всё падает?",
  ["nat_space", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Släpper du ett äpple så faller det till marken. Det är jorden som drar i det! Den osynliga kraften kallas gravitation, eller tyngdkraft.¦Let go of an apple and it falls to the ground. The Earth is pulling it! This invisible force is called gravity.¦Отпусти яблоко, и оно упадёт. Это Земля тянет его к себе! Эта невидимая сила называется силой тяжести, или гравитацией.",
        fallingApple(),
      ),
      ldStp(
        "Gravitationen drar allting mot jordens mitt. Så är det runt hela jordklotet. Därför ramlar ingen av, inte ens på andra sidan!¦Gravity pulls everything towards the centre of the Earth. It does so on every side of the globe. That is why nobody falls off, not even on the other side!¦Гравитация тянет всё к центру Земли, с какой стороны ни посмотри. Поэтому с земного шара никто не падает, даже на другой его стороне!",
        pullToTheCentre(),
      ),
      ldStp(
        "Det berättas att Isaac Newton såg ett äpple falla från ett träd för mer än 300 år sedan. Då undrade han: om jorden drar i äpplet, drar den i månen också?¦The story goes that more than 300 years ago, Isaac Newton saw an apple fall from a tree. He wondered: if the Earth pulls on the apple, does it pull on the Moon too?¦Рассказывают, что больше 300 лет назад Исаак Ньютон увидел, как с дерева падает яблоко. Он задумался: раз Земля притягивает яблоко, может быть, она притягивает и Луну?",
        ldTilesSc(3, [
          ldTile("🌳", "träd", "tree", "дерево"),
          ldTile("🍎", "äpple", "apple", "яблоко"),
          ldTile("🌙", "månen också?", "the Moon too?", "и Луну тоже?"),
        ]),
      ),
      ldStp(
        "Utan luft faller tunga och lätta saker precis lika fort. Hos oss singlar en fjäder sakta ner, men det är bara för att luften bromsar den.¦Without air, heavy and light things fall just as fast as each other. A feather drifts down slowly here, but only because the air holds it back.¦Без воздуха тяжёлые и лёгкие предметы падают одинаково быстро. У нас пёрышко опускается медленно только потому, что его тормозит воздух.",
        ldTilesSc(2, [
          ldTile("🔨", "hammare", "hammer", "молоток"),
          ldTile("🪶", "fjäder", "feather", "перо"),
        ]),
      ),
      ldStp(
        "På månen finns ingen luft. År 1971 släppte en astronaut en hammare och en fjäder där på samma gång. De landade precis samtidigt!¦There is no air on the Moon. In 1971 an astronaut dropped a hammer and a feather there together. They landed at the very same moment!¦На Луне воздуха нет. В 1971 году астронавт отпустил там одновременно молоток и перо. Они упали в один и тот же миг!",
        ldTilesSc(3, [
          ldTile("🌙", "månen", "the Moon", "Луна"),
          ldTile("🔨", "hammare", "hammer", "молоток"),
          ldTile("🪶", "fjäder", "feather", "перо"),
        ]),
      ),
      ldStp(
        "Gravitationen håller också kvar luften och haven på jorden. Utan den skulle de sväva iväg ut i rymden!¦Gravity also holds the air and the seas to the Earth. Without it, they would drift off into space!¦А ещё гравитация удерживает на Земле воздух и моря. Без неё они улетели бы в космос!",
        ldTilesSc(3, [
          ldTile("🌬️", "luften", "the air", "воздух"),
          ldTile("🌊", "haven", "the seas", "моря"),
          ldTile("🌍", "jorden", "the Earth", "Земля"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_weight",
  "6-10",
  "⚖️",
  "Vad väger du på månen?¦Your weight on the Moon¦Твой вес на Луне",
  ["nat_space", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Vågen visar hur hårt jorden drar i dig. Andra himlakroppar drar svagare eller starkare. Därför skulle du väga olika mycket på månen, Mars och Jupiter.¦Your weight shows how hard the Earth pulls on you. Other worlds pull more gently or harder. So you would have a different weight on the Moon, on Mars and on Jupiter.¦Вес показывает, как сильно тебя притягивает Земля. Другие небесные тела притягивают слабее или сильнее. Поэтому на Луне, Марсе и Юпитере твой вес был бы разным.",
        ldTilesSc(3, [
          ldTile("🌙", "månen", "the Moon", "Луна"),
          ldTile(":mars:", "Mars", "Mars", "Марс"),
          ldTile(":jupiter:", "Jupiter", "Jupiter", "Юпитер"),
        ]),
      ),
      ldStp(
        "På månen är gravitationen ungefär sex gånger svagare. Väger du 30 kilo här, visar vågen bara 5 kilo där. Du skulle kunna hoppa jättehögt!¦On the Moon, gravity is about six times weaker. If you weigh 30 kilograms here, the scales would show only 5 there. You could jump much higher!¦На Луне притяжение примерно в шесть раз слабее. Если здесь ты весишь 30 килограммов, там весы покажут всего 5. И прыгать можно гораздо выше!",
        ldTilesSc(2, [onEarth(), ldTile("🌙", "5 kilo", "5 kilograms", "5 килограммов", "hl")]),
        "30 → 5",
      ),
      ldStp(
        "På Mars väger du lite mer än en tredjedel av vad du väger här. I stället för 30 kilo visar vågen 11.¦On Mars you weigh a little over a third of what you weigh here. Instead of 30 kilograms, the scales show 11.¦На Марсе твой вес чуть больше трети земного. Вместо 30 килограммов весы покажут 11.",
        ldTilesSc(2, [onEarth(), ldTile(":mars:", "11 kilo", "11 kilograms", "11 килограммов", "hl")]),
        "30 → 11",
      ),
      ldStp(
        "Jätteplaneten Jupiter drar hårt. Där väger du ungefär två och en halv gånger så mycket: 76 kilo i stället för 30. Det vore tungt bara att stå upp!¦Giant Jupiter pulls hard. There you weigh about two and a half times as much: 76 kilograms instead of 30. Just standing up would be hard work!¦Великан Юпитер притягивает сильно. Там ты весишь примерно в два с половиной раза больше: 76 килограммов вместо 30. Даже стоять было бы тяжело!",
        ldTilesSc(2, [onEarth(), ldTile(":jupiter:", "76 kilo", "76 kilograms", "76 килограммов", "hl")]),
        "30 → 76",
      ),
      ldStp(
        "Men du blir varken större eller mindre! Din massa, alltså hur mycket det finns av dig, är densamma överallt. Bara dragningskraften ändras, och därmed din tyngd.¦But you don't get any bigger or smaller! Your mass, which is how much of you there is, stays the same everywhere. Only the pull changes, and with it your weight.¦Но ты не становишься ни больше, ни меньше! Твоя масса, то есть сколько в тебе вещества, везде одна и та же. Меняется только притяжение, а с ним и вес.",
        ldTilesSc(1, [
          ldTile(
            "🧒",
            "samma barn, olika tyngd",
            "the same child, a different weight",
            "ребёнок тот же, а вес другой",
          ),
        ]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_law",
  "7-12",
  "🌐",
  "Gravitations\u00ADlagen¦The law of gravity¦Закон тяготения",
  ["nat_space", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Alla saker drar i varandra. Till och med du och din kompis! Men den kraften är så svag att ni aldrig märker den.¦All things pull on each other. Even you and your friend do! But that pull is far too weak for you to notice.¦Все предметы притягиваются друг к другу. Даже вы с другом! Только это притяжение такое слабое, что его не заметить.",
        ldTilesSc(3, [
          ldTile("🧒", "du", "you", "ты"),
          ldTile("↔️", "pytteliten kraft", "a tiny pull", "крошечная сила"),
          ldTile("🧒", "en kompis", "a friend", "друг"),
        ]),
      ),
      ldStp(
        "Första regeln: ju tyngre något är, desto starkare drar det. Jorden är mycket tyngre än månen, så den drar mycket starkare.¦Rule one: the heavier something is, the stronger its pull. The Earth is much heavier than the Moon, so it pulls much harder.¦Первое правило: чем тяжелее тело, тем сильнее оно притягивает. Земля намного тяжелее Луны, поэтому и тянет намного сильнее.",
        strongAndWeak(),
        "tyngre = starkare¦heavier = stronger¦тяжелее = сильнее",
      ),
      ldStp(
        "Andra regeln: ju längre bort, desto svagare blir kraften. På dubbla avståndet är bara en fjärdedel av kraften kvar.¦Rule two: the farther away, the weaker the pull. At twice the distance, only a quarter of the pull is left.¦Второе правило: чем дальше, тем притяжение слабее. Если расстояние вдвое больше, от силы остаётся только четверть.",
        farApart(),
        "2× längre = 4× svagare¦2× as far = 4× weaker¦2× дальше = 4× слабее",
      ),
      ldStp(
        "Det här är gravitationslagen. Isaac Newton skrev ner den för över 300 år sedan. Den gäller överallt i universum: för äpplen, månar och stjärnor.¦This is the law of gravity. Isaac Newton wrote it down over 300 years ago. It holds everywhere in the universe: for apples, moons and stars.¦Это закон всемирного тяготения. Исаак Ньютон записал его больше 300 лет назад. Он действует во всей Вселенной: для яблок, лун и звёзд.",
        ldTilesSc(3, [
          ldTile("🍎", "äpplen", "apples", "яблоки"),
          ldTile("🌙", "månar", "moons", "луны"),
          ldTile("⭐", "stjärnor", "stars", "звёзды"),
        ]),
      ),
      ldStp(
        "Samma lag håller kvar planeterna i deras banor runt solen. Den får också månen att gå varv efter varv runt jorden.¦The same law keeps the planets going around the Sun. It also keeps the Moon going round and round the Earth.¦По этому же закону планеты кружат вокруг Солнца и не улетают прочь. А Луна так же кружит вокруг Земли.",
        threePlanets(),
      ),
      ldStp(
        "Månen drar i haven så att vattnet stiger och sjunker. Det kallas tidvatten. Vid Atlantens kust kan det skilja flera meter, men i Östersjön märks det knappt.¦The Moon pulls on the seas and makes the water rise and fall. These are the tides. On the Atlantic coast they can be several metres high, but the Baltic Sea has hardly any.¦Луна притягивает моря, и вода то поднимается, то опускается. Это приливы и отливы. У берегов Атлантики они достигают нескольких метров, а в Балтийском море почти незаметны.",
        ldTilesSc(3, [
          ldTile("🌙", "månen drar", "the Moon pulls", "Луна тянет"),
          ldTile(":tide-high:", "flod", "high tide", "прилив"),
          ldTile(":tide-low:", "ebb", "low tide", "отлив"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_inertia",
  "6-10",
  "🚌",
  "Tröghet och friktion¦Inertia and friction¦Инерция и трение",
  ["nat_matter", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "En sten börjar aldrig rulla av sig själv. Det som ligger stilla fortsätter att ligga stilla, ända tills något knuffar på det.¦A stone never starts rolling all by itself. Things that are still stay still, until something pushes them.¦Камень никогда не покатится сам собой. То, что лежит спокойно, так и будет лежать, пока его что-нибудь не толкнёт.",
        ldTilesSc(2, [ldTile("👉", "en knuff", "a push", "толчок"), ldTile("🪨", "sten", "stone", "камень")]),
      ),
      ldStp(
        "Och det som rör sig fortsätter rakt fram med samma fart, om inget hindrar det. Det kallas tröghet.¦And things that are moving keep going straight on at the same speed, unless something gets in the way. This is called inertia.¦А то, что движется, продолжает двигаться прямо и с той же скоростью, если ему ничто не мешает. Это называется инерцией.",
        ldTilesSc(3, [
          ldTile("⚽", "boll", "ball", "мяч"),
          ldTile("➡️", "rakt fram", "straight on", "прямо"),
          ldTile("🥅", "mål", "goal", "ворота"),
        ]),
      ),
      ldStp(
        "Du känner trögheten när bussen bromsar. Bussen stannar, men din kropp fortsätter framåt. Håll i dig!¦You can feel inertia when a bus brakes. The bus stops, but your body carries on forward. Hold on tight!¦Инерцию легко почувствовать, когда тормозит автобус. Он останавливается, а твоё тело ещё движется вперёд. Держись крепче!",
        ldTilesSc(2, [
          ldTile("🚌", "bussen bromsar", "the bus brakes", "автобус тормозит"),
          ldTile("🧍", "du åker framåt", "you go forward", "тебя несёт вперёд"),
        ]),
      ),
      ldStp(
        "Därför har vi bilbälte. Om bilen tvärstannar håller bältet fast din kropp, så att du inte kastas framåt.¦That is why we wear seat belts. If the car stops suddenly, the belt holds your body so that you aren't thrown forward.¦Вот зачем нужен ремень безопасности. Если машина резко остановится, он удержит тебя и не даст полететь вперёд.",
        ldTilesSc(2, [
          ldTile("🚗", "bilen stannar", "the car stops", "машина тормозит"),
          ldTile(":seat-belt:", "bältet på", "belt on", "ремень пристёгнут", "hl"),
        ]),
      ),
      ldStp(
        "Varför stannar då en boll som rullar? Den gnids mot marken och luften, och det bromsar. Det kallas friktion. På is är friktionen liten, så där glider du långt.¦So why does a rolling ball stop? It rubs against the ground and the air, and that slows it down. This is called friction. On ice there is little friction, so you glide a long way.¦Почему же катящийся мяч останавливается? Он трётся о землю и о воздух, и это его тормозит. Так действует трение. На льду трение маленькое, поэтому ты скользишь далеко.",
        ldTilesSc(3, [
          ldTile("⚽", "gräs: mycket friktion", "grass: lots of friction", "трава: трение большое"),
          ldTile("🧊", "is: lite friktion", "ice: little friction", "лёд: трение маленькое"),
          ldTile("⛸️", "du glider", "gliding", "скольжение"),
        ]),
      ),
      ldStp(
        "I rymden finns nästan ingen friktion. En raket kan stänga av motorn och ändå flyga vidare, ända tills något stoppar den.¦In space there is almost no friction. A rocket can switch off its engine and still fly on and on, until something stops it.¦В космосе трения почти нет. Ракета может выключить двигатель и лететь дальше, пока её что-нибудь не остановит.",
        ldTilesSc(1, [ldTile("🚀", "ingen friktion", "no friction", "трения нет")]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_centrifugal",
  "6-12",
  "🎡",
  "Centrifugal\u00ADkraften¦Centrifugal force¦Центробежная сила",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Snurra en boll i ett snöre, runt, runt. Känner du hur den drar utåt? Det brukar kallas centrifugalkraft.¦Whirl a ball round and round on a string. Can you feel it tugging outwards? That pull is called centrifugal force.¦Раскрути мячик на верёвке. Чувствуешь, как он тянет наружу? Это называют центробежной силой.",
        whirledBall(),
      ),
      ldStp(
        "Vad händer om du släpper snöret? Bollen fortsätter inte i en cirkel. Den flyger rakt fram, åt det håll den just var på väg.¦What happens if you let go? The ball doesn't carry on in a circle. It flies straight on, the way it was heading just then.¦Что будет, если отпустить верёвку? Мячик больше не пойдёт по кругу. Он полетит прямо, туда, куда двигался в этот миг.",
        ballLetGo(),
      ),
      ldStp(
        "Trögheten gör att bollen hela tiden vill rakt fram. Men snöret drar den inåt och tvingar den att gå i en cirkel. Därför känns det som om bollen drar utåt.¦Because of inertia, the ball always wants to go straight. But the string pulls it inwards and forces it into a circle. That is why it feels as if the ball pulls outwards.¦По инерции мячик всё время стремится лететь прямо. А верёвка тянет его внутрь и заставляет идти по кругу. Вот и кажется, что он тянет наружу.",
        ldTilesSc(3, [
          ldTile("➡️", "vill rakt fram", "wants to go straight", "стремится прямо"),
          ldTile("🪢", "snöret drar inåt", "the string pulls in", "верёвка тянет внутрь"),
          ldTile("⭕", "det blir en cirkel", "it makes a circle", "выходит круг"),
        ]),
      ),
      ldStp(
        "Samma sak känner du i en karusell: du trycks utåt. Och när bilen svänger i en kurva trycks du åt sidan, ut från svängen.¦You feel the same thing on a carousel: you are pushed outwards. And when a car takes a bend, you are pushed towards the outside of the bend.¦То же самое ты чувствуешь на карусели: тебя отклоняет наружу. И в машине на повороте тебя прижимает к внешней стороне.",
        ldTilesSc(2, [
          ldTile("🎠", "karusell", "carousel", "карусель"),
          ldTile("🚗", "en kurva", "a bend", "поворот"),
        ]),
      ),
      ldStp(
        "Svinga en hink med vatten runt i en stor cirkel. Går det tillräckligt fort stannar vattnet kvar, till och med när hinken är upp och ner! Prova utomhus.¦Swing a bucket of water round in a big circle. If it goes fast enough, the water stays in, even when the bucket is upside down! Try it outdoors.¦Раскрути ведёрко с водой по большому кругу. Если крутить достаточно быстро, вода не выльется, даже когда оно вверх дном! Пробуй на улице.",
        ldTilesSc(2, [
          ldTile("🪣", "hink", "bucket", "ведро"),
          ldTile("💧", "vattnet stannar kvar", "the water stays in", "вода не выливается"),
        ]),
      ),
      ldStp(
        "Tvättmaskinen och salladsslungan snurrar jättefort. Vattnet slungas ut genom små hål, medan kläderna och salladen blir kvar.¦Washing machines and salad spinners whirl very fast. The water is thrown out through little holes, while the clothes and the salad stay inside.¦Стиральная машина и сушилка для салата крутятся очень быстро. Вода вылетает через дырочки, а бельё и салат остаются внутри.",
        ldTilesSc(3, [
          ldTile("👕", "kläder", "clothes", "бельё"),
          ldTile(":washing-machine:", "snurrar", "spinning", "крутится"),
          ldTile("💧", "vattnet ut", "water out", "вода вылетает"),
        ]),
      ),
      ldStp(
        "Jorden snurrar också! Därför är den inte helt rund. Den är lite bredare vid ekvatorn än från pol till pol.¦The Earth spins too! That is why it isn't perfectly round. It is a little wider at the equator than from pole to pole.¦Земля тоже вращается! Поэтому она не совсем круглая. По экватору она чуть шире, чем от полюса до полюса.",
        wideEarth(),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_orbit",
  "7-12",
  "🛰️",
  "Att falla runt jorden¦Falling around the Earth¦Падение вокруг Земли",
  ["nat_space", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Varför ramlar inte månen ner? Den faller faktiskt mot jorden hela tiden! Men den rör sig så fort åt sidan att den alltid missar.¦Why doesn't the Moon fall down? In fact it is falling towards the Earth all the time! But it moves sideways so fast that it keeps missing.¦Почему Луна не падает? На самом деле она всё время падает на Землю! Но она так быстро движется вбок, что всегда пролетает мимо.",
        moonInOrbit(),
      ),
      ldStp(
        "Tänk dig att du står på ett jättehögt berg och kastar en boll. Kastar du löst landar den alldeles i närheten.¦Imagine standing on a very high mountain and throwing a ball. If you throw it gently, it lands close by.¦Представь, что ты стоишь на высоченной горе и бросаешь мяч. Если бросить слабо, он упадёт совсем рядом.",
        ldSvgSc(BIG_EARTH + MOUNTAIN + SHORT_THROW),
      ),
      ldStp(
        "Kastar du hårdare landar den längre bort. Jorden är ju rund, så marken böjer av under bollen medan den faller.¦Throw it harder and it lands farther away. The Earth is round, so the ground curves away beneath the ball as it falls.¦Брось сильнее, и он упадёт дальше. Ведь Земля круглая: пока мяч падает, её поверхность уходит из-под него вниз.",
        ldSvgSc(BIG_EARTH + MOUNTAIN + SHORT_THROW + LONG_THROW),
      ),
      ldStp(
        "Med precis rätt fart landar bollen aldrig. Den faller runt hela jorden, som en satellit! Då är den i omloppsbana.¦At just the right speed, the ball never lands. It falls around the whole Earth, like a satellite! Now it is in orbit.¦А если скорость будет как раз нужной, мяч не упадёт никогда. Он будет падать вокруг всей Земли, как спутник! Это и значит выйти на орбиту.",
        satellite(),
      ),
      ldStp(
        "Precis så rör sig den internationella rymdstationen. Den susar fram i 28 000 kilometer i timmen. Ett varv runt jorden tar bara 90 minuter.¦That is just how the International Space Station moves. It races along at 28 000 kilometres an hour. One lap of the Earth takes only 90 minutes.¦Именно так летит Международная космическая станция. Её скорость — 28 000 километров в час. Один виток вокруг Земли занимает всего 90 минут.",
        ldTilesSc(2, [
          ldTile(":space-station:", "28 000 km i timmen", "28 000 km per hour", "28 000 км в час"),
          ldTile("⏱️", "90 minuter", "90 minutes", "90 минут"),
        ]),
      ),
      ldStp(
        "Astronauterna svävar, men inte för att gravitationen är borta. Den finns där uppe också! De svävar för att de faller tillsammans med stationen.¦Astronauts float, but not because gravity is gone. It is up there too! They float because they are falling together with the station.¦Космонавты парят не потому, что притяжение исчезло. Оно есть и там! Просто они падают вместе со станцией.",
        ldTilesSc(2, [
          ldTile("🧑‍🚀", "astronaut", "astronaut", "космонавт"),
          ldTile(":space-station:", "faller tillsammans", "falling together", "падают вместе"),
        ]),
      ),
    ],
  }),
)
