// The four-legged clips as a photographed animal plays them. The plush animals' own poses count on stubby legs that
// swing from a round body; these keep real legs on the floor.
import { smoothstep, TAU } from "../../shell/numbers";
import { blendPostures, type LegPosture, type PostureChange } from "./posture";

/** `time` runs from 0 to 1 through the clip. */
type Act = (time: number) => PostureChange;

/**
 * Makes `cycles` full sine swings in one clip. Whole and half counts are back at 0 when `time`
 * reaches 1; 0.5 gives a single swell that peaks at 1 halfway.
 */
const wave = (time: number, cycles = 1) => Math.sin(TAU * cycles * time);

/** 0 at `from` and at `to`, 1 at `peak`. */
const pulse = (time: number, from: number, peak: number, to: number) =>
  smoothstep(from, peak, time) * smoothstep(to, peak, time);

/** Goes into a posture and out of it again. The clips' own easing lingers at both ends. */
const visiting =
  (act: Act): Act =>
  (time) =>
    blendPostures({}, act(time), smoothstep(0, 0.24, time) * smoothstep(1, 0.78, time));

/**
 * Breath and head are written after the spread, so a `breath` or `head` in `posture` is lost. Both
 * waves are 0 at either end of the clip, which lets it repeat without a jump.
 */
const ailing =
  (posture: PostureChange): Act =>
  (time) => ({ ...posture, breath: 1.6 * wave(time), head: 0.03 * wave(time) });

/** The paw goes back along the floor for half of the cycle, and swings forwards through the air. */
function step(phase: number, reach: number, lift: number): Partial<LegPosture> {
  // Wraps phases beyond one cycle: 0.7 + 0.54 = 1.24 becomes 0.24. The remainder keeps its sign,
  // so a phase must not be negative.
  const at = phase % 1;
  // On the floor the reach falls evenly from `reach` to `-reach`, so the paw moves back at a
  // constant speed. The cosine then carries it from -1 to 1 and meets both ends. The wave is
  // negative in that half, hence the minus: with a lift of 0.2, phase 0.75 gives reach 0 and lift
  // 0.2.
  return at < 0.5 ? { reach: reach * (1 - 4 * at) } : { reach: reach * Math.cos(TAU * at), lift: -lift * wave(at) };
}

/**
 * `back: 1` folds the hind legs fully, while the missing `front` counts as 0. In `standing` the
 * forelegs' bend is then 0.24 * (1 + 0 - 1) = 0, which keeps them straight.
 */
const SITTING: PostureChange = { back: 1, gather: 0.8, neck: -0.05 };
const LYING: PostureChange = { front: 1, back: 1, gather: 0.6, tail: -0.3 };
/**
 * Later keys win, so this tail replaces the one of `LYING`.
 */
const ASLEEP: PostureChange = { ...LYING, chin: 1, ears: 0.45, tail: -0.6 };
/**
 * With `raised` at 1, `poseLeg` takes the joints from `raised` alone and ignores the floor. The
 * upper half points 0.75 forwards and the lower 0.5 backwards, which bends the leg.
 */
const LIMPING: PostureChange = { ears: 0.3, tail: -0.6, frontNear: { raised: 1, upper: 0.75, lower: -0.5 } };
const BOWING: PostureChange = { front: 1, gather: 0.5, lean: -0.08 };

/**
 * An act lists only what differs from standing; `blendPostures` counts whatever is missing as 0.
 * Acts inside `visiting` start and end standing. The others must give the same posture at 0 and at
 * 1 by themselves if the clip is to repeat smoothly.
 */
export const PHOTO_POSTURES: Readonly<Record<string, Act>> = {
  animalQuadIdle: (time) => ({
    breath: wave(time),
    neck: 0.02 * wave(time),
    head: 0.03 * wave(time),
    ears: 0.05 * wave(time),
    tail: 0.12 * wave(time),
  }),
  // Diagonal legs move almost together, the hind one 0.04 ahead, and the other pair follows half a
  // cycle later. The trunk bobs twice per cycle: lowest, at 0.075, when the forelegs are spread
  // widest at time 0, and highest, at 0.025, near time 0.25 as they pass under the body.
  animalQuadWalk: (time) => ({
    gather: 1,
    front: 0.05 + 0.025 * Math.cos(2 * TAU * time),
    back: 0.05 + 0.025 * Math.cos(2 * TAU * time),
    neck: -0.06 + 0.03 * wave(time, 2),
    head: 0.04,
    ears: 0.06 * wave(time - 0.1, 2),
    tail: 0.16 * wave(time),
    frontNear: step(time, 0.36, 0.2),
    backFar: step(time + 0.04, 0.32, 0.16),
    frontFar: step(time + 0.5, 0.36, 0.2),
    backNear: step(time + 0.54, 0.32, 0.16),
  }),
  animalQuadHop(time) {
    // Crouches before the jump and again on landing. The first peaks at 0.35, exactly where
    // `poseLeg` starts to fold a leg, so the legs bend there but don't fold.
    const crouch = 0.35 * pulse(time, 0, 0.16, 0.3) + 0.28 * pulse(time, 0.78, 0.9, 1);
    const flight = pulse(time, 0.2, 0.52, 0.88);
    // Positive on the way up, negative on the way down. At 0.34 it is 0.3, so `front` is -0.3 and
    // the chest rises; at 0.76 it is -0.3 and the chest dips.
    const noseUp = 0.3 * (pulse(time, 0.16, 0.34, 0.6) - pulse(time, 0.55, 0.76, 0.92));
    // The angles stay fixed and only `raised` changes, so each leg blends from its floor pose into
    // the air and back.
    const tucked = { raised: flight, upper: 0.8, lower: -0.5 };
    const trailing = { raised: flight, upper: -0.6, lower: -0.9 };
    return {
      ...{
        front: crouch - noseUp,
        back: crouch + 0.3 * noseUp,
        gather: flight,
        ears: 0.3 * flight,
        tail: 0.3 * flight,
      },
      ...{ frontNear: tucked, frontFar: tucked, backNear: trailing, backFar: trailing },
    };
  },
  animalQuadSneeze(time) {
    // This is still fading when `snap` starts at 0.26, so the head doesn't pause between them. The
    // neck goes from 0.16 at time 0.24 to -0.3 at 0.4.
    const windUp = pulse(time, 0, 0.24, 0.37);
    const snap = pulse(time, 0.26, 0.4, 0.9);
    return {
      neck: 0.16 * windUp - 0.3 * snap,
      head: 0.28 * windUp - 0.25 * snap,
      front: 0.16 * snap,
      lean: -0.05 * snap,
      ears: 0.3 * (windUp - snap),
      tail: 0.3 * snap,
    };
  },
  animalQuadRest: (time) => ({ ...ASLEEP, breath: 1.4 * wave(time) }),
  // Held under the chest, with its legs paddling.
  animalQuadDangle(time) {
    const hanging = (upper: number, lower: number): Partial<LegPosture> => ({ raised: 1, upper, lower });
    const stroke = wave(time);
    // Near and far legs take the stroke with opposite signs: at a stroke of 1 the near foreleg's
    // upper half is at 0.65 and the far one's at 0.05. The negative `front` lifts the chest.
    return {
      ...{ front: -0.22, neck: 0.1 + 0.03 * stroke, head: 0.06, ears: 0.25 - 0.1 * stroke, tail: -0.5 + 0.15 * stroke },
      frontNear: hanging(0.35 + 0.3 * stroke, 0.1 + 0.2 * stroke),
      frontFar: hanging(0.35 - 0.3 * stroke, 0.1 - 0.2 * stroke),
      backNear: hanging(-0.15 - 0.2 * stroke, -0.35 - 0.15 * stroke),
      backFar: hanging(-0.15 + 0.2 * stroke, -0.35 + 0.15 * stroke),
    };
  },
  animalTailWag: visiting((time) => ({
    tail: 0.1 + 0.45 * wave(time, 3),
    lean: 0.012 * wave(time, 3),
    neck: 0.08,
    head: 0.05,
  })),
  animalQuadSit: (time) => ({ ...SITTING, breath: wave(time), head: 0.03 * wave(time), tail: 0.12 * wave(time) }),
  animalQuadLieDown: (time) => ({ ...LYING, breath: wave(time), neck: 0.06, head: 0.03 * wave(time) }),
  animalQuadStretch: visiting((time) => ({
    ...BOWING,
    lean: -0.16 * wave(time, 0.5),
    neck: 0.1,
    head: 0.3 * wave(time, 0.5),
    ears: 0.3,
    frontNear: { reach: 0.3 },
    frontFar: { reach: 0.3 },
  })),
  animalQuadPlayBow: visiting((time) => ({ ...BOWING, chin: 0.3, head: 0.1, tail: 0.35 * wave(time, 3) })),
  animalQuadPawWave: visiting((time) => ({
    ...SITTING,
    head: 0.08,
    tail: 0.2 * wave(time, 3),
    frontNear: { raised: 1, upper: 1.35 + 0.15 * wave(time, 2.5), lower: 1.5 + 0.75 * wave(time - 0.03, 2.5) },
  })),
  animalQuadHeadTilt: visiting((time) => ({
    neck: 0.08,
    head: 0.22 + 0.1 * wave(time, 0.5),
    ears: -0.18,
    tail: 0.1 * wave(time, 2),
  })),
  animalQuadGroom: visiting((time) => ({
    ...SITTING,
    neck: -0.38,
    head: -0.42 + 0.12 * wave(time, 4),
    frontNear: { raised: 1, upper: 1.25, lower: 2.3 + 0.1 * wave(time, 4) },
  })),
  animalQuadScratch: visiting((time) => ({
    ...SITTING,
    front: 0.15,
    neck: -0.12,
    head: 0.2 + 0.04 * wave(time, 5),
    ears: 0.12 * wave(time, 5),
    backNear: { raised: 1, upper: 1.85 + 0.12 * wave(time, 5), lower: 2.5 + 0.4 * wave(time, 5) },
  })),
  animalQuadDig: visiting((time) => ({
    front: 0.32,
    gather: 0.8,
    chin: 0.45,
    head: -0.2,
    tail: 0.15 * wave(time, 4),
    frontNear: step(4 * time, 0.42, 0.3),
    frontFar: step(4 * time + 0.5, 0.42, 0.3),
  })),
  animalQuadShake: visiting((time) => ({
    front: 0.08 + 0.06 * wave(time, 4),
    back: 0.08 - 0.06 * wave(time, 4),
    breath: 2 * wave(time, 4),
    neck: -0.12 - 0.08 * wave(time, 4),
    head: 0.2 * wave(time, 4),
    ears: 0.35 * wave(time - 0.04, 4),
    tail: -0.4 * wave(time, 4),
  })),
  conditionQuadrupedLightInjury: ailing({ neck: -0.1, ears: 0.15, tail: -0.3 }),
  conditionQuadrupedInjured: ailing({ ...LIMPING, neck: -0.15 }),
  conditionQuadrupedBleeding: ailing({ ...LIMPING, front: 0.08, back: 0.2, neck: -0.25 }),
  conditionQuadrupedSevereInjury: ailing({ ...LYING, chin: 0.35, ears: 0.35 }),
  // Written out because `ailing` would replace this wider sway of the head with its own.
  conditionQuadrupedPoisoned: (time) => ({
    front: 0.14,
    back: 0.14,
    lean: 0.05 * wave(time),
    neck: -0.28,
    head: 0.12 * wave(time),
    ears: 0.35,
    tail: -0.6,
  }),
  conditionQuadrupedDying: ailing({ ...ASLEEP, chin: 0.85 }),
  // Ignores the time and sets no breath, so the body holds still.
  conditionQuadrupedDead: () => ({ ...ASLEEP, head: -0.1 }),
};
