/*
 * Turns the pose landmarks into measures of hands and feet and passes them, with the fitted
 * skeleton, to the builder of the limb parts. The sides come from bodySides, so L and R are those
 * of the picture, and a point that is hardly seen arrives as undefined.
 */
import type { RigCutout } from "../../rig/cutout/cutout";
import { buildLimbCutout } from "../../rig/cutout/limb-cutout";
import { meanPoint } from "../../rig/plane";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { Size } from "../../shell/geometry";
import { mean } from "../../shell/mean";
import { clamp } from "../../shell/numbers";
import { landmarkScore } from "../vision/pose";
import type { Landmark } from "../vision/sightings";
import { type BodySide, bodySides } from "./body-sides";

const fingersOf = ({ littleFinger, indexFinger, thumb }: BodySide) =>
  [littleFinger, indexFinger, thumb].filter((finger) => finger !== undefined);

/** In fractions of the picture's shorter side. */
function handRadius(side: BodySide, { width, height }: Size): number | undefined {
  const fingers = fingersOf(side);
  // A single finger spans nothing, and the clamp below would make a tiny hand of it.
  if (fingers.length < 2) return undefined;
  // Fractions of width and height differ in scale, so the gaps are measured in pixels.
  const spans = fingers.flatMap((a) => fingers.map((b) => Math.hypot((a.x - b.x) * width, (a.y - b.y) * height)));
  // In a picture of 1024 × 1536, a span of 50 pixels gives 31 / 1024, about 0.03; one of 100 gives
  // 0.061 and is cut to 0.055.
  return clamp((0.62 * Math.max(...spans)) / Math.min(width, height), 0.008, 0.055);
}

/** The twelve limb parts of a fitted skeleton, with hands and feet that end where the pose model saw them end. */
export function buildPersonCutout(skeleton: SkeletonDefinition, landmarks: readonly Landmark[], size: Size): RigCutout {
  const { L, R } = bodySides(landmarks);
  const bySide = <Value>(read: (side: BodySide) => Value) => ({ L: read(L), R: read(R) });
  const handPoints = [L, R].flatMap((side) => [side.wrist, ...fingersOf(side)]).filter((point) => point !== undefined);
  return buildLimbCutout(skeleton, {
    handTips: bySide((side) => meanPoint(...fingersOf(side))),
    handRadii: bySide((side) => handRadius(side, size)),
    footTips: bySide((side) => side.footTip ?? side.heel),
    handLandmarkConfidence: mean(handPoints.map(landmarkScore)),
    imageAspect: size.width / size.height,
  });
}
