/*
 * Plays everything the catalog offers on a real engine, once per species and mode, and expects the
 * engine to report exactly those states. It ties the catalog to the built-in clips and conditions:
 * an offered action that the engine cannot play fails here.
 */
import { expect, test } from "vitest";
import { BUILT_IN_CLIPS } from "../../rig/clips/library";
import { AnimationEngine } from "../../rig/engine/animation-engine";
import { RIG_SPECIES } from "../../rig/species";
import { ManualClock } from "../../shell/manual-clock.fixture";
import { ENGINE_CONDITIONS } from "../overlays/condition-clips";
import { type ActionCatalogQuery, actionCatalogFor } from "./action-catalog";

const QUERIES = RIG_SPECIES.flatMap((species): ActionCatalogQuery[] => [
  { species, mode: "template-face" },
  { species, mode: "photo-rig" },
]);

test.each(QUERIES)("the engine plays all that a $species in $mode mode is offered", (query) => {
  const engine = new AnimationEngine({
    clock: new ManualClock(),
    clips: BUILT_IN_CLIPS,
    conditions: ENGINE_CONDITIONS,
  });
  // Species and photo preference are set before the first play, so that the engine is configured
  // for the same character as the catalog query.
  engine.setRigSpecies(query.species);
  engine.setPreferPhotoSkeletalFallbacks(query.mode === "photo-rig");
  const played: string[] = [];
  engine.setStateChangeCallback((state) => played.push(state));

  const offered = actionCatalogFor(query).flatMap((group) => group.actions.map((action) => action.state));
  for (const state of offered) engine.play(state);
  // Compares order and number too, so a state that is skipped, replaced or reported twice fails.
  expect(played).toEqual(offered);
});
