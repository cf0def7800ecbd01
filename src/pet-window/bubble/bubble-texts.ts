/*
 * Holds the stock lines that statusLine falls back on for attacks and for otherwise unnamed
 * actions.
 */
import { texts } from "../../shell/texts";

export const bubbleTexts = texts({
  inMotion: {
    "zh-CN": "正在行动…",
    "zh-TW": "正在行動…",
    en: "In motion…",
    es: "En acción…",
    fr: "En action…",
    ja: "行動中…",
  },
  attack: { "zh-CN": "攻击！", "zh-TW": "發起攻擊！", en: "Attack!", es: "¡Ataque!", fr: "Attaque !", ja: "攻撃！" },
});
