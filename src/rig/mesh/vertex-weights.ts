/*
 * Defines the list of bones that move a vertex and brings raw shares into that form. The schema
 * accepts up to four distinct bones whose weights sum to 1; the normalizer merges, trims and
 * rescales to get there. The copy helpers make new entries, so changing a copy leaves its source
 * alone.
 */
import { z } from "zod";
import { areDistinct } from "../../shell/value-schemas";

export const MAX_VERTEX_INFLUENCES = 4;
const WEIGHT_EPSILON = 1e-6;

const vertexWeightSchema = z.object({ boneId: z.string(), weight: z.number().gt(0).max(1) });

export type VertexWeight = z.infer<typeof vertexWeightSchema>;

const totalWeight = (influences: readonly VertexWeight[]) => influences.reduce((sum, { weight }) => sum + weight, 0);

/** The bones that move one vertex. */
export const influencesSchema = z
  .array(vertexWeightSchema)
  .max(MAX_VERTEX_INFLUENCES)
  .refine((influences) => areDistinct(influences.map(({ boneId }) => boneId)))
  .refine((influences) => Math.abs(totalWeight(influences) - 1) <= 0.0001);

/** The heaviest bones, each once, with weights that sum to 1; empty when nothing usable is left. */
export function normalizeVertexWeights(
  influences: readonly VertexWeight[],
  allowedBoneIds?: ReadonlySet<string>,
): VertexWeight[] {
  const merged = new Map<string, number>();
  for (const { boneId, weight } of influences) {
    const isUsable = boneId !== "" && Number.isFinite(weight) && weight > 0 && (allowedBoneIds?.has(boneId) ?? true);
    if (isUsable) merged.set(boneId, (merged.get(boneId) ?? 0) + weight);
  }
  // Trimming precedes the total, so the kept weights still sum to 1: shares 4, 3, 2, 1 and 1
  // become 0.4, 0.3, 0.2 and 0.1.
  const kept = Array.from(merged, ([boneId, weight]) => ({ boneId, weight }))
    .sort((a, b) => b.weight - a.weight)
    .slice(0, MAX_VERTEX_INFLUENCES);
  const total = totalWeight(kept);
  // An empty result does not pass influencesSchema, because its sum is 0.
  return total <= WEIGHT_EPSILON ? [] : kept.map(({ boneId, weight }) => ({ boneId, weight: weight / total }));
}

export const cloneInfluences = (influences: readonly VertexWeight[]) => influences.map((entry) => ({ ...entry }));

export const cloneMeshWeights = (weights: readonly VertexWeight[][]) => weights.map(cloneInfluences);
