import type { RuntimeTranslationRow } from "../phrase-row";

/** What the block sender draws on its board, and the critical hit of match-3. */
// biome-ignore format: one row a line
export const BLOCK_SENDER_PHRASES: readonly RuntimeTranslationRow[] = [
  ["暴击 ×", "暴擊 ×", "Critical ×", "Crítico ×", "Critique ×", "クリティカル ×"],
  ["安全", "安全", "Safe", "Seguro", "Sûr", "安全"],
  ["接块井", "接塊井", "Block well", "Pozo de bloques", "Puits de blocs", "ブロック井戸"],
  ["堆叠", "堆疊", "Stack", "Pila", "Pile", "積み上げ"],
  ["别碰红线", "別碰紅線", "Stay below red line", "No toques la línea roja", "Restez sous la ligne rouge", "赤線に触れない"],
  ["等待你排好首批 5 块", "等待你排好首批 5 塊", "Order the first 5 blocks", "Ordena los primeros 5 bloques", "Ordonnez les 5 premiers blocs", "最初の5個を並べてください"],
  ["按 H 丢下来", "按 H 丟下來", "Press H to send", "Pulsa H para enviar", "Appuyez sur H pour envoyer", "Hで送信"],
  ["这一批接完了", "這一批接完了", "Batch complete", "Lote terminado", "Lot terminé", "バッチ完了"],
  ["等待你发车", "等待你發車", "Waiting for your send", "Esperando tu envío", "En attente de votre envoi", "送信待ち"],
  ["触顶!", "觸頂!", "TOP OUT!", "¡LÍMITE!", "SOMMET !", "トップアウト！"],
  ["危险!", "危險!", "DANGER!", "¡PELIGRO!", "DANGER !", "危険！"],
  ["升压", "升壓", "Rising", "Subiendo", "Hausse", "上昇"],
  ["堆高危险", "堆高危險", "High stack danger", "Pila peligrosa", "Pile dangereuse", "高積み危険"],
  ["时间到 · 自动投递 5 块!", "時間到 · 自動投遞 5 塊!", "Time · 5 blocks auto-sent!", "Tiempo · ¡5 bloques enviados!", "Temps · 5 blocs envoyés !", "時間 · 5個自動送信！"],
  ["你发车 · 5 块砸来!", "你發車 · 5 塊砸來!", "Sent · 5 blocks incoming!", "Enviado · ¡Llegan 5 bloques!", "Envoyé · 5 blocs arrivent !", "送信 · 5個が落下！"],
  ["四行贯穿!", "四行貫穿!", "Four lines!", "¡Cuatro líneas!", "Quatre lignes !", "4ライン消し！"],
  ["消除", "消除", "Cleared ", "Eliminadas ", "Effacées ", "消去 "],
  ["大量方块来袭!", "大量方塊來襲!", "Block storm!", "¡Tormenta de bloques!", "Tempête de blocs !", "ブロックの嵐！"],
];
