import { formatMessage, type TextValues } from "../../../shell/texts";
import { AI_DIFFICULTY_IDS, type AiDifficultyId } from "./ai-difficulty";

/**
 * What each difficulty means in a game, in simplified Chinese only: the other locales have the lobby's own texts. The
 * notes may name the game's figures.
 */
export interface DifficultyNotes {
  easiest: string;
  medium: string;
  /** Replaces the medium note at the third difficulty. */
  harder?: string;
  hardest: string;
}

export function difficultyNote(notes: DifficultyNotes, difficulty: AiDifficultyId, figures?: TextValues): string {
  const { easiest, medium, harder = medium, hardest } = notes;
  return formatMessage([easiest, medium, harder, hardest][AI_DIFFICULTY_IDS.indexOf(difficulty)]!, figures);
}
