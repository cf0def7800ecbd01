import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { normalizeGameSeed } from "../../kit/seeded-random";
import { type AiDifficultyId, normalizeAiDifficulty } from "./ai-difficulty";
import {
  assignParticipantControllers,
  type GameCharacter,
  type GameParticipants,
  normalizeGameCharacter,
  normalizeSessionText,
  type PlayerControllers,
  seatParticipant,
} from "./participants";

export type GameSessionMode = "solo" | "hub-friend";

export const SESSION_CONTROLLERS: Readonly<Record<GameSessionMode, PlayerControllers>> = {
  solo: { p1: "local", p2: "ai" },
  "hub-friend": { p1: "local", p2: "remote" },
};

/** One run of a game. It is never changed in place. */
export interface GameSession {
  sessionVersion: 1;
  /** The main process takes a settlement only under the id that the game was entered with. */
  sessionId: string;
  type: DesktopGameId;
  mode: GameSessionMode;
  aiDifficulty: AiDifficultyId;
  /** An unsigned 32-bit number, never 0. */
  seed: number;
  participants: GameParticipants;
  /** The hub's session with the friend's match for which the board was opened. */
  hubSessionId?: string;
}

export interface GameSessionOptions {
  /** Epoch milliseconds and a source of numbers from 0 up to 1, for a seed and an id that aren't given. */
  now: number;
  random(): number;
  mode?: unknown;
  seed?: number;
  sessionId?: string;
  hubSessionId?: string;
  aiDifficulty?: unknown;
  primaryCharacter?: Partial<GameCharacter>;
  secondaryCharacter?: Partial<GameCharacter>;
}

export function normalizeGameSessionMode(value: unknown): GameSessionMode {
  return value === "hub-friend" || value === "remote-versus" || value === "remote-coop" ? "hub-friend" : "solo";
}

export function createSessionParticipants(
  mode: unknown = "solo",
  primaryCharacter?: Partial<GameCharacter>,
  secondaryCharacter?: Partial<GameCharacter>,
): GameParticipants {
  const controllers = SESSION_CONTROLLERS[normalizeGameSessionMode(mode)];
  return [
    seatParticipant("p1", controllers, normalizeGameCharacter("p1", primaryCharacter)),
    seatParticipant("p2", controllers, normalizeGameCharacter("p2", secondaryCharacter)),
  ];
}

export function createGameSession(type: DesktopGameId, options: GameSessionOptions): GameSession {
  const mode = normalizeGameSessionMode(options.mode);
  const seed = normalizeGameSeed(options.seed ?? options.now ^ Math.floor(options.random() * 0xffff_ffff));
  return {
    sessionVersion: 1,
    sessionId: normalizeSessionText(options.sessionId, `${type}-${options.now.toString(36)}-${seed.toString(36)}`),
    type,
    mode,
    aiDifficulty: normalizeAiDifficulty(options.aiDifficulty),
    seed,
    participants: createSessionParticipants(mode, options.primaryCharacter, options.secondaryCharacter),
    hubSessionId: options.hubSessionId,
  };
}

/** The id and the seed stay, so that the main process still knows the session. */
export function changeSessionMode(session: GameSession, requestedMode: unknown): GameSession {
  const mode = normalizeGameSessionMode(requestedMode);
  return {
    ...session,
    mode,
    aiDifficulty: normalizeAiDifficulty(session.aiDifficulty),
    participants: assignParticipantControllers(session.participants, SESSION_CONTROLLERS[mode]),
  };
}

export const primaryAvatarImage = (session: GameSession) => session.participants[0].character.imageSrc;
