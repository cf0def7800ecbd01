import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

const { eager, pleased, beaming, blissful, snug, winking, puckered, curious } = LOOKS;

export const PARTNER = actions({
  blowKiss: {
    names: {
      "zh-CN": "飞吻",
      "zh-TW": "飛吻",
      en: "Blow a kiss",
      es: "Lanzar un beso",
      fr: "Envoyer un bisou",
      ja: "投げキッス",
    },
    description: "送你一个飞吻",
    keywords: "喜欢 爱心 亲密",
    phrase: {
      "zh-CN": "么么哒，接住！",
      "zh-TW": "啾一個，接好囉！",
      en: "Mwah! Catch!",
      es: "¡Muac! ¡Atrápalo!",
      fr: "Smack ! Attrape !",
      ja: "ちゅっ、受け取って！",
    },
    emoji: "💋",
    play: beats(
      [0, pleased],
      [0.14, puckered],
      [0.45, { firstEye: "happy", mouth: "mouth-kiss", flushed: true }, "blowKiss"],
      [0.76, winking, "blowKiss"],
    ),
  },
  hug: {
    names: { "zh-CN": "拥抱", "zh-TW": "擁抱", en: "Hug", es: "Abrazar", fr: "Faire un câlin", ja: "ハグ" },
    description: "给搭档一个拥抱",
    keywords: "抱抱 安慰 亲密",
    phrase: {
      "zh-CN": "抱一下！",
      "zh-TW": "抱一下！",
      en: "A little hug!",
      es: "¡Un abrazo!",
      fr: "Un câlin !",
      ja: "ぎゅっ！",
    },
    emoji: "🤗",
    play: beats([0, eager], [0.38, snug, "celebrate"], [0.86, beaming]),
  },
  headPat: {
    names: {
      "zh-CN": "摸摸头",
      "zh-TW": "摸摸頭",
      en: "Head pat",
      es: "Acariciar la cabeza",
      fr: "Caresser la tête",
      ja: "頭をなでる",
    },
    description: "轻轻摸摸搭档的头",
    keywords: "安慰 鼓励",
    phrase: {
      "zh-CN": "再摸一下嘛~",
      "zh-TW": "再摸一下嘛～",
      en: "Don’t stop…",
      es: "No pares…",
      fr: "Encore, encore…",
      ja: "もっとなでて～",
    },
    emoji: "☺️",
    play: beats(
      [0, curious],
      [0.13, snug],
      [0.33, beaming, "exprBlush"],
      [0.49, snug, "exprBlush"],
      [0.69, blissful, "exprBlush"],
    ),
  },
});
