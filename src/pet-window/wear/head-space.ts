import type { Size } from "../../shell/geometry";

/**
 * Worn things are cut in head units, in which the face box has this size and its center is the origin. The eyes lie at
 * (±39, 18), the chin at y 70, the hair reaches to x ±116 and y −134, and the chest is near y 125.
 */
export const HEAD_BOX: Size = { width: 216, height: 173 };
export const EYE_LINE = 18;
