// A doll's zones are measured from its own joints, because its head may take up half of the picture.
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import { normalizeVertexWeights, type VertexWeight } from "../vertex-weights";
import { mixWeights, type TemplateBody, wholly } from "./template-body";

export interface HumanoidBinding {
  region: "hairL" | "hairR" | "head" | "scarf" | "armL" | "armR" | "legL" | "legR" | "torso";
  weights: VertexWeight[];
}

/** The one line of art whose scarf hangs free of the coat. */
const SCARF_PRODUCTION_LINE = "crimson-frame-v1";

const SPINE = ["spineHigh", "spineMid", "spineLow", "root"];

const sideOf = ({ x }: Point) => (x <= 0.5 ? "L" : "R");

/** The face is stiff, so that whatever is drawn on the head bone stays on it; only locks beside it swing. */
function bindToHead(vertex: Point, body: TemplateBody): HumanoidBinding {
  const side = sideOf(vertex);
  const skull = wholly(body.boneOrRoot("head"));
  const lock = body.nearestChainSegment(vertex, [`hairRoot${side}`, `hairTip${side}`]);
  const swing = 1 - smoothstep(0.02, 0.065, lock.distance);
  if (swing === 0) return { region: "head", weights: skull };
  return { region: `hair${side}`, weights: mixWeights(skull, lock.weights, swing) };
}

function bindToLimb(vertex: Point, body: TemplateBody): HumanoidBinding | null {
  const side = sideOf(vertex);
  const chainOf = (...names: string[]) => names.map((name) => name + side);
  const arm = body.nearestChainSegment(vertex, chainOf("clavicle", "arm", "forearm", "hand"));
  if (arm.distance < 0.052) return { region: `arm${side}`, weights: arm.weights };
  const leg = body.nearestChainSegment(vertex, chainOf("hip", "thigh", "shin", "foot"));
  const isBelowHips = vertex.y >= body.joint(`hip${side}`).y + 0.015;
  return isBelowHips && leg.weights.length > 0 ? { region: `leg${side}`, weights: leg.weights } : null;
}

/** Between the two joints of the spine that are nearest in height. */
function torsoBandWeights({ y }: Point, body: TemplateBody): VertexWeight[] {
  const nearest = [...new Set(SPINE.map((id) => body.boneOrRoot(id)))]
    .map((boneId) => ({ boneId, gap: Math.abs(y - body.joint(boneId).y) }))
    .sort((a, b) => a.gap - b.gap)
    .slice(0, 2);
  return normalizeVertexWeights(nearest.map(({ boneId, gap }) => ({ boneId, weight: 1 / Math.max(0.025, gap) })));
}

function bindToTrunk(vertex: Point, body: TemplateBody): HumanoidBinding {
  const torso = torsoBandWeights(vertex, body);
  if (body.figure.productionLine?.id === SCARF_PRODUCTION_LINE) {
    const scarf = body.nearestChainSegment(vertex, ["scarfRoot", "scarfMid", "scarfTip"]);
    // Only in part, because the coat under the scarf's end is the same sheet and is dragged along.
    const swing = 0.6 * (1 - smoothstep(0.02, 0.06, scarf.distance));
    if (swing > 0) return { region: "scarf", weights: mixWeights(torso, scarf.weights, swing) };
  }
  return (body.isCoreOnly ? null : bindToLimb(vertex, body)) ?? { region: "torso", weights: torso };
}

/**
 * 1 down to the chin and 0 from the shoulders on. Beside the shoulders, where hair hangs, the change starts lower and
 * takes longer: the further out, the more a tilt of the head moves, and the more room the mesh needs not to fold.
 */
function headShare(vertex: Point, body: TemplateBody): number {
  const { x, y } = vertex;
  const neck = body.joint("neck");
  const side = sideOf(vertex);
  // Where the arms are part of the same picture, what lies near their joints is a shoulder and no hair.
  const armGap = body.nearestChainSegment(vertex, [`clavicle${side}`, `arm${side}`]).distance;
  const clearOfArm = body.isCoreOnly ? 1 : smoothstep(0.035, 0.07, armGap);
  const beside = clearOfArm * Math.max(0, Math.abs(x - neck.x) - Math.abs(body.joint(`arm${side}`).x - neck.x));
  const start = neck.y - 0.015 + 0.3 * beside;
  return 1 - smoothstep(start, start + 0.04 + 1.2 * beside, y);
}

export function assignHumanoidVertexRegion(vertex: Point, body: TemplateBody): HumanoidBinding {
  const head = bindToHead(vertex, body);
  const trunk = bindToTrunk(vertex, body);
  const share = headShare(vertex, body);
  return { region: (share >= 0.5 ? head : trunk).region, weights: mixWeights(trunk.weights, head.weights, share) };
}
