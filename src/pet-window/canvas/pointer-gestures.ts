import { distance, type Point } from "../../shell/geometry";

export type PetInteraction = "click" | "dblclick" | "contextmenu" | "dragstart" | "dragend";

/** Screen pixels; a hand that clicks is never quite still. */
const DRAG_THRESHOLD = 3;
/**
 * The main process also sets whether the window ignores the mouse, so an unchanged request is repeated after this time.
 */
const REPEAT_REQUEST_MS = 250;

export interface GestureListener {
  moveWindow(deltaX: number, deltaY: number): void;
  setIgnoreMouse(ignore: boolean): void;
  onInteraction(interaction: PetInteraction): void;
}

/** Whether a point of the stage takes the mouse. Elsewhere clicks go to whatever lies under the window. */
const isOnCharacter = ({ x, y }: Point) => x >= 40 && x <= 260 && y >= 95 && y <= 315;

/** Turns what the mouse does over the pet window into drags, clicks and the window's pass-through. */
export class PointerGestures {
  readonly #listener: GestureListener;
  /** Where on the screen the window was last held. */
  #grip: Point | null = null;
  /** Stays set after the release, because the browser then sends a click, which has to be ignored. */
  #hasDragged = false;
  #lastRequest: { ignore: boolean; at: number } | null = null;

  constructor(listener: GestureListener) {
    this.#listener = listener;
  }

  press(onScreen: Point): void {
    this.#grip = onScreen;
    this.#hasDragged = false;
  }

  move(onScreen: Point, onStage: Point, now: number): void {
    if (this.#grip) this.#drag(this.#grip, onScreen);
    else this.#ignoreMouse(!isOnCharacter(onStage), now);
  }

  release(): void {
    if (this.#grip && this.#hasDragged) this.#listener.onInteraction("dragend");
    this.#grip = null;
  }

  leave(now: number): void {
    this.release();
    this.#ignoreMouse(true, now);
  }

  click(kind: "click" | "dblclick"): void {
    if (!this.#hasDragged) this.#listener.onInteraction(kind);
  }

  /** A menu takes the mouse, so the release of a press before it never arrives. */
  openMenu(): void {
    this.release();
    this.#listener.onInteraction("contextmenu");
  }

  #drag(grip: Point, onScreen: Point): void {
    if (!this.#hasDragged) {
      if (distance(grip, onScreen) < DRAG_THRESHOLD) return;
      this.#hasDragged = true;
      this.#listener.onInteraction("dragstart");
    }
    // A window moves by whole pixels. The rest stays in the grip, or the pet would creep out from under the pointer.
    const deltaX = Math.round(onScreen.x - grip.x);
    const deltaY = Math.round(onScreen.y - grip.y);
    if (deltaX === 0 && deltaY === 0) return;
    this.#grip = { x: grip.x + deltaX, y: grip.y + deltaY };
    this.#listener.moveWindow(deltaX, deltaY);
  }

  #ignoreMouse(ignore: boolean, now: number): void {
    if (this.#lastRequest?.ignore === ignore && now - this.#lastRequest.at < REPEAT_REQUEST_MS) return;
    this.#lastRequest = { ignore, at: now };
    this.#listener.setIgnoreMouse(ignore);
  }
}
