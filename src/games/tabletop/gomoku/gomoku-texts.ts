import { texts } from "../../../shell/texts";

/** The board's texts, which fit any opponent. */
export const GOMOKU_TEXTS = texts({
  board: {
    "zh-CN": "15 乘 15 五子棋棋盘",
    "zh-TW": "15 乘 15 五子棋棋盤",
    en: "15 by 15 gomoku board",
    es: "Tablero de gomoku de 15 por 15",
    fr: "Plateau de gomoku de 15 sur 15",
    ja: "15×15の五目並べ盤",
  },
  cell: {
    "zh-CN": "第 {row} 行，第 {column} 列，{content}",
    "zh-TW": "第 {row} 列，第 {column} 欄，{content}",
    en: "Row {row}, column {column}, {content}",
    es: "Fila {row}, columna {column}, {content}",
    fr: "Ligne {row}, colonne {column}, {content}",
    ja: "{row}行、{column}列、{content}",
  },
  empty: { "zh-CN": "空位", "zh-TW": "空位", en: "empty", es: "vacío", fr: "vide", ja: "空き" },
  player: {
    "zh-CN": "你的暖色头像棋",
    "zh-TW": "你的暖色頭像棋",
    en: "your orange piece",
    es: "tu ficha naranja",
    fr: "votre pion orange",
    ja: "あなたのオレンジの駒",
  },
  pet: {
    "zh-CN": "对手的湖蓝头像棋",
    "zh-TW": "對手的湖藍頭像棋",
    en: "your opponent’s blue piece",
    es: "ficha azul de tu rival",
    fr: "pion bleu de l’adversaire",
    ja: "相手の水色の駒",
  },
  stones: {
    "zh-CN": "棋子 {count}",
    "zh-TW": "棋子 {count}",
    en: "Pieces: {count}",
    es: "Fichas: {count}",
    fr: "Pions : {count}",
    ja: "駒 {count}",
  },
  move: { "zh-CN": "移动", "zh-TW": "移動", en: "Move", es: "Mover", fr: "Bouger", ja: "移動" },
  place: { "zh-CN": "落子", "zh-TW": "落子", en: "Place", es: "Colocar", fr: "Poser", ja: "置く" },
});
