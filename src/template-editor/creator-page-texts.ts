/*
 * Holds the creator page's heading, mode name and loading line, passed through `texts` under one
 * export. Each entry has the same six language keys, with simplified and traditional Chinese kept
 * apart.
 */
import { texts } from "../shell/texts";

export const creatorPageTexts = texts({
  eyebrow: {
    "zh-CN": "角色创建器",
    "zh-TW": "角色建立器",
    en: "Character creator",
    es: "Creador de personajes",
    fr: "Créateur de personnage",
    ja: "キャラクター作成",
  },
  dollMode: {
    "zh-CN": "造型角色",
    "zh-TW": "造型角色",
    en: "Styled character",
    es: "Personaje con estilo",
    fr: "Personnage stylisé",
    ja: "きせかえキャラクター",
  },
  loading: {
    "zh-CN": "正在加载角色创建器…",
    "zh-TW": "正在載入角色建立器…",
    en: "Loading the character creator…",
    es: "Cargando el creador de personajes…",
    fr: "Chargement du créateur de personnage…",
    ja: "キャラクター作成を読み込み中…",
  },
});
