/*
 * Checks on both builds that the legs are solved from planted ankles up to the hips, so moving the
 * body bends the knees instead of sliding the feet.
 */
import { expect, test } from "vitest";
import { apply } from "../../felt/matrix";
import { gap } from "../../felt/points";
import { CHILD, LADY } from "./build";
import { both, foot, type Pose, posed } from "./pose";
import { placeSkeleton } from "./skeleton";

const BUILDS = [
  ["child", CHILD],
  ["lady", LADY],
] as const;

test.each(BUILDS)("a %s's feet stay where they are while the hips move over them", (_name, build) => {
  const anklesAt = (changes: Partial<Pose>) => {
    const { hips, legs } = placeSkeleton(build, posed({ yaw: 40, ...changes }));
    // Leg joints lie in the hips' space, which moves too, so only mapped ankles can be compared.
    return legs.map(({ joints }) => apply(hips, joints[2]));
  };
  const [standing, swayed] = [anklesAt({}), anklesAt({ hips: [9, 14], pelvisRoll: 6, lean: 12 })];
  for (const index of [0, 1]) expect(gap(standing[index]!, swayed[index]!)).toBeLessThan(0.01);
});

test.each(BUILDS)("a %s's knee bends forwards, and thigh and shin keep their length", (_name, build) => {
  const sinking = posed({ yaw: 90, hips: [0, 25], feet: both(foot({ out: 0 })) });
  const [hip, knee, ankle] = placeSkeleton(build, sinking).legs[0].joints;
  expect(knee[0]).toBeGreaterThan(Math.max(hip[0], ankle[0]) + 15);
  expect(gap(hip, knee) / build.thigh).toBeCloseTo(1, 1);
  // The knee also bends slightly outwards, which a side view hides, so one decimal allows for the
  // small shortening.
  expect(gap(knee, ankle) / build.shin).toBeCloseTo(1, 1);
});
