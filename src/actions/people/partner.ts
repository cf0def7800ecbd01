/*
 * Builds the table of affectionate actions, a blown kiss, a hug and a pat on the head, each with
 * its texts and a timed run of faces. The skeletal moves take hug and headPat from here and drop
 * the effects beside the face, so both entries must still make sense by their looks alone.
 */
import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

const { eager, pleased, beaming, blissful, snug, winking, puckered, curious } = LOOKS;

/**
 * An effect belongs to a single beat, which is why headPat names "exprBlush" again at 0.33, 0.49
 * and 0.69. In blowKiss the lips are puckered from 0.14 without an effect; the kiss itself, with
 * its face spelled out in place, brings "blowKiss" at 0.45.
 */
export const PARTNER = actions({
  blowKiss: {
    words: {
      "zh-CN": ["飞吻", "么么哒，接住！"],
      "zh-TW": ["飛吻", "啾一個，接好囉！"],
      en: ["Blow a kiss", "Mwah! Catch!"],
      es: ["Lanzar un beso", "¡Muac! ¡Atrápalo!"],
      fr: ["Envoyer un bisou", "Smack ! Attrape !"],
      ja: ["投げキッス", "ちゅっ、受け取って！"],
    },
    description: "送你一个飞吻",
    keywords: "喜欢 爱心 亲密",
    emoji: "💋",
    play: beats(
      [0, pleased],
      [0.14, puckered],
      [0.45, { firstEye: "happy", mouth: "mouth-kiss", flushed: true }, "blowKiss"],
      [0.76, winking, "blowKiss"],
    ),
  },
  hug: {
    words: {
      "zh-CN": ["拥抱", "抱一下！"],
      "zh-TW": ["擁抱", "抱一下！"],
      en: ["Hug", "A little hug!"],
      es: ["Abrazar", "¡Un abrazo!"],
      fr: ["Faire un câlin", "Un câlin !"],
      ja: ["ハグ", "ぎゅっ！"],
    },
    description: "给搭档一个拥抱",
    keywords: "抱抱 安慰 亲密",
    emoji: "🤗",
    play: beats([0, eager], [0.38, snug, "celebrate"], [0.86, beaming]),
  },
  headPat: {
    words: {
      "zh-CN": ["摸摸头", "再摸一下嘛~"],
      "zh-TW": ["摸摸頭", "再摸一下嘛～"],
      en: ["Head pat", "Don’t stop…"],
      es: ["Acariciar la cabeza", "No pares…"],
      fr: ["Caresser la tête", "Encore, encore…"],
      ja: ["頭をなでる", "もっとなでて～"],
    },
    description: "轻轻摸摸搭档的头",
    keywords: "安慰 鼓励",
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
