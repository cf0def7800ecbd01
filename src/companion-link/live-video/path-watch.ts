import { type Clock, Timer } from "../../shell/frame-clock";
import type { NetworkMode } from "../link-status";
import {
  type LiveConnectionQuality,
  type LiveTrafficSample,
  sampleLiveConnectionQuality,
} from "../live/connection-quality";
import { hasAllowedPair, type StatsReport } from "../live/selected-pair";
import { PEER_FAILURES } from "./peer-failures";

const SELECTED_PAIR_CHECKS = 4;
const CHECK_PAUSE_MS = 50;
const LIVE_STATS_INTERVAL_MS = 2000;

export type TransportDirection = "sending" | "receiving";

interface PathWatchParts {
  clock: Clock;
  networkMode: NetworkMode;
  direction: TransportDirection;
  readStats(): Promise<StatsReport>;
}

/** Proves from a connection's statistics that the video takes an allowed path, at its start and for as long as it runs. */
export class PathWatch {
  readonly #parts: PathWatchParts;
  readonly #timer: Timer;
  #sample: LiveTrafficSample | null = null;
  #isStopped = false;

  constructor(parts: PathWatchParts) {
    this.#parts = parts;
    this.#timer = new Timer(parts.clock);
  }

  /** Rejects unless the path shows as allowed. The statistics may lag a moment behind the connection. */
  async verify(): Promise<void> {
    const { clock, networkMode, readStats } = this.#parts;
    for (let check = 0; check < SELECTED_PAIR_CHECKS && !this.#isStopped; check++) {
      if (hasAllowedPair(networkMode, await readStats())) return;
      await new Promise<void>((resolve) => clock.after(CHECK_PAUSE_MS, resolve));
    }
    throw new Error(PEER_FAILURES.unprovenPath);
  }

  /** Measures until it is stopped. Rejects when the path is no longer allowed or can't be read. */
  async follow(onQuality: (quality: LiveConnectionQuality) => void): Promise<void> {
    const { clock, networkMode, direction, readStats } = this.#parts;
    while (!this.#isStopped) {
      const report = await readStats();
      if (this.#isStopped) return;
      if (!hasAllowedPair(networkMode, report)) throw new Error(PEER_FAILURES.changedPath);
      const { snapshot, nextSample } = sampleLiveConnectionQuality(report, direction, this.#sample, clock.now());
      this.#sample = nextSample;
      onQuality(snapshot);
      await new Promise<void>((resolve) => this.#timer.start(LIVE_STATS_INTERVAL_MS, resolve));
    }
  }

  stop(): void {
    this.#isStopped = true;
    this.#timer.stop();
  }
}
