import type { RuntimeTranslationRow } from "../phrase-row";

/** The four difficulties, then their nicknames. */
// biome-ignore format: one row a line
export const DIFFICULTY_NAME_PHRASES: readonly RuntimeTranslationRow[] = [
  ["轻松", "輕鬆", "Easy", "Fácil", "Facile", "気軽"],
  ["标准", "標準", "Standard", "Normal", "Standard", "標準"],
  ["挑战", "挑戰", "Challenge", "Reto", "Défi", "挑戦"],
  ["专家", "專家", "Expert", "Experta", "Expert", "達人"],
];
