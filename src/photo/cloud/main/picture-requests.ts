// The four things that the image service is asked for. Each is one paid request.

import { type StandardPoseModel, standardPoseImagePrice } from "../../../character/photo/image-prices";
import type { PhotoActionId } from "../../../character/photo/photo-actions";
import { FULL_BODY_NEGATIVE_PROMPT, STANDARD_POSE_NEGATIVE_PROMPT } from "../../../character/photo/prompt-rules";
import { MIB } from "../../../companions/files/companion-files";
import { bufferToDataUrl, toPngDataUrl } from "../../../companions/files/main/data-url";
import { sha256Of } from "../../../shell/main/digest";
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
import type { RepairTarget } from "../repair-target";
import {
  type CloudPicture,
  STANDARD_POSE_PROMPT_VERSION,
  type StandardPoseFacing,
  type StandardPoseResult,
  type StandardPoseSpecies,
} from "../standard-pose";
import type { ImageClient, ImageOrder } from "./image-client";
import { inPictureThread } from "./picture-thread";
import type { CutPicture } from "./picture-work";

export const CLOUD_SOURCE_MAX_BYTES = 10 * MIB;

const STANDARD_POSE_VERSIONS = { schemaVersion: 2, promptVersion: STANDARD_POSE_PROMPT_VERSION } as const;

interface SourceRequest {
  client: ImageClient;
  source: Buffer;
  sourceMimeType: string;
  /** Whether a page still waits. Once the order has been sent, the picture is taken in all the same. */
  signal: AbortSignal;
}

interface PictureRequest extends SourceRequest {
  requestId: string;
}

function checkedSourceUrl({ source, sourceMimeType }: SourceRequest): string {
  if (source.length === 0) throw new QwenImageProviderError("qwen-empty-source", { fault: "user" });
  if (source.length > CLOUD_SOURCE_MAX_BYTES)
    throw new QwenImageProviderError("qwen-input-too-large", { fault: "user" });
  return bufferToDataUrl(source, sourceMimeType);
}

function asCloudPicture(
  { client, requestId }: Pick<PictureRequest, "client" | "requestId">,
  model: StandardPoseModel,
  { png, width, height, isCutOut }: CutPicture,
): CloudPicture {
  const { region } = client.config;
  return {
    requestId,
    dataUrl: toPngDataUrl(png),
    provider: "qwen",
    model,
    region,
    estimatedUsd: standardPoseImagePrice(model, region),
    width,
    height,
    backgroundCompliant: isCutOut,
  };
}

function send({ client, signal }: SourceRequest, name: string, order: ImageOrder, details: object | null) {
  if (signal.aborted) throw new QwenImageProviderError("qwen-request-cancelled");
  return client.order(name, order, details);
}

export const STANDARD_POSES = "standard-pose";
export const standardPoseOrderName = (requestId: string) => `${STANDARD_POSES}/${requestId}`;

const standardPoseModel = ({ config }: ImageClient, species: StandardPoseSpecies) =>
  species === "human" ? config.humanModel : config.animalModel;

/** Its picture is then had with `fetchStandardPose`. The page's own request is kept with the order. */
export async function orderStandardPose(
  request: PictureRequest & {
    poseReference: Buffer;
    species: StandardPoseSpecies;
    facing: StandardPoseFacing;
    details: object;
  },
): Promise<void> {
  const { client, requestId, poseReference, species, facing, details } = request;
  const order: ImageOrder = {
    model: standardPoseModel(client, species),
    images: [checkedSourceUrl(request), toPngDataUrl(poseReference)],
    prompt: buildStandardPosePrompt(species, facing),
    ...(species === "human"
      ? { canvas: "portrait", extraParameters: { negative_prompt: STANDARD_POSE_NEGATIVE_PROMPT } }
      : { canvas: "landscape" }),
  };
  return send(request, standardPoseOrderName(requestId), order, details);
}

/** Costs nothing. The order stays open: the page tells when it is done with the picture. */
export async function fetchStandardPose(
  request: Pick<PictureRequest, "client" | "requestId"> & { species: StandardPoseSpecies; facing: StandardPoseFacing },
): Promise<StandardPoseResult> {
  const { client, requestId, species, facing } = request;
  const name = standardPoseOrderName(requestId);
  const picture = await client.judge(name, inPictureThread("cutOut", await client.fetch(name), "keep"));
  return {
    ...STANDARD_POSE_VERSIONS,
    ...asCloudPicture(request, standardPoseModel(client, species), picture),
    species,
    facing,
  };
}

/** For whoever only wants what has been paid for. It may have got lost since it was found. */
export async function assertIsMade({ orders }: ImageClient, name: string): Promise<void> {
  if (!(await orders.isMade(name)))
    throw new QwenImageProviderError("qwen-action-interrupted", { mayBeBilled: true, isRetryFree: false });
}

/** Pays for a picture, unless there is an open order of this name. The order stays open. */
async function obtain(
  request: SourceRequest,
  name: string,
  order: ImageOrder,
  take: (png: Buffer) => Promise<CutPicture>,
  details: object | null = null,
): Promise<CutPicture> {
  const { client } = request;
  if (!(await client.orders.isMade(name))) await send(request, name, order, details);
  return client.judge(name, take(await client.fetch(name)));
}

export const FULL_BODIES = "full-body";
export const fullBodyOrderName = (orderId: string) => `${FULL_BODIES}/${orderId}`;

/**
 * The order stays open until the user has confirmed the picture or given it up. It is found by its photo, and its name
 * is the result's `requestId`.
 */
export async function generateFullBodyReference(
  request: SourceRequest & { subjectKind: UltraVideoSubjectKind; mayBuy: boolean; details: object },
): Promise<FullBodyReferenceResult> {
  const { client, source, subjectKind, mayBuy, details } = request;
  const requestId = sha256Of(`${sha256Of(source)} ${subjectKind}`);
  if (!mayBuy) await assertIsMade(client, fullBodyOrderName(requestId));
  const model = client.config.ultraFullBodyModel;
  const order: ImageOrder = {
    model,
    images: [checkedSourceUrl(request)],
    prompt: buildFullBodyPrompt(subjectKind),
    canvas: subjectKind === "human" ? "portrait" : "landscape",
    extraParameters: {
      negative_prompt: FULL_BODY_NEGATIVE_PROMPT,
      ...(model === "wan2.6-image" && { enable_interleave: false }),
    },
  };
  const cutOut = (png: Buffer) => inPictureThread("cutOut", png, "keep");
  const picture = await obtain(request, fullBodyOrderName(requestId), order, cutOut, details);
  return {
    schemaVersion: 1,
    promptVersion: FULL_BODY_PROMPT_VERSION,
    ...asCloudPicture({ client, requestId }, model, picture),
    subjectKind,
  };
}

/** Has one part of a person's standard pose painted again. Nothing outside its mask changes. */
export async function repairLimb(request: PictureRequest & { target: RepairTarget }): Promise<StandardPoseResult> {
  const { client, source, target } = request;
  const sourceUrl = checkedSourceUrl(request);
  const guides = await inPictureThread("repairGuides", source, target);
  const { model } = client.config;
  const images = [sourceUrl, ...guides.map(toPngDataUrl)];
  const order: ImageOrder = { model, images, prompt: buildLimbRepairPrompt(target), canvas: "portrait" };
  // A picture that came too late for its window is found here when the user asks for the same repair again.
  const name = `limb-repair/${sha256Of(`${sha256Of(source)} ${order.prompt}`)}`;
  const picture = await obtain(request, name, order, (png) => inPictureThread("takeRepair", source, png, target));
  await client.orders.settle(name);
  return { ...STANDARD_POSE_VERSIONS, ...asCloudPicture(request, model, picture), species: "human", facing: "front" };
}

export function orderActionKeyPose(
  name: string,
  {
    client,
    source,
    sourceMimeType,
    actionId,
    signal,
  }: Omit<SourceRequest, "signal"> & {
    actionId: PhotoActionId;
    /** Aborted when the job is discarded. */
    signal: AbortSignal;
  },
): Promise<void> {
  const images = [bufferToDataUrl(source, sourceMimeType)];
  const { model } = client.config;
  const order: ImageOrder = { model, images, prompt: buildPhotoActionPrompt(actionId), canvas: "portrait" };
  return client.order(name, order, null, signal);
}
