// What attacks hit with and what fighters are hit on. Lengths are pixels; angles are radians from +x towards +y.
import type { Point } from "../../shell/geometry";
import { type AffineMatrix, applyAffine } from "../skeleton/affine";

/** Lengths up to this count as zero. */
export const EPSILON = 1e-7;

export const COMBAT_COLLISION_LAYERS = { player: 1, rival: 2 } as const;

interface HitboxIdentity {
  readonly id: string;
  /** The bone whose frame the hitbox follows. */
  readonly boneId: string;
}

export interface CapsuleHitbox extends HitboxIdentity {
  readonly kind: "capsule";
  readonly from: Point;
  readonly to: Point;
  readonly radius: number;
}

/** A sector of a ring. */
export interface ArcHitbox extends HitboxIdentity {
  readonly kind: "arc";
  readonly center: Point;
  readonly aimAngle: number;
  readonly halfAngle: number;
  readonly innerRadius: number;
  readonly outerRadius: number;
}

export interface RectangleHitbox extends HitboxIdentity {
  readonly kind?: "rectangle";
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface PolygonHitbox extends HitboxIdentity {
  readonly kind: "polygon";
  readonly vertices: readonly Point[];
}

/** In the frame of its bone. */
export type AttackHitbox = CapsuleHitbox | ArcHitbox | RectangleHitbox;
/** In the arena. */
export type WorldHitbox = CapsuleHitbox | ArcHitbox | PolygonHitbox;

/** A circle in the arena. */
export interface Hurtbox {
  readonly id: string;
  /** The fighter that it belongs to. */
  readonly entityId: string;
  readonly center: Point;
  readonly radius: number;
  /** 1 when absent. */
  readonly damageMultiplier?: number;
  readonly poiseMultiplier?: number;
  /** True when absent. */
  readonly enabled?: boolean;
  /** Sets of `COMBAT_COLLISION_LAYERS`, all of them when absent: those it is on, and those that can hit it. */
  readonly collisionLayer?: number;
  readonly collisionMask?: number;
}

/** Carries a hitbox into the arena. Radii stay round: under an uneven scale they grow by the larger one. */
export function transformHitbox(hitbox: AttackHitbox, matrix: Readonly<AffineMatrix>): WorldHitbox {
  const scale = Math.max(EPSILON, Math.hypot(matrix[0], matrix[1]), Math.hypot(matrix[2], matrix[3]));
  const place = (point: Point): Point => {
    const [x, y] = applyAffine(matrix, point.x, point.y);
    return { x, y };
  };

  if (hitbox.kind === "capsule") {
    return { ...hitbox, from: place(hitbox.from), to: place(hitbox.to), radius: hitbox.radius * scale };
  }
  if (hitbox.kind === "arc") {
    const { aimAngle, innerRadius, outerRadius } = hitbox;
    const center = place(hitbox.center);
    const ahead = place({ x: hitbox.center.x + Math.cos(aimAngle), y: hitbox.center.y + Math.sin(aimAngle) });
    return {
      ...hitbox,
      center,
      aimAngle: Math.atan2(ahead.y - center.y, ahead.x - center.x),
      innerRadius: innerRadius * scale,
      outerRadius: outerRadius * scale,
    };
  }
  const { id, boneId, x, y, width, height } = hitbox;
  const corners = [
    { x, y },
    { x: x + width, y },
    { x: x + width, y: y + height },
    { x, y: y + height },
  ];
  return { kind: "polygon", id, boneId, vertices: corners.map(place) };
}
