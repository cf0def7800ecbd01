import type { Point } from "../../../shell/geometry";
import { projectOnSegment, segmentsOf } from "../../plane";
import { type BonesById, bindPoint, bonesById, type SkeletonDefinition } from "../../skeleton/definition";
import type { TemplateRigProfile } from "../../species";
import { normalizeVertexWeights, type VertexWeight } from "../vertex-weights";

/** What binding a mesh needs to know of a template. */
export interface TemplateFigure {
  skeleton: SkeletonDefinition;
  rigProfile?: TemplateRigProfile;
  sourceWidth: number;
  sourceHeight: number;
  productionLine?: { id: string };
  cutoutPartAssets?: readonly { partId: string }[];
}

export interface ChainMatch {
  /** Infinite when the skeleton has no segment of the chain. */
  distance: number;
  weights: VertexWeight[];
}

export const isHumanoid = ({ rigProfile = "humanoid" }: TemplateFigure) => rigProfile === "humanoid";

export const wholly = (boneId: string): VertexWeight[] => [{ boneId, weight: 1 }];

/** `share` (0..1) of the way from one binding to another. */
export function mixWeights(from: VertexWeight[], to: VertexWeight[], share: number): VertexWeight[] {
  const scaled = (weights: VertexWeight[], factor: number) =>
    weights.map(({ boneId, weight }) => ({ boneId, weight: weight * factor }));
  const kept = to.length === 0 ? 1 : 1 - share;
  return normalizeVertexWeights([...scaled(from, kept), ...scaled(to, share)]);
}

/** Measures from vertices to a template's bones. Points are fractions of the picture, distances heights of it. */
export class TemplateBody {
  readonly figure: TemplateFigure;
  readonly #bones: BonesById;

  constructor(figure: TemplateFigure) {
    this.figure = figure;
    this.#bones = bonesById(figure.skeleton);
  }

  /** The bone, or the root in place of one that the skeleton lacks. */
  boneOrRoot(id: string): string {
    return this.#bones.has(id) ? id : this.figure.skeleton.rootId;
  }

  joint(id: string): Point {
    return bindPoint(this.#bones.get(this.boneOrRoot(id))!);
  }

  /** The nearest segment between neighbors of the chain, shared between its two bones by where the vertex lies. */
  nearestChainSegment(vertex: Point, chain: readonly string[]): ChainMatch {
    let nearest: ChainMatch = { distance: Number.POSITIVE_INFINITY, weights: [] };
    for (const [start, end] of segmentsOf(chain)) {
      if (!this.#bones.has(start) || !this.#bones.has(end)) continue;
      const ends = [this.#undistorted(this.joint(start)), this.#undistorted(this.joint(end))] as const;
      const { distance, t } = projectOnSegment(this.#undistorted(vertex), ...ends);
      if (distance < nearest.distance) nearest = { distance, weights: mixWeights(wholly(start), wholly(end), t) };
    }
    return nearest;
  }

  /** Whether the mesh carries only a body core, all limbs having pictures of their own. */
  get isCoreOnly(): boolean {
    return this.figure.cutoutPartAssets?.some(({ partId }) => partId === "base") ?? false;
  }

  #undistorted({ x, y }: Point): Point {
    return { x: (x * this.figure.sourceWidth) / this.figure.sourceHeight, y };
  }
}
