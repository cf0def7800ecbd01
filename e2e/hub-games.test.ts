// Two desktops, signed in as two friends: a game with a copy for each, and the three that have one board for both.
import type { FrameLocator } from "playwright-core";
import { afterAll, expect, it } from "vitest";
import type { Account } from "../services/hub/accounts";
import { answering } from "../services/hub/faults";
import { startHubStandIn } from "../services/hub/stand-in";
import type { DesktopGameId } from "../src/companions/games/desktop-games";
import { type Desktop, RETURNING_USER } from "./desktop";
import { shareDesktop } from "./desktop.fixture";
import { playDice } from "./game-playing";
import { leaveGame, openGame, openLobby, openTrophies } from "./game-probes";

const MATCH_MS = 400_000;

const button = (board: Pick<FrameLocator, "getByRole">, name: string | RegExp) => board.getByRole("button", { name });

const hub = await startHubStandIn();
afterAll(() => hub.close());

/** The desktop of somebody who has signed in from a game's lobby. */
const shareDesktopOf = ({ name }: Account) =>
  shareDesktop(
    // Most steps wait for the next poll of the hub.
    { files: RETURNING_USER, env: hub.env, viewport: { width: 1366, height: 768 }, pace: 4, hasWebGL: false },
    async (desktop) => {
      const board = await openLobby(desktop, "dice");
      await button(board, "Register / sign in").click();
      await board.getByText("The account page is open.").waitFor();
      // By mouse: the board must not lie over the page.
      for (const step of [`Continue as ${name}`, "Approve"]) await button(desktop.window("hub"), step).click();
      await board.getByRole("combobox", { name: "Invite a Velmora friend" }).waitFor();
      await board.getByTestId("game-mode-lobby-back").press("Enter");
    },
  );

const [getMika, getNoor] = [hub.accounts.mika, hub.accounts.noor].map(shareDesktopOf);

async function openLobbies(gameId: DesktopGameId) {
  const [mika, noor] = await Promise.all([getMika!(), getNoor!()]);
  const [host, guest] = await Promise.all([openLobby(mika, gameId), openLobby(noor, gameId)]);
  return { mika, noor, host, guest };
}

/** Mika accepts Noor's invitation to a game. */
async function meetAt(gameId: DesktopGameId) {
  const desktops = await openLobbies(gameId);
  const { noor, host, guest } = desktops;
  await button(guest, /^Invite/).press("Enter");
  // The chat opens with the invitation, and would lie over the companion after the game.
  await noor.closeWindow("hub");
  await button(host, /^Accept/).press("Enter");
  return desktops;
}

async function outcomesOf(...boards: FrameLocator[]) {
  const outcomeOf = (board: FrameLocator) =>
    board.getByTestId("game-result-card").getAttribute("data-outcome", { timeout: MATCH_MS });
  return Promise.all(boards.map(outcomeOf));
}

/** Lets Noor invite Mika, who accepts on the friends page. */
async function acceptOnFriendsPage(mika: Desktop, invite: () => unknown) {
  await invite();
  await mika.callBridge("pet", "openConversationWindow");
  await mika.callBridge("conversation", "openFriendsWindow", hub.accounts.noor.membershipId);
  await button(mika.window("friends"), "Accept invitation").press("Enter");
}

it("lets two friends meet in a room, play a copy each, and see each other's result", async () => {
  const { mika, noor, host, guest } = await openLobbies("dice");
  await button(host, "Invite friend to room").press("Enter");
  await host.getByText("Your invitation is with Noor.").waitFor();
  await button(guest, "Accept and enter room").press("Enter");
  await button(guest, "I’m ready").press("Enter");
  await host.getByText("Noor is ready. Are you?").waitFor();
  // By mouse: the room has come out from under the chat.
  await button(host, "I’m ready").click();
  await guest.getByText("Mika is playing").waitFor();

  // The same seed throws the same dice.
  const outcomes = await Promise.all([playDice(host), playDice(guest)]);
  expect(outcomes[0]).toBe(outcomes[1]);
  const result = outcomes[0] === "win" ? "won" : "lost";
  await host.getByText(`Noor has finished and ${result}`).waitFor();
  await guest.getByText(`Mika has finished and ${result}`).waitFor();
  await mika.closeWindow("hub");

  await acceptOnFriendsPage(mika, () => hub.sessions.invite(hub.accounts.noor, hub.accounts.mika, "dice"));
  await button(host, "I’m ready").waitFor();
  await button(host, "Leave room").press("Enter");
  await mika.closeWindow("friends");
  await leaveGame(noor);
});

it("joins a friend who has sent an invitation at the same time, and does not start alone once the friend has left", async () => {
  const { mika, noor } = hub.accounts;
  const desktop = await getMika!();
  const board = await openLobby(desktop, "dice");
  await button(board, "Invite friend to room").press("Enter");
  await board.getByText("Your invitation is with Noor.").waitFor();
  const session = hub.sessions.invite(noor, mika, "dice");
  await button(board, "I’m ready").waitFor();
  await desktop.closeWindow("hub");
  for (const type of ["game.start", "game.leave"]) session.post(noor, type, { gameId: "dice" });
  await board.getByText("Noor has left the room.").waitFor();
  expect(await button(board, "I’m ready").count()).toBe(0);

  await button(board, "Leave room").press("Enter");
  await expect
    .poll(() => session.eventsAfter(null).events.at(-1))
    .toMatchObject({ type: "game.leave", actorMembershipId: mika.membershipId });
});

it("turns an open friends page to the friend chosen in the bubble, and opens the match that is accepted there", async () => {
  const { mika, noor, theo } = hub.accounts;
  const invitation = hub.sessions.invite(noor, mika, "dice");
  const desktop = await getMika!();
  const [bubble, page] = [desktop.window("conversation"), desktop.window("friends")];
  await desktop.callBridge("pet", "openConversationWindow");
  // A key could go to the text field, which takes the focus when the chat is there.
  await button(bubble, "Open the friends window").click();
  await page.getByRole("heading", { name: "Mika’s Echomate" }).waitFor();
  await desktop.callBridge("pet", "openConversationWindow");
  await bubble.getByRole("radio", { name: "Friend chat" }).check();
  await bubble.getByRole("combobox").selectOption({ label: "Noor · Online" });
  await button(bubble, "Open the friends window").click();
  // Noor would wait for somebody who plays alone.
  await openGame(desktop, "dice");
  await button(page, "Accept invitation").press("Enter");
  const refusal = page.getByText("You’re in another game.");
  await refusal.waitFor();
  expect(invitation.state).toBe("pending");
  await leaveGame(desktop);
  await refusal.waitFor({ state: "detached" });
  await button(page, "Accept invitation").press("Enter");
  const board = desktop.window("pet");
  await button(board, "I’m ready").waitFor();
  await button(board, "Leave room").press("Enter");

  // A lobby that is open already enters the match itself, also when the page still shows the invitation before.
  await openLobby(desktop, "dice");
  hub.sessions.invite(noor, mika, "dice");
  await desktop.callBridge("friends", "openFriendGame", "dice", invitation.id);
  await button(board, "I’m ready").waitFor();
  await button(board, "Leave room").press("Enter");

  // So it does where the friend has gone back to the match before the chosen invitation.
  const match = hub.sessions.of(mika).at(-1)!;
  const left = hub.sessions.invite(noor, mika, "dice");
  match.post(noor, "game.accept", { gameId: "dice" });
  await openLobby(desktop, "dice");
  await desktop.callBridge("friends", "openFriendGame", "dice", left.id);
  await button(board, "I’m ready").waitFor();
  expect(left.state).toBe("pending");
  await button(board, "Leave room").press("Enter");

  // Where the chosen match is over, the friend's next invitation waits for the user.
  match.post(noor, "game.end", { gameId: "dice" });
  await desktop.callBridge("friends", "openFriendGame", "dice", match.id);
  await button(board, "Invite friend to room").waitFor();
  hub.sessions.invite(noor, mika, "dice");
  await button(board, "Accept and enter room").click();
  await button(board, "I’m ready").waitFor();
  await button(board, "Leave room").press("Enter");

  // Whoever has rather played alone than waited for the hub can choose the same match again.
  let answer = () => {};
  const until = new Promise<void>((resolve) => (answer = resolve));
  hub.faults.next("/sessions", ...Array(20).fill({ until }));
  const next = hub.sessions.invite(noor, mika, "dice");
  const friends = await desktop.frame("friends");
  /** Returns what ends it. */
  const clickOnAndOn = async () => {
    const clicking = await friends.evaluate(
      (id) => Number(setInterval(() => Reflect.get(window, "DesktopBridge").openFriendGame("dice", id), 60)),
      next.id,
    );
    return () => friends.evaluate((id) => clearInterval(id), clicking);
  };
  await expect.poll(() => desktop.callBridge("friends", "openFriendGame", "dice", next.id)).toBe("open");
  const stopBeforeGame = await clickOnAndOn();
  await board.getByTestId("game-mode-lobby-play-ai").press("Enter");
  await board.getByTestId("desktop-game").waitFor();
  await stopBeforeGame();
  await playDice(board);
  hub.faults.clear();
  answer();
  // So can they where the hub has refused it.
  hub.faults.next("/respond", ...Array(20).fill(answering(503, {})));
  await desktop.callBridge("friends", "openFriendGame", "dice", next.id);
  const refused = board.getByText("Velmora Hub is unavailable right now.");
  await refused.waitFor();
  // So can they after another match, entered meanwhile from the lobby.
  const other = hub.sessions.invite(theo, mika, "dice").accept(mika);
  other.post(theo, "game.accept", { gameId: "dice" });
  await button(board, "Enter game").press("Enter");
  await button(board, "I’m ready").waitFor();
  other.post(theo, "game.end", { gameId: "dice" });
  await button(board, "Another match").waitFor();
  await desktop.callBridge("friends", "openFriendGame", "dice", next.id);
  await refused.waitFor();
  hub.faults.clear();
  // However often they do: a late click leaves them in the match.
  const stopInMatch = await clickOnAndOn();
  const room = await board.getByTestId("hub-friend-coplay-room").elementHandle();
  await button(board, "I’m ready").waitFor();
  await stopInMatch();
  await desktop.callBridge("friends", "openFriendGame", "dice", next.id);
  expect(await room?.evaluate(({ isConnected }) => isConnected)).toBe(true);
  await button(board, "Leave room").press("Enter");
  await desktop.closeWindow("friends");
});

it("lets two friends play gomoku", async () => {
  const { mika, noor, host, guest } = await meetAt("gomoku");
  const place = (board: FrameLocator, cell: number) =>
    board.locator("[data-hub-match-status] fieldset button[aria-disabled]").nth(cell).click();
  for (let column = 0; column < 5; column++) {
    await place(host, 110 + column);
    if (column < 4) await place(guest, 126 + column);
  }
  expect(await outcomesOf(host, guest)).toEqual(["win", "loss"]);

  // On the friends page the other match can be accepted, too.
  await acceptOnFriendsPage(mika, () => button(guest, "Another match").press("Enter"));
  for (const board of [host, guest]) await board.getByText("Pieces: 0").first().waitFor();
  await Promise.all([mika, noor].map(leaveGame));
  await mika.closeWindow("friends");
});

it("lets a friend look for the toy that the other has hidden", async () => {
  const { mika, noor, host: hider, guest: seeker } = await meetAt("claw");
  const startRound = async (time: string) => {
    await button(hider, "Pick this one").first().click();
    await button(hider, time).click();
    await button(hider, "Over to B").click();
    await button(seeker, "Start catching").click();
    await seeker.locator('[data-game-phase="aiming"]').waitFor();
  };
  for (const board of [hider, seeker]) await board.getByTestId("game-guide-start").press("Enter");
  // Long enough to be paused in time.
  await startRound("60 seconds");
  await button(hider, "Pause this round").click();
  await seeker.getByTestId("game-pause-card").waitFor();
  await button(hider, "Ask B to resume").click();
  await seeker.getByTestId("game-pause-card").waitFor({ state: "detached" });
  await button(hider, "Hide again").click();
  await button(hider.getByRole("dialog"), "Hide again").click();

  await startRound("60 seconds");
  await seeker.locator("body").press("r", { delay: 300 });
  await seeker.getByText("You asked A to hide again. This round counts until you both agree.").waitFor();
  await hider.getByText("B asks to start over.").waitFor();
  await button(hider, "Hide again").click();

  await startRound("30 seconds");
  // One drop for the hider to replay, far from the secret toy.
  await seeker.locator("body").press("Space", { delay: 300 });
  expect(await outcomesOf(hider, seeker)).toEqual(["win", "loss"]);

  // Whoever comes back to the round finds its result, and no second trophy.
  await leaveGame(mika);
  await openLobby(mika, "claw");
  await button(hider, "Enter game").press("Enter");
  expect(await outcomesOf(hider)).toEqual(["win"]);
  expect(await (await openTrophies(mika)).getByRole("listitem").allInnerTexts()).toContainEqual(
    expect.stringMatching(/Claw Machine\s*× 1/),
  );
  await mika.closeWindow("pets");
  await Promise.all([mika, noor].map(leaveGame));
});

it("lets two friends fish for each other in turn, and tells one when the other has gone", async () => {
  const { mika, noor, host, guest } = await meetAt("fishing");
  await button(host, "I start with the rod").click();
  await guest.getByRole("button", { name: "Friend starts with the rod", pressed: true }).waitFor();
  for (const board of [host, guest]) await board.getByTestId("fishing-duel-ready").click();
  await guest.locator('[data-phase="playing"][data-local-role="fish"]').waitFor({ timeout: MATCH_MS });
  await guest.locator("body").press("p", { delay: 300 });
  await host.getByText("Waiting for friend to resume").waitFor();
  await guest.getByTestId("game-pause-card").getByRole("button").click();

  // Fish and hook meet in the upper left corner, where each angler in turn reels in.
  for (const { page } of [mika, noor]) for (const key of ["w", "a"]) await page.keyboard.down(key);
  await mika.page.keyboard.down("f");
  await host.locator('[data-round-index="1"]').waitFor({ timeout: MATCH_MS });
  await mika.page.keyboard.up("f");
  await noor.page.keyboard.down("f");
  const outcomes = await outcomesOf(host, guest);
  for (const { page } of [mika, noor]) for (const key of ["w", "a", "f"]) await page.keyboard.up(key);
  expect(["win loss", "loss win", "draw draw"]).toContain(outcomes.join(" "));
  for (const board of [host, guest]) await board.getByText("You 1 : 1 Friend").waitFor();

  await button(guest, "One more round").click();
  for (const board of [host, guest]) await board.locator('[data-connected="true"] [data-phase="lobby"]').waitFor();
  await leaveGame(noor);
  await host.getByText("Noor has left the game.").waitFor();
  await leaveGame(mika);
});
