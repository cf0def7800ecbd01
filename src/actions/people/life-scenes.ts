import { withBoundTexts } from "../action";
import type { BodyAction } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats, type FaceBeat, speaking } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { eager, pleased, beaming, laughing, blissful, calm, snug, puckered, curious, startled } = LOOKS;
const { intent, straining, proud, hurt, left, right } = LOOKS;

const GAZING: FaceMood = { eyes: "wide", glance: -1, brows: "raised", mouth: "mouth-o" };
const ADMIRING: FaceMood = { eyes: "wide", glance: -1, mouth: "mouth-open" };
const WORKING: FaceMood = { glance: -1, brows: "set", mouth: "mouth-flat" };
const SINGING: FaceMood = { eyes: "happy", mouth: "mouth-o", flushed: true };
const MUNCHING: FaceMood = { glance: -1, mouth: "mouth-w" };
const ANXIOUS: FaceMood = { eyes: "startled", brows: "worried", mouth: "mouth-wave" };

/** Two looks that take turns. */
const alternating = (from: number, to: number, count: number, ...looks: [FaceMood, FaceMood]) =>
  Array.from({ length: count }, (_, index): FaceBeat => [from + ((to - from) * index) / count, looks[index % 2]!]);

interface LifeScene extends BodyAction {
  /** The submenu that it stands in. Those without one stand above the submenus. */
  section?: "restAndCare" | "travelAndShopping" | "healthAndExercise" | "homeAndFocus";
}

function lifeScenes<State extends string>(records: Readonly<Record<State, LifeScene>>) {
  const found = Object.entries<LifeScene>(records).map(([state, scene]) => [
    state,
    { ...scene, keywords: "生活 持续 场景" },
  ]);
  return withBoundTexts(Object.fromEntries(found) as Record<State, LifeScene>);
}

/** Everyday activities that last until another state is played. Each has a room of its own. */
export const LIFE_SCENES = lifeScenes({
  useRestroom: {
    names: {
      "zh-CN": "上厕所",
      "zh-TW": "上廁所",
      en: "Use restroom",
      es: "Ir al baño",
      fr: "Aller aux toilettes",
      ja: "トイレに行く",
    },
    description: "进入洗手间，关门后持续停留",
    phrase: {
      "zh-CN": "去洗手间，完成前会关好门",
      "zh-TW": "去一下洗手間，會把門關好",
      en: "Occupied! Back soon.",
      es: "¡Ocupado! Ya vuelvo.",
      fr: "Occupé ! Je reviens.",
      ja: "入ってまーす！",
    },
    emoji: "🚪",
    play: beats([0, ANXIOUS, "exprNervous"], [0.16, hurt, "exprNervous"]),
  },
  takeShower: {
    names: {
      "zh-CN": "洗澡",
      "zh-TW": "洗澡",
      en: "Take a shower",
      es: "Ducharse",
      fr: "Prendre une douche",
      ja: "シャワーを浴びる",
    },
    description: "进入淋浴间，玻璃门逐渐布满水蒸气",
    phrase: {
      "zh-CN": "洗澡中，玻璃门上都是水蒸气",
      "zh-TW": "洗澡中，玻璃門上都是水蒸氣",
      en: "Gentle wash, no peeking!",
      es: "Lavado delicado. ¡No mires!",
      fr: "Lavage délicat, on ne regarde pas !",
      ja: "手洗いコース中、のぞかないでね！",
    },
    emoji: "🚿",
    play: beats(
      [0, snug],
      ...alternating(0.3, 0.8, 6, laughing, SINGING).map(([from, mood]): FaceBeat => [from, mood, "exprMusic"]),
      [0.8, blissful],
    ),
  },
  flyAirplane: {
    names: {
      "zh-CN": "坐飞机",
      "zh-TW": "搭飛機",
      en: "Take a flight",
      es: "Viajar en avión",
      fr: "Prendre l’avion",
      ja: "飛行機に乗る",
    },
    description: "登机后持续飞行，直到下一项操作",
    phrase: {
      "zh-CN": "云朵好像棉花糖...",
      "zh-TW": "雲朵好像棉花糖…",
      en: "The clouds look like stuffing…",
      es: "Las nubes parecen algodón…",
      fr: "On dirait du coton, ces nuages…",
      ja: "雲がわたあめみたい…",
    },
    emoji: "✈️",
    play: beats(
      [0, left],
      [0.1, GAZING],
      [0.24, ADMIRING],
      [0.48, pleased],
      [0.56, laughing, "exprTravel"],
      [0.93, pleased],
    ),
    section: "travelAndShopping",
  },
  rideTrain: {
    names: {
      "zh-CN": "坐火车",
      "zh-TW": "搭火車",
      en: "Ride the train",
      es: "Viajar en tren",
      fr: "Prendre le train",
      ja: "電車に乗る",
    },
    description: "上车后持续乘坐火车",
    phrase: {
      "zh-CN": "哐当哐当，去远方...",
      "zh-TW": "匡噹匡噹，去遠方…",
      en: "Clickety-clack…",
      es: "Chucu, chucu, chu…",
      fr: "Tchou tchou, en route…",
      ja: "がたんごとん…",
    },
    emoji: "🚆",
    play: beats([0, left], [0.16, ADMIRING], [0.4, pleased], [0.52, puckered], [0.72, blissful, "exprRelaxed"]),
    section: "travelAndShopping",
  },
  driveCar: {
    names: { "zh-CN": "开车", "zh-TW": "開車", en: "Drive", es: "Conducir", fr: "Conduire", ja: "ドライブする" },
    description: "上车后持续驾驶",
    phrase: {
      "zh-CN": "系好安全带，出发！",
      "zh-TW": "繫好安全帶，出發！",
      en: "Buckle up, teddy!",
      es: "¡Abróchate, osito!",
      fr: "Attache-toi, nounours !",
      ja: "シートベルトよし、出発！",
    },
    emoji: "🚗",
    play: beats([0, intent], [0.1, WORKING], [0.42, pleased], [0.56, laughing], [0.88, intent]),
    section: "travelAndShopping",
  },
  phoneCall: {
    names: {
      "zh-CN": "打电话",
      "zh-TW": "講電話",
      en: "Make a call",
      es: "Llamar por teléfono",
      fr: "Téléphoner",
      ja: "電話する",
    },
    description: "接通电话后持续通话",
    phrase: {
      "zh-CN": "喂？是我呀！",
      "zh-TW": "喂？是我啦！",
      en: "Hello? Speaking!",
      es: "¿Hola? ¡Soy yo!",
      fr: "Allô ? C’est moi !",
      ja: "もしもし？",
    },
    emoji: "📞",
    play: beats(
      ...speaking(0, 0.42, 4600, "talk"),
      [0.42, right],
      [0.56, calm],
      [0.6, right],
      [0.68, curious],
      [0.77, laughing],
    ),
    section: "homeAndFocus",
  },
  sleepInBed: {
    names: {
      "zh-CN": "躺床睡觉",
      "zh-TW": "上床睡覺",
      en: "Sleep in bed",
      es: "Dormir en la cama",
      fr: "Dormir dans son lit",
      ja: "ベッドで寝る",
    },
    description: "钻进被窝后持续睡眠",
    phrase: {
      "zh-CN": "晚安，梦里见...",
      "zh-TW": "晚安，夢裡見…",
      en: "Night night…",
      es: "Dulces sueños…",
      fr: "Bonne nuit, à demain…",
      ja: "おやすみ、また夢でね…",
    },
    emoji: "🛏️",
    mood: PLAIN_CUES.sleep,
    cue: "sleep",
  },
  shopAtMall: {
    names: {
      "zh-CN": "逛商场",
      "zh-TW": "逛商場",
      en: "Go shopping",
      es: "Ir de compras",
      fr: "Faire les boutiques",
      ja: "買い物に行く",
    },
    description: "进入商场后持续购物",
    phrase: {
      "zh-CN": "我就看看，不买...",
      "zh-TW": "我只是看看，不買…",
      en: "Just looking, honest…",
      es: "Solo miro, de verdad…",
      fr: "Je regarde, c’est tout…",
      ja: "見るだけ、見るだけ…",
    },
    emoji: "🛍️",
    play: beats([0, ADMIRING], [0.36, beaming], [0.6, right]),
    section: "travelAndShopping",
  },
  workout: {
    names: {
      "zh-CN": "健身",
      "zh-TW": "健身",
      en: "Work out",
      es: "Hacer ejercicio",
      fr: "Faire du sport",
      ja: "筋トレする",
    },
    description: "开始器械训练并持续进行",
    phrase: {
      "zh-CN": "把棉花练成肌肉！",
      "zh-TW": "把棉花練成肌肉！",
      en: "Turning fluff into muscle!",
      es: "¡De algodón a músculo!",
      fr: "Du coton au muscle !",
      ja: "綿を筋肉に変えるぞ！",
    },
    emoji: "🏋️",
    play: beats([0, intent], [0.28, straining], [0.46, straining, "exprExercise"], [0.8, puckered]),
    section: "healthAndExercise",
  },
  swim: {
    names: { "zh-CN": "游泳", "zh-TW": "游泳", en: "Swim", es: "Nadar", fr: "Nager", ja: "泳ぐ" },
    description: "下水后持续游泳",
    phrase: {
      "zh-CN": "扑腾扑腾，浮起来啦！",
      "zh-TW": "啪噠啪噠，浮起來了！",
      en: "Look, I float!",
      es: "¡Mira, floto!",
      fr: "Regarde, je flotte !",
      ja: "ぷかぷか、浮いた！",
    },
    emoji: "🏊",
    play: beats([0, eager], [0.3, laughing], [0.62, pleased], [0.84, snug]),
    section: "healthAndExercise",
  },
  seeDoctor: {
    names: {
      "zh-CN": "看病",
      "zh-TW": "看醫生",
      en: "See a doctor",
      es: "Ir al médico",
      fr: "Aller chez le médecin",
      ja: "病院に行く",
    },
    description: "进入诊室后持续就诊",
    phrase: {
      "zh-CN": "医生，轻一点哦...",
      "zh-TW": "醫生，輕一點喔…",
      en: "Just a seam check…",
      es: "Revisión de costuras…",
      fr: "Contrôle des coutures…",
      ja: "縫い目の健診です…",
    },
    emoji: "🩺",
    play: beats([0, ANXIOUS, "exprNervous"], [0.36, hurt, "exprNervous"]),
    section: "restAndCare",
  },
  cook: {
    names: { "zh-CN": "做饭", "zh-TW": "煮飯", en: "Cook", es: "Cocinar", fr: "Cuisiner", ja: "料理する" },
    description: "进入厨房后持续烹饪",
    phrase: {
      "zh-CN": "秘方是多放一点爱！",
      "zh-TW": "祕方是多放一點愛！",
      en: "Something smells good!",
      es: "¡Qué bien huele!",
      fr: "Ça sent bon, non ?",
      ja: "かくし味は愛情！",
    },
    emoji: "🍳",
    play: beats([0, right], [0.3, intent], [0.44, curious], [0.72, snug], [0.8, laughing, "exprBigEyes"]),
    section: "homeAndFocus",
  },
  eatMeal: {
    names: {
      "zh-CN": "吃饭",
      "zh-TW": "吃飯",
      en: "Have a meal",
      es: "Comer",
      fr: "Passer à table",
      ja: "ごはんを食べる",
    },
    description: "坐到餐桌前持续用餐",
    phrase: {
      "zh-CN": "你也要好好吃饭哦！",
      "zh-TW": "你也要好好吃飯喔！",
      en: "Slurp! Have you eaten?",
      es: "¡Ñam! ¿Ya has comido?",
      fr: "Miam ! Tu as mangé, toi ?",
      ja: "いただきます！ごはん食べた？",
    },
    emoji: "🍜",
    play: beats(
      [0, { eyes: "wide", mouth: "mouth-tongue" }],
      [0.22, eager],
      [0.38, puckered],
      ...alternating(0.6, 1, 8, blissful, beaming),
    ),
    section: "homeAndFocus",
  },
  deskWork: {
    names: {
      "zh-CN": "办公",
      "zh-TW": "辦公",
      en: "Work at the desk",
      es: "Trabajar",
      fr: "Travailler au bureau",
      ja: "デスクワーク",
    },
    description: "坐到书桌前持续工作",
    phrase: {
      "zh-CN": "陪你一起努力...",
      "zh-TW": "陪你一起努力…",
      en: "Very busy. Very important.",
      es: "Trabajando, como tú…",
      fr: "Au boulot, comme toi…",
      ja: "一緒にお仕事中…",
    },
    emoji: "💻",
    play: beats([0, WORKING], [0.6, calm], [0.66, eager, "exprFocused"], [0.83, laughing], [0.95, proud]),
    section: "homeAndFocus",
  },
  readBook: {
    names: {
      "zh-CN": "读书学习",
      "zh-TW": "讀書學習",
      en: "Read and study",
      es: "Leer y estudiar",
      fr: "Lire et étudier",
      ja: "読書・勉強",
    },
    description: "坐下后持续阅读学习",
    phrase: {
      "zh-CN": "再看一章就好...",
      "zh-TW": "再看一章就好…",
      en: "One more chapter…",
      es: "Un capítulo más…",
      fr: "Encore un chapitre…",
      ja: "あと1章だけ…",
    },
    emoji: "📚",
    play: beats(...alternating(0, 0.46, 4, left, right), [0.46, curious, "exprBigEyes"], [0.68, beaming], [0.9, left]),
    section: "homeAndFocus",
  },
  watchTV: {
    names: {
      "zh-CN": "看电视",
      "zh-TW": "看電視",
      en: "Watch TV",
      es: "Ver la tele",
      fr: "Regarder la télé",
      ja: "テレビを見る",
    },
    description: "坐到沙发后持续观看",
    phrase: {
      "zh-CN": "嘘，正演到精彩的！",
      "zh-TW": "噓，正演到精彩的！",
      en: "Shh, this is the good part!",
      es: "¡Shh, viene lo mejor!",
      fr: "Chut, c’est le meilleur moment !",
      ja: "しーっ、今いいところ！",
    },
    emoji: "📺",
    play: beats(
      [0, left],
      [0.1, GAZING],
      ...alternating(0.17, 0.34, 4, MUNCHING, left),
      [0.34, GAZING],
      ...alternating(0.41, 0.55, 4, MUNCHING, left),
      [0.55, { ...startled, glance: -1 }],
      [0.72, laughing],
      [0.86, ADMIRING],
    ),
    section: "homeAndFocus",
  },
  doLaundry: {
    names: {
      "zh-CN": "洗衣服",
      "zh-TW": "洗衣服",
      en: "Do the laundry",
      es: "Lavar la ropa",
      fr: "Faire la lessive",
      ja: "洗濯する",
    },
    description: "放入衣物后持续洗衣",
    phrase: {
      "zh-CN": "另一只袜子呢...",
      "zh-TW": "另一隻襪子呢…",
      en: "Where’s the other sock?",
      es: "¿Y el otro calcetín?",
      fr: "Où est l’autre chaussette ?",
      ja: "靴下がかたっぽない…",
    },
    emoji: "🧺",
    play: beats(
      [0, intent],
      [0.18, snug],
      [0.26, intent],
      [0.38, snug],
      [0.48, eager, "exprCleaning"],
      [0.72, blissful, "exprCleaning"],
    ),
    section: "homeAndFocus",
  },
  cleanRoom: {
    names: {
      "zh-CN": "打扫房间",
      "zh-TW": "打掃房間",
      en: "Clean the room",
      es: "Limpiar la habitación",
      fr: "Faire le ménage",
      ja: "部屋を掃除する",
    },
    description: "拿起工具后持续清洁",
    phrase: {
      "zh-CN": "正在打扫房间...",
      "zh-TW": "正在打掃房間…",
      en: "Chasing dust bunnies…",
      es: "Cazando pelusas…",
      fr: "Je chasse les moutons…",
      ja: "お掃除、お掃除…",
    },
    emoji: "🧹",
    play: beats([0, right], [0.16, straining], [0.36, right], [0.6, SINGING, "exprMusic"], [0.8, beaming, "exprMusic"]),
    section: "homeAndFocus",
  },
});
