// A person's skin in a face that was cut from a photo: how fair it is, and how to take it back to plain felt.
import type { Pixels } from "../../rig/pixels";
import { hexToRgb, type Rgb } from "../../shell/color";
import { lerp, smoothstep } from "../../shell/numbers";
import { FACE_BASE_TONES } from "./base-tones";
import { FACE_SIZE, PHOTO_SEAT } from "./face-seat";

/** Nose and cheeks, in fractions of the photo. Hair, beard and glasses leave them free. */
const BARE_SKIN = { left: 0.3, right: 0.7, top: 0.45, bottom: 0.64 };
const WHOLE_FACE = { left: 0.25, right: 0.75, top: 0.3, bottom: 0.8 };

const CREAM: Rgb = [255, 248, 238];

const brightness = (red: number, green: number, blue: number) => 0.3 * red + 0.59 * green + 0.11 * blue;

const brightnessAt = (data: Pixels["data"], offset: number) =>
  brightness(data[offset]!, data[offset + 1]!, data[offset + 2]!);

/** For each channel the level that a share of an area's pixels stays under. */
function levelsIn({ data, width, height }: Pixels, area: typeof BARE_SKIN, share: number): Rgb {
  const levels: [number[], number[], number[]] = [[], [], []];
  for (let y = Math.round(area.top * height); y < area.bottom * height; y++) {
    for (let x = Math.round(area.left * width); x < area.right * width; x++) {
      const offset = 4 * (y * width + x);
      if (data[offset + 3]! > 230) for (const [channel, found] of levels.entries()) found.push(data[offset + channel]!);
    }
  }
  const [red, green, blue] = levels.map((found) => found.sort((a, b) => a - b)[Math.floor(share * found.length)] ?? 0);
  return [red!, green!, blue!];
}

/** The felt that comes closest to the person's skin. */
export function skinToneOf(face: Pixels): string {
  // Most of the skin lies in some shadow.
  const skin = levelsIn(face, BARE_SKIN, 0.55);
  // Teeth, the whites of the eyes and a shine on the nose tell how bright the light was, and how yellow.
  const light = levelsIn(face, WHOLE_FACE, 0.99);
  const full = Math.max(1, ...light);
  const fairness = (skin[0] + skin[1] / Math.sqrt(Math.max(1, light[1]) / full)) / full;
  const distances = FACE_BASE_TONES.human.map(({ color }) => {
    const [red, green] = hexToRgb(color);
    return Math.abs((red + green) / 255 - fairness);
  });
  return FACE_BASE_TONES.human[distances.indexOf(Math.min(...distances))]!.color;
}

/** Each feature's place and reach, in fractions of the photo. */
const FEATURES = [
  { x: PHOTO_SEAT.mouth.x / FACE_SIZE, y: PHOTO_SEAT.mouth.y / FACE_SIZE, reachX: 0.17, reachY: 0.07 },
  ...PHOTO_SEAT.eyes.map((x) => ({ x: x / FACE_SIZE, y: PHOTO_SEAT.eyeY / FACE_SIZE, reachX: 0.1, reachY: 0.05 })),
];

/** 0 on the eyes and the mouth, 1 on bare skin. */
function bareness(x: number, y: number): number {
  let nearest = 2;
  for (const feature of FEATURES) {
    const across = (x - feature.x) / feature.reachX;
    const down = (y - feature.y) / feature.reachY;
    nearest = Math.min(nearest, across * across + down * down);
  }
  return smoothstep(0.8, 1.2, Math.sqrt(nearest));
}

/** The skin between light and shadow. */
export const plainSkinOf = (face: Pixels): Rgb => levelsIn(face, BARE_SKIN, 0.5);

/** Makes whatever isn't skin clear, so that the light which falls on the skin can be spread over the rest. */
export function keepOnlySkin({ data, width, height }: Pixels, skin: Rgb): void {
  const [full, sum] = [brightness(...skin), skin[0] + skin[1] + skin[2] + 1];
  for (let pixel = 0, offset = 0; offset < data.length; pixel++, offset += 4) {
    const [red, green, blue] = [data[offset]!, data[offset + 1]!, data[offset + 2]!];
    const level = brightness(red, green, blue) / full;
    const all = red + green + blue + 1;
    const hueError = Math.hypot(red / all - skin[0] / sum, blue / all - skin[2] / sum);
    data[offset + 3]! *=
      smoothstep(0.25, 0.65, level) *
      (1 - smoothstep(1.5, 2.2, level)) *
      (1 - 0.9 * smoothstep(0.12, 0.3, hueError)) *
      bareness((pixel % width) / width, Math.floor(pixel / width) / height);
  }
}

/**
 * 0 where the person's own hair hangs into the face, by how bright the area is against skin. Beside the eyes a dark line
 * belongs to glasses, but a dark patch is hair.
 */
function hairlessness(x: number, y: number, patch: number): number {
  const aside = Math.abs(x - 0.5);
  if (aside < 0.17) return 1;
  const cheek = smoothstep(0.42, 0.52, y);
  const clearness = smoothstep(lerp(0.35, 0.6, cheek), lerp(0.7, 0.9, cheek), patch);
  const atTheSide = smoothstep(0.17, 0.25, aside - 0.03 * (1 - cheek));
  return lerp(1, clearness, atTheSide) * (1 - cheek * smoothstep(0.19, 0.29, aside));
}

/**
 * Turns a face to felt of a tone: plain skin becomes thin enough for the cloth to show, and only what makes the face
 * this person's stays on it. `light` is the photo's skin without any features, and `blurred` the photo without detail.
 */
export function turnToFelt({ data, width, height }: Pixels, light: Pixels, blurred: Pixels, tone: string): void {
  const felt = hexToRgb(tone);
  const ratio = [0, 0, 0];
  for (let pixel = 0, offset = 0; offset < data.length; pixel++, offset += 4) {
    if (data[offset + 3] === 0) continue;
    for (let channel = 0; channel < 3; channel++)
      ratio[channel] = data[offset + channel]! / Math.max(8, light.data[offset + channel]!);
    const level = Math.max(0.01, brightness(ratio[0]!, ratio[1]!, ratio[2]!));
    const [x, y] = [(pixel % width) / width, Math.floor(pixel / width) / height];

    // On cloth a shine would be a stain, but teeth and the whites of eyes have to stay white.
    const white = smoothstep(1.12, 1.5, level);
    const shade = level > 1 ? lerp(1, level, 0.3) : level;
    // A beard, lips and eyes have colors of their own; on skin they come from lamps.
    const colorfulness = 0.9 * Math.max(0.2, 1 - smoothstep(0.5, 0.85, level), 1 - bareness(x, y));
    let presence = Math.abs(1 - shade) + 0.6 * white;
    for (let channel = 0; channel < 3; channel++) {
      const tint = lerp(1, ratio[channel]! / level, colorfulness);
      presence = Math.max(presence, 0.8 * Math.abs(tint - 1));
      data[offset + channel] = lerp(
        felt[channel]! * shade * tint,
        CREAM[channel]! * Math.min(1, 0.55 + 0.25 * level),
        white,
      );
    }
    const patch = brightnessAt(blurred.data, offset) / Math.max(8, brightnessAt(light.data, offset));
    data[offset + 3]! *= lerp(0.5, 1, smoothstep(0.02, 0.2, presence)) * hairlessness(x, y, patch);
  }
}
