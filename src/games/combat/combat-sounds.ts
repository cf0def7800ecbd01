/*
 * Holds the tones of each combat sound and works out which sounds a frame calls for. It compares
 * the arena before and after a step and keeps nothing itself, so the caller has to pass each pair
 * of neighbouring states once: a skipped pair can lose a cue, and a repeated one sounds twice. The
 * keys of the tone table are also the type of the cues, so a cue without tones doesn't compile.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { CombatArenaState } from "./rules/arena-state";
import { fighterAttackFrame } from "./rules/attack";
import { FIGHTER_IDS } from "./rules/fighter";

export const COMBAT_SOUNDS = {
  swing: [tone(0, 130, 700, 2600, 0.12, "noise")],
  hit: [
    tone(0, 150, 190, 64, 0.055),
    tone(0, 70, 620, 240, 0.035, "triangle"),
    tone(0, 70, 1800, 400, 0.05, "noise"),
    tone(30, 80, 880, 1320, 0.012, "triangle"),
  ],
  knockAway: [tone(0, 280, 150, 42, 0.055), tone(0, 130, 1400, 200, 0.06, "noise"), tone(120, 260, 420, 980, 0.014)],
  blocked: [tone(0, 90, 330, 210, 0.05, "triangle"), tone(0, 45, 2600, 1200, 0.03, "noise")],
  parried: [
    tone(0, 300, 1320, 1310, 0.026, "triangle"),
    tone(25, 380, 1980, 1970, 0.016),
    tone(0, 50, 4000, 2000, 0.03, "noise"),
  ],
  evaded: [tone(0, 140, 620, 1180, 0.022)],
  backStep: [tone(0, 170, 2200, 500, 0.07, "noise")],
  guardBreak: [tone(0, 240, 520, 110, 0.04, "sawtooth"), tone(0, 160, 3000, 500, 0.04, "noise")],
} satisfies Record<string, Tone[]>;

export type CombatCue = keyof typeof COMBAT_SOUNDS;

/** The share of an attack at which the weapon comes down. */
const SWING_AT = 0.32;

/**
 * An age that has gone down means a new event: 0 after 400 is new, 417 after 400 is still the same
 * one.
 */
const isNewer = (now: { ageMs: number } | null, before: { ageMs: number } | null) =>
  now !== null && (before === null || now.ageMs < before.ageMs);

/** What has happened between two frames. */
export function combatCues(before: CombatArenaState, now: CombatArenaState): CombatCue[] {
  const cues: CombatCue[] = [];
  for (const id of FIGHTER_IDS) {
    const [was, is] = [before.fighters[id], now.fighters[id]];
    const [from, to] = [fighterAttackFrame(was)?.progress ?? 0, fighterAttackFrame(is)?.progress ?? 0];
    // Only the crossing counts, so a swing sounds once: 0.30 to 0.34 does, 0.34 to 0.38 doesn't.
    if (from < SWING_AT && to >= SWING_AT) cues.push("swing");
    if (is.defenseMode === "evade" && was.defenseMode !== "evade") cues.push("backStep");
  }
  if (isNewer(now.lastGuardBreak, before.lastGuardBreak)) cues.push("guardBreak");
  const impact = now.lastImpact;
  if (impact && impact.attack !== before.lastImpact?.attack && impact.resolution.outcome !== "miss") {
    // The knockAway sound takes the place of the outcome's own, so one impact never gives both.
    cues.push(now.fighters[impact.defenderId].reaction === "knockAway" ? "knockAway" : impact.resolution.outcome);
  }
  return cues;
}
