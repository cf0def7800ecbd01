/*
 * Connects the photo job channels and the events of the companion stores to one job runner per
 * companion. Requests go to the runner of the active companion, which is looked up anew each time,
 * so a switch redirects them without further wiring. Replacing or cancelling a job changes the
 * stored files first and aborts the work after that. The runners share one set of clients, built
 * from settings that are read once at construction.
 */
import { characterFileChannels } from "../../../companions/channels";
import { photoActionManifestUrl } from "../../../companions/files/asset-url";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import type { Companions } from "../../../companions/main/companions";
import { logFor } from "../../../shell/log";
import { membersOf } from "../../../shell/records";
import type { CloudPictures } from "../../cloud/main/cloud-pictures";
import { readSettings } from "../../cloud/main/read-settings";
import { photoJobChannels } from "../channels";
import { markLocalRigPrepared, type PhotoProductionJob } from "../photo-job";
import { reviewPhotoJob } from "../resumption";
import { resolveKeyframeProviderConfig, resolvePhotoProviderConfig } from "../service-configs";
import { type JobClients, JobRunner, servicesOf } from "./job-runner";
import { encodePhotoJob, PhotoJobStore } from "./job-store";
import { prepareNewJob } from "./new-job";

const log = logFor("photo");

/** The production jobs of photo companions in the main process. Building it touches no file. */
export class PhotoProduction {
  readonly #companions: Companions;
  readonly #clients: JobClients;
  /** By companion. */
  readonly #runners = new Map<string, JobRunner>();

  constructor(companions: Companions, { client: images, orders }: Pick<CloudPictures, "client" | "orders">) {
    this.#companions = companions;
    // Keyframes are a fallback: their settings are read only when there is no client for action
    // pictures, so a job is never offered both.
    this.#clients = {
      http: companions.shell.http,
      orders,
      images,
      keyframes: images
        ? null
        : readSettings(resolveKeyframeProviderConfig, "Wan image provider configuration is invalid").settings,
      provider: readSettings(resolvePhotoProviderConfig, "Photo production provider configuration is invalid").settings,
    };
  }

  /** Call after the companions have started. */
  start(): void {
    const { shell, files, pages, petSwitch } = this.#companions;
    shell.channels.answer(photoJobChannels, {
      getPhotoProductionJob: () => this.#active.store.readPhotoProductionJob(),
      getPhotoActionPackUrl: () => this.#resolvePhotoActionPackUrl(),
      beginPhotoProduction: pages.guard((payload) => this.#startPhotoProductionJob(payload)),
      resumePhotoProduction: pages.guard((payload) => this.#resume(membersOf(payload).withConsent === true)),
      cancelPhotoProduction: pages.guard(() => this.#cancel()),
    });
    // Three strengths of stopping are in use: a dropped job aborts its work, a change to another
    // kind of character stops further buying, and leaving a companion or quitting puts the runners
    // to rest.
    files.on("photoJobDropped", () => this.#active.abortPhotoJobWork());
    files.on("rigSaved", () => this.#markPhotoJobRigPrepared());
    files.on("projectChanged", ({ mode }) => mode !== "photo-rig" && this.#active.stopBuying());
    petSwitch.on("leaving", () => this.stop()).on("switched", () => this.#goOn());
    this.#goOn();
  }

  /** Call when the application quits. */
  stop(): void {
    // Goes over the runners of earlier companions too, as they stay in the map after a switch.
    for (const runner of this.#runners.values()) runner.rest();
  }

  /**
   * Creates the runner on first use and returns the same one from then on, so that a companion's
   * folder is not worked on by two runners at once.
   */
  get #active(): JobRunner {
    const { profiles, shell } = this.#companions;
    const petId = profiles.activePetId;
    // The companion's id is captured here, so a runner that still works for a companion in the
    // background does not push its job to pages showing another.
    const tell = (job: PhotoProductionJob | null) => {
      if (petId === profiles.activePetId) shell.windows.push(photoJobChannels.onPhotoProductionUpdated, job);
    };
    const runner =
      this.#runners.get(petId) ?? new JobRunner(new PhotoJobStore(profiles.folderOf(petId), tell), this.#clients);
    this.#runners.set(petId, runner);
    return runner;
  }

  /** Takes up what the user agreed to before the process ended. */
  #goOn(): void {
    this.#resume(false).catch((error) => log.warn("The photo production job could not be resumed:", error));
  }

  /** A character of another kind would never show what was bought for the photo, unless the user asks all the same. */
  #resume(withConsent: boolean): Promise<PhotoProductionJob | null> {
    const runner = this.#active;
    const isPhoto = this.#companions.files.currentCharacterMode === "photo-rig";
    // When resuming is not allowed the stored job is still returned, so the page can show it.
    return isPhoto || withConsent ? runner.resume({ withConsent }) : runner.store.readPhotoProductionJob();
  }

  async #startPhotoProductionJob(payload: unknown): Promise<PhotoProductionJob> {
    const { files, shell, profiles } = this.#companions;
    // Both are taken before the first await, because a switch during the save would make the
    // active companion a different one.
    const [runner, petId] = [this.#active, profiles.activePetId];
    const { job: created, picture, assets } = prepareNewJob(payload, new Date());
    // Reviewed against the configured services before the first save, so a pack without a service
    // is stored as "not-configured" from the start.
    const job = reviewPhotoJob(created, servicesOf(this.#clients), false, created.createdAt);
    // Saving comes before the abort, so if it fails, the earlier job and its running work are left
    // alone.
    await files.savePhotoWithJob(picture, encodePhotoJob(job), assets);
    runner.abortPhotoJobWork();
    if (petId === profiles.activePetId) {
      shell.windows.push(characterFileChannels.onUpdatePetImage, toPngDataUrl(picture), "auto", null);
      shell.windows.push(photoJobChannels.onPhotoProductionUpdated, job);
    }
    return job;
  }

  async #cancel(): Promise<boolean> {
    const runner = this.#active;
    // Discarded before the abort, so that the closing update of an aborted run comes after the
    // stored job is gone.
    const hadJob = await runner.store.discardStoredPhotoJob();
    runner.abortPhotoJobWork();
    return hadJob;
  }

  #markPhotoJobRigPrepared(): void {
    // A publishable job is left as it is, since null stands for no change.
    this.#active.store
      .change((job, at) => (job.publishable ? null : { job: markLocalRigPrepared(job, at) }))
      .catch((error) => log.warn("The photo production job could not note the saved rig:", error));
  }

  async #resolvePhotoActionPackUrl(): Promise<string | null> {
    const { store } = this.#active;
    const job = await store.readPhotoProductionJob();
    const count = job?.photoActionPack.artifacts.length;
    // Covers a missing job as well as a pack with no artifacts yet, and also a job whose manifest
    // is not in the store.
    if (!count || !(await store.hasActionManifest(job))) return null;
    // A pack only ever grows, so its size tells the page when to read the manifest again.
    return `${photoActionManifestUrl(job.jobId)}?revision=${count}`;
  }
}
