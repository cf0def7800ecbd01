/*
 * Times the sampling of the walking clip, alone and together with the floor, spring and skeleton
 * steps that follow it, and measures the heap that sampling leaves behind. Both timed functions
 * draw on one engine and one frame counter, so animation time runs on from round to round and from
 * figure to figure instead of starting again.
 */
import { BUILT_IN_CLIPS } from "../src/rig/clips/library";
import { AnimationEngine } from "../src/rig/engine/animation-engine";
import { FloorContact } from "../src/rig/engine/floor-contact";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../src/rig/skeleton/presets";
import { type BoneTransforms, Skeleton } from "../src/rig/skeleton/skeleton";
import { createSpringBones } from "../src/rig/springs/spring-bones";
import { ManualClock } from "../src/shell/manual-clock.fixture";
import { type Figure, median, timePerCall } from "./figure";

const FRAME_MS = 1000 / 60;

/** What one call leaves on the heap: the median of short rounds, most of which no garbage collection falls into. */
function bytesPerCall(call: () => void): number {
  // A collection inside a round can make its difference far too small or even negative. The median
  // is the 11th of 21 sorted values, so up to ten such rounds can't drag it below the ordinary
  // ones.
  const calls = 500;
  const rounds = Array.from({ length: 21 }, () => {
    const before = process.memoryUsage().heapUsed;
    for (let index = 0; index < calls; index++) call();
    return (process.memoryUsage().heapUsed - before) / calls;
  });
  return median(rounds);
}

export function measure(): Figure[] {
  const engine = new AnimationEngine({ clock: new ManualClock(), clips: BUILT_IN_CLIPS });
  engine.play("walk");
  const skeleton = new Skeleton(DEFAULT_HUMAN_RIG_SKELETON);
  const springs = createSpringBones(skeleton.getAllBoneIds());
  const floor = new FloorContact(skeleton);
  const layout = { x: 75, y: 75, width: 150, height: 260 };
  // One map is handed to every solve, so the timing doesn't include making a new one for each
  // frame.
  const transforms: BoneTransforms = new Map();

  let frameCount = 0;
  // Each call moves on by a sixtieth of a second: the first samples 0 ms, the 61st 1000 ms.
  const sample = () => engine.getSkeletalFrame(FRAME_MS * frameCount++)!;
  const solve = () => {
    const { poses, globalOffsetY } = sample();
    floor.limitDrop(poses, layout, globalOffsetY);
    // The springs take seconds, while the engine is asked in milliseconds. They must be updated
    // before `apply`, whose result is what the skeleton is solved from.
    springs.update(FRAME_MS / 1000, poses);
    skeleton.computeWorldTransforms(springs.apply(poses), layout, transforms);
  };

  return [
    { name: "Sampling a clip", value: timePerCall(20_000, sample), unit: "ms" },
    // The engine makes no records; what remains are the few numbers that the runtime boxes between calls.
    { name: "Garbage from sampling a clip", value: bytesPerCall(sample), unit: "bytes", goal: 128 },
    {
      name: "Sampling and solving the 47-bone human, with springs",
      value: timePerCall(5000, solve),
      unit: "ms",
      goal: 0.1,
    },
  ];
}
