/*
 * Finds the lines of equal color on a board, joins those that cross into groups, and turns each
 * group into a report with its shape and damage. The steps build on each other: runs come from the
 * cells, groups from the runs, and reports from the groups alone, so a report can still be made
 * after the board has changed. Nothing here writes to the board.
 */
import { BOARD_SIZE, type Cell, cellOfIndex, type Match3Board, type Match3Color } from "./match3-board";

export const SHORTEST_RUN = 3;
/**
 * Counted in distinct cells, so a crossing of a run of four and a run of three is large enough: 4
 * + 3 − 1 = 6.
 */
const STATUS_GROUP_SIZE = 6;
const BASE_DAMAGE = 8;

type Orientation = "row" | "column";

export interface Match3Run {
  orientation: Orientation;
  color: Match3Color;
  /** Left to right, or top to bottom. */
  indices: number[];
}

/** Runs of one color that share cells. */
export interface Match3Group {
  color: Match3Color;
  indices: Set<number>;
  runs: Match3Run[];
}

/** What is reported of a group: "natural" because the player lined it up, where a special only blasts cells away. */
export interface NaturalGroup {
  /** 101, 102, … in the first cascade; 201, … in the second. */
  groupId: number;
  cascade: number;
  color: Match3Color;
  cells: Cell[];
  uniqueCount: number;
  shape: "line" | "L" | "T" | "cross";
  containsSwapTarget: boolean;
  multiplier: number;
  damage: number;
  statusEligible: boolean;
}

/** Returns all horizontal runs, then all vertical ones. */
export function findRuns({ cells }: Match3Board): Match3Run[] {
  const runs: Match3Run[] = [];
  for (const orientation of ["row", "column"] as const) {
    const along = orientation === "row" ? 1 : BOARD_SIZE;
    const across = orientation === "row" ? BOARD_SIZE : 1;
    for (let line = 0; line < BOARD_SIZE; line++) {
      // Advancing by the measured length keeps runs whole: five in a line give one run of 5, not
      // three runs of 3.
      for (let start = 0, length = 1; start < BOARD_SIZE; start += length) {
        const first = line * across + start * along;
        const { color } = cells[first]!;
        length = 1;
        while (start + length < BOARD_SIZE && cells[first + length * along]!.color === color) length++;
        // Novas side by side match each other, as null equals null, so the color test is what
        // keeps them from forming a run.
        if (color && length >= SHORTEST_RUN) {
          runs.push({ orientation, color, indices: Array.from({ length }, (_, step) => first + step * along) });
        }
      }
    }
  }
  return runs;
}

export const hasAnyRun = (board: Match3Board) => findRuns(board).length > 0;

export function mergeRunsIntoGroups(runs: readonly Match3Run[]): Match3Group[] {
  let groups: Match3Group[] = [];
  for (const run of runs) {
    // A run can touch several groups at once. A column that links two parallel rows joins both
    // into the first, which keeps its place in the list; the others are dropped below.
    const [first, ...others] = groups.filter((group) => run.indices.some((index) => group.indices.has(index)));
    if (!first) {
      groups.push({ color: run.color, indices: new Set(run.indices), runs: [run] });
      continue;
    }
    first.runs.push(run, ...others.flatMap((other) => other.runs));
    first.indices = new Set(first.runs.flatMap(({ indices }) => indices));
    groups = groups.filter((group) => !others.includes(group));
  }
  return groups;
}

export const lengthsOfRuns = (runs: readonly Match3Run[]) =>
  runs.map(({ indices }) => indices.length).sort((a, b) => b - a);

export const orientationsOfGroup = ({ runs }: Match3Group) => [...new Set(runs.map((run) => run.orientation))];

function classifyGroupShape(group: Match3Group): NaturalGroup["shape"] {
  if (orientationsOfGroup(group).length === 1) return "line";
  // Counts the directions in which runs leave a cell: one for a run that ends there, two for a run
  // that passes through. The corner of an L has 1 + 1, the joint of a T 2 + 1, the center of a
  // cross 2 + 2.
  const armsAt = (index: number) =>
    group.runs
      .filter(({ indices }) => indices.includes(index))
      .reduce((arms, { indices }) => arms + Number(index !== indices[0]) + Number(index !== indices.at(-1)), 0);
  const arms = Math.max(...[...group.indices].map(armsAt));
  if (arms === 4) return "cross";
  return arms === 3 ? "T" : "L";
}

const groupMultiplier = (size: number) => 1 + 0.25 * (size - SHORTEST_RUN);

/**
 * Works out to 8 for three cells and 2 more for each further one: 10 for four, 12 for five, 14 for
 * six.
 */
export const groupBaseDamage = (size: number) => Math.round(BASE_DAMAGE * groupMultiplier(size));

/** @param position The group's place among those of its cascade, from 0. */
export function describeNaturalGroup(
  group: Match3Group,
  cascade: number,
  position: number,
  swapTarget: number | undefined,
): NaturalGroup {
  const { size } = group.indices;
  return {
    groupId: cascade * 100 + position + 1,
    cascade,
    color: group.color,
    cells: [...group.indices].sort((a, b) => a - b).map(cellOfIndex),
    uniqueCount: size,
    shape: classifyGroupShape(group),
    containsSwapTarget: swapTarget !== undefined && group.indices.has(swapTarget),
    multiplier: groupMultiplier(size),
    damage: groupBaseDamage(size),
    statusEligible: size >= STATUS_GROUP_SIZE,
  };
}
