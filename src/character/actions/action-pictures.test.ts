/*
 * Checks that each species with an actor has a picture, on a sheet that exists on disk, for
 * everything its photo rig is offered. It also checks that one action without a picture removes
 * the pictures of a whole set.
 */
import { existsSync } from "node:fs";
import { expect, it } from "vitest";
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "../../companion-link/companion-commands";
import { RIG_SPECIES } from "../../rig/species";
import { actionCatalogFor } from "./action-catalog";
import { actionActorFor, actionPictures } from "./action-pictures";

// After new actions, "npm run art -- dolls/actions --force" draws them.
it.each(RIG_SPECIES.filter((species) => actionActorFor(species)))(
  "has a picture of all that a %s can do",
  (species) => {
    const hasPicture = (state: string) => {
      // Asked for one state at a time, because in a joint request a single gap would make every
      // state look missing.
      const picture = actionPictures(actionActorFor(species), [state])(state);
      // The path is relative to the working directory, so the tests have to run from the folder
      // that holds "public".
      return picture !== undefined && existsSync(`public/${picture.sheet}`);
    };
    const actions = actionCatalogFor({ species, mode: "photo-rig" }).flatMap((group) => group.actions);
    expect(actions.map(({ state }) => state).filter((state) => !hasPicture(state))).toEqual([]);
  },
);

it("shows no pictures beside an action that has none", () => {
  const asked = Object.values({ ...COMPANION_ACTIONS, ...COMPANION_EXPRESSIONS });
  expect(actionPictures("detective", asked)("greet")).toMatchObject({ column: 0, row: 0 });
  // The custom clip is on no sheet, so even "greet", found a line earlier in the first cell, gets
  // nothing.
  expect(actionPictures("detective", [...asked, "rig:my-own"])("greet")).toBeUndefined();
});
