export const MAX_PHOTO_FILE_BYTES = 20 * 1024 * 1024;
export const PHOTO_FILE_TYPES = ["image/png", "image/jpeg", "image/webp"];

export type ImageFileRefusal = "type" | "empty" | "size";

/** Returns why a picked file can't be a photo, or null. A file without a type is judged by its name. */
export function checkImageFile({
  name,
  type,
  size,
}: {
  name: string;
  type: string;
  size: number;
}): ImageFileRefusal | null {
  if (!(type ? PHOTO_FILE_TYPES.includes(type) : /\.(jpe?g|png|webp)$/i.test(name))) return "type";
  if (!Number.isFinite(size) || size < 1) return "empty";
  return size > MAX_PHOTO_FILE_BYTES ? "size" : null;
}
