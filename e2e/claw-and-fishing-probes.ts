// Scripted players for the claw machine and the fishing duel. They run in the page, to react within a frame, and know
// only what the screen tells.
import type { Locator } from "playwright-core";

/**
 * Sweeps the claw to and fro with the arrow keys, and drops it once it is well above a toy. Returns what the companion
 * says there.
 */
export function grabToy(game: Locator): Promise<string> {
  return game.evaluate(async (element: HTMLElement) => {
    const {
      dataset: shown,
      ownerDocument: { body },
    } = element;
    const send = (type: string, code: string) => body.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
    const frames = async (count: number) => {
      for (; count > 0; count--) await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    };
    const used = shown.attemptsRemaining;
    let direction = "ArrowLeft";
    let wasAbove = false;
    let advice = "";
    for (const turn = window.countTurns(1000, "the claw to drop"); shown.attemptsRemaining === used; turn()) {
      if (Number(shown.clawX) < 150) direction = "ArrowRight";
      if (Number(shown.clawX) > 700) direction = "ArrowLeft";
      const isAbove = shown.predictedOutcome === "success" && shown.aimGrade !== "risky";
      if (isAbove) advice = element.querySelector("figcaption")?.textContent ?? advice;
      // It looks twice before it drops, since the screen may have shown where the claw was.
      const code = !isAbove ? direction : wasAbove ? "Space" : "";
      wasAbove = isAbove;
      const [hasTarget, isNear] = [shown.predictedOutcome !== "no-target", shown.aimGrade !== "none"];
      if (shown.gamePhase === "aiming") send("keydown", code);
      // A key that is only tapped moves the claw by the least step, with which it can't pass over a toy's middle.
      if (!isNear) await frames(1);
      send("keyup", code);
      // Above a toy it waits until the screen has caught up with the claw.
      if (hasTarget) await frames(isNear ? 3 : 2);
    }
    return advice;
  });
}

/** Plays the duel to its end. As the angler it chases and braces; as the fish it swims to the hook, to be done soon. */
export function playDuel(game: Locator): Promise<void> {
  return game.evaluate(async ({ dataset: shown, ownerDocument: { body } }: HTMLElement) => {
    for (const turn = window.countTurns(5000, "the end of the duel"); shown.phase !== "match-over"; turn()) {
      const [isAngler, hooked] = [shown.p1Role === "rod", shown.hooked === "true"];
      const reach = (axis: "X" | "Y") => {
        const toFish = Number(shown[`fish${axis}`]) - Number(shown[`hook${axis}`]);
        if (!isAngler) return -toFish;
        return hooked ? Number(shown[`pull${axis}`]) * -40 : toFish;
      };
      const [x, y] = [reach("X"), reach("Y")];
      const strikes = isAngler && Math.hypot(x, y) < 50;
      const wanted = { KeyA: x < -10, KeyD: x > 10, KeyW: y < -10, KeyS: y > 10, KeyF: strikes, KeyH: strikes };
      for (const [code, down] of Object.entries(wanted)) {
        body.dispatchEvent(new KeyboardEvent(down ? "keydown" : "keyup", { code, bubbles: true }));
      }
      await new Promise(requestAnimationFrame);
    }
  });
}
