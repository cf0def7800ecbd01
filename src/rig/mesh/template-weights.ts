// Template art is known, so its vertices are bound by the body region they lie in instead of by distance alone.
import { distance, type Point } from "../../shell/geometry";
import { projectOnSegment, segmentsOf } from "../plane";
import { type BonesById, bindPoint, bonesById, type RigBone, type SkeletonDefinition } from "../skeleton/definition";
import type { TemplateRigProfile } from "../species";
import { createGridMesh } from "./grid";
import { allTrianglesOnBaseLayer } from "./layers";
import { type AnimalRegion, BIRD_TEMPLATE_REGIONS, QUADRUPED_TEMPLATE_REGIONS } from "./template-regions";
import { normalizeVertexWeights, type VertexWeight } from "./vertex-weights";

/**
 * These counts are the defaults for the grid whose vertices are bound, so a mesh that uses the
 * result has to be built with the same columns and rows.
 */
export const TEMPLATE_RIG_MESH_COLUMNS = 40;
export const TEMPLATE_RIG_MESH_ROWS = 32;

/** The one line of art whose scarf hangs free of the coat. */
const SCARF_PRODUCTION_LINE = "crimson-frame-v1";

/** What binding needs to know of a template. */
export interface TemplateBody {
  skeleton: SkeletonDefinition;
  rigProfile?: TemplateRigProfile;
  sourceWidth: number;
  sourceHeight: number;
  productionLine?: { id: string };
}

type HumanoidRegion = "hairL" | "hairR" | "head" | "scarf" | "armL" | "armR" | "legL" | "legR" | "torso";

export interface VertexBinding {
  region: HumanoidRegion | AnimalRegion | "animal-body";
  weights: VertexWeight[];
}

interface ChainMatch {
  /** In heights of the picture; infinite when the skeleton has no segment of the chain. */
  distance: number;
  weights: VertexWeight[];
}

/**
 * Bones that the skeleton lacks leave undefined ends, and a segment with such an end is skipped.
 * When no segment is left, the distance stays infinite and the weights empty, so a caller that
 * tests the distance against a limit needs no check of its own.
 */
function nearestChainSegment(vertex: Point, chain: readonly string[], template: TemplateBody, bones: BonesById) {
  // Points are fractions of width and height, so x is rescaled to heights before measuring. In a
  // picture of 800 by 400, x 0.5 becomes 1; without this, sideways distances would count too
  // little in wide art.
  const undistorted = ({ x, y }: Point) => ({ x: (x * template.sourceWidth) / template.sourceHeight, y });
  let nearest: ChainMatch = { distance: Number.POSITIVE_INFINITY, weights: [] };
  for (const [start, end] of segmentsOf(chain.map((id) => bones.get(id)))) {
    if (!start || !end) continue;
    const found = projectOnSegment(undistorted(vertex), undistorted(bindPoint(start)), undistorted(bindPoint(end)));
    if (found.distance >= nearest.distance) continue;
    // The position along the segment sets the split: a vertex a quarter of the way along gets 0.75
    // of the start bone and 0.25 of the end bone.
    const weights = normalizeVertexWeights([
      { boneId: start.id, weight: 1 - found.t },
      { boneId: end.id, weight: found.t },
    ]);
    nearest = { distance: found.distance, weights };
  }
  return nearest;
}

/** Shares a vertex between the two nearest trunk bones; it goes to the root when the skeleton has none of them. */
function trunkWeights(candidates: string[], template: TemplateBody, bones: BonesById, gap: (bone: RigBone) => number) {
  const nearest = candidates
    .flatMap((id) => bones.get(id) ?? [])
    .sort((a, b) => gap(a) - gap(b))
    .slice(0, 2);
  if (nearest.length === 0) return [{ boneId: template.skeleton.rootId, weight: 1 }];
  // Shares are inverse to the gap: gaps of 0.05 and 0.15 give 20 and 6.67, hence 0.75 and 0.25.
  // The floor of 0.025 prevents a division by zero for a vertex level with a bone.
  return normalizeVertexWeights(nearest.map((bone) => ({ boneId: bone.id, weight: 1 / Math.max(0.025, gap(bone)) })));
}

/**
 * The first zone that accepts the vertex wins, so the order counts: head and hair, scarf, arms,
 * legs, and the torso for what remains. Between y 0.74 and 0.755 neither arms nor legs are tried.
 */
function assignHumanoidVertexRegion(vertex: Point, template: TemplateBody, bones: BonesById): VertexBinding {
  const { x, y } = vertex;
  const side = x <= 0.5 ? "L" : "R";
  const nearest = (...chain: string[]) => nearestChainSegment(vertex, chain, template, bones);

  if (y < 0.44) {
    const hair = nearest("head", `hairRoot${side}`, `hairTip${side}`);
    // Hair has to lie outside the middle fifth of the width, below the top 0.12 and close to its
    // chain, so the face stays wholly on the head bone.
    if ((x < 0.4 || x > 0.6) && y > 0.12 && hair.distance < 0.065)
      return { region: `hair${side}`, weights: hair.weights };
    return { region: "head", weights: [{ boneId: bones.has("head") ? "head" : template.skeleton.rootId, weight: 1 }] };
  }
  // The inner edge moves outwards from y 0.52 on: x 0.55 is in the zone at y 0.5 but not at y 0.6.
  const isInScarfZone = y >= 0.47 && y <= 0.66 && x >= (y >= 0.52 ? 0.565 : 0.54) && x <= 0.66;
  if (isInScarfZone && template.productionLine?.id === SCARF_PRODUCTION_LINE) {
    const scarf = nearest("scarfRoot", "scarfMid", "scarfTip");
    if (scarf.distance < 0.07) return { region: "scarf", weights: scarf.weights };
  }
  if (y <= 0.74) {
    // Both arms are measured whatever the side of the vertex, so a forearm that crosses the middle
    // keeps its own bones. With no arm bones both distances are infinite and the limit below
    // fails.
    const left = nearest("clavicleL", "armL", "forearmL", "handL");
    const right = nearest("clavicleR", "armR", "forearmR", "handR");
    const arm = left.distance <= right.distance ? left : right;
    if (arm.distance < 0.052) return { region: arm === left ? "armL" : "armR", weights: arm.weights };
  }
  if (y >= 0.755) {
    // No distance limit applies here: below this height a vertex goes to the leg of its half,
    // however far away, unless that leg has no segment.
    const { weights } = nearest(`hip${side}`, `thigh${side}`, `shin${side}`, `foot${side}`);
    if (weights.length > 0) return { region: `leg${side}`, weights };
  }
  const spine = ["spineHigh", "spineMid", "spineLow", "root"];
  return { region: "torso", weights: trunkWeights(spine, template, bones, ({ bindY }) => Math.abs(y - bindY)) };
}

function assignAnimalVertexRegion(vertex: Point, template: TemplateBody, bones: BonesById): VertexBinding {
  const isBird = template.rigProfile === "bird";
  let best: VertexBinding | undefined;
  let bestScore = Number.POSITIVE_INFINITY;
  for (const [region, chain, reach, priority] of isBird ? BIRD_TEMPLATE_REGIONS : QUADRUPED_TEMPLATE_REGIONS) {
    const match = nearestChainSegment(vertex, chain, template, bones);
    // The lowest score wins. At distance 0.04, reach 0.08 and priority 0.4 it is 0.1, which beats
    // 0.2 from distance 0.03, reach 0.1 and priority 0.1, although that chain is nearer.
    const score = match.distance / reach - priority;
    if (match.distance > reach || score >= bestScore) continue;
    best = { region, weights: match.weights };
    bestScore = score;
  }
  if (best) return best;
  const trunk = isBird ? ["root", "chest"] : ["root", "spineBack", "spineMid", "chest"];
  const weights = trunkWeights(trunk, template, bones, (bone) => distance(vertex, bindPoint(bone)));
  return { region: "animal-body", weights };
}

/**
 * A template without a profile counts as humanoid.
 */
export const isHumanoid = ({ rigProfile = "humanoid" }: TemplateBody) => rigProfile === "humanoid";

export function assignTemplateVertexRegion(vertex: Point, template: TemplateBody, bones: BonesById): VertexBinding {
  return (isHumanoid(template) ? assignHumanoidVertexRegion : assignAnimalVertexRegion)(vertex, template, bones);
}

export function computeTemplateRigWeights(
  template: TemplateBody,
  columns = TEMPLATE_RIG_MESH_COLUMNS,
  rows = TEMPLATE_RIG_MESH_ROWS,
) {
  const bones = bonesById(template.skeleton);
  // Weights and regions both come from this list, so entry i of either belongs to vertex i of the
  // grid.
  const bindings = createGridMesh(columns, rows).vertices.map((at) => assignTemplateVertexRegion(at, template, bones));
  return {
    weights: bindings.map(({ weights }) => weights),
    regions: bindings.map(({ region }) => region),
    triangleLayerIds: allTrianglesOnBaseLayer(columns, rows),
  };
}
