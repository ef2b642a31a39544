/** The life of stars, black holes and rockets. */
import { ldAdv, ldStp, ldSvgSc, ldTile, ldTilesSc } from "../kit.ts"

const newStar = (x: number, y: number, r: number) => `
  <circle cx="${x}" cy="${y}" r="${r}" fill="#fff" opacity="0.22"/>
  <path d="M0-1Q.15-.15 1 0Q.15.15 0 1Q-.15.15-1 0Q-.15-.15 0-1Z" transform="translate(${x} ${y}) scale(${1.5 * r})" fill="#fff2b8"/>`

const NEBULA = ldSvgSc(`
  <path d="M52 122C18 96 48 48 92 54C108 14 176 12 200 40C250 26 286 70 262 108C276 152 216 180 178 162C140 190 56 174 52 122Z" fill="#9b6bf0" opacity="0.5"/>
  <path d="M182 128C162 98 194 70 226 78C248 50 300 62 304 94C340 108 328 156 290 156C264 186 186 176 182 128Z" fill="#f27fb8" opacity="0.45"/>
  ${newStar(136, 90, 16)}${newStar(250, 122, 11)}${newStar(202, 62, 7)}`)

// the far halves of the rings pass behind the hole, the near halves in front of it
const BLACK_HOLE = ldSvgSc(`
  <g fill="none" stroke-linecap="round">
    <circle cx="180" cy="100" r="56" stroke="#ffd45e" stroke-width="14" opacity="0.16"/>
    <ellipse cx="180" cy="100" rx="140" ry="30" stroke="#f2913c" stroke-width="20" opacity="0.2"/>
    <ellipse cx="180" cy="100" rx="140" ry="30" stroke="#f2913c" stroke-width="9"/>
    <ellipse cx="180" cy="100" rx="104" ry="17" stroke="#ffd45e" stroke-width="5"/>
    <circle cx="180" cy="100" r="50" fill="#000" stroke="#ffd45e" stroke-width="3"/>
    <path d="M40 100A140 30 0 0 0 320 100" stroke="#f2913c" stroke-width="9"/>
    <path d="M76 100A104 17 0 0 0 284 100" stroke="#ffd45e" stroke-width="5"/>
  </g>`)

ldAdv(
  "space",
  "sp_sun",
  "sp_starlife",
  "9-13",
  "💫",
  "Stjärnornas liv¦The life of stars¦Жизнь звёзд",
  ["nat_space", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Stjärnor föds i nebulosor, väldiga moln av gas och stoft. Gravitationen drar ihop gasen till klumpar som blir allt tätare och hetare. Till slut tänds en ny stjärna.¦Stars are born in nebulae, vast clouds of gas and dust. Gravity pulls the gas into clumps that grow denser and hotter. At last a new star lights up.¦Звёзды рождаются в туманностях — огромных облаках газа и пыли. Гравитация стягивает газ в сгустки, и они становятся всё плотнее и горячее. Наконец зажигается новая звезда.",
        NEBULA,
      ),
      ldStp(
        "I stjärnans mitt pressas väte ihop så hårt att det smälter samman till helium. Det kallas fusion. Då frigörs enormt mycket ljus och värme, och därför lyser stjärnan.¦In the centre of a star, hydrogen is squeezed so hard that it joins up into helium. This is called fusion. It releases a huge amount of light and heat, and that is why stars shine.¦В центре звезды водород сжат так сильно, что его ядра сливаются в гелий. Это термоядерный синтез. При нём выделяется очень много света и тепла, поэтому звезда и светит.",
        ldTilesSc(3, [
          ldTile(":hydrogen:", "väte", "hydrogen", "водород"),
          ldTile("🔥", "fusion", "fusion", "синтез"),
          ldTile("☀️", "ljus + värme", "light + heat", "свет + тепло"),
        ]),
      ),
      ldStp(
        "Solen är ungefär 4,6 miljarder år gammal och har bränsle för omkring fem miljarder år till. Små stjärnor är sparsamma och lever mycket länge. Stora stjärnor slösar och lever kort.¦The Sun is about 4.6 billion years old and has fuel for about five billion years more. Small stars use their fuel slowly and live very long. Big stars use it up fast and have short lives.¦Солнцу около 4,6 миллиарда лет, и топлива ему хватит ещё примерно на пять миллиардов. Маленькие звёзды тратят его медленно и живут очень долго. А большие сгорают быстро.",
        ldTilesSc(3, [
          ldTile("☀️", "solen: 4,6 miljarder år", "the Sun: 4.6 billion years", "Солнце: 4,6 миллиарда лет"),
          ldTile(
            ":star-red-small:",
            "liten stjärna, långt liv",
            "small star, long life",
            "малая звезда, долгая жизнь",
          ),
          ldTile(
            ":star-blue-large:",
            "stor stjärna, kort liv",
            "big star, short life",
            "большая звезда, короткая жизнь",
          ),
        ]),
      ),
      ldStp(
        "När bränslet tar slut sväller en stjärna som solen upp till en röd jätte. Sedan kastar den av sig sina yttre lager. Kvar blir en liten, het kärna: en vit dvärg, som sakta svalnar.¦When its fuel runs out, a star like the Sun swells into a red giant. Then it sheds its outer layers. What is left is a small, hot core: a white dwarf, which slowly cools.¦Когда топливо кончается, звезда вроде Солнца раздувается в красного гиганта. Потом она сбрасывает внешние слои. Остаётся маленькое горячее ядро — белый карлик, который медленно остывает.",
        ldTilesSc(3, [
          ldTile(":star-yellow:", "stjärna", "a star", "звезда"),
          ldTile(":star-red-giant:", "röd jätte", "red giant", "красный гигант"),
          ldTile(":star-white-dwarf:", "vit dvärg", "white dwarf", "белый карлик"),
        ]),
      ),
      ldStp(
        "En riktigt stor stjärna slutar med en väldig explosion, en supernova. Kärnan som blir kvar pressas ihop till en neutronstjärna eller ett svart hål.¦A very big star ends in a mighty explosion, a supernova. The core that is left is crushed into a neutron star or a black hole.¦Очень большая звезда заканчивает жизнь мощным взрывом — вспышкой сверхновой. Её ядро сжимается в нейтронную звезду или чёрную дыру.",
        ldTilesSc(3, [
          ldTile(":star-blue-large:", "jätte\u00ADstjärna", "giant star", "звезда-гигант"),
          ldTile("💥", "supernova", "supernova", "сверхновая"),
          ldTile(":black-hole:", "svart hål", "black hole", "чёрная дыра"),
        ]),
      ),
      ldStp(
        "Grundämnen som kol, syre och järn har bildats inuti stjärnor och spritts ut i rymden. Syret du andas och järnet i ditt blod kommer därifrån. Du är gjord av stjärnstoft!¦Elements such as carbon, oxygen and iron were made inside stars and scattered into space. The oxygen you breathe and the iron in your blood came from there. You are made of stardust!¦Углерод, кислород, железо и другие элементы возникли внутри звёзд и разлетелись по космосу. Оттуда и кислород, которым ты дышишь, и железо в твоей крови. Ты состоишь из звёздной пыли!",
        ldTilesSc(4, [
          ldTile("🫁", "syre", "oxygen", "кислород"),
          ldTile("🩸", "järn", "iron", "железо"),
          ldTile("🧒", "du", "you", "ты"),
          ldTile("✨", "stjärnstoft", "stardust", "звёздная пыль"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "space",
  "sp_stars",
  "sp_blackhole",
  "10-14",
  ":black-hole:",
  "Svarta hål¦Black holes¦Чёрные дыры",
  ["nat_space", 6],
  () => ({
    V: {},
    steps: [
      ldStp(
        "I ett svart hål är enormt mycket materia hoppressad på en mycket liten plats. Gravitationen är så stark att inte ens ljuset kommer ut. Därför ser det svart ut.¦In a black hole, a huge amount of matter is squeezed into a very small space. Its gravity is so strong that not even light can get out. That is why it looks black.¦В чёрной дыре огромная масса сжата в очень малом объёме. Притяжение там такое сильное, что наружу не вырывается даже свет. Поэтому она и выглядит чёрной.",
        BLACK_HOLE,
      ),
      ldStp(
        "De flesta svarta hål bildas när en jättestjärna dör. Bränslet tar slut, och inget håller längre emot gravitationen. Då störtar stjärnans kärna samman.¦Most black holes form when a giant star dies. Its fuel runs out, and nothing holds gravity back any more. Then the star's core collapses.¦Большинство чёрных дыр возникает, когда умирает гигантская звезда. Топливо кончается, и гравитацию больше ничто не сдерживает. Тогда ядро звезды схлопывается.",
        ldTilesSc(3, [
          ldTile(":star-blue-large:", "stor stjärna", "a big star", "большая звезда"),
          ldTile("💥", "kollaps", "collapse", "коллапс"),
          ldTile(":black-hole:", "svart hål", "black hole", "чёрная дыра"),
        ]),
      ),
      ldStp(
        "Gränsen runt ett svart hål kallas händelsehorisonten. Utanför den går det fortfarande att komma undan. Innanför finns ingen väg tillbaka.¦The border around a black hole is called the event horizon. Outside it, escape is still possible. Inside it, there is no way back.¦Границу чёрной дыры называют горизонтом событий. Пока ты снаружи, ещё можно улететь. А изнутри пути назад нет.",
        ldTilesSc(3, [
          ldTile("🚀", "utanför: går att fly", "outside: escape possible", "снаружи: можно улететь"),
          ldTile("⭕", "horisonten", "the horizon", "горизонт"),
          ldTile(":black-hole:", "innanför: ingen väg ut", "inside: no way out", "внутри: выхода нет"),
        ]),
      ),
      ldStp(
        "Svarta hål avslöjas av stjärnor som kretsar runt dem och av het gas som lyser intill. Den första bilden av ett svart hål kom 2019. År 2022 kom en bild av hålet i Vintergatans mitt.¦Black holes are given away by stars that orbit them and by hot gas glowing nearby. The first picture of one came in 2019. In 2022 came a picture of the one at the centre of the Milky Way.¦Чёрную дыру выдают звёзды, которые кружат вокруг неё, и светящийся горячий газ. Первый снимок чёрной дыры появился в 2019 году. А в 2022 году — снимок дыры в центре Млечного Пути.",
        ldTilesSc(3, [
          ldTile("📸", "första bilden, 2019", "the first picture, 2019", "первый снимок, 2019"),
          ldTile("🌌", "Vinter\u00ADgatans mitt", "centre of the Milky Way", "центр Млечного Пути"),
          ldTile("⭐", "stjärnor i omlopp", "stars in orbit", "звёзды на орбитах"),
        ]),
      ),
      ldStp(
        "Svarta hål suger inte i sig allt. Om solen byttes mot ett svart hål med samma massa skulle jorden fortsätta i sin bana precis som nu. Men det skulle bli mörkt och iskallt!¦Black holes do not swallow everything. If the Sun were swapped for a black hole of the same mass, the Earth would stay in its orbit just as now. But it would be dark and freezing cold!¦Чёрные дыры не засасывают всё подряд. Если заменить Солнце чёрной дырой той же массы, Земля останется на своей орбите. Только станет темно и ужасно холодно!",
        ldTilesSc(2, [
          ldTile("🌍", "jorden stannar i sin bana", "the Earth stays in orbit", "Земля остаётся на орбите"),
          ldTile("🥶", "men kallt", "but cold", "но холодно"),
        ]),
      ),
      ldStp(
        "Det närmaste svarta hål vi känner till ligger över 1 500 ljusår bort. Det är så långt att det inte kan skada oss. Vi är helt trygga!¦The nearest black hole we know of is over 1 500 light-years away. That is much too far for it to harm us. We are perfectly safe!¦До ближайшей известной чёрной дыры больше 1 500 световых лет. Это так далеко, что навредить нам она не может. Мы в полной безопасности!",
        ldTilesSc(2, [
          ldTile(
            ":black-hole:",
            "det närmaste: 1 500 ljusår",
            "the nearest: 1 500 light-years",
            "ближайшая: 1 500 световых лет",
          ),
          ldTile("😊", "vi är trygga", "we are safe", "мы в безопас\u00ADности"),
        ]),
      ),
    ],
  }),
)

ldAdv(
  "space",
  "sp_moon",
  "sp_rocket",
  "9-13",
  "🚀",
  "Raketer och rymdfärder¦Rockets and space travel¦Ракеты и полёты в космос",
  ["nat_space", 5],
  () => ({
    V: {},
    steps: [
      ldStp(
        "För att slita sig loss från jordens dragningskraft måste en raket upp i ungefär 11 kilometer i sekunden. Det är nästan 40 000 kilometer i timmen! Den farten kallas flykthastighet.¦To break free of the Earth's gravity, a rocket must reach about 11 kilometres a second. That is nearly 40 000 kilometres an hour! This speed is called escape velocity.¦Чтобы вырваться из притяжения Земли, ракете нужна скорость около 11 километров в секунду. Это почти 40 000 километров в час! Её называют второй космической скоростью.",
        ldTilesSc(2, [
          ldTile("🚀", "11 km/s", "11 km/s", "11 км/с"),
          ldTile("🌍", "40 000 km/h", "40 000 km/h", "40 000 км/ч"),
        ]),
        "11 km/s¦11 km/s¦11 км/с",
      ),
      ldStp(
        "Raketen kastar het gas bakåt, och då knuffar gasen raketen framåt. Samma sak händer när du släpper en uppblåst ballong. Raketen behöver ingen luft att ta spjärn mot, så den fungerar i rymden.¦A rocket throws hot gas backwards, and the gas pushes the rocket forwards. The same happens when you let go of a blown-up balloon. A rocket needs no air to push against, so it works in space.¦Ракета выбрасывает горячий газ назад, а газ толкает её вперёд. Так же летит надутый шарик, если его отпустить. Отталкиваться от воздуха ракете не нужно, поэтому она летает и в космосе.",
        ldTilesSc(3, [
          ldTile("🎈", "ballong", "a balloon", "шарик"),
          ldTile("💨", "gas bakåt", "gas backwards", "газ назад"),
          ldTile("🚀", "raket framåt", "rocket forwards", "ракета вперёд"),
        ]),
      ),
      ldStp(
        "Det mesta av en rakets vikt är bränsle. Därför byggs den i flera steg. När ett steg är tomt släpps det, så att resten blir lättare och kan flyga fortare.¦Most of a rocket's weight is fuel. That is why it is built in stages. When a stage is empty it is dropped, so that the rest is lighter and can go faster.¦Почти весь вес ракеты — это топливо. Поэтому её строят из нескольких ступеней. Пустую ступень сбрасывают, ракета становится легче и разгоняется быстрее.",
        ldTilesSc(3, [
          ldTile("⛽", "mest bränsle", "mostly fuel", "в основном топливо"),
          ldTile(":rocket-stages:", "flera steg", "stages", "ступени"),
          ldTile(":stage-off:", "tomma steg släpps", "empty stages dropped", "пустые сбрасывают"),
        ]),
      ),
      ldStp(
        "År 1957 sköts den första satelliten upp, Sputnik. År 1961 blev Jurij Gagarin den första människan i rymden. Och 1969 landade människor på månen.¦In 1957 the first satellite, Sputnik, was launched. In 1961 Yuri Gagarin became the first person in space. And in 1969 people landed on the Moon.¦В 1957 году запустили первый спутник. В 1961 году Юрий Гагарин первым из людей полетел в космос. А в 1969 году люди высадились на Луну.",
        ldTilesSc(3, [
          ldTile(":sputnik:", "1957", "1957", "1957"),
          ldTile("🧑‍🚀", "1961", "1961", "1961"),
          ldTile("🌙", "1969", "1969", "1969"),
        ]),
      ),
      ldStp(
        "I dag bor astronauter på den internationella rymdstationen, och robotbilar kör på Mars. Stora teleskop som James Webb ser långt ut i rymden. Sonden Voyager har till och med nått rymden mellan stjärnorna!¦Today astronauts live on the International Space Station, and rovers drive on Mars. Large telescopes such as James Webb look deep into space. The Voyager probe has even reached the space between the stars!¦Сегодня люди живут на Международной космической станции, а по Марсу ездят марсоходы. Большие телескопы, такие как «Джеймс Уэбб», смотрят в глубины космоса. А зонд «Вояджер» уже вышел в межзвёздное пространство!",
        ldTilesSc(4, [
          ldTile(":space-station:", "ISS", "ISS", "МКС"),
          ldTile(":mars-rover:", "robotar på Mars", "Mars rovers", "марсоходы"),
          ldTile(":webb:", "James Webb", "James Webb", "«Джеймс Уэбб»"),
          ldTile(":voyager:", "Voyager", "Voyager", "«Вояджер»"),
        ]),
      ),
    ],
  }),
)
