/*
 * Draws simple portraits whose skin and lighting are known, sends them through skin measuring,
 * felt printing and mood sewing, and probes single pixels of what comes out. Features are drawn at
 * the places of PHOTO_SEAT, the same ones that the printing and sewing code works on, so a probe
 * at a cheek, an eye or the mouth hits what it is meant to hit. Bounds rather than exact colors
 * are checked wherever blurring or scaling blends pixels.
 */
import { expect, it } from "vitest";
import { hexToRgb, type Rgb, rgbToHex } from "../../../shell/color";
import { createSurface } from "../../../shell/window/surface";
import { FACE_BASE_TONES } from "../base-tones";
import { FACE_SIZE, PHOTO_SEAT } from "../face-seat";
import { sewMoodOnPhoto } from "./photo-mood";
import { printOnFelt } from "./photo-print";
import { alphaAt, colorAt } from "./pixels.fixture";
import { measureSkinTone } from "./skin-tone";

const { eyes, eyeY, mouth } = PHOTO_SEAT;
const CHEEKS = [0.33, 0.67];
const CHEEK_Y = 0.56;
const MOUTH = [mouth.x / FACE_SIZE, mouth.y / FACE_SIZE] as const;

/**
 * Light scales each channel by itself: "#dfad87" is 223, 173, 135, and under [1, 0.8, 0.5] it
 * becomes about 223, 138, 68.
 */
const underLamp = (color: string, lamp: Rgb) =>
  rgbToHex(hexToRgb(color).map((level, channel) => level * lamp[channel]!) as unknown as Rgb);

/** A face with black eyes and a grin, whose halves stand in the light of two lamps. */
function photograph(
  skin: string,
  lamps: [left: Rgb, right: Rgb] = [
    [1, 1, 1],
    [1, 1, 1],
  ],
) {
  const photo = createSurface(FACE_SIZE, FACE_SIZE);
  const daub = (color: string, x: number, y: number, radiusX: number, radiusY: number) => {
    // The gradient has the left lamp at place 0 and the right one at place 1, so the light changes
    // gradually across the face.
    const light = photo.createLinearGradient(100, 0, 412, 0);
    for (const [place, lamp] of lamps.entries()) light.addColorStop(place, underLamp(color, lamp));
    photo.fillStyle = light;
    photo.beginPath();
    // An end angle of 7 is more than a full turn, which closes the ellipse.
    photo.ellipse(x, y, radiusX, radiusY, 0, 0, 7);
    photo.fill();
  };
  daub(skin, 256, 270, 185, 215);
  for (const x of eyes) daub("#ffffff", x, eyeY, 34, 15);
  for (const x of eyes) daub("#101010", x, eyeY, 14, 14);
  daub("#ffffff", mouth.x, mouth.y, 60, 18);
  return photo.canvas;
}

it("knows a person's skin, in daylight and under a yellow lamp", () => {
  for (const { color } of FACE_BASE_TONES.human.slice(1, 9)) {
    // A tone that isn't in the list gives −1. The tried tones start at index 1, so even there a
    // miss is 2 places away and fails.
    const place = (tone: string) => FACE_BASE_TONES.human.findIndex((known) => known.color === tone);
    for (const lamp of [
      [1, 1, 1],
      [0.8, 0.7, 0.5],
    ] as const) {
      const found = place(measureSkinTone(photograph(color, [lamp, lamp])));
      expect(Math.abs(found - place(color))).toBeLessThan(2);
    }
  }
});

it("takes a photo's lamps off the skin, and lets the felt show through it but not through the features", () => {
  const photo = photograph("#dfad87", [
    [1, 0.8, 0.5],
    [0.6, 0.7, 0.9],
  ]);
  const print = printOnFelt(photo, "#dfad87");
  for (const cheek of CHEEKS) {
    const differences = colorAt(print, cheek, CHEEK_Y).map((level, channel) =>
      Math.abs(level - hexToRgb("#dfad87")[channel]!),
    );
    // The fourth difference is NaN, as a hex color has no alpha, and would spoil the maximum.
    expect(Math.max(...differences.slice(0, 3))).toBeLessThan(16);
    expect(alphaAt(print, cheek, CHEEK_Y)).toBeLessThan(170);
  }
  expect(alphaAt(print, eyes[0]! / FACE_SIZE, eyeY / FACE_SIZE)).toBeGreaterThan(240);
  expect(Math.min(...colorAt(print, ...MOUTH).slice(0, 3))).toBeGreaterThan(190);
  // No edge may show where the photo ends.
  expect([alphaAt(print, 0.5, 0.15), alphaAt(print, 0.13, 0.5), alphaAt(print, 0.5, 0.93)]).toEqual([0, 0, 0]);
});

it("doesn't grin while it weeps, and keeps the person's own smile where that fits", () => {
  const print = printOnFelt(photograph("#dfad87"), "#dfad87");
  // The grin reaches 60 to each side, so 52 to the left is still on its white, and well within the
  // hole that is made for another mouth.
  const cornerOfGrin = (mood: Parameters<typeof sewMoodOnPhoto>[1]) =>
    alphaAt(sewMoodOnPhoto(print, mood, "#dfad87", 1), (mouth.x - 52) / FACE_SIZE, MOUTH[1]);
  expect(cornerOfGrin({ mouth: "mouth-smile" })).toBeGreaterThan(230);
  expect(cornerOfGrin({ mouth: "mouth-sad", brows: "worried" })).toBe(0);
});
