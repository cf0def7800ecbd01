/*
 * Lists the art jobs for this game: the garden as a daytime stage at the stage's design width, and
 * the hit and ring effects, each with its own color.
 */
import { BARK_DUEL_ART } from "../../../src/games/bark-duel/bark-duel-art";
import { DUEL_STAGE } from "../../../src/games/bark-duel/stage-layout";
import { effectJob } from "../kit/effect-painter";
import { burst, ring } from "../kit/effects";
import { stageJob } from "../kit/picture-jobs";
import { sewGarden } from "./garden";

export const jobs = [
  stageJob("bark-duel", BARK_DUEL_ART.arena, sewGarden, { designWidth: DUEL_STAGE.width, hour: "day" }),
  effectJob("bark-duel", BARK_DUEL_ART.hit, burst, { color: "#ffb43d", strength: 1.1 }),
  effectJob("bark-duel", BARK_DUEL_ART.ring, ring, { color: "#52b8e0" }),
];
