import { texts } from "../../../shell/texts";

/** What the panel calls otherwise when a friend's companion is to do it. */
export const INTENT_TEXTS = texts({
  greet: {
    "zh-CN": "打招呼",
    "zh-TW": "打招呼",
    en: "Wave hello",
    es: "Saludar",
    fr: "Dire bonjour",
    ja: "あいさつ",
  },
  sleep: {
    "zh-CN": "小睡一会",
    "zh-TW": "小睡一下",
    en: "Take a nap",
    es: "Echar una siesta",
    fr: "Faire la sieste",
    ja: "お昼寝",
  },
  sparkle: {
    "zh-CN": "得意",
    "zh-TW": "得意",
    en: "Proud sparkle",
    es: "Brillo de orgullo",
    fr: "Briller de fierté",
    ja: "ドヤ顔",
  },
});
