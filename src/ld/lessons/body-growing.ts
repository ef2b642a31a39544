/** Boys' and girls' bodies, the right to one's own, and babies: told as a school nurse would. */
import {
  disc,
  LD_HEART_PATH,
  ldEmoji,
  ldStp,
  ldSub,
  ldSvgSc,
  ldSvgText,
  ldT,
  ldTile,
  ldTilesSc,
} from "../kit.ts"

const womb = () =>
  ldSvgSc(`
    ${ldEmoji(118, 134, ":womb:", 130)}<ellipse cx="118" cy="166" rx="22" ry="10" fill="#f4b6cd"/>
    ${ldSvgText(218, 54, ldT("livmoder", "womb", "матка"), 16, "#e6ebff", "start")}
    ${ldSvgText(218, 122, ldT("slida", "vagina", "влагалище"), 16, "#e6ebff", "start")}
    ${ldSvgText(218, 171, ldT("vulva", "vulva", "вульва"), 16, "#e6ebff", "start")}
    <path d="M134 49H210M118 117H210M118 166H210" stroke="#e6ebff" stroke-width="2" stroke-dasharray="2 5" stroke-linecap="round"/>
    ${disc(134, 49, 4, "#fff") + disc(118, 117, 4, "#fff") + disc(118, 166, 4, "#fff")}`)

const CELLS = ldSvgSc(`
  <g fill="#f6c9a0"><circle cx="60" cy="100" r="6"/><circle cx="120" cy="100" r="14"/><circle cx="190" cy="100" r="26"/></g>
  <path d="M120 86V114M190 74V126M164 100H216" stroke="#d9a06f" stroke-width="2"/>
  <g transform="translate(290 88) scale(0.33) translate(-180 -74)"><path class="beat" d="${LD_HEART_PATH}" fill="#e5484d"/></g>`)

ldSub(
  "body",
  "body_boygirl",
  "5-10",
  "🧒",
  "Pojkar och flickor¦Boys and girls¦Мальчики и девочки",
  ["nat_body", 3],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Alla kroppar har hjärna, hjärta, lungor och magsäck. Men lite olika är vi också. Pojkars och flickors kroppar skiljer sig åt på några sätt.¦Every body has a brain, a heart, lungs and a stomach. But we are a little different too. Boys' and girls' bodies differ in a few ways.¦У всех людей есть мозг, сердце, лёгкие и желудок. Но кое в чём мы разные. Тела мальчиков и девочек немного отличаются.",
        ldTilesSc(2, [ldTile("👦", "pojke", "boy", "мальчик"), ldTile("👧", "flicka", "girl", "девочка")]),
      ),
      ldStp(
        "Pojkar har en snopp, som också kallas penis, och två testiklar i en liten påse, pungen. De sitter utanpå kroppen.¦Boys have a penis (some call it a willy) and two testicles in a small sac. These are on the outside of the body.¦У мальчиков есть пенис и два яичка в маленьком мешочке — мошонке. Они находятся снаружи тела.",
        ldTilesSc(2, [
          ldTile("👦", "pojke", "boy", "мальчик"),
          ldTile("🩲", "snopp + testiklar", "penis + testicles", "пенис + яички"),
        ]),
      ),
      ldStp(
        "Flickor har ingen penis. De har en snippa, som också kallas vulva, på utsidan. Inne i kroppen finns slidan, livmodern och två äggstockar.¦Girls do not have a penis. They have a vulva on the outside. Inside the body there is a vagina, a womb and two ovaries.¦У девочек пениса нет. Снаружи у них вульва. А внутри тела — влагалище, матка и два яичника.",
        ldTilesSc(2, [
          ldTile("👧", "flicka", "girl", "девочка"),
          ldTile(
            ":womb:",
            "vulva (snippa) + de inre delarna",
            "vulva + the inner parts",
            "вульва + внутренние органы",
          ),
        ]),
      ),
      ldStp(
        "Hos pojkar kommer kisset ut genom snoppen. Hos flickor kommer det ut genom en liten öppning i snippan.¦In boys, wee comes out through the penis. In girls, it comes out through a small opening in the vulva.¦У мальчиков моча выходит через пенис. У девочек — через маленькое отверстие в вульве.",
        ldTilesSc(2, [
          ldTile("🚽", "pojke: snoppen", "boy: the penis", "мальчик: пенис"),
          ldTile("🚽", "flicka: snippan", "girl: the vulva", "девочка: вульва"),
        ]),
      ),
      ldStp(
        "Alla kroppar är olika, och alla är bra som de är. I tonåren förändras kroppen mycket, och det kallas puberteten. Du kan lära dig mer om den under Avancerat.¦Every body is different, and every body is fine. In the teenage years the body changes a lot, and that is called puberty. You can learn more about it under Advanced.¦Все тела разные, и каждое по-своему хорошо. У подростков тело сильно меняется, это называется половым созреванием. Узнать о нём больше можно на уровне «Сложнее».",
        ldTilesSc(3, [
          ldTile("🧒", "barn", "child", "ребёнок"),
          ldTile("➡️", "", "", ""),
          ldTile("🧑", "tonåring", "teenager", "подросток"),
        ]),
      ),
    ],
  }),
)

ldSub("body", "body_boy", "5-10", "👦", "Pojkens kropp¦A boy's body¦Тело мальчика", ["nat_body", 3], () => ({
  V: {},
  steps: [
    ldStp(
      "Snoppen heter också penis. Det är den som pojkar kissar med. För det mesta är den mjuk och hänger neråt.¦Boys wee through the penis. Most of the time it is soft and hangs down.¦Через пенис у мальчиков выходит моча. Обычно он мягкий и опущен вниз.",
      ldTilesSc(1, [ldTile("👦", "snopp = penis", "penis", "пенис")]),
    ),
    ldStp(
      "Ibland blir penisen större och styv. Det kallas erektion. Det är normalt och ofarligt, och händer även bebisar. Det går över av sig självt.¦Sometimes the penis gets bigger and stiff. This is called an erection. It is normal and harmless, and even happens to babies. It goes away by itself.¦Иногда пенис становится больше и твёрже. Это называется эрекцией. Это нормально, не опасно и бывает даже у младенцев. Она проходит сама.",
      ldTilesSc(2, [
        ldTile("😌", "helt normalt", "quite normal", "это нормально"),
        ldTile("⏳", "det går över", "it goes away", "само проходит"),
      ]),
    ),
    ldStp(
      "De två testiklarna ligger i pungen, under penisen. När pojken blir man börjar de tillverka spermier. De är känsliga, så en smäll där gör väldigt ont.¦The two testicles lie in a sac below the penis. When a boy grows into a man, they start making sperm cells. They are sensitive, so a knock there hurts a lot.¦Два яичка лежат в мошонке, под пенисом. Когда мальчик становится мужчиной, в них начинают появляться сперматозоиды. Яички очень чувствительны, поэтому удар по ним причиняет сильную боль.",
      ldTilesSc(2, [
        ldTile("🩲", "testiklar", "testicles", "яички"),
        ldTile("⚽", "aj, en smäll", "ouch, a knock", "ой, удар"),
      ]),
    ),
    ldStp(
      "En del pojkar har ett hudveck över snoppens topp, förhuden. Alla snoppar ser lite olika ut, och det är helt okej. Tvätta försiktigt med vatten och lite tvål.¦Some boys have a fold of skin over the tip, called the foreskin. Every penis looks a bit different, and that is fine. Wash gently with water and a little soap.¦У некоторых мальчиков кончик пениса прикрыт складкой кожи — крайней плотью. У всех он выглядит немного по-разному, и это нормально. Мыться нужно бережно, водой с капелькой мыла.",
      ldTilesSc(3, [
        ldTile("🧼", "tvätta försiktigt", "wash gently", "мыть бережно"),
        ldTile("💧", "vatten", "water", "вода"),
        ldTile("😊", "alla olika, alla bra", "all different, all fine", "все разные, и это хорошо"),
      ]),
    ),
    ldStp(
      "Penisen och testiklarna är privata kroppsdelar. Du får veta mer i lektionen ”Din kropp är din”.¦The penis and testicles are private parts. You can find out more in the lesson “Your body is yours”.¦Пенис и яички — личные части тела. Подробнее об этом рассказывает урок «Твоё тело — только твоё».",
      ldTilesSc(1, [ldTile("🛡️", "privat", "private", "личное")]),
    ),
  ],
}))

ldSub(
  "body",
  "body_girl",
  "5-10",
  "👧",
  "Flickans kropp¦A girl's body¦Тело девочки",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Snippan heter också vulva och är den del som sitter på utsidan. Den har två öppningar: en för kisset och en som leder in till slidan.¦The vulva is the part on the outside of a girl's body. It has two openings: one for wee, and one that leads to the vagina.¦Вульва — это наружный половой орган девочки. В ней два отверстия: через одно выходит моча, а другое ведёт во влагалище.",
        ldTilesSc(1, [ldTile("👧", "snippa = vulva", "vulva", "вульва")]),
      ),
      ldStp(
        "Slidan är en gång inne i kroppen som går upp till livmodern. Den är mjuk, stark och töjbar.¦The vagina is a passage inside the body that leads up to the womb. It is soft, strong and stretchy.¦Влагалище — это проход внутри тела, который ведёт к матке. Оно мягкое, прочное и может растягиваться.",
        womb(),
      ),
      ldStp(
        "Livmodern är en stark muskel i magen, stor som ett litet päron. Det är där en bebis växer när en kvinna är gravid.¦The womb is a strong muscle in the belly, the size of a small pear. It is where a baby grows when a woman is pregnant.¦Матка — это сильная мышца в животе размером с небольшую грушу. Именно в ней растёт малыш, когда женщина беременна.",
        ldTilesSc(2, [
          ldTile(
            "🍐",
            "livmodern: ett litet päron",
            "the womb: a\u00A0small pear",
            "матка: как небольшая груша",
          ),
          ldTile("👶", "här växer en bebis", "a baby grows here", "здесь растёт малыш"),
        ]),
      ),
      ldStp(
        "På var sida om livmodern sitter en äggstock. Där finns pyttesmå ägg ända från födseln. Från tonåren lossnar ungefär ett ägg i månaden.¦There is an ovary on each side of the womb. They hold tiny eggs right from birth. From the teenage years, about one egg is released each month.¦По бокам от матки находятся два яичника. В них с самого рождения хранятся крошечные яйцеклетки. С подросткового возраста примерно раз в месяц оттуда выходит одна яйцеклетка.",
        ldTilesSc(3, [
          ldTile(":ovary:", "äggstock", "ovary", "яичник"),
          ldTile(":womb:", "livmoder", "womb", "матка"),
          ldTile(":ovary-left:", "äggstock", "ovary", "яичник"),
        ]),
      ),
      ldStp(
        "När ägget inte blir en bebis kommer det lite blod från slidan, ungefär en gång i månaden. Det kallas mens. Det är normalt och visar att kroppen fungerar. Mensen brukar börja mellan 10 och 15 års ålder.¦When the egg does not become a baby, a little blood comes from the vagina, about once a month. This is called a period. It is normal and shows that the body is working. Periods usually start between the ages of 10 and 15.¦Если из яйцеклетки не развивается малыш, примерно раз в месяц из влагалища выходит немного крови. Это месячные. Это нормально и значит, что тело работает как надо. Обычно они начинаются в 10–15 лет.",
        ldTilesSc(3, [
          ldTile("🩸", "mens", "period", "месячные"),
          ldTile("🗓️", "en gång i månaden", "once a month", "раз в месяц"),
          ldTile("😊", "helt normalt", "quite normal", "это нормально"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "body",
  "body_private",
  "4-10",
  "🛡️",
  "Din kropp är din¦Your body is yours¦Твоё тело — только твоё",
  null,
  () => ({
    V: {},
    steps: [
      ldStp(
        "Din kropp är din, från topp till tå. Det är bara du som bestämmer över den.¦Your body is yours, from top to toe. You are the only one who decides about it.¦Твоё тело — твоё, от макушки до пяток. Только ты решаешь, что с ним можно делать.",
        ldTilesSc(1, [ldTile("🧒", "min kropp, jag bestämmer", "my body, my choice", "моё тело — решаю я")]),
      ),
      ldStp(
        "De delar av kroppen som badkläderna täcker är privata. Dem visar man inte för vem som helst.¦The parts of your body that a swimsuit covers are private. We do not show them to everyone.¦Части тела, которые закрывают плавки или купальник, — личные. Их не показывают всем подряд.",
        ldTilesSc(2, [
          ldTile("🩲", "badkläder", "swimsuit", "плавки, купальник"),
          ldTile("🛡️", "privat", "private", "личное"),
        ]),
      ),
      ldStp(
        "Ingen får titta på dem eller röra dem mot din vilja. Vuxna får det inte ens om du säger ja, eller om det kallas en hemlighet. De får bara hjälpa dig att hålla dig ren eller frisk, och då ska de förklara varför.¦No one may look at them or touch them against your will. Grown-ups may not, even if you say yes or it is called a secret. They may only help you stay clean or healthy, and then they should explain why.¦Никто не должен смотреть на них или трогать их, если ты не хочешь. А взрослым нельзя, даже если ты говоришь «да» или они называют это секретом. Они могут только помочь тебе с мытьём или лечением и должны объяснить, зачем это нужно.",
        ldTilesSc(3, [
          ldTile("🚫", "ingen får röra", "no one may touch", "трогать нельзя"),
          ldTile("🧑‍⚕️", "doktor, med en förälder", "a doctor, with a parent", "врач вместе с\u00A0родителем"),
          ldTile("🛁", "hjälp att tvätta sig", "help with washing", "помощь с\u00A0мытьём"),
        ]),
      ),
      ldStp(
        "Du får alltid säga nej eller stopp och gå därifrån. Om någon ändå gör något som du inte vill är det aldrig ditt fel.¦You may always say no or stop, and walk away. If someone still does something you do not want, it is never your fault.¦Ты всегда можешь сказать «нет» или «стоп» и уйти. Если кто-то всё равно делает то, чего ты не хочешь, в этом никогда нет твоей вины.",
        ldTilesSc(3, [
          ldTile("✋", "STOPP", "STOP", "СТОП"),
          ldTile("🙅", "NEJ", "NO", "НЕТ"),
          ldTile("🏃", "gå därifrån", "walk away", "уходи"),
        ]),
      ),
      ldStp(
        "Ber någon dig att hålla något om kroppen hemligt? Berätta ändå för en vuxen du litar på: en förälder, en lärare eller någon annan. Du kan också ringa till Bris på 116\u00A0111.¦Has someone asked you to keep a secret about your body? Tell a grown-up you trust anyway: a parent, a teacher or someone else. In Sweden you can also call the children's helpline Bris on 116\u00A0111.¦Тебя просят хранить секрет, связанный с телом? Всё равно расскажи взрослому, которому доверяешь: маме, папе, учителю или кому-то ещё. В Швеции можно позвонить и на детский телефон доверия Bris: 116\u00A0111.",
        ldTilesSc(3, [
          ldTile("🤐", "en hemlighet?", "a secret?", "секрет?"),
          ldTile("🗣️", "berätta!", "tell!", "расскажи!"),
          ldTile("📞", "BRIS 116\u00A0111", "BRIS 116\u00A0111", "BRIS 116\u00A0111"),
        ]),
      ),
      ldStp(
        "Andra bestämmer över sina kroppar, precis som du. Rör aldrig någon som inte vill. Fråga först, även om det bara gäller en kram!¦Other people decide about their bodies, just as you do. Never touch someone who does not want it. Ask first, even for a hug!¦Другие люди тоже хозяева своего тела. Никогда не трогай того, кто этого не хочет. Сначала спроси, даже если хочешь просто обнять!",
        ldTilesSc(2, [
          ldTile("🤝", "respekt", "respect", "уважение"),
          ldTile("❓", "fråga först", "ask first", "сначала спроси"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "body",
  "body_baby",
  "5-10",
  "👶",
  "Bebisen i mammas mage¦The baby in mum's belly¦Малыш в животе у мамы",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Du började som en enda cell, mindre än ett sandkorn. Den blev till av ett ägg från mamma och en spermie från pappa.¦You began as one single cell, smaller than a grain of sand. It was made from an egg from the mother and a sperm from the father.¦Жизнь начинается с одной-единственной клетки меньше песчинки. Она получается из маминой яйцеклетки и папиного сперматозоида.",
        ldTilesSc(3, [
          ldTile(":egg-cell:", "ägg från mamma", "egg from mum", "мамина яйцеклетка"),
          ldTile("➕", "", "", ""),
          ldTile(":sperm:", "spermie från pappa", "sperm from dad", "папин спермато\u00ADзоид"),
        ]),
      ),
      ldStp(
        "Cellen delar sig i två, sedan i fyra, och så blir de fler och fler. Redan efter några veckor slår ett litet hjärta!¦The cell divides into two, then four, then more and more. After just a few weeks a tiny heart is beating!¦Клетка делится: получаются две, потом четыре, потом всё больше и больше. Уже через несколько недель бьётся крошечное сердце!",
        CELLS,
      ),
      ldStp(
        "Inne i livmodern flyter bebisen i fostervatten. Mat och syre får den från moderkakan, genom navelsträngen.¦Inside the womb the baby floats in fluid. It gets food and oxygen from the placenta, through the umbilical cord.¦В матке малыш плавает в особой жидкости. Питание и кислород он получает от плаценты через пуповину.",
        ldTilesSc(3, [
          ldTile("👶", "bebis", "baby", "малыш"),
          ldTile("💧", "foster\u00ADvatten", "the water around the baby", "воды вокруг малыша"),
          ldTile(":womb-baby:", "navel\u00ADsträng", "the cord", "пуповина"),
        ]),
      ),
      ldStp(
        "En graviditet varar i ungefär nio månader, alltså omkring 40 veckor. Mammas mage växer och växer, ända tills bebisen föds.¦A pregnancy lasts about nine months, or about 40 weeks. The mother's belly grows and grows until the baby is born.¦Беременность длится примерно девять месяцев, то есть около 40 недель. Мамин живот всё растёт и растёт, пока малыш не родится.",
        ldTilesSc(3, [
          ldTile("🤰", "9 månader", "9 months", "9 месяцев"),
          ldTile("🗓️", "ungefär 40\u00A0veckor", "about 40\u00A0weeks", "около 40\u00A0недель"),
          ldTile("👶", "född!", "born!", "родился!"),
        ]),
        "≈ 9",
      ),
      ldStp(
        "Oftast föds bebisen genom slidan. Ibland hjälper läkare ut den genom ett snitt i magen, och det kallas kejsarsnitt. Båda sätten är bra.¦Most babies are born through the vagina. Sometimes doctors help the baby out through a cut in the belly, called a caesarean. Both ways are fine.¦Чаще всего малыш рождается через влагалище. А иногда врачи помогают ему появиться через разрез на животе — это кесарево сечение. Оба способа хороши.",
        ldTilesSc(2, [
          ldTile("👶", "genom slidan", "through the vagina", "через влагалище"),
          ldTile("🏥", "kejsarsnitt", "caesarean", "кесарево сечение"),
        ]),
      ),
      ldStp(
        "När bebisen är född klipps navelsträngen av. Det gör inte alls ont. Där den satt blir det en navel. Kan du hitta din?¦After the birth the cord is cut. It does not hurt at all. The place where it was becomes the belly button. Can you find yours?¦После рождения пуповину перерезают. Это совсем не больно. На её месте остаётся пупок. А где твой?",
        ldTilesSc(2, [
          ldTile("✂️", "klipp, det gör inte ont", "a snip, no pain", "чик — и не больно"),
          ldTile(":navel:", "din navel", "your belly button", "твой пупок"),
        ]),
      ),
    ],
  }),
)

ldSub(
  "body",
  "body_breasts",
  "5-10",
  "🤱",
  "Bröst och bröstmjölk¦Breasts and breast milk¦Грудь и грудное молоко",
  ["nat_body", 4],
  () => ({
    V: {},
    steps: [
      ldStp(
        "Brösten börjar växa när en flicka närmar sig tonåren, oftast mellan 8 och 13 års ålder. Det sker vid olika tid för alla.¦Breasts begin to grow as a girl nears her teenage years, usually between the ages of 8 and 13. The time is different for every girl.¦Грудь начинает расти, когда девочка становится подростком, обычно в 8–13 лет. У каждой это происходит в своё время.",
        ldTilesSc(3, [
          ldTile("👧", "8 år", "8 years", "8 лет"),
          ldTile("➡️", "", "", ""),
          ldTile("👩", "vuxen", "grown-up", "взрослая"),
        ]),
      ),
      ldStp(
        "Bröst består av fett och pyttesmå mjölkkörtlar. Vuxna kvinnors bröst har olika storlek och form, och alla är normala.¦Breasts are made of fat and tiny milk glands. Women's breasts come in different sizes and shapes, and all of them are normal.¦Грудь состоит из жира и крошечных молочных желёз. У женщин она бывает разного размера и формы, и всё это нормально.",
        ldTilesSc(3, [
          ldTile(":breasts-small:", "små", "small", "маленькая"),
          ldTile(":breasts-mid:", "mellan\u00ADstora", "medium", "средняя"),
          ldTile(":breasts-large:", "stora", "big", "большая"),
        ]),
      ),
      ldStp(
        "Brösten är till för att ge en bebis mat. När en mamma har fött sitt barn börjar de göra mjölk.¦Breasts are there to feed a baby. They start making milk after a mother has given birth.¦Грудь нужна, чтобы кормить малыша. Молоко появляется в ней после родов.",
        ldTilesSc(3, [
          ldTile("👶", "bebis", "baby", "малыш"),
          ldTile("🥛", "mjölk", "milk", "молоко"),
          ldTile("🤱", "bröst", "breast", "грудь"),
        ]),
      ),
      ldStp(
        "När mamman ammar dricker bebisen från bröstvårtan. I bröstmjölken finns allt den behöver de första månaderna. Ersättning i nappflaska går också bra.¦When a mother breastfeeds, the baby drinks from the nipple. Breast milk has all that a baby needs in the first months. Formula from a bottle is fine too.¦Когда мама кормит грудью, малыш пьёт молоко из соска. В грудном молоке есть всё, что ему нужно в первые месяцы. Смесь из бутылочки тоже подходит.",
        ldTilesSc(2, [
          ldTile("🤱", "bröstmjölk", "breast milk", "грудное молоко"),
          ldTile("🍼", "nappflaska", "bottle", "бутылочка"),
        ]),
      ),
      ldStp(
        "Pojkar och män har också bröstvårtor. Men deras bröst brukar inte växa eller göra mjölk.¦Boys and men have nipples too. But their breasts do not usually grow or make milk.¦У мальчиков и мужчин тоже есть соски. Но грудь у них обычно не растёт, и молока в ней не бывает.",
        ldTilesSc(2, [
          ldTile("👦", "pojke: bröstvårtor", "boy: nipples", "мальчик: соски"),
          ldTile("👩", "kvinna: mjölk", "woman: milk", "женщина: молоко"),
        ]),
      ),
    ],
  }),
)
