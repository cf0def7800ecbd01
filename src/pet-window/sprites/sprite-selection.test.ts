/*
 * Pins down which action draws a state, and which loaded action the cache drops when it is full.
 * The selection cases build a small pack with a plain, a sideways and a 45-degree walk, index it,
 * and ask selectSpriteAction for a state and a facing. The cache case needs no pack and works on a
 * map of strings.
 */
import { expect, it } from "vitest";
import type { SpriteFacing } from "../../character/sprites/sprite-frames";
import type { SpriteAction, SpritePackManifest } from "../../character/sprites/sprite-pack";
import { buildSpriteStateIndex, withCustomActions } from "../../character/sprites/sprite-states";
import type { AnimationState } from "../../rig/clips/clip";
import { storeLoadedSpriteAction, touchLoadedSpriteAction } from "./action-cache";
import { selectSpriteAction } from "./sprite-selection";

/**
 * The empty face leaves the view to the action id: walk-45-right needs the right side of a face,
 * the other packaged ones the front.
 */
const action = (state: string) => ({ stateAliases: [state], frames: [{ face: {} }] }) as SpriteAction;

function packWith(mirrorForOppositeFacing: boolean) {
  const manifest = {
    actions: { walk: action("walk"), "walk-side": action("walkRight"), "walk-45-right": action("walk45Right") },
    locomotionVariants: { walk: { actionId: "walk-side", sourceFacing: "right", mirrorForOppositeFacing } },
  } as unknown as SpritePackManifest;
  return { manifest, stateIndex: buildSpriteStateIndex(manifest) };
}

// Null views mean that no face limits the choice. With a front view only, walk-45-right is passed
// over, and the start of its id leads to the plain walk.
it.each<[AnimationState, SpriteFacing, boolean, string[] | null, object | null]>([
  ["walk", "left", true, null, { actionId: "walk-side", mirrored: true }],
  ["walk", "left", false, null, { actionId: "walk" }],
  ["walk45Right", "right", true, ["front", "right"], { actionId: "walk-45-right" }],
  ["walk45Right", "right", true, ["front"], { actionId: "walk" }],
  ["dance", "right", true, null, null],
])("draws %s to the %s (mirroring %s, face views %j) with %j", (state, facing, mirrors, views, expected) => {
  const face = views && { hasView: (view: string) => views.includes(view) };
  const selection = selectSpriteAction(packWith(mirrors), state, facing, face);
  expect(selection).toEqual(expected && expect.objectContaining(expected));
});

it("draws a custom action for every state and direction of the one that it replaces", () => {
  const { manifest: packed } = packWith(true);
  // The packaged walk now draws several states, while each custom action below names just one of
  // them.
  packed.actions.walk!.stateAliases.push("skeletalWalk", "crawl");
  const manifest = withCustomActions(packed, [
    { actionId: "custom-stroll", action: action("crawl") },
    { actionId: "custom-skeletal-walk", action: action("skeletalWalk") },
  ]);
  const pack = { manifest, stateIndex: buildSpriteStateIndex(manifest) };
  // Footage whose face doesn't look to the left is taken to go right, so a walk to the left is
  // mirrored; a crawl isn't mirrored for any facing.
  expect(selectSpriteAction(pack, "walk", "left", null)).toMatchObject({
    actionId: "custom-skeletal-walk",
    mirrored: true,
  });
  expect(selectSpriteAction(pack, "crawl", "left", null)).toMatchObject({
    actionId: "custom-stroll",
    mirrored: false,
  });
});

it("drops the action that was used longest ago to make room for a fifth", () => {
  const cache = new Map<string, string>();
  for (const id of ["idle", "walk", "wave", "run"]) storeLoadedSpriteAction(cache, id, id);
  // Touching idle makes it the most recent, which leaves walk as the oldest of the four.
  touchLoadedSpriteAction(cache, "idle");
  expect(storeLoadedSpriteAction(cache, "bow", "bow")).toEqual(["walk"]);
});
