/*
 * Holds the words for the key hints, the hero's chip and the detail under a result decided on
 * time, in six languages. The placeholders {mine} and {theirs} are filled in by name, so a
 * translation has to keep both unchanged.
 */
import { texts } from "../../shell/texts";

export const BOMBER_TEXTS = texts({
  move: { "zh-CN": "移动", "zh-TW": "移動", en: "Move", es: "Moverse", fr: "Bouger", ja: "移動" },
  dropBomb: {
    "zh-CN": "放炸弹",
    "zh-TW": "放炸彈",
    en: "Bomb",
    es: "Bomba",
    fr: "Bombe",
    ja: "爆弾を置く",
  },
  heartsLost: {
    "zh-CN": "失去的爱心：你 {mine}，AI 队 {theirs}",
    "zh-TW": "失去的愛心：你 {mine}，AI 隊 {theirs}",
    en: "Hearts lost: you {mine}, the AI team {theirs}",
    es: "Corazones perdidos: tú {mine}, el equipo de la IA {theirs}",
    fr: "Cœurs perdus : vous {mine}, l’équipe de l’IA {theirs}",
    ja: "失ったハート：あなた {mine}、AI チーム {theirs}",
  },
  kit: {
    "zh-CN": "炸弹 · 火力 · 护盾",
    "zh-TW": "炸彈 · 火力 · 護盾",
    en: "Bombs · Reach · Shields",
    es: "Bombas · Alcance · Escudos",
    fr: "Bombes · Portée · Boucliers",
    ja: "爆弾・火力・シールド",
  },
});
