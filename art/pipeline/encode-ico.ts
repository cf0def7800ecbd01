import type { Canvas } from "@napi-rs/canvas";

const HEADER_BYTES = 6;
const ENTRY_BYTES = 16;

/** An icon file that holds each picture, of at most 256 pixels a side, as a PNG. */
export function encodeIco(pictures: readonly Canvas[]): Buffer {
  const directory = Buffer.alloc(HEADER_BYTES + ENTRY_BYTES * pictures.length);
  directory.writeUInt16LE(1, 2); // an icon, not a cursor
  directory.writeUInt16LE(pictures.length, 4);
  let offset = directory.length;
  const images = pictures.map((picture, index) => {
    const image = picture.encodeSync("png");
    const entry = directory.subarray(HEADER_BYTES + ENTRY_BYTES * index);
    entry.writeUInt8(picture.width === 256 ? 0 : picture.width, 0);
    entry.writeUInt8(picture.height === 256 ? 0 : picture.height, 1);
    entry.writeUInt16LE(1, 4); // color planes
    entry.writeUInt16LE(32, 6); // bits per pixel
    entry.writeUInt32LE(image.length, 8);
    entry.writeUInt32LE(offset, 12);
    offset += image.length;
    return image;
  });
  return Buffer.concat([directory, ...images]);
}
