/*
 * Checks the manifest validator by breaking one value at a time in a manifest that passes, and
 * comparing the exact message. Since only the first fault is reported, each row must leave
 * everything checked before it intact. `changedCopy` takes dotted paths, in which a number is an
 * array position, whereas messages write it in brackets.
 */
import { expect, test } from "vitest";
import { changedCopy } from "../changed-copy.fixture";
import { validateSpritePack } from "./sprite-pack";
import { LOCOMOTION_DIRECTIONS, spritePack } from "./sprite-pack.fixture";

const WALK = "actions.walk";

/**
 * Fills in optional parts so that the rows below have something to break. The unknown key and the
 * doubled "walk" alias are deliberate: both must be accepted.
 */
const fullPack = changedCopy(spritePack(), {
  source: "an unknown key",
  locomotionDirections: LOCOMOTION_DIRECTIONS,
  [`${WALK}.stateAliases`]: ["walk", "walk"],
  [`${WALK}.frameWeights`]: [1, 3],
  [`${WALK}.motionSampling`]: {
    sourceKeyframeCount: 2,
    authoredFrameCount: 2,
    heldKeyframeCount: 0,
    strategy: "all",
    loopSeamBridged: true,
  },
  [`${WALK}.gameplay`]: {
    category: "locomotion",
    skeletalFallback: "skeletalWalk",
    phases: [
      { name: "lift", start: 0, end: 0.4 },
      { name: "land", start: 0.4, end: 1 },
    ],
    events: [{ name: "step", at: 0.4 }],
  },
});

/**
 * Turns the outcome into a value: null for a manifest that passes, otherwise the message.
 */
function faultOf(value: unknown): string | null {
  try {
    validateSpritePack(value);
    return null;
  } catch (error) {
    return (error as Error).message;
  }
}

test("a valid manifest comes back as it is", () => {
  // `toBe` compares identity, so a parsed copy, even an equal one, would fail here.
  expect(validateSpritePack(fullPack)).toBe(fullPack);
});

// The second value also lacks every other required field, yet only the version is named.
test("of several faults the earliest is named", () => {
  expect(faultOf([])).toBe("spritePack 必须是对象");
  expect(faultOf({ schemaVersion: 2 })).toBe("spritePack.schemaVersion 必须为 1");
});

// 60.5 is both too large and no integer, and the limit is what gets named. "toString" exists on
// every plain object by inheritance, so it is refused only because the action ids are looked up as
// own keys.
test.each([
  ["characterId", " ", "characterId 必须是非空字符串"],
  ["frameSize.width", "64", "frameSize.width 必须是有限数字"],
  ["frameCountPerAction", 60.5, "frameCountPerAction 不能大于 60"],
  ["frameCountPerAction", 2.5, "frameCountPerAction 必须是整数"],
  ["renderOrder", [], "renderOrder 必须是非空字符串数组"],
  ["renderOrder", ["body", 1], "renderOrder[1] 必须是非空字符串"],
  ["renderOrder", ["body"], "renderOrder 缺少 face 层"],
  ["actions", [], "actions 必须是对象"],
  ["actions", {}, "actions 不能为空"],
  ["locomotionDirections.mirrorAxis", "none", "locomotionDirections.mirrorAxis 必须为 vertical"],
  ["locomotionDirections.run.back", "toString", "locomotionDirections.run.back 指向不存在的动作 toString"],
])("a pack whose %s is %j is refused", (path, value, message) => {
  expect(faultOf(changedCopy(fullPack, { [path]: value }))).toBe(`spritePack.${message}`);
});

// Several rows depend on the order of the checks. A `frameCount` of 3 also disagrees with the two
// frames, but the comparison with the pack's count comes first. A `sourceKeyframeCount` of 1 gets
// past the sum, 2 + 0 = 2, and fails only because 2 authored frames exceed 1.
test.each([
  ["durationMs", 15, "durationMs 不能小于 16"],
  ["loop", 1, "loop 必须是布尔值"],
  ["loop", false, "motionSampling.loopSeamBridged 仅可用于循环动作"],
  ["frameCount", 3, "frameCount 与全局帧数不一致"],
  ["frameWeights", [1], "frameWeights 数量必须等于 frameCount"],
  ["frameWeights.1", 0, "frameWeights[1] 不能小于 0.01"],
  ["motionSampling.heldKeyframeCount", 1, "motionSampling 的 authoredFrameCount 与 heldKeyframeCount 必须覆盖全部帧"],
  ["motionSampling.sourceKeyframeCount", 1, "motionSampling.authoredFrameCount 不得超过 sourceKeyframeCount"],
  ["gameplay.category", "fun", "gameplay.category 必须是 offense、defense、reaction、locomotion 或 transition"],
  ["gameplay.phases", [], "gameplay.phases 必须是非空阶段数组"],
  ["gameplay.phases.1.name", "lift", "gameplay.phases 存在重复阶段 lift"],
  ["gameplay.phases.1.end", 0.4, "gameplay.phases[1].end 必须晚于 start"],
  ["gameplay.phases.0.start", 0.1, "gameplay.phases 必须从 0 开始"],
  ["gameplay.phases.0.end", 0.5, "gameplay.phases 不得重叠或逆序"],
  ["gameplay.phases.1.end", 0.9, "gameplay.phases 必须覆盖到 1"],
  ["gameplay.events.1", { name: "step", at: 1 }, "gameplay.events 存在重复事件 step"],
  ["frames", [], "frames 数量必须等于 frameCount"],
  ["frames.1.index", 3, "frames[1].index 必须连续且从 1 开始"],
  ["frames.1.sourceRect", { x: 0, y: 0, width: 1, height: 1 }, "frames 必须全部使用图集裁切或全部使用独立帧"],
  ["frames.0.face.materialView", "back", "frames[0].face.materialView 必须是 front、left 或 right"],
  ["frames.0.layers", [], "frames[0].layers 必须声明至少 body、face、foreground 三层"],
  ["frames.0.layers.1.id", "body", "frames[0].layers 存在重复层 body"],
  ["frames.0.layers.2.id", "shadow", "frames[0].layers 缺少 foreground 层"],
])("an action whose %s is %j is refused", (path, value, message) => {
  expect(faultOf(changedCopy(fullPack, { [`${WALK}.${path}`]: value }))).toBe(`spritePack.${WALK}.${message}`);
});

// "walk" stands first among the actions and so is named as the owner. This message carries no
// path, which keeps it out of the table above.
test("a state belongs to one action only", () => {
  expect(faultOf(changedCopy(fullPack, { "actions.side.stateAliases": ["walk"] }))).toBe(
    "动作状态 walk 同时映射到 walk 与 side",
  );
});

const withBody = (path: string) => changedCopy(fullPack, { [`${WALK}.frames.0.body`]: path });

// Some of these hold no plain ".." and climb only once read as a URL: "%2e" counts as a dot, and a
// tab or line break is dropped. The path through "one" leaves a folder of that name and enters it
// again, so a trial against that folder alone would accept it.
test.each([
  "../a.png",
  "frames\\..\\a.png",
  "/a.png",
  "C:\\a.png",
  "data:image/png;base64,AA",
  "%2e%2e/a.png",
  "frames/.%2E/%2e./one/a.png",
  ".\t./a.png",
  " //elsewhere.invalid/a.png",
  "ht\ntp://elsewhere.invalid/a.png",
])("the image path %j leaves the pack", (path) => {
  expect(faultOf(withBody(path))).toBe(`spritePack.${WALK}.frames[0].body 必须是 sprite pack 内部的相对路径`);
});

// A backslash counts as a separator, and two dots inside a file name are no step upward.
test.each(["frames\\a.png", "./a..b.png", "走路 1.webp"])("the image path %j stays inside", (path) => {
  expect(faultOf(withBody(path))).toBeNull();
});
