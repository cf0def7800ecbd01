// What is done to the pixels of cloud pictures. It takes up to a second each, so it runs in a thread: see `picture-thread.ts`.
import { alphaContentBounds, type PixelBuffer } from "../../../character/photo/background-pixels";
import type { Size } from "../../../shell/geometry";
import { isRecord } from "../../../shell/records";
import { detectFlatBackground, removeFlatBackground } from "../flat-background";
import { CANVASES, GENERATED_IMAGE_MAX_BYTES } from "../generation-body";
import { drawHumanPoseReference, mirrored, normalizeGuideGreen } from "../pose-reference";
import { QwenImageProviderError } from "../provider-error";
import { buildRepairGuide, buildRepairMask, compositeRepair, maskPicture } from "../repair-mask";
import type { RepairTarget } from "../repair-target";
import { decodePng, encodePngRgb, encodePngRgba } from "./png-codec";

const SMALLEST_REPAIR_SIDE = 64;

export interface CutPicture extends Size {
  png: Buffer;
  /** The background was flat, and has been made transparent. */
  isCutOut: boolean;
  /** Where something can be seen, in fractions of the picture. */
  contentBounds: ReturnType<typeof alphaContentBounds>;
}

async function asCutPicture(image: PixelBuffer, isCutOut: boolean): Promise<CutPicture> {
  const png = await encodePngRgba(image);
  if (png.length > GENERATED_IMAGE_MAX_BYTES) throw new QwenImageProviderError("qwen-generated-image-too-large");
  const { width, height } = image;
  return { png, width, height, isCutOut, contentBounds: alphaContentBounds(image) };
}

async function readRepair(source: Buffer, target: RepairTarget) {
  const image = await decodePng(source);
  if (Math.min(image.width, image.height) < SMALLEST_REPAIR_SIDE)
    throw new QwenImageProviderError("qwen-repair-canvas-invalid");
  const { width, height } = CANVASES.portrait;
  // The service paints on this canvas only, and a limb from another one would not fit.
  if (image.width !== width || image.height !== height) throw new QwenImageProviderError("qwen-repair-canvas-mismatch");
  const mask = buildRepairMask(image, target);
  if (!mask.some(Boolean)) throw new QwenImageProviderError("qwen-repair-mask-invalid");
  return { image, mask };
}

export const pictureWork = {
  /** A picture on an uneven background stays as it came, unless it is to be cut out all the same. */
  async cutOut(png: Buffer, whenUneven: "keep" | "cut"): Promise<CutPicture> {
    const image = await decodePng(png);
    const isCutOut = whenUneven === "cut" || detectFlatBackground(image);
    if (isCutOut) removeFlatBackground(image);
    return asCutPicture(image, isCutOut);
  },

  async personReference(): Promise<Buffer> {
    return encodePngRgb(drawHumanPoseReference());
  },

  async animalReference(guide: Buffer, isMirrored: boolean): Promise<Buffer> {
    const image = await decodePng(guide);
    normalizeGuideGreen(image);
    return encodePngRgba(isMirrored ? mirrored(image) : image);
  },

  /** The mask and the guide that go to the service beside the source. */
  async repairGuides(source: Buffer, target: RepairTarget): Promise<Buffer[]> {
    const { image, mask } = await readRepair(source, target);
    return Promise.all([maskPicture(image, mask), buildRepairGuide(image, mask, target)].map(encodePngRgba));
  },

  async takeRepair(source: Buffer, repaired: Buffer, target: RepairTarget): Promise<CutPicture> {
    const { image, mask } = await readRepair(source, target);
    const repainted = await decodePng(repaired);
    if (repainted.width !== image.width || repainted.height !== image.height)
      throw new QwenImageProviderError("qwen-repair-canvas-mismatch");
    if (!detectFlatBackground(repainted)) throw new QwenImageProviderError("qwen-standard-pose-background-invalid");
    removeFlatBackground(repainted);
    compositeRepair(image, repainted, mask);
    return asCutPicture(image, true);
  },

  pixels: (png: Buffer): Promise<PixelBuffer> => decodePng(png),
};

/** Bytes arrive in a thread, and from it, as plain arrays. */
export function withBuffers(value: unknown): unknown {
  if (value instanceof Uint8Array) return Buffer.from(value.buffer, value.byteOffset, value.length);
  if (Array.isArray(value)) return value.map(withBuffers);
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, withBuffers(member)]));
}

export type PictureWork = typeof pictureWork;
