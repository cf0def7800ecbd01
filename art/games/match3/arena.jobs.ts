import { GAME_STAGE_ART } from "../../../src/games/kit/art/stage-art";
import { MATCH3_STAGE } from "../../../src/games/match3/presentation/layout";
import type { ArtJob } from "../../pipeline/job";
import { stageJob } from "../kit/picture-jobs";
import { arena } from "./arena";

export const jobs: ArtJob[] = [
  stageJob("match3", GAME_STAGE_ART.match3, arena, { designWidth: MATCH3_STAGE.width, hour: "day" }),
];
