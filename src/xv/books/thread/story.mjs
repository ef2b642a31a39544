/** Bear's scarf comes undone as he walks, and that is how he is found. */
export const story = {
  book: { turn_sound: "page" },
  music: "snow",
  pages: [
    { sv: "Den röda tråden", en: "The Red Thread", ru: "Красная нитка" },
    {
      sv: "Björnen har en lång röd halsduk. Han går ut i snön. Men en tråd fastnar i grinden!",
      en: "Bear has a long red scarf. He goes out in the snow. But a thread gets stuck on the gate!",
      ru: "У Мишки длинный красный шарф. Мишка идёт гулять. А нитка зацепилась за калитку!",
      cues: { 1: "steps" },
      end: "twang",
    },
    {
      sv: "– Vänta! ropar Haren. Men Björnen sjunger och hör inte. Han går och går.",
      en: "“Wait!” calls Hare. But Bear is singing and does not hear. He walks and walks.",
      ru: "— Стой! — кричит Заяц. Но Мишка поёт и не слышит. Он идёт и идёт.",
      end: "hum",
    },
    {
      sv: "– Vänta! ropar Räven. Men Björnen sjunger och hör inte. Halsduken blir kortare och kortare.",
      en: "“Wait!” calls Fox. But Bear is singing and does not hear. The scarf gets shorter and shorter.",
      ru: "— Стой! — кричит Лиса. Но Мишка поёт и не слышит. А шарф всё короче и короче.",
      end: "hum",
    },
    {
      wide: true,
      sv: "Han går över backen. Han går runt granen. Han går långt, långt in i skogen.",
      en: "He walks over the hill. He walks round the tree. He walks far, far into the forest.",
      ru: "Он идёт через горку. Он идёт вокруг ёлки. Он идёт далеко, далеко в лес.",
      cues: { 0: "steps", 1: "steps" },
    },
    {
      sv: "Nu är det mörkt och kallt. Halsduken är borta! Och var är vägen hem?",
      en: "Now it is dark and cold. The scarf is gone! And where is the way home?",
      ru: "Стало темно и холодно. Шарфа нет! И где дорога домой?",
      enter: "wind",
      end: "owl",
    },
    {
      sv: "Titta, ett ljus! Det är Haren och Räven. – Där är du! Vi följde den röda tråden.",
      en: "Look, a light! It is Hare and Fox. “There you are! We followed the red thread.”",
      ru: "Смотри, огонёк! Это Заяц и Лиса. — Вот ты где! Нас привела красная нитка.",
      after: { 0: "chime" },
    },
    {
      sv: "Tråden visar vägen hem. Nystanet blir större och större.",
      en: "The thread shows the way home. The ball of wool gets bigger and bigger.",
      ru: "Нитка ведёт домой. А клубок всё больше и больше.",
      end: "steps",
    },
    {
      sv: "Haren sover. Räven sover. Men Björnen stickar hela natten. Vad ska det bli?",
      en: "Hare is asleep. Fox is asleep. But Bear knits all night. What will it be?",
      ru: "Заяц спит. Лиса спит. А Мишка вяжет всю ночь. Что же это будет?",
      cues: { 0: "snore" },
      after: { 2: "needles" },
    },
    {
      sv: "En, två, tre halsdukar! De är inte så långa. Men nu är alla varma.",
      en: "One, two, three scarves! They are not so long. But now everyone is warm.",
      ru: "Раз, два, три шарфа! Они не такие длинные. Зато теперь всем тепло.",
      enter: "birds",
      end: "chime",
    },
  ],
}
