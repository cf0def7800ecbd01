import { type Clock, Timer } from "../../shell/frame-clock";

const FRAME_INTERVAL_MS = 1000 / 15;
const PET_AREA_DEADLINE_MS = 250;

export interface CirclePumpParts<Circle> {
  clock: Clock;
  /** Finds out where the pet is, and takes its circle from the captured display. */
  readCircle(): Promise<Circle | null>;
  /** Sends one frame, a blank one for null. */
  sendFrame(circle: Circle | null): void;
}

/** Reads the pet's circle 15 times a second. While that takes too long, the viewer gets blank frames, never a frozen one. */
export class CirclePump<Circle> {
  readonly #parts: CirclePumpParts<Circle>;
  readonly #timer: Timer;
  /** Null unless a question is open. */
  #askedAt: number | null = null;

  constructor(parts: CirclePumpParts<Circle>) {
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
    const { clock, readCircle, sendFrame } = this.#parts;
    const askedAt = clock.now();
    this.#askedAt = askedAt;
    const circle = await readCircle().catch(() => null);
    this.#askedAt = null;
    if (this.#timer.isRunning) sendFrame(this.#isOverdue(askedAt) ? null : circle);
  }
}
