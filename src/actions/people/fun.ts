/*
 * Describes playful and everyday actions: cheering, dancing, sleeping, sneezing and drinking. Most
 * are told by beats that pair looks with a cue drawn beside the face, while sleep holds a single
 * mood. Some entries add a description, search words or other names for birds.
 */
import { actions } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { eager, pleased, laughing, blissful, calm, winking, puckered } = LOOKS;
const { curious, drowsy, yawning, straining, hurt, sheepish } = LOOKS;

/**
 * Both drinks share this one object for the sip at 0.2. The type annotation is needed: without it
 * the poses would widen to plain strings and no longer fit a beat.
 */
const SIPPING: FaceMood = { eyes: "lidded", mouth: "mouth-kiss" };

/**
 * The cue is repeated on each beat that should show it, since one beat without it would end it and
 * restart its clock. In cheer it runs from 0.2 to 0.92 across three beats: if the action took 2000
 * ms, progress 0.5 would stand at 600 ms on the cue's clock, not 100 ms after the beat at 0.45.
 * Dance names its cue from the first beat to the last, so it never breaks. The sneeze shows its
 * cue only from 0.44 to 0.68, together with the hurt look.
 */
export const FUN = actions({
  cheer: {
    words: {
      "zh-CN": ["欢呼", "你最棒啦！"],
      "zh-TW": ["歡呼", "你最棒了！"],
      en: ["Cheer", "You’ve got this!"],
      es: ["Celebrar", "¡Tú puedes!"],
      fr: ["Crier hourra", "Tu vas y arriver !"],
      ja: ["ばんざい", "フレー、フレー！"],
    },
    description: "开心地挥手欢呼",
    keywords: "加油 庆祝 赞",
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
    words: {
      "zh-CN": ["摇摆舞", "跳舞中~"],
      "zh-TW": ["搖擺舞", "跳舞中～"],
      en: ["Dance", "Dancing…"],
      es: ["Bailar", "Bailando…"],
      fr: ["Danser", "Je danse…"],
      ja: ["ダンス", "ダンス中…"],
    },
    description: "来一小段舞步",
    keywords: "跳舞 摇摆",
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
    words: {
      "zh-CN": ["睡觉", "好困..."],
      "zh-TW": ["睡覺", "好睏…"],
      en: ["Sleep", "So sleepy…"],
      es: ["Dormir", "Qué sueño…"],
      fr: ["Dormir", "J’ai sommeil…"],
      ja: ["寝る", "眠い…"],
    },
    birdNames: {
      "zh-CN": "小憩",
      "zh-TW": "小睡片刻",
      en: "Take a nap",
      es: "Echar una siesta",
      fr: "Faire un somme",
      ja: "ひと眠り",
    },
    description: "安静地睡一会",
    keywords: "休息 困了",
    emoji: "💤",
    mood: PLAIN_CUES.sleep,
  },
  sneeze: {
    words: {
      "zh-CN": ["打喷嚏", "阿嚏！谁在想我？"],
      "zh-TW": ["打噴嚏", "哈啾！誰在想我？"],
      en: ["Sneeze", "Achoo! Just fluff."],
      es: ["Estornudar", "¡Achís! Era una pelusa."],
      fr: ["Éternuer", "Atchoum ! Un brin de laine…"],
      ja: ["くしゃみ", "くしゅん！誰かのうわさ？"],
    },
    birdNames: {
      "zh-CN": "打个喷嚏",
      "zh-TW": "打個噴嚏",
      en: "Have a sneeze",
      es: "Soltar un estornudo",
      fr: "Faire atchoum",
      ja: "小さなくしゃみ",
    },
    emoji: "🤧",
    play: beats([0, curious], [0.17, drowsy], [0.3, yawning], [0.44, hurt, "sneeze"], [0.68, drowsy], [0.82, sheepish]),
  },
  drinkCola: {
    words: {
      "zh-CN": ["喝可乐", "咕嘟咕嘟...嗝！"],
      "zh-TW": ["喝可樂", "咕嚕咕嚕…嗝！"],
      en: ["Drink soda", "Glug, glug… hic!"],
      es: ["Tomar un refresco", "Glu, glu… ¡hip!"],
      fr: ["Boire un soda", "Glou, glou… hic !"],
      ja: ["コーラを飲む", "ごくごく…ぷはっ！"],
    },
    emoji: "🥤",
    play: beats([0, eager], [0.2, SIPPING], [0.38, puckered], [0.64, laughing, "exprBigEyes"], [0.9, pleased]),
  },
  drinkCoffee: {
    words: {
      "zh-CN": ["喝咖啡", "先来一杯再说..."],
      "zh-TW": ["喝咖啡", "先來一杯再說…"],
      en: ["Drink coffee", "Coffee first…"],
      es: ["Tomar café", "Primero, un café…"],
      fr: ["Boire un café", "D’abord, un café…"],
      ja: ["コーヒーを飲む", "まずは一杯…"],
    },
    emoji: "☕",
    play: beats([0, calm], [0.2, SIPPING], [0.38, puckered], [0.64, blissful, "exprRelaxed"], [0.92, pleased]),
  },
});
