/*
 * Checks the built-in clips in two ways. First as data: their times, loops, names and bones. Then
 * as motion: a clip is sampled, the skeleton is posed with the result, and the place of a joint
 * shows whether the figure does what the clip's name promises. The last tests cover the builders
 * behind some of the clips.
 */
import { describe, expect, it } from "vitest";
import { PHOTO_SKELETAL_FALLBACKS } from "../engine/photo-fallbacks";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import { BIRD_SKELETON, DEFAULT_HUMAN_RIG_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import { Skeleton } from "../skeleton/skeleton";
import { SUSTAINED_ACTIVITY_STATES } from "./activity-states";
import { fillQuadBoneAliases } from "./animal/animal-keyframes";
import { pose } from "./authoring";
import { buildTenFrameLoop, posedFrame } from "./human/activity-loops";
import { BUILT_IN_CLIPS } from "./library";
import { SkeletalSampler } from "./skeletal-sampler";

const { humanoid, animal, transform } = BUILT_IN_CLIPS;
const skeletal = [...humanoid, ...animal];
/**
 * Looks through the skeletal clips only, not the transform ones. A misspelt name gives undefined,
 * and the test then fails when it reads the keyframes.
 */
const named = (name: string) => skeletal.find((clip) => clip.name === name)!;

describe("the built-in clips", () => {
  it("run from 0 to 1 in ascending time", () => {
    for (const { name, keyframes } of [...skeletal, ...transform]) {
      const times = keyframes.map(({ time }) => time);
      // The expected list is the clip's own times with 0 and 1 added, duplicates dropped and the
      // rest sorted. A missing end, a repeated time or a wrong order therefore makes the two
      // differ: 0, 0.5, 0.5, 1 would be expected as 0, 0.5, 1.
      expect(times, name).toEqual([...new Set([0, ...times, 1])].sort((a, b) => a - b));
    }
  });

  it("close their loops", () => {
    const loops = [...skeletal, ...transform].filter(({ loop }) => loop);
    // The last keyframe must match the first in everything but its time, offsets included, or the
    // loop would jump. Setting the time to 0 takes that one difference out.
    for (const { name, keyframes } of loops) expect({ ...keyframes.at(-1), time: 0 }, name).toEqual(keyframes[0]);
  });

  it("have distinct names, and one for everything that is asked for by name", () => {
    const names = skeletal.map(({ name }) => name);
    expect(new Set(names).size).toBe(names.length);
    const handovers = skeletal.flatMap(({ next }) => next ?? []);
    // Names that other code hands over or falls back to are plain strings here, so a renamed clip
    // would otherwise go unnoticed.
    const wanted = [...handovers, ...PHOTO_SKELETAL_FALLBACKS.values(), ...SUSTAINED_ACTIVITY_STATES];
    // Comparing the missing names with an empty list, rather than counting them, makes a failure
    // print which ones are missing.
    expect(wanted.filter((name) => !names.includes(name))).toEqual([]);
  });

  it("for humans pose only bones that a human has", () => {
    const boneIds = boneIdsOf(DEFAULT_HUMAN_RIG_SKELETON);
    const posed = humanoid.flatMap(({ keyframes }) => keyframes.flatMap(({ poses }) => Object.keys(poses)));
    expect(posed.filter((boneId) => !boneIds.has(boneId))).toEqual([]);
  });
});

describe("a clip shows what its name says", () => {
  const layout = { x: 0, y: 0, width: 200, height: 260 };

  /** Where a joint is on the canvas, `time` into a clip. */
  function jointAt(definition: SkeletonDefinition, name: string, time: number, boneId: string) {
    const { poses, globalOffsetX, globalOffsetY } = new SkeletalSampler(named(name).keyframes).sample(time);
    const joint = new Skeleton(definition).computeCurrentWorldTransforms(poses, layout).get(boneId)!;
    // Entries 4 and 5 of the matrix are its translation. The clip's global offset is not part of
    // the bone transforms, so it is added here.
    return { x: joint[4] + globalOffsetX, y: joint[5] + globalOffsetY };
  }

  it.each([
    ["footR", "footL", 0],
    ["footL", "footR", 0.5],
  ])("a walker's %s stays put while the %s is lifted", (standing, lifted, start) => {
    const at = (time: number, boneId: string) => jointAt(DEFAULT_HUMAN_RIG_SKELETON, "walk", start + time, boneId);
    // The standing foot may drift by less than one pixel during its half of the cycle; `start`
    // picks the half.
    for (const time of [0.1, 0.25, 0.4]) expect(Math.abs(at(time, standing).x - at(0, standing).x)).toBeLessThan(1);
    // Y grows downwards, so the lifted foot has the smaller value.
    expect(at(0.25, standing).y - at(0.25, lifted).y).toBeGreaterThan(8);
  });

  it.each(["frontPawNear", "frontPawFar", "backPawNear", "backPawFar"])(
    "a trotter's %s goes forward in the air",
    (paw) => {
      const at = (time: number) => jointAt(QUADRUPED_SKELETON, "animalQuadWalk", time, paw);
      // Forward is towards smaller x. A paw that is further forward at 0.5 than at 0 travels
      // forward in the first half, so it is looked at near 0.26 in the air and near 0.76 on its
      // way back; otherwise the two are swapped.
      const [forward, backward] = at(0.5).x < at(0).x ? [0.26, 0.76] : [0.76, 0.26];
      expect(at(backward).y - at(forward).y).toBeGreaterThan(4);
    },
  );

  it.each([
    ["drinkCola", 0.5],
    ["drinkCoffee", 0.56],
    ["sneeze", 0.43],
    ["think", 0.52],
    ["blowKiss", 0.34],
    ["phoneCall", 0],
    ["skeletalDefense", 0.32],
    ["skeletalBinoculars", 0.16],
  ])("%s brings a hand to the head", (name, time) => {
    const [hand, head] = ["handR", "head"].map((boneId) => jointAt(DEFAULT_HUMAN_RIG_SKELETON, name, time, boneId));
    // The distance is between the two joints, not their outlines, on a canvas of 200 by 260, which
    // is why the limit is as wide as 50.
    expect(Math.hypot(hand!.x - head!.x, hand!.y - head!.y)).toBeLessThan(50);
  });

  it.each([
    ["animalQuadSit", 0, "backLegNear", "down"],
    ["animalQuadLieDown", 0, "chest", "down"],
    ["animalQuadRest", 0, "head", "down"],
    ["animalQuadPlayBow", 0.48, "chest", "down"],
    ["animalQuadStretch", 0.55, "chest", "down"],
    ["animalQuadPawWave", 0.42, "frontPawNear", "up"],
    ["animalQuadGroom", 0.4, "frontPawNear", "up"],
    ["animalQuadScratch", 0.4, "backPawNear", "up"],
    ["animalBirdFlap", 0.5, "wingTipL", "up"],
    ["animalBirdRest", 0, "head", "down"],
  ])("%s at %d: the %s is far %s", (name, time, boneId, way) => {
    const definition = name.includes("Bird") ? BIRD_SKELETON : QUADRUPED_SKELETON;
    // `bindY` is a fraction of the height, so 0.5 would mean 130 pixels here.
    const restY = definition.bones.find(({ id }) => id === boneId)!.bindY * layout.height;
    const drop = jointAt(definition, name, time, boneId).y - restY;
    // Turning the sign for "up" lets one limit of 20 pixels serve both directions.
    expect(way === "down" ? drop : -drop).toBeGreaterThan(20);
  });
});

it("an interaction's poses sit at the starts of its frames, the last at the end", () => {
  const whip = transform.find(({ name }) => name === "remoteWhip")!;
  expect(whip).toMatchObject({ duration: 1115, loop: false, next: "idle" });
  // Each pose sits at the sum of the frame durations before it: 110, then 110 + 100 = 210, and so
  // on. The last frame would start at 925, but its pose is put at 1115 so that the clip reaches
  // its end.
  expect(whip.keyframes.map(({ time }) => Math.round(time * 1115))).toEqual([
    0, 110, 210, 300, 380, 445, 530, 640, 775, 1115,
  ]);
  expect(whip.keyframes.slice(4, 6)).toMatchObject([
    { offsetX: -22, scaleX: 0.94 },
    { offsetX: -17, scaleX: 1 },
  ]);
});

it("left and right bones copy the near and far ones unless they are posed themselves", () => {
  const given = pose({ frontLegNear: 1, frontLegFar: 2, frontLegR: 3 });
  const filled = fillQuadBoneAliases(given);
  // The left leg takes 1 from the near one, while the right keeps its own 3 instead of the far
  // leg's 2.
  expect([filled.frontLegL?.rotation, filled.frontLegR?.rotation]).toEqual([1, 3]);
  // The alias must be a record of its own, and the pose passed in must stay as it was, so that a
  // change to one can't reach the other.
  expect(filled.frontLegL).not.toBe(given.frontLegNear);
  expect(given).not.toHaveProperty("frontLegL");
});

it("a ten-frame loop refuses nine frames", () => {
  const frames = Array.from({ length: 9 }, () => posedFrame({}));
  // The call is wrapped in a function so that `expect` can catch the error, whose message names
  // the clip.
  expect(() => buildTenFrameLoop("swim", 1000, frames)).toThrow("swim must contain exactly ten authored frames");
});
