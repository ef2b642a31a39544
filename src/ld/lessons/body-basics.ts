/** The heart, the senses, the skeleton, breathing and the way of the food. */
import {
  LD_HEART_PATH,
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

const HEART = ldSvgSc(
  `<path class="beat" d="${LD_HEART_PATH}" fill="#e5484d" stroke="#ffc2cc" stroke-width="3" stroke-linejoin="round"/>`,
)

const PUMP = ldSvgSc(
  `<path class="flow" d="M130 130V64M130 130H64M130 130H196M130 130V196" stroke="#ff6b6b" stroke-width="6"/>
  <g transform="translate(130 130) scale(0.45) translate(-180 -108)"><path class="beat" d="${LD_HEART_PATH}" fill="#e5484d"/></g>
  ${ldEmoji(130, 52, "🧠", 50)}${ldEmoji(32, 147, "🤚", 50)}${ldEmoji(228, 147, "🤚", 50)}
  ${ldEmoji(130, 246, "🦶", 50)}`,
  260,
  260,
)

const lung = (x: number) =>
  `<ellipse class="beat" cx="${x}" cy="124" rx="46" ry="62" fill="#f19cb0" stroke="#ffd6df" stroke-width="3"/>`

const LUNGS = `${lung(128)}${lung(232)}
  <g fill="none" stroke="#cfd8ff" stroke-linecap="round" stroke-linejoin="round">
    <path d="M124 104L142 116L118 132M142 116L134 152M236 104L218 116L242 132M218 116L226 152" stroke-width="5"/>
    <path d="M142 116L180 90L218 116" stroke-width="10"/>
    <path d="M180 22V90" stroke-width="16"/>
  </g>`

const diaphragm = () =>
  ldSvgSc(`<g transform="translate(180 -4) scale(0.78) translate(-180 0)">${LUNGS}</g>
    <path d="M90 168Q180 128 270 168" fill="none" stroke="#ffd45e" stroke-width="8" stroke-linecap="round"/>
    ${ldSvgText(180, 188, ldT("mellangärdet", "the diaphragm", "диафрагма"), 14, "#ffd45e")}`)

ldSub("body", "body_heart", "5-9", "❤️", "Hjärtat¦The heart¦Сердце", ["nat_body", 2], () => ({
  V: {},
  steps: [
    ldStp(
      "Det här är hjärtat. Det sitter inne i bröstet, lite till vänster.¦This is your heart. It is inside your chest, a little to the left.¦Это сердце. Оно находится у тебя в груди, немного слева.",
      HEART,
    ),
    ldStp(
      "Hjärtat är en stark muskel. Det är ungefär lika stort som din knutna näve.¦Your heart is a strong muscle. It is about as big as your fist.¦Сердце — это сильная мышца. Оно размером примерно с твой кулак.",
      ldTilesSc(2, [
        ldTile("✊", "din näve", "your fist", "твой кулак"),
        ldTile("❤️", "hjärtat", "the heart", "сердце", "hl"),
      ]),
    ),
    ldStp(
      "Lägg handen på bröstet och var alldeles stilla. Känner du hur det dunkar? Det är ditt hjärta som slår!¦Put your hand on your chest and keep very still. Can you feel the thump? That is your heart beating!¦Положи руку на грудь и замри. Чувствуешь, как там стучит? Это бьётся твоё сердце!",
      HEART,
      "dunk – dunk¦thump – thump¦тук — тук",
    ),
    ldStp(
      "Hjärtat pumpar runt blodet i hela kroppen. Blodet tar med sig syre och mat överallt, från huvudet ner till tårna.¦Your heart pumps blood through your whole body. The blood brings oxygen and food everywhere, from your head to your toes.¦Сердце гонит кровь по всему телу. Кровь разносит кислород и питание повсюду, от макушки до пяток.",
      PUMP,
    ),
    ldStp(
      "Ett barns hjärta slår ungefär 80–100 gånger i minuten. Det blir mer än 100\u00A0000 slag på ett dygn! Det slår fortare när du springer och långsammare när du sover.¦A child's heart beats about 80 to 100 times a minute. That makes more than 100\u00A0000 beats a day! It beats faster when you run and slower when you sleep.¦Сердце ребёнка делает примерно 80–100 ударов в минуту. Это больше 100\u00A0000 ударов в сутки! Когда ты бежишь, оно бьётся быстрее, а когда спишь — медленнее.",
      ldTilesSc(2, [
        ldTile("🏃", "fortare när du springer", "faster when you run", "бежишь — быстрее"),
        ldTile("😴", "långsammare när du sover", "slower when you sleep", "спишь — медленнее"),
      ]),
    ),
    ldStp(
      "Hjärtat blir starkare när du rör på dig. Så spring, hoppa och lek varje dag!¦Your heart gets stronger when you move. So run, jump and play every day!¦Когда ты двигаешься, сердце становится сильнее. Так что бегай, прыгай и играй каждый день!",
      ldTilesSc(3, [
        ldTile("🏃", "spring", "run", "бегай"),
        ldTile(":skipping:", "hoppa", "jump", "прыгай"),
        ldTile("⚽", "lek", "play", "играй"),
      ]),
    ),
  ],
}))

ldSub(
  "body",
  "body_senses",
  "4-8",
  "👀",
  "De fem sinnena¦The five senses¦Пять чувств",
  ["nat_body", 1],
  () => {
    const senses = [
      ldTile("👀", "se", "see", "зрение"),
      ldTile("👂", "höra", "hear", "слух"),
      ldTile("👃", "lukta", "smell", "обоняние"),
      ldTile("👅", "smaka", "taste", "вкус"),
      ldTile("✋", "känna", "touch", "осязание"),
    ]
    const brain = ldTile("🧠", "hjärnan", "the brain", "мозг")
    const sense = (i: number) => ldTilesSc(3, [...ldFocus(senses, i), brain])
    return {
      V: {},
      steps: [
        ldStp(
          "Du har fem sinnen: syn, hörsel, lukt, smak och känsel. De berättar för dig om världen runt omkring.¦You have five senses: sight, hearing, smell, taste and touch. They tell you about the world around you.¦У тебя пять чувств: зрение, слух, обоняние, вкус и осязание. Они рассказывают тебе о мире вокруг.",
          ldTilesSc(3, [...senses, brain]),
        ),
        ldStp(
          "Med ögonen ser du färger, former och ljus. Blunda en liten stund! Märker du skillnaden?¦With your eyes you see colours, shapes and light. Shut your eyes for a moment! Do you notice the difference?¦Глазами ты видишь цвета, формы и свет. Закрой глаза ненадолго! Замечаешь разницу?",
          sense(0),
        ),
        ldStp(
          "Öronen fångar upp ljud: musik, fåglar och din kompis röst. Ljud är pyttesmå skakningar i luften.¦Your ears pick up sounds: music, birds and a friend's voice. Sound is a tiny shaking of the air.¦Уши ловят звуки: музыку, пение птиц, голос друга. Звук — это едва заметное дрожание воздуха.",
          sense(1),
        ),
        ldStp(
          "Med näsan känner du lukter. Den kan också varna dig för fara, till exempel om något brinner.¦You smell things with your nose. It can warn you of danger too, such as when something is burning.¦Носом ты чувствуешь запахи. А ещё он предупреждает об опасности, например если что-то горит.",
          sense(2),
        ),
        ldStp(
          "Tungan känner fem smaker: sött, salt, surt, beskt och umami. Umami smakar matigt, som buljong.¦Your tongue knows five tastes: sweet, salty, sour, bitter and umami. Umami is a savoury taste, like broth.¦Язык различает пять вкусов: сладкий, солёный, кислый, горький и умами. Умами — это сытный вкус, как у бульона.",
          sense(3),
        ),
        ldStp(
          "Huden täcker hela din kropp. Med den känner du om något är varmt eller kallt, mjukt eller hårt.¦Your skin covers your whole body. With it you feel whether something is warm or cold, soft or hard.¦Кожа покрывает всё твоё тело. Она чувствует тёплое и холодное, мягкое и твёрдое.",
          sense(4),
        ),
        ldStp(
          "Alla sinnen skickar sina nyheter till hjärnan. Hjärnan sätter ihop dem, så att du förstår vad som händer.¦All your senses send their news to your brain. The brain puts it together, so you understand what is going on.¦Все чувства посылают свои новости в мозг. Мозг собирает их вместе, и ты понимаешь, что происходит.",
          ldTilesSc(3, ldFocus([...senses, brain], 5)),
        ),
      ],
    }
  },
)

ldSub("body", "body_bones", "5-9", "🦴", "Skelettet¦The skeleton¦Скелет", ["nat_body", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Inne i kroppen har du många hårda ben. Alla benen tillsammans kallas för skelettet.¦There are lots of hard bones inside your body. All of them together are called your skeleton.¦Внутри твоего тела много твёрдых костей. Все вместе они называются скелетом.",
      ldTilesSc(2, [
        ldTile("🦴", "ben", "bones", "кости"),
        ldTile(":skeleton:", "skelett", "skeleton", "скелет", "hl"),
      ]),
    ),
    ldStp(
      "En vuxen har 206 ben i kroppen. En nyfödd bebis har ungefär 300! Många av dem växer ihop när barnet blir större.¦A grown-up has 206 bones. A newborn baby has about 300! Many of them grow together as the child gets bigger.¦У взрослого 206 костей. А у новорождённого их примерно 300! Пока малыш растёт, многие из них срастаются.",
      ldTilesSc(2, [
        ldTile("👶", "bebis: ungefär\u00A0300", "baby: about\u00A0300", "малыш: примерно\u00A0300"),
        ldTile("🧑", "vuxen: 206", "grown-up: 206", "взрослый: 206"),
      ]),
      "300 → 206",
    ),
    ldStp(
      "Skelettet skyddar dig. Skallen skyddar hjärnan, och revbenen är som en bur runt hjärtat och lungorna.¦Your skeleton protects you. The skull guards your brain, and the ribs make a cage around your heart and lungs.¦Скелет тебя защищает. Череп бережёт мозг, а рёбра, как клетка, окружают сердце и лёгкие.",
      ldTilesSc(3, [
        ldTile(":head-brain:", "skallen: hjärnan", "skull: brain", "череп: мозг"),
        ldTile(":ribs-heart:", "revbenen: hjärtat", "ribs: heart", "рёбра: сердце"),
        ldTile(":ribs-lungs:", "revbenen: lungorna", "ribs: lungs", "рёбра: лёгкие"),
      ]),
    ),
    ldStp(
      "Skelettets ben kan inte röra sig själva. Det är musklerna som drar i dem. Där två ben möts sitter en led, som i knät och armbågen.¦Bones cannot move by themselves. Muscles pull them. Where bones meet there are joints, like your knees and elbows.¦Сами кости двигаться не умеют. Их тянут мышцы. А там, где кости соединяются, есть суставы, например колени и локти.",
      ldTilesSc(3, [
        ldTile("💪", "muskler", "muscles", "мышцы"),
        ldTile("🦴", "ben", "bones", "кости"),
        ldTile(":joint:", "leder", "joints", "суставы"),
      ]),
    ),
    ldStp(
      "Kroppens längsta ben sitter i låret. Det minsta sitter inne i örat. Det är mindre än ett riskorn!¦Your longest bone is in your thigh. The smallest is inside your ear. It is smaller than a grain of rice!¦Самая длинная кость находится в бедре. А самая маленькая спрятана в ухе. Она меньше рисового зёрнышка!",
      ldTilesSc(2, [
        ldTile("🦵", "längst: i\u00A0låret", "longest: thigh", "самая длинная: в\u00A0бедре"),
        ldTile("👂", "minst: i\u00A0örat", "smallest: ear", "самая маленькая: в\u00A0ухе"),
      ]),
    ),
    ldStp(
      "Skelettet lever! Om ett ben går av kan det läka ihop igen. Mjölk, bra mat och rörelse gör skelettet starkt.¦Bones are alive! If one breaks, it can mend again. Milk, good food and moving about make your bones strong.¦Кости живые! Если кость сломается, она может снова срастись. Молоко, полезная еда и движение делают кости крепкими.",
      ldTilesSc(3, [
        ldTile("🥛", "mjölk", "milk", "молоко"),
        ldTile("🥦", "grönsaker", "vegetables", "овощи"),
        ldTile("🏃", "rörelse", "moving", "движение"),
      ]),
    ),
  ],
}))

ldSub("body", "body_breath", "5-9", "🫁", "Andningen¦Breathing¦Дыхание", ["nat_body", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Du andas hela tiden, även när du sover. Med varje andetag kommer det in luft i kroppen.¦You breathe all the time, even when you are asleep. Every breath brings air into your body.¦Ты дышишь всё время, даже во сне. С каждым вдохом в твоё тело попадает воздух.",
      ldSvgSc(LUNGS),
    ),
    ldStp(
      "Luften kommer in genom näsan eller munnen. Sedan åker den ner genom halsen till dina två lungor.¦The air comes in through your nose or mouth. Then it goes down your throat and into your two lungs.¦Воздух входит через нос или рот. Потом он спускается по горлу и попадает в два твоих лёгких.",
      ldTilesSc(4, [
        ldTile("👃", "näsa", "nose", "нос"),
        ldTile("👄", "mun", "mouth", "рот"),
        ldTile("🫁", "lungor", "lungs", "лёгкие", "hl"),
        ldTile("🧍", "du", "you", "ты"),
      ]),
    ),
    ldStp(
      "I luften finns syre. Från lungorna går syret över till blodet, som bär ut det i hela kroppen.¦There is oxygen in the air. It passes from your lungs into your blood, which carries it through your whole body.¦В воздухе есть кислород. Из лёгких он переходит в кровь, а кровь разносит его по всему телу.",
      ldTilesSc(3, [
        ldTile("🫁", "lungor", "lungs", "лёгкие"),
        ldTile("🩸", "blod", "blood", "кровь", "hl"),
        ldTile("💪", "hela kroppen", "the whole body", "всё тело"),
      ]),
    ),
    ldStp(
      "När du andas ut blir kroppen av med en gas som heter koldioxid. Lite fukt följer också med. Andas på en kall spegel, så blir den immig!¦When you breathe out, a gas called carbon dioxide leaves your body. A little moisture comes out too. Breathe on a cold mirror and watch it fog up!¦Когда ты выдыхаешь, из тела выходит углекислый газ. А с ним — немного влаги. Подыши на холодное зеркало, и оно запотеет!",
      ldTilesSc(2, [
        ldTile("🌬️", "andas ut", "breathing out", "выдох"),
        ldTile("🪞", "immig spegel", "foggy mirror", "зеркало запотело"),
      ]),
    ),
    ldStp(
      "Under lungorna sitter en stor muskel som heter mellangärdet. När den drar sig neråt fylls lungorna med luft. Lägg handen på magen och ta ett djupt andetag!¦Under your lungs is a big muscle called the diaphragm. When it pulls down, your lungs fill with air. Put a hand on your tummy and take a deep breath!¦Под лёгкими есть большая мышца — диафрагма. Когда она опускается, лёгкие наполняются воздухом. Положи руку на живот и глубоко вдохни!",
      diaphragm(),
    ),
    ldStp(
      "Du tar ungefär 20\u00A0000 andetag varje dygn. Du kan inte hålla andan länge, för kroppen behöver nytt syre hela tiden.¦You take about 20\u00A0000 breaths every day. You cannot hold your breath for long, because your body needs fresh oxygen all the time.¦За сутки ты делаешь примерно 20\u00A0000 вдохов. Надолго задержать дыхание не получится: телу всё время нужен свежий кислород.",
      ldTilesSc(1, [
        ldTile(
          "🌬️",
          "ungefär 20\u00A0000 andetag varje dygn",
          "about 20\u00A0000 breaths every day",
          "примерно 20\u00A0000 вдохов в сутки",
        ),
      ]),
    ),
  ],
}))

ldSub(
  "body",
  "body_food",
  "5-9",
  "🍎",
  "Vad händer med maten?¦What happens to food?¦Что происходит с едой?",
  ["nat_body", 4],
  () => {
    const stations = [
      ldTile("👄", "mun", "mouth", "рот"),
      ldTile(":gullet:", "matstrupe", "food pipe", "пищевод"),
      ldTile(":stomach:", "magsäck", "stomach", "желудок"),
      ldTile(":guts:", "tarmar", "intestines", "кишечник"),
      ldTile("🚽", "toalett", "toilet", "туалет"),
    ]
    const station = (i: number) => ldTilesSc(3, ldFocus(stations, i))
    return {
      V: {},
      steps: [
        ldStp(
          "Maten du äter gör en lång resa genom kroppen. Kom, så följer vi med en äppelbit!¦The food you eat makes a long journey through your body. Let's follow a bite of apple!¦Всё, что ты ешь, отправляется в долгое путешествие по твоему телу. Давай проследим за кусочком яблока!",
          ldTilesSc(3, [
            ldTile("🍎", "äpple", "apple", "яблоко"),
            ldTile("➡️", "", "", ""),
            ldTile("🧍", "din kropp", "your body", "твоё тело"),
          ]),
        ),
        ldStp(
          "Resan börjar i munnen. Tänderna tuggar maten i små bitar, och saliven gör den mjuk.¦The journey starts in your mouth. Your teeth chew the food into small bits, and saliva makes it soft.¦Путешествие начинается во рту. Зубы разжёвывают еду на мелкие кусочки, а слюна делает её мягкой.",
          station(0),
        ),
        ldStp(
          "När du sväljer glider maten ner genom matstrupen. Muskler knuffar den framåt, så det fungerar till och med upp och ner!¦When you swallow, the food slides down your food pipe. Muscles push it along, so it even works upside down!¦Ты глотаешь, и еда скользит вниз по пищеводу. Её проталкивают мышцы, поэтому это работает даже вверх ногами!",
          station(1),
        ),
        ldStp(
          "I magsäcken finns en sur saft som gör maten till en gröt. Magsäcken är ungefär lika stor som din knutna näve.¦In your stomach a sour juice turns the food into mush. Your stomach is about as big as your fist.¦В желудке кислый сок превращает еду в кашицу. Желудок размером примерно с твой кулак.",
          station(2),
        ),
        ldStp(
          "Tunntarmen är ungefär 6 meter lång och ligger hopringlad i magen. Den suger upp näringen ur maten till blodet. Blodet tar den sedan vidare ut i kroppen.¦The small intestine is about 6 metres long and lies coiled up in your belly. It draws the nourishment from the food into your blood. The blood takes it on through your body.¦Тонкая кишка длиной примерно 6 метров уложена в животе петлями. Она всасывает питательные вещества из еды в кровь. А кровь несёт их дальше по всему телу.",
          station(3),
          "≈ 6 m¦≈ 6 m¦≈ 6 м",
        ),
        ldStp(
          "Det som kroppen inte kan använda kommer ut som bajs. Hela resan brukar ta en till två dagar.¦What your body cannot use comes out as poo. The whole journey usually takes one to two days.¦То, что телу не пригодилось, выходит наружу — это какашки. Всё путешествие обычно занимает один-два дня.",
          station(4),
        ),
        ldStp(
          "Det är viktigt att dricka vatten också. Mer än hälften av din kropp är vatten!¦Drinking water matters too. More than half of your body is water!¦Пить воду тоже очень важно. Твоё тело больше чем наполовину состоит из воды!",
          ldTilesSc(3, [
            ldTile("💧", "vatten", "water", "вода", "hl"),
            ldTile("🥛", "mjölk", "milk", "молоко"),
            ldTile("🍎", "frukt", "fruit", "фрукты"),
          ]),
        ),
      ],
    }
  },
)
