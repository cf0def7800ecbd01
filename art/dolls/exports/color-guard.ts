// The application recolors by hue. Left alone, the plum shadows of skin, hair and leather would count as red and
// change color with the scarf. These functions move such pixels out of its reach, far enough that the errors of a
// lossy sprite don't carry them back in as speckles.
import { hexToRgb } from "../../../src/shell/color";
import { lerp, smoothstep } from "../../../src/shell/numbers";

/** Hues in degrees. Here the recolor of reds has faded out, so gently that a degree or two less doesn't show. */
const CLEAR_OF_RED = 27;
/** The recolor spares a pixel as skin from hue 12 and lightness 0.46 on, up to this saturation. */
const SKIN = { hue: 16.5, lightness: 0.48, saturation: 0.76 };
/** In levels of 255. In pale skin, a red that is a few levels too strong is enough to cross that saturation. */
const RED_HEADROOM = { wide: 5.5, narrow: 1.5 };

/** For a color whose strongest channel is red; negative towards magenta. */
function hueOf(red: number, green: number, blue: number): number {
  return (60 * (green - blue)) / (red - Math.min(green, blue) || 1);
}

/** Skin, browns, tans and creams, but neither reds nor colors given in another form than "#rrggbb". */
export function isWarmCloth(color: string): boolean {
  if (!color.startsWith("#")) return false;
  const [red, green, blue] = hexToRgb(color);
  return red > green && red > blue && hueOf(red, green, blue) >= 8;
}

const luminance = (red: number, green: number, blue: number) => 0.3 * red + 0.59 * green + 0.11 * blue;

/** The strongest red that a pale color with this weakest channel may have and still safely pass for skin. */
function reddestSkin(lowest: number, headroom: number): number {
  const { saturation } = SKIN;
  const limit = (510 * saturation + (1 - saturation) * lowest) / (1 + saturation);
  return Math.max(lowest, limit - headroom);
}

/**
 * Changes one RGBA pixel in place by `weight` (0..1), keeping nearly all its brightness.
 * @param margin The wide one costs skin a little of its glow, so it is only for a doll whose reds are recolored.
 */
export function guardPixel(
  pixels: Uint8ClampedArray,
  offset: number,
  weight: number,
  isSkin: boolean,
  margin: keyof typeof RED_HEADROOM,
): void {
  const before = [pixels[offset]!, pixels[offset + 1]!, pixels[offset + 2]!] as const;
  const [red, green, blue] = before;
  const hue = hueOf(red, green, blue);
  if (red <= green || red <= blue) return;

  const lowest = Math.min(green, blue);
  const paleness = smoothstep(SKIN.lightness, SKIN.lightness + 0.1, (red + lowest) / 510);
  const safeHue = Math.max(hue, lerp(CLEAR_OF_RED, SKIN.hue, paleness));
  const safeRed = lerp(red, Math.min(red, reddestSkin(lowest, RED_HEADROOM[margin])), paleness);
  const turned = [safeRed, lerp(lowest, safeRed, safeHue / 60), lowest] as const;
  const dimming = lerp(luminance(...before) / luminance(...turned), 1, paleness);
  const nearness = isSkin ? 1 : 1 - smoothstep(CLEAR_OF_RED + 1, CLEAR_OF_RED + 6, hue);

  turned.forEach((value, channel) => {
    pixels[offset + channel] = lerp(before[channel]!, value * dimming, weight * nearness);
  });
}
