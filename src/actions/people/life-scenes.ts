/*
 * Describes long-lasting everyday scenes and the faces that go with them. Fixed beats are mixed
 * with generated runs: alternating swaps two looks at even steps, and speaking moves the mouth
 * through a phone call. Both return arrays that are spread into the call of beats, so a scene ends
 * up as one flat list in ascending order. The group goes through lifeScenes instead of the usual
 * actions helper, because its entries may also name a submenu. The looks below must be defined
 * before the group, which reads them while the module loads.
 */
import { readGroup, type WrittenGroup } from "../action";
import type { BodyAction } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats, type FaceBeat, speaking } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

/**
 * watchTV spreads startled into a new object with a glance to the left; the shared look names no
 * glance and stays unchanged for others. In takeShower, laughing takes turns with SINGING from 0.3
 * to 0.8 in six steps of about 0.083, so SINGING starts at 0.383 and ends the run from 0.717. The
 * generated beats have no cue, so the map adds the music to each; blissful at 0.8 names none and
 * ends it.
 */
const { eager, pleased, beaming, laughing, blissful, calm, snug, puckered, curious, startled } = LOOKS;
/**
 * In readBook, left and right take turns at 0, 0.115, 0.23 and 0.345, and curious follows at 0.46.
 * The end of a run is not a beat itself, so the next beat can start there without a clash. In
 * workout, straining stands twice in a row: the look stays the same at 0.46 and only the cue
 * begins.
 */
const { intent, straining, proud, hurt, left, right } = LOOKS;

/**
 * Raised brows and a round mouth set this apart from ADMIRING, which follows it in flyAirplane at
 * 0.24.
 */
const GAZING: FaceMood = { eyes: "wide", glance: -1, brows: "raised", mouth: "mouth-o" };
/**
 * It names no brows, so the designed ones return when it follows GAZING.
 */
const ADMIRING: FaceMood = { eyes: "wide", glance: -1, mouth: "mouth-open" };
/**
 * This is intent with the eyes turned left. When driveCar goes from intent to this at 0.1, only
 * the eyes move.
 */
const WORKING: FaceMood = { glance: -1, brows: "set", mouth: "mouth-flat" };
/**
 * It differs from laughing in mouth, brows and cheeks while the eyes stay happy, so taking turns
 * in the shower moves the mouth without opening the eyes.
 */
const SINGING: FaceMood = { eyes: "happy", mouth: "mouth-o", flushed: true };
/**
 * Like left, it glances to the left, so only the mouth moves when the two take turns, which reads
 * as chewing while the eyes stay on one spot. In watchTV the first run starts at 0.17 with steps
 * of 0.0425, the second at 0.41 with steps of 0.035.
 */
const MUNCHING: FaceMood = { glance: -1, mouth: "mouth-w" };
/**
 * Both scenes that open with this go on to hurt with the same nervous cue, so the cue runs from 0
 * to the end on one clock.
 */
const ANXIOUS: FaceMood = { eyes: "startled", brows: "worried", mouth: "mouth-wave" };

/** Two looks that take turns. */
const alternating = (from: number, to: number, count: number, ...looks: [FaceMood, FaceMood]) =>
  Array.from({ length: count }, (_, index): FaceBeat => [from + ((to - from) * index) / count, looks[index % 2]!]);

/**
 * BodyAction, the type that actionOf returns, has no section, so the submenu has to be read from
 * this group. The union turns a misspelt submenu into a type error. The restroom, the shower and
 * sleeping in bed name none.
 */
interface LifeScene extends BodyAction {
  /** The submenu that it stands in. Those without one stand above the submenus. */
  section?: "restAndCare" | "travelAndShopping" | "healthAndExercise" | "homeAndFocus";
}

/**
 * The keywords are given once for the whole group, as no scene writes its own. State is inferred
 * from the keys of the group, so a new scene needs no list kept beside it. For phoneCall,
 * speaking(0, 0.42, 4600) makes round(0.42 * 4600 / 115) = 17 beats, all with the talk cue, which
 * therefore shows unbroken until right begins at 0.42. In eatMeal, eight beats of 0.05 start at
 * 0.6, and the last, beaming at 0.95, holds to the end. sleepInBed has no beats and sets mood and
 * cue directly.
 */
const lifeScenes = <State extends string>(group: WrittenGroup<State, LifeScene>) =>
  readGroup(group, { keywords: "生活 持续 场景" });

/** Everyday activities that last until another state is played. Each has a room of its own. */
export const LIFE_SCENES = lifeScenes({
  useRestroom: {
    words: {
      "zh-CN": ["上厕所", "去洗手间，完成前会关好门"],
      "zh-TW": ["上廁所", "去一下洗手間，會把門關好"],
      en: ["Use restroom", "Occupied! Back soon."],
      es: ["Ir al baño", "¡Ocupado! Ya vuelvo."],
      fr: ["Aller aux toilettes", "Occupé ! Je reviens."],
      ja: ["トイレに行く", "入ってまーす！"],
    },
    description: "进入洗手间，关门后持续停留",
    emoji: "🚪",
    play: beats([0, ANXIOUS, "exprNervous"], [0.16, hurt, "exprNervous"]),
  },
  takeShower: {
    words: {
      "zh-CN": ["洗澡", "洗澡中，玻璃门上都是水蒸气"],
      "zh-TW": ["洗澡", "洗澡中，玻璃門上都是水蒸氣"],
      en: ["Take a shower", "Gentle wash, no peeking!"],
      es: ["Ducharse", "Lavado delicado. ¡No mires!"],
      fr: ["Prendre une douche", "Lavage délicat, on ne regarde pas !"],
      ja: ["シャワーを浴びる", "手洗いコース中、のぞかないでね！"],
    },
    description: "进入淋浴间，玻璃门逐渐布满水蒸气",
    emoji: "🚿",
    play: beats(
      [0, snug],
      ...alternating(0.3, 0.8, 6, laughing, SINGING).map(([from, mood]): FaceBeat => [from, mood, "exprMusic"]),
      [0.8, blissful],
    ),
  },
  flyAirplane: {
    words: {
      "zh-CN": ["坐飞机", "云朵好像棉花糖..."],
      "zh-TW": ["搭飛機", "雲朵好像棉花糖…"],
      en: ["Take a flight", "The clouds look like stuffing…"],
      es: ["Viajar en avión", "Las nubes parecen algodón…"],
      fr: ["Prendre l’avion", "On dirait du coton, ces nuages…"],
      ja: ["飛行機に乗る", "雲がわたあめみたい…"],
    },
    description: "登机后持续飞行，直到下一项操作",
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
    words: {
      "zh-CN": ["坐火车", "哐当哐当，去远方..."],
      "zh-TW": ["搭火車", "匡噹匡噹，去遠方…"],
      en: ["Ride the train", "Clickety-clack…"],
      es: ["Viajar en tren", "Chucu, chucu, chu…"],
      fr: ["Prendre le train", "Tchou tchou, en route…"],
      ja: ["電車に乗る", "がたんごとん…"],
    },
    description: "上车后持续乘坐火车",
    emoji: "🚆",
    play: beats([0, left], [0.16, ADMIRING], [0.4, pleased], [0.52, puckered], [0.72, blissful, "exprRelaxed"]),
    section: "travelAndShopping",
  },
  driveCar: {
    words: {
      "zh-CN": ["开车", "系好安全带，出发！"],
      "zh-TW": ["開車", "繫好安全帶，出發！"],
      en: ["Drive", "Buckle up, teddy!"],
      es: ["Conducir", "¡Abróchate, osito!"],
      fr: ["Conduire", "Attache-toi, nounours !"],
      ja: ["ドライブする", "シートベルトよし、出発！"],
    },
    description: "上车后持续驾驶",
    emoji: "🚗",
    play: beats([0, intent], [0.1, WORKING], [0.42, pleased], [0.56, laughing], [0.88, intent]),
    section: "travelAndShopping",
  },
  phoneCall: {
    words: {
      "zh-CN": ["打电话", "喂？是我呀！"],
      "zh-TW": ["講電話", "喂？是我啦！"],
      en: ["Make a call", "Hello? Speaking!"],
      es: ["Llamar por teléfono", "¿Hola? ¡Soy yo!"],
      fr: ["Téléphoner", "Allô ? C’est moi !"],
      ja: ["電話する", "もしもし？"],
    },
    description: "接通电话后持续通话",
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
    words: {
      "zh-CN": ["躺床睡觉", "晚安，梦里见..."],
      "zh-TW": ["上床睡覺", "晚安，夢裡見…"],
      en: ["Sleep in bed", "Night night…"],
      es: ["Dormir en la cama", "Dulces sueños…"],
      fr: ["Dormir dans son lit", "Bonne nuit, à demain…"],
      ja: ["ベッドで寝る", "おやすみ、また夢でね…"],
    },
    description: "钻进被窝后持续睡眠",
    emoji: "🛏️",
    mood: PLAIN_CUES.sleep,
    cue: "sleep",
  },
  shopAtMall: {
    words: {
      "zh-CN": ["逛商场", "我就看看，不买..."],
      "zh-TW": ["逛商場", "我只是看看，不買…"],
      en: ["Go shopping", "Just looking, honest…"],
      es: ["Ir de compras", "Solo miro, de verdad…"],
      fr: ["Faire les boutiques", "Je regarde, c’est tout…"],
      ja: ["買い物に行く", "見るだけ、見るだけ…"],
    },
    description: "进入商场后持续购物",
    emoji: "🛍️",
    play: beats([0, ADMIRING], [0.36, beaming], [0.6, right]),
    section: "travelAndShopping",
  },
  workout: {
    words: {
      "zh-CN": ["健身", "把棉花练成肌肉！"],
      "zh-TW": ["健身", "把棉花練成肌肉！"],
      en: ["Work out", "Turning fluff into muscle!"],
      es: ["Hacer ejercicio", "¡De algodón a músculo!"],
      fr: ["Faire du sport", "Du coton au muscle !"],
      ja: ["筋トレする", "綿を筋肉に変えるぞ！"],
    },
    description: "开始器械训练并持续进行",
    emoji: "🏋️",
    play: beats([0, intent], [0.28, straining], [0.46, straining, "exprExercise"], [0.8, puckered]),
    section: "healthAndExercise",
  },
  swim: {
    words: {
      "zh-CN": ["游泳", "扑腾扑腾，浮起来啦！"],
      "zh-TW": ["游泳", "啪噠啪噠，浮起來了！"],
      en: ["Swim", "Look, I float!"],
      es: ["Nadar", "¡Mira, floto!"],
      fr: ["Nager", "Regarde, je flotte !"],
      ja: ["泳ぐ", "ぷかぷか、浮いた！"],
    },
    description: "下水后持续游泳",
    emoji: "🏊",
    play: beats([0, eager], [0.3, laughing], [0.62, pleased], [0.84, snug]),
    section: "healthAndExercise",
  },
  seeDoctor: {
    words: {
      "zh-CN": ["看病", "医生，轻一点哦..."],
      "zh-TW": ["看醫生", "醫生，輕一點喔…"],
      en: ["See a doctor", "Just a seam check…"],
      es: ["Ir al médico", "Revisión de costuras…"],
      fr: ["Aller chez le médecin", "Contrôle des coutures…"],
      ja: ["病院に行く", "縫い目の健診です…"],
    },
    description: "进入诊室后持续就诊",
    emoji: "🩺",
    play: beats([0, ANXIOUS, "exprNervous"], [0.36, hurt, "exprNervous"]),
    section: "restAndCare",
  },
  cook: {
    words: {
      "zh-CN": ["做饭", "秘方是多放一点爱！"],
      "zh-TW": ["煮飯", "祕方是多放一點愛！"],
      en: ["Cook", "Something smells good!"],
      es: ["Cocinar", "¡Qué bien huele!"],
      fr: ["Cuisiner", "Ça sent bon, non ?"],
      ja: ["料理する", "かくし味は愛情！"],
    },
    description: "进入厨房后持续烹饪",
    emoji: "🍳",
    play: beats([0, right], [0.3, intent], [0.44, curious], [0.72, snug], [0.8, laughing, "exprBigEyes"]),
    section: "homeAndFocus",
  },
  eatMeal: {
    words: {
      "zh-CN": ["吃饭", "你也要好好吃饭哦！"],
      "zh-TW": ["吃飯", "你也要好好吃飯喔！"],
      en: ["Have a meal", "Slurp! Have you eaten?"],
      es: ["Comer", "¡Ñam! ¿Ya has comido?"],
      fr: ["Passer à table", "Miam ! Tu as mangé, toi ?"],
      ja: ["ごはんを食べる", "いただきます！ごはん食べた？"],
    },
    description: "坐到餐桌前持续用餐",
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
    words: {
      "zh-CN": ["办公", "陪你一起努力..."],
      "zh-TW": ["辦公", "陪你一起努力…"],
      en: ["Work at the desk", "Very busy. Very important."],
      es: ["Trabajar", "Trabajando, como tú…"],
      fr: ["Travailler au bureau", "Au boulot, comme toi…"],
      ja: ["デスクワーク", "一緒にお仕事中…"],
    },
    description: "坐到书桌前持续工作",
    emoji: "💻",
    play: beats([0, WORKING], [0.6, calm], [0.66, eager, "exprFocused"], [0.83, laughing], [0.95, proud]),
    section: "homeAndFocus",
  },
  readBook: {
    words: {
      "zh-CN": ["读书学习", "再看一章就好..."],
      "zh-TW": ["讀書學習", "再看一章就好…"],
      en: ["Read and study", "One more chapter…"],
      es: ["Leer y estudiar", "Un capítulo más…"],
      fr: ["Lire et étudier", "Encore un chapitre…"],
      ja: ["読書・勉強", "あと1章だけ…"],
    },
    description: "坐下后持续阅读学习",
    emoji: "📚",
    play: beats(...alternating(0, 0.46, 4, left, right), [0.46, curious, "exprBigEyes"], [0.68, beaming], [0.9, left]),
    section: "homeAndFocus",
  },
  watchTV: {
    words: {
      "zh-CN": ["看电视", "嘘，正演到精彩的！"],
      "zh-TW": ["看電視", "噓，正演到精彩的！"],
      en: ["Watch TV", "Shh, this is the good part!"],
      es: ["Ver la tele", "¡Shh, viene lo mejor!"],
      fr: ["Regarder la télé", "Chut, c’est le meilleur moment !"],
      ja: ["テレビを見る", "しーっ、今いいところ！"],
    },
    description: "坐到沙发后持续观看",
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
    words: {
      "zh-CN": ["洗衣服", "另一只袜子呢..."],
      "zh-TW": ["洗衣服", "另一隻襪子呢…"],
      en: ["Do the laundry", "Where’s the other sock?"],
      es: ["Lavar la ropa", "¿Y el otro calcetín?"],
      fr: ["Faire la lessive", "Où est l’autre chaussette ?"],
      ja: ["洗濯する", "靴下がかたっぽない…"],
    },
    description: "放入衣物后持续洗衣",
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
    words: {
      "zh-CN": ["打扫房间", "正在打扫房间..."],
      "zh-TW": ["打掃房間", "正在打掃房間…"],
      en: ["Clean the room", "Chasing dust bunnies…"],
      es: ["Limpiar la habitación", "Cazando pelusas…"],
      fr: ["Faire le ménage", "Je chasse les moutons…"],
      ja: ["部屋を掃除する", "お掃除、お掃除…"],
    },
    description: "拿起工具后持续清洁",
    emoji: "🧹",
    play: beats([0, right], [0.16, straining], [0.36, right], [0.6, SINGING, "exprMusic"], [0.8, beaming, "exprMusic"]),
    section: "homeAndFocus",
  },
});
