import { type FaceBuilderSettings, normalizeFaceBuilderSettings } from "../../character/face/face-settings";

const MAX_STEPS = 60;

/** Whoever owns the design. */
export interface DesignHolder {
  read(): FaceBuilderSettings;
  write(design: FaceBuilderSettings): void;
}

/** For normalized records, whose fields always stand in the same order. */
export const isSameRecord = (a: object, b: object) => JSON.stringify(a) === JSON.stringify(b);

/** Changes a design in steps that can be undone. A drag, however long its way, is one step. */
export class FaceHistory {
  readonly #holder: DesignHolder;
  readonly #onStep: () => void;
  #undoSteps: FaceBuilderSettings[] = [];
  #redoSteps: FaceBuilderSettings[] = [];
  #dragStart: FaceBuilderSettings | null = null;

  /** `onStep` is called when there may be more or less to undo or redo. */
  constructor(holder: DesignHolder, onStep: () => void) {
    this.#holder = holder;
    this.#onStep = onStep;
  }

  get design(): FaceBuilderSettings {
    return normalizeFaceBuilderSettings(this.#holder.read());
  }

  get canUndo(): boolean {
    return this.#undoSteps.length > 0;
  }

  get canRedo(): boolean {
    return this.#redoSteps.length > 0;
  }

  apply(next: FaceBuilderSettings): void {
    const [before, after] = [this.design, normalizeFaceBuilderSettings(next)];
    if (isSameRecord(before, after)) return;
    if (!this.#dragStart) this.#record(before);
    this.#holder.write(after);
  }

  beginDrag(): void {
    this.#dragStart ??= this.design;
  }

  endDrag(): void {
    const start = this.#dragStart;
    this.#dragStart = null;
    if (start && !isSameRecord(start, this.design)) this.#record(start);
  }

  undo(): void {
    this.endDrag();
    this.#move(this.#undoSteps, this.#redoSteps);
  }

  redo(): void {
    this.endDrag();
    this.#move(this.#redoSteps, this.#undoSteps);
  }

  #record(before: FaceBuilderSettings): void {
    this.#undoSteps = [...this.#undoSteps, before].slice(-MAX_STEPS);
    this.#redoSteps = [];
    this.#onStep();
  }

  #move(from: FaceBuilderSettings[], to: FaceBuilderSettings[]): void {
    const design = from.pop();
    if (!design) return;
    to.push(this.design);
    this.#holder.write(design);
    this.#onStep();
  }
}
