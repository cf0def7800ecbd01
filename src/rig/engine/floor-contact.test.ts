/*
 * Checks how far a figure may sink: limitDrop takes a pose, the layout and a vertical offset, and
 * returns the offset to use. Since y grows downwards, a positive offset lowers the figure and a
 * negative one lifts it.
 */
import { expect, it } from "vitest";
import { pose } from "../clips/authoring";
import { BUILT_IN_CLIPS } from "../clips/library";
import { SkeletalSampler } from "../clips/skeletal-sampler";
import { DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_SKELETON_BY_SPECIES, FISH_SKELETON } from "../skeleton/presets";
import { Skeleton } from "../skeleton/skeleton";
import { FloorContact } from "./floor-contact";

const layout = { x: 75, y: 75, width: 150, height: 260 };
const human = new Skeleton(DEFAULT_HUMAN_RIG_SKELETON);

it.each(Object.entries(DEFAULT_SKELETON_BY_SPECIES))("leaves a %s alone that stands or jumps", (_, definition) => {
  const floor = new FloorContact(new Skeleton(definition));
  expect([0, -65].map((offsetY) => floor.limitDrop({}, layout, offsetY))).toEqual([0, -65]);
});

it.each(["kneel", "crawl", "fallDown"])("brings %s down to the floor and no further", (name) => {
  const clip = BUILT_IN_CLIPS.humanoid.find((candidate) => candidate.name === name)!;
  const { poses, globalOffsetY } = new SkeletalSampler(clip.keyframes).sample(0.5);
  const drop = new FloorContact(human).limitDrop(poses, layout, globalOffsetY);
  const joints = human.computeCurrentWorldTransforms(poses, { ...layout, y: layout.y + drop });
  const lowest = Math.max(...["footL", "footR", "shinL", "shinR", "handR", "armR"].map((id) => joints.get(id)![5]));
  // The floor lies at 75 + 0.92 × 260 = 314.2, so the lowest of these joints must end between
  // 299.2 and 318.2 once the limited drop is added.
  const belowFloor = lowest - (layout.y + 0.92 * layout.height);
  expect(belowFloor).toBeLessThan(4);
  expect(belowFloor).toBeGreaterThan(-15);
});

it("is not held up by a weapon that points down, and lets a fish sink", () => {
  // The 400 exceeds the layout's whole height, yet the drop of 2 comes back uncut.
  expect(new FloorContact(human).limitDrop(pose({ weaponTip: [0, 0, 400] }), layout, 2)).toBe(2);
  expect(new FloorContact(new Skeleton(FISH_SKELETON)).limitDrop({}, layout, 80)).toBe(80);
});
