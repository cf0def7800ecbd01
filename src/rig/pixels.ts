import type { Size } from "../shell/geometry";

/** Red, green, blue and straight alpha, a byte each, row by row: as a canvas gives them. */
export interface Pixels extends Size {
  data: Uint8ClampedArray<ArrayBuffer>;
}
