// The way into a game and out of it. The dice stand for all games.
import type { Route } from "playwright-core";
import { expect, it } from "vitest";
import { photoCharacter } from "../sheets/kit/photo-character";
import { DESKTOP_GAME_IDS } from "../src/companions/games/desktop-games";
import { DESKTOP_LOCALES } from "../src/shell/locale";
import { filesOfPhoto, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { playDice } from "./game-playing";
import { openGame, openLobby, openTrophies } from "./game-probes";
import { petCanvas } from "./pet-probes";

/** The companion stays where it is. */
const CALM_USER = { files: RETURNING_USER, random: 0.5 };

/** The user's die wins the first two rounds. */
const LUCKY_SEED = 5;

/** Runs in the page. A session's seed is the time, exclusive-or a random number. */
function fixNextGameSeed(seed: number): void {
  // The time stands still so that the exclusive-or cancels it out: with 12 as the time and 5 as
  // the seed, the random part is 9, and 12 ^ 9 is 5 again. `>>> 0` keeps that part from being
  // negative, and the added half keeps rounding down from losing one. Both replacements last as
  // long as the page.
  const now = Date.now();
  Date.now = () => now;
  Math.random = () => (((now ^ seed) >>> 0) + 0.5) / 0xffff_ffff;
}

/** Runs in the page. Returns the languages in which the content of a lobby or guide is larger than its place. */
async function findOverflows(page: Element, locales: readonly string[]): Promise<string[]> {
  const overflows: string[] = [];
  for (const locale of locales) {
    const select = page.querySelector<HTMLSelectElement>("header select")!;
    select.value = locale;
    // Setting `value` from a script fires no event, so the page would not notice the new language
    // without this one.
    select.dispatchEvent(new Event("change", { bubbles: true }));
    // Waits until the page has taken the language over, or the size of the previous one would be
    // measured. Each turn lets the page's own tasks run. `Desktop.prepare` has put `countTurns` on
    // the window.
    for (
      const turn = window.countTurns(5000, `the page in ${locale}`);
      document.documentElement.lang !== locale;
      turn()
    )
      await new Promise((resolve) => setTimeout(resolve));
    const content = page.querySelector('[data-testid="board-page-content"]')!;
    // Neither difference can be negative, so too much height is never made up for by spare width.
    // The sizes are rounded to whole pixels, hence 601 in a place of 600 still passes and 602 does
    // not.
    const excess = content.scrollHeight - content.clientHeight + content.scrollWidth - content.clientWidth;
    if (excess > 1) overflows.push(`${locale}: ${excess}`);
  }
  return overflows;
}

it("leads by keyboard from the lobby through the guide into the game, and back to the companion as it stood", async () => {
  const desktop = await openDesktop(CALM_USER);
  const { keyboard } = desktop.page;
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  // Taken before the game, to compare with where she stands after it. That works only because she
  // does not stroll meanwhile.
  const place = await desktop.windowElement("pet").boundingBox();
  const board = await openLobby(desktop, "dice");
  for (const key of ["Shift+Tab", "ArrowRight", "Enter"]) await keyboard.press(key);
  await board.getByText("The first to 4 stars wins.").waitFor();

  await keyboard.press("Tab");
  // `:focus` makes this fail unless the Tab has really led to the language choice.
  await board.locator("select:focus").selectOption("fr");
  await board.getByText("Le premier à 4 étoiles gagne.").waitFor();
  for (const key of ["Shift+Tab", "Enter"]) await keyboard.press(key);
  await board.getByTestId("desktop-game").getByText("IA · Défi").waitFor();

  await keyboard.press("Escape");
  await board.locator('[data-frame-phase="paused"]').waitFor();
  // A slip has no consequences: the match goes on.
  await keyboard.press("Space");
  await board.locator('[data-frame-phase="playing"]').waitFor();
  // A match that is still going on asks before it is left, and the two keys answer.
  await board.getByTestId("desktop-game-leave").click();
  for (const key of ["Tab", "Enter"]) await keyboard.press(key);
  await petCanvas(desktop, { state: "idle" }).waitFor();
  await expect.poll(() => desktop.windowElement("pet").boundingBox()).toEqual(place);

  // The difficulty is remembered, and the guide has been seen.
  await openLobby(desktop, "dice");
  await keyboard.press("Enter");
  await board.getByTestId("desktop-game").getByText("IA · Défi").waitFor();
});

it("puts a win's trophy on the shelf of a manager that is already open, and lets go of a finished game", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const shelf = await openTrophies(desktop);

  // The game runs in the pet's window, so the seed is fixed in that page, and before the game
  // opens, because a session takes its seed when it begins.
  await (await desktop.frame("pet")).evaluate(fixNextGameSeed, LUCKY_SEED);
  const board = await openGame(desktop, "dice", { difficulty: "artificial-idiot" });
  // Waits for the notice from before the first throw, so that it can't come and go unseen. The
  // longer timeout has to cover the whole match.
  const notice = board.getByText("Game trophy ×1 added to your backpack").waitFor({ timeout: 120_000 });
  expect(await Promise.all([playDice(board), notice])).toContain("win");
  await shelf.getByText("Dice Duel× 1").waitFor();

  // The companion steps aside for the friends page, but the board can't be moved back.
  const place = await desktop.windowElement("pet").boundingBox();
  await desktop.chooseFromTray("Open friends and chat");
  await desktop.window("conversation").getByRole("button", { name: "Open the friends window" }).press("Enter");
  await desktop.windowElement("friends").waitFor();
  expect(await desktop.windowElement("pet").boundingBox()).toEqual(place);
  await desktop.closeWindow("friends");

  // Nothing is lost by leaving now, so nothing is asked.
  await board.getByTestId("desktop-game-leave").click();
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
});

it("opens a game at once, however often it is chosen, and shows a photographed companion as soon as it is cut out", async () => {
  const desktop = await openDesktop({ files: { ...RETURNING_USER, ...filesOfPhoto(await photoCharacter()) } });
  let cutOut = () => {};
  // The promise runs its function at once, so from here on `cutOut` is what lets the worker's
  // script through. Requests that come after the call pass without waiting.
  const isChosen = new Promise<void>((resolve) => (cutOut = resolve));
  await desktop.page.route("**/cutout.worker-*", (route) => isChosen.then(() => route.continue()));
  await petCanvas(desktop).waitFor({ state: "attached" });
  for (let choice = 0; choice < 2; choice++) {
    // Opens the menu without `pointAtPet`, which would wait for the pet's window to take the
    // mouse.
    await desktop.callBridge("pet", "showContextMenu");
    await desktop.choose("Games", "Dice Duel");
  }
  const lobby = desktop.window("pet").getByTestId("game-mode-lobby");
  await lobby.waitFor();
  cutOut();
  await lobby.locator('img[src^="data:"]').waitFor();
  await lobby.getByTestId("game-mode-lobby-back").press("Enter");
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
});

it("sews a photographed companion's head on its gomoku pieces, also when it is cut out after the game has begun", async () => {
  const desktop = await openDesktop({ files: { ...RETURNING_USER, ...filesOfPhoto(await photoCharacter()) } });
  /** The first worker cuts her out for the desktop and the portrait, the others for the game. */
  const held: Route[] = [];
  let isHeld = true;
  // A held request stays pending until somebody continues it, and so the worker does not start.
  await desktop.page.route("**/cutout.worker-*", (route) => (isHeld ? void held.push(route) : route.continue()));
  await petCanvas(desktop).waitFor({ state: "attached" });
  await desktop.callBridge("pet", "showContextMenu");
  await desktop.choose("Games", "Gomoku");
  const board = desktop.window("pet");
  await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
  await board.getByTestId("game-guide-start").press("Enter");
  await board.getByRole("button", { name: "Row 8, column 8, empty" }).press("Enter");
  const piece = board.locator('[data-stone="pet"]');
  await piece.waitFor();

  // The second request shows that the game has asked for its own worker too. Letting the first go
  // earlier would not test a head that comes late.
  await expect.poll(() => held.length).toBeGreaterThan(1);
  isHeld = false;
  // Only the first worker is let go; the others held so far stay pending, while new requests pass.
  await held[0]!.continue();
  const proportions = piece.locator('img[src^="data:"]').evaluate(async (image: HTMLImageElement) => {
    // The natural size is known only once the image is decoded. A head on a round piece needs a
    // square picture, so the proportions must be 1.
    await image.decode();
    return image.naturalWidth / image.naturalHeight;
  });
  expect(await proportions).toBe(1);
});

it.each([
  ["Fishing Duel", ["fishing-choose-rod", "fishing-start"], { x: 0.85, y: 0.02, width: 0.12, height: 0.1 }],
  ["Whack Chase", ["whack-role-mole", "whack-start"], { x: 0.44, y: 0.8, width: 0.11, height: 0.08 }],
])("lets a photographed companion into %s that has begun before it was cut out", async (game, steps, hat) => {
  const files = { ...RETURNING_USER, ...filesOfPhoto(await photoCharacter()) };
  // Without WebGL the game draws on a 2D canvas, whose pixels can be read below. A canvas with a
  // WebGL context would return null for "2d".
  const desktop = await openDesktop({ files, hasWebGL: false });
  let cutOut = () => {};
  const isPlaying = new Promise<void>((resolve) => (cutOut = resolve));
  await desktop.page.route("**/cutout.worker-*", (route) => isPlaying.then(() => route.continue()));
  await petCanvas(desktop).waitFor({ state: "attached" });
  await desktop.callBridge("pet", "showContextMenu");
  await desktop.choose("Games", game);
  const board = desktop.window("pet");
  for (const step of ["game-mode-lobby-play-ai", "game-guide-start", ...steps])
    await board.getByTestId(step).press("Enter");
  const stage = board.locator("[data-game-frame] canvas:not([data-scene-loading])");
  await stage.waitFor();
  const isHatPurple = () =>
    stage.evaluate((canvas: HTMLCanvasElement, { x, y, width, height }) => {
      // `hat` is given in parts of the canvas, whatever its size: on one of 1000 × 500, the second
      // game's box starts at (440, 400) and measures 110 × 40.
      const box = [x * canvas.width, y * canvas.height, width * canvas.width, height * canvas.height] as const;
      const { data } = canvas.getContext("2d")!.getImageData(...box);
      // `at` is the place of a pixel's red, followed by green and blue. (120, 60, 160) is purple,
      // as 120 > 80 and 160 > 120; a grey never is.
      const isPurple = (at: number) => data[at]! > data[at + 1]! + 20 && data[at + 2]! > data[at + 1]! + 60;
      // There are four bytes to a pixel, so only every fourth index is tested. Of 110 × 40 = 4400
      // pixels, more than 440 have to be purple.
      return data.filter((_, at) => at % 4 === 0 && isPurple(at)).length > 0.1 * (data.length / 4);
    }, hat);
  // Shows that the scenery has no such purple there, without which the check after the cutout
  // would prove nothing.
  expect(await isHatPurple()).toBe(false);
  cutOut();
  await expect.poll(isHatPurple).toBe(true);
});

it("plays a game by its route, and says when there is no such game", async () => {
  const desktop = await openDesktop(CALM_USER);
  await desktop.callBridge("pet", "openPetManager");
  const page = await desktop.frame("pets");
  // A new hash does not load the page again, so `page` stays usable for both routes.
  const goTo = (hash: string) => page.evaluate((to) => location.assign(to), hash);
  await goTo("#/game/chess");
  await page.getByRole("alert").getByText("This game could not be found").waitFor();
  await goTo("#/game/dice");
  for (const start of ["game-mode-lobby-play-ai", "game-guide-start"]) await page.getByTestId(start).press("Enter");
  await page.locator('[data-desktop-surface="false"] [data-game-frame="dice"]').waitFor();
});

it("fits every lobby and guide on its board in every language, on a laptop", async () => {
  const desktop = await openDesktop({ ...CALM_USER, viewport: { width: 1366, height: 768 } });
  for (const gameId of DESKTOP_GAME_IDS) {
    const board = await openLobby(desktop, gameId);
    for (const name of ["game-mode-lobby", "game-guide"]) {
      // The guide is reached through the lobby, so the order of the two names matters. Buttons are
      // found by test id, because `findOverflows` leaves the page in the last language.
      if (name === "game-guide") await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
      const measure = () => board.getByTestId(name).evaluate(findOverflows, DESKTOP_LOCALES);
      // The window may still be growing from the companion's size to the board's.
      await expect.poll(measure, { message: `${gameId} ${name}` }).toEqual([]);
    }
    // Leaves the guide, so that the next game's lobby can be opened on the same desktop.
    await desktop.page.keyboard.press("Escape");
  }
});
