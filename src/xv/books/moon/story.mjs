/** Mouse finds the moon in her bucket and takes it home. */
export const story = {
  book: { turn_sound: "page" },
  music: "lullaby",
  words: { splash: ["plask", "splash", "плюх"] },
  pages: [
    { sv: "Månen i hinken", en: "The Moon in the Bucket", ru: "Луна в ведре" },
    {
      sv: "Det är kväll. Musen hämtar vatten till sitt te.",
      en: "It is evening. Mouse fetches water for her tea.",
      ru: "Вечер. Мышка набирает воду для чая.",
      cues: { 0: "crickets" },
      end: "bubbles",
    },
    {
      sv: "– Oj! Månen har ramlat ner i min hink! Var inte rädd. Jag ska bära dig hem.",
      en: "“Oh! The moon has fallen into my bucket! Do not be afraid. I will carry you home.”",
      ru: "— Ой! Луна упала в моё ведро! Не бойся. Я отнесу тебя домой.",
      enter: "plop",
      megaphones: [
        {
          id: "moon",
          at: [0.87, 0.9],
          sv: "Ser du månen i hinken?",
          en: "Can you see the moon in the bucket?",
          ru: "Видишь луну в ведре?",
        },
      ],
    },
    {
      sv: "– Var bor månen? frågar Grodan. – Högt uppe, säger Musen. Kom och hjälp till!",
      en: "“Where does the moon live?” asks Frog. “High up,” says Mouse. “Come and help!”",
      ru: "— А где живёт луна? — спрашивает Лягушка. — Высоко, — говорит Мышка. — Помоги мне!",
      end: "croak",
    },
    {
      wide: true,
      sv: "De går upp, upp, upp. Hinken är tung. Ingen ser att det kommer ett moln.",
      en: "They go up, up, up. The bucket is heavy. No one sees that a cloud is coming.",
      ru: "Они идут вверх, вверх, вверх. Ведро тяжёлое. Никто не видит, что плывёт туча.",
      cues: { 0: "patter" },
      end: "wind",
    },
    {
      sv: "Högst uppe ligger en sten. Musen snubblar. Plask! Vattnet flyger högt, högt upp.",
      en: "At the top there is a stone. Mouse trips. Splash! The water flies high, high up.",
      ru: "На горе лежит камень. Мышка спотыкается. Плюх! Вода летит высоко, высоко.",
      after: { 1: "bump" },
    },
    {
      sv: "Hinken är tom. Allt är mörkt. – Lilla måne, var är du?",
      en: "The bucket is empty. All is dark. “Little moon, where are you?”",
      ru: "Ведро пустое. Кругом темно. — Луна, где же ты?",
      end: "owl",
    },
    {
      sv: "– Titta upp! säger Ugglan. Där är månen, ren och blank! – Hurra! Jag kastade den ända hem!",
      en: "“Look up!” says Owl. There is the moon, clean and bright! “Hooray! I threw it all the way home!”",
      ru: "— Смотри вверх! — говорит Сова. Вот она, луна, чистая и ясная! — Ура! Я добросила её до неба!",
      enter: "chime",
    },
    {
      sv: "Äntligen får Musen sitt te. Men vad är det i koppen? – Åh nej. En stjärna!",
      en: "At last Mouse has her tea. But what is that in the cup? “Oh, no. A star!”",
      ru: "Наконец Мышка пьёт чай. Но что это в чашке? — Ой, нет. Звезда!",
      after: { 0: "plop" },
      end: "twinkle",
    },
  ],
}
