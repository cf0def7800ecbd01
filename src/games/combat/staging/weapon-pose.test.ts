/*
 * Checks that a weapon is drawn where the rules let it hit. Fights are staged with the arena
 * fixture and played up to a chosen moment, then weaponPose is asked for the drawn pose. drawnSpan
 * turns such a pose into a line segment that can be measured against the recorded contact point.
 */
import { expect, test } from "vitest";
import { WEAPON_CATALOG } from "../../../rig/equipment/weapon-catalog";
import { isThrown, weaponEffectReach, weaponHandedness, weaponSwing } from "../../../rig/equipment/weapon-path";
import { pointMoved, projectOnSegment } from "../../../rig/plane";
import { facingOff, hasLanded, play, swing } from "../rules/arena.fixture";
import { type WeaponPose, weaponPose } from "./weapon-pose";

/** From the grip to the far end of the weapon as it is drawn; only the point of one that is thrown. */
function drawnSpan({ weapon, grip, scale, turn, direction, progress, flightShare }: WeaponPose) {
  const angle = direction.angle + turn + weaponSwing(weapon, progress) * weaponHandedness(weapon, direction);
  const length = isThrown(weapon) ? weaponEffectReach(weapon, progress, flightShare) : weapon.reach;
  const along = (units: number) => pointMoved(grip, { x: Math.cos(angle), y: Math.sin(angle) }, units * scale);
  // Both ends lie on one line through the grip. A held weapon begins half its reach behind the
  // grip, a thrown one a full reach behind its point.
  return [along(isThrown(weapon) ? length - weapon.reach : -weapon.reach / 2), along(length)] as const;
}

test.each(WEAPON_CATALOG.map(({ id }) => id))(
  "in the hit stop %s touches what it has hit, near and far, at every aim",
  (playerWeaponId) => {
    const gaps = ([-1, 0, 1] as const).flatMap((aim) =>
      [70, 85, 100, 115, 130, 145, 160].flatMap((apart) => {
        const state = play(
          swing(facingOff(apart, { playerWeaponId }), aim),
          (now) => hasLanded(now) || !now.fighters.player.attack,
        );
        // An aim and distance that never land add no gap.
        return state.lastImpact
          ? projectOnSegment(state.lastImpact.contact.point, ...drawnSpan(weaponPose(state, state.fighters.player)!))
              .distance
          : [];
      }),
    );
    // Math.max of an empty list is -Infinity and would pass the next check, so some blows must
    // have landed first.
    expect(gaps.length).toBeGreaterThan(2);
    expect(Math.max(...gaps)).toBeLessThan(6);
  },
);

test("an arrow that meets nothing is seen to fly as far as it could have hit", () => {
  const { id, reach } = WEAPON_CATALOG.find(({ family, variant }) => family === "arrow" && variant === 1)!;
  const state = play(swing(facingOff(400, { playerWeaponId: id })), 450);
  const { weapon, progress, flightShare } = weaponPose(state, state.fighters.player)!;
  expect(weaponEffectReach(weapon, progress, flightShare)).toBeCloseTo(1.42 * reach + 7.56);
});

test("a parried blow stays on the shield through the hit stop, although the rules have ended it", () => {
  // The parry is pressed only after the swing has run for 240 ms.
  const parried = play(play(swing(facingOff(90)), 240), hasLanded, {}, { parryPressed: true });
  const progressAfter = (ms: number) => {
    const state = play(parried, ms);
    return weaponPose(state, state.fighters.player)!.progress;
  };
  expect(parried.fighters.player.attack).toBeNull();
  // The drawn progress holds near 0.42 although the attack is null, then drops to the 0 of the
  // resting pose.
  expect([progressAfter(100), progressAfter(600)]).toEqual([expect.closeTo(0.42, 1), 0]);
});
