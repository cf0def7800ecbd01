/*
 * Turns the activity catalog into drawing jobs, one for each activity, with two pictures apiece.
 * The catalog supplies the output paths, the table here supplies the scene for the state, and the
 * scene painter does the rest. The first picture shows the place at rest, the second while the
 * activity lasts.
 */
import { posix } from "node:path";
import { SUSTAINED_ACTIVITY_CATALOG } from "../../src/pet-window/scenes/activity-catalog";
import type { SustainedActivityState } from "../../src/rig/clips/activity-states";
import { reclaimMemory } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { paintScene, type Scene } from "./scene";
import { airplane } from "./scenes/airplane";
import { bedSleep } from "./scenes/bed-sleep";
import { cleaning } from "./scenes/cleaning";
import { clinic } from "./scenes/clinic";
import { cooking } from "./scenes/cooking";
import { deskWork } from "./scenes/desk-work";
import { drive } from "./scenes/drive";
import { eating } from "./scenes/eating";
import { gym } from "./scenes/gym";
import { laundry } from "./scenes/laundry";
import { mallShopping } from "./scenes/mall-shopping";
import { phoneCall } from "./scenes/phone-call";
import { reading } from "./scenes/reading";
import { restroom } from "./scenes/restroom";
import { shower } from "./scenes/shower";
import { swimming } from "./scenes/swimming";
import { train } from "./scenes/train";
import { watchingTv } from "./scenes/watching-tv";

/**
 * The Record type makes the compiler reject this table when a state has no scene or a key is not a
 * state.
 */
const SCENES: Record<SustainedActivityState, Scene> = {
  useRestroom: restroom,
  takeShower: shower,
  flyAirplane: airplane,
  rideTrain: train,
  driveCar: drive,
  phoneCall,
  sleepInBed: bedSleep,
  shopAtMall: mallShopping,
  workout: gym,
  swim: swimming,
  seeDoctor: clinic,
  cook: cooking,
  eatMeal: eating,
  deskWork,
  readBook: reading,
  watchTV: watchingTv,
  doLaundry: laundry,
  cleanRoom: cleaning,
};

export const jobs: ArtJob[] = SUSTAINED_ACTIVITY_CATALOG.map(({ state, entryAsset, holdAsset }) => {
  // The posix join keeps forward slashes on Windows too, so output names are the same on each
  // platform.
  const [entry, hold] = [posix.join("public", entryAsset), posix.join("public", holdAsset)];
  return {
    name: `world/scenes/${state}`,
    outputs: [entry, hold],
    async draw(write) {
      for (const path of [entry, hold]) {
        // The path decides which version is painted: the hold path gives the busy picture, so the
        // two paths of an activity must differ.
        const picture = paintScene(SCENES[state], path === hold);
        if (path.endsWith(".webp")) write.webp(path, picture, 90);
        else write.jpeg(path, picture, 90);
        // Waiting here before the next picture starts keeps the pictures of a job strictly one
        // after the other.
        await reclaimMemory();
      }
    },
  };
});
