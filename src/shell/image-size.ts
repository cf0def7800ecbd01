import type { Size } from "./geometry";

const MIN_SIDE = 64;

/** Returns why a picture would take too much memory once it is decoded, or null. */
export function checkDecodedSize({ width, height }: Size): "tooWide" | "tooManyPixels" | null {
  if (Math.max(width, height) > 8192) return "tooWide";
  return width * height > 32_000_000 ? "tooManyPixels" : null;
}

/** Returns why a decoded picture can't be used, or null. */
export function checkImageSize(size: Size): "tooSmall" | ReturnType<typeof checkDecodedSize> {
  return Math.min(size.width, size.height) < MIN_SIDE ? "tooSmall" : checkDecodedSize(size);
}

export const PNG_HEADER_BYTES = 24;

/** What the header of a PNG says; null for anything else. */
export function sizeOfPng(header: Uint8Array): Size | null {
  const view = new DataView(header.buffer, header.byteOffset, header.byteLength);
  if (header.length < PNG_HEADER_BYTES || view.getUint32(0) !== 0x89504e47 || view.getUint32(4) !== 0x0d0a1a0a)
    return null;
  return { width: view.getUint32(16), height: view.getUint32(20) };
}
