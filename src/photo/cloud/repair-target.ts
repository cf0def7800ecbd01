// The one part of a person's standard pose that the cloud is asked to paint again.
import { z } from "zod";
import { distance } from "../../shell/geometry";
import { between } from "../../shell/value-schemas";

export const STANDARD_POSE_PART_IDS = [
  "head",
  "body",
  "upper-arm-L",
  "forearm-L",
  "hand-L",
  "upper-arm-R",
  "forearm-R",
  "hand-R",
  "thigh-L",
  "shin-L",
  "foot-L",
  "thigh-R",
  "shin-R",
  "foot-R",
] as const;

/** A hair below 0.008, which a difference of two fractions may miss by rounding. */
const SHORTEST_PATH = 0.008 - 1e-12;

const pointSchema = z.object({ x: between(0, 1), y: between(0, 1) });
const radiusSchema = between(0.004, 0.28);

export const repairTargetSchema = z.object({
  id: z.enum(STANDARD_POSE_PART_IDS),
  /** The part's bone, in fractions of the picture. */
  path: z.tuple([pointSchema, pointSchema]).refine(([from, to]) => distance(from, to) >= SHORTEST_PATH),
  /** One at each end, in fractions of the picture's shorter side. */
  radii: z.tuple([radiusSchema, radiusSchema]),
});
export type RepairTarget = z.infer<typeof repairTargetSchema>;

export interface StandardPoseRepairRequest {
  requestId: string;
  /** A PNG on the person's standard canvas. */
  sourceDataUrl: string;
  target: RepairTarget;
}
