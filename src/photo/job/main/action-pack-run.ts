// Buys the key poses that a pack lacks, one after another. Each is stored, and plays, as soon as it has come.
import { alphaContentBounds } from "../../../character/photo/background-pixels";
import type { PhotoActionId } from "../../../character/photo/photo-actions";
import type { Size } from "../../../shell/geometry";
import { sha256Of } from "../../../shell/main/digest";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import { removeFlatBackground } from "../../cloud/flat-background";
import { GENERATED_IMAGE_MAX_BYTES, type ImageClient } from "../../cloud/main/image-client";
import { generateActionKeyPose } from "../../cloud/main/picture-requests";
import { decodePng, encodePngRgba } from "../../cloud/main/png-codec";
import { QwenImageProviderError } from "../../cloud/provider-error";
import { buildPhotoActionPackManifest, TRANSPARENT_FILE } from "../action-manifest";
import {
  finishActionPack,
  missingActions,
  PACK_MANIFEST_FILE,
  PHOTO_ACTION_FOLDER,
  type PhotoActionArtifact,
  type PhotoActionPack,
  withActionArtifact,
} from "../packs";
import type { PhotoProductionJob } from "../photo-job";
import type { PhotoJobStore } from "./job-store";

interface KeyPose {
  png: Buffer;
  size: Size;
  artifact: PhotoActionArtifact;
}

const codeOf = (error: unknown, otherwise: string) =>
  error instanceof QwenImageProviderError ? error.code : otherwise;

async function buyKeyPose(
  client: ImageClient,
  source: Buffer,
  actionId: PhotoActionId,
  signal: AbortSignal,
): Promise<KeyPose> {
  const image = await decodePng(
    await generateActionKeyPose({ client, source, sourceMimeType: "image/png", actionId, signal }),
  );
  removeFlatBackground(image);
  const png = await encodePngRgba(image);
  if (png.length > GENERATED_IMAGE_MAX_BYTES) throw new QwenImageProviderError("qwen-generated-image-too-large");
  const file = { fileName: `${actionId}.png`, sha256: sha256Of(png), byteLength: png.length };
  return { png, size: image, artifact: { actionId, ...file, contentBounds: alphaContentBounds(image) } };
}

export async function storeKeyPose(
  store: PhotoJobStore,
  jobId: string,
  { png, size, artifact }: KeyPose,
): Promise<unknown> {
  const transparent = await encodePngRgba({ width: 1, height: 1, pixels: new Uint8Array(4) });
  return store.changeJob(jobId, (job, at) => {
    const photoActionPack = { ...withActionArtifact(job.photoActionPack, artifact), updatedAt: at };
    const manifest = documentText(buildPhotoActionPackManifest(photoActionPack, size, job.appearanceHash, at));
    const files = Object.entries<FileContent>({
      [artifact.fileName]: png,
      [TRANSPARENT_FILE]: transparent,
      [PACK_MANIFEST_FILE]: manifest,
    });
    return {
      job: { ...job, photoActionPack },
      files: new Map(files.map(([name, content]) => [`${PHOTO_ACTION_FOLDER}/${name}`, content])),
    };
  });
}

/** A refused action does not stop the others. A failing disk does: what it can't keep is not worth paying for. */
export async function runPhotoActionPackGeneration(
  store: PhotoJobStore,
  job: PhotoProductionJob,
  client: ImageClient,
  signal: AbortSignal,
): Promise<void> {
  const update = (change: (pack: PhotoActionPack) => Partial<PhotoActionPack>) =>
    store.changeJob(job.jobId, (stored, updatedAt) => ({
      job: { ...stored, photoActionPack: { ...stored.photoActionPack, ...change(stored.photoActionPack), updatedAt } },
    }));
  const wanted = missingActions(job.photoActionPack).filter(
    (id) => !job.photoActionPack.requestedActions?.includes(id),
  );
  try {
    const source = await store.readAsset(job, job.input.cutoutAssetName);
    if (source.length === 0) throw new QwenImageProviderError("qwen-empty-source");
    for (const actionId of wanted) {
      signal.throwIfAborted();
      if (
        !(await update(({ requestedActions = [] }) => ({
          state: "running",
          requestedActions: [...requestedActions, actionId],
        })))
      )
        return;
      const outcome = await buyKeyPose(client, source, actionId, signal).catch((error) => {
        signal.throwIfAborted();
        return codeOf(error, "qwen-action-failed");
      });
      if (typeof outcome === "string") await update(({ issueCode }) => ({ issueCode: issueCode ?? outcome }));
      else await storeKeyPose(store, job.jobId, outcome);
    }
    await update(finishActionPack);
  } catch (error) {
    await update((pack) =>
      signal.aborted
        ? { state: "cancelled", issueCode: null }
        : finishActionPack({ ...pack, issueCode: codeOf(error, "qwen-request-error") }),
    );
  }
}
