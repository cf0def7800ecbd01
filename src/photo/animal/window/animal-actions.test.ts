// A rigged photo of an animal on the pet's own canvas.
import { expect, it } from "vitest";
import { speciesActionGroups } from "../../../character/actions/species-actions";
import { CONDITION_STATES } from "../../../character/overlays/conditions";
import { PetStage } from "../../../pet-window/canvas/window/pet-stage.fixture";
import type { PetProjectLoad } from "../../../pet-window/project/window/load-pet-project";
import type { AnimationState } from "../../../rig/clips/clip";
import { FRAME_MS } from "../../../shell/frame-clock.fixture";
import { measureAlphaComponents } from "../../commit/alpha-components";
import { moved } from "../../commit/star-figure.fixture";
import { drawnAnimalCharacter } from "./drawn-animal.fixture";

const ACTIONS = speciesActionGroups("quadruped").flatMap(({ states }) => states);

/**
 * Lists the pixels that are more than about half opaque, in rising order. As pixels are numbered
 * row by row, the first is the topmost and the last the lowest, on which `bottomOf` and `look`
 * rely.
 */
function solidPixels({ context }: PetStage) {
  const { width, height } = context.canvas;
  const { data } = context.getImageData(0, 0, width, height);
  return Array.from({ length: width * height }, (_, pixel) => pixel).filter((pixel) => data[4 * pixel + 3]! > 128);
}

/**
 * The row of the last solid pixel, counted from the top: index 120399 at a width of 400 is row
 * 300. An empty canvas gives NaN, so that the comparisons fail rather than pass.
 */
const bottomOf = (stage: PetStage) => Math.floor(solidPixels(stage).at(-1)! / stage.context.canvas.width);

/** Holds a state halfway through, and measures the figure. `peak` is how far across its topmost point lies. */
async function look(stage: PetStage, state: AnimationState) {
  await stage.play(state);
  stage.engine.previewAt(state, 0.5);
  stage.step(1000);
  stage.step(1000);
  // Read after both steps and with no step in between, so that all five measures describe the same
  // frame.
  const { width, height } = stage.context.canvas;
  const { data } = stage.context.getImageData(0, 0, width, height);
  const solid = solidPixels(stage);
  const { largest, total } = measureAlphaComponents({ width, height, data });
  const [first, last] = [solid[0]!, solid.at(-1)!];
  // `wholeness` is 1 for a figure in one piece and falls with what comes loose: 100 stray pixels
  // of 20000 give 0.995.
  return {
    top: Math.floor(first / width),
    bottom: Math.floor(last / width),
    peak: (first % width) / width,
    wholeness: largest / total,
    area: total,
  };
}

it.each([
  ["dog", "left"],
  ["dog", "right"],
  ["rabbit", "left"],
] as const)(
  "keeps a %s facing %s in one piece and on the floor through its whole menu",
  { timeout: 60_000 },
  async (animal, facing) => {
    const stage = await PetStage.open(await drawnAnimalCharacter(animal, facing));
    const standing = await look(stage, "animalQuadIdle");
    // The later floor checks are relative to this pose, so the pose itself is held to an absolute
    // row.
    expect(standing.bottom).toBeGreaterThan(315);
    for (const state of ACTIONS) {
      const { bottom, wholeness, area } = await look(stage, state);
      expect(stage.description, state).toBe("skeleton animal");
      expect(wholeness, state).toBeGreaterThan(0.995);
      // If the animal covers 20000 pixels when standing, a pose may cover 14000 to 23000. This
      // notices a limb that vanishes or skin that swells, either of which can leave the figure in
      // one piece.
      expect(area / standing.area, state).toSatisfy((share: number) => share > 0.7 && share < 1.15);
      // Halfway through the hop the animal is in the air, so the floor doesn't bind it.
      if (state !== "animalQuadHop") expect(Math.abs(bottom - standing.bottom), state).toBeLessThan(5);
    }
    // Rows count downwards: a greater top means that the highest point has sunk, here by more than
    // 20 rows.
    expect((await look(stage, "animalQuadLieDown")).top).toBeGreaterThan(standing.top + 20);
    for (const state of CONDITION_STATES) {
      await look(stage, state);
      expect(stage.description, state).toBe("skeleton animal");
    }
  },
);

it("tears nothing off an animal whose far legs were placed beside it or on the near ones", async () => {
  const character = await drawnAnimalCharacter("dog");
  // `rig` is the character's own object, so the new skeleton is part of what the stage opens. The
  // draft was graded before these joints moved.
  const { rig } = character.rig!;
  rig.skeleton = moved(rig.skeleton, {
    ...{ frontKneeFar: [0.32, 0.74], frontPawFar: [0.28, 0.87] },
    ...{ backKneeFar: [0.9, 0.7], backPawFar: [0.92, 0.99] },
  });
  const stage = await PetStage.open(character);
  // Both poses use the moved skeleton, so whatever the new paw positions do to the standing height
  // drops out of the comparison.
  const standing = await look(stage, "animalQuadIdle");
  const waving = await look(stage, "animalQuadPawWave");
  expect(waving.wholeness).toBeGreaterThan(0.995);
  expect(Math.abs(waving.bottom - standing.bottom)).toBeLessThan(5);
});

it("waves with the leg that stands nearer, whichever the keypoint network was surer of", async () => {
  const stage = await PetStage.open(await drawnAnimalCharacter("dog"));
  const confused = await drawnAnimalCharacter("dog");
  const { rig } = confused.rig!;
  // Turns `frontPawNear` into `frontPawFar` and back. Each leg bone's position is given to its
  // counterpart below, which swaps the sides while the ids stay in place.
  const nameOfOther = (id: string) => (id.endsWith("Near") ? id.replace("Near", "Far") : id.replace("Far", "Near"));
  const legs = rig.skeleton.bones.filter(({ id }) => /^(front|back)/.test(id));
  rig.skeleton = moved(
    rig.skeleton,
    Object.fromEntries(legs.map(({ id, bindX, bindY }) => [nameOfOther(id), [bindX, bindY]])),
  );
  expect(await look(await PetStage.open(confused), "animalQuadPawWave")).toEqual(
    await look(stage, "animalQuadPawWave"),
  );
});

it("comes down softly when it is called out of a hop", async () => {
  const stage = await PetStage.open(await drawnAnimalCharacter("dog"));
  const floor = (await look(stage, "animalQuadIdle")).bottom;
  await stage.play("animalQuadHop");
  // Holds the hop in mid-air, so that the wave has to start from there. The check on the first
  // height makes sure that the animal really is off the floor.
  stage.engine.previewAt("animalQuadHop", 0.5);
  stage.run(1000);
  const heights = [bottomOf(stage)];
  expect(heights[0]).toBeLessThan(floor - 15);
  await stage.play("animalQuadPawWave");
  // The first height is that of the hop; 39 single frames of the wave follow.
  while (heights.length < 40) {
    stage.step(FRAME_MS);
    heights.push(bottomOf(stage));
  }
  // `slice(1)` shifts the index by one, so `heights[index]` is the frame before `height`. The
  // lowest point must move by less than 6 rows per frame, and the last ten frames must be back
  // near the floor.
  expect(Math.max(...heights.slice(1).map((height, index) => Math.abs(height - heights[index]!)))).toBeLessThan(6);
  for (const height of heights.slice(30)) expect(Math.abs(height - floor)).toBeLessThan(5);
});

/**
 * Copies every level down to the mesh, so the loaded character isn't changed. A null rig stays
 * null.
 */
const paintedByHand = ({ rig, ...character }: PetProjectLoad): PetProjectLoad => ({
  ...character,
  rig: rig && { ...rig, rig: { ...rig.rig, mesh: { ...rig.rig.mesh, weightMode: "manual" } } },
});

/**
 * A hidden layer must not cost the animal its own postures, whereas manual weights switch the
 * drawing to `skeleton mesh`.
 */
const withEmptyLayerHidden = ({ rig, ...character }: PetProjectLoad): PetProjectLoad => ({
  ...character,
  rig: rig && { ...rig, layers: rig.layers.map((layer) => ({ ...layer, visible: layer.id !== "accessories" })) },
});

it.each([
  ["its own postures", withEmptyLayerHidden, "skeleton animal"],
  ["weights that were painted by hand", paintedByHand, "skeleton mesh"],
])("sits and bows alike facing either way, with %s", { timeout: 60_000 }, async (_name, change, description) => {
  const left = await PetStage.open(change(await drawnAnimalCharacter("dog", "left")));
  const right = await PetStage.open(change(await drawnAnimalCharacter("dog", "right")));
  for (const state of ["animalQuadSit", "animalQuadPlayBow"] as const) {
    const [seen, mirrored] = [await look(left, state), await look(right, state)];
    expect(right.description).toBe(description);
    expect(Math.abs(mirrored.top - seen.top), state).toBeLessThan(4);
    // In a mirror image a peak at 0.2 lies at 0.8. One digit of precision accepts a difference
    // below 0.05.
    expect(mirrored.peak, state).toBeCloseTo(1 - seen.peak, 1);
  }
});
