// Where a weapon is drawn, so that what is seen and what hits agree.
import type { AttackHitbox } from "../../../rig/combat/hitbox";
import type { AttackDirection } from "../../../rig/equipment/attack-directions";
import { getWeapon, type WeaponDefinition } from "../../../rig/equipment/weapon-catalog";
import { isThrown, timedThrow } from "../../../rig/equipment/weapon-path";
import { wrapAngle } from "../../../rig/skeleton/affine";
import { distance, type Point } from "../../../shell/geometry";
import { lerp, smoothstep } from "../../../shell/numbers";
import type { CombatArenaState } from "../rules/arena-state";
import { attackAnchorTransform, fighterAttackDirection } from "../rules/attack";
import { ARENA_GROUND_Y, type CombatFighter } from "../rules/fighter";
import { type ShownAttack, shownAttack, sinceHitstop } from "./shown-attack";

export interface WeaponPose {
  weapon: WeaponDefinition;
  grip: Point;
  scale: number;
  /** Radians around the grip, on top of the direction and the weapon's own swing. */
  turn: number;
  direction: AttackDirection;
  progress: number;
  flightShare: number;
  opacity: number;
}

/** Radians by which a weapon is raised at rest, and when it is out of the way. */
const RAISED = { resting: 0.62, shouldered: 2.5, inMouth: 0.16, inBeak: -0.4 };
const DRAWN_BACK = 14;

function lengthOf(hitbox: AttackHitbox): number {
  if (hitbox.kind === "arc") return hitbox.outerRadius;
  return hitbox.kind === "capsule" ? Math.hypot(hitbox.to.x, hitbox.to.y) + hitbox.radius : hitbox.width;
}

function swung(rest: WeaponPose, { attack, progress, thrust, impact }: ShownAttack, hold: WeaponHold): WeaponPose {
  const { weapon, grip, scale, direction } = rest;
  const point = impact?.contact.point;
  // A wide blow may land beside its aim. The weapon is then turned to that place, and slowly back again.
  const bearing = point ? wrapAngle(Math.atan2(point.y - grip.y, point.x - grip.x) - direction.angle) : 0;
  const turn = impact ? bearing * (1 - smoothstep(0, 220, sinceHitstop(impact))) : 0;
  const hitLength = lengthOf(attack.profile.hitboxes[0]!);
  const stretch = isThrown(weapon) ? 0 : Math.max(0, hitLength - weapon.reach) * scale;
  const ahead = thrust * (thrust < 0 ? DRAWN_BACK : stretch);
  const resting = 1 - smoothstep(0, 0.2, progress) + smoothstep(0.8, 1, progress);
  const angle = direction.angle + turn;
  const { muzzle, handDrop = 0 } = hold;
  return {
    ...rest,
    ...timedThrow(weapon, progress, point ? distance(grip, point) / scale : hitLength),
    grip: muzzle ?? {
      x: grip.x + Math.cos(angle) * ahead,
      y: grip.y + Math.sin(angle) * ahead + handDrop * resting,
    },
    turn: turn + rest.turn * resting,
    opacity: isThrown(weapon) ? 1 - smoothstep(0.62, 0.8, progress) : 1,
  };
}

export interface WeaponHold {
  /** How far below the grip of its attacks the fighter holds a weapon at rest. */
  handDrop?: number;
  /** An animal's mouth, which holds the weapon for want of hands. */
  muzzle?: Point | null;
  /** Whether the animal looks out of the picture, so that a raised weapon would cover its eye. */
  isFaceOn?: boolean;
}

export function weaponPose(state: CombatArenaState, fighter: CombatFighter, hold: WeaponHold = {}): WeaponPose | null {
  const weapon = getWeapon(fighter.weaponId);
  if (!weapon) return null;
  const shown = shownAttack(state, fighter);
  const [scale, , , , x, y] = attackAnchorTransform(fighter);
  const { facing, defenseMode, defenseElapsedMs } = fighter;
  const direction = fighterAttackDirection({ ...fighter, attack: shown?.attack ?? null });
  const { muzzle, handDrop = 0, isFaceOn = false } = hold;
  const rest = {
    weapon,
    grip: muzzle ?? { x, y },
    scale,
    turn: -facing * (muzzle ? RAISED[isFaceOn ? "inBeak" : "inMouth"] : RAISED.resting),
    direction,
    progress: 0,
    flightShare: 1,
    opacity: 1,
  };
  if (shown) return swung(rest, shown, hold);

  if (fighter.hp === 0 && state.lastImpact) {
    const fallen = Math.min(1, sinceHitstop(state.lastImpact) / 520);
    const height = lerp(y, ARENA_GROUND_Y + 12, fallen) - 110 * Math.sin(Math.PI * fallen);
    return { ...rest, grip: { x, y: height }, turn: lerp(rest.turn, facing * 2 * Math.PI, fallen) };
  }
  if (muzzle) return rest;
  const isDefending = defenseMode === "guard" || defenseMode === "parry";
  // A winner also shoulders the weapon, so that it doesn't cover the loser's face.
  const hasWon = state.winner && state.lastImpact ? smoothstep(520, 800, sinceHitstop(state.lastImpact)) : 0;
  const shouldered = isDefending ? smoothstep(0, 90, defenseElapsedMs) : hasWon;
  return {
    ...rest,
    grip: { x: x - facing * 64 * shouldered, y: y + handDrop },
    turn: -facing * lerp(RAISED.resting, RAISED.shouldered, shouldered),
  };
}

/** How far ahead of its place at rest an attack takes the grip. */
export function weaponReach(state: CombatArenaState, fighter: CombatFighter): number {
  const grip = weaponPose(state, fighter)?.grip.x ?? 0;
  return fighter.facing * (grip - attackAnchorTransform(fighter)[4]);
}
