import { logFor } from "../../../shell/log";
import type { HttpClient } from "../../../shell/main/http-client";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import type { ImageClient } from "../../cloud/main/image-client";
import type { OrderBook } from "../../cloud/main/order-book";
import { QwenImageProviderError } from "../../cloud/provider-error";
import type { PhotoProductionJob } from "../photo-job";
import { grantConsent, type PhotoServices, reviewPhotoJob } from "../resumption";
import type { KeyframeProviderConfig, PhotoProviderConfig } from "../service-configs";
import { ActionPackRun, type PackRun } from "./action-pack-run";
import { AgentDispatcher } from "./agent-dispatcher";
import type { PhotoJobStore } from "./job-store";
import { runKeyframePackGeneration } from "./keyframe-run";

const log = logFor("photo");

export interface JobClients {
  http: HttpClient;
  orders: OrderBook;
  images: ImageClient | null;
  /** Null beside an image client. */
  keyframes: KeyframeProviderConfig | null;
  provider: PhotoProviderConfig | null;
}

export function servicesOf({ images, keyframes, provider }: JobClients): PhotoServices {
  return { hasProvider: provider !== null, actions: images?.config ?? null, keyframes };
}

/** The work in flight for one companion's job. It goes on in that companion's folder when another takes the desktop. */
export class JobRunner {
  readonly store: PhotoJobStore;
  readonly #clients: JobClients;
  readonly #dispatcher: AgentDispatcher | null;
  /** Two resumptions at once would both find no run, and both start one. */
  readonly #resumptions = new OrderedQueue();
  #packRun: AbortController | null = null;
  #mayBuy = true;

  constructor(store: PhotoJobStore, clients: JobClients) {
    this.store = store;
    this.#clients = clients;
    this.#dispatcher = clients.provider && new AgentDispatcher(store, clients.http, clients.provider);
  }

  /** Brings the job up to date, and goes on with what the user has agreed to: earlier, or with this very call. */
  resume({ withConsent }: { withConsent: boolean }): Promise<PhotoProductionJob | null> {
    const services = servicesOf(this.#clients);
    return this.#resumptions.run(async () => {
      let hasPackRun = true;
      const job = await this.store.change((stored, at) => {
        if (stored.publishable) return null;
        hasPackRun = this.#packRun !== null;
        const reviewed = reviewPhotoJob(stored, services, hasPackRun, at);
        if (!withConsent || hasPackRun) return { job: reviewed };
        const canStart = services.actions || services.keyframes || (services.hasProvider && reviewed.awaitsConsent);
        if (!canStart) throw new QwenImageProviderError("qwen-not-configured");
        return { job: grantConsent(reviewed, services) };
      });
      if (!job || job.publishable || job.awaitsConsent) return job;
      this.#dispatcher?.wake();
      if (!hasPackRun) this.#startQueuedPack(job);
      return job;
    });
  }

  /** No new task goes to the remote provider. What is in flight has been paid for, and ends by itself. */
  rest(): void {
    this.#dispatcher?.rest();
  }

  /** The same for the packs too, until the user asks for more. */
  stopBuying(): void {
    this.rest();
    this.#mayBuy = false;
  }

  abortPhotoJobWork(): void {
    this.#dispatcher?.abort();
    this.#packRun?.abort();
    this.#packRun = null;
  }

  #startQueuedPack(job: PhotoProductionJob): void {
    const { http, orders, images, keyframes } = this.#clients;
    if (images && job.photoActionPack.state === "queued") {
      this.#runPack((run) => new ActionPackRun(this.store, job, images, run).run());
    } else if (keyframes && job.wanKeyframePack.state === "queued") {
      const service = { http, orders, config: keyframes };
      this.#runPack(({ signal }) => runKeyframePackGeneration(this.store, job, service, signal));
    }
  }

  #runPack(run: (run: PackRun) => Promise<void>): void {
    const controller = new AbortController();
    this.#packRun = controller;
    this.#mayBuy = true;
    void run({ signal: controller.signal, mayBuy: () => this.#mayBuy })
      .catch((error) => log.error("The state of a photo pack could not be stored:", error))
      .finally(() => {
        if (this.#packRun === controller) this.#packRun = null;
      });
  }
}
