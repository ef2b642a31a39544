/** The Sun, the planets, the Moon, day and night, and the stars. */
import { times } from "../../kit/lists.ts"
import {
  disc,
  LD_EARTH,
  LD_SUN_RAYS,
  ldPlanetsSvg,
  ldSpinAt,
  ldStp,
  ldSub,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
  ON_STAGE,
  strokes,
} from "../kit.ts"

const YELLOW = "#ffd45e"
const MUTED = "#a8b4d8"

const sun = (x: number, y: number, r: number) =>
  disc(x, y, r, YELLOW) + disc(x, y, Math.round(0.78 * r), "#ffe18a")

const orbit = (r: number) =>
  `<circle cx="180" cy="100" r="${r}" fill="none" stroke="#8f9cc9" stroke-width="2" stroke-dasharray="4 6"/>`

const sunbeam = (from: number, to: number) =>
  `<path class="flow" d="M${from} 100H${to}" stroke="${YELLOW}" stroke-width="4"/>`

/** The right half of a ball, which the Sun at the left doesn't reach. */
const shadow = (x: number, y: number, r: number) =>
  `<path d="M${x} ${y - r}a${r} ${r} 0 0 1 0 ${2 * r}Z" fill="#0b1029" opacity="0.78"/>`

const SUN = ldSvgSc(ldSpinAt(180, 100, 40, LD_SUN_RAYS(180, 100, 58), true) + sun(180, 100, 58))

const sunAndEarth = () => ({
  ...ldSvgSc(`
    ${sun(-20, 100, 120)}${disc(236, 80, 2.5, "#6db1ff")}
    <circle cx="236" cy="80" r="13" fill="none" stroke="#e6ebff" stroke-width="1.5"/>
    ${ldSvgText(236, 120, ldT("jorden", "the Earth", "Земля"), 22)}
    ${ldSvgText(236, 145, ldT("(här ritad för stor)", "(drawn too large here)", "(на деле она ещё меньше)"), 17, MUTED)}`),
  cls: "edge",
})

const SUNLIGHT = ldSvgSc(sun(52, 100, 34) + sunbeam(94, 278) + LD_EARTH(310, 100, 24))

const MOON_ORBIT = ldSvgSc(
  orbit(80) +
    LD_EARTH(180, 100, 34) +
    ldSpinAt(180, 100, 14, disc(260, 100, 13, "#cfd3dc") + disc(256, 96, 3.5, "#9ba1b0"), true),
)

const MOONLIGHT = ldSvgSc(`
  ${sun(52, 100, 32)}${sunbeam(92, 222)}${disc(276, 100, 46, "#e8eaf0")}
  <g fill="#c3c8d4"><circle cx="256" cy="84" r="8"/><circle cx="262" cy="120" r="5"/><circle cx="296" cy="106" r="9"/></g>
  ${shadow(276, 100, 46)}`)

const dayAndNight = () =>
  ldSvgSc(`
    ${sun(56, 90, 36)}${disc(240, 90, 62, "#3b82f6")}${shadow(240, 90, 62)}
    <circle cx="240" cy="90" r="62" fill="none" stroke="#3b82f6" stroke-width="2"/>
    ${ldSpinAt(240, 90, 8, `<circle cx="190" cy="90" r="7" fill="${YELLOW}" stroke="#fff" stroke-width="2"/>`, true)}
    ${ldSvgText(238, 182, ldT("1 varv = 24 timmar", "1 turn = 24 hours", "1 оборот = 24 часа"), 16)}`)

const YEAR = ldSvgSc(
  orbit(80) +
    sun(180, 100, 30) +
    ldSpinAt(
      180,
      100,
      12,
      ldSpinAt(260, 100, 1.5, disc(260, 100, 13, "#3b82f6") + disc(257, 96, 5.5, "#58b368"), true),
      true,
    ),
)

const tilt = () =>
  ldSvgSc(`
    <g transform="rotate(23.5 180 110)">
      ${LD_EARTH(180, 110, 56)}
      <path d="M180 26V194" stroke="#fff" stroke-width="3" stroke-dasharray="7 6"/>
    </g>
    ${ldSvgText(218, 22, ldT("norr", "north", "север"), 14, YELLOW)}`)

// with even steps alone the stars would line up in streaks
const STAR_FIELD = Array.from({ length: 46 }, (_, i) => {
  const [x, y] = [((97 * i + 31 * i * i) % 337) + 10, ((53 * i + 17 * i * i) % 179) + 10]
  return `<circle cx="${x}" cy="${y}" r="${(9 + 6 * (i % 3)) / 10}" fill="#fff" opacity="${(50 + 15 * (i % 4)) / 100}"/>`
}).join("")

const DIPPER = [
  [45, 112],
  [90, 92],
  [130, 88],
  [170, 100],
  [228, 86],
  [236, 132],
  [178, 140],
]

const dipper = () =>
  ldSvgSc(`${STAR_FIELD}
    <polyline points="${DIPPER.join(" ")} ${DIPPER[3]}" fill="none" stroke="#9fc3ff" stroke-width="1.5"/>
    <path d="M236 132L228 86L213 24" fill="none" stroke="${YELLOW}" stroke-width="2" stroke-dasharray="5 5"/>
    ${DIPPER.map(([x, y]) => disc(x, y, 4.5, "#fff")).join("")}${disc(212, 20, 6, YELLOW)}
    ${ON_STAGE}
      ${ldSvgText(198, 25, ldT("Polstjärnan", "North Star", "Полярная звезда"), 17, YELLOW, "end")}
      ${ldSvgText(130, 174, ldT("Karlavagnen", "the Big Dipper", "Большой Ковш"), 18)}
    </g>`)

/** The arms trail behind as the galaxy turns. */
const ARM = times(70, i => {
  const [angle, away] = [-0.07 * i, 8 + 1.16 * i]
  return `${(180 + away * Math.cos(angle)).toFixed(1)} ${(100 + away * Math.sin(angle)).toFixed(1)}`
}).join("L")

const GALAXY = ldSvgSc(
  ldSpinAt(
    180,
    100,
    40,
    [0, 90, 180, 270]
      .map(
        turn => `<g transform="rotate(${turn} 180 100)">
        <g opacity="0.35">${strokes(`M${ARM}`, "#9fc3ff", 20)}</g>${strokes(`M${ARM}`, "#dce8ff", 4)}</g>`,
      )
      .join(""),
  ) + disc(180, 100, 18, "#fff2b8"),
)

ldSub("space", "sp_sun", "6-10", "☀️", "Solen¦The Sun¦Солнце", ["nat_space", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Solen är en stjärna, vår alldeles egen. Den är ett jättestort klot av glödhet gas.¦The Sun is a star, our very own. It is a giant ball of glowing hot gas.¦Солнце — это звезда, наша собственная. Это огромный шар из раскалённого газа.",
      SUN,
    ),
    ldStp(
      "Solen är enorm. Mer än en miljon jordklot skulle få plats inuti den! Bredvid solen är jorden bara en liten prick.¦The Sun is enormous. More than a million Earths would fit inside it! Next to the Sun, the Earth is just a tiny dot.¦Солнце громадное. Внутри него поместилось бы больше миллиона таких планет, как Земля! Рядом с ним Земля — просто точка.",
      sunAndEarth(),
      "över 1 000 000¦over 1 000 000¦более 1 000 000",
    ),
    ldStp(
      "På solens yta är det ungefär 5 500 grader varmt. Längst in i mitten är det över 15 miljoner grader!¦The surface of the Sun is about 5 500 degrees. Right in the centre it is over 15 million degrees!¦На поверхности Солнца около 5 500 градусов. А в самом центре — больше 15 миллионов градусов!",
      ldTilesSc(2, [
        ldTile("🌡️", "ytan: 5 500 °C", "the surface: 5 500 °C", "поверхность: 5 500 °C"),
        ldTile("🔥", "mitten: 15 miljoner °C", "the centre: 15 million °C", "центр: 15 миллионов °C"),
      ]),
    ),
    ldStp(
      "Solen är så långt borta att ljuset behöver drygt 8 minuter för att komma hit. Solskenet du ser nu gav sig alltså iväg för en stund sedan!¦The Sun is so far away that its light takes just over 8 minutes to reach the Earth. So the sunshine you see now set off a little while ago!¦Солнце так далеко, что его свет летит до Земли чуть больше восьми минут. Значит, луч, который ты видишь сейчас, отправился в путь несколько минут назад!",
      SUNLIGHT,
      "☀️ → 🌍  8 min¦☀️ → 🌍  8 min¦☀️ → 🌍  8 мин",
    ),
    ldStp(
      "Solen ger ljus och värme åt allt som lever: växter, djur och människor. Men titta aldrig rakt på solen! Det kan skada ögonen.¦The Sun gives light and warmth to everything that lives: plants, animals and people. But never look straight at the Sun! It can harm your eyes.¦Солнце даёт свет и тепло всему живому: растениям, животным и людям. Но никогда не смотри прямо на Солнце! Это может повредить глаза.",
      ldTilesSc(3, [
        ldTile("🌱", "växter", "plants", "растения"),
        ldTile("🐾", "djur", "animals", "животные"),
        ldTile("🧒", "människor", "people", "люди"),
      ]),
    ),
  ],
}))

ldSub("space", "sp_planets", "6-10", "🪐", "Planeterna¦The planets¦Планеты", ["nat_space", 4], () => ({
  V: {},
  steps: [
    ldStp(
      "Åtta planeter går runt solen. En av dem är jorden, där vi bor.¦Eight planets travel around the Sun. One of them is the Earth, where we live.¦Вокруг Солнца движутся восемь планет. Одна из них — Земля, на которой мы живём.",
      ldPlanetsSvg(-1),
      "1 2 3 4 5 6 7 8",
    ),
    ldStp(
      "Närmast solen ligger Merkurius, Venus, jorden och Mars. De är av sten. Längre ut kommer Jupiter, Saturnus, Uranus och Neptunus. De är jättar av gas och is.¦Nearest the Sun are Mercury, Venus, the Earth and Mars. They are made of rock. Further out come Jupiter, Saturn, Uranus and Neptune. They are giants of gas and ice.¦Ближе всего к Солнцу Меркурий, Венера, Земля и Марс. Они каменные. Дальше идут Юпитер, Сатурн, Уран и Нептун. Это гиганты из газа и льда.",
      ldPlanetsSvg(-1),
    ),
    ldStp(
      "Merkurius är närmast solen och minst av planeterna. Där är det stekhett på dagen och iskallt på natten.¦Mercury is nearest to the Sun, and it is the smallest planet. It is scorching hot by day and freezing cold at night.¦Меркурий ближе всех к Солнцу, и это самая маленькая планета. Днём там страшная жара, а ночью лютый мороз.",
      ldPlanetsSvg(0),
    ),
    ldStp(
      "Venus är den hetaste planeten, ungefär 460 grader. Den är helt täckt av tjocka moln. I skymningen kan du se den lysa klart på himlen.¦Venus is the hottest planet, about 460 degrees. It is covered all over in thick clouds. At dusk you can see it shining brightly in the sky.¦Венера — самая горячая планета: там около 460 градусов. Она вся укрыта густыми облаками. В сумерках она ярко сияет на небе.",
      ldPlanetsSvg(1),
    ),
    ldStp(
      "Jorden är vårt hem. Här finns vatten att dricka och luft att andas. Det är den enda plats där vi vet att det finns liv.¦The Earth is our home. It has water to drink and air to breathe. It is the only place where we know there is life.¦Земля — наш дом. Здесь есть вода, чтобы пить, и воздух, чтобы дышать. Это единственное известное нам место, где есть жизнь.",
      ldPlanetsSvg(2),
    ),
    ldStp(
      "Mars är röd, för marken är full av järnoxid, alltså rost. Där finns den största vulkan vi känner till. Robotbilar har kört runt och utforskat Mars.¦Mars is red because its ground is full of iron oxide, which is rust. It has the largest volcano we know of. Robot rovers have driven around and explored it.¦Марс красный, потому что в его грунте много оксида железа, то есть ржавчины. Там стоит самый большой из известных вулканов. Планету исследовали роботы-марсоходы.",
      ldPlanetsSvg(3),
    ),
    ldStp(
      "Jupiter är störst. Alla de andra planeterna skulle få plats inuti den! Den stora röda fläcken är en storm som har blåst i hundratals år.¦Jupiter is the largest planet. All the others would fit inside it! Its great red spot is a storm that has been blowing for hundreds of years.¦Юпитер — самая большая планета. В нём поместились бы все остальные! Его Большое красное пятно — это буря, которая бушует уже сотни лет.",
      ldPlanetsSvg(4),
    ),
    ldStp(
      "Saturnus har vackra ringar av is och sten. Planeten är så lätt för sin storlek att den skulle flyta i vatten, om det fanns ett så stort badkar!¦Saturn has beautiful rings of ice and rock. It is so light for its size that it would float on water, if there were a bath big enough!¦У Сатурна красивые кольца из льда и камней. Для своего размера он такой лёгкий, что плавал бы в воде, найдись такая огромная ванна!",
      ldPlanetsSvg(5),
    ),
    ldStp(
      "Uranus är blågrön och fruktansvärt kall. Den lutar så mycket att den ligger på sidan och rullar runt solen som en boll.¦Uranus is blue-green and bitterly cold. It is tilted so far that it lies on its side and rolls around the Sun like a ball.¦Уран сине-зелёный и очень холодный. Он так сильно наклонён, что лежит на боку и катится вокруг Солнца, как мяч.",
      ldPlanetsSvg(6),
    ),
    ldStp(
      "Neptunus ligger längst bort från solen. Den är blå, och där blåser de starkaste vindarna. Ett enda varv runt solen tar 165 år!¦Neptune is furthest from the Sun. It is blue, and it has the strongest winds. A single trip around the Sun takes it 165 years!¦Нептун дальше всех от Солнца. Он синий, и на нём дуют самые сильные ветры. Один оборот вокруг Солнца он делает за 165 лет!",
      ldPlanetsSvg(7),
    ),
  ],
}))

ldSub("space", "sp_moon", "5-9", "🌙", "Månen¦The Moon¦Луна", ["nat_space", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Månen går i en bana runt jorden, varv efter varv. Den är vår närmaste granne i rymden.¦The Moon travels around the Earth, again and again. It is our nearest neighbour in space.¦Луна движется вокруг Земли, круг за кругом. Это наша ближайшая соседка в космосе.",
      MOON_ORBIT,
    ),
    ldStp(
      "Det är ungefär 384 000 kilometer till månen. Där finns ingen luft, inget vatten att dricka och inget liv.¦The Moon is about 384 000 kilometres away. It has no air, no water to drink and no life.¦До Луны примерно 384 000 километров. Там нет ни воздуха, ни жидкой воды, ни жизни.",
      ldTilesSc(3, [
        ldTile("🌍", "jorden", "the Earth", "Земля"),
        ldTile("↔️", "384 000 km", "384 000 km", "384 000 км"),
        ldTile("🌙", "månen", "the Moon", "Луна"),
      ]),
      "384 000 km¦384 000 km¦384 000 км",
    ),
    ldStp(
      "Månen lyser inte själv. Solen lyser på den, och ljuset studsar vidare till oss. Månsken är alltså egentligen solsken!¦The Moon makes no light of its own. The Sun shines on it, and the light bounces on to us. So moonlight is really sunlight!¦Луна сама не светит. Её освещает Солнце, а она отражает этот свет к нам. Так что лунный свет на самом деле солнечный!",
      MOONLIGHT,
    ),
    ldStp(
      "Ett varv runt jorden tar ungefär en månad. Under tiden ser vi olika mycket av månens solbelysta sida, från nymåne till fullmåne. Det kallas månens faser.¦One trip around the Earth takes the Moon about a month. On the way we see more or less of its sunlit side, from new moon to full moon. These are the Moon's phases.¦Луна обходит Землю примерно за месяц. За это время мы видим то меньшую, то большую часть её освещённой стороны, от новолуния до полнолуния. Это фазы Луны.",
      ldTilesSc(5, [
        ldTile("🌑", "nymåne", "new moon", "ново\u00ADлуние"),
        ldTile("🌒", "skära", "crescent", "серп"),
        ldTile("🌓", "halv", "half", "половина"),
        ldTile("🌔", "nästan full", "nearly full", "почти полная"),
        ldTile("🌕", "fullmåne", "full moon", "полно\u00ADлуние"),
      ]),
    ),
    ldStp(
      "Månen snurrar precis ett varv runt sig själv medan den går ett varv runt jorden. Därför vänder den alltid samma sida mot oss. Baksidan kan vi aldrig se härifrån.¦The Moon spins round exactly once on each trip around the Earth. That is why the same side always faces us. We can never see the far side from here.¦За один круг вокруг Земли Луна ровно один раз поворачивается вокруг себя. Поэтому она всегда обращена к нам одной стороной. Обратную сторону с Земли не увидеть.",
      ldTilesSc(2, [
        ldTile("🌝", "framsidan", "the near side", "видимая сторона"),
        ldTile("🌕", "baksidan", "the far side", "обратная сторона", "dim"),
      ]),
    ),
    ldStp(
      "År 1969 landade människor på månen för första gången. Neil Armstrong klev ut först. Månens dragningskraft är så svag att astronauterna kunde ta långa skutt!¦In 1969 people landed on the Moon for the first time. Neil Armstrong stepped out first. The Moon's gravity is so weak that the astronauts could take great big leaps!¦В 1969 году люди впервые высадились на Луну. Первым вышел Нил Армстронг. Притяжение там такое слабое, что астронавты передвигались большими прыжками!",
      ldTilesSc(3, [
        ldTile("🚀", "1969", "1969", "1969"),
        ldTile("🧑‍🚀", "Armstrong", "Armstrong", "Армстронг"),
        ldTile("🌙", "månen", "the Moon", "Луна"),
      ]),
    ),
  ],
}))

ldSub(
  "space",
  "sp_daynight",
  "5-9",
  "🌗",
  "Dag, natt och år¦Day, night and the year¦День, ночь и год",
  ["nat_season", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Jorden snurrar runt som en snurra. Ett varv tar ett dygn, alltså 24 timmar. Följ den gula pricken genom dagen och natten!¦The Earth spins like a top. One turn takes a day and a night, which is 24 hours. Follow the yellow dot through day and night!¦Земля вертится, как волчок. Один оборот занимает сутки, то есть 24 часа. Следи, как жёлтая точка проходит через день и ночь!",
        dayAndNight(),
      ),
      ldStp(
        "På sidan som är vänd mot solen är det dag. På andra sidan är det natt. Det ser ut som om solen rör sig, men det är jorden som snurrar!¦On the side that faces the Sun it is day. On the other side it is night. It looks as if the Sun is moving, but really the Earth is turning!¦На той стороне, что повёрнута к Солнцу, день. А на другой — ночь. Кажется, будто движется Солнце, но на самом деле вращается Земля!",
        ldTilesSc(2, [ldTile("🌞", "dag", "day", "день"), ldTile("🌜", "natt", "night", "ночь")]),
      ),
      ldStp(
        "Jorden snurrar mot öster. Därför går solen upp i öster på morgonen. Mitt på dagen står den som högst, och på kvällen går den ner i väster.¦The Earth turns towards the east. That is why the Sun rises in the east in the morning. At noon it is at its highest, and in the evening it sets in the west.¦Земля вращается на восток. Поэтому утром Солнце встаёт на востоке. В полдень оно выше всего, а вечером садится на западе.",
        ldTilesSc(3, [
          ldTile("🌅", "öster, soluppgång", "east, sunrise", "восток, восход"),
          ldTile("☀️", "mitt på dagen", "noon", "полдень"),
          ldTile("🌇", "väster, solnedgång", "west, sunset", "запад, закат"),
        ]),
      ),
      ldStp(
        "Samtidigt åker jorden i en stor bana runt solen. Ett varv tar ett helt år, 365 dagar.¦At the same time the Earth travels in a great orbit around the Sun. One trip takes a whole year, 365 days.¦А ещё Земля летит по большой орбите вокруг Солнца. Один круг занимает целый год — 365 дней.",
        YEAR,
        "1 år = 365 dagar¦1 year = 365 days¦1 год = 365 дней",
      ),
      ldStp(
        "Jordens axel lutar, och därför har vi årstider. När vår del av jorden lutar mot solen är det sommar. När den lutar bort från solen är det vinter.¦The Earth's axis is tilted, and that gives us seasons. When our part of the Earth leans towards the Sun, it is summer. When it leans away, it is winter.¦Ось Земли наклонена, поэтому бывают времена года. Когда наша часть Земли наклонена к Солнцу, у нас лето. А когда от Солнца — зима.",
        tilt(),
      ),
      ldStp(
        "Långt uppe i norr går solen inte ner alls mitt i sommaren. Det kallas midnattssol. Mitt i vintern går den aldrig upp, och då är det polarnatt.¦Far up in the north the Sun does not set at all in the middle of summer. That is the midnight sun. In the middle of winter it never rises, and that is the polar night.¦Далеко на севере в середине лета Солнце не заходит даже в полночь. Это полярный день. А в середине зимы оно совсем не встаёт. Это полярная ночь.",
        ldTilesSc(2, [
          ldTile("☀️", "midnattssol", "midnight sun", "полярный день"),
          ldTile("🌌", "polarnatt", "polar night", "полярная ночь"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "space",
  "sp_stars",
  "6-10",
  "⭐",
  "Stjärnor och galaxer¦Stars and galaxies¦Звёзды и галактики",
  ["nat_space", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Stjärnorna är solar, precis som vår sol. De är bara så långt borta att de ser ut som små prickar.¦The stars are suns, just like ours. They are so far away that they look like tiny dots.¦Звёзды — это такие же солнца, как наше. Просто они так далеко, что кажутся крошечными точками.",
        ldSvgSc(STAR_FIELD),
      ),
      ldStp(
        "Ingenting är snabbare än ljuset. Det far 300 000 kilometer på en enda sekund. Det är ungefär sju varv runt jorden!¦Nothing is faster than light. It travels 300 000 kilometres in a single second. That is about seven laps around the Earth!¦Нет ничего быстрее света. За одну секунду он пролетает 300 000 километров. Это примерно семь кругов вокруг Земли!",
        ldTilesSc(2, [
          ldTile("⏱️", "en sekund", "one second", "одна секунда"),
          ldTile("🌍", "sju varv", "seven laps", "семь кругов"),
        ]),
        "300 000 km/s¦300 000 km/s¦300 000 км/с",
      ),
      ldStp(
        "Ett ljusår är så långt som ljuset hinner på ett år, ungefär 9 500 miljarder kilometer. Den närmaste stjärnan efter solen är drygt fyra ljusår bort.¦A light-year is how far light travels in a year, about 9 500 billion kilometres. The nearest star after the Sun is just over four light-years away.¦Световой год — это путь, который свет проходит за год: около 9 500 миллиардов километров. До ближайшей после Солнца звезды чуть больше четырёх световых лет.",
        ldTilesSc(2, [
          ldTile("☀️", "solen: 8 ljusminuter", "the Sun: 8 light-minutes", "Солнце: 8 световых минут"),
          ldTile(
            "⭐",
            "närmaste stjärnan: 4 ljusår",
            "nearest star: 4 light-years",
            "ближайшая звезда: 4 световых года",
          ),
        ]),
      ),
      ldStp(
        "Stjärnor som bildar figurer kallas stjärnbilder. Karlavagnen ser ut som en skopa. Följ de två stjärnorna längst ut i skopan uppåt, så hittar du Polstjärnan. Den visar var norr är.¦Stars that make pictures are called constellations. The Big Dipper looks like a ladle. Follow the two stars at the end of its bowl upwards, and you find the North Star. It shows where north is.¦Фигуры из звёзд называют созвездиями. Найди Большой Ковш в созвездии Большой Медведицы. Проведи линию вверх через две крайние звезды ковша — и увидишь Полярную звезду. Она указывает на север.",
        dipper(),
      ),
      ldStp(
        "Stjärnorna bor tillsammans i jättelika samlingar som kallas galaxer. Vår galax heter Vintergatan. Den har mer än 100 miljarder stjärnor, och solen är en av dem.¦Stars gather in enormous groups called galaxies. Our galaxy is the Milky Way. It has more than 100 billion stars, and the Sun is one of them.¦Звёзды собраны в огромные скопления — галактики. Наша галактика называется Млечный Путь. В ней больше 100 миллиардов звёзд, и Солнце — одна из них.",
        GALAXY,
      ),
      ldStp(
        "Det finns kanske hundratals miljarder galaxer. Med teleskop kan vi se några av dem. Rymden är så stor att våra rymdfarare bara har besökt en pytteliten bit!¦There may be hundreds of billions of galaxies. With telescopes we can see some of them. Space is so big that our space travellers have visited only the tiniest bit!¦Галактик, возможно, сотни миллиардов. Некоторые из них видны в телескоп. Космос так велик, что космонавты побывали лишь в крошечном его уголке!",
        ldTilesSc(3, [
          ldTile("🌌", "galaxer", "galaxies", "галактики"),
          ldTile("🔭", "teleskop", "telescope", "телескоп"),
          ldTile("🚀", "rymdfarare", "space travellers", "космонавты"),
        ]),
      ),
    ],
  }),
)
