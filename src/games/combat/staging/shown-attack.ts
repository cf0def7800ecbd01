import type { Point } from "../../../shell/geometry";
import { clamp01, smoothstep } from "../../../shell/numbers";
import type { CombatArenaState, CombatImpactRecord } from "../rules/arena-state";
import type { CombatFighter, FighterAttack } from "../rules/fighter";

export interface ShownAttack {
  attack: FighterAttack;
  progress: number;
  /** From −1, wound up, to 1, at full stretch; 0 at rest. It is 1 from the moment when the attack can hit. */
  thrust: number;
  /** The attack's hit on the opponent, if there was one. */
  impact: CombatImpactRecord | null;
}

/** How long ago the hit stop of an impact ended. */
export const sinceHitstop = ({ ageMs, resolution }: CombatImpactRecord) => Math.max(0, ageMs - resolution.hitstopMs);

export const metShield = ({ resolution: { outcome } }: CombatImpactRecord) =>
  outcome === "blocked" || outcome === "parried";

/** How far before the defender's body a shield stops a blow. */
const SHIELD_DEPTH = 30;

/** Where a blow is drawn to land. The rules only know the body, even of a fighter behind a shield. */
export function shownContactPoint(impact: CombatImpactRecord, { fighters }: CombatArenaState): Point {
  const { x, y } = impact.contact.point;
  return { x: x + (metShield(impact) ? fighters[impact.defenderId].facing * SHIELD_DEPTH : 0), y };
}

function thrustAt({ profile }: FighterAttack, progress: number): number {
  const { start, end } = profile.phases.find(({ role }) => role === "active")!;
  const woundUpAt = start - 0.11;
  if (progress < woundUpAt) return -smoothstep(0, woundUpAt, progress);
  return progress < start ? 2 * smoothstep(woundUpAt, start, progress) - 1 : 1 - smoothstep(end, 1, progress);
}

/** The rules end a parried or a winning blow at once. Here the one bounces back and the other follows through. */
export function shownAttack({ lastImpact, winner }: CombatArenaState, fighter: CombatFighter): ShownAttack | null {
  const own = lastImpact?.attackerId === fighter.id ? lastImpact : null;
  const wasParried = own?.resolution.outcome === "parried";
  const attack = fighter.attack ?? (wasParried || winner === fighter.id ? own?.attack : null);
  if (!attack || fighter.hp === 0) return null;

  const onwardMs = fighter.attack || !own ? 0 : sinceHitstop(own) * (wasParried ? -1 : 1);
  const progress = clamp01((attack.elapsedMs + onwardMs) / attack.profile.durationMs);
  if (progress === 0 || progress === 1) return null;
  const hasMet = own?.attack.sequence === attack.sequence && own.resolution.outcome !== "evaded";
  const impact = hasMet ? own : null;
  const thrust = thrustAt(attack, progress);
  // A blow that meets a shield bounces back.
  return { attack, progress, thrust: impact && metShield(impact) ? -0.7 * Math.abs(thrust) : thrust, impact };
}
