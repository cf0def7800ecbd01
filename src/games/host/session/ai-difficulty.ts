/** From the easiest to the hardest. */
export const AI_DIFFICULTY_IDS = [
  "artificial-idiot",
  "homo-sapiens",
  "worker-intelligence",
  "artificial-intelligence",
] as const;

export type AiDifficultyId = (typeof AI_DIFFICULTY_IDS)[number];

export const DEFAULT_AI_DIFFICULTY: AiDifficultyId = "homo-sapiens";

export interface AiDifficultyProfile {
  id: AiDifficultyId;
  /** 0..1. */
  skill: number;
  reactionMs: number;
  /** The share of its decisions that the AI gets wrong. */
  mistakeRate: number;
  /** Factor on the pressure of a game without an AI player. */
  challengeMultiplier: number;
  /** How much the player is helped, from 0 (not at all) to 3. */
  assistLevel: number;
}

const PROFILES: Record<AiDifficultyId, AiDifficultyProfile> = {
  "artificial-idiot": {
    id: "artificial-idiot",
    skill: 0.16,
    reactionMs: 1250,
    mistakeRate: 0.68,
    challengeMultiplier: 0.72,
    assistLevel: 3,
  },
  "homo-sapiens": {
    id: "homo-sapiens",
    skill: 0.54,
    reactionMs: 680,
    mistakeRate: 0.3,
    challengeMultiplier: 1,
    assistLevel: 2,
  },
  "worker-intelligence": {
    id: "worker-intelligence",
    skill: 0.78,
    reactionMs: 360,
    mistakeRate: 0.11,
    challengeMultiplier: 1.15,
    assistLevel: 1,
  },
  "artificial-intelligence": {
    id: "artificial-intelligence",
    skill: 0.98,
    reactionMs: 150,
    mistakeRate: 0.015,
    challengeMultiplier: 1.3,
    assistLevel: 0,
  },
};

export function normalizeAiDifficulty(value: unknown): AiDifficultyId {
  return AI_DIFFICULTY_IDS.find((id) => id === value) ?? DEFAULT_AI_DIFFICULTY;
}

export const getAiDifficultyProfile = (value: unknown): AiDifficultyProfile => PROFILES[normalizeAiDifficulty(value)];

/**
 * How soon the pet reacts to a blow, a shot or a ball, as a person would. Its whole reaction time is for choices that
 * it thinks over.
 */
export const reflexMs = ({ reactionMs }: AiDifficultyProfile) => 145 + 0.2 * reactionMs;
