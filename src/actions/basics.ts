/*
 * Describes the basic states: standing idle, walking, being dragged and leaving. The dragged face
 * is read from EXPRESSIONS while this group is being built, so the expressions must be loaded
 * first and must not come to depend on this group.
 */
import { actions } from "./body-action";
import { EXPRESSIONS } from "./expressions";

/**
 * Walking has null in place of a name but still has a line in each language. Drag reuses the
 * surprised mood, so a change to that expression shows here too. No entry uses beats.
 */
export const BASICS = actions({
  idle: {
    words: {
      "zh-CN": ["自然待机", "好无聊呀~"],
      "zh-TW": ["自然待機", "想和你玩～"],
      en: ["Natural idle", "Want to hang out?"],
      es: ["Reposo natural", "¿Jugamos?"],
      fr: ["Repos naturel", "On joue ?"],
      ja: ["のんびり待機", "一緒に遊ぶ？"],
    },
    creatorNames: {
      "zh-CN": "呼吸待机",
      "zh-TW": "呼吸待機",
      en: "Breathing idle",
      es: "Respirar",
      fr: "Respirer",
      ja: "ひと息",
    },
    emoji: "😊",
  },
  walk: {
    words: {
      "zh-CN": [null, "散步中..."],
      "zh-TW": [null, "散步中…"],
      en: [null, "Taking a walk…"],
      es: [null, "De paseo…"],
      fr: [null, "En promenade…"],
      ja: [null, "お散歩中…"],
    },
    emoji: "🚶",
  },
  drag: {
    words: {
      "zh-CN": ["拖拽惯性", "别摇我啦！"],
      "zh-TW": ["拖曳慣性", "別搖我啦！"],
      en: ["Drag momentum", "Easy, please!"],
      es: ["Balanceo", "¡Con cuidado!"],
      fr: ["Balancement", "Doucement !"],
      ja: ["ぶらぶら", "やさしくしてね！"],
    },
    emoji: "😵",
    mood: EXPRESSIONS.exprSurprised.mood,
  },
  exit: {
    words: {
      "zh-CN": ["告别", "再见啦~"],
      "zh-TW": ["告別", "再見啦～"],
      en: ["Farewell", "See you!"],
      es: ["Despedida", "¡Hasta pronto!"],
      fr: ["Au revoir", "À bientôt !"],
      ja: ["さよなら", "またね！"],
    },
    emoji: "👋",
    mood: { eyes: "happy", mouth: "mouth-smile" },
  },
});
