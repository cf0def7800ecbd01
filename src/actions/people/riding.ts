import { actions } from "../body-action";

export const RIDING = actions({
  mountHorse: {
    names: {
      "zh-CN": "上马",
      "zh-TW": "上馬",
      en: "Mount",
      es: "Montar a caballo",
      fr: "Monter en selle",
      ja: "馬に乗る",
    },
    description: "完成上马动作",
    phrase: {
      "zh-CN": "嘿咻，上马！",
      "zh-TW": "嘿咻，上馬！",
      en: "Saddle up!",
      es: "¡A caballo!",
      fr: "En selle !",
      ja: "よいしょ、乗るよ！",
    },
    emoji: "🐴",
  },
  horseRide: {
    names: { "zh-CN": "骑乘", "zh-TW": "騎乘", en: "Ride", es: "Cabalgar", fr: "Chevaucher", ja: "乗馬" },
    description: "进入骑乘状态",
    phrase: {
      "zh-CN": "驾！嘚儿驾！",
      "zh-TW": "駕！衝呀！",
      en: "Giddy-up!",
      es: "¡Arre, caballito!",
      fr: "Hue, dada !",
      ja: "パカラッ、パカラッ！",
    },
    emoji: "🐎",
  },
  dismountHorse: {
    names: {
      "zh-CN": "下马",
      "zh-TW": "下馬",
      en: "Dismount",
      es: "Bajar del caballo",
      fr: "Descendre de cheval",
      ja: "馬から降りる",
    },
    description: "完成下马动作",
    phrase: {
      "zh-CN": "吁——到站啦！",
      "zh-TW": "吁——到站囉！",
      en: "Whoa, my stop!",
      es: "¡So! Aquí me bajo.",
      fr: "Holà, je descends ici !",
      ja: "どうどう、到着！",
    },
    emoji: "🏇",
  },
});
