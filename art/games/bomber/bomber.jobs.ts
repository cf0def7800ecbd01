/*
 * Lists the bomber game's two pictures for the art pipeline: the playroom and a sheet of things.
 * The order of BOMBER_THINGS decides which drawing lands in which frame, centred at 50,50.
 */
import { BOMBER_ART, BOMBER_STAGE, BOMBER_THINGS } from "../../../src/games/bomber/bomber-art";
import type { ArtJob } from "../../pipeline/job";
import { sheetJob, stageJob } from "../kit/picture-jobs";
import { drawPlayroom } from "./playroom";
import { THINGS } from "./things";

export const jobs: ArtJob[] = [
  stageJob("bomber", BOMBER_ART.playroom, drawPlayroom, { designWidth: BOMBER_STAGE.width }),
  sheetJob(
    "bomber",
    BOMBER_ART.things,
    (stage, { index }) => stage.put([50, 50], () => THINGS[BOMBER_THINGS[index]!](stage)),
    { designWidth: 100, quality: 88 },
  ),
];
