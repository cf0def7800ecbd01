import type { standardPoseChannels } from "../../../photo/cloud/channels";
import type { BridgeOf } from "../../../shell/channel-table";
import { logFor } from "../../../shell/log";
import { StateStore } from "../../../shell/state-store";
import type { LocaleRow } from "../../../shell/texts";
import type {
  videoFullBodyChannels,
  videoPackChannels,
  videoReferenceChannels,
  videoTaskChannels,
} from "../../channels";
import type { reviewUltraVideoAction } from "../../review/window/review-video";
import { studioTexts } from "../studio-texts";
import { describeUltraVideoError } from "../wording";
import type { cloudCopyOf, prepareCharacterCutout, readCharacterPhoto } from "./character-pictures";
import type { readUltraVideoMetadata } from "./read-clip";
import { EMPTY_DRAFT, type StudioPage, type StudioState, type StudioWork, UNLOADED } from "./studio-state";

export const log = logFor("video");

/** All that the studio reaches outside itself. */
export interface StudioServices {
  main: BridgeOf<
    typeof videoPackChannels &
      typeof videoReferenceChannels &
      typeof videoFullBodyChannels &
      typeof videoTaskChannels &
      Pick<typeof standardPoseChannels, "getStandardPoseCapability">
  >;
  readCharacterPhoto: typeof readCharacterPhoto;
  cloudCopyOf: typeof cloudCopyOf;
  prepareCharacterCutout: typeof prepareCharacterCutout;
  readUltraVideoMetadata: typeof readUltraVideoMetadata;
  reviewUltraVideoAction: typeof reviewUltraVideoAction;
  goTo(page: Exclude<StudioPage, "auto">): void;
  /** Tells a user who has turned to something else. */
  notifyIfHidden(title: LocaleRow): void;
}

export const createUltraRequestId = () => `ultra-${crypto.randomUUID()}`;

type Work = (signal: AbortSignal, report: (progress: number) => void) => Promise<Partial<StudioState>>;

/** The studio's state, and the one piece of work that runs at a time. */
export class StudioStore extends StateStore<StudioState> {
  #running: AbortController | null = null;

  constructor() {
    super({ ...UNLOADED, ...EMPTY_DRAFT });
  }

  override set(change: Partial<StudioState>): void {
    super.set(change);
  }

  fail(error: unknown, fallback: LocaleRow): void {
    log.warn(fallback.en, error);
    this.set({ error: describeUltraVideoError(error, fallback), notice: null });
  }

  /**
   * Does nothing while other work runs. What `work` returns goes into the state, unless it has been stopped by then.
   * @param fallback Is shown for a failure that has no words of its own.
   */
  async run(kind: StudioWork["kind"], fallback: LocaleRow, work: Work): Promise<void> {
    if (this.#running) return;
    this.#running = new AbortController();
    const { signal } = this.#running;
    const startedAt = Date.now();
    const report = (progress: number) => {
      if (!signal.aborted) this.set({ work: { kind, progress, startedAt } });
    };
    this.set({ work: { kind, progress: 5, startedAt }, error: null, notice: null, result: null });
    try {
      const outcome = await work(signal, report);
      if (!signal.aborted) this.set(outcome);
    } catch (error) {
      if (!signal.aborted) this.fail(error, fallback);
    }
    if (!signal.aborted) this.#end();
  }

  /** Waits until no work runs, or the visit ends. */
  whenFree(visit: AbortSignal): Promise<void> {
    return new Promise((resolve) => {
      const look = () => {
        if (this.state.work && !visit.aborted) return;
        stopLooking();
        resolve();
      };
      const stopLooking = this.subscribe(look);
      look();
    });
  }

  /** The screen is free again at once, however long the work takes to notice. */
  stop(): void {
    if (!this.#running) return;
    const isPaid = this.state.work?.kind === "full-body";
    this.#running.abort();
    this.#end();
    this.set({ notice: isPaid ? studioTexts.pictureMayCome : studioTexts.cancelled });
  }

  #end(): void {
    this.#running = null;
    this.set({ work: null });
  }
}
