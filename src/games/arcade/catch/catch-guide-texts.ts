/*
 * Supplies the words for the catch game's guide: a headline, the goal, a tip, three steps, two
 * role names and the controls, each in six languages. CATCH_LISTING hands the entry to the host as
 * its guide. The braces hold target and lives, the same names as the fields of CATCH_SETTINGS that
 * the listing returns as figures, so the numbers need not be repeated here.
 */
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * Some sentences state rules as fixed words and must change along with catch-rules. The third step
 * says five, which matches the level rising after each fifth catch: at 5 points judge sets level
 * 2, and later items spawn with a higher speed. The tip about the middle rests on the field's
 * symmetry: the catcher's left edge starts at 270, 260 units from both limits, and at 6 units per
 * tick either side takes 44 ticks. The binding lists arrows and mouse because steer accepts a
 * direction as well as a pointer position.
 */
export const CATCH_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "夜港里的星星雨",
    "zh-TW": "夜港裡的星星雨",
    en: "Starfall over the night harbor",
    es: "Lluvia de estrellas en el puerto",
    fr: "Pluie d’étoiles sur le port",
    ja: "夜の港に星がふる",
  },
  goal: {
    "zh-CN": "接住 {target} 件宝贝就赢；漏掉 {lives} 件就结束。",
    "zh-TW": "接住 {target} 件寶貝就贏；漏掉 {lives} 件就結束。",
    en: "Catch {target} treasures to win. Miss {lives} and the night is over.",
    es: "Atrapa {target} tesoros para ganar. Si se te escapan {lives}, se acabó.",
    fr: "Attrapez {target} trésors pour gagner. {lives} ratés, et c’est fini.",
    ja: "宝物を{target}個キャッチで勝ち。{lives}個落とすとおしまい。",
  },
  tip: {
    "zh-CN": "每接完一件就回到中间，两边都来得及。",
    "zh-TW": "每接完一件就回到中間，兩邊都來得及。",
    en: "Drift back to the middle after each catch, and both sides stay in reach.",
    es: "Vuelve al centro tras cada captura y llegarás a los dos lados.",
    fr: "Revenez au milieu après chaque prise : les deux côtés restent à portée.",
    ja: "取ったら真ん中に戻ると、左右どちらにも間に合います。",
  },
  steps: [
    {
      label: {
        "zh-CN": "抬头看",
        "zh-TW": "抬頭看",
        en: "Look up",
        es: "Mira arriba",
        fr: "Levez les yeux",
        ja: "空を見る",
      },
      detail: {
        "zh-CN": "最低的那件最先落地。",
        "zh-TW": "最低的那件最先落地。",
        en: "Go for the lowest one first.",
        es: "Ve primero a por el más bajo.",
        fr: "Visez d’abord le plus bas.",
        ja: "いちばん低いものから。",
      },
    },
    {
      label: {
        "zh-CN": "滑过去",
        "zh-TW": "滑過去",
        en: "Slide under",
        es: "Ponte debajo",
        fr: "Glissez dessous",
        ja: "下にすべりこむ",
      },
      detail: {
        "zh-CN": "用方向键，或直接拖动。",
        "zh-TW": "用方向鍵，或直接拖曳。",
        en: "Use the arrows, or just drag.",
        es: "Usa las flechas o arrastra.",
        fr: "Aux flèches ou à la souris.",
        ja: "矢印キーでもドラッグでも。",
      },
    },
    {
      label: {
        "zh-CN": "接满 {target} 件",
        "zh-TW": "接滿 {target} 件",
        en: "Catch {target}",
        es: "Atrapa {target}",
        fr: "Attrapez-en {target}",
        ja: "{target}個集める",
      },
      detail: {
        "zh-CN": "每接五件，就落得更快。",
        "zh-TW": "每接五件，就落得更快。",
        en: "They fall faster after every five.",
        es: "Cada cinco, caen más deprisa.",
        fr: "Tous les cinq, ça tombe plus vite.",
        ja: "5個ごとに速くなります。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "收藏布偶",
      "zh-TW": "收藏布偶",
      en: "Collecting Plush",
      es: "Peluche coleccionista",
      fr: "Peluche collectionneuse",
      ja: "集めるぬいぐるみ",
    },
    {
      "zh-CN": "星光投递员",
      "zh-TW": "星光投遞員",
      en: "Starlight Dispatcher",
      es: "Repartidor de estrellas",
      fr: "Facteur d’étoiles",
      ja: "星の配達屋さん",
    },
  ],
  bindings: [
    {
      keys: ["←", "→", "mouse"],
      isQuick: true,
      action: {
        "zh-CN": "左右移动 / 拖动",
        "zh-TW": "左右移動 / 拖曳",
        en: "Move sideways / drag",
        es: "Moverse / arrastrar",
        fr: "Se déplacer / glisser",
        ja: "左右に移動 / ドラッグ",
      },
    },
  ],
};
