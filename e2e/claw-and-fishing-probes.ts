// Scripted players for the claw machine and the fishing duel. They run in the page, to react within a frame, and know
// only what the screen tells.
import type { Locator } from "playwright-core";

/** Sweeps the claw to and fro with the arrow keys, and drops it once it is well above a toy. */
export function grabToy(game: Locator): Promise<void> {
  return game.evaluate(async ({ dataset: shown, ownerDocument: { body } }: HTMLElement) => {
    const keys = {
      send: (type: string, code: string) => body.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true })),
    };
    const used = shown.attemptsRemaining;
    let direction = "ArrowLeft";
    while (shown.attemptsRemaining === used) {
      if (Number(shown.clawX) < 150) direction = "ArrowRight";
      if (Number(shown.clawX) > 700) direction = "ArrowLeft";
      const isAbove = shown.predictedOutcome === "success" && shown.aimGrade !== "risky";
      const code = isAbove ? "Space" : direction;
      if (shown.gamePhase === "aiming") keys.send("keydown", code);
      await new Promise((resolve) => setTimeout(resolve, 50));
      keys.send("keyup", code);
      // Near a toy it waits until the screen has caught up with the claw.
      if (shown.aimGrade !== "none") await new Promise((resolve) => setTimeout(resolve, 120));
    }
  });
}

/** Plays the duel to its end: as the angler it chases and braces, as the fish it flees and struggles. */
export function playDuel(game: Locator): Promise<void> {
  return game.evaluate(async ({ dataset: shown, ownerDocument: { body } }: HTMLElement) => {
    while (shown.phase !== "match-over") {
      const [isFish, hooked] = [shown.p1Role === "fish", shown.hooked === "true"];
      const [dx, dy] = [Number(shown.fishX) - Number(shown.hookX), Number(shown.fishY) - Number(shown.hookY)];
      const [x, y] = hooked ? [Number(shown.pullX) * -50, Number(shown.pullY) * -50] : [dx, dy];
      const near = Math.hypot(dx, dy) < 50;
      const wanted = {
        KeyA: x < -10,
        KeyD: x > 10,
        KeyW: y < -10,
        KeyS: y > 10,
        KeyF: hooked || near,
        KeyG: isFish && Number(shown.tension) > 52,
        KeyH: !isFish && near,
      };
      for (const [code, down] of Object.entries(wanted))
        body.dispatchEvent(new KeyboardEvent(down ? "keydown" : "keyup", { code, bubbles: true }));
      await new Promise(requestAnimationFrame);
    }
  });
}
