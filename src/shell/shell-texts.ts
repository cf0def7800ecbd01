/*
 * Declares a few general labels in six locales, passed through `texts`, which binds the blanks
 * beside marks in the Spanish and French rows at load time.
 */
import { texts } from "./texts";

export const shellTexts = texts({
  language: { "zh-CN": "语言", "zh-TW": "語言", en: "Language", es: "Idioma", fr: "Langue", ja: "言語" },
  goodToKnow: {
    "zh-CN": "须知",
    "zh-TW": "須知",
    en: "Good to know",
    es: "Conviene saber",
    fr: "Bon à savoir",
    ja: "知っておきたいこと",
  },
  startFailed: {
    "zh-CN": "桌宠没能启动",
    "zh-TW": "桌寵無法啟動",
    en: "The companion could not start",
    es: "No se pudo iniciar el compañero",
    fr: "Le compagnon n’a pas pu démarrer",
    ja: "コンパニオンを起動できませんでした",
  },
});
