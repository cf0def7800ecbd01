/*
 * Holds the words of the solo card in six languages: one set for each role the AI can have in a
 * game, and the names and explanations of the four difficulties. SOLO_MODE_TEXTS leads from a role
 * to its set, and each set has the same four entries, so the card can show any of them without
 * knowing the role. Two of the sets are built on the opponent's and replace only part of it. The
 * difficulty tables share their four ids as keys, and a game without an opponent takes its
 * explanations from a table of its own.
 */
import { texts } from "../../../shell/texts";
import type { GameAiRole } from "../session/ai-role";

/**
 * The base set: its type is what SOLO_MODE_TEXTS asks of the others, and two of them are spread
 * from it, so a change to setting or start here shows in those too. The {level} in start is filled
 * by the card with the name of the chosen difficulty: a level called Easy would give Start “Easy”
 * match. A translation has to keep the placeholder, or the button no longer tells the level.
 */
export const opponentTexts = texts({
  title: {
    "zh-CN": "和桌宠对战",
    "zh-TW": "和桌寵對戰",
    en: "Play your companion",
    es: "Juega contra tu compañero",
    fr: "Affronter votre compagnon",
    ja: "コンパニオンと対戦",
  },
  copy: {
    "zh-CN": "桌宠坐上对手席；难度会改变它的判断和反应。",
    "zh-TW": "桌寵坐上對手席；難度會改變牠的判斷和反應。",
    en: "Your companion takes the opponent seat; difficulty changes its decisions and reactions.",
    es: "Tu compañero es el rival; la dificultad cambia sus decisiones y reflejos.",
    fr: "Votre compagnon joue contre vous ; la difficulté change ses choix et ses réflexes.",
    ja: "相手はコンパニオン。難易度で判断と反応が変わります。",
  },
  setting: {
    "zh-CN": "对手强度",
    "zh-TW": "對手強度",
    en: "Opponent strength",
    es: "Fuerza del rival",
    fr: "Force de l’adversaire",
    ja: "相手の強さ",
  },
  start: {
    "zh-CN": "开始“{level}”对战",
    "zh-TW": "開始「{level}」對戰",
    en: "Start “{level}” match",
    es: "Empezar partida en «{level}»",
    fr: "Lancer la partie « {level} »",
    ja: "「{level}」で対戦する",
  },
});

/**
 * For games in which the user plays the companion and the AI is someone else. Title and copy come
 * after the spread and so win over the opponent's; put before it, they would be overwritten. The
 * strength setting and the start button stay as they are there, since this too is a match against
 * a rival.
 */
const strangerTexts = {
  ...opponentTexts,
  ...texts({
    title: {
      "zh-CN": "带桌宠上场",
      "zh-TW": "帶桌寵上場",
      en: "Play as your companion",
      es: "Juega con tu compañero",
      fr: "Jouer votre compagnon",
      ja: "コンパニオンで出場",
    },
    copy: {
      "zh-CN": "你操控桌宠上场，对手是陪练 AI；难度会改变对手的判断和反应。",
      "zh-TW": "你操控桌寵上場，對手是陪練 AI；難度會改變對手的判斷和反應。",
      en: "You play as your companion against a sparring partner; difficulty changes the rival’s decisions and reactions.",
      es: "Tú manejas a tu compañero contra un rival de entrenamiento; la dificultad cambia sus decisiones y reflejos.",
      fr: "Vous jouez votre compagnon contre un adversaire d’entraînement ; la difficulté change ses choix et ses réflexes.",
      ja: "あなたがコンパニオンを動かし、練習相手と対戦。難易度で相手の判断と反応が変わります。",
    },
  }),
};

/**
 * For games in which the user picks a pet for each side. It is built like the set above: a new
 * title and copy, with setting and start from opponentTexts. An entry added to opponentTexts
 * appears here untouched, so its wording must not assume that the companion is the rival.
 */
const challengerTexts = {
  ...opponentTexts,
  ...texts({
    title: {
      "zh-CN": "和 AI 对战",
      "zh-TW": "和 AI 對戰",
      en: "Play against the AI",
      es: "Juega contra la IA",
      fr: "Affronter l’IA",
      ja: "AI と対戦",
    },
    copy: {
      "zh-CN": "先为自己和 AI 各选一只狗狗或猫咪；难度会改变对手的判断和反应。",
      "zh-TW": "先為自己和 AI 各選一隻狗狗或貓咪；難度會改變對手的判斷和反應。",
      en: "You pick a dog or a cat for yourself and one for the AI; difficulty changes the rival’s decisions and reactions.",
      es: "Elige un perro o un gato para ti y otro para la IA; la dificultad cambia las decisiones y los reflejos del rival.",
      fr: "Choisissez un chien ou un chat pour vous et un autre pour l’IA ; la difficulté change les choix et les réflexes de l’adversaire.",
      ja: "自分と AI のイヌかネコを選んで対戦。難易度で相手の判断と反応が変わります。",
    },
  }),
};

/**
 * Here the AI helps, so no entry can be shared with the opponent's set: the difficulty is a pace
 * of help and the start speaks of teamwork. The copy promises that the user moves first and the
 * companion follows, which has to hold for each game with the partner role.
 */
export const teamworkTexts = texts({
  title: {
    "zh-CN": "一起合作",
    "zh-TW": "一起合作",
    en: "Team up together",
    es: "Jugad en equipo",
    fr: "Faire équipe",
    ja: "コンパニオンと協力",
  },
  copy: {
    "zh-CN": "你先出手，桌宠随后接力；难度会改变它帮忙的节奏。",
    "zh-TW": "你先出手，桌寵隨後接力；難度會改變牠幫忙的節奏。",
    en: "You make the first move and your companion follows; difficulty changes the helping pace.",
    es: "Tú empiezas y tu compañero te sigue; la dificultad cambia su ritmo de ayuda.",
    fr: "Vous commencez, votre compagnon suit ; la difficulté change le rythme de son aide.",
    ja: "あなたが先に、コンパニオンが続きます。難易度で手伝うペースが変わります。",
  },
  setting: {
    "zh-CN": "协助节奏",
    "zh-TW": "協助節奏",
    en: "Helping pace",
    es: "Ritmo de ayuda",
    fr: "Rythme de l’aide",
    ja: "手伝うペース",
  },
  start: {
    "zh-CN": "开始“{level}”合作",
    "zh-TW": "開始「{level}」合作",
    en: "Start “{level}” teamwork",
    es: "Empezar en equipo en «{level}»",
    fr: "Faire équipe en « {level} »",
    ja: "「{level}」で協力する",
  },
});

/**
 * For games with nobody on the other side. Difficulty is described as the height of the goal and
 * the mistakes allowed, in line with pressureExplanations, which the card shows with this set
 * outside zh-CN.
 */
export const challengeTexts = texts({
  title: {
    "zh-CN": "单人挑战",
    "zh-TW": "單人挑戰",
    en: "Solo challenge",
    es: "Reto en solitario",
    fr: "Défi en solo",
    ja: "ひとりで挑戦",
  },
  copy: {
    "zh-CN": "按自己的节奏完成目标；难度会改变目标和容错。",
    "zh-TW": "按自己的節奏完成目標；難度會改變目標和容錯。",
    en: "Complete the goal at your pace; difficulty changes the target and forgiveness.",
    es: "Cumple el objetivo a tu ritmo; la dificultad cambia la meta y el margen de error.",
    fr: "Atteignez le but à votre rythme ; la difficulté change l’objectif et le droit à l’erreur.",
    ja: "自分のペースで目標をクリア。難易度で目標の高さと、許されるミスの数が変わります。",
  },
  setting: {
    "zh-CN": "挑战等级",
    "zh-TW": "挑戰等級",
    en: "Challenge level",
    es: "Nivel del reto",
    fr: "Niveau du défi",
    ja: "挑戦レベル",
  },
  start: {
    "zh-CN": "开始“{level}”挑战",
    "zh-TW": "開始「{level}」挑戰",
    en: "Start “{level}” challenge",
    es: "Empezar reto en «{level}»",
    fr: "Lancer le niveau « {level} »",
    ja: "「{level}」で始める",
  },
});

/**
 * The Record makes the compiler ask for a set as soon as GameAiRole gains a role, and refuse one
 * that lacks title, copy, setting or start.
 */
export const SOLO_MODE_TEXTS: Readonly<Record<GameAiRole, typeof opponentTexts>> = {
  opponent: opponentTexts,
  stranger: strangerTexts,
  challenger: challengerTexts,
  partner: teamworkTexts,
  pressure: challengeTexts,
};

/**
 * The small second line under the proper name of a difficulty. The card looks a nickname up by
 * difficulty id, so the keys have to match those ids. The start button uses the proper name and
 * not this one.
 */
export const difficultyNicknames = texts({
  "artificial-idiot": {
    "zh-CN": "人工智障",
    "zh-TW": "人工智障",
    en: "Artificial goof",
    es: "Torpeza artificial",
    fr: "Bêtise artificielle",
    ja: "人工天然ボケ",
  },
  "homo-sapiens": {
    "zh-CN": "智人智能",
    "zh-TW": "智人智慧",
    en: "Homo sapiens",
    es: "Homo sapiens",
    fr: "Homo sapiens",
    ja: "ホモ・サピエンス",
  },
  "worker-intelligence": {
    "zh-CN": "工人智能",
    "zh-TW": "工人智慧",
    en: "Hard worker",
    es: "Muy aplicado",
    fr: "Bête de travail",
    ja: "職人知能",
  },
  "artificial-intelligence": {
    "zh-CN": "人工智能",
    "zh-TW": "人工智慧",
    en: "Artificial intelligence",
    es: "Inteligencia artificial",
    fr: "Intelligence artificielle",
    ja: "人工知能",
  },
});

/**
 * Shown under the levels for the chosen difficulty, and also for the partner's counterpart roles
 * opponent, stranger and challenger only. They describe how a rival reacts, from slow to fast. In
 * zh-CN the card takes its line from difficultyNote instead, so an edit to the zh-CN text here
 * doesn't change what the card shows.
 */
export const difficultyExplanations = texts({
  "artificial-idiot": {
    "zh-CN": "慢半拍，很适合熟悉规则。",
    "zh-TW": "慢半拍，很適合熟悉規則。",
    en: "Slow and forgiving—best for learning the rules.",
    es: "Lento e indulgente: ideal para aprender.",
    fr: "Lent et indulgent : idéal pour apprendre.",
    ja: "のんびりやさしめ。ルールを覚えるのにぴったり。",
  },
  "homo-sapiens": {
    "zh-CN": "有来有回，偶尔露个破绽。",
    "zh-TW": "有來有往，偶爾露個破綻。",
    en: "Balanced reactions and occasional mistakes.",
    es: "Reflejos normales y algún que otro fallo.",
    fr: "De bons réflexes, et parfois une erreur.",
    ja: "ほどよい手ごたえ。たまにミスもします。",
  },
  "worker-intelligence": {
    "zh-CN": "出手利索，会盯住漏洞。",
    "zh-TW": "出手俐落，會盯住漏洞。",
    en: "Responds quickly and watches for openings.",
    es: "Responde rápido y aprovecha tus descuidos.",
    fr: "Réagit vite et guette la moindre faille.",
    ja: "反応がすばやく、すきを見のがしません。",
  },
  "artificial-intelligence": {
    "zh-CN": "判断快，发挥也很稳。",
    "zh-TW": "判斷快，發揮也很穩，建議練過再來。",
    en: "Fast and consistent—recommended after practice.",
    es: "Rápido y constante: mejor con algo de práctica.",
    fr: "Rapide et régulier : entraînez-vous d’abord.",
    ja: "速くて正確。慣れてからがおすすめ。",
  },
});

/** For the games without an opponent, whose reactions the other explanations speak of. */
export const pressureExplanations = texts({
  "artificial-idiot": {
    "zh-CN": "目标最轻松，很适合熟悉规则。",
    "zh-TW": "目標最輕鬆，很適合熟悉規則。",
    en: "The gentlest goal—best for learning the rules.",
    es: "La meta más suave: ideal para aprender.",
    fr: "L’objectif le plus doux : idéal pour apprendre.",
    ja: "いちばんやさしい目標。はじめてにぴったり。",
  },
  "homo-sapiens": {
    "zh-CN": "目标适中，失误几次也没关系。",
    "zh-TW": "目標適中，失誤幾次也沒關係。",
    en: "A fair goal, with room for a few slips.",
    es: "Una meta justa, con margen para algún fallo.",
    fr: "Un objectif honnête, avec droit à l’erreur.",
    ja: "ほどよい目標。少しのミスなら大丈夫。",
  },
  "worker-intelligence": {
    "zh-CN": "目标更高，得认真一点了。",
    "zh-TW": "目標更高，得認真一點了。",
    en: "A higher goal that takes some care.",
    es: "Una meta más alta que pide atención.",
    fr: "Un objectif plus haut, qui demande du soin.",
    ja: "目標が上がります。ていねいにいこう。",
  },
  "artificial-intelligence": {
    "zh-CN": "最难的目标，建议练过再来。",
    "zh-TW": "最難的目標，建議練過再來。",
    en: "The toughest goal—recommended after practice.",
    es: "La meta más dura: mejor con algo de práctica.",
    fr: "L’objectif le plus dur : entraînez-vous d’abord.",
    ja: "いちばん手ごわい目標。慣れてからがおすすめ。",
  },
});
