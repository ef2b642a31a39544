/** The animal groups, their young, their food, their records and their tricks. */
import { ldFocus, ldStp, ldSub, ldTile, ldTilesSc } from "../kit.ts"

// The opening picture is the plan of the lesson: its six tiles, from mammals to insects, are taken
// up one by one in the six steps that follow, in the same order. A new group therefore needs both
// a tile and a step, at matching places. The spider is the one tile here with a state: "dim", the
// state ldFocus gives to tiles that are not picked, sets it apart from the two insects beside it.
// Titles and spoken texts hold Swedish, English and Russian in that order, parted by ¦, while
// ldTile takes the three as separate arguments.
ldSub(
  "animals",
  "an_groups",
  "5-9",
  "🐾",
  "Djurgrupper¦Animal groups¦Группы животных",
  ["nat_animals", 2],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Det finns miljontals olika sorters djur. Forskarna sorterar dem i grupper, där djur som liknar varandra hör ihop.¦There are millions of kinds of animals. Scientists sort them into groups, so that animals that are alike belong together.¦На свете миллионы видов животных. Учёные делят их на группы: похожие животные попадают в одну.",
        ldTilesSc(3, [
          ldTile("🐕", "däggdjur", "mammals", "млеко\u00ADпитающие"),
          ldTile("🐦", "fåglar", "birds", "птицы"),
          ldTile("🐟", "fiskar", "fish", "рыбы"),
          ldTile("🦎", "kräldjur", "reptiles", "рептилии"),
          ldTile("🐸", "groddjur", "amphibians", "земно\u00ADводные"),
          ldTile("🪲", "insekter", "insects", "насекомые"),
        ]),
      ),
      ldStp(
        "Däggdjur har päls eller hår. De föder levande ungar, som dricker mjölk. Vi människor är också däggdjur!¦Mammals have fur or hair. They give birth to live babies, who drink milk. We people are mammals too!¦У млекопитающих есть шерсть или волосы. Они рожают живых детёнышей и кормят их молоком. Мы, люди, тоже млекопитающие!",
        ldTilesSc(3, [
          ldTile("🐕", "hund", "dog", "собака"),
          ldTile("🐘", "elefant", "elephant", "слон"),
          ldTile("🐋", "val", "whale", "кит"),
        ]),
      ),
      ldStp(
        "Fåglar har fjädrar och näbb, och de lägger ägg. De flesta kan flyga, men inte alla. Pingvinen simmar i stället!¦Birds have feathers and a beak, and they lay eggs. Most of them can fly, but not all. The penguin swims instead!¦У птиц есть перья и клюв, и они откладывают яйца. Почти все птицы умеют летать. А вот пингвин не летает, зато плавает!",
        ldTilesSc(3, [
          ldTile("🐦", "fågel", "bird", "птица"),
          ldTile("🐧", "pingvinen simmar", "a penguin swims", "пингвин плавает"),
          ldTile("🦆", "anka", "duck", "утка"),
        ]),
      ),
      ldStp(
        "Fiskar lever i vatten och andas med gälar. De flesta har fjäll på kroppen.¦Fish live in water and breathe with gills. Most of them are covered in scales.¦Рыбы живут в воде и дышат жабрами. Обычно их тело покрыто чешуёй.",
        ldTilesSc(3, [
          ldTile("🐟", "fisk", "fish", "рыба"),
          ldTile("🦈", "haj", "shark", "акула"),
          ldTile("🐠", "revfisk", "reef fish", "рифовая рыбка"),
        ]),
      ),
      ldStp(
        "Ormar, ödlor och sköldpaddor är kräldjur. De har torr hud med fjäll. De är växelvarma, så de behöver solen för att bli varma.¦Snakes, lizards and turtles are reptiles. They have dry, scaly skin. They are cold-blooded, so they need the sun to warm them up.¦Змеи, ящерицы и черепахи — это рептилии. Кожа у них сухая, с чешуйками. Они холоднокровные, поэтому греются на солнце.",
        ldTilesSc(3, [
          ldTile("🐍", "orm", "snake", "змея"),
          ldTile("🦎", "ödla", "lizard", "ящерица"),
          ldTile("🐢", "sköldpadda", "turtle", "черепаха"),
        ]),
      ),
      ldStp(
        "Groddjur börjar sitt liv i vattnet och flyttar sedan upp på land. De har fuktig hud. Grodan är ett groddjur.¦Amphibians start life in the water and later move onto land. Their skin is moist. The frog is an amphibian.¦Земноводные начинают жизнь в воде, а потом выходят на сушу. Кожа у них влажная. Лягушка — земноводное.",
        ldTilesSc(2, [
          ldTile("🐸", "groda", "frog", "лягушка"),
          ldTile(":salamander:", "salamander", "salamander", "саламандра"),
        ]),
      ),
      ldStp(
        "Insekter har sex ben och en kropp i tre delar. Fjärilar, myror och bin är insekter. Spindeln har åtta ben, så den är ingen insekt!¦Insects have six legs and a body in three parts. Butterflies, ants and bees are insects. A spider has eight legs, so it is not an insect!¦У насекомых шесть ног, а тело состоит из трёх частей. Бабочки, муравьи и пчёлы — насекомые. А у паука восемь ног, так что он не насекомое!",
        ldTilesSc(3, [
          ldTile(":butterfly-legs:", "fjäril, 6 ben", "butterfly, 6 legs", "бабочка, 6 ног"),
          ldTile(":ant:", "myra, 6 ben", "ant, 6 legs", "муравей, 6 ног"),
          ldTile("🕷️", "spindel, 8 ben", "spider, 8 legs", "паук, 8 ног", "dim"),
        ]),
      ),
    ],
  }),
)

/**
 * Mirrors the first four parameters of ldTile, in their order, so that a row can be spread
 * straight into the call. It has to be a tuple: TypeScript refuses to spread a plain string[] into
 * fixed parameters. All four parts are strings, so the compiler won't notice two languages that
 * have changed places. The tile's state is left out, which lets the caller add it after the
 * spread. For example, the cat's row spread alone gives e "🐈", t from ldT("katt", "cat", "кошка")
 * and c "".
 */
type Named = [emoji: string, sv: string, en: string, ru: string]

/**
 * The order of the rows matters, since the lesson on baby animals picks them by position: 0 dog, 1
 * cat, 2 cow, 3 sheep, 4 hen, 5 horse. Its texts name the same animals, so a row put in at the
 * front would shift each later pair away from its words, without an error. A row added at the end
 * stays unseen until a step asks for it. Within a row the adult comes first, because only the
 * second entry gets the highlight.
 */
const YOUNG: [adult: Named, young: Named][] = [
  [
    ["🐕", "hund", "dog", "собака"],
    [":puppy:", "valp", "puppy", "щенок"],
  ],
  [
    ["🐈", "katt", "cat", "кошка"],
    [":kitten:", "kattunge", "kitten", "котёнок"],
  ],
  [
    ["🐄", "ko", "cow", "корова"],
    [":calf:", "kalv", "calf", "телёнок"],
  ],
  [
    ["🐑", "får", "sheep", "овца"],
    [":lamb:", "lamm", "lamb", "ягнёнок"],
  ],
  [
    ["🐔", "höna", "hen", "курица"],
    ["🐥", "kyckling", "chick", "цыплёнок"],
  ],
  [
    ["🐴", "häst", "horse", "лошадь"],
    [":foal:", "föl", "foal", "жеребёнок"],
  ],
]

/**
 * Takes the rows at `first` and `first + 1` and lays them out with one pair to a row, the adult on
 * the left and its young shining on the right. flatMap is needed because each row gives two tiles,
 * and the scene wants one flat list. With 2 it gives cow, calf, sheep, lamb, where calf and lamb
 * have "hl" and the adults keep the default "". slice doesn't fail past the end: 5 would give the
 * horse and foal alone, and 6 a scene with no tiles.
 */
const twoPairs = (first: number) =>
  ldTilesSc(
    2,
    YOUNG.slice(first, first + 2).flatMap(([adult, young]) => [ldTile(...adult), ldTile(...young, "hl")]),
  )

// The first three steps call twoPairs with 0, 2 and 4, so the six rows of YOUNG are shown once
// each, and the texts name them in that order. The frog has no row there: it needs a tadpole
// between the egg and the adult, and three tiles don't fit a layout of pairs. The shine also
// changes its meaning in that step. In the pairs it marks the young, but here it marks the grown
// frog that the tadpole turns into.
ldSub(
  "animals",
  "an_babies",
  "4-7",
  "🐣",
  "Djurungar¦Baby animals¦Детёныши животных",
  ["nat_sounds", 1],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Djurens ungar har egna namn. Hundens unge heter valp, och kattens unge heter kattunge.¦Baby animals have names of their own. A baby dog is a puppy, and a baby cat is a kitten.¦У детёнышей есть свои названия. У собаки — щенок, а у кошки — котёнок.",
        twoPairs(0),
      ),
      ldStp(
        "Kons unge heter kalv, och fårets unge heter lamm. Båda dricker mjölk hos sin mamma.¦A baby cow is a calf, and a baby sheep is a lamb. They both drink their mother's milk.¦У коровы — телёнок, а у овцы — ягнёнок. Оба пьют мамино молоко.",
        twoPairs(2),
      ),
      ldStp(
        "Kycklingen kläcks ur hönans ägg. Hästens unge heter föl. Det kan stå på benen redan efter en timme!¦A chick hatches from the hen's egg. A baby horse is a foal. It can stand up when it is just one hour old!¦Цыплёнок вылупляется из яйца, которое снесла курица. А у лошади — жеребёнок. Уже через час после рождения он встаёт на ножки!",
        twoPairs(4),
      ),
      ldStp(
        "En del ungar liknar inte alls sina föräldrar. Grodan lägger ägg som kallas rom. Ur ägget kommer ett grodyngel med svans, och sedan blir det en groda!¦Some babies look nothing like their parents. A frog lays eggs called frogspawn. Out comes a tadpole with a tail, and later it turns into a frog!¦Некоторые малыши совсем не похожи на родителей. Лягушка откладывает икру. Из икринки выходит головастик с хвостом, а потом он становится лягушкой!",
        ldTilesSc(3, [
          ldTile(":frogspawn:", "grodrom", "frogspawn", "икринка"),
          ldTile(":tadpole:", "grodyngel", "tadpole", "головастик"),
          ldTile("🐸", "groda", "frog", "лягушка", "hl"),
        ]),
      ),
    ],
  }),
)

/**
 * The four stages in the order of life, with no state set, so the opening picture can show them
 * all alike. The positions are what `stage` counts by: 0 egg, 1 caterpillar, 2 chrysalis, 3
 * butterfly. Being a function, it makes new tiles at each call, and ldT runs only when a picture
 * is asked for, not when the module loads. A stage added or moved here changes what the numbers
 * mean in the steps below.
 */
const stages = () => [
  ldTile(":leaf-eggs:", "ägg", "egg", "яйцо"),
  ldTile("🐛", "larv", "caterpillar", "гусеница"),
  ldTile(":chrysalis:", "puppa", "chrysalis", "куколка"),
  ldTile("🦋", "fjäril", "butterfly", "бабочка"),
]

/**
 * Shows the whole row with stage n shining, so the child sees where in the life the text has come.
 * ldFocus copies the tiles and sets each state anew: stage(2) gives "dim", "dim", "hl", "dim",
 * with the chrysalis lit. A number outside 0 to 3 matches no tile and leaves all four faded,
 * without an error. The 4 is the number of columns and must follow the length of `stages()`, or
 * the row breaks in two.
 */
const stage = (n: number) => ldTilesSc(4, ldFocus(stages(), n))

// The first step shows the row with nothing faded, and the next four light it from left to right
// with stage(0) to stage(3), so each text must stay beside its own number. The column number 4 is
// written here as well as in `stage`; a fifth stage would have to change both, as well as the
// spoken count of four. The last step leaves the row for three tiles of its own. It uses the same
// :leaf-eggs: picture as the first stage, which brings the cycle back to its start.
ldSub(
  "animals",
  "an_butterfly",
  "5-9",
  "🦋",
  "Fjärilens liv¦A butterfly's life¦Жизнь бабочки",
  ["nat_animals", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Fjärilens liv har fyra steg: ägg, larv, puppa och fjäril.¦A butterfly's life has four stages: egg, caterpillar, chrysalis and butterfly.¦В жизни бабочки четыре этапа: яйцо, гусеница, куколка и сама бабочка.",
        ldTilesSc(4, stages()),
      ),
      ldStp(
        "Allt börjar med ett pyttelitet ägg. Fjärilsmamman lägger det på ett blad.¦It all begins with a tiny egg. The mother butterfly lays it on a leaf.¦Всё начинается с крошечного яйца. Мама-бабочка откладывает его на листок.",
        stage(0),
      ),
      ldStp(
        "Ur ägget kläcks en larv. Den äter och äter, och växer och växer. Skinnet blir för trångt, så den byter det flera gånger.¦A caterpillar hatches from the egg. It eats and eats, and grows and grows. Its skin gets too tight, so it sheds it several times.¦Из яйца вылупляется гусеница. Она всё ест и ест, растёт и растёт. Шкурка становится тесной, и гусеница несколько раз её сбрасывает.",
        stage(1),
      ),
      ldStp(
        "Sedan hänger larven upp sig och blir en puppa. Där inne byggs hela kroppen om.¦Then the caterpillar hangs itself up and becomes a chrysalis. Inside, its whole body is rebuilt.¦Потом гусеница повисает на веточке и становится куколкой. Там, внутри, всё её тело перестраивается.",
        stage(2),
      ),
      ldStp(
        "Puppan spricker, och ut kryper en fjäril! Först är vingarna skrynkliga. Sedan vecklar de ut sig och torkar.¦The chrysalis splits open, and out crawls a butterfly! At first its wings are crumpled. Then they spread out and dry.¦Куколка лопается, и выбирается бабочка! Сначала крылья у неё мятые. Потом они расправляются и высыхают.",
        stage(3),
      ),
      ldStp(
        "Fjärilen flyger iväg och dricker söt nektar ur blommorna. Den lägger nya ägg, och så börjar allt om från början!¦The butterfly flies off and drinks sweet nectar from the flowers. It lays new eggs, and everything starts all over again!¦Бабочка летает и пьёт из цветов сладкий нектар. Она откладывает новые яйца, и всё начинается сначала!",
        ldTilesSc(3, [
          ldTile("🌸", "blommor", "flowers", "цветы"),
          ldTile("🦋", "fjäril", "butterfly", "бабочка", "hl"),
          ldTile(":leaf-eggs:", "nya ägg", "new eggs", "новые яйца"),
        ]),
      ),
    ],
  }),
)

// The three groups of the first picture get one step each, in the same order, and the food chain
// comes last because it builds on plant eaters and meat eaters. In the chain the order of the
// tiles carries the meaning: sun, grass, hare, fox, each living on what stands to its left. Four
// columns keep it on one line, and with three the fox would drop to a second row. A tile's picture
// is a string, not a single sign, so "🌿🥩" can join the signs of the first two groups to stand for
// the third.
ldSub(
  "animals",
  "an_food",
  "5-9",
  "🥩",
  "Vem äter vad?¦Who eats what?¦Кто что ест?",
  ["nat_animals", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Djur kan delas in i tre stora grupper efter vad de äter: växtätare, köttätare och allätare.¦Animals can be sorted into three big groups by what they eat: plant eaters, meat eaters and those that eat everything.¦По тому, что животные едят, их делят на три большие группы: травоядные, хищники и всеядные.",
        ldTilesSc(3, [
          ldTile("🌿", "växtätare", "plant eaters", "травоядные"),
          ldTile("🥩", "köttätare", "meat eaters", "хищники"),
          ldTile("🌿🥩", "allätare", "eat everything", "всеядные"),
        ]),
      ),
      ldStp(
        "Växtätare äter gräs, blad och frukt. De har platta tänder som mal maten. Kon, hästen och haren är växtätare.¦Plant eaters eat grass, leaves and fruit. They have flat teeth that grind their food. Cows, horses and hares are plant eaters.¦Травоядные едят траву, листья и плоды. Они перетирают еду плоскими зубами. Корова, лошадь и заяц — травоядные.",
        ldTilesSc(3, [
          ldTile("🐄", "ko", "cow", "корова"),
          ldTile("🐇", "hare", "hare", "заяц"),
          ldTile("🦒", "giraff", "giraffe", "жираф"),
        ]),
      ),
      ldStp(
        "Köttätare jagar andra djur. De har vassa tänder och klor. Lejonet och vargen är köttätare.¦Meat eaters hunt other animals. They have sharp teeth and claws. Lions and wolves are meat eaters.¦Хищники охотятся на других животных. У них острые зубы и когти. Лев и волк — хищники.",
        ldTilesSc(3, [
          ldTile("🦁", "lejon", "lion", "лев"),
          ldTile("🐺", "varg", "wolf", "волк"),
          ldTile("🦈", "haj", "shark", "акула"),
        ]),
      ),
      ldStp(
        "Allätare kan äta både växter och kött. Björnen och grisen är allätare. Och du också!¦Omnivores can eat both plants and meat. Bears and pigs are omnivores. And so are you!¦Всеядные могут есть и растения, и мясо. Медведь и свинья — всеядные. И ты тоже!",
        ldTilesSc(3, [
          ldTile("🐻", "björn", "bear", "медведь"),
          ldTile("🐖", "gris", "pig", "свинья"),
          ldTile("🧒", "du", "you", "ты"),
        ]),
      ),
      ldStp(
        "Allt börjar med solen, som får växterna att växa. Haren äter gräset, och räven äter haren. Det kallas en näringskedja.¦It all starts with the sun, which makes the plants grow. The hare eats the grass, and the fox eats the hare. This is called a food chain.¦Всё начинается с солнца: под ним растут растения. Заяц ест траву, а лиса ест зайца. Это называется пищевой цепочкой.",
        ldTilesSc(4, [
          ldTile("☀️", "sol", "sun", "солнце"),
          ldTile("🌿", "gräs", "grass", "трава"),
          ldTile("🐇", "hare", "hare", "заяц"),
          ldTile("🦊", "räv", "fox", "лиса"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "animals",
  "an_records",
  "5-9",
  "🏆",
  "Störst, snabbast, högst¦Biggest, fastest, tallest¦Животные-рекордсмены",
  ["nat_sounds", 2],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Blåvalen är världens största djur. Den kan bli 30 meter lång. Det är längre än två bussar!¦The blue whale is the biggest animal in the world. It can be up to 30 metres long. That is longer than two buses!¦Синий кит — самое большое животное на свете. Он вырастает до 30 метров. Это длиннее двух автобусов!",
        ldTilesSc(1, [ldTile("🐋", "blåval, 30 meter", "blue whale, 30 metres", "синий кит, 30 метров")]),
      ),
      ldStp(
        "Störst på land är den afrikanska elefanten. Den väger ungefär 6 000 kilo, lika mycket som flera bilar.¦The biggest animal on land is the African elephant. It weighs about 6 000 kilograms, as much as several cars.¦На суше самый большой — африканский слон. Он весит около 6 000 килограммов, как несколько машин.",
        ldTilesSc(1, [
          ldTile(
            "🐘",
            "elefant, ungefär 6 000\u00A0kilo",
            "elephant, about 6 000\u00A0kilograms",
            "слон, около 6 000\u00A0килограммов",
          ),
        ]),
      ),
      ldStp(
        "Snabbast på land är geparden. Den kan springa i 100 kilometer i timmen, men bara en kort stund.¦The fastest animal on land is the cheetah. It can run at up to 100 kilometres an hour, but only for a short while.¦На суше быстрее всех гепард. Он разгоняется до 100 километров в час, но бежит так совсем недолго.",
        ldTilesSc(1, [ldTile(":cheetah:", "gepard, 100 km/h", "cheetah, 100 km/h", "гепард, 100 км/ч")]),
      ),
      ldStp(
        "Snabbast i luften är pilgrimsfalken. När den störtdyker kommer den upp i över 300 kilometer i timmen!¦The fastest animal in the air is the peregrine falcon. When it dives, it goes at over 300 kilometres an hour!¦В воздухе быстрее всех сокол сапсан. Когда он бросается вниз, его скорость — больше 300 километров в час!",
        ldTilesSc(1, [
          ldTile(":falcon:", "pilgrimsfalk, 300+ km/h", "peregrine falcon, 300+ km/h", "сапсан, 300+ км/ч"),
        ]),
      ),
      ldStp(
        "Giraffen är högst av alla, nästan 6 meter. I halsen har den sju långa kotor. Du har precis lika många!¦The giraffe is the tallest of all, almost 6 metres. It has seven long bones in its neck. You have just as many in yours!¦Выше всех жираф: его рост — почти 6 метров. В шее у него семь длинных позвонков. У тебя в шее их ровно столько же!",
        ldTilesSc(1, [
          ldTile(
            "🦒",
            "giraff, nästan 6\u00A0meter",
            "giraffe, almost 6\u00A0metres",
            "жираф, почти 6\u00A0метров",
          ),
        ]),
      ),
      ldStp(
        "Världens minsta fågel är bikolibrin. Den är ungefär 6 centimeter lång och väger mindre än ett mynt.¦The smallest bird in the world is the bee hummingbird. It is about 6 centimetres long and weighs less than a coin.¦Самая маленькая птица — колибри-пчёлка. В ней около 6 сантиметров, и она легче монетки.",
        ldTilesSc(1, [
          ldTile(
            ":hummingbird:",
            "bikolibri, 6\u00A0centimeter",
            "bee humming\u00ADbird, 6\u00A0centimetres",
            "колибри-пчёлка, 6\u00A0сантиметров",
          ),
        ]),
      ),
    ],
  }),
)

ldSub(
  "animals",
  "an_survive",
  "5-10",
  "🦊",
  "Så överlever djuren¦How animals survive¦Как животные выживают",
  ["nat_animals", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Alla djur måste hitta mat och akta sig för att bli uppätna. De har smarta knep: de gömmer sig, sover hela vintern, flyttar eller varnar.¦Every animal has to find food and keep from being eaten. They have clever tricks: they hide, sleep through the winter, travel far or give a warning.¦Каждому животному нужно найти еду и не попасться хищнику. Для этого есть хитрости: спрятаться, проспать зиму, улететь или отпугнуть врага.",
        ldTilesSc(4, [
          ldTile(":chameleon:", "gömma sig", "hide", "прятки"),
          ldTile("🐻💤", "vinter\u00ADsömn", "winter sleep", "спячка"),
          ldTile(":swallow:", "flytta", "migrate", "перелёт"),
          ldTile(":wasp:", "varna", "warn", "сигнал «не тронь»"),
        ]),
      ),
      ldStp(
        "Kamouflage är att ha samma färger som naturen runt omkring. Ripan är brun på sommaren och vit på vintern. Kameleonten kan byta färg!¦Camouflage means having the same colours as everything around you. The ptarmigan is brown in summer and white in winter. The chameleon can change its colour!¦Маскировка — это когда животное того же цвета, что и всё вокруг. Белая куропатка летом бурая, а зимой белая. А хамелеон умеет менять цвет!",
        ldTilesSc(3, [
          ldTile(":ptarmigan:", "ripa", "ptarmigan", "куропатка"),
          ldTile(":chameleon:", "kameleont", "chameleon", "хамелеон"),
          ldTile(":stick-insect:", "vandrande pinne", "stick insect", "палочник"),
        ]),
      ),
      ldStp(
        "På vintern är det ont om mat, och den som sover sparar energi. Igelkotten sover hela vintern, och hjärtat slår mycket långsamt. Björnen sover också länge, men inte så djupt.¦In winter there is little food, and sleeping saves energy. The hedgehog sleeps all winter, and its heart beats very slowly. The bear sleeps for a long time too, but lightly.¦Зимой еды мало, а спячка бережёт силы. Ёж спит всю зиму, и сердце у него бьётся очень медленно. Медведь тоже спит долго, но чутко.",
        ldTilesSc(2, [ldTile("🦔", "igelkott", "hedgehog", "ёж"), ldTile("🐻", "björn", "bear", "медведь")]),
      ),
      ldStp(
        "Många fåglar flyttar. Svalan flyger från Sverige ända till södra Afrika. Silvertärnan har rekordet: nästan 70 000 kilometer fram och tillbaka varje år!¦Many birds migrate. The swallow flies from Sweden all the way to southern Africa. The Arctic tern holds the record: nearly 70 000 kilometres there and back every year!¦Многие птицы улетают на зиму. Ласточка летит из Швеции на самый юг Африки. А рекорд у полярной крачки: почти 70 000 километров туда и обратно каждый год!",
        ldTilesSc(3, [
          ldTile(":swallow:", "svala", "swallow", "ласточка"),
          ldTile("🌍", "Sverige → Afrika", "Sweden → Africa", "Швеция → Африка"),
          ldTile(
            ":arctic-tern:",
            "silver\u00ADtärna, 70 000 km",
            "Arctic tern, 70 000 km",
            "крачка, 70 000 км",
          ),
        ]),
      ),
      ldStp(
        "Starka färger kan betyda: akta dig, jag sticks eller är giftig! Så varnar getingen och pilgiftsgrodan. Andra djur lär sig att låta dem vara.¦Bright colours can mean: watch out, I sting or I am poisonous! That is how the wasp and the poison dart frog give their warning. Other animals learn to leave them alone.¦Яркая окраска может значить: берегись, у меня жало или яд! Так предупреждают оса и лягушка-древолаз. Другие животные запоминают, что их лучше не трогать.",
        ldTilesSc(3, [
          ldTile(":wasp:", "geting", "wasp", "оса"),
          ldTile(":dart-frog:", "pilgifts\u00ADgroda", "poison dart frog", "древолаз"),
          ldTile("🚫", "håll dig borta", "keep away", "не подходи"),
        ]),
      ),
    ],
  }),
)
