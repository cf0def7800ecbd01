export interface BarkDuelCharacter {
  school: "dog" | "cat";
  /** How many steps fill the skill meter. */
  progressGoal: number;
  maxHp: number;
  moveSpeedMultiplier: number;
  /** False for legs so short that a jump never leaves the ground. */
  canAirJump: boolean;
  damageTakenMultiplier: number;
  /** From how many lanes away a shot still hits. */
  hurtLaneRadius: 0 | 1;
}

const ORDINARY = {
  maxHp: 100,
  moveSpeedMultiplier: 1,
  canAirJump: true,
  damageTakenMultiplier: 1,
  hurtLaneRadius: 0,
} as const;

/** In the roster's order. What numbers can't say about a breed is in dog-traits.ts and cat-traits.ts. */
export const barkDuelCharacters = {
  corgi: { ...ORDINARY, school: "dog", progressGoal: 4 },
  "border-collie": { ...ORDINARY, school: "dog", progressGoal: 2 },
  teddy: { ...ORDINARY, school: "dog", progressGoal: 2 },
  shiba: { ...ORDINARY, school: "dog", progressGoal: 3 },
  maltese: { ...ORDINARY, school: "dog", progressGoal: 10, moveSpeedMultiplier: 1.3, canAirJump: false },
  "maine-coon": { ...ORDINARY, school: "cat", progressGoal: 3, maxHp: 112, moveSpeedMultiplier: 0.85 },
  munchkin: { ...ORDINARY, school: "cat", progressGoal: 2, moveSpeedMultiplier: 1.2, canAirJump: false },
  "orange-cat": { ...ORDINARY, school: "cat", progressGoal: 3, damageTakenMultiplier: 0.8, hurtLaneRadius: 1 },
  calico: { ...ORDINARY, school: "cat", progressGoal: 3 },
  ragdoll: { ...ORDINARY, school: "cat", progressGoal: 4 },
} as const satisfies Record<string, BarkDuelCharacter>;

export type BarkDuelCharacterId = keyof typeof barkDuelCharacters;

export const DUEL_CHARACTER_IDS = Object.keys(barkDuelCharacters) as readonly BarkDuelCharacterId[];
