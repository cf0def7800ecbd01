import { EventEmitter } from "node:events";
import { join } from "node:path";
import { app } from "electron";
import type { Companions } from "../../../companions/main/companions";
import type { Failure } from "../../../shell/failure";
import { standardPoseChannels } from "../channels";
import { resolveImageProviderConfig } from "../image-config";
import { QwenImageProviderError } from "../provider-error";
import { DiagnosticLog } from "./diagnostic-log";
import { ImageClient } from "./image-client";
import { OrderBook } from "./order-book";
import { readSettings } from "./read-settings";
import { RunningRequests } from "./running-requests";
import { standardPoseHandlers } from "./standard-pose-handlers";

const whenCancelled = (signal: AbortSignal) =>
  new Promise<never>((_, reject) =>
    signal.addEventListener("abort", () => reject(new QwenImageProviderError("qwen-request-cancelled"))),
  );

export type LateKind = "standard-pose" | "full-body";

interface CloudPicturesEvents {
  /** A picture that its screen no longer waited for has come, and is kept. */
  late: [kind: LateKind];
}

/** The cloud's image service in the main process. Building it touches no file. */
export class CloudPictures extends EventEmitter<CloudPicturesEvents> {
  /** Null without a key, or with a setting that is wrong. The environment is read once. */
  readonly client: ImageClient | null;
  /** What is wrong with the setting. */
  readonly settingFault: Failure | null;
  readonly #companions: Companions;
  readonly #requests = new RunningRequests();
  /** Several visits may have stopped waiting for the same picture. */
  readonly #late = new Set<string>();
  readonly diagnostics = new DiagnosticLog(() => app.getPath("userData"));
  readonly orders = new OrderBook(() => join(app.getPath("userData"), "paid-orders"));

  constructor(companions: Companions) {
    super();
    this.#companions = companions;
    const complaint = "Qwen photo action provider configuration is invalid";
    const { settings, fault } = readSettings(resolveImageProviderConfig, complaint);
    this.client = settings && new ImageClient(companions.shell.http, settings, this.orders);
    this.settingFault = fault;
  }

  start(): void {
    const { shell, petSwitch } = this.#companions;
    shell.channels.answer(standardPoseChannels, standardPoseHandlers(this, this.diagnostics, shell.publicFolder));
    shell.windows.onOpened("import", (window) => window.on("closed", () => this.#requests.abortAll()));
    shell.unsavedWork.countOrders(() => this.orders.wouldBeLost());
    petSwitch.refuseWhile(() => this.#requests.size > 0, "look-generating");
    void this.orders.freeRoom();
  }

  /** Call when the application quits. */
  stop(): void {
    this.#requests.abortAll();
  }

  /**
   * Runs a request of the import window. No other companion takes the desktop meanwhile. Canceling it, or closing the
   * window, ends only the waiting: what is paid for is taken in all the same.
   * @param whenDuplicate the message for an id that is running already
   */
  async request<Result>(
    requestId: string,
    whenDuplicate: string,
    work: (client: ImageClient, signal: AbortSignal) => Promise<Result>,
  ): Promise<Result> {
    const { client } = this;
    if (!client) throw this.settingFault ?? new QwenImageProviderError("qwen-not-configured", { fault: "user" });
    if (this.#requests.has(requestId)) throw new TypeError(whenDuplicate);
    // The switch is about to close the window, and the picture would be paid for and lost.
    if (this.#companions.petSwitch.isUnderWay) throw new QwenImageProviderError("qwen-request-cancelled");
    return this.#requests.run(requestId, (signal) => Promise.race([work(client, signal), whenCancelled(signal)]));
  }

  /** Call when a picture has come that its screen no longer waited for. */
  tellOfLate(kind: LateKind, requestId: string): void {
    if (this.#late.has(requestId)) return;
    this.#late.add(requestId);
    this.emit("late", kind);
  }

  /** Returns whether such a request was running. */
  cancel(requestId: string): boolean {
    return this.#requests.abort(requestId);
  }
}
