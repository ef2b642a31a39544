import { TK_FACES } from "../tk/rules.ts"

/** What the nine boxes hold. Every text has its Swedish, English and Russian parts, parted by "¦". */

export interface Piece {
  n: number
  name: string
  note?: string
  /** The rules don't fix this count. */
  guess?: boolean
  kind?: string
  colour?: string
}

type Box = [title: string, pieces: Piece[]][]

const piece = (n: number, name: string, kind?: string, note?: string): Piece => ({ n, name, kind, note })
const guess = (...args: Parameters<typeof piece>): Piece => ({ ...piece(...args), guess: true })

/** Joins texts language by language; one without parts is the same in all three. */
const joined = (...texts: string[]): string =>
  [0, 1, 2].map(at => texts.map(text => text.split("¦")[at] ?? text).join("")).join("¦")

/** The same piece in each of these colours. */
const inColours = (colours: string[], one: Piece): Piece[] =>
  colours.map(colour => ({ ...one, name: joined(one.name, ", ", colour.toLowerCase()), colour }))

// in the plural, to stand after a name in the plural
const RED = "Röda¦Red¦Красные"
const BLUE = "Blå¦Blue¦Синие"
const GREEN = "Gröna¦Green¦Зелёные"
const YELLOW = "Gula¦Yellow¦Жёлтые"
const PURPLE = "Lila¦Purple¦Фиолетовые"
const BLACK = "Svarta¦Black¦Чёрные"
const WHITE = "Vita¦White¦Белые"
const ORANGE = "Orange¦Orange¦Оранжевые"
const TURQUOISE = "Turkosa¦Turquoise¦Бирюзовые"

const BOARDS = "Spelplaner¦Boards¦Поля"
const CARDS = "Kort¦Cards¦Карты"
const DICE = "Tärningar¦Dice¦Кубики"
const TILES = "Brickor¦Tiles¦Плитки"
const TOKENS = "Marker¦Tokens¦Жетоны"
const NOTES = "Sedlar¦Banknotes¦Купюры"
const EQUIPMENT = "Tillbehör¦Accessories¦Принадлежности"

const RULES = guess(1, "Regelhäfte¦Rule book¦Правила")
const BAG = guess(1, "Tygpåse¦Cloth bag¦Мешочек")
const PAD = guess(1, "Protokollblock¦Score pad¦Блокнот для очков")
const CUP = guess(1, "Tärningsbägare¦Dice cup¦Стаканчик для кубиков")

const PATTERNS = [
  "ljusblått¦pale blue¦голубой",
  "orange¦orange¦оранжевый",
  "vågor¦waves¦волны",
  "fiskar¦fish¦рыбки",
  "gula ränder¦yellow stripes¦жёлтые полоски",
]
const UMBRELLAS = "Parasoller¦Umbrellas¦Зонтики"
const CRABS = "Krabbor¦Crabs¦Крабы"
const DEVA_SEATS = [
  "Korallröda¦Coral¦Коралловые",
  "Blågröna¦Teal¦Сине-зелёные",
  "Benvita¦Ivory¦Кремовые",
  "Plommonlila¦Plum¦Сливовые",
]
const EACH_BEACH = (n: number) => `${n} till varje strand¦${n} for each beach¦По ${n} на каждый пляж`

const deva: Box = [
  [
    BOARDS,
    [
      piece(
        4,
        "Stränder¦Beaches¦Пляжи",
        BOARDS,
        "Parasoller på ena sidan, krabbor på den andra¦Umbrellas on one side, crabs on the other¦На одной стороне зонтики, на другой крабы",
      ),
      piece(
        1,
        "Poängtavla¦Score board¦Поле с дорожками очков",
        BOARDS,
        "Fem banor med 10 rutor¦Five tracks of 10 spaces¦Пять дорожек по 10 клеток",
      ),
      piece(
        1,
        "Förlängning till poängtavlan¦Score board extension¦Продолжение дорожек очков",
        BOARDS,
        "Ruta 11–15, för det långa spelet¦Spaces 11–15, for the long game¦Клетки 11–15, для длинной игры",
      ),
      guess(
        1,
        "Marknad¦Market¦Рынок",
        BOARDS,
        "Två rader med tre platser¦Two rows of three places¦Два ряда по три места",
      ),
    ],
  ],
  [
    "Handdukar¦Towels¦Полотенца",
    PATTERNS.map(pattern =>
      piece(12, joined("Handdukar, överst ¦Towels topped with ¦Полотенца, сверху ", pattern), TILES),
    ),
  ],
  [
    "På stranden¦On the beach¦На пляже",
    [
      piece(
        12,
        "Parasoller med lila pärla¦Umbrellas with a lilac pearl¦Зонтики с сиреневой жемчужиной",
        UMBRELLAS,
        EACH_BEACH(3),
      ),
      piece(
        12,
        "Parasoller med guldpärla¦Umbrellas with a golden pearl¦Зонтики с золотой жемчужиной",
        UMBRELLAS,
        EACH_BEACH(3),
      ),
      piece(
        4,
        "Parasoller: vågor eller gula ränder¦Umbrellas: waves or yellow stripes¦Зонтики: волны или жёлтые полоски",
        UMBRELLAS,
        EACH_BEACH(1),
      ),
      piece(
        4,
        "Parasoller: vågor eller fiskar¦Umbrellas: waves or fish¦Зонтики: волны или рыбки",
        UMBRELLAS,
        EACH_BEACH(1),
      ),
      ...[
        [2, 2],
        [3, 3],
        [4, 2],
      ].map(([cost, each]) => piece(4 * each, joined(CRABS, ` −${cost}`), CRABS, EACH_BEACH(each))),
    ],
  ],
  [
    TOKENS,
    [
      ...inColours(DEVA_SEATS, piece(5, "Poängmarkörer¦Score markers¦Фишки очков", TOKENS)),
      ...inColours(
        ["Ljusblå¦Pale blue¦Голубые", ORANGE],
        piece(2, "Handdukslappar¦Towel tokens¦Заплатки", TOKENS),
      ),
      piece(
        6,
        "Sanddollar¦Sand dollars¦Песчаные доллары",
        TOKENS,
        "1 till varje spelare och 1 till varje rad på marknaden¦1 for each player and 1 for each market row¦По 1 каждому игроку и каждому ряду рынка",
      ),
    ],
  ],
  [EQUIPMENT, [BAG, RULES]],
]

const c4: Box = [
  ["Brickor¦Discs¦Фишки", inColours([RED, YELLOW], piece(21, "Brickor¦Discs¦Фишки"))],
  [
    EQUIPMENT,
    [
      piece(
        1,
        "Spelram¦Grid¦Игровая решётка",
        undefined,
        "7 kolumner, 6 rader¦7 columns, 6 rows¦7 столбцов, 6 рядов",
      ),
      guess(2, "Fötter till ramen¦Legs for the grid¦Ножки для решётки"),
      RULES,
    ],
  ],
]

const yz: Box = [
  [
    DICE,
    [
      piece(5, DICE),
      piece(
        1,
        "Extra tärning¦Extra die¦Дополнительный кубик",
        undefined,
        "Bara för Maxi Yatzy¦For Maxi Yatzy only¦Только для макси-ятцы",
      ),
    ],
  ],
  [EQUIPMENT, [CUP, PAD, guess(1, "Penna¦Pencil¦Карандаш"), RULES]],
]

const CODE_PEGS = "Kodpluppar¦Code pegs¦Кодовые фишки"
const KEY_PEGS = "Svarspluppar¦Key pegs¦Штырьки-подсказки"

const mm: Box = [
  [CODE_PEGS, inColours([RED, GREEN, BLUE, YELLOW, PURPLE, "Turkosa¦Cyan¦Бирюзовые"], guess(12, CODE_PEGS))],
  [
    KEY_PEGS,
    [
      ...inColours(
        [BLACK],
        guess(
          20,
          KEY_PEGS,
          undefined,
          "Rätt färg på rätt plats¦Right colour in the right place¦Верный цвет на верном месте",
        ),
      ),
      ...inColours(
        [WHITE],
        guess(
          20,
          KEY_PEGS,
          undefined,
          "Rätt färg på fel plats¦Right colour in the wrong place¦Верный цвет не на своём месте",
        ),
      ),
    ],
  ],
  [
    EQUIPMENT,
    [
      guess(
        1,
        "Spelbräde¦Decoding board¦Игровая доска",
        undefined,
        "10 rader med 4 hål¦10 rows of 4 holes¦10 рядов по 4 лунки",
      ),
      guess(1, "Skärm som döljer koden¦Shield that hides the code¦Ширма для кода"),
      RULES,
    ],
  ],
]

const tk: Box = [
  [
    DICE,
    TK_FACES.map((faces, i) =>
      piece(
        1,
        joined("Tärning ¦Die ¦Кубик ", `${i + 1}`),
        undefined,
        joined("Sidor: ¦Faces: ¦Грани: ", faces.toSorted((a, b) => a - b).join(", ")),
      ),
    ),
  ],
  [
    EQUIPMENT,
    [
      piece(
        1,
        "Spelbräde¦Board¦Игровое поле",
        undefined,
        "Fyra likheter med 14 hål¦Four equations with 14 holes¦Четыре равенства, 14 лунок",
      ),
      guess(1, "Timglas¦Sand timer¦Песочные часы", undefined, "En minut¦One minute¦На одну минуту"),
      PAD,
      RULES,
    ],
  ],
]

const NT_TOKENS = "Marker¦Tokens¦Фишки"

const nt: Box = [
  [
    CARDS,
    [
      piece(
        33,
        joined(CARDS, " 3–35"),
        undefined,
        "Ett av varje värde¦One of each value¦По одной каждого достоинства",
      ),
    ],
  ],
  [
    NT_TOKENS,
    [
      piece(
        55,
        NT_TOKENS,
        undefined,
        "11 var för upp till fem spelare, 9 för sex, 7 för sju¦11 each for up to five players, 9 for six, 7 for seven¦По 11 на игрока; вшестером по 9, всемером по 7",
      ),
    ],
  ],
  [EQUIPMENT, [RULES]],
]

const rk: Box = [
  [
    CARDS,
    [
      piece(40, joined(CARDS, " 1–40"), undefined, "Används alltid¦Always used¦Нужны всегда"),
      piece(
        10,
        joined(CARDS, " 41–50"),
        undefined,
        "För tre eller fyra spelare¦For three or four players¦Для игры втроём и вчетвером",
      ),
      piece(10, joined(CARDS, " 51–60"), undefined, "För fyra spelare¦For four players¦Для игры вчетвером"),
    ],
  ],
  [
    EQUIPMENT,
    [
      piece(4, "Ställ¦Racks¦Подставки", undefined, "10 fack i varje¦10 slots each¦По 10 ячеек"),
      guess(1, "Hållare för draghög och slänghög¦Tray for the two piles¦Лоток для колоды и сброса"),
      RULES,
    ],
  ],
]

const LV_SEATS = [RED, BLUE, GREEN, YELLOW, PURPLE]
const banknotes = (n: number, thousands: number) =>
  piece(n, `Sedlar på $${thousands},000¦$${thousands},000 notes¦Купюры по $${thousands},000`, NOTES)

const lv: Box = [
  [DICE, inColours([...LV_SEATS, WHITE], piece(8, DICE, DICE))],
  [NOTES, [6, 8, 8, 6, 6, 5, 5, 5, 5].map((n, i) => banknotes(n, 10 * (i + 1)))],
  [
    EQUIPMENT,
    [
      piece(6, "Kasinon¦Casinos¦Казино", BOARDS, "Nummer 1–6¦Numbered 1–6¦С номерами 1–6"),
      guess(1, "Startspelarkort¦Start player card¦Карта первого игрока", CARDS),
      RULES,
    ],
  ],
  [
    "Expansioner¦Expansions¦Дополнения",
    [
      piece(1, "Spelautomat¦Slot machine¦Игровой автомат", BOARDS),
      banknotes(5, 100),
      piece(6, "Regnbågskort¦Rainbow cards¦Радужные карты", CARDS),
      piece(
        10,
        "Bonuskort¦Bonus cards¦Бонусные карты",
        CARDS,
        "Två av varje: $30,000–$70,000¦Two each of $30,000–$70,000¦По две: $30,000–$70,000",
      ),
      piece(10, "Aktionskort¦Action cards¦Карты действий", CARDS, "Alla olika¦All different¦Все разные"),
      piece(
        1,
        "Joker¦Joker¦Джокер",
        CARDS,
        "Finns bara i en av utgåvorna¦In one printing only¦Есть только в одном издании",
      ),
      piece(
        5,
        "Stora tärningar¦Big dice¦Большие кубики",
        DICE,
        "En i varje spelares färg¦One in each player's colour¦По одному каждого цвета",
      ),
      piece(
        10,
        "Utkastare¦Bouncers¦Вышибалы",
        DICE,
        "Två tärningar per spelare¦Two dice for each player¦По два кубика на игрока",
      ),
      piece(
        5,
        "Bonustärningar¦Bonus dice¦Бонусные кубики",
        DICE,
        "En per spelare¦One for each player¦По одному на игрока",
      ),
      ...inColours(
        [WHITE],
        piece(
          2,
          "Extra tärningar¦Extra dice¦Дополнительные кубики",
          DICE,
          "För fem spelare¦For five players¦Для игры впятером",
        ),
      ),
    ],
  ],
]

const FACTORIES = "Fabriker¦Factories¦Фабрики"
const special = (n: number, what: string) =>
  piece(n, "Specialfabriker¦Special factories¦Особые фабрики", FACTORIES, what)

const az: Box = [
  [
    "Plattor¦Tiles¦Плитки",
    inColours(
      [BLUE, YELLOW, RED, BLACK, TURQUOISE],
      piece(20, "Plattor¦Tiles¦Плитки", "Plattor¦Tiles¦Плитки"),
    ),
  ],
  [
    "På bordet¦On the table¦На столе",
    [
      piece(
        4,
        "Spelarbräden¦Player boards¦Планшеты игроков",
        BOARDS,
        "En färgad och en grå sida¦A coloured side and a grey one¦Одна сторона цветная, другая серая",
      ),
      piece(
        9,
        "Fabriker¦Factory displays¦Фабрики",
        FACTORIES,
        "5 för två spelare, 7 för tre, 9 för fyra¦5 for two players, 7 for three, 9 for four¦Вдвоём нужно 5, втроём 7, вчетвером 9",
      ),
      piece(1, "Startspelarmarkör¦Starting player marker¦Жетон первого игрока", TOKENS),
      guess(4, "Poängmarkörer¦Score markers¦Фишки очков", TOKENS),
    ],
  ],
  [EQUIPMENT, [BAG, RULES]],
  [
    "Expansioner¦Expansions¦Дополнения",
    [
      piece(
        4,
        "Kristallbräden¦Crystal Mosaic boards¦Кристальные планшеты",
        BOARDS,
        "Två olika sidor¦Two different sides¦Две разные стороны",
      ),
      special(2, "En platta extra¦One tile more¦На одну плитку больше"),
      special(2, "Drar till sig en färg¦Pulls a colour in¦Притягивает цвет"),
      special(2, "Resten ligger kvar¦The rest stays¦Остаток остаётся"),
      special(2, "Resten delas upp¦The rest is divided¦Остаток делится"),
      {
        ...special(1, "En fri golvplats¦A free floor space¦Свободное место на полу"),
        name: "Specialfabrik¦Special factory¦Особая фабрика",
      },
    ],
  ],
]

export const BOXES: Record<string, Box> = { deva, c4, yz, mm, tk, nt, rk, lv, az }
