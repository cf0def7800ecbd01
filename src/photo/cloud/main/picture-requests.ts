// The four things that the image service is asked for. Each is one paid request.

import type { PixelBuffer } from "../../../character/photo/background-pixels";
import { type StandardPoseModel, standardPoseImagePrice } from "../../../character/photo/image-prices";
import type { PhotoActionId } from "../../../character/photo/photo-actions";
import { FULL_BODY_NEGATIVE_PROMPT, STANDARD_POSE_NEGATIVE_PROMPT } from "../../../character/photo/prompt-rules";
import { MIB } from "../../../companions/files/companion-files";
import { bufferToDataUrl, toPngDataUrl } from "../../../companions/files/main/data-url";
import { detectFlatBackground, removeFlatBackground } from "../flat-background";
import {
  FULL_BODY_PROMPT_VERSION,
  type FullBodyReferenceResult,
  type UltraVideoSubjectKind,
} from "../full-body-reference";
import {
  buildFullBodyPrompt,
  buildLimbRepairPrompt,
  buildPhotoActionPrompt,
  buildStandardPosePrompt,
} from "../prompts";
import { QwenImageProviderError } from "../provider-error";
import { buildRepairGuide, buildRepairMask, compositeRepair, maskPicture } from "../repair-mask";
import type { RepairTarget } from "../repair-target";
import {
  type CloudPicture,
  STANDARD_POSE_PROMPT_VERSION,
  type StandardPoseFacing,
  type StandardPoseResult,
  type StandardPoseSpecies,
} from "../standard-pose";
import { GENERATED_IMAGE_MAX_BYTES, type ImageClient, type ImageOrder } from "./image-client";
import { decodePng, encodePngRgba } from "./png-codec";

export const CLOUD_SOURCE_MAX_BYTES = 10 * MIB;
const SMALLEST_REPAIR_SIDE = 64;

const STANDARD_POSE_VERSIONS = { schemaVersion: 2, promptVersion: STANDARD_POSE_PROMPT_VERSION } as const;

interface SourceRequest {
  client: ImageClient;
  source: Buffer;
  sourceMimeType: string;
  signal: AbortSignal;
  onMade?(): void;
}

interface PictureRequest extends SourceRequest {
  requestId: string;
}

function checkedSourceUrl({ source, sourceMimeType }: SourceRequest): string {
  if (source.length === 0) throw new QwenImageProviderError("qwen-empty-source");
  if (source.length > CLOUD_SOURCE_MAX_BYTES) throw new QwenImageProviderError("qwen-input-too-large");
  return bufferToDataUrl(source, sourceMimeType);
}

async function asCloudPicture(
  { client, requestId }: PictureRequest,
  model: StandardPoseModel,
  image: PixelBuffer,
  backgroundCompliant: boolean,
): Promise<CloudPicture> {
  const png = await encodePngRgba(image);
  if (png.length > GENERATED_IMAGE_MAX_BYTES) throw new QwenImageProviderError("qwen-generated-image-too-large");
  const { region } = client.config;
  const { width, height } = image;
  const estimatedUsd = standardPoseImagePrice(model, region);
  return {
    requestId,
    dataUrl: toPngDataUrl(png),
    provider: "qwen",
    model,
    region,
    estimatedUsd,
    width,
    height,
    backgroundCompliant,
  };
}

/** A picture on the wrong background has been paid for all the same, so it is returned as it came. */
async function generateCutOut(request: PictureRequest, order: ImageOrder): Promise<CloudPicture> {
  const { client, onMade, signal } = request;
  const image = await decodePng(await client.generate({ ...order, onMade }, signal));
  const { accepted } = detectFlatBackground(image);
  if (accepted) removeFlatBackground(image);
  return asCloudPicture(request, order.model, image, accepted);
}

export async function requestStandardPoseImage(
  request: PictureRequest & { poseReference: Buffer; species: StandardPoseSpecies; facing: StandardPoseFacing },
): Promise<StandardPoseResult> {
  const { client, poseReference, species, facing } = request;
  const picture = await generateCutOut(request, {
    images: [checkedSourceUrl(request), toPngDataUrl(poseReference)],
    prompt: buildStandardPosePrompt(species, facing),
    ...(species === "human"
      ? {
          model: client.config.humanModel,
          canvas: "portrait",
          extraParameters: { negative_prompt: STANDARD_POSE_NEGATIVE_PROMPT },
        }
      : { model: client.config.animalModel, canvas: "landscape" }),
  });
  return { ...STANDARD_POSE_VERSIONS, ...picture, species, facing };
}

export async function generateFullBodyReference(
  request: PictureRequest & { subjectKind: UltraVideoSubjectKind },
): Promise<FullBodyReferenceResult> {
  const { subjectKind } = request;
  const model = request.client.config.ultraFullBodyModel;
  const picture = await generateCutOut(request, {
    model,
    images: [checkedSourceUrl(request)],
    prompt: buildFullBodyPrompt(subjectKind),
    canvas: subjectKind === "human" ? "portrait" : "landscape",
    extraParameters: {
      negative_prompt: FULL_BODY_NEGATIVE_PROMPT,
      ...(model === "wan2.6-image" && { enable_interleave: false }),
    },
  });
  return { schemaVersion: 1, promptVersion: FULL_BODY_PROMPT_VERSION, ...picture, subjectKind };
}

/** Has one part of a person's standard pose painted again. Nothing outside its mask changes. */
export async function repairLimb(request: PictureRequest & { target: RepairTarget }): Promise<StandardPoseResult> {
  const { client, target, signal } = request;
  const sourceUrl = checkedSourceUrl(request);
  const image = await decodePng(request.source);
  if (Math.min(image.width, image.height) < SMALLEST_REPAIR_SIDE)
    throw new QwenImageProviderError("qwen-repair-canvas-invalid");
  const mask = buildRepairMask(image, target);
  if (!mask.some(Boolean)) throw new QwenImageProviderError("qwen-repair-mask-invalid");

  const { model } = client.config;
  const guides = await Promise.all(
    [maskPicture(image, mask), buildRepairGuide(image, mask, target)].map(encodePngRgba),
  );
  const images = [sourceUrl, ...guides.map(toPngDataUrl)];
  const repainted = await decodePng(
    await client.generate(
      { model, images, prompt: buildLimbRepairPrompt(target), canvas: "portrait", sharesTimeout: true },
      signal,
    ),
  );
  if (repainted.width !== image.width || repainted.height !== image.height)
    throw new QwenImageProviderError("qwen-repair-canvas-mismatch");
  if (!detectFlatBackground(repainted).accepted)
    throw new QwenImageProviderError("qwen-standard-pose-background-invalid");
  removeFlatBackground(repainted);
  compositeRepair(image, repainted, mask);
  return {
    ...STANDARD_POSE_VERSIONS,
    ...(await asCloudPicture(request, model, image, true)),
    species: "human",
    facing: "front",
  };
}

/** Returns the PNG as it came, background and all. */
export function generateActionKeyPose({
  client,
  source,
  sourceMimeType,
  actionId,
  signal,
}: SourceRequest & { actionId: PhotoActionId }): Promise<Buffer> {
  const images = [bufferToDataUrl(source, sourceMimeType)];
  const { model } = client.config;
  return client.generate(
    { model, images, prompt: buildPhotoActionPrompt(actionId), canvas: "portrait", sharesTimeout: true },
    signal,
  );
}
