import type { characterFileChannels } from "../../../companions/channels";
import type { BridgeOf } from "../../../shell/channel-table";
import { failureText } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import { StateStore } from "../../../shell/state-store";
import type { LocaleRow } from "../../../shell/texts";
import type { photoJobChannels } from "../channels";
import type { PhotoProductionJob } from "../photo-job";
import { summarizeProduction } from "../production-summary";
import { productionTexts } from "../production-texts";
import {
  createPhotoProductionSession,
  markViewsWaitingForService,
  type PhotoProductionSessionRecord,
} from "../session";
import { clearPhotoProductionSession, loadPhotoProductionSession, savePhotoProductionSession } from "./photo-session";

const log = logFor("photo");

export type ProductionBridge = BridgeOf<typeof photoJobChannels> &
  Pick<BridgeOf<typeof characterFileChannels>, "getRigDocument" | "onRigUpdated">;

type TextKey = keyof typeof productionTexts;

const FAILURES = {
  cancel: productionTexts.cancelFailed,
  "change-photo": productionTexts.changeFailed,
  "retry-service": productionTexts.retryFailed,
  consent: productionTexts.consentFailed,
};
type PanelAction = keyof typeof FAILURES;
type Discarding = "cancel" | "change-photo";

export interface ProductionState {
  job: PhotoProductionJob | null;
  /** Shown, and kept up to date, only while there is no job. */
  session: PhotoProductionSessionRecord;
  busy: PanelAction | null;
  /** Waits for the user's word, because it would delete pictures that were paid for. */
  asking: Discarding | null;
  error: LocaleRow | null;
  notice: TextKey | null;
}

/** Follows the active companion's production job, and does what the progress panel's buttons ask for, one at a time. */
export class ProductionModel extends StateStore<ProductionState> {
  readonly #bridge: ProductionBridge;

  constructor(bridge: ProductionBridge, job: PhotoProductionJob | null) {
    super({
      job,
      session: loadPhotoProductionSession() ?? createPhotoProductionSession(new Date()),
      busy: null,
      asking: null,
      error: null,
      notice: null,
    });
    this.#bridge = bridge;
  }

  /** Returns what ends it. Looking at a job pays for nothing. */
  follow(): () => void {
    const subscriptions = [
      this.#bridge.onPhotoProductionUpdated((job) => this.#takeJob(job)),
      this.#bridge.onRigUpdated((rig) => this.#takeRig(rig)),
    ];
    this.#catchUp().catch((error) => log.warn("The photo production job could not be resumed:", error));
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  retryService(): Promise<boolean> {
    return this.#runPanelAction("retry-service", async () => {
      this.#takeJob(await this.#bridge.resumePhotoProduction());
      this.set({ notice: "retried" });
    });
  }

  /** Only for a click on the button that names the upload and its price. */
  consent(): Promise<boolean> {
    return this.#runPanelAction("consent", async () =>
      this.#takeJob(await this.#bridge.resumePhotoProduction({ withConsent: true })),
    );
  }

  keepJob(): void {
    this.set({ asking: null });
  }

  /** Returns whether the job is gone. Where pictures were paid for, the first call only asks; the second discards. */
  async discard(action: Discarding): Promise<boolean> {
    const { job, session, asking } = this.state;
    const mustAsk = asking !== action && summarizeProduction(job, session).hasPaidPictures;
    this.set({ asking: mustAsk ? action : null });
    if (mustAsk) return false;
    return this.#runPanelAction(action, async () => {
      await this.#bridge.cancelPhotoProduction();
      clearPhotoProductionSession();
    });
  }

  async #catchUp(): Promise<void> {
    this.#takeJob(await this.#bridge.resumePhotoProduction());
    if (!this.state.job) this.#takeRig(await this.#bridge.getRigDocument());
  }

  #takeJob(job: PhotoProductionJob | null): void {
    if (job) this.set({ job });
  }

  #takeRig(rig: object | null): void {
    if (!rig || this.state.job) return;
    this.set({ session: markViewsWaitingForService(this.state.session, new Date()) });
    savePhotoProductionSession(this.state.session);
  }

  async #runPanelAction(busy: PanelAction, work: () => Promise<void>): Promise<boolean> {
    if (this.state.busy) return false;
    this.set({ busy, error: null, notice: null });
    try {
      await work();
      return true;
    } catch (error) {
      log.error(`The photo job's action "${busy}" failed:`, error);
      this.set({ error: failureText(error, { "qwen-not-configured": productionTexts.noKey }, FAILURES[busy]) });
      return false;
    } finally {
      this.set({ busy: null });
    }
  }
}
