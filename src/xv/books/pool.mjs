/** The common words that any book may borrow. */
const list = words => words.trim().split(/\s+/)

/**
 * The keys must be the languages that make.mjs goes through, since it joins the list of each one.
 * The words then take the same way as a book's text: they are cut into words again, reduced to
 * stems, and recorded once per stem, under a path that books and pool share. A word listed twice,
 * or found in a story too, therefore costs no second recording. A new word is spoken on the next
 * run. A removed one leaves its recording behind, told at the end as unnamed unless a book still
 * uses it. The trim in `list` keeps the line break after the backtick from becoming an empty first
 * word.
 */
export const POOL = {
  sv: list(`
    jag du han hon den det vi ni de mig dig oss dem sig min mitt mina din ditt sin sitt hans hennes en ett
    och men eller att som om så när för inte ja nej i på till från med av under över upp ner in ut vid efter
    här där nu då sedan igen också bara mycket alla allt ingen något vem vad var hur varför hem hemma borta
    är har hade kan ska vill måste blir blev får fick gör går gick kommer kom ser såg säger sa tar ger vet
    heter bor sover äter dricker leker hoppar springer simmar flyger sitter står ligger läser sjunger
    skrattar gråter tittar titta ropar stor stora liten litet lilla små glad ledsen rädd arg trött snäll fin
    god bra varm kall röd blå gul grön vit svart två tre fyra fem sex sju åtta nio tio hej tack oj
    mamma pappa mormor morfar farmor farfar barn pojke flicka vän hund katt ko häst gris får anka fågel fisk
    mus björn kanin räv groda hus dörr säng bord stol bok boll bil båt tåg sol måne stjärna träd blomma skog
    vatten snö regn mat mjölk äpple ägg dag natt morgon kväll hand fot gång slut`),
  en: list(`
    i you he she it we they me him her us them my your his our their a an the this that and but or so if when
    for not yes no in on at to from with of under over up down out into after here there now then again too
    very all some who what where how why home away is am are was were be has have had can will want do does
    did go goes went come comes came see saw say says said take give get know like love make live sleep eat
    drink play jump run swim fly sit read sing laugh cry look help big little small happy sad angry tired
    kind good warm cold red blue yellow green white black one two three four five six seven eight nine ten
    hello thank please oh mummy daddy grandma grandpa baby boy girl friend dog cat cow horse pig sheep duck
    bird fish mouse bear rabbit fox frog house door bed table chair book ball car boat train sun moon star
    tree flower forest water snow rain food milk apple egg day night morning hand foot once upon time end
    it's don't`),
  ru: list(`
    я ты он она оно мы вы они меня тебя мне тебе его её ему нас мой моя твой наш это этот и а но или что как
    если когда не да нет в на к с у из от под над за по до для вверх вниз здесь там тут вот теперь потом опять
    тоже очень все всё кто где куда почему дома домой был была были будет есть может хочет хочу идёт пошёл
    пришёл видит говорит сказал сказала знает любит жил живёт спит ест пьёт играет прыгает бежит плывёт летит
    сидит стоит лежит читает поёт смеётся плачет смотри большой большая маленький маленькая весёлый грустный
    добрый хорошо тепло холодно красный синий жёлтый зелёный белый чёрный один два три четыре пять шесть семь
    восемь девять десять привет пока спасибо пожалуйста ой мама папа бабушка дедушка малыш мальчик девочка
    друг собака кошка кот корова лошадь свинка овечка утка птица рыба мышка медведь заяц лиса лягушка дом
    дверь кровать стол стул книга мяч машина лодка поезд солнце луна звезда дерево цветок лес вода снег дождь
    каша молоко яблоко яйцо день ночь утро вечер рука нога однажды конец`),
}
