import { actions } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { eager, pleased, laughing, blissful, calm, winking, puckered } = LOOKS;
const { curious, drowsy, yawning, straining, hurt, sheepish } = LOOKS;

const SIPPING: FaceMood = { eyes: "lidded", mouth: "mouth-kiss" };

export const FUN = actions({
  cheer: {
    names: { "zh-CN": "欢呼", "zh-TW": "歡呼", en: "Cheer", es: "Celebrar", fr: "Crier hourra", ja: "ばんざい" },
    description: "开心地挥手欢呼",
    keywords: "加油 庆祝 赞",
    phrase: {
      "zh-CN": "你最棒啦！",
      "zh-TW": "你最棒了！",
      en: "You’ve got this!",
      es: "¡Tú puedes!",
      fr: "Tu vas y arriver !",
      ja: "フレー、フレー！",
    },
    emoji: "🎊",
    play: beats(
      [0, straining],
      [0.2, laughing, "celebrate"],
      [0.45, eager, "celebrate"],
      [0.55, laughing, "celebrate"],
      [0.92, pleased],
    ),
  },
  dance: {
    names: { "zh-CN": "摇摆舞", "zh-TW": "搖擺舞", en: "Dance", es: "Bailar", fr: "Danser", ja: "ダンス" },
    description: "来一小段舞步",
    keywords: "跳舞 摇摆",
    phrase: {
      "zh-CN": "跳舞中~",
      "zh-TW": "跳舞中～",
      en: "Dancing…",
      es: "Bailando…",
      fr: "Je danse…",
      ja: "ダンス中…",
    },
    emoji: "💃",
    play: beats(
      [0, eager, "exprMusic"],
      [0.11, laughing, "exprMusic"],
      [0.29, winking, "exprMusic"],
      [0.47, laughing, "exprMusic"],
      [0.65, winking, "exprMusic"],
      [0.8, eager, "exprMusic"],
    ),
  },
  sleep: {
    names: { "zh-CN": "睡觉", "zh-TW": "睡覺", en: "Sleep", es: "Dormir", fr: "Dormir", ja: "寝る" },
    speciesNames: {
      bird: {
        "zh-CN": "小憩",
        "zh-TW": "小睡片刻",
        en: "Take a nap",
        es: "Echar una siesta",
        fr: "Faire un somme",
        ja: "ひと眠り",
      },
    },
    description: "安静地睡一会",
    keywords: "休息 困了",
    phrase: {
      "zh-CN": "好困...",
      "zh-TW": "好睏…",
      en: "So sleepy…",
      es: "Qué sueño…",
      fr: "J’ai sommeil…",
      ja: "眠い…",
    },
    emoji: "💤",
    mood: PLAIN_CUES.sleep,
  },
  sneeze: {
    names: { "zh-CN": "打喷嚏", "zh-TW": "打噴嚏", en: "Sneeze", es: "Estornudar", fr: "Éternuer", ja: "くしゃみ" },
    speciesNames: {
      bird: {
        "zh-CN": "打个喷嚏",
        "zh-TW": "打個噴嚏",
        en: "Have a sneeze",
        es: "Soltar un estornudo",
        fr: "Faire atchoum",
        ja: "小さなくしゃみ",
      },
    },
    phrase: {
      "zh-CN": "阿嚏！谁在想我？",
      "zh-TW": "哈啾！誰在想我？",
      en: "Achoo! Just fluff.",
      es: "¡Achís! Era una pelusa.",
      fr: "Atchoum ! Un brin de laine…",
      ja: "くしゅん！誰かのうわさ？",
    },
    emoji: "🤧",
    play: beats([0, curious], [0.17, drowsy], [0.3, yawning], [0.44, hurt, "sneeze"], [0.68, drowsy], [0.82, sheepish]),
  },
  drinkCola: {
    names: {
      "zh-CN": "喝可乐",
      "zh-TW": "喝可樂",
      en: "Drink soda",
      es: "Tomar un refresco",
      fr: "Boire un soda",
      ja: "コーラを飲む",
    },
    phrase: {
      "zh-CN": "咕嘟咕嘟...嗝！",
      "zh-TW": "咕嚕咕嚕…嗝！",
      en: "Glug, glug… hic!",
      es: "Glu, glu… ¡hip!",
      fr: "Glou, glou… hic !",
      ja: "ごくごく…ぷはっ！",
    },
    emoji: "🥤",
    play: beats([0, eager], [0.2, SIPPING], [0.38, puckered], [0.64, laughing, "exprBigEyes"], [0.9, pleased]),
  },
  drinkCoffee: {
    names: {
      "zh-CN": "喝咖啡",
      "zh-TW": "喝咖啡",
      en: "Drink coffee",
      es: "Tomar café",
      fr: "Boire un café",
      ja: "コーヒーを飲む",
    },
    phrase: {
      "zh-CN": "先来一杯再说...",
      "zh-TW": "先來一杯再說…",
      en: "Coffee first…",
      es: "Primero, un café…",
      fr: "D’abord, un café…",
      ja: "まずは一杯…",
    },
    emoji: "☕",
    play: beats([0, calm], [0.2, SIPPING], [0.38, puckered], [0.64, blissful, "exprRelaxed"], [0.92, pleased]),
  },
});
