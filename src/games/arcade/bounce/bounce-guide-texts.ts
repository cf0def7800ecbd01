/*
 * Holds the player's guide to the bounce game as plain data, each text in the same six languages.
 * It runs from a short kicker, goal and tip through three steps to the names of the roles and the
 * keys. The texts describe what the bounce rules do, so the two have to change together: a landing
 * bounces the figure without a key press, the sides of the stage are joined, and the view scrolls
 * up but never down.
 */
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * The goal and the last step's label carry the placeholder {target} instead of a number, because
 * the height depends on the difficulty: 70 meters at the lowest, 135 at the highest. A translation
 * that loses the braces or renames the word would no longer match the others. Left and right are
 * the only keys listed, as the rules read nothing but moveX from the input.
 */
export const BOUNCE_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "棉花云做的梯子",
    "zh-TW": "棉花雲做的梯子",
    en: "A ladder of cotton clouds",
    es: "Una escalera de nubes de algodón",
    fr: "Une échelle de nuages en coton",
    ja: "わたぐものはしご",
  },
  goal: {
    "zh-CN": "踩着云朵跳到 {target} 米，别从下面掉出去。",
    "zh-TW": "踩著雲朵跳到 {target} 公尺，別從下面掉出去。",
    en: "Bounce from cloud to cloud up to {target} meters, without falling off the bottom.",
    es: "Salta de nube en nube hasta los {target} metros sin caerte.",
    fr: "Rebondissez de nuage en nuage jusqu’à {target} mètres, sans tomber.",
    ja: "雲から雲へ、落ちずに{target}メートルまで登ろう。",
  },
  tip: {
    "zh-CN": "从一边跳出去，会从另一边回来，有时这样更近。",
    "zh-TW": "從一邊跳出去，會從另一邊回來，有時這樣更近。",
    en: "Leave by one side and you come back on the other. Sometimes that’s the short way.",
    es: "Si sales por un lado, vuelves por el otro. A veces es un atajo.",
    fr: "Sortez d’un côté, vous revenez de l’autre : c’est parfois un raccourci.",
    ja: "画面の端から出ると反対側へ。近道になることも。",
  },
  steps: [
    {
      label: { "zh-CN": "自动弹跳", "zh-TW": "自動彈跳", en: "Boing!", es: "¡Boing!", fr: "Boïng !", ja: "ぽよん！" },
      detail: {
        "zh-CN": "落在云上就会自己弹起来。",
        "zh-TW": "落在雲上就會自己彈起來。",
        en: "Every cloud bounces you up by itself.",
        es: "Cada nube te impulsa sola.",
        fr: "Chaque nuage vous fait rebondir.",
        ja: "雲に乗ると自動ではねます。",
      },
    },
    {
      label: {
        "zh-CN": "空中转向",
        "zh-TW": "空中轉向",
        en: "Steer",
        es: "Dirígete",
        fr: "Dirigez-vous",
        ja: "空中で動く",
      },
      detail: {
        "zh-CN": "左右调整，对准下一朵云。",
        "zh-TW": "左右調整，對準下一朵雲。",
        en: "Lean left or right to the next cloud.",
        es: "Muévete hacia la siguiente nube.",
        fr: "Penchez-vous vers le nuage suivant.",
        ja: "左右に動いて次の雲へ。",
      },
    },
    {
      label: {
        "zh-CN": "登上 {target} 米",
        "zh-TW": "登上 {target} 公尺",
        en: "Reach {target} m",
        es: "Llega a {target} m",
        fr: "Montez à {target} m",
        ja: "{target} m に到達",
      },
      detail: {
        "zh-CN": "画面只会往上走，没有回头路。",
        "zh-TW": "畫面只會往上走，沒有回頭路。",
        en: "The view only goes up: no way back.",
        es: "La vista solo sube: no hay vuelta atrás.",
        fr: "La vue ne fait que monter.",
        ja: "画面は上にしか進みません。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "弹跳布偶",
      "zh-TW": "彈跳布偶",
      en: "Bouncing Plush",
      es: "Peluche saltarín",
      fr: "Peluche bondissante",
      ja: "はねるぬいぐるみ",
    },
    {
      "zh-CN": "云梯舞台",
      "zh-TW": "雲梯舞台",
      en: "Cloud-Ladder Stage",
      es: "Escalera de nubes",
      fr: "Échelle de nuages",
      ja: "雲のはしご",
    },
  ],
  bindings: [
    {
      keys: ["←", "→"],
      isQuick: true,
      action: {
        "zh-CN": "调整空中方向",
        "zh-TW": "調整空中方向",
        en: "Adjust direction in midair",
        es: "Dirigirse en el aire",
        fr: "Se diriger en l’air",
        ja: "空中で方向を変える",
      },
    },
  ],
};
