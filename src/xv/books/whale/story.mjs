/** Everybody knows a cure for hiccups, but only the smallest looks for the cause. */
export const story = {
  book: { first_alone: true, turn_sound: "plop" },
  music: "sea",
  words: { bubbles: ["hick", "hic", "ик"] },
  pages: [
    { sv: "Valen har hicka", en: "Whale Has Hiccups", ru: "Кит икает", end: "hiccup" },
    {
      sv: "Valen är stor. Och Valen har stor hicka. Hick! Hela havet hoppar.",
      en: "Whale is big. And Whale has big hiccups. Hic! The whole sea jumps.",
      ru: "Кит большой. И икота у него большая. Ик! Всё море прыгает.",
      after: { 1: "hiccup" },
      end: "splash",
    },
    {
      sv: "– Stå på huvudet! säger Krabban. Valen står på huvudet. Hick!",
      en: "“Stand on your head!” says Crab. Whale stands on his head. Hic!",
      ru: "— Встань на голову! — говорит Краб. Кит встаёт на голову. Ик!",
      end: "hiccup",
    },
    {
      sv: "– Räkna till åtta! säger Bläckfisken. En, två, tre… Hick!",
      en: "“Count to eight!” says Octopus. One, two, three… Hic!",
      ru: "— Считай до восьми! — говорит Осьминог. Раз, два, три… Ик!",
      end: "hiccup",
      megaphones: [
        {
          id: "count",
          at: [0.88, 0.92],
          sv: "En, två, tre, fyra, fem, sex, sju, åtta!",
          en: "One, two, three, four, five, six, seven, eight!",
          ru: "Раз, два, три, четыре, пять, шесть, семь, восемь!",
        },
      ],
    },
    {
      sv: "– Bu! säger Blåsfisken. Valen blir rädd. Hjälper det? Hick!",
      en: "“Boo!” says Pufferfish. Whale gets a fright. Does it help? Hic!",
      ru: "— Бу! — говорит Рыба-ёж. Киту страшно. Помогло? Ик!",
      end: "hiccup",
    },
    {
      sv: "– Gapa stort! säger Lilla Fisken. Och så simmar hon in.",
      en: "“Open wide!” says Little Fish. And in she swims.",
      ru: "— Открой рот! — говорит Рыбка. И плывёт внутрь.",
      end: "bubbles",
    },
    {
      sv: "Vem är det som hoppar på tungan? En liten sjöstjärna! – Kom, jag vet något ännu roligare.",
      en: "Who is that jumping on his tongue? A little starfish! “Come, I know something even more fun.”",
      ru: "Кто это прыгает на языке? Морская звёздочка! — Пойдём, я знаю игру веселее.",
      enter: "boing",
      cues: { 0: "boing", 1: "boing" },
    },
    {
      wide: true,
      sv: "Valen blåser. Sjöstjärnan flyger högt, högt upp! Och hickan? Den är borta!",
      en: "Whale blows. The starfish flies high, high up! And the hiccups? They are gone!",
      ru: "Кит пускает фонтан. Звёздочка летит высоко, высоко! А икота? Прошла!",
      after: { 0: "spout" },
      end: "chime",
    },
    {
      sv: "Nu är havet tyst. Valen sover. Alla sover.",
      en: "Now the sea is quiet. Whale is asleep. Everyone is asleep.",
      ru: "Теперь в море тихо. Кит спит. Все спят.",
      end: "snore",
    },
    {
      sv: "Nästan alla. – Hick! säger Lilla Fisken.",
      en: "Almost everyone. “Hic!” says Little Fish.",
      ru: "Почти все. — Ик! — говорит Рыбка.",
      end: "tinyhiccup",
    },
  ],
}
