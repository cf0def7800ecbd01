import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

const { eager, laughing } = LOOKS;

export const BIRD = actions({
  animalBirdFlap: {
    names: {
      "zh-CN": "扑翅回应",
      "zh-TW": "拍翅回應",
      en: "Flap wings",
      es: "Aletear",
      fr: "Battre des ailes",
      ja: "羽ばたく",
    },
    phrase: {
      "zh-CN": "差一点就飞起来啦！",
      "zh-TW": "差一點就飛起來了！",
      en: "Nearly flying!",
      es: "¡Casi vuelo!",
      fr: "Je vole… presque !",
      ja: "もうちょっとで飛べそう！",
    },
    emoji: "🪽",
    icon: "🕊️",
    play: beats([0, eager], [0.3, laughing], [0.86, null]),
  },
  animalBirdIdle: {
    names: {
      "zh-CN": "轻盈待机",
      "zh-TW": "輕盈待機",
      en: "Light idle",
      es: "Reposo ligero",
      fr: "Repos léger",
      ja: "ふんわり待機",
    },
    phrase: {
      "zh-CN": "啾啾，我在呢~",
      "zh-TW": "啾啾，我在喔～",
      en: "Peep! Still here.",
      es: "¡Pío! Aquí sigo.",
      fr: "Cui ! Je suis là.",
      ja: "ぴよっ、ここにいるよ～",
    },
    emoji: "🐦",
  },
  animalBirdHop: {
    names: {
      "zh-CN": "啾啾跳",
      "zh-TW": "啾啾跳",
      en: "Bird hop",
      es: "Dar saltitos",
      fr: "Sautiller",
      ja: "ちょんちょん跳ねる",
    },
    phrase: {
      "zh-CN": "一蹦一蹦往前走~",
      "zh-TW": "一跳一跳往前走～",
      en: "Hop, hop, hop!",
      es: "¡A saltitos!",
      fr: "À petits bonds !",
      ja: "ちょん、ちょん、ちょん！",
    },
    emoji: "🐦",
    icon: "🐤",
  },
});
