// Buys the key poses that a pack lacks, one after another. Each is stored, and plays, as soon as it has come.
import type { PhotoActionId } from "../../../character/photo/photo-actions";
import { toFailure } from "../../../shell/failure";
import type { Size } from "../../../shell/geometry";
import { sha256Of } from "../../../shell/main/digest";
import { documentText, type FileContent } from "../../../shell/main/store/atomic-file";
import type { ImageClient } from "../../cloud/main/image-client";
import { orderActionKeyPose } from "../../cloud/main/picture-requests";
import { inPictureThread } from "../../cloud/main/picture-thread";
import { encodePngRgba } from "../../cloud/main/png-codec";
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

/**
 * Changes the pack and writes its files in a single job change, so that the manifest lists the
 * pose it arrives with. It is built from the pack as stored at that moment, which may hold more
 * than the caller's copy.
 */
export async function storeKeyPose(
  store: PhotoJobStore,
  jobId: string,
  { png, size, artifact }: KeyPose,
): Promise<unknown> {
  // Four zero bytes are one pixel with no opacity. It is encoded ahead, since the change below is
  // a synchronous function.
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

export interface PackRun {
  /** Aborted when the job is discarded. */
  signal: AbortSignal;
  /** Asked before each order. What is under way is still taken in, since it is paid for. */
  mayBuy(): boolean;
}

/** One run for one pack. An action that was asked for before is only fetched, if the service has made it. */
export class ActionPackRun {
  readonly #store: PhotoJobStore;
  readonly #job: PhotoProductionJob;
  readonly #client: ImageClient;
  readonly #run: PackRun;
  /**
   * Refreshed by each `#update`, and read before anything more is bought.
   */
  #isDiscarded = false;

  constructor(store: PhotoJobStore, job: PhotoProductionJob, client: ImageClient, run: PackRun) {
    this.#store = store;
    this.#job = job;
    this.#client = client;
    this.#run = run;
  }

  /** A refused action does not stop the others. A failing disk does: what it can't keep is not worth paying for. */
  async run(): Promise<void> {
    let issue: Pick<PhotoActionPack, "issueCode" | "mayBeBilled"> | null = null;
    // The first failure is the one reported; later ones leave it as it is.
    const note = (error: unknown) => {
      const { code, mayBeBilled } = toFailure(error);
      issue ??= { issueCode: code === "unknown" ? "qwen-action-failed" : code, mayBeBilled };
    };
    try {
      const source = await this.#store.readAsset(this.#job, this.#job.input.cutoutAssetName);
      if (source.length === 0) throw new QwenImageProviderError("qwen-empty-source");
      // The list comes from the job as it was when the run was made, so poses stored meanwhile
      // don't alter it.
      for (const actionId of missingActions(this.#job.photoActionPack)) {
        if (this.#isDiscarded || !this.#run.mayBuy()) break;
        await this.#obtain(actionId, source).catch((error) => {
          // A provider's error costs this one action. After a cancel, or on an error of another
          // kind, such as a failed write, the loop ends and the outer catch notes the error.
          if (this.#run.signal.aborted || !(error instanceof QwenImageProviderError)) throw error;
          note(error);
        });
      }
    } catch (error) {
      note(error);
    }
    // Reached on every path above, since failures are caught and a stop merely breaks the loop.
    await this.#finish(issue);
  }

  /**
   * The same for every run of a job, which is how a later run finds an order placed by an earlier
   * one.
   */
  #nameOf(actionId: PhotoActionId): string {
    return `${this.#job.jobId}/${actionId}`;
  }

  async #obtain(actionId: PhotoActionId, source: Buffer): Promise<void> {
    const { signal } = this.#run;
    const [client, name] = [this.#client, this.#nameOf(actionId)];
    if (!(await client.orders.isMade(name))) {
      // Whatever has become of its one request, only the user can have it sent again.
      if (this.#job.photoActionPack.requestedActions?.includes(actionId)) return client.orders.settle(name);
      // Recorded before the order goes out. If the application ends in between, the next run finds
      // the action listed and does not order it a second time.
      await this.#update(({ requestedActions = [] }) => ({
        state: "running",
        requestedActions: [...requestedActions, actionId],
      }));
      if (this.#isDiscarded) return;
      signal.throwIfAborted();
      await orderActionKeyPose(name, { client, source, sourceMimeType: "image/png", actionId, signal });
    }
    // The cut is not awaited here but handed to `judge`. What its result holds besides the picture
    // and the bounds is kept as the size.
    const cut = inPictureThread("cutOut", await client.fetch(name, signal), "cut");
    const { png, contentBounds, ...size } = await client.judge(name, cut);
    const file = { fileName: `${actionId}.png`, sha256: sha256Of(png), byteLength: png.length };
    await storeKeyPose(this.#store, this.#job.jobId, { png, size, artifact: { actionId, ...file, contentBounds } });
    // Comes after storing: if that fails, this line is skipped and the order is still unsettled.
    await client.orders.settle(name);
  }

  async #finish(issue: Partial<PhotoActionPack> | null): Promise<void> {
    const { orders } = this.#client;
    const [missing, made] = [missingActions(this.#job.photoActionPack), new Set<PhotoActionId>()];
    // Asked up front, because the change below can't wait for an answer.
    for (const actionId of missing) if (await orders.isMade(this.#nameOf(actionId))) made.add(actionId);
    const isStopped = this.#run.signal.aborted || !this.#run.mayBuy();
    await this.#update(
      (pack) => {
        // Checked against the stored pack, since poses bought in this run are still missing from
        // the job it started with.
        const paidActions = missingActions(pack).filter((id) => made.has(id));
        const ended = finishActionPack({ ...pack, ...issue, paidActions });
        // A stopped run ends as cancelled and without an issue, unless the pack is complete
        // anyway.
        return isStopped && ended.state !== "complete" ? { ...ended, state: "cancelled", issueCode: null } : ended;
      },
      { tellsAnyway: true },
    );
    // Uses the job's id alone, not the name of a single action.
    if (this.#isDiscarded) await orders.settle(this.#job.jobId);
  }

  /**
   * `change` sees the stored pack and returns just the fields to replace. The time is spread last,
   * so it can't be overridden.
   */
  async #update(change: (pack: PhotoActionPack) => Partial<PhotoActionPack>, options?: { tellsAnyway: boolean }) {
    const job = await this.#store.changeJob(
      this.#job.jobId,
      (stored, updatedAt) => ({
        job: {
          ...stored,
          photoActionPack: { ...stored.photoActionPack, ...change(stored.photoActionPack), updatedAt },
        },
      }),
      options,
    );
    // The store answers null when the job is gone.
    this.#isDiscarded = job === null;
  }
}
