/** Senses beyond ours, evolution, and the six groups side by side. */
import { ldAdv, ldEmoji, ldStp, ldSvgSc, ldTile, ldTilesSc } from "../kit.ts"

// the dark bat and mosquito need a pale ground
const ECHO = ldSvgSc(`
  <g fill="#8f9cc9"><circle cx="62" cy="100" r="52"/><circle cx="304" cy="100" r="46"/></g>
  ${ldEmoji(62, 124, "🦇", 70)}${ldEmoji(304, 121, "🦟", 62)}
  <g fill="none" stroke="#ffd45e" stroke-width="3" stroke-linecap="round">
    <path class="flow" d="M118 100Q166 56 214 100"/>
    <path class="flow" d="M118 100H248"/>
    <path class="flow" d="M118 100Q166 144 214 100"/>
  </g>`)

ldAdv(
  "animals",
  "",
  "an_super",
  "9-13",
  "🦇",
  "Djurens supersinnen¦Animal super senses¦Суперчувства животных",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Många djur ser, hör eller känner lukter mycket bättre än vi. En del kan till och med uppfatta sådant som vi inte märker alls.¦Many animals see, hear or smell far better than we do. Some can even sense things that we cannot notice at all.¦Многие животные видят, слышат и различают запахи гораздо лучше нас. А некоторые чувствуют то, чего мы вообще не замечаем.",
        ldTilesSc(3, [
          ldTile("🦇", "fladdermus", "bat", "летучая мышь"),
          ldTile("🐕", "hund", "dog", "собака"),
          ldTile("🦅", "örn", "eagle", "орёл"),
        ]),
      ),
      ldStp(
        "Fladdermöss ropar med så ljusa toner att vi inte kan höra dem. Ekot visar var insekterna finns, även i mörker. Det kallas ekolokalisering. Delfiner och valar gör likadant i vattnet.¦Bats make calls too high for us to hear. The echo tells them where the insects are, even in the dark. This is called echolocation. Dolphins and whales do the same in water.¦Летучие мыши издают такие высокие звуки, что мы их не слышим. По эху они находят насекомых даже в темноте. Это называется эхолокацией. Дельфины и киты делают то же самое в воде.",
        ECHO,
      ),
      ldStp(
        "Hundens nos är tusentals gånger känsligare än din näsa. Därför kan spårhundar följa ett spår, och hundar kan hitta både mat och människor på långt håll.¦A dog's nose is thousands of times keener than yours. That is why tracking dogs can follow a trail, and why dogs can find food and people from far away.¦Нюх у собаки в тысячи раз острее твоего. Поэтому собаки-ищейки идут по следу и издалека находят и еду, и людей.",
        ldTilesSc(3, [
          ldTile("🐕", "hund", "dog", "собака"),
          ldTile("👃", "tusentals gånger bättre", "thousands of times better", "в тысячи раз лучше"),
          ldTile("🔎", "följer spår", "following a trail", "идёт по следу"),
        ]),
      ),
      ldStp(
        "Örnen ser många gånger skarpare än en människa. Bin ser ultraviolett ljus. De hittar blommor med hjälp av mönster som är osynliga för oss.¦An eagle's sight is many times keener than a person's. Bees can see ultraviolet light. They find flowers by markings that are invisible to us.¦Орёл видит во много раз зорче человека. А пчёлы видят ультрафиолетовый свет. Они находят цветы по узорам, невидимым для нас.",
        ldTilesSc(2, [
          ldTile("🦅", "örnens skarpa syn", "the eagle's sharp sight", "зоркий глаз орла"),
          ldTile("🐝", "biet ser ultraviolett", "the bee sees ultraviolet", "пчела видит ультрафиолет"),
        ]),
      ),
      ldStp(
        "Vissa sinnen saknar vi helt. Hajar känner de svaga elektriska fälten runt andra djur. En del ormar känner värmen från en liten mus i mörkret. Sköldpaddor och fåglar känner jordens magnetfält.¦Some senses we lack altogether. Sharks sense the faint electric fields of other animals. Some snakes sense the warmth of a little mouse in the dark. Turtles and birds sense the Earth's magnetic field.¦Некоторых чувств у нас нет совсем. Акулы улавливают слабые электрические поля других животных. Есть змеи, которые в темноте чувствуют тепло маленькой мыши. А черепахи и птицы ощущают магнитное поле Земли.",
        ldTilesSc(3, [
          ldTile("🦈", "haj: elektri\u00ADcitet", "shark: elec\u00ADtricity", "акула: электри\u00ADчество"),
          ldTile("🐍", "orm: värme", "snake: heat", "змея: тепло"),
          ldTile(
            ":sea-turtle:",
            "sköldpadda: magnetfält",
            "turtle: magnetic field",
            "черепаха: магнитное поле",
          ),
        ]),
      ),
      ldStp(
        "Elefanter ropar till varandra med infraljud, toner som är för låga för våra öron. Ljudet når flera kilometer, både genom marken och genom luften.¦Elephants call to each other in infrasound, which is too low for our ears. It carries for kilometres, through both the ground and the air.¦Слоны перекликаются инфразвуком — он слишком низкий для наших ушей. Такой звук разносится на километры и по земле, и по воздуху.",
        ldTilesSc(2, [
          ldTile("🐘", "elefant", "elephant", "слон"),
          ldTile(
            "🔉",
            "infraljud når flera kilometer",
            "infrasound carries for kilometres",
            "инфразвук слышен за километры",
          ),
        ]),
      ),
    ],
  }),
)

// Steps three to five are the three stages that the second step announces, and their texts count
// them as one, two and three. They can't change places, and a fourth stage would also need a new
// count in the second step, in all three languages. The finch pictures come in two sets: short,
// mid and long beaks for young that differ, then seeds and insects for related birds with
// different food. Each picture has as many tiles as columns and so fills one row; one more tile
// under the same column number would start a second row.
ldAdv(
  "animals",
  "",
  "an_evolution",
  "10-14",
  "🧬",
  "Evolution: arter förändras¦Evolution: how species change¦Эволюция: как меняются виды",
  ["nat_animals", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Livet på jorden började för över tre miljarder år sedan, med enkla celler i havet. Ur dem har miljontals arter vuxit fram. Evolutionen förklarar hur det gick till.¦Life on Earth began over three billion years ago, with simple cells in the sea. From them came millions of species. Evolution explains how it happened.¦Жизнь на Земле началась больше трёх миллиардов лет назад с простых клеток в море. От них произошли миллионы видов. Как это случилось, объясняет эволюция.",
        ldTilesSc(3, [
          ldTile("🦠", "de första cellerna", "the first cells", "первые клетки"),
          ldTile("🐟", "fiskar", "fish", "рыбы"),
          ldTile("🧒", "människor", "people", "люди"),
        ]),
      ),
      ldStp(
        "År 1859 gav naturforskaren Charles Darwin ut en bok om hur arter uppstår. Hans idé är enkel och kallas naturligt urval. Den har tre steg.¦In 1859 the naturalist Charles Darwin published a book about how species arise. His idea is simple, and it is called natural selection. It has three stages.¦В 1859 году натуралист Чарльз Дарвин выпустил книгу о том, как возникают виды. Его идея проста и называется естественным отбором. В ней три шага.",
        ldTilesSc(2, [
          ldTile("📖", "Darwin, 1859", "Darwin, 1859", "Дарвин, 1859"),
          ldTile("💡", "naturligt urval", "natural selection", "естественный отбор"),
        ]),
      ),
      ldStp(
        "Steg ett: inga ungar är precis lika. En är lite snabbare, en annan har en annan färg och en tredje har längre näbb.¦Stage one: no two young are quite alike. One is a little faster, another has a different colour, and a third has a longer beak.¦Шаг первый: не бывает двух совершенно одинаковых детёнышей. Один чуть быстрее, другой иного цвета, а у третьего клюв длиннее.",
        ldTilesSc(3, [
          ldTile(":finch-short:", "kort näbb", "short beak", "короткий клюв"),
          ldTile(":finch-mid:", "mellan", "medium", "средний"),
          ldTile(":finch-long:", "lång näbb", "long beak", "длинный клюв"),
        ]),
      ),
      ldStp(
        "Steg två: de som passar bäst i sin miljö överlever och får fler ungar. Ungarna ärver föräldrarnas egenskaper.¦Stage two: those best suited to their surroundings survive and have more young. The young inherit their parents' traits.¦Шаг второй: самые приспособленные выживают и оставляют больше потомства. Детёныши наследуют признаки родителей.",
        ldTilesSc(3, [
          ldTile(":ptarmigan:", "bäst anpassad", "best suited", "кто лучше приспо\u00ADсоблен"),
          ldTile("🐣", "fler ungar", "more young", "больше детёнышей"),
          ldTile("🧬", "går i arv", "inheriting", "по наследству"),
        ]),
      ),
      ldStp(
        "Steg tre: efter väldigt många generationer har arten förändrats. Darwins finkar på Galápagosöarna är släkt med varandra. De som äter frön har tjock näbb, och de som äter insekter har smal.¦Stage three: over very many generations the species changes. Darwin's finches on the Galápagos Islands are all related. Those that eat seeds have thick beaks, and those that eat insects have thin ones.¦Шаг третий: за очень много поколений вид меняется. Дарвиновы вьюрки на Галапагосских островах — родственники. Но у тех, кто ест семена, клюв толстый, а у тех, кто ловит насекомых, — тонкий.",
        ldTilesSc(2, [
          ldTile(":finch-seeds:", "tjock näbb: frön", "thick beak: seeds", "толстый клюв: семена"),
          ldTile(":finch-insects:", "smal näbb: insekter", "thin beak: insects", "тонкий клюв: насекомые"),
        ]),
      ),
      ldStp(
        "Stora förändringar tar miljontals år. Allt levande är släkt: fåglarna med dinosaurierna, och vi med människoaporna. Det visar både fossil och gener.¦Big changes take millions of years. All living things are related: birds to dinosaurs, and people to apes. Both fossils and genes show this.¦На большие перемены уходят миллионы лет. Всё живое в родстве: птицы — с динозаврами, а люди — с человекообразными обезьянами. Это видно и по окаменелостям, и по генам.",
        ldTilesSc(3, [
          ldTile(":trex:", "dino\u00ADsaurier", "dinosaurs", "динозавры"),
          ldTile("🐦", "fåglar", "birds", "птицы"),
          ldTile("🦍", "aporna och vi", "the apes and us", "обезьяны и мы"),
        ]),
      ),
    ],
  }),
)

// Shares the string "an_groups" with the ldSub call in animals-basics.ts that introduces the same
// six groups, so renaming it there calls for the same change here. The steps compare one trait at
// a time across the groups, and the last turns the traits round into a key: from a trait to its
// group. Its six tiles follow the order of the spoken questions, hair first and six legs last, so
// both must be reordered together. With three columns, six tiles make two full rows, while the
// four tiles about eggs and young leave one tile on a second row.
ldAdv(
  "animals",
  "an_groups",
  "an_compare",
  "9-13",
  "🔬",
  "Jämför djurgrupperna¦The animal groups side by side¦Сравниваем группы животных",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Nu jämför vi de sex grupperna på riktigt. Först delas djuren i två stora delar. Ryggradsdjur har ryggrad och skelett inuti kroppen. Ryggradslösa djur har ingen ryggrad.¦Now let's really compare the six groups. First, animals fall into two great divisions. Vertebrates have a backbone and a skeleton inside the body. Invertebrates have no backbone.¦Сравним шесть групп всерьёз. Сначала всех животных делят надвое. У позвоночных есть позвоночник и скелет внутри тела. У беспозвоночных позвоночника нет.",
        ldTilesSc(2, [
          ldTile(
            "🦴",
            "ryggradsdjur: däggdjur, fåglar, kräldjur, groddjur, fiskar",
            "vertebrates: mammals, birds, reptiles, amphibians, fish",
            "позвоночные: млекопитающие, птицы, рептилии, земно\u00ADводные, рыбы",
          ),
          ldTile(
            "🐛",
            "ryggradslösa: insekter, maneter, sniglar, maskar",
            "invertebrates: insects, jellyfish, snails, worms",
            "беспозвоночные: насекомые, медузы, улитки, черви",
          ),
        ]),
      ),
      ldStp(
        "Vad täcker kroppen? Däggdjur har hår eller päls, fåglar har fjädrar och kräldjur torra fjäll. Fiskar har fjäll med slem, groddjur slät och fuktig hud, och insekter ett hårt skal.¦What covers the body? Mammals have hair or fur, birds have feathers and reptiles dry scales. Fish have slimy scales, amphibians smooth, moist skin, and insects a hard outer shell.¦Чем покрыто тело? У млекопитающих — шерстью или волосами, у птиц — перьями, у рептилий — сухой чешуёй. У рыб чешуя в слизи, у земноводных гладкая влажная кожа, у насекомых твёрдый панцирь.",
        ldTilesSc(3, [
          ldTile("🐕", "hår", "hair", "шерсть"),
          ldTile("🐦", "fjädrar", "feathers", "перья"),
          ldTile("🐍", "torra fjäll", "dry scales", "сухая чешуя"),
          ldTile("🐟", "fjäll + slem", "scales + slime", "чешуя + слизь"),
          ldTile("🐸", "fuktig hud", "moist skin", "влажная кожа"),
          ldTile("🪲", "hårt skal", "hard shell", "твёрдый панцирь"),
        ]),
      ),
      ldStp(
        "Däggdjur, fåglar och kräldjur andas med lungor, fiskar med gälar. Groddjur har gälar som små och lungor som vuxna, och andas även genom huden. Insekter andas genom små hål och luftrör.¦Mammals, birds and reptiles breathe with lungs, fish with gills. Amphibians have gills when young and lungs when grown, and breathe through their skin too. Insects breathe through tiny holes and air tubes.¦Млекопитающие, птицы и рептилии дышат лёгкими, рыбы — жабрами. Земноводные в детстве дышат жабрами, потом лёгкими, а ещё кожей. Насекомые — через крошечные отверстия и трубочки.",
        ldTilesSc(3, [
          ldTile(
            "🫁",
            "lungor: däggdjur, fåglar, kräldjur",
            "lungs: mammals, birds, reptiles",
            "лёгкие: звери, птицы, рептилии",
          ),
          ldTile("🐟", "gälar: fiskar", "gills: fish", "жабры: рыбы"),
          ldTile(
            "🐸",
            "gälar, lungor, hud: groddjur",
            "gills, lungs, skin: amphibians",
            "жабры, лёгкие, кожа: земно\u00ADводные",
          ),
        ]),
      ),
      ldStp(
        "De flesta däggdjur föder levande ungar och ger dem mjölk. Fåglar lägger ägg med hårt skal, kräldjur ägg med läderartat skal. Groddjur och fiskar lägger mjuk rom i vatten.¦Most mammals give birth to live young and feed them milk. Birds lay hard-shelled eggs, and reptiles leathery ones. Amphibians and fish lay soft spawn in water.¦Почти все млекопитающие рожают детёнышей и кормят их молоком. У птиц яйца в твёрдой скорлупе, у рептилий — в кожистой. Земноводные и рыбы мечут в воду мягкую икру.",
        ldTilesSc(3, [
          ldTile(":puppy:", "levande ungar + mjölk", "live young + milk", "детёныши + молоко"),
          ldTile("🥚", "hårda ägg: fåglar", "hard eggs: birds", "твёрдые яйца: птицы"),
          ldTile(
            "🐢",
            "läder\u00ADartade ägg: kräldjur",
            "leathery eggs: reptiles",
            "кожистые яйца: рептилии",
          ),
          ldTile(":frogspawn:", "rom i vatten", "spawn in water", "икра в воде"),
        ]),
      ),
      ldStp(
        "Däggdjur och fåglar är jämnvarma: de värms inifrån i alla väder. Kräldjur, groddjur, fiskar och insekter är växelvarma. De blir lika varma som omgivningen, och därför solar många av dem.¦Mammals and birds are warm-blooded: they are warm from inside in any weather. Reptiles, amphibians, fish and insects are cold-blooded. They are as warm as their surroundings, so many of them bask in the sun.¦Млекопитающие и птицы теплокровные: они греются изнутри в любую погоду. Рептилии, земноводные, рыбы и насекомые холоднокровные. Их температура такая же, как вокруг, поэтому многие греются на солнце.",
        ldTilesSc(2, [
          ldTile(
            "🔥",
            "jämnvarma: däggdjur och fåglar",
            "warm-blooded: mammals and birds",
            "теплокровные: млекопитающие и птицы",
          ),
          ldTile("☀️", "växelvarma: de andra", "cold-blooded: the others", "холоднокровные: остальные"),
        ]),
      ),
      ldStp(
        "Det finns undantag! Fladdermusen är ett däggdjur som flyger, och näbbdjuret ett däggdjur som lägger ägg. Pingvinen är en fågel som inte kan flyga. Och valen är ett däggdjur som lever i havet.¦There are exceptions! The bat is a mammal that flies, and the platypus a mammal that lays eggs. The penguin is a bird that cannot fly. And the whale is a mammal that lives in the sea.¦Бывают и исключения! Летучая мышь — млекопитающее, но летает. Утконос — млекопитающее, но откладывает яйца. Пингвин — птица, но не летает. А кит — млекопитающее, которое живёт в море.",
        ldTilesSc(4, [
          ldTile("🦇", "flyger, men är däggdjur", "flies, yet a mammal", "летает, но зверь"),
          ldTile(":platypus:", "näbbdjuret lägger ägg", "the platypus lays eggs", "утконос несёт яйца"),
          ldTile("🐧", "fågel som inte flyger", "a bird that cannot fly", "птица, но не летает"),
          ldTile("🐋", "valen är däggdjur", "the whale is a mammal", "кит тоже зверь"),
        ]),
      ),
      ldStp(
        "Så hittar du gruppen. Hår eller päls? Däggdjur. Fjädrar? Fågel. Torra fjäll? Kräldjur. Fuktig hud? Groddjur. Gälar och fenor? Fisk. Sex ben? Insekt!¦Here is how to find the group. Hair or fur? A mammal. Feathers? A bird. Dry scales? A reptile. Moist skin? An amphibian. Gills and fins? A fish. Six legs? An insect!¦Вот как узнать группу. Шерсть или волосы? Млекопитающее. Перья? Птица. Сухая чешуя? Рептилия. Влажная кожа? Земноводное. Жабры и плавники? Рыба. Шесть ног? Насекомое!",
        ldTilesSc(3, [
          ldTile("🐕", "hår: däggdjur", "hair: mammal", "шерсть: млеко\u00ADпитающее"),
          ldTile("🐦", "fjädrar: fågel", "feathers: bird", "перья: птица"),
          ldTile("🐍", "torra fjäll: kräldjur", "dry scales: reptile", "сухая чешуя: рептилия"),
          ldTile("🐸", "fuktig hud: groddjur", "moist skin: amphibian", "влажная кожа: земно\u00ADводное"),
          ldTile("🐟", "gälar: fisk", "gills: fish", "жабры: рыба"),
          ldTile(":ant:", "sex ben: insekt", "six legs: insect", "шесть ног: насекомое"),
        ]),
      ),
    ],
  }),
)
