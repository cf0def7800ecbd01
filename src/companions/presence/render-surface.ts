import { z } from "zod";
import { normalizePetScale } from "../../shell/window-geometry";

const devicePixels = z.int().min(1).max(16_384);

const renderSurfaceSchema = z.object({
  scale: z.number().refine((scale) => normalizePetScale(scale) !== null),
  backingWidth: devicePixels,
  backingHeight: devicePixels,
  devicePixelRatio: z.number().positive().max(8),
});

/** The pet page's word that it has drawn a frame at a scale. */
export type RenderSurfaceReport = z.infer<typeof renderSurfaceSchema>;

export function isRenderSurfaceReport(value: unknown): value is RenderSurfaceReport {
  return renderSurfaceSchema.safeParse(value).success;
}
