import type { Point } from "../../shell/geometry";
import { type FaceSeat, portraitSeat } from "./face-seat";
import {
  type FaceBuilderProfile,
  type FaceFacing,
  type FaceFeatureSettings,
  normalizeFaceBuilderSettings,
} from "./face-settings";

/** Design units by which an offset of 1 moves a feature. */
export const OFFSET_REACH = 220;

/** Where a face's features are, in design units. */
export interface OverlayFaceLayout {
  /** Two for a face seen from the front, one in profile. */
  eyeCenters: readonly number[];
  eyeY: number;
  eyeWidth: number;
  eyeHeight: number;
  browY: number;
  cheekCenters: readonly number[];
  cheekY: number;
  mouthX: number;
  mouthY: number;
  mouthScaleX: number;
  mouthScaleY: number;
}

export interface FaceBuilderLayout extends OverlayFaceLayout {
  profile: FaceBuilderProfile;
  facing: FaceFacing;
}

export const featurePlace = (rest: Point, feature: FaceFeatureSettings): Point => ({
  x: rest.x + feature.offsetX * OFFSET_REACH,
  y: rest.y + feature.offsetY * OFFSET_REACH,
});

export const featureScale = ({ scale, scaleX, scaleY }: FaceFeatureSettings): Point => ({
  x: scale * scaleX,
  y: scale * scaleY,
});

/** The x of each half of a paired feature. A feature grows about its own center, so its scales don't move it. */
export function faceEyeCenters({ eyes }: FaceSeat, { spacing, offsetX }: FaceFeatureSettings): number[] {
  const middle = (eyes[0]! + eyes.at(-1)!) / 2;
  return eyes.map((x) => middle + (x - middle) * spacing + offsetX * OFFSET_REACH);
}

/** The layout of a face on the given head, or else on the portrait. */
export function computeFaceBuilderLayout(value: unknown, head?: FaceSeat): FaceBuilderLayout {
  const settings = normalizeFaceBuilderSettings(value);
  const seat = head ?? portraitSeat(settings);
  const { eyes, eyebrows, mouth } = settings.features;
  const eyeCenters = faceEyeCenters(seat, eyes);
  const eyeDrop = eyes.offsetY * OFFSET_REACH;
  const mouthPlace = featurePlace(seat.mouth, mouth);
  return {
    profile: settings.profile,
    facing: settings.facing,
    eyeCenters,
    eyeY: seat.eyeY + eyeDrop,
    eyeWidth: seat.eyeWidth * featureScale(eyes).x,
    eyeHeight: seat.eyeHeight * featureScale(eyes).y,
    browY: seat.browY + eyebrows.offsetY * OFFSET_REACH,
    cheekCenters: seat.cheeks.map((x, index) => x + (eyeCenters[index] ?? 0) - (seat.eyes[index] ?? 0)),
    cheekY: seat.cheekY + eyeDrop,
    mouthX: mouthPlace.x,
    mouthY: mouthPlace.y,
    mouthScaleX: featureScale(mouth).x,
    mouthScaleY: featureScale(mouth).y,
  };
}
