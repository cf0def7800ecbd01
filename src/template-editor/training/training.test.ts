/*
 * Runs the real training loop on a hand-driven clock and checks the states that it hands to its
 * views. `train` builds the scene for a weapon and a direction, records what is drawn and read,
 * and picks out the first state with an impact.
 */
import { expect, it } from "vitest";
import { buildWeaponAttackProfile } from "../../rig/combat/attack-profiles";
import { ATTACK_DIRECTIONS, type AttackDirection } from "../../rig/equipment/attack-directions";
import { buildWeaponStateKey } from "../../rig/equipment/state-keys";
import { WEAPON_CATALOG, type WeaponDefinition } from "../../rig/equipment/weapon-catalog";
import { weaponSwing } from "../../rig/equipment/weapon-path";
import { ManualFrameClock } from "../../shell/frame-clock.fixture";
import type { TrainingAttackState } from "./training-attack";
import type { TrainingDefenseMode } from "./training-dummy";
import { runTraining } from "./training-loop";
import { layoutTrainingScene } from "./training-scene";

const ofStyle = (style: string) => WEAPON_CATALOG.find(({ attackStyle }) => attackStyle === style)!;
/**
 * Reach and variant are pinned, so the figures expected below don't hang on the catalog's values
 * for them.
 */
const SABER: WeaponDefinition = { ...ofStyle("slash"), reach: 80, variant: 1 };

function train(
  weapon: WeaponDefinition,
  mode: TrainingDefenseMode,
  ms: number,
  direction: AttackDirection = ATTACK_DIRECTIONS[2],
) {
  const state = buildWeaponStateKey(weapon.id, direction.id);
  const scene = layoutTrainingScene(buildWeaponAttackProfile({ weapon, direction, state }));
  const clock = new ManualFrameClock();
  const drawn: TrainingAttackState[] = [];
  const read: TrainingAttackState[] = [];
  const stop = runTraining(scene, mode, clock, {
    draw: (frame) => drawn.push(frame),
    read: (frame) => read.push(frame),
  });
  clock.run(ms);
  // An evaded blow counts as an impact too. If nothing lands, `hit` is undefined in spite of the
  // `!`, and a test that reads from it fails.
  return { scene, clock, drawn, read, stop, hit: drawn.find(({ impact }) => impact)! };
}

it.each([
  ["none", "hit", 77, 87, 79, 65.1],
  ["guard", "blocked", 94, 93, 57, 26.04],
  ["parry", "parried", 100, 100, 124, 0],
  ["evade", "evaded", 100, 100, 0, 0],
] as const)("resolves a slash against the defense %s once, as %s", (mode, outcome, hp, poise, hitstopMs, speed) => {
  const { hit, drawn } = train(SABER, mode, 1200);
  expect(hit.impact).toMatchObject({
    contact: { hurtboxId: "training-dummy:head" },
    resolution: { outcome, hitstopMs },
  });
  expect(hit.target.velocity.x).toBeCloseTo(speed);
  // By 1200 ms the attack is over but the rest is not; a new run would have put both values back
  // to 100.
  expect(drawn.at(-1)).toMatchObject({ progress: 1, target: { hp, poise } });
});

it("freezes the attack and the dummy during the hit stop, and lifts the dummy after a smash", () => {
  const { hit, drawn, scene } = train(ofStyle("smash"), "none", 1300);
  const frozen = drawn.filter(({ hitstopRemainingMs }) => hitstopRemainingMs > 0);
  expect(frozen.length).toBeGreaterThan(5);
  expect(frozen.at(-1)).toMatchObject({ progress: hit.progress, target: { position: scene.targetPosition } });
  // Y grows downwards, so a lifted dummy ends with a smaller y.
  expect(drawn.at(-1)!.target.position.y).toBeLessThan(scene.targetPosition.y - 3);
});

it("hits with every weapon in every direction, and not before the weapon has arrived", () => {
  for (const weapon of WEAPON_CATALOG) {
    for (const direction of ATTACK_DIRECTIONS) {
      const { hit } = train(weapon, "none", 600, direction);
      // A swing near 0 counts as arrived, whether just short of it or just past it.
      expect(Math.abs(weaponSwing(weapon, hit.progress)), `${weapon.id} ${direction.id}`).toBeLessThan(0.1);
    }
  }
});

it("rests, starts over against a fresh dummy, reads out seldom, and ends when it is stopped", () => {
  const { drawn, read, hit, clock, stop } = train(SABER, "none", 1850);
  expect(drawn.filter(({ progress }) => progress === 1).length).toBeGreaterThanOrEqual(50);
  // The second run has begun by now but has not hit yet.
  expect(drawn.at(-1)).toMatchObject({ impact: null, target: { hp: 100, poise: 100 } });
  // `toContain` compares by identity: the loop passes the same state object to `read` and `draw`,
  // so the hit was read out in its very frame.
  expect(read).toContain(hit);
  expect(read.length).toBeLessThan(drawn.length / 5);
  const frames = drawn.length;
  stop();
  clock.run(100);
  expect(drawn).toHaveLength(frames);
});
