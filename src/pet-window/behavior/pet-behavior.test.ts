/*
 * Runs a real engine and PetBehavior on one hand-driven clock, so that half a minute of idling
 * takes no real time. startPet ties them to a fake host that adds up the window's steps in
 * `place`, while `played` logs the engine's state changes in order. The tests act, let time pass
 * with `wait`, then compare the log, the state or the host's calls.
 */
import { describe, expect, it, vi } from "vitest";
import type { AnimationState } from "../../rig/clips/clip";
import type { RigSpecies } from "../../rig/species";
import { ManualFrameClock } from "../../shell/frame-clock.fixture";
import type { PetInteraction } from "../canvas/pointer-gestures";
import { createPetEngine } from "../pet-engine";
import { PetBehavior } from "./pet-behavior";

/**
 * A draw below 0.3 starts a stroll and one from there up to 0.4 a jump, so 0.9 does neither.
 */
const NEVER_WANDERS = 0.9;

function startPet({ species = "human" as RigSpecies, random = NEVER_WANDERS, lively = true } = {}) {
  const clock = new ManualFrameClock();
  const engine = createPetEngine(clock);
  engine.setRigSpecies(species);
  const played: string[] = [];
  engine.setStateChangeCallback((state) => played.push(state));
  const place = { x: 0, y: 0 };
  const host = {
    walkWindow: (x: number, y: number) => void Object.assign(place, { x: place.x + x, y: place.y + y }),
    onLocomotionFacingChange: vi.fn(),
    onTravelChange: vi.fn(),
    showContextMenu: vi.fn(),
    quitApp: vi.fn(),
  };
  const behavior = new PetBehavior({ engine, clock, random: () => random, host });
  behavior.setAutomaticBehavior(lively);
  /** With a canvas that ends the clips. */
  const wait = (ms: number) => clock.run(ms, (now) => engine.advance(now));
  return { clock, engine, behavior, host, played, place, wait };
}

describe("the mouse", () => {
  it.each<[RigSpecies, AnimationState, PetInteraction[], string[]]>([
    ["human", "idle", ["click"], ["skeletalWave"]],
    ["human", "sleep", ["click"], ["skeletalWave"]],
    ["human", "readBook", ["click"], []],
    ["human", "idle", ["click", "click", "dblclick"], ["jump"]],
    ["human", "sleep", ["dragstart", "dragend"], ["drag", "idle"]],
    ["rabbit", "idle", ["click"], ["animalTailWag"]],
    ["bird", "idle", ["click"], ["animalBirdFlap"]],
    ["bird", "idle", ["click", "click", "dblclick"], ["animalBirdHop"]],
  ])("a %s in %s answers %j with %j", (species, state, interactions, answers) => {
    const { behavior, engine, played, wait } = startPet({ species });
    engine.play(state);
    for (const interaction of interactions) behavior.handleInteraction(interaction);
    // Outlasts the 250 ms for which a single click is held back. In click, click, dblclick the
    // second click stops that timer, so the jump comes without a greeting before it.
    wait(300);
    // The first entry comes from engine.play(state) above, not from an answer.
    expect(played.slice(1)).toEqual(answers);
  });
});

describe("left alone", () => {
  it("falls asleep half a minute after the last activity, but not in the quiet mode", () => {
    const lively = startPet();
    lively.wait(20_000);
    lively.behavior.handleInteraction("contextmenu");
    lively.wait(29_000);
    expect(lively.played).toEqual([]);
    lively.wait(2000);
    expect(lively.played).toEqual(["sleep"]);

    // 0.35 makes a wander check end in a jump. The 65 seconds span two sleep delays, so a sleep
    // would show in the log.
    const quiet = startPet({ lively: false, random: 0.35 });
    quiet.wait(65_000);
    expect(new Set(quiet.played)).toEqual(new Set(["jump", "idle"]));
  });

  it("wakes up to speak, and stays up while the chat goes on", () => {
    const { behavior, played, wait } = startPet();
    wait(31_000);
    // These 40 seconds exceed the sleep delay, so the second wake has to restart it. It finds the
    // companion idle and plays nothing, hence the single idle below.
    for (let line = 0; line < 2; line++) {
      behavior.wake();
      wait(20_000);
    }
    expect(played).toEqual(["sleep", "idle"]);
  });

  it("still falls asleep when it was in mid-hop at its bedtime", () => {
    const { engine, wait } = startPet();
    wait(29_900);
    // Played on the engine itself, so it doesn't count as activity. The sleep timer fires at
    // 30,000 ms, finds the jump and starts anew, which brings sleep at about 60,000 of the 60,900
    // ms.
    engine.play("jump");
    wait(31_000);
    expect(engine.getState()).toBe("sleep");
  });

  it("strolls on the spot and stops again, also under an expression", () => {
    const { behavior, engine, place, played, wait } = startPet({ species: "quadruped", random: 0 });
    // The check at 8 s starts a stroll of 3000 + 0 × 4000 ms, due to end at 11 s. If the wink is
    // still on then, the end moves to 14 s, before the last look at 15 s and the next check at 16
    // s.
    wait(9000);
    behavior.triggerAnimation("exprWink");
    wait(6000);
    expect([played[0], engine.getState(), place]).toEqual(["animalQuadWalk", "idle", { x: 0, y: 0 }]);
  });

  it("doesn't end a walk that was asked for during a stroll", () => {
    const { behavior, engine, wait } = startPet({ random: 0 });
    wait(9000);
    behavior.triggerAnimation("walk");
    wait(8000);
    expect(engine.getState()).toBe("walk");
  });
});

describe("the arrow keys", () => {
  it("start the walk at once, move 300 pixels a second, and stop with the last key", () => {
    const { behavior, engine, host, place, wait } = startPet();
    behavior.pressArrow("ArrowLeft");
    expect([engine.getState(), host.onLocomotionFacingChange.mock.lastCall]).toEqual(["walk", ["left"]]);
    wait(1000);
    expect(place).toEqual({ x: -300, y: 0 });

    // With two keys down, each axis covers 120 pixels in half a second instead of 150, so x ends
    // at -300 - 120 = -420.
    behavior.pressArrow("ArrowUp");
    wait(500);
    behavior.releaseArrow("ArrowLeft");
    behavior.releaseArrow("ArrowUp");
    wait(500);
    expect([engine.getState(), place]).toEqual(["idle", { x: -420, y: -120 }]);
    expect(host.onTravelChange.mock.calls).toEqual([[true], [false]]);
  });

  it("cancel each other out", () => {
    const { behavior, engine, place, wait } = startPet();
    behavior.pressArrow("ArrowLeft");
    behavior.pressArrow("ArrowRight");
    wait(200);
    expect([engine.getState(), place.x]).toEqual(["idle", 0]);
  });

  it("are let go when the menu opens, which swallows their release", () => {
    const { behavior, engine, place, wait } = startPet();
    behavior.pressArrow("ArrowLeft");
    behavior.handleInteraction("contextmenu");
    wait(200);
    expect([engine.getState(), place.x]).toEqual(["idle", 0]);
  });

  it("don't throw the window across the screen after a stalled frame", () => {
    const { behavior, clock, place } = startPet();
    behavior.pressArrow("ArrowDown");
    clock.pass(16);
    clock.pass(3000);
    // 16 ms at 300 pixels a second are 4.8, which arrive as 5. The stalled frame would make 900,
    // but its step is held to 15, the distance of 50 ms.
    expect(place.y).toBe(5 + 15);
  });

  it("keep a bird hopping without a frame of standing", () => {
    const { behavior, clock, engine, played } = startPet({ species: "bird" });
    behavior.pressArrow("ArrowRight");
    clock.run(3000, (now) => {
      engine.advance(now);
      expect(engine.getState()).toBe("animalBirdHop");
    });
    expect(played.filter((state) => state === "animalBirdHop")).toHaveLength(3);
  });
});

it("quits after its farewell, and does nothing more once it is stopped", () => {
  const { behavior, host, played, wait } = startPet({ random: 0 });
  behavior.triggerAnimation("exit");
  wait(1900);
  expect(host.quitApp).not.toHaveBeenCalled();
  wait(200);
  expect(host.quitApp).toHaveBeenCalledOnce();

  behavior.pressArrow("ArrowUp");
  behavior.handleInteraction("click");
  behavior.stop();
  // Emptied in place, because the engine's callback goes on pushing to this same array. The 40
  // seconds would be enough for the click, wander and sleep timers to fire if one were still
  // running.
  played.length = 0;
  wait(40_000);
  expect(played).toEqual([]);
});
