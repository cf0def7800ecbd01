/*
 * Holds the wording of the question asked before a paid cloud picture is thrown away. The dialog
 * resolves the reader's language and uses the entries as its title, its body and its two answers.
 */
import { texts } from "../../../shell/texts";

/**
 * Each entry carries the same six locales, so the dialog doesn't mix languages.
 * PaidPictureQuestion reads the four keys by name.
 */
export const paidPictureTexts = texts({
  question: {
    "zh-CN": "要丢弃已付费的图片吗？",
    "zh-TW": "要捨棄已付費的圖片嗎？",
    en: "Throw away the paid picture?",
    es: "¿Descartar la imagen pagada?",
    fr: "Abandonner l’image payée ?",
    ja: "購入した画像を破棄しますか？",
  },
  consequence: {
    "zh-CN": "云端为你生成的图片会被丢弃。重新生成需要再次付费。",
    "zh-TW": "雲端為你生成的圖片會被捨棄。重新生成需要再次付費。",
    en: "The picture from the cloud will be lost. A new one would be charged again.",
    es: "Se perderá la imagen de la nube. Si creas otra, se volverá a cobrar.",
    fr: "L’image créée dans le cloud sera perdue. En créer une autre serait de nouveau facturé.",
    ja: "クラウドで作った画像は破棄されます。作り直すと、もう一度料金がかかります。",
  },
  keep: {
    "zh-CN": "保留",
    "zh-TW": "保留",
    en: "Keep it",
    es: "Conservarla",
    fr: "La garder",
    ja: "残す",
  },
  discard: {
    "zh-CN": "丢弃",
    "zh-TW": "捨棄",
    en: "Throw it away",
    es: "Descartarla",
    fr: "L’abandonner",
    ja: "破棄する",
  },
});
