// The bomber's record. Times are milliseconds; row 0 is at the top, column 0 at the left.
import { drawRandom, nextCongruential } from "../kit/seeded-random";

export const BOMBER_ROWS = 9;
export const BOMBER_COLUMNS = 13;
export const BOMBER_READY_MS = 1200;
export const BOMBER_ROUND_MS = 105_000;
export const BOMB_FUSE_MS = 1950;
/** A dropped power-up stays hidden for as long. */
export const FLAME_MS = 520;
const CRATE_CHANCE = 0.66;

export interface Cell {
  row: number;
  column: number;
}

export type CellKind = "wall" | "crate" | "floor";
export type BomberMode = "solo" | "versus" | "coop";
export type BomberTeam = "heroes" | "rivals";
export type BomberPlayerId = "p1" | "p2" | "bot1" | "bot2";
export type BomberDirection = "up" | "right" | "down" | "left";
export type PowerUpKind = "bomb" | "flame" | "speed" | "shield";

export interface BomberPlayer extends Cell {
  id: BomberPlayerId;
  controller: "p1" | "p2" | "ai";
  team: BomberTeam;
  spawn: Cell;
  lives: number;
  heartsLost: number;
  alive: boolean;
  respawnMs: number;
  invulnerableMs: number;
  moveCooldownMs: number;
  bombCapacity: number;
  activeBombs: number;
  /** In cells. */
  flameRange: number;
  speedLevel: number;
  shieldCharges: number;
  score: number;
  lastDirection: BomberDirection;
  aiThinkMs: number;
  aiDirection: BomberDirection | null;
  aiPlaceBomb: boolean;
}

export interface BomberBomb extends Cell {
  id: number;
  ownerId: BomberPlayerId;
  fuseMs: number;
  range: number;
}

export interface BomberFlame extends Cell {
  sourceOwnerId: BomberPlayerId;
  remainingMs: number;
}

export interface BomberPowerUp extends Cell {
  kind: PowerUpKind;
  /**
   * The view draws the power-up once this is 0 or less.
   */
  revealMs: number;
}

export interface BomberEvent extends Partial<Cell> {
  type: "bomb-placed" | "explosion" | "shield" | "hit" | "pickup" | "round-over";
  playerId?: BomberPlayerId;
}

export interface BomberInput {
  direction: BomberDirection | null;
  placeBomb: boolean;
}

export const NEUTRAL_BOMBER_INPUT: Readonly<BomberInput> = { direction: null, placeBomb: false };

export interface BomberState {
  mode: BomberMode;
  phase: "ready" | "playing" | "round-over";
  readyMs: number;
  /**
   * The screen takes exactly 0 as the mark of a round that ran out of time.
   */
  remainingMs: number;
  elapsedMs: number;
  grid: CellKind[][];
  /** Every step deals with them in this order. */
  players: BomberPlayer[];
  bombs: BomberBomb[];
  flames: BomberFlame[];
  powerUps: BomberPowerUp[];
  nextBombId: number;
  /**
   * Continues the sequence from which the grid was drawn, so the state carries its own randomness.
   */
  rngState: number;
  /** Null for a draw, too. */
  winnerTeam: BomberTeam | null;
  /** Only in versus. */
  resultMessage: string | null;
  /** What the last step alone has brought. */
  events: BomberEvent[];
}

/**
 * The inner corners of a board of 9 by 13 cells: 7 is 9 - 2 and 11 is 13 - 2. Odd rows and columns
 * keep them off the pillars, so they have to be changed along with the board's size.
 */
export const BOMBER_SPAWNS = {
  topLeft: { row: 1, column: 1 },
  topRight: { row: 1, column: 11 },
  bottomLeft: { row: 7, column: 1 },
  bottomRight: { row: 7, column: 11 },
} as const;

type Seat = [id: BomberPlayerId, team: BomberTeam, spawn: keyof typeof BOMBER_SPAWNS, lives: number];

/**
 * The order of the seats becomes the order of the players. p1 has to stay first in each roster,
 * because the screen and the view take players[0] for the user's own figure.
 */
const ROSTERS: Record<BomberMode, readonly Seat[]> = {
  solo: [
    ["p1", "heroes", "bottomLeft", 4],
    ["bot1", "rivals", "topRight", 2],
    ["bot2", "rivals", "topLeft", 2],
  ],
  versus: [
    ["p1", "heroes", "bottomLeft", 3],
    ["p2", "rivals", "topRight", 3],
  ],
  coop: [
    ["p1", "heroes", "bottomLeft", 3],
    ["p2", "heroes", "bottomRight", 3],
    ["bot1", "rivals", "topLeft", 2],
    ["bot2", "rivals", "topRight", 2],
  ],
};

/**
 * Each corner is copied twice, once as the lasting spawn and once as the current row and column,
 * so that moving a player changes neither the spawn nor the shared constant.
 */
function createBomberRoster(mode: BomberMode): BomberPlayer[] {
  return ROSTERS[mode].map(([id, team, corner, lives]) => {
    const controller = id === "p1" || id === "p2" ? id : "ai";
    return {
      id,
      controller,
      team,
      spawn: { ...BOMBER_SPAWNS[corner] },
      ...BOMBER_SPAWNS[corner],
      lives,
      heartsLost: 0,
      alive: true,
      respawnMs: 0,
      invulnerableMs: 900,
      moveCooldownMs: 0,
      bombCapacity: 1,
      activeBombs: 0,
      flameRange: 2,
      speedLevel: 0,
      shieldCharges: controller === "ai" ? 0 : 1,
      score: 0,
      lastDirection: corner.endsWith("Left") ? "right" : "left",
      aiThinkMs: 180,
      aiDirection: null,
      aiPlaceBomb: false,
    };
  });
}

/**
 * Accepts anything that carries an rngState: the small generator that fills a new grid as well as
 * a whole match state.
 */
export const nextBomberRandom = (draft: { rngState: number }) => drawRandom(draft, nextCongruential);

/**
 * Counts steps along rows and columns, without regard to walls: 0 is the same cell, 1 a direct
 * neighbor, and a diagonal neighbor is already 2 away.
 */
export const stepsBetween = (a: Cell, b: Cell) => Math.abs(a.row - b.row) + Math.abs(a.column - b.column);

/** The walls are the same on every board: the border, and a pillar wherever row and column are even. */
export function isWall({ row, column }: Cell): boolean {
  const isBorder = row === 0 || row === BOMBER_ROWS - 1 || column === 0 || column === BOMBER_COLUMNS - 1;
  // Row 2, column 4 holds a pillar, while row 2, column 3 is open, so each pillar inside the
  // border has a way around it.
  return isBorder || (row % 2 === 0 && column % 2 === 0);
}

/**
 * Cells are visited row by row, and those that are walls or near a spawn use up no random number.
 * Changing that order, or the cells that are skipped, gives another board for the same seed.
 */
function generateBomberGrid(generator: { rngState: number }, spawns: readonly Cell[]): CellKind[][] {
  const kindOf = (cell: Cell): CellKind => {
    if (isWall(cell)) return "wall";
    // Leaves room to step away from a first bomb. For the spawn at row 1, column 1 this frees that
    // cell, the one to its right and the one below; the two others next to it are border and were
    // settled above.
    if (spawns.some((spawn) => stepsBetween(spawn, cell) <= 1)) return "floor";
    return nextBomberRandom(generator) < CRATE_CHANCE ? "crate" : "floor";
  };
  return Array.from({ length: BOMBER_ROWS }, (_, row) =>
    Array.from({ length: BOMBER_COLUMNS }, (_, column) => kindOf({ row, column })),
  );
}

export function createBomberState(mode: BomberMode, seed: number): BomberState {
  const players = createBomberRoster(mode);
  // Turns the seed into an unsigned integer of 32 bits: -1 becomes 4294967295, and a fraction is
  // cut off.
  const generator = { rngState: seed >>> 0 };
  // The players can serve as the spawns here because they all still stand on them. The grid has to
  // be made before the generator's state is stored below.
  const grid = generateBomberGrid(generator, players);
  return {
    mode,
    phase: "ready",
    readyMs: BOMBER_READY_MS,
    remainingMs: BOMBER_ROUND_MS,
    elapsedMs: 0,
    grid,
    players,
    bombs: [],
    flames: [],
    powerUps: [],
    nextBombId: 1,
    rngState: generator.rngState,
    winnerTeam: null,
    resultMessage: null,
    events: [],
  };
}

/** A copy that a step may change, without the events. */
export function cloneBomberState(state: BomberState): BomberState {
  // The outer spread copies only references, so each nested array and object is copied by hand. A
  // nested field added to the state needs its own line here, or a change to the copy would also
  // show in the state it came from.
  return {
    ...state,
    grid: state.grid.map((row) => [...row]),
    players: state.players.map((player) => ({ ...player, spawn: { ...player.spawn } })),
    bombs: state.bombs.map((bomb) => ({ ...bomb })),
    flames: state.flames.map((flame) => ({ ...flame })),
    powerUps: state.powerUps.map((powerUp) => ({ ...powerUp })),
    events: [],
  };
}
