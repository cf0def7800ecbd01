/*
 * Describes walking and running in four directions: forward-right, right, back-right and straight
 * back. The entries are plain data without beats, mood or cue, so the face stays as designed while
 * they play. Their keys become part of ActionState through ACTIONS, so renaming one changes the
 * state that callers have to ask for.
 */
import { actions } from "../body-action";

/**
 * The words hold a name alone, with no spoken line after it, unlike the basic walk, which has a
 * line and null for its name. Each direction comes as a pair, one walking and one running, that
 * differ in name and emoji.
 */
export const GAITS = actions({
  walk45Right: {
    words: {
      "zh-CN": ["右前45°行走"],
      "zh-TW": ["右前45°行走"],
      en: ["Walk 45° forward-right"],
      es: ["Caminar 45° adelante a la derecha"],
      fr: ["Marcher à 45° vers l’avant droit"],
      ja: ["右前45°に歩く"],
    },
    emoji: "🚶",
  },
  run45Right: {
    words: {
      "zh-CN": ["右前45°跑步"],
      "zh-TW": ["右前45°跑步"],
      en: ["Run 45° forward-right"],
      es: ["Correr 45° adelante a la derecha"],
      fr: ["Courir à 45° vers l’avant droit"],
      ja: ["右前45°に走る"],
    },
    emoji: "🏃",
  },
  walkRight: {
    words: {
      "zh-CN": ["向右行走"],
      "zh-TW": ["向右行走"],
      en: ["Walk right"],
      es: ["Caminar a la derecha"],
      fr: ["Marcher vers la droite"],
      ja: ["右に歩く"],
    },
    emoji: "🚶",
  },
  runRight: {
    words: {
      "zh-CN": ["向右跑步"],
      "zh-TW": ["向右跑步"],
      en: ["Run right"],
      es: ["Correr a la derecha"],
      fr: ["Courir vers la droite"],
      ja: ["右に走る"],
    },
    emoji: "🏃",
  },
  walkBackRight: {
    words: {
      "zh-CN": ["右后45°行走"],
      "zh-TW": ["右後45°行走"],
      en: ["Walk 45° back-right"],
      es: ["Caminar 45° atrás a la derecha"],
      fr: ["Marcher à 45° vers l’arrière droit"],
      ja: ["右奥45°に歩く"],
    },
    emoji: "🚶",
  },
  runBackRight: {
    words: {
      "zh-CN": ["右后45°跑步"],
      "zh-TW": ["右後45°跑步"],
      en: ["Run 45° back-right"],
      es: ["Correr 45° atrás a la derecha"],
      fr: ["Courir à 45° vers l’arrière droit"],
      ja: ["右奥45°に走る"],
    },
    emoji: "🏃",
  },
  walkBack: {
    words: {
      "zh-CN": ["背向行走"],
      "zh-TW": ["背向行走"],
      en: ["Walk away"],
      es: ["Alejarse caminando"],
      fr: ["S’éloigner en marchant"],
      ja: ["奥へ歩く"],
    },
    emoji: "🚶",
  },
  runBack: {
    words: {
      "zh-CN": ["背向跑步"],
      "zh-TW": ["背向跑步"],
      en: ["Run away"],
      es: ["Alejarse corriendo"],
      fr: ["S’éloigner en courant"],
      ja: ["奥へ走る"],
    },
    emoji: "🏃",
  },
});
