import { texts } from "../shell/texts";

/** What the main process says by itself. */
export const linkDesktopTexts = texts({
  /** The companion says it. */
  missedVisit: {
    "zh-CN": "好友想来看看我！在我的菜单里打开“设置”，对方就能再来请求。",
    "zh-TW": "好友想來看看我！在我的選單裡打開「設定」，對方就能再來請求。",
    en: "A friend would like to visit me! Open “Settings” in my menu, and they can ask again.",
    es: "¡Alguien quiere visitarme! Abre «Ajustes», en mi menú, y podrá volver a pedirlo.",
    fr: "Quelqu’un aimerait me rendre visite ! Ouvre « Réglages », dans mon menu, et il suffira de redemander.",
    ja: "友だちがわたしに会いたいって！メニューの「設定」を開いたら、もう一度リクエストしてもらえるよ。",
  },
  numberedDisplay: {
    "zh-CN": "显示器 {number}",
    "zh-TW": "螢幕 {number}",
    en: "Display {number}",
    es: "Pantalla {number}",
    fr: "Écran {number}",
    ja: "ディスプレイ {number}",
  },
});
