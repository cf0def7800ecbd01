// Hair is a dark mass with fat locks laid over it. All numbers are head units: the eyes lie at (±39, 42).
import { clamp01, lerp, radians } from "../../../src/shell/numbers";
import { blob } from "../../felt/curves";
import { strand } from "../../felt/hair";
import { limbAnchor } from "../../felt/limbs";
import type { Brush } from "../../felt/piece";
import type { Spine, SpinePoint, Vec } from "../../felt/points";
import type { Stage } from "../../felt/stage";
import type { Hairstyle, Head } from "../figure/doll";
import { isFromBehind } from "../figure/view";

/** From the root to the tip. */
export type LockRows = readonly (readonly [x: number, y: number, halfWidth: number, forward: number])[];

export interface Lock {
  rows: LockRows;
  color: string;
  /** A band of light or a change of color towards the tips. */
  paint?: Brush;
  /** It stays behind the face and the shoulders, as everything must that hangs lower than the chin. */
  hangsBehind?: boolean;
  /** It closes the gap that opens at the temple, so it is only there when the head is turned. */
  onlyTurned?: boolean;
}

/** A lock given as [distance from the head's axis, y, half width], laid at an angle round it (0 front, 180 back). */
export function roundHead(profile: Spine, angle: number): LockRows {
  const [sin, cos] = [Math.sin(radians(angle)), Math.cos(radians(angle))];
  return profile.map(([distance, y, halfWidth]) => [distance * sin, y, halfWidth, distance * 0.95 * cos - 3]);
}

/** A lock drawn for the front view, laid on the curve of the forehead. */
export function onForehead(spine: Spine): LockRows {
  return spine.map(([x, y, halfWidth]) => {
    const towardsCrown = clamp01((-55 - y) / 62);
    const roundness = Math.sqrt(Math.max(0, 1 - (x / 99) ** 2 - towardsCrown ** 2));
    return [x, y, halfWidth, 74 * roundness];
  });
}

export const mirrored = (rows: LockRows): LockRows =>
  rows.map(([x, y, halfWidth, forward]) => [-x, y, halfWidth, forward]);

export interface HairPlan {
  /** The outline of the dark hair under the locks, seen from the front. */
  mass: { knots: readonly Vec[]; color: string; paint?: Brush };
  /** These are drawn from the farthest to the nearest. */
  locks: readonly Lock[];
  /** These follow in their own order. */
  fringe: readonly Lock[];
}

/** A lock farther back than this passes behind the cheek. */
const BEHIND_FACE = -8;

function placeLock(lock: Lock, seed: number, { view, pose }: Head) {
  const last = lock.rows.length - 1;
  const places = lock.rows.map(([x, y, , forward]) => view.project([x, y, forward]));
  const spine = places.map(([x, y], index): SpinePoint => {
    const trail = (index / last) ** 2;
    return [x + pose.hairSway[0] * trail, y + pose.hairSway[1] * trail, lock.rows[index]![2]];
  });
  const draw = (stage: Stage) => {
    stage.pieceCount = 4000 + seed * 9;
    const anchor = limbAnchor([spine[Math.floor(last / 3)]!, spine[last]!]);
    const style = { seed, lines: 44, puff: 13, paint: lock.paint, fiberAngle: 0, anchor };
    strand(stage, spine, lock.color, style);
  };
  return { lock, depth: places[Math.ceil(last / 2)]![2], draw };
}

function drawMass(stage: Stage, { knots, color, paint }: HairPlan["mass"], { view, pose }: Head): void {
  const turn = Math.abs(view.sin);
  // On the side that the face turns to, the hair must end behind the cheek.
  const farSide = isFromBehind(view) ? 1 - 0.16 * turn : lerp(1, 0.3, clamp01(turn * 1.5 - 0.5));
  const outline = knots.map(([x, y]): Vec => {
    const narrowed = x * (1 - 0.03 * turn) * (x > 0 && y > -50 ? farSide : 1);
    const trail = clamp01(y / 90) / 2;
    return [narrowed - 4 * turn + pose.hairSway[0] * trail, y + pose.hairSway[1] * trail];
  });
  stage.piece(blob(outline), { material: "hair", color, paint, puff: 26, shadow: false });
}

export function lockedHair({ mass, locks, fringe }: HairPlan): Hairstyle {
  const arrange = (head: Head) => {
    const sides = locks
      .map((lock, index) => placeLock(lock, 2 + index, head))
      .filter(({ lock }) => !lock.onlyTurned || head.view.sin > 0.2)
      .sort((a, b) => a.depth - b.depth);
    const all = [...sides, ...fringe.map((lock, index) => placeLock(lock, 40 + index, head))];
    const isBehind = ({ lock, depth }: (typeof all)[number]) =>
      depth < BEHIND_FACE || (lock.hangsBehind && !isFromBehind(head.view));
    return {
      // Locks much farther back are hidden by the head itself.
      behind: all.filter((placed) => isBehind(placed) && placed.depth > -62),
      front: all.filter((placed) => !isBehind(placed)),
    };
  };
  return {
    behind(stage, head) {
      drawMass(stage, mass, head);
      for (const { draw } of arrange(head).behind) draw(stage);
    },
    front(stage, head) {
      for (const { draw } of arrange(head).front) draw(stage);
    },
  };
}
