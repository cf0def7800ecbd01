import type { RuntimeTranslationRow } from "../phrase-row";

/** The tabletop games, claw machine, match-3, jigsaw and block sender. */
// biome-ignore format: one row a line
export const PUZZLE_TABLETOP_PHRASES: readonly RuntimeTranslationRow[] = [
  // Tabletop frame and sound switches
  ["音效", "音效", "Sound", "Sonido", "Son", "サウンド"],

  // Rock-paper-scissors

  // Gomoku and dice
  ["点，平手不计分", "點，平手不計分", "—draw, no point", ": empate, sin punto", " : égalité, aucun point", "で同点、得点なし"],
  ["大，这轮你得一分！", "大，這輪你得一分！", "is higher—you score!", "es mayor: ¡punto para ti!", "est plus grand : un point !", "の方が大きく、あなたに1点！"],
  ["的骰子滚动中", "的骰子滾動中", " die is rolling", " está lanzando el dado", " lance le dé", "のサイコロ回転中"],
  ["掷出了", "擲出了", " rolled ", " sacó ", " a obtenu ", "の出目は"],

  // Claw machine
  ["成功抓到", "成功抓到", "Caught ", "Atrapados: ", "Attrapés : ", "獲得："],
  ["只娃娃！", "隻娃娃！", " toys!", " premios", " peluches !", "個！"],
  ["只，还差", "隻，還差", "; need ", "; faltan ", " ; encore ", "個、あと"],
  ["颗纽扣", "顆鈕扣", " buttons", " botones", " boutons", "ボタン"],
  ["宠", "寵", "Pet", "Mascota", "Compagnon", "ペット"],

  // Match-3

  // Jigsaw
  ["你与桌宠 AI 轮流接力 · 默契连携 ×", "你與桌寵 AI 輪流接力 · 默契連攜 ×", "You and the AI alternate · Co-op chain ×", "Tú y la IA alternáis · Cadena ×", "Vous alternez avec l’IA · Chaîne ×", "あなたとAIが交互に配置 · 連携 ×"],
  ["唯一编号 + 唯一原图坐标，不复制、不重复。", "唯一編號 + 唯一原圖座標，不複製、不重複。", "Unique ID and source position; no duplicates.", "ID y posición únicos; sin duplicados.", "Identifiant et position uniques ; aucun doublon.", "固有番号と元画像座標。重複なし。"],
  ["块各不相同的拼图，全部完成", "塊各不相同的拼圖，全部完成", " unique pieces—all complete", " piezas únicas: completado", " pièces uniques : terminé", "個の異なるピースをすべて完成"],

  // Block sender
  ["你赢了 · TOP OUT", "你贏了 · TOP OUT", "You win · TOP OUT", "Ganaste · TOP OUT", "Vous gagnez · TOP OUT", "あなたの勝ち · TOP OUT"],
  ["你的投递顺序制造了最后一击，桌宠 AI 倒在了第", "你的投遞順序製造了最後一擊，桌寵 AI 倒在了第", "Your order delivered the final blow in batch ", "Tu orden dio el golpe final en el lote ", "Votre ordre a porté le coup final au lot ", "あなたの順番が決め手。バッチ"],
  ["已投", "已投", "Sent", "Enviados", "Envoyés", "送信済み"],
  ["批 · 下一批", "批 · 下一批", " batches · Next", " lotes · Siguiente", " lots · Suivant", "バッチ · 次"],

  // Short words of several games
  ["你", "你", "You", "Tú", "Vous", "あなた"],
  ["第", "第", "No. ", "N.º ", "N° ", "第"],
  ["默契连携 ×", "默契連攜 ×", "Co-op chain ×", "Cadena ×", "Chaîne ×", "連携 ×"],
  ["入门", "入門", "Beginner", "Inicial", "Débutant", "入門"],
  ["休闲", "休閒", "Casual", "Casual", "Détente", "カジュアル"],
  ["进阶", "進階", "Advanced", "Avanzado", "Avancé", "上級"],
  ["大师", "大師", "Master", "Maestro", "Maître", "マスター"],
  ["和", "和", "Draw", "Empate", "Égalité", "引き分け"],
  ["大", "大", "High", "Mayor", "Grand", "大"],
  ["小", "小", "Low", "Menor", "Petit", "小"],
];
