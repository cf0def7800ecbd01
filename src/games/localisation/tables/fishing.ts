import type { RuntimeTranslationRow } from "../phrase-row";

/** What floats over the fishing cove. */
// biome-ignore format: one row a line
export const FISHING_PHRASES: readonly RuntimeTranslationRow[] = [
  ["训练 AI", "訓練 AI", "Training AI", "IA de práctica", "IA d’entraînement", "練習 AI"],
  ["技巧分", "技巧分", "Technique", "Técnica", "Technique", "テクニック"],
  ["网阵截流", "網陣截流", "Net stops the tide", "La red frena la corriente", "Le filet arrête le courant", "網が潮を止めた"],
  ["回合", "回合", "Round", "Ronda", "Manche", "ラウンド"],
  ["潮汐预警", "潮汐預警", "Tide coming", "Llega la corriente", "Le courant arrive", "潮が来る"],
  ["好友", "好友", "Friend", "Amigo", "Ami", "友だち"],
  ["上钩！", "上鉤！", "Hooked!", "¡Ha picado!", "Ferré !", "かかった！"],
  ["脱靶", "脫靶", "Missed", "Fallo", "Raté", "はずれ"],
  ["撒网蓄力", "撒網蓄力", "Readying the net", "Preparando la red", "Filet en préparation", "網を準備"],
  ["网阵展开", "網陣展開", "Net cast", "Red lanzada", "Filet déployé", "網を展開"],
  ["束缚中", "束縛中", "Snared", "Enredado", "Empêtré", "からまり中"],
  ["破网！", "破網！", "Net torn!", "¡Red rota!", "Filet déchiré !", "網を破った！"],
  ["挣脱！", "掙脫！", "Broke free!", "¡Se ha soltado!", "Libéré !", "逃げた！"],
  ["完美冲刺！", "完美衝刺！", "Perfect dash!", "¡Impulso perfecto!", "Élan parfait !", "ジャストダッシュ！"],
  ["完美架竿！", "完美架竿！", "Perfect brace!", "¡Aguante perfecto!", "Contre parfait !", "完璧な竿さばき！"],
  ["潮涌", "潮湧", "Surge", "Marejada", "Déferlante", "大潮"],
  ["起竿！", "起竿！", "Landed!", "¡Pescado!", "Pêché !", "釣れた！"],
  ["安全", "安全", "Safe", "Seguro", "Sûr", "安全"],
];
