/*
 * Checks what the catalog offers to each kind of character, and that the species guard agrees with
 * it. The catalog is built from a species, a mode and optional custom clips; the tests look at
 * group order, unique states, lookup by state and the independence of each result. The guard is
 * then run over everything offered, and over single states on both sides of its rule.
 */
import { expect, test } from "vitest";
import { RIG_SPECIES } from "../../rig/species";
import { actionCatalogFor, findCatalogAction } from "./action-catalog";
import { isStateAllowedForSpecies } from "./species-actions";

/**
 * Group ids in the order in which the catalog must return them, joined by blanks. "partner" comes
 * second because it is inserted after the first of the human groups.
 */
const HUMAN_GROUPS = "social partner movement fun combat expression condition life";
const FOUR_LEGGED_GROUPS = "animal-social animal-movement animal-daily expression condition";

// The snake row has no "condition", which limbless species are not offered. It has no "custom"
// either, as a group without actions is dropped; a human photo rig keeps that group thanks to its
// two skeletal actions.
test.each([
  ["human", "template-face", HUMAN_GROUPS],
  ["human", "photo-rig", `${HUMAN_GROUPS} photo-extension custom`],
  ["quadruped", "template-face", FOUR_LEGGED_GROUPS],
  ["rabbit", "photo-rig", FOUR_LEGGED_GROUPS],
  ["bird", "template-face", "bird-social bird-movement expression condition"],
  ["snake", "photo-rig", "animal-basics expression"],
] as const)("a %s in %s mode is offered its groups", (species, mode, groupIds) => {
  const groups = actionCatalogFor({ species, mode });
  expect(groups.map((group) => group.id).join(" ")).toBe(groupIds);
  const states = groups.flatMap(({ actions }) => actions.map(({ state }) => state));
  // A Set drops repeats, so equality fails if a state occurs twice, even in two different groups.
  expect(states).toEqual([...new Set(states)]);
  // Only the user's own actions may still be missing.
  expect(groups.filter(({ id, actions }) => id !== "custom" && actions.length === 0)).toEqual([]);
});

test("custom clips are offered to photo rigs only", () => {
  const query = {
    species: "quadruped",
    customClips: [
      { id: "b2", name: "Roll" },
      { id: "a1", name: "Spin" },
    ],
  } as const;
  // The custom group must come last and keep the order given: "b2" stays before "a1", so neither
  // ids nor names are sorted.
  expect(actionCatalogFor({ ...query, mode: "photo-rig" }).at(-1)).toMatchObject({
    id: "custom",
    actions: [
      { label: "Roll", state: "rig:b2" },
      { label: "Spin", state: "rig:a1" },
    ],
  });
  expect(findCatalogAction({ ...query, mode: "template-face" }, "rig:a1")).toBeNull();
});

test("an action is found by its exact state, under its species' own name", () => {
  const bird = { species: "bird", mode: "template-face" } as const;
  expect(findCatalogAction(bird, "sleep")).toEqual({
    label: "小憩",
    state: "sleep",
    description: "安静地睡一会",
    keywords: "休息 困了",
  });
  // With no description of its own, the action gets the general one.
  expect(findCatalogAction(bird, "sneeze")).toEqual({
    label: "打个喷嚏",
    state: "sneeze",
    description: "适配当前角色骨骼",
  });
  // In turn: wrong case, a label instead of a state, a state that the guard allows but the catalog
  // does not offer, and one that is not for birds.
  for (const miss of ["Sleep", "小憩", "exit", "useRestroom"]) expect(findCatalogAction(bird, miss)).toBeNull();
});

test("changing a result leaves the catalog alone", () => {
  const query = { species: "human", mode: "photo-rig" } as const;
  const before = structuredClone(actionCatalogFor(query));
  // Changes both the arrays and the entries in them, so a copy of the arrays alone would not pass.
  // The pop needs at least one action in each group, which holds for a human photo rig.
  for (const group of actionCatalogFor(query)) group.actions.pop()!.label = "changed";
  expect(actionCatalogFor(query)).toEqual(before);
});

test.each(RIG_SPECIES)("the guard lets a %s play all that it is offered", (species) => {
  const actions = actionCatalogFor({ species, mode: "photo-rig" }).flatMap((group) => group.actions);
  expect(actions.filter(({ state }) => !isStateAllowedForSpecies(species, state))).toEqual([]);
});

test.each([
  ["human", "animalBirdHop", true],
  ["snake", "exit", true],
  ["quadruped", "run", false],
  ["rabbit", "useRestroom", false],
  ["bird", "rig:a1", false],
] as const)("may a %s play %s: %s", (species, state, allowed) => {
  expect(isStateAllowedForSpecies(species, state)).toBe(allowed);
});
