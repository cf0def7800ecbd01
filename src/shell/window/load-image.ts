import type { Picture } from "./surface";

/** Loads and decodes a picture; anonymously, so that pictures of the asset scheme leave a canvas readable. */
export async function loadImage(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  image.crossOrigin = "anonymous";
  image.src = address;
  await image.decode();
  return image;
}

/**
 * Loads a picture that is going to be drawn on a canvas; `releasePicture` frees it. An image element would be decoded
 * once more when it is first drawn, on the page's own thread, and stay in the browser's cache afterwards.
 */
export async function loadPicture(address: string): Promise<Picture> {
  if (typeof createImageBitmap === "undefined") return loadImage(address);
  const response = await fetch(address);
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  return createImageBitmap(await response.blob());
}
