/** From the easiest to the hardest. */
export const AI_DIFFICULTY_IDS = [
  "artificial-idiot",
  "homo-sapiens",
  "worker-intelligence",
  "artificial-intelligence",
] as const;

export type AiDifficultyId = (typeof AI_DIFFICULTY_IDS)[number];

export const DEFAULT_AI_DIFFICULTY: AiDifficultyId = "homo-sapiens";

/** The texts are simplified Chinese. */
export interface AiDifficultyProfile {
  id: AiDifficultyId;
  label: string;
  shortLabel: string;
  description: string;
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
    label: "轻松",
    shortLabel: "人工智障",
    description: "反应慢半拍，常常手滑，适合随便玩玩。",
    skill: 0.16,
    reactionMs: 1250,
    mistakeRate: 0.68,
    challengeMultiplier: 0.72,
    assistLevel: 3,
  },
  "homo-sapiens": {
    id: "homo-sapiens",
    label: "标准",
    shortLabel: "智人智能",
    description: "和你有来有回，偶尔也会犯点小错。",
    skill: 0.54,
    reactionMs: 680,
    mistakeRate: 0.3,
    challengeMultiplier: 1,
    assistLevel: 2,
  },
  "worker-intelligence": {
    id: "worker-intelligence",
    label: "挑战",
    shortLabel: "工人智能",
    description: "手快心细，很少失误，得认真一点了。",
    skill: 0.78,
    reactionMs: 360,
    mistakeRate: 0.11,
    challengeMultiplier: 1.15,
    assistLevel: 1,
  },
  "artificial-intelligence": {
    id: "artificial-intelligence",
    label: "专家",
    shortLabel: "人工智能",
    description: "几乎从不失手，赢一局就值得炫耀。",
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
