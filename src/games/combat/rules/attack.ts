/*
 * Takes a fighter's attack from the press to its end and places its hitboxes in the arena. A press
 * goes into a buffer on the fighter, `startAttack` turns it into a running attack with its own
 * profile, and `advanceFighterAttack` moves that attack's clock, from which the current frame and
 * hitboxes are read. The fighter and the state are changed in place. The buffer and the cooldown
 * are set here but not counted down, and a fighter is free at exactly 0, so whoever counts must
 * stop there.
 */
import {
  type CombatActionFrame,
  type CombatActionProfile,
  evaluateActionFrame,
} from "../../../rig/combat/action-profile";
import { buildWeaponAttackProfile } from "../../../rig/combat/attack-profiles";
import { transformHitbox, type WorldHitbox } from "../../../rig/combat/hitbox";
import type { AttackDirection } from "../../../rig/equipment/attack-directions";
import { buildWeaponStateKey, type ParsedWeaponState, parseWeaponState } from "../../../rig/equipment/state-keys";
import type { AffineMatrix } from "../../../rig/skeleton/affine";
import type { CombatArenaState } from "./arena-state";
import type { CombatInput } from "./combat-input";
import { lowerDefense } from "./defense";
import type { Axis, CombatFighter } from "./fighter";

const ATTACK_BUFFER_MS = 210;
/** An attack's cooldown is its duration and this. */
export const ATTACK_REST_MS = 145;
const GRIP = { scale: 0.92, ahead: 21, height: 86 };

/**
 * By facing, then by aim from high to low: facing 1 with aim -1 gives `upRight`.
 */
const DIRECTIONS = { 1: ["upRight", "right", "downRight"], "-1": ["upLeft", "left", "downLeft"] } as const;

function parseAttack(key: string): ParsedWeaponState {
  const attack = parseWeaponState(key);
  if (!attack) throw new Error(`Invalid combat arena attack state: ${key}`);
  return attack;
}

const attackKey = ({ weaponId, facing }: CombatFighter, aim: Axis) =>
  buildWeaponStateKey(weaponId, DIRECTIONS[facing][aim + 1]!);

export function buildFighterAttackProfile(fighter: CombatFighter, aim: Axis): CombatActionProfile {
  return buildWeaponAttackProfile(parseAttack(attackKey(fighter, aim)));
}

/** Straight ahead while no attack runs. */
export function fighterAttackDirection(fighter: CombatFighter): AttackDirection {
  // A running attack keeps the direction it began with, even if the fighter has turned since.
  return parseAttack(fighter.attack?.profile.sourceState ?? attackKey(fighter, 0)).direction;
}

/** The weapon's grip. It isn't mirrored, because hitboxes already point in the attack's direction. */
export function attackAnchorTransform({ position, facing }: CombatFighter): AffineMatrix {
  // A fighter at x 300 holds the weapon at 321 when facing right and at 279 when facing left.
  return [GRIP.scale, 0, 0, GRIP.scale, position.x + facing * GRIP.ahead, position.y - GRIP.height];
}

export function fighterAttackFrame({ attack }: CombatFighter): CombatActionFrame | null {
  return attack && evaluateActionFrame(attack.profile, attack.elapsedMs / attack.profile.durationMs);
}

/** Empty unless the fighter's attack can hit now. */
export function fighterHitboxes(fighter: CombatFighter): WorldHitbox[] {
  const grip = attackAnchorTransform(fighter);
  return fighterAttackFrame(fighter)?.hitboxes.map((hitbox) => transformHitbox(hitbox, grip)) ?? [];
}

function startAttack(state: CombatArenaState, fighter: CombatFighter, aim: Axis): void {
  // Raised first, so the first attack is number 1 and its id ends in `#1`.
  const sequence = ++state.sequence;
  const profile = buildFighterAttackProfile(fighter, aim);
  fighter.attack = { id: `${profile.id}#${sequence}`, sequence, profile, elapsedMs: 0, registeredEntities: [] };
  // Counted from the start of the attack: 800 ms of blow and 145 of rest make 945.
  fighter.attackCooldownMs = profile.durationMs + ATTACK_REST_MS;
  fighter.attackBufferMs = 0;
  fighter.reaction = "none";
  lowerDefense(fighter);
}

/** Keeps an attack press for a moment, and starts the attack as soon as the fighter is free. */
export function takeAttackPress(state: CombatArenaState, fighter: CombatFighter, input: CombatInput): void {
  // A second press replaces the aim and starts the 210 ms again.
  if (input.attackPressed) {
    fighter.attackBufferMs = ATTACK_BUFFER_MS;
    fighter.bufferedAimY = input.aimY;
  }
  const isFree = fighter.attackCooldownMs === 0 && fighter.stunMs === 0 && fighter.defenseMode === "none";
  if (fighter.attackBufferMs > 0 && isFree) startAttack(state, fighter, fighter.bufferedAimY);
}

/** A stun freezes the attack where it stands. */
export function advanceFighterAttack(fighter: CombatFighter, stepMs: number): void {
  const { attack } = fighter;
  if (!attack || fighter.stunMs > 0) return;
  attack.elapsedMs += stepMs;
  if (attack.elapsedMs >= attack.profile.durationMs) fighter.attack = null;
}
