import { expect, test } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { Player } from "./game-plays";
import { openGame } from "./game-probes";

test("the block sender is played to a trophy, and begins again", { timeout: 300_000 }, async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, pace: 4 });
  const board = await openGame(desktop, "tetris", { difficulty: "artificial-idiot" });
  const player = new Player(desktop.page, board);
  const read = (name: string) => board.getByTestId("tetris-game").getAttribute(`data-${name}`);
  await board.locator("[role=group] > canvas:not([data-scene-loading])").waitFor();

  const [first, second, ...rest] = (await read("planning-queue"))!.split(",");
  await board.getByRole("option", { name: /^Position 2/ }).click();
  await board.getByRole("button", { name: "Earlier" }).click();
  await expect.poll(() => read("planning-queue")).toBe([second, first, ...rest].join());

  const trophy = board.getByText("Game trophy ×1 added to your backpack").waitFor({ timeout: 280_000 });
  while ((await read("phase")) !== "game-over") await player.tap("KeyH");
  await trophy;
  await board.getByText("Your companion is buried in blocks!").waitFor();

  await player.tap("KeyR");
  await expect.poll(() => read("phase")).toBe("planning");
  expect(await read("board-height")).toBe("0");
});
