/*
 * Plays short games through the relay's own functions and checks what the screen would be told,
 * along with the storing of a game and the timing of a held direction. The small helpers fresh,
 * wait and place build up each situation. They give back a new relay instead of changing the old
 * one, so one relay can be the start of several branches. Fixed seeds make the tray and the
 * helper's choices the same on each run.
 */
import { expect, it } from "vitest";
import { DirectionRepeat } from "./direction-repeat";
import { newJigsawRound, visibleTrayPieces } from "./jigsaw-rules";
import { JIGSAW_PICTURES } from "./pictures";
import { advanceRelay, beginRelay, type JigsawRelay, pauseRelay, pickUp, putDownAt, steer } from "./relay";
import { parseSavedJigsaw, savedJigsawText } from "./saved-jigsaw";

const fresh = () => beginRelay(newJigsawRound(12, 1));
/**
 * By default a wait lasts one whole helper period, so it brings the helper's turn if the player is
 * ahead.
 */
const wait = (relay: JigsawRelay, ms = 800) => advanceRelay(relay, ms, { periodMs: 800, sessionSeed: 3 });

function place(relay: JigsawRelay, columnsOff = 0): JigsawRelay {
  const piece = relay.state.pieces.find(({ status }) => status === "available")!;
  // The column wraps around within the 4 columns of a 12-piece picture, so a wrong cell is still
  // on the board.
  return putDownAt(pickUp(relay, piece.id), { row: piece.row, column: (piece.column + columnsOff) % 4 });
}

it("shuffles as stored games rely on, and shows the selection in the middle of the tray", () => {
  const { state } = fresh();
  expect(state.pieces.map(({ id }) => id)).toEqual([9, 3, 1, 7, 8, 10, 11, 0, 6, 5, 4, 2]);
  expect(visibleTrayPieces(state, "p1").map(({ id }) => id)).toEqual([5, 4, 2, 9, 3, 1, 7]);
  expect(visibleTrayPieces(newJigsawRound(48, 1), "p1"), "two rows of a large picture").toHaveLength(14);
});

it("lets the helper catch up one piece a turn, but never get ahead, nor play during a pause", () => {
  expect(wait(fresh(), 60_000).state.contributions.p2).toBe(0);
  const ahead = place(place(fresh()));
  expect(wait(pauseRelay(ahead, true)).state).toMatchObject({ elapsedMs: 0, contributions: { p2: 0 } });
  // After the second wait both seats have 2 pieces, so the third brings nothing more.
  expect([wait(ahead), wait(wait(wait(ahead)))].map(({ state }) => state.contributions.p2)).toEqual([1, 2]);
});

it("counts turns taken in a row, cheers a milestone before the chain, and starts over at a wrong place", () => {
  const third = place(wait(place(fresh())));
  // The third piece of 12 reaches 25 percent, so the milestone is told although a chain of 3 would
  // earn a cheer too.
  expect([third.chain, third.toast?.saying]).toEqual([3, ["milestone", { percent: 25 }]]);
  const wrong = place(third, 1);
  expect(wrong).toMatchObject({ chain: 0, bestChain: 3, mark: { kind: "wrong" }, state: { contributions: { p1: 2 } } });
  expect(wrong.state.players.p1.heldPieceId).toBeNull();
});

it.each([
  [24, 24, 1],
  [48, 48, 7],
  [48, 3, 1],
] as const)("of %i pieces, with %i left, steers down the tray by %i", (size, left, places) => {
  const round = newJigsawRound(size, 7);
  const pieces = round.pieces.map((piece, index) => (index < left ? piece : { ...piece, status: "placed" as const }));
  // Two steps down and one up: with all 48 pieces in the tray, the selection goes from 0 to 7, 14
  // and back to 7.
  const relay = steer(steer(steer(beginRelay({ ...round, pieces }), 0, 1), 0, 1), 0, -1);
  expect(relay.state.players.p1.selectedPieceId).toBe(pieces[places]!.id);
});

const { state } = wait(place(fresh()));
const savedText = savedJigsawText({ picture: JIGSAW_PICTURES[0], state }, 7);

it("takes a stored game up again, paused", () => {
  const { pieces, contributions, elapsedMs } = state;
  expect(parseSavedJigsaw(savedText)?.state).toMatchObject({ pieces, contributions, elapsedMs, phase: "paused" });
});

it.each([
  ["a piece twice", [0, 0]],
  ["a piece that there isn't", [12]],
  ["every piece", [...Array(12).keys()]],
])("refuses a stored game with %s", (_case, ids) => {
  const record = JSON.parse(savedText);
  record.progress.placed = ids.map((id) => ({ id, playerId: "p1" }));
  expect(parseSavedJigsaw(JSON.stringify(record))).toBeNull();
});

it("repeats a held direction after a while, then faster", () => {
  const repeat = new DirectionRepeat();
  // 100 ms are too few for the first repeat and 190 enough; after that, 60 ms are too few and 100
  // enough.
  expect([0, 100, 190, 250, 290].filter((nowMs) => repeat.acts(1, 0, nowMs))).toEqual([0, 190, 290]);
});
