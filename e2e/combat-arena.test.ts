import { expect, test } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame } from "./game-probes";

type Plan = "blocked" | "parried" | "evaded" | "win";

/**
 * Runs in the page, on a clock of its own, so that a slow machine costs no timing. Returns a function that plays by
 * key events until the plan has come true, and tells whether it has.
 */
function takeOverFrames(): (plan: Plan) => Promise<boolean> {
  let waiting = new Map<number, FrameRequestCallback>();
  let [nowMs, lastId] = [performance.now(), 1e6];
  window.requestAnimationFrame = (callback) => {
    waiting.set(++lastId, callback);
    return lastId;
  };
  window.cancelAnimationFrame = (id) => waiting.delete(id);
  const data = document.querySelector<HTMLElement>('[data-testid="combat-game"]')!.dataset;
  const key = (code: string, isDown: boolean) =>
    dispatchEvent(new KeyboardEvent(isDown ? "keydown" : "keyup", { code }));
  const frame = async () => {
    while (waiting.size === 0) await new Promise((resolve) => setTimeout(resolve));
    const due = waiting;
    waiting = new Map();
    nowMs += 40;
    for (const callback of due.values()) callback(nowMs);
    await new Promise((resolve) => setTimeout(resolve));
  };
  return async (plan) => {
    const isDone = () => (plan === "win" ? data.winner === "player" : data.impactOutcome === plan);
    for (let [frames, swingMs] = [0, 0]; frames < 1500 && !isDone() && !data.winner; frames++) {
      swingMs = data.p2Attacking === "true" ? swingMs + 40 : 0;
      const isLanding = swingMs === 200;
      const isNear = Number(data.rivalX) - Number(data.playerX) < 100;
      key("KeyD", !isNear);
      key("Space", plan === "blocked" && swingMs > 0);
      key("KeyL", plan === "evaded" && isLanding);
      key("KeyK", (plan === "parried" || plan === "win") && isLanding);
      // The surest way to win: a blow that was parried is answered at once.
      key("KeyJ", plan === "win" && data.impactOutcome === "parried");
      await frame();
    }
    return isDone();
  };
}

test("a player guards, parries, evades and wins", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "combat", { difficulty: "artificial-idiot" });
  await board.locator('[data-weapon-id="thunder-great-hammer"]').click();
  const play = await (await desktop.frame("pet")).evaluateHandle(takeOverFrames);
  for (const plan of ["blocked", "parried", "evaded", "win"] as const) {
    expect(await play.evaluate((run, given) => run(given), plan), plan).toBe(true);
  }
  expect(await board.getByTestId("game-result-card").getAttribute("data-outcome")).toBe("win");
});
