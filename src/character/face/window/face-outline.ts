/*
 * Turns the settings of a face into one closed path for the head. A profile-specific function
 * lists the right half of the contour from top to bottom, and faceOutline mirrors that list,
 * stretches it and joins both halves into cubic curves. The lists must therefore hold one starting
 * point plus a multiple of three, begin and end on the center line, and keep that order.
 */
import { FACE_CENTER } from "../face-seat";
import type { FaceBuilderSettings, FaceShape } from "../face-settings";

/** Factors of the outline's half-widths, and of the whole head's size. */
export const FACE_SHAPE_PROPORTIONS: Record<
  FaceShape,
  Record<"temple" | "cheek" | "jaw" | "chin" | "width" | "length", number>
> = {
  oval: { temple: 0.96, cheek: 1, jaw: 0.72, chin: 0.32, width: 1, length: 1 },
  round: { temple: 1, cheek: 1.02, jaw: 0.86, chin: 0.52, width: 1.02, length: 0.94 },
  heart: { temple: 1.05, cheek: 1.03, jaw: 0.6, chin: 0.18, width: 1, length: 1 },
  "soft-square": { temple: 0.98, cheek: 1, jaw: 0.9, chin: 0.58, width: 1, length: 0.98 },
  long: { temple: 0.94, cheek: 0.96, jaw: 0.7, chin: 0.3, width: 0.92, length: 1.06 },
  pear: { temple: 0.86, cheek: 1.01, jaw: 0.88, chin: 0.46, width: 1, length: 1.01 },
};

/** The y about which a head is stretched. */
export const HEAD_CENTER_Y = 258;

/** The top point and then three points to each cubic curve, as distance from the center line and y. */
type HalfOutline = readonly (readonly [halfWidth: number, y: number])[];

/**
 * Ten points make three curves: top to temple to jaw-side cheek, and on to the bottom. Sculpt
 * values of 0 leave the plain measures, so an oval face has a temple of 218 * 0.96, about 209.
 */
function contouredHalf({ base, sculpt }: FaceBuilderSettings): HalfOutline {
  const factors = FACE_SHAPE_PROPORTIONS[base.shape];
  const top = 24 - 8 * sculpt.forehead;
  const bottom = 492 + 10 * sculpt.chin;
  const temple = 218 * factors.temple * (1 + 0.14 * sculpt.forehead);
  const cheek = 218 * factors.cheek * (1 + 0.16 * sculpt.cheekbones);
  const jaw = 218 * factors.jaw * (1 + 0.18 * sculpt.jaw);
  const chin = 78 * factors.chin * (1 + 0.28 * sculpt.chin);
  return [
    [0, top],
    [0.52 * temple, top - (base.shape === "heart" ? 10 : 2)],
    [temple, 105],
    [cheek, 262],
    [0.98 * cheek, 340],
    [jaw, 432],
    [chin, bottom - 10],
    [0.48 * chin, bottom - 1],
    [0.16 * chin, bottom],
    [0, bottom],
  ];
}

/**
 * Seven points make two curves. `base.shape` does not move these points, but its width and length
 * factors still apply in faceOutline.
 */
function avianHalf({ sculpt }: FaceBuilderSettings): HalfOutline {
  const top = 28 - 7 * sculpt.forehead;
  const bottom = 492 + 8 * sculpt.chin;
  const cheek = 218 * (1 + 0.14 * sculpt.cheekbones);
  return [
    [0, top],
    [132 * (1 + 0.14 * sculpt.forehead), top + 2],
    [cheek, 125],
    [cheek, 270],
    [cheek - 4, 410],
    [0.56 * 208 * (1 + 0.14 * sculpt.jaw), bottom - 4],
    [0, bottom],
  ];
}

/** The outline of the head in design units, shrunk about its center to `share` of its size. */
export function faceOutline(settings: FaceBuilderSettings, share = 1): Path2D {
  const { profile, base, sculpt } = settings;
  const half = profile === "avian" ? avianHalf(settings) : contouredHalf(settings);
  const lopsided = (profile === "avian" ? 0.08 : 0.1) * sculpt.asymmetry;
  const stretchX = share * base.width * FACE_SHAPE_PROPORTIONS[base.shape].width;
  const stretchY = share * base.length * FACE_SHAPE_PROPORTIONS[base.shape].length;
  const onSide = (factor: number) =>
    half.map(
      ([halfWidth, y]) =>
        `${FACE_CENTER + halfWidth * factor * stretchX} ${HEAD_CENTER_Y + (y - HEAD_CENTER_Y) * stretchY}`,
    );
  // The sides get the factors 1 + lopsided and lopsided - 1. With 0.05 these are 1.05 and -0.95:
  // the negative one mirrors the half, and the total width stays the same while the head shifts to
  // the right.
  const [start, ...down] = onSide(1 + lopsided);
  // The left side is walked from bottom to top. Its first point is dropped because the right side
  // has already ended there; its last is the top, which closes the path.
  const up = onSide(lopsided - 1)
    .reverse()
    .slice(1);
  return new Path2D(`M${start}C${[...down, ...up].join(" ")}Z`);
}
