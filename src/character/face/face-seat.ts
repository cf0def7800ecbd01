// Where the features sit on a head, in design units: a square of 512, x to the right, y downwards.
import type { Point } from "../../shell/geometry";
import ANIMAL_EYES from "./animal-eyes.generated.json";
import type { FaceBuilderProfile, FaceBuilderSettings } from "./face-settings";

export const FACE_SIZE = 512;
export const FACE_CENTER = FACE_SIZE / 2;

/** The width of a plain eye's glyph, with its lid. */
const EYE_GLYPH_WIDTH = 90;

/** The features' rest places on one head, before a face's own offsets, scales and spacings. */
export interface FaceSeat {
  /** The x of each eye from left to right; one for a head in profile. */
  eyes: readonly number[];
  eyeY: number;
  eyeWidth: number;
  eyeHeight: number;
  /** How large eyes, brows and cheeks are sewn on this head; 1 on a doll. */
  glyphScale: number;
  /** The same for the nose and the mouth. */
  muzzleScale: number;
  browY: number;
  cheeks: readonly number[];
  cheekY: number;
  /** Null where the head's own picture shows the nose and the mouth, or the beak. */
  nose: Point | null;
  mouth: Point;
  /** The line of the smile in the head's own picture, and the color of the plush around it. */
  smile?: { line: readonly Point[]; plush: string };
  /** Free skin for a bead of sweat or a mark of anger. */
  badge: Point;
}

export const FACE_PROFILE_ANCHORS = {
  human: {
    eyeY: 226,
    eyeGap: 176,
    eyeWidth: 86,
    eyeHeight: 54,
    browY: 161,
    noseX: 256,
    noseY: 305,
    mouthX: 256,
    mouthY: 374,
    sideEyeX: 216,
  },
  avian: {
    eyeY: 222,
    eyeGap: 184,
    eyeWidth: 92,
    eyeHeight: 66,
    browY: 148,
    noseX: 256,
    noseY: 310,
    mouthX: 256,
    mouthY: 345,
    sideEyeX: 214,
  },
  mammal: {
    eyeY: 220,
    eyeGap: 174,
    eyeWidth: 90,
    eyeHeight: 62,
    browY: 153,
    noseX: 256,
    noseY: 310,
    mouthX: 256,
    mouthY: 362,
    sideEyeX: 236,
  },
} as const satisfies Record<FaceBuilderProfile, Record<string, number>>;

/** The seat on the designer's own round head, the portrait. */
export function portraitSeat({ profile, facing }: FaceBuilderSettings): FaceSeat {
  const anchors = FACE_PROFILE_ANCHORS[profile];
  const { eyeY, eyeWidth, eyeHeight, browY } = anchors;
  const heights = { eyeY, eyeWidth, eyeHeight, browY, cheekY: eyeY + 62, glyphScale: 0.92, muzzleScale: 1.25 };
  if (facing === "front") {
    const eyes = [FACE_CENTER - anchors.eyeGap / 2, FACE_CENTER + anchors.eyeGap / 2];
    const nose = { x: anchors.noseX, y: anchors.noseY };
    return {
      ...heights,
      eyes,
      cheeks: eyes,
      nose,
      badge: { x: 410, y: browY },
      mouth: { x: anchors.mouthX, y: anchors.mouthY },
    };
  }
  const turned = (xFacingLeft: number) => (facing === "left" ? xFacingLeft : FACE_SIZE - xFacingLeft);
  return {
    ...heights,
    eyes: [turned(anchors.sideEyeX)],
    cheeks: [turned(anchors.sideEyeX - 42)],
    badge: { x: turned(310), y: browY },
    nose: { x: turned(112), y: anchors.noseY },
    mouth: { x: turned(130), y: anchors.mouthY },
  };
}

/** A doll wears its features low and close together, under the fringe. Every doll's head is drawn to these numbers. */
const DOLL_SEAT: FaceSeat = {
  eyes: [157, 355],
  eyeY: 314,
  eyeWidth: 82,
  eyeHeight: 132,
  glyphScale: 1,
  muzzleScale: 1,
  browY: 216,
  cheeks: [115, 397],
  cheekY: 384,
  nose: { x: 256, y: 352 },
  mouth: { x: 256, y: 391 },
  badge: { x: 400, y: 384 },
};

/** Where the features lie in a face that was cut from a photo: the cut is made around its eyes. */
export const PHOTO_SEAT: FaceSeat = {
  eyes: [170, 342],
  eyeY: 195,
  eyeWidth: 86,
  eyeHeight: 54,
  glyphScale: 0.95,
  muzzleScale: 1.5,
  browY: 150,
  cheeks: [128, 384],
  cheekY: 300,
  nose: { x: 256, y: 300 },
  mouth: { x: 256, y: 370 },
  badge: { x: 400, y: 150 },
};

/** What the program that draws the animals measured on each head, in fractions of the face slot. */
interface AnimalFace extends Pick<FaceSeat, "mouth" | "smile"> {
  eyes: Point[];
  radius: number;
  cheeks: Point[];
}

const animalEyes: Record<string, AnimalFace> = ANIMAL_EYES;

const inSeat = ({ x, y }: Point): Point => ({ x: x * FACE_SIZE, y: y * FACE_SIZE });

/** The seat in a template's face slot. */
export function templateSeat(templateId: string): FaceSeat {
  const animal = animalEyes[templateId];
  if (!animal) return DOLL_SEAT;
  const eyeY = animal.eyes[0]!.y * FACE_SIZE;
  const eyeWidth = 2 * animal.radius * FACE_SIZE;
  return {
    eyes: animal.eyes.map(({ x }) => x * FACE_SIZE),
    eyeY,
    eyeWidth,
    eyeHeight: eyeWidth * 1.5,
    glyphScale: eyeWidth / EYE_GLYPH_WIDTH,
    muzzleScale: 1,
    browY: eyeY - eyeWidth * 1.08,
    cheeks: animal.cheeks.map(({ x }) => x * FACE_SIZE),
    cheekY: animal.cheeks[0]!.y * FACE_SIZE,
    badge: { x: animal.eyes.at(-1)!.x * FACE_SIZE + eyeWidth * 0.8, y: eyeY - eyeWidth * 0.8 },
    nose: null,
    mouth: inSeat(animal.mouth),
    smile: animal.smile && { ...animal.smile, line: animal.smile.line.map(inSeat) },
  };
}
