// A person photographed with spread limbs hides nothing behind them and so needn't be cut at all. Bent as one skin,
// no seam can open at a shoulder, and a skirt stretches between the legs instead of tearing.
import { distance } from "../../../shell/geometry";
import type { RigDocument } from "../../document/rig-document";
import { type Triangle, toVertexPositions, type VertexPositions } from "../../mesh/grid";
import type { Pixels } from "../../pixels";
import { hasBonesOf, type SkeletonDefinition } from "../../skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../skeleton/presets";
import { type CutoutPart, findPart, type RigCutout } from "../cutout";
import { buildLimbCutout } from "../limb-cutout";
import { buildSilhouetteMesh, type SilhouetteMesh } from "./silhouette-mesh";
import { type BoneShares, findSureBones } from "./sure-bones";

export interface SeamlessSkin {
  /** In pixels of the working picture. */
  source: VertexPositions;
  /** From back to front. */
  triangles: Triangle[];
  /** For each vertex its bones as indices into `SKIN_BONES`, the strongest first. */
  influences: { bone: number; weight: number }[][];
  /** The vertices between the trunk and an arm. */
  shoulders: number[];
}

/** From back to front. */
export const SKIN_BONES = [
  ...["thighL", "shinL", "footL", "thighR", "shinR", "footR"],
  ...["root", "spineLow", "spineMid", "spineHigh", "head"],
  ...["armL", "armR", "forearmL", "handL", "forearmR", "handR"],
];

/** Along the picture's longer side. A wrist is then about three cells wide. */
const CELLS = 110;
const SPREADING_PASSES = 160;
const LEAST_WEIGHT = 0.01;

/** A hand's width comes from the fingers that were seen, not from the skeleton. */
const shapeOf = ({
  kind,
  enabled,
  zIndex,
  feather,
  cutRadiusScale,
  radii,
  boundedByWidths,
  manualStrokes,
}: CutoutPart) =>
  String([enabled, zIndex, feather, cutRadiusScale, kind === "hand" || radii, boundedByWidths, manualStrokes.length]);

/** Only a verified figure, and only until the user shapes its parts or paints its weights: those then count. */
export function canStaySeamless(rig: Pick<RigDocument["rig"], "skeleton" | "cutout">, weightMode: "auto" | "manual") {
  const { skeleton, cutout } = rig;
  const isUntouched = (automatic: CutoutPart) => {
    const part = findPart(cutout, automatic.id);
    return part !== undefined && shapeOf(part) === shapeOf(automatic);
  };
  return (
    cutout.automatedArticulationVerified === true &&
    weightMode === "auto" &&
    hasBonesOf(skeleton, DEFAULT_HUMAN_RIG_SKELETON) &&
    buildLimbCutout(skeleton).parts.every(isUntouched)
  );
}

/** Lets the sure weights flow through the figure like heat, so that they go round a gap and never across it. */
function spreadWeights({ vertices, triangles }: SilhouetteMesh, sure: (BoneShares | undefined)[]): Float32Array[] {
  const neighbors = vertices.map(() => new Set<number>());
  for (const triangle of triangles) for (const a of triangle) for (const b of triangle) neighbors[a]!.add(b);

  const sources = [...vertices.keys()].filter((index) => sure[index]);
  const weights = vertices.map((vertex, index) => {
    const gapTo = (source: number) => distance(vertex, vertices[source]!);
    const nearest = sure[index] ? index : sources.reduce((a, b) => (gapTo(b) < gapTo(a) ? b : a), sources[0] ?? index);
    const shares = sure[nearest] ?? { root: 1 };
    return Float32Array.from(SKIN_BONES, (id) => shares[id] ?? 0);
  });
  const open = [...vertices.keys()]
    .filter((index) => !sure[index])
    .map((index) => ({ own: weights[index]!, around: Array.from(neighbors[index]!, (next) => weights[next]!) }));
  for (let pass = 0; pass < SPREADING_PASSES; pass++) {
    for (const { own, around } of open) {
      for (let bone = 0; bone < own.length; bone++) {
        let sum = 0;
        for (const next of around) sum += next[bone]!;
        own[bone] = sum / around.length;
      }
    }
  }
  return weights;
}

export function buildSeamlessSkin(picture: Pixels, skeleton: SkeletonDefinition, cutout: RigCutout): SeamlessSkin {
  const side = Math.ceil(Math.max(picture.width, picture.height) / CELLS);
  const mesh = buildSilhouetteMesh(picture, side);
  const sure = mesh.vertices.map(findSureBones(skeleton, cutout, picture, side));
  const influences = spreadWeights(mesh, sure).map((weights) =>
    Array.from(weights, (weight, bone) => ({ bone, weight }))
      .filter(({ weight }) => weight >= LEAST_WEIGHT)
      .sort((a, b) => b.weight - a.weight),
  );
  const depthOf = (triangle: Triangle) => Math.max(...triangle.map((vertex) => influences[vertex]![0]!.bone));
  const triangles = mesh.triangles.toSorted((a, b) => depthOf(a) - depthOf(b));
  const follows = (vertex: number, name: string) =>
    influences[vertex]!.some(({ bone }) => SKIN_BONES[bone]!.startsWith(name));
  const shoulders = [...influences.keys()].filter((vertex) => follows(vertex, "arm") && follows(vertex, "spine"));
  return { source: toVertexPositions(mesh.vertices), triangles, influences, shoulders };
}
