// PNG without a library: 8 bits a channel, no palette, no interlacing. zlib works off the main thread.
import { promisify } from "node:util";
import { crc32, deflate, inflate } from "node:zlib";
import type { PixelBuffer } from "../../../character/photo/background-pixels";
import { QwenImageProviderError } from "../provider-error";

const SIGNATURE = Buffer.of(137, 80, 78, 71, 13, 10, 26, 10);
const HEADER_LENGTH = 13;
/** Length, type and checksum. */
const CHUNK_FRAME = 12;
/**
 * Decoded to four bytes a pixel, this is at most 32 MiB.
 */
const MAX_PIXELS = 8 * 1024 * 1024;

const COLOR_TYPES = { gray: 0, rgb: 2, grayAlpha: 4, rgba: 6 } as const;
/**
 * A colour type that is absent here, such as 3, yields undefined, which `decodePng` refuses.
 */
const CHANNELS_OF: Partial<Record<number, number>> = {
  [COLOR_TYPES.gray]: 1,
  [COLOR_TYPES.grayAlpha]: 2,
  [COLOR_TYPES.rgb]: 3,
  [COLOR_TYPES.rgba]: 4,
};

export const hasPngSignature = (bytes: Buffer) => SIGNATURE.equals(bytes.subarray(0, SIGNATURE.length));

/**
 * Collects views into `bytes`, not copies. The header starts as zeros, so a file without IHDR ends
 * up with width 0 and is refused by `decodePng`. A missing IEND is tolerated: the loop also stops
 * when fewer than 12 bytes remain.
 */
function readChunks(bytes: Buffer): { header: Buffer; data: Buffer[] } {
  let header: Buffer = Buffer.alloc(HEADER_LENGTH);
  const data: Buffer[] = [];
  for (let at = SIGNATURE.length; at + CHUNK_FRAME <= bytes.length; ) {
    // The stored length counts the content alone. An IHDR at 8 with length 13 ends at 33, and its
    // content is bytes 16 to 28. As the length is unsigned, `at` always moves forward.
    const end = at + CHUNK_FRAME + bytes.readUInt32BE(at);
    if (end > bytes.length) throw new QwenImageProviderError("qwen-invalid-png-chunk");
    const type = bytes.toString("latin1", at + 4, at + 8);
    const content = bytes.subarray(at + 8, end - 4);
    if (type === "IEND") break;
    if (type === "IDAT") data.push(content);
    if (type === "IHDR") header = content;
    if (header.length !== HEADER_LENGTH) throw new QwenImageProviderError("qwen-invalid-png-header");
    at = end;
  }
  return { header, data };
}

/**
 * The estimate is left + above - corner, and each distance is measured from it, which is why
 * `fromLeft` compares the other two. With left 10, above 20 and corner 12 the estimate is 18, the
 * distances are 8, 2 and 6, and above wins. Ties must go to left first, then above, or the rows
 * decode wrongly.
 */
function paeth(left: number, above: number, corner: number): number {
  const fromLeft = Math.abs(above - corner);
  const fromAbove = Math.abs(left - corner);
  const fromCorner = Math.abs(left + above - 2 * corner);
  if (fromLeft <= fromAbove && fromLeft <= fromCorner) return left;
  return fromAbove <= fromCorner ? above : corner;
}

/** By filter type. */
const PREDICTORS: readonly (typeof paeth)[] = [
  () => 0,
  (left) => left,
  (_, above) => above,
  (left, above) => (left + above) >> 1,
  paeth,
];

/**
 * Works in place from left to right, since predictions need bytes that are already restored.
 * `previous` must therefore be the restored row above, not the filtered one.
 */
function unfilter(filter: number, row: Uint8Array, previous: Uint8Array, channels: number): void {
  const predict = PREDICTORS[filter];
  if (!predict) throw new QwenImageProviderError("qwen-unsupported-png-filter");
  for (let at = 0; at < row.length; at++) {
    // The left neighbour is the same channel of the pixel before, so it lies `channels` bytes
    // back. For the first pixel, left and corner count as 0.
    const before = at - channels;
    // Storing into a byte array keeps the sum modulo 256, as the format requires: 250 + 10 becomes
    // 4.
    row[at] =
      row[at]! + (before < 0 ? predict(0, previous[at]!, 0) : predict(row[before]!, previous[at]!, previous[before]!));
  }
}

function expandToRgba(row: Uint8Array, channels: number, pixels: Uint8Array): void {
  // A step of 0 makes gray fill red, green and blue from one sample.
  const colorStep = channels > 2 ? 1 : 0;
  for (let from = 0, to = 0; from < row.length; from += channels, to += 4) {
    pixels[to] = row[from]!;
    pixels[to + 1] = row[from + colorStep]!;
    pixels[to + 2] = row[from + 2 * colorStep]!;
    // Even channel counts end in alpha: gray with alpha 7, 99 becomes 7, 7, 7, 99. The others
    // become opaque.
    pixels[to + 3] = channels % 2 === 0 ? row[from + channels - 1]! : 255;
  }
}

/** Checksums are not verified. */
export async function decodePng(bytes: Buffer): Promise<PixelBuffer> {
  if (!hasPngSignature(bytes)) throw new QwenImageProviderError("qwen-invalid-png");
  const { header, data } = readChunks(bytes);
  const [width, height] = [header.readUInt32BE(0), header.readUInt32BE(4)];
  const [depth, colorType, , , interlacing] = header.subarray(8);
  const channels = CHANNELS_OF[colorType!];
  const fits = width > 0 && height > 0 && width * height <= MAX_PIXELS;
  // This must precede inflating, because the output limit below is computed from these header
  // fields.
  if (!fits || depth !== 8 || !channels || interlacing !== 0 || data.length === 0) {
    throw new QwenImageProviderError("qwen-unsupported-png-format");
  }

  const stride = width * channels + 1;
  // The limit stops data that would unpack to more than the header promises. That failure and
  // corrupt data both become null, and so share one refusal with data that is too short.
  const rows = await promisify(inflate)(Buffer.concat(data), {
    maxOutputLength: height * stride,
    chunkSize: 1 << 20,
  }).catch(() => null);
  if (rows?.length !== height * stride) throw new QwenImageProviderError("qwen-invalid-png-data");

  const pixels = new Uint8Array(width * height * 4);
  // The first row has no row above it, so zeros stand in.
  let previous: Uint8Array = Buffer.alloc(stride - 1);
  for (let y = 0; y < height; y++) {
    // A view into `rows`, so unfiltering changes it there and it can serve as `previous` without a
    // copy.
    const row = rows.subarray(y * stride + 1, (y + 1) * stride);
    unfilter(rows[y * stride]!, row, previous, channels);
    expandToRgba(row, channels, pixels.subarray(y * width * 4));
    previous = row;
  }
  return { width, height, pixels };
}

export function pngChunk(type: string, content: Buffer): Buffer {
  const chunk = Buffer.alloc(content.length + CHUNK_FRAME);
  chunk.writeUInt32BE(content.length);
  chunk.write(type, 4, "latin1");
  content.copy(chunk, 8);
  // The checksum covers type and content, but not the length.
  chunk.writeUInt32BE(crc32(chunk.subarray(4, -4)), chunk.length - 4);
  return chunk;
}

/**
 * Expects four bytes a pixel and writes the first `channels` of them. `colorType` has to match
 * that count.
 */
async function encodePng({ width, height, pixels }: PixelBuffer, colorType: number, channels: number): Promise<Buffer> {
  const header = Buffer.alloc(HEADER_LENGTH);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // The last three header bytes stay 0, so the picture is not interlaced.
  header.set([8, colorType], 8);
  const rows = Buffer.alloc(height * (width * channels + 1));
  for (let pixel = 0, at = 0; pixel < width * height; pixel++) {
    // Each row begins with its filter type, which stays 0.
    if (pixel % width === 0) at++;
    for (let channel = 0; channel < channels; channel++) rows[at++] = pixels[pixel * 4 + channel]!;
  }
  const data = await promisify(deflate)(rows, { level: 9 });
  return Buffer.concat([
    SIGNATURE,
    pngChunk("IHDR", header),
    pngChunk("IDAT", data),
    pngChunk("IEND", Buffer.alloc(0)),
  ]);
}

export const encodePngRgba = (image: PixelBuffer) => encodePng(image, COLOR_TYPES.rgba, 4);

/** Drops the alpha. */
export const encodePngRgb = (image: PixelBuffer) => encodePng(image, COLOR_TYPES.rgb, 3);
