import { type HubFriendMatch, hasOwnProtocol, isRelayed, seedFromSessionId } from "./hub/friend-match";
import { type AiDifficultyId, DEFAULT_AI_DIFFICULTY } from "./session/ai-difficulty";
import { changeSessionMode, type GameSession } from "./session/game-session";

/**
 * Where the game host stands. From the lobby it goes through the guide to a solo game, or with a friend through the
 * room to a shared board or a relayed copy. If the friend doesn't come, a solo game can be played after all.
 */
export type HostStage =
  | { name: "lobby" }
  | { name: "guide" | "solo"; difficulty: AiDifficultyId }
  | { name: "shared-board" | "room" | "relay"; match: HubFriendMatch };

/** A match begins in the room if both play a copy, or if the friend hasn't accepted yet. */
export function stageOfMatch(match: HubFriendMatch): HostStage {
  const isAwaited = !match.isAccepted && hasOwnProtocol(match.gameType);
  return { name: isRelayed(match) || isAwaited ? "room" : "shared-board", match };
}

/** The session that the game is played with. Its id stays the one that the board was entered with. */
export function sessionAt(stage: HostStage, entered: GameSession): GameSession {
  const solo = changeSessionMode(entered, "solo");
  switch (stage.name) {
    case "lobby":
      return solo;
    case "guide":
    case "solo":
      return { ...solo, aiDifficulty: stage.difficulty };
    case "relay":
      return { ...solo, aiDifficulty: DEFAULT_AI_DIFFICULTY, seed: seedFromSessionId(stage.match.sessionId) };
    default:
      return changeSessionMode(entered, "hub-friend");
  }
}
