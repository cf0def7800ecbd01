/*
 * Drives the animation engine with a hand-moved clock and checks the states it reports and the
 * frames it returns. States played in the callback given to createTestEngine stay out of
 * `reported`, which starts after it. clock.pass moves time on and returns the new time for a frame
 * function; clips hand over inside such calls, while an expression ends by a clock timer.
 */
import { describe, expect, it } from "vitest";
import { key, pose } from "../clips/authoring";
import { storedClip } from "../clips/stored-clip.fixture";
import { createTestEngine } from "./engine.fixture";

/** A rig clip that holds the head at one rotation and the figure ten times as many pixels to the right. */
function held(id: string, rotation: number) {
  // Both keyframes are equal, so a value in between can come only from a cross-fade.
  const keyframes = [0, 1].map((time) => key(time, pose({ head: rotation }), 10 * rotation));
  return storedClip(keyframes, { id, loop: true });
}

describe("playback", () => {
  it("follows a chain of one-shots to idle", () => {
    const { engine, clock, reported } = createTestEngine();
    engine.play("skeletalKnockAway");
    engine.getSkeletalFrame(clock.pass(1159));
    expect(reported).toEqual(["skeletalKnockAway"]);
    // The first clip runs out at 1160 ms, and the next one starts at the clock's time, so this
    // same call already samples it at 0.
    expect(engine.getSkeletalFrame(clock.pass(1))?.time).toBe(0);
    engine.getSkeletalFrame(clock.pass(1680));
    expect(reported).toEqual(["skeletalKnockAway", "skeletalFallDown", "idle"]);
  });

  it("restarts a loop without a report, and starts no earlier than its first keyframe", () => {
    const { engine, clock, reported } = createTestEngine((prepared) => prepared.setRigSpecies("fish"));
    engine.play("walk");
    // The subtraction turns points in time into steps, the first one backwards. Progress is
    // clamped to 0 before the start, hence -6. At 830 a new cycle begins at that very moment, so
    // 1030 is 200 ms into it.
    const offsets = [-50, 400, 830, 1030].map((now) => engine.getCurrentFrame(clock.pass(now - clock.now())).offsetX);
    expect(offsets).toEqual([-6, 6, -6, 0]);
    expect(reported).toEqual(["walk"]);
  });

  it.each(["human", "fish"] as const)("a %s stays invisible after its exit", (species) => {
    const { engine, clock } = createTestEngine((prepared) => prepared.setRigSpecies(species));
    engine.play("exit");
    const now = clock.pass(60_000);
    expect(engine.getSkeletalFrame(now)?.globalOpacity ?? engine.getCurrentFrame(now).opacity).toBe(0);
    expect(engine.getState()).toBe("exit");
  });

  it("tells the render mode of the next clip on the very frame of a handover", () => {
    const { engine, clock } = createTestEngine((prepared) => prepared.setRigSpecies("quadruped"));
    engine.play("jump");
    engine.advance(clock.pass(1020));
    expect([engine.getState(), engine.getRenderMode()]).toEqual(["idle", "transform"]);
  });

  it("builds an equipment clip once", () => {
    const { engine, built } = createTestEngine();
    for (const weapon of ["jade-staff", "rusty-blade", "jade-staff"]) engine.play(`weapon:${weapon}:up`);
    // The second jade-staff finds the clip that the registry kept. The builder logs only keys that
    // count as weapon or shield states.
    expect(built).toEqual(["weapon:jade-staff:up"]);
  });
});

describe("cross-fade", () => {
  it("takes 160 ms, and when interrupted goes on from what is on screen", () => {
    const { engine, clock } = createTestEngine((prepared) => prepared.setRigClips([held("a", 1), held("b", 3)]));
    // Copies the numbers out, because the engine overwrites its frame with the next sample.
    const after = (ms: number) => {
      const frame = engine.getSkeletalFrame(clock.pass(ms));
      return [frame?.poses.head?.rotation, frame?.globalOffsetX];
    };
    engine.play("rig:a");
    expect(after(80)).toEqual([0.5, 5]);
    engine.play("rig:b");
    // The new fade starts from the blended 0.5 and 5, not from the full pose of the first clip.
    // Halfway, at 80 of 160 ms, the head is at 1.75, midway to 3, and the offset at 17.5, midway
    // to 30.
    expect([after(0), after(80), after(80)]).toEqual([
      [0.5, 5],
      [1.75, 17.5],
      [3, 30],
    ]);
  });

  it("eases out a bone that the new clip does not pose", () => {
    const { engine, clock } = createTestEngine((prepared) => prepared.setRigClips([held("a", 1)]));
    engine.play("rig:a");
    engine.getSkeletalFrame(clock.pass(500));
    engine.play("injured");
    // A bone missing from the new clip fades to its rest pose, so halfway the head has gone from 1
    // to 0.5.
    expect(engine.getSkeletalFrame(clock.pass(80))?.poses.head?.rotation).toBe(0.5);
  });

  it("gives an animal time to lie down and to get up", () => {
    const { engine, clock } = createTestEngine((prepared) => prepared.setRigSpecies("quadruped"));
    const heightAfter = (ms: number) => engine.getSkeletalFrame(clock.pass(ms))!.poses.root!.offsetY;
    engine.play("animalQuadLieDown");
    // The fade takes 160 ms plus 9 for each pixel of height: about 42 pixels make 538 ms, so 270
    // is near the middle and 870 past the end.
    const [half, lying] = [heightAfter(270), heightAfter(600)];
    expect(half / lying).toBeCloseTo(0.5, 1);
    engine.play("animalQuadIdle");
    expect(heightAfter(270) / lying).toBeCloseTo(0.5, 1);
  });

  it("lays a sleeper down in one piece", () => {
    const { engine, clock } = createTestEngine();
    engine.play("sleep");
    const { poses } = engine.getSkeletalFrame(clock.pass(80))!;
    // Only the root fades here and is halfway at 0.65, while the forearm has its full new angle at
    // once.
    expect([poses.root?.rotation, poses.forearmL?.rotation]).toEqual([0.65, expect.closeTo(-0.95, 1)]);
  });
});

describe("an expression", () => {
  it("lasts 3 s from its last play and gives way to what the body is doing", () => {
    const { engine, clock, reported } = createTestEngine((prepared) => prepared.play("cook"));
    engine.play("exprBlush");
    clock.pass(1000);
    engine.play("exprBlush");
    expect(engine.getSkeletalFrame(clock.pass(600))?.time).toBe(0.5);
    // The second play, at 1000, cancelled the first timer, so the expression ends at 4000 and this
    // step reaches 3999.
    clock.pass(2399);
    expect([engine.getState(), engine.getRenderableState()]).toEqual(["exprBlush", "cook"]);
    clock.pass(1);
    expect(engine.getState()).toBe("cook");
    expect(reported).toEqual(["exprBlush", "exprBlush", "cook"]);
  });

  it("ends for good when the body's clip hands over", () => {
    const { engine, clock, reported } = createTestEngine((prepared) => prepared.play("jump"));
    engine.play("exprBlush");
    engine.getSkeletalFrame(clock.pass(1350));
    // The handover cancelled the expression's timer, which would otherwise report "idle" a second
    // time here.
    clock.pass(5000);
    expect(reported).toEqual(["exprBlush", "idle"]);
  });

  it("does not return to a rig clip that was removed meanwhile", () => {
    const { engine, clock } = createTestEngine((prepared) => prepared.play("rig:mine"));
    engine.play("exprBlush");
    // The body's state is checked even beneath an expression, so idle starts at once and ends the
    // expression.
    engine.setRigClips([]);
    clock.pass(3000);
    expect(engine.getState()).toBe("idle");
  });
});

it("a preview holds still, unblended, until anything is played", () => {
  const { engine, clock } = createTestEngine();
  engine.previewAt("jump", 0.57);
  expect(engine.getSkeletalFrame(clock.now())?.globalOffsetY).toBe(-65);
  expect(engine.getSkeletalFrame(clock.pass(9000))?.globalOffsetY).toBe(-65);
  expect(engine.getPlaybackProgress(clock.now(), 100, false)).toEqual({ progress: 0.57, complete: false });
  // Neither can be frozen: the first has no clip, and the second leaves the body's clip in place.
  for (const state of ["rig:gone", "exprBlush"] as const) {
    engine.previewAt(state, 0.5);
    expect(engine.isPreviewFrozen()).toBe(false);
  }
});

it("a playing rig clip keeps its keyframes until it is played again", () => {
  const { engine, clock } = createTestEngine((prepared) => prepared.setRigClips([held("a", 1)]));
  engine.play("rig:a");
  engine.setRigClips([held("a", 2)]);
  expect(engine.getSkeletalFrame(clock.pass(200))?.poses.head?.rotation).toBe(1);
  engine.play("rig:a");
  expect(engine.getSkeletalFrame(clock.pass(200))?.poses.head?.rotation).toBe(2);
});

describe("animations that are drawn elsewhere", () => {
  it("get a still clip of at least 16 ms, unless the name is taken", () => {
    const { engine, clock, reported } = createTestEngine();
    engine.registerExternalAnimation("walkRight", 5, false);
    // Ignored, as the name is known. A still clip of 16 ms would hand over to idle and add a
    // report at the end.
    engine.registerExternalAnimation("run", 5, false);
    engine.play("walkRight");
    engine.getCurrentFrame(clock.pass(15));
    expect(engine.getState()).toBe("walkRight");
    engine.getCurrentFrame(clock.pass(1));
    engine.play("run");
    engine.getCurrentFrame(clock.pass(1000));
    expect(reported).toEqual(["walkRight", "idle", "run"]);
  });

  // 8 ms into 10 gives 0.5 because the length is raised to 16. Looping, 500 wraps to 100 of 400,
  // which is 0.25.
  it.each([
    [8, 10, false, { progress: 0.5, complete: false }],
    [500, 400, false, { progress: 1, complete: true }],
    [500, 400, true, { progress: 0.25, complete: false }],
    [-5, 400, true, { progress: 0, complete: false }],
  ])("are timed from the clip's start: %d ms into %d ms, looping %s", (elapsed, duration, loop, expected) => {
    const { engine, clock } = createTestEngine();
    const start = clock.pass(70);
    engine.play("run");
    expect(engine.getPlaybackProgress(start + elapsed, duration, loop)).toEqual(expected);
  });
});
