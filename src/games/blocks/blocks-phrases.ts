// What the game writes in simplified Chinese, with its translations. Sentences with figures are in blocks-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

// biome-ignore format: one row a line
const PHRASES = {
  standby: SHARED_PHRASES.standby,
  level: ["等级", "等級", "Level", "Nivel", "Niveau", "レベル"],
  tray: ["你的下一批方块排序台", "你的下一批方塊排序台", "Sorting desk for your next batch", "Mesa para ordenar tu próximo lote", "Table de tri de votre prochain lot", "次のバッチの並べ替え台"],
  trayTitle: ["下一批 · 5 块", "下一批 · 5 塊", "Next batch · 5 blocks", "Siguiente lote · 5 bloques", "Lot suivant · 5 blocs", "次のバッチ · 5個"],
  open: ["可投递", "可投遞", "Ready to send", "Listo para enviar", "Prêt à partir", "送れます"],
  closed: ["等待接块", "等待接塊", "Waiting for blocks", "Esperando bloques", "En attente de blocs", "ブロック待ち"],
  closedHint: ["桌宠 AI 接近本批末尾时开放投递", "桌寵 AI 接近本批末尾時開放投遞", "You can send when your companion has nearly finished this batch", "Podrás enviar cuando tu compañero casi acabe este lote", "Envoi possible quand votre compagnon aura presque fini ce lot", "今のバッチが終わりに近づくと送れます"],
  order: ["方块投递顺序", "方塊投遞順序", "Sending order", "Orden de envío", "Ordre d’envoi", "送る順番"],
  earlier: ["前移", "前移", "Earlier", "Antes", "Avancer", "前へ"],
  later: ["后移", "後移", "Later", "Después", "Reculer", "後ろへ"],
  send: ["投递！", "投遞！", "Send!", "¡Enviar!", "Envoyer !", "送る！"],
  sent: ["你发车 · 5 块砸来!", "你發車 · 5 塊砸來!", "Sent · 5 blocks incoming!", "Enviado · ¡Llegan 5 bloques!", "Envoyé · 5 blocs arrivent !", "送信 · 5個が落下！"],
  sentAutomatically: ["时间到 · 自动投递 5 块!", "時間到 · 自動投遞 5 塊!", "Time · 5 blocks auto-sent!", "Tiempo · ¡5 bloques enviados!", "Temps · 5 blocs envoyés !", "時間 · 5個自動送信！"],
  fourLines: ["四行贯穿!", "四行貫穿!", "Four lines!", "¡Cuatro líneas!", "Quatre lignes !", "4ライン消し！"],
  avalanche: ["大量方块来袭!", "大量方塊來襲!", "Block storm!", "¡Tormenta de bloques!", "Tempête de blocs !", "ブロックの嵐！"],
  topOut: ["方块暴雨砸下来了！", "方塊暴雨砸下來了！", "It’s raining blocks!", "¡Llueven bloques!", "Il pleut des blocs !", "ブロックの雨だ！"],
  buried: ["桌宠 AI 被方块埋住了！", "桌寵 AI 被方塊埋住了！", "Your companion is buried in blocks!", "¡Tu compañero ha quedado enterrado en bloques!", "Votre compagnon croule sous les blocs !", "コンパニオンがブロックに埋もれた！"],
  firstBatch: ["等待你排好首批 5 块", "等待你排好首批 5 塊", "Order the first 5 blocks", "Ordena los primeros 5 bloques", "Ordonnez les 5 premiers blocs", "最初の5個を並べてください"],
  firstBatchCall: ["按 H 丢下来", "按 H 丟下來", "Press H to send", "Pulsa H para enviar", "Appuyez sur H pour envoyer", "H で送信"],
  nextBatch: ["这一批接完了", "這一批接完了", "Batch complete", "Lote terminado", "Lot terminé", "バッチ完了"],
  nextBatchCall: ["等待你发车", "等待你發車", "Waiting for your send", "Esperando tu envío", "En attente de votre envoi", "送信待ち"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PRESSURE = {
  safe: ["接块稳定", "接塊穩定", "Holding steady", "Todo controlado", "Tout va bien", "安定"],
  warning: ["压力上升", "壓力上升", "Pressure rising", "Sube la presión", "La pression monte", "ピンチの予感"],
  danger: ["高位危险", "高位危險", "Dangerously high", "Altura peligrosa", "Dangereusement haut", "危険な高さ"],
  critical: ["触顶警报", "觸頂警報", "About to top out", "Al límite", "Sommet imminent", "天井目前"],
} satisfies PhraseTable;

/**
 * A text's place in its row is all that tells its language: simplified Chinese, traditional
 * Chinese, English, Spanish, French, Japanese. A new row must keep that order, since two swapped
 * translations would still pass as strings. The batch size of 5 is written out in several rows,
 * such as trayTitle, sent and firstBatch, and the H key in firstBatchCall; a change to either has
 * to be made there by hand, in all six languages. The standby row is shared, so its wording is
 * changed at its source.
 */
export const BLOCKS_LABELS = labelsOf(PHRASES);
/**
 * A table of its own, so that its keys are just the four degrees of pressure, from a steady stack
 * to one about to top out.
 */
export const PRESSURE_LABELS = labelsOf(PRESSURE);

/**
 * The shorthand makes the constants' own names the keys of this object, so renaming a table
 * renames its key too. A further table has to be added here as well; making labels from it does
 * not include it.
 */
export const BLOCKS_PHRASES = rowsOf({ PHRASES, PRESSURE });
