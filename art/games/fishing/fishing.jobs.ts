/*
 * Pairs the art entries of the fishing game with their painters. The cove is a stage that takes
 * its design width from the game's own layout, so scene and picture share units. Fish and angler
 * appear twice, as a still and as a sheet of frames. The hook, arrow and net are stills, and the
 * remaining entries are short effects, some with a color or strength of their own.
 */
import { COVE_SIZE } from "../../../src/games/fishing/cove-layout";
import { FISHING_COVE, FISHING_TACKLE } from "../../../src/games/fishing/fishing-art";
import { GAME_CHARACTER_ACTIONS, GAME_CHARACTER_ART } from "../../../src/games/kit/art/character-art";
import { GAME_FX_SHEETS } from "../../../src/games/kit/art/effect-art";
import type { ArtJob } from "../../pipeline/job";
import { effectJob } from "../kit/effect-painter";
import { burst, ring, splash, streak } from "../kit/effects";
import { sheetJob, stageJob, stillJob } from "../kit/picture-jobs";
import { drawAngler, drawAnglerPortrait } from "./angler";
import { drawCove } from "./cove";
import { drawFish } from "./fish";
import { alarm, bubbles, drawArrow, drawHook, drawNet } from "./tackle";

/**
 * The sheets turn a frame's place into a phase by dividing by the count: index 7 of 8 gives 0.875.
 * Phase 1 would repeat phase 0 and make the loop pause.
 */
export const jobs: ArtJob[] = [
  stageJob("fishing", FISHING_COVE, drawCove, { designWidth: COVE_SIZE.width }),
  stillJob("fishing", GAME_CHARACTER_ART.fishingFish, (stage) => drawFish(stage, 0)),
  stillJob("fishing", GAME_CHARACTER_ART.fishingAngler, drawAnglerPortrait),
  sheetJob("fishing", GAME_CHARACTER_ACTIONS.fishingFish, (stage, { index, count }) => drawFish(stage, index / count)),
  sheetJob("fishing", GAME_CHARACTER_ACTIONS.fishingAngler, (stage, { index, count }) =>
    drawAngler(stage, index / count),
  ),
  stillJob("fishing", FISHING_TACKLE.hook, drawHook),
  stillJob("fishing", FISHING_TACKLE.arrow, drawArrow),
  stillJob("fishing", FISHING_TACKLE.net, drawNet),
  effectJob("fishing", GAME_FX_SHEETS.fishingHeroSplash, splash, { color: "#7fd4f0", strength: 1.3 }),
  effectJob("fishing", GAME_FX_SHEETS.fishingHookSplash, burst),
  effectJob("fishing", GAME_FX_SHEETS.fishingPerfectRing, ring),
  effectJob("fishing", GAME_FX_SHEETS.fishingDashWake, streak, { color: "#c4f4f0" }),
  effectJob("fishing", GAME_FX_SHEETS.fishingLineSnap, bubbles, { color: "#a4e8f4" }),
  effectJob("fishing", GAME_FX_SHEETS.fishingBiteWarning, alarm, { color: "#e8574e" }),
];
