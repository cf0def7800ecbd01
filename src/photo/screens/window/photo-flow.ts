import { logFor } from "../../../shell/log";
import { buildCloudStandardPoseProvenance, buildLocalDirectProvenance } from "../../cloud/provenance";
import type { StandardPoseSpecies } from "../../cloud/standard-pose";
import { checkImageFile } from "../../image-file";
import { imageRefusalTexts } from "../../image-file-texts";
import { fileOfDataUrl } from "../../window/data-url";
import {
  type CandidateMethod,
  canChooseMethod,
  canDescribeAnimal,
  canFetchPicture,
  type FlowState,
  hasStarted,
  initialFlowState,
  isBusy,
  isUnsavedPhoto,
  isWorking,
  NO_PHOTO,
  usesCloud,
} from "../flow-state";
import { describePhotoFailure } from "../photo-failure";
import { photoFailureTexts } from "../texts/failure-texts";
import { FlowStore } from "./flow-store";
import { storePendingPhoto, takePendingPhoto } from "./pending-photo";
import { type FlowTools, type PhotoInWork, RiggingRun } from "./rigging-run";

const log = logFor("photo");

/** What the user can do on a photo screen. The present companion stays as it is until `commit` has succeeded. */
export class PhotoFlow {
  readonly store: FlowStore;
  readonly #tools: FlowTools;
  #operation = new AbortController();
  #file: File | null = null;
  #photo: PhotoInWork | null = null;

  constructor(tools: FlowTools) {
    this.#tools = tools;
    this.store = new FlowStore(initialFlowState(tools.subject));
  }

  get subject() {
    return this.#tools.subject;
  }

  /** Call when the screen is shown. Takes a photo that the other screen has handed over, and leaves a finished one as it is. */
  async open(): Promise<void> {
    // A screen that React closes and opens again at once would otherwise lose that photo.
    const file = takePendingPhoto(this.subject.kind) ?? (isUnsavedPhoto(this.store.state) ? null : this.#file);
    await Promise.all([this.#askForCloud(), file ? this.select(file) : this.#takeUpPaidPicture()]);
  }

  /** Stops whatever runs. A picture that is paid for is kept, and shown when the screen opens again. */
  close(): void {
    this.#operation.abort();
  }

  /** Only shows the photo. A file that is plainly none leaves the present photo in place. */
  async select(file: File): Promise<void> {
    if (this.store.state.phase === "committing") return;
    const refusal = checkImageFile(file);
    if (refusal) return this.store.set({ error: imageRefusalTexts[refusal] });
    this.#dropPhoto({ phase: "awaiting-confirmation", status: { key: "loadingPreview" } });
    this.#file = file;
    const { signal } = this.#operation;
    try {
      const photo = await this.#tools.steps.open(file, signal);
      signal.throwIfAborted();
      this.#photo = photo;
      const { dataUrl, wouldLoseClothes } = photo;
      this.store.set({
        photo: dataUrl,
        wouldLoseClothes,
        status: { key: "selectedFile", values: { file: file.name } },
      });
    } catch (error) {
      if (signal.aborted) return;
      const status = { key: "previewLoadFailed" } as const;
      this.#dropPhoto({ phase: "failed", error: describePhotoFailure(error), status });
    }
  }

  /** Works out the photo by the chosen method, or goes on where that stopped. A paid picture is used again. */
  async start(): Promise<void> {
    if (!this.#photo || isBusy(this.store.state)) return;
    await new RiggingRun(this.#tools, this.store, this.#photo, this.#begin()).run();
  }

  cancel(): void {
    const { state } = this.store;
    if (!isWorking(state)) return;
    this.close();
    const phase = usesCloud(state) && state.isAttemptUsed ? "ready" : "awaiting-confirmation";
    const candidate = usesCloud(state) ? state.candidate : null;
    // A request that is cancelled is given up, with whatever the service makes of it. One that waits to be fetched stays.
    const isGivenUp = state.phase === "generating";
    if (isGivenUp) this.#settle(state.order!);
    const order = isGivenUp ? null : state.order;
    this.store.set({ phase, order, candidate, progress: 0, consent: false, status: { key: "cancelledNoChanges" } });
  }

  async chooseMethod(method: CandidateMethod): Promise<void> {
    const { state } = this.store;
    if (!canChooseMethod(state, method) || (method === state.method && state.phase === "preview")) return;
    // A tick that can't be seen must not count later.
    this.store.set({ method, consent: state.consent && method === state.method });
    if (hasStarted(state)) await this.start();
  }

  /** The tick itself sends a request that was waiting for it. */
  async setConsent(consent: boolean): Promise<void> {
    const { state } = this.store;
    if (isBusy(state)) return;
    this.store.set({ consent });
    if (consent && state.phase === "ready" && usesCloud(state) && !state.isAttemptUsed) await this.start();
  }

  async chooseSpecies(species: StandardPoseSpecies): Promise<void> {
    const { state } = this.store;
    if (species === state.species || !canDescribeAnimal(state)) return;
    this.store.set({ species });
    if (hasStarted(state)) await this.start();
  }

  chooseFacing(facing: FlowState["facing"]): void {
    if (canDescribeAnimal(this.store.state)) this.store.set({ facing });
  }

  /** The user says that the photo shows this screen's subject, which the local models could not. */
  async vouchForPhoto(): Promise<void> {
    if (this.#photo) this.#photo.kind = this.subject.kind;
    await this.start();
  }

  /** The answer to a photo of another kind. One whose picture is paid for stays, to have that fetched. */
  cancelImport(): void {
    if (canFetchPicture(this.store.state))
      this.store.set({ method: "qwen-standard-pose", mismatch: null, status: { key: "cancelledNoChanges" } });
    else this.#dropPhoto({ status: { key: "cancelledImport" } });
  }

  /** Leaves the photo for the screen of what it really shows. */
  handOver(): void {
    const { mismatch } = this.store.state;
    if (this.#file && (mismatch === "human" || mismatch === "animal")) storePendingPhoto(mismatch, this.#file);
  }

  /** Returns whether the companion has been made. It can't be cancelled, and a refusal leaves the preview in place. */
  async commit(): Promise<boolean> {
    const { steps } = this.#tools;
    const { state } = this.store;
    const { photo, candidate, verdict, species } = state;
    if (state.phase !== "preview" || !photo || !candidate || !verdict?.document) return false;
    const generated = usesCloud(state) ? state.generated : null;
    const provenance = generated ? buildCloudStandardPoseProvenance(generated) : buildLocalDirectProvenance();
    const paidRequestId = generated?.requestId ?? null;

    this.store.set({ phase: "committing", error: null, status: { key: "savingProject" } });
    try {
      const { document } = verdict;
      const rig = { originalDataUrl: photo, cutoutDataUrl: candidate, document, species, provenance, paidRequestId };
      await steps.commit(rig);
      return true;
    } catch (failure) {
      const error = describePhotoFailure(failure, photoFailureTexts.saveFailed);
      this.store.set({ phase: "preview", error, status: { key: "saveFailedPreview" } });
      return false;
    }
  }

  async #askForCloud(): Promise<void> {
    const { cloud, steps } = this.#tools;
    try {
      const capability = await cloud.getStandardPoseCapability(this.subject.species[0]);
      const cloudObstacle = (capability.configured && (await steps.findCloudObstacle?.())) || null;
      if (cloudObstacle) return this.store.set({ cloudObstacle });
      const isPreferred = capability.configured && !hasStarted(this.store.state);
      this.store.set({ capability, ...(isPreferred && { method: "qwen-standard-pose" }) });
    } catch (error) {
      log.warn("The cloud's terms are unknown, so only the local method is offered:", error);
    }
  }

  /** Shows again the photo whose picture was paid for before the screen was left, or the application ended. */
  async #takeUpPaidPicture(): Promise<void> {
    const { cloud, subject } = this.#tools;
    const paid = await cloud.getPaidStandardPose(subject.species).catch((error) => {
      log.warn("It is unknown whether a paid picture waits:", error);
      return null;
    });
    if (!paid || this.#file) return;
    await this.select(fileOfDataUrl(paid.sourceDataUrl, "photo"));
    if (!this.#photo) return;
    // It was recognized before it was paid for.
    this.#photo.kind = subject.kind;
    const { species, facing, requestId: order } = paid;
    this.store.set({ method: "qwen-standard-pose", isAttemptUsed: true, species, order });
    if (facing !== "front") this.store.set({ facing });
    await this.start();
  }

  #settle(requestId: string): void {
    this.#tools.cloud
      .settleStandardPose(requestId)
      .catch((error) => log.warn("A paid picture is kept longer than needed:", error));
  }

  #begin(): AbortSignal {
    this.close();
    this.#operation = new AbortController();
    return this.#operation.signal;
  }

  #dropPhoto(change: Partial<FlowState>): void {
    this.#begin();
    if (this.store.state.order) this.#settle(this.store.state.order);
    this.#file = null;
    this.#photo = null;
    this.store.set({ ...NO_PHOTO, ...change });
  }
}
