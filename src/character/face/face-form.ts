import { clamp } from "../../shell/numbers";
import type { FaceSeat } from "./face-seat";
import type { FaceBuilderSettings, FaceShape } from "./face-settings";

/** How far apart the features lie in each shape, across the face and along it. */
const SHAPE_SPREADS: Record<FaceShape, readonly [across: number, along: number]> = {
  oval: [1, 1],
  round: [1.08, 0.82],
  heart: [1.12, 1.08],
  "soft-square": [1.09, 0.96],
  long: [0.9, 1.2],
  pear: [0.88, 0.9],
};

/** Beyond these the eyes would meet, slip under the hair or push the brows aside. */
const ACROSS_LIMITS = [0.8, 1.18] as const;
const ALONG_LIMITS = [0.78, 1.28] as const;

/** Design units by which the strongest sculpting moves the features. */
const FOREHEAD_SHIFT = 14;
const CHIN_SHIFT = 12;
const LOPSIDED_SHIFT = 14;
const CHEEKBONE_SHIFT = 16;

/**
 * A doll's stuffed head keeps its outline, so the form of a face shows in where its features lie: a long face has them
 * narrow and far from each other, a high forehead has them low. A plain oval leaves the seat as it is.
 */
export function seatForForm(seat: FaceSeat, { base, sculpt }: FaceBuilderSettings): FaceSeat {
  const { nose, mouth } = seat;
  if (!nose) return seat;
  const [acrossShape, alongShape] = SHAPE_SPREADS[base.shape];
  const across = clamp(acrossShape * base.width, ...ACROSS_LIMITS);
  const along = clamp(alongShape * base.length, ...ALONG_LIMITS);
  const low = FOREHEAD_SHIFT * sculpt.forehead;
  const lopsided = LOPSIDED_SHIFT * sculpt.asymmetry;
  const xAt = (x: number) => nose.x + (x - nose.x) * across;
  const yAt = (y: number) => nose.y + (y - nose.y) * along + low;
  const raised = CHEEKBONE_SHIFT * sculpt.cheekbones;
  return {
    ...seat,
    eyes: seat.eyes.map(xAt),
    eyeY: yAt(seat.eyeY),
    browY: yAt(seat.browY),
    cheeks: seat.cheeks.map((x) => xAt(x) + Math.sign(x - nose.x) * 0.5 * raised),
    cheekY: yAt(seat.cheekY) - raised,
    nose: { x: nose.x + 0.5 * lopsided, y: yAt(nose.y) },
    mouth: { x: mouth.x + lopsided, y: yAt(mouth.y) - CHIN_SHIFT * sculpt.chin },
    muzzleScale: seat.muzzleScale * (1 + 0.22 * sculpt.jaw),
  };
}
