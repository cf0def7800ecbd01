import type { HitContact } from "../../../rig/combat/hit-detection";
import type { HitResolution } from "../../../rig/combat/hit-resolution";
import { getShield } from "../../../rig/equipment/shield-catalog";
import { getWeapon } from "../../../rig/equipment/weapon-catalog";
import { NO_EDGES, type QueuedCombatEdges } from "./combat-input";
import { NO_DEFENSE } from "./defense";
import { type CombatFighter, createFighter, type FighterAttack, type FighterId } from "./fighter";

export interface CombatImpactRecord {
  attackerId: FighterId;
  defenderId: FighterId;
  contact: HitContact;
  /** With the damage and the poise damage that were taken. */
  resolution: HitResolution;
  /** The attack as it landed: the hit stop still shows it when a parry or a knockout has ended it. */
  attack: FighterAttack;
  ageMs: number;
}

export interface GuardBreakRecord {
  fighterId: FighterId;
  shieldId: string;
  ageMs: number;
}

export interface CombatArenaState {
  fighters: Record<FighterId, CombatFighter>;
  /** A round stands still until the first input. */
  phase: "ready" | "active";
  elapsedMs: number;
  /** Without the time before the first input and in hit stops. */
  activeElapsedMs: number;
  /** For how long both fighters stay frozen. */
  globalHitstopMs: number;
  winner: FighterId | null;
  round: number;
  scores: Record<FighterId, number>;
  /** Counts the attacks that were started. */
  sequence: number;
  lastImpact: CombatImpactRecord | null;
  lastGuardBreak: GuardBreakRecord | null;
  /** How many steps the last frame ran. */
  lastSubsteps: number;
  /** Frame time that is not stepped yet. */
  accumulatorMs: number;
  queuedInputs: Record<FighterId, QueuedCombatEdges>;
}

export type CombatSetup = Partial<
  Record<`${FighterId}X`, number> & Record<`${FighterId}${"Weapon" | "Shield"}Id`, string>
>;

export function createCombatState({
  playerX = 235,
  playerWeaponId = "moon-curved-blade",
  playerShieldId = "oak-iron-shield",
  rivalX = 565,
  rivalWeaponId = "frost-long-sword",
  rivalShieldId = "royal-kite-shield",
}: CombatSetup = {}): CombatArenaState {
  return {
    fighters: {
      player: createFighter("player", playerX, playerWeaponId, playerShieldId),
      rival: createFighter("rival", rivalX, rivalWeaponId, rivalShieldId),
    },
    phase: "ready",
    elapsedMs: 0,
    activeElapsedMs: 0,
    globalHitstopMs: 0,
    winner: null,
    round: 1,
    scores: { player: 0, rival: 0 },
    sequence: 0,
    lastImpact: null,
    lastGuardBreak: null,
    lastSubsteps: 0,
    accumulatorMs: 0,
    queuedInputs: { player: NO_EDGES, rival: NO_EDGES },
  };
}

export function createNextRound({
  fighters: { player, rival },
  round,
  scores,
  sequence,
}: CombatArenaState): CombatArenaState {
  const fresh = createCombatState({
    playerWeaponId: player.weaponId,
    playerShieldId: player.shieldId,
    rivalWeaponId: rival.weaponId,
    rivalShieldId: rival.shieldId,
  });
  return { ...fresh, round: round + 1, scores: { ...scores }, sequence };
}

function withFighter(state: CombatArenaState, seat: FighterId, change: Partial<CombatFighter>): CombatArenaState {
  return { ...state, fighters: { ...state.fighters, [seat]: { ...state.fighters[seat], ...change } } };
}

/** Returns the same state for a weapon that the catalog doesn't have. */
export function equipFighterWeapon(state: CombatArenaState, seat: FighterId, weaponId: string): CombatArenaState {
  if (!getWeapon(weaponId)) return state;
  return withFighter(state, seat, { weaponId, attack: null, attackCooldownMs: 0, attackBufferMs: 0 });
}

/** Returns the same state for a shield that the catalog doesn't have. */
export function equipFighterShield(state: CombatArenaState, seat: FighterId, shieldId: string): CombatArenaState {
  if (!getShield(shieldId)) return state;
  return withFighter(state, seat, { shieldId, ...NO_DEFENSE, reaction: "none" });
}
