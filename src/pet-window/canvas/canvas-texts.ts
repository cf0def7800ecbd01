/*
 * Names the animation canvas and words its loading notice, each in the same six languages, and
 * exports what `texts` makes of the two.
 */
import { texts } from "../../shell/texts";

export const canvasTexts = texts({
  animationCanvas: {
    "zh-CN": "桌面伙伴动画画布",
    "zh-TW": "桌面夥伴動畫畫布",
    en: "Desktop companion animation canvas",
    es: "Lienzo de animación del compañero de escritorio",
    fr: "Zone d’animation du compagnon de bureau",
    ja: "デスクトップコンパニオンのアニメーションキャンバス",
  },
  loadingPet: {
    "zh-CN": "正在加载桌面伙伴…",
    "zh-TW": "正在載入桌面夥伴…",
    en: "Loading desktop companion…",
    es: "Cargando el compañero de escritorio…",
    fr: "Chargement du compagnon de bureau…",
    ja: "デスクトップコンパニオンを読み込み中…",
  },
});
