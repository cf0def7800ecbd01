import { smoothstep } from "../../src/shell/numbers";
import type { Patch } from "./patch";
import type { Vec } from "./points";

/** From clear to solid, in stage pixels. */
export type Fade = readonly [clear: Vec, solid: Vec];

/** How solid each pixel of a melting piece is, 0..1. Where `below` has nothing, there is nothing to melt into. */
export function solidityOf(patch: Patch, [clear, solid]: Fade, below?: Uint8ClampedArray): Float32Array {
  const [dx, dy] = [solid[0] - clear[0], solid[1] - clear[1]];
  const solidity = new Float32Array(patch.coverage.length);
  for (let y = 0, i = 0; y < patch.height; y++) {
    for (let x = 0; x < patch.width; x++, i++) {
      const along = (x + patch.x - clear[0]) * dx + (y + patch.y - clear[1]) * dy;
      const support = below ? below[i * 4 + 3]! / 255 : 1;
      solidity[i] = 1 - (1 - smoothstep(0, dx * dx + dy * dy, along)) * support;
    }
  }
  return solidity;
}
