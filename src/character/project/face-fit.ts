import { z } from "zod";
import { between } from "../../shell/value-schemas";

/** How a face lies in a template's face slot. */
export const faceFitSchema = z.object({
  /** In slot widths. */
  offsetX: between(-0.5, 0.5),
  /** In slot heights. */
  offsetY: between(-0.5, 0.5),
  scale: between(0.55, 1.8),
  scaleX: between(0.6, 1.6),
  scaleY: between(0.6, 1.6),
  /** Radians. */
  rotation: between(-Math.PI / 4, Math.PI / 4),
  /** Softness of the face's edge. */
  feather: between(0, 1),
  brightness: between(0.65, 1.35),
  /** From a cool to a warm tint. */
  warmth: between(-1, 1),
});

export type FaceFit = z.infer<typeof faceFitSchema>;

export const DEFAULT_FACE_FIT: Readonly<FaceFit> = Object.freeze({
  offsetX: 0,
  offsetY: 0,
  scale: 1.18,
  scaleX: 1,
  scaleY: 1,
  rotation: 0,
  feather: 0.68,
  brightness: 1,
  warmth: 0.08,
});

/** Makes a fit of any value. A field outside its range takes its default; it is not clamped. */
export function normalizeFaceFit(value: unknown): FaceFit {
  const given: Partial<Record<keyof FaceFit, unknown>> = value ?? {};
  const fit = { ...DEFAULT_FACE_FIT };
  for (const field of faceFitSchema.keyof().options) {
    fit[field] = faceFitSchema.shape[field].safeParse(given[field]).data ?? fit[field];
  }
  return fit;
}
