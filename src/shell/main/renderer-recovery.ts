import type { WebContents } from "electron";
import { logFor } from "../log";

const log = logFor("shell");

const RENDERER_UNRESPONSIVE_MS = 10_000;
const RENDERER_CRASH_WINDOW_MS = 60_000;
const RENDERER_RECOVERY_MAX_MS = 5000;
const RENDERER_RECOVERY_BASE_MS = 250;
/** Chromium's code for a load that another one replaced; that is no failure. */
const ERR_ABORTED = -3;

export interface RecoveryCallbacks {
  /** A reload is on its way. */
  onRecovering(): void;
  /** The reloaded page is there. */
  onRecovered(): void;
}

/** Reloads a page that crashed, hangs or failed to load; the more often that happens in a minute, the later. */
export class RendererRecovery {
  readonly #page: WebContents;
  readonly #callbacks: RecoveryCallbacks;
  #recoveryTimes: number[] = [];
  #recoveryTimer: NodeJS.Timeout | undefined;
  #unresponsiveTimer: NodeJS.Timeout | undefined;
  #recovering = false;
  #stopped = false;

  constructor(page: WebContents, callbacks: RecoveryCallbacks) {
    this.#page = page;
    this.#callbacks = callbacks;

    page.on("render-process-gone", (_event, { reason }) => {
      if (reason !== "clean-exit") this.schedule(`render-process-gone:${reason}`);
    });
    page.on("did-fail-load", (_event, code, _description, _address, isMainFrame) => {
      if (isMainFrame && code !== ERR_ABORTED) this.schedule("load-failed");
    });
    page.on("unresponsive", () => {
      this.#unresponsiveTimer ??= setTimeout(() => this.#endHangingPage(), RENDERER_UNRESPONSIVE_MS);
    });
    page.on("responsive", () => this.#cancelUnresponsiveTimer());
    page.on("did-finish-load", () => {
      // Chromium's error page finishes loading too; then the next reload is pending and must stay so.
      if (!this.#recovering || this.#recoveryTimer) return;
      this.#recovering = false;
      callbacks.onRecovered();
    });
  }

  /** Does nothing while a reload is pending already. */
  schedule(reason: string): void {
    this.#cancelUnresponsiveTimer();
    if (this.#stopped || this.#recoveryTimer) return;
    this.#callbacks.onRecovering();

    const now = Date.now();
    this.#recoveryTimes = this.#recoveryTimes.filter((time) => now - time <= RENDERER_CRASH_WINDOW_MS);
    const delay = Math.min(RENDERER_RECOVERY_MAX_MS, RENDERER_RECOVERY_BASE_MS * 2 ** this.#recoveryTimes.length);
    this.#recoveryTimes.push(now);
    this.#recovering = true;
    log.warn(`The companion's page is gone (${reason}) and comes back in ${delay} ms`);
    this.#recoveryTimer = setTimeout(() => this.#reload(), delay);
  }

  /** For good: when the window has closed or the application quits. */
  stop(): void {
    this.#stopped = true;
    clearTimeout(this.#recoveryTimer);
    this.#cancelUnresponsiveTimer();
  }

  /** A reload would wait for the very process that hangs. Its end is reported while the reload is pending already. */
  #endHangingPage(): void {
    this.schedule("unresponsive-timeout");
    if (!this.#stopped) this.#page.forcefullyCrashRenderer();
  }

  #reload(): void {
    this.#recoveryTimer = undefined;
    try {
      this.#page.reloadIgnoringCache();
    } catch (error) {
      log.error("The companion's page could not be brought back:", error);
      this.schedule("reload-failed");
    }
  }

  #cancelUnresponsiveTimer(): void {
    clearTimeout(this.#unresponsiveTimer);
    this.#unresponsiveTimer = undefined;
  }
}
