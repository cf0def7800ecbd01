/*
 * Turns a photo into a square PNG of the face, upright and soft at the edge, with its skin tone
 * and alignment. A picture of a distant person is first cut down to the head; the face is then
 * located, cut out and measured in what remains. Geometry and outline refer to the picture that
 * the locator was given, so the cut must use that same picture and not the photo it came from.
 */
import { measureSkinTone } from "../../../character/face/window/skin-tone";
import { vision } from "../../../photo/vision/window/vision";
import { pngDataUrl } from "../../../photo/window/data-url";
import { openPhoto } from "../../../photo/window/open-photo";
import { edgesOf, midpoint } from "../../../rig/plane";
import type { Point } from "../../../shell/geometry";
import { TAU } from "../../../shell/numbers";
import { createSurface, type Picture } from "../../../shell/window/surface";
import type { PhotoFace } from "../../face-source/window/face-sources";
import { distantHead, FACE_CROP_SIZE as SIDE } from "../face-geometry";
import { type LocatedFace, locateFace, passOver } from "../locate-face";

/** Pixels; enough for a face that takes up a quarter of its photo. */
export const FACE_PHOTO_MAX_SIDE = 2048;
/**
 * Grows with the crop; at a side of 512 it would be about 3.6 pixels.
 */
const FEATHER = 0.007 * SIDE;

function maskOf(outline: Point[] | null): OffscreenCanvas {
  const mask = createSurface(SIDE, SIDE);
  if (outline) {
    // The curve runs from the middle of one edge to the middle of the next, with the corner
    // between them as control point. Neighbouring pieces then share a tangent, so the contour has
    // no kinks.
    const start = midpoint(outline.at(-1)!, outline[0]!);
    mask.moveTo(start.x, start.y);
    for (const [corner, next] of edgesOf(outline)) {
      const end = midpoint(corner, next);
      mask.quadraticCurveTo(corner.x, corner.y, end.x, end.y);
    }
  } else {
    mask.ellipse(0.5 * SIDE, 0.505 * SIDE, 0.37 * SIDE, 0.455 * SIDE, 0, 0, TAU);
  }
  // Has to be set before the fill, as a canvas filter affects only what is drawn after it.
  mask.filter = `blur(${FEATHER}px)`;
  mask.fill();
  return mask.canvas;
}

/** With its eyes level and its edge feathered. */
export function cutFaceOut(photo: Picture, { geometry, outline }: LocatedFace): OffscreenCanvas {
  const face = createSurface(SIDE, SIDE);
  face.imageSmoothingQuality = "high";
  // The steps act on the photo in reverse: the middle of the face moves to the origin, is scaled
  // and turned back there, and then goes to the middle of the crop.
  face.translate(SIDE / 2, SIDE / 2);
  face.rotate(-geometry.rotation);
  face.scale(SIDE / geometry.size, SIDE / geometry.size);
  face.drawImage(photo, -geometry.centerX, -geometry.centerY);
  // The mask is already in pixels of the crop and must not be turned or scaled again.
  face.resetTransform();
  // Keeps the photo only as far as the mask is opaque, so the blurred rim of the mask becomes the
  // feathered edge.
  face.globalCompositeOperation = "destination-in";
  face.drawImage(maskOf(outline), 0, 0);
  return face.canvas;
}

/** In a photo of a whole person, the face models would take a shirt for a face. */
async function portraitIn(photo: Picture): Promise<Picture> {
  const head = distantHead(await vision.glimpsePose(photo).catch(passOver), photo);
  if (!head) return photo;
  const portrait = createSurface(head.width, head.height);
  portrait.drawImage(photo, -head.x, -head.y);
  return portrait.canvas;
}

export async function cropFace(photo: Picture): Promise<PhotoFace> {
  const portrait = await portraitIn(photo);
  const located = await locateFace(portrait, vision);
  const face = cutFaceOut(portrait, located);
  const { alignment } = located;
  // A crop from the middle may show anything, so no skin tone is read from it.
  const skinTone = alignment.source === "mediapipe-face" ? measureSkinTone(face) : null;
  return { dataUrl: await pngDataUrl(face), skinTone, alignment };
}

export const cropFaceFromPhoto = async (file: File) => cropFace(await openPhoto(file, FACE_PHOTO_MAX_SIDE));
