// The standard pose: the subject of a photo, drawn anew by the cloud in a pose that rigs well.
import { z } from "zod";
import type { ImageRegion, StandardPoseModel } from "../../character/photo/image-prices";
import { MIB } from "../../companions/files/companion-files";
import type { Size } from "../../shell/geometry";

/** The largest decoded photo that a handler accepts. */
export const PHOTO_INPUT_MAX_BYTES = 64 * MIB;

export const STANDARD_POSE_PROMPT_VERSION = "standard-pose-v18";

export const standardPoseSpeciesSchema = z.enum(["human", "quadruped", "rabbit"]);
export type StandardPoseSpecies = z.infer<typeof standardPoseSpeciesSchema>;

export const standardPoseFacingSchema = z.enum(["front", "left", "right"]);
export type StandardPoseFacing = z.infer<typeof standardPoseFacingSchema>;

export const cloudRequestIdSchema = z.string().regex(/^[A-Za-z0-9-]{8,128}$/);

export interface StandardPoseRequest {
  /** 8 to 128 letters, digits and hyphens; a UUID will do. It names the order. */
  requestId: string;
  /** A PNG, JPEG or WebP. */
  sourceDataUrl: string;
  species: StandardPoseSpecies;
  facing: StandardPoseFacing;
}

/** One paid picture, in the size in which the service returned it. */
export interface CloudPicture extends Size {
  requestId: string;
  /** A PNG. */
  dataUrl: string;
  provider: "qwen";
  model: StandardPoseModel;
  region: ImageRegion;
  estimatedUsd: number;
  /** The background was flat and has been made transparent. Otherwise the picture is as it came. */
  backgroundCompliant: boolean;
}

export interface StandardPoseResult extends CloudPicture {
  schemaVersion: 2;
  species: StandardPoseSpecies;
  facing: StandardPoseFacing;
  promptVersion: typeof STANDARD_POSE_PROMPT_VERSION;
}
