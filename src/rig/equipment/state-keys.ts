// A weapon attack or a shield action travels from a menu or a game to the animation engine as one of these states.
import { type AttackDirection, type AttackDirectionId, getAttackDirection } from "./attack-directions";
import { getShield, SHIELD_ACTIONS, type ShieldActionId, type ShieldDefinition } from "./shield-catalog";
import { getWeapon, type WeaponDefinition } from "./weapon-catalog";

export type WeaponStateKey = `weapon:${string}:${AttackDirectionId}`;
export type ShieldStateKey = `shield:${string}:${ShieldActionId}`;

export interface ParsedWeaponState {
  weapon: WeaponDefinition;
  direction: AttackDirection;
  state: WeaponStateKey;
}

export interface ParsedShieldState {
  shield: ShieldDefinition;
  action: ShieldActionId;
  state: ShieldStateKey;
}

type MaybeState = string | null | undefined;

/** Joins the ids without checking them. */
export function buildWeaponStateKey(weaponId: string, directionId: AttackDirectionId): WeaponStateKey {
  return `weapon:${weaponId}:${directionId}`;
}

/** Joins the ids without checking them. */
export function buildShieldStateKey(shieldId: string, action: ShieldActionId): ShieldStateKey {
  return `shield:${shieldId}:${action}`;
}

export function parseWeaponState(state: MaybeState): ParsedWeaponState | null {
  const ids = idsAfter("weapon:", state);
  if (!ids) return null;
  const weapon = getWeapon(ids[0]);
  const direction = getAttackDirection(ids[1]);
  return weapon && direction ? { weapon, direction, state: buildWeaponStateKey(weapon.id, direction.id) } : null;
}

export function parseShieldState(state: MaybeState): ParsedShieldState | null {
  const ids = idsAfter("shield:", state);
  if (!ids) return null;
  const shield = getShield(ids[0]);
  const action = SHIELD_ACTIONS.find(({ id }) => id === ids[1])?.id;
  return shield && action ? { shield, action, state: buildShieldStateKey(shield.id, action) } : null;
}

export function isWeaponState(state: MaybeState): state is WeaponStateKey {
  return parseWeaponState(state) !== null;
}

export function isShieldState(state: MaybeState): state is ShieldStateKey {
  return parseShieldState(state) !== null;
}

/** The two ids of a key, or null when the state has another prefix or another number of pieces. */
function idsAfter(prefix: string, state: MaybeState): string[] | null {
  if (!state?.startsWith(prefix)) return null;
  const ids = state.slice(prefix.length).split(":");
  return ids.length === 2 ? ids : null;
}
