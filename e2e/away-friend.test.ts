// Friends who go away from a match, and come back to it.
import { expect, it } from "vitest";
import type { Account } from "../services/hub/accounts";
import type { HubStandIn } from "../services/hub/stand-in";
import { openHub } from "../services/hub/stand-in.fixture";
import type { DesktopGameId } from "../src/companions/games/desktop-games";
import { countTurns } from "../tools/count-turns";
import { type Desktop, type DesktopOptions, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openLobby } from "./game-probes";

/**
 * The locator is looked up anew at each use, so it may be made before the button is on the screen.
 */
const button = (desktop: Desktop, name: string | RegExp) => desktop.window("pet").getByRole("button", { name });

async function lobbyOf(hub: HubStandIn, account: Account, gameId: DesktopGameId, options?: DesktopOptions) {
  // The options come last, so a test may replace the files or the environment as well as add a
  // pace.
  const desktop = await openDesktop({ files: RETURNING_USER, env: hub.env, ...options });
  await openLobby(desktop, gameId);
  await desktop.callBridge("pet", "startHubCompanionAuthorization");
  // A Map keeps its keys in the order of insertion, so the last one is the newest request. It has
  // to exist by now, which is why the bridge call is awaited first.
  hub.devices.decide([...hub.devices.authorizations.keys()].at(-1)!, account);
  await button(desktop, /^Invite/).waitFor();
  return desktop;
}

it("says that a friend may have left who has gone before the match, and lets the user play alone", async () => {
  const hub = await openHub();
  const { mika, noor } = hub.accounts;
  const desktop = await lobbyOf(hub, mika, "dice", { pace: 10 });
  // Noor invites and then does nothing more, so Mika's desktop gets as far as being ready and
  // waits in vain.
  const match = hub.sessions.invite(noor, mika, "dice");
  await button(desktop, /^Accept/).press("Enter");
  await button(desktop, "I’m ready").press("Enter");
  await desktop.window("pet").getByText("There has been no sign of Noor for a while.").waitFor();
  await button(desktop, "Message Noor").waitFor();
  await button(desktop, "Play alone").press("Enter");
  await desktop.window("pet").getByTestId("game-guide-start").press("Enter");
  await desktop.window("pet").getByTestId("desktop-game").waitFor();
  // The match alone begins without waiting for the hub.
  await expect.poll(() => match.eventsAfter(null).events.at(-1)).toMatchObject({ type: "game.leave" });
});

it("tells of a friend who has fallen silent, follows them to a later match, and says that the hub keeps it", async () => {
  const hub = await openHub();
  const { mika, noor } = hub.accounts;
  const desktop = await lobbyOf(hub, mika, "claw", { pace: 10 });
  const board = desktop.window("pet");
  const silence = board.getByText("There has been no sign of Noor for a while.");
  // Noor accepts both the invitation and the game, and posts nothing after that. The match can
  // therefore begin before the silence is noticed.
  hub.sessions.invite(mika, noor, "claw").accept(noor).post(noor, "game.accept", { gameId: "claw" });
  await button(desktop, "Enter game").press("Enter");
  await board.getByTestId("game-guide-start").press("Enter");
  await silence.waitFor();
  await leaveGame(desktop);

  hub.sessions.invite(noor, mika, "gomoku");
  await openLobby(desktop, "gomoku");
  await button(desktop, /^Accept/).press("Enter");
  // The selector matches once the match is active, so the click also waits for that.
  await board.locator("[data-hub-match-status=active] fieldset button[aria-disabled]").first().click();
  await silence.waitFor();
  // The notice about the earlier match has to go once the desktop turns to this one.
  const later = hub.sessions.invite(mika, noor, "gomoku").accept(noor);
  await silence.waitFor({ state: "detached" });
  // The last event in the later match is Mika's, though the test posted none for her: her desktop
  // has joined in by itself.
  expect(later.eventsAfter(null).events.at(-1)).toMatchObject({ actorMembershipId: mika.membershipId });
  await board.getByTestId("desktop-game-leave").click();
  await board.getByRole("dialog").getByText("This match is kept.").waitFor();
});

it("takes both friends back to the fishing lobby when one has left the duel and comes back", async () => {
  const hub = await openHub();
  // One after the other, since the newest sign-in is the one to approve.
  const mika = await lobbyOf(hub, hub.accounts.mika, "fishing");
  const noor = await lobbyOf(hub, hub.accounts.noor, "fishing");
  // Gets one desktop from the lobby into the duel, pressing Ready or Reconnect, whichever can be
  // pressed. Waiting for the ready button first proves that this desktop is in the lobby, even if
  // it had been playing before.
  const play = async (desktop: Desktop) => {
    const board = desktop.window("pet");
    const ready = board.getByTestId("fishing-duel-ready");
    await ready.waitFor();
    // On a busy machine the friends' connection may run out of time, and then both have to be ready once more.
    const next = ready.and(board.locator(":enabled")).or(button(desktop, "Reconnect"));
    const playing = board.locator('[data-phase="playing"]');
    // A button may vanish or be disabled between the look and the click. Such a click gives up
    // after a second, and the next turn looks at the phase again.
    for (const turn = countTurns(200, "the duel"); !(await playing.count()); turn())
      await next
        .first()
        .click({ timeout: 1000 })
        .catch(() => {});
  };
  // Both have to run at once, since neither gets to play until the other is ready too.
  const playBoth = () => Promise.all([mika, noor].map(play));
  await button(noor, /^Invite/).press("Enter");
  await noor.closeWindow("hub");
  await button(mika, /^Accept/).press("Enter");
  await playBoth();

  // Noor sent the invitation and Mika accepted it, so both sides of the match have a turn at
  // leaving.
  for (const away of [noor, mika]) {
    await leaveGame(away);
    await openLobby(away, "fishing");
    await button(away, "Enter game").press("Enter");
    await playBoth();
  }
});
