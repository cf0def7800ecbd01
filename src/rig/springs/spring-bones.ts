import { clamp, clamp01 } from "../../shell/numbers";
import { createBonePose, type SkeletalPose } from "../clips/clip";
import { createDefaultSecondaryMotion } from "./secondary-motion";
import { DEFAULT_LAG_LIMIT, DEFAULT_SPRING, SPRING_LINKS, type SpringConfiguration, tuneSpring } from "./spring-tuning";

/** Up to this length a step is stable for all settings that a rig may have. */
const LONGEST_STEP_SECONDS = 1 / 30;

interface Spring extends SpringConfiguration {
  boneId: string;
  driverId: string;
  /** Radians, as are `value` and `target`. */
  limit: number;
  value: number;
  target: number;
  /** Radians per second. */
  velocity: number;
}

/** Hair, ears, tails and cloth swing after the motion that drives them. Each frame: `update`, then `apply`. */
export class SpringBones {
  readonly strength: number;
  #springs: Spring[] = [];

  constructor(strength = 0.3) {
    this.strength = clamp01(strength);
  }

  /** Gives the bone a spring at rest, in place of any it had. */
  register(
    boneId: string,
    overrides: Partial<SpringConfiguration> = {},
    driverId = SPRING_LINKS[boneId]?.driver ?? boneId,
  ): void {
    const limit = SPRING_LINKS[boneId]?.limit ?? DEFAULT_LAG_LIMIT;
    this.#springs = this.#springs.filter((spring) => spring.boneId !== boneId);
    this.#springs.push({ ...DEFAULT_SPRING, ...overrides, boneId, driverId, limit, value: 0, target: 0, velocity: 0 });
  }

  update(seconds: number, pose: SkeletalPose): void {
    const step = Math.min(seconds, LONGEST_STEP_SECONDS);
    for (const spring of this.#springs) {
      spring.target = (pose[spring.driverId] ?? pose[spring.boneId])?.rotation ?? 0;
      const { stiffness, damping, mass } = spring;
      spring.velocity += ((stiffness * (spring.target - spring.value) - damping * spring.velocity) / mass) * step;
      spring.value += spring.velocity * step;
    }
  }

  /** A new pose with every spring's lag added; it shares the untouched bones with `pose`. */
  apply(pose: SkeletalPose): SkeletalPose {
    const result = { ...pose };
    for (const { boneId, value, target, limit } of this.#springs) {
      const lag = clamp(value - target, -limit, limit);
      const own = pose[boneId];
      if (!own && Math.abs(lag) < 1e-6) continue;
      result[boneId] = createBonePose((own?.rotation ?? 0) + lag * this.strength, own?.offsetX, own?.offsetY);
    }
    return result;
  }
}

export function createSpringBones(
  skeletonBoneIds: readonly string[] | ReadonlySet<string>,
  settings = createDefaultSecondaryMotion(skeletonBoneIds),
): SpringBones {
  const springs = new SpringBones(settings.strength);
  if (!settings.enabled) return springs;
  const present = new Set(skeletonBoneIds);
  for (const boneId of settings.boneIds) {
    if (present.has(boneId)) springs.register(boneId, tuneSpring(boneId, settings));
  }
  return springs;
}
