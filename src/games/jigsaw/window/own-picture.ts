/*
 * Turns a file from the user into a WebP picture of the board's size, or names the reason for a
 * refusal. The file is checked before decoding and its pixel size after it, and only then is it
 * drawn and encoded.
 */
import { checkImageFile } from "../../../photo/image-file";
import type { imageRefusalTexts } from "../../../photo/image-file-texts";
import type { Size } from "../../../shell/geometry";
import { checkImageSize } from "../../../shell/image-size";
import { createSurface } from "../../../shell/window/surface";
import { JIGSAW_PICTURE_SIZE } from "../jigsaw-art";

export type PictureRefusal = keyof typeof imageRefusalTexts;

/** Whole and unstretched, over a blurred copy of itself that fills the rest. */
function letterboxed(picture: ImageBitmap): Promise<Blob> {
  const { width, height } = JIGSAW_PICTURE_SIZE;
  const context = createSurface(width, height, { alpha: false });
  // Math.max covers the surface, Math.min fits inside it. For a 600 × 600 picture on 1200 × 800
  // the scales are 2 and 1.33: the first drawing overflows at 1200 × 1200, the second is whole at
  // 800 × 800.
  const drawCentered = (choose: typeof Math.min) => {
    const scale = choose(width / picture.width, height / picture.height);
    const [drawnWidth, drawnHeight] = [picture.width * scale, picture.height * scale];
    context.drawImage(picture, (width - drawnWidth) / 2, (height - drawnHeight) / 2, drawnWidth, drawnHeight);
  };
  context.fillStyle = "#f4e5cf";
  context.fillRect(0, 0, width, height);
  Object.assign(context, { globalAlpha: 0.34, filter: "blur(30px) saturate(0.86)", imageSmoothingQuality: "high" });
  drawCentered(Math.max);
  // Undoes the backdrop's settings, or the sharp copy would be faint and blurred too.
  Object.assign(context, { globalAlpha: 1, filter: "none" });
  drawCentered(Math.min);
  return context.canvas.convertToBlob({ type: "image/webp", quality: 0.92 });
}

/** Returns the user's picture in the board's proportions, with its own size; the caller revokes the address. */
export async function prepareUploadedPicture(file: File): Promise<(Size & { url: string }) | PictureRefusal> {
  const refusal = checkImageFile(file);
  if (refusal) return refusal;
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return "undecodable";
  try {
    const { width, height } = picture;
    // The await has to stay inside the try: it turns a failed encoding into a refusal and keeps
    // the bitmap open until it is drawn.
    return checkImageSize(picture) ?? { url: URL.createObjectURL(await letterboxed(picture)), width, height };
  } catch {
    return "undecodable";
  } finally {
    picture.close();
  }
}
