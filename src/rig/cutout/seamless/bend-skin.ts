import type { Size } from "../../../shell/geometry";
import type { VertexPositions } from "../../mesh/grid";
import { type AffineMatrix, identityAffine } from "../../skeleton/affine";
import type { ImageLayout } from "../../skeleton/image-layout";
import type { BoneTransforms } from "../../skeleton/skeleton";
import { type SeamlessSkin, SKIN_BONES } from "./seamless-skin";

/** A turn and a shift as a dual complex number: half the turn, and the shift turned back by that half. */
function toDual([a, b, , , x, y]: Readonly<AffineMatrix>) {
  const half = Math.atan2(b, a) / 2;
  const [cos, sin] = [Math.cos(half), Math.sin(half)];
  return { cos, sin, x: x * cos + y * sin, y: y * cos - x * sin };
}

/**
 * Where the skin's vertices go in a pose. It blends the bones' motions, not the places that they lead to, which
 * would pinch a bent elbow to a thread.
 */
export function bendSkin(
  { source, influences, shoulders }: SeamlessSkin,
  pictureSize: Size,
  transforms: BoneTransforms,
  layout: ImageLayout,
): VertexPositions {
  const matrices = SKIN_BONES.map((id) => transforms.get(id) ?? identityAffine());
  const motions = matrices.map(toDual);
  const scaleX = layout.width / pictureSize.width;
  const scaleY = layout.height / pictureSize.height;
  const target = new Float32Array(source.length);
  for (let at = 0; at < source.length; at += 2) {
    let cos = 0;
    let sin = 0;
    let shiftX = 0;
    let shiftY = 0;
    for (const { bone, weight } of influences[at / 2]!) {
      const motion = motions[bone]!;
      // A motion and its negative are the same; the one that agrees with the others blends the short way round.
      const share = motion.cos * cos + motion.sin * sin < 0 ? -weight : weight;
      cos += share * motion.cos;
      sin += share * motion.sin;
      shiftX += share * motion.x;
      shiftY += share * motion.y;
    }
    const restX = layout.x + source[at]! * scaleX;
    const restY = layout.y + source[at + 1]! * scaleY;
    const x = cos * restX - sin * restY + shiftX;
    const y = sin * restX + cos * restY + shiftY;
    const norm = cos * cos + sin * sin;
    target[at] = (cos * x - sin * y) / norm;
    target[at + 1] = (sin * x + cos * y) / norm;
  }
  // An armpit is the exception: it stretches straight across, and would swell if it kept its distance from the joint.
  for (const vertex of shoulders) {
    const restX = layout.x + source[2 * vertex]! * scaleX;
    const restY = layout.y + source[2 * vertex + 1]! * scaleY;
    let x = 0;
    let y = 0;
    let total = 0;
    for (const { bone, weight } of influences[vertex]!) {
      const matrix = matrices[bone]!;
      x += weight * (matrix[0] * restX + matrix[2] * restY + matrix[4]);
      y += weight * (matrix[1] * restX + matrix[3] * restY + matrix[5]);
      total += weight;
    }
    target[2 * vertex] = x / total;
    target[2 * vertex + 1] = y / total;
  }
  return target;
}
