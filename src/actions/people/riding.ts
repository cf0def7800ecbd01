/*
 * Builds the table for mounting, riding and dismounting a horse, with texts and emoji but neither
 * a play nor a mood.
 */
import { actions } from "../body-action";

/**
 * The skeletal moves spread this whole table, so an entry added here also appears there under a
 * prefixed name: mountHorse becomes skeletalMountHorse.
 */
export const RIDING = actions({
  mountHorse: {
    words: {
      "zh-CN": ["上马", "嘿咻，上马！"],
      "zh-TW": ["上馬", "嘿咻，上馬！"],
      en: ["Mount", "Saddle up!"],
      es: ["Montar a caballo", "¡A caballo!"],
      fr: ["Monter en selle", "En selle !"],
      ja: ["馬に乗る", "よいしょ、乗るよ！"],
    },
    description: "完成上马动作",
    emoji: "🐴",
  },
  horseRide: {
    words: {
      "zh-CN": ["骑乘", "驾！嘚儿驾！"],
      "zh-TW": ["騎乘", "駕！衝呀！"],
      en: ["Ride", "Giddy-up!"],
      es: ["Cabalgar", "¡Arre, caballito!"],
      fr: ["Chevaucher", "Hue, dada !"],
      ja: ["乗馬", "パカラッ、パカラッ！"],
    },
    description: "进入骑乘状态",
    emoji: "🐎",
  },
  dismountHorse: {
    words: {
      "zh-CN": ["下马", "吁——到站啦！"],
      "zh-TW": ["下馬", "吁——到站囉！"],
      en: ["Dismount", "Whoa, my stop!"],
      es: ["Bajar del caballo", "¡So! Aquí me bajo."],
      fr: ["Descendre de cheval", "Holà, je descends ici !"],
      ja: ["馬から降りる", "どうどう、到着！"],
    },
    description: "完成下马动作",
    emoji: "🏇",
  },
});
