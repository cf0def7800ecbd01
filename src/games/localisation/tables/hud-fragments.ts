import type { RuntimeTranslationRow } from "../phrase-row";

/** Pieces of status lines, and labels that float over a board. */
// biome-ignore format: one row a line
export const HUD_FRAGMENT_PHRASES: readonly RuntimeTranslationRow[] = [
  // Combat arena
  ["· 减伤", "· 減傷", "· Damage reduction ", "· Reducción ", "· Réduction ", "· ダメージ軽減 "],
  ["% · 防区", "% · 防區", "% · Guard arc ", "% · Arco ", "% · Arc ", "% · 防御範囲 "],
  ["° · 持盾", "° · 持盾", "° · Guard drain ", "° · Coste ", "° · Coût ", "° · 盾消費 "],
  ["/ 秒", "/ 秒", "/s", "/s", "/s", "/秒"],

  // Keys, roles and the bark duel's prompts
  ["可以喊“", "可以喊「", "Call “", "Di «", "Criez « ", "呼べます「"],
  ["”；当前环境请按 Q 备用", "」；目前環境請按 Q 備用", "”; press Q as fallback", "»; pulsa Q como alternativa", " » ; Q en secours", "」。うまくいかない場合はQ"],
  ["好友", "好友", "Friend", "Amistad", "Ami", "フレンド"],

  // Fishing

  // Directions
  ["左", "左", "left", "izquierda", "gauche", "左"],

  // Match-3
  ["连 ×", "連 ×", "Chain ×", "Cadena ×", "Chaîne ×", "連鎖 ×"],
  ["重伤封锁 +", "重傷封鎖 +", "Wound blocked +", "Herida bloqueó +", "Blessure bloque +", "重傷で回復阻止 +"],

  // Units
  ["秒", "秒", "s", "s", "s", "秒"],
];
