import type { PhraseTable } from "./phrase-row";

/** The words of more than one game. */
// biome-ignore format: one row a line
export const SHARED_PHRASES = {
  standby: ["待机", "待機", "Standby", "En espera", "En attente", "待機"],
  you: ["你", "你", "You", "Tú", "Vous", "あなた"],
  time: ["本局时间", "本局時間", "Time", "Tiempo", "Temps", "タイム"],
} satisfies PhraseTable;
