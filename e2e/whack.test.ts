import { expect, test } from "vitest";
import { Player } from "../src/games/kit/key-play.fixture";
import { GARDEN_SIZE, holeCenter } from "../src/games/whack/garden-layout";
import { directionToward } from "../src/games/whack/holes";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame } from "./game-probes";

function keyToward(from: number, to: number): string {
  const { moveX, moveY } = directionToward(from, to);
  if (moveX !== 0) return moveX > 0 ? "KeyD" : "KeyA";
  return moveY > 0 ? "KeyS" : "KeyW";
}

test("the whack duel is played in both roles to a result", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, pace: 4 });
  const board = await openGame(desktop, "whack", { difficulty: "artificial-idiot" });
  const player = new Player(desktop.page, board);
  const read = () => board.getByTestId("whack-game").evaluate((root) => ({ ...root.dataset }));
  await board.getByTestId("whack-role-hammer").click();
  await board.getByTestId("whack-start").click();
  await board.locator('[data-phase="playing"][data-p1-role="hammer"]').waitFor();

  const stage = (await board.locator("[role=group] > canvas").boundingBox())!;
  const pointAt = (hole: number) => {
    const [{ x, y }, scale] = [holeCenter(hole), stage.width / GARDEN_SIZE.width];
    return desktop.page.mouse.move(stage.x + x * scale, stage.y + y * scale);
  };
  await pointAt(8);
  await player.tap("KeyF");
  await expect.poll(read).toMatchObject({ hammerAimHole: "8" });
  await desktop.page.keyboard.down("KeyA");
  await expect.poll(read).toMatchObject({ hammerAimHole: "6" });
  await desktop.page.keyboard.up("KeyA");

  for (let seen = await read(); seen.phase !== "match-over"; seen = await read()) {
    const [mole, star] = [Number(seen.moleHole), Number(seen.starHole)];
    if (seen.p1Role === "mole") {
      await player.tap(mole === star || seen.moleSurfaced === "true" ? "KeyF" : keyToward(mole, star));
    } else {
      await pointAt(mole);
      if (seen.moleSurfaced === "true") await player.tap("KeyF");
    }
  }
  const [hits, stars] = await board.getByTestId("game-result-card").locator("dd").allTextContents();
  expect(hits).toMatch(/^[1-9]/);
  expect(stars).toMatch(/^[1-9]/);

  await board.getByRole("button", { name: "Choose the first role again" }).click();
  await expect.poll(read).toMatchObject({ phase: "lobby" });
  expect(await board.locator("[data-game-frame] canvas").count()).toBe(0);
});
