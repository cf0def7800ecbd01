import type { RigCutout } from "../../../../rig/cutout/cutout";
import type { CutoutRigOptions } from "../../../../rig/cutout/cutout-rig";
import { type CutoutRig, releaseCutoutRig } from "../../../../rig/cutout/window/cutout-rig";
import { type Clock, Timer } from "../../../../shell/frame-clock";
import { StateStore } from "../../../../shell/state-store";

/** A slider or a brush changes the cutout many times a second; only where it rests is worth a cut. */
const SETTLING_MS = 120;

export interface CutRequest extends CutoutRigOptions {
  cutout: RigCutout;
}

interface CutPreviewState {
  /** The last finished cut, which stays until the next one is there. */
  cut: CutoutRig | null;
  isCutting: boolean;
}

/** Keeps a cut of the picture in step with the cutout that is being edited. The latest request wins. */
export class CutPreview extends StateStore<CutPreviewState> {
  readonly #settling: Timer;
  #wanted: string | null = null;
  #running: AbortController | null = null;

  constructor(
    clock: Clock,
    private readonly build: (request: CutRequest, signal: AbortSignal) => Promise<CutoutRig | null>,
    private readonly onFailure: (error: unknown) => void,
  ) {
    super({ cut: null, isCutting: false });
    this.#settling = new Timer(clock);
  }

  request(request: CutRequest): void {
    // A save returns the same rig in new objects.
    const wanted = JSON.stringify(request);
    if (wanted === this.#wanted) return;
    this.#wanted = wanted;
    this.#running?.abort();
    this.#settling.start(this.state.cut ? SETTLING_MS : 0, () => void this.#cut(request));
    this.set({ isCutting: true });
  }

  /** Ends the work and frees the cut. */
  release(): void {
    this.#wanted = null;
    this.#settling.stop();
    this.#running?.abort();
    this.#show(null);
  }

  async #cut(request: CutRequest): Promise<void> {
    this.#running = new AbortController();
    const { signal } = this.#running;
    try {
      const cut = await this.build(request, signal);
      if (!signal.aborted) this.#show(cut);
      else if (cut) releaseCutoutRig(cut);
    } catch (error) {
      if (signal.aborted) return;
      this.#wanted = null;
      this.set({ isCutting: false });
      this.onFailure(error);
    }
  }

  #show(cut: CutoutRig | null): void {
    if (this.state.cut) releaseCutoutRig(this.state.cut);
    this.set({ cut, isCutting: false });
  }
}
