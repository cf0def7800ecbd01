import type { RuntimeTranslationRow } from "../phrase-row";

/** The claw machine's hide-and-seek with a friend. */
// biome-ignore format: one row a line
export const CLAW_HIDE_SEEK_PHRASES: readonly RuntimeTranslationRow[] = [
  ["下爪次数", "下爪次數", "Drops used", "Intentos usados", "Essais utilisés", "挑戦回数"],
  ["秒，次数不限。目标保持秘密，抓进礼物口才算。暂停和切出窗口会冻结计时。", "秒，次數不限。目標保持秘密，抓進禮物口才算。暫停和切出視窗會凍結計時。", "seconds with unlimited drops. The target stays secret; deliver it to the prize chute to win. Pausing or leaving the window freezes the timer.", "segundos e intentos ilimitados. El objetivo es secreto; entrégalo por la salida para ganar. Pausar o salir de la ventana detiene el tiempo.", "secondes et des essais illimités. La cible reste secrète ; déposez-la dans la sortie pour gagner. La pause ou le changement de fenêtre fige le chrono.", "秒、挑戦回数は無制限です。秘密の景品を取り出し口に届けると勝利です。一時停止やウィンドウ切り替えでタイマーが止まります。"],
  ["好友藏匿挑战", "好友藏匿挑戰", "Hide-and-seek with a friend", "Escondite entre amigos", "Cache-cache entre amis", "フレンドとかくれんぼ"],
  ["你是 A · 藏匿者", "你是 A · 藏匿者", "You are A · Hide a toy", "Eres A · Esconde un premio", "Vous êtes A · Cachez une peluche", "あなたは A · 隠す役"],
  ["抓取时间", "抓取時間", "Time limit", "Límite de tiempo", "Temps imparti", "制限時間"],
  ["30 秒 · 紧张", "30 秒 · 緊張", "30 seconds · Quick", "30 segundos · Rápido", "30 secondes · Rapide", "30秒 · スピード勝負"],
  ["这次藏的是", "這次藏的是", "The secret toy was", "El premio secreto era", "La peluche secrète était", "秘密の景品は"],
  ["只入袋 · 用时", "隻入袋 · 用時", "caught · Time", "atrapados · Tiempo", "prises · Temps", "個獲得 · 所要時間"],
  ["秒 · 双方已核对开局约定", "秒 · 雙方已核對開局約定", "seconds · Starting choice verified by both players", "segundos · Elección inicial verificada por ambos", "secondes · Choix initial vérifié par les deux joueurs", "秒 · 開始時の約束を双方で確認済み"],
  ["的同一局", "的同一局", "in the same round", "en la misma ronda", "dans la même manche", "と同じラウンド"],
  ["与 ", "與 ", "With ", "Con ", "Avec ", "相手："],
  ["与", "與", "With", "Con", "Avec", "相手："],
  ["你有", "你有", "You have", "Tienes", "Vous avez", "制限時間は"],
];
