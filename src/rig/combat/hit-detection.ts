import { distance, type Point } from "../../shell/geometry";
import { clamp, lerp, radians } from "../../shell/numbers";
import { pointBetween } from "../plane";
import { wrapAngle } from "../skeleton/affine";
import type { Hurtbox, WorldHitbox } from "./hitbox";
import { type Overlap, overlapWithCircle } from "./overlap";

const ALL_LAYERS = 0xffffffff;

/** Sets of `COMBAT_COLLISION_LAYERS`, all of them when absent: those the attack is on, and those it can hit. */
export interface CollisionFilter {
  attackLayer?: number;
  attackMask?: number;
}

export interface HitContact extends Overlap {
  hurtboxId: string;
  entityId: string;
  damageMultiplier: number;
  poiseMultiplier: number;
  /** How far, 0..1, the hurtbox had come on its way; 1 for a test without a way. */
  timeOfImpact: number;
}

type TimedOverlap = Overlap & Pick<HitContact, "timeOfImpact">;

function canBeHit(hurtbox: Hurtbox, { attackLayer = ALL_LAYERS, attackMask = ALL_LAYERS }: CollisionFilter): boolean {
  const { enabled = true, collisionLayer = ALL_LAYERS, collisionMask = ALL_LAYERS } = hurtbox;
  return enabled && (attackMask & collisionLayer) !== 0 && (collisionMask & attackLayer) !== 0;
}

function collectContacts(
  hitboxes: readonly WorldHitbox[],
  hurtboxes: readonly Hurtbox[],
  filter: CollisionFilter,
  test: (hitbox: WorldHitbox, hurtbox: Hurtbox) => TimedOverlap | null,
): HitContact[] {
  const contacts: HitContact[] = [];
  for (const hitbox of hitboxes) {
    for (const hurtbox of hurtboxes) {
      const overlap = canBeHit(hurtbox, filter) && test(hitbox, hurtbox);
      if (!overlap) continue;
      const { id, entityId, damageMultiplier = 1, poiseMultiplier = 1 } = hurtbox;
      contacts.push({ hurtboxId: id, entityId, damageMultiplier, poiseMultiplier, ...overlap });
    }
  }
  return contacts;
}

/** At most one contact for each pair, hitbox by hitbox. */
export function detectHits(
  hitboxes: readonly WorldHitbox[],
  hurtboxes: readonly Hurtbox[],
  filter: CollisionFilter = {},
): HitContact[] {
  return collectContacts(hitboxes, hurtboxes, filter, (hitbox, { center, radius }) => {
    const overlap = overlapWithCircle(hitbox, center, radius);
    return overlap && { ...overlap, timeOfImpact: 1 };
  });
}

function firstOverlapOnTheWay(hitbox: WorldHitbox, from: Hurtbox, to: Hurtbox): TimedOverlap | null {
  const stride = clamp(to.radius * 0.45, 1, 8);
  const steps = Math.max(1, Math.ceil(distance(from.center, to.center) / stride));
  for (let step = 0; step <= steps; step++) {
    const timeOfImpact = step / steps;
    const center = pointBetween(from.center, to.center, timeOfImpact);
    const overlap = overlapWithCircle(hitbox, center, lerp(from.radius, to.radius, timeOfImpact));
    if (overlap) return { ...overlap, timeOfImpact };
  }
  return null;
}

/** Like `detectHits`, but a fast hurtbox can't pass through: each pair gives its earliest contact since the last step. */
export function detectSweptHits(
  hitboxes: readonly WorldHitbox[],
  previousHurtboxes: readonly Hurtbox[],
  currentHurtboxes: readonly Hurtbox[],
  filter: CollisionFilter = {},
): HitContact[] {
  return collectContacts(hitboxes, currentHurtboxes, filter, (hitbox, current) => {
    const previous = previousHurtboxes.find(({ id, entityId }) => id === current.id && entityId === current.entityId);
    return firstOverlapOnTheWay(hitbox, previous ?? current, current);
  });
}

/** Whether the attacker stands in the arc that the defender guards; `facingAngle` is in radians, 0 to the right. */
export function isWithinGuardArc(attacker: Point, defender: Point, facingAngle: number, arcDegrees: number): boolean {
  if (arcDegrees >= 360) return true;
  const bearing = Math.atan2(attacker.y - defender.y, attacker.x - defender.x);
  return Math.abs(wrapAngle(bearing - facingAngle)) <= radians(arcDegrees / 2);
}
