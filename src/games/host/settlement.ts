import { z } from "zod";
import { DESKTOP_GAME_IDS } from "../../companions/games/desktop-games";
import type { GameSettlement } from "../kit/game-props";
import type { GameSession } from "./session/game-session";

const MAX_SCORE_ENTRIES = 16;

export const gameSessionIdSchema = z.string().regex(/^[A-Za-z0-9_-]{1,80}$/);

const settlementSchema = z
  .object({
    resultId: z.string().max(144),
    sessionId: gameSessionIdSchema,
    gameType: z.enum(DESKTOP_GAME_IDS),
    mode: z.string().min(1).max(40),
    outcomeForLocalPlayer: z.enum(["win", "loss", "draw"]),
    /** Epoch milliseconds. */
    completedAt: z.int().positive(),
    score: z
      .record(z.string().regex(/^[A-Za-z][A-Za-z0-9_-]{0,39}$/), z.number())
      .refine((score) => Object.keys(score).length <= MAX_SCORE_ENTRIES)
      .optional(),
    matchId: z
      .string()
      .regex(/^[A-Za-z0-9_-]{1,80}$/)
      .optional(),
  })
  .refine(({ resultId, sessionId, gameType }) => resultId.startsWith(`${sessionId}:${gameType}:`));

/** How a game ended, as the game host reports it. */
export type GameSettlementRecord = z.infer<typeof settlementSchema>;

export function isGameSettlementRecord(value: unknown): value is GameSettlementRecord {
  return settlementSchema.safeParse(value).success;
}

/** `uniqueId` tells the matches of one session apart: each of them can earn its own trophy. */
export function createGameSettlementRecord(
  { sessionId, type }: GameSession,
  { mode, outcomeForLocalPlayer, score, matchId }: GameSettlement,
  uniqueId: string,
  completedAt: number,
): GameSettlementRecord {
  const resultId = `${sessionId}:${type}:${uniqueId}`;
  return {
    resultId,
    sessionId,
    gameType: type,
    mode,
    outcomeForLocalPlayer,
    completedAt,
    ...(score && { score: { ...score } }),
    ...(matchId && { matchId }),
  };
}

export interface GameResultAward {
  awarded: boolean;
  /** The trophy's inventory item. */
  itemId: string | null;
  /** How many of that trophy the companion has now; 0 when nothing was looked up. */
  quantity: number;
  /** Why nothing was awarded. */
  reason?: "invalid" | "inactive" | "not-win" | "already-awarded";
}
