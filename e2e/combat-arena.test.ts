import { expect, test } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, setFrameTime } from "./game-probes";

const PLANS = ["blocked", "parried", "evaded", "win"] as const;

/**
 * Runs in the page. Plays by key events until one plan after the other has come true. All in one go: in a pause between
 * two, the rival would beat a player who stands still.
 */
async function play(game: HTMLElement, plans: typeof PLANS): Promise<void> {
  const { dataset: data } = game;
  const key = (code: string, isDown: boolean) =>
    dispatchEvent(new KeyboardEvent(isDown ? "keydown" : "keyup", { code }));
  for (const plan of plans) {
    const isDone = () => (plan === "win" ? data.winner === "player" : data.impactOutcome === plan);
    let calmAtMs = performance.now();
    for (const turn = window.countTurns(10_000, `the outcome “${plan}”`); !isDone(); turn()) {
      // The rival may win a round, and gets another one.
      game.querySelector<HTMLElement>("[data-testid=game-result-card] button")?.click();
      if (data.p2Attacking !== "true") calmAtMs = performance.now();
      const swingMs = performance.now() - calmAtMs;
      const isLanding = swingMs >= 200 && swingMs < 240;
      const isNear = Number(data.rivalX) - Number(data.playerX) < 100;
      key("KeyD", !isNear);
      key("Space", plan === "blocked" && swingMs > 0);
      key("KeyL", plan === "evaded" && isLanding);
      key("KeyK", (plan === "parried" || plan === "win") && isLanding);
      // The surest way to win: a blow that was parried is answered at once.
      key("KeyJ", plan === "win" && data.impactOutcome === "parried");
      // The screen follows each frame in a task of its own.
      await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    }
  }
}

test("a player guards, parries, evades and wins", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "combat", { difficulty: "artificial-idiot" });

  // A second mouse button begins no press, since the page would not hear of its end.
  const { mouse } = desktop.page;
  const { x, y } = (await board.getByTestId("combat-game-guard").boundingBox())!;
  await mouse.move(x, y - 200);
  await mouse.down();
  await mouse.move(x + 5, y + 5);
  await mouse.down({ button: "right" });
  await mouse.up({ button: "right" });
  await mouse.up();
  await desktop.page.waitForTimeout(100);
  expect(await board.getByTestId("combat-ready-cue").isVisible()).toBe(true);

  // On a desktop of 768 pixels that is enlarged to 150 %, the last shield hangs within the board's edge, too.
  await desktop.page.setViewportSize({ width: 910, height: 512 });
  const lastShield = board.getByTestId("combat-shield-selector").getByRole("button").last();
  const rightEdge = async () => lastShield.boundingBox().then((box) => box!.x + box!.width);
  await expect.poll(rightEdge).toBeLessThan(900);

  await board.locator('[data-weapon-id="thunder-great-hammer"]').click();
  await setFrameTime(desktop, 40);
  await board.getByTestId("combat-game").evaluate(play, PLANS);
  expect(await board.getByTestId("game-result-card").getAttribute("data-outcome")).toBe("win");
});
