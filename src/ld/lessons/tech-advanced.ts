/** Engines, motors, energy and ships, for older children. */
import {
  ldAdv,
  ldArrow,
  ldCyl,
  ldEmoji,
  ldStp,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
  strokes,
} from "../kit.ts"

/** One stroke of the engine, with the piston's direction under its name. */
const stroke = (
  piston: number,
  gas: string,
  name: string,
  direction: string,
  open?: "inlet" | "exhaust",
  spark = false,
) => ldSvgSc(ldCyl(piston, gas, spark, name, open) + ldEmoji(298, 136, direction, 26))

const MOTOR = ldSvgSc(`
  <rect x="40" y="40" width="70" height="120" fill="#e5484d"/>${ldSvgText(75, 109, "N", 26, "#fff")}
  <rect x="250" y="40" width="70" height="120" fill="#4a90e8"/>${ldSvgText(285, 109, "S", 26, "#fff")}
  <path class="flow" d="M115 75H250M115 125H250" stroke="#cfd8ff" stroke-width="2"/>
  ${strokes("M180 22V178", "#9aa4c8", 6)}
  <g class="turn">${strokes("M180 46H144V154H180", "#ffd45e", 7) + strokes("M180 46H216V154H180", "#ff8a3d", 7)}</g>`)

const floatingShip = () =>
  ldSvgSc(`
    <rect y="108" width="360" height="92" fill="#2766b0" opacity="0.85"/>
    <path d="M110 80H250L225 132H135Z" fill="#c4553d"/><rect x="170" y="48" width="20" height="32" fill="#e8ecff"/>
    ${ldArrow(148, 106, 148, 168, "#ff9a9d", 5, 15)}${ldSvgText(84, 160, ldT("tyngd", "weight", "вес"), 18, "#ff9a9d")}
    ${ldArrow(212, 190, 212, 128, "#8be3a0", 5, 15)}${ldSvgText(289, 160, ldT("lyftkraft", "lifting force", "сила Архимеда"), 17, "#8be3a0")}`)

ldAdv(
  "tech",
  "te_engine",
  "te_engine4",
  "10-14",
  "🔧",
  "Fyrtaktsmotorn¦The four-stroke engine¦Четыре такта двигателя",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "De flesta bensinbilar har en fyrtaktsmotor. Kolven gör fyra rörelser, eller takter, om och om igen: insug, kompression, arbete och utblås.¦Most petrol cars have a four-stroke engine. Its piston makes four moves, or strokes, over and over: intake, compression, power and exhaust.¦У большинства бензиновых машин двигатель четырёхтактный. Поршень снова и снова делает четыре хода, или такта: впуск, сжатие, рабочий ход и выпуск.",
        ldTilesSc(4, [
          ldTile("1️⃣", "suga in", "take in", "впуск"),
          ldTile("2️⃣", "pressa ihop", "squeeze", "сжатие"),
          ldTile("3️⃣", "tända", "fire", "рабочий ход"),
          ldTile("4️⃣", "blåsa ut", "blow out", "выпуск"),
        ]),
      ),
      ldStp(
        "Första takten är insuget. Den gröna insugsventilen öppnas och kolven går ner. Då sugs en blandning av luft och bensin in i cylindern.¦The first stroke is the intake. The green inlet valve opens and the piston moves down. It sucks a mixture of air and petrol into the cylinder.¦Первый такт — впуск. Зелёный впускной клапан открывается, и поршень идёт вниз. Он втягивает в цилиндр смесь воздуха и бензина.",
        stroke(110, "#bcd6f0", ldT("1. insug", "1. intake", "1. впуск"), "⬇️", "inlet"),
      ),
      ldStp(
        "Andra takten är kompressionen. Båda ventilerna är stängda och kolven går upp. Blandningen pressas ihop till ungefär en tiondel och blir het.¦The second stroke is compression. Both valves are shut and the piston moves up. The mixture is squeezed into about a tenth of the space and gets hot.¦Второй такт — сжатие. Оба клапана закрыты, и поршень идёт вверх. Смесь сжимается примерно в десять раз и нагревается.",
        stroke(50, "#f0b87a", ldT("2. kompression", "2. compression", "2. сжатие"), "⬆️"),
      ),
      ldStp(
        "I tredje takten tänder tändstiftets gnista blandningen, och den heta gasen trycker ner kolven. Bara den här takten ger kraft. Ett tungt svänghjul håller motorn igång under de tre andra.¦In the third stroke, the spark plug lights the mixture, and the hot gas drives the piston down. Only this stroke gives power. A heavy flywheel keeps the engine turning through the other three.¦В третьем такте искра свечи поджигает смесь, и горячий газ толкает поршень вниз. Только этот такт даёт силу. В остальных трёх двигатель вращается благодаря тяжёлому маховику.",
        stroke(100, "#ff8a3d", ldT("3. gnista", "3. spark", "3. искра"), "⬇️", undefined, true),
      ),
      ldStp(
        "I fjärde takten öppnas den röda avgasventilen, och kolven går upp och trycker ut avgaserna. Sedan börjar allt om. Vid 3 000 varv i minuten händer det 25 gånger i sekunden i varje cylinder!¦In the fourth stroke, the red exhaust valve opens, and the piston rises and pushes the burnt gas out. Then it all starts again. At 3 000 turns a minute, that happens 25 times a second in each cylinder!¦В четвёртом такте открывается красный выпускной клапан, поршень идёт вверх и выталкивает газы. И всё начинается заново. При 3 000 оборотов в минуту это повторяется в каждом цилиндре 25 раз в секунду!",
        stroke(50, "#8c8c8c", ldT("4. avgaser", "4. exhaust", "4. выхлоп"), "⬆️", "exhaust"),
      ),
      ldStp(
        "En bensinmotor tänder med en gnista, men dieselmotorn har inga tändstift. Den pressar ihop luften tills den är så het att dieseln tänds av sig själv. Den får också ut lite mer av bränslet.¦A petrol engine fires with a spark, but a diesel engine has no spark plugs. It squeezes the air until it is so hot that the fuel catches fire by itself. It is also a bit more efficient.¦Бензин поджигает искра, а в дизельном двигателе свечей зажигания нет. Он сжимает воздух так сильно, что тот раскаляется и топливо вспыхивает само. А ещё дизель немного экономичнее.",
        ldTilesSc(3, [
          ldTile("⚡", "bensin: tänds av en gnista", "petrol: lit by a spark", "бензин: от искры"),
          ldTile("🗜️", "diesel: tänds av het luft", "diesel: lit by squeezing", "дизель: от сжатия"),
          ldTile(
            "🛢️",
            "diesel: lite snålare",
            "diesel: a bit more efficient",
            "дизель чуть эконо\u00ADмичнее",
          ),
        ]),
      ),
      ldStp(
        "Bara ungefär en tredjedel av bränslets energi blir rörelse. Två tredjedelar blir värme. Därför behöver motorn en kylare, och olja som smörjer och kyler.¦Only about one third of the fuel's energy becomes motion. Two thirds become heat. That is why an engine needs a radiator, and oil to keep it slippery and cool.¦Лишь около трети энергии топлива превращается в движение. Две трети уходят в тепло. Поэтому двигателю нужны радиатор и масло, которое смазывает и охлаждает.",
        ldTilesSc(3, [
          ldTile(":third:", "en tredjedel blir rörelse", "one third is motion", "треть — в движение"),
          ldTile("🔥", "två tredje\u00ADdelar blir värme", "two thirds are heat", "две трети — в тепло"),
          ldTile("🧊", "kylare + olja", "radiator + oil", "радиатор + масло"),
        ]),
        "⅓ + ⅔ = 1",
      ),
    ],
  }),
)

ldAdv(
  "tech",
  "te_power",
  "te_emotor2",
  "10-14",
  "🧲",
  "Elmotor och generator¦Motor and generator¦Электромотор и генератор",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Elmotorn och generatorn är egentligen samma maskin, med magneter och spolar. Snurrar du på den ger den ström och är en generator. Ger du den ström snurrar den och är en motor.¦An electric motor and a generator are really the same machine, made of magnets and coils. Turn it, and it gives electricity: it is a generator. Feed it electricity, and it turns: it is a motor.¦Электромотор и генератор — по сути одна и та же машина из магнитов и катушек. Если её вращать, она даёт ток: это генератор. Если подать на неё ток, она вращается: это мотор.",
        ldTilesSc(3, [
          ldTile(
            ":generator:",
            "rörelse till el: generator",
            "motion to elec\u00ADtricity: generator",
            "из движения ток: генератор",
          ),
          ldTile("🔄", "samma delar", "the same parts", "детали те же"),
          ldTile(
            ":emotor:",
            "el till rörelse: motor",
            "elec\u00ADtricity to motion: motor",
            "из тока движение: мотор",
          ),
        ]),
      ),
      ldStp(
        "När det går ström genom en spole blir den en magnet. Magnetpolerna runt omkring drar och knuffar på den så att den vrider sig. Varje halvt varv byter strömmen riktning, och spolen fortsätter snurra.¦When current flows through a coil, the coil becomes a magnet. The poles around it pull and push it, so it turns. Every half turn the current changes direction, and the coil keeps on spinning.¦Когда по катушке идёт ток, она становится магнитом. Полюса вокруг притягивают и отталкивают её, и она поворачивается. Каждые пол-оборота ток меняет направление, и катушка крутится дальше.",
        MOTOR,
      ),
      ldStp(
        "Elmotorer finns överallt: i tvättmaskinen, dammsugaren, fläkten och elcykeln. Det är till och med en pytteliten motor som får mobilen att vibrera.¦Electric motors are everywhere: in washing machines, vacuum cleaners, fans and electric bicycles. There is even a tiny one that makes a phone vibrate.¦Электромоторы повсюду: в стиральной машине, пылесосе, вентиляторе и электровелосипеде. Даже телефон вибрирует благодаря крошечному моторчику.",
        ldTilesSc(4, [
          ldTile(":washing-machine:", "tvätt\u00ADmaskin", "washing machine", "стиральная машина"),
          ldTile(":vacuum:", "damm\u00ADsugare", "vacuum cleaner", "пылесос"),
          ldTile(":fan:", "fläkt", "fan", "вентилятор"),
          ldTile("🚲", "elcykel", "electric bicycle", "электро\u00ADвелосипед"),
        ]),
      ),
      ldStp(
        "Ett batteri ger likström, som alltid går åt samma håll. I vägguttaget finns växelström, som byter riktning 100 gånger i sekunden. Det är sådan ström som kraftverkens snurrande generatorer ger.¦A battery gives direct current, which always flows one way. A socket gives alternating current, which changes direction 100 times a second. That is the kind a power station's spinning generator makes.¦Батарейка даёт постоянный ток: он всегда течёт в одну сторону. В розетке ток переменный: он меняет направление 100 раз в секунду. Именно такой ток дают генераторы электростанций.",
        ldTilesSc(3, [
          ldTile("🔋", "likström: åt ett håll", "direct: one way", "постоян\u00ADный: в одну сторону"),
          ldTile(
            "🔌",
            "växelström: 100 byten i sekunden",
            "alter\u00ADnating: 100 changes a second",
            "перемен\u00ADный: 100 смен в секунду",
          ),
          ldTile(
            ":generator:",
            "generatorn ger växelström",
            "a generator: alter\u00ADnating",
            "генератор даёт перемен\u00ADный",
          ),
        ]),
      ),
      ldStp(
        "När en elbil bromsar är det hjulen som driver motorn, och då blir den en generator. Rörelsen görs om till el som laddar batteriet, i stället för att bara bli värme i bromsarna.¦When an electric car brakes, the wheels turn the motor, and it becomes a generator. The motion is changed into electricity that charges the battery, instead of just heating up the brakes.¦Когда электромобиль тормозит, колёса вращают мотор, и он становится генератором. Движение превращается в ток и заряжает батарею, а не просто нагревает тормоза.",
        ldTilesSc(3, [
          ldTile(":brake-disc:", "bilen bromsar", "braking", "торможение"),
          ldTile(
            ":generator:",
            "motorn blir generator",
            "motor becomes generator",
            "мотор стал генера\u00ADтором",
          ),
          ldTile("🔋", "batteriet laddas", "the battery charges", "батарея заряжается"),
        ]),
      ),
      ldStp(
        "En elmotor gör om ungefär 90 procent av energin till rörelse. En bensinmotor klarar bara ungefär 33 procent, och resten blir värme. Elmotorn har alltså mycket högre verkningsgrad.¦An electric motor turns about 90 per cent of its energy into motion. A petrol engine manages only about 33 per cent, and the rest becomes heat. So the electric motor is far more efficient.¦Электромотор превращает в движение около 90 процентов энергии. Бензиновый двигатель — лишь около 33 процентов, остальное уходит в тепло. Значит, электромотор намного эффективнее.",
        ldTilesSc(2, [
          ldTile(
            ":emotor:",
            "elmotor: ungefär 90\u00A0%",
            "electric motor: about 90%",
            "электро\u00ADмотор: около 90\u00A0%",
          ),
          ldTile(
            ":engine:",
            "bensinmotor: ungefär 33\u00A0%",
            "petrol engine: about 33%",
            "бензиновый: около 33\u00A0%",
          ),
        ]),
        "90 % > 33 %",
      ),
    ],
  }),
)

ldAdv(
  "tech",
  "te_grid",
  "te_energy",
  "10-14",
  "🔋",
  "Energi och effekt¦Energy and power¦Энергия и мощность",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Energi kan varken skapas eller förstöras, bara byta form. Energin i fallande vatten blir el. I lampan blir elen ljus, och till slut blir alltihop värme.¦Energy can't be created or destroyed. It only changes form. The energy of falling water becomes electricity. In a lamp that becomes light, and in the end it all becomes heat.¦Энергию нельзя ни создать, ни уничтожить: она только меняет форму. Энергия падающей воды становится электричеством. В лампе оно становится светом, а в конце концов всё переходит в тепло.",
        ldTilesSc(4, [
          ldTile("💧", "fallande vatten", "falling water", "падающая вода"),
          ldTile("⚡", "el", "elec\u00ADtricity", "электри\u00ADчество"),
          ldTile("💡", "ljus", "light", "свет"),
          ldTile("🔥", "värme", "heat", "тепло"),
        ]),
      ),
      ldStp(
        "Effekt är hur fort energi används eller omvandlas, och den mäts i watt. En lampa drar 10 watt och en vattenkokare 2 000. Ett kraftverk ger många miljoner watt.¦Power is how fast energy is used or changed, and it is measured in watts. A lamp takes 10 watts and a kettle 2 000. A power station gives many millions of watts.¦Мощность показывает, как быстро расходуется энергия. Её измеряют в ваттах. Лампе нужно 10 ватт, чайнику — 2 000. А электростанция даёт многие миллионы ватт.",
        ldTilesSc(3, [
          ldTile(":led-bulb:", "lampa: 10 watt", "lamp: 10 watts", "лампа: 10 ватт"),
          ldTile(":kettle:", "vatten\u00ADkokare: 2 000 watt", "kettle: 2 000 watts", "чайник: 2 000 ватт"),
          ldTile(
            "🏭",
            "kraftverk: miljoner watt",
            "power station: millions of watts",
            "станция: миллионы ватт",
          ),
        ]),
      ),
      ldStp(
        "På elräkningen mäts energin i kilowattimmar. Effekt × tid = energi. En lampa på 10 watt som lyser i 100 timmar använder 1 000 wattimmar, alltså en kilowattimme.¦On an electricity bill, energy is counted in kilowatt hours. Power × time = energy. A lamp of 10 watts that shines for 100 hours uses 1 000 watt hours, which is one kilowatt hour.¦В счёте за электричество энергию считают в киловатт-часах. Мощность × время = энергия. Лампа в 10 ватт за 100 часов потратит 1 000 ватт-часов, то есть один киловатт-час.",
        ldTilesSc(3, [
          ldTile("⚡", "effekt i watt", "power in watts", "мощность в ваттах"),
          ldTile("⏱️", "× tid i timmar", "× time in hours", "× время в часах"),
          ldTile(
            "🧾",
            "= energi i kilo\u00ADwattimmar",
            "= energy in kilowatt hours",
            "= энергия в киловатт-часах",
          ),
        ]),
        "10 W × 100 h = 1 kWh¦10 W × 100 h = 1 kWh¦10 Вт × 100 ч = 1 кВт·ч",
      ),
      ldStp(
        "En gammal glödlampa på 60 watt gör mest värme och bara lite ljus. En lampa med lysdioder lyser lika starkt med bara 10 watt. Den håller dessutom mycket längre.¦An old filament bulb of 60 watts makes mostly heat and only a little light. A lamp with light-emitting diodes gives the same light with just 10 watts. It lasts much longer too.¦Старая лампа накаливания в 60 ватт даёт в основном тепло и лишь немного света. Светодиодная светит так же ярко, а тратит всего 10 ватт. И служит гораздо дольше.",
        ldTilesSc(2, [
          ldTile("💡", "glödlampa: 60 W", "filament bulb: 60 W", "лампа накаливания: 60 Вт"),
          ldTile(
            ":led-bulb:",
            "LED: 10 W, samma ljus",
            "LED lamp: 10 W, the same light",
            "свето\u00ADдиодная: 10\u00A0Вт, свет тот же",
            "hl",
          ),
        ]),
      ),
      ldStp(
        "Du kan spara energi varje dag. Släck när du går ut ur rummet, och stäng av apparater helt i stället för att ha dem i viloläge. Ta på en tröja hellre än att höja värmen. Välj buss, cykel eller tåg.¦You can save energy every day. Switch off the light when you leave a room, and don't leave things on standby. Put on a jumper instead of turning up the heating. Go by bus, bicycle or train.¦Беречь энергию можно каждый день. Уходя, гаси свет и не оставляй приборы в режиме ожидания. Надень свитер, вместо того чтобы прибавлять отопление. Выбирай автобус, велосипед или поезд.",
        ldTilesSc(4, [
          ldTile(":bulb-off:", "släck lampan", "lights off", "гаси свет"),
          ldTile("🔌", "inget viloläge", "no standby", "выключай совсем"),
          ldTile(":sweater:", "ta på en tröja", "put on a jumper", "надень свитер"),
          ldTile("🚌", "buss, cykel eller tåg", "bus, bicycle or train", "автобус, велосипед, поезд"),
        ]),
      ),
      ldStp(
        "Solen skiner inte alltid, och det blåser inte jämt. Därför behöver vi lagra energi. El som blir över kan ladda batterier, pumpa upp vatten i ett magasin eller göra vätgas att använda senare.¦The Sun doesn't always shine, and the wind doesn't always blow. So we need to store energy. Spare electricity can charge batteries, pump water up into a reservoir or make hydrogen to use later.¦Солнце светит не всегда, и ветер дует не всегда. Поэтому энергию нужно запасать. Лишним электричеством можно зарядить батареи, закачать воду наверх в водохранилище или получить водород про запас.",
        ldTilesSc(3, [
          ldTile("🔋", "batterier", "batteries", "батареи"),
          ldTile("💧", "vatten pumpas upp", "water pumped up", "воду качают наверх"),
          ldTile("🧪", "vätgas", "hydrogen", "водород"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "tech",
  "te_car",
  "te_ev",
  "10-14",
  "🔌",
  "Elbilen¦The electric car¦Электромобиль",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "En elbil har ett stort batteri under golvet. En växelriktare gör om batteriets likström till växelström och styr farten. Elmotorn driver sedan hjulen.¦An electric car has a big battery under its floor. An inverter changes the battery's direct current into alternating current and controls the speed. The electric motor then drives the wheels.¦Под полом электромобиля лежит большая батарея. Инвертор превращает её постоянный ток в переменный и управляет скоростью. А электромотор крутит колёса.",
        ldTilesSc(4, [
          ldTile("🔋", "batteri", "battery", "батарея"),
          ldTile("🔁", "växel\u00ADriktare", "inverter", "инвертор"),
          ldTile(":emotor:", "elmotor", "electric motor", "электро\u00ADмотор"),
          ldTile(":car-wheel:", "hjul", "wheels", "колёса"),
        ]),
      ),
      ldStp(
        "Elmotorn ger full kraft direkt från stillastående, så bilen behöver oftast inte växla. Den går nästan ljudlöst. Den har också färre rörliga delar som kan slitas.¦An electric motor gives its full force at once, right from a standstill, so the car usually needs no gear changes. It runs very quietly. It also has fewer moving parts to wear out.¦Электромотор тянет в полную силу сразу, с места, поэтому переключать передачи обычно не нужно. Работает он очень тихо. И движущихся деталей, которые изнашиваются, у него меньше.",
        ldTilesSc(3, [
          ldTile("⚡", "kraft direkt", "force at once", "сила сразу"),
          ldTile("🤫", "tyst", "quiet", "тихо"),
          ldTile("🔧", "färre delar", "fewer parts", "меньше деталей"),
        ]),
      ),
      ldStp(
        "Ett fullt batteri räcker i flera hundra kilometer, men lite kortare när det är kallt. Hemma laddar man bilen över natten. En snabbladdare fyller det mesta av batteriet på ungefär en halvtimme.¦A full battery lasts for hundreds of kilometres, though a bit less in the cold. At home, the car charges overnight. A fast charger fills most of the battery in about half an hour.¦Полной батареи хватает на сотни километров, в мороз — поменьше. Дома машину заряжают за ночь. А быстрая зарядка наполняет большую часть батареи примерно за полчаса.",
        ldTilesSc(3, [
          ldTile("🛣️", "hundratals kilometer", "hundreds of kilometres", "сотни километров"),
          ldTile("🏠", "ladda hemma", "charging at home", "зарядка дома"),
          ldTile("🔌", "snabb\u00ADladdare", "fast charger", "быстрая зарядка"),
        ]),
      ),
      ldStp(
        "En elbil har inga avgaser, men det blir utsläpp när batteriet tillverkas. Under hela sitt liv släpper den ändå oftast ut mindre än en bensinbil. Bäst för klimatet är den om den laddas med ren el.¦An electric car has no exhaust, but making its battery causes emissions. Over its whole life, it still usually gives off less than a petrol car. It is best for the climate when charged with clean electricity.¦У электромобиля нет выхлопов, но выбросы есть при производстве батареи. И всё же за свою жизнь он обычно вредит климату меньше бензиновой машины. Лучше всего заряжать его чистой энергией.",
        ldTilesSc(3, [
          ldTile("💨", "inga avgaser", "no exhaust", "нет выхлопов"),
          ldTile(
            "🏭",
            "utsläpp när batteriet görs",
            "making the battery pollutes",
            "батарею делают с выбросами",
          ),
          ldTile("🌿", "ren el är bäst", "clean elec\u00ADtricity is best", "чистая энергия лучше"),
        ]),
      ),
      ldStp(
        "En hybrid har både elmotor och bensinmotor. En bränslecell gör el av vätgas och släpper bara ut vatten. Elbussar rullar redan i många städer, och nu provar man eldrivna flygplan.¦A hybrid has both an electric motor and a petrol engine. A fuel cell makes electricity from hydrogen and gives off only water. Electric buses already run in many cities, and electric aircraft are being tested.¦У гибрида есть и электромотор, и бензиновый двигатель. Топливный элемент получает ток из водорода, а выделяет только воду. Электробусы уже ездят во многих городах, а электросамолёты проходят испытания.",
        ldTilesSc(4, [
          ldTile("🚘", "hybrid", "hybrid", "гибрид"),
          ldTile("🧪", "vätgas blir el", "hydrogen to elec\u00ADtricity", "ток из водорода"),
          ldTile("🚌", "elbuss", "electric bus", "электробус"),
          ldTile("✈️", "framtidens flyg", "future aircraft", "самолёт будущего"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "tech",
  "te_vehicles",
  "te_buoy",
  "10-14",
  "⚓",
  "Varför flyter fartyg?¦Why do ships float?¦Почему корабль не тонет?",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "En liten stålkula sjunker, men ett jättelikt fartyg av stål flyter. Hur går det ihop? Den grekiske tänkaren Arkimedes fann svaret för över 2 000 år sedan.¦A little steel ball sinks, yet a huge steel ship floats. How can that be? The Greek scholar Archimedes found the answer over 2 000 years ago.¦Маленький стальной шарик тонет, а огромный стальной корабль плывёт. Как же так? Ответ нашёл древнегреческий учёный Архимед больше 2 000 лет назад.",
        ldTilesSc(3, [
          ldTile(":steel-ball:", "stålkulan sjunker", "a steel ball sinks", "стальной шарик тонет"),
          ldTile("🚢", "stål\u00ADfartyget flyter", "a steel ship floats", "стальной корабль плывёт"),
          ldTile(":archimedes:", "Arkimedes", "Archimedes", "Архимед"),
        ]),
      ),
      ldStp(
        "Fartyget tränger undan vatten, och vattnet trycker tillbaka uppåt. Lyftkraften är lika stor som tyngden av det undanträngda vattnet. När den är lika stor som fartygets tyngd flyter fartyget.¦A ship pushes water aside, and the water pushes back upwards. This lifting force equals the weight of the water pushed aside. When it matches the weight of the ship, the ship floats.¦Корабль вытесняет воду, а вода выталкивает его вверх. Эта сила Архимеда равна весу вытесненной воды. Если она уравновешивает вес корабля, он держится на плаву.",
        floatingShip(),
      ),
      ldStp(
        "Skrovet är ihåligt och fullt av luft. Stålet och luften väger tillsammans mindre än lika mycket vatten, så fartyget flyter. Går det hål strömmar vatten in, och då blir det för tungt och sjunker.¦The hull is hollow and full of air. Together, the steel and the air weigh less than the same volume of water, so the ship floats. If a hole lets water in, it gets too heavy and sinks.¦Корпус внутри пустой, в нём воздух. Сталь вместе с воздухом легче, чем вода того же объёма, поэтому корабль плывёт. Если через пробоину хлынет вода, он станет слишком тяжёлым и утонет.",
        ldTilesSc(3, [
          ldTile("🪶", "stål + luft är lätt", "steel + air is light", "сталь + воздух: легко"),
          ldTile("🚢", "det flyter", "it floats", "плывёт"),
          ldTile("🕳️", "ett hål: det sjunker", "a hole: it sinks", "пробоина: тонет"),
        ]),
      ),
      ldStp(
        "Saltvatten har högre densitet än sötvatten och ger mer lyftkraft. Därför flyter du lättare i havet än i en sjö. Döda havet är så salt att man kan ligga på vattnet och läsa en bok!¦Salt water is denser than fresh water and gives more lift. So you float more easily in the sea than in a lake. The Dead Sea is so salty that you can lie on the water and read a book!¦Солёная вода плотнее пресной и выталкивает сильнее. Поэтому в море держаться на воде легче, чем в озере. А Мёртвое море такое солёное, что можно лежать на воде и читать книгу!",
        ldTilesSc(3, [
          ldTile("🧂", "saltvatten är tätare", "salt water is denser", "солёная вода плотнее"),
          ldTile("🏊", "lättare att flyta", "easier to float", "легче плавать"),
          ldTile(":floating-reader:", "Döda havet", "the Dead Sea", "Мёртвое море"),
        ]),
      ),
      ldStp(
        "En ubåt kan ändra sin tyngd. När tankarna fylls med vatten blir den tyngre och sjunker. När tryckluft blåser ut vattnet blir den lättare och stiger igen.¦A submarine can change its weight. When its tanks fill with water, it gets heavier and sinks. When compressed air blows the water out, it gets lighter and rises again.¦Подводная лодка умеет менять свой вес. Когда её цистерны заполняет вода, она тяжелеет и погружается. Когда сжатый воздух выдувает воду, лодка становится легче и всплывает.",
        ldTilesSc(3, [
          ldTile("💧", "fulla tankar: sjunker", "full tanks: it sinks", "вода внутрь: погружа\u00ADется"),
          ldTile("💨", "luft in: stiger", "air in: it rises", "воздух внутрь: всплывает"),
          ldTile(":submarine:", "ubåt", "submarine", "подводная лодка"),
        ]),
      ),
      ldStp(
        "En segelbåt kan segla nästan mot vinden. Seglet fungerar som en vinge och drar båten snett framåt. Kölen hindrar den från att glida åt sidan, och kvar blir fart framåt.¦A sailing boat can sail almost into the wind. The sail works like a wing and pulls the boat forward and sideways. The keel stops it from sliding sideways, and what is left is speed forward.¦Парусник может идти почти против ветра. Парус работает как крыло и тянет лодку вперёд и вбок. Киль не даёт ей скользить вбок, и остаётся движение вперёд.",
        ldTilesSc(3, [
          ldTile("⛵", "seglet är som en vinge", "the sail is like a wing", "парус как крыло"),
          ldTile(":keel:", "kölen håller emot", "the keel stops the slide", "киль держит от сноса"),
          ldTile("➡️", "fart framåt", "speed forward", "ход вперёд"),
        ]),
      ),
    ],
  }),
)
