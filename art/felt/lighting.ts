import type { ClothSurface } from "./cloth-surface";
import type { Material, Tint } from "./materials";
import type { Patch } from "./patch";

/** From the upper left, in front. It is fixed to the screen and never turns with a limb. */
const [LIGHT_X, LIGHT_Y, LIGHT_Z] = [-0.483, -0.638, 0.599];
/** A warm plum: grey shadows look dirty. */
const SHADE: Tint = [0.55, 0.38, 0.44];
/** How far the brightest light lifts red, green and blue towards white. */
const LIFT = [0.36, 0.3, 0.24];
/** The color thrown back from below. */
const BOUNCE = [255, 190, 170];
/** The brightness at which cloth shows exactly its own color. */
const NEUTRAL = 0.62;

const CURVE_STEPS = 2048;
/** `value ** exponent` for values 0..1 as a table: powers are the slowest part of lighting a pixel. */
const powers = (exponent: number) =>
  Float32Array.from({ length: CURVE_STEPS + 1 }, (_, step) => (step / CURVE_STEPS) ** exponent);
const KEY_CURVE = powers(1.12);
const RIM_CURVE = powers(2.4);
/** Dark cloth is lifted less, so that brown hair stays brown. */
const LIFT_BY_LEVEL = Float32Array.from({ length: 256 }, (_, level) => (255 - level) * (level / 255) ** 0.6);

export interface LitPatch extends Patch {
  /** Red, green, blue and alpha, not premultiplied. */
  pixels: Uint8ClampedArray;
  /** The part of the surface's normal that lies in the picture's plane. */
  normalsX: Float32Array;
  normalsY: Float32Array;
}

export function lightPatch(patch: Patch, surface: ClothSurface, dye: Uint8ClampedArray, cloth: Material): LitPatch {
  const { width, height, coverage } = patch;
  const { heights, fibers, relief } = surface;
  const { shadeTint = SHADE, paleTint = shadeTint, shine = 0, gain = 1, grain, sheen } = cloth;
  const pixels = new Uint8ClampedArray(coverage.length * 4);
  const normalsX = new Float32Array(coverage.length);
  const normalsY = new Float32Array(coverage.length);

  for (let y = 0, i = 0; y < height; y++) {
    for (let x = 0; x < width; x++, i++) {
      if (coverage[i]! <= 0) continue;
      const slopeX = (heights[x > 0 ? i - 1 : i]! - heights[x < width - 1 ? i + 1 : i]!) / 2;
      const slopeY = (heights[y > 0 ? i - width : i]! - heights[y < height - 1 ? i + width : i]!) / 2;
      const normalZ = 1 / Math.sqrt(slopeX * slopeX + slopeY * slopeY + 1);
      const normalX = slopeX * normalZ;
      const normalY = slopeY * normalZ;
      normalsX[i] = normalX;
      normalsY[i] = normalY;

      const facing = normalX * LIGHT_X + normalY * LIGHT_Y + normalZ * LIGHT_Z;
      const sky = 0.5 - 0.5 * normalY;
      // The light wraps round the form: felt has no hard edge between light and shade.
      const key = facing > -0.3 ? KEY_CURVE[(((facing + 0.3) / 1.3) * CURVE_STEPS) | 0]! : 0;
      const crease = relief && relief[i]! < 0 ? 1 + relief[i]! * 0.55 : 1;
      const brightness = (0.8 * key + 0.25 * sky - 0.05) * gain * crease + fibers[i]! * grain;
      const ramp = Math.min(1, Math.max(0, brightness) / NEUTRAL);
      const unshaded = ramp * (1.18 - 0.18 * ramp);
      const lifted = Math.min(1, Math.max(0, brightness - NEUTRAL) / 0.42);
      const rim = RIM_CURVE[((1 - normalZ) * CURVE_STEPS) | 0]! * sheen * (0.25 + 0.75 * sky);
      const bounce = Math.max(0, normalY) * (1 - normalZ) * 0.1;
      const glint = shine > 0 ? 255 * shine * Math.max(0, 2 * facing * normalZ - LIGHT_Z) ** 18 : 0;
      const darkest = Math.min(dye[i * 4]!, dye[i * 4 + 1]!, dye[i * 4 + 2]!);
      const paleness = Math.min(1, Math.max(0, (darkest - 160) / 60));

      for (let channel = 0; channel < 3; channel++) {
        const own = dye[i * 4 + channel]!;
        const tint = shadeTint[channel]! + (paleTint[channel]! - shadeTint[channel]!) * paleness;
        const lit = own * (tint + (1 - tint) * unshaded) + LIFT_BY_LEVEL[own]! * lifted * LIFT[channel]!;
        const velvet = own + (255 - own) * 0.55 * (0.3 + (0.7 * own) / 255) + 14;
        const thrownBack = own * 0.6 + BOUNCE[channel]! * 0.4;
        pixels[i * 4 + channel] = lit + (velvet - lit) * rim + (thrownBack - lit) * bounce + glint;
      }
      pixels[i * 4 + 3] = coverage[i]! * 255;
    }
  }
  return { ...patch, pixels, normalsX, normalsY };
}
