// The rival has no memory and no dice: it fights to a beat, so that a player can learn its rhythm.
import { clamp } from "../../shell/numbers";
import type { CombatArenaState } from "./rules/arena-state";
import { fighterAttackFrame } from "./rules/attack";
import type { Axis } from "./rules/fighter";
import { type CombatInput, NEUTRAL_COMBAT_INPUT } from "./rules/input";

const BEAT_MS = 680;
const BACK_OFF_MS = 520;
const FIRST_ATTACK_AT_MS = 1150;
const ATTACK_WINDOW_MS = 58;
/** `from` and `to` are shares of the player's attack. A shield takes 188 ms to come up, so a guard begins sooner. */
const THREAT = { distance: 132, guardFrom: 0.06, from: 0.32, to: 0.64 };

/** One for each beat, over and over. */
const DEFENSES: readonly Partial<CombatInput>[] = [
  { guardHeld: true },
  { parryPressed: true },
  {},
  { guardHeld: true },
  { evadePressed: true },
  {},
];
const AIMS: readonly Axis[] = [-1, 0, 0, 1, 0];

function intention(state: CombatArenaState, skill: number): Partial<CombatInput> {
  const {
    fighters: { player, rival },
    activeElapsedMs: time,
    lastImpact,
  } = state;
  const distance = Math.abs(player.position.x - rival.position.x);
  const [toward, away] = player.position.x >= rival.position.x ? ([1, -1] as const) : ([-1, 1] as const);
  const beat = Math.floor(time / BEAT_MS);

  if (lastImpact?.attackerId === "rival" && lastImpact.ageMs < BACK_OFF_MS) return { moveX: away };

  const hesitation = ((beat * 47 + Math.floor(distance) * 13) % 100) / 100;
  if (hesitation > skill) return { moveX: distance > 150 ? toward : 0 };

  const swing = fighterAttackFrame(player)?.progress ?? 0;
  const defense = DEFENSES[beat % DEFENSES.length]!;
  const from = defense.guardHeld ? THREAT.guardFrom : THREAT.from;
  if (swing >= from && swing <= THREAT.to && distance < THREAT.distance) return defense;

  const preferred = Math.round(132 - 30 * skill);
  const period = Math.round(1450 * (1.48 - 0.52 * skill));
  const isWindowOpen = time > FIRST_ATTACK_AT_MS && (time - FIRST_ATTACK_AT_MS) % period < ATTACK_WINDOW_MS;
  const isFree = rival.attackCooldownMs === 0 && rival.stunMs === 0;
  return {
    moveX: distance > preferred + 18 ? toward : distance < preferred - 24 ? away : 0,
    aimY: AIMS[beat % AIMS.length]!,
    attackPressed: isWindowOpen && distance <= preferred + 22 && isFree,
  };
}

/** The rival's input for one frame; `skill` is 0..1. */
export function decideRivalInput(state: CombatArenaState, skill: number): CombatInput {
  if (state.phase !== "active" || state.winner) return NEUTRAL_COMBAT_INPUT;
  return { ...NEUTRAL_COMBAT_INPUT, ...intention(state, clamp(skill, 0.02, 0.98)) };
}
