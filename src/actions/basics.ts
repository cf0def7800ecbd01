import { actions } from "./body-action";
import { EXPRESSIONS } from "./expressions";
import { beats } from "./faces/face-beats";
import { LOOKS } from "./faces/looks";
import { SOCIAL } from "./people/social";

const { eager, pleased, laughing } = LOOKS;

export const BASICS = actions({
  idle: {
    names: {
      "zh-CN": "自然待机",
      "zh-TW": "自然待機",
      en: "Natural idle",
      es: "Reposo natural",
      fr: "Repos naturel",
      ja: "のんびり待機",
    },
    creatorNames: {
      "zh-CN": "呼吸待机",
      "zh-TW": "呼吸待機",
      en: "Breathing idle",
      es: "Respirar",
      fr: "Respirer",
      ja: "ひと息",
    },
    phrase: {
      "zh-CN": "好无聊呀~",
      "zh-TW": "想和你玩～",
      en: "Want to hang out?",
      es: "¿Jugamos?",
      fr: "On joue ?",
      ja: "一緒に遊ぶ？",
    },
    emoji: "😊",
  },
  walk: {
    phrase: {
      "zh-CN": "散步中...",
      "zh-TW": "散步中…",
      en: "Taking a walk…",
      es: "De paseo…",
      fr: "En promenade…",
      ja: "お散歩中…",
    },
    emoji: "🚶",
  },
  skeletalWalk: {
    names: {
      "zh-CN": "自然行走",
      "zh-TW": "自然行走",
      en: "Natural walk",
      es: "Caminar con naturalidad",
      fr: "Marche naturelle",
      ja: "自然に歩く",
    },
    creatorNames: { "zh-CN": "走路", "zh-TW": "走路", en: "Walk", es: "Caminar", fr: "Marcher", ja: "歩く" },
    description: "使用当前骨骼自然行走",
    phrase: {
      "zh-CN": "骨骼行走中...",
      "zh-TW": "左腳、右腳…",
      en: "Left, right, left…",
      es: "Un, dos, un, dos…",
      fr: "Une, deux, une, deux…",
      ja: "いち、に、いち、に…",
    },
    emoji: "🦴",
    icon: "🚶",
  },
  skeletalWave: {
    names: {
      "zh-CN": "自然挥手",
      "zh-TW": "自然揮手",
      en: "Natural wave",
      es: "Saludar con la mano",
      fr: "Signe de la main",
      ja: "手を振る",
    },
    creatorNames: { "zh-CN": "挥手", "zh-TW": "揮手", en: "Wave", es: "Saludar", fr: "Coucou", ja: "手を振る" },
    description: "使用当前骨骼自然挥手",
    phrase: SOCIAL.greet.phrase,
    emoji: "👋",
    play: beats([0, eager], [0.3, laughing], [0.8, pleased]),
  },
  drag: {
    names: {
      "zh-CN": "拖拽惯性",
      "zh-TW": "拖曳慣性",
      en: "Drag momentum",
      es: "Balanceo",
      fr: "Balancement",
      ja: "ぶらぶら",
    },
    phrase: {
      "zh-CN": "别摇我啦！",
      "zh-TW": "別搖我啦！",
      en: "Easy, please!",
      es: "¡Con cuidado!",
      fr: "Doucement !",
      ja: "やさしくしてね！",
    },
    emoji: "😵",
    mood: EXPRESSIONS.exprSurprised.mood,
  },
  exit: {
    names: { "zh-CN": "告别", "zh-TW": "告別", en: "Farewell", es: "Despedida", fr: "Au revoir", ja: "さよなら" },
    phrase: {
      "zh-CN": "再见啦~",
      "zh-TW": "再見啦～",
      en: "See you!",
      es: "¡Hasta pronto!",
      fr: "À bientôt !",
      ja: "またね！",
    },
    emoji: "👋",
    mood: { eyes: "happy", mouth: "mouth-smile" },
  },
});
