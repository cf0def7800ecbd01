/*
 * Holds the wording of the play guide that belongs to no single game, each row with a text for six
 * locales. The first table has the labels of the guide's window, the second the actions and hints
 * that guides can share, and the third the guide's title. The window reads the first and third by
 * the current locale, while pausing and restarting reach it through `buildGameGuide`, already
 * worded.
 */
import { texts } from "../../../shell/texts";

/**
 * Some rows are found by a value, so their names can't change alone. `KeyRows` takes `mouse` or
 * `voice` when a binding's key is exactly that word, and the guide picks one of the three rows
 * about the AI by its role in a solo game. With a friend, `remoteControl` stands in that place.
 */
export const GAME_GUIDE_LABELS = texts({
  winTitle: {
    "zh-CN": "这一局怎么赢",
    "zh-TW": "這一局怎麼贏",
    en: "How to win",
    es: "Cómo ganar",
    fr: "Comment gagner",
    ja: "勝ち方",
  },
  stepsLabel: {
    "zh-CN": "玩法一览",
    "zh-TW": "玩法一覽",
    en: "How it plays",
    es: "Cómo se juega",
    fr: "Comment ça se joue",
    ja: "遊び方の流れ",
  },
  playerControls: {
    "zh-CN": "你的操作",
    "zh-TW": "你的操作",
    en: "Your controls",
    es: "Tus controles",
    fr: "Vos commandes",
    ja: "あなたの操作",
  },
  more: {
    "zh-CN": "按键与小窍门",
    "zh-TW": "按鍵與小訣竅",
    en: "All controls & a handy trick",
    es: "Todos los controles y un truco",
    fr: "Toutes les commandes et une astuce",
    ja: "すべての操作とコツ",
  },
  tip: {
    "zh-CN": "试试这一招",
    "zh-TW": "試試這一招",
    en: "Try this",
    es: "Prueba esto",
    fr: "Essayez ceci",
    ja: "やってみよう",
  },
  start: { "zh-CN": "开始游戏", "zh-TW": "開始遊戲", en: "Start game", es: "Empezar", fr: "Jouer", ja: "はじめる" },
  or: { "zh-CN": "或", "zh-TW": "或", en: "or", es: "o", fr: "ou", ja: "または" },
  mouse: { "zh-CN": "鼠标", "zh-TW": "滑鼠", en: "Mouse", es: "Ratón", fr: "Souris", ja: "マウス" },
  voice: { "zh-CN": "声音", "zh-TW": "聲音", en: "Voice", es: "Voz", fr: "Voix", ja: "音声" },
  utilities: {
    "zh-CN": "通用与辅助按键",
    "zh-TW": "通用與輔助按鍵",
    en: "Common and assist keys",
    es: "Teclas comunes",
    fr: "Touches communes",
    ja: "共通のキー",
  },
  aiAutomatic: {
    "zh-CN": "AI 坐在对手席，轮到它时自动出手",
    "zh-TW": "AI 坐在對手席，輪到它時自動出手",
    en: "AI takes the opponent seat and plays its turns",
    es: "La IA es el rival y juega sus turnos",
    fr: "L’IA joue le rôle de l’adversaire",
    ja: "AI が相手になり、自動で動きます",
  },
  aiCoopAutomatic: {
    "zh-CN": "AI 作为伙伴，在轮到它协助时自动接力",
    "zh-TW": "AI 作為夥伴，在輪到它協助時自動接力",
    en: "AI joins as your partner and takes its assist turns",
    es: "La IA es tu pareja y te ayuda en su turno",
    fr: "L’IA fait équipe avec vous et aide à son tour",
    ja: "AI が相棒になり、順番に手伝います",
  },
  aiChallengeAutomatic: {
    "zh-CN": "AI 按所选难度控制关卡节奏",
    "zh-TW": "AI 按所選難度控制關卡節奏",
    en: "AI runs the stage rhythm at the selected level",
    es: "La IA marca el ritmo según el nivel elegido",
    fr: "L’IA règle le rythme selon le niveau choisi",
    ja: "選んだ難易度で AI がペースを決めます",
  },
  remoteControl: {
    "zh-CN": "好友在自己的电脑上操作",
    "zh-TW": "好友在自己的電腦上操作",
    en: "Your friend plays on their own computer",
    es: "La otra persona juega en su ordenador",
    fr: "Votre ami joue sur son ordinateur",
    ja: "友だちは自分のパソコンで操作します",
  },
});

/** What the guides of several games say alike. */
export const sharedGuideTexts = texts({
  pause: {
    "zh-CN": "暂停 / 继续",
    "zh-TW": "暫停 / 繼續",
    en: "Pause / resume",
    es: "Pausar / seguir",
    fr: "Pause / reprise",
    ja: "一時停止 / 再開",
  },
  restart: {
    "zh-CN": "重开本局",
    "zh-TW": "重開本局",
    en: "Restart game",
    es: "Reiniciar",
    fr: "Recommencer",
    ja: "やり直す",
  },
  swapRoles: {
    "zh-CN": "交换角色",
    "zh-TW": "交換角色",
    en: "Swap roles",
    es: "Cambiad de papel",
    fr: "Changez de rôle",
    ja: "役を交代",
  },
});

/**
 * Both the dialog's accessible label and the heading of its page read this row, so a screen reader
 * announces the same words that are seen.
 */
export const HOW_TO_PLAY_MESSAGES = texts({
  instructions: {
    "zh-CN": "怎么玩",
    "zh-TW": "怎麼玩",
    en: "How to play",
    es: "Cómo jugar",
    fr: "Comment jouer",
    ja: "遊び方",
  },
});
