import { expect, it, vi } from "vitest";
import { openHub } from "../../../../services/hub/stand-in.fixture";
import { hubPageOf } from "../../../hub/main/hub-page.fixture";
import { Failure } from "../../../shell/failure";
import { HubGomokuMatch } from "./gomoku-match";
import { describeGomokuStatus, gomokuOutcomeFor, UNREAD_MATCH } from "./match-view";

async function invitation() {
  const standIn = await openHub();
  const session = standIn.sessions.invite(standIn.accounts.noor, standIn.accounts.mika, "gomoku");
  // Shared by both seats, so that no two moves of a test have the same action id.
  let actions = 0;
  const seat = async (name: "mika" | "noor") => {
    const { bridge: hub } = await hubPageOf(name, standIn);
    const match = new HubGomokuMatch({
      hub,
      sessionId: session.id,
      makeActionId: () => `move-${actions++}`,
      // Replaces the view on the player object, so player.view is the latest one after each await.
      // The object is declared further down, which works because the callback first runs in a
      // later sync or move.
      onChange: (view) => Object.assign(player, { view }),
    });
    const sync = () => match.syncGomokuMatch(session.seenBy(standIn.accounts[name]));
    const player = { hub, match, sync, view: UNREAD_MATCH };
    return player;
  };
  return {
    session,
    accept: () => session.accept(standIn.accounts.mika),
    host: await seat("mika"),
    guest: await seat("noor"),
  };
}

it("waits for the friend, sends only moves that can be made, and ends with five in a row", async () => {
  const { accept, host, guest } = await invitation();
  await guest.sync();
  expect(guest.view).toMatchObject({ status: "waiting", seat: "guest", snapshot: null });
  accept();
  const submit = vi.spyOn(guest.hub, "submitHubCompanionGomokuInput");
  for (let column = 0; column < 5; column++) {
    await host.sync();
    // Not sent: the guest's view is still waiting in the first round, and shows the host's turn in
    // the later ones.
    await guest.match.placeGomokuStone({ row: 9, column });
    await host.match.placeGomokuStone({ row: 0, column });
    await guest.sync();
    // Row 0 holds the host's new stone, row 1 is sent, and row 2 is dropped because the move
    // before it is already being submitted.
    await Promise.all([0, 1, 2].map((row) => guest.match.placeGomokuStone({ row, column })));
  }
  // One move in each of the rounds 0 to 3. In the fifth the host completes row 0, so the guest has
  // no turn left.
  expect(submit).toHaveBeenCalledTimes(4);
  expect([gomokuOutcomeFor(host.view), gomokuOutcomeFor(guest.view)]).toEqual(["win", "loss"]);
});

it("keeps its board when an older one arrives late or polls fail, complains only if they go on failing, and recovers", async () => {
  const { session, accept, host } = await invitation();
  accept();
  await host.sync();
  const emptyBoard = host.view.snapshot!;
  await host.match.placeGomokuStone({ row: 7, column: 7 });
  const late = new Failure("timedOut", { fault: "connection" });
  const read = vi.spyOn(host.hub, "getHubCompanionGomokuSnapshot").mockResolvedValueOnce(emptyBoard);
  for (let failures = 0; failures < 7; failures++) read.mockRejectedValueOnce(late);
  // Seven times active is the one old board plus six failures; the seventh failure brings the
  // error, and the ninth sync reads the real hub again.
  for (const status of [...Array(7).fill("active"), "error", "active"]) {
    await host.sync();
    expect(host.view).toMatchObject({ status, snapshot: { revision: 1 } });
  }
  // Goes to the hub directly, past the match object, which therefore learns of the resignation
  // from the next sync.
  await host.hub.submitHubCompanionGomokuInput({
    sessionId: session.id,
    input: { actionId: "elsewhere", kind: "resign", expectedRevision: 1 },
  });
  await host.sync();
  expect(describeGomokuStatus(host.view).en).toBe("Your friend wins this one");
});
