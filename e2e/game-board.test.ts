// The way into a game and out of it, alone and with a friend. The dice stand for all games.
import type { FrameLocator } from "playwright-core";
import { expect, it } from "vitest";
import type { Account } from "../services/hub/accounts";
import type { HubStandIn } from "../services/hub/stand-in";
import { openHub } from "../services/hub/stand-in.fixture";
import { DESKTOP_GAME_IDS } from "../src/companions/games/desktop-games";
import { DESKTOP_LOCALES } from "../src/shell/locale";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openGame, openLobby, openTrophies } from "./game-probes";
import { petCanvas } from "./pet-probes";

/** The companion stays where it is. */
const CALM_USER = { files: RETURNING_USER, random: 0.5 };

/** The user's die wins the first two rounds. */
const LUCKY_SEED = 5;

/** Runs in the page. A session's seed is the time, exclusive-or a random number. */
function fixNextGameSeed(seed: number): void {
  const now = Date.now();
  Date.now = () => now;
  Math.random = () => (((now ^ seed) >>> 0) + 0.5) / 0xffff_ffff;
}

const button = (board: FrameLocator, name: string | RegExp) => board.getByRole("button", { name });

/** Rolls until the match is decided, and returns the outcome. */
async function playDice(board: FrameLocator): Promise<string | null> {
  const frame = board.locator("[data-game-frame]");
  const rollButton = board.locator('[data-testid="dice-roll"]:enabled');
  const roll = async () => {
    const phase = await frame.getAttribute("data-frame-phase");
    if (phase === "paused") await board.locator("body").press("p");
    // Only then: on a slow machine a late key would begin another match.
    else if (await rollButton.isVisible()) await board.locator("body").press("Space");
    return phase;
  };
  await expect.poll(roll, { timeout: 120_000, interval: 200 }).toBe("ended");
  return frame.getAttribute("data-frame-outcome");
}

it("leads by keyboard from the lobby through the guide into the game, and back to the companion as it stood", async () => {
  const desktop = await openDesktop(CALM_USER);
  const { keyboard } = desktop.page;
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const place = await desktop.windowElement("pet").boundingBox();
  const board = await openLobby(desktop, "dice");
  for (const key of ["Shift+Tab", "ArrowRight", "Enter"]) await keyboard.press(key);
  await board.getByText("The first to 4 stars wins.").waitFor();

  await keyboard.press("Tab");
  await board.locator("select:focus").selectOption("fr");
  await board.getByText("Le premier à 4 étoiles gagne.").waitFor();
  for (const key of ["Shift+Tab", "Enter"]) await keyboard.press(key);
  await board.getByTestId("desktop-game").getByText("IA · Défi").waitFor();

  await keyboard.press("Escape");
  await board.locator('[data-frame-phase="paused"]').waitFor();
  // A slip has no consequences: the match goes on.
  await keyboard.press("Space");
  await board.locator('[data-frame-phase="playing"]').waitFor();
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

  await (await desktop.frame("pet")).evaluate(fixNextGameSeed, LUCKY_SEED);
  const board = await openGame(desktop, "dice", { difficulty: "artificial-idiot" });
  const notice = board.getByText("Game trophy ×1 added to your backpack").waitFor({ timeout: 120_000 });
  expect(await Promise.all([playDice(board), notice])).toContain("win");
  await shelf.getByText("Dice Duel× 1").waitFor();

  // Nothing is lost by leaving now, so nothing is asked.
  await board.getByTestId("desktop-game-leave").click();
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
});

it("plays a game by its route, and says when there is no such game", async () => {
  const desktop = await openDesktop(CALM_USER);
  await desktop.callBridge("pet", "openPetManager");
  const page = await desktop.frame("pets");
  const goTo = (hash: string) => page.evaluate((to) => location.assign(to), hash);
  await goTo("#/game/chess");
  await page.getByRole("alert").getByText("This game could not be found").waitFor();
  await goTo("#/game/dice");
  for (const start of ["game-mode-lobby-play-ai", "game-guide-start"]) await page.getByTestId(start).press("Enter");
  await page.locator('[data-desktop-surface="false"] [data-game-frame="dice"]').waitFor();
});

it("fits every lobby and guide on its board in every language, on a laptop", async () => {
  const desktop = await openDesktop({ ...CALM_USER, viewport: { width: 1366, height: 768 } });
  const overflowing: string[] = [];
  for (const gameId of DESKTOP_GAME_IDS) {
    const board = await openLobby(desktop, gameId);
    for (const page of ["game-mode-lobby", "game-guide"]) {
      if (page === "game-guide") await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
      for (const locale of DESKTOP_LOCALES) {
        await board.getByTestId(page).locator("header select").selectOption(locale);
        const content = board.getByTestId("board-page-content");
        const excess = await content.evaluate(
          (box) => box.scrollHeight - box.clientHeight + box.scrollWidth - box.clientWidth,
        );
        if (excess > 1) overflowing.push(`${gameId} ${page} ${locale}: ${excess}`);
      }
    }
    await desktop.page.keyboard.press("Escape");
  }
  expect(overflowing).toEqual([]);
}, 400_000);

async function signInFromLobby(hub: HubStandIn, account: Account) {
  const desktop = await openDesktop({ files: RETURNING_USER, env: hub.env });
  const board = await openLobby(desktop, "dice");
  await button(board, "Register / sign in").click();
  await board.getByText("The account page is open.").waitFor();
  // By mouse: the board must not lie over the page.
  for (const name of [`Continue as ${account.name}`, "Approve"]) await button(desktop.window("hub"), name).click();
  await board.getByRole("combobox", { name: "Invite a Velmora friend" }).waitFor();
  return board;
}

it("lets two friends meet in a room, play a copy each, and see each other's result", async () => {
  const hub = await openHub();
  const mika = await signInFromLobby(hub, hub.accounts.mika);
  const noor = await signInFromLobby(hub, hub.accounts.noor);
  await button(mika, "Invite friend to room").press("Enter");
  await mika.getByText("Your invitation is with Noor.").waitFor();
  await button(noor, "Accept and enter room").press("Enter");
  await button(noor, "I’m ready").press("Enter");
  await mika.getByText("Noor is ready. Are you?").waitFor();
  // By mouse: the room has come out from under the chat.
  await button(mika, "I’m ready").click();
  await noor.getByText("Mika is playing").waitFor();

  // The same seed throws the same dice.
  const outcomes = await Promise.all([playDice(mika), playDice(noor)]);
  expect(outcomes[0]).toBe(outcomes[1]);
  const result = outcomes[0] === "win" ? "won" : "lost";
  await mika.getByText(`Noor has finished and ${result}`).waitFor();
  await noor.getByText(`Mika has finished and ${result}`).waitFor();
});

it("does not start alone after the friend has left the room", async () => {
  const hub = await openHub();
  const { mika, noor } = hub.accounts;
  const session = hub.sessions.invite(noor, mika, "dice");
  const board = await signInFromLobby(hub, mika);
  await button(board, "Accept and enter room").press("Enter");
  await button(board, "I’m ready").waitFor();
  for (const type of ["game.start", "game.leave"]) session.post(noor, type, { gameId: "dice" });
  await board.getByText("Noor has left the room.").waitFor();
  expect(await button(board, "I’m ready").count()).toBe(0);

  await button(board, "Leave room").press("Enter");
  await expect
    .poll(() => session.eventsAfter(null).events.at(-1))
    .toMatchObject({ type: "game.leave", actorMembershipId: mika.membershipId });
});
