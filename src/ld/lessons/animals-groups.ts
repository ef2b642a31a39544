/** A closer look at each animal group. */
import { ldAdv, ldArrow, ldStp, ldSvgSc, ldSvgText, ldT, ldTile, ldTilesSc } from "../kit.ts"

/**
 * SVG paints in document order, so the wing outline comes first and the lift arrow lands on top of
 * it. The coordinates depend on each other: the curved upper edge peaks near y 82 and the flatter
 * lower edge dips to about y 118, which leaves the airflow arrows at y 70 and y 150 clear of the
 * shape. The yellow arrow runs from y 125, just under the wing, to y 80, just above its upper edge
 * at x 180; y grows downwards, so that is upwards. Reshape the wing and these numbers must follow.
 * The labels go through ldT on each call, not once at import.
 */
const wing = () =>
  ldSvgSc(`
    <path d="M60 110Q120 60 220 100Q260 108 300 112Q180 125 60 110Z" fill="#a8b4d8" stroke="#fff" stroke-width="2" stroke-linejoin="round"/>
    ${ldArrow(60, 70, 300, 70, "#7fc4ff", 3)}${ldArrow(60, 150, 300, 150, "#7fc4ff", 3)}
    ${ldArrow(180, 125, 180, 80, "#ffd45e", 5, 15)}
    ${ldSvgText(180, 30, ldT("lägre tryck ovanpå", "lower pressure on top", "сверху давление ниже"), 13)}
    ${ldSvgText(180, 184, ldT("högre tryck under", "higher pressure below", "снизу давление выше"), 13)}`)

/**
 * The fish faces left. Tail and fins are painted before the body ellipse, which spans x 60 to 280
 * and y 58 to 142, so their inner ends are covered: the tail begins at x 270, ten units inside the
 * body. Side fin, mouth, eye and red gill arc come afterwards, because the ellipse would hide them
 * if it were painted later. The two yellow arrows trace the water, in at the mouth along y 100 and
 * out below from x 150, just behind the arc, whose furthest point is x 145. The thin pale red line
 * ties the label to the gill, so move them together.
 */
const gills = () =>
  ldSvgSc(`
    <path d="M270 100L330 60V140ZM168 62Q196 34 232 44L236 72ZM200 136L232 156L236 128Z" fill="#2f7fc0" stroke="#2f7fc0" stroke-width="4" stroke-linejoin="round"/>
    <ellipse cx="170" cy="100" rx="110" ry="42" fill="#5db4ee"/>
    <path d="M172 104Q198 96 212 106Q202 124 172 104Z" fill="#2f7fc0"/>
    <path d="M60 100L67 91L90 100L67 109Z" fill="#232d57"/>
    <circle cx="105" cy="92" r="6" fill="#20263a"/><circle cx="103" cy="90" r="2" fill="#fff"/>
    <path d="M135 66Q155 100 135 134" fill="none" stroke="#f0554d" stroke-width="7" stroke-linecap="round"/>
    <path d="M164 31L139 58" stroke="#ff7a72" stroke-width="1.5"/>
    ${ldArrow(20, 100, 85, 100, "#ffd45e")}${ldArrow(150, 134, 150, 176, "#ffd45e")}
    ${ldSvgText(180, 24, ldT("gälar", "gills", "жабры"), 18, "#ff7a72")}`)

/**
 * One path holds eight strokes: two feelers and six legs. It is painted first so that the head and
 * thorax cover the roots. All six legs start inside the thorax ellipse (x 124 to 196), at x 142,
 * 160 and 178 above and below the midline, which is the fact the lesson text states; keep them
 * there if the body is resized. The brown bar from x 110 to 210 bridges the four-unit gaps between
 * the three ellipses, at 120 to 124 and 196 to 200. Abdomen stripes and eyes follow the ellipses
 * or they would vanish. Leg tips end at y 52 and 148, clear of the labels.
 */
const insect = () =>
  ldSvgSc(`
    <path d="M66 88L44 78L26 84M66 112L44 122L26 116M142 84L130 58L112 52M160 82L162 54M178 84L192 58L210 52M142 116L130 142L112 148M160 118L162 146M178 116L192 142L210 148" fill="none" stroke="#ecd9bd" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
    <path d="M110 100H210" stroke="#8a5a2b" stroke-width="14"/>
    <ellipse cx="90" cy="100" rx="30" ry="26" fill="#c98f55"/>
    <ellipse cx="160" cy="100" rx="36" ry="28" fill="#b0733c"/>
    <ellipse cx="250" cy="100" rx="50" ry="30" fill="#965c2e"/>
    <path d="M232 75Q242 100 232 125M254 73Q264 100 254 127M275 77Q283 100 275 123" fill="none" stroke="#7a4820" stroke-width="3" stroke-linecap="round"/>
    <circle cx="78" cy="88" r="5" fill="#20263a"/><circle cx="78" cy="112" r="5" fill="#20263a"/>
    ${ldSvgText(78, 34, ldT("huvud", "head", "голова"), 16)}
    ${ldSvgText(164, 34, ldT("mellankropp", "thorax", "грудь"), 16)}
    ${ldSvgText(262, 34, ldT("bakkropp", "abdomen", "брюшко"), 16)}
    ${ldSvgText(162, 180, ldT("sex ben", "six legs", "шесть ног"), 16)}`)

ldAdv(
  "animals",
  "an_compare",
  "an_mammal2",
  "9-13",
  "🐘",
  "Mer om däggdjur¦More about mammals¦Подробнее о млекопитающих",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Alla däggdjur ger sina ungar mjölk och har hår någon gång i livet. De är jämnvarma och har ett hjärta med fyra rum. Det finns mer än 6 000 arter.¦All mammals feed their young on milk and have hair at some time in their lives. They are warm-blooded and have a heart with four chambers. There are more than 6 000 species.¦Все млекопитающие кормят детёнышей молоком, и у всех хотя бы часть жизни есть волосы. Они теплокровные, а в сердце у них четыре камеры. Их больше 6 000 видов.",
        ldTilesSc(4, [
          ldTile("🍼", "mjölk", "milk", "молоко"),
          ldTile("🐩", "hår", "hair", "волосы"),
          ldTile("🔥", "jämnvarma", "warm-blooded", "тепло\u00ADкровные"),
          ldTile("❤️", "hjärta med fyra rum", "heart of four chambers", "сердце из четырёх камер"),
        ]),
      ),
      ldStp(
        "Däggdjur föds på tre sätt. Bara näbbdjur och myrpiggsvin lägger ägg. Pungdjur föder pyttesmå, ofärdiga ungar som växer i en pung. Hos moderkaksdjuren växer ungen färdigt inuti mamman.¦Mammals are born in three ways. Only the platypus and the echidnas lay eggs. Marsupials have tiny, unfinished young that grow in a pouch. In placental mammals the young grow inside the mother.¦Млекопитающие появляются на свет тремя способами. Яйца откладывают только утконос и ехидны. У сумчатых крошечные, недоразвитые детёныши дорастают в сумке. У плацентарных детёныш растёт внутри матери.",
        ldTilesSc(3, [
          ldTile(":platypus:", "lägger ägg: näbbdjuret", "egg-layers: the platypus", "несут яйца: утконос"),
          ldTile("🦘", "pungdjur: kängurun", "marsupials: the kangaroo", "сумчатые: кенгуру"),
          ldTile(
            "🐕",
            "moderkaks\u00ADdjur: de flesta",
            "placentals: most of them",
            "плацен\u00ADтарные: большин\u00ADство",
          ),
        ]),
      ),
      ldStp(
        "En nyfödd känguru är liten som en böna. Ändå klättrar den alldeles själv upp i mammans pung. Där stannar den och dricker mjölk i många månader.¦A newborn kangaroo is as small as a bean. Yet it climbs into its mother's pouch all by itself. There it stays and drinks milk for months.¦Новорождённый кенгурёнок размером с фасолину. Но он сам забирается в мамину сумку. Там он живёт и пьёт молоко много месяцев.",
        ldTilesSc(3, [
          ldTile("🫘", "liten som en böna", "as small as a bean", "размером с фасолину"),
          ldTile(":joey:", "i pungen", "in the pouch", "в сумке"),
          ldTile("🍼", "mjölk i månader", "milk for months", "месяцы на молоке"),
        ]),
      ),
      ldStp(
        "Däggdjuren delas in i ordningar. Gnagarna är flest, mer än var tredje art, och fladdermössen kommer tvåa. Sedan finns rovdjur, hovdjur, primater, valar och många fler.¦Mammals are divided into orders. Rodents are the largest, with more than one species in three, and bats come second. Then there are carnivores, hoofed animals, primates, whales and more.¦Млекопитающих делят на отряды. Самый большой — грызуны: это больше трети всех видов. На втором месте летучие мыши. Есть ещё хищные, копытные, приматы, киты и другие.",
        ldTilesSc(3, [
          ldTile("🐭", "gnagare", "rodents", "грызуны"),
          ldTile("🦇", "fladder\u00ADmöss", "bats", "летучие мыши"),
          ldTile("🦁", "rovdjur", "carnivores", "хищные"),
          ldTile("🐴", "hovdjur", "hoofed animals", "копытные"),
          ldTile("🐒", "primater: apor och vi", "primates: apes and us", "приматы: обезьяны и мы"),
          ldTile("🐋", "valar", "whales", "киты"),
        ]),
      ),
      ldStp(
        "Tänderna visar vad ett djur äter. Rovdjur har vassa hörntänder som griper och sliter. Gräsätare har platta kindtänder som mal. Gnagarnas framtänder slutar aldrig växa.¦Teeth show what an animal eats. Carnivores have sharp canines to grip and tear. Grass-eaters have flat cheek teeth to grind. A rodent's front teeth never stop growing.¦По зубам видно, что ест животное. Хищники хватают и рвут добычу острыми клыками. Травоядные перетирают траву плоскими коренными зубами. А у грызунов передние зубы растут всю жизнь.",
        ldTilesSc(3, [
          ldTile("🐺", "vassa: rovdjur", "sharp: carnivore", "острые: хищник"),
          ldTile("🐄", "platta: gräsätare", "flat: grass-eater", "плоские: травоядное"),
          ldTile("🐭", "växer hela livet", "growing all life long", "растут всю жизнь"),
        ]),
      ),
      ldStp(
        "Blåvalen är störst. Geparden är snabbast på land, upp till ungefär 100 kilometer i timmen. Minst är humlefladdermusen. Den väger ungefär 2 gram, som ett litet gem.¦The blue whale is the largest. The cheetah is the fastest on land, at up to about 100 kilometres an hour. The smallest is the bumblebee bat. It weighs about 2 grams, like a small paper clip.¦Самый большой — синий кит. Самый быстрый на суше — гепард: примерно до 100 километров в час. А меньше всех летучая мышь-шмель. Она весит около двух граммов, как небольшая скрепка.",
        ldTilesSc(3, [
          ldTile("🐋", "störst: blåvalen", "largest: blue whale", "больше всех: синий кит"),
          ldTile(":cheetah:", "snabbast: geparden", "fastest: cheetah", "быстрее всех: гепард"),
          ldTile("🦇", "minst: cirka 2 gram", "smallest: about 2 grams", "меньше всех: около 2 граммов"),
        ]),
      ),
      ldStp(
        "Vi människor är också däggdjur. Vi hör till primaterna och är släkt med människoaporna. Vår närmaste nu levande släkting är schimpansen.¦People are mammals too. We belong to the primates, and the apes are our relatives. Our closest living relative is the chimpanzee.¦Люди — тоже млекопитающие. Мы относимся к приматам, и человекообразные обезьяны нам родня. Наш ближайший родственник из ныне живущих — шимпанзе.",
        ldTilesSc(3, [
          ldTile("🧑", "människa", "human", "человек"),
          ldTile("🦍", "gorilla", "gorilla", "горилла"),
          ldTile("🐵", "schimpans, närmast", "chimpanzee, the closest", "шимпанзе, ближе всех"),
        ]),
      ),
    ],
  }),
)

// The second step shows the wing() drawing instead of tiles, and its narration explains the same
// pressures that the drawing labels, so the two must agree. Elsewhere the tiles follow the order
// in which the narration names things: eagle, hummingbird, duck, woodpecker in the beak step.
// Figures are written out by hand in both places. The 50 wingbeats a second, for instance, stand
// in the narration and in a tile, in three languages each, so changing that number means six
// edits. A picture name may recur within a lesson, as :hummingbird: does, so it can't serve as a
// unique key.
ldAdv(
  "animals",
  "an_compare",
  "an_bird2",
  "9-13",
  "🦅",
  "Mer om fåglar¦More about birds¦Подробнее о птицах",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Fåglar är byggda för att flyga. Skelettets ben är ihåliga och fyllda med luft. De har inga tänder och ingen tung käke, bara en lätt näbb av samma ämne som dina naglar.¦Birds are built for flight. Their bones are hollow and filled with air. They have no teeth and no heavy jaw, just a light beak made of the same stuff as your nails.¦Тело птицы устроено для полёта. Кости у неё полые, с воздухом внутри. Нет ни зубов, ни тяжёлых челюстей — только лёгкий клюв из того же вещества, что и твои ногти.",
        ldTilesSc(3, [
          ldTile("🦴", "ihåliga ben", "hollow bones", "полые кости"),
          ldTile(":no-teeth:", "inga tänder", "no teeth", "нет зубов"),
          ldTile(":finch-mid:", "näbb som naglar", "a beak like nails", "клюв как ногти"),
        ]),
      ),
      ldStp(
        "Vingen är välvd på ovansidan och platt under. När luften strömmar förbi blir trycket lägre ovanpå och högre under, och då lyfts vingen. Flygplanens vingar bygger på samma idé.¦A wing is curved on top and flat beneath. As the air rushes past, the pressure gets lower above and higher below, and that lifts the wing. Aeroplane wings use the same idea.¦Крыло сверху выпуклое, а снизу плоское. Когда его обтекает воздух, давление над ним ниже, а под ним выше, и крыло поднимается. Так же устроены крылья самолёта.",
        wing(),
      ),
      ldStp(
        "Konturfjädrar ger form och färg, och dun håller värmen. Med vingarnas och stjärtens långa fjädrar flyger och styr fågeln. Den putsar fjädrarna med näbben och smörjer dem med olja från en körtel.¦Contour feathers give shape and colour, and down keeps the bird warm. It steers with the flight feathers of its wings and tail. It preens its feathers with its beak and oils them from a gland.¦Контурные перья дают форму и цвет, а пух греет. Большими перьями крыльев и хвоста птица рулит в полёте. Она чистит перья клювом и смазывает их жиром из особой железы.",
        ldTilesSc(3, [
          ldTile("🪶", "kontur\u00ADfjäder: form", "contour feather: shape", "контурное перо: форма"),
          ldTile(":down:", "dun: värme", "down: warmth", "пух: тепло"),
          ldTile("🪽", "vingpenna: flyga", "flight feather: flying", "маховое перо: полёт"),
        ]),
      ),
      ldStp(
        "Näbben passar maten. Örnens är krokig och sliter kött. Kolibrins är lång och smal och når nektar. Ankans är bred och silar vatten, och hackspettens är stark och borrar i trä.¦The beak suits the food. The eagle's is hooked, for tearing meat. The hummingbird's is long and thin, for nectar. The duck's is broad, for straining water, and the woodpecker's is strong, for drilling wood.¦По клюву видно, что ест птица. У орла он крючком, чтобы рвать мясо. У колибри длинный и тонкий, для нектара. У утки широкий, чтобы процеживать воду, а у дятла крепкий, чтобы долбить дерево.",
        ldTilesSc(4, [
          ldTile("🦅", "krokig: kött", "hooked: meat", "крючком: мясо"),
          ldTile(
            ":hummingbird:",
            "lång och smal: nektar",
            "long and thin: nectar",
            "длинный, тонкий: нектар",
          ),
          ldTile("🦆", "bred: silar", "broad: straining", "широкий: цедит"),
          ldTile(":woodpecker:", "stark: borrar", "strong: drilling", "крепкий: долбит"),
        ]),
      ),
      ldStp(
        "De flesta fåglar flyger, men inte alla. Strutsen är störst, över två meter hög, och springer fortare än en häst. Pingvinen simmar med vingarna. Kivin i Nya Zeeland är vaken på natten.¦Most birds today fly, but not all. The ostrich is the largest, over two metres tall, and runs faster than a horse. The penguin swims with its wings. The kiwi of New Zealand is active at night.¦Большинство птиц летает, но не все. Страус — самая большая птица: он выше двух метров и бегает быстрее лошади. Пингвин гребёт крыльями под водой. А киви из Новой Зеландии не спит по ночам.",
        ldTilesSc(3, [
          ldTile(":ostrich:", "struts, störst", "ostrich, the largest", "страус, больше всех"),
          ldTile("🐧", "pingvin, simmar", "penguin, swims", "пингвин, плавает"),
          ldTile(":kiwi-bird:", "kivi, vaken på natten", "kiwi, active at night", "киви, ночная птица"),
        ]),
      ),
      ldStp(
        "Pilgrimsfalken dyker i över 300 kilometer i timmen och är snabbast av alla djur. Kolibrin gör ungefär 50 vingslag i sekunden och kan stå stilla i luften. Ugglan kan vrida huvudet tre fjärdedels varv.¦The peregrine falcon dives at over 300 kilometres an hour, the fastest of all animals. The hummingbird beats its wings about 50 times a second and can hover. The owl can turn its head three quarters of the way round.¦Сапсан пикирует со скоростью больше 300 километров в час — быстрее всех животных. Колибри делает около 50 взмахов в секунду и зависает в воздухе. А сова поворачивает голову на три четверти оборота.",
        ldTilesSc(3, [
          ldTile(":falcon:", "falk, 300 km/h", "falcon, 300 km/h", "сапсан, 300 км/ч"),
          ldTile(
            ":hummingbird:",
            "kolibri, 50 slag i sekunden",
            "humming\u00ADbird, 50 beats a second",
            "колибри, 50 взмахов в секунду",
          ),
          ldTile(
            "🦉",
            "uggla, tre fjärdedels varv",
            "owl, three quarters of a turn",
            "сова, три четверти оборота",
          ),
        ]),
      ),
      ldStp(
        "Fåglar bygger bon, ruvar sina ägg och matar ungarna. De sjunger för att locka en partner och för att visa var reviret är. Varje art har sin egen sång.¦Birds build nests, brood their eggs and feed their chicks. They sing to win a partner and to mark their territory. Each species has its own song.¦Птицы вьют гнёзда, высиживают яйца и кормят птенцов. Они поют, чтобы найти пару и показать, что место занято. У каждого вида своя песня.",
        ldTilesSc(3, [
          ldTile("🪹", "bo", "nest", "гнездо"),
          ldTile(":brooding:", "ruvar äggen", "brooding the eggs", "выси\u00ADживают яйца"),
          ldTile("🎶", "sång", "song", "песня"),
        ]),
      ),
    ],
  }),
)

// One lesson covers two animal groups, and the order of the steps keeps them apart. The first step
// states what both share, the next four deal with reptiles alone, and the last two with
// amphibians. A new step belongs in its own block, since captions such as "the nest" or
// "threatened" don't name the group and lean on the narration beside them. In the metamorphosis
// step the four tiles form a sequence, spawn, tadpole, froglet, frog, so reordering them would
// tell the life cycle wrongly. This lesson uses tiles throughout and calls none of the drawing
// helpers above.
ldAdv(
  "animals",
  "an_compare",
  "an_reptile2",
  "9-13",
  "🐊",
  "Mer om kräldjur och groddjur¦More about reptiles and amphibians¦Подробнее о рептилиях и земноводных",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Både kräldjur och groddjur är växelvarma och gör ingen egen värme. De solar för att bli varma och söker skugga när det blir för hett. På vintern ligger de i dvala.¦Both reptiles and amphibians are cold-blooded and make no heat of their own. They bask in the sun to warm up and seek shade when it gets too hot. In winter they hibernate.¦И рептилии, и земноводные холоднокровные: своего тепла у них нет. Они греются на солнце, а в жару уходят в тень. Зиму они проводят в спячке.",
        ldTilesSc(3, [
          ldTile("☀️", "värmer sig", "warming up", "греются"),
          ldTile("🌳", "söker skugga", "seeking shade", "ищут тень"),
          ldTile("❄️", "vinter\u00ADdvala", "hiber\u00ADnation", "спячка"),
        ]),
      ),
      ldStp(
        "Kräldjurens fjäll är av samma ämne som dina naglar. De hindrar kroppen från att torka ut, så kräldjur kan leva i öknen. Då och då ömsar ormen hela skinnet i ett enda stycke.¦A reptile's scales are made of the same stuff as your nails. They stop it drying out, so reptiles can live in deserts. Now and then a snake sheds its whole skin in one piece.¦Чешуя рептилий — из того же вещества, что и твои ногти. Она не даёт телу высохнуть, поэтому рептилии могут жить в пустыне. Змея время от времени сбрасывает всю кожу целиком.",
        ldTilesSc(3, [
          ldTile("🛡️", "fjällen skyddar", "the scales protect", "чешуя защищает"),
          ldTile("🏜️", "kan leva i öknen", "can live in a desert", "можно жить в пустыне"),
          ldTile("🐍", "ormen ömsar skinn", "the snake sheds its skin", "змея меняет кожу"),
        ]),
      ),
      ldStp(
        "Ormen har inga ben. Den luktar med tungan, som bär in dofterna till ett sinnesorgan i munnen. Käkarna kan öppnas så stort att den sväljer bytet helt.¦A snake has no legs. It smells with its tongue, which carries scents to a sense organ in its mouth. Its jaws open so wide that it can swallow its prey whole.¦У змеи нет ног. Она нюхает языком: он переносит запахи к особому органу чувств во рту. А челюсти раскрываются так широко, что змея глотает добычу целиком.",
        ldTilesSc(3, [
          ldTile("🐍", "inga ben", "no legs", "нет ног"),
          ldTile("👅", "luktar med tungan", "smells with its tongue", "нюхает языком"),
          ldTile(":snake-fed:", "sväljer helt", "swallows whole", "глотает целиком"),
        ]),
      ),
      ldStp(
        "Sköldpaddans skal är en del av skelettet. Det är ihopvuxet med revbenen och ryggraden, så sköldpaddan kan aldrig krypa ur det. Jättesköldpaddor kan bli mer än 100 år.¦A turtle's shell is part of its skeleton. It has grown together with the ribs and the backbone, so the turtle can never leave it. Giant tortoises can live for more than 100 years.¦Панцирь черепахи — часть её скелета. Он сросся с рёбрами и позвоночником, поэтому вылезти из него нельзя. Гигантские черепахи могут жить больше 100 лет.",
        ldTilesSc(3, [
          ldTile("🐢", "skalet är skelett", "the shell is skeleton", "панцирь — это скелет"),
          ldTile("🦴", "revben + skal", "ribs + shell", "рёбра + панцирь"),
          ldTile("🎂", "mer än 100 år", "more than 100 years", "больше 100 лет"),
        ]),
      ),
      ldStp(
        "Krokodilen är släkt med både dinosaurier och fåglar. Hos krokodiler och många sköldpaddor är det temperaturen i boet som avgör om ungen blir hane eller hona.¦The crocodile is related to both dinosaurs and birds. For crocodiles and many turtles, the temperature of the nest settles whether a hatchling is male or female.¦Крокодил — родственник и динозавров, и птиц. У крокодилов и многих черепах от температуры в гнезде зависит, кто вылупится: самец или самка.",
        ldTilesSc(3, [
          ldTile("🐊", "krokodil", "crocodile", "крокодил"),
          ldTile(":crocodile-nest:", "boet", "the nest", "гнездо"),
          ldTile("🌡️", "värmen avgör könet", "warmth decides the sex", "пол зависит от тепла"),
        ]),
      ),
      ldStp(
        "Groddjur lever två liv. Ynglet bor i vattnet och har gälar och svans. Efter förvandlingen, metamorfosen, har det ben och lungor och går upp på land. Den tunna, fuktiga huden behöver vatten eller fukt i närheten.¦Amphibians live two lives. The tadpole lives in water, with gills and a tail. After a change called metamorphosis it has legs and lungs and moves onto land. Its thin, moist skin needs water or damp places.¦У земноводных две жизни. Головастик с жабрами и хвостом живёт в воде. После превращения, метаморфоза, у него есть лапы и лёгкие, и он выходит на сушу. Тонкой влажной коже нужна вода или сырость.",
        ldTilesSc(4, [
          ldTile(":frogspawn:", "rom", "spawn", "икра"),
          ldTile(":tadpole:", "yngel, gälar", "tadpole, gills", "голова\u00ADстик, жабры"),
          ldTile(":froglet:", "ung groda med ben", "froglet with legs", "лягушонок с лапами"),
          ldTile("🐸", "groda, lungor", "frog, lungs", "лягушка, лёгкие"),
        ]),
      ),
      ldStp(
        "Groddjurens hud tar upp gifter, så där de trivs är naturen ren. De hör till världens mest hotade djur. I Sverige är alla grodor, paddor och salamandrar fridlysta.¦An amphibian's skin takes in poisons, so where amphibians thrive, nature is clean. They are among the world's most threatened animals. In Sweden all frogs, toads and newts are protected.¦Кожа земноводных впитывает яды, поэтому там, где им хорошо, природа чистая. Они среди самых уязвимых животных мира. В Швеции все лягушки, жабы и тритоны под охраной.",
        ldTilesSc(3, [
          ldTile("🌿", "ren natur", "clean nature", "чистая природа"),
          ldTile("⚠️", "hotade", "threatened", "под угрозой"),
          ldTile("🐸", "fridlysta i Sverige", "protected in Sweden", "в Швеции под охраной"),
        ]),
      ),
    ],
  }),
)

// The opening step pairs its text with gills(), where the arrows show the path the narration
// describes: in through the mouth, then over the gills. Later steps build on it by moving from
// breathing to fins, buoyancy and senses before the fish groups, migration and threats. The first
// argument of ldTile is a picture slot that takes an emoji, several emoji in a row, as in the
// school of three fish, or a name between colons such as :lamprey:. Those names are plain strings
// here, so the type checker has no list in this file to catch a misspelt one.
ldAdv(
  "animals",
  "an_compare",
  "an_fish2",
  "9-13",
  "🐠",
  "Mer om fiskar¦More about fish¦Подробнее о рыбах",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Fisken tar in vatten genom munnen och pressar det över gälarna. Där finns fina blodkärl som tar upp syret som är löst i vattnet.¦A fish takes in water through its mouth and pushes it over its gills. Fine blood vessels there take up the oxygen that is dissolved in the water.¦Рыба набирает воду ртом и прогоняет её через жабры. Тонкие кровеносные сосуды в жабрах забирают растворённый в воде кислород.",
        gills(),
      ),
      ldStp(
        "Fiskens kropp är strömlinjeformad. Stjärtfenan driver den framåt. Med de pariga fenorna på sidorna och buken svänger och bromsar den, och ryggfenan håller den upprätt.¦A fish's body is streamlined. The tail fin pushes it forward. The paired fins on its sides and belly turn it and slow it down, and the fin on its back keeps it upright.¦Тело у рыбы обтекаемое. Хвостовой плавник толкает её вперёд. Парными плавниками на боках и брюхе она поворачивает и тормозит, а спинной не даёт ей завалиться набок.",
        ldTilesSc(3, [
          ldTile(":fish-body:", "strömlinje\u00ADformad", "stream\u00ADlined", "обтекаемое тело"),
          ldTile(":fish-tail:", "stjärt\u00ADfenan driver", "the tail fin drives", "хвост толкает"),
          ldTile(":fish-fins:", "de andra fenorna styr", "the other fins steer", "другие плавники рулят"),
        ]),
      ),
      ldStp(
        "Simblåsan är en säck fylld med gas. Med mer eller mindre gas i den kan fisken sväva på vilket djup som helst utan att simma. Hajar har ingen simblåsa, så de måste simma för att inte sjunka.¦The swim bladder is a sac filled with gas. With more or less gas in it, a fish can hover at any depth without swimming. Sharks have none, so they must keep swimming or they sink.¦Плавательный пузырь — это мешочек с газом. Меняя количество газа, рыба может неподвижно висеть на любой глубине. У акул пузыря нет, и они должны всё время плыть, чтобы не утонуть.",
        ldTilesSc(3, [
          ldTile(":swim-bladder:", "simblåsa", "swim bladder", "плаватель\u00ADный пузырь"),
          ldTile("⬆️⬇️", "svävar på alla djup", "floating at any depth", "на любой глубине"),
          ldTile(
            "🦈",
            "hajen har ingen, måste simma",
            "a shark has none, must swim",
            "у акулы нет, надо плыть",
          ),
        ]),
      ),
      ldStp(
        "Sidolinjen är ett sinne som känner små rörelser i vattnet. Med den märker fisken rovdjur i mörkret och håller avstånd till de andra i stimmet. Stimmet är ett bra skydd.¦The lateral line is a sense that feels small movements of the water. With it a fish notices predators in the dark and keeps its distance from the others in a school. A school is good protection.¦Боковая линия — орган чувств, который улавливает слабые движения воды. С ней рыба замечает хищника в темноте и держит расстояние в стае. А стая — хорошая защита.",
        ldTilesSc(3, [
          ldTile(":lateral-line:", "sidolinje", "lateral line", "боковая линия"),
          ldTile("🐟🐟🐟", "stim", "school", "стая"),
          ldTile("🛡️", "skydd", "protection", "защита"),
        ]),
      ),
      ldStp(
        "Det finns tre grupper av fiskar. De flesta är benfiskar. Hajar och rockor har skelett av brosk, som det i ditt öra. Nejonögat hör till de uråldriga fiskarna utan käkar.¦There are three groups of fish. Most are bony fish. Sharks and rays have a skeleton of cartilage, like that in your ear. The lamprey is one of the ancient fish without jaws.¦Рыб делят на три группы. Больше всего костных рыб. У акул и скатов скелет из хряща, как в твоём ухе. А минога относится к древним рыбам без челюстей.",
        ldTilesSc(3, [
          ldTile("🐟", "benfiskar", "bony fish", "костные рыбы"),
          ldTile("🦈", "brosk: hajar och rockor", "cartilage: sharks and rays", "хрящевые: акулы и скаты"),
          ldTile(":lamprey:", "nejonöga, inga käkar", "lamprey, no jaws", "минога, без челюстей"),
        ]),
      ),
      ldStp(
        "En del fiskar reser långt. Laxen simmar mot strömmen för att leka i just den å där den föddes. Ålen föds i Sargassohavet och simmar tusentals kilometer till våra vatten.¦Some fish make long journeys. The salmon swims against the current to spawn in the very stream where it was born. The eel is born in the Sargasso Sea and swims thousands of kilometres to our waters.¦Некоторые рыбы — путешественники. Лосось плывёт против течения на нерест в ту самую речку, где родился. Угорь рождается в Саргассовом море и проплывает тысячи километров до наших вод.",
        ldTilesSc(3, [
          ldTile(":salmon:", "laxen, hem till sin å", "salmon, back to its stream", "лосось, в родную речку"),
          ldTile("🌊", "mot strömmen", "against the current", "против течения"),
          ldTile(
            ":eel:",
            "ålen, från Sargasso\u00ADhavet",
            "eel, from the Sargasso Sea",
            "угорь, из Саргассова моря",
          ),
        ]),
      ),
      ldStp(
        "Det finns över 30 000 fiskarter, från smörbultar på ungefär en centimeter till valhajen på över tio meter. Överfiske hotar dem. Fiskekvoter och märkning av hållbart fångad fisk skyddar dem.¦There are more than 30 000 kinds of fish, from gobies of about a centimetre to the whale shark at over ten metres. Overfishing threatens them. Fishing quotas and labels for sustainably caught fish protect them.¦Рыб больше 30 000 видов: от бычков длиной около сантиметра до китовой акулы длиннее десяти метров. Им угрожает чрезмерный лов. А защищают их квоты на вылов и значки на рыбе, пойманной без вреда для природы.",
        ldTilesSc(3, [
          ldTile("🔢", "över 30 000 arter", "over 30 000 species", "больше 30 000 видов"),
          ldTile(
            ":whale-shark:",
            "valhajen, störst",
            "whale shark, the largest",
            "китовая акула, больше всех",
          ),
          ldTile("🎣", "fiske\u00ADkvoter", "fishing quotas", "квоты на вылов"),
        ]),
      ),
    ],
  }),
)

// The second step uses insect(), whose labels repeat the narration's terms for head, thorax and
// abdomen in all three languages, so a change of wording has to be made in both places. In the
// step on shedding, the tile numbers count the stages listed in the text: egg, larva, pupa, adult
// makes 4, and egg, nymph, adult makes 3. Change a list and its count must change too. The dance
// tiles keep two separate readings apart, angle for direction and duration for distance. Steps
// with four tiles pass 4 to ldTilesSc, so adding or removing a tile means checking that number.
ldAdv(
  "animals",
  "an_compare",
  "an_insect2",
  "9-13",
  "🐝",
  "Mer om insekter¦More about insects¦Подробнее о насекомых",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Insekterna är den största djurgruppen. Mer än en miljon arter har fått namn, och man tror att det finns många miljoner till. Ungefär var fjärde känd djurart är en skalbagge!¦Insects are the largest animal group. More than a million species have been named, and many millions more are thought to exist. About one known animal species in four is a beetle!¦Насекомые — самая большая группа животных. Названия есть больше чем у миллиона видов, и учёные думают, что существуют ещё многие миллионы. Примерно каждый четвёртый известный вид животных — жук!",
        ldTilesSc(3, [
          ldTile(":ant:", "över 1 miljon arter", "over 1 million species", "больше миллиона видов"),
          ldTile("🪲", "flest skalbaggar", "beetles, the most", "жуков больше всех"),
          ldTile("🌍", "överallt", "everywhere", "повсюду"),
        ]),
      ),
      ldStp(
        "Insektens kropp har tre delar: huvud, mellankropp och bakkropp. De sex benen sitter på mellankroppen. Insekten har två antenner och oftast fyra vingar. Skelettet sitter utanpå, som ett hårt skal.¦An insect's body has three parts: head, thorax and abdomen. The six legs are on the thorax. An insect has two feelers and usually four wings. Its skeleton is on the outside, as a hard shell.¦Тело насекомого состоит из трёх частей: головы, груди и брюшка. Шесть ног растут на груди. Есть два усика и обычно четыре крыла. А скелет снаружи — это твёрдый панцирь.",
        insect(),
      ),
      ldStp(
        "Insekter har fasettögon med tusentals små linser. De har sinnen som vi saknar: de kan till exempel lukta med antennerna. De andas genom hål på sidorna, som leder in till luftrör.¦Insects have compound eyes with thousands of tiny lenses. They have senses we lack: for example, they smell with their feelers. They breathe through holes in their sides that lead into air tubes.¦У насекомых фасеточные глаза из тысяч крошечных линз. Есть у них и чувства, каких нет у нас: например, они нюхают усиками. А дышат через отверстия по бокам, откуда воздух идёт по трубочкам.",
        ldTilesSc(3, [
          ldTile(":fly-eyes:", "fasettögon", "compound eyes", "фасеточные глаза"),
          ldTile(":antennae:", "luktar med antennerna", "smelling with the feelers", "нюхают усиками"),
          ldTile(":air-tubes:", "luftrör", "air tubes", "дыхатель\u00ADные трубочки"),
        ]),
      ),
      ldStp(
        "Skalet kan inte växa, så insekten byter det. Fjärilar, skalbaggar, flugor och bin har fullständig förvandling: ägg, larv, puppa, vuxen. Gräshoppor och trollsländor har ofullständig: ägg, nymf, vuxen. Nymfen liknar en liten vuxen.¦The shell cannot grow, so an insect sheds it. Butterflies, beetles, flies and bees have a complete change: egg, larva, pupa, adult. In grasshoppers and dragonflies it is incomplete: egg, nymph, adult. A nymph is like a small adult.¦Панцирь не растёт, и насекомое его меняет. У бабочек, жуков, мух и пчёл превращение полное: яйцо, личинка, куколка, взрослое. У кузнечиков и стрекоз неполное: яйцо, нимфа, взрослое. Нимфа похожа на маленького взрослого.",
        ldTilesSc(3, [
          ldTile("🦋", "full\u00ADständig, 4 steg", "complete, 4 stages", "полное, 4 стадии"),
          ldTile("🦗", "ofull\u00ADständig, 3 steg", "incomplete, 3 stages", "неполное, 3 стадии"),
          ldTile(":moult:", "byter skal", "changing the shell", "смена панциря"),
        ]),
      ),
      ldStp(
        "Myror, bin och termiter lever i samhällen. Drottningen lägger ägg, arbetarna hämtar mat och sköter ungarna, och ibland finns soldater som försvarar boet. Ingen bestämmer, men alla vet sin uppgift.¦Ants, bees and termites live in societies. The queen lays eggs, workers fetch food and tend the young, and sometimes soldiers defend the nest. No one is in command, yet each knows its task.¦Муравьи, пчёлы и термиты живут большими семьями. Царица откладывает яйца, рабочие носят еду и растят малышей, а иногда есть и солдаты для защиты. Никто не командует, но каждый знает своё дело.",
        ldTilesSc(4, [
          ldTile(":queen-ant:", "drottning: ägg", "queen: eggs", "царица: яйца"),
          ldTile(
            ":worker-ant:",
            "arbetare: mat och skötsel",
            "workers: food and care",
            "рабочие: еда и уход",
          ),
          ldTile(":soldier-ant:", "soldater: försvar", "soldiers: defence", "солдаты: защита"),
          ldTile(":ant-team:", "samarbete", "working together", "работают вместе"),
        ]),
      ),
      ldStp(
        "Ett bi som har hittat blommor berättar det med en vippande dans. Dansens vinkel visar riktningen, räknat från solen. Ju längre dansen varar, desto längre är det till blommorna.¦A bee that has found flowers tells the others with a waggle dance. The angle of the dance shows the direction, measured from the sun. The longer the dance, the further away the flowers are.¦Найдя цветы, пчела рассказывает об этом виляющим танцем. Угол танца показывает направление относительно солнца. А чем дольше танец, тем дальше до цветов.",
        ldTilesSc(3, [
          ldTile(":waggle:", "bidans", "waggle dance", "танец пчелы"),
          ldTile("☀️", "vinkel: riktning", "angle: direction", "угол: направ\u00ADление"),
          ldTile("⏱️", "tid: avstånd", "time: distance", "время: расстояние"),
        ]),
      ),
      ldStp(
        "Bin, humlor och fjärilar pollinerar blommor, så att vi får frukt, bär och grönsaker. Insekter är också mat åt fåglar och fiskar. Blir insekterna färre skadas mycket annat, så plantera gärna blommor!¦Bees, bumblebees and butterflies pollinate flowers, which gives us fruit, berries and vegetables. Insects are also food for birds and fish. Fewer insects means harm to much else, so do plant some flowers!¦Пчёлы, шмели и бабочки опыляют цветы, и поэтому у нас есть фрукты, ягоды и овощи. А ещё насекомые — корм для птиц и рыб. Когда их становится меньше, страдают многие, так что сажай цветы!",
        ldTilesSc(4, [
          ldTile("🌸", "pollinering", "pollination", "опыление"),
          ldTile("🍎", "frukt och bär", "fruit and berries", "фрукты и ягоды"),
          ldTile("🐦", "mat åt fåglar", "food for birds", "корм для птиц"),
          ldTile("🌼", "plantera blommor!", "plant flowers!", "сажай цветы!"),
        ]),
      ),
    ],
  }),
)
