// What the lobby and the guide remember of each game.
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { type AiDifficultyId, normalizeAiDifficulty } from "../session/ai-difficulty";

const difficultyKey = (gameType: DesktopGameId) => `nestkin.game-difficulty.v1.${gameType}`;
const guideKey = (gameType: DesktopGameId) => `nestkin.game-guide-seen.v2.${gameType}`;

function store(key: string, value: string): void {
  try {
    localStorage.setItem(key, value);
  } catch {
    // With a full storage the game can still be played.
  }
}

export function storedDifficulty(gameType: DesktopGameId): AiDifficultyId {
  return normalizeAiDifficulty(localStorage.getItem(difficultyKey(gameType)));
}

export const storeDifficulty = (gameType: DesktopGameId, difficulty: AiDifficultyId) =>
  store(difficultyKey(gameType), difficulty);

export const hasSeenGuide = (gameType: DesktopGameId) => localStorage.getItem(guideKey(gameType)) === "1";

export const markGuideSeen = (gameType: DesktopGameId) => store(guideKey(gameType), "1");
