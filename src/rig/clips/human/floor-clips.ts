/*
 * Builds the clips that go down to the floor and back: crawling, kneeling and lying prone. Each
 * starts and ends with a light crouch, which joins the standing rest to the floor pose. The y
 * offset lowers the body as the pose folds or tips over, so the two have to be tuned together.
 */
import { key, restToRest, withBones } from "../authoring";
import { crawlPose, crouchPose, kneelPose, pronePose } from "./floor-poses";

/**
 * The stride alternates `phase` −1 and 1, with 0 to enter and leave it. On the way up the crouch
 * gets a root of 0.62, between the crawl's 1.12 and the crouch's own 0.08, so the body does not
 * snap upright.
 */
export const CRAWL_CLIP = restToRest("crawl", 3600, [
  key(0.14, crouchPose(0.72), 0, 10),
  key(0.28, crawlPose(0), -42, 106),
  key(0.4, crawlPose(-1), -46, 110),
  key(0.53, crawlPose(1), -38, 106),
  key(0.66, crawlPose(-1), -46, 110),
  key(0.78, crawlPose(0), -42, 106),
  key(
    0.88,
    withBones(crouchPose(1), {
      root: [0.62, 0, 5],
      spineLow: -0.08,
      spineMid: -0.06,
      armL: -0.72,
      armR: -0.62,
      thighR: -0.72,
      shinR: 0.82,
    }),
    -18,
    72,
  ),
  key(0.95, crouchPose(0.55), 0, 8),
]);

/**
 * The middle keys repeat one pose at offset 138 to hold the kneel still.
 */
export const KNEEL_CLIP = restToRest("kneel", 2500, [
  key(0.14, crouchPose(0.5), 0, 7),
  key(0.36, kneelPose(), 0, 126),
  key(0.52, kneelPose(), 0, 138),
  key(0.7, kneelPose(), 0, 138),
  key(0.84, withBones(kneelPose(), { thighL: 0.2, shinL: -1.38, thighR: -0.82, shinR: 0.94 }), 0, 82),
  key(0.94, crouchPose(0.45), 0, 7),
]);

/**
 * The root's rotation climbs through 0.52 to the prone 1.5 and returns through 1.04 and 0.34.
 */
export const PRONE_CLIP = restToRest("prone", 3200, [
  key(0.14, crouchPose(0.68), 0, 10),
  key(
    0.32,
    withBones(crouchPose(1), { root: [0.52, 0, 5], spineLow: -0.14, spineMid: -0.1, armR: -0.45, forearmR: -0.62 }),
    -2,
    43,
  ),
  key(0.54, pronePose(), -42, 90),
  key(0.7, withBones(pronePose(), { shinL: 0.7, shinR: 1.45 }), -42, 92),
  key(
    0.82,
    withBones(pronePose(), { root: 1.04, armL: -0.62, forearmL: -0.72, armR: -0.54, forearmR: -0.72 }),
    -30,
    62,
  ),
  key(0.92, withBones(crouchPose(0.82), { root: [0.34, 0, 4], spineLow: -0.1, spineMid: -0.08 }), 0, 28),
  key(0.97, crouchPose(0.42), 0, 6),
]);
