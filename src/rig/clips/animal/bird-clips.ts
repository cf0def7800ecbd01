/*
 * Holds the skeletal clips of the birds: idling, flapping, roosting, dangling and hopping. The
 * pose functions give the bones for a moment, and the two numbers after a pose move the whole
 * figure in pixels, where a negative y is up. The loops end on the keyframe they start with, so
 * they repeat without a jump, while the one-shots begin and end in the neutral standing pose.
 */
import { looping, oneShot } from "../authoring";
import type { SkeletalClip } from "../clip";
import { createAnimalKeyframe, easedLoop, easedOneShot } from "./animal-keyframes";
import { birdDanglePose, birdFlapPose, birdPose, birdRestPose } from "./bird-poses";

/**
 * Linear clips play keyframes at their written share of the duration: the flap is highest at 0.6
 * of 1260 ms, or 756 ms. Eased clips shift them: the hop's squat at 0.22 is reached after about
 * 0.33 of 1050 ms, though its peak at 0.5 stays at half time.
 */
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
    createAnimalKeyframe(0.22, birdFlapPose(-0.1, -1), 0, 4),
    createAnimalKeyframe(0.38, birdFlapPose(0.7, 0.5), 0, -20),
    createAnimalKeyframe(0.5, birdFlapPose(0.3, 1), 0, -28),
    createAnimalKeyframe(0.64, birdFlapPose(0.8, 0.5), 0, -14),
    createAnimalKeyframe(0.78, birdFlapPose(0, -0.9), 0, 4),
    createAnimalKeyframe(1, birdPose(0, 0)),
  ]),
];
