/*
 * Queues the match-3 backdrop as a single daytime stage job, measured in the same stage width as
 * the game's own layout.
 */
import { MATCH3_SPRITES } from "../../../src/games/match3/match3-art";
import { MATCH3_STAGE } from "../../../src/games/match3/presentation/layout";
import type { ArtJob } from "../../pipeline/job";
import { stageJob } from "../kit/picture-jobs";
import { arena } from "./arena";

export const jobs: ArtJob[] = [
  stageJob("match3", MATCH3_SPRITES.arena, arena, { designWidth: MATCH3_STAGE.width, hour: "day" }),
];
