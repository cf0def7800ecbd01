/*
 * Keeps the wording of the sides and outcomes in one table and derives both exports from it, so a
 * changed phrase reaches both. Each row holds its translations in a fixed order, which a new row
 * must follow.
 */
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

/** The words of the three games at the table. */
// biome-ignore format: one row a line
const PHRASES = {
  sides: {
    player: SHARED_PHRASES.you,
    pet: ["桌宠", "桌寵", "Companion", "Compañero", "Compagnon", "コンパニオン"],
  },
  petPortrait: ["正在和你玩游戏的桌宠", "正在和你玩遊戲的桌寵", "The companion playing with you", "El compañero que juega contigo", "Le compagnon qui joue avec vous", "一緒に遊んでいるコンパニオン"],
  outcomes: {
    win: ["你赢", "你贏", "You win", "Ganas tú", "Gagné", "あなたの勝ち"],
    loss: ["桌宠赢", "桌寵贏", "Companion wins", "Gana el compañero", "Le compagnon gagne", "相手の勝ち"],
    draw: ["平手", "平手", "Tie", "Empate", "Égalité", "あいこ"],
  },
} satisfies PhraseTable;

/**
 * The window code reads these by the table's own keys, as in `sides.player`.
 */
export const TABLETOP_LABELS = labelsOf(PHRASES);

export const TABLETOP_PHRASES = rowsOf(PHRASES);
