// What bombs do. All of it changes the copy that a step is working on.
import { computeBlastCells, kindAt, on } from "./bomber-board";
import {
  BOMB_FUSE_MS,
  type BomberPlayer,
  type BomberPlayerId,
  type BomberState,
  type Cell,
  FLAME_MS,
  nextBomberRandom,
  type PowerUpKind,
} from "./bomber-state";

/**
 * A burnt crate drops something in 36 of 100 cases on average, so a flame comes from 0.36 × 0.28,
 * about 10 of 100.
 */
const DROP_CHANCE = 0.36;
/** Each kind with the draw below which it drops. */
const DROPS: readonly [PowerUpKind, number][] = [
  ["flame", 0.28],
  ["bomb", 0.53],
  ["speed", 0.8],
  ["shield", 1],
];
const SHIELD_INVULNERABLE_MS = 850;
const RESPAWN_DELAY_MS = 1050;

export const canPlaceBomb = (state: BomberState, player: BomberPlayer) =>
  player.activeBombs < player.bombCapacity && !state.bombs.some(on(player));

export function placeBomb(draft: BomberState, player: BomberPlayer): void {
  if (!canPlaceBomb(draft, player)) return;
  const { id, row, column, flameRange: range } = player;
  // The bomb takes the range its owner has now. A flame power-up picked up while the fuse burns
  // does not lengthen this blast.
  draft.bombs.push({ id: draft.nextBombId++, ownerId: id, row, column, fuseMs: BOMB_FUSE_MS, range });
  player.activeBombs += 1;
  draft.events.push({ type: "bomb-placed", playerId: id, row, column });
}

function addFlame(draft: BomberState, cell: Cell, sourceOwnerId: BomberPlayerId): void {
  const flame = { ...cell, sourceOwnerId, remainingMs: FLAME_MS };
  const burning = draft.flames.find(on(cell));
  // One flame a cell at most: a new blast restarts the time and takes over the owner, who is then
  // credited with the hits.
  if (burning) Object.assign(burning, flame);
  else draft.flames.push(flame);
}

function rollPowerUpDrop(draft: BomberState, cell: Cell): void {
  if (nextBomberRandom(draft) >= DROP_CHANCE) return;
  const draw = nextBomberRandom(draft);
  // A draw of 0.5 passes over flame (0.28) and takes bomb (0.53). The last bound must stay 1, or a
  // high draw would find no row.
  const [kind] = DROPS.find(([, below]) => draw < below)!;
  // Hidden for as long as the flame on this cell burns, so nobody collects it out of the fire that
  // opened the crate.
  draft.powerUps.push({ ...cell, kind, revealMs: FLAME_MS });
}

/** Also sets off the bombs within its blast. The crates that it has burnt no longer stop theirs. */
export function explodeBomb(draft: BomberState, bombId: number): void {
  const bomb = draft.bombs.find(({ id }) => id === bombId);
  // A chain may have set it off already, while `burnFuses` or another blast still holds its id.
  if (!bomb) return;
  // Removed before the chain starts, or two bombs in reach of each other would set each other off
  // without end.
  draft.bombs = draft.bombs.filter((other) => other !== bomb);
  const owner = draft.players.find(({ id }) => id === bomb.ownerId);
  if (owner) owner.activeBombs = Math.max(0, owner.activeBombs - 1);

  // Measured while the crates still stand. The loop below clears them before any chained bomb
  // measures its own blast.
  const cells = computeBlastCells(draft, bomb, bomb.range);
  const chained = cells.flatMap((cell) => draft.bombs.filter(on(cell)));
  for (const cell of cells) {
    addFlame(draft, cell, bomb.ownerId);
    if (kindAt(draft, cell) !== "crate") continue;
    draft.grid[cell.row]![cell.column] = "floor";
    rollPowerUpDrop(draft, cell);
  }
  draft.events.push({ type: "explosion", playerId: bomb.ownerId, row: bomb.row, column: bomb.column });
  for (const { id } of chained) explodeBomb(draft, id);
}

export function damagePlayer(draft: BomberState, victim: BomberPlayer, sourceOwnerId: BomberPlayerId): void {
  // A flame lies for many steps and strikes in each, so this guard is what keeps it from taking
  // every shield charge in turn.
  if (!victim.alive || victim.invulnerableMs > 0) return;
  if (victim.shieldCharges > 0) {
    victim.shieldCharges -= 1;
    victim.invulnerableMs = SHIELD_INVULNERABLE_MS;
    draft.events.push({ type: "shield", playerId: victim.id });
    return;
  }
  victim.lives = Math.max(0, victim.lives - 1);
  victim.heartsLost += 1;
  victim.alive = false;
  victim.respawnMs = victim.lives > 0 ? RESPAWN_DELAY_MS : 0;
  const owner = draft.players.find(({ id }) => id === sourceOwnerId);
  // Blowing oneself up costs a life but no point. Hitting a teammate takes a point away, and the
  // score may fall below zero.
  if (owner && owner !== victim) owner.score += owner.team === victim.team ? -1 : 1;
  draft.events.push({ type: "hit", playerId: victim.id });
}
