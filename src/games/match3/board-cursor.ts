import { clamp } from "../../shell/numbers";
import type { PlayerInput } from "../kit/player-input";
import { BOARD_SIZE, type Cell, cellDistance, type Swap } from "./board/match3-board";

const FIRST_REPEAT_MS = 285;
const REPEAT_MS = 105;
const STILL: Cell = { x: 0, y: 0 };

/** When two directions are held, the horizontal one wins. */
const match3AxisStep = ({ moveX, moveY }: PlayerInput): Cell => ({ x: moveX, y: moveX ? 0 : moveY });

/** A player's cursor, and the piece that they have picked up. */
export class BoardCursor {
  cell: Cell;
  selected: Cell | null = null;
  #heldStep = STILL;
  #repeatInMs = 0;

  constructor(cell: Cell) {
    this.cell = cell;
  }

  /** A direction moves the cursor at once, and again and again while it is held. */
  steer(input: PlayerInput, stepMs: number): void {
    const step = match3AxisStep(input);
    if (cellDistance(step, this.#heldStep) > 0) {
      this.#heldStep = step;
      this.#repeatInMs = FIRST_REPEAT_MS;
    } else {
      this.#repeatInMs -= stepMs;
      if (this.#repeatInMs > 0) return;
      this.#repeatInMs += REPEAT_MS;
    }
    const within = (value: number) => clamp(value, 0, BOARD_SIZE - 1);
    this.cell = { x: within(this.cell.x + step.x), y: within(this.cell.y + step.y) };
  }

  /** Makes the next held direction count as newly pressed. */
  release(): void {
    this.#heldStep = STILL;
  }

  /** Picks up or puts down the piece under the cursor. Returns the swap when a neighbor was picked up before. */
  confirm(): Swap | null {
    const { selected, cell } = this;
    const distance = selected && cellDistance(selected, cell);
    this.selected = distance === 0 || distance === 1 ? null : cell;
    return selected && distance === 1 ? { from: selected, to: cell } : null;
  }
}
