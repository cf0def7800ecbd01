// The rival keeps no state of its own. Its moods are drawn from the seed and the time of the round, its mistakes from
// the seed and the number of attacks.
import { ATTACK_STYLE_PROFILES } from "../../rig/combat/attack-profiles";
import { getWeapon } from "../../rig/equipment/weapon-catalog";
import { lerp } from "../../shell/numbers";
import { type AiDifficultyProfile, reflexMs } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import { nextXorshift, unitOf } from "../kit/seeded-random";
import type { CombatArenaState } from "./rules/arena-state";
import { type CombatInput, NEUTRAL_COMBAT_INPUT } from "./rules/combat-input";
import type { Axis, CombatFighter } from "./rules/fighter";

/** How well the rival fights, whatever the difficulty. */
const STRENGTH = {
  /** The part of the difficulty's mistake rate that counts in a fight. */
  mistakes: 0.4,
  /** The share of the blows that the rival would defend itself against without mistakes. */
  defends: 0.7,
  /** The rival notices a blow after its reflex time, times a factor between these two. */
  notices: [0.6, 1.9],
  /** From how far out of reach a rival without any skill strikes, at most. */
  eagerness: 30,
} as const;
/** How long the rival keeps to one mood. */
const BEAT_MS = 680;
const BACK_OFF_MS = 420;
/** The share of an attack after which the rival no longer fears it. */
const SPENT = 0.62;
/** A parry or an evade that begins longer than this before the blow lands is over too soon. */
const DEFENSE_LEAD_MS = 155;
/** How far inside the player's reach the rival waits for a blow. */
const WAITING_DEPTH = 20;
/** The rival doesn't strike in a shorter opening, because both would be hit. */
const LEAST_OPENING_MS = 320;
const AIMS: readonly Axis[] = [-1, 0, 0, 1, 0];

/** The distance from which a fighter's weapon reaches the other, roughly as a person would judge it. */
export function reachOf({ weaponId }: CombatFighter): number {
  const weapon = getWeapon(weaponId);
  return 37 + (weapon ? 0.92 * weapon.reach * ATTACK_STYLE_PROFILES[weapon.attackStyle].reach : 80);
}

/** Gives each kind of decision random numbers of its own. */
const SALTS = { defends: 0, notices: 1, parries: 2, punishes: 3, misjudges: 4, mood: 5 };

function intention(state: CombatArenaState, profile: AiDifficultyProfile, seed: number): Partial<CombatInput> {
  const { fighters, activeElapsedMs, lastImpact, round, sequence } = state;
  const { player, rival } = fighters;
  const accuracy = 1 - STRENGTH.mistakes * profile.mistakeRate;
  const beat = Math.floor(activeElapsedMs / BEAT_MS);
  const draw = (what: keyof typeof SALTS) => {
    const occasion = (what === "mood" ? beat : sequence) + 1000 * SALTS[what];
    return unitOf(nextXorshift(nextXorshift(matchSeed(matchSeed(seed, round), occasion))));
  };

  const distance = Math.abs(player.position.x - rival.position.x);
  const toward: Axis = player.position.x >= rival.position.x ? 1 : -1;
  const theirReach = reachOf(player);
  const isGuarding = rival.defenseMode === "guard";
  // A player who presses again before a blow is over can't surprise the rival with the next one.
  const isHammering = player.attackBufferMs > 0;

  function strike(wants = true): Partial<CombatInput> {
    const reach = reachOf(rival);
    const eagerness = isHammering ? 0 : STRENGTH.eagerness * (1 - profile.skill) * draw("misjudges");
    const judged = reach + eagerness;
    return {
      moveX: distance > judged - 4 ? toward : distance < 0.6 * reach ? (-toward as Axis) : 0,
      aimY: distance < 0.7 * reach ? AIMS[beat % AIMS.length]! : 0,
      attackPressed: wants && rival.attackCooldownMs === 0 && rival.stunMs === 0 && distance <= judged + 6,
    };
  }

  const { attack } = player;
  const blow = attack ? attack.elapsedMs / attack.profile.durationMs : 1;
  // A blow meets a fighter once at most.
  const isComing = blow < SPENT && !attack?.registeredEntities.includes("rival");
  const noticedMs = reflexMs(profile) * lerp(...STRENGTH.notices, isHammering ? 0 : draw("notices"));
  const isInReach = distance < theirReach + 10;
  if (attack && isComing && attack.elapsedMs >= noticedMs && isInReach) {
    if (isGuarding) return { guardHeld: true };
    const landsAt = attack.profile.phases.find(({ role }) => role === "active")?.start ?? 0;
    const landsInMs = (landsAt - blow) * attack.profile.durationMs;
    // Only at the easiest difficulty do some blows of a player who hammers the key get through.
    const defends = draw("defends") < (isHammering ? 2 * profile.skill : STRENGTH.defends * accuracy);
    if (!defends || landsInMs > DEFENSE_LEAD_MS) return {};
    return isHammering || draw("parries") < 0.6 ? { parryPressed: true } : { evadePressed: true };
  }
  if (lastImpact?.attackerId === "player" && lastImpact.ageMs < reflexMs(profile)) return { guardHeld: isGuarding };

  const openMs = isComing ? 0 : Math.max(player.stunMs, player.attackCooldownMs);
  if (openMs > LEAST_OPENING_MS) return strike(draw("punishes") < accuracy);
  if (isHammering || (isComing && isInReach)) return { moveX: distance > theirReach - WAITING_DEPTH ? toward : 0 };

  if (lastImpact?.attackerId === "rival" && lastImpact.ageMs < BACK_OFF_MS) return { moveX: -toward as Axis };
  const mood = draw("mood") / accuracy;
  if (mood < 0.65) return strike();
  if (mood < 1 && isInReach) return openMs > 120 && distance > reachOf(rival) ? { moveX: toward } : { guardHeld: true };
  return { moveX: distance > theirReach + 30 ? toward : 0 };
}

/** The rival's input for one frame. */
export function decideRivalInput(state: CombatArenaState, profile: AiDifficultyProfile, seed: number): CombatInput {
  if (state.phase !== "active" || state.winner) return NEUTRAL_COMBAT_INPUT;
  return { ...NEUTRAL_COMBAT_INPUT, ...intention(state, profile, seed) };
}
