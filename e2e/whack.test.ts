/*
 * Plays a whack duel in a real window, first by hand to check the aim by pointer and by held key,
 * then by a small player that runs inside the page until the match is over. Both read the state of
 * the game from the data attributes of its root element. The duel starts with the hammer, and the
 * result card must show a score for each role before the test returns to the lobby.
 */
import { expect, test } from "vitest";
import { Player } from "../src/games/kit/key-play.fixture";
import { GARDEN_SIZE, holeCenter } from "../src/games/whack/garden-layout";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, setFrameTime } from "./game-probes";

/** Runs in the page, by keys. The hammer goes after the mole, and the mole after the stars. */
async function playWhack({ dataset: seen, ownerDocument: { body } }: HTMLElement): Promise<void> {
  // `evaluate` sends this function to the page as text, so its helpers must stay inside it:
  // nothing from the module's scope exists there.
  const press = (code: string) => {
    for (const type of ["keydown", "keyup"]) body.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
  };
  for (const turn = window.countTurns(5000, "the end of the duel"); seen.phase !== "match-over"; turn()) {
    // `seen` is the element's live dataset, so each turn reads the present role and holes, also
    // after the roles have changed.
    const isMole = seen.p1Role === "mole";
    const from = Number(isMole ? seen.moleHole : seen.hammerAimHole);
    const to = Number(isMole ? seen.starHole : seen.moleHole);
    const isUp = seen.moleSurfaced === "true";
    // A mole presses when it is up, to dive, or when it is under the star. A hammer strikes only
    // at a surfaced mole in its own hole, and otherwise waits there. The holes are numbered in
    // rows of three, and the column is put right before the row: from 8 to 3, KeyA leads over 7 to
    // 6, then KeyW to 3.
    if (isMole ? isUp || from === to : isUp && from === to) press("KeyF");
    else if (from % 3 !== to % 3) press(from % 3 < to % 3 ? "KeyD" : "KeyA");
    else if (from !== to) press(from < to ? "KeyS" : "KeyW");
    // The screen may follow a frame late, and a mole that presses again by then dives before it has its star.
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
  }
}

test("the whack duel is played in both roles to a result", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, hasWebGL: false });
  const board = await openGame(desktop, "whack", { difficulty: "artificial-idiot" });
  const player = new Player(desktop.page, board);
  const read = () => board.getByTestId("whack-game").evaluate((root) => ({ ...root.dataset }));
  await board.getByTestId("whack-role-hammer").click();
  await board.getByTestId("whack-start").click();
  await board.locator('[data-phase="playing"][data-p1-role="hammer"]').waitFor();

  const stage = (await board.locator("[role=group] > canvas").boundingBox())!;
  // One scale serves both axes, which holds as long as the canvas keeps the proportions of the
  // garden.
  const pointAt = (hole: number) => {
    const [{ x, y }, scale] = [holeCenter(hole), stage.width / GARDEN_SIZE.width];
    return desktop.page.mouse.move(stage.x + x * scale, stage.y + y * scale);
  };
  await pointAt(8);
  await player.tap("KeyF");
  await expect.poll(read).toMatchObject({ hammerAimHole: "8" });
  await desktop.page.keyboard.down("KeyA");
  // Holes 8 and 6 are the two ends of one row, so the held key has to carry the aim two steps. It
  // is let go only after the aim has arrived.
  await expect.poll(read).toMatchObject({ hammerAimHole: "6" });
  await desktop.page.keyboard.up("KeyA");

  await setFrameTime(desktop);
  await board.getByTestId("whack-game").evaluate(playWhack);
  const [hits, stars] = await board.getByTestId("game-result-card").locator("dd").allTextContents();
  // The first digit can't be 0, so the player must have scored at least once in each role.
  expect(hits).toMatch(/^[1-9]/);
  expect(stars).toMatch(/^[1-9]/);

  await board.getByRole("button", { name: "Choose the first role again" }).click();
  await expect.poll(read).toMatchObject({ phase: "lobby" });
  expect(await board.locator("[data-game-frame] canvas").count()).toBe(0);
});
