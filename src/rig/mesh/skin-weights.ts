// Automatic weights: every vertex follows its nearest joints.
import type { Point } from "../../shell/geometry";
import { type BonesById, bonesById, type RigBone, type SkeletonDefinition } from "../skeleton/definition";
import { createGridMesh } from "./grid";
import { MAX_VERTEX_INFLUENCES, normalizeVertexWeights, type VertexWeight } from "./vertex-weights";

const HUMAN_REGION_INFLUENCES = 2;
/** Anchors for props and springs that would only pin a human's skin. */
const WEIGHT_EXCLUDED_BONES = new Set(["shoulderL", "shoulderR", "chest", "waist"]);
/**
 * A skeleton that lacks one of these is weighted by distance alone, with no regions or excluded
 * bones.
 */
const FULL_HUMAN_BONES = ["armL", "armR", "thighL", "thighR"];
const REGION_LANDMARKS = ["root", "spineHigh", "clavicleL", "clavicleR", "armL", "armR", "handL", "handR"];

/**
 * Chains share bones where regions meet, such as `spineHigh` in arms, head and torso, so vertices
 * on both sides of a border can follow the same joint.
 */
const REGION_CHAINS = {
  leftArm: ["spineHigh", "clavicleL", "armL", "forearmL", "handL"],
  rightArm: ["spineHigh", "clavicleR", "armR", "forearmR", "handR"],
  leftLeg: ["root", "hipL", "thighL", "shinL", "footL"],
  rightLeg: ["root", "hipR", "thighR", "shinR", "footR"],
  head: ["spineHigh", "neck", "head", "headTop"],
  torso: ["root", "spineLow", "spineMid", "spineHigh", "neck", "clavicleL", "clavicleR"],
};

/** Regions keep a hand that hangs beside a thigh from dragging it along. Needs all of `REGION_LANDMARKS`. */
function humanRegion({ x, y }: Point, bones: BonesById): keyof typeof REGION_CHAINS {
  const xOf = (id: string) => bones.get(id)!.bindX;
  const yOf = (id: string) => bones.get(id)!.bindY;
  // y grows downward. The arms are tested before the legs, so a hand hanging below the root still
  // counts as arm.
  const isAtArmHeight = y >= yOf("spineHigh") - 0.04 && y <= Math.max(yOf("handL"), yOf("handR"), yOf("root")) + 0.035;
  // The border lies midway between the two joints: with clavicle at 0.44 and arm at 0.38, vertices
  // left of 0.41 belong to the arm.
  if (isAtArmHeight && x < (xOf("clavicleL") + xOf("armL")) / 2) return "leftArm";
  if (isAtArmHeight && x > (xOf("clavicleR") + xOf("armR")) / 2) return "rightArm";
  if (y >= yOf("root") - 0.025) return x <= xOf("root") ? "leftLeg" : "rightLeg";
  return y <= yOf("spineHigh") + 0.015 ? "head" : "torso";
}

function nearestBoneWeights(vertex: Point, candidates: RigBone[], count: number, spread: number): VertexWeight[] {
  const nearest = candidates
    .map(({ id, bindX, bindY }) => ({ id, squaredDistance: (bindX - vertex.x) ** 2 + (bindY - vertex.y) ** 2 }))
    .sort((a, b) => a.squaredDistance - b.squaredDistance)
    .slice(0, count);
  // Distances are measured relative to the nearest bone, which therefore weighs exp(0) = 1, and a
  // vertex far from every bone can't have all its weights underflow to zero. With a spread of 0.1,
  // a second bone whose squared distance is 0.02 larger weighs exp(-1), about 0.37, so the shares
  // become about 0.73 and 0.27.
  return normalizeVertexWeights(
    nearest.map(({ id, squaredDistance }) => ({
      boneId: id,
      weight: Math.exp((nearest[0]!.squaredDistance - squaredDistance) / (2 * spread ** 2)),
    })),
  );
}

/** One list of influences for each vertex of the grid. */
export function computeSkinWeights(skeleton: SkeletonDefinition, columns: number, rows: number): VertexWeight[][] {
  const { vertices } = createGridMesh(columns, rows);
  const bones = bonesById(skeleton);
  if (!FULL_HUMAN_BONES.every((id) => bones.has(id))) {
    return vertices.map((vertex) => nearestBoneWeights(vertex, skeleton.bones, MAX_VERTEX_INFLUENCES, 0.18));
  }
  const hasRegions = REGION_LANDMARKS.every((id) => bones.has(id));
  const skinBones = skeleton.bones.filter(({ id }) => !WEIGHT_EXCLUDED_BONES.has(id));
  return vertices.map((vertex) => {
    // Chain bones the skeleton lacks are skipped. Every chain contains a landmark, so at least one
    // candidate remains.
    const candidates = hasRegions
      ? REGION_CHAINS[humanRegion(vertex, bones)].flatMap((id) => bones.get(id) ?? [])
      : skinBones;
    return nearestBoneWeights(vertex, candidates, HUMAN_REGION_INFLUENCES, 0.1);
  });
}
