/*
 * Checks the codec against PNG files assembled by hand. A helper builds a tiny valid file whose
 * size, format fields and row bytes a test can override, so a refusal case can spoil just one
 * thing. Decoded pixels are compared with literal values or with what the canvas library reads
 * from the same bytes, and refusals are matched by error code.
 */
import { deflateSync } from "node:zlib";
import { createCanvas, loadImage } from "@napi-rs/canvas";
import { expect, it } from "vitest";
import { decodePng, encodePngRgb, encodePngRgba, pngChunk } from "./png-codec";

const SIGNATURE = Buffer.from("89504e470d0a1a0a", "hex");

/**
 * By default one gray pixel: filter type 0, then the sample 7. Only the two low bytes of each side
 * are written, so sides must stay below 65536.
 */
function png({ width = 1, height = 1, depth = 8, colorType = 0, interlacing = 0, rows = Buffer.of(0, 7) }) {
  const header = Buffer.of(
    0,
    0,
    width >> 8,
    width & 255,
    0,
    0,
    height >> 8,
    height & 255,
    depth,
    colorType,
    0,
    0,
    interlacing,
  );
  const data = deflateSync(rows);
  // The compressed data is split after three bytes, so a decoder has to join the IDAT chunks
  // before inflating.
  const chunks = [pngChunk("IHDR", header), pngChunk("IDAT", data.subarray(0, 3)), pngChunk("IDAT", data.subarray(3))];
  return Buffer.concat([SIGNATURE, ...chunks, pngChunk("IEND", Buffer.alloc(0))]);
}

/**
 * Suits opaque pictures only: a canvas keeps colours multiplied by alpha, so translucent ones may
 * come back rounded.
 */
async function readByCanvas(bytes: Buffer): Promise<number[]> {
  const image = await loadImage(bytes);
  const pen = createCanvas(image.width, image.height).getContext("2d");
  pen.drawImage(image, 0, 0);
  return [...pen.getImageData(0, 0, image.width, image.height).data];
}

it.each([
  ["gray", 0, 1],
  ["RGB", 2, 3],
])("undoes all five filters of a %s picture as another reader does", async (_name, colorType, channels) => {
  // Twenty rows take filter types 0 to 4 in turn, four rows each. Samples above 255 wrap, as 257
  // to 1, which tests the byte arithmetic too.
  const stride = 40 * channels + 1;
  // Small steps make ties among Paeth's distances.
  const rows = Buffer.alloc(stride * 20).map((_, at) =>
    at % stride === 0 ? (at / stride) % 5 : ((at * at) % 7) + 253,
  );
  const bytes = png({ width: 40, height: 20, colorType, rows: Buffer.from(rows) });
  expect([...(await decodePng(bytes)).pixels]).toEqual(await readByCanvas(bytes));
});

it("keeps the alpha of a gray picture", async () => {
  expect([...(await decodePng(png({ colorType: 4, rows: Buffer.of(0, 7, 99) }))).pixels]).toEqual([7, 7, 7, 99]);
});

it("writes what it and another reader read back", async () => {
  const image = { width: 1, height: 2, pixels: Uint8Array.of(1, 2, 3, 4, 5, 6, 7, 8) };
  expect(await decodePng(await encodePngRgba(image))).toEqual(image);
  expect(await readByCanvas(await encodePngRgb(image))).toEqual([1, 2, 3, 255, 5, 6, 7, 255]);
});

// The bare signature leaves the header zeroed, so its width of 0 is refused. 4097 × 2048 is 2048
// pixels over the limit.
it.each([
  ["qwen-invalid-png", Buffer.from("GIF89a")],
  ["qwen-invalid-png-chunk", png({}).subarray(0, 30)],
  ["qwen-invalid-png-header", Buffer.concat([SIGNATURE, pngChunk("IHDR", Buffer.alloc(12))])],
  ["qwen-unsupported-png-format", SIGNATURE],
  ["qwen-unsupported-png-format", png({ colorType: 3 })],
  ["qwen-unsupported-png-format", png({ depth: 16 })],
  ["qwen-unsupported-png-format", png({ interlacing: 1 })],
  ["qwen-unsupported-png-format", png({ width: 4097, height: 2048 })],
  ["qwen-invalid-png-data", png({ width: 2 })],
  ["qwen-invalid-png-data", png({ rows: Buffer.alloc(1 << 24) })],
  ["qwen-unsupported-png-filter", png({ rows: Buffer.of(5, 7) })],
])("refuses with %s (%#)", async (code, bytes) => {
  await expect(decodePng(bytes)).rejects.toMatchObject({ code });
});
