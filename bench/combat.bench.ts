// One step of the arena's rules, and what the drawing of equipment adds to a frame. Whole frames: pet.bench.ts.
import { type CombatActionProfile, evaluateActionFrame } from "../src/rig/combat/action-profile";
import { buildWeaponAttackProfile } from "../src/rig/combat/attack-profiles";
import { buildShieldDefenseProfile } from "../src/rig/combat/defense-profiles";
import { detectSweptHits, isWithinGuardArc } from "../src/rig/combat/hit-detection";
import { resolveHit } from "../src/rig/combat/hit-resolution";
import { COMBAT_COLLISION_LAYERS, type Hurtbox, transformHitbox } from "../src/rig/combat/hitbox";
import { SHIELD_CATALOG } from "../src/rig/equipment/shield-catalog";
import { parseWeaponState } from "../src/rig/equipment/state-keys";
import { runInChromium } from "../tools/run-in-chromium";
import type { run } from "./combat/page";
import { type Figure, timePerCall } from "./figure";

interface Fighter {
  /**
   * Serves both as the entity's id on its hurtboxes and as the key of its collision layer, so it
   * has to be a key of that table.
   */
  id: keyof typeof COMBAT_COLLISION_LAYERS;
  x: number;
  facingAngle: number;
  attack: CombatActionProfile;
}

const attackOf = (state: string) => buildWeaponAttackProfile(parseWeaponState(state)!);
const PLAYER: Fighter = { id: "player", x: 0, facingAngle: 0, attack: attackOf("weapon:sky-halberd:right") };
/**
 * Stands 130 to the right of the player and is turned by half a circle, so that the two face each
 * other.
 */
const RIVAL: Fighter = { id: "rival", x: 130, facingAngle: Math.PI, attack: attackOf("weapon:dragon-lance:left") };
const GUARD = buildShieldDefenseProfile(SHIELD_CATALOG[0]!, "guard");
/** Pixels in one step: faster than anybody is knocked away. */
const TRAVEL = 24;

/**
 * Stacks three circles on the fighter, moved sideways by `shift`. Their centers lie 44 and 46
 * apart, less than the 48 of two radii, so neighbors overlap and leave no gap between them.
 */
function hurtboxesOf({ id, x }: Fighter, shift: number): Hurtbox[] {
  return [-130, -86, -40].map((y) => ({
    id: `part ${y}`,
    entityId: id,
    center: { x: x + shift, y },
    radius: 24,
    collisionLayer: COMBAT_COLLISION_LAYERS[id],
  }));
}

/**
 * Takes one blow through the rules in order: the attack's frame at this progress, its hitboxes
 * placed in the arena, the contacts with the defender, the guard arc, and the verdict on all of
 * these.
 */
function strike(attacker: Fighter, defender: Fighter, progress: number) {
  const frame = evaluateActionFrame(attacker.attack, progress);
  // Shrinks the hitboxes to 0.92 and moves them to the attacker's place, at the height of the
  // middle hurtbox.
  const hitboxes = frame.hitboxes.map((hitbox) => transformHitbox(hitbox, [0.92, 0, 0, 0.92, attacker.x, -86]));
  const filter = {
    attackLayer: COMBAT_COLLISION_LAYERS[attacker.id],
    attackMask: COMBAT_COLLISION_LAYERS[defender.id],
  };
  // The defender is given at two places 24 pixels apart, for the rival 154 and 130, so the sweep
  // has a movement to cover.
  const contacts = detectSweptHits(hitboxes, hurtboxesOf(defender, TRAVEL), hurtboxesOf(defender, 0), filter);
  const insideDefenseArc = isWithinGuardArc(
    { x: attacker.x, y: 0 },
    { x: defender.x, y: 0 },
    defender.facingAngle,
    128,
  );
  // The guard is evaluated at the same progress as the attack, so both run in step.
  return resolveHit(frame, evaluateActionFrame(GUARD, progress), { overlaps: contacts.length > 0, insideDefenseArc });
}

/** The dearest step: both attacks are active, and both land. */
function step(index: number): void {
  // Cycles through ten moments from 0.45 to 0.54; index 10 is back at 0.45. Another range or
  // distance must still let both attacks land, or the check below throws.
  const progress = 0.45 + (index % 10) / 100;
  const outcomes = [strike(PLAYER, RIVAL, progress).outcome, strike(RIVAL, PLAYER, progress).outcome];
  // A miss would leave the later rules with less to do and make the figure look better than it is.
  // Only misses are refused; any other outcome counts.
  if (outcomes.includes("miss")) throw new Error("The fighters must hit each other");
}

/**
 * The rules are timed here first, to the end, before Chromium is started, so the browser doesn't
 * compete with them for the processor.
 */
export async function measure(): Promise<Figure[]> {
  const rules: Figure = { name: "A step of two fighters", value: timePerCall(20_000, step), unit: "ms", goal: 0.05 };
  return [rules, ...(await runInChromium<typeof run>(new URL("./combat/page.ts", import.meta.url)))];
}
