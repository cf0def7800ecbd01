/*
 * These two tests play the jigsaw through its window, the first about choosing a picture and the
 * second about progress that outlives a restart. The first puts the page's image decoding on hold,
 * so that another picture can be chosen while an upload is still being prepared. The second has
 * the user and the pet place pieces in turn, so the count of placed pieces rises by two for each
 * piece of the user. The steps build on each other: the restart needs the first two pieces to be
 * on the board, and the damaged progress is written only once the puzzle is finished.
 */
import { expect, it } from "vitest";
import { placeJigsawPiece } from "../src/games/jigsaw/jigsaw-match.fixture";
import { Player } from "../src/games/kit/key-play.fixture";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame } from "./game-probes";

/** Runs in the page. Pictures are decoded only once the returned function is called, which waits until one is dropped. */
function holdDecoding() {
  // Kept before the global is replaced, or the replacement would call itself.
  const decode = createImageBitmap;
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const dropped = new Promise<void>((resolve) => {
    URL.revokeObjectURL = () => resolve();
  });
  // After the release this waits on a settled promise, so later uploads in the same page decode
  // without a hold.
  globalThis.createImageBitmap = (source: ImageBitmapSource) => released.then(() => decode(source));
  return () => {
    release();
    return dropped;
  };
}

async function dragJigsawPiece({ board }: Player): Promise<void> {
  const piece = board.locator("[data-piece]").first();
  // A piece and its cell carry the same value: the piece with data-piece "3" is dropped on
  // data-cell "3".
  await piece.dragTo(board.locator(`[data-cell="${await piece.getAttribute("data-piece")}"]`));
}

it("keeps the picture that is chosen while an uploaded one is being prepared", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "jigsaw");
  const upload = board.locator("input[type=file]");
  const file = { name: "desk.png", mimeType: "image/png", buffer: await desktop.page.screenshot() };
  // A function cannot leave the page as a value, so a handle to it is kept and called later.
  const release = await (await desktop.frame("pet")).evaluateHandle(holdDecoding);
  await upload.setInputFiles(file);
  await board.getByRole("radio", { name: "Lakeside Cat Village" }).check();
  // Waits in the page until the upload's address is given up. Checked sooner, the chosen picture
  // could still be replaced afterwards.
  await release.evaluate((decode) => decode());
  expect(await board.getByText("Lakeside Cat Village").isVisible()).toBe(true);

  await upload.setInputFiles(file);
  await board.getByText("desk", { exact: true }).waitFor();

  // On a desktop of 768 pixels that is enlarged to 150 %, the tile for it keeps its width beside the pictures.
  await desktop.page.setViewportSize({ width: 910, height: 512 });
  await (await desktop.frame("pet")).waitForFunction(() => innerWidth === 910);
  expect((await board.locator("label:has(input[type=file])").boundingBox())!.width).toBeGreaterThan(100);
});

it("goes on with a jigsaw after a restart, which a bad upload does not disturb, and finishes it together", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "jigsaw", { difficulty: "artificial-idiot" });
  const player = new Player(desktop.page, board);
  await board.getByRole("radio", { name: /^6 pieces/ }).check();
  await board.getByTestId("jigsaw-start").press("Enter");
  await placeJigsawPiece(player);
  await board.locator("[data-placed-by=p2]").waitFor();

  await desktop.restart();
  await openGame(desktop, "jigsaw");
  // The name and the type promise a PNG, so only the bytes can give it away.
  const rubbish = { name: "holiday.png", mimeType: "image/png", buffer: Buffer.from("no picture") };
  await board.locator("input[type=file]").setInputFiles(rubbish);
  await board.getByText("That picture can’t be opened.").waitFor();
  // The 2 are the user's piece and the pet's from before the restart, still counted after the
  // failed upload.
  await board.getByRole("button", { name: /2 of 6 pieces/ }).click();
  await board.getByTestId("game-pause-card").getByRole("button", { name: "Resume" }).click();

  for (const [placed, place] of [
    [4, dragJigsawPiece],
    [6, placeJigsawPiece],
  ] as const) {
    await place(player);
    await expect.poll(() => board.locator("[data-placed-by]").count()).toBe(placed);
  }
  await board.getByTestId("game-result-card").getByText("You did it together!").waitFor();
  const page = await desktop.frame("pet");
  // Cut-off JSON that cannot be parsed, written after the last piece so that finishing the puzzle
  // does not overwrite it.
  await page.evaluate(() => localStorage.setItem("nestkin.jigsaw-progress.v1", "{half"));
  await board.getByTestId("game-result-card").getByRole("button").last().click();
  await board.getByText("Your last puzzle’s progress was damaged").waitFor();
});
