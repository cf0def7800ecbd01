// The application recolours by hue. Left alone, the plum shadows of skin, hair and leather would count as red and
// change colour with the scarf. These functions move such pixels just out of its reach.
import { hexToRgb } from "../../../src/shell/colour";
import { lerp, smoothstep } from "../../../src/shell/numbers";

/** Hues in degrees. From here on the recolour of reds has little effect. */
const CLEAR_OF_RED = 23.5;
/** The recolour spares a pixel as skin from this hue and lightness on, up to this saturation. */
const SKIN = { hue: 13.5, lightness: 0.47, saturation: 0.73 };

/** For a colour whose strongest channel is red; negative towards magenta. */
function hueOf(red: number, green: number, blue: number): number {
  return (60 * (green - blue)) / (red - Math.min(green, blue) || 1);
}

/** Skin, browns, tans and creams, but neither reds nor colours given in another form than "#rrggbb". */
export function isWarmCloth(colour: string): boolean {
  if (!colour.startsWith("#")) return false;
  const [red, green, blue] = hexToRgb(colour);
  return red > green && red > blue && hueOf(red, green, blue) >= 8;
}

const luminance = (red: number, green: number, blue: number) => 0.3 * red + 0.59 * green + 0.11 * blue;

/** Changes one RGBA pixel in place by `weight` (0..1), keeping its brightness. */
export function guardPixel(pixels: Uint8ClampedArray, offset: number, weight: number, isSkin: boolean): void {
  const before = [pixels[offset]!, pixels[offset + 1]!, pixels[offset + 2]!] as const;
  const [red, green, blue] = before;
  const hue = hueOf(red, green, blue);
  if (red <= green || red <= blue || (hue > CLEAR_OF_RED + 2 && !isSkin)) return;

  const lowest = Math.min(green, blue);
  const middle = (red + lowest) / 2;
  const paleness = smoothstep(SKIN.lightness, SKIN.lightness + 0.1, middle / 255);
  const safeHue = Math.max(hue, lerp(CLEAR_OF_RED, SKIN.hue, paleness));
  const turned = [red, lowest + ((red - lowest) * safeHue) / 60, lowest] as const;
  const dimming = lerp(luminance(...before) / luminance(...turned), 1, paleness);
  const saturation = (red - lowest) / (255 - Math.abs(2 * middle - 255));
  const kept = lerp(1, Math.min(1, SKIN.saturation / saturation), paleness);

  turned.forEach((value, channel) => {
    pixels[offset + channel] = lerp(before[channel]!, lerp(middle, value, kept) * dimming, weight);
  });
}
