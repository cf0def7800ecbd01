// Lengths are units of the stage, y grows downward; speeds are units a second.
import type { CombatActionProfile } from "../../../rig/combat/action-profile";
import type { HitResolution } from "../../../rig/combat/hit-resolution";
import { COMBAT_COLLISION_LAYERS, type Hurtbox } from "../../../rig/combat/hitbox";
import type { Point } from "../../../shell/geometry";

export const ARENA_WIDTH = 800;
export const ARENA_HEIGHT = 460;
export const ARENA_GROUND_Y = 408;

export const FIGHTER_IDS = ["player", "rival"] as const;
export type FighterId = (typeof FIGHTER_IDS)[number];

export const opponentOf = (id: FighterId): FighterId => (id === "player" ? "rival" : "player");

/** −1 is left or up. */
export type Axis = -1 | 0 | 1;

export interface FighterAttack {
  id: string;
  sequence: number;
  profile: CombatActionProfile;
  elapsedMs: number;
  /** The fighters that the attack has touched: it meets each once at most. */
  registeredEntities: FighterId[];
}

export interface CombatFighter {
  id: FighterId;
  weaponId: string;
  shieldId: string;
  maxHp: number;
  hp: number;
  maxPoise: number;
  poise: number;
  maxStamina: number;
  stamina: number;
  /** Where the feet stand. */
  position: Point;
  velocity: Point;
  facing: 1 | -1;
  attack: FighterAttack | null;
  attackCooldownMs: number;
  /** For how long an attack press still waits for its turn. */
  attackBufferMs: number;
  bufferedAimY: Axis;
  defenseMode: "none" | "guard" | "parry" | "evade";
  /** What is left of a parry or an evade; a guard lasts while it is held. */
  defenseRemainingMs: number;
  defenseElapsedMs: number;
  guardBreakMs: number;
  /** Infinite after a knockout. */
  stunMs: number;
  hitFlashMs: number;
  poiseRecoveryDelayMs: number;
  reaction: HitResolution["defenderReaction"];
}

export function createFighter(id: FighterId, x: number, weaponId: string, shieldId: string): CombatFighter {
  return {
    id,
    weaponId,
    shieldId,
    maxHp: 100,
    hp: 100,
    maxPoise: 100,
    poise: 100,
    maxStamina: 100,
    stamina: 100,
    position: { x, y: ARENA_GROUND_Y },
    velocity: { x: 0, y: 0 },
    facing: id === "player" ? 1 : -1,
    attack: null,
    attackCooldownMs: 0,
    attackBufferMs: 0,
    bufferedAimY: 0,
    defenseMode: "none",
    defenseRemainingMs: 0,
    defenseElapsedMs: 0,
    guardBreakMs: 0,
    stunMs: 0,
    hitFlashMs: 0,
    poiseRecoveryDelayMs: 0,
    reaction: "none",
  };
}

export function copyFighter(fighter: CombatFighter): CombatFighter {
  const { position, velocity, attack } = fighter;
  return {
    ...fighter,
    position: { ...position },
    velocity: { ...velocity },
    attack: attack && { ...attack, registeredEntities: [...attack.registeredEntities] },
  };
}

/** At or below this share of its health a fighter is shown to be in danger. */
export const DANGER_HP_SHARE = 0.35;

export const healthShare = ({ hp, maxHp }: CombatFighter) => hp / maxHp;

/** The order decides between contacts that tie. */
const BODY_PARTS = [
  { id: "head", height: 132, radius: 18, damageMultiplier: 1.25, poiseMultiplier: 1 },
  { id: "chest", height: 96, radius: 22, damageMultiplier: 1, poiseMultiplier: 1.15 },
  { id: "core", height: 63, radius: 20, damageMultiplier: 0.92, poiseMultiplier: 1 },
  { id: "leg-left", height: 31, radius: 14, damageMultiplier: 0.8, poiseMultiplier: 0.85 },
  { id: "leg-right", height: 31, radius: 14, damageMultiplier: 0.8, poiseMultiplier: 0.85 },
] as const;

export type BodyPartId = (typeof BODY_PARTS)[number]["id"];

export function fighterHurtboxes({ id, position, hp }: CombatFighter): Hurtbox[] {
  return BODY_PARTS.map(({ height, ...part }) => ({
    ...part,
    entityId: id,
    center: { x: position.x, y: position.y - height },
    collisionLayer: COMBAT_COLLISION_LAYERS[id],
    collisionMask: COMBAT_COLLISION_LAYERS[opponentOf(id)],
    enabled: hp > 0,
  }));
}
