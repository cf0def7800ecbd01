/*
 * Pairs the jigsaw game's four scenes and its medal with their painters.
 */
import { JIGSAW_ART } from "../../../src/games/jigsaw/jigsaw-art";
import type { ArtJob } from "../../pipeline/job";
import { stageJob, stillJob } from "../kit/picture-jobs";
import { drawLakeside } from "./lakeside";
import { drawMarket } from "./market";
import { drawPicnic } from "./picnic";
import { drawMedal, drawWorkshop } from "./workshop";

/**
 * Shared by three scenes; the picnic adds its night hour after the spread. The workshop sets a
 * wider design and lower quality itself.
 */
const SCENE = { designWidth: 640, supersample: 2, quality: 86 };

export const jobs: ArtJob[] = [
  stageJob("jigsaw", JIGSAW_ART.lakeside, drawLakeside, SCENE),
  stageJob("jigsaw", JIGSAW_ART.picnic, drawPicnic, { ...SCENE, hour: "night" }),
  stageJob("jigsaw", JIGSAW_ART.market, drawMarket, SCENE),
  stageJob("jigsaw", JIGSAW_ART.workshop, drawWorkshop, { designWidth: 768, quality: 72 }),
  stillJob("jigsaw", JIGSAW_ART.medal, drawMedal),
];
