/*
 * Lists the art jobs of three arcade games, each tying a picture's entry in the game's code to the
 * function that draws it. Where the frames of a sheet differ, a small wrapper hands the frame's
 * index to the drawing function.
 */
import { BOUNCE_ART } from "../../../src/games/arcade/bounce/bounce-art";
import { CATCH_ART } from "../../../src/games/arcade/catch/catch-art";
import { VOLLEYBALL_ART } from "../../../src/games/arcade/volleyball/volleyball-art";
import type { ArtJob } from "../../pipeline/job";
import { sheetJob, stageJob } from "../kit/picture-jobs";
import { climbingSky, cloudCushion, finishLine } from "./bounce";
import { boat, harbor, treasure } from "./catch";
import { ball, beach, net, swimRing } from "./volleyball";

/**
 * `designWidth` has to agree with the coordinates inside the drawing function: `cloudCushion`
 * centers its face on x 72, half of 144, and `finishLine` hangs its string from -10 to 610 around
 * a width of 600.
 */
export const jobs: ArtJob[] = [
  stageJob("arcade", BOUNCE_ART.sky, climbingSky, { designWidth: 600 }),
  sheetJob("arcade", BOUNCE_ART.clouds, (stage, { index }) => cloudCushion(stage, index), { designWidth: 144 }),
  sheetJob("arcade", BOUNCE_ART.finishLine, finishLine, { designWidth: 600 }),

  stageJob("arcade", CATCH_ART.harbor, harbor, { designWidth: 600, hour: "dusk" }),
  sheetJob("arcade", CATCH_ART.treasures, (stage, { index }) => treasure(stage, index), { designWidth: 50 }),
  sheetJob("arcade", CATCH_ART.boat, boat, { designWidth: 104 }),

  stageJob("arcade", VOLLEYBALL_ART.beach, beach, { designWidth: 600, hour: "day" }),
  sheetJob("arcade", VOLLEYBALL_ART.ball, ball, { designWidth: 36 }),
  sheetJob("arcade", VOLLEYBALL_ART.net, net, { designWidth: 48 }),
  sheetJob("arcade", VOLLEYBALL_ART.swimRings, (stage, { index }) => swimRing(stage, index), { designWidth: 64 }),
];
