import { type Clock, Timer } from "../../shell/frame-clock";
import type { PetCaptureArea } from "../capture/pet-circle";

const FRAME_INTERVAL_MS = 1000 / 15;
const PET_AREA_DEADLINE_MS = 250;

export interface CirclePumpParts {
  clock: Clock;
  readArea(): Promise<PetCaptureArea | null>;
  /** Sends one frame: the circle of that area, or a blank one for null. */
  sendFrame(area: PetCaptureArea | null): void;
}

/** Asks where the pet is, 15 times a second. While the answer is late, the viewer gets blank frames, never a frozen one. */
export class CirclePump {
  readonly #parts: CirclePumpParts;
  readonly #timer: Timer;
  /** Null unless a question is open. */
  #askedAt: number | null = null;

  constructor(parts: CirclePumpParts) {
    this.#parts = parts;
    this.#timer = new Timer(parts.clock);
  }

  start(): void {
    this.#timer.start(FRAME_INTERVAL_MS, () => this.start());
    if (this.#askedAt === null) void this.#ask();
    else if (this.#isOverdue(this.#askedAt)) this.#parts.sendFrame(null);
  }

  stop(): void {
    this.#timer.stop();
  }

  #isOverdue(since: number): boolean {
    return this.#parts.clock.now() - since > PET_AREA_DEADLINE_MS;
  }

  async #ask(): Promise<void> {
    const { clock, readArea, sendFrame } = this.#parts;
    const askedAt = clock.now();
    this.#askedAt = askedAt;
    const area = await readArea().catch(() => null);
    this.#askedAt = null;
    if (this.#timer.isRunning) sendFrame(this.#isOverdue(askedAt) ? null : area);
  }
}
