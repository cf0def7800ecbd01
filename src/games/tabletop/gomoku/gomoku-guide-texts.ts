/*
 * Holds the gomoku guide in six languages: kicker, goal, tip, three steps, two roles and the
 * controls. It is plain data without placeholders or logic, and its sentences restate rules that
 * the game's code decides.
 */
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * Nothing ties these sentences to the code, so a changed rule has to be rewritten here in each
 * language. The five is GOMOKU_WIN_LENGTH, the user's first move is the turn set by `create` in
 * GOMOKU_RULES, and the draw on a full board is decided in `place`. A longer run wins too, as
 * winningLineThrough asks for at least five. The tip holds because one stone blocks only one of
 * two threes, and the other can grow into a four open at both ends. The two Chinese texts differ
 * in words as well as characters, as in 平局 and 平手, so neither can be converted mechanically into
 * the other.
 */
export const GOMOKU_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "毛毡棋盘，纽扣棋子",
    "zh-TW": "毛氈棋盤，鈕扣棋子",
    en: "Buttons on a felt board",
    es: "Botones sobre un tablero de fieltro",
    fr: "Des boutons sur un plateau de feutre",
    ja: "フェルトの盤にボタンの石",
  },
  goal: {
    "zh-CN": "横、竖或斜，先把五颗棋子连成一线就赢。",
    "zh-TW": "橫、直或斜，先把五顆棋子連成一線就贏。",
    en: "Be the first to line up five buttons: across, down or diagonally.",
    es: "Alinea cinco botones antes que tu rival: en fila, columna o diagonal.",
    fr: "Soyez le premier à aligner cinq boutons : en ligne, en colonne ou en diagonale.",
    ja: "たて・よこ・ななめに、先に5つ並べたら勝ち。",
  },
  tip: {
    "zh-CN": "一步同时做出两条三连，对手就只能堵住一条。",
    "zh-TW": "一步同時做出兩條三連，對手就只能堵住一條。",
    en: "Make two rows of three with one move: only one of them can be blocked.",
    es: "Forma dos tríos con una jugada: solo podrá tapar uno.",
    fr: "Formez deux lignes de trois d’un seul coup : une seule pourra être bloquée.",
    ja: "一手で三を2本作れば、相手は片方しか止められません。",
  },
  steps: [
    {
      label: {
        "zh-CN": "你先落子",
        "zh-TW": "你先落子",
        en: "You go first",
        es: "Empiezas tú",
        fr: "À vous d’ouvrir",
        ja: "あなたが先手",
      },
      detail: {
        "zh-CN": "靠近中央，路最多。",
        "zh-TW": "靠近中央，路最多。",
        en: "The middle leaves the most room.",
        es: "El centro da más opciones.",
        fr: "Le centre offre le plus de place.",
        ja: "真ん中あたりがおすすめ。",
      },
    },
    {
      label: {
        "zh-CN": "边连边堵",
        "zh-TW": "邊連邊堵",
        en: "Build and block",
        es: "Avanza y tapa",
        fr: "Bâtissez, bloquez",
        ja: "のばして止める",
      },
      detail: {
        "zh-CN": "对手两头都空的三连要马上堵。",
        "zh-TW": "對手兩頭都空的三連要馬上堵。",
        en: "Stop a three that is open at both ends.",
        es: "Tapa los tríos abiertos por ambos lados.",
        fr: "Bloquez tout trio ouvert des deux côtés.",
        ja: "両端の空いた三はすぐ止めよう。",
      },
    },
    {
      label: {
        "zh-CN": "连成五颗",
        "zh-TW": "連成五顆",
        en: "Make five",
        es: "Haz cinco",
        fr: "Alignez-en cinq",
        ja: "5つ並べる",
      },
      detail: {
        "zh-CN": "棋盘下满还没连成就是平局。",
        "zh-TW": "棋盤下滿還沒連成就是平手。",
        en: "A full board without five is a draw.",
        es: "Tablero lleno sin cinco: empate.",
        fr: "Plateau plein sans ligne : égalité.",
        ja: "盤が埋まったら引き分け。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "橙纽扣棋手",
      "zh-TW": "橙鈕扣棋手",
      en: "Orange Button Player",
      es: "Botones naranjas",
      fr: "Boutons orange",
      ja: "オレンジのボタン",
    },
    {
      "zh-CN": "蓝纽扣桌宠",
      "zh-TW": "藍鈕扣桌寵",
      en: "Blue Button Companion",
      es: "Botones azules",
      fr: "Boutons bleus",
      ja: "青のボタン",
    },
  ],
  bindings: [
    {
      keys: ["mouse"],
      isQuick: true,
      action: {
        "zh-CN": "点击交叉位落子",
        "zh-TW": "點擊交叉點落子",
        en: "Click an intersection to play",
        es: "Jugar en un cruce",
        fr: "Jouer sur une intersection",
        ja: "交点をクリックして打つ",
      },
    },
    {
      keys: ["←", "↑", "↓", "→", "Enter"],
      isQuick: true,
      action: {
        "zh-CN": "键盘选择落子",
        "zh-TW": "用鍵盤選擇落子",
        en: "Choose and place by keyboard",
        es: "Elegir y jugar con el teclado",
        fr: "Choisir et jouer au clavier",
        ja: "キーボードで選んで打つ",
      },
    },
  ],
};
