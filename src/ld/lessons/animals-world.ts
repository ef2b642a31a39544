/** Where animals live, and those that lived before. */
import { LD_EARTH, ldEmoji, ldStp, ldSub, ldSvgSc, ldSvgText, ldT, ldTile, ldTilesSc } from "../kit.ts"

const depths = () =>
  ldSvgSc(
    `<path d="M0 96V14Q0 0 14 0H346Q360 0 360 14V96Z" fill="#bfe6fb"/>
    <rect y="96" width="360" height="94" fill="#2563b0"/>
    <path d="M0 190H360V270Q360 284 346 284H14Q0 284 0 270Z" fill="#080e24"/>
    ${ldEmoji(50, 74, "🐬", 56)}${ldEmoji(148, 64, ":sea-turtle:", 46)}${ldEmoji(238, 84, "🐠", 46)}
    ${ldEmoji(110, 166, "🦈", 60)}${ldEmoji(246, 172, ":octopus:", 50)}
    ${ldEmoji(60, 262, "🦑", 52)}${ldEmoji(188, 266, ":anglerfish:", 50)}
    ${ldSvgText(352, 22, ldT("ljust", "light", "светло"), 18, "#1b3f7a", "end")}
    ${ldSvgText(352, 118, ldT("skymning", "twilight", "сумерки"), 18, "#e6ebff", "end")}
    ${ldSvgText(352, 212, ldT("mörkt", "dark", "темно"), 18, "#e6ebff", "end")}`,
    360,
    284,
  )

const ASTEROID = ldSvgSc(`${LD_EARTH(180, 150, 48)}<g class="fall">${ldEmoji(172, 70, "☄️", 36)}</g>`)

ldSub(
  "animals",
  "an_habitat",
  "5-9",
  "🌍",
  "Var bor djuren?¦Where animals live¦Где живут животные",
  ["nat_animals", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Platsen där ett djur hör hemma kallas livsmiljö. Där får det mat, skydd och värme. Varje sorts djur har sin egen livsmiljö.¦The place where an animal is at home is called its habitat. It gives the animal food, shelter and warmth. Each kind of animal has its own.¦Место, где живёт животное, называют средой обитания. Там есть еда, укрытие и тепло. У каждого вида она своя.",
        ldTilesSc(3, [
          ldTile(":forest:", "skog", "forest", "лес"),
          ldTile("🌊", "hav", "sea", "море"),
          ldTile("🏜️", "öken", "desert", "пустыня"),
          ldTile(":polar:", "polar\u00ADtrakter", "polar lands", "полярные льды"),
          ldTile(":rainforest:", "regnskog", "rainforest", "джунгли"),
          ldTile(":savanna:", "savann", "savanna", "саванна"),
        ]),
      ),
      ldStp(
        "I skogen bor älgen, räven, ekorren och ugglan. Träden ger dem både mat och gömställen.¦The moose, the fox, the squirrel and the owl live in the forest. The trees give them food and places to hide.¦В лесу живут лось, лиса, белка и сова. Деревья их и кормят, и прячут.",
        ldTilesSc(4, [
          ldTile("🫎", "älg", "moose", "лось"),
          ldTile("🦊", "räv", "fox", "лиса"),
          ldTile("🐿️", "ekorre", "squirrel", "белка"),
          ldTile("🦉", "uggla", "owl", "сова"),
        ]),
      ),
      ldStp(
        "I öknen är dagarna heta och nätterna kalla, och det är ont om vatten. Kamelen klarar sig länge utan att dricka. Många små djur gömmer sig i hålor på dagen.¦In the desert the days are hot, the nights are cold and there is little water. A camel can go a long time without drinking. Many small animals hide in burrows by day.¦В пустыне днём жарко, ночью холодно, а воды очень мало. Верблюд может долго не пить. А мелкие животные днём прячутся в норках.",
        ldTilesSc(3, [
          ldTile("🐪", "kamel", "camel", "верблюд"),
          ldTile("🦂", "skorpion", "scorpion", "скорпион"),
          ldTile("🦎", "ödla", "lizard", "ящерица"),
        ]),
      ),
      ldStp(
        "Isbjörnar bor längst i norr och pingviner långt i söder. De bor i var sin ände av jorden och möts aldrig! Fett och tät päls eller täta fjädrar skyddar dem mot kylan.¦Polar bears live in the far north and penguins in the far south. They are at opposite ends of the Earth, so they never meet! Fat and thick fur or feathers keep out the cold.¦Белые медведи живут на севере, а пингвины — на юге. Это разные концы Земли, так что они никогда не встречаются! От холода их спасают жир и густой мех или перья.",
        ldTilesSc(3, [
          ldTile("🐻‍❄️", "isbjörn, i norr", "polar bear, north", "белый медведь, север"),
          ldTile("🌍", "jorden", "the Earth", "Земля"),
          ldTile("🐧", "pingvin, i söder", "penguin, south", "пингвин, юг"),
        ]),
      ),
      ldStp(
        "Regnskogen är varm och våt, och ingen annanstans finns så många sorters djur. Apor och papegojor lever högt uppe i träden, grodor och jaguarer nere på marken.¦The rainforest is warm and wet, and no other place has so many kinds of animals. Monkeys and parrots live high in the trees, frogs and jaguars down on the ground.¦В джунглях тепло и сыро, и видов животных там больше, чем где-либо ещё. Обезьяны и попугаи живут высоко на деревьях, а лягушки и ягуары — внизу, на земле.",
        ldTilesSc(4, [
          ldTile("🐒", "apa", "monkey", "обезьяна"),
          ldTile("🦜", "papegoja", "parrot", "попугай"),
          ldTile("🐸", "groda", "frog", "лягушка"),
          ldTile("🐆", "jaguar", "jaguar", "ягуар"),
        ]),
      ),
      ldStp(
        "På savannen växer gräs så långt man kan se. Här bor zebror, giraffer, elefanter och lejon. Hjordarna följer regnet, och rovdjuren följer hjordarna.¦On the savanna there is grass as far as you can see. Zebras, giraffes, elephants and lions live here. The herds follow the rains, and the hunters follow the herds.¦В саванне трава тянется до самого горизонта. Здесь живут зебры, жирафы, слоны и львы. Стада идут за дождями, а хищники — за стадами.",
        ldTilesSc(4, [
          ldTile("🦓", "zebra", "zebra", "зебра"),
          ldTile("🦒", "giraff", "giraffe", "жираф"),
          ldTile("🐘", "elefant", "elephant", "слон"),
          ldTile("🦁", "lejon", "lion", "лев"),
        ]),
      ),
      ldStp(
        "Djurets kropp passar platsen där det bor. Det kallas anpassning. Tjock päls är bra i kylan, långa ben på öppna slätter och simfötter i vattnet.¦An animal's body suits the place where it lives. This is called adaptation. Thick fur is good for the cold, long legs for open plains and webbed feet for water.¦Тело животного подходит к месту, где оно живёт. Это называется приспособлением. Густой мех нужен в холоде, длинные ноги — на равнине, а лапы с перепонками — в воде.",
        ldTilesSc(3, [
          ldTile("🐻‍❄️", "tjock päls: kyla", "thick fur: cold", "густой мех: холод"),
          ldTile("🦒", "långa ben: öppen slätt", "long legs: open plain", "длинные ноги: равнина"),
          ldTile("🦆", "simfötter: vatten", "webbed feet: water", "перепонки: вода"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "animals",
  "an_ocean",
  "5-10",
  "🐙",
  "Havets djur¦Animals of the sea¦Морские животные",
  ["nat_animals", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Havet täcker ungefär sju tiondelar av jordens yta, och där lever otroligt många djur. På det djupaste stället är det över 10 kilometer ner till botten!¦The sea covers about seven tenths of the Earth's surface, and it is home to countless animals. At its deepest it is over 10 kilometres to the bottom!¦Океан покрывает около семи десятых поверхности Земли, и в нём живёт великое множество животных. В самом глубоком месте до дна больше 10 километров!",
        ldTilesSc(3, [
          ldTile("🌊", "7 av 10 delar", "7 parts out of 10", "7 частей из 10"),
          ldTile("🐋", "många djur", "many animals", "много животных"),
          ldTile("⬇️", "över 10 km djupt", "over 10 km deep", "глубже 10 км"),
        ]),
      ),
      ldStp(
        "De flesta fiskar, sköldpaddor och delfiner lever högst upp, dit solen når. Längre ner blir det mörkare och kallare, och vattnet trycker allt hårdare.¦Most fish, turtles and dolphins live at the top, where the sunlight reaches. Further down it gets darker and colder, and the water presses harder and harder.¦Большинство рыб, черепах и дельфинов живёт наверху, куда достаёт солнце. Чем глубже, тем темнее и холоднее и тем сильнее давит вода.",
        depths(),
      ),
      ldStp(
        "Valar och delfiner är inte fiskar, utan däggdjur. De andas med lungor och ger sina ungar mjölk. Blåvalen är nästan 30 meter lång, det största djur som någonsin har funnits.¦Whales and dolphins are not fish, but mammals. They breathe with lungs and give their young milk. The blue whale is nearly 30 metres long, the largest animal that has ever lived.¦Киты и дельфины не рыбы, а млекопитающие. Они дышат лёгкими и кормят детёнышей молоком. Синий кит длиной почти 30 метров — самое большое животное всех времён.",
        ldTilesSc(3, [
          ldTile("🐋", "blåval", "blue whale", "синий кит"),
          ldTile("🐬", "delfin", "dolphin", "дельфин"),
          ldTile("🫁", "andas luft", "breathes air", "дышит воздухом"),
        ]),
      ),
      ldStp(
        "Bläckfisken har åtta armar, tre hjärtan och blått blod. Den är riktigt smart! Den kan byta färg och klämma sig igenom pyttesmå springor.¦The octopus has eight arms, three hearts and blue blood. It is very clever! It can change colour and squeeze through tiny gaps.¦У осьминога восемь щупалец, три сердца и голубая кровь. Он очень умный! Он умеет менять цвет и протискиваться в крошечные щели.",
        ldTilesSc(3, [
          ldTile(":octopus:", "8 armar", "8 arms", "8 щупалец"),
          ldTile("❤️❤️❤️", "3 hjärtan", "3 hearts", "3 сердца"),
          ldTile("🎨", "byter färg", "changes colour", "меняет цвет"),
        ]),
      ),
      ldStp(
        "Maneten består mest av vatten och har ingen hjärna. Hajar har funnits i över 400 miljoner år. De fanns till och med före träden!¦A jellyfish is mostly water and has no brain. Sharks have been around for over 400 million years. They were here even before the trees!¦Медуза почти вся состоит из воды, и у неё нет мозга. А акулы живут на Земле больше 400 миллионов лет. Они появились даже раньше деревьев!",
        ldTilesSc(3, [
          ldTile("🪼", "manet", "jellyfish", "медуза"),
          ldTile("🦈", "haj, urgammal", "shark, ancient", "древняя акула"),
          ldTile("🌳", "träden kom senare", "trees came later", "деревья моложе"),
        ]),
      ),
      ldStp(
        "Korallrev byggs av pyttesmå djur som heter polyper. Reven är bara en mycket liten del av havet. Ändå bor ungefär en fjärdedel av havets alla djurarter där!¦Coral reefs are built by tiny animals called polyps. The reefs are only a very small part of the sea. Yet about a quarter of all kinds of sea animals live there!¦Коралловые рифы строят крошечные животные — полипы. Рифы занимают совсем малую часть океана. Но там живёт примерно четверть всех видов морских животных!",
        ldTilesSc(3, [
          ldTile("🪸", "korall", "coral", "коралл"),
          ldTile("🐠", "revfisk", "reef fish", "рифовая рыбка"),
          ldTile(":sea-turtle:", "sköldpadda", "turtle", "черепаха"),
        ]),
      ),
      ldStp(
        "I djuphavet gör många djur sitt eget ljus. Djuphavsmarulken har en egen liten lampa! Plast och skräp skadar havets djur, så vi måste ta hand om havet.¦In the deep sea many animals make their own light. The anglerfish has its own little lamp! Plastic and litter harm sea animals, so we must take care of the sea.¦На большой глубине многие животные светятся сами. У рыбы-удильщика есть свой фонарик! Пластик и мусор вредят морским жителям, поэтому море нужно беречь.",
        ldTilesSc(3, [
          ldTile("💡", "egen lampa", "its own lamp", "свой фонарик"),
          ldTile(":anglerfish:", "marulk", "anglerfish", "удильщик"),
          ldTile("♻️", "rädda havet", "save the sea", "береги море"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "animals",
  "an_sweden",
  "5-10",
  "🫎",
  "Djur i Sverige¦Animals in Sweden¦Животные Швеции",
  ["nat_animals", 2],
  () => ({
    V: {},
    steps: [
      ldStp(
        "I Sverige finns många vilda djur, både små och stora. Störst på land är älgen. Den bor i skogen och kan väga ungefär 500 kilo.¦Sweden has many wild animals, both small and large. The largest on land is the moose. It lives in the forest and can weigh up to about 500 kilograms.¦В Швеции много диких животных, маленьких и больших. Самое крупное на суше — лось. Он живёт в лесу и весит примерно до 500 килограммов.",
        ldTilesSc(3, [
          ldTile("🫎", "älg", "moose", "лось"),
          ldTile("⚖️", "upp till cirka 500 kilo", "up to about 500 kilos", "примерно до 500 кг"),
          ldTile("🌲", "bor i skogen", "lives in the forest", "живёт в лесу"),
        ]),
      ),
      ldStp(
        "Sveriges fyra stora rovdjur är björn, varg, järv och lodjur. De är skygga, så man ser dem sällan. Högt ovanför flyger kungsörnen, en stor rovfågel.¦Sweden's four large predators are the bear, the wolf, the wolverine and the lynx. They are shy, so people rarely see them. High above flies the golden eagle, a big bird of prey.¦В Швеции четыре крупных хищника: медведь, волк, росомаха и рысь. Они пугливы, и увидеть их удаётся редко. А в небе парит беркут, большая хищная птица.",
        ldTilesSc(5, [
          ldTile("🐻", "björn", "bear", "медведь"),
          ldTile("🐺", "varg", "wolf", "волк"),
          ldTile(":wolverine:", "järv", "wolverine", "росомаха"),
          ldTile(":lynx:", "lodjur", "lynx", "рысь"),
          ldTile(":golden-eagle:", "kungsörn", "golden eagle", "беркут"),
        ]),
      ),
      ldStp(
        "Nära hemmet kan du se rådjur, hare, räv, ekorre, igelkott och fladdermus. Bävern gnager av träd och bygger dammar av dem.¦Near your home you may see a roe deer, a hare, a fox, a squirrel, a hedgehog or a bat. The beaver gnaws down trees and builds dams with them.¦Рядом с домом можно встретить косулю, зайца, лису, белку, ежа и летучую мышь. А бобр подгрызает деревья и строит из них плотины.",
        ldTilesSc(3, [
          ldTile("🦌", "rådjur", "roe deer", "косуля"),
          ldTile("🐇", "hare", "hare", "заяц"),
          ldTile("🦔", "igelkott", "hedgehog", "ёж"),
          ldTile("🐿️", "ekorre", "squirrel", "белка"),
          ldTile("🦫", "bäver", "beaver", "бобр"),
          ldTile("🦇", "fladdermus", "bat", "летучая мышь"),
        ]),
      ),
      ldStp(
        "Här finns fåglar som tjäder, havsörn, sångsvan, uggla och trana. Många fåglar flyger söderut på hösten. Huggormen är Sveriges enda giftiga orm, och den är skygg.¦The birds here include the capercaillie, the white-tailed eagle, the whooper swan, the owl and the crane. Many birds fly south in autumn. The adder is Sweden's only venomous snake, and it is shy.¦Здесь живут глухарь, орлан-белохвост, лебедь-кликун, сова и журавль. Осенью многие птицы улетают на юг. Гадюка — единственная ядовитая змея в Швеции, и она сама боится людей.",
        ldTilesSc(3, [
          ldTile(":capercaillie:", "tjäder", "caper\u00ADcaillie", "глухарь"),
          ldTile("🦢", "svan", "swan", "лебедь"),
          ldTile(":adder:", "huggorm", "adder", "гадюка"),
        ]),
      ),
      ldStp(
        "I sjöar och hav simmar gädda, abborre, torsk och lax. Laxen vänder hem till ån där den föddes för att lägga sin rom. På fjället bor fjällräven, som har varit nära att försvinna.¦Pike, perch, cod and salmon swim in the lakes and the sea. The salmon returns to its home stream to lay its eggs. In the mountains lives the Arctic fox, which has come close to disappearing.¦В озёрах и море плавают щука, окунь, треска и лосось. Лосось возвращается в родную речку, чтобы отложить икру. А в горах живёт песец, который здесь едва не исчез.",
        ldTilesSc(3, [
          ldTile(":perch-pike:", "gädda och abborre", "pike and perch", "щука и окунь"),
          ldTile(":salmon:", "lax", "salmon", "лосось"),
          ldTile(":arctic-fox:", "fjällräv", "Arctic fox", "песец"),
        ]),
      ),
      ldStp(
        "Allemansrätten betyder att alla får vara ute i naturen, men vi måste visa hänsyn. Håll avstånd till djuren och skräpa inte ner. Ha hunden i koppel från 1\u00A0mars till 20\u00A0augusti, när ungarna är små.¦The right of public access lets everyone in Sweden roam in nature, but we must take care. Keep your distance from animals and leave no litter. Keep dogs on a lead from 1\u00A0March to 20\u00A0August, when the young are small.¦В Швеции у каждого есть право гулять на природе, но её нужно беречь. Не подходи близко к животным и не мусори. С\u00A01\u00A0марта по 20\u00A0августа, пока детёныши маленькие, держи собаку на поводке.",
        ldTilesSc(3, [
          ldTile("🥾", "ute i naturen", "out in nature", "на природе"),
          ldTile("🗑️", "inget skräp", "no rubbish", "без мусора"),
          ldTile("🐕", "hund i koppel", "dog on a lead", "собака на поводке"),
        ]),
      ),
    ],
  }),
)

ldSub("animals", "an_dino", "5-10", ":trex:", "Dinosaurier¦Dinosaurs¦Динозавры", ["nat_animals", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Dinosaurierna levde långt innan det fanns några människor. De härskade på jorden i över 150 miljoner år!¦The dinosaurs lived long before there were any people. They ruled the Earth for over 150 million years!¦Динозавры жили задолго до людей. Они были хозяевами Земли больше 150 миллионов лет!",
      ldTilesSc(3, [
        ldTile(":bronto:", "dino\u00ADsaurier", "dinosaurs", "динозавры"),
        ldTile("⏳", "över 150 miljoner år", "over 150 million years", "больше 150 миллионов лет"),
        ldTile("🧒", "människan kom långt senare", "people came much later", "люди — намного позже"),
      ]),
    ),
    ldStp(
      "Det fanns många sorter. Tyrannosaurus rex var en jägare, ungefär 12 meter lång och med jättestora tänder. Triceratops hade tre horn och åt växter.¦There were many kinds. Tyrannosaurus rex was a hunter, about 12 metres long, with huge teeth. Triceratops had three horns and ate plants.¦Динозавры были очень разные. Тираннозавр рекс был охотником: около 12 метров в длину и с огромными зубами. А у трицератопса было три рога, и ел он растения.",
      ldTilesSc(3, [
        ldTile(":trex:", "T. rex, köttätare", "T. rex, meat eater", "тиранно\u00ADзавр, хищник"),
        ldTile(
          ":bronto:",
          "långhalsar, växtätare",
          "long-necks, plant eaters",
          "длинно\u00ADшеие, травоядные",
        ),
        ldTile(
          ":trike:",
          "tri\u00ADceratops, tre horn",
          "tri\u00ADceratops, three horns",
          "три\u00ADцератопс, три рога",
        ),
      ]),
    ),
    ldStp(
      "Störst var växtätarna med lång hals. De kunde bli över 30 meter, längre än en tennisbana. De vägde lika mycket som flera elefanter!¦The biggest were the plant eaters with long necks. They could be over 30 metres long, longer than a tennis court. They weighed as much as several elephants!¦Самыми большими были травоядные с длинной шеей. Они бывали длиннее 30 метров — больше теннисного корта. А весили как несколько слонов!",
      ldTilesSc(3, [
        ldTile(":bronto:", "över 30 meter", "over 30 metres", "больше 30 метров"),
        ldTile("🎾", "längre än en tennisbana", "longer than a tennis court", "длиннее теннисного корта"),
        ldTile("🐘", "tyngre än elefanter", "heavier than elephants", "тяжелее слонов"),
      ]),
    ),
    ldStp(
      "Dinosaurierna lade ägg. Man har hittat fossil av både ägg och ungar. En del små dinosaurier hade fjädrar!¦Dinosaurs laid eggs. People have found fossils of both eggs and babies. Some small dinosaurs had feathers!¦Динозавры откладывали яйца. Учёные находят окаменелости и яиц, и детёнышей. А у некоторых маленьких динозавров были перья!",
      ldTilesSc(3, [
        ldTile("🥚", "ägg", "eggs", "яйца"),
        ldTile(":fossil:", "fossil", "fossils", "окамене\u00ADлости"),
        ldTile("🪶", "fjädrar", "feathers", "перья"),
      ]),
    ),
    ldStp(
      "För ungefär 66 miljoner år sedan slog en asteroid, en jättesten från rymden, ner på jorden. Det blev mörkt och kallt, och växterna dog. Då försvann de flesta dinosaurierna.¦About 66 million years ago an asteroid, a giant rock from space, hit the Earth. It grew dark and cold, and the plants died. Most of the dinosaurs died out.¦Около 66 миллионов лет назад на Землю упал астероид, огромный камень из космоса. Стало темно и холодно, растения погибли. И почти все динозавры вымерли.",
      ASTEROID,
    ),
    ldStp(
      "Men några dinosaurier klarade sig: fåglarna! Kycklingen på middagsbordet är alltså släkt med Tyrannosaurus rex.¦But some dinosaurs survived: the birds! So the chicken on the dinner table is a relative of Tyrannosaurus rex.¦Но некоторые динозавры выжили. Это птицы! Так что курица, которую готовят на обед, — родственница тираннозавра.",
      ldTilesSc(3, [
        ldTile(":trex:", "dino\u00ADsaurier", "dinosaurs", "динозавры"),
        ldTile("➡️", "blev", "became", "стали"),
        ldTile("🐔", "fåglar", "birds", "птицами", "hl"),
      ]),
    ),
    ldStp(
      "Forskare letar efter fossil, skelett som har blivit till sten. De mäter, jämför och pusslar ihop benen. Vi vet mycket om dinosaurierna, men inte allt!¦Scientists hunt for fossils, skeletons that have turned to stone. They measure the bones, compare them and piece them together. We know a lot about dinosaurs, but not everything!¦Учёные ищут окаменелости — скелеты, которые превратились в камень. Кости измеряют, сравнивают и собирают вместе. Мы знаем о динозаврах много, но ещё не всё!",
      ldTilesSc(3, [
        ldTile(":fossil:", "fossil", "fossil", "окамене\u00ADлость"),
        ldTile("🔍", "forskare undersöker", "scientists study", "учёные изучают"),
        ldTile("🏛️", "museum", "museum", "музей"),
      ]),
    ),
  ],
}))

ldSub(
  "animals",
  "an_extinct",
  "6-11",
  "🦤",
  "Utdöda och hotade djur¦Extinct and endangered animals¦Вымершие и редкие животные",
  ["nat_animals", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "När det sista djuret av en art dör är arten utdöd. Den kommer aldrig tillbaka. Arter har alltid dött ut på jorden, men nu går det mycket fortare på grund av människan.¦When the last animal of a species dies, the species is extinct. It never comes back. This has always happened on Earth, but now it happens much faster because of people.¦Когда умирает последнее животное своего вида, вид вымирает. Он уже никогда не вернётся. На Земле так было всегда, но теперь из-за людей это происходит гораздо быстрее.",
        ldTilesSc(3, [
          ldTile("🌍", "förr: långsamt", "before: slowly", "раньше: медленно"),
          ldTile("⚡", "nu: mycket fortare", "now: much faster", "теперь: гораздо быстрее"),
          ldTile("🧑", "på grund av människan", "because of people", "из-за людей"),
        ]),
      ),
      ldStp(
        "Dronten var en fågel på ön Mauritius, och den kunde inte flyga. Människor tog med sig hundar, grisar och råttor som åt upp dess ägg. För ungefär 350 år sedan var den borta.¦The dodo was a bird on the island of Mauritius, and it could not fly. People brought dogs, pigs and rats that ate its eggs. About 350 years ago it was gone.¦Птица додо жила на острове Маврикий и не умела летать. Люди привезли туда собак, свиней и крыс, и те поедали её яйца. Около 350 лет назад додо исчезли.",
        ldTilesSc(3, [
          ldTile("🦤", "dront", "dodo", "додо"),
          ldTile("🏝️", "ön Mauritius", "island of Mauritius", "остров Маврикий"),
          ldTile("🐀", "råttor åt äggen", "rats ate the eggs", "крысы съели яйца"),
        ]),
      ),
      ldStp(
        "Mammuten var elefantens ulliga släkting och levde under istiden. De sista mammutarna dog för ungefär 4 000 år sedan, på en ö långt i norr.¦The mammoth was a woolly relative of the elephant that lived in the ice age. The last mammoths died about 4 000 years ago, on an island in the far north.¦Мамонт — мохнатый родственник слона. Он жил в ледниковый период. Последние мамонты вымерли около 4 000 лет назад на далёком северном острове.",
        ldTilesSc(3, [
          ldTile("🦣", "mammut", "mammoth", "мамонт"),
          ldTile("🧊", "istiden", "the ice age", "ледниковый период"),
          ldTile("🐘", "släkt med elefanten", "related to the elephant", "родня слону"),
        ]),
      ),
      ldStp(
        "Hotade djur är så få att de kan dö ut. Tigern, gorillan, havssköldpaddan och noshörningen är hotade. Det finns bara några tusen vilda tigrar kvar.¦Endangered animals are so few that they could die out. The tiger, the gorilla, the sea turtle and the rhinoceros are endangered. There are only a few thousand wild tigers left.¦Некоторых животных так мало, что они могут исчезнуть. Под угрозой тигр, горилла, морская черепаха и носорог. Диких тигров осталось всего несколько тысяч.",
        ldTilesSc(4, [
          ldTile("🐅", "tiger", "tiger", "тигр"),
          ldTile("🦍", "gorilla", "gorilla", "горилла"),
          ldTile(":sea-turtle:", "havs\u00ADsköldpadda", "sea turtle", "морская черепаха"),
          ldTile("🦏", "noshörning", "rhinoceros", "носорог"),
        ]),
      ),
      ldStp(
        "Varför försvinner djur? De förlorar sina hem när skog huggs ner och mark bebyggs. De jagas för hårt eller förgiftas, och klimatet ändras. Djur som flyttas till fel plats gör också skada.¦Why do animals disappear? They lose their homes when forests are felled and land is built on. They are hunted too much or poisoned, and the climate is changing. Animals moved to the wrong place do harm too.¦Почему животные исчезают? Они теряют дом, когда леса вырубают, а землю застраивают. Их губят чрезмерная охота, яды и перемены климата. Вредят и животные, завезённые в чужие края.",
        ldTilesSc(4, [
          ldTile("🪓", "skogar försvinner", "forests vanish", "леса исчезают"),
          ldTile("🏹", "jakt", "hunting", "охота"),
          ldTile("☠️", "gift", "poison", "яды"),
          ldTile("🌡️", "klimatet", "the climate", "климат"),
        ]),
      ),
      ldStp(
        "Men det finns hopp! Havsörnar och vissa valar skyddas av lagen, och jakt och vissa gifter har förbjudits. Nu har de blivit fler igen. Naturreservat, skonsamt jordbruk och människor som bryr sig hjälper också.¦But there is hope! Sea eagles and some whales are protected by law, and hunting and certain poisons have been banned. Now there are more of them again. Nature reserves, gentle farming and people who care help too.¦Но надежда есть! Орланов и некоторых китов защитили законом, запретили охоту и опасные яды. И их снова стало больше. Помогают и заповедники, и бережное земледелие, и люди, которым не всё равно.",
        ldTilesSc(3, [
          ldTile(":sea-eagle:", "fler havsörnar", "more sea eagles", "орланов больше"),
          ldTile("🐋", "fler av vissa valar", "more of some whales", "некоторых китов больше"),
          ldTile("🌳", "natur\u00ADreservat", "nature reserves", "запо\u00ADведники"),
        ]),
      ),
    ],
  }),
)
