const FIRST_REPEAT_MS = 185;
const REPEAT_MS = 92;

/** Turns a held direction into single moves: one at once, the next after a while, then one after the other. */
export class DirectionRepeat {
  #direction = "0,0";
  #dueMs = 0;

  /** Call once a frame; returns whether the direction acts in this one. */
  acts(moveX: number, moveY: number, nowMs: number): boolean {
    const direction = `${moveX},${moveY}`;
    const isNew = direction !== this.#direction;
    this.#direction = direction;
    if (direction === "0,0" || (!isNew && nowMs < this.#dueMs)) return false;
    this.#dueMs = nowMs + (isNew ? FIRST_REPEAT_MS : REPEAT_MS);
    return true;
  }
}
