import { toFailure } from "../../shell/failure";
import type { Clock } from "../../shell/frame-clock";
import type { StandardPoseDiagnostic, StandardPoseDiagnosticStage } from "./diagnostic";

const DETAIL_LENGTH = 500;

type Run = Pick<StandardPoseDiagnostic, "requestId" | "species">;

/** Tells the log on this device how the stages of one run went. A log that fails troubles nobody. */
export class StageLog {
  readonly #run: Run;
  readonly #clock: Pick<Clock, "now">;
  readonly #record: (diagnostic: StandardPoseDiagnostic) => Promise<unknown>;
  #stage: StandardPoseDiagnosticStage | null = null;
  #startedAt = 0;

  constructor(run: Run, clock: Pick<Clock, "now">, record: (diagnostic: StandardPoseDiagnostic) => Promise<unknown>) {
    this.#run = run;
    this.#clock = clock;
    this.#record = record;
  }

  /** The stage under way. */
  get stage(): StandardPoseDiagnosticStage | null {
    return this.#stage;
  }

  /** Completes the stage before it, unless that is the same one. */
  enter(stage: StandardPoseDiagnosticStage): void {
    if (stage === this.#stage) return;
    this.complete();
    this.#stage = stage;
    this.#startedAt = this.#clock.now();
    this.#send({ stage, outcome: "started" });
  }

  complete(): void {
    this.#end({ outcome: "completed" });
  }

  /** The stage ran to its end, and its result is of no use. */
  reject(code: string): void {
    this.#end({ outcome: "failed", code });
  }

  fail(error: unknown): void {
    const { code } = toFailure(error);
    const isNamed = code !== "unknown" && code !== "explained";
    this.#end({
      outcome: "failed",
      code: isNamed ? code : "standard-pose-unknown-failure",
      detail: String(error).slice(0, DETAIL_LENGTH),
    });
  }

  #end(result: Pick<StandardPoseDiagnostic, "outcome" | "code" | "detail">): void {
    const durationMs = Math.round(this.#clock.now() - this.#startedAt);
    if (this.#stage) this.#send({ stage: this.#stage, durationMs, ...result });
    this.#stage = null;
  }

  #send(event: Omit<StandardPoseDiagnostic, keyof Run>): void {
    this.#record({ ...this.#run, ...event }).catch(() => {});
  }
}
