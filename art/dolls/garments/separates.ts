// Tops, trousers, skirts and bare limbs, seen from the front.
import { lerp } from "../../../src/shell/numbers";
import { arc, blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { outline, points, steps, symmetric } from "../../felt/outlines";
import type { Piece } from "../../felt/piece";
import type { Knot, Polygon, Vec } from "../../felt/points";
import { fold, seam } from "../../felt/relief";
import type { Stage } from "../../felt/stage";
import type { Arm, Leg } from "../figure/limb";
import { BARE_SKIN, limbTube, type Sleeve, sleevedArm } from "./limb-wear";
import { LOOSE } from "./tailoring";

const BODY = { puff: 28, ...shadowed(0.5, 4, 3) };

/** A child's shirt or jacket, `halfWidth` wide at its hem. */
export function childTop(stage: Stage, hem: number, halfWidth: number, cloth: Piece): void {
  const side = `40,-88 ${halfWidth - 3},-60 ${halfWidth},${hem - 16} ${halfWidth - 2},${hem}! 26,${hem + 4}`;
  stage.piece(symmetric(`0,-106 20,-102 ${side} 0,${hem + 5}`), { ...BODY, ...cloth });
}

/** Covers the hip joints, so that the legs can swing behind it. */
export function childSeat(stage: Stage, cloth: Piece): void {
  stage.piece(symmetric("0,-34 42,-32! 45,-6 43,14! 22,21 0,22"), {
    puff: 22,
    ...shadowed(0.25, 3, 2),
    bumpDepth: 2,
    bump: (context) => seam(context, points("0,-30 0,24"), { width: 1.6, pucker: 0 }),
    ...cloth,
  });
}

/** From the neck to the hips. */
export function ladyBodice(stage: Stage, cloth: Piece): void {
  stage.piece(symmetric("0,-114 13,-112! 16,-100 33,-91 36,-72 30,-50 25,-30 29,-12! 0,-8"), { ...BODY, ...cloth });
}

export function ladySeat(stage: Stage, halfWidth: number, cloth: Piece): void {
  const hips = `${halfWidth - 3},-8 ${halfWidth},16! 16,23`;
  stage.piece(symmetric(`0,-28 26,-30! ${hips} 0,25`), { puff: 20, height: 0.6, ...shadowed(0.3, 3, 2), ...cloth });
}

/** A belt or band across the body that sags a little in the middle. */
export function waistband(stage: Stage, y: number, halfWidth: number, height: number, cloth: Piece): void {
  const [top, bottom] = [y - height / 2, y + height / 2];
  const edge = `${halfWidth - 1},${top - 2}! ${halfWidth + 1},${y - 2} ${halfWidth},${bottom - 2}!`;
  stage.piece(symmetric(`0,${top + 2} ${edge} 0,${bottom + 2}`), { puff: 6, ...shadowed(0.45, 2.6, 2), ...cloth });
}

export function childArm(stage: Stage, arm: Arm, cloth: Piece, more: Partial<Sleeve> = {}): void {
  sleevedArm(stage, arm, { tube: { radii: [14, 14.5, 15], ...cloth }, handSize: 1.16, ...more });
}

export function bareChildArm(stage: Stage, arm: Arm): void {
  childArm(stage, arm, BARE_SKIN, {
    tube: { radii: [12.5, 12, 10.6], to: 2.1, endCap: 0.6, ...BARE_SKIN, shadow: false },
  });
}

export function ladyArm(stage: Stage, arm: Arm, cloth: Piece, more: Partial<Sleeve> = {}): void {
  sleevedArm(stage, arm, { tube: { radii: [10.5, 9.4, 8], to: 2.08, puff: 12, ...cloth }, handSize: 0.88, ...more });
}

export function childLeg(stage: Stage, leg: Leg, cloth: Piece): void {
  limbTube(stage, leg, { radii: [17, 15, 13.5], startCap: 0.6, endCap: 0.5, ...cloth });
}

/** From above the hip down to the place `to`. */
export function trouserLeg(stage: Stage, leg: Leg, to: number, radii: readonly number[], cloth: Piece): void {
  limbTube(stage, leg, { from: -0.2, to, radii, startCap: 0.6, endCap: 0.22, ...cloth });
}

const LADY_LEG = [16.5, 15, 12.4, 12, 9];

/** Skin, tights, or a stocking that begins at the place `from`. */
export function ladyLeg(stage: Stage, leg: Leg, cloth: Piece, from = 0): void {
  const radiusAt = (place: number) => {
    const index = Math.min(LADY_LEG.length - 2, Math.floor(place * 2));
    return lerp(LADY_LEG[index]!, LADY_LEG[index + 1]!, place * 2 - index) + (from > 0 ? 0.7 : 0);
  };
  const radii = steps(0, 1, 0.25).map((share) => radiusAt(lerp(from, 2, share)));
  limbTube(stage, leg, { from, radii, startCap: from > 0 ? 0.12 : 0.9, endCap: 0.6, ...cloth });
}

/** The right-hand corners of a skirt or of one of its tiers. */
export interface SkirtCut {
  waist: Vec;
  hem: Vec;
}

/** Places across a skirt, -1..1, which crowd together at its sides as they would on something round. */
const across = (count: number) =>
  steps(0, count, 1).map((step) => Math.sin((step / count - 0.5) * 2.4) / Math.sin(1.2));

const onRing = ([halfWidth, y]: Vec, place: number): Vec => [
  place * halfWidth,
  y + halfWidth * 0.16 * (1 - place ** 2),
];

/** A gathered tier with a scalloped hem. */
export function flounce(stage: Stage, { waist, hem }: SkirtCut, scallops: number, cloth: Piece): void {
  const places = across(scallops);
  const hemLine = places.slice(1).flatMap((place, index) => arc(onRing(hem, places[index]!), onRing(hem, place), -4.4));
  const side = (sign: number) => arc(onRing(waist, sign), onRing(hem, sign), sign * 4);
  const shape: Polygon = [...side(-1), ...hemLine, ...side(1).toReversed(), onRing(waist, 0)];
  stage.piece(shape, {
    ...LOOSE,
    puff: 18,
    bumpDepth: 4.4,
    bump(context) {
      for (const place of places.slice(1, -1)) {
        fold(context, [onRing(hem, place), onRing(waist, place)], { width: (hem[0] / scallops) * 1.5 });
      }
    },
    ...cloth,
  });
}

/** Each pleat is a piece of its own, laid from the sides to the middle. */
export function pleatedSkirt(stage: Stage, { waist, hem }: SkirtCut, count: number, cloth: Piece): void {
  const places = across(count);
  const pleats = places.slice(1).map((to, index) => [places[index]! - 0.03, to + 0.03] as const);
  for (const [from, to] of pleats.toSorted((a, b) => Math.abs(b[0] + b[1]) - Math.abs(a[0] + a[1]))) {
    const corners = [onRing(waist, from), onRing(waist, to), onRing(hem, to), onRing(hem, from)];
    stage.piece(blob(corners.map(([x, y]): Knot => [x, y, "c"])), { puff: 6, ...shadowed(0.45, 2.6, 2), ...cloth });
  }
}

/** The right wing of a shirt collar under a child's chin. */
export const CHILD_COLLAR = outline("1,-92! 26,-104! 33,-92 20,-76!");
