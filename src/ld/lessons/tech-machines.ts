/** Engines, simple machines and the things we travel in. */
import {
  ldArrow,
  ldCyl,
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
 * Measurements for one gear wheel, all in the units of the drawing. The centre height is not a
 * field: gear() writes 100 for it in the tooth, the two circles and the turning point, so those
 * places must change together if a gear is to sit higher or lower. Nothing checks the numbers. A
 * wheel looks right when hub < radius < tip and tip - toothHeight < radius.
 */
interface Gear {
  /**
   * Horizontal centre of the wheel. It places the circles and teeth and is also the turning point,
   * so moving a gear needs only this number. The distance between the centres of two gears decides
   * whether their teeth interlock, so moving one usually means moving the other.
   */
  x: number
  /**
   * Radius of the solid disc under the teeth, not of the whole wheel: the teeth stick out beyond
   * it by tip - radius, which is 52 - 46 = 6 for the grey gear and 44 - 36 = 8 for the blue one.
   */
  radius: number
  /**
   * Radius of the dark circle in the middle. It is painted over the disc, so it has to stay below
   * radius for a coloured ring to remain.
   */
  hub: number
  /**
   * Sets both the spacing of the teeth and the time for one turn, so changing it changes the look
   * and the speed together. It should be a whole number: a fraction would be rounded down for the
   * count of teeth but not for the angle between them, leaving an uneven gap.
   */
  teeth: number
  /**
   * Distance from the centre to the outer end of a tooth, and so the true outer reach of the
   * wheel. Use this rather than radius when working out how close two gears may stand.
   */
  tip: number
  /**
   * Length of a tooth measured inwards from tip. It must be more than tip - radius, or the teeth
   * float free of the disc. The grey gear's teeth start at 52 - 14 = 38, which is 8 inside its
   * disc of 46, and the blue gear's start at 44 - 12 = 32, which is 4 inside its disc of 36.
   */
  toothHeight: number
  /**
   * Shared by the disc and its teeth, which hides the seam where they overlap. The hub has its own
   * fixed colour.
   */
  colour: string
}

/** Every gear passes three teeth a second, so that two of them stay in mesh. */
function gear({ x, radius, hub, teeth, tip, toothHeight, colour }: Gear, reverse = false): string {
  // Draws each tooth at the top of the wheel and then swings it into place around the centre, so
  // only the angle differs from tooth to tooth. Taking 6 from x centres the 12-wide bar on the
  // wheel, and y is 100 - tip because y grows downwards in SVG. Tooth 0 points straight up and the
  // angles run clockwise: with 12 teeth they are 30 degrees apart, so tooth 3 is at 360 * 3 / 12 =
  // 90 degrees and points right.
  const tooth = (k: number) =>
    `<rect x="${x - 6}" y="${100 - tip}" width="12" height="${toothHeight}" rx="2" transform="rotate(${(360 * k) / teeth} ${x} 100)"/>`
  // Later shapes cover earlier ones in SVG, so the hub has to come after the coloured group. The
  // fill sits on the group so that the disc and teeth inherit it. Array.from calls back with an
  // empty value and an index, and the index is the tooth number. Without join("") the array would
  // be turned into text with commas between the teeth.
  const wheel = `
    <g fill="${colour}"><circle cx="${x}" cy="100" r="${radius}"/>${Array.from({ length: teeth }, (_, k) => tooth(k)).join("")}</g>
    <circle cx="${x}" cy="100" r="${hub}" fill="#232d57"/>`
  // The turning point has to be the same centre the circles use, or the wheel would wobble.
  // Dividing the teeth by 3 gives the seconds for one turn: 12 / 3 = 4 for the grey gear and 10 /
  // 3, about 3.33, for the blue one. In one second they turn 90 and 108 degrees, which is three
  // teeth for each. A fixed time for both would make their teeth slide through each other.
  return ldSpinAt(x, 100, teeth / 3, wheel, reverse)
}

/**
 * The numbers of the two gears belong together. The centres are 224 - 130 = 94 apart while the
 * tips reach 52 + 44 = 96, so the teeth overlap by 2 without touching the opposite disc. At the
 * start the grey gear has a tooth pointing right, at 90 degrees. The blue gear's teeth are 36
 * degrees apart, so pointing left, at 270, comes at 270 / 36 = 7.5, halfway between two teeth, and
 * the grey tooth meets a gap. Other tooth counts can lose this fit. The second gear is reversed
 * because wheels in mesh turn opposite ways.
 */
const gears = () =>
  ldSvgSc(
    gear({ x: 130, radius: 46, hub: 14, teeth: 12, tip: 52, toothHeight: 14, colour: "#9aa4c8" }) +
      gear({ x: 224, radius: 36, hub: 11, teeth: 10, tip: 44, toothHeight: 12, colour: "#8fd3ff" }, true),
  )

/**
 * Arrows in a pair have equal length, which is how the picture shows forces in balance: lift and
 * weight are both 34 long (58 to 24, 142 to 176), thrust and drag both 78 (232 to 310, 128 to 50).
 * Lengthening just one would contradict the text beside it, which says the plane flies level when
 * lift and weight are equal. The pairs start at equal distances from the point 180, 100, namely 42
 * up and down and 52 to each side. Each label repeats the colour of its arrow, so change both
 * together. Thrust points right, so the plane has to face right too.
 */
const fourForces = () =>
  ldSvgSc(`
    ${ldEmoji(180, 132, ":plane-side:", 82)}
    ${ldArrow(180, 58, 180, 24, "#6fd08c", 5, 15)}${ldSvgText(180, 17, ldT("lyftkraft", "lift", "подъёмная сила"), 17, "#6fd08c")}
    ${ldArrow(180, 142, 180, 176, "#ff7b7f", 5, 15)}${ldSvgText(180, 193, ldT("tyngd", "weight", "вес"), 17, "#ff7b7f")}
    ${ldArrow(232, 100, 310, 100, "#ffd45e", 5, 15)}${ldSvgText(296, 84, ldT("dragkraft", "thrust", "тяга"), 17, "#ffd45e")}
    ${ldArrow(128, 100, 50, 100, "#7fc4ff", 5, 15)}${ldSvgText(68, 84, ldT("luftmotstånd", "drag", "сопротивление"), 17, "#7fc4ff")}`)

/**
 * Builds a tile whose three labels differ only in the unit, since Swedish and English share km/h
 * and Russian has its own. The speed is text rather than a number so that it can hold a digit
 * space: "28 000" becomes "28 000 km/h" twice and then "28 000 км/ч". The caller has to write the
 * space itself, because nothing here formats the figure.
 */
const speed = (emoji: string, kmh: string) => ldTile(emoji, `${kmh} km/h`, `${kmh} km/h`, `${kmh} км/ч`)

ldSub(
  "tech",
  "te_engine",
  "6-11",
  ":engine:",
  "Så fungerar en motor¦How an engine works¦Как работает двигатель",
  ["nat_matter", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "En motor gör om energi till rörelse. Dina muskler får sin energi från maten. Bilens motor kan få sin från bensin.¦An engine turns energy into motion. Your muscles do the same, with energy from your food. A car's engine can get its energy from petrol.¦Двигатель превращает энергию в движение. Твои мышцы делают то же самое, а энергию берут из еды. Двигатель машины может брать её из бензина.",
        ldTilesSc(3, [
          ldTile("⛽", "energi: bensin", "energy: petrol", "энергия: бензин"),
          ldTile(":engine:", "motor", "engine", "двигатель"),
          ldTile("🚗", "rörelse", "motion", "движение"),
        ]),
      ),
      ldStp(
        "Det finns olika sorters motorer. Ångmaskinen går på het ånga och förbränningsmotorn på bensin eller diesel. Elmotorn går på ström och jetmotorn på flygbränsle.¦There are different kinds of engine. A steam engine runs on hot steam, and a combustion engine on petrol or diesel. An electric motor runs on electricity, and a jet engine on jet fuel.¦Двигатели бывают разные. Паровой работает на горячем паре, двигатель внутреннего сгорания — на бензине или дизельном топливе. Электрическому нужен ток, а реактивному — керосин.",
        ldTilesSc(4, [
          ldTile("🚂", "ånga", "steam", "паровой"),
          ldTile("🚗", "för\u00ADbränning", "combustion", "внутрен\u00ADнего сгорания"),
          ldTile("🔌", "el", "electric", "электри\u00ADческий"),
          ldTile("✈️", "jet", "jet", "реактив\u00ADный"),
        ]),
      ),
      ldStp(
        "Den första motorn var ångmaskinen. En eld kokar vatten, och ångan trycker på en kolv så att den rör sig. För över 200 år sedan började ångmaskiner driva fabriker, båtar och tåg.¦The first engine was the steam engine. A fire boils water, and the steam pushes a piston along. Over 200 years ago, steam engines began to drive factories, boats and trains.¦Первым двигателем была паровая машина. Огонь кипятит воду, а пар толкает поршень. Больше 200 лет назад такие машины стали двигать станки, пароходы и поезда.",
        ldTilesSc(3, [
          ldTile("💧", "vatten", "water", "вода"),
          ldTile("🔥", "elden gör ånga", "fire makes steam", "огонь даёт пар"),
          ldTile("🚂", "ånglok", "steam locomotive", "паровоз"),
        ]),
      ),
      ldStp(
        "I bilmotorn finns ett rör som kallas cylinder. Där inne brinner bränsle och luft med en liten smäll, och kolven trycks ner. Det händer hundratals gånger i minuten!¦Inside a car engine is a tube called a cylinder. Fuel and air burn in it with a little bang, which drives the piston down. This happens hundreds of times a minute!¦В двигателе машины есть трубка — цилиндр. В нём вспыхивает топливо с воздухом и толкает поршень вниз. И так сотни раз в минуту!",
        ldSvgSc(
          ldCyl(80, "#ff9f43", true, ldT("kolven trycks ner", "piston pushed down", "поршень идёт вниз")),
        ),
      ),
      ldStp(
        "Kolven går upp och ner. En vev gör om det till en snurrande rörelse som driver hjulen. Med flera cylindrar går motorn jämnare, och de flesta bilar har fyra.¦The piston goes up and down. A crank changes that into turning, which drives the wheels. With several cylinders an engine runs more smoothly, and most cars have four.¦Поршень ходит вверх и вниз. Коленчатый вал превращает это во вращение и крутит колёса. С несколькими цилиндрами двигатель работает ровнее. У большинства машин их четыре.",
        ldTilesSc(3, [
          ldTile("⬆️⬇️", "kolven upp och ner", "piston up and down", "поршень вверх и вниз"),
          ldTile("🔄", "veven snurrar", "the crank turns", "вал крутится"),
          ldTile(":car-wheel:", "hjul", "wheels", "колёса"),
        ]),
      ),
      ldStp(
        "När bränslet brinner blir det avgaser, med koldioxid som gör jorden varmare. Därför byter allt fler till elbil. Den har inga avgaser och är tystare.¦Burning fuel makes exhaust, with carbon dioxide that warms the Earth. That is why more and more people are changing to electric cars. They have no exhaust, and they are quieter.¦Когда топливо сгорает, получаются выхлопы с углекислым газом, от которого Земля нагревается. Поэтому всё больше людей выбирают электромобили. У них нет выхлопов, и они тише.",
        ldTilesSc(3, [
          ldTile("💨", "avgaser", "exhaust", "выхлопы"),
          ldTile("🌍", "mer koldioxid", "more carbon dioxide", "больше угле\u00ADкислого газа"),
          ldTile("🔌", "tyst elbil", "quiet electric car", "тихий электро\u00ADмобиль"),
        ]),
      ),
    ],
  }),
)

// The second step names the parts, and the gearbox and brake steps then explain two of them, so it
// has to stay ahead of those. It passes six tiles with the number 3, which shows that the first
// argument of ldTilesSc is not a count of the tiles. Its tiles follow the order of the sentences,
// from engine to tank or battery. The brake disc picture comes back in the brake step, so a child
// meets the same part again. When a text changes, its tiles need checking too, as they repeat its
// key words and figures, such as 1886 and three wheels.
ldSub("tech", "te_car", "6-11", "🚗", "Bilen¦The car¦Автомобиль", ["nat_matter", 4], () => ({
  V: {},
  steps: [
    ldStp(
      "Den första bilen kom år 1886. Den hade tre hjul och var långsammare än en cykel är i dag! Sedan dess har bilarna blivit mycket snabbare och säkrare.¦The first car came in 1886. It had three wheels and was slower than a bicycle is today! Since then, cars have become much faster and safer.¦Первый автомобиль появился в 1886 году. У него было три колеса, и ехал он медленнее нынешнего велосипеда! С тех пор машины стали гораздо быстрее и безопаснее.",
      ldTilesSc(3, [
        ldTile(":first-car:", "1886: tre hjul", "1886: three wheels", "1886: три колеса"),
        ldTile("🚗", "i dag", "today", "сегодня"),
        ldTile("🏎️", "snabbare och säkrare", "faster and safer", "быстрее и безопаснее"),
      ]),
    ),
    ldStp(
      "Motorn ger kraft, växellådan för den vidare och hjulen rullar. Bromsarna stoppar bilen, och med ratten styr man. Energin finns i tanken eller batteriet.¦The engine gives power, the gearbox passes it on, and the wheels roll. The brakes stop the car, and the steering wheel turns it. The tank or battery holds the energy.¦Двигатель даёт силу, коробка передач передаёт её дальше, колёса катятся. Тормоза останавливают машину, руль поворачивает. Энергия хранится в баке или батарее.",
      ldTilesSc(3, [
        ldTile(":engine:", "motor", "engine", "двигатель"),
        ldTile(":gear-stick:", "växellåda", "gearbox", "коробка передач"),
        ldTile(":car-wheel:", "hjul", "wheels", "колёса"),
        ldTile(":brake-disc:", "bromsar", "brakes", "тормоза"),
        ldTile(":steering-wheel:", "ratt", "steering wheel", "руль"),
        ldTile("⛽", "tank eller batteri", "tank or battery", "бак или батарея"),
      ]),
    ),
    ldStp(
      "Växellådan fungerar som växlarna på en cykel. Låg växel ger mycket kraft när man startar eller kör uppför. Hög växel ger hög fart utan att motorn behöver snurra så fort.¦The gearbox works like the gears on a bicycle. A low gear gives lots of force for starting and going uphill. A high gear gives speed with fewer turns of the engine.¦Коробка передач работает как скорости на велосипеде. Низкая передача даёт силу, чтобы тронуться или въехать в гору. Высокая даёт скорость, а двигатель при этом крутится медленнее.",
      ldTilesSc(3, [
        ldTile("1️⃣", "låg växel: kraft", "low gear: force", "низкая: сила"),
        ldTile("5️⃣", "hög växel: fart", "high gear: speed", "высокая: скорость"),
        ldTile("🚲", "som cykelns växlar", "like a bicycle's gears", "как на велосипеде"),
      ]),
    ),
    ldStp(
      "Föraren trampar på bromsen, och bromsvätskan för trycket vidare till hjulen. Där kläms två klossar mot en skiva som snurrar. Friktionen får bilen att stanna.¦When the driver presses the brake, brake fluid carries the push to the wheels. There, two pads squeeze a spinning disc. The friction makes the car stop.¦Водитель жмёт на педаль, и тормозная жидкость передаёт нажим к колёсам. Там колодки зажимают вращающийся диск. Трение останавливает машину.",
      ldTilesSc(3, [
        ldTile("🦶", "foten trycker", "the foot presses", "нога нажимает"),
        ldTile("🧪", "broms\u00ADvätska", "brake fluid", "тормозная жидкость"),
        ldTile(":brake-disc:", "klossar mot skivan", "pads grip the disc", "колодки жмут на диск"),
      ]),
    ),
    ldStp(
      "Vid en krock håller bältet fast dig, och krockkudden blåses upp på några hundradels sekunder. Bilens ändar knycklas ihop och dämpar smällen. Ha alltid bälte, och barn ska sitta i bilbarnstol!¦In a crash the seat belt holds you, and the airbag fills in a few hundredths of a second. The car's crumple zones fold up to soften the blow. Always wear your belt, and children need a child seat!¦При аварии тебя держит ремень, а подушка безопасности надувается за несколько сотых долей секунды. Кузов спереди и сзади сминается и смягчает удар. Всегда пристёгивайся, а детям нужно автокресло!",
      ldTilesSc(3, [
        ldTile(":seat-belt:", "bilbälte", "seat belt", "ремень"),
        ldTile(":airbag:", "krockkudde", "airbag", "подушка безопас\u00ADности"),
        ldTile(":car-seat:", "bil\u00ADbarnstol", "child seat", "детское кресло"),
      ]),
    ),
  ],
}))

// The first step lists lever, wheel and inclined plane, and the next three steps take them up in
// that order, so reordering one means reordering the other. The pulley step builds on the wheel
// explained before it. The last step uses gears() directly as its picture, because that function
// already returns a finished scene. Its text says that the small wheel turns faster, and the
// drawing has to agree: the blue gear with 10 teeth goes round 1.2 times for each turn of the grey
// one with 12.
ldSub(
  "tech",
  "te_machines",
  "5-10",
  "🔩",
  "Enkla maskiner¦Simple machines¦Простые механизмы",
  ["nat_matter", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Maskiner gör tungt arbete lättare. De enklaste behöver ingen motor alls: hävstången, hjulet och det lutande planet. Du använder dem varje dag!¦Machines make hard work easier. The simplest ones need no engine at all: the lever, the wheel and the inclined plane. You use them every day!¦Механизмы облегчают тяжёлую работу. Самым простым даже мотор не нужен: это рычаг, колесо и наклонная плоскость. Ты пользуешься ими каждый день!",
        ldTilesSc(3, [
          ldTile(":lever:", "hävstång", "lever", "рычаг"),
          ldTile("🛞", "hjul", "wheel", "колесо"),
          ldTile(":ramp:", "lutande plan", "inclined plane", "наклонная плоскость"),
        ]),
      ),
      ldStp(
        "En hävstång är en stång som vippar på ett stöd. Ju längre stången är, desto mindre kraft behövs för att lyfta något tungt. Gungbrädan, kofoten och saxen är hävstänger.¦A lever is a bar that tips on a pivot. The longer the bar, the less force you need to lift a heavy load. Seesaws, crowbars and scissors are all levers.¦Рычаг — это палка, которая качается на опоре. Чем она длиннее, тем меньше нужно силы, чтобы поднять тяжёлый груз. Качели, лом и ножницы — всё это рычаги.",
        ldTilesSc(3, [
          ldTile(":seesaw:", "gungbräda", "seesaw", "качели"),
          ldTile(":crowbar:", "kofot", "crowbar", "лом"),
          ldTile("✂️", "sax", "scissors", "ножницы"),
        ]),
      ),
      ldStp(
        "Ett hjul snurrar runt en pinne som kallas axel. Det är mycket lättare att rulla något än att släpa det. Tänk att dra en full kundvagn utan hjul!¦A wheel turns on a rod called an axle. Rolling something is much easier than dragging it. Imagine pulling a full shopping trolley with no wheels!¦Колесо крутится на стержне, который называется осью. Катить груз гораздо легче, чем волочить. Представь, каково тащить полную тележку без колёс!",
        ldTilesSc(3, [
          ldTile("🛒", "kundvagn", "shopping trolley", "тележка"),
          ldTile("🚲", "cykel", "bicycle", "велосипед"),
          ldTile("🧳", "rullväska", "suitcase on wheels", "чемодан на колёсиках"),
        ]),
      ),
      ldStp(
        "Det är lättare att rulla något uppför en lång ramp än att lyfta det rakt upp. Rampen är ett lutande plan. Yxans kil är också ett, och skruven är en ramp som går runt, runt.¦It is easier to push something up a long ramp than to lift it straight up. A ramp is an inclined plane. So is the wedge of an axe, and a screw is a ramp that winds round and round.¦Вкатить груз по длинному пандусу легче, чем поднять прямо вверх. Пандус — это наклонная плоскость. Клин топора — тоже, а винт — это пандус, закрученный по кругу.",
        ldTilesSc(3, [
          ldTile(":ramp:", "ramp", "ramp", "пандус"),
          ldTile("🪓", "yxan är en kil", "an axe is a wedge", "топор — это клин"),
          ldTile("🔩", "skruv", "screw", "винт"),
        ]),
      ),
      ldStp(
        "Ett block är ett hjul med ett rep över. Med fler hjul orkar du lyfta mer, men du får dra en längre bit. Så lyfter lyftkranar sin last, och så hissar man segel.¦A pulley is a wheel with a rope over it. With more wheels you can lift more, but you have to pull more rope. That is how cranes lift their loads and sailors raise their sails.¦Блок — это колесо с перекинутой через него верёвкой. Чем больше колёс, тем тяжелее груз можно поднять, но тянуть придётся дольше. Так работает кран, и так поднимают паруса.",
        ldTilesSc(3, [
          ldTile(":pulley:", "rep och hjul", "rope and wheel", "верёвка и колесо"),
          ldTile("🏗️", "lyftkran", "crane", "подъёмный кран"),
          ldTile("⛵", "segelbåt", "sailing boat", "парусник"),
        ]),
      ),
      ldStp(
        "Kugghjul har tänder som griper i varandra. Det lilla hjulet snurrar fortare, och det stora vrider med mer kraft. Kugghjul finns i klockor, cyklar och bilar.¦Gears are wheels with teeth that fit into each other. The small one turns faster, and the big one turns with more force. You find gears in clocks, bicycles and cars.¦Шестерёнки — это колёса с зубцами, которые цепляются друг за друга. Маленькая крутится быстрее, зато большая — с большей силой. Шестерёнки есть в часах, велосипедах и машинах.",
        gears(),
      ),
    ],
  }),
)

// The opening step divides vehicles into land, water and air, and the later steps keep to that
// order: two on land, one on water and one in the air, before the speeds are compared. Every
// figure in the last text has its own tile made by speed(), so a changed speed must be edited in
// all three languages and in the tile. The digit space in 28 000 is typed in both places. That
// step puts six tiles under the number 3, while the steps with four tiles pass 4.
ldSub("tech", "te_vehicles", "5-10", "🚆", "Fordon¦Ways to travel¦Транспорт", ["nat_matter", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Vi vill resa långt och frakta tunga saker, och då räcker inte benen till. Därför har människor byggt fordon för land, vatten och luft.¦We want to travel far and carry heavy things, and legs alone won't do. So people have built vehicles for land, water and air.¦Людям нужно далеко ездить и возить тяжёлые грузы, а пешком много не унесёшь. Поэтому придумали транспорт для суши, воды и воздуха.",
      ldTilesSc(3, [
        ldTile("🚗", "på land", "land", "по суше"),
        ldTile("🚢", "på vatten", "water", "по воде"),
        ldTile("✈️", "i luften", "air", "по воздуху"),
      ]),
    ),
    ldStp(
      "Cykeln drivs av dina muskler och är en av de mest energisnåla maskiner som finns. I bussar och tåg åker många tillsammans. Då går det åt mindre energi för varje person.¦A bicycle runs on your muscles and is one of the most efficient machines there is. On buses and trains, many people ride together. That takes less energy for each person.¦Велосипед едет силой твоих мышц, и это одна из самых экономных машин на свете. В автобусе и поезде едет сразу много людей. Так на каждого уходит меньше энергии.",
      ldTilesSc(4, [
        ldTile("🚲", "cykel", "bicycle", "велосипед"),
        ldTile("🚌", "buss", "bus", "автобус"),
        ldTile("🚆", "tåg", "train", "поезд"),
        ldTile("🏍️", "motor\u00ADcykel", "motorbike", "мотоцикл"),
      ]),
    ),
    ldStp(
      "Tåg rullar lätt, för på rälsen är friktionen liten. Eltåg får ström från en ledning ovanför spåret. Snabbtåg kör i mer än 200 kilometer i timmen!¦Trains roll easily, because there is little friction on the rails. Electric trains get their power from a wire overhead. High-speed trains go faster than 200 kilometres an hour!¦Поезд катится легко, потому что на рельсах трение маленькое. Электропоезд получает ток от провода над путями. Скоростные поезда проезжают больше 200 километров в час!",
      ldTilesSc(3, [
        ldTile("🛤️", "räls: lite friktion", "rails: little friction", "рельсы: мало трения"),
        ldTile("🔌", "ström från ledningen", "power from the wire", "ток от провода"),
        ldTile("🚄", "över 200 km/h", "over 200 km/h", "больше 200 км/ч"),
      ]),
    ),
    ldStp(
      "Segelbåten drivs av vinden och motorbåten av en propeller. Stora lastfartyg fraktar de flesta varorna mellan världens länder. Och ubåten kan åka under vattnet!¦The wind pushes a sailing boat, and a propeller pushes a motor boat. Huge cargo ships carry most of the world's goods. And a submarine can travel under the water!¦Парусник плывёт благодаря ветру, а катер — благодаря винту. Огромные грузовые суда перевозят большую часть товаров в мире. А подводная лодка умеет плавать под водой!",
      ldTilesSc(4, [
        ldTile("⛵", "segelbåt", "sailing boat", "парусник"),
        ldTile("🚤", "motorbåt", "motor boat", "катер"),
        ldTile("🚢", "fartyg", "ship", "судно"),
        ldTile(":submarine:", "ubåt", "submarine", "подводная лодка"),
      ]),
    ),
    ldStp(
      "Flygplanets vingar lyfter, och motorerna driver det framåt. Helikoptern har vingar som snurrar och kan stå stilla i luften. Ballongen svävar, och raketen når ända ut i rymden!¦An aeroplane's wings lift it, and its engines push it forward. A helicopter has a spinning wing and can hover. A balloon drifts along, and a rocket reaches all the way to space!¦Крылья поднимают самолёт, а двигатели толкают его вперёд. У вертолёта крыло вращается, и он может висеть на месте. Воздушный шар парит, а ракета долетает до космоса!",
      ldTilesSc(4, [
        ldTile("✈️", "flygplan", "aeroplane", "самолёт"),
        ldTile("🚁", "helikopter", "helicopter", "вертолёт"),
        ldTile(":air-balloon:", "ballong", "balloon", "воздушный шар"),
        ldTile("🚀", "raket", "rocket", "ракета"),
      ]),
    ),
    ldStp(
      "Du går ungefär 5 kilometer i timmen och cyklar i 20. En bil kör i 100, ett snabbtåg i 250 och ett flygplan flyger i 900. En rymdfarkost i omloppsbana gör 28 000!¦You walk at about 5 kilometres an hour and cycle at 20. A car does 100, a high-speed train 250 and an aeroplane 900. A spacecraft in orbit does 28 000!¦Пешеход проходит около 5 километров в час, велосипед проезжает 20. Машина — 100, скоростной поезд — 250, самолёт пролетает 900. А космический корабль на орбите — 28 000!",
      ldTilesSc(3, [
        speed("🚶", "5"),
        speed("🚗", "100"),
        speed("✈️", "900"),
        speed("🚄", "250"),
        speed("🚲", "20"),
        speed("🛰️", "28 000"),
      ]),
    ),
  ],
}))

// The first two steps show the same four forces twice, first as tiles and then as arrows around a
// plane, in the order lift, weight, thrust, drag. The tile symbols point the same way as the
// arrows in fourForces(): up, down, right and left. The left arrow for air over the wing fits this
// as well, since air streams backwards past a plane heading right. Turning the plane round would
// mean changing all of these. In the last step the dates have to support the text: 1969 - 1903 =
// 66, which is less than 70 years.
ldSub(
  "tech",
  "te_plane",
  "6-12",
  "🛫",
  "Hur flyger ett flygplan?¦How does a plane fly?¦Как летает самолёт?",
  ["nat_matter", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Ett flygplan väger tiotals ton. Hur kan det flyga? Svaret är fyra krafter: lyftkraft, tyngd, dragkraft och luftmotstånd.¦A plane weighs tens of tonnes. How can it fly? The answer lies in four forces: lift, weight, thrust and drag.¦Самолёт весит десятки тонн. Как же он летает? На него действуют четыре силы: подъёмная сила, вес, тяга и сопротивление воздуха.",
        ldTilesSc(4, [
          ldTile("⬆️", "lyftkraft", "lift", "подъёмная сила"),
          ldTile("⬇️", "tyngd", "weight", "вес"),
          ldTile("➡️", "dragkraft", "thrust", "тяга"),
          ldTile("⬅️", "luft\u00ADmotstånd", "drag", "сопротив\u00ADление"),
        ]),
      ),
      ldStp(
        "Tyngden drar planet neråt och lyftkraften uppåt. När de är lika stora håller planet sin höjd. Motorernas dragkraft driver det framåt, och luftmotståndet håller emot.¦Weight pulls the plane down, and lift pushes it up. When the two are equal, the plane flies level. Thrust from the engines drives it forward, and drag holds it back.¦Вес тянет самолёт вниз, а подъёмная сила — вверх. Когда они равны, самолёт летит ровно. Тяга двигателей толкает его вперёд, а сопротивление воздуха тормозит.",
        fourForces(),
      ),
      ldStp(
        "Vingen är välvd på ovansidan. Där strömmar luften fortare och trycket blir lägre. Det högre trycket under vingen lyfter den. Därför måste planet få upp hög fart innan det kan lyfta.¦A wing is curved on top. The air flows faster there, and its pressure drops. The higher pressure underneath lifts the wing. That is why a plane needs lots of speed to take off.¦Крыло сверху выпуклое. Воздух там бежит быстрее и давит слабее. Снизу давление выше, оно и поднимает крыло. Поэтому перед взлётом самолёту нужно как следует разогнаться.",
        ldTilesSc(3, [
          ldTile("🛫", "fart framåt", "speed forward", "разгон"),
          ldTile("⬅️", "luft över vingen", "air over the wing", "воздух над крылом"),
          ldTile("⬆️", "vingen lyfter", "the wing rises", "крыло идёт вверх"),
        ]),
      ),
      ldStp(
        "Jetmotorn suger in luft, pressar ihop den och bränner bränsle i den. Het gas sprutar ut bakåt, och planet trycks framåt. Precis som när du släpper en uppblåst ballong!¦A jet engine draws in air, squeezes it and burns fuel in it. Hot gas blasts out backwards, and the plane is pushed forward. It is just like letting go of a blown-up balloon!¦Реактивный двигатель втягивает воздух, сжимает его и сжигает в нём топливо. Горячий газ вырывается назад и толкает самолёт вперёд. Совсем как надутый шарик, если его отпустить!",
        ldTilesSc(4, [
          ldTile(":jet-in:", "luft in", "air in", "воздух входит"),
          ldTile("🗜️", "pressas ihop", "squeezed", "сжимается"),
          ldTile("🔥", "bränslet brinner", "fuel burns", "топливо горит"),
          ldTile("💨", "gas ut bakåt", "gas out the back", "газ летит назад"),
        ]),
      ),
      ldStp(
        "Piloten styr med roder. Skevrodren lutar planet, höjdrodret för nosen upp eller ner och sidrodret svänger den åt sidan. Ett passagerarplan flyger ofta på ungefär 10 000 meters höjd.¦The pilot steers with control surfaces. The ailerons tilt the plane, the elevator moves the nose up or down, and the rudder turns it sideways. Airliners usually fly about 10 000 metres up.¦Пилот управляет рулями. Элероны наклоняют самолёт, руль высоты поднимает или опускает нос, а руль направления поворачивает его вбок. Обычная высота полёта — около 10 000 метров.",
        ldTilesSc(3, [
          ldTile("🛩️", "skevroder: luta", "ailerons: tilt", "элероны: наклон"),
          ldTile("↕️", "höjdroder: upp eller ner", "elevator: up or down", "руль высоты: вверх, вниз"),
          ldTile("↔️", "sidroder: åt sidan", "rudder: sideways", "руль направ\u00ADления: вбок"),
        ]),
      ),
      ldStp(
        "År 1903 flög bröderna Wright det första planet med motor. Färden varade i 12 sekunder och var 37 meter lång. Mindre än 70 år senare gick människor på månen!¦In 1903 the Wright brothers made the first powered flight. It lasted 12 seconds and covered 37 metres. Less than 70 years later, people walked on the Moon!¦В 1903 году братья Райт впервые подняли в воздух самолёт с мотором. За 12 секунд он пролетел 37 метров. Не прошло и 70 лет, как люди ступили на Луну!",
        ldTilesSc(3, [
          ldTile(":first-plane:", "1903: 12 sekunder", "1903: 12 seconds", "1903: 12 секунд"),
          ldTile("📏", "37 meter", "37 metres", "37 метров"),
          ldTile("🌕", "månen, 1969", "the Moon, 1969", "Луна, 1969"),
        ]),
      ),
    ],
  }),
)
