/*
 * Plays the block sender with the keyboard, and reads its state from the data attributes of the
 * game element. The test reorders the planned blocks, sends a batch, restarts, and then fills the
 * stack until the match is decided. It leaves at that moment and looks for the trophy.
 */
import { expect, test } from "vitest";
import { Player } from "../src/games/kit/key-play.fixture";
import { countTurns } from "../tools/count-turns";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, openTrophies, setFrameTime } from "./game-probes";
import { petCanvas } from "./pet-probes";

test("the block sender begins again when asked to, and is won by a user who leaves before the result is shown", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, hasWebGL: false });
  const board = await openGame(desktop, "tetris", { difficulty: "artificial-idiot" });
  const player = new Player(desktop.page, board);
  const read = (name: string) => board.getByTestId("tetris-game").getAttribute(`data-${name}`);
  await board.locator("[role=group] > canvas:not([data-scene-loading])").waitFor();

  // Position 2 moved one place earlier swaps the first two: a,b,c becomes b,a,c, and the rest has
  // to stay as it was.
  const [first, second, ...rest] = (await read("planning-queue"))!.split(",");
  await board.getByRole("option", { name: /^Position 2/ }).click();
  await board.getByRole("button", { name: "Earlier" }).click();
  await expect.poll(() => read("planning-queue")).toBe([second, first, ...rest].join());

  await setFrameTime(desktop);
  const sent = () => read("batch-index").then(Number);
  for (const turn = countTurns(500, "the first batch"); (await sent()) === 0; turn()) await player.tap("KeyH");
  await player.tap("KeyR");
  await board.getByTestId("game-give-up").click();
  // The index was above 0 before the restart, so its return to 0 shows that a new match has begun.
  await expect.poll(sent).toBe(0);

  // The win counts from the moment when the stack has reached the top.
  const isDecided = async () => ["smash", "game-over"].includes((await read("phase"))!);
  for (const turn = countTurns(3000, "the full stack"); !(await isDecided()); turn()) await player.tap("KeyH");
  // The click follows at once, without waiting for a result card, so the trophy can't depend on
  // one being seen.
  await board.getByTestId("desktop-game-leave").click();
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  await (await openTrophies(desktop)).getByText("Block Drop").waitFor();
});
