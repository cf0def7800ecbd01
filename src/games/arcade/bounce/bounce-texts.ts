/*
 * Holds the wording that the bounce game shows, in six languages per entry. BounceGame resolves
 * the whole table to the current language through useLocalizedMessages, then uses the plain
 * strings as labels and passes those with braces through formatMessage. The title entry labels the
 * height slot in the status area.
 */
import { texts } from "../../../shell/texts";

/**
 * Names in braces must stay the same in each language. The score line is filled with both score
 * and target, the goal hint with target alone, so a {score} in the goal would get no value.
 */
export const BOUNCE_MESSAGES = texts({
  title: {
    "zh-CN": "云端高度",
    "zh-TW": "雲端高度",
    en: "Cloud height",
    es: "Altura entre nubes",
    fr: "Altitude",
    ja: "雲の高さ",
  },
  won: {
    "zh-CN": "登顶成功！",
    "zh-TW": "登頂成功！",
    en: "Summit reached!",
    es: "¡Llegaste a la cima!",
    fr: "Sommet atteint !",
    ja: "頂上到達！",
  },
  lost: {
    "zh-CN": "云端失足",
    "zh-TW": "雲端失足",
    en: "Fell from the clouds",
    es: "Caíste de las nubes",
    fr: "Chute dans les nuages",
    ja: "雲から落下",
  },
  score: {
    "zh-CN": "高度 {score} / {target}m",
    "zh-TW": "高度 {score} / {target}m",
    en: "Height {score} / {target}m",
    es: "Altura {score} / {target}m",
    fr: "Altitude {score} / {target}m",
    ja: "高さ {score} / {target}m",
  },
  canvas: {
    "zh-CN": "云端跳跳游戏画面",
    "zh-TW": "雲端跳跳遊戲畫面",
    en: "Cloud-jumping game",
    es: "Juego de saltos entre nubes",
    fr: "Jeu de saut dans les nuages",
    ja: "雲上ジャンプゲーム画面",
  },
  move: { "zh-CN": "移动", "zh-TW": "移動", en: "Move", es: "Moverse", fr: "Bouger", ja: "移動" },
  goal: {
    "zh-CN": "到达 {target}m 获胜，跌出舞台失败",
    "zh-TW": "到達 {target}m 獲勝，跌出舞台失敗",
    en: "Reach {target}m to win; falling off the stage loses",
    es: "Llega a {target}m para ganar; si te caes, pierdes",
    fr: "Montez à {target}m ; une chute, et c’est perdu",
    ja: "{target}m 到達で勝利、ステージから落ちると失敗",
  },
});
