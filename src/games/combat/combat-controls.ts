import type { CombatInput } from "./rules/combat-input";
import type { Axis } from "./rules/fighter";

/** Each key by its place on the keyboard, in the order of the buttons on the screen. */
export const COMBAT_KEY_BINDINGS = {
  left: "KeyA",
  right: "KeyD",
  up: "KeyW",
  down: "KeyS",
  attack: "KeyJ",
  guard: "Space",
  parry: "KeyK",
  evade: "KeyL",
} as const;

export type CombatControl = keyof typeof COMBAT_KEY_BINDINGS;
export const COMBAT_CONTROLS = Object.keys(COMBAT_KEY_BINDINGS) as readonly CombatControl[];

type Device = "keys" | "pointer";

/** What the player holds and has pressed, on the keyboard and on the screen's buttons. */
export class CombatControls {
  readonly #held: Record<Device, Set<CombatControl>> = { keys: new Set(), pointer: new Set() };
  readonly #pressed = new Set<CombatControl>();

  press(control: CombatControl, device: Device): void {
    this.#held[device].add(control);
    this.#pressed.add(control);
  }

  release(control: CombatControl, device: Device): void {
    this.#held[device].delete(control);
  }

  releaseAll(): void {
    for (const marks of [this.#held.keys, this.#held.pointer, this.#pressed]) marks.clear();
  }

  /** Call once a frame: it uses up the presses. */
  sample(): CombatInput {
    const { keys, pointer } = this.#held;
    const axis = (less: CombatControl, more: CombatControl) => {
      const on = (held: Set<CombatControl>) => Number(held.has(more)) - Number(held.has(less));
      return (on(pointer) || on(keys)) as Axis;
    };
    const input = {
      moveX: axis("left", "right"),
      aimY: axis("up", "down"),
      guardHeld: keys.has("guard") || pointer.has("guard"),
      attackPressed: this.#pressed.has("attack"),
      parryPressed: this.#pressed.has("parry"),
      evadePressed: this.#pressed.has("evade"),
    };
    this.#pressed.clear();
    return input;
  }
}
