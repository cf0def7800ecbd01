// What the lobby and the guide remember of each game.
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { type AiDifficultyId, normalizeAiDifficulty } from "../session/ai-difficulty";

const difficultyKey = (gameType: DesktopGameId) => `nestkin.game-difficulty.v1.${gameType}`;

export function storedDifficulty(gameType: DesktopGameId): AiDifficultyId {
  return normalizeAiDifficulty(localStorage.getItem(difficultyKey(gameType)));
}
