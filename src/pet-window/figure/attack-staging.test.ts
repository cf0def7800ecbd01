/*
 * Checks that attacks are staged so that they fit the window and the figure. Each test stages an
 * attack for a figure standing in `REST`, samples the staged pose at a chosen progress, and works
 * out from the palm, the weapon's length and its angle where things end up on the stage. The
 * limits are checked weapon by weapon over the whole catalogue, except for one test that follows a
 * single weapon to the left.
 */
import { expect, it } from "vitest";
import { templateById } from "../../character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../character/templates/template-ids";
import { key } from "../../rig/clips/authoring";
import { SkeletalSampler } from "../../rig/clips/skeletal-sampler";
import { ATTACK_DIRECTIONS } from "../../rig/equipment/attack-directions";
import { buildWeaponStateKey, type ParsedWeaponState, parseWeaponState } from "../../rig/equipment/state-keys";
import { WEAPON_CATALOG } from "../../rig/equipment/weapon-catalog";
import { buildWeaponAttackClip } from "../../rig/equipment/weapon-clip";
import { isThrown, weaponEffectReach, weaponHandedness, weaponSwing } from "../../rig/equipment/weapon-path";
import { DEFAULT_HUMAN_SKELETON } from "../../rig/skeleton/presets";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { distance } from "../../shell/geometry";
import { STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../canvas/stage";
import { stageAttack, stagedKeyframe } from "./attack-staging";
import { gripInPalm } from "./grips";

const REST = { x: 20, y: 75, width: 260, height: 260 };
const BLOW = 0.56;
const dollSkeleton = (templateId: string) => new Skeleton(templateById(templateId).skeleton);

function blowOf(attack: ParsedWeaponState, skeleton: Skeleton, isDoll: boolean) {
  const staging = stageAttack(attack, skeleton, REST, isDoll);
  const played = new SkeletalSampler(buildWeaponAttackClip(attack.state)!.keyframes).sample(BLOW);
  const { poses, globalOffsetX, globalOffsetY } = stagedKeyframe(staging, played);
  // The retreat is part of these offsets, in full at 0.56, so the palm is found where the figure
  // has moved to.
  const layout = { ...REST, x: REST.x + globalOffsetX, y: REST.y + globalOffsetY };
  const [, , , , handX, handY] = gripInPalm(
    staging.hand,
    skeleton,
    skeleton.computeWorldTransforms(poses, layout),
    layout,
  )!;
  const length = staging.scale * weaponEffectReach(attack.weapon, BLOW, staging.flightShare);
  const angle = attack.direction.angle + staging.turnAt(BLOW);
  // Taking the offset off again gives the hand's place relative to a body that hasn't moved, so a
  // step back can't pass for a long reach.
  return {
    staging,
    handX: handX - globalOffsetX,
    x: handX + length * Math.cos(angle),
    y: handY + length * Math.sin(angle),
  };
}

it.each([
  ["the detective", dollSkeleton(RED_SCARF_TEMPLATE_ID), true],
  ["the fashion girl", dollSkeleton(FASHION_GIRL_TEMPLATE_ID), true],
  ["a photo", new Skeleton(DEFAULT_HUMAN_SKELETON), false],
])("every blow of %s lands inside the window", (_, skeleton, isDoll) => {
  const outside = WEAPON_CATALOG.flatMap((weapon) =>
    ATTACK_DIRECTIONS.flatMap((direction) => {
      const state = buildWeaponStateKey(weapon.id, direction.id);
      const { x, y } = blowOf({ weapon, direction, state }, skeleton, isDoll);
      // The smallest of the four distances to the edges decides. Collecting the states makes a
      // failure list every attack that misses the margin, not just the first.
      return Math.min(x, y, STAGE_WIDTH - x, STAGE_HEIGHT - y) < 12 ? [state] : [];
    }),
  );
  expect(outside).toEqual([]);
});

it.each([RED_SCARF_TEMPLATE_ID, FASHION_GIRL_TEMPLATE_ID])("%s keeps what she swings upwards off her hat", (id) => {
  const skeleton = dollSkeleton(id);
  const hatRadius = 0.25 * REST.height;
  const followThrough = 0.7;
  for (const weapon of WEAPON_CATALOG.filter((candidate) => !isThrown(candidate))) {
    const attack = parseWeaponState(`weapon:${weapon.id}:up`)!;
    const { hand, scale, turnAt, standIn } = stageAttack(attack, skeleton, REST, true);
    const { poses } = standIn!.sample(followThrough);
    const [, , , , handX] = gripInPalm(hand, skeleton, skeleton.computeWorldTransforms(poses, REST), REST)!;
    const [, , , , headX] = skeleton.computeCurrentWorldTransforms(poses, REST).get("head")!;
    // The same sum as in the staging: direction, swing with its handedness, then the extra turn
    // that keeps the weapon off the vertical.
    const swing = weaponHandedness(weapon, attack.direction) * weaponSwing(weapon, followThrough);
    const angle = attack.direction.angle + swing + turnAt(followThrough);
    expect(handX + scale * weapon.reach * Math.cos(angle) - headX, weapon.id).toBeGreaterThan(hatRadius);
  }
});

it("a doll strikes to the left clear of its body, and ends where it stood", () => {
  const attack = parseWeaponState("weapon:sky-halberd:left")!;
  const { staging, handX } = blowOf(attack, dollSkeleton(RED_SCARF_TEMPLATE_ID), true);
  expect(handX).toBeLessThan(STAGE_CENTER_X - 50);
  expect(staging.retreat.x).toBeGreaterThan(0);
  const { globalOffsetX, globalOffsetY } = stagedKeyframe(staging, key(1));
  // At progress 1 the retreat's share is 0. `Math.hypot` also turns a -0 into 0, which `toBe`
  // would tell apart.
  expect(Math.hypot(globalOffsetX, globalOffsetY)).toBe(0);
});

it.each([RED_SCARF_TEMPLATE_ID, FASHION_GIRL_TEMPLATE_ID])(
  "%s swings her head into every level blow, which lands with both feet on the floor",
  (templateId) => {
    const skeleton = dollSkeleton(templateId);
    const floor = REST.y + skeleton.getBone("footR")!.bindY * REST.height;
    for (const weapon of WEAPON_CATALOG) {
      const staging = stageAttack(parseWeaponState(`weapon:${weapon.id}:right`)!, skeleton, REST, true);
      const placeAt = (time: number, boneId: string) => {
        const { poses, globalOffsetX, globalOffsetY } = stagedKeyframe(staging, key(time));
        const [, , , , x, y] = skeleton.computeCurrentWorldTransforms(poses, REST).get(boneId)!;
        return { x: x + globalOffsetX, y: y + globalOffsetY };
      };
      // The retreat is complete from 0.18 to 0.82, so it adds the same at both times, and the
      // distance comes from the strike itself.
      expect(distance(placeAt(0.5, "head"), placeAt(0.28, "head")), weapon.id).toBeGreaterThan(10);
      for (const foot of ["footL", "footR"]) expect(Math.abs(placeAt(0.5, foot).y - floor), weapon.id).toBeLessThan(5);
    }
  },
);
