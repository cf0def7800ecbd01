import { clamp } from "../../shell/numbers";
import type { Direction, PlayerInput } from "../kit/player-input";
import type { ClawInput } from "./claw-rules";
import { CLAW_MAX_X, CLAW_MIN_X, type ClawState } from "./claw-state";

/** A pointer this near does not move the claw, which would only step back and forth around it. */
const POINTER_SLACK = 5;

/** Joins the ways to steer the claw. A held button on the screen goes before the keys, and those before the pointer. */
export class ClawControls {
  #buttonMove: Direction = 0;
  #pointerX: number | null = null;
  #dropQueued = false;

  holdButton(direction: Direction): void {
    this.#buttonMove = direction;
    if (direction) this.#pointerX = null;
  }

  pointAt(x: number): void {
    this.#pointerX = clamp(x, CLAW_MIN_X, CLAW_MAX_X);
  }

  /** The claw drops in the next step, wherever it is then. */
  queueDrop(): void {
    this.#dropQueued = true;
  }

  /** Call once a step. What was asked for while the claw was busy is forgotten. */
  take(keys: PlayerInput, { phase, claw }: ClawState): ClawInput {
    if (phase !== "aiming") this.reset();
    if (keys.moveX) this.#pointerX = null;
    const toPointer = (this.#pointerX ?? claw.x) - claw.x;
    const moveX = this.#buttonMove || keys.moveX || (Math.abs(toPointer) < POINTER_SLACK ? 0 : Math.sign(toPointer));
    const dropPressed = keys.primaryPressed || this.#dropQueued;
    this.#dropQueued = false;
    return { moveX, dropPressed };
  }

  reset(): void {
    this.#buttonMove = 0;
    this.#pointerX = null;
    this.#dropQueued = false;
  }
}
