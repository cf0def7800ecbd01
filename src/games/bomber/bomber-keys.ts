import type { BomberDirection, BomberInput } from "./bomber-state";

const WALKING_KEYS: Readonly<Record<string, BomberDirection>> = {
  KeyW: "up",
  KeyD: "right",
  KeyS: "down",
  KeyA: "left",
};
const BOMB_KEYS = ["KeyF", "Space"];

export const isBomberKey = (code: string) => code in WALKING_KEYS || BOMB_KEYS.includes(code);

/** On a grid the newest direction wins, and the one before takes over again when that key is let go. */
export class BomberKeys {
  /** Newest last. */
  #held: string[] = [];
  /** The presses that no step has seen yet. */
  #pressed: string[] = [];

  press(code: string): void {
    this.release(code);
    this.#held.push(code);
    this.#pressed.push(code);
  }

  release(code: string): void {
    this.#held = this.#held.filter((held) => held !== code);
  }

  clear(): void {
    this.#held = [];
    this.#pressed = [];
  }

  /** Call once for each step: it uses the presses up. */
  readBomberKeys(): BomberInput {
    const walking = [...this.#pressed, ...this.#held].findLast((code) => code in WALKING_KEYS);
    const placeBomb = this.#pressed.some((code) => BOMB_KEYS.includes(code));
    this.#pressed = [];
    return { direction: walking ? WALKING_KEYS[walking]! : null, placeBomb };
  }
}
