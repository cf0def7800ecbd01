/*
 * Holds the wording for the one figure that sums up a friend's score, in each language, with
 * {count} standing where the number goes.
 */
import { texts } from "../../../shell/texts";

/**
 * Apart from seconds, which is used for elapsedMs, each key must equal a figure's name in the
 * score, because formatScoreSummary looks the text up by that name.
 */
export const scoreSummaryTexts = texts({
  seconds: {
    "zh-CN": "用时 {count} 秒",
    "zh-TW": "用時 {count} 秒",
    en: "in {count} s",
    es: "en {count} s",
    fr: "en {count} s",
    ja: "タイム {count}秒",
  },
  height: {
    "zh-CN": "高度 {count}",
    "zh-TW": "高度 {count}",
    en: "height {count}",
    es: "altura {count}",
    fr: "hauteur {count}",
    ja: "高さ {count}",
  },
  collected: {
    "zh-CN": "接到 {count} 个",
    "zh-TW": "接到 {count} 個",
    en: "{count} caught",
    es: "capturas: {count}",
    fr: "prises : {count}",
    ja: "{count}個キャッチ",
  },
  lines: {
    "zh-CN": "消除 {count} 行",
    "zh-TW": "消除 {count} 行",
    en: "lines: {count}",
    es: "líneas: {count}",
    fr: "lignes : {count}",
    ja: "{count}ライン",
  },
  catches: {
    "zh-CN": "抓到 {count} 只",
    "zh-TW": "抓到 {count} 隻",
    en: "toys: {count}",
    es: "peluches: {count}",
    fr: "peluches : {count}",
    ja: "{count}個ゲット",
  },
});
