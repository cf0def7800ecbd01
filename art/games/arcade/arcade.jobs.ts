import { ARCADE_SPRITES } from "../../../src/games/arcade/arcade-art";
import { GAME_STAGE_ART } from "../../../src/games/kit/art/stage-art";
import type { ArtJob } from "../../pipeline/job";
import { sheetJob, stageJob } from "../kit/picture-jobs";
import { climbingSky, cloudCushion, finishLine } from "./bounce";
import { boat, harbor, treasure } from "./catch";
import { ball, beach, net, swimRing } from "./volleyball";

export const jobs: ArtJob[] = [
  stageJob("arcade", GAME_STAGE_ART.bounce, climbingSky, { designWidth: 600 }),
  sheetJob("arcade", ARCADE_SPRITES.clouds, (stage, { index }) => cloudCushion(stage, index), { designWidth: 144 }),
  sheetJob("arcade", ARCADE_SPRITES.finishLine, finishLine, { designWidth: 600 }),

  stageJob("arcade", GAME_STAGE_ART.catch, harbor, { designWidth: 600, hour: "dusk" }),
  sheetJob("arcade", ARCADE_SPRITES.treasures, (stage, { index }) => treasure(stage, index), { designWidth: 50 }),
  sheetJob("arcade", ARCADE_SPRITES.boat, boat, { designWidth: 104 }),

  stageJob("arcade", GAME_STAGE_ART.volleyball, beach, { designWidth: 600, hour: "day" }),
  sheetJob("arcade", ARCADE_SPRITES.ball, ball, { designWidth: 36 }),
  sheetJob("arcade", ARCADE_SPRITES.net, net, { designWidth: 48 }),
  sheetJob("arcade", ARCADE_SPRITES.swimRings, (stage, { index }) => swimRing(stage, index), { designWidth: 64 }),
];
