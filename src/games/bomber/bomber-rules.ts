/*
 * Advances a match by one step of time. `stepBomberState` clones the state, and the helpers then
 * change that draft in place. In play, fuses and flames come first, then the players, the
 * power-ups, the damage and the verdict, and each stage relies on what the earlier ones wrote.
 * Knocked-out players come back during the players' turn. Blasts, AI and verdicts live in
 * neighbouring modules that work on the same draft.
 */
import { damagePlayer, explodeBomb, placeBomb } from "./blasts";
import { steerBomberAi } from "./bomber-ai";
import {
  bomberCellKey,
  collectDangerCells,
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
  cloneBomberState,
  NEUTRAL_BOMBER_INPUT,
  type PowerUpKind,
} from "./bomber-state";
import { judgeElimination, judgeOnTimeout } from "./verdict";

const LONGEST_STEP_MS = 100;
const RESPAWN_INVULNERABLE_MS = 1500;

/** What each power-up raises, and how far. */
const POWER_UPS = {
  bomb: ["bombCapacity", 5],
  flame: ["flameRange", 6],
  speed: ["speedLevel", 4],
  shield: ["shieldCharges", 2],
} as const satisfies Record<PowerUpKind, [keyof BomberPlayer, number]>;

export type BomberInputs = Partial<Record<"p1" | "p2", BomberInput>>;

/**
 * From 124 ms a cell at level 0 down to 72 at level 4, which is also the highest level that
 * power-ups give.
 */
const moveIntervalMs = ({ speedLevel }: BomberPlayer) => Math.max(72, 124 - 13 * speedLevel);

function tryMovePlayer(draft: BomberState, player: BomberPlayer, direction: BomberDirection | null): void {
  if (!direction || player.moveCooldownMs > 0) return;
  const target = neighborOf(player, direction);
  const intervalMs = moveIntervalMs(player);
  player.lastDirection = direction;
  // A blocked player has still turned, and waits only briefly before the next try: 43.4 ms at
  // level 0.
  if (isBomberWalkable(draft, target)) Object.assign(player, target, { moveCooldownMs: intervalMs });
  else player.moveCooldownMs = Math.min(48, intervalMs * 0.35);
}

/** The safe and free cell nearest to the player's corner. */
function findRespawnCell(state: BomberState, { spawn }: BomberPlayer): Cell {
  const danger = collectDangerCells(state);
  const isTaken = (cell: Cell) => state.players.some((other) => other.alive && on(cell)(other));
  const isFit = (cell: Cell) => isBomberWalkable(state, cell) && !danger.has(bomberCellKey(cell)) && !isTaken(cell);
  // The search passes through crates, bombs and danger and is stopped by walls alone, so a corner
  // shut in by crates still leads to a free cell. If none is fit, the corner itself must do.
  const { row, column } = findNearest(spawn, (cell) => kindAt(state, cell) !== "wall", isFit) ?? spawn;
  // Leaves out `firstStep`, which `Object.assign` would otherwise write into the player.
  return { row, column };
}

function awaitRespawn(draft: BomberState, player: BomberPlayer, stepMs: number): void {
  player.respawnMs = Math.max(0, player.respawnMs - stepMs);
  if (player.respawnMs > 0) return;
  const fresh = { alive: true, invulnerableMs: RESPAWN_INVULNERABLE_MS, moveCooldownMs: 0 };
  Object.assign(player, findRespawnCell(draft, player), fresh);
}

function collectPowerUps(draft: BomberState): void {
  for (const player of draft.players) {
    const found = player.alive && draft.powerUps.find((powerUp) => powerUp.revealMs <= 0 && on(player)(powerUp));
    if (!found) continue;
    draft.powerUps = draft.powerUps.filter((powerUp) => powerUp !== found);
    const [gift, most] = POWER_UPS[found.kind];
    // At the limit nothing is gained, but the power-up is used up all the same.
    player[gift] = Math.min(most, player[gift] + 1);
    draft.events.push({ type: "pickup", playerId: player.id });
  }
}

function burnFuses(draft: BomberState, stepMs: number): void {
  for (const powerUp of draft.powerUps) powerUp.revealMs = Math.max(0, powerUp.revealMs - stepMs);
  for (const flame of draft.flames) flame.remainingMs -= stepMs;
  // Old flames age before bombs go off, so the new ones start with their full time.
  draft.flames = draft.flames.filter(({ remainingMs }) => remainingMs > 0);
  for (const bomb of draft.bombs) bomb.fuseMs -= stepMs;
  // The due bombs are listed first, since `explodeBomb` replaces `draft.bombs` and may take
  // several of them in one chain.
  for (const { id } of draft.bombs.filter(({ fuseMs }) => fuseMs <= 0)) explodeBomb(draft, id);
}

function movePlayers(draft: BomberState, stepMs: number, inputs: BomberInputs, skill: number): void {
  for (const player of draft.players) {
    player.moveCooldownMs = Math.max(0, player.moveCooldownMs - stepMs);
    player.invulnerableMs = Math.max(0, player.invulnerableMs - stepMs);
    if (!player.alive) {
      if (player.lives > 0) awaitRespawn(draft, player, stepMs);
      continue;
    }
    const { controller } = player;
    const input = controller === "ai" ? steerBomberAi(draft, player, stepMs, skill) : inputs[controller];
    const { direction, placeBomb: drops } = input ?? NEUTRAL_BOMBER_INPUT;
    // Placed before the move, so the bomb stays on the cell being left. Only the target of a move
    // is checked, which lets the player step off its own bomb.
    if (drops) placeBomb(draft, player);
    tryMovePlayer(draft, player, direction);
  }
}

/** `skill` is that of the AI's bombers, from 0 to 1. */
export function stepBomberState(
  state: BomberState,
  elapsedMs: number,
  inputs: BomberInputs,
  skill: number,
): BomberState {
  if (!Number.isFinite(elapsedMs) || elapsedMs <= 0) return state;
  const draft = cloneBomberState(state);
  if (draft.phase === "round-over") return draft;

  let stepMs = Math.min(LONGEST_STEP_MS, elapsedMs);
  if (draft.phase === "ready") {
    draft.readyMs -= stepMs;
    if (draft.readyMs > 0) return draft;
    // What is left of the step counts as play: with 10 ms to wait and a step of 16, play begins
    // with 6.
    stepMs = -draft.readyMs;
    draft.readyMs = 0;
    draft.phase = "playing";
  }
  draft.elapsedMs += stepMs;
  draft.remainingMs = Math.max(0, draft.remainingMs - stepMs);

  burnFuses(draft, stepMs);
  movePlayers(draft, stepMs, inputs, skill);
  // Before the flames strike, so a shield picked up in this step already protects.
  collectPowerUps(draft);
  for (const flame of draft.flames) {
    for (const player of draft.players.filter(on(flame))) damagePlayer(draft, player, flame.sourceOwnerId);
  }
  // Judged once all flames have struck, so two last lives lost in one step end in a draw, whoever
  // was hit first.
  judgeElimination(draft);
  // A knockout in the final step has already changed the phase and goes before the clock.
  if (draft.phase === "playing" && draft.remainingMs === 0) judgeOnTimeout(draft);
  return draft;
}
