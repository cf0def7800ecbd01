/*
 * Takes one chosen photo to a finished or refused rig and reports each step by writing to the flow
 * store. `run` first asks whether the subject fits, then goes through the cloud or through a local
 * cut-out; a picture from either path passes through `#rig`, whose verdict `#conclude` turns into
 * the final state. Results of slow steps stay on the photo or in the store, where a later run
 * finds them. Work is awaited through `#unlessAborted`, so a run whose signal has fired throws
 * instead of going on to the next write.
 */
import { naturalSize } from "../../../rig/mesh/mesh";
import type { BridgeOf } from "../../../shell/channel-table";
import { Failure, toFailure } from "../../../shell/failure";
import { type Clock, Timer } from "../../../shell/frame-clock";
import { logFor } from "../../../shell/log";
import type { standardPoseChannels } from "../../cloud/channels";
import { QwenImageProviderError } from "../../cloud/provider-error";
import { StageLog } from "../../cloud/stage-log";
import type { StandardPoseRequest, StandardPoseResult } from "../../cloud/standard-pose";
import { cutoutRefusalTexts } from "../../input/cutout-refusal-texts";
import { MediaRefusal } from "../../media-refusal";
import { type RecognizedKind, RIGGING_PROGRESS, type RigVerdict, type StatusKey, usesCloud } from "../flow-state";
import { describePhotoFailure, withBill } from "../photo-failure";
import type { PhotoSubject } from "../photo-subjects";
import type { FlowStore } from "./flow-store";
import type { OpenedPhoto, PhotoSteps } from "./photo-steps";

const log = logFor("photo");

/**
 * The count of seconds moves only when this timer fires, so a wait of 12 seconds shows 5 and then
 * 10.
 */
const WAITING_TICK_MS = 5000;
const BACKGROUND_INVALID = "qwen-standard-pose-background-invalid";

export interface FlowTools {
  subject: PhotoSubject;
  steps: PhotoSteps;
  cloud: Omit<BridgeOf<typeof standardPoseChannels>, "repairStandardPosePart">;
  clock: Clock;
  newRequestId(): string;
}

/** A chosen photo with what has been worked out about it, so that a second run repeats none of it. */
export interface PhotoInWork extends OpenedPhoto {
  /**
   * Each of these three is filled with `??=` after its step has succeeded; a failed or aborted
   * step leaves its field empty, and the next run repeats it.
   */
  kind?: RecognizedKind;
  cutout?: OffscreenCanvas;
  upload?: string;
}

/** One attempt to rig a photo by the chosen method. Once its signal is aborted it writes nothing more to the store. */
export class RiggingRun {
  readonly #tools: FlowTools;
  readonly #store: FlowStore;
  readonly #photo: PhotoInWork;
  readonly #signal: AbortSignal;

  constructor(tools: FlowTools, store: FlowStore, photo: PhotoInWork, signal: AbortSignal) {
    this.#tools = tools;
    this.#store = store;
    this.#photo = photo;
    this.#signal = signal;
  }

  /** Never rejects: every end is a state. */
  async run(): Promise<void> {
    const store = this.#store;
    // Read before the work starts, because `#throughCloud` stores a new picture in the same field,
    // and a failed retry could then not be told from a failed first try.
    const hadPicture = store.state.generated !== null;
    // Clears the outcome of an earlier run but not `generated`, `order` or `isAttemptUsed`, which
    // stand for a picture that has already been asked for.
    store.set({ phase: "preparing", progress: 0, error: null, candidate: null, verdict: null, mismatch: null });
    store.advance(2, "readingOriginal");
    try {
      if (await this.#showsSubject()) await (usesCloud(store.state) ? this.#throughCloud() : this.#onThisDevice());
    } catch (error) {
      // The signal is asked and not the error, since a step that is cut short may fail with an
      // error of its own.
      if (this.#signal.aborted) return;
      if (!(error instanceof MediaRefusal)) log.warn("A photo was not rigged:", error);
      // A stored picture counts as kept only if its background was compliant; otherwise the status
      // is the same as if there were none.
      const isKept = usesCloud(store.state) && store.state.generated?.backgroundCompliant;
      const key = !isKept ? "processingFailedNoChanges" : hadPicture ? "cloudKeptRetryFailed" : "cloudKeptLocalFailed";
      const text = describePhotoFailure(error);
      const isUseless = isKept && error instanceof MediaRefusal;
      store.set({ phase: "failed", error: isUseless ? withBill(text) : text, status: { key } });
    }
  }

  /**
   * Looks at the signal after the work has settled, so that even a step that ignores the signal
   * cannot pass on its result. An error of the work itself goes through unchanged.
   */
  async #unlessAborted<Result>(work: Promise<Result>): Promise<Result> {
    const result = await work;
    this.#signal.throwIfAborted();
    return result;
  }

  #waitForUser(key: StatusKey): void {
    this.#store.set({ phase: "ready", status: { key } });
  }

  /**
   * On false the store already holds the mismatch and a status for the user, and `run` has nothing
   * left to do.
   */
  async #showsSubject(): Promise<boolean> {
    const { subject, steps } = this.#tools;
    const isForCloud = usesCloud(this.#store.state);
    if (isForCloud && !subject.checksKindForCloud) return true;
    this.#store.advance(8, "recognizingSpecies");
    this.#photo.kind ??= await this.#unlessAborted(steps.recognize(this.#photo, this.#signal));
    const { kind } = this.#photo;
    // The cloud can draw the whole of somebody of whom the local models see too little.
    if (kind === subject.kind || (kind === "unknown" && isForCloud)) return true;
    this.#store.set({ mismatch: kind });
    this.#waitForUser(kind === "human" || kind === "animal" ? `${kind}Detected` : "speciesUnknown");
    return false;
  }

  async #onThisDevice(): Promise<void> {
    const { subject, steps } = this.#tools;
    const store = this.#store;
    // Maps the cut-out's own percentage to the stretch from 10 to 50 of the whole run: 50 percent
    // gives 10 + 0.4 * 50 = 30. The signal is checked here because a report can still arrive after
    // the abort, outside `#unlessAborted`.
    const tell = (percent: number) => !this.#signal.aborted && store.advance(10 + 0.4 * percent, "removingBackground");
    tell(0);
    this.#photo.cutout ??= await this.#unlessAborted(steps.cutOut(this.#photo, this.#signal, tell));
    const verdict = await this.#rig(this.#photo.cutout, this.#stageLog(`local-${this.#tools.newRequestId()}`));

    const { capability, isAttemptUsed } = store.state;
    const fault = await this.#faultOfCutout(verdict, this.#photo.cutout);
    // Comes before the offer of the cloud: a good pose that the cut-out spoilt ends as a failure
    // with its own reason, and the method stays as it is. The flag is set here since the look at
    // the photo may have found what the rigging did not.
    if (fault) {
      const status = fault === "torn" ? "cutoutFailed" : "rigFailed";
      return this.#conclude({ ...verdict, isCutoutAtFault: true }, status, cutoutRefusalTexts[fault]);
    }
    if (verdict.document || !subject.turnsToCloud || isAttemptUsed) return this.#conclude(verdict, "rigFailed");
    store.set({ verdict });
    if (!capability.configured) return this.#waitForUser("personCloudUnavailable");
    // Chooses the cloud but sends nothing yet: without consent `#generate` gets no further than
    // preparing the upload.
    store.set({ method: "qwen-standard-pose" });
    this.#waitForUser("personNeedsConsent");
  }

  /**
   * What keeps a good pose from being rigged; null for another pose. An arm that was lost with the background looks like
   * a wrong pose, until the photo itself is asked.
   */
  async #faultOfCutout({ document, isCutoutAtFault }: RigVerdict, cutout: OffscreenCanvas) {
    if (document) return null;
    // A failed look becomes undefined instead of ending the run, because a verdict is already at
    // hand without it.
    const looking = this.#tools.steps.compareCutout?.(this.#photo, cutout, this.#signal).catch((error) => {
      if (!this.#signal.aborted) log.warn("The pose in the photo could not be looked at:", error);
    });
    // `Promise.resolve` covers steps that have no `compareCutout`. An abort that the catch above
    // has swallowed is thrown here after all.
    const seen = await this.#unlessAborted(Promise.resolve(looking));
    // Without an answer from the photo the verdict's own flag decides alone, and the result is
    // "joined" or null, never "torn".
    if (!isCutoutAtFault && !seen?.showsPose) return null;
    return seen?.hasLostLimb ? "torn" : "joined";
  }

  async #throughCloud(): Promise<void> {
    const store = this.#store;
    const kept = store.state.generated;
    // The order matters for the cost: first a picture already in the store, then one already
    // ordered under its id, and only then a new order.
    const generated = kept ?? (store.state.order ? await this.#await(store.state.order) : await this.#generate());
    if (!generated) return this.#waitForUser("awaitingConsent");
    // Stored before it is examined, so that a failure in the rigging leaves the picture for the
    // next run, which then skips the cloud.
    store.set({ generated, candidate: generated.dataUrl, canvas: generated });
    store.advance(56, kept ? "rebinding" : "generatedBinding");

    const stages = this.#stageLog(generated.requestId);
    // The main process has taken the background away, if it was a flat one.
    stages.enter("background-removal");
    if (!generated.backgroundCompliant) {
      stages.reject(BACKGROUND_INVALID);
      throw new QwenImageProviderError(BACKGROUND_INVALID, { mayBeBilled: true, isRetryFree: false });
    }
    const verdict = await this.#rig(generated.dataUrl, stages, store.state.facing);
    this.#conclude(verdict, "generatedLocalRejected", withBill(this.#tools.subject.texts.recognitionFailed));
  }

  /** The only place where money is spent. Returns null while consent is missing. */
  async #generate(): Promise<StandardPoseResult | null> {
    const { subject, steps, newRequestId } = this.#tools;
    const store = this.#store;
    // The flag is set before a request goes out and this class never takes it back, so a request
    // that failed has used up the attempt too.
    if (store.state.isAttemptUsed)
      throw new QwenImageProviderError("qwen-one-shot-attempt-consumed", { fault: "user" });
    store.advance(12, "optimizingUpload");
    this.#photo.upload ??= await this.#unlessAborted(steps.prepareUpload(this.#photo, this.#signal));
    // Nothing is awaited between this check and the request, so consent cannot change in between.
    if (!store.state.consent) return null;

    const requestId = newRequestId();
    // Uses up attempt and consent before the request leaves; if that waited for the answer, a
    // failure on the way could lead to a second paid order.
    store.set({ isAttemptUsed: true, consent: false });
    const facing = subject.kind === "human" ? "front" : store.state.facing;
    const request = { requestId, sourceDataUrl: this.#photo.upload, species: store.state.species, facing } as const;
    return this.#await(requestId, request);
  }

  /** Sends the request, or without one only fetches what has been paid for under this id. */
  async #await(order: string, request?: StandardPoseRequest): Promise<StandardPoseResult> {
    const { cloud } = this.#tools;
    const store = this.#store;
    // The id is stored before the call, so that an aborted run leaves it behind and the next one
    // fetches that picture instead of ordering another.
    store.set({ phase: "generating", order });
    store.advance(48, "generatingPose");
    const ticker = this.#countSeconds();
    const cancel = () => {
      ticker.stop();
      cloud.cancelStandardPose(order).catch((error) => log.warn("The wait for a picture was not ended:", error));
    };
    this.#signal.addEventListener("abort", cancel);
    try {
      return await this.#unlessAborted(request ? cloud.generateStandardPose(request) : cloud.fetchStandardPose(order));
    } catch (error) {
      const { mayBeBilled, isRetryFree } = toFailure(error);
      // The id is kept only if the picture may have been billed and a retry is free. If either is
      // untrue it is dropped, and the next run has nothing to fetch.
      if (!this.#signal.aborted && !(mayBeBilled && isRetryFree)) store.set({ order: null });
      // The page settles it, and not the main process, since a page that is closed first has told nobody.
      if (!this.#signal.aborted && !isRetryFree)
        cloud.settleStandardPose(order).catch((failure) => log.warn("A lost picture will be told of again:", failure));
      throw error;
    } finally {
      // Needed after success as well: the ticker would go on writing the wait into the store, and
      // a later abort would cancel an order that has been answered.
      ticker.stop();
      this.#signal.removeEventListener("abort", cancel);
    }
  }

  /**
   * Reckons from the clock and not by counting ticks, so late ticks add no error: 12,400 ms after
   * the start gives 12. The timer restarts itself until the caller stops it.
   */
  #countSeconds(): Timer {
    const { clock } = this.#tools;
    const [ticker, startedAt] = [new Timer(clock), clock.now()];
    const tick = () => {
      this.#store.advance(48, "waitingPose", { seconds: Math.floor((clock.now() - startedAt) / 1000) });
      ticker.start(WAITING_TICK_MS, tick);
    };
    ticker.start(WAITING_TICK_MS, tick);
    return ticker;
  }

  #stageLog(requestId: string): StageLog {
    const { cloud, clock } = this.#tools;
    return new StageLog({ requestId, species: this.#store.state.species }, clock, cloud.recordStandardPoseDiagnostic);
  }

  /**
   * A refused picture comes back as a verdict without a document; only a failure or an abort is
   * thrown.
   */
  async #rig(cutout: OffscreenCanvas | string, stages: StageLog, guideFacing?: "left" | "right"): Promise<RigVerdict> {
    const { steps } = this.#tools;
    const [store, signal] = [this.#store, this.#signal];
    const { species } = store.state;
    const onStage = () => {
      if (signal.aborted) return;
      stages.enter("rigging");
      // Each report adds 4, since nobody tells how many will come, and the cap leaves 100 to
      // `#conclude`: at 94 the next report gives min(96, 98) = 96.
      store.advance(Math.min(96, Math.max(RIGGING_PROGRESS, store.state.progress + 4)), "rigging");
    };
    try {
      store.advance(64, "normalizing");
      stages.enter("normalization");
      const candidate = await this.#unlessAborted(steps.normalize(cutout, species, signal));
      store.set({ phase: "rigging", candidate: candidate.dataUrl, canvas: naturalSize(candidate.picture) });
      store.advance(70, "rigging");
      stages.enter("landmark-detection");
      const verdict = await this.#unlessAborted(steps.rig(candidate, { species, guideFacing, signal, onStage }));
      // Entered here too, as a verdict may come without any call of `onStage`.
      stages.enter("rigging");
      if (verdict.document) stages.complete();
      else stages.reject("standard-pose-rig-quality-rejected");
      return verdict;
    } catch (error) {
      const { stage } = stages;
      // An abort is no failure of a stage, so it is passed on without being recorded as one.
      if (signal.aborted || !stage) throw error;
      stages.fail(error);
      // A `MediaRefusal` stays unwrapped because `run` tells it by its class. Other errors take
      // the stage's name, such as `standard-pose-normalization-failed`.
      throw error instanceof MediaRefusal ? error : new Failure(`standard-pose-${stage}-failed`, { cause: error });
    }
  }

  /**
   * The document alone decides: with one, `rejectedKey` and `reason` are ignored. Progress reaches
   * 100 after a failure too, since the run is over.
   */
  #conclude(verdict: RigVerdict, rejectedKey: StatusKey, reason = this.#tools.subject.texts.recognitionFailed): void {
    const key = !verdict.document ? rejectedKey : verdict.isAssisted ? "bindingAssisted" : "rigComplete";
    const error = verdict.document ? null : reason;
    this.#store.set({ verdict, error, phase: verdict.document ? "preview" : "failed", progress: 100, status: { key } });
  }
}
