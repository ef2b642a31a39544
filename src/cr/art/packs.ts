/** What each shipped pack holds. A drawing comes with the first pack that needs it. */
import type { CraftoryPack } from "../packs.ts"
import type { Pair } from "../store.ts"
import { drawing } from "./drawings.ts"
import { readName } from "./name.ts"
import { scene } from "./scenes.ts"

interface Contents {
  /** Each is a picture and a spot puzzle. */
  scenes: string[]
  /** Names; then hero, goal and the decoys. */
  stories: Record<string, [names: string, cast: string]>
  /** Every thing fits exactly one other in its set: a child is right to try any true answer. */
  pairs: Record<string, [names: string, pairs: string]>
  shadows: Record<string, [names: string, drawings: string]>
  /** Drawings that only saved games still show. */
  former?: string
}

const PACKS: Record<string, Contents> = {
  builtin: {
    scenes: ["farm", "sea", "garden", "party"],
    stories: {
      mouse: ["The mouse and the cheese | Musen och osten | Мышка и сыр", "mouse cheese cat wall puddle"],
      dog: ["The dog goes home | Hunden går hem | Собака идёт домой", "dog kennel wall puddle frog"],
      rabbit: [
        "The hungry rabbit | Den hungriga kaninen | Голодный кролик",
        "rabbit carrot fox puddle rock wall",
      ],
      bee: ["The bee and the flower | Biet och blomman | Пчела и цветок", "bee flower web rain frog"],
      bear: ["Honey for the bear | Honung till björnen | Мёд для медведя", "bear honey bee puddle log rock"],
      squirrel: [
        "The squirrel's acorn | Ekorrens ekollon | Белка и жёлудь",
        "squirrel acorn fox puddle rock",
      ],
    },
    pairs: {
      food: [
        "Who eats what? | Vem äter vad? | Кто что ест?",
        "mouse cheese, dog bone, rabbit carrot, monkey banana, cat fish, panda bamboo, bird worm, baby bottle",
      ],
      homes: [
        "Who lives where? | Vem bor var? | Кто где живёт?",
        "dog kennel, bird nest, bee hive, spider web, cow barn, fish bowl, ant anthill, princess castle",
      ],
      together: [
        "What goes together? | Vad hör ihop? | Что к чему подходит?",
        "key lock, rain umbrella, toothbrush tooth, ball goal, letter postbox, baby bottle, brush palette, saw log",
      ],
    },
    shadows: {
      animals: [
        "Animal shadows | Djurens skuggor | Тени животных",
        "giraffe elephant turtle snail butterfly duck camel crab cat",
      ],
    },
    former: "grass pond child house",
  },
  journeys: {
    scenes: ["train", "space", "harbour"],
    stories: {
      rocket: ["Off to the moon | Resan till månen | Полёт на Луну", "rocket moon comet saucer planet"],
      fire: ["Fire! Fire! | Det brinner! | Пожар!", "fire_engine fire barrier wall tractor barrier"],
      island: [
        "Sailing to the island | Seglatsen till ön | Путь к острову",
        "boat island shark rock octopus rain",
      ],
    },
    pairs: {
      work: [
        "Who needs what? | Vem behöver vad? | Кому что нужно?",
        "firefighter fire_engine, farmer tractor, astronaut rocket, pilot airplane, cook pan, painter palette, doctor ambulance, police police_car",
      ],
    },
    shadows: {
      vehicles: [
        "Shadows on the move | Fordonens skuggor | Тени транспорта",
        "helicopter car tractor train airplane boat bicycle scooter rocket",
      ],
    },
  },
  adventures: {
    scenes: ["castle", "dinosaurs", "winter"],
    stories: {
      princess: [
        "The way to the castle | Vägen till slottet | Дорога к замку",
        "princess castle dragon ghost wall puddle web",
      ],
      monkey: ["The monkey's banana | Apans banan | Обезьяна и банан", "monkey banana snake tiger cactus"],
      penguin: [
        "The penguin goes fishing | Pingvinen fiskar | Пингвин на рыбалке",
        "penguin fish shark snowman rock",
      ],
    },
    pairs: {
      origins: [
        "Where does it come from? | Var kommer det ifrån? | Что откуда берётся?",
        "milk cow, egg hen, honey bee, apple tree, bread wheat, chips potato, snowman snow, butterfly caterpillar",
      ],
      body: [
        "From head to toe | Från topp till tå | С головы до ног",
        "hand glove, foot shoe, eye glasses, ear headphones, hair comb, tooth toothbrush, tongue ice_cream, tummy shirt",
      ],
    },
    shadows: {},
    former: "yarn sheep popcorn corn head cap nose mouth leg trousers",
  },
}

const PACK_KEYS = Object.keys(PACKS)

function drawingsNeeded({ stories, pairs, shadows, former }: Contents): string[] {
  const lists = [stories, pairs, shadows].flatMap(table => Object.values(table).map(([, keys]) => keys))
  return [...lists, ...(former ? [former] : [])].flatMap(keys => keys.split(/,? /))
}

const mapped = <T>(table: Record<string, [string, string]>, make: (keys: string) => T) =>
  Object.fromEntries(
    Object.entries(table).map(([key, [names, keys]]) => [key, { name: readName(names), ...make(keys) }]),
  )

export function craftoryPack(key: string): CraftoryPack {
  const contents = PACKS[key]
  const earlier = PACK_KEYS.slice(0, PACK_KEYS.indexOf(key)).flatMap(other => drawingsNeeded(PACKS[other]))
  const drawings = new Set(drawingsNeeded(contents).filter(needed => !earlier.includes(needed)))
  const scenes = contents.scenes.map(scene)
  return {
    format: 1,
    pack: `cr_${key}`,
    drawings: Object.fromEntries([...drawings].map(needed => [needed, drawing(needed)])),
    stories: mapped(contents.stories, cast => {
      const [hero, goal, ...decoys] = cast.split(" ")
      return { hero, goal, decoys }
    }),
    pictures: scenes.map(({ picture }) => picture),
    spots: Object.fromEntries(scenes.map(({ spot }) => [spot.picture, spot])),
    matches: {
      ...mapped(contents.pairs, pairs => ({ pairs: pairs.split(", ").map(pair => pair.split(" ") as Pair) })),
      ...mapped(contents.shadows, shadows => ({ shadows: shadows.split(" ") })),
    },
  }
}
