// A still picture of a look, dressed by the same code as the moving one but from small copies of its pictures.
import type { TemplateFaceRender } from "../../../character/face/template-face-render";
import type { TemplateFaceLayers } from "../../../character/face/window/template-face-layers";
import type { Size } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import { type Context2D, createSurface, type Picture, releasePicture } from "../../../shell/window/surface";
import { faceBoxIn } from "../../canvas/face-box";
import type { CharacterLook } from "../../canvas/window/character-look";
import { withoutMasked } from "../../figure/window/body-pictures";
import { HeadStack } from "../../figure/window/head-stack";
import { loadFaceLayers } from "../../figure/window/load-face-layers";
import { AsyncLruCache } from "../../recolor/async-lru-cache";
import { isRecolorActive, type OptionalRecolor, recolorCacheKey } from "../../recolor/recolor-plan";
import { recolorImage } from "../../recolor/window/template-images";
import { HEAD_BOX } from "../../wear/head-space";
import { preloadMaterial } from "../../wear/window/atlas-material";
import type { Framing } from "../framing";

/**
 * In pixels. A picture of 800 by 1120 is kept as 400 by 560, while one that is no higher than this
 * stays as it was loaded.
 */
const COPY_HEIGHT = 560;

/** The share of the height that a free-standing character fills. */
export const STANDING_SHARE = 0.86;

/**
 * A recolored copy and the plain copy that it was made from take up an entry each.
 */
const copies = new AsyncLruCache<Picture>(48);
const faces = new AsyncLruCache<TemplateFaceLayers>(4);

/**
 * The loaded picture may be released only after it has been drawn into the copy. When it is small
 * enough it is itself the result, so it must not be released.
 */
async function shrink(address: string): Promise<Picture> {
  const picture = await loadPicture(address);
  if (picture.height <= COPY_HEIGHT) return picture;
  const copy = createSurface((picture.width * COPY_HEIGHT) / picture.height, COPY_HEIGHT);
  copy.imageSmoothingQuality = "high";
  copy.drawImage(picture, 0, 0, copy.canvas.width, copy.canvas.height);
  releasePicture(picture);
  return copy.canvas;
}

/**
 * Recolors the small copy instead of the full picture, which leaves fewer pixels to work on and
 * lets several recolors share one plain copy. The inner call passes no recolor, so the recursion
 * ends after one step.
 */
function smallCopy(address: string, recolor?: OptionalRecolor): Promise<Picture> {
  return copies.getOrCreate(recolorCacheKey(address, recolor), async () =>
    isRecolorActive(recolor) ? recolorImage(await smallCopy(address), recolor) : shrink(address),
  );
}

/**
 * The materials are emptied before loading and therefore missing from the key. Any other field
 * that makes a difference to the layers has to be in it, or two faces would share an entry.
 */
const layersOf = (face: TemplateFaceRender) =>
  faces.getOrCreate(JSON.stringify([face.sewn, face.printed, face.fit, face.slot]) + face.imageSrc, () =>
    loadFaceLayers({ ...face, materials: [] }),
  );

/**
 * Sets the transform so that the caller can go on drawing in the pixels of the body picture.
 */
function frame(context: Context2D, framing: Framing, face: TemplateFaceRender, picture: Size): void {
  const { width, height } = context.canvas;
  const box = faceBoxIn({ x: 0, y: 0, width: picture.width, height: picture.height }, face.slot);
  context.translate(width / 2, height / 2);
  if (typeof framing === "string") {
    const share = framing === "standing" ? STANDING_SHARE : 1;
    // The picture may be up to 1.3 times as wide as the canvas, with its sides cut off. For
    // "figure", 800 by 560 on a canvas of 400 by 400 gets min(0.71, 0.65) = 0.65, so it is 520
    // wide and loses 60 on either side.
    const scale = share * Math.min(height / picture.height, (1.3 * width) / picture.width);
    context.transform(scale, 0, 0, scale, (-scale * picture.width) / 2, (-scale * picture.height) / 2);
    return;
  }
  // Picture pixels to one head unit. With a unit of 0.5, a framing whose y is -22 puts the point
  // 11 pixels above the center of the face in the middle of the canvas.
  const unit = box.width / HEAD_BOX.width;
  const scale = Math.min(width, height) / (framing.side * unit);
  context.scale(scale, scale);
  context.translate(-box.centerX - framing.x * unit, -box.centerY - framing.y * unit);
}

/** Loads what the portrait of a template's look needs, and returns what paints it over the whole of a canvas. */
export async function preparePortrait(look: CharacterLook, framing: Framing): Promise<(context: Context2D) => void> {
  const { templateRecolor: recolor, templateHairstyle: hairstyle, templateHeadMaskImageSrc: maskSrc } = look;
  const templateFace = look.templateFace!;
  // A hairstyle brings a head mask and replaces the template's own foreground, so at most one of
  // the two is loaded. The last entry's result is not used, but it has to be awaited, since the
  // painter below runs without waiting for anything.
  const [picture, face, headMask, foreground] = await Promise.all([
    smallCopy(look.imageSrc, recolor),
    layersOf(templateFace),
    hairstyle && maskSrc ? smallCopy(maskSrc) : null,
    !hairstyle && templateFace.foregroundImageSrc ? smallCopy(templateFace.foregroundImageSrc, recolor) : null,
    hairstyle && preloadMaterial(hairstyle.material),
  ]);

  return (context) => {
    const size = { width: picture.width, height: picture.height };
    const { centerX, centerY } = templateFace.slot;
    const head = new HeadStack(
      { context, mood: null, state: "idle", character: { look, face, body: { isHeadless: headMask !== null } } },
      { head: [1, 0, 0, 1, centerX * size.width, centerY * size.height], size, opacity: 1 },
    );
    // Resetting clears the last painting and its transform, so the painter can run again on the
    // same canvas. It also restores the default smoothing, which is why the quality is set
    // afterwards.
    context.reset();
    context.imageSmoothingQuality = "high";
    frame(context, framing, templateFace, size);
    // The order of these calls is the depth: what is drawn later covers what came before.
    head.drawHairstyle();
    context.drawImage(withoutMasked(picture, headMask), 0, 0);
    head.drawFace();
    if (foreground && head.needsForeground) context.drawImage(foreground, 0, 0, size.width, size.height);
    head.drawOuterAccessory();
  };
}
