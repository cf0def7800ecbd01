/*
 * Plays the claw machine and the fishing duel to their results with the scripted players, which
 * run inside the page. The tests set up the game and the frame time first, hand over the game
 * element, and then compare its data attributes with what the result card shows.
 */
import { expect, test } from "vitest";
import { grabToy, playDuel } from "./claw-and-fishing-probes";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, setFrameTime } from "./game-probes";

test("toys that are won stay in the collection, even if the stored one was broken", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, hasWebGL: false });
  // The broken entry has to be in place before the game opens. The count of 0 below shows that the
  // game copes with it.
  await (await desktop.frame("pet")).evaluate(
    (key) => localStorage.setItem(key, "{broken"),
    "hobnest.claw-collection.v1",
  );
  const board = await openGame(desktop, "claw", { difficulty: "artificial-intelligence" });
  const game = board.getByTestId("claw-game");
  expect(await game.getAttribute("data-owned-toy-count")).toBe("0");

  // In longer ones the claw would step over a heavy toy's middle, there and back.
  await setFrameTime(desktop, 40);
  expect(await grabToy(game)).toBe("Judge the grip by eye");
  // The call above was the first attempt, so four more use up the five.
  for (let attempt = 1; attempt < 5; attempt++) await grabToy(game);
  await board.getByTestId("claw-result").waitFor();
  const caught = await game.getAttribute("data-caught-count");
  expect(caught).not.toBe("0");
  expect(await board.getByTestId("claw-result").getByRole("listitem").count()).toBe(Number(caught));

  await board.getByTestId("game-result-card").getByRole("button").first().click();
  await expect.poll(() => game.getAttribute("data-attempts-remaining")).toBe("5");

  await desktop.restart();
  await openGame(desktop, "claw");
  // The collection began at 0, so after the restart it has to hold as many toys as that one round
  // caught.
  expect(await game.getAttribute("data-owned-toy-count")).toBe(caught);
});

test("the fishing duel is played in both roles to a result", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, hasWebGL: false });
  const board = await openGame(desktop, "fishing");
  const game = board.getByTestId("fishing-game");
  await board.getByTestId("fishing-choose-rod").press("Enter");
  await board.getByTestId("fishing-start").press("Enter");
  await board.locator('[data-p1-role="rod"]').waitFor();

  await setFrameTime(desktop);
  await playDuel(game);
  // The user began with the rod, so ending as the fish proves that the roles were swapped.
  expect(await game.getAttribute("data-p1-role")).toBe("fish");
  // Two rounds give two points in all, which leaves these three scores.
  expect(await board.getByTestId("game-result-card").innerText()).toMatch(/You (1 : 1|0 : 2|2 : 0) AI/);

  await board.getByRole("button", { name: "Choose a new opening role" }).click();
  expect(await board.getByTestId("fishing-choose-rod").getAttribute("aria-pressed")).toBe("true");
});
