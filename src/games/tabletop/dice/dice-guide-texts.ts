/*
 * Holds the guide to the dice game in six languages: the goal, a tip, three steps, the names of
 * the two sides and the controls. It is plain data and has to agree with code elsewhere. Equal
 * rolls earn no star because the rules score them as a draw, and Space and Enter are the keys that
 * the game's window listens to. A change to either needs a change here as well.
 */
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * The texts say {target} instead of a number, since STAR_TARGETS asks for 2 to 5 stars depending
 * on the difficulty. The placeholder stands in the goal and in the label of the last step, and has
 * to be kept in all six languages. The roles name the user's die first and the companion's second.
 * Files named like this one are left out both of the search for Chinese without a phrase row and
 * of the test that the phrase tables leave finished texts alone, so neither test notices a mistake
 * here.
 */
export const DICE_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "软骰子，亮星星",
    "zh-TW": "軟骰子，亮星星",
    en: "Soft dice and shiny stars",
    es: "Dados blanditos y estrellas",
    fr: "Dés moelleux et étoiles",
    ja: "ふかふかサイコロと星",
  },
  goal: {
    "zh-CN": "点数大的一方得一颗星，先拿到 {target} 颗星就赢。",
    "zh-TW": "點數大的一方得一顆星，先拿到 {target} 顆星就贏。",
    en: "The higher roll earns a star. The first to {target} stars wins.",
    es: "La tirada más alta da una estrella. Gana quien reúna {target}.",
    fr: "Le plus haut dé rapporte une étoile. Le premier à {target} étoiles gagne.",
    ja: "大きい目で星ひとつ。先に{target}つ集めたら勝ち。",
  },
  tip: {
    "zh-CN": "两颗骰子都是公平的。不过，吹口气总没坏处。",
    "zh-TW": "兩顆骰子都是公平的。不過，吹口氣總沒壞處。",
    en: "Both dice are fair. Still, blowing on yours can’t hurt.",
    es: "Los dos dados son justos. Aunque soplar el tuyo no hace daño.",
    fr: "Les deux dés sont honnêtes. Souffler sur le vôtre ne coûte rien.",
    ja: "どちらのサイコロも公平です。でも、おまじないはご自由に。",
  },
  steps: [
    {
      label: {
        "zh-CN": "一起掷",
        "zh-TW": "一起擲",
        en: "Roll together",
        es: "Tirad a la vez",
        fr: "Lancez ensemble",
        ja: "一緒に振る",
      },
      detail: {
        "zh-CN": "按一下，两颗骰子一起滚。",
        "zh-TW": "按一下，兩顆骰子一起滾。",
        en: "One press sends both dice tumbling.",
        es: "Un toque y ruedan los dos dados.",
        fr: "Une touche, et les deux dés roulent.",
        ja: "ひと押しで両方が転がります。",
      },
    },
    {
      label: { "zh-CN": "比点数", "zh-TW": "比點數", en: "Compare", es: "Compara", fr: "Comparez", ja: "目をくらべる" },
      detail: {
        "zh-CN": "点数相同，谁都不得星。",
        "zh-TW": "點數相同，誰都不得星。",
        en: "Equal rolls earn nobody a star.",
        es: "Si empatáis, no hay estrella.",
        fr: "À égalité, pas d’étoile.",
        ja: "同じ目なら星はなし。",
      },
    },
    {
      label: {
        "zh-CN": "集齐 {target} 颗星",
        "zh-TW": "集滿 {target} 顆星",
        en: "Collect {target} stars",
        es: "Reúne {target} estrellas",
        fr: "Réunissez {target} étoiles",
        ja: "星を{target}つ",
      },
      detail: {
        "zh-CN": "抢在桌宠前面！",
        "zh-TW": "搶在桌寵前面！",
        en: "Get there before your companion!",
        es: "¡Antes que tu compañero!",
        fr: "Avant votre compagnon !",
        ja: "コンパニオンより先に！",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "蜂蜜色骰子手",
      "zh-TW": "蜂蜜色骰子手",
      en: "Honey-Gold Roller",
      es: "Dado color miel",
      fr: "Dé couleur miel",
      ja: "はちみつ色のサイコロ",
    },
    {
      "zh-CN": "粉蓝色桌宠骰子",
      "zh-TW": "粉藍色桌寵骰子",
      en: "Pink-and-Blue Companion Die",
      es: "Dado rosa y azul",
      fr: "Dé rose et bleu",
      ja: "ピンクと青のサイコロ",
    },
  ],
  bindings: [
    {
      keys: ["Space", "Enter"],
      join: "or",
      isQuick: true,
      action: {
        "zh-CN": "一起掷骰子",
        "zh-TW": "一起擲骰子",
        en: "Roll both dice",
        es: "Tirar los dos dados",
        fr: "Lancer les deux dés",
        ja: "サイコロを振る",
      },
    },
    {
      keys: ["mouse"],
      action: {
        "zh-CN": "点击掷骰按钮",
        "zh-TW": "點擊擲骰按鈕",
        en: "Click the roll button",
        es: "Pulsar el botón de tirar",
        fr: "Cliquer sur le bouton",
        ja: "ボタンをクリック",
      },
    },
  ],
};
