/*
 * Collects key events as they arrive and merges them with the gamepads' state when a frame is
 * sampled. The listeners pass each event through `#claim`, which leaves the page its own keys, and
 * record the rest in two sets: the keys that are down, and those pressed since the last sample.
 * `sampleFrame` reads both sets and the pads, then clears the presses and remembers the pads'
 * buttons for the next comparison. So one router should have one caller that samples once a frame,
 * and `dispose` ends its listening for good.
 */
import { PLAYER_IDS, type PlayerId } from "../../host/session/participants";
import { type Direction, NEUTRAL_PLAYER_INPUT, type PlayerInput, type PlayerInputFrame } from "../player-input";
import { steeringCode } from "../steering-keys";

/**
 * These names index both the key bindings and `PAD_BUTTONS`, so a new action needs an entry in
 * each.
 */
type Action = "left" | "right" | "up" | "down" | "primary" | "secondary" | "ability";
type KeyBindings = Readonly<Record<Action, readonly string[]>>;

/** Codes name a key's place, whatever the keyboard's layout. */
const PLAYER_KEY_BINDINGS: Readonly<Record<PlayerId, KeyBindings>> = {
  p1: {
    left: ["KeyA"],
    right: ["KeyD"],
    up: ["KeyW"],
    down: ["KeyS"],
    primary: ["KeyF", "Space"],
    secondary: ["KeyG"],
    ability: ["KeyH"],
  },
  p2: {
    left: ["ArrowLeft"],
    right: ["ArrowRight"],
    up: ["ArrowUp"],
    down: ["ArrowDown"],
    primary: ["Enter", "Numpad0"],
    secondary: ["Slash", "Numpad1"],
    ability: ["ShiftRight", "Numpad2"],
  },
};

/**
 * Taken whichever players are enabled. A player's binding to one of these codes would make the key
 * do both things at once.
 */
export const CONTROL_KEY_CODES = { pause: "KeyP", restart: "KeyR" } as const;

/** In the standard gamepad layout. */
const PAD_BUTTONS = {
  primary: 0,
  ability: 1,
  secondary: 2,
  restart: 8,
  pause: 9,
  up: 12,
  down: 13,
  left: 14,
  right: 15,
};
/**
 * The stick steers from this deflection on: -0.34 counts as left, -0.33 as centred. Without it, a
 * stick that rests slightly off centre would steer.
 */
const DEAD_ZONE = 0.34;

export interface InputRouterOptions {
  /** Without the second player, the arrow keys steer the first one too. */
  enabledPlayers?: readonly PlayerId[];
}

/** Whether the page needs the key: to type, in a dialog, for a shortcut, or to press a focused button. */
export function isKeyForPage({ target, code, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
  // The target may be the document or the window, which have no `closest`, hence the optional
  // calls.
  const element = target as Partial<HTMLElement> | null;
  // Shift isn't among them: the right one is itself a player's key, and other keys must reach the
  // game while it is down.
  if (ctrlKey || metaKey || altKey) return true;
  if (element?.isContentEditable || element?.closest?.("input, textarea, select, dialog")) return true;
  return (
    (code === "Space" || code === "Enter") &&
    Boolean(element?.closest?.('button, a[href], [role="button"], [role="link"]'))
  );
}

/**
 * A missing pad or button counts as up.
 */
const isDown = (pad: Gamepad | null, button: number) => pad?.buttons[button]?.pressed ?? false;

/** Turns the keyboard and up to two gamepads into one input frame for each frame of a game. */
export class BrowserGameInputRouter {
  readonly #target: Window;
  readonly #enabledPlayers: readonly PlayerId[];
  readonly #handledCodes: ReadonlySet<string>;
  readonly #heldCodes = new Set<string>();
  /**
   * Presses since the last sample. A code stays here after its key is up, so that a short tap
   * isn't lost between two frames.
   */
  readonly #pressedCodes = new Set<string>();
  /**
   * The buttons as of the last sample. For a pad that wasn't there, the list is empty, so a button
   * already down when the pad appears counts as pressed.
   */
  readonly #previousGamepadButtons: Record<PlayerId, boolean[]> = { p1: [], p2: [] };
  readonly #listening = new AbortController();

  constructor(target: Window = window, { enabledPlayers = PLAYER_IDS }: InputRouterOptions = {}) {
    this.#target = target;
    this.#enabledPlayers = enabledPlayers;
    this.#handledCodes = new Set([
      ...Object.values(CONTROL_KEY_CODES),
      ...enabledPlayers.flatMap((player) => Object.values(PLAYER_KEY_BINDINGS[player]).flat()),
    ]);
    const { signal } = this.#listening;
    // Capturing on the window lets the router see a key before the elements of the page do.
    target.addEventListener("keydown", (event) => this.#onKeyDown(event), { capture: true, signal });
    target.addEventListener("keyup", (event) => this.#onKeyUp(event), { capture: true, signal });
    // A key let go while another window has the focus sends no `keyup` here, and would otherwise
    // stay held.
    target.addEventListener("blur", () => this.#releaseAll(), { signal });
  }

  /** Call once a frame: a press reaches exactly one sample, even when the key is already up again. */
  sampleFrame(): PlayerInputFrame {
    // Asked for anew in every sample, since pads come and go and their buttons send no events.
    const pads = this.#target.navigator.getGamepads?.() ?? [];
    const frame: PlayerInputFrame = {
      players: { p1: { ...NEUTRAL_PLAYER_INPUT }, p2: { ...NEUTRAL_PLAYER_INPUT } },
      pausePressed: this.#pressedCodes.has(CONTROL_KEY_CODES.pause),
      restartPressed: this.#pressedCodes.has(CONTROL_KEY_CODES.restart),
    };
    // The first pad belongs to p1 and the second to p2. Further pads aren't read.
    for (const [index, player] of PLAYER_IDS.entries()) {
      const pad = pads[index] ?? null;
      if (this.#enabledPlayers.includes(player)) frame.players[player] = this.samplePlayer(player, pad);
      // Outside the check for enabled players, so a pad whose player is disabled can still pause
      // and restart.
      frame.pausePressed ||= this.gamepadButtonPressed(player, pad, PAD_BUTTONS.pause);
      frame.restartPressed ||= this.gamepadButtonPressed(player, pad, PAD_BUTTONS.restart);
      // Must come after all reads of this pad. Stored earlier, the buttons would be compared with
      // themselves and no press would ever show.
      this.#previousGamepadButtons[player] = pad?.buttons.map((button) => button.pressed) ?? [];
    }
    // Cleared only after both players have been read.
    this.#pressedCodes.clear();
    return frame;
  }

  /** Reads without using up the presses. */
  samplePlayer(player: PlayerId, pad: Gamepad | null): PlayerInput {
    const keyIn = (codes: ReadonlySet<string>, action: Action) =>
      PLAYER_KEY_BINDINGS[player][action].some((code) => codes.has(code));
    const held = (action: Action) => keyIn(this.#heldCodes, action) || isDown(pad, PAD_BUTTONS[action]);
    const pressed = (action: Action) =>
      keyIn(this.#pressedCodes, action) || this.gamepadButtonPressed(player, pad, PAD_BUTTONS[action]);
    const direction = (less: Action, more: Action, axis: number): Direction => {
      // A key that was tapped and released before the sample still steers in it, through the
      // pressed codes.
      const isSteering = (action: Action) => keyIn(this.#heldCodes, action) || keyIn(this.#pressedCodes, action);
      const [toLess, toMore] = [isSteering(less), isSteering(more)];
      // Both keys together decide nothing, just like neither, and leave it to the pad: with A and
      // D down and the stick at 1, the result is 1.
      if (toLess !== toMore) return toLess ? -1 : 1;
      const stick = pad?.axes[axis] ?? 0;
      if (Math.abs(stick) >= DEAD_ZONE) return stick < 0 ? -1 : 1;
      if (isDown(pad, PAD_BUTTONS[less])) return -1;
      return isDown(pad, PAD_BUTTONS[more]) ? 1 : 0;
    };
    return {
      moveX: direction("left", "right", 0),
      moveY: direction("up", "down", 1),
      primaryHeld: held("primary"),
      secondaryHeld: held("secondary"),
      abilityHeld: held("ability"),
      primaryPressed: pressed("primary"),
      secondaryPressed: pressed("secondary"),
      abilityPressed: pressed("ability"),
      targetHoleIndex: null,
    };
  }

  /**
   * True only on the change from up to down since the last sample. It stores nothing, so asking
   * again before the next sample gives the same answer.
   */
  gamepadButtonPressed(player: PlayerId, pad: Gamepad | null, button: number): boolean {
    return isDown(pad, button) && !this.#previousGamepadButtons[player][button];
  }

  dispose(): void {
    // One signal serves all three listeners, so this removes them together.
    this.#listening.abort();
    this.#releaseAll();
  }

  /** Returns the key's code if the game takes it, else null. A key that the page needs counts as released. */
  #claim(event: KeyboardEvent): string | null {
    // With one player, an arrow key is recorded under the code of the steering key it stands for.
    // `keydown` and `keyup` both pass here, so the release finds the entry that the press made.
    const code = this.#enabledPlayers.includes("p2") ? event.code : steeringCode(event.code);
    if (isKeyForPage(event)) {
      // If the focus moves into a text field while A is held, its `keyup` or next repeat arrives
      // here and stops the steering.
      this.#heldCodes.delete(code);
      this.#pressedCodes.delete(code);
      return null;
    }
    if (!this.#handledCodes.has(code)) return null;
    // Keeps the browser from its own response, such as scrolling by the arrows or Space.
    event.preventDefault();
    return code;
  }

  #onKeyDown(event: KeyboardEvent): void {
    const code = this.#claim(event);
    if (!code) return;
    // Other listeners on the window itself still run, and `useControlKeys` has one there for the
    // same event.
    event.stopPropagation();
    // Two keys that share a code, such as A and the left arrow with one player, make one press
    // while either is held. A repeat after a loss of focus makes the key held again, but not
    // pressed.
    if (!event.repeat && !this.#heldCodes.has(code)) this.#pressedCodes.add(code);
    this.#heldCodes.add(code);
  }

  #onKeyUp(event: KeyboardEvent): void {
    const code = this.#claim(event);
    // The press stays recorded, so the next sample still reports it.
    if (code) this.#heldCodes.delete(code);
  }

  #releaseAll(): void {
    this.#heldCodes.clear();
    this.#pressedCodes.clear();
  }
}
