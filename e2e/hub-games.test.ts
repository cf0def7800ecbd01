// Two desktops, signed in as two friends, play each of the three games that have one board for both.
import type { FrameLocator } from "playwright-core";
import { expect, it } from "vitest";
import type { Account } from "../services/hub/accounts";
import type { HubStandIn } from "../services/hub/stand-in";
import { openHub } from "../services/hub/stand-in.fixture";
import type { DesktopGameId } from "../src/companions/games/desktop-games";
import { type Desktop, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openLobby } from "./game-probes";

const MATCH_MS = 400_000;

const button = (board: Pick<FrameLocator, "getByRole">, name: string | RegExp) => board.getByRole("button", { name });

async function signIn(hub: HubStandIn, account: Account): Promise<Desktop> {
  const desktop = await openDesktop({ files: RETURNING_USER, env: hub.env, viewport: { width: 1366, height: 768 } });
  // Two desktops at once are slow, and most steps wait for a poll of the hub as well.
  desktop.page.setDefaultTimeout(60_000);
  const board = await openLobby(desktop, "gomoku");
  await button(board, "Register / sign in").click();
  for (const name of [`Continue as ${account.name}`, "Approve"]) await button(desktop.window("hub"), name).click();
  await board.getByRole("combobox", { name: "Invite a Velmora friend" }).waitFor();
  return desktop;
}

async function outcomesOf(...boards: FrameLocator[]) {
  const outcomeOf = (board: FrameLocator) =>
    board.getByTestId("game-result-card").getAttribute("data-outcome", { timeout: MATCH_MS });
  return Promise.all(boards.map(outcomeOf));
}

async function playGomoku(host: FrameLocator, guest: FrameLocator) {
  const place = (board: FrameLocator, cell: number) =>
    board.locator("[data-hub-match-status] fieldset button[aria-disabled]").nth(cell).click();
  for (let column = 0; column < 5; column++) {
    await place(host, 110 + column);
    if (column < 4) await place(guest, 126 + column);
  }
  expect(await outcomesOf(host, guest)).toEqual(["win", "loss"]);
}

async function playHideAndSeek(hider: FrameLocator, seeker: FrameLocator) {
  const startRound = async () => {
    await button(hider, "Pick this one").first().click();
    await button(hider, "30 seconds").click();
    await button(hider, "Over to B").click();
    await button(seeker, "Start catching").click();
    await seeker.locator('[data-game-phase="aiming"]').waitFor();
  };
  for (const board of [hider, seeker]) await board.getByTestId("game-guide-start").press("Enter");
  await startRound();
  await button(hider, "Pause this round").click();
  await seeker.getByTestId("game-pause-card").waitFor();
  await button(hider, "Ask B to resume").click();
  await seeker.getByTestId("game-pause-card").waitFor({ state: "detached" });
  await button(hider, "Hide again").click();
  await button(hider.getByRole("dialog"), "Hide again").click();

  await startRound();
  // One drop for the hider to replay, far from the secret toy.
  await seeker.locator("body").press("Space", { delay: 300 });
  expect(await outcomesOf(hider, seeker)).toEqual(["win", "loss"]);
}

async function playFishing(atHost: Desktop, atGuest: Desktop) {
  const [host, guest] = [atHost.window("pet"), atGuest.window("pet")];
  await button(host, "I start with the rod").click();
  await guest.getByRole("button", { name: "Friend starts with the rod", pressed: true }).waitFor();
  for (const board of [host, guest]) await board.getByTestId("fishing-duel-ready").click();
  await guest.locator('[data-phase="playing"][data-local-role="fish"]').waitFor({ timeout: MATCH_MS });
  await guest.locator("body").press("p", { delay: 300 });
  await host.getByText("Waiting for friend to resume").waitFor();
  await guest.getByTestId("game-pause-card").getByRole("button").click();

  // Fish and hook meet in the upper left corner, where each angler in turn reels in.
  for (const { page } of [atHost, atGuest]) for (const key of ["w", "a"]) await page.keyboard.down(key);
  await atHost.page.keyboard.down("f");
  await host.locator('[data-round-index="1"]').waitFor({ timeout: MATCH_MS });
  await atHost.page.keyboard.up("f");
  await atGuest.page.keyboard.down("f");
  const outcomes = await outcomesOf(host, guest);
  expect(["win loss", "loss win", "draw draw"]).toContain(outcomes.join(" "));
  for (const board of [host, guest]) await board.getByText("You 1 : 1 Friend").waitFor();

  await button(guest, "One more round").click();
  for (const board of [host, guest]) await board.locator('[data-connected="true"] [data-phase="lobby"]').waitFor();
}

it("lets two friends play gomoku, hide-and-seek and the fishing duel, and tells one when the other has gone", async () => {
  const hub = await openHub();
  const [mika, noor] = await Promise.all([signIn(hub, hub.accounts.mika), signIn(hub, hub.accounts.noor)]);
  const [host, guest] = [mika.window("pet"), noor.window("pet")];
  const meet = async () => {
    await button(guest, /^Invite/).press("Enter");
    // The chat opens with the invitation, and would lie over the companion after the game.
    await noor.closeWindow("hub");
    await button(host, /^Accept/).press("Enter");
  };
  const changeTo = (gameId: DesktopGameId) =>
    Promise.all([mika, noor].map((desktop) => leaveGame(desktop).then(() => openLobby(desktop, gameId))));

  await meet();
  await playGomoku(host, guest);
  await changeTo("claw");
  await meet();
  await playHideAndSeek(host, guest);
  await changeTo("fishing");
  await meet();
  await playFishing(mika, noor);

  await leaveGame(noor);
  await host.getByText("Noor has left the game.").waitFor();
}, 900_000);
