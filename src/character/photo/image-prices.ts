/*
 * Holds the price per picture for each model and region and works out estimates from it. The model
 * and region types derive from the table and lists here, so a price can't be asked for an unknown
 * pair. A pack's estimate runs through the general one and shares its check and rounding.
 */
import { PHOTO_ACTION_PACK_ACTIONS } from "./photo-actions";

export const IMAGE_REGIONS = ["beijing", "singapore"] as const;
export type ImageRegion = (typeof IMAGE_REGIONS)[number];

/** US dollars for one generated picture. */
const IMAGE_PRICES = {
  "qwen-image-2.0": { beijing: 0.028671, singapore: 0.035 },
  "qwen-image-2.0-pro": { beijing: 0.071676, singapore: 0.075 },
  "qwen-image-edit-max": { beijing: 0.071677, singapore: 0.075 },
  "qwen-image-edit-max-2026-01-16": { beijing: 0.071677, singapore: 0.075 },
  "wan2.6-image": { beijing: 0.028671, singapore: 0.03 },
} satisfies Record<string, Record<ImageRegion, number>>;

export type StandardPoseModel = keyof typeof IMAGE_PRICES;
export const STANDARD_POSE_MODELS = Object.keys(IMAGE_PRICES) as readonly StandardPoseModel[];

export const PHOTO_IMAGE_MODELS = ["qwen-image-2.0", "qwen-image-2.0-pro"] as const;

/** The model that repairs limbs and draws action key poses, and where it runs. */
export interface PhotoModelChoice {
  /**
   * Narrower than `StandardPoseModel`: only two of the priced models qualify.
   */
  model: (typeof PHOTO_IMAGE_MODELS)[number];
  region: ImageRegion;
}

export function standardPoseImagePrice(model: StandardPoseModel, region: ImageRegion): number {
  return IMAGE_PRICES[model][region];
}

/** US dollars, to six decimals. */
export function estimatePhotoImageCost({
  model,
  region,
  imageCount,
}: PhotoModelChoice & { imageCount: number }): number {
  // Also turns away NaN and infinity. Zero passes and costs 0.
  if (!Number.isInteger(imageCount) || imageCount < 0) {
    throw new RangeError("Photo image count must be a non-negative integer");
  }
  // Rounding removes floating-point residue, so equal estimates compare equal.
  return Number((IMAGE_PRICES[model][region] * imageCount).toFixed(6));
}

export function estimatePhotoActionPackUsd({ model, region }: PhotoModelChoice): number {
  // Counts one picture per action, without retries.
  return estimatePhotoImageCost({ model, region, imageCount: PHOTO_ACTION_PACK_ACTIONS.length });
}
