// Takes the README's pictures from the running application, into docs/.

import { writeFile } from "node:fs/promises";
import { createCanvas, loadImage } from "@napi-rs/canvas";
import { previewCanvas } from "../e2e/creator-probes";
import { type Desktop, startDesktop } from "../e2e/desktop";
import { menuPathTo, petCanvas } from "../e2e/pet-probes";
import { ensureBuilt } from "../scripts/build.mjs";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../src/pet-window/canvas/stage";
import type { Context2D } from "../src/shell/window/surface";
import { encodeJpeg } from "../tools/node-canvas";
import { drawSheet, inRows } from "./kit/contact-sheet";
import { GAME_CELL, gameCells } from "./kit/game-cells";

/**
 * Options for a screenshot. The ending .jpg makes it a JPEG, the format for which a quality may be
 * given.
 */
const picture = (name: string) => ({ path: `docs/${name}.jpg`, quality: 88 });

/** The pet's window in each of some states, side by side. */
async function petStrip(desktop: Desktop): Promise<Buffer> {
  const states = ["cheer", "cook", "readBook", "sleep"];
  // One stage width for each state, so the third picture begins at twice STAGE_WIDTH.
  const strip = createCanvas(STAGE_WIDTH * states.length, STAGE_HEIGHT);
  for (const [index, state] of states.entries()) {
    await desktop.chooseFromPetMenu(...menuPathTo(state, "en"));
    // Choosing from the menu does not mean that the state is on show yet; the shot has to wait
    // until the canvas reports both the state and its assets.
    await petCanvas(desktop, { state, "assets-ready": "true" }).waitFor();
    // A room is entered first.
    await desktop.page.waitForTimeout(index === 0 ? 500 : 5000);
    const shot = await loadImage(await desktop.windowElement("pet").screenshot());
    strip.getContext("2d").drawImage(shot, index * STAGE_WIDTH, 0);
  }
  return strip.encode("jpeg", 88);
}

/** Six games in mid-play. */
async function gamesOnTheirBoards(desktop: Desktop): Promise<Buffer> {
  // Two thirds of GAME_CELL: 720 becomes 480, and 580 becomes 386.67, rounded up to 387.
  const cellSize = { width: 480, height: 387 };
  const cells = await gameCells(desktop, ["claw", "combat", "bark-duel", "fishing", "volleyball", "bomber"]);
  // Just the drawing is carried over, which leaves the labels out of the README's picture.
  const smallCells = cells.map(({ draw }) => ({
    draw(context: Context2D) {
      // The drawing lays itself out for GAME_CELL, so the context shrinks before it runs.
      context.scale(cellSize.width / GAME_CELL.width, cellSize.height / GAME_CELL.height);
      draw(context);
    },
  }));
  // Six cells in rows of three make two rows on one ground.
  return encodeJpeg(drawSheet(inRows(smallCells, 3, cellSize, ["slate"])));
}

await ensureBuilt();
/**
 * The viewport is also the size of docs/desktop.jpg, which is a shot of the whole page.
 */
const desktop = await startDesktop({ random: 0.5, viewport: { width: 1440, height: 860 } });
const { page } = desktop;
// The steps build on one another: the welcome window leads to the guide, closing the guide brings
// up the creator, and the pet is photographed once the creator is closed.
try {
  await desktop.frame("welcome");
  await page.waitForLoadState("networkidle");
  await desktop.windowElement("welcome").screenshot(picture("welcome"));

  await desktop.window("welcome").getByRole("button", { name: "Try the local companion first" }).click();
  await desktop.window("onboarding").locator("#root > *").first().waitFor();
  await desktop.closeWindow("onboarding");
  // A companion without a character gets the creator once the guide is closed.
  await previewCanvas(desktop.window("import"), { "assets-ready": "true" }).waitFor();
  // Gives the desktop time to come to rest after the creator's preview is ready.
  await page.waitForTimeout(2000);
  await page.screenshot(picture("desktop"));
  await desktop.closeWindow("import");
  await writeFile("docs/pet.jpg", await petStrip(desktop));

  await writeFile("docs/games.jpg", await gamesOnTheirBoards(desktop));
} finally {
  // Runs after a failed step too, so the started desktop does not outlive the program.
  await desktop.close();
}
