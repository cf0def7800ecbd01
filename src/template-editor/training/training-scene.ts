/*
 * Fits an attack profile onto the training canvas, before any frame is run. The first hitbox gives
 * an aim point and a reach: the reach sets the scale, and the aim sets how far apart the attacker
 * and the dummy stand.
 */
import type { CombatActionProfile } from "../../rig/combat/action-profile";
import type { AttackHitbox } from "../../rig/combat/hitbox";
import { pointBetween, pointMoved } from "../../rig/plane";
import type { AffineMatrix } from "../../rig/skeleton/affine";
import type { Point } from "../../shell/geometry";
import { lerp } from "../../shell/numbers";

/** Units. */
export const TRAINING_CANVAS = { width: 360, height: 190 };
/** Nobody stands lower. */
export const TRAINING_FLOOR = 168;
const MIDDLE = { x: 180, y: 90 };

export interface TrainingScene {
  profile: CombatActionProfile;
  /** From the frame of the weapon's grip onto the canvas. */
  attackAnchor: AffineMatrix;
  attackerPosition: Point;
  targetPosition: Point;
  scale: number;
}

const lengthOf = ({ x, y }: Point) => Math.hypot(x, y);

export function hitboxReach(hitbox: AttackHitbox): number {
  if (hitbox.kind === "arc") return hitbox.outerRadius;
  if (hitbox.kind === "capsule") return Math.max(lengthOf(hitbox.from), lengthOf(hitbox.to)) + hitbox.radius;
  return Math.hypot(hitbox.x + hitbox.width, hitbox.y + hitbox.height);
}

/**
 * A point well inside the shape, not on its rim. An arc from radius 20 to 120 is aimed at 20 +
 * 0.68 * 100 = 88 from its center.
 */
function hitboxAimPoint(hitbox: AttackHitbox): Point {
  if (hitbox.kind === "arc") {
    const { center, aimAngle, innerRadius, outerRadius } = hitbox;
    return pointMoved(center, { x: Math.cos(aimAngle), y: Math.sin(aimAngle) }, lerp(innerRadius, outerRadius, 0.68));
  }
  if (hitbox.kind === "capsule") return pointBetween(hitbox.from, hitbox.to, 0.72);
  return { x: hitbox.x + 0.58 * hitbox.width, y: hitbox.y + 0.5 * hitbox.height };
}

/** The grip and the dummy lie opposite each other about the middle, the dummy where the attack is aimed. */
export function layoutTrainingScene(profile: CombatActionProfile): TrainingScene {
  const hitbox = profile.hitboxes[0]!;
  const aim = hitboxAimPoint(hitbox);
  // A reach up to about 131 keeps the full 0.88; a reach of 200 shrinks the scene to 116 / 200 =
  // 0.58.
  const scale = Math.min(0.88, 116 / Math.max(100, hitboxReach(hitbox)));
  // With the aim (100, 0) and scale 0.88, the grip is at x = 136 and the dummy at 224, just where
  // `attackAnchor` maps the aim.
  const attackerPosition = pointMoved(MIDDLE, aim, -scale / 2);
  return {
    profile,
    attackAnchor: [scale, 0, 0, scale, attackerPosition.x, attackerPosition.y],
    attackerPosition,
    targetPosition: pointMoved(MIDDLE, aim, scale / 2),
    scale,
  };
}
