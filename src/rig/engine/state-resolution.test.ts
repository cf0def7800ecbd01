/*
 * Checks which clip an engine ends up playing for a state, by species and for templates as well as
 * photos. The table drives `outcome`, which builds a fresh engine for one species and one photo
 * setting, previews the state and boils the result down to one cell. The later tests keep a single
 * engine alive and change its species or preferences after it was set up, because there the order
 * of calls matters.
 */
import { describe, expect, it } from "vitest";
import type { AnimationState } from "../clips/clip";
import type { RigSpecies } from "../species";
import { createTestEngine, playingClip } from "./engine.fixture";

// A cell is the kind of clip, (s)keletal, (t)ransform or still (p)laceholder, and its name where that is not the
// state's; "-" is a state that is ignored. Each group of species has two cells: as a template and as a photo.
const GROUPS: RigSpecies[][] = [["human"], ["quadruped", "rabbit"], ["bird"], ["fish", "snake"]];
/**
 * In "lieSleep" a photographed bird first falls back to "sleep", which is a human's clip, and so
 * ends at the gesture animalBirdFlap. Asked for "sleep" directly, the same bird has a whole-image
 * motion and gets "t".
 */
const TABLE = [
  ["idle", "s s t s:animalQuadIdle t s:animalBirdIdle t t"],
  ["walk", "s s t t t t t t"],
  ["run", "p s:skeletalWalk p s:animalQuadWalk p s:animalBirdHop p t:walk"],
  ["jump", "s s s:animalQuadHop s:animalQuadHop t t t t"],
  ["sleep", "s s s:animalQuadRest s:animalQuadRest s:animalBirdRest t t t"],
  ["drag", "s s s:animalQuadDangle s:animalQuadDangle s:animalBirdDangle t t t"],
  ["lieSleep", "p s:sleep s:animalQuadRest s:animalQuadRest p s:animalBirdFlap p t:jump"],
  ["crouch", "p s:kneel s:animalQuadLieDown s:animalTailWag p s:animalBirdFlap p t:jump"],
  ["sit", "s s s:animalQuadSit s:animalQuadSit s:animalBirdFlap s:animalBirdFlap t:jump t:jump"],
  ["greet", "s s s:animalQuadPawWave s:animalQuadPawWave s:animalBirdFlap s:animalBirdFlap t:jump t:jump"],
  ["skeletalWave", "s s s:animalTailWag s:animalTailWag s:animalBirdFlap s:animalBirdFlap t:jump t:jump"],
  ["skeletalWalk", "s s s:animalQuadWalk s:animalQuadWalk s:animalBirdHop s:animalBirdHop t:walk t:walk"],
  ["dance", "s s s:animalTailWag s:animalTailWag s:animalBirdFlap s:animalBirdFlap t:jump t:jump"],
  ["skeletalHug", "s s - - - - t:jump t:jump"],
  ["attack", "p s:skeletalAttack p s:animalTailWag p s:animalBirdFlap p t:jump"],
  ["fight", "s s:skeletalComboAttack t t t t t t"],
  ["getHit", "s s:skeletalGetHit t t t t t t"],
  ["cook", "s s s:animalTailWag s:animalTailWag s:animalBirdFlap s:animalBirdFlap t:jump t:jump"],
  [
    "injured",
    "s:conditionHumanInjured s:conditionHumanInjured s:conditionQuadrupedInjured s:conditionQuadrupedInjured s:conditionBirdInjured s:conditionBirdInjured s:conditionQuadrupedInjured s:conditionQuadrupedInjured",
  ],
  ["remoteWhip", "t t t t t t t t"],
  ["weapon:jade-staff:up", "s s - - - - - -"],
  ["shield:oak-iron-shield:parry", "s s - - - - - -"],
  ["rig:mine", "s s s s s s s s"],
  ["rig:gone", "- - - - - - - -"],
] as const;

function outcome(state: AnimationState, species: RigSpecies, photo: boolean): string {
  const { engine, reported } = createTestEngine((prepared) => {
    prepared.setRigSpecies(species);
    prepared.setPreferPhotoSkeletalFallbacks(photo);
  });
  engine.previewAt(state, 0.4);
  // Tells an ignored state from a played one, which works only while the preparation above reports
  // nothing itself.
  if (reported.length === 0) return "-";
  // Exactly one report is allowed, and it carries the requested state even where the clip has
  // another name.
  expect([engine.getState(), ...reported]).toEqual([state, state]);
  const { time: _, ...pose } = engine.getCurrentFrame(0);
  // A placeholder shows in its frame: whole numbers throughout and no offset. A single fraction,
  // such as a scale of 1.02, makes it "t", so a moving clip must be off its neutral pose at 0.4.
  const still = Object.values(pose).every(Number.isInteger) && pose.offsetX === 0 && pose.offsetY === 0;
  const kind = engine.getRenderMode() === "skeletal" ? "s" : still ? "p" : "t";
  const clip = playingClip(engine);
  return clip === state ? kind : `${kind}:${clip}`;
}

it.each(TABLE)("every rig plays its own version of %s", (state, row) => {
  const cells = row.split(" ");
  for (const [group, members] of GROUPS.entries()) {
    for (const species of members) {
      const played = [outcome(state, species, false), outcome(state, species, true)];
      // Group 1 takes cells 2 and 3, so quadruped and rabbit must both match that pair; the
      // message names the species that fails.
      expect(played, species).toEqual(cells.slice(2 * group, 2 * group + 2));
    }
  }
});

describe("a change of species", () => {
  // The staff gives way to idle because a rabbit has no clip for it, whereas animalQuadSit
  // survives on a bird: it is no human's clip, so nothing replaces it.
  it.each<[from: RigSpecies, state: AnimationState, to: RigSpecies, mode: string, clip: string]>([
    ["human", "idle", "quadruped", "transform", "idle"],
    ["human", "walk", "bird", "transform", "walk"],
    ["human", "injured", "bird", "skeletal", "conditionBirdInjured"],
    ["human", "weapon:jade-staff:up", "rabbit", "transform", "idle"],
    ["human", "rig:mine", "fish", "skeletal", "rig:mine"],
    ["quadruped", "idle", "human", "skeletal", "idle"],
    ["quadruped", "animalQuadSit", "bird", "skeletal", "animalQuadSit"],
  ])("from %s playing %s to %s leaves the %s clip %s", (from, state, to, mode, clip) => {
    const { engine } = createTestEngine((prepared) => prepared.setRigSpecies(from));
    engine.play(state);
    engine.setRigSpecies(to);
    expect([engine.getRenderMode(), playingClip(engine)]).toEqual([mode, clip]);
  });

  it("gives an idle photo the idle clip of its new species", () => {
    const { engine } = createTestEngine((prepared) => prepared.setPreferPhotoSkeletalFallbacks(true));
    // No state was played before, so this relies on the engine idling from the start.
    engine.setRigSpecies("bird");
    expect(playingClip(engine)).toBe("animalBirdIdle");
  });
});

describe("preferences", () => {
  it("the preferred idle starts at once, where the rig may play it", () => {
    const { engine, reported } = createTestEngine((prepared) => prepared.setRigSpecies("quadruped"));
    engine.setPreferSkeletalIdle(true);
    expect(engine.getRenderMode()).toBe("transform");
    engine.setPreferSkeletalIdle(true, "animalQuadIdle");
    engine.setPreferSkeletalIdle(true, "animalQuadIdle");
    // Three calls but two reports: setting a preference doesn't restart idle every time.
    expect(reported).toEqual(["idle", "idle"]);
    expect(playingClip(engine)).toBe("animalQuadIdle");
  });

  it("photo fallbacks replace a placeholder at once, but turning them off interrupts nothing", () => {
    const { engine } = createTestEngine();
    engine.play("run");
    engine.setPreferPhotoSkeletalFallbacks(true);
    engine.setPreferPhotoSkeletalFallbacks(false);
    // A fresh human template plays "run" as a placeholder, so finding skeletalWalk here proves
    // that the second call left the clip alone.
    expect([engine.getState(), playingClip(engine)]).toEqual(["run", "skeletalWalk"]);
  });
});
