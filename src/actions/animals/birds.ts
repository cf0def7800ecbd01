/*
 * Describes what a bird can do: its names and lines in six languages, its signs and, for the flap,
 * a timed run of looks.
 */
import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

const { eager, laughing } = LOOKS;

/**
 * At progress 0.5 the flap shows laughing, since 0.3 is the last beat already reached; from 0.86
 * on, null gives the face its own look back. Idle and hop set neither beats nor a mood.
 */
export const BIRD = actions({
  animalBirdFlap: {
    words: {
      "zh-CN": ["扑翅回应", "差一点就飞起来啦！"],
      "zh-TW": ["拍翅回應", "差一點就飛起來了！"],
      en: ["Flap wings", "Nearly flying!"],
      es: ["Aletear", "¡Casi vuelo!"],
      fr: ["Battre des ailes", "Je vole… presque !"],
      ja: ["羽ばたく", "もうちょっとで飛べそう！"],
    },
    emoji: "🪽",
    icon: "🕊️",
    play: beats([0, eager], [0.3, laughing], [0.86, null]),
  },
  animalBirdIdle: {
    words: {
      "zh-CN": ["轻盈待机", "啾啾，我在呢~"],
      "zh-TW": ["輕盈待機", "啾啾，我在喔～"],
      en: ["Light idle", "Peep! Still here."],
      es: ["Reposo ligero", "¡Pío! Aquí sigo."],
      fr: ["Repos léger", "Cui ! Je suis là."],
      ja: ["ふんわり待機", "ぴよっ、ここにいるよ～"],
    },
    emoji: "🐦",
  },
  animalBirdHop: {
    words: {
      "zh-CN": ["啾啾跳", "一蹦一蹦往前走~"],
      "zh-TW": ["啾啾跳", "一跳一跳往前走～"],
      en: ["Bird hop", "Hop, hop, hop!"],
      es: ["Dar saltitos", "¡A saltitos!"],
      fr: ["Sautiller", "À petits bonds !"],
      ja: ["ちょんちょん跳ねる", "ちょん、ちょん、ちょん！"],
    },
    emoji: "🐦",
    icon: "🐤",
  },
});
