// A photo of a face as if it were printed on a doll's felt: in the light of the plush, without a seam.
import { isolated, oval } from "../../../felt/window/needlework";
import { readPixels } from "../../../rig/window/read-pixels";
import { rgbToHex } from "../../../shell/color";
import { smoothstep } from "../../../shell/numbers";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import { FACE_SIZE, PHOTO_SEAT } from "../face-seat";
import { keepOnlySkin, plainSkinOf, turnToFelt } from "../photo-skin";

const FACE = { width: FACE_SIZE, height: FACE_SIZE };
/** Pixels of the small copy on which skin and light are measured. */
const COARSE = { width: 64, height: 64 };

/** Dolls have large eyes. */
const EYE_GROWTH = 0.3;
const EYE_REACH = { x: 84, y: 74 };
const GROWING_STEPS = 12;

function enlargeEyes(context: Context2D, face: Picture): void {
  const { eyes, eyeY } = PHOTO_SEAT;
  for (const x of eyes) {
    for (let step = 1; step <= GROWING_STEPS; step++) {
      const inwards = step / GROWING_STEPS;
      const zoom = 1 + EYE_GROWTH * smoothstep(0, 1, inwards);
      isolated(context, () => {
        context.clip(oval(x, eyeY, EYE_REACH.x * (1.05 - inwards), EYE_REACH.y * (1.05 - inwards)));
        context.transform(zoom, 0, 0, zoom, x * (1 - zoom), eyeY * (1 - zoom));
        context.drawImage(face, 0, 0, FACE_SIZE, FACE_SIZE);
      });
    }
  }
}

function flood(context: Context2D, style: string | CanvasGradient): void {
  context.fillStyle = style;
  context.fillRect(0, 0, COARSE.width, COARSE.height);
}

/** The face's skin without any features, under the light of the photo. */
function lightOn(coarse: Picture): OffscreenCanvas {
  const pixels = readPixels(coarse, COARSE);
  const skin = plainSkinOf(pixels);
  keepOnlySkin(pixels, skin);
  const bare = createSurface(COARSE.width, COARSE.height);
  bare.putImageData(new ImageData(pixels.data, COARSE.width, COARSE.height), 0, 0);

  const light = createSurface(COARSE.width, COARSE.height);
  flood(light, rgbToHex(skin));
  // Where there is no skin near, that from further away shines through.
  for (const reach of [8, 3]) {
    light.filter = `blur(${reach}px)`;
    light.drawImage(bare.canvas, 0, 0);
  }
  return light.canvas;
}

/** Each stop is a place from 0 to 1 and an alpha. */
function fadeAlong(context: Context2D, endX: number, endY: number, stops: [number, number][]): void {
  const fading = context.createLinearGradient(0, 0, endX, endY);
  for (const [place, alpha] of stops) fading.addColorStop(place, `rgba(0, 0, 0, ${alpha})`);
  flood(context, fading);
}

/** Above the brows, at the temples and on the chin the doll's own felt goes on. */
function maskOf(coarse: Picture): OffscreenCanvas {
  const mask = createSurface(COARSE.width, COARSE.height);
  fadeAlong(mask, 0, COARSE.height, [
    [0.2, 0],
    [0.3, 1],
    [0.82, 1],
    [0.92, 0],
  ]);
  mask.globalCompositeOperation = "destination-in";
  fadeAlong(mask, COARSE.width, 0, [
    [0.12, 0],
    [0.25, 1],
    [0.75, 1],
    [0.88, 0],
  ]);
  // Repeated, a blurred edge fades inwards only.
  mask.filter = "blur(1.75px)";
  for (let time = 0; time < 3; time++) mask.drawImage(coarse, 0, 0);
  return mask.canvas;
}

/** `tone` is that of the felt under the face. */
export function printOnFelt(face: Picture, tone: string): OffscreenCanvas {
  const coarse = createSurface(COARSE.width, COARSE.height);
  coarse.imageSmoothingQuality = "high";
  coarse.drawImage(face, 0, 0, COARSE.width, COARSE.height);

  const print = createSurface(FACE_SIZE, FACE_SIZE, { willReadFrequently: true });
  print.imageSmoothingQuality = "high";
  print.drawImage(face, 0, 0, FACE_SIZE, FACE_SIZE);
  enlargeEyes(print, face);
  print.globalCompositeOperation = "destination-in";
  print.drawImage(maskOf(coarse.canvas), 0, 0, FACE_SIZE, FACE_SIZE);
  const pixels = print.getImageData(0, 0, FACE_SIZE, FACE_SIZE);
  turnToFelt(pixels, readPixels(lightOn(coarse.canvas), FACE), readPixels(coarse.canvas, FACE), tone);
  print.putImageData(pixels, 0, 0);
  return print.canvas;
}
