/** For the smallest: an egg goes for a walk before it has hatched. */
export const story = {
  book: { first_alone: true, turn_sound: "page" },
  music: "meadow",
  words: { knock: ["knack", "tap", "тук"], bump: ["bom", "bump", "бум"] },
  pages: [
    { sv: "Ägget går ut", en: "The Egg Goes Out", ru: "Яйцо идёт гулять", enter: "birds" },
    {
      sv: "Knack, knack! Ett ägg. Två ben!",
      en: "Tap, tap! One egg. Two legs!",
      ru: "Тук, тук! Одно яйцо. Две лапки!",
      after: { 1: "crack" },
      end: "patter",
    },
    {
      sv: "Ägget går. Bom! Hej, ko!",
      en: "The egg walks. Bump! Hello, cow!",
      ru: "Яйцо идёт. Бум! Привет, корова!",
      end: "moo",
      megaphones: [
        {
          id: "cow",
          at: [0.86, 0.14],
          sv: "Kon säger mu.",
          en: "The cow says moo.",
          ru: "Корова говорит му.",
        },
      ],
    },
    {
      sv: "Ägget går. Bom! Hej, får!",
      en: "The egg walks. Bump! Hello, sheep!",
      ru: "Яйцо идёт. Бум! Привет, овечка!",
      end: "baa",
      megaphones: [
        {
          id: "sheep",
          at: [0.86, 0.14],
          sv: "Fåret säger bä.",
          en: "The sheep says baa.",
          ru: "Овечка говорит бе.",
        },
      ],
    },
    {
      sv: "Ägget går. Bom! Hej, gris!",
      en: "The egg walks. Bump! Hello, pig!",
      ru: "Яйцо идёт. Бум! Привет, свинка!",
      end: "oink",
      megaphones: [
        {
          id: "pig",
          at: [0.86, 0.14],
          sv: "Grisen säger nöff.",
          en: "The pig says oink.",
          ru: "Свинка говорит хрю.",
        },
      ],
    },
    {
      wide: true,
      sv: "Oj, oj, oj! Ägget rullar och rullar.",
      en: "Oh, no! The egg rolls and rolls.",
      ru: "Ой, ой, ой! Яйцо катится и катится.",
      end: "slide",
    },
    {
      sv: "Plask! Var är ägget?",
      en: "Splash! Where is the egg?",
      ru: "Плюх! Где яйцо?",
      enter: "splash",
      end: "bubbles",
    },
    { sv: "Titta! En liten anka!", en: "Look! A little duck!", ru: "Смотри! Это утёнок!", end: "peep" },
    {
      sv: "Hej, mamma! Här är jag.",
      en: "Hello, Mummy! Here I am.",
      ru: "Привет, мама! Вот и я.",
      end: "chime",
      megaphones: [{ id: "duck", at: [0.86, 0.14], effect: "quack" }],
    },
  ],
}
