/*
 * Feeds made-up key events and gamepads to a `BrowserGameInputRouter` and checks the frames it
 * returns. `setUp` builds the router on a plain event target that serves as its window, and
 * returns helpers for pressing keys, setting pads and losing the focus. Events reach the router as
 * they are dispatched, while pads are only seen when a sample is taken. Sampling uses up the
 * presses, so the number and order of samples matter in each test.
 */
import { expect, it } from "vitest";
import { NEUTRAL_PLAYER_INPUT } from "../player-input";
import { BrowserGameInputRouter, type InputRouterOptions } from "./input-router";

function setUp(options: InputRouterOptions = { enabledPlayers: ["p1"] }) {
  // The router gets this same array at every sample, so a change by `pad` shows in the next one.
  const pads: object[] = [];
  const target = Object.assign(new EventTarget(), { navigator: { getGamepads: () => pads } });
  const router = new BrowserGameInputRouter(target as unknown as Window, options);
  return {
    router,
    blur: () => target.dispatchEvent(new Event("blur")),
    /** Returns whether the game took the key. `inside` is the kind of element that has the focus. */
    key(type: "keydown" | "keyup", code: string, { repeat = false, inside = "canvas" } = {}) {
      // A plain `Event` has no `code` or `repeat`, so they are added. The modifier keys stay
      // undefined, which counts as not held.
      const event = Object.assign(new Event(type, { cancelable: true }), { code, repeat });
      // `target` can't be assigned on an event, so an own property hides it. Its `closest` finds a
      // match when the selector mentions `inside`; "canvas" is in none of them.
      Object.defineProperty(event, "target", { value: { closest: (selector: string) => selector.includes(inside) } });
      // `dispatchEvent` returns false once a listener has prevented the default, which the router
      // does for the keys it takes.
      return !target.dispatchEvent(event);
    },
    pad(index: number, down: number[], axes = [0, 0]) {
      // Replaces the whole pad: a button that isn't in `down` is up again.
      pads[index] = { axes, buttons: Array.from({ length: 16 }, (_, button) => ({ pressed: down.includes(button) })) };
    },
    // Each call takes a new sample, and so uses up the presses before it.
    p1: () => router.sampleFrame().players.p1,
  };
}

it("reports a press once: when it is over before the sample, and while the key repeats", () => {
  const { key, p1 } = setUp();
  key("keydown", "KeyF");
  key("keyup", "KeyF");
  expect(p1()).toMatchObject({ primaryPressed: true, primaryHeld: false });
  expect(p1()).toEqual(NEUTRAL_PLAYER_INPUT);
  key("keydown", "KeyG");
  expect(p1()).toMatchObject({ secondaryPressed: true, secondaryHeld: true });
  key("keydown", "KeyG", { repeat: true });
  expect(p1()).toMatchObject({ secondaryPressed: false, secondaryHeld: true });
});

it("steers for one sample by a tap that is over before it", () => {
  const { key, p1 } = setUp();
  key("keydown", "KeyA");
  key("keyup", "KeyA");
  expect([p1().moveX, p1().moveX]).toEqual([-1, 0]);
});

it("gives the arrows to the second player, or to the only one", () => {
  for (const [enabledPlayers, p1] of [
    [["p1", "p2"], 0],
    [["p1"], -1],
  ] as const) {
    const { key, router } = setUp({ enabledPlayers });
    key("keydown", "ArrowLeft");
    // The second player's expected value is the rest of -1: with 0 for the first it is -1, and
    // with -1 it is 0.
    expect(router.sampleFrame().players).toMatchObject({ p1: { moveX: p1 }, p2: { moveX: -1 - p1 } });
    key("keyup", "ArrowLeft");
    expect(router.sampleFrame().players.p1.moveX).toBe(0);
  }
});

it("leaves to the page a disabled player's keys, typing, a dialog, and Space on a button, but hears every pad's pause", () => {
  const { key, pad, router } = setUp();
  // Button 0 would be the disabled second player's primary action and must have no effect. Button
  // 9 is pause, which counts from either pad.
  pad(1, [0, 9]);
  expect([
    key("keydown", "Slash"),
    key("keydown", "ArrowLeft", { inside: "input" }),
    key("keydown", "KeyR", { inside: "dialog" }),
    key("keydown", "Space", { inside: "button" }),
  ]).toEqual([false, false, false, false]);
  // Only Space and Enter press a focused button, so R still belongs to the game there. This press,
  // not the one in the dialog, sets `restartPressed` below.
  expect(key("keydown", "KeyR", { inside: "button" })).toBe(true);
  expect(router.sampleFrame()).toEqual({
    players: { p1: NEUTRAL_PLAYER_INPUT, p2: NEUTRAL_PLAYER_INPUT },
    pausePressed: true,
    restartPressed: true,
  });
});

// The rows give the order of precedence: opposite keys cancel out, left wins over right on the
// pad's buttons, a key beats the stick, and the stick beats the buttons from 0.34 on.
it.each([
  { keys: ["KeyA", "KeyD"], buttons: [], stick: 0, moveX: 0 },
  { keys: [], buttons: [14, 15], stick: 0, moveX: -1 },
  { keys: ["KeyD"], buttons: [], stick: -1, moveX: 1 },
  { keys: [], buttons: [15], stick: -0.34, moveX: -1 },
  { keys: [], buttons: [], stick: -0.33, moveX: 0 },
])("steers $moveX with keys $keys, buttons $buttons and the stick at $stick", ({ keys, buttons, stick, moveX }) => {
  const { key, pad, p1 } = setUp();
  for (const code of keys) key("keydown", code);
  pad(0, buttons, [stick, 0]);
  expect(p1().moveX).toBe(moveX);
});

it("reports a held pad button as pressed once", () => {
  // Without `enabledPlayers` the router enables both players, so the second pad plays too.
  const { pad, router } = setUp({});
  pad(1, [1, 9]);
  expect(router.sampleFrame()).toMatchObject({ pausePressed: true, players: { p2: { abilityPressed: true } } });
  expect(router.sampleFrame()).toMatchObject({
    pausePressed: false,
    players: { p2: { abilityPressed: false, abilityHeld: true } },
  });
});

it("lets go of held keys with the focus, and of the window when disposed", () => {
  const { key, blur, p1, router } = setUp();
  key("keydown", "KeyW");
  blur();
  // The press must be dropped along with the held key, or it would still steer up for this one
  // sample.
  expect(p1().moveY).toBe(0);
  router.dispose();
  expect(key("keydown", "KeyW")).toBe(false);
});
