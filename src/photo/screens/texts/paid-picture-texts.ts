import { texts } from "../../../shell/texts";

export const paidPictureTexts = texts({
  question: {
    "zh-CN": "要丢弃已付费的图片吗？",
    "zh-TW": "要捨棄已付費的圖片嗎？",
    en: "Throw away the paid picture?",
    es: "¿Descartar la imagen pagada?",
    fr: "Abandonner l’image payée ?",
    ja: "有料の画像を破棄しますか？",
  },
  consequence: {
    "zh-CN": "云端生成的图片只有在创建伙伴后才会保存。重新生成需要再次付费。",
    "zh-TW": "雲端產生的圖片只有在建立夥伴後才會儲存。重新產生需要再次付費。",
    en: "The cloud’s picture is only saved once you make your companion from it. A new one would be charged again.",
    es: "La imagen de la nube solo se guarda cuando creas tu compañero con ella. Otra nueva se cobraría de nuevo.",
    fr: "L’image du cloud n’est enregistrée qu’une fois votre compagnon créé. Une nouvelle image serait de nouveau facturée.",
    ja: "クラウドの画像は、コンパニオンを作成するまで保存されません。作り直すと、もう一度料金がかかります。",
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
