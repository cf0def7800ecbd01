// The words that pop up over the water, with their translations. All other texts are in fishing-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";

// biome-ignore format: one row a line
const PHRASES = {
  hooked: ["上钩！", "上鉤！", "Hooked!", "¡Ha picado!", "Ferré !", "かかった！"],
  captured: ["起竿！", "起竿！", "Landed!", "¡Pescado!", "Pêché !", "釣れた！"],
  missed: ["脱靶", "脫靶", "Missed", "Fallo", "Raté", "はずれ"],
  netCast: ["撒网蓄力", "撒網蓄力", "Readying the net", "Preparando la red", "Filet en préparation", "網を準備"],
  netOpen: ["网阵展开", "網陣展開", "Net cast", "Red lanzada", "Filet déployé", "網を展開"],
  snared: ["束缚中", "束縛中", "Snared", "Enredado", "Empêtré", "からまり中"],
  netBroken: ["破网！", "破網！", "Net torn!", "¡Red rota!", "Filet déchiré !", "網を破った！"],
  escaped: ["挣脱！", "掙脫！", "Broke free!", "¡Se ha soltado!", "Libéré !", "逃げた！"],
  perfectDash: ["完美冲刺！", "完美衝刺！", "Perfect dash!", "¡Impulso perfecto!", "Élan parfait !", "ジャストダッシュ！"],
  perfectBrace: ["完美架竿！", "完美架竿！", "Perfect brace!", "¡Aguante perfecto!", "Contre parfait !", "完璧な竿さばき！"],
  tideWarning: ["潮汐预警", "潮汐預警", "Tide coming", "Llega la corriente", "Le courant arrive", "潮が来る"],
  tideActive: ["潮涌", "潮湧", "Surge", "Marejada", "Déferlante", "大潮"],
  tideStopped: ["网阵截流", "網陣截流", "Net stops the tide", "La red frena la corriente", "Le filet arrête le courant", "網が潮を止めた"],
} satisfies PhraseTable;

/**
 * Built from the same table as the rows below, so a new phrase is entered once. The place in a row
 * tells the language: Simplified Chinese, Traditional Chinese, English, Spanish, French, Japanese.
 * Two texts that change places would show up in each other's language.
 */
export const FISHING_LABELS = labelsOf(PHRASES);

/**
 * `satisfies` checks the table without widening it, so its keys keep their exact names for both
 * exports.
 */
export const FISHING_PHRASES = rowsOf(PHRASES);
