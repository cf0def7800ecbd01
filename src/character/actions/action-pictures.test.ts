import { existsSync } from "node:fs";
import { expect, it } from "vitest";
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "../../companion-link/companion-commands";
import { RIG_SPECIES } from "../../rig/species";
import { actionCatalogFor } from "./action-catalog";
import { actionActorFor, actionPictures } from "./action-pictures";

it.each(RIG_SPECIES.filter((species) => actionActorFor(species)))(
  "has a picture of all that a %s can do",
  (species) => {
    const states = actionCatalogFor({ species, mode: "photo-rig" }).flatMap(({ actions }) => actions);
    const pictureOf = actionPictures(
      actionActorFor(species),
      states.map(({ state }) => state),
    );
    // After new actions, "npm run art -- dolls/actions --force" draws them.
    for (const { state } of states) expect(existsSync(`public/${pictureOf(state)?.sheet}`), state).toBe(true);
  },
);

it("shows no pictures beside an action that has none", () => {
  const asked = Object.values({ ...COMPANION_ACTIONS, ...COMPANION_EXPRESSIONS });
  expect(actionPictures("detective", asked)("greet")).toMatchObject({ column: 0, row: 0 });
  expect(actionPictures("detective", [...asked, "rig:my-own"])("greet")).toBeUndefined();
});
