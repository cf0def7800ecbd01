/*
 * Writes a PNG with a palette of at most 256 colors from an indexed picture. The pixel rows are
 * packed and compressed, then wrapped with the header, colors and alphas into chunks, in the order
 * that the format requires.
 */
import { crc32, deflateSync } from "node:zlib";
import type { IndexedPicture } from "./quantise";

const SIGNATURE = Buffer.from("89504e470d0a1a0a", "hex");
const BIT_DEPTH = 8;
const INDEXED_COLOR = 3;

function uint32(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

function chunk(type: string, ...data: Uint8Array[]): Buffer {
  const body = Buffer.concat([Buffer.from(type, "latin1"), ...data]);
  // The length counts the data alone, while the checksum covers type and data: the 13 bytes of
  // IHDR make a body of 17, and 17 - 4 gives 13 again.
  return Buffer.concat([uint32(body.length - type.length), body, uint32(crc32(body))]);
}

export function encodePalettePng({ width, height, palette, indices }: IndexedPicture): Buffer {
  // Each row begins with its filter, here 0: differences between palette indices mean nothing.
  const rows = new Uint8Array((width + 1) * height);
  // For a picture 3 wide, each row takes 4 bytes, so the second row's pixels start at 1 * 4 + 1 =
  // 5.
  for (let y = 0; y < height; y++) rows.set(indices.subarray(y * width, (y + 1) * width), y * (width + 1) + 1);
  return Buffer.concat([
    SIGNATURE,
    chunk("IHDR", uint32(width), uint32(height), Uint8Array.of(BIT_DEPTH, INDEXED_COLOR, 0, 0, 0)),
    chunk("PLTE", Uint8Array.from(palette.flatMap((color) => color.slice(0, 3)))),
    chunk("tRNS", Uint8Array.from(palette.map((color) => color[3]))),
    chunk("IDAT", deflateSync(rows, { level: 9, memLevel: 9 })),
    chunk("IEND"),
  ]);
}
