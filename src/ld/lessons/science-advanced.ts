/** The laws of motion, atoms, and gravity once more. */
import { ldAdv, ldSpinAt, ldStp, ldSvgSc, ldSvgText, ldT, ldTile, ldTilesSc } from "../kit.ts"

/** An electron on its orbit: a circle that is pressed flat, while the electron stays round. */
function electron(tilt: number, x: number): string {
  const flat = 28 / 76
  const pressed = (by: number) => `transform="translate(0 ${88 * (1 - by)}) scale(1 ${by})"`
  const round = `<circle cx="${x}" cy="88" r="7" fill="#8fd3ff" ${pressed(1 / flat)}/>`
  return `<g transform="rotate(${tilt} 180 88)">
    <ellipse cx="180" cy="88" rx="76" ry="28" fill="none" stroke="#8f9cc9" stroke-width="2"/>
    <g ${pressed(flat)}>${ldSpinAt(180, 88, 3, ldSpinAt(x, 88, 3, round, true))}</g></g>`
}

const atom = () =>
  ldSvgSc(`
    <circle cx="180" cy="95" r="9" fill="#b4bad0"/>
    <circle cx="172" cy="83" r="9" fill="#e5484d"/><circle cx="188" cy="83" r="9" fill="#e5484d"/>
    ${electron(-30, 256)}${electron(30, 104)}
    ${ldSvgText(180, 192, ldT("kärna och elektroner", "nucleus and electrons", "ядро и электроны"), 15)}`)

const WATER_MOLECULE = ldSvgSc(`
  <path d="M104 140L180 78L256 140" fill="none" stroke="#fff" stroke-width="9"/>
  <circle cx="180" cy="78" r="46" fill="#e5484d"/>${ldSvgText(180, 91, "O", 36, "#fff")}
  <circle cx="104" cy="140" r="28" fill="#dfe6ff"/>${ldSvgText(104, 149, "H", 26, "#232d57")}
  <circle cx="256" cy="140" r="28" fill="#dfe6ff"/>${ldSvgText(256, 149, "H", 26, "#232d57")}`)

const sagging = (y: number, sag: number) =>
  `<path d="M10 ${y}C110 ${y} 120 ${y + sag} 180 ${y + sag}S250 ${y} 350 ${y}" fill="none" stroke="#8f9cc9" stroke-width="2"/>`

const BENT_SPACE = ldSvgSc(`
  ${sagging(24, 14)}${sagging(54, 26)}${sagging(84, 38)}${sagging(114, 52)}${sagging(176, 10)}
  <circle cx="180" cy="138" r="27" fill="#ffd45e"/><circle cx="268" cy="84" r="9" fill="#3b82f6"/>`)

ldAdv(
  "science",
  "sc_inertia",
  "sc_newton",
  "10-14",
  "🍏",
  "Newtons tre lagar¦Newton's three laws¦Три закона Ньютона",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Isaac Newton kom fram till tre enkla lagar som beskriver hur allting rör sig, från bollar och bilar till raketer och planeter.¦Isaac Newton worked out three simple laws that describe how everything moves, from balls and cars to rockets and planets.¦Исаак Ньютон открыл три простых закона. Они описывают, как движется всё на свете: от мячей и машин до ракет и планет.",
        ldTilesSc(3, [
          ldTile("⚽", "bollar", "balls", "мячи"),
          ldTile("🚗", "bilar", "cars", "машины"),
          ldTile("🪐", "planeter", "planets", "планеты"),
        ]),
      ),
      ldStp(
        "Första lagen är tröghetslagen. Det som är i vila förblir i vila, och det som rör sig fortsätter rakt fram med samma fart, så länge ingen kraft påverkar det.¦The first law is the law of inertia. What is at rest stays at rest, and what is moving goes straight on at the same speed, unless a force acts on it.¦Первый закон — закон инерции. Пока на тело не подействует сила, оно остаётся в покое или движется прямо с той же скоростью.",
        ldTilesSc(2, [
          ldTile("🪨", "vila förblir vila", "rest stays rest", "покой сохраняется"),
          ldTile("🛷", "rörelsen fortsätter", "motion carries on", "движение продолжается"),
        ]),
      ),
      ldStp(
        "Andra lagen: en kraft får ett föremål att öka farten, och ju tyngre det är, desto mer kraft behövs. En tom kundvagn är lättare att få fart på än en full. Kraft = massa × acceleration.¦The second law: a force makes a body speed up, and a heavier body needs more force. An empty shopping trolley is easier to get going than a full one. Force = mass × acceleration.¦Второй закон: сила разгоняет тело, и чем оно тяжелее, тем больше нужно силы. Пустую тележку в магазине разогнать легче, чем полную. Сила = масса × ускорение.",
        ldTilesSc(2, [
          ldTile("🛒", "tom: lätt", "empty: easy", "пустая: легко"),
          ldTile(":full-cart:", "full: tungt", "full: hard", "полная: трудно"),
        ]),
        "F = m × a",
      ),
      ldStp(
        "Tredje lagen: varje kraft har en lika stor motkraft åt andra hållet. Hoppar du i land från en liten båt, åker båten bakåt. En raket trycker ut gas bakåt och far själv framåt.¦The third law: every force has an equal force in the opposite direction. Jump ashore from a small boat, and the boat slides back. A rocket pushes gas out backwards and is pushed forward itself.¦Третий закон: на каждую силу есть такая же сила в обратную сторону. Прыгнешь с лодки на берег — лодка отплывёт назад. Ракета выбрасывает газ назад, а сама летит вперёд.",
        ldTilesSc(3, [
          ldTile("🛶", "båten bakåt", "the boat goes back", "лодка назад"),
          ldTile("🧍", "du framåt", "you go forward", "ты вперёд"),
          ldTile("🚀", "gas bakåt, raket framåt", "gas back, rocket forward", "газ назад, ракета вперёд"),
        ]),
      ),
      ldStp(
        "Du använder tredje lagen när du går. Foten trycker marken bakåt, och marken trycker dig framåt. På hal is får foten inget fäste, och därför är det svårt att gå där.¦You use the third law when you walk. Your foot pushes the ground back, and the ground pushes you forward. On slippery ice your foot has no grip, so walking is hard.¦Третий закон работает при каждом шаге. Нога толкает землю назад, а земля толкает тебя вперёд. На скользком льду оттолкнуться не получается, поэтому идти трудно.",
        ldTilesSc(3, [
          ldTile("🦶", "du trycker bakåt", "you push back", "ты толкаешь назад"),
          ldTile("🌍", "marken trycker framåt", "the ground pushes forward", "земля толкает вперёд"),
          ldTile("🧊", "hal is: svårt", "slippery ice: hard", "на льду трудно"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "science",
  "sc_water",
  "sc_atoms",
  "10-14",
  "⚛️",
  "Atomer och molekyler¦Atoms and molecules¦Атомы и молекулы",
  ["nat_matter", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Allt omkring dig består av atomer, och det gör du också. De är ofattbart små. Tvärs över ett enda hårstrå får det plats hundratusentals atomer i rad.¦Everything is made of atoms, and so are you. They are unimaginably small. Hundreds of thousands of them would fit in a row across a single hair.¦Всё вокруг состоит из атомов, и ты тоже. Они невообразимо малы. Поперёк одного волоса поместятся в ряд сотни тысяч атомов.",
        ldTilesSc(3, [
          ldTile("🧒", "du", "you", "ты"),
          ldTile("🔬", "atomer", "atoms", "атомы"),
          ldTile(
            "💇",
            "ett hårstrå: 100 000+ atomer brett",
            "one hair: 100 000+ atoms across",
            "волос: 100 000+ атомов в ширину",
          ),
        ]),
      ),
      ldStp(
        "Mitt i atomen finns en kärna av neutroner och plusladdade protoner. Runt kärnan far minusladdade elektroner. Däremellan är det nästan bara tomrum!¦In the middle of an atom is a nucleus of neutrons and protons, and the protons have a plus charge. Electrons, with a minus charge, whizz around it. In between there is almost nothing but empty space!¦В центре атома — ядро из нейтронов и протонов, у протонов заряд «плюс». Вокруг ядра носятся электроны с зарядом «минус». А между ними почти одна пустота!",
        atom(),
      ),
      ldStp(
        "Vi känner till 118 sorters atomer. De kallas grundämnen, och alla ämnen är byggda av dem, som av bitarna i en byggsats. Väte finns i vatten, kol i allt levande, syre i luften och järn i blodet.¦We know 118 kinds of atoms, called the elements. Every substance is built from them, like the pieces of a building set. There is hydrogen in water, carbon in all living things, oxygen in the air and iron in your blood.¦Известно 118 видов атомов, их называют элементами. Из них, как из деталей конструктора, собраны все вещества. Водород есть в воде, углерод — во всём живом, кислород — в воздухе, железо — в крови.",
        ldTilesSc(4, [
          ldTile("💧", "väte, H", "hydrogen, H", "водород, H"),
          ldTile("⚫", "kol, C", "carbon, C", "углерод, C"),
          ldTile("🫁", "syre, O", "oxygen, O", "кислород, O"),
          ldTile("🩸", "järn, Fe", "iron, Fe", "железо, Fe"),
        ]),
      ),
      ldStp(
        "Atomer sätter ihop sig till molekyler. Två väteatomer och en syreatom blir en vattenmolekyl. En kolatom och två syreatomer blir koldioxid, gasen som du andas ut.¦Atoms join up into molecules. Two hydrogen atoms and one oxygen atom make a molecule of water. One carbon atom and two oxygen atoms make carbon dioxide, the gas you breathe out.¦Атомы соединяются в молекулы. Два атома водорода и один атом кислорода — это молекула воды. Атом углерода и два атома кислорода — углекислый газ, который ты выдыхаешь.",
        WATER_MOLECULE,
        "H₂O",
      ),
      ldStp(
        "Atomer och molekyler rör sig hela tiden. I is skakar de på stället, i vatten glider de runt varandra och i ånga flyger de fritt. Ju varmare det är, desto fortare rör de sig.¦Atoms and molecules are always moving. In ice they shake in place, in water they slide past each other, and in steam they fly free. The hotter it gets, the faster they move.¦Атомы и молекулы всё время движутся. Во льду они дрожат на месте, в воде скользят друг мимо друга, а в водяном паре летают свободно. Чем горячее, тем быстрее они движутся.",
        ldTilesSc(3, [
          ldTile("🧊", "is: skakar på stället", "ice: shaking in place", "лёд: дрожат на месте"),
          ldTile("💧", "vatten: glider", "water: sliding", "вода: скользят"),
          ldTile(":steam:", "ånga: flyger fritt", "steam: flying free", "пар: летают свободно"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "science",
  "sc_gravity",
  "sc_gravity2",
  "10-14",
  "🌌",
  "Fritt fall och krökt rum¦Free fall and bent space¦Падение и искривлённое пространство",
  ["nat_space", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Det som faller fritt går fortare och fortare. För varje sekund ökar farten med nästan 10 meter per sekund. Det kallas tyngdaccelerationen, och den är 9,8 meter per sekund i kvadrat.¦A falling body goes faster and faster. Every second it gains almost 10 metres per second of speed. This is the acceleration of gravity: 9.8 metres per second squared.¦Падающее тело летит всё быстрее. Каждую секунду его скорость растёт почти на 10 метров в секунду. Это ускорение свободного падения: 9,8 метра на секунду в квадрате.",
        ldTilesSc(4, [
          ldTile("1️⃣", "10 m/s", "10 m/s", "10 м/с"),
          ldTile("2️⃣", "20 m/s", "20 m/s", "20 м/с"),
          ldTile("3️⃣", "30 m/s", "30 m/s", "30 м/с"),
          ldTile("4️⃣", "40 m/s", "40 m/s", "40 м/с"),
        ]),
        "g ≈ 9,8 m/s²¦g ≈ 9.8 m/s²¦g ≈ 9,8 м/с²",
      ),
      ldStp(
        "Men luften bromsar, och allt mer ju fortare det går. Vid ungefär 200 kilometer i timmen slutar en fallskärmshoppare att öka farten. Då är luftmotståndet lika stort som tyngdkraften.¦But the air pushes back, and more so the faster you go. At about 200 kilometres an hour, a skydiver stops speeding up. The drag of the air is then just as strong as gravity.¦Но воздух тормозит, и чем выше скорость, тем сильнее. Набрав примерно 200 километров в час, парашютист перестаёт разгоняться: сопротивление воздуха сравнялось с силой тяжести.",
        ldTilesSc(3, [
          ldTile(":skydiver:", "fallskärms\u00ADhoppare", "skydiver", "парашютист"),
          ldTile("💨", "luft\u00ADmotstånd", "air resistance", "сопротив\u00ADление воздуха"),
          ldTile("⏱️", "ungefär 200 km/h", "about 200 km/h", "около 200 км/ч"),
        ]),
      ),
      ldStp(
        "Massa mäts i kilogram och är densamma överallt. Tyngd är kraften som gravitationen drar med, och den mäts i newton. På jorden gäller: tyngd = massa × 9,8. Så 30 kilogram ger nästan 300 newton.¦Mass is measured in kilograms and is the same everywhere. Weight is the force of gravity, and it is measured in newtons. On Earth, weight = mass × 9.8. So 30 kilograms weigh nearly 300 newtons.¦Массу измеряют в килограммах, и она везде одинакова. А вес — это сила, которую создаёт притяжение, его измеряют в ньютонах. На Земле вес = масса × 9,8. Значит, 30 килограммов весят почти 300 ньютонов.",
        ldTilesSc(2, [
          ldTile("⚖️", "massa: 30 kilogram", "mass: 30 kilograms", "масса: 30 килограммов"),
          ldTile("⬇️", "tyngd: ungefär 300 newton", "weight: about 300 newtons", "вес: около 300 ньютонов"),
        ]),
        "30 kg → 294 N¦30 kg → 294 N¦30 кг → 294 Н",
      ),
      ldStp(
        "År 1915 visade Albert Einstein att tunga kroppar som solen kröker rummet och tiden. Det är det som är gravitation. Tänk dig ett tungt klot på en spänd gummiduk: planeterna rullar runt i gropen.¦In 1915 Albert Einstein showed that heavy bodies like the Sun bend space and time. That bending is gravity. Picture a heavy ball on a stretched rubber sheet: the planets roll around in its dip.¦В 1915 году Альберт Эйнштейн показал, что тяжёлые тела вроде Солнца искривляют пространство и время. Это и есть гравитация. Представь тяжёлый шар на натянутой резине: планеты катятся по кругу в его ямке.",
        BENT_SPACE,
      ),
      ldStp(
        "Där gravitationen är starkare går tiden lite långsammare. Klockorna i navigationssatelliterna går därför inte som klockorna på marken. De måste rättas, annars visar kartan i mobilen fel plats.¦Where gravity is stronger, time runs a little slower. So the clocks in navigation satellites run differently from clocks on the ground. They are corrected, or the map on your phone would show the wrong place.¦Где гравитация сильнее, там время идёт чуть медленнее. Поэтому часы на спутниках навигации идут не так, как на Земле. Их поправляют, иначе карта в телефоне показывала бы не то место.",
        ldTilesSc(3, [
          ldTile("🛰️", "GPS-satellit", "GPS satellite", "спутник GPS"),
          ldTile("🕐", "tiden går annorlunda", "time runs differ\u00ADently", "время идёт иначе"),
          ldTile("📍", "rättas till", "corrected", "с поправкой"),
        ]),
      ),
    ],
  }),
)
