/*
 * Drives the board's life in a started main process: a launch asks the pet page for a game, the
 * page enters it with a session id and the request's number, and leaving turns the board back into
 * the pet's window. Calls go in under the name of the window that makes them, and the results are
 * read from window bounds, pushed messages and the trophy list. Entering needs a launch before it,
 * and a settlement counts only while its session is on the board.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { startMainProcess, WORK_AREA } from "../../../app/main/main-process.fixture";
import type { DesktopGameId } from "../../../companions/games/desktop-games";

/**
 * The pet is placed before the game is entered, because its bounds at that moment are the ones it
 * returns to. The request is 1, as this is the first launch of a fresh process.
 */
async function playing(gameId: DesktopGameId, place = { x: 100, y: 300 }) {
  const main = await startMainProcess();
  main.pet().setBounds(place);
  main.games.launchDesktopGame(gameId);
  expect(await main.call("pet", "enterDesktopGame", gameId, "s1", 1)).toBe(true);
  return main;
}

/**
 * The result id starts with the session id and has to agree with it, so a test that changes the
 * session changes both.
 */
const winAt = (completedAt: number) => ({
  resultId: "s1:rps:1",
  sessionId: "s1",
  gameType: "rps",
  mode: "solo",
  outcomeForLocalPlayer: "win",
  completedAt,
});

it("lets the page enter only the latest request, and only once", async () => {
  const { games, call, pushed } = await startMainProcess();
  const enter = (...game: unknown[]) => call("pet", "enterDesktopGame", ...game);
  // A launch puts nothing on the board yet, so each one asks again and gets the next number, here
  // 1 to 3.
  expect((["claw", "rps", "claw"] as const).map((gameId) => games.launchDesktopGame(gameId))).toEqual(
    Array(3).fill("asked"),
  );
  // In turn: an outdated request, another one, the latest number with the wrong game, and the
  // right request with a session id that is too long.
  for (const refused of [
    ["claw", "s1", 1],
    ["rps", "s2", 2],
    ["rps", "s3", 3],
    ["claw", "s".repeat(81), 3],
  ]) {
    expect([await enter(...refused), games.activeDesktopGame]).toEqual([false, null]);
  }
  // Entering session s3 again succeeds without a change, while s4 finds the board occupied.
  expect([await enter("claw", "s3", 3), await enter("claw", "s3", 3), await enter("claw", "s4", 3)]).toEqual([
    true,
    true,
    false,
  ]);
  // With claw on the board neither launch sends the page a new request, so the list below still
  // has three entries.
  expect([games.launchDesktopGame("claw"), games.launchDesktopGame("rps")]).toEqual(["open", "taken"]);
  expect(pushed("onStartDesktopGame")).toEqual(["claw", "rps", "claw"]);
});

// After the name come the reported match (undefined for no report, null for a game alone), whether
// it is over, the answer, and the matches passed on to the page. A match already on the board is
// not passed on again, even when it has ended.
it.each([
  ["is in the game's lobby", undefined, false, "open", ["noor-1"]],
  ["plays that match", "noor-1", false, "open", []],
  ["plays alone", null, false, "taken", []],
  ["plays with another friend", "iris-1", false, "taken", []],
  ["has ended that match", "noor-1", true, "open", []],
  ["has ended a game alone", null, true, "open", ["noor-1"]],
])(
  "tells a friend's match whether the board is free for it: the user %s",
  async (_name, match, isOver, answer, joined) => {
    const { call, shell, pushed } = await playing("dice");
    shell.windows.show("friends");
    if (match !== undefined) await call("pet", "reportMatchOnBoard", match);
    if (isOver) await call("pet", "offerRematch");
    const open = (gameId: string) => call("friends", "openFriendGame", gameId, "noor-1");
    // The second request names another game, which is refused however free the board is.
    expect([await open("dice"), await open("rps")]).toEqual([answer, "taken"]);
    expect(pushed("onJoinFriend")).toEqual(joined);
    await call("pet", "exitDesktopGame");
    expect(pushed("onBoardChanged", "friends").at(-1)).toBe(false);
    expect(await open("dice")).toBe("asked");
  },
);

it("fits the board into the work area, and brings the pet back where it stood in the size chosen meanwhile", async () => {
  const { companions, call, pet, pushed } = await playing("jigsaw");
  companions.size.applyPetScale(1.3);
  expect([pet().getBounds(), pushed("onPetScaleChanged")]).toEqual([WORK_AREA, []]);

  await call("pet", "exitDesktopGame");
  // The pet grows from the middle of its lower edge: x is 100 + 150 - 195 = 55, and y is 300 + 350
  // - 455 = 195. The page hears of the scale only now.
  expect([pet().getBounds(), pushed("onPetScaleChanged")]).toEqual([{ x: 55, y: 195, width: 390, height: 455 }, [1.3]]);
});

it("brings the pet back into the corner, half beyond the edge, in which it stood, before the page shows it", async () => {
  const corner = { x: -90, y: 410, width: 300 };
  const { call, pet, shell } = await playing("rps", corner);
  const shownAt: unknown[] = [];
  // Notes where the window is at the moment the page is told, since the bounds after the exit
  // would not reveal a wrong order.
  vi.spyOn(shell.windows, "push").mockImplementation((...[{ channel }]) => {
    if (channel === "board-changed") shownAt.push(pet().getBounds());
  });
  await call("pet", "exitDesktopGame");
  expect(shownAt).toMatchObject([corner]);
});

it("brings the pet back to its own place when the guide, for which it had stepped aside, was closed meanwhile", async () => {
  const { shell, games, call, pet } = await startMainProcess();
  const place = { x: 350, y: 300 };
  shell.petWindow.settle({ ...pet().getBounds(), ...place });
  const guide = shell.windows.show("onboarding");
  // Makes sure that the pet has really stepped aside, so that the bounds it enters the game with
  // are not its own place.
  expect(pet().getBounds()).not.toMatchObject(place);
  games.launchDesktopGame("rps");
  await call("pet", "enterDesktopGame", "rps", "s1", 1);
  guide.destroy();
  await call("pet", "exitDesktopGame");
  expect(pet().getBounds()).toMatchObject(place);
});

it("keeps the whole board on the screen while displays shrink, go and come back", async () => {
  const { pet, setDisplays } = await playing("rps");
  const board = pet().getBounds();
  const small = { x: 2000, y: 0, width: 500, height: 400 };
  setDisplays(small);
  expect(pet().getBounds()).toEqual(small);
  setDisplays(WORK_AREA);
  // The board is fitted anew from the pet's remembered place, not from its shrunken bounds, and so
  // regains its old size and position.
  expect(pet().getBounds()).toEqual(board);
});

it("refuses another companion until the game has ended, as it does when the page crashes", async () => {
  const { call, shell, pet } = await playing("rps");
  await expect(call("pets", "createPetProfile", { name: "Mochi" })).rejects.toThrow("Finish the current game");
  await expect(call("pets", "importPetProfile")).rejects.toThrow("Finish the current game");
  // Stands for the crash: the game is abandoned, which also lifts the refusal for the call below.
  shell.petWindow.emit("recovering");
  expect(pet().getBounds()).toEqual({ x: 100, y: 300, width: 300, height: 350 });
  await call("pets", "createPetProfile", { name: "Mochi" });
});

it("does not show the pet at a game's end when the user has been signed out", async () => {
  const { companions, call, pet } = await playing("rps");
  companions.signIn.enterNeedsLogin();
  await call("pet", "exitDesktopGame");
  expect(pet().isVisible()).toBe(false);
});

it("opens the microphone to the pet window during the bark duel, and to nobody else", async () => {
  const { games, call, pet, shell } = await playing("bark-duel");
  const manager = shell.windows.show("pets").webContents;
  expect([games.mayListen(pet().webContents), games.mayListen(manager)]).toEqual([true, false]);
  await call("pet", "exitDesktopGame");
  expect(games.mayListen(pet().webContents)).toBe(false);
});

it("awards one trophy for a fresh win of the running session, and none for anything else", async () => {
  const { call, companions } = await playing("rps");
  const now = Date.now();
  const win = winAt(now);
  const settle = (change = {}) => call("pet", "recordDesktopGameSettlement", { ...win, ...change });

  // The first three fail the check of the record itself. The others are well formed but name
  // another session or game, lie beyond the limits of 5 minutes back and 30 seconds ahead, or are
  // no win.
  const refusals = [
    [{ resultId: "s2:rps:1" }, "invalid"],
    [{ score: null }, "invalid"],
    [{ score: Object.fromEntries(Array.from({ length: 17 }, (_, at) => [`round${at}`, at])) }, "invalid"],
    [{ resultId: "s2:rps:1", sessionId: "s2" }, "inactive"],
    [{ resultId: "s1:dice:1", gameType: "dice" }, "inactive"],
    [{ completedAt: now - 6 * 60_000 }, "inactive"],
    [{ completedAt: now + 60_000 }, "inactive"],
    [{ outcomeForLocalPlayer: "draw" }, "not-win"],
  ] as const;
  for (const [change, reason] of refusals) {
    expect(await settle(change)).toEqual({ awarded: false, itemId: null, quantity: 0, reason });
  }

  const itemId = `trophy.${companions.profiles.activePetId}.rps`;
  expect(await settle({ score: { mine: 2 } })).toEqual({ awarded: true, itemId, quantity: 1 });
  // Without a match id the award is known by its result id, so a missing score makes no
  // difference.
  expect(await settle()).toEqual({ awarded: false, itemId, quantity: 1, reason: "already-awarded" });
  expect(await call("pets", "getGameTrophies")).toEqual([{ gameId: "rps", quantity: 1, updatedAt: now }]);
});

it("awards one trophy for a match whose end is seen again, also from another session", async () => {
  const { games, call } = await playing("rps");
  // The result id is random, which leaves the match id as the only thing by which a repeated award
  // can be recognised.
  const settle = (sessionId: string, matchId: string) =>
    call("pet", "recordDesktopGameSettlement", {
      ...winAt(Date.now()),
      resultId: `${sessionId}:rps:${Math.random()}`,
      sessionId,
      matchId,
    });
  expect(await settle("s1", "round-1")).toMatchObject({ awarded: true });
  await call("pet", "exitDesktopGame");
  games.launchDesktopGame("rps");
  await call("pet", "enterDesktopGame", "rps", "s2", 2);
  expect(await settle("s2", "round-1")).toMatchObject({ awarded: false, quantity: 1 });
  expect(await settle("s2", "round-2")).toMatchObject({ awarded: true, quantity: 2 });
});

it("keeps a trophy that the disk refuses, says so, and saves it once there is room", async () => {
  const { call, companions } = await playing("rps");
  // Only setTimeout is faked, so the clock that dates the win keeps running.
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const full = Object.assign(new Error("write"), { code: "ENOSPC" });
  const award = vi.spyOn(companions.relationships, "awardTrophy").mockRejectedValue(full);
  // The expectation is attached before time moves on, so the rejection finds a handler waiting.
  const told = expect(call("pet", "recordDesktopGameSettlement", winAt(Date.now()))).rejects.toMatchObject({
    code: "disk-full",
  });
  await vi.advanceTimersByTimeAsync(2000);
  await told;
  await vi.advanceTimersByTimeAsync(20_000);
  // The first try, the second after 2 seconds, which fails the call, and a later one after another
  // 20 seconds.
  expect(award).toHaveBeenCalledTimes(3);
  award.mockRestore();
  // Sets off the fourth try, which now reaches the real method. Its saving takes real time, hence
  // the polling.
  vi.advanceTimersByTime(20_000);
  vi.useRealTimers();
  const trophies = () => call("pets", "getGameTrophies");
  await expect.poll(trophies, { timeout: 20_000 }).toMatchObject([{ gameId: "rps", quantity: 1 }]);
});

it("ends the game when the page reloads itself", async () => {
  const { games, pet } = await playing("rps");
  pet().webContents.emit("did-navigate");
  expect([games.activeDesktopGame, pet().getBounds().width]).toEqual([null, 300]);
});

it("stops floating while another of the application's windows is used, but only as a board", async () => {
  const { call, shell, pet } = await playing("rps");
  const floatsAfterFocusing = (window: { focus(): void }) => {
    window.focus();
    return pet().isAlwaysOnTop();
  };
  const manager = shell.windows.showPetsWindow();
  expect([manager, pet(), manager].map(floatsAfterFocusing)).toEqual([false, true, false]);
  await call("pet", "exitDesktopGame");
  // The board had last given way to this window, so leaving the game must also have made the pet
  // float again.
  expect(floatsAfterFocusing(manager)).toBe(true);
});
