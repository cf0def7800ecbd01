import type { OpenEyePose } from "../../../../actions/faces/face-mood";
import { type Knot, sampled } from "../../../../felt/window/needlework";
import type { OptionIdOf } from "../../face-options";

/** The opening of an eye, around its center and with x pointing outwards. */
export interface EyeShape {
  /** Half the width. */
  reach: number;
  /** Heights above and below the center. */
  top: number;
  bottom: number;
  /** 1 for an ellipse; more draws the corners to points. */
  point: number;
  /** How far the outer corner lies above the inner one, per unit of width. */
  slant: number;
  /** The height above the center at which a lowered lid cuts the eye, and how that edge rises outwards. */
  lid: number;
  lidSlant: number;
  /** Width of the thread along the upper lid. */
  line: number;
  crease: boolean;
  starry: boolean;
  /** Multiplies the size of the bead. */
  bead: number;
}

const PLAIN: EyeShape = {
  reach: 44,
  top: 50,
  bottom: 48,
  point: 1,
  slant: 0,
  lid: 99,
  lidSlant: 0,
  line: 8,
  crease: false,
  starry: false,
  bead: 1,
};

const EYE_SHAPES: Record<OptionIdOf<"eyes">, Partial<EyeShape>> = {
  "eye-almond": { reach: 49, top: 47, bottom: 42, point: 1.34, slant: 0.07 },
  "eye-round": { reach: 49, top: 46, bottom: 46, line: 6 },
  "eye-peach": { reach: 41, top: 53, bottom: 49, slant: 0.07, point: 1.04 },
  "eye-phoenix": { reach: 52, top: 36, bottom: 32, point: 1.45, slant: 0.2, line: 9, bead: 0.9 },
  "eye-droopy": { reach: 45, top: 46, bottom: 46, point: 1.1, slant: -0.34 },
  "eye-cat": { reach: 47, top: 47, bottom: 42, point: 1.3, slant: 0.3 },
  "eye-oval": { reach: 34, top: 55, bottom: 53, line: 6 },
  "eye-slim": { reach: 50, top: 27, bottom: 27, point: 1.3, bead: 0.86 },
  "eye-wide": { reach: 54, top: 55, bottom: 53, bead: 0.94 },
  "eye-single-lid": { reach: 46, top: 42, bottom: 40, point: 1.15, lid: 28, lidSlant: 0.06, line: 7, bead: 0.94 },
  "eye-double-lid": { reach: 46, top: 44, bottom: 45, point: 1.15, crease: true },
  // Always sewn shut; a mood that needs it open gets the plain eye.
  "eye-crescent": {},
  "eye-doll": { reach: 48, top: 61, bottom: 58, line: 7, bead: 1.16 },
  "eye-fox": { reach: 50, top: 42, bottom: 33, point: 1.35, slant: 0.3, lid: 27, lidSlant: 0.3, bead: 0.9 },
  "eye-calm": { reach: 43, top: 50, bottom: 48, lid: 31 },
  "eye-sparkle": { reach: 43, top: 52, bottom: 51, line: 7, starry: true, bead: 1.04 },
  "eye-leaf": { reach: 53, top: 41, bottom: 39, point: 1.7, slant: 0.1, bead: 0.92 },
  "eye-upturned": { reach: 46, top: 50, bottom: 42, point: 1.12, slant: 0.14, lid: 33, lidSlant: 0.34, line: 9 },
  "eye-downturned": { reach: 46, top: 50, bottom: 45, point: 1.1, slant: -0.12, lid: 35, lidSlant: -0.32 },
  "eye-heroic": { reach: 42, top: 58, bottom: 58, line: 9.5, bead: 1.1 },
};

const POSES: Record<OpenEyePose, (shape: EyeShape) => Partial<EyeShape>> = {
  open: () => ({}),
  wide: ({ reach, bead }) => ({
    reach: reach * 1.14,
    top: 61,
    bottom: 58,
    point: 1,
    lid: 99,
    starry: true,
    bead: bead * 1.16,
  }),
  startled: () => ({ reach: 46, top: 56, bottom: 54, point: 1, slant: 0, lid: 99, line: 7, bead: 0.74 }),
  teary: () => ({ lid: 40, lidSlant: -0.3, slant: -0.06, starry: true }),
  lidded: () => ({ lid: 10, lidSlant: 0, line: 10 }),
  stern: () => ({ lid: 24, lidSlant: 0.42, line: 10 }),
};

export function eyeShape(option: OptionIdOf<"eyes">, pose: OpenEyePose): EyeShape {
  const shape = { ...PLAIN, ...EYE_SHAPES[option] };
  return { ...shape, ...POSES[pose](shape) };
}

/** Knots to a lid. */
export const LID_STEPS = 32;

/** Both lids, each from the inner corner to the outer one. */
export function eyeLids({ reach, top, bottom, point, slant, lid, lidSlant }: EyeShape): {
  upper: Knot[];
  lower: Knot[];
} {
  const edge = (height: number) =>
    sampled(LID_STEPS, (along) => {
      const x = -reach * Math.cos(along * Math.PI);
      const y = height * Math.abs(Math.sin(along * Math.PI)) ** point - slant * x;
      // A lowered lid still bulges a little over the ball.
      return [x, Math.max(y, -lid - lidSlant * x + 7 * (x / reach) ** 2)];
    });
  return { upper: edge(-top), lower: edge(bottom) };
}
