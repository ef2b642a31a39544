/** Magnets, water, light and electricity. */
import {
  ldArrow,
  ldEmoji,
  ldFocus,
  ldStp,
  ldSub,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
} from "../kit.ts"

const YELLOW = "#ffd45e"
const POLES = { N: "#e5484d", S: "#4a90e8" }

type Pole = keyof typeof POLES

/** A bar magnet whose halves meet at x. */
function magnet(x: number, half: number, poles: [Pole, Pole]): string {
  const halves = poles.map((pole, i) => {
    const left = x + (i - 1) * half
    return `<rect x="${left}" y="84" width="${half}" height="52" fill="${POLES[pole]}"/>${ldSvgText(left + half / 2, 120, pole, 28, "#fff")}`
  })
  return halves.join("")
}

const oneMagnet = () => ldSvgSc(`<g transform="translate(0 -10)">${magnet(180, 100, ["N", "S"])}</g>`)

const attracting = () =>
  ldSvgSc(`
    ${magnet(94, 66, ["N", "S"])}${magnet(266, 66, ["N", "S"])}
    ${ldArrow(116, 60, 172, 60, YELLOW, 5, 15)}${ldArrow(244, 60, 188, 60, YELLOW, 5, 15)}`)

const repelling = () =>
  ldSvgSc(`
    ${magnet(94, 66, ["N", "S"])}${magnet(266, 66, ["S", "N"])}
    ${ldArrow(170, 60, 114, 60, YELLOW, 5, 15)}${ldArrow(190, 60, 246, 60, YELLOW, 5, 15)}`)

const shadow = () =>
  ldSvgSc(`
    <rect x="8" y="30" width="344" height="140" rx="14" fill="#46569c"/>
    <circle cx="52" cy="100" r="24" fill="${YELLOW}"/>
    <path class="flow" d="M82 100H180" stroke="${YELLOW}" stroke-width="5"/>
    <path d="M196 72L352 42V158L196 128Z" fill="#0e1330"/>
    <rect x="180" y="72" width="22" height="56" rx="3" fill="#c9a26b"/>
    ${ldSvgText(280, 106, ldT("skugga", "shadow", "тень"), 18)}`)

const RAINBOW = ldSvgSc(
  ["#e5484d", "#ff9f43", YELLOW, "#58b368", "#4aa3e8", "#5054d6", "#b36ad6"]
    .map((colour, i) => {
      const r = 150 - 13 * i
      return `<path d="M${180 - r} 178a${r} ${r} 0 0 1 ${2 * r} 0" fill="none" stroke="${colour}" stroke-width="13.5"/>`
    })
    .join(""),
)

const circuit = () =>
  ldSvgSc(`
    <rect class="flow" x="80" y="52" width="200" height="124" rx="20" fill="none" stroke="${YELLOW}" stroke-width="5"/>
    <rect x="54" y="84" width="52" height="60" rx="10" fill="#46569c" stroke="#cfd8ff" stroke-width="2"/>
    ${ldEmoji(80, 127, "🔋", 38)}
    <rect x="254" y="84" width="52" height="60" rx="10" fill="#46569c" stroke="#cfd8ff" stroke-width="2"/>
    ${ldEmoji(280, 129, "💡", 42)}
    ${ldSvgText(180, 34, ldT("strömkrets", "circuit", "электрическая цепь"), 17)}`)

const waterForms = () => [
  ldTile("🧊", "is: under 0\u00A0°C", "ice: below 0\u00A0°C", "лёд: ниже 0\u00A0°C"),
  ldTile("💧", "vatten: 0–\u2060100\u00A0°C", "water: 0–\u2060100\u00A0°C", "вода: 0–\u2060100\u00A0°C"),
  ldTile(":steam:", "ånga: över 100\u00A0°C", "steam: above 100\u00A0°C", "пар: выше 100\u00A0°C"),
]

ldSub("science", "sc_magnet", "5-10", "🧲", "Magneter¦Magnets¦Магниты", ["nat_matter", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "En magnet drar till sig saker av järn, som gem, spikar och skruvar. Den behöver inte ens nudda dem!¦A magnet attracts things made of iron, such as paper clips, nails and screws. It doesn't even have to touch them!¦Магнит притягивает вещи из железа: скрепки, гвозди, винтики. Ему даже не нужно к ним прикасаться!",
      ldTilesSc(3, [
        ldTile("🧲", "magnet", "magnet", "магнит"),
        ldTile("📎", "gem", "paper clip", "скрепка"),
        ldTile("🔩", "skruv", "screw", "винт"),
      ]),
    ),
    ldStp(
      "Men trä, plast, glas och papper fastnar inte. Inte guld och aluminium heller, fast de är metaller.¦But it doesn't attract wood, plastic, glass or paper. Nor gold or aluminium, even though they are metals.¦А дерево, пластик, стекло и бумагу магнит не притягивает. Золото и алюминий тоже, хотя это металлы.",
      ldTilesSc(4, [
        ldTile("🪵", "trä", "wood", "дерево", "dim"),
        ldTile("🥤", "plast", "plastic", "пластик", "dim"),
        ldTile("🥛", "glas", "glass", "стекло", "dim"),
        ldTile("📄", "papper", "paper", "бумага", "dim"),
      ]),
    ),
    ldStp(
      "Varje magnet har en nordpol och en sydpol. Här är nordpolen röd och sydpolen blå. Vid polerna drar magneten som starkast.¦Every magnet has a north pole and a south pole. Here north is red and south is blue. A magnet pulls hardest at its poles.¦У каждого магнита есть северный полюс и южный. Здесь северный красный, а южный синий. У полюсов магнит притягивает сильнее всего.",
      oneMagnet(),
    ),
    ldStp(
      "Olika poler dras till varandra. Håll en sydpol nära en nordpol. Klick, så sitter magneterna ihop!¦Different poles attract each other. Hold a south pole near a north pole. Click, the magnets snap together!¦Разные полюса притягиваются. Поднеси южный полюс к северному. Щёлк, и магниты слиплись!",
      attracting(),
      "S ⟷ N",
    ),
    ldStp(
      "Lika poler stöter bort varandra. Försök trycka ihop två sydpoler. Det känns som om det låg en osynlig kudde emellan!¦Poles that are alike push each other away. Try pressing two south poles together. It feels as if there were an invisible cushion between them!¦Одинаковые полюса отталкиваются. Попробуй прижать друг к другу два южных полюса. Между ними будто невидимая подушка!",
      repelling(),
      "S ✕ S",
    ),
    ldStp(
      "Hela jorden är en jättestor magnet! Nålen i en kompass är också en liten magnet. Därför vrider den sig och pekar mot norr.¦The whole Earth is a giant magnet! A compass needle is a little magnet too. That is why it swings round to point north.¦Вся Земля — огромный магнит! А стрелка компаса — магнит маленький. Поэтому она поворачивается и показывает на север.",
      ldTilesSc(3, [
        ldTile("🌍", "jorden", "the Earth", "Земля"),
        ldTile(":compass:", "kompass", "compass", "компас", "hl"),
        ldTile("⬆️", "norr", "north", "север"),
      ]),
    ),
  ],
}))

ldSub(
  "science",
  "sc_water",
  "5-10",
  "💧",
  "Is, vatten och ånga¦Ice, water and steam¦Лёд, вода и пар",
  ["nat_matter", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Vatten finns i tre former: fast som is, flytande som vatten och gas som ånga. Det är temperaturen som bestämmer vilken det blir.¦Water comes in three forms: solid ice, liquid water and a gas called steam. Which one you get depends on the temperature.¦Вода бывает твёрдой, жидкой и газом. Это лёд, обычная вода и пар. Какой она будет, зависит от температуры.",
        ldTilesSc(3, waterForms()),
      ),
      ldStp(
        "Under noll grader fryser vattnet till hård is. Is är lättare än vatten. Därför flyter isbitarna i ditt glas.¦Below zero degrees, water freezes into hard ice. Ice is lighter than water. That is why ice cubes float in your glass.¦Когда холоднее нуля градусов, вода замерзает и становится твёрдым льдом. Лёд легче воды. Поэтому льдинки в стакане плавают.",
        ldTilesSc(3, ldFocus(waterForms(), 0)),
      ),
      ldStp(
        "Mellan noll och hundra grader är vattnet flytande. Det rinner, och du kan hälla det, dricka det och bada i det.¦Between zero and a hundred degrees, water is a liquid. It flows, and you can pour it, drink it and swim in it.¦От нуля до ста градусов вода жидкая. Она течёт, её можно наливать и пить, в ней можно купаться.",
        ldTilesSc(3, ldFocus(waterForms(), 1)),
      ),
      ldStp(
        "Vid hundra grader kokar vattnet och blir till ånga. Ångan är osynlig! Det vita molnet över kastrullen är pyttesmå vattendroppar.¦At a hundred degrees, water boils and turns into steam. Steam is invisible! The white cloud above a pan is made of tiny drops of water.¦При ста градусах вода кипит и превращается в пар. Сам пар невидим! А белое облачко над кастрюлей — это крошечные капельки воды.",
        ldTilesSc(3, ldFocus(waterForms(), 2)),
      ),
      ldStp(
        "Vattnet reser runt i ett kretslopp. Solen värmer havet, och vattenånga stiger uppåt. Högt uppe är det kallt, och där blir ångan till moln.¦Water travels round and round in the water cycle. The Sun warms the sea, and water vapour rises. High up it is cold, and there the vapour turns into clouds.¦Вода путешествует по кругу. Солнце нагревает море, и пар поднимается вверх. В вышине холодно, и там из пара получаются облака.",
        ldTilesSc(3, [
          ldTile("☀️", "solen värmer", "the Sun warms", "солнце греет"),
          ldTile("🌊", "havsvatten blir ånga", "the sea turns to vapour", "вода испаряется"),
          ldTile("☁️", "moln", "clouds", "облака"),
        ]),
      ),
      ldStp(
        "Från molnen faller regn och snö. Vattnet rinner i bäckar och floder tillbaka till havet. Sedan börjar allt om igen!¦Rain and snow fall from the clouds. The water runs down streams and rivers, back to the sea. Then it all starts again!¦Из облаков идут дождь и снег. По ручьям и рекам вода возвращается в море, и всё начинается сначала. Это круговорот воды!",
        ldTilesSc(3, [
          ldTile("🌧️", "regn och snö", "rain and snow", "дождь и снег"),
          ldTile("🏞️", "bäckar och floder", "streams and rivers", "ручьи и реки"),
          ldTile("🌊", "havet", "the sea", "море"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_light",
  "5-10",
  "🌈",
  "Ljus och färger¦Light and colours¦Свет и цвета",
  ["nat_matter", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Ljus går rakt fram. Det kan inte svänga runt saker. Står något i vägen blir det mörkt bakom: en skugga!¦Light travels in straight lines. It can't swerve around things. If something is in its way, it gets dark behind it: a shadow!¦Свет идёт по прямой и не умеет обходить предметы. Если что-то стоит у него на пути, позади становится темно. Это тень!",
        shadow(),
      ),
      ldStp(
        "Ljus kan studsa, som en boll. I en spegel studsar det extra bra. Du ser saker för att ljuset studsar på dem och in i dina ögon.¦Light can bounce, like a ball. It bounces especially well off a mirror. You see things because light bounces off them and into your eyes.¦Свет умеет отскакивать, как мячик. Лучше всего он отражается от зеркала. Ты видишь предметы, потому что свет отражается от них и попадает тебе в глаза.",
        ldTilesSc(3, [
          ldTile("☀️", "ljus", "light", "свет"),
          ldTile("🪞", "spegel", "mirror", "зеркало"),
          ldTile("👀", "ögon", "eyes", "глаза"),
        ]),
      ),
      ldStp(
        "Vitt ljus är en blandning av regnbågens alla färger. Ett prisma av glas kan dela upp det i färgerna igen. Det kan regndroppar också, och då ser du en regnbåge!¦White light is all the colours of the rainbow mixed together. A glass prism can split it into those colours. So can raindrops, and then you see a rainbow!¦В белом свете смешаны все цвета радуги. Стеклянная призма может разделить его на цвета. Капли дождя тоже могут, и тогда ты видишь радугу!",
        RAINBOW,
      ),
      ldStp(
        "Regnbågen har sju färger: röd, orange, gul, grön, blå, indigo och violett. Rött är ytterst och violett innerst.¦A rainbow has seven colours: red, orange, yellow, green, blue, indigo and violet. Red is on the outside and violet on the inside.¦У радуги семь цветов: красный, оранжевый, жёлтый, зелёный, голубой, синий и фиолетовый. Красный снаружи, а фиолетовый внутри.",
        ldTilesSc(4, [
          ldTile("🔴", "röd", "red", "красный"),
          ldTile("🟠", "orange", "orange", "оранжевый"),
          ldTile("🟡", "gul", "yellow", "жёлтый"),
          ldTile("🟢", "grön", "green", "зелёный"),
          ldTile(":sky-blue:", "blå", "blue", "голубой"),
          ldTile(":indigo:", "indigo", "indigo", "синий"),
          ldTile("🟣", "violett", "violet", "фиоле\u00ADтовый"),
        ]),
      ),
      ldStp(
        "Ett äpple är rött för att det kastar tillbaka det röda ljuset och suger upp de andra färgerna. Svarta saker suger upp alla färger. Vita kastar tillbaka alla.¦An apple looks red because it throws back red light and soaks up the other colours. Black things soak up all the colours. White things throw them all back.¦Яблоко красное, потому что оно отражает красный свет, а остальные цвета поглощает. Чёрные вещи поглощают все цвета. А белые все отражают.",
        ldTilesSc(3, [
          ldTile("🍎", "rött studsar tillbaka", "red bounces back", "красный отражается"),
          ldTile("⚫", "svart suger upp allt", "black soaks up all", "чёрное всё поглощает"),
          ldTile("⚪", "vitt kastar tillbaka allt", "white bounces all back", "белое всё отражает"),
        ]),
      ),
      ldStp(
        "Luften sprider solens blå ljus åt alla håll. Därför är himlen blå på dagen. I solnedgången går ljuset en lång väg genom luften, och då är det mest det röda som når fram.¦The air scatters the Sun's blue light in all directions. That is why the sky is blue by day. At sunset the light has a long way to go through the air, and mostly red gets through.¦Воздух рассеивает голубой свет солнца во все стороны. Поэтому днём небо голубое. А на закате свет проходит сквозь воздух длинный путь, и до нас добирается в основном красный.",
        ldTilesSc(2, [
          ldTile("🌤️", "dag: blå himmel", "day: blue sky", "днём небо голубое"),
          ldTile("🌇", "kväll: röd himmel", "evening: red sky", "вечером небо красное"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "science",
  "sc_electric",
  "6-11",
  "⚡",
  "Elektricitet¦Electricity¦Электричество",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Elektrisk ström är pyttesmå partiklar, elektroner, som rör sig genom en ledning. De får lampor att lysa och motorer att snurra.¦Electricity is tiny particles, called electrons, moving through a wire. They make lamps light up and motors turn.¦Электрический ток — это крошечные частицы, электроны, которые движутся по проводу. От них светят лампы и крутятся моторы.",
        ldTilesSc(3, [
          ldTile("🔋", "batteri", "battery", "батарейка"),
          ldTile("➡️", "elektroner rör sig", "electrons move", "электроны движутся"),
          ldTile("💡", "lampan lyser", "the lamp lights", "лампа горит"),
        ]),
      ),
      ldStp(
        "Strömmen måste kunna gå hela varvet runt, från batteriet genom lampan och tillbaka. Det kallas en sluten krets. När du stänger av bryts kretsen, och lampan slocknar.¦The current has to go all the way round, from the battery through the lamp and back. That is a closed circuit. Switching off breaks the circuit, and the lamp goes out.¦Току нужен полный круг: от батарейки через лампу и обратно. Это замкнутая цепь. Выключатель разрывает цепь, и лампа гаснет.",
        circuit(),
      ),
      ldStp(
        "Metaller släpper fram ström och kallas ledare. Plast och gummi stoppar den och kallas isolatorer. Därför har en sladd koppar inuti och skyddande plast utanpå.¦Metals let current through and are called conductors. Plastic and rubber stop it and are called insulators. That is why a cable has copper inside and plastic outside to keep you safe.¦Металлы пропускают ток, это проводники. Пластик и резина его не пропускают, это изоляторы. Поэтому внутри провода медь, а снаружи пластик, который нас защищает.",
        ldTilesSc(2, [
          ldTile("🔩", "ledare: metall", "conductor: metal", "проводник: металл"),
          ldTile(
            ":cable:",
            "isolator: plast och gummi",
            "insulator: plastic and rubber",
            "изолятор: пластик и резина",
          ),
        ]),
      ),
      ldStp(
        "Gnid en ballong mot håret, så reser sig håret! Det är statisk elektricitet. Den kan ge små gnistor, och blixten är en jättestor sådan gnista.¦Rub a balloon on your hair, and your hair stands up! That is static electricity. It can make little sparks, and lightning is a giant spark of the same kind.¦Потри воздушный шарик о волосы, и они встанут дыбом! Это статическое электричество. От него бывают искорки, а молния — такая же искра, только огромная.",
        ldTilesSc(3, [
          ldTile("🎈🧒", "ballong + hår", "balloon + hair", "шарик + волосы"),
          ldTile("✨", "gnista", "spark", "искра"),
          ldTile("⛈️", "blixt", "lightning", "молния"),
        ]),
      ),
      ldStp(
        "El kan vara livsfarligt. Peta aldrig in något i ett vägguttag, och rör inte elsaker med våta händer. Håll dig långt borta från nedfallna ledningar. Gå in när det åskar.¦Electricity can be very dangerous. Never poke anything into a socket, or touch electrical things with wet hands. Keep far away from fallen power lines. Go indoors in a thunderstorm.¦Электричество бывает очень опасным. Ничего не засовывай в розетку и не трогай приборы мокрыми руками. Не подходи к упавшим проводам. В грозу иди в дом.",
        ldTilesSc(4, [
          ldTile(":no-socket:", "inget i uttaget", "nothing in the socket", "не лезь в розетку"),
          ldTile(":no-wet-hands:", "inga våta händer", "no wet hands", "вытри руки"),
          ldTile("⚠️", "akta nedfallna ledningar", "avoid fallen wires", "обходи упавший провод"),
          ldTile("🏠", "inne när det åskar", "indoors in a storm", "в грозу будь дома"),
        ]),
      ),
    ],
  }),
)
