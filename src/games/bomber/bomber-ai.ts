import { clamp, clamp01 } from "../../shell/numbers";
import { canPlaceBomb } from "./blasts";
import {
  BOMBER_DIRECTIONS,
  bomberCellKey,
  collectDangerCells,
  computeBlastCells,
  findNearest,
  isBomberWalkable,
  kindAt,
  neighborOf,
  on,
} from "./bomber-board";
import {
  type BomberDirection,
  type BomberInput,
  type BomberPlayer,
  type BomberState,
  type Cell,
  nextBomberRandom,
  stepsBetween,
} from "./bomber-state";

type CellKeys = ReadonlySet<string>;

const enemiesOf = (state: BomberState, { team }: BomberPlayer) =>
  state.players.filter((other) => other.alive && other.team !== team);

/** The first step of a shortest way to a goal that is neither the start nor to be avoided. */
function findFirstStep(state: BomberState, start: Cell, isGoal: (cell: Cell) => boolean, avoid: CellKeys) {
  const mayEnter = (cell: Cell) => isBomberWalkable(state, cell) && !avoid.has(bomberCellKey(cell));
  return findNearest(start, mayEnter, (cell) => cell.firstStep !== null && isGoal(cell))?.firstStep ?? null;
}

/** The way out leads through cells that are going to burn, but through none that does. */
function findEscape(state: BomberState, start: Cell, danger: CellKeys): BomberDirection | null {
  const burning = new Set(state.flames.map(bomberCellKey));
  return findFirstStep(state, start, (cell) => !danger.has(bomberCellKey(cell)), burning);
}

const hasAdjacentCrate = (state: BomberState, cell: Cell) =>
  BOMBER_DIRECTIONS.some((direction) => kindAt(state, neighborOf(cell, direction)) === "crate");

function enemyInBlastLine(state: BomberState, player: BomberPlayer): boolean {
  const isHidden = (enemy: Cell) =>
    state.bombs.some(
      (bomb) =>
        !on(enemy)(bomb) && stepsBetween(player, bomb) + stepsBetween(bomb, enemy) === stepsBetween(player, enemy),
    );
  const blast = computeBlastCells(state, player, player.flameRange);
  return enemiesOf(state, player).some((enemy) => blast.some(on(enemy)) && !isHidden(enemy));
}

/** The way out of its own blast, where a bomb is worth placing and there is one. */
function planBomb(state: BomberState, player: BomberPlayer, danger: CellKeys): BomberDirection | null {
  if (!canPlaceBomb(state, player) || !(hasAdjacentCrate(state, player) || enemyInBlastLine(state, player)))
    return null;
  const ownBlast = computeBlastCells(state, player, player.flameRange).map(bomberCellKey);
  return findEscape(state, player, new Set([...danger, ...ownBlast]));
}

/** To a power-up, else to the nearest enemy, else to a crate, else anywhere safe. */
function chooseWay(draft: BomberState, player: BomberPlayer, danger: CellKeys): BomberDirection | null {
  const wayTo = (isGoal: (cell: Cell) => boolean) => findFirstStep(draft, player, isGoal, danger);
  const [enemy] = enemiesOf(draft, player).sort((a, b) => stepsBetween(player, a) - stepsBetween(player, b));
  const way =
    wayTo((cell) => draft.powerUps.some((powerUp) => powerUp.revealMs <= 0 && on(cell)(powerUp))) ??
    wayTo((cell) => enemy !== undefined && stepsBetween(cell, enemy) <= 1) ??
    wayTo((cell) => hasAdjacentCrate(draft, cell));
  if (way) return way;

  const safe = BOMBER_DIRECTIONS.filter((direction) => {
    const cell = neighborOf(player, direction);
    return isBomberWalkable(draft, cell) && !danger.has(bomberCellKey(cell));
  });
  return safe.length > 0 ? safe[Math.floor(nextBomberRandom(draft) * safe.length)]! : null;
}

/** The less skill, the more often it just stands there; but it always flees. */
export function decideBomberAi(draft: BomberState, player: BomberPlayer, skill: number): void {
  const danger = collectDangerCells(draft);
  player.aiPlaceBomb = false;
  if (danger.has(bomberCellKey(player))) {
    player.aiDirection = findEscape(draft, player, danger);
  } else if (nextBomberRandom(draft) > clamp(skill, 0.02, 0.8)) {
    player.aiDirection = null;
  } else {
    const escapeWay = planBomb(draft, player, danger);
    player.aiPlaceBomb = escapeWay !== null;
    player.aiDirection = escapeWay ?? chooseWay(draft, player, danger);
  }
}

/** One step's input of an AI bomber, which thinks a few times a second. */
export function steerBomberAi(draft: BomberState, player: BomberPlayer, stepMs: number, skill: number): BomberInput {
  player.aiThinkMs -= stepMs;
  if (player.aiThinkMs <= 0) {
    decideBomberAi(draft, player, skill);
    player.aiThinkMs = 180 + (1 - clamp01(skill)) * 370 + nextBomberRandom(draft) * 100;
  }
  const input = { direction: player.aiDirection, placeBomb: player.aiPlaceBomb };
  player.aiPlaceBomb = false;
  // The bomber walks one cell for each decision. If it walked on until the next, it would miss its turn and run into
  // its own blast.
  if (player.moveCooldownMs <= 0) player.aiDirection = null;
  return input;
}
