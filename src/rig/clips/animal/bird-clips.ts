import { looping, oneShot, withBones } from "../authoring";
import type { SkeletalClip } from "../clip";
import { createAnimalKeyframe, easedLoop, easedOneShot } from "./animal-keyframes";
import { birdDanglePose, birdFlapPose, birdPose, birdRestPose } from "./bird-poses";

export const BIRD_CLIPS: readonly SkeletalClip[] = [
  easedLoop("animalBirdIdle", 2900, [
    createAnimalKeyframe(0, birdPose(0, 0)),
    createAnimalKeyframe(0.25, birdPose(1, 0.08), 0, -1.6),
    createAnimalKeyframe(0.5, birdPose(0, 0)),
    createAnimalKeyframe(0.75, birdPose(-1, -0.04), 0, -0.9),
    createAnimalKeyframe(1, birdPose(0, 0)),
  ]),
  // It gathers itself, climbs with every downstroke, and lands with a bounce.
  oneShot("animalBirdFlap", 1260, [
    createAnimalKeyframe(0, birdPose(0, 0)),
    createAnimalKeyframe(0.1, birdFlapPose(1, -1), 0, 3),
    createAnimalKeyframe(0.2, birdFlapPose(-1, 0.6), 0, -20),
    createAnimalKeyframe(0.3, birdFlapPose(1, 1), 0, -17),
    createAnimalKeyframe(0.4, birdFlapPose(-1, 1), 0, -42),
    createAnimalKeyframe(0.5, birdFlapPose(1, 1), 0, -36),
    createAnimalKeyframe(0.6, birdFlapPose(-1, 1), 0, -50),
    createAnimalKeyframe(0.74, birdFlapPose(1, 0.6), 0, -26),
    createAnimalKeyframe(0.87, birdFlapPose(0.2, -1), 0, 3),
    createAnimalKeyframe(1, birdPose(0, 0)),
  ]),
  easedLoop("animalBirdRest", 4000, [
    createAnimalKeyframe(0, birdRestPose(-1)),
    createAnimalKeyframe(0.5, birdRestPose(1)),
    createAnimalKeyframe(1, birdRestPose(-1)),
  ]),
  looping("animalBirdDangle", 720, [
    createAnimalKeyframe(0, birdDanglePose(-1, 0.1), -2, -8),
    createAnimalKeyframe(0.25, birdDanglePose(0, 0.85), 0, -11),
    createAnimalKeyframe(0.5, birdDanglePose(1, 0.1), 2, -8),
    createAnimalKeyframe(0.75, birdDanglePose(0, 0.85), 0, -11),
    createAnimalKeyframe(1, birdDanglePose(-1, 0.1), -2, -8),
  ]),
  easedOneShot("animalBirdHop", 1050, [
    createAnimalKeyframe(0, birdPose(0, 0)),
    createAnimalKeyframe(
      0.2,
      withBones(birdPose(0, -0.08), { legL: 0.22, legR: -0.22, footL: -0.1, footR: 0.1, toeL: -0.14, toeR: 0.14 }),
      0,
      5,
    ),
    createAnimalKeyframe(
      0.46,
      withBones(birdPose(0.08, 0.34), { legL: -0.11, legR: 0.11, footL: 0.08, footR: -0.08, toeL: 0.12, toeR: -0.12 }),
      0,
      -18,
    ),
    createAnimalKeyframe(
      0.7,
      withBones(birdPose(-0.06, 0.12), { legL: 0.12, legR: -0.12, toeL: -0.05, toeR: 0.05 }),
      0,
      -5,
    ),
    createAnimalKeyframe(0.88, birdPose(0, 0), 0, 1),
    createAnimalKeyframe(1, birdPose(0, 0)),
  ]),
];
