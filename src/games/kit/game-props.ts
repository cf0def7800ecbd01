import type { AiDifficultyId } from "../host/session/ai-difficulty";
import type { GameParticipants } from "../host/session/participants";

export type GameOutcome = "win" | "loss" | "draw";

/** What there is to report of a decided match. The game's frame does so, at once and only once. */
export interface GameSettlement {
  /** How the match was played, in at most 40 characters: mostly "solo". */
  mode: string;
  outcomeForLocalPlayer: GameOutcome;
  /** At most 16 finite figures, named with letters, digits, "_" and "-". A hub friend sees the first six. */
  score?: Readonly<Record<string, number>>;
  /** Names a match whose end can be seen again, so that it earns one trophy. */
  matchId?: string;
}

/** What the host gives every game that is played on this desktop. A game takes what it needs. */
export interface DesktopGameProps {
  participants: GameParticipants;
  /** An unsigned 32-bit number, never 0. */
  sessionSeed: number;
  aiDifficulty: AiDifficultyId;
  /** False on the game route page. */
  desktop: boolean;
  /** The companion's picture. */
  characterImageSrc: string | null;
  /** Leaves at once, without asking. */
  onExit(): void;
}
