/*
 * Holds the words, in six languages, of a question put to the user before unsaved changes to a
 * character are lost: two wordings of the question, what follows from closing, and the two
 * answers.
 */
import { texts } from "./texts";

/**
 * The consequence names neither applying nor saving, so that it fits after either question; a new
 * wording has to read right after both.
 */
export const unsavedWorkTexts = texts({
  applyQuestion: {
    "zh-CN": "不应用新造型就关闭吗？",
    "zh-TW": "不套用新造型就關閉嗎？",
    en: "Close without applying the new look?",
    es: "¿Cerrar sin aplicar el nuevo aspecto?",
    fr: "Fermer sans appliquer le nouveau look ?",
    ja: "新しい見た目を反映せずに閉じますか？",
  },
  saveQuestion: {
    "zh-CN": "不保存就关闭吗？",
    "zh-TW": "不儲存就關閉嗎？",
    en: "Close without saving?",
    es: "¿Cerrar sin guardar?",
    fr: "Fermer sans enregistrer ?",
    ja: "保存せずに閉じますか？",
  },
  consequence: {
    "zh-CN": "你对角色所做的修改将会丢失。",
    "zh-TW": "你對角色所做的修改將會遺失。",
    en: "Your changes to the character will be lost.",
    es: "Se perderán los cambios que has hecho al personaje.",
    fr: "Vos modifications du personnage seront perdues.",
    ja: "キャラクターへの変更は失われます。",
  },
  keep: {
    "zh-CN": "继续编辑",
    "zh-TW": "繼續編輯",
    en: "Keep editing",
    es: "Seguir editando",
    fr: "Poursuivre l’édition",
    ja: "編集を続ける",
  },
  discard: {
    "zh-CN": "放弃修改",
    "zh-TW": "放棄修改",
    en: "Discard changes",
    es: "Descartar cambios",
    fr: "Abandonner les modifications",
    ja: "変更を破棄",
  },
});
