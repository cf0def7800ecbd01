import { texts } from "../../shell/texts";
import { photoFailureTexts } from "../screens/texts/failure-texts";

const { poseLost } = texts({
  poseLost: {
    "zh-CN": "有一张图片没有送达，但可能已经计费。只有你同意后才会重新请求。",
    "zh-TW": "有一張圖片沒有送達，但可能已經計費。只有你同意後才會重新請求。",
    en: "A picture never arrived, but may have been charged. It is asked for again only if you say so.",
    es: "Una imagen no llegó, aunque puede haberse cobrado. Solo se pedirá de nuevo si tú quieres.",
    fr: "Une image n’est pas arrivée, mais a peut-être été facturée. Elle ne sera redemandée qu’avec votre accord.",
    ja: "届かなかった画像がありますが、課金された可能性があります。同意がない限り再依頼しません。",
  },
});

/** By a pack's issue code: as for a standard pose, except where that is about choosing the photo again. */
export const packFailureTexts = {
  ...photoFailureTexts,
  "qwen-action-interrupted": poseLost,
  "qwen-request-error": poseLost,
  "qwen-request-timeout": poseLost,
  "qwen-network-error": poseLost,
};
