/** How electricity is made, carried and stored. */
import {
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

/**
 * Fills or strokes in five of the drawings interpolate this one value. SOLAR_PANEL and
 * BATTERY_CIRCUIT read it while the module is loading, so it has to stay above them; a const read
 * before its line has run throws.
 */
const YELLOW = "#ffd45e"

/**
 * Everything here is set around the point (180, 100): both ellipses have it as centre, the magnet
 * is drawn symmetrically about it and ldSpinAt turns about it. Moving the machine means changing
 * all of these together, and the arrow and lamp as well.
 */
const generator = () => {
  // The two halves meet at x 180 and run from 130 to 230 and from y 86 to 114, so the pivot is
  // their exact middle and the magnet turns without wobbling. The letters stand at 155 and 205,
  // the middle of each half. A corner lies about 51.9 from the pivot (50 across, 14 up), just
  // under the inner ellipse's half-height of 52, so a longer or thicker magnet would sweep past
  // the middle of the coil's stroke.
  const magnet = `
    <rect x="130" y="86" width="50" height="28" fill="#e5484d"/>${ldSvgText(155, 107, "N", 19, "#fff")}
    <rect x="180" y="86" width="50" height="28" fill="#4a90e8"/>${ldSvgText(205, 107, "S", 19, "#fff")}`
  // SVG paints in document order, so the coil comes first and the magnet turns on top of it. The
  // ellipses need fill "none", because the default black fill would hide the middle. The outer one
  // reaches x 270, or 272.5 with half its stroke, and the arrow starts at 276, so it leaves the
  // coil without touching it.
  return ldSvgSc(`
    <g fill="none" stroke="#f2913c" stroke-width="5">
      <ellipse cx="180" cy="100" rx="90" ry="70"/><ellipse cx="180" cy="100" rx="70" ry="52"/>
    </g>
    ${ldSpinAt(180, 100, 2.5, magnet)}${ldArrow(276, 100, 308, 100, YELLOW, 3)}${ldEmoji(330, 114, "💡", 40)}`)
}

/**
 * The drop that the lesson talks about is the difference between the two water levels: the surface
 * is at y 58 behind the dam and at y 150 below it, 92 units lower. Keep the first number well
 * under the second, as y grows downwards in SVG. The labels go through ldT, so the picture is
 * built by a call inside the lesson's callback.
 */
const hydropower = () => {
  // The cross is what makes the turning visible, since a plain disc looks the same at every angle.
  // Its arms are 14 long from (196, 160), which keeps them inside the radius of 16. The same
  // centre is given to ldSpinAt and is a point on the flow path below, so all three must move
  // together.
  const turbine = `<circle cx="196" cy="160" r="16" fill="${YELLOW}"/><path d="M182 160H210M196 146V174" stroke="#a37c00" stroke-width="5"/>`
  // The order of the shapes matters. The dam covers x 128 to 164 and overlaps the upper water
  // (which ends at 132) and the lower water (which starts at 160) by 4 units each, so no gap shows
  // at its edges. The flow path comes after the dam, so the stream is seen passing through it, and
  // the turbine comes after the path, so it sits on top of the stream. The path is written
  // downstream, from the reservoir at (132, 126) to the right edge. The first rectangle has no x,
  // which means 0.
  return ldSvgSc(`
    <rect y="58" width="132" height="132" fill="#2f7fd6"/><rect x="160" y="150" width="200" height="40" fill="#2f7fd6"/>
    <rect x="128" y="34" width="36" height="156" rx="3" fill="#8a93b2"/>
    <path class="flow" d="M132 126L196 160Q214 170 240 170H356" fill="none" stroke="#d6ecff" stroke-width="6"/>
    ${ldSpinAt(196, 160, 1.5, turbine)}
    ${ldSvgText(62, 48, ldT("vatten", "water", "вода"), 18)}
    ${ldSvgText(146, 24, ldT("damm", "dam", "плотина"), 18)}
    ${ldSvgText(212, 130, ldT("turbin", "turbine", "турбина"), 18)}`)
}

/**
 * The hub at (180, 70) ties the parts together: the tower's top edge is centred on it, each blade
 * starts there and is rotated about it, and ldSpinAt turns the whole set about it. If one of these
 * numbers is changed alone, the blades swing loose from the tower.
 */
const windTurbine = () => {
  // One upright blade, 62 long, is repeated at a third of a turn each time. Positive angles go
  // clockwise in SVG, so the tip at (180, 8) lands at about (234, 101) for 120 and at about (126,
  // 101) for 240. The round cap adds 4.5, so the blade's highest point is y 3.5, and a blade
  // longer than 65.5 would pass above y 0.
  const blades = [0, 120, 240].map(
    angle =>
      `<path d="M180 70V8" transform="rotate(${angle} 180 70)" stroke="#fff" stroke-width="9" stroke-linecap="round"/>`,
  )
  // The tower is painted first, the blades over it and the grey hub last, to cover the place where
  // the three strokes meet. The hub is outside the ldSpinAt call, as a plain circle needs no
  // turning. The join is needed because an array put straight into a template string gets commas
  // between its items. The blades sweep down to y 136.5, cap included, so the label with its
  // baseline at 162 stays below them.
  return ldSvgSc(`
    <path d="M176 70H184L189 200H171Z" fill="#aeb9e0"/>
    ${ldSpinAt(180, 70, 4, blades.join(""))}<circle cx="180" cy="70" r="8" fill="#8f9cc9"/>
    ${ldSvgText(274, 162, ldT("vindkraftverk", "wind turbine", "ветрогенератор"), 15)}`)
}

/**
 * This is a ready string, built once when the module loads. It holds no words; a label added here
 * would call ldT at load time, not when the lesson's steps are built as in hydropower. The three
 * rays start about 42 units from the sun's centre, outside its radius of 30, and stop short of the
 * panel. The inner lines split the panel into four: the top edge is 148 wide, so they start 37
 * apart at 223, 260 and 297, and the bottom edge is 158 wide, so they end about 39.5 apart.
 */
const SOLAR_PANEL = ldSvgSc(`
  <circle cx="56" cy="46" r="30" fill="${YELLOW}"/>
  <path d="M98 50L212 98M92 68L176 112M78 82L144 132" stroke="${YELLOW}" stroke-width="6" stroke-linecap="round"/>
  <path d="M186 118H334L296 184H138Z" fill="#1c46a8" stroke="#cfd8ff" stroke-width="4" stroke-linejoin="round"/>
  <path d="M223 118L177 184M260 118L217 184M297 118L257 184" stroke="#cfd8ff" stroke-width="2"/>
  ${ldEmoji(314, 98, "⚡", 40)}`)

/**
 * The picture is put together from two lists matched by index: stops says what is shown and places
 * says where. The route runs left to right along the top row, down on the right, then right to
 * left along the bottom row.
 */
const stationToHome = () => {
  // Each entry is an icon followed by its word, and the order is the route itself. The loop below
  // runs over places, not over this list, so a sixth stop without a sixth place would be left out
  // silently, while a sixth place without a stop would throw when undefined is destructured.
  const stops = [
    ["🏭", ldT("kraftverk", "power station", "станция")],
    ["🔼", ldT("höjs", "step up", "повышение")],
    [":pylon:", ldT("ledning", "line", "линия")],
    ["🔽", ldT("sänks", "step down", "понижение")],
    ["🏠", ldT("hem", "home", "дом")],
  ]
  // the line goes down at the right and back, as five in a row would be tiny
  const places = [60, 180, 300, 300, 180].map((x, i) => [x, i < 3 ? 0 : 126])
  // Each place gives the column and the top of its row, and the icon and the word hang at fixed
  // distances below that top. The fourth stop, index 3, has x 300 and y 126, so its icon is placed
  // at y 188 and its word at y 218. The third has the same x but y 0, which gives 62 and 92,
  // straight above it.
  const way = places.map(([x, y], i) => {
    const [emoji, word] = stops[i]
    return ldEmoji(x, y + 62, emoji, 56) + ldSvgText(x, y + 92, word, 17)
  })
  // These coordinates are written by hand and don't follow places, so a moved stop needs its
  // arrows moved too. Five stops need four arrows. The level ones are centred between columns: 100
  // to 140 has its middle at 120, halfway from 60 to 180. The lower one sits at y 168, which is 42
  // plus the row step of 126, and runs from the larger x to the smaller so that it points left.
  // The upright one starts below the upper word's baseline at 92.
  const arrows = [
    ldArrow(100, 42, 140, 42, YELLOW, 4),
    ldArrow(220, 42, 260, 42, YELLOW, 4),
    ldArrow(300, 102, 300, 132, YELLOW, 4),
    ldArrow(260, 168, 220, 168, YELLOW, 4),
  ]
  // This is the one drawing that passes a size of its own, because of its second row. The lowest
  // words have their baseline at 218, so a height of 226 leaves 8 units for letters that reach
  // below the line. A further row or a larger row step needs a larger height here.
  return ldSvgSc([...way, ...arrows].join(""), 360, 226)
}

// the button is on the plus end and the minus terminal is flat, as on the batteries at home
const BATTERY_CIRCUIT = ldSvgSc(`
  <path class="flow" d="M208 140H300Q316 140 316 124V76Q316 60 300 60H52Q36 60 36 76V124Q36 140 52 140H70" fill="none" stroke="${YELLOW}" stroke-width="5"/>
  <rect x="67" y="131" width="12" height="18" rx="3" fill="#cfd8ff"/><rect x="200" y="122" width="9" height="36" rx="2" fill="#cfd8ff"/>
  <rect x="78" y="110" width="124" height="60" rx="10" fill="#1b2a6b" stroke="#cfd8ff" stroke-width="3"/>
  ${ldSvgText(106, 153, "+", 40, "#ff6b70")}${ldSvgText(174, 153, "−", 40, "#7fc4ff")}
  ${ldEmoji(180, 58, "💡", 48)}`)

ldSub(
  "tech",
  "te_power",
  "6-12",
  "🔌",
  "Så gör man el¦Making electricity¦Откуда берётся ток",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "El går inte att gräva upp ur marken. Den måste tillverkas! Nästan all el kommer från maskiner som kallas generatorer och står i kraftverk.¦You can't dig electricity out of the ground. It has to be made! Nearly all of it comes from machines called generators, in power stations.¦Электричество нельзя выкопать из земли. Его нужно выработать! Почти всё оно получается на электростанциях, в машинах, которые называются генераторами.",
        ldTilesSc(3, [
          ldTile("🏭", "kraftverk", "power station", "электро\u00ADстанция"),
          ldTile(":generator:", "generator", "generator", "генератор"),
          ldTile("💡", "el hem till dig", "elec\u00ADtricity at home", "свет в доме"),
        ]),
      ),
      ldStp(
        "År 1831 gjorde Michael Faraday en upptäckt. När en magnet rör sig nära en spole av koppartråd blir det ström i tråden. Det kallas induktion.¦In 1831 Michael Faraday made a discovery. When a magnet moves near a coil of copper wire, a current flows in the wire. This is called induction.¦В 1831 году Майкл Фарадей сделал открытие. Если двигать магнит рядом с катушкой из медной проволоки, в ней появляется ток. Это называется индукцией.",
        ldTilesSc(3, [
          ldTile("🧲", "magneten rör sig", "the magnet moves", "магнит движется"),
          ldTile(":coil:", "koppar\u00ADspole", "copper coil", "медная катушка"),
          ldTile("⚡", "ström", "current", "ток"),
        ]),
      ),
      ldStp(
        "I en generator snurrar en magnet inuti spolar av tråd. Ju fortare den snurrar och ju starkare den är, desto mer el blir det.¦In a generator, a magnet spins inside coils of wire. The faster it spins and the stronger it is, the more electricity you get.¦В генераторе магнит вращается внутри катушек из проволоки. Чем быстрее он крутится и чем он сильнее, тем больше получается электричества.",
        generator(),
      ),
      ldStp(
        "Vad får magneten att snurra? En turbin, alltså ett hjul med blad. Vatten, vind eller ånga driver runt turbinen, och turbinen driver generatorn.¦What makes the magnet spin? A turbine, which is a wheel with blades. Water, wind or steam turns the turbine, and the turbine drives the generator.¦А что крутит магнит? Турбина, то есть колесо с лопастями. Вода, ветер или пар вращают турбину, а она вращает генератор.",
        ldTilesSc(4, [
          ldTile("💧", "vatten", "water", "вода"),
          ldTile("💨", "vind", "wind", "ветер"),
          ldTile(":steam:", "ånga", "steam", "пар"),
          ldTile(":turbine:", "turbin och generator", "turbine and generator", "турбина и генератор"),
        ]),
      ),
      ldStp(
        "Solcellen är ett undantag: där är det inget som snurrar. Ljuset träffar en tunn skiva av kisel och blir till el direkt.¦The solar cell is the exception: nothing in it turns. Light hits a thin slice of silicon and is changed straight into electricity.¦Солнечная батарея — исключение: в ней ничего не крутится. Свет падает на тонкую пластинку кремния и сразу превращается в электричество.",
        ldTilesSc(3, [
          ldTile("☀️", "solljus", "sunlight", "солнечный свет"),
          ldTile(":solar-panel:", "solcell av kisel", "silicon solar cell", "пластинка кремния"),
          ldTile("⚡", "el direkt", "elec\u00ADtricity at once", "сразу ток"),
        ]),
      ),
      ldStp(
        "Du kan göra egen el! Dynamon på en cykel är en liten generator som hjulet driver runt. Ju fortare du trampar, desto starkare lyser lampan.¦You can make your own electricity! A bicycle dynamo is a little generator, turned by the wheel. The faster you pedal, the brighter the lamp shines.¦Ты тоже можешь вырабатывать ток! Динамо на велосипеде — это маленький генератор, его вращает колесо. Чем быстрее крутишь педали, тем ярче светит фара.",
        ldTilesSc(3, [
          ldTile("🚲", "du trampar", "you pedal", "крутишь педали"),
          ldTile(":dynamo:", "dynamon snurrar", "the dynamo turns", "динамо вращается"),
          ldTile("💡", "lampan lyser", "the lamp lights", "фара светит"),
        ]),
      ),
    ],
  }),
)

// The first step sorts the sources into two groups, and the later ones take them up in turn, so
// the facts in both places have to agree. Nuclear power and biofuel are in neither tile of the
// first step and are explained only in their own steps. Two steps call their drawing function
// inside the callback, while SOLAR_PANEL is passed without a call because it is already a string.
// A tile's icon may hold several emoji in one string, as the renewable one does.
ldSub(
  "tech",
  "te_plants",
  "6-12",
  "🏭",
  "Kraftverk¦Power stations¦Электро\u00ADстанции",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Vatten, vind och sol är förnybara energikällor. De kommer från naturen och tar aldrig slut. Kol, olja och gas är inte förnybara. De kan ta slut, och de släpper ut koldioxid.¦Water, wind and sun are renewable sources of energy. They come from nature and never run out. Coal, oil and gas are non-renewable. They can run out, and they give off carbon dioxide.¦Вода, ветер и солнце — возобновляемые источники энергии. Их даёт природа, и они не иссякают. Уголь, нефть и газ не возобновляются. Они могут закончиться, а сгорая, выделяют углекислый газ.",
        ldTilesSc(2, [
          ldTile(
            "💧💨☀️",
            "förnybart: vatten, vind och sol",
            "renewable: water, wind and sun",
            "возобнов\u00ADляемые: вода, ветер, солнце",
          ),
          ldTile(
            "🛢️",
            "inte förnybart: kol, olja och gas",
            "non-renewable: coal, oil and gas",
            "невозобнов\u00ADляемые: уголь, нефть, газ",
          ),
        ]),
      ),
      ldStp(
        "I ett vattenkraftverk håller en damm kvar vattnet högt uppe. Det rusar ner genom rör till en turbin, och ju högre fallet är, desto mer energi ger det. Sverige har många älvar och får en stor del av sin el så.¦At a hydropower station, a dam holds the water high up. It rushes down pipes to a turbine, and the higher the drop, the more energy it gives. Sweden has many rivers and gets a large share of its electricity this way.¦На гидроэлектростанции плотина держит воду высоко. Вода мчится по трубам вниз, к турбине, и чем больше высота, тем больше энергии. В Швеции много рек, и они дают большую долю её электричества.",
        hydropower(),
      ),
      ldStp(
        "Vinden snurrar vindkraftverkets stora blad, och de driver en generator. Ett blad kan vara över 70 meter långt! Verken står där det blåser mest: på höjder, till havs och på öppna fält.¦The wind turns the big blades of a wind turbine, and they drive a generator. One blade can be over 70 metres long! Turbines stand where it is windiest: on hills, at sea and in open fields.¦Ветер крутит огромные лопасти, а они вращают генератор. Одна лопасть бывает длиннее 70 метров! Ветряки ставят там, где сильнее дует: на холмах, в море и в открытом поле.",
        windTurbine(),
      ),
      ldStp(
        "Solceller sitter på tak och i stora solparker. Ju mer solen skiner, desto mer el ger de, men på natten blir det ingen. Andra solkraftverk samlar ljuset med speglar och kokar vatten till ånga.¦Solar cells sit on roofs and in big solar parks. The more sunshine, the more electricity they give, but at night they give none. Other solar plants gather the light with mirrors and boil water into steam.¦Солнечные батареи ставят на крышах и в больших солнечных парках. Чем ярче солнце, тем больше тока, а ночью его нет совсем. Есть и станции, где зеркала собирают свет и превращают воду в пар.",
        SOLAR_PANEL,
      ),
      ldStp(
        "I ett kärnkraftverk klyvs uranatomer. Värmen kokar vatten till ånga, som driver en turbin. Det blir ingen koldioxid, men avfallet är radioaktivt och måste förvaras säkert i tusentals år.¦A nuclear power station splits uranium atoms. The heat boils water into steam, which drives a turbine. It gives off no carbon dioxide, but its waste is radioactive and must be stored safely for thousands of years.¦На атомной станции расщепляют атомы урана. Тепло превращает воду в пар, а пар крутит турбину. Углекислого газа нет, но остаются радиоактивные отходы. Их нужно надёжно хранить тысячи лет.",
        ldTilesSc(4, [
          ldTile("⚛️", "atomer klyvs", "atoms split", "атомы делятся"),
          ldTile("🔥", "värme", "heat", "тепло"),
          ldTile(":steam:", "ånga", "steam", "пар"),
          ldTile("☢️", "avfallet förvaras", "waste is stored", "отходы хранят"),
        ]),
      ),
      ldStp(
        "Kraftverk som eldar kol, olja eller gas släpper ut koldioxid som värmer jorden. Biobränsle, som ved, ger också koldioxid, men nya träd tar upp den igen. Varje energikälla har sina fördelar och nackdelar.¦Power stations that burn coal, oil or gas give off carbon dioxide, which warms the Earth. Biofuel such as wood gives it off too, but new trees take it up again. Every source has its advantages and drawbacks.¦Станции на угле, нефти и газе выбрасывают углекислый газ, и Земля нагревается. Биотопливо, например дрова, тоже его выделяет, но новые деревья забирают его обратно. У каждого источника есть плюсы и минусы.",
        ldTilesSc(3, [
          ldTile("🏭", "kol, olja, gas", "coal, oil, gas", "уголь, нефть, газ"),
          ldTile("🌡️", "värmer klimatet", "warms the climate", "климат теплеет"),
          ldTile("🪵", "biobränsle", "biofuel", "биотопливо"),
        ]),
      ),
    ],
  }),
)

// The drawing in the first step shows the voltage going up and then down, and the second step
// gives the figures, so the two belong next to each other. The reason for the high voltage is that
// the same power then needs less current, and the heat lost in a wire grows with the square of the
// current. From 230 to 400 000 volts the current falls about 1 700 times. The figures stand in the
// text and again in the tiles, in three languages, so change them together.
ldSub("tech", "te_grid", "6-12", ":pylon:", "Elnätet¦The power grid¦Электросеть", ["nat_matter", 5], () => ({
  V: {},
  steps: [
    ldStp(
      "Kraftverket kan ligga långt bort. Elnätets ledningar för elen därifrån till varje hus. Näten i hela landet sitter ihop till ett enda stort nät.¦The power station may be far away. The wires of the grid carry its electricity to every house. The grids of the whole country are joined into one big network.¦Электростанция может быть очень далеко. По проводам электросети ток идёт от неё к каждому дому. Сети всей страны соединены в одну большую сеть.",
      stationToHome(),
    ),
    ldStp(
      "På långa sträckor höjs spänningen till så mycket som 400 000 volt, för då går mindre energi förlorad. Nära ditt hem sänker transformatorer den igen. I vägguttaget är det 230 volt.¦For long distances the voltage is raised as high as 400 000 volts, so that less energy is lost. Near your home, transformers lower it again. At the socket it is 230 volts.¦Для дальнего пути напряжение повышают до 400 000 вольт: так теряется меньше энергии. Рядом с домом трансформаторы снова его понижают. В розетке 230 вольт.",
      ldTilesSc(3, [
        ldTile("⚡", "400 000 V långa vägar", "400 000 V over long distances", "400 000 В в дальнем пути"),
        ldTile(":transformer:", "trans\u00ADformator", "trans\u00ADformer", "трансфор\u00ADматор"),
        ldTile("🔌", "230 V hemma", "230 V at home", "230 В дома"),
      ]),
    ),
    ldStp(
      "Högspänning är livsfarlig, och strömmen kan hoppa genom luften! Håll dig borta från elstolpar, transformatorstationer och nedfallna ledningar. Klättra aldrig där. Ring 112 om någon är i fara.¦High voltage is deadly, and the current can jump through the air! Stay away from pylons, substations and fallen lines. Never climb on them. Call 112 if someone is in danger.¦Высокое напряжение смертельно опасно: ток может ударить даже по воздуху! Не подходи к опорам, подстанциям и упавшим проводам. Никогда туда не залезай. Если кто-то в опасности, звони 112.",
      ldTilesSc(3, [
        ldTile("☠️", "livs\u00ADfarligt", "deadly", "смертельно опасно"),
        ldTile(":no-pylon:", "klättra inte i stolpar", "keep off the pylons", "не залезай на опоры"),
        ldTile("📞", "ring 112 vid fara", "call 112 in danger", "в беде звони 112"),
      ]),
    ),
    ldStp(
      "Var försiktig hemma också, och peta aldrig in något i ett uttag. Vatten leder ström, så rör inga elsaker med våta händer eller i badet. Dra ut kontakten genom att hålla i den, inte i sladden.¦Take care at home too, and never poke anything into a socket. Water conducts electricity, so keep electrical things away from wet hands and the bath. To unplug something, pull the plug, not the cable.¦Дома тоже нужна осторожность: ничего не засовывай в розетку. Вода проводит ток, поэтому не трогай приборы мокрыми руками и не бери их в ванну. Выключая из розетки, тяни за вилку, а не за шнур.",
      ldTilesSc(3, [
        ldTile(":no-socket:", "inget i uttaget", "nothing in the socket", "не лезь в розетку"),
        ldTile("💧", "vatten leder ström", "water conducts", "вода проводит ток"),
        ldTile("🔌", "dra i kontakten", "pull by the plug", "тяни за вилку"),
      ]),
    ),
    ldStp(
      "Varje sekund måste det tillverkas precis lika mycket el som det används. Därför får kraftverken hela tiden öka och minska. När vinden mojnar och solen går ner tar andra kraftverk över.¦Every second, exactly as much electricity must be made as is being used. So power stations are turned up and down all the time. When the wind drops and the Sun sets, other sources take over.¦Каждую секунду нужно вырабатывать ровно столько электричества, сколько его тратят. Поэтому станции работают то сильнее, то слабее. Когда стихает ветер и заходит солнце, выручают другие источники.",
      ldTilesSc(3, [
        ldTile("⚖️", "lika mycket görs som används", "as much made as used", "сколько дали, столько взяли"),
        ldTile("🔼🔽", "kraftverk ökar och minskar", "stations up and down", "станции: то больше, то меньше"),
        ldTile("🌙", "annan el på natten", "other power at night", "ночью другие источники"),
      ]),
    ),
  ],
}))

// The text says that electrons go from minus through the lamp to plus, and the wire in
// BATTERY_CIRCUIT is written in that same direction: it starts at x 208 by the flat minus end,
// goes up and left along y 60 past the lamp, and comes back to the button at x 70. If the battery
// is ever turned round, the signs, the terminals and the path must all be swapped for the picture
// to agree with the words. The charging step relies on this too, as it speaks of current going the
// other way.
ldSub("tech", "te_battery", "5-10", "🔋", "Batterier¦Batteries¦Батарейки", ["nat_matter", 4], () => ({
  V: {},
  steps: [
    ldStp(
      "Ett batteri sparar energi och ger ström när du behöver den. Det finns batterier i fjärrkontroller, klockor, telefoner och leksaker.¦A battery stores energy and gives electricity whenever you need it. There are batteries in remote controls, watches, phones and toys.¦Батарейка хранит энергию и даёт ток, когда он нужен. Батарейки есть в пультах, часах, телефонах и игрушках.",
      ldTilesSc(4, [
        ldTile(":remote:", "fjärr\u00ADkontroll", "remote control", "пульт"),
        ldTile("⌚", "klocka", "watch", "часы"),
        ldTile("📱", "telefon", "phone", "телефон"),
        ldTile("🧸", "leksak", "toy", "игрушка"),
      ]),
    ),
    ldStp(
      "Inne i batteriet finns kemiska ämnen som reagerar med varandra. Ena änden är plus och den andra minus. Kopplar du ihop dem med sladd och lampa, går elektronerna från minus genom lampan till plus. Lampan lyser!¦Inside a battery are chemicals that react with each other. One end is plus and the other is minus. Join them with a wire and a lamp, and electrons go from minus, through the lamp, to plus. The lamp lights up!¦Внутри батарейки вещества вступают в химическую реакцию. На одном её конце плюс, на другом минус. Соедини их проводом с лампочкой, и электроны побегут от минуса через лампочку к плюсу. Лампочка загорится!",
      BATTERY_CIRCUIT,
    ),
    ldStp(
      "Vissa batterier kan bara användas en gång. Andra går att ladda om och om igen. Laddaren skickar strömmen åt andra hållet, så att ämnena inuti blir som nya.¦Some batteries can be used only once. Others can be charged again and again. The charger sends the current the other way, which makes the chemicals inside as good as new.¦Одни батарейки одноразовые. А другие, аккумуляторы, можно заряжать снова и снова. Зарядка пускает ток в обратную сторону, и вещества внутри восстанавливаются.",
      ldTilesSc(3, [
        ldTile("🔋", "engångs\u00ADbatteri", "single-use", "одно\u00ADразовая"),
        ldTile("🔌", "laddning", "charging", "зарядка"),
        ldTile(":rechargeable:", "laddbart", "recharge\u00ADable", "аккуму\u00ADлятор"),
      ]),
    ),
    ldStp(
      "Alessandro Volta byggde det första batteriet år 1800. Han staplade lager av metall och våt trasa. I dag har telefoner och elbilar litiumjonbatterier.¦Alessandro Volta built the first battery in 1800. He piled up layers of metal and wet cloth. Today, phones and electric cars have lithium-ion batteries.¦Первую батарею собрал Алессандро Вольта в 1800 году. Он сложил стопкой слои металла и мокрой ткани. А сегодня в телефонах и электромобилях стоят литий-ионные аккумуляторы.",
      ldTilesSc(3, [
        ldTile(":volta-pile:", "Volta, 1800", "Volta, 1800", "Вольта, 1800"),
        ldTile("📱", "litiumjon i telefonen", "lithium-ion in a phone", "литий-ионный в телефоне"),
        ldTile("🚗", "elbil", "electric car", "электро\u00ADмобиль"),
      ]),
    ),
    ldStp(
      "Släng aldrig batterier i soporna, för ämnena i dem kan skada naturen. Lämna dem till återvinningen eller i affärens batteriholk. Då kan metallerna användas igen!¦Never throw batteries in the rubbish, because what is in them can harm nature. Take them to a recycling point or the collection box at the shop. Then the metals can be used again!¦Не выбрасывай батарейки в мусор: вещества из них вредят природе. Отнеси их в пункт приёма или в специальный ящик в магазине. Тогда металлы из них используют снова!",
      ldTilesSc(3, [
        ldTile("🚫🗑️", "inte i soporna", "not in the rubbish", "не в мусор"),
        ldTile("♻️", "återvinn", "recycle", "на перера\u00ADботку"),
        ldTile("🏪", "holken i affären", "the box at the shop", "ящик в магазине"),
      ]),
    ),
  ],
}))
