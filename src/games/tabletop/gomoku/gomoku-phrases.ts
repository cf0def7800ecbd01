// What the game writes in simplified Chinese, with its translations. Sentences with figures are in gomoku-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../../localisation/phrase-row";
import type { GomokuState } from "./gomoku-rules";

// biome-ignore format: one row a line
const PHRASES = {
  goal: ["你的暖色头像对阵桌宠的湖蓝头像，横竖斜先连成五枚获胜", "你的暖色頭像對陣桌寵的湖藍頭像，橫豎斜先連成五枚獲勝", "Five in a row wins, in any direction", "Ganan cinco en línea, en cualquier dirección", "Cinq pions alignés pour gagner", "縦・横・斜めに5つ並べたら勝ち"],
  turns: {
    player: ["你的回合", "你的回合", "Your turn", "Te toca", "À vous", "あなたの番"],
    pet: ["桌宠回合", "桌寵回合", "Companion’s turn", "Turno del compañero", "Tour du compagnon", "コンパニオンの番"],
  },
  over: ["本盘结束", "本盤結束", "Game over", "Fin de la partida", "Partie terminée", "対局終了"],
  endings: {
    win: ["五枚暖色头像连成线，你赢啦！", "五枚暖色頭像連成線，你贏啦！", "Five orange pieces, all in a row!", "¡Cinco fichas naranjas en línea!", "Cinq pions orange bien alignés !", "オレンジの駒が5つ並びました！"],
    loss: ["桌宠的湖蓝头像先连成五枚，再来一盘吧", "桌寵的湖藍頭像先連成五枚，再來一盤吧", "Your companion got five in a row first. Another game?", "Tu compañero ha hecho antes cinco en línea. ¿Otra partida?", "Votre compagnon en a aligné cinq le premier. Une autre ?", "水色の駒が先に5つ並びました。もう一局どう？"],
    draw: ["棋盘铺满了，这盘握手言和", "棋盤鋪滿了，這盤握手言和", "The board is full. Shake hands, it’s a draw", "Tablero lleno: apretón de manos y empate", "Plateau plein : égalité, on se serre la patte", "盤がいっぱい。握手して引き分け"],
  },
  petThinks: ["桌宠正托着下巴想一步…", "桌寵正托著下巴想一步…", "Your companion is thinking, chin in paw…", "Tu compañero se lo está pensando…", "Votre compagnon se gratte le menton…", "ほおづえをついて考え中…"],
  place: ["点击落子", "點擊落子", "Pick an intersection for your piece", "Elige un cruce para tu ficha", "Choisissez une intersection", "交点を選んで置こう"],
  placeFirst: ["你执暖色头像先行，点一个交叉位置落子", "你執暖色頭像先行，點一個交叉位置落子", "You go first, with orange. Pick an intersection", "Empiezas tú, con las naranjas. Elige un cruce", "À vous les orange : choisissez une intersection", "オレンジのあなたが先手。交点を選ぼう"],
} satisfies PhraseTable;

/**
 * Keeps the nesting of the table with one string in place of each row, which is why gomokuStatus
 * can return `endings[outcome]` as it is.
 */
export const GOMOKU_LABELS = labelsOf(PHRASES);

/**
 * Taken from the same table as the labels, so a sentence and its translations are edited in one
 * row.
 */
export const GOMOKU_PHRASES = rowsOf(PHRASES);

/**
 * The first test that holds decides, and the outcome has to come first. A finished game keeps the
 * turn of whoever placed the last stone: after the pet's five the outcome is "loss" while the turn
 * is still "pet", which would otherwise read as thinking.
 */
export function gomokuStatus({ outcome, turn, lastMove }: GomokuState): string {
  if (outcome) return GOMOKU_LABELS.endings[outcome];
  // This shows from the moment the user's stone is placed, even while it is still dropping,
  // because the turn passes at once.
  if (turn === "pet") return GOMOKU_LABELS.petThinks;
  // lastMove is null only before the first stone, so the longer hint appears just for the opening
  // move.
  return lastMove ? GOMOKU_LABELS.place : GOMOKU_LABELS.placeFirst;
}
