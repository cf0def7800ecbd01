/*
 * Checks the board rules from dealing to the yield of a move. Small drawings set up single swaps
 * whose groups, specials and cleared cells can be counted by hand, while seeded boards are played
 * at length to test what must hold after any move. The yields are tested on groups made up
 * directly, without a board.
 */
import { describe, expect, it } from "vitest";
import { boardWith } from "./board.fixture";
import { CascadeLimitError, resolveBoardSwap } from "./board-swap";
import { generateBoard, shuffleBoard } from "./dealing";
import { describeNaturalGroup, hasAnyRun } from "./groups";
import { hasLegalSwap, isLegalSwap, listLegalSwaps } from "./legal-swaps";
import { ALL_INDICES, cellOfIndex, indexOfCell, type Match3Color, normalizeMatch3Seed } from "./match3-board";
import { buildAttackPacket } from "./move-yield";

/** Pulls the piece at (x, y) down, and returns the first cascade. */
const pullDown = (drawing: string, x: number, y = 0) =>
  resolveBoardSwap(boardWith(drawing), { x, y }, { x, y: y + 1 })?.summary.cascadeSummaries[0];

describe("dealing", () => {
  it("makes the same quiet, playable board from the same seed", () => {
    for (let seed = 1; seed <= 50; seed++) {
      const board = generateBoard(seed);
      expect([hasAnyRun(board), hasLegalSwap(board), board.nextQueue.length]).toEqual([false, true, 24]);
      expect(generateBoard(seed)).toEqual(board);
    }
    // 2 ** 32 wraps to 0 as an unsigned 32-bit number and so gets the same replacement as 0. NaN
    // is not finite and takes the other path.
    expect([0, 2 ** 32, Number.NaN].map(normalizeMatch3Seed)).toEqual([1831565813, 1831565813, 1]);
  });

  it("shuffles a stuck board into a playable order of the same pieces", () => {
    const stuck = boardWith("-");
    const shuffled = shuffleBoard(stuck);
    expect([hasLegalSwap(stuck), hasLegalSwap(shuffled), hasAnyRun(shuffled)]).toEqual([false, true, false]);
    // The fixture numbers its pieces in cell order, so sorting by id undoes the shuffle and shows
    // that no piece was lost or dealt anew.
    expect(shuffled.cells.toSorted((a, b) => a.id - b.id)).toEqual(stuck.cells);
    expect(shuffled.shuffleCount).toBe(1);
  });
});

describe("a swap", () => {
  it("is legal exactly when it makes a run, between neighbors on the board", () => {
    const board = generateBoard(3);
    // Finds the swaps the slow way, by exchanging two pieces and searching the whole board. The
    // right neighbor comes before the lower one because the order of the list is compared too. A
    // new board holds plain pieces only, so no swap is legal for its specials.
    const makingRuns = ALL_INDICES.flatMap((index) =>
      [...(index % 8 < 7 ? [index + 1] : []), ...(index < 56 ? [index + 8] : [])]
        .filter((other) => {
          const cells = board.cells.with(index, board.cells[other]!).with(other, board.cells[index]!);
          return hasAnyRun({ ...board, cells });
        })
        .map((other) => ({ from: cellOfIndex(index), to: cellOfIndex(other) })),
    );
    expect(listLegalSwaps(board)).toEqual(makingRuns);
    // In turn: off the board, a diagonal two steps away, a distance of exactly 1 but between
    // cells, and a true neighbor, which is legal because a nova swaps with anything.
    const beside = [
      { x: -1, y: 0 },
      { x: 1, y: 1 },
      { x: 0.5, y: 0.5 },
      { x: 1, y: 0 },
    ];
    expect(beside.map((to) => isLegalSwap(boardWith("*"), { x: 0, y: 0 }, to))).toEqual([false, false, false, true]);
  });

  // In the last row the pulled piece joins a line of five and a column of three. The shape is a T,
  // but the length of five decides the special, so it is a nova and not a bomb.
  it.each([
    ["c/.cc", 0, "line", undefined],
    [".c/c.cc", 1, "line", "row"],
    ["..c/cc.cc", 2, "line", "nova"],
    ["c/.cc/c/c", 0, "L", "bomb"],
    [".c/c.c/.c/.c", 1, "T", "bomb"],
    ["..c/cc.cc/..c/..c", 2, "T", "nova"],
  ])("of %s at column %i makes a %s and leaves a %s on its destination", (drawing, x, shape, special) => {
    const { naturalGroups, specialCreations } = pullDown(drawing, x)!;
    expect(naturalGroups).toMatchObject([{ groupId: 101, shape, containsSwapTarget: true }]);
    expect(specialCreations).toMatchObject(special ? [{ special, at: { x, y: 1 } }] : []);
  });

  // Counts by hand: the row clears 8 cells, and a bomb on it adds the 3 above and the 3 below,
  // making 14. Row and column share a cell, hence 15. The nova takes three aqua pieces and itself.
  // The column piece is listed first because the swap has moved it up to the lower index.
  it.each([
    ["a row piece in a run", "c/.-c", 8, ["row"]],
    ["a row piece that reaches a bomb", "c/.-c..o", 14, ["row", "bomb"]],
    ["a row and a column piece", "-/|", 15, ["column", "row"]],
    ["a nova and a plain piece", "*/a.a/....a", 4, ["nova"]],
    ["two novas", "*/*", 64, ["nova", "nova"]],
  ])("fires %s", (_, drawing, cleared, fired) => {
    const { clearedPieces, specialActivations, score } = pullDown(drawing, 0)!;
    expect([clearedPieces.length, specialActivations.map(({ special }) => special)]).toEqual([cleared, fired]);
    expect(score).toBe(cleared * 10 + fired.length * 60);
  });

  it("refills from the queue, and reports motions that lead to the new board", () => {
    let board = generateBoard(11);
    for (let move = 0; move < 200; move++) {
      const { from, to } = listLegalSwaps(board).at(-1)!;
      const before = structuredClone(board);
      const { board: next, summary } = resolveBoardSwap(board, from, to)!;
      expect(board).toEqual(before);
      const ids = board.cells.map(({ id }) => id);
      // Replays the move on ids alone: first the swap, then every motion. New specials need no
      // step of their own, as they keep the id of the piece they replace.
      [ids[indexOfCell(from)], ids[indexOfCell(to)]] = [ids[indexOfCell(to)]!, ids[indexOfCell(from)]!];
      const motions = summary.cascadeSummaries.flatMap((step) => step.motions);
      for (const motion of motions) ids[indexOfCell(motion.to)] = motion.pieceId;
      // A shuffle reorders the pieces after the last motion, so the replay cannot match then.
      if (!summary.shuffled) expect(ids).toEqual(next.cells.map(({ id }) => id));
      expect(motions.find(({ spawned }) => spawned)).toMatchObject({ color: board.nextQueue[0], from: { y: -1 } });
      expect([hasAnyRun(next), hasLegalSwap(next)]).toEqual([false, true]);
      board = next;
    }
  });

  it("is given up when its cascades would not end", () => {
    // Clearing three cells of row 1 brings three new pieces into row 0. With a queue of nothing
    // but aqua they form a run again, and so on each time.
    const board = { ...boardWith("c/.cc"), nextQueue: Array<Match3Color>(5000).fill("aqua") };
    expect(() => resolveBoardSwap(board, { x: 0, y: 0 }, { x: 0, y: 1 })).toThrow(CascadeLimitError);
  });
});

describe("a move's yield", () => {
  // Traced: coral 6 and 5 deal 14 + 12 = 26, and their healing of 22 is cut to 18. Aqua 5 and
  // pearl 3 shield 7 + 1, each rounded down by itself. Five specials count 12, not 20. Four colors
  // double 32 to 64, which is cut to 40. Of two groups of six, aqua wins over berry by color
  // order.
  it.each<[string, number, object]>([
    ["coral 6, coral 5", 0, { attack: 26, healing: 18 }],
    ["aqua 5, pearl 3", 0, { attack: 20, shield: 8 }],
    ["sun 3, berry 4", 5, { attack: 30, energy: 40, critical: false }],
    ["sun 3, berry 3, leaf 3, aqua 3", 0, { attack: 40, critical: true }],
    ["aqua 6, pearl 7", 0, { attackPacket: { queuedStatus: { type: "barrier", amount: 21, targetPlayer: "p2" } } }],
    ["berry 6, aqua 6", 0, { attackPacket: { queuedStatus: { type: "freeze", targetPlayer: "p1" } } }],
  ])("of %s and %i specials", (text, activations, expected) => {
    const groups = text.split(", ").map((words, position) => {
      const [color, size] = words.split(" ") as [Match3Color, string];
      const indices = ALL_INDICES.slice(0, Number(size));
      const group = { color, indices: new Set(indices), runs: [{ orientation: "row" as const, color, indices }] };
      return describeNaturalGroup(group, 1, position, undefined);
    });
    expect(buildAttackPacket(groups, activations, "p2")).toMatchObject(expected);
  });
});
