/*
 * Follows attacks and defences from the catalogues through profile and frame to the resolved hit.
 * The first part pins the derived numbers and holds the hitboxes against the drawn weapon motion.
 * The second part checks the shield's arc, and the last sends one hammer blow against different
 * defences. Profiles come from the real builders, so a change to a style table or a catalogue
 * entry can show up here.
 */
import { describe, expect, it } from "vitest";
import { ATTACK_DIRECTIONS } from "../equipment/attack-directions";
import { getShield } from "../equipment/shield-catalog";
import { buildWeaponStateKey, parseWeaponState } from "../equipment/state-keys";
import { WEAPON_CATALOG } from "../equipment/weapon-catalog";
import { buildWeaponAttackClip } from "../equipment/weapon-clip";
import { weaponEffectReach, weaponHandedness, weaponSwing } from "../equipment/weapon-path";
import { identityAffine } from "../skeleton/affine";
import { type CombatActionFrame, type DefenseKind, evaluateActionFrame } from "./action-profile";
import { buildWeaponAttackProfile } from "./attack-profiles";
import { buildDefenseProfile, buildShieldDefenseProfile } from "./defense-profiles";
import { detectHits } from "./hit-detection";
import { type HitCircumstances, type HitResolution, resolveHit } from "./hit-resolution";
import { transformHitbox } from "./hitbox";

/**
 * The `!` asserts that the weapon id and direction parse, so use ids from the catalogue.
 */
const attackOf = (weaponId: string) => buildWeaponAttackProfile(parseWeaponState(`weapon:${weaponId}:right`)!);
/**
 * Progress 0.4 lies inside the windows of all three bare defences.
 */
const defending = (kind: DefenseKind, progress = 0.4) => evaluateActionFrame(buildDefenseProfile(kind), progress);
const BUCKLER = getShield("bronze-round-buckler")!;

describe("attack profiles", () => {
  it("follow from the weapon's style and variant", () => {
    // Variant 0 of a slash: poise 16 * 0.9 = 14.4 gives 14, hitstop 76 * 0.96 = 72.96 gives 73,
    // and shake 16 / 34 * 0.72 gives 0.34.
    expect(attackOf("jade-short-blade")).toMatchObject({
      displayName: "青锋短刀 · 向右攻击",
      events: [{ name: "hit", at: 0.515 }],
      hitboxes: [{ kind: "arc", innerRadius: expect.closeTo(10.5536, 4), outerRadius: 65.96, halfAngle: 0.82 }],
      offense: { damage: 16, poiseDamage: 14, knockback: 0.95, hitstopMs: 73 },
      impactFeedback: { motif: "crescent", geometry: "arc", intensity: 0.92, screenShake: 0.34 },
    });
    // Variant 2 of a thrust: a weapon reach of 120 * 1.18 * 1.04 = 147.264, and damage 20 * 1.15 =
    // 23.
    expect(attackOf("breaker-war-spear")).toMatchObject({
      hitboxes: [{ kind: "capsule", to: { x: expect.closeTo(147.264), y: 0 }, radius: 9.28 }],
      offense: { damage: 23 },
    });
  });

  // Ties the rules to the picture. At the hit event the weapon's end is worked out from its swing
  // and reach, and a hurtbox of radius 1 placed there must touch the hitbox. Changing a style's
  // window, reach or half angle without its motion can break this.
  it("hit where and when the weapon is seen to strike, for every weapon and direction", () => {
    for (const weapon of WEAPON_CATALOG) {
      for (const direction of ATTACK_DIRECTIONS) {
        const state = buildWeaponStateKey(weapon.id, direction.id);
        const profile = buildWeaponAttackProfile({ state, weapon, direction });
        const { progress, hitboxes } = evaluateActionFrame(profile, profile.events[0]!.at);
        const angle = direction.angle + weaponHandedness(weapon, direction) * weaponSwing(weapon, progress);
        // An arrow has by then flown on: its shaft is what crosses the hitbox.
        const length = weaponEffectReach(weapon, progress) - (weapon.family === "arrow" ? weapon.reach / 2 : 0);
        const center = { x: length * Math.cos(angle), y: length * Math.sin(angle) };
        const placed = hitboxes.map((hitbox) => transformHitbox(hitbox, identityAffine()));
        expect(detectHits(placed, [{ id: "fly", entityId: "fly", center, radius: 1 }]), state).toHaveLength(1);
        // Profile and clip must last equally long, or the same share of progress would mean
        // different moments in each.
        expect(buildWeaponAttackClip(state)?.duration).toBe(profile.durationMs);
      }
    }
  });

  // The edges of a slash's window: its start belongs to the active phase, its end to the recovery.
  // `NaN` is read as 0, and 7 is clamped to 1, which the last phase includes.
  it.each([
    [Number.NaN, "startup"],
    [0.42, "active"],
    [0.61, "recovery"],
    [7, "recovery"],
  ])("put the progress %d of a slash into its %s", (progress, role) => {
    const { phase, hitboxes } = evaluateActionFrame(attackOf("jade-short-blade"), progress);
    expect([phase?.role, hitboxes.length]).toEqual([role, role === "active" ? 1 : 0]);
  });
});

// 137 comes from 0.72 of about 190°. The buckler's share falls short of the floor, so it gets 96.
it("a shield parries within a narrower arc than it guards, but never below 96°", () => {
  expect(buildShieldDefenseProfile(getShield("azure-aegis-shield")!, "parry").defense?.guardArcDegrees).toBe(137);
  expect(buildShieldDefenseProfile(BUCKLER, "parry")).toMatchObject({
    sourceState: "shield:bronze-round-buckler:parry",
    events: [
      { name: "parryOpen", at: 0.14 },
      { name: "parryClose", at: 0.52 },
    ],
    defense: { guardArcDegrees: 96 },
  });
});

describe("resolveHit", () => {
  // The hammer is a smash of variant 1, active from 0.47 to 0.62. Its hitstop is 128 * 1.04 = 133
  // and its knockback of 1.52 is past the 1.35 that knocks a defender away.
  const smash = evaluateActionFrame(attackOf("meteor-hammer"), 0.5);
  const fullHit = {
    outcome: "hit",
    damage: 28,
    poiseDamage: 34,
    hitstopMs: 133,
    defenderReaction: "knockAway",
  } as const;
  const shieldUp = evaluateActionFrame(buildShieldDefenseProfile(BUCKLER, "guard"), 0.5);
  const behind = { insideDefenseArc: false };

  // The bare guard passes 28 * 0.25 = 7 damage and 34 * 0.5 = 17 poise damage, and hitstop falls
  // to 0.72 * 133 = 96. At 0.2 the guard is still in startup, because its window opens at 0.24.
  // From behind, guard and parry count for nothing, while the dodge still works.
  it.each<[string, CombatActionFrame | null, HitCircumstances, Partial<HitResolution>]>([
    ["nobody's guard", null, {}, fullHit],
    ["thin air", null, { overlaps: false }, { outcome: "miss", damage: 0, impactFeedback: null }],
    [
      "a guard",
      defending("guard"),
      {},
      { outcome: "blocked", damage: 7, poiseDamage: 17, knockback: 0.61, hitstopMs: 96 },
    ],
    ["a guard that isn't up yet", defending("guard", 0.2), {}, fullHit],
    ["a guard from behind", defending("guard"), behind, fullHit],
    ["a buckler", shieldUp, {}, { outcome: "blocked", damage: 12, poiseDamage: 21, knockback: 0.88 }],
    ["a parry", defending("parry"), {}, { outcome: "parried", damage: 0, hitstopMs: 133, attackerReaction: "stunned" }],
    ["a parry from behind", defending("parry"), behind, fullHit],
    ["a dodge, even from behind", defending("evade"), behind, { outcome: "evaded", damage: 0 }],
  ])("resolves a hammer against %s", (_, defender, circumstances, expected) => {
    expect(resolveHit(smash, defender, circumstances)).toMatchObject(expected);
  });

  // A slash is active from 0.42 on, so 0.3 misses. Even at variant 2 its knockback is only about
  // 1.21, below the threshold.
  it("misses during the windup, and knocks nobody away with a slash", () => {
    const slash = attackOf("vermilion-war-blade");
    expect(resolveHit(evaluateActionFrame(slash, 0.3), null).outcome).toBe("miss");
    expect(resolveHit(evaluateActionFrame(slash, 0.5), null).defenderReaction).toBe("getHit");
  });
});
