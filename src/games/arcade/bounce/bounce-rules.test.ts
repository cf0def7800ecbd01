/*
 * Tests the bounce rules one tick at a time, mostly by overriding a few fields of a fresh state
 * and stepping it once. Expected values therefore include that tick's gravity and movement.
 */
import { expect, it } from "vitest";
import { NO_ARCADE_INPUT } from "../arcade-rules";
import { BOUNCE_RULES, type BounceState, computeBounceSquash } from "./bounce-rules";

const start = BOUNCE_RULES.create(7, "homo-sapiens");
const tick = (change: Partial<BounceState>, input = NO_ARCADE_INPUT) =>
  BOUNCE_RULES.step({ ...start, ...change }, input);

it("lands on a platform only while falling", () => {
  // Falling, the feet come to 306.4, inside the landing band from 300 to 314.4. Rising, they come
  // to 302.4, which is within the platform too, so only the direction of flight prevents a
  // landing.
  const crossing = { petY: 280, platforms: [{ x: 260, y: 300, width: 80, landingMs: 0 }] };
  expect(tick({ ...crossing, vy: 2 })).toMatchObject({ vy: -12, landingMs: 180, events: [{ type: "landed" }] });
  expect(tick({ ...crossing, vy: -2 })).toMatchObject({ vy: -1.6, events: [] });
});

it("catches a player who has not found the keys yet", () => {
  for (let seed = 1; seed <= 20; seed++) {
    let state = BOUNCE_RULES.create(seed, "artificial-intelligence");
    // Five seconds without input, on the narrowest platforms.
    while (state.ticks < 300 && !state.outcome) state = BOUNCE_RULES.step(state, NO_ARCADE_INPUT);
    expect(state.outcome).not.toBe("loss");
  }
});

it("brings the figure in from the other side", () => {
  // One tick at speed 5 leads to -50, past the limit of -48; from 598 it leads to 603, past 600.
  expect(tick({ petX: -45 }, { ...NO_ARCADE_INPUT, moveX: -1 }).petX).toBe(600);
  expect(tick({ petX: 598 }, { ...NO_ARCADE_INPUT, moveX: 1 }).petX).toBe(-48);
});

it("is won at exactly the target, and lost by a fall from any height", () => {
  // Gravity makes the speed -5, so the view scrolls by 5: 994 becomes 999, still 99 meters, and
  // 995 becomes exactly 1000.
  expect(tick({ petY: 160, vy: -5.4, cameraY: 994 })).toMatchObject({ score: 99, outcome: null });
  expect(tick({ petY: 160, vy: -5.4, cameraY: 995 })).toMatchObject({ score: 100, outcome: "win" });
  const fallen = tick({ petY: 449, vy: 5, score: 42 });
  expect([fallen.outcome, BOUNCE_RULES.score(fallen)]).toEqual(["loss", { height: 42, target: 100 }]);
});

it.each([
  [-1, 90, false, 0.935],
  [1, 60, false, 0.84],
  [0, 0, false, 0.9],
  [-1, 90, true, 1],
])("squashes at speed %s, %s ms from the landing's end, reduced motion %s, to %s", (vy, landingMs, reduced, squash) => {
  expect(computeBounceSquash(vy, landingMs, reduced)).toBeCloseTo(squash);
});
