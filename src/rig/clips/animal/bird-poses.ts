import { mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";

/** `sway` (−1..1) rocks the body, and crest, tail and scarf follow it; `wings` is 1 at the top of a wingbeat. */
export function birdPose(sway: number, wings: number): SkeletalPose {
  const lift = Math.abs(sway);
  return pose({
    root: [0.012 * sway, 0, -0.65 * lift],
    chest: [-0.018 * sway, 0, -0.5 * lift],
    neck: [0.032 * sway, 0, -0.22 * lift],
    head: [0.044 * sway, 0, -0.45 * lift],
    beak: 0.018 * sway,
    beakTip: 0.032 * sway,
    crestRoot: -0.08 * sway,
    crestTip: -0.16 * sway,
    tailRoot: 0.07 * sway,
    tailTip: 0.14 * sway,
    tailFan: 0.22 * sway,
    scarfRoot: -0.032 * sway,
    scarfTip: -0.08 * sway,
    ...mirrored({ wing: 0.95 * wings, wingTip: 0.22 * wings, wingFeather: 0.32 * wings }),
    ...mirrored({ leg: 0.012 * sway, toe: 0.022 * sway }),
  });
}

/** `stroke` is 1 with the wings spread high and −1 with them beaten down; `flight` is 1 aloft and −1 squatting. */
export function birdFlapPose(stroke: number, flight: number): SkeletalPose {
  const [spread, squat, aloft] = [Math.max(0, stroke), Math.max(0, -flight), Math.max(0, flight)];
  return pose({
    root: [0, 0, 7 * squat],
    neck: [0, 0, 4 * squat + 2 * stroke * aloft],
    crestRoot: 0.2 * stroke,
    crestTip: 0.3 * stroke,
    tailFan: 0.4 * stroke,
    ...mirrored({
      wing: [0.4 + 0.75 * stroke, -2 * spread, -12 * spread],
      wingTip: [0.1 + 0.4 * stroke, -6 * spread, 3 * spread],
      wingFeather: [0.35 * stroke, -5 * spread, 3 * spread],
      leg: [0.4 * aloft, 0, -7 * squat],
      foot: 0.3 * aloft * stroke,
    }),
  });
}

/** Roosting: down over its feet, with the wings folded and the head sunk to one side. `breath` runs from −1 to 1. */
export function birdRestPose(breath: number): SkeletalPose {
  return withBones(birdPose(0.2 * breath, -0.42 + 0.04 * breath), {
    root: [0, 0, 15],
    chest: [0, 0, 2 - breath],
    neck: [0.07, 0, 4 - 0.6 * breath],
    head: [0.13 + 0.02 * breath, 0, 5],
    crestRoot: 0.25,
    crestTip: 0.3 + 0.05 * breath,
    ...mirrored({ leg: [0, 0, -14] }),
  });
}

/** Picked up: the wings beat and the feet tread the air. `swing` runs from −1 to 1. */
export function birdDanglePose(swing: number, wings: number): SkeletalPose {
  return withBones(birdPose(2 * swing, wings), { legL: 0.12 + 0.3 * swing, legR: -0.12 + 0.3 * swing });
}
