// What the application has to know about an animal's pictures, in the fractions that its catalogs use.
import { type TemplateGeometry, templateGeometrySchema } from "../../src/character/templates/geometry/geometry-schema";
import type { Point } from "../../src/shell/geometry";
import { apply } from "../felt/matrix";
import { gap, type Pt } from "../felt/points";
import type { Figure } from "./figure";
import { type Parts, toPixels } from "./take-apart";

/** The length of a bone that bends the core; it only shows in the rig editor. */
const CORE_BONE_LENGTH = 0.08;

const rounded = (value: number) => Number(value.toFixed(5));

/** Every bone that has a part, from its joint to its tip. */
export const segmentsOf = ({ layers }: Figure) =>
  layers.flatMap(({ chain }) =>
    (chain?.bones ?? []).map((bone, index) => ({ bone, joint: chain!.spine[index]!, tip: chain!.spine[index + 1]! })),
  );

export function measureGeometry(figure: Figure, parts: Parts): TemplateGeometry {
  const { framing, coreJoints, face } = figure;
  const { width, height, unit } = framing;
  const share = (length: number, of = Math.min(width, height)) => rounded((length * unit) / of);
  const fraction = (point: Pt): Point => {
    const [x, y] = apply(toPixels(framing), point);
    return { x: rounded(x / width), y: rounded(y / height) };
  };
  // No bone is turned at rest: the face and the offsets of the clips are meant upright.
  const row = (joint: Pt, length: number) => {
    const { x, y } = fraction(joint);
    return { bindX: x, bindY: y, bindRotation: 0, length };
  };
  const segments = segmentsOf(figure);
  const faceCenter = fraction(coreJoints.head);

  return templateGeometrySchema.parse({
    bones: Object.fromEntries([
      ...Object.entries(coreJoints).map(([bone, joint]) => [bone, row(joint, CORE_BONE_LENGTH)]),
      ...segments.map(({ bone, joint, tip }) => [bone, row(joint, share(gap(joint, tip)))]),
    ]),
    faceSlot: {
      centerX: faceCenter.x,
      centerY: faceCenter.y,
      width: share(face.size.width, width),
      height: share(face.size.height, height),
      skinTone: face.tone,
    },
    cutout: {
      baseSourceBounds: parts.core.bounds,
      parts: Object.fromEntries(
        segments.map(({ bone, joint, tip }) => [
          bone,
          {
            path: [fraction(joint), fraction(tip)],
            radius: share(joint[2]),
            sourceBounds: parts.byBone.get(bone)?.bounds,
          },
        ]),
      ),
    },
  });
}

/** Where the eyes are to be sewn on, in fractions of the face slot. */
export function measureFace({ face, coreJoints: { head } }: Figure) {
  const inSlot = ([x, y]: Pt): Point => ({
    x: rounded((x - head[0]) / face.size.width + 0.5),
    y: rounded((y - head[1]) / face.size.height + 0.5),
  });
  return {
    eyes: face.eyes.map(inSlot),
    radius: rounded(face.eyeRadius / face.size.width),
    cheeks: face.cheeks.map(inSlot),
    mouth: inSlot(face.mouth),
    ...(face.smile && { smile: { ...face.smile, line: face.smile.line.map(inSlot) } }),
  };
}
